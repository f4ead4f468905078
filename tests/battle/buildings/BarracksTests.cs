namespace Lanternhold.Tests;

public class BarracksTests
{
    const int barracks = 32002;

    readonly List<SpawnUnitInBuildingDelivery> sent = [];

    (Battle, BuildingDataContainer) Squad(int level = 2)
    {
        var battle = Battle.Start();
        battle.Build(31001, 3);
        EventGamePlayManager.Listen(EventName.GamePlay.SpawnUnitInBuilding, wish => sent.Add(wish));
        return (battle, battle.Build(barracks, level));
    }

    [Theory]
    [InlineData(0, 0, 3)]
    [InlineData(.6f, 1.9f, 4)]
    [InlineData(1, 0, 5)]
    public void A_squad_has_what_its_level_and_bonuses_give(float byLevel, float bonus, int troops)
    {
        var (battle, built) = Squad();
        using var _ = battle;
        Assert.Equal(3, sent.Count);
        BattleManager.BonusStats(built, RPGStatType.BuildingSpawnBonusByLevel, U.GetRpgStatModifier(RPGStatModType.BaseAdd, byLevel));
        BattleManager.BonusStats(built, RPGStatType.BuildingSpawnBonus, U.GetRpgStatModifier(RPGStatModType.BaseAdd, bonus));
        sent.Clear();
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        Assert.Equal(troops, sent.Count);
        Assert.All(sent, s => Assert.Equal((21001, built.UniqueId), (s.idAlly, s.uniqueIdBuilding)));
    }

    [Fact]
    public void A_new_kind_of_troop_relieves_the_old_one_at_once()
    {
        var (battle, built) = Squad();
        using var _ = battle;
        built.logic.UpgradeSuccess(1);
        battle.Run(.2f);
        Assert.Equal([21003, 21003, 21003], BattleManager.allyList.Select(troop => troop.UnitId));
    }

    [Fact]
    public void A_hall_that_the_map_begins_with_has_its_troops_as_soon_as_the_keep_is_lit()
    {
        using var battle = Battle.Start(101003, castle: false);
        battle.Run(1);
        Assert.Empty(BattleManager.allyList);
        battle.Build(31001);
        Assert.Equal(2, BattleManager.allyList.Count);
        // nor do more come when it grows
        battle.Build(31001, 2);
        Assert.Equal(2, BattleManager.allyList.Count);
    }

    [Fact]
    public void The_fallen_are_replaced_one_after_the_other()
    {
        var (battle, built) = Squad();
        using var _ = battle;
        battle.GoNight();
        sent.Clear();
        void Fall() => EventGamePlayManager.Emit(EventName.GamePlay.TroopsDie, BattleManager.allyList.First(troop => troop.BuildingSpawnUniqueId == built.UniqueId));
        // more fall than there are: no more than the squad is owed
        for (var i = 0; i < 4; i++) Fall();
        var time = built.GetStat(RPGStatType.SpawnTime) + .1f;
        foreach (var expected in (ReadOnlySpan<int>)[1, 2, 3, 3])
        {
            battle.Run(time);
            Assert.Equal(expected, sent.Count);
        }
        Fall();
        built.HealthChange(-1e6f);
        battle.Run(time + 1);
        Assert.Equal(3, sent.Count);
    }

    [Fact]
    public void Whoever_hears_of_a_fall_can_say_that_nobody_follows()
    {
        var (battle, built) = Squad();
        using var _ = battle;
        battle.GoNight();
        sent.Clear();
        EventGamePlayManager.Listen(EventName.GamePlay.TroopsDiePrepare, question => question.isSpawn = false);
        BattleManager.allyList.First(troop => troop.BuildingSpawnUniqueId == built.UniqueId).HealthChange(-1e6f);
        battle.Run(12);
        Assert.Empty(sent);
    }
}
