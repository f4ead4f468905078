namespace Lanternhold;

/// <summary>Quests that wait in the country, in the order in which they come to the player. Each end opens the next one.</summary>
[Content("Collection/home_map/home_hidden_reward_quest_config")]
public sealed class HomeHiddenRewardQuestCollection { public HomeHiddenRewardQuestConfig[] dataGroups = []; }

/// <summary>Its words are written here, or named: "@home_quest/key".</summary>
public sealed class HomeHiddenRewardQuestConfig : DialogConfig
{
    public int questId;
    public string questName = "";

    /// <summary>It waits there only once another one has led to it.</summary>
    public bool isNeedUnlock;

    public string Name => Words(questName);

    /// <summary>Whom it is about, in its window.</summary>
    public string Picture => $"quest_{questId}";

    internal static string Words(string text) => text.Split('/', 2) is [['@', .. var table], var key] ? Texts.Get(table, key) : text;
}

/// <summary>Which quests the player knows, and how they have ended.</summary>
[Kept(DataPlayerType.PlayerHomeHiddenRewardQuest)]
public sealed class PlayerHomeHiddenRewardQuest : PlayerRecord
{
    [Key("0")] public Dictionary<int, HomeHiddenRewardQuestProgress> questProgressDataDict = [];
}

public sealed class HomeHiddenRewardQuestProgress
{
    /// <summary>The last end; 0 before there was one.</summary>
    [Key("0")] public int resultId;

    /// <summary>All that the player has seen, each of which has paid once.</summary>
    [Key("1")] public List<int> resultIdList = [];
}

/// <summary>Small tales with several ends. One that has ended waits nowhere any more, but can be told again for its other ends.</summary>
public static class HomeHiddenRewardQuestService
{
    /// <summary>He has heard one since he came home.</summary>
    static bool isHeard;

    /// <summary>Those to which it has led: they are there when he comes home again, so that he is not told one after the other.</summary>
    static readonly HashSet<int> later = [];

    static HomeHiddenRewardQuestService() => Host.AtEnd(Begin);

    static PlayerHomeHiddenRewardQuest Data => Player.Get<PlayerHomeHiddenRewardQuest>();

    public static HomeHiddenRewardQuestConfig[] GetQuestConfigArr() => Assets.Load<HomeHiddenRewardQuestCollection>()?.dataGroups ?? [];
    public static HomeHiddenRewardQuestConfig? GetQuestConfig(int questId) => Array.Find(GetQuestConfigArr(), quest => quest.questId == questId);

    public static HomeHiddenRewardQuestProgress? GetProgress(int questId) => Data.questProgressDataDict.GetValueOrDefault(questId);
    public static bool IsUnlockQuest(int questId) => GetQuestConfig(questId) is { } quest && (!quest.isNeedUnlock || GetProgress(questId) != null);
    public static bool IsFinishQuest(int questId) => GetProgress(questId) is { resultId: > 0 };

    /// <summary>Those that are there, and have never come to an end.</summary>
    public static IEnumerable<HomeHiddenRewardQuestConfig> Waiting => GetQuestConfigArr().Where(static quest => IsUnlockQuest(quest.questId) && !IsFinishQuest(quest.questId) && !later.Contains(quest.questId));

    /// <summary>The one that comes to the player himself, each time he is home. Whoever has heard it meets somebody else, and finds the next one where it waits.</summary>
    public static HomeHiddenRewardQuestConfig? Calling => isHeard || WorldMapService.CountLitMaps() == 0 ? null : Waiting.FirstOrDefault();

    internal static void Begin()
    {
        isHeard = false;
        later.Clear();
    }

    public static void Show(int questId)
    {
        if (GetQuestConfig(questId) is { } quest) UILoader.ShowModal(ModalKey.ScreenHomeHiddenRewardQuest, new ScreenHomeHiddenRewardQuestProperty(quest)).Forget();
    }

    /// <summary>A quest ends. What an end brings and costs, it does the first time.</summary>
    public static void ShowResult(int questId, int resultId)
    {
        if (GetQuestConfig(questId) is not { } quest || quest.GetResultConfig(resultId) is not { } result) return;
        if (GetProgress(questId)?.resultIdList.Contains(resultId) == true)
        {
            void Close() => EventManager.Emit(EventName.HomeMap.PopSuccessDialogResult);
            UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("home", "story_result"), Texts.Get("shop", "is_claimed_reward"), Close, Close)).Forget();
            return;
        }
        var known = Player.Change<PlayerHomeHiddenRewardQuest>().questProgressDataDict;
        if (!known.TryGetValue(questId, out var progress)) known[questId] = progress = new();
        isHeard = true;
        progress.resultId = resultId;
        progress.resultIdList.Add(resultId);
        List<string> words = [HomeHiddenRewardQuestConfig.Words(result.resultDes)];
        foreach (var next in result.resultParamConfigArr.Where(static param => param.resultParamType == HomeHiddenRewardResultParamType.unlock_quest)
            .Select(static param => GetQuestConfig((int)param.resultParamValue)).OfType<HomeHiddenRewardQuestConfig>())
        {
            if (IsUnlockQuest(next.questId)) continue;
            known[next.questId] = new();
            later.Add(next.questId);
            words.Add(Texts.Get("home", "story_unlock", next.Name));
        }
        DialogResults.Show(ModalKey.ScreenHomeHiddenRewardQuestResult, result, words[0], string.Join('\n', words.Skip(1)));
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
    }
}

/// <summary>All quests that wait for their first end. One whose own place lies below clouds is at a free one that doesn't: whoever has just heard of it finds it.</summary>
sealed class HomeHiddenRewardQuestUnits : HomeMapUnits
{
    /// <summary>They are that much higher than their places.</summary>
    static readonly Vector2 up = new(0, 3.6f);

    public override void OnHome() => HomeHiddenRewardQuestService.Begin();

    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points)
    {
        List<Vector2> places = [.. Assets.Load<HomeMapData>()!.questPoints.Select(static place => place + up)];
        var isOpen = HomeCampaignService.OpenLand();
        var free = places.FindAll(place => isOpen(place));
        foreach (var (quest, own) in HomeHiddenRewardQuestService.Waiting.Select(quest => (quest, own: places[quest.questId % places.Count])).OrderByDescending(one => (one.quest.isNeedUnlock, free.Contains(one.own))).ToList())
        {
            if (free.Count == 0) yield break;
            var place = free.Contains(own) ? own : free[0];
            free.Remove(place);
            yield return new($"Event/deco_quest_{quest.questId}", place, () => HomeHiddenRewardQuestService.Show(quest.questId)) { Title = quest.Name, Calls = quest == HomeHiddenRewardQuestService.Calling, IsForGood = quest.isNeedUnlock };
        }
    }
}
