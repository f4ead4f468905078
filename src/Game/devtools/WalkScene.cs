namespace Lanternhold;

/// <summary>
/// The Long Walk with the player on one of its rows, and a few relics in his bag: <c>./play --scene Walk --only 6</c>. From there it can be played.
/// It is played on the save: set LANTERNHOLD_HOME for another one.
/// </summary>
public sealed class WalkScene : Component
{
    [Scene("Walk", IsKept = true)] static void Begin() => new SceneObject("Walk").Add<WalkScene>();

    const int money = 1280, relics = 2, hero = 20;

    public override void OnStart() => Open().Forget("The Long Walk");

    static async Task Open()
    {
        DataPlayer.InitNew();
        Locale.Use(SettingService.setting.language);
        await TimeService.Ask();
        await CloudServicesUtility.Init();
        MoneyService.SetOne(MoneyType.Gem, money);
        foreach (var place in EnumService.Values<ItemType>()) Player.Change<PlayerItemLevel>().SetLevelSlot(place, hero);
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).Where(static stage => stage <= 103003 && !WorldMapService.IsPassed(stage))) WorldMapService.SetStagePlayingAfterWinning(stage);
        await AdventureService.GetAdventureData();
        while (AdventureService.GetHighestNode() < (Scenery.Only ?? 2)) AdventureService.SetPassNode(slot: 0);
        foreach (var relic in RelicAdventureService.GetAllRelicConfig()) if (AdventureService.GetRelicNumber(relic.id) == 0) AdventureService.AddRelic(relic.id, relics);
        await UILoader.ShowScreen(ScreenKey.MainMenu);
        await UILoader.ShowModal(ModalKey.AdventureMode);
    }
}
