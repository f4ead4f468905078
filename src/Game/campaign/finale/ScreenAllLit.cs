namespace Lanternhold;

public sealed record AllLitProperty(Difficulty difficulty) : IModalProperty;

/// <summary>The campaign is won: the lamps of the whole country go on, one after the other, and its guests sleep all the same. A word of thanks, and where it goes on.</summary>
public sealed class ScreenAllLit : ModalGeneric<AllLitProperty>
{
    const float rising = .5f;

    [Field(Required = true)] public Text headline = null!, words = null!;
    [Field(Required = true)] public Figure hero = null!;

    /// <summary>Comes up with the panel that hides its foot.</summary>
    [Field(Required = true)] public Element bed = null!;

    /// <summary>To the first stage of the next difficulty.</summary>
    [Field(Required = true)] public Button onBtn = null!;

    protected override void OnPropertySet()
    {
        var difficulty = Property.difficulty;
        WorldMapService.SetSeenLit();
        hero.rig = ItemService.GetHero(over: hero.rig.Split('+')[^1]);
        headline.text = Texts.Get("world_map", $"all_lit_{difficulty}".ToLowerInvariant());
        words.text = Texts.Get("world_map", $"all_lit_{difficulty}_words".ToLowerInvariant());
        var next = WorldMapService.GetFirstUnlit(difficulty + 1);
        onBtn.Object.SetActive(next != WorldMapService.none);
        if (next == WorldMapService.none) return;
        onBtn.text = $"{WorldMapService.DifficultyName(difficulty + 1)} {WorldMapService.GetFullLocalizeWithoutDiff(next)}";
        onBtn.Clicked += () => GoOn(next).Forget("The next difficulty");
    }

    /// <summary>The dark country first; then the panel comes, while the lamps go on.</summary>
    internal override async Task Appear()
    {
        foreach (var part in (Element[])[panel!, bed])
        {
            part.Object.LocalPosition = new(0, Ui.Size.Y / 2);
            part.Object.MoveLocalTo(Vector2.Zero, rising).With(Ease.OutQuad).On(Clock.Unscaled).After(rising);
        }
        opacity = 0;
        this.FadeTo(1, rising).On(Clock.Unscaled);
        await Wait.Seconds(2 * rising, Clock.Unscaled, WhileAlive);
        await base.Appear();
    }

    async Task GoOn(int stage)
    {
        await OnPressPop();
        WorldMapService.PickStage(WorldMapService.StageDifficultyOriginId(stage), WorldMapService.GetDifficulty(stage));
        await UILoader.ShowModal(ModalKey.PreBattle);
    }
}
