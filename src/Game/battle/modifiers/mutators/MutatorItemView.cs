namespace Lanternhold;

/// <summary>A bad idea before a daily challenge: what it does at the tier that is set, in red since all of it is against the player, and what that is worth. At no tier it is off.</summary>
public sealed class MutatorItemView : Panel
{
    [Field(Required = true)] public Text mutatorTitleTxt = null!, mutatorDes = null!, bonusValueText = null!, howBad = null!;
    [Field(Required = true)] public Image mutatorIcon = null!, points = null!;
    [Field(Required = true)] public Panel plate = null!;
    [Field(Required = true)] public Slider difficultSlider = null!;
    [Field(Required = true)] public Toggle toggleActive = null!;
    [Field(Required = true)] public Button increaseButton = null!, decreaseButton = null!;

    /// <summary>From a sensible night to the worst.</summary>
    static readonly string[] warmth = ["teal", "blue", "green", "gold", "orange", "red"];

    /// <summary>Called whenever the player has changed his mind.</summary>
    public Action? onChangeDifficult;

    DailyChallengeContainerConfig config = new();

    Rarity Tier => (Rarity)(int)difficultSlider.value;

    /// <summary>What is to be played: its id and tier; none while it is off.</summary>
    public (int Id, Rarity Tier)? GetData() => toggleActive.on ? (config.id, Tier) : null;

    public override void OnCreate()
    {
        base.OnCreate();
        difficultSlider.Changed += _ => UpdateView();
        toggleActive.Changed += isOn => difficultSlider.value = isOn ? Math.Max(1, difficultSlider.value) : 0;
        increaseButton.Clicked += () => difficultSlider.value++;
        decreaseButton.Clicked += () => difficultSlider.value--;
    }

    /// <param name="tier">How bad it was the last time.</param>
    public void SetData(DailyChallengeContainerConfig mutator, Rarity tier = Rarity.Common)
    {
        config = mutator;
        (mutatorTitleTxt.text, mutatorIcon.picture) = (DailyChallengeMutatorService.GetLocalizeName(mutator.id), DailyChallengeMutatorService.GetIconMutator(mutator.id));
        difficultSlider.value = (int)tier;
        UpdateView();
    }

    void UpdateView()
    {
        var bonus = DailyChallengeMutatorService.GetBonusValue(config.id, Tier);
        toggleActive.on = bonus > 0;
        (bonusValueText.text, mutatorDes.text) = ($"+{bonus:0.##}", config.GetDailyChallengeConfig(Tier).GetLocalize(config.id, ColorUtils.Color5));
        howBad.text = Tier == Rarity.Common ? "" : Texts.Get("daily_challenge", $"rank_{(int)Tier}");
        plate.colours = $"main={warmth[(int)Tier]},trim=gold";
        points.colours = bonus > 0 ? "main=green" : "main=grey";
        onChangeDifficult?.Invoke();
    }
}
