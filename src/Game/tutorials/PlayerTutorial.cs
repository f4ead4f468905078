namespace Lanternhold;

/// <summary>What the player has been taught.</summary>
[Kept(DataPlayerType.PlayerTutorial)]
public sealed class PlayerTutorial : PlayerRecord
{
    [Key("0")] public List<TutorialStep> passed = [];

    /// <summary>He has heard enough, or knew the game before there was anything to hear. The hints of his first battle stay.</summary>
    [Key("1")] public bool isSkipped;

    public bool IsPassed(TutorialStep step) => isSkipped || passed.Contains(step);

    public override void OnBegin()
    {
        if (passed.Count == 0 && !isSkipped && (WorldMapService.IsPassed(WorldMapService.firstStage) || Player.Get<PlayerWorldMap>().firstDefeats > 0)) SetCompleteAllTut();
    }

    public void SetCompleteAllTut()
    {
        isSkipped = true;
        Save();
    }
}
