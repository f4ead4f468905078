namespace Lanternhold.Tests;

/// <summary>What is special about single enemies.</summary>
public sealed class TrickTests
{
    static string Field() => string.Join(" ", BattleManager.enemyList.Select(e => e.UnitId).Order());

    [Theory]
    [InlineData(11004, "11011 11011 11011")]
    [InlineData(11010, "11001")]
    [InlineData(12004, "11001")]
    [InlineData(12005, "12001 12001")]
    [InlineData(13002, "13001 13001")]
    [InlineData(17002, "11001 11001")]
    [InlineData(18003, "11003 11003")]
    public void Some_leave_others_behind_and_the_night_goes_on(int id, string left)
    {
        using var battle = Battle.Start().Listen(EventName.GamePlay.WinWave).Listen(EventName.GamePlay.FieldClear);
        battle.GoNight();
        battle.Enemy(id);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        // nobody misses his turn in a pause
        EventGamePlayManager.Emit(EventName.GamePlay.PausedGame);
        battle.Run(3);
        EventGamePlayManager.Emit(EventName.GamePlay.UnPausedGame);
        battle.Run(1.5f);
        Assert.Equal(left, Field());
        Assert.False(battle.Heard(EventName.GamePlay.WinWave));

        // nor does anyone cheer before the last of them
        Assert.False(battle.Heard(EventName.GamePlay.FieldClear));
        for (var times = 0; times < 3 && BattleManager.enemyList.Count > 0; times++)
        {
            battle.KillAllEnemies();
            battle.Run(1);
        }
        Assert.True(battle.Heard(EventName.GamePlay.FieldClear));
    }

    /// <summary>Else the soldiers who hold a road would call others onto it.</summary>
    [Theory, InlineData(17002), InlineData(18003)]
    public void Who_is_sung_to_sleep_leaves_nobody_behind(int id)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Enemy(id).IsLulled = true;
        battle.KillAllEnemies();
        battle.Run(2);
        Assert.Equal("", Field());
    }

    [Fact]
    public void A_rider_falls_off_at_his_first_blow_and_hurts_nobody()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var troop = battle.Troop(new(0, 12));
        battle.Enemy(11005, new(0, 12.5f));
        for (var steps = 0; steps < 300 && Field() == "11005"; steps++) Host.Step();
        Assert.Equal("11001", Field());
        Assert.Equal(troop.MaxHealth, troop.CurrentHealth);
    }

    [Fact]
    public void A_rider_who_is_held_in_the_middle_of_his_blow_strikes_again_soon()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Troop(new(0, 12));
        var rider = battle.Enemy(11005, new(0, 12.5f));
        var strikes = false;
        rider.Observer.Listen(UnitEventName.StartAttack, () => strikes = true);
        for (var steps = 0; steps < 300 && !strikes; steps++) Host.Step();
        EffectInGameService.AddEffect(EffectFactory.Get(EnumBase.EffectID.Stun)!.SetDuration(.5f), rider);
        battle.Run(4);
        Assert.Equal("11001", Field());
    }

    [Theory]
    [InlineData(11103, 8, "11003 11003 11103")]
    [InlineData(13004, 8, "13001 13001 13001 13004")]
    public void Some_call_others(int id, float seconds, string come)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Enemy(id);
        battle.Run(seconds);
        Assert.Equal(come, Field());
    }

    [Fact]
    public void Two_drummers_beat_no_faster_than_one_and_the_next_battle_hears_nothing_of_it()
    {
        for (var time = 0; time < 2; time++)
        {
            using var battle = Battle.Start();
            battle.GoNight();
            var walker = battle.Enemy();
            var pace = walker.GetStat(RPGStatType.MoveSpeed);
            battle.Enemy(19003);
            battle.Enemy(19003);
            battle.Run(1.9f);
            Assert.Equal(pace, walker.GetStat(RPGStatType.MoveSpeed));
            battle.Run(.4f);
            Assert.Equal(pace * 1.25f, walker.GetStat(RPGStatType.MoveSpeed), .001f);
        }
    }

    [Fact]
    public void The_nurse_heals_the_weakest()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var (hurt, weakest) = (battle.Enemy(17001, new(-6, 18)), battle.Enemy(17001, new(6, 18)));
        battle.Enemy(19002, new(0, 18));
        hurt.HealthChange(-50);
        weakest.HealthChange(-100);
        battle.Run(2.3f);
        Assert.Equal(hurt.MaxHealth - 50, hurt.CurrentHealth);
        Assert.True(weakest.CurrentHealth > weakest.MaxHealth - 100);
    }

    [Fact]
    public void Below_the_ground_nobody_can_be_hit()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Enemy(11009, new(0, 12));
        battle.Run(3);
        var found = new List<Collider>();
        Physics.OverlapCircle(Vector2.Zero, 30, 1 << GameConstant.Faction.Layer.Enemy, found);
        Assert.Empty(found);
        battle.Run(9);
        Physics.OverlapCircle(Vector2.Zero, 30, 1 << GameConstant.Faction.Layer.Enemy, found);
        Assert.Single(found);
    }

    [Fact]
    public void Many_who_come_up_side_by_side_stay_up_and_strike()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        BattleManager.mainBuilding!.Stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float> { [RPGStatType.Health] = 1e6f });
        BattleManager.mainBuilding.ResetHealth();
        var (dug, blows) = (0, 0);
        for (var i = 0; i < 8; i++) battle.Enemy(11009, new(i % 4 * .5f - 1, 8 + i / 4)).Observer.Listen(UnitEventName.Skill11009MoveDown, () => dug++);
        BattleManager.mainBuilding.Observer.Listen(UnitEventName.HealthChange, () => blows++);
        battle.Run(30);
        Assert.Equal(8, dug);
        Assert.InRange(blows, 150, 200);
    }

    [Theory]
    [InlineData(1, "1")]
    [InlineData(7, "2~9")]
    [InlineData(10, "2~9")]
    [InlineData(0, "2~9")]
    public void Stats_have_rows_for_levels_and_ranges(int level, string range) =>
        Assert.Equal(range, EnemyLevelStatConfig.Of([new() { levelRange = "1" }, new() { levelRange = "2~9" }], level)!.levelRange);
}
