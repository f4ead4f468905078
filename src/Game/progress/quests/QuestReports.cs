namespace Lanternhold;

/// <summary>Brings what the player does to the errands that ask for it. When none does, it costs a look into a table.</summary>
sealed class QuestReports : DeedListener
{
    /// <summary>What nobody reports yet: errands about it don't come up. Whoever reports it first takes it out here.</summary>
    static readonly HashSet<SubjectType> unheard =
    [
        SubjectType.None, SubjectType.CompleteCampaignEasy, SubjectType.CompleteCampaignHard, SubjectType.CompleteCampaignNightmare, SubjectType.CompleteDailyQuest,
        SubjectType.UpgradeEquipment, SubjectType.CheckInEventPetLuckyBall,
        SubjectType.MiniGameCount, SubjectType.GatheringSpotCount, SubjectType.HomeEventCount,
    ];

    /// <summary>Who asks for what now, in the order of the lists; made when the first report comes after something has changed.</summary>
    static Dictionary<SubjectType, List<(PlayerBaseQuest List, BaseQuestData Quest)>>? asked;

    static readonly Listeners features = new() { { EventName.Feature.UnlockFeature, Refresh } };

    static QuestReports() => Host.AtEnd(Refresh);

    public static bool IsReported(SubjectType subject) => !unheard.Contains(subject) && (subject != SubjectType.WatchAds || WaysToPay.Open.Contains(PurchaseType.Ads));

    public override void Hear(SubjectType subject, int value, QuestLocation line, ReadOnlySpan<float> conditions)
    {
        asked ??= Collect();
        if (!asked.TryGetValue(subject, out var quests)) return;
        if (unheard.Contains(subject)) Log.Error($"{subject} is reported now: it has to leave the list of what is not");
        foreach (var (list, quest) in quests)
            if (line == QuestLocation.All || line == list.Location) list.AddQuestProgress(quest, value, conditions);
    }

    /// <summary>Other errands are asked for than before.</summary>
    internal static void Refresh() => asked = null;

    static Dictionary<SubjectType, List<(PlayerBaseQuest, BaseQuestData)>> Collect()
    {
        // lists of features begin with these
        features.Begin(EventManager);
        var found = new Dictionary<SubjectType, List<(PlayerBaseQuest, BaseQuestData)>>();
        foreach (var list in QuestService.All)
            foreach (var quest in list.Quests)
            {
                if (!found.TryGetValue(quest.type, out var quests)) found[quest.type] = quests = [];
                quests.Add((list, quest));
            }
        return found;
    }
}
