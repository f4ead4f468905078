namespace Lanternhold;

/// <summary>After the last morning no silver comes that could be added to what is left: if that is too little for anything, the cheapest thing is had for it. Unless a card counts it.</summary>
static class LastCoins
{
    static readonly Listeners battle = new() { { EventName.GamePlay.Building.BuildOrUpgradeSuccess, () => Soon().Forget("The last coins of a battle") } };

    sealed class Service() : BattleService(static () => battle.Begin(EventGamePlayManager), battle.End);

    /// <summary>When what was just built has opened its places.</summary>
    static async Task Soon()
    {
        await Wait.Frames(2, SceneLoadAsync.WhileScene);
        if (!ModeService.IsMaxWave() || BattleManager.IsNight || WishList.Next != null || EconomyInGameService.Liked() > 0 || (int)WishList.Left is not (> 0 and var left)) return;
        if (BuildingService.CheapestOfUse is not { } building || building.Price <= left) return;
        building.buildingData.discount += building.Price - left;
        building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown?.Nod();
        UILoader.ShowNotificationWithIcon(Texts.Get("battle", "last_coins"), $"{BuildingService.GetIconBuildingPath()}{building.UnitId}_{building.Level}");
    }
}
