namespace Lanternhold;

/// <summary>Fights and parcels that are done. They share their numbers.</summary>
[Kept(DataPlayerType.PlayerHomeQuest)]
public sealed class PlayerHomeQuest : PlayerRecord
{
    [Key("0")] public Dictionary<int, HomeQuestProgress> questProgressDataDict = [];
}

public sealed class HomeQuestProgress
{
    /// <summary>Above 0 it is done.</summary>
    [Key("0")] public int resultId;
}

/// <summary>What can be done once in the country: send a noisy guest to bed, or carry a parcel.</summary>
public abstract class HomeQuestConfig
{
    public int questId;
    public HomeDialogResultParamConfig[] resultParamConfigArr = [];

    /// <summary>The key of its name in the table "home_quest"; that of its words ends with "_des".</summary>
    protected abstract string Key { get; }

    public string Name => Texts.Get("home_quest", Key);
    public string Words => Texts.Get("home_quest", Key + "_des");
    public List<Reward> GetRewards() => DialogResults.Of(resultParamConfigArr, HomeHiddenRewardResultParamType.gain_reward);
}

public static class HomeQuestService
{
    public static bool IsQuestFinished(int questId) => Player.Get<PlayerHomeQuest>().questProgressDataDict.GetValueOrDefault(questId) is { resultId: > 0 };

    /// <summary>It is done, and pays, once.</summary>
    /// <param name="thanks">Seconds in which somebody thanks him before he is shown what it has brought.</param>
    public static void FinishQuest(HomeQuestConfig quest, float thanks = 0)
    {
        if (IsQuestFinished(quest.questId)) return;
        Player.Change<PlayerHomeQuest>().questProgressDataDict[quest.questId] = new() { resultId = 1 };
        var got = RewardsService.RecieveManyRewards(quest.GetRewards(), source: "home_quest", sourceId: $"{quest.questId}", isShowPopup: false);
        Show().Forget("What a quest has brought");
        EventManager.Emit(EventName.HomeMap.UpdateUnits);

        async Task Show()
        {
            if (thanks > 0) await Wait.Seconds(thanks, Clock.Unscaled, SceneLoadAsync.WhileScene);
            RewardsService.ShowToast(got, why: quest.Name);
        }
    }
}
