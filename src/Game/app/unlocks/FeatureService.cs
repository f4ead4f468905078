namespace Lanternhold;

/// <summary>
/// What the player's way through the campaign has opened. The first time that a door finds its feature open, it asks for a notice
/// with <see cref="TryAddQueueUnlockFeature"/>; at home one after the other opens, the great ones in a window.
/// </summary>
public static class FeatureService
{
    /// <summary>The one that was told last in this visit: the next one waits until he has been there, or comes home again.</summary>
    static FeatureType? told;

    /// <summary>A door shows its lock when so many more wins open it.</summary>
    const int soon = 1;

    const float jump = 1.4f, landing = .5f;

    /// <summary>These change how one plays, and are worth a window of their own; all others are told in passing.</summary>
    static readonly FeatureType[] great = [FeatureType.BuildingResearch, FeatureType.ItemEquipment, FeatureType.CardEquipment, FeatureType.Pet, FeatureType.AdventureMode, FeatureType.Guild];

    /// <summary>What a victory has told of since he was last at home.</summary>
    static FeatureType? read;

    /// <summary>A visit has one such window at most.</summary>
    static bool hadWindow;

    static readonly List<FeatureType> queueFeature = [];
    static bool isDequeuing;

    static FeatureService() => Host.AtEnd(() => { queueFeature.Clear(); (isDequeuing, told, read, hadWindow) = (false, null, null, false); });

    static PlayerFeature playerFeature => Player.Get<PlayerFeature>();
    static UnlockFeatureConfig? Config => Assets.Load<UnlockFeatureConfig>();

    public static bool IsUnlockFeature(FeatureType featureType, int id = 0) => playerFeature.IsUnlockFeature(featureType);

    /// <summary>Pim shakes hands with those who have met him in his shop.</summary>
    public static bool HasHandshakes => IsUnlockFeature(FeatureType.Shop) && WaysToPay.Has(PurchaseType.IAP);

    /// <summary>The player has seen the notice that it is open.</summary>
    public static bool IsShowedFeature(FeatureType featureType) => playerFeature.showedFeature.Contains(featureType);
    public static void AddFeatureShowed(FeatureType featureType) => playerFeature.AddFeatureShowed(featureType);

    /// <summary>Nothing is half played: a battle that waits to go on opens nothing yet. One that was lost does, though its last day may be played again.</summary>
    public static Func<bool> IsPlayed { get; internal set; } = static () => true;

    public static void SetUnlockFeature(FeatureType featureType, int id, bool isUnlock)
    {
        playerFeature.SetUnlockFeature(featureType, isUnlock);
        EventManager.Emit(EventName.Feature.UnlockFeature);
    }

    public static void LockFeature(FeatureType featureType, int id = 0)
    {
        playerFeature.LockFeature(featureType);
        EventManager.Emit(EventName.Feature.UnlockFeature);
    }

    /// <summary>Opens what a battle on a stage opens; a win also counts as played.</summary>
    public static void CheckUnlockFeature(int stage, Condition result) =>
        Unlock(Config?.dataGroups.Where(row => row.stage == stage).SelectMany(row => row.Met(result)));

    /// <summary>The same, with all that earlier stages open: saves may be older than a feature.</summary>
    public static void CheckUnlockFeature2(int stage, Condition result) =>
        Unlock(Config?.dataGroups.Where(row => row.stage <= stage).SelectMany(row => row.stage < stage ? row.Met(Condition.Win) : row.Met(result)));

    static void Unlock(IEnumerable<FeatureUnlockReward>? rewards)
    {
        foreach (var reward in rewards ?? [])
            if (!IsUnlockFeature(reward.featureType)) SetUnlockFeature(reward.featureType, 0, true);
    }

    /// <summary>What the first win of a stage opens, as far as it leads somewhere.</summary>
    public static FeatureType[] GetFeatureUnlockReward(int stage) =>
        [.. (Config?.dataGroups ?? []).Where(row => row.stage == stage).SelectMany(row => row.Met(Condition.Win)).Select(reward => reward.featureType).Where(LeadsSomewhere)];

    /// <summary>The window in which a feature begins; empty for none.</summary>
    public static string GetWindow(FeatureType featureType) => Features.Of(featureType)?.Window ?? "";

    public static bool LeadsSomewhere(FeatureType featureType) => Features.Of(featureType) is { IsOn: true, Window: not "" and var window } && UILoader.CanOpen(window);

    /// <summary>The stage that opens a feature; 0 when none does.</summary>
    public static int GetUnlockStage(FeatureType featureType) =>
        Config?.dataGroups.FirstOrDefault(row => row.Met(Condition.Win).Any(reward => reward.featureType == featureType))?.stage ?? 0;

    /// <summary>Nobody has to look at its lock yet.</summary>
    public static bool IsFarAhead(FeatureType featureType)
    {
        var all = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true);
        return !IsUnlockFeature(featureType) && GetUnlockStage(featureType) is > 0 and var stage && all.IndexOf(stage) - all.FindIndex(static one => !WorldMapService.IsPassed(one)) >= soon;
    }

    /// <summary>The next great thing that the campaign opens, a shop or feasts among them: "After 2-5: Shop". Empty when nothing is left.</summary>
    public static string GetAhead()
    {
        var next = EnumService.Values<FeatureType>().Where(static type => !IsUnlockFeature(type) && GetUnlockStage(type) > 0 && (type == FeatureType.Shop || great.Contains(type) || Features.Of(type) is FeastFeature))
            .OrderBy(GetUnlockStage).Cast<FeatureType?>().FirstOrDefault();
        return next is { } type ? Texts.Get("home", "ahead", WorldMapService.GetFullLocalizeWithoutDiff(GetUnlockStage(type)), Features.Of(type) is FeastFeature ? Texts.Get("home", "feasts") : GetName(type)) : "";
    }

    // ---- names

    static string Key(FeatureType featureType) => featureType.ToString().ToLowerInvariant();
    public static string GetName(FeatureType featureType) => Texts.Get("feature", Key(featureType));
    public static string GetDescription(FeatureType featureType) => Texts.Get("feature", Key(featureType) + "_des");
    public static string GetIcon(FeatureType featureType) => $"Graphics/IconMain/feature_{(int)featureType}";

    /// <summary>What opens a feature, for a notice: "Win 3-1 to open: Lamp Circle".</summary>
    public static string GetUnlockCondition(FeatureType featureType) => GetUnlockStage(featureType) is > 0 and var stage
        ? Texts.Get("home", "opened_by", WorldMapService.GetFullLocalizeWithoutDiff(stage), GetName(featureType)) : "";

    // ---- notices

    /// <summary>Asks for a notice, once.</summary>
    public static void TryAddQueueUnlockFeature(FeatureType featureType)
    {
        if (!IsShowedFeature(featureType) && !queueFeature.Contains(featureType)) queueFeature.Add(featureType);
    }

    /// <summary>It is what he was told of last, and he was not there yet.</summary>
    public static bool IsNews(Func<FeatureType, bool> isIt) => told is { } last && isIt(last) && LeadsSomewhere(last) && NotificationService.CheckContainNotificationOpenApp(GetWindow(last));

    /// <summary>The player comes home.</summary>
    public static void BeginVisit() => (told, read, hadWindow) = (read, null, false);

    /// <summary>The player has just read of it, after a victory: at home only its door calls.</summary>
    public static void Tell(FeatureType featureType)
    {
        read = featureType;
        AddFeatureShowed(featureType);
    }

    /// <summary>Tells what is open next, at home and when no window is: in one, or in passing. Its door opens then and jumps for joy. False when there is nothing to tell now.</summary>
    public static async Task<bool> DequeueUnlockFeature()
    {
        if (isDequeuing || queueFeature.Count == 0 || IsNews(static _ => true)) return false;
        isDequeuing = true;
        try
        {
            // nor over what he is about to press
            await Wait.Until(static () => UILoader.IsNoModalShowed() && !FirstSight.IsNew(Input.PressedAt, FirstSight.Surprise), SceneLoadAsync.WhileScene);
            // a door that looked again while its notice was open has asked for it once more
            queueFeature.RemoveAll(IsShowedFeature);
            if (queueFeature.Count == 0) return false;
            // in the order in which the stages opened them
            var next = queueFeature.MinBy(GetUnlockStage);
            var needsWindow = great.Contains(next);
            if (needsWindow && hadWindow) return false;
            told = next;
            if (needsWindow)
            {
                hadWindow = true;
                await UILoader.ShowModal(ModalKey.NotiUnlockFeature, new NotiUnlockFeatureProperty([next]));
                queueFeature.Remove(next);
                return true;
            }
            queueFeature.Remove(next);
            AddFeatureShowed(next);
            EventManager.Emit(EventName.Feature.UnlockFeature);
            UILoader.ShowNotificationWithIcon(Texts.Get("world_map", "now_open_name", GetName(next)), GetIcon(next));
            FeatureDoor.To(next)?.Object.Swell(jump, landing);
            return true;
        }
        finally { isDequeuing = false; }
    }
}

/// <summary>What a battle must have been to open something. A win also counts as played.</summary>
[Flags] public enum Condition { None = 0, Win = 2, Play = 4 }

/// <summary>Which stages open which features.</summary>
[Content("Collection/unlock_feature/unlock_feature")]
public sealed class UnlockFeatureConfig { public UnlockFeatureData[] dataGroups = []; }

public sealed class UnlockFeatureData
{
    public int stage;
    public ConditionData[] datas = [];

    public IEnumerable<FeatureUnlockReward> Met(Condition result)
    {
        var met = result == Condition.Win ? Condition.Win | Condition.Play : FeatureService.IsPlayed() ? Condition.Play : Condition.None;
        return datas.Where(data => (data.condition & ~met) == 0).SelectMany(data => data.unlockRewards);
    }
}

public sealed class ConditionData { public Condition condition; public FeatureUnlockReward[] unlockRewards = []; }
public sealed class FeatureUnlockReward { public FeatureType featureType; public int id; }
