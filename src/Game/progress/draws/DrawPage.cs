namespace Lanternhold;

/// <summary>
/// Golden and plain draws of one kind of thing, how lucky the player is with them, and how many he draws at once:
/// <c>&lt;DrawPage like="Prefabs/draw_page" gachaMode="Card" /&gt;</c> in any window.
/// </summary>
public sealed class DrawPage : Group
{
    static readonly (int Times, string Colours)[] steps = [(1, "main=blue"), (2, "main=purple"), (5, "main=red")];

    [Field] public GachaMode gachaMode;
    [Field(Required = true)] public Gacha1Controller golden = null!, plain = null!;
    [Field(Required = true)] public Element luck = null!, tip = null!;
    [Field(Required = true)] public Text level = null!, bonus = null!, tipWords = null!;
    [Field(Required = true)] public Image favourite = null!;
    [Field(Required = true)] public Bar progress = null!;
    [Field(Required = true)] public Button multiple = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        bonus.text = Texts.Get("gacha", "level_des");
        multiple.Clicked = () =>
        {
            var system = GachaService.Of(gachaMode);
            system.MultipleTime = steps[(Array.FindIndex(steps, step => step.Times == system.MultipleTime) + 1) % steps.Length].Times;
            SetMode(gachaMode);
        };
    }

    public override void OnEnable()
    {
        base.OnEnable();
        new Listeners { { EventName.Shop.GachaCard, UpdateView }, { EventName.Shop.GachaPet, UpdateView }, { EventName.Shop.GachaItem, UpdateView } }.Begin(EventManager, WhileActive);
        SetMode(gachaMode);
    }

    /// <summary>Offers draws of something else.</summary>
    public void SetMode(GachaMode mode)
    {
        gachaMode = mode;
        golden.SetMode(mode);
        plain.SetMode(mode);
        UpdateView();
    }

    void UpdateView()
    {
        var system = GachaService.Of(gachaMode);
        // who has not met Pim yet has enough to look at
        var isKnown = FeatureService.IsUnlockFeature(FeatureType.Shop);
        tip.Object.SetActive(isKnown && system.Favourite != null);
        if (system.Favourite is { } often) (favourite.picture, tipWords.text) = (often.ResourceKey, Texts.Get("gacha", "favourite", often.GetNameLocalize()));
        // it counts from the first draw on
        luck.Object.SetActive(isKnown && system.Levels != null);
        if (system.Levels is not { } levels) return;
        var ((now, exp), step) = (system.Luck, Array.Find(steps, step => step.Times == system.MultipleTime));
        level.text = Texts.Get("gacha", "level", now);
        (progress.value, progress.text) = now < levels.GetLevelMax() && levels.GetExpRequire(now) is var needed
            ? ((float)exp / needed, Texts.Get("gacha", "level_progress", needed - exp)) : (1, Texts.Get("gacha", "level_max"));
        (multiple.text, multiple.colours) = ($"×{step.Times}", step.Colours);
    }
}
