namespace Lanternhold;

[Content("Collection/home_map/home_quest_transport_config")]
public sealed class HomeQuestTransportCollection { public HomeQuestTransportConfig[] dataGroups = []; }

/// <summary>Something has to be carried from one place to another.</summary>
public sealed class HomeQuestTransportConfig : HomeQuestConfig
{
    public int questDuration;
    protected override string Key => $"transport_{questId}";
}

/// <summary>The parcel that is on its way. There is one at a time; who leaves the country gives it back.</summary>
public static class HomeQuestTransportService
{
    const int none = -1;

    /// <summary>Seconds for which his thanks are heard.</summary>
    const float thanks = 2.4f;

    static int currentStartQuestId = none;

    /// <summary>Whose parcels have come since the player is home. They stay for as long as he does.</summary>
    static readonly HashSet<int> delivered = [];

    static HomeQuestTransportService() => Host.AtEnd(Forget);

    public static HomeQuestTransportConfig? GetQuestTransportConfig(int questId) => Array.Find(Assets.Load<HomeQuestTransportCollection>()?.dataGroups ?? [], quest => quest.questId == questId);

    public static bool IsUnderWay(int questId) => questId == currentStartQuestId;

    /// <summary>Where the parcel that is on its way belongs.</summary>
    public static Vector2? Target => currentStartQuestId == none ? null : Array.Find(Assets.Load<HomeMapData>()!.transportQuests, static place => IsUnderWay(place.questId))?.target;

    /// <summary>Whoever gets the parcel is there.</summary>
    public static bool IsReceived(int questId) => IsUnderWay(questId) || delivered.Contains(questId);

    public static void Forget()
    {
        currentStartQuestId = none;
        delivered.Clear();
    }

    public static void Show(HomeQuestPlace place)
    {
        // whoever has a parcel to give says first where the one that he has already belongs
        if (currentStartQuestId != none) UILoader.ShowNotificationWithIcon(Texts.Get("home", "quest_errand_des"), "box");
        else if (GetQuestTransportConfig(place.questId) is { } quest) UILoader.ShowModal(ModalKey.ScreenHomeQuestTransport, new ScreenHomeQuestTransportProperty(quest, place.look)).Forget();
    }

    /// <summary>The player takes the parcel along.</summary>
    public static void StartQuest(int questId)
    {
        currentStartQuestId = questId;
        SoundManager.Play("parcel_taken");
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
    }

    /// <summary>He is where it belongs.</summary>
    public static void ClaimStartQuest(int questId)
    {
        if (!IsUnderWay(questId) || GetQuestTransportConfig(questId) is not { } quest) return;
        currentStartQuestId = none;
        delivered.Add(questId);
        SoundManager.Play("parcel_delivered");
        var receiver = Array.Find(Assets.Load<HomeMapData>()!.transportQuests, place => place.questId == questId)!;
        Scenes.FindAll<HomeMapBaseUnit>().Find(one => (one.Data.Look, one.Data.At) == (receiver.receiver, receiver.target))?.Get<SmallTalk>()?.Say($"parcel_{questId}");
        HomeQuestService.FinishQuest(quest, thanks);
    }
}

/// <summary>Those who have a parcel to give, and whoever waits for the one that is on its way.</summary>
sealed class HomeQuestTransportUnits : HomeMapUnits
{
    /// <summary>He stands on the mat.</summary>
    static readonly Vector2 mat = new(0, .1f);

    public override void OnHome() => HomeQuestTransportService.Forget();

    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points)
    {
        foreach (var place in Assets.Load<HomeMapData>()!.transportQuests)
        {
            if (!HomeQuestService.IsQuestFinished(place.questId)) yield return new(place.look, place.at, () => HomeQuestTransportService.Show(place));
            if (!HomeQuestTransportService.IsReceived(place.questId)) continue;
            yield return new("delivery-mat", place.target + mat);
            yield return new(place.receiver, place.target, HomeQuestTransportService.IsUnderWay(place.questId)
                ? () => HomeQuestTransportService.ClaimStartQuest(place.questId) : null) { IsForGood = true, Clip = "cheer", Light = 3 };
        }
    }
}

public sealed record ScreenHomeQuestTransportProperty(HomeQuestTransportConfig quest, string look) : IModalProperty;

/// <summary>A parcel, whose it is, and what its bringer gets.</summary>
public sealed class ScreenHomeQuestTransport : ModalGeneric<ScreenHomeQuestTransportProperty>
{
    [Field(Required = true)] public Text textName = null!, textDes = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field(Required = true)] public Button buttonStart = null!;

    protected override void OnPrepareSet() => buttonStart.Clicked = () =>
    {
        if (Leaves) return;
        HomeQuestTransportService.StartQuest(Property.quest.questId);
        OnPressPop().Forget();
    };

    protected override void OnPropertySet()
    {
        (textName.text, textDes.text) = (Property.quest.Name, Property.quest.Words);
        rewardsView.InitOrUpdateView(Property.quest.GetRewards());
    }
}
