namespace Lanternhold.Tests;

public sealed class PowerTests
{
    static readonly RPGStatType[] all = [.. EnumService.Values<RPGStatType>()];

    /// <summary>Some of all research is found out.</summary>
    static void Learn()
    {
        var known = Player.Change<PlayerBuildingResearch>();
        foreach (var node in BuildingResearchTreeService.Upgrade.Nodes.Where(node => node.id % 1000 <= 7)) known.researchTreeUpgradeDict[node.id] = new() { startTimeResearch = 0, upgradeCount = 1 };
        foreach (var node in BuildingResearchTreeService.Unlock.Nodes) known.researchTreeDict[node.id] = new() { startTimeResearch = 0, upgradeCount = 1 };
    }

    [Fact]
    public void What_windows_say_of_a_unit_holds_in_the_battle()
    {
        using var battle = Battle.Start(101002, player: Learn);
        var barracks = battle.Build(32001);
        var buildings = BuildingService.buildingDict.Values.Select(building => building.UnitId).Distinct().Select(id => battle.Build(id)).ToList();
        battle.GoNight();
        foreach (var troop in UnitTags.All(UnitTag.Melee).Concat(UnitTags.All(UnitTag.Range)))
            EventGamePlayManager.Emit(EventName.GamePlay.SpawnUnitInBuilding, new SpawnUnitInBuildingDelivery { uniqueIdBuilding = barracks.UniqueId, idBuilding = 32001, idAlly = troop });
        List<UnitBattleInterface> units = [.. buildings, .. BattleManager.allyList];
        Assert.True(units.Count > 25);
        Assert.All(units, unit =>
        {
            var said = BuildingResearchStatViewService.GetStatCollection(unit.UnitId)!;
            Assert.Equal(all.Select(stat => (stat, said.GetValue(stat))), all.Select(stat => (stat, unit.Stats!.GetValue(stat))));
        });
        Assert.True(BuildingResearchStatViewService.GetStatCollection(34001)!.GetValue(RPGStatType.Health) > BuildingStatViewService.GetBuildingStat(34001, 1, 0).GetValue(RPGStatType.Health));
        Assert.Null(BuildingResearchStatViewService.GetStatCollection(GameConstant.HERO_ID));
    }

    [Fact]
    public void The_hero_window_shows_what_the_hero_has_in_the_battle()
    {
        RPGStatCollection? said = null;
        using var battle = Battle.Start(player: () =>
        {
            ItemService.Equip(1004, Rarity.Epic);
            RewardsService.RecieveManyRewards([.. CardService.GetAllCard().Select(card => new Reward(ResourceType.Card, card.id, 1))], isShowPopup: false);
            said = HeroStatViewService.GetHeroStatDelivery().statCollection;
        });
        Assert.Equal(all.Select(stat => (stat, MathF.Round(said!.GetValue(stat), 3))), all.Select(stat => (stat, MathF.Round(BattleManager.mainHero!.GetStat(stat), 3))));
        Assert.True(said!.GetValue(RPGStatType.Attack) > HeroStatViewService.GetHeroStatDelivery(isCalculateNonPowerStat: false).statCollection.GetValue(RPGStatType.Attack));
    }

    [Fact]
    public void Power_is_what_he_wears_and_what_his_cards_are_worth()
    {
        Host.Start();
        ItemService.Equip(1001, Rarity.Epic);
        var bare = HeroStatViewService.GetHeroStatDelivery(isCalculateNonPowerStat: false);
        float attack = bare.statCollection.GetValue(RPGStatType.Attack), health = bare.statCollection.GetValue(RPGStatType.Health);
        Assert.Equal(((long)((8 * attack + health) * 1.2f), 0), (bare.powerFromStat, bare.powerBase));

        RewardsService.RecieveManyRewards([new Reward(ResourceType.Card, 50001, 20)], isShowPopup: false);
        var worth = HeroStatViewService.GetHeroPower() - bare.powerFromStat;
        Assert.True(CardService.UpgradeCard(CardService.GetCard(50001)!));
        // twice the stars, and his stats count for as much as before
        Assert.Equal(bare.powerFromStat + 2 * worth, HeroStatViewService.GetHeroPower());

        // somebody else with the same things, as strong as their own levels say
        var items = ItemService.GetAllEquips().ToDictionary(item => (int)ItemService.ItemTypeEnum(item.id), item => item.GetCloneItemResource());
        long Other(object data) => HeroStatViewService.GetTotalPower(HeroStatViewService.GetOnlineStatDelivery(new Dictionary<StatProviderType, object> { [StatProviderType.Item] = data }));
        Assert.Equal(bare.powerFromStat, Other(items));
        items[(int)ItemType.Weapon].level = 20;
        Assert.True(Other(items) > bare.powerFromStat);
        Assert.True(Other("no items") < bare.powerFromStat);
    }
}
