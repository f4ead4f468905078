namespace Lanternhold;

/// <summary>What a list of errands is made of: where its errands are, and what belongs to them. Its record brings it along.</summary>
/// <param name="Path">Below the folder "Collection".</param>
/// <param name="Source">What its rewards are noted under.</param>
public sealed record QuestLine(string Path, string Source)
{
    /// <summary>Its errands count once this is open and has its window.</summary>
    public FeatureType? Feature { get; init; }

    /// <summary>Counts the errands that were paid, for the chests.</summary>
    public MoneyType? Points { get; init; }
    public string Chests { get; init; } = "";

    /// <summary>Which pools a stage opens.</summary>
    public string Pools { get; init; } = "";

    /// <summary>What the rewards are multiplied by, while the player has it.</summary>
    public MoneyType? Bonus { get; init; }

    /// <summary>Told after something was paid.</summary>
    public Event? Claimed { get; init; }

    /// <summary>The feast that they belong to: they count while it runs, and are paid as long as its stalls trade.</summary>
    public GameEvent.EventType? Feast { get => field ?? (Feature is { } feature && Features.Of(feature) is FeastFeature owner ? owner.Feast : null); init; }

    public bool IsOpen => (Feature is not { } feature || Features.IsOpen(feature) && FeatureService.LeadsSomewhere(feature)) && (Feast is not { } feast || FeastFeature.IsOpen(feast));
    public bool Counts => IsOpen && (Feast is not { } feast || EventService.IsRunning(feast));

    public BaseQuestData[] Quests => Load<QuestCollection>(Path)?.dataGroups ?? [];
    public ChestQuestConfig[] ChestConfigs => Chests == "" ? [] : Load<ChestQuestCollection>(Chests)?.dataGroups ?? [];

    /// <summary>The pools that the player has opened.</summary>
    public List<int> GetAllPoolId() =>
        Load<QuestUnlockPoolCollection>(Pools)?.GetAllPoolId(WorldMapService.StageDifficultyOriginId(WorldMapService.GetStageMaxReached())) ?? [];

    static T? Load<T>(string path) where T : class => Assets.Load<T>("Collection/" + path);
}
