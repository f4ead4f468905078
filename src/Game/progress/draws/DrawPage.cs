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
    [Field(Required = true)] public Element luck = null!;
    [Field(Required = true)] public Text level = null!, bonus = null!;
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
        new Listeners { { EventName.Shop.GachaCard, UpdateView }, { EventName.Shop.GachaPet, UpdateView } }.Begin(EventManager, WhileActive);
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
        // it counts from the first draw on; who has not met Pim yet has enough to look at
        luck.Object.SetActive(system.Levels != null && FeatureService.IsUnlockFeature(FeatureType.Shop));
        if (system.Levels is not { } levels) return;
        var ((now, exp), step) = (system.Luck, Array.Find(steps, step => step.Times == system.MultipleTime));
        level.text = Texts.Get("gacha", "level", now);
        (progress.value, progress.text) = now < levels.GetLevelMax() && levels.GetExpRequire(now) is var needed
            ? ((float)exp / needed, Texts.Get("gacha", "level_progress", needed - exp)) : (1, Texts.Get("gacha", "level_max"));
        (multiple.text, multiple.colours) = ($"×{step.Times}", step.Colours);
    }
}
