namespace Lanternhold;

/// <summary>Brings what the player does to the errands that ask for it. When none does, it costs a look into a table.</summary>
sealed class QuestReports : DeedListener
{
    /// <summary>What nobody reports unless a feature does that says so: see <see cref="Feature.Reports"/>. Until then no errand asks for it.</summary>
    static readonly HashSet<SubjectType> unheard =
    [
        SubjectType.None, SubjectType.CompleteCampaignEasy, SubjectType.CompleteCampaignHard, SubjectType.CompleteCampaignNightmare, SubjectType.CompleteDailyQuest,
        SubjectType.UpgradeEquipment, SubjectType.CheckInEventPetLuckyBall, SubjectType.MiniGameCount, SubjectType.GatheringSpotCount, SubjectType.HomeEventCount,
    ];

    /// <summary>Who asks for what now, in the order of the lists; made when the first report comes after something has changed.</summary>
    static Dictionary<SubjectType, List<(PlayerBaseQuest List, BaseQuestData Quest)>>? asked;

    static readonly Listeners features = new() { { EventName.Feature.UnlockFeature, Refresh }, { EventName.Feasts.Changed, Refresh } };

    static QuestReports() => Host.AtEnd(Refresh);

    static bool HasReporter(SubjectType subject) => !unheard.Contains(subject) || Features.All.Exists(feature => feature.Reports.Contains(subject));

    public static bool IsReported(SubjectType subject) => HasReporter(subject) && (subject != SubjectType.WatchAds || WaysToPay.Has(PurchaseType.Ads));

    public override void Hear(SubjectType subject, int value, QuestLocation line, ReadOnlySpan<float> conditions)
    {
        asked ??= Collect();
        if (!asked.TryGetValue(subject, out var quests)) return;
        if (!HasReporter(subject)) Log.Error($"{subject} is reported now: the feature that does has to say so");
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
        foreach (var list in QuestService.All.Where(list => list.Line.Counts))
            foreach (var quest in list.Quests)
            {
                if (!found.TryGetValue(quest.type, out var quests)) found[quest.type] = quests = [];
                quests.Add((list, quest));
            }
        return found;
    }
}
