namespace Lanternhold;

/// <summary>Chooses the difficulty of the stage that is played next.</summary>
public sealed class DifficultyButton : Button
{
    static readonly Tint chosenNote = Tint.Parse("#FFF3B8"), lockedNote = Tint.Parse("#E4E2EC");

    [Field] public Difficulty difficulty;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Element lockMark = null!;
    [Field(Required = true)] public Text name = null!, note = null!;

    public Action? Picked;

    static int Origin => WorldMapService.StageDifficultyOriginId(WorldMapService.stagePlaying);

    public override void OnCreate()
    {
        base.OnCreate();
        // the drawing stands above the name, not beside it
        (drawing.picture, icon) = (icon, "");
        Clicked += Pick;
    }

    public void UpdateView()
    {
        var required = WorldMapService.GetRequiredStage(Origin, difficulty);
        colours = required != 0 ? "main=grey" : difficulty == WorldMapService.GetDifficulty(WorldMapService.stagePlaying) ? "main=orange" : "main=blue";
        drawing.faded = required != 0;
        lockMark.Object.SetActive(required != 0);
        name.text = WorldMapService.DifficultyName(difficulty);
        note.text = required != 0 ? Required(required, "win_first")
            : Texts.Get("world_map", "level", WorldMapService.GetEnemyLevelMaxWithStage(WorldMapService.StageDifficultyId(Origin, difficulty)));
        note.colour = required != 0 ? lockedNote : chosenNote;
    }

    /// <summary>The same stage at another difficulty is named by that.</summary>
    static string Required(int stage, string text) => Texts.Get("world_map", text,
        WorldMapService.StageDifficultyOriginId(stage) == Origin ? WorldMapService.DifficultyName(WorldMapService.GetDifficulty(stage)) : WorldMapService.GetFullLocalizeWithoutDiff(stage));

    void Pick()
    {
        if (WorldMapService.GetRequiredStage(Origin, difficulty) is not 0 and var required)
        {
            UILoader.ShowNotificationWithIcon(Required(required, "win_first_notice"), "lock");
            return;
        }
        WorldMapService.PickStage(Origin, difficulty);
        Picked?.Invoke();
    }
}
