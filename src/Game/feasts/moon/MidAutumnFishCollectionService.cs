namespace Lanternhold;

/// <summary>What the book of fish pays, by fish or by lake.</summary>
[Content("Collection/events/mid_autumn/fish_collection_*_reward_config")]
public sealed class MidAutumnFishCollectionRewardCollection { public MidAutumnFishCollectionRewardConfig[] dataGroups = []; }

public sealed class MidAutumnFishCollectionRewardConfig
{
    public int id;
    public Reward[] rewards = [];
}

/// <summary>What the book has paid in this feast. Who was landed before can be shown again at the next one.</summary>
[Kept(DataPlayerType.PlayerFishCollection)]
public sealed class PLayerMidAutumnFishCollection() : FeastRecord(GameEvent.EventType.MidAutumn)
{
    /// <summary>Lakes of which all fish were landed: their page waits to be paid, or was.</summary>
    [Key("0")] public Dictionary<int, QuestState> dictLakeQuestState = [];
    [Key("1")] public List<int> listClaimedFishReward = [];
}

/// <summary>The book of fish: a page for each lake, with its fish and its king. Each fish pays once, and so does a page without gaps, for which no king is needed.</summary>
public static class MidAutumnFishCollectionService
{
    const string rewards = "Collection/events/mid_autumn/fish_collection_{0}_reward_config";

    static PLayerMidAutumnFishCollection Record => Player.Get<PLayerMidAutumnFishCollection>();

    public static List<int> GetListNormalFishId(int lake) => [.. MidAutumnGoFishingService.GetLake(lake).fishRarityConfigs.Where(static row => row.fishRarity <= FishRarity.Legendary)
        .SelectMany(static row => row.infoFishs).Select(static fish => fish.idFish)];

    public static List<int> GetListKingFishId(int lake) => [.. MidAutumnGoFishingService.GetLake(lake).Of(FishRarity.King)?.infoFishs.Select(static fish => fish.idFish) ?? []];

    public static bool IsUnlockFish(int lake, int fish) => Player.Get<PlayerGoFishing>().HasLanded(lake, fish);

    public static QuestState GetQuestState(int lake) => Record.dictLakeQuestState.GetValueOrDefault(lake, QuestState.Doing);

    /// <summary>Looks whether a page is full now. True when it was not before.</summary>
    public static bool CheckDoingQuestState(int lake)
    {
        if (GetQuestState(lake) != QuestState.Doing || !GetListNormalFishId(lake).TrueForAll(fish => IsUnlockFish(lake, fish))) return false;
        Player.Change<PLayerMidAutumnFishCollection>().dictLakeQuestState[lake] = QuestState.Done;
        return true;
    }

    public static Reward[] GetLakeReward(int lake) => Find("lake", lake);
    public static Reward[] GetFishReward(int fish) => Find("fish", fish);

    static Reward[] Find(string of, int id) =>
        Array.Find(Assets.Load<MidAutumnFishCollectionRewardCollection>(string.Format(rewards, of))?.dataGroups ?? [], row => row.id == id)?.rewards.Select(static reward => reward.GetCopy()).ToArray() ?? [];

    public static bool IsAbleToClaimFishReward(int lake, int fish) => IsUnlockFish(lake, fish) && !Record.listClaimedFishReward.Contains(fish) && GetFishReward(fish).Length > 0;

    public static int CountNews(int lake) => (GetQuestState(lake) == QuestState.Done ? 1 : 0) + GetListNormalFishId(lake).Concat(GetListKingFishId(lake)).Count(fish => IsAbleToClaimFishReward(lake, fish));

    public static int CountNews() => MidAutumnGoFishingService.GetLakes().Sum(static lake => CountNews(lake.idLake));

    /// <summary>All that waits in the book, with one press.</summary>
    public static void ClaimAll() => RewardsService.ShowTogether(static () =>
    {
        foreach (var lake in MidAutumnGoFishingService.GetLakes().Select(static lake => lake.idLake))
        {
            ClaimLakeReward(lake);
            foreach (var fish in GetListNormalFishId(lake).Concat(GetListKingFishId(lake))) ClaimFishReward(lake, fish);
        }
    });

    public static void ClaimLakeReward(int lake)
    {
        if (GetQuestState(lake) != QuestState.Done) return;
        Player.Change<PLayerMidAutumnFishCollection>().dictLakeQuestState[lake] = QuestState.Claimed;
        RewardsService.RecieveManyRewards(GetLakeReward(lake), PurchaseType.Free, "mid_autumn_collection", $"lake_{lake}");
    }

    public static void ClaimFishReward(int lake, int fish)
    {
        if (!IsAbleToClaimFishReward(lake, fish)) return;
        Player.Change<PLayerMidAutumnFishCollection>().listClaimedFishReward.Add(fish);
        RewardsService.RecieveManyRewards(GetFishReward(fish), PurchaseType.Free, "fish_collection", $"fish_{fish}");
    }
}
