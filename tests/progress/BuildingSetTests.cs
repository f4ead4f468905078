namespace Lanternhold.Tests;

public class BuildingSetTests
{
    [Fact]
    public void A_set_is_paid_once_worn_at_once_and_the_next_battle_is_built_from_it()
    {
        using var battle = Battle.Start();
        Assert.Equal([0, 1, 2, 3], BuildingSetViewInfoService.GetBuildingSetViewIds());
        MoneyService.SetOne(MoneyType.Gem, 799);
        BuildingSetPurchaseService.Purchase(1);
        Assert.False(BuildingSetService.IsUnlockSet(1));
        MoneyService.SetOne(MoneyType.Gem, 900);
        BuildingSetPurchaseService.Purchase(1);
        BuildingSetPurchaseService.Purchase(1);
        Assert.Equal((true, 100), (BuildingSetService.IsEquipSet(1), MoneyService.GetMoney(MoneyType.Gem).number));

        Scenes.Load(SceneConstant.BattleHome).Forget();
        battle.Run(.3f);
        Assert.NotNull(BattleManager.mainBuilding!.Unit.Object.Get<BuildingSet1CastleDragonAttack>());
    }
}
