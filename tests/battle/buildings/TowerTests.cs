namespace Lanternhold.Tests;

public class TowerTests
{
    const int tower = 34001;

    /// <summary>A night in which only one tower of the map is built; the castle does not shoot.</summary>
    static (Battle, BuildingDataContainer) Night(int level = 1, int pick = 0, params ReadOnlySpan<(RPGStatType, float)> bonuses)
    {
        // not the first stage, where towers get help
        var battle = Battle.Start(101002);
        if (level > 1) battle.Build(31001, level);
        var built = battle.Build(tower, level, pick);
        foreach (var (stat, value) in bonuses) BattleManager.BonusStats(built, stat, U.GetRpgStatModifier(RPGStatModType.BaseAdd, value));
        battle.GoNight();
        BattleManager.mainBuilding!.Unit.Object.SetActive(false);
        return (battle, built);
    }

    /// <summary>Somebody who stands there for ever, and how often he was hit.</summary>
    sealed class Mark
    {
        public int Hits;
        public readonly BareUnit Unit;

        public Mark(Battle battle, BuildingDataContainer tower, Vector2 from, string tag = "")
        {
            Unit = SkillObjectTests.Enemy(battle, tower.UnitTransform.Position + from, tag);
            Unit.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 1e6f;
            Unit.Stats.UpdateStatModifiers();
            Unit.ResetHealth();
            Unit.Observer.Listen(UnitEventName.OnTakeDamage, () => Hits++);
        }
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(0, 1, 2)]
    [InlineData(0, 1.5f, 3)]
    [InlineData(2, 0, 3)]
    public void Bonuses_bring_more_volleys_and_more_targets(float targets, float volleys, int arrows)
    {
        var (battle, built) = Night(bonuses: [(RPGStatType.BuildingTargetCount, targets), (RPGStatType.MultiShoot, volleys), (RPGStatType.CritChance, -1)]);
        using var _ = battle;
        Mark[] marks = [.. Enumerable.Range(1, 4).Select(i => new Mark(battle, built, new(-i, 0)))];
        // one turn of 1.2 s, the draw and the flight
        battle.Run(2.4f);
        Assert.Equal(arrows, marks.Sum(m => m.Hits));
        Assert.Equal(10 * (int)(volleys + .9f) + 10, marks[0].Unit.MaxHealth - marks[0].Unit.CurrentHealth);
    }

    /// <summary>Whoever rides to and fro between two towers makes each quicker for a moment, again and again.</summary>
    [Fact]
    public void A_new_pace_costs_a_tower_no_shot()
    {
        int Hits(bool isHurried)
        {
            var (battle, built) = Night();
            using var _ = battle;
            var mark = new Mark(battle, built, new(-1, 0));
            for (var second = 0; second < 10; second++)
            {
                if (isHurried) built.Observer.Emit(UnitEventName.Perk3006RareActive);
                battle.Run(1);
            }
            return mark.Hits;
        }
        Assert.Equal(Hits(false), Hits(true));
    }

    [Fact]
    public void Those_who_dig_themselves_in_keep_nobody_else_from_being_shot()
    {
        var (battle, built) = Night();
        using var _ = battle;
        var diggers = Enumerable.Range(1, 2).Select(i => battle.Enemy(11001, built.UnitTransform.Position + new Vector2(-.7f * i, 0))).ToArray();
        foreach (var digger in diggers) EffectInGameService.AddEffect(EffectFactory.Get(EnumBase.EffectID.Stun)!.SetDuration(9), digger);
        // it has seen both, and knows no more than two at once
        battle.Run(.6f);
        foreach (var digger in diggers)
        {
            digger.State!.isUnderGround = true;
            digger.physic!.SetActiveCollider(false);
        }
        var behind = new Mark(battle, built, new(-2, 0));
        battle.Run(5);
        Assert.True(behind.Hits > 1);
    }

    [Fact]
    public void No_tower_is_quicker_than_five_shots_a_second()
    {
        var cooldown = BuildingService.GetBuildingStatConfig(0, tower, 1).straitInfo[0].statList.First(s => s.statType == EnumBase.BuildingStatTypeInCsv.AttackCoolDown);
        var usual = cooldown.statValue;
        try
        {
            cooldown.statValue = .1f;
            var (battle, built) = Night();
            using var _ = battle;
            var mark = new Mark(battle, built, new(-2, 0));
            battle.Run(1);
            var before = mark.Hits;
            battle.Run(4);
            Assert.InRange(mark.Hits - before, 18, 20);
        }
        finally { cooldown.statValue = usual; }
    }

    [Theory]
    [InlineData(0, "BuildingDestroyer")]
    [InlineData(1, "Tanker")]
    public void Some_choose_whom_they_shoot_at(int pick, string first)
    {
        var (battle, built) = Night(3, pick);
        using var _ = battle;
        Mark near = new(battle, built, new(-2, 0)), wanted = new(battle, built, new(-6, 0), first);
        battle.Run(3.5f);
        Assert.True(wanted.Hits > 0);
        Assert.True(pick == 0 || near.Hits == 0);
    }

    [Fact]
    public void Hot_soup_burns_all_around()
    {
        var (battle, built) = Night(3, pick: 2);
        using var _ = battle;
        Mark[] around = [.. Enumerable.Range(0, 6).Select(i => new Mark(battle, built, U.GetRandomPositionAroundTarget(default, 2)))];
        var far = new Mark(battle, built, new(0, 5));
        battle.Run(5.8f);
        Assert.All(around, m => Assert.True(m.Hits > 0));
        Assert.Equal(0, far.Hits);
    }

    [Fact]
    public void A_chapel_heals_friends_and_hurts_nobody()
    {
        var (battle, built) = Night(3, pick: 3);
        using var _ = battle;
        var foe = new Mark(battle, built, new(-1, 0));
        // those who are well stand nearer
        var friends = Enumerable.Range(1, 4).Select(away => SkillObjectTests.Enemy(battle, built.UnitTransform.Position + new Vector2(-away, 0))).ToList();
        friends.ForEach(near => near.Unit.Object.Layer = GameConstant.Faction.Layer.Ally);
        var friend = friends[^1];
        friend.CurrentHealth = 100;
        battle.Run(2.6f);
        Assert.Equal(0, foe.Hits);
        Assert.Equal(100 + 28 * .9f, friend.CurrentHealth, .01f);
    }

    [Fact]
    public void A_fallen_tower_shoots_no_more_and_stands_again_in_the_morning()
    {
        var (battle, built) = Night();
        using var _ = battle;
        var mark = new Mark(battle, built, new(-2, 0));
        var look = built.Unit.Object.GetBelow<Animator>()!;
        built.HealthChange(-1e6f);
        battle.Run(3);
        Assert.Equal((0, true), (mark.Hits, look.ruin));
        Assert.Empty(Colliders(built));

        EventGamePlayManager.Emit(EventName.GamePlay.FinishNight);
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        battle.Run(1);
        Assert.False(look.ruin);
        battle.GoNight();
        Assert.Equal(built.MaxHealth, built.CurrentHealth);
        Assert.NotEmpty(Colliders(built));
    }

    static List<Collider> Colliders(BuildingDataContainer building)
    {
        List<Collider> found = [];
        Physics.OverlapCircle(building.UnitTransform.Position, .5f, 1 << GameConstant.Faction.Layer.Building, found);
        return found;
    }

    [Fact]
    public void The_fall_of_the_castle_is_told_once()
    {
        var told = 0;
        using var battle = Battle.Start().Listen(EventName.GamePlay.BuildingMainDie, EventName.GamePlay.LoseInNight);
        battle.GoNight();
        EventGamePlayManager.Listen(EventName.GamePlay.BuildingMainDie, () => told++);
        BattleManager.mainBuilding!.HealthChange(-1e6f);
        Assert.True(battle.Heard(EventName.GamePlay.LoseInNight) && !battle.Heard(EventName.GamePlay.BuildingMainDie));
        Host.Step();
        Host.Step();
        Assert.Equal(1, told);
    }
}
