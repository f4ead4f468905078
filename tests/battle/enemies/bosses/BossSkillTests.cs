/*
 * Watches what bosses do by themselves: plain blows, whole visits with their phases, and single
 * skills with chosen numbers. For a single skill, Only puts a boss into the third phase with his
 * tricks switched off and teaches him the skill; the test then casts it, unless it works from the
 * moment it is learned. What happens is read from health, effects, events and the lines of the log
 * that say who casts what. Troops and hero are placed by hand, so that distances and times can be
 * foretold.
 */
namespace Lanternhold.Tests;

/// <summary>What a boss does by himself, in phases.</summary>
public sealed class BossSkillTests : AnyBoss
{
    /// <summary>A boss that has nothing but one skill, in the third phase.</summary>
    static (EnemyDataContainer Boss, BossAbilityBase Skill) Only(Battle battle, BossAbilitySubConfig skill)
    {
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100001, new(0, 7));
        // His trick is switched off before any time passes, so that it adds nothing to what the
        // skill does. Two cheats lead from the first phase to the third.
        boss.Unit.Get<BossTrick>()!.Enabled = false;
        for (var phase = 1; phase < 3; phase++) EventGamePlayManager.Emit(EventName.Cheat.BossCheatPhase);
        battle.Run(.1f);
        // Learn gives null for a skill it does not know, so an unknown id shows up here or at the
        // first use of the skill.
        return (boss, boss.Unit.Get<BossAbility>()!.Learn(skill)!);
    }

    static BareUnit Troop(Battle battle, Vector2 at, params ReadOnlySpan<(RPGStatType, float)> stats) =>
        battle.Troop(at, stats: [(RPGStatType.Health, Tough), .. stats]);

    /// <summary>In the middle of his people.</summary>
    [Theory, MemberData(nameof(Bosses))]
    public void A_plain_blow_of_a_boss_which_nothing_announces_is_a_scratch_for_the_hero(int id)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, most) = (BattleManager.mainHero!, 0f);
        var boss = Boss(battle, id, new(0, 13.4f));
        BattleManager.BonusStats(boss, RPGStatType.Attack, new(RPGStatModType.BaseAdd, Tough));
        boss.Unit.Get<BossTrick>()!.Enabled = false;
        // Five troops stand in a row from -.4 to .4, between the hero at 12 and the boss at 13.4.
        for (var i = 0; i < 5; i++) Troop(battle, new(i * .2f - .4f, 12.2f));
        // Other attackers, and hits of his that are no blows, count as 0. The largest part of the
        // hero's full health is kept.
        hero.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => most = Math.Max(most, hit.GetAttacker() == boss && hit.isBlow ? hit.finalDamage / hero.MaxHealth : 0));
        for (var step = 0; step < 60 * 6; step++)
        {
            hero.UnitTransform.Position = new(0, 12);
            hero.ResetHealth();
            Host.Step();
        }
        // The lower end makes sure that he struck the hero at all. The upper one allows a
        // twentieth of the hero's health, although Tough was added to the boss's attack.
        Assert.InRange(most, .001f, .05f);
    }

    [Theory, MemberData(nameof(Bosses))]
    public void A_boss_uses_all_it_has_hurts_the_hold_and_leaves_nothing_behind(int id)
    {
        using var battle = Night();
        var castle = BattleManager.mainBuilding!;
        var listeners = 0;
        for (var visit = 0; visit < 2; visit++)
        {
            // so near that he meets the hero in his first act
            var boss = Boss(battle, id, new(0, 5));
            // The list starts with 1 because the event reports changes, and the first phase is not
            // one.
            var (cast, phases, hurt) = (new HashSet<string>(), new List<int> { 1 }, false);
            void Cast(LogLevel level, string line) { if (line.Contains(" casts ")) cast.Add(line.Split(" casts ")[1]); }
            var heard = new Listeners { { UnitEventName.BossChangePhase, phases.Add } };
            Log.Written += Cast;
            heard.Begin(boss.Observer);
            for (var second = 0; second < 75; second++)
            {
                battle.Run(1);
                // The castle is looked at before it is healed, otherwise no loss would be seen.
                // Healing it each second also means that it starts every second full.
                hurt |= castle.CurrentHealth < castle.MaxHealth;
                castle.ResetHealth();
                BattleManager.mainHero!.ResetHealth();
            }
            Log.Written -= Cast;
            heard.End();
            Assert.True(hurt);
            // For a boss without abilities of his own there are no phases or casts to compare, and
            // just the harm to the castle and the cleaning up are checked.
            if (UnitAbilityService.GetBossAbility(id) is { } own)
            {
                Assert.Equal([1, 2, 3], phases);
                Assert.Superset(own.phaseConfigs.SelectMany(phase => phase.unitSubConfigs).Select(skill => (BossAbilityType)skill.skillId)
                    .Where(type => BossAbilityFactory.Get(type)!.skillType == BossAbilitySkillType.Active).Select(type => $"{type}").ToHashSet(), cast);
            }
            // what falls may leave others
            for (var lives = 0; lives < 4; lives++)
            {
                // Four rounds of three seconds each also catch guests who appear when another
                // falls, and those whom these leave in turn.
                battle.KillAllEnemies();
                battle.Run(3);
            }
            Assert.Empty(BattleManager.enemyList);
            Assert.Empty(Scenes.FindAll<Enemy>());
            Assert.Empty(Scenes.FindAll<BattleComponent>());
            // Listeners that remain after the first visit are accepted as the measure. The second
            // visit, with the same boss, must not add to them.
            if (visit == 0) listeners = EventGamePlayManager.ListenerCount;
        }
        Assert.Equal(listeners, EventGamePlayManager.ListenerCount);
    }

    [Fact]
    public void Damage_brings_the_next_phase_as_time_does()
    {
        using var battle = Night();
        var boss = Boss(battle, 100002, new(0, 12));
        var ability = boss.Unit.Get<BossAbility>()!;
        var needed = UnitAbilityService.GetBossPhaseConfig(100002)!.rarityConfigs[4];
        var tower = battle.Place(new(9, 9), unitId: 34001);
        // Each of the two strikes brings .6 of the damage needed. The first alone is too little,
        // and both together make 1.2 times the total.
        BattleManager.TakeDamageByBuilding(tower, needed.requireTotalDamage * .6f, boss);
        Assert.Equal(1, ability.currentPhase);
        // the first one has to be seen
        battle.Run(5.1f);
        BattleManager.TakeDamageRaw(needed.requireTotalDamage * .6f, boss);
        Assert.Equal(2, ability.currentPhase);
        // From here nothing harms him, so time alone has to bring the third phase, between half a
        // second before and half a second after requireTime.
        battle.Run(needed.requireTime - .5f);
        Assert.Equal(2, ability.currentPhase);
        battle.Run(1);
        Assert.Equal(3, ability.currentPhase);
    }

    [Fact]
    public void An_unknown_skill_costs_a_line_in_the_log()
    {
        using var battle = Night();
        var ability = Boss(battle, 100001, new(0, 12)).Unit.Get<BossAbility>()!;
        Assert.Null(ability.Learn(new() { skillId = 10099 }));
        Assert.Contains("10099", Assert.Single(battle.TakeErrors()));
        // He goes on with the skills he has, so that trouble which the refused one causes later
        // comes up here.
        battle.Run(8);
    }

    /// <summary>Each skill with the numbers of the first boss that has it.</summary>
    static BossAbilitySubConfig Numbers(BossAbilityType type) => Assets.Load<BossAbilityStatCollection>()!.dataGroups
        .SelectMany(boss => boss.phaseConfigs).SelectMany(phase => phase.unitSubConfigs).Concat(BossScene.Spare).First(skill => skill.skillId == (int)type);

    /// <summary>
    /// A new value of the enum becomes a case by itself. It needs numbers in the collection or in
    /// BossScene.Spare, otherwise First throws.
    /// </summary>
    public static TheoryData<BossAbilityType> Skills => [.. Enum.GetValues<BossAbilityType>()];

    [Theory, MemberData(nameof(Skills))]
    public void Each_skill_does_something_and_warns_before_it_hurts(BossAbilityType type)
    {
        using var battle = Night();
        var troops = new List<BareUnit>();
        for (var x = -6; x <= 6; x += 2)
            for (var y = -4; y <= 12; y += 2) troops.Add(Troop(battle, new(x, y)));
        BattleManager.mainHero!.UnitTransform.Position = new(3, 2);
        var friend = battle.Enemy(11001, new(1, 8));
        BattleManager.BonusStats(friend, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
        // The friend, and further down the boss, lose some health beforehand, as healing could not
        // be seen on somebody who is full.
        friend.HealthChange(-10);
        var (boss, skill) = Only(battle, Numbers(type));
        // who grows back must be left alone
        if (type == BossAbilityType.NatureRegenerate) boss.UnitTransform.Position = new(0, 18);
        // it stands still, so that all damage comes from the skill
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Channeling)!.SetDuration(20), boss);
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Channeling)!.SetDuration(20), friend);
        var (speed, foes, health) = (BattleManager.mainHero.GetStat(RPGStatType.MoveSpeed), BattleManager.enemyList.Count, friend.CurrentHealth);
        BattleManager.TakeDamageRaw(1000, boss);
        var bossHealth = boss.CurrentHealth;
        if (type == BossAbilityType.Detonate) battle.Enemy(11001, new(0, 4)).HealthChange(float.MinValue);
        // A skill that is not active has been at work since it was learned.
        if (skill.skillType == BossAbilitySkillType.Active) skill.Active();

        var (first, helps) = (float.PositiveInfinity, false);
        for (var step = 1; step <= 600; step++)
        {
            battle.Run(1 / 60f);
            // Only the first harm is kept: once first holds a step, it is smaller than every later
            // one. A stunned troop counts as struck, even if it lost nothing.
            if (first > step && troops.Exists(troop => troop.CurrentHealth < troop.MaxHealth || EffectInGameService.IsCC(troop))) first = step;
            helps |= BattleManager.enemyList.Count > foes || friend.CurrentHealth > health || boss.CurrentHealth > bossHealth
                || BattleManager.mainHero.GetStat(RPGStatType.MoveSpeed) < speed;
        }
        Assert.True(helps || first < 600, $"{type} does nothing");
        // the fastest tail belongs to a boss whom a whole circle fights
        // who steps out of a cinder strikes like any guest
        var isOfMaps = type != BossAbilityType.MeteorDemon && Assets.Load<BossAbilityStatCollection>()!.dataGroups.SelectMany(static boss => boss.phaseConfigs).SelectMany(static phase => phase.unitSubConfigs).Any(one => one.skillId == (int)type);
        // The steps are sixtieths of a second: 72 are 1.2 s, 24 are .4 s and 54 are .9 s. A skill
        // that harms no troop leaves first at infinity and passes, as the assertion above has
        // already asked for another effect.
        Assert.True(first >= (isOfMaps ? 72 : type == BossAbilityType.IronTail2 ? 24 : 54), $"{type} strikes after {first / 60} s");
    }

    [Fact]
    public void The_tail_strikes_a_lane_each_1_2_seconds_as_long_after_its_mark()
    {
        using var battle = Night();
        BareUnit[] lanes = [Troop(battle, new(-4, 9)), Troop(battle, new(-4, 3)), Troop(battle, new(-4, -6))];
        // no weights: always the middle one
        var (boss, skill) = Only(battle, new() { skillId = 10014, cooldown = 9, d = 9, e = 3, f = -6, g = 1 });
        var hits = new List<float>();
        var start = Time.Now;
        lanes[1].Observer.Listen(UnitEventName.TakeDamageSuccess, () => hits.Add((float)(Time.Now - start)));
        boss.UnitTransform.Position = new(0, 16);
        skill.Active();
        // a pause in the middle of a warning neither saves nor costs anybody
        battle.Run(1.4f);
        // The pause falls between the first strike and the second. Strikes are due at 1.2, 2.4,
        // 3.6 and 4.8 s of game time, and 1.4 + 3.6 s of play hold just these four. The 5 s
        // between must not count, or the second would come at 7.4.
        EventGamePlayManager.Emit(EventName.GamePlay.PausedGame);
        battle.Run(5);
        EventGamePlayManager.Emit(EventName.GamePlay.UnPausedGame);
        battle.Run(3.6f);
        Assert.Equal(4, hits.Count);
        for (var i = 0; i < 4; i++) Assert.InRange(hits[i], 1.2f + 1.2f * i, 1.3f + 1.2f * i);
        Assert.All(new[] { lanes[0], lanes[2] }, lane => Assert.Equal(Tough, lane.CurrentHealth));
    }

    /// <summary>His cloud would find everybody.</summary>
    [Fact]
    public void A_boss_casts_nothing_before_the_picture_has_shown_him()
    {
        using var battle = Night();
        var (hero, boss, cast) = (BattleManager.mainHero!, Boss(battle, 100004, new(0, 15)).Stay(), 0);
        void Count(LogLevel level, string line) { if (line.Contains(" casts ")) cast++; }
        Log.Written += Count;
        // His trick rests for longer than both runs of 14 seconds together, so that the hero's
        // distance is what differs between them: 32 at first, then 5.
        boss.Unit.Get<BossTrick>()!.Rest(60);
        Run(-17, 14);
        Assert.Equal(0, cast);
        Run(10, 14);
        Log.Written -= Count;
        Assert.NotEqual(0, cast);

        void Run(float from, float seconds)
        {
            for (var until = Time.Now + seconds; Time.Now < until; Host.Step())
            {
                hero.UnitTransform.Position = new(0, from);
                hero.ResetHealth();
            }
        }
    }

    [Fact]
    public void The_cold_around_a_boss_ends_with_it()
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        var speed = hero.GetStat(RPGStatType.MoveSpeed);
        var (boss, _) = Only(battle, new() { skillId = 10009, a = -.25f, b = -.2f, c = 6 });
        hero.UnitTransform.Position = boss.UnitTransform.Position + Vector2.UnitX * 3;
        battle.Run(.2f);
        Assert.True(hero.GetStat(RPGStatType.MoveSpeed) < speed);
        boss.HealthChange(float.MinValue);
        battle.Run(.5f);
        // The speed was read before the boss came, and has to be back exactly, so no part of the
        // cold may stay on the hero.
        Assert.Equal(speed, hero.GetStat(RPGStatType.MoveSpeed));
    }

    [Fact]
    public void A_gate_takes_whoever_steps_in_and_never_makes_health_something_else_than_a_number()
    {
        using var battle = Night();
        var (_, skill) = Only(battle, new() { skillId = 10019, cooldown = 9, a = 2 });
        skill.Active();
        battle.Run(1.5f);
        var gates = Scenes.FindAll<BattleComponent>();
        Assert.Equal(2, gates.Count);
        var (firm, soft) = (Troop(battle, gates[0].Object.Position, (RPGStatType.MeleeResistance, 1)), Troop(battle, gates[1].Object.Position));
        foreach (var troop in (ReadOnlySpan<BareUnit>)[firm, soft])
            troop.Observer.Listen(UnitEventName.PreTakeDamage, hit => hit.totalPercentDamageStatMod += .25f);
        battle.Run(2);
        // One troop has full resistance and the other none, and both get a quarter more damage
        // from the listener. A health that is not a number would fail here, whereas a comparison
        // such as "at most 0" would just be false.
        Assert.True(float.IsFinite(firm.CurrentHealth));
        Assert.Equal(0, soft.CurrentHealth);
    }
}
