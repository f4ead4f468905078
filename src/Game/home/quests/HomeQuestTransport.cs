using System.Numerics;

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

    static int currentStartQuestId = none;

    static HomeQuestTransportService() => Host.AtEnd(Forget);

    public static HomeQuestTransportConfig? GetQuestTransportConfig(int questId) => Array.Find(Assets.Load<HomeQuestTransportCollection>()?.dataGroups ?? [], quest => quest.questId == questId);

    public static bool IsUnderWay(int questId) => questId == currentStartQuestId;

    /// <summary>Where the parcel that is on its way belongs.</summary>
    public static Vector2? Target => currentStartQuestId == none ? null : Array.Find(Assets.Load<HomeMapData>()!.transportQuests, static place => IsUnderWay(place.questId))?.target;

    public static void Forget() => currentStartQuestId = none;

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
        SoundManager.Play("parcel_delivered");
        HomeQuestService.FinishQuest(quest);
    }
}

/// <summary>Those who have a parcel to give, and where the one that is on its way belongs.</summary>
sealed class HomeQuestTransportUnits : HomeMapUnits
{
    public override void OnHome() => HomeQuestTransportService.Forget();

    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points)
    {
        foreach (var place in Assets.Load<HomeMapData>()!.transportQuests)
        {
            if (HomeQuestService.IsQuestFinished(place.questId)) continue;
            yield return new(place.look, place.at, () => HomeQuestTransportService.Show(place));
            if (HomeQuestTransportService.IsUnderWay(place.questId)) yield return new("delivery-mat", place.target, () => HomeQuestTransportService.ClaimStartQuest(place.questId)) { IsForGood = true };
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
