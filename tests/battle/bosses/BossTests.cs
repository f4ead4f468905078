namespace Lanternhold.Tests;

public sealed class BossTests
{
    const float Tough = 1e6f;

    static Battle Night()
    {
        var battle = Battle.Start();
        battle.GoNight();
        return battle;
    }

    /// <summary>The same with a keep around which everything can be built.</summary>
    static Battle Hold()
    {
        var battle = Battle.Start(106005);
        battle.Build(31001, 3);
        battle.GoNight();
        return battle;
    }

    static EnemyDataContainer Boss(Battle battle, int id, Vector2 at)
    {
        var boss = battle.Enemy(id, at);
        BattleManager.BonusStats(boss, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
        boss.ResetHealth();
        return boss;
    }

    /// <summary>A boss that has nothing but one skill, in the third phase.</summary>
    static (EnemyDataContainer Boss, BossAbilityBase Skill) Only(Battle battle, BossAbilitySubConfig skill)
    {
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100001, new(0, 7));
        boss.Unit.Get<BossTrick>()!.Enabled = false;
        for (var phase = 1; phase < 3; phase++) EventGamePlayManager.Emit(EventName.Cheat.BossCheatPhase);
        battle.Run(.1f);
        return (boss, boss.Unit.Get<BossAbility>()!.Learn(skill)!);
    }

    static BareUnit Troop(Battle battle, Vector2 at, params ReadOnlySpan<(RPGStatType, float)> stats) =>
        battle.Troop(at, stats: [(RPGStatType.Health, Tough), .. stats]);

    [Fact]
    public void Nobody_speaks_over_the_good_night_of_a_boss()
    {
        static int Bubbles() => Scenes.FindAll<ChattingDialog>().Count(static bubble => bubble.Object.LocalScale != default);
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var near = BattleManager.mainHero!.UnitTransform.Position + new Vector2(0, 3);
        var boss = battle.Enemy(100007, near);
        battle.Run(.2f);
        Assert.Equal(1, Bubbles());
        boss.HealthChange(float.MinValue);
        // nor does he while he asks for something
        battle.Enemy(100002, near).Unit.Get<BossTrick>()!.Enabled = false;
        battle.Run(.5f);
        Assert.Equal(0, Bubbles());
        battle.Run(4);
        Assert.Equal(1, Bubbles());
    }

    // ---- whole fights

    [Theory, MemberData(nameof(Bosses))]
    public void Each_trick_finds_who_stands_still_wherever_and_is_answered_with_the_feet(int id)
    {
        // near the boss, and far beyond the keep
        foreach (var (home, answers) in (ReadOnlySpan<(Vector2, bool)>)[(new(0, 12), false), (new(0, 12), true), (new(7, -7), false), (new(7, -7), true)])
        {
            using var battle = Night();
            var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!);
            // his friends would disturb
            CheatService.isCheatBossGuild = true;
            var boss = Boss(battle, id, new(0, 17)).Stay();
            BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
            hero.ResetHealth();
            hero.UnitTransform.Position = home;
            var (found, dizzy) = (0, false);
            EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
            for (var step = 0; step < 60 * (home.Y > 0 ? 14 : 46); step++)
            {
                Host.Step();
                Joystick.Stick = answers ? (Answer(hero.UnitTransform.Position) - hero.UnitTransform.Position).Direction() : default;
                dizzy |= EffectInGameService.HasEffect(boss, EffectID.Stun);
            }
            Joystick.Stick = default;
            // far away nobody could strike him, so only one who runs to the hero is dizzy then
            if (home.Y > 0 || !answers) Assert.Equal(answers, dizzy);
            Assert.Equal(answers, found == 0);
            Assert.Equal(answers, keep.CurrentHealth >= keep.MaxHealth);
        }
    }

    /// <summary>Where somebody goes who sees all marks.</summary>
    /// <param name="on">How much rather on than back.</param>
    static Vector2 Answer(Vector2 hero, float on = 0)
    {
        if (!BossMark.Shown.Exists(mark => !mark.IsGoal && !mark.IsTurning && mark.Covers(hero, .4f))) return BossMark.Shown.Find(static mark => mark.IsGoal)?.Place ?? hero;
        var places = from turn in Enumerable.Range(0, 16) from far in Enumerable.Range(1, 14) select hero + Exact.Turn(new(far * .5f, 0), turn * 22.5f);
        return places.Where(static place => !BossMark.Shown.Exists(mark => !mark.IsGoal && mark.Covers(place, .5f))).MinBy(place => Vector2.Distance(place, hero) - on * Vector2.Dot((place - hero).Direction(), Joystick.Stick));
    }

    [Fact]
    public void The_same_mistake_costs_the_same_in_each_act_whoever_has_seen_it_and_whatever_stands_there()
    {
        foreach (var (boss, towers, act) in (ReadOnlySpan<(int, int, int)>)[(100003, 0, 1), (100003, 6, 1), (100007, 0, 1), (100007, 0, 2)])
            Assert.Equal([.04, .08, .08], Blows(boss, towers, act).Select(static lost => Math.Round(lost, 2)));

        // what the first three cost the keep of a hero who stands still
        static List<float> Blows(int id, int towers, int act)
        {
            using var battle = Night();
            CheatService.isCheatBossGuild = true;
            var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!);
            for (var i = 0; i < towers; i++) battle.Troop(keep.UnitTransform.Position + new Vector2(i - 3, -4), BattleManager.TowerList[0]).Unit.Object.Layer = GameConstant.Faction.Layer.Building;
            var boss = Boss(battle, id, new(0, 17)).Stay();
            BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
            hero.UnitTransform.Position = new(0, 12);
            battle.Run(.1f);
            if (act > 1) boss.Unit.Get<BossActs>()!.Skip(act);
            List<float> lost = [];
            for (var step = 0; step < 60 * 40 && lost.Count < 3; step++)
            {
                hero.ResetHealth();
                Host.Step();
                // the boss also drinks some of it meanwhile
                if (keep.CurrentHealth < keep.MaxHealth * (lost.Count == 0 ? .97f : .95f)) lost.Add(1 - keep.CurrentHealth / keep.MaxHealth);
                keep.ResetHealth();
            }
            return lost;
        }
    }

    /// <summary>What the third one costs.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Who_stays_where_he_was_found_pays_no_more_and_who_falls_meanwhile_nothing(bool stays, bool isGhost)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (keep, hero, found) = (BattleManager.mainBuilding!, BattleManager.mainHero!, 0);
        var boss = Boss(battle, 100003, new(0, 17)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        hero.ResetHealth();
        var (hasFallen, isOver) = (false, false);
        for (var step = 0; step < 60 * 60 && !isOver && (found < 3 || keep.CurrentHealth >= keep.MaxHealth); step++)
        {
            isOver = hasFallen && BossMark.Shown.Count == 0;
            if (found < 3) keep.ResetHealth();
            if (!hero.isDie) hero.UnitTransform.Position = new(stays ? 0 : found * 2 - 2, 12);
            if (isGhost && found == 2 && BossMark.Shown.Count > 0 && !hero.isDie)
            {
                hero.HealthChange(float.MinValue);
                hasFallen = true;
            }
            Host.Step();
        }
        battle.Run(.6f);
        var trick = boss.Unit.Get<BossTrick>()!;
        Assert.Equal(isGhost ? 0 : trick.dims, 1 - keep.CurrentHealth / keep.MaxHealth, .01f);
    }

    /// <summary>His guests stand around the hero, who rides to the calm middle of the storm: none of them hurts him there, and those outside are struck themselves.</summary>
    [Fact]
    public void Where_a_trick_sends_the_hero_nobody_hurts_him_and_it_spares_no_guest()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        Boss(battle, 100004, new(0, 15)).Stay();
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++)
        {
            hero.UnitTransform.Position = new(0, 12);
            Host.Step();
        }
        var storm = Assert.Single(BossMark.Shown);
        // on his way there nobody hurts him, either, and who stands in it sees stars
        hero.ResetHealth();
        var between = battle.Enemy(11001, (hero.UnitTransform.Position + storm.Place) / 2);
        battle.Run(.1f);
        BattleManager.TakeDamageRaw(50, hero, attackUnitBattleInterface: between);
        Assert.Equal(hero.MaxHealth, hero.CurrentHealth);
        Assert.True(EffectInGameService.HasEffect(between, EffectID.Stun));
        hero.UnitTransform.Position = storm.Place + new Vector2(0, -1);
        hero.ResetHealth();
        var (near, outside) = (Enumerable.Range(0, 6).Select(i => battle.Enemy(11001, storm.Place + Exact.Turn(new(1.5f, 0), i * 60))).ToList(), battle.Enemy(11001, storm.Place + new Vector2(0, -5)));
        outside.Stay();
        battle.Run(.1f);
        Assert.All(near, static guest => Assert.True(EffectInGameService.HasEffect(guest, EffectID.Stun)));
        while (BossMark.Shown.Contains(storm))
        {
            BattleManager.TakeDamageRaw(50, hero, attackUnitBattleInterface: outside);
            Host.Step();
        }
        Assert.Equal(hero.MaxHealth, hero.CurrentHealth);
        Assert.True(outside.CurrentHealth < outside.MaxHealth);
        Assert.All(near, static guest => Assert.True(BattleManager.IsDie(guest)));
        BattleManager.TakeDamageRaw(50, hero, attackUnitBattleInterface: outside);
        Assert.True(hero.CurrentHealth < hero.MaxHealth);
    }

    [Theory]
    [InlineData(14.5f, 0)]
    [InlineData(8, 0)]
    [InlineData(8, -.4f)]
    public void The_calm_is_never_where_the_hero_stands_and_waits_until_he_can_be_there(float from, float slower)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        BattleManager.BonusStats(hero, RPGStatType.MoveSpeed, new(RPGStatModType.BasePercent, slower, battle));
        Boss(battle, 100004, new(0, 15)).Stay();
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++)
        {
            hero.UnitTransform.Position = new(0, from);
            Host.Step();
        }
        var storm = Assert.Single(BossMark.Shown);
        var way = Vector2.Distance(storm.Place, hero.UnitTransform.Position) - storm.Safe;
        Assert.InRange(way, .1f, 8);
        Assert.True(storm.Bursts - SkillClock.Now > 1 + way / hero.GetStat(RPGStatType.MoveSpeed));
    }

    [Theory]
    [InlineData(false, 6, 6.8)]
    [InlineData(true, 4.5, 6.6)]
    [InlineData(true, 7.3, 8.5, -5)]
    public void The_stars_begin_to_go_when_the_hero_has_come_or_after_a_while(bool comes, double least, double most, float from = 5)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100008, new(0, 15));
        var trick = boss.Unit.Get<BossTrick>()!;
        hero.UnitTransform.Position = new(0, from);
        battle.Run(.1f);
        trick.Stagger();
        var began = Time.Now;
        for (var step = 0; step < 60 * 10 && trick.IsDizzy; step++)
        {
            if (comes) hero.UnitTransform.Position = new(0, Math.Min(13, from + 4 * (float)(Time.Now - began)));
            Host.Step();
        }
        Assert.InRange(Time.Now - began, least, most);
        Assert.False(EffectInGameService.HasEffect(boss, EffectID.Stun));
    }

    /// <summary>Who only steps aside has less of it than who leads the ring onto others, or leaves it below the boss himself.</summary>
    [Theory]
    [InlineData(10, 0, 3.5)]
    [InlineData(10, 5, 5)]
    [InlineData(13.5f, 0, 5.5)]
    public void Whoever_leads_a_trick_to_those_who_came_with_it_has_longer_to_strike(float from, int guests, double stars)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, home) = (BattleManager.mainHero!, new Vector2(0, from));
        var boss = Boss(battle, 100007, new(0, 15)).Stay();
        var (trick, dizzy) = (boss.Unit.Get<BossTrick>()!, 0);
        for (var step = 0; step < 60 * 20 && (dizzy == 0 || trick.IsDizzy); step++)
        {
            if (BossMark.Shown is [var ring] && guests > 0 && hero.UnitTransform.Position == home) for (; guests > 0; guests--) battle.Enemy(11001, ring.Place).Stay();
            hero.UnitTransform.Position = trick.IsDizzy ? boss.UnitTransform.Position - Vector2.UnitY : BossMark.Shown.Count == 0 && dizzy == 0 ? home : home + new Vector2(4, 0);
            hero.ResetHealth();
            Host.Step();
            if (trick.IsDizzy) dizzy++;
        }
        Assert.Equal(stars, dizzy / 60d, .2);
    }

    /// <summary>Also below its rim, where his saddle or only his head still is on it, and when the stars have begun anew: a boss who moved on would leave him striking the air.</summary>
    [Theory, InlineData(0, 0), InlineData(.85f, 0), InlineData(0, -1.5f), InlineData(0, -2.3f)]
    public void Whoever_stands_on_the_weak_side_strikes_a_boss_who_stays_until_the_last_star(float x, float y)
    {
        using var battle = Night();
        var (hero, blows) = (BattleManager.mainHero!, 0);
        var boss = Boss(battle, 100003, new(0, 12));
        hero.UnitTransform.Position = new(0, 6);
        battle.Run(.1f);
        var trick = boss.Unit.Get<BossTrick>()!;
        trick.Stagger();
        battle.Run(3);
        trick.Stagger(3);
        boss.Observer.Listen(UnitEventName.OnTakeDamage, hit => { if (hit.GetAttacker() == hero) blows++; });
        hero.UnitTransform.Position = BossMark.Shown[0].Place + new Vector2(x, y);
        for (battle.Run(.1f); trick.IsDizzy; Host.Step()) Assert.Equal((2, true), (trick.Counts, EffectInGameService.IsCC(boss)));
        Assert.InRange(blows, 4, 9);
    }

    /// <summary>Beside him there is a golden place as long as he sees stars.</summary>
    [Fact]
    public void On_the_weak_side_of_a_boss_who_sees_stars_the_heros_blows_count_twice_and_nobody_hurts_him()
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100007, new(0, 12));
        battle.Run(.1f);
        var trick = boss.Unit.Get<BossTrick>()!;
        trick.Stagger();
        var weak = Assert.Single(BossMark.Shown).Place;
        Assert.Equal(2, Blow(weak) / Blow(2 * boss.UnitTransform.Position - weak), .01);
        Assert.True(IsHurt(hero.UnitTransform.Position));
        Assert.False(IsHurt(weak));
        trick.ComeRound();
        Assert.Empty(BossMark.Shown);

        float Blow(Vector2 from)
        {
            hero.UnitTransform.Position = from;
            var before = boss.CurrentHealth;
            BattleManager.TakeDamageRaw(1000, boss, attackUnitBattleInterface: hero);
            return before - boss.CurrentHealth;
        }

        bool IsHurt(Vector2 at)
        {
            hero.UnitTransform.Position = at;
            hero.ResetHealth();
            BattleManager.TakeDamageRaw(1, hero, attackUnitBattleInterface: boss);
            return hero.CurrentHealth < hero.MaxHealth;
        }
    }

    /// <summary>The harder he is hit, and twice as much by the hero from his weak side.</summary>
    [Theory, InlineData(.02f, false, 0, 0), InlineData(.04f, false, .04, .08), InlineData(.04f, true, .09, .16)]
    public void What_a_boss_who_sees_stars_cannot_lose_any_more_flies_home_as_light(float blow, bool isWeak, double least, double most)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!);
        var boss = Boss(battle, 100007, new(0, 12));
        hero.UnitTransform.Position = new(0, 9);
        battle.Run(.1f);
        var trick = boss.Unit.Get<BossTrick>()!;
        trick.Stagger();
        keep.HealthChange(-keep.MaxHealth / 2);
        hero.UnitTransform.Position = isWeak ? BossMark.Shown[0].Place : boss.UnitTransform.Position + new Vector2(0, 2);
        for (var (step, before) = (0, boss.CurrentHealth); trick.IsDizzy; step++, before = boss.CurrentHealth)
        {
            BattleManager.TakeDamageRaw(boss.MaxHealth * blow, boss, attackUnitBattleInterface: hero);
            Assert.True(boss.CurrentHealth <= before);
            battle.Run(.5f);
        }
        battle.Run(1.5f);
        Assert.InRange(keep.CurrentHealth / keep.MaxHealth - .5, least, most);
    }

    /// <summary>The other choice of that time.</summary>
    [Theory, InlineData(.5f, 2), InlineData(1, 1)]
    public void Beside_a_boss_who_sees_stars_the_hero_brings_light_home_to_a_keep_that_lacks_it(float left, int places)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!);
        keep.HealthChange((left - 1) * keep.MaxHealth);
        var boss = Boss(battle, 100007, new(0, 12));
        battle.Run(.1f);
        var trick = boss.Unit.Get<BossTrick>()!;
        hero.UnitTransform.Position = boss.UnitTransform.Position;
        trick.Stagger();
        Assert.Equal(places, BossMark.Shown.Count);
        hero.UnitTransform.Position = BossMark.Shown[^1].Place;
        while (trick.IsDizzy) Host.Step();
        battle.Run(1.5f);
        Assert.InRange(keep.CurrentHealth / keep.MaxHealth - left, places == 2 ? .1 : 0, places == 2 ? .2 : 0);
    }

    /// <summary>In his last act, in half a minute in which nobody breaks it. The last of the light he does not get so.</summary>
    [Theory, InlineData(100002, true, .34), InlineData(100004, false, 0), InlineData(100004, true, .34), InlineData(100004, true, .15, .2f), InlineData(100004, true, 0, 1, true)]
    public void Behind_a_shield_a_boss_drinks_the_light_of_the_lantern_unless_he_is_frozen(int id, bool isShielded, double most, float left = 1, bool isFrozen = false)
    {
        using var battle = Night();
        var keep = BattleManager.mainBuilding!;
        keep.HealthChange((left - 1) * keep.MaxHealth);
        var boss = Boss(battle, id, new(0, 30)).Stay();
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(3);
        if (isShielded) boss.HealthChange(-boss.MaxHealth / 4);
        if (isFrozen) EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Freeze)!.SetDuration(60, battle), boss);
        // his skills strike the keep as well
        boss.Unit.Parts.ability!.Enabled = false;
        var trick = boss.Unit.Get<BossTrick>()!;
        for (var step = 0; step < 60 * 30; step++)
        {
            // he waits for a hero who never comes
            trick.Rest(10);
            Host.Step();
        }
        Assert.Equal(most, left - keep.CurrentHealth / keep.MaxHealth, .03);
    }

    /// <summary>The hero leaves it so late each time, until two lamps are out.</summary>
    [Fact]
    public void However_often_Thud_was_answered_there_is_time_to_leave_his_lane_and_he_drinks_nothing_until_the_next()
    {
        const float late = 1.3f;
        using var battle = Night();
        var (hero, home, found, sips) = (BattleManager.mainHero!, new Vector2(0, 16), 0, 0);
        var boss = Boss(battle, 100008, home).Stay();
        battle.Run(.1f);
        var (acts, trick, rests) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, double.PositiveInfinity);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        EventGamePlayManager.Listen(EventName.GamePlay.LightDrunk, () => sips += trick.IsPlaying ? 0 : 1);
        for (var step = 0; step < 60 * 90 && acts.Act < BossActs.Acts; step++)
        {
            if (!trick.IsPlaying) boss.Observer.Emit(UnitEventName.Teleport, home);
            rests = BossMark.Shown is [{ IsTurning: false }, ..] ? Math.Min(rests, SkillClock.Now) : double.PositiveInfinity;
            hero.UnitTransform.Position = SkillClock.Now > rests + late ? new(7, 12) : new(0, 12);
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
            hero.ResetHealth();
            Host.Step();
        }
        Assert.Equal((BossActs.Acts, 0, 0), (acts.Act, found, sips));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Thud_turns_no_more_after_a_hero_who_stands_before_a_rock(bool isThere)
    {
        using var battle = Night();
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        if (isThere)
        {
            var rock = new SceneObject("rock") { Position = new(0, 9.5f) };
            rock.Add(new BoxCollider { size = new(2) });
            rock.Add(new PathObstacle());
        }
        Boss(battle, 100008, new(0, 16)).Stay();
        for (var (step, laid) = (0, 0); step < 60 * 20 && laid < 90; step++)
        {
            BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
            Host.Step();
            if (BossMark.Shown.Count > 0) laid++;
        }
        Assert.Equal(!isThere, Assert.Single(BossMark.Shown, static mark => !mark.IsGoal).IsTurning);
    }

    [Theory, InlineData(1.2f), InlineData(4), InlineData(9)]
    public void What_breaks_a_shield_is_written_beside_the_hero_alone(float away)
    {
        using var battle = Night();
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100009, new(0, 16)));
        boss.Stay();
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(2);
        boss.HealthChange(-boss.MaxHealth / 2);
        for (var (step, asked, trick) = (0, 0, boss.Unit.Get<BossTrick>()!); asked < 20 && step < 60 * 30; step++, asked += trick.IsPlaying ? 1 : 0)
        {
            hero.UnitTransform.Position = boss.UnitTransform.Position - new Vector2(0, away);
            Host.Step();
        }
        Assert.Equal(BossTrick.Answer(100009), Scenes.Find<BossWords>()!.text);
        Assert.DoesNotContain(Scenes.FindAll<WordsView>(), static words => words.text.Any(char.IsLetter) && words.Object.GetAbove<ChattingDialog>() == null);
    }

    /// <summary>The usual hold takes all of a boss's health in half a minute. However much was built, the first shield of an act waits for the hero's answer.</summary>
    [Theory, InlineData(0, 39, 41), InlineData(1 / 60f, 27, 33), InlineData(1 / 30f, 20, 25), InlineData(1 / 6f, 14, 16), InlineData(1 / 6f, 24, 26, false)]
    public void A_shield_that_nobody_answers_lasts_the_longer_the_less_strikes_it(float part, double least, double most, bool isSecond = true)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100001, new(0, 12));
        BattleManager.mainHero!.UnitTransform.Position = new(0, -12);
        battle.Run(.1f);
        var (acts, trick) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!);
        if (isSecond)
        {
            acts.Skip(2);
            battle.Run(.1f);
            acts.Played(hasFound: false);
            battle.Run(.1f);
        }
        for (var until = Time.Now + 20; !acts.IsGuarded && Time.Now < until; battle.Run(.1f))
        {
            trick.Rest(10);
            BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
        }
        Assert.True(acts.IsGuarded);
        var began = Time.Now;
        for (; acts.IsGuarded && Time.Now < began + 60; battle.Run(.5f))
        {
            trick.Rest(10);
            BattleManager.mainBuilding!.ResetHealth();
            BattleManager.TakeDamageRaw(boss.MaxHealth * part / 2, boss);
        }
        Assert.InRange(Time.Now - began, least, most);
    }

    /// <summary>Two kinds of buildings help however far away he is: of one every blow counts more, of the other the keep loses less. At last the first one does a step for the hero; but never all.</summary>
    [Theory, MemberData(nameof(Bosses))]
    public void What_a_boss_dreads_helps_wherever_he_stands(int id)
    {
        using var battle = Hold();
        CheatService.isCheatBossGuild = true;
        var bosses = (id switch { 100009 => [id, 100010], 100010 => [id, 100009], _ => new[] { id } }).Select((one, place) => Boss(battle, one, new(5 * place, 24))).ToList();
        foreach (var boss in bosses) boss.Stay();
        BattleManager.mainHero!.UnitTransform.Position = new(0, 20);
        var (acts, keep, kinds) = (bosses.ConvertAll(static boss => boss.Unit.Get<BossActs>()!), BattleManager.mainBuilding!, UnitTags.DreadsOf(id));
        Rest(2);
        foreach (var kind in kinds) battle.Build(UnitTags.All(kind)[0], 2);
        // nothing gets through a hard hat
        Assert.Equal((id == 100008 ? 0 : 1200, 8), Lost());
        Rest(.2f);
        Assert.Contains(Texts.Get("battle", "weakened_by", Texts.Get("building", $"building_name_{UnitTags.All(kinds[0])[0]}"), U.FormatPercent(.2)), Scenes.Find<BossWords>()!.text);
        Rest(36);
        acts[0].Skip(BossActs.Acts);
        BattleManager.TakeDamageRaw(bosses[0].MaxHealth, bosses[0]);
        Rest(.2f);
        var all = Left();
        Rest(20);
        Assert.InRange(Left(), 1, all - 1);

        int Left() => acts.Sum(static one => one.Asked.Left);

        // of a thousand, and of ten
        (float Boss, float Keep) Lost()
        {
            bosses[0].ResetHealth();
            BattleManager.TakeDamageRaw(1000, bosses[0]);
            BattleManager.TakeDamageRaw(10, keep);
            var lost = (MathF.Round(bosses[0].MaxHealth - bosses[0].CurrentHealth), MathF.Round(keep.MaxHealth - keep.CurrentHealth, 1));
            keep.ResetHealth();
            return lost;
        }

        void Rest(float seconds)
        {
            for (var until = Time.Now + seconds; Time.Now < until; battle.Run(.1f))
            {
                foreach (var boss in bosses) boss.Unit.Get<BossTrick>()!.Rest(10);
                keep.ResetHealth();
            }
        }
    }

    /// <summary>The hero has done nothing for it, and is asked for the last blow.</summary>
    [Fact]
    public void When_a_last_shield_is_worn_down_light_shows_who_has_done_it()
    {
        using var battle = Night();
        var boss = Boss(battle, 100002, new(0, 12));
        var (hero, tower) = (BattleManager.mainHero!, UnitTags.All(UnitTag.Tower)[0]);
        var by = battle.Troop(new(0, 8), tower);
        battle.Run(.1f);
        var acts = boss.Unit.Get<BossActs>()!;
        acts.Skip(BossActs.Acts);
        for (var began = Time.Now; !acts.IsBeaten && Time.Now < began + 60; battle.Run(.5f))
        {
            boss.Unit.Get<BossTrick>()!.Rest(10);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            BattleManager.TakeDamageRaw(boss.MaxHealth / 10, boss, attackUnitBattleInterface: by);
        }
        battle.Run(.2f);
        Assert.Equal((1, Texts.Get("battle", "last_blow")), (Scenes.FindAll<BossThread>().Count, Scenes.Find<BossWords>()!.text));
    }

    /// <summary>Light that he has drunk behind his shield would else be all that the hero could take from him.</summary>
    [Fact]
    public void Who_has_broken_a_shield_hurts_the_boss_plainly_also_if_he_has_healed_behind_it()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (boss, hero) = (Boss(battle, 100002, new(0, 12)), BattleManager.mainHero!);
        hero.UnitTransform.Position = new(0, 10);
        battle.Run(.1f);
        var acts = boss.Unit.Get<BossActs>()!;
        boss.Unit.Get<BossTrick>()!.Rest(30);
        BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
        battle.Run(.1f);
        Assert.True(acts.IsGuarded);
        boss.HealthChange(boss.MaxHealth * .05f);
        acts.Played(hasFound: false);
        battle.Run(.1f);
        var before = boss.CurrentHealth;
        // each second one sees it go
        for (var second = 1; second <= 3; second++, before = boss.CurrentHealth, battle.Run(1))
        {
            BattleManager.TakeDamageRaw(boss.MaxHealth, boss, attackUnitBattleInterface: hero);
            Assert.InRange((before - boss.CurrentHealth) / boss.MaxHealth, .015f, .15f);
        }
    }

    /// <summary>Somebody whose every blow could put him to bed strikes him twice a second, from his weak side if he has one.</summary>
    [Theory, MemberData(nameof(Bosses))]
    public void Who_has_answered_has_all_the_stars_and_each_of_his_blows_counts(int id)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        var boss = Boss(battle, id, new(0, 12));
        hero.UnitTransform.Position = new(0, 6);
        battle.Run(.1f);
        var (acts, trick) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!);
        acts.Played(hasFound: false);
        trick.Stagger();
        // he has time to ride there
        battle.Run(2);
        hero.UnitTransform.Position = BossMark.Shown.FirstOrDefault()?.Place ?? boss.UnitTransform.Position - Vector2.UnitY;
        battle.Run(.1f);
        var (blows, came) = (0, Time.Now);
        for (; trick.IsDizzy; battle.Run(.5f))
        {
            Assert.False(acts.IsGuarded);
            var before = boss.CurrentHealth;
            BattleManager.TakeDamageRaw(boss.MaxHealth, boss, attackUnitBattleInterface: hero);
            Assert.True(before - boss.CurrentHealth > boss.MaxHealth * .005f, $"blow {++blows}");
        }
        Assert.InRange(Time.Now - came, 3, 8);
    }

    /// <summary>Whatever has happened to him, or to the hero, since he began to ask.</summary>
    [Theory, MemberData(nameof(Bosses))]
    public void A_trick_that_is_answered_always_pays(int id)
    {
        foreach (var what in (ReadOnlySpan<string>)["Freeze", "Stun", "TimeStop", "Slow", "is pushed", "is far away", "hero falls"])
        {
            using var battle = Night();
            var (hero, boss) = InAct(battle, id, 2, from: 10);
            var trick = boss.Unit.Get<BossTrick>()!;
            while (!trick.IsPlaying) battle.Run(.1f);
            if (Enum.TryParse<EffectID>(what, out var holds)) EffectInGameService.AddEffect(EffectFactory.Get(holds)!.SetDuration(60, battle), boss);
            else if (what == "hero falls") hero.HealthChange(float.MinValue);
            for (var step = 0; trick.IsPlaying && step < 60 * 40; step++)
            {
                hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
                if (what.StartsWith("is") && trick.Step == trick.Lies - 1) boss.Observer.Emit(UnitEventName.Teleport, new Vector2(0, what == "is pushed" ? 17 : -20));
                Host.Step();
            }
            battle.Run(.1f);
            Assert.True(trick.IsDizzy && !boss.Unit.Get<BossActs>()!.IsGuarded, what);
        }
    }

    /// <summary>And so do the words for what to do.</summary>
    [Fact]
    public void Arrows_lead_who_is_new_to_a_trick_or_has_missed_it_twice_in_a_row()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        var boss = Boss(battle, 100003, new(0, 17)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        battle.Run(.1f);
        var (trick, wasPlaying, led) = (boss.Unit.Get<BossTrick>()!, false, new List<bool>());
        for (var step = 0; step < 60 * 120 && led.Count < 5; step++)
        {
            if (trick.IsPlaying && !wasPlaying) led.Add(BossWay.Leads);
            wasPlaying = trick.IsPlaying;
            // the second one and the third are missed
            hero.UnitTransform.Position = led.Count is not (2 or 3) && BossMark.Shown.Find(static mark => mark.Safe > 0) is { } calm ? calm.Place : new(0, 12);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
        }
        Assert.Equal([true, false, false, true, false], led);
    }

    [Theory, InlineData(100008), InlineData(100004)]
    public void What_a_trick_costs_the_keep_is_read_before_the_first_one(int id)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        Boss(battle, id, new(0, 17)).Stay();
        BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
        var read = 0;
        for (var step = 0; step < 60 * 15 && BossMark.Shown.Count == 0; step++)
        {
            Host.Step();
            if (Scenes.FindAll<BossWords>().Exists(static words => words.text.Contains(Texts.Get("battle", "toll"), StringComparison.Ordinal))) read++;
        }
        Assert.InRange(read, 60, 60 * 3);
    }

    /// <summary>A boss who stays where he is, in that act, and the hero before him.</summary>
    static (HeroDataContainer Hero, EnemyDataContainer Boss) InAct(Battle battle, int id, int act, float from)
    {
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, id, new(0, 15)));
        boss.Stay();
        hero.UnitTransform.Position = new(0, from);
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(act);
        return (hero, boss);
    }

    /// <summary>He has brought the Count one sheep, and leaves the others where they are.</summary>
    [Fact]
    public void Who_gets_no_further_in_the_middle_of_a_trick_is_told_again()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100004, 3, from: 10);
        var trick = boss.Unit.Get<BossTrick>()!;
        for (var step = 0; step < 60 * 30 && trick.Step == 0; step++) Live((Answer(hero.UnitTransform.Position) - hero.UnitTransform.Position).Direction());
        Assert.Equal((1, false), (trick.Step, trick.IsLed));
        for (var step = 0; step < 60 * 7; step++) Live(default);
        Assert.Equal((1, true), (trick.Step, trick.IsLed));

        void Live(Vector2 way)
        {
            Joystick.Stick = way;
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
        }
    }

    /// <summary>First he is sent into the place where the stamp comes down, so he has to hear that he is to leave it.</summary>
    [Fact]
    public void Who_has_come_to_Grumps_feet_is_told_to_step_out_again()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, 2, from: 12);
        var trick = boss.Unit.Get<BossTrick>()!;
        HashSet<string> orders = [];
        for (var step = 0; step < 60 * 20 && !BossMark.Shown.Exists(static mark => !mark.IsGoal); step++)
        {
            if (trick.IsPlaying && BossMark.Shown.Find(static mark => mark.IsGoal) is { } feet) hero.UnitTransform.Position = feet.Place;
            Host.Step();
            // nor does anybody send him there any more
            if (trick.IsPlaying) orders.UnionWith(Scenes.FindAll<BossWords>().Where(static words => words.opacity > 0).Select(static words => words.text));
        }
        Assert.Equal((1, true), (trick.Step, trick.IsTold));
        Assert.DoesNotContain(Texts.Get("battle", "twist_ring"), orders);
    }

    /// <summary>He has just struck him from his weak side, or from behind.</summary>
    [Theory, InlineData(2.1f, 0), InlineData(-2.1f, -.5f), InlineData(0, 2.2f)]
    public void Who_is_with_Grump_already_is_not_sent_to_him(float x, float y)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, 2, from: 12);
        HashSet<string> orders = [];
        for (var step = 0; step < 60 * 20 && !BossMark.Shown.Exists(static mark => !mark.IsGoal); step++)
        {
            hero.UnitTransform.Position = boss.UnitTransform.Position + new Vector2(x, y);
            Host.Step();
            orders.UnionWith(Scenes.FindAll<WordsView>().Select(static words => words.text).Concat(Scenes.FindAll<BossWords>().Where(static words => words.opacity > 0).Select(static words => words.text)));
        }
        Assert.Equal(1, boss.Unit.Get<BossTrick>()!.Step);
        Assert.DoesNotContain(Texts.Get("battle", "twist_ring"), orders);
    }

    /// <summary>Of two at once he would follow neither.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Grump_and_his_marks_give_one_order_at_a_time(int act)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, act, from: 12);
        Dictionary<string, int> together = [];
        for (var step = 0; step < 60 * 60 && !BattleManager.IsDie(boss); step++)
        {
            hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
            hero.ResetHealth();
            Host.Step();
            // what came of something is coloured, and what he says himself has a bubble
            string[] orders = [.. Scenes.FindAll<WordsView>().Where(static words => words.Object.GetAbove<ChattingDialog>() == null).Select(static words => words.text),
                .. Scenes.FindAll<BossWords>().Where(static words => words.opacity > 0 && !words.text.StartsWith('<')).Select(static words => words.text)];
            if (orders.Count(static words => words != "") > 1) together[string.Join(" | ", orders)] = together.GetValueOrDefault(string.Join(" | ", orders)) + 1;
        }
        // one takes the place of the other within a moment
        Assert.DoesNotContain(together, static pair => pair.Value > 6);
    }

    /// <summary>He does what he reads, and nothing else.</summary>
    [Fact]
    public void Who_is_new_to_Grumps_forms_is_led_onto_one_then_told_to_step_out_and_reads_that_it_counts()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, 3, from: 12);
        var (trick, words, orders, wasLed) = (boss.Unit.Get<BossTrick>()!, Scenes.Find<BossWords>()!, new List<string>(), false);
        for (var step = 0; step < 60 * 30 && (trick.Step == 0 || orders.Count < 3); step++)
        {
            Host.Step();
            var said = words.opacity > 0 ? Array.Find(["twist_form", "form_stays", "approved"], key => words.text.Contains(Texts.Get("battle", key), StringComparison.Ordinal)) : null;
            if (said == null || orders.LastOrDefault() == said) continue;
            orders.Add(said);
            if (said == "form_stays")
            {
                Assert.DoesNotContain(BossMark.Shown, static mark => mark.IsGoal);
                hero.UnitTransform.Position = new(0, 4);
            }
            else if (BossMark.Shown.Find(static mark => mark.IsGoal) is { IsHidden: false } form)
            {
                wasLed |= BossWay.Leads;
                hero.UnitTransform.Position = form.Place;
            }
        }
        Assert.Equal(["twist_form", "form_stays", "approved"], orders);
        Assert.True(wasLed);
    }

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
        for (var i = 0; i < 5; i++) Troop(battle, new(i * .2f - .4f, 12.2f));
        hero.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => most = Math.Max(most, hit.GetAttacker() == boss && hit.isBlow ? hit.finalDamage / hero.MaxHealth : 0));
        for (var step = 0; step < 60 * 6; step++)
        {
            hero.UnitTransform.Position = new(0, 12);
            hero.ResetHealth();
            Host.Step();
        }
        Assert.InRange(most, .001f, .05f);
    }

    /// <summary>However far out the picture is, a thumb is as broad.</summary>
    [Theory, InlineData(1), InlineData(2)]
    public void A_press_beside_a_golden_place_leads_into_its_middle(float far)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        hero.UnitTransform.Position = new(0, 8);
        var goal = BossMark.LayGoal(new(7, 8), .8f, 20)!;
        Camera.Size *= far;
        Joystick.RideTo(goal.Place - new Vector2(.8f + 100 * Screen.Scale / Camera.PixelsPerUnit, 0));
        battle.Run(4);
        Assert.InRange(Vector2.Distance(hero.UnitTransform.Position, goal.Place), 0, .5f);
    }

    /// <summary>No golden places lie beside Mossback: who strikes somebody else meanwhile sees where to go.</summary>
    [Fact]
    public void Arrows_lead_to_a_dizzy_boss_whomever_the_hero_strikes()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (boss, hero) = (Boss(battle, 100002, new(0, 16)).Stay(), BattleManager.mainHero!);
        var guest = battle.Enemy(11001, new(1, 8)).Stay();
        hero.UnitTransform.Position = new(0, 8);
        battle.Run(1);
        var way = hero.Unit.Object.GetAll<WayToFight>().Single();
        Assert.Equal((guest, null), (hero.GetTargetToAttack(), way.Fight));
        boss.Unit.Get<BossTrick>()!.Stagger();
        guest.ResetHealth();
        battle.Run(.1f);
        Assert.Equal(boss, way.Fight);
    }

    /// <summary>On his hat, his feet, or the ground far beside him.</summary>
    [Theory, InlineData(0, 2.6f, true), InlineData(0, .2f, true), InlineData(4, 2, false)]
    public void Whoever_is_sent_to_a_boss_can_press_on_him(float x, float y, bool isHim)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, him) = (BattleManager.mainHero!, new Vector2(0, 14));
        var boss = Boss(battle, 100007, him).Stay();
        hero.UnitTransform.Position = new(0, 8);
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(2);
        for (var step = 0; step < 60 * 20 && !BossMark.Shown.Exists(static mark => mark.IsGoal); step++)
        {
            hero.ResetHealth();
            Host.Step();
        }
        Assert.Equal(isHim, BossMark.Shown.Exists(mark => mark.Place == BossMark.Meant(him + new Vector2(x, y))));
    }

    /// <summary>He was pressed before, on his hat; the place to which the ring is to be led appears afterwards.</summary>
    [Fact]
    public void Whoever_goes_after_a_boss_goes_on_to_his_feet_when_he_is_wanted_there()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, boss, hasCome) = (BattleManager.mainHero!, Boss(battle, 100007, new(0, 15)), false);
        boss.Stay();
        hero.UnitTransform.Position = new(0, 10);
        battle.Run(2);
        boss.Unit.Get<BossActs>()!.Skip(2);
        var hat = Camera.ToWindow(boss.UnitTransform.Position + new Vector2(0, 2.4f));
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, hat));
        for (var step = 0; step < 60 * 20 && !hasCome; step++)
        {
            hero.ResetHealth();
            Host.Step();
            hasCome = boss.Unit.Get<BossTrick>() is { Step: 1 };
        }
        Assert.True(hasCome);
    }

    /// <summary>The hero, his skill and a house need something, and a guest stands beside the boss.</summary>
    [Theory]
    [InlineData(100007, "guest")]
    [InlineData(100002, "hero")]
    [InlineData(100008, "house")]
    [InlineData(100003, "guest")]
    [InlineData(100001, "guest")]
    [InlineData(100004, "skill")]
    [InlineData(100009, "blows")]
    [InlineData(100010, "blows")]
    public void Each_boss_who_sees_stars_is_good_for_something_of_his_own(int id, string whom)
    {
        using var battle = Battle.Start();
        var house = battle.Build(33001);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (boss, guest, hero, charged) = (Boss(battle, id, new(0, 12)), battle.Enemy(11001, new(2, 12)), BattleManager.mainHero!, 0f);
        hero.Observer.Listen(UnitEventName.ReductionActiveCooldown, seconds => charged += seconds);
        hero.UnitTransform.Position = new(-2, 12);
        battle.Run(.1f);
        foreach (var hurt in (ReadOnlySpan<UnitBattleInterface>)[hero, house]) hurt.HealthChange(-hurt.MaxHealth / 2);
        var (tired, broken, pace) = (hero.CurrentHealth, house.CurrentHealth, hero.GetStat(RPGStatType.AttackSpeed));
        boss.Unit.Get<BossTrick>()!.Stagger();
        var gains = new Dictionary<string, bool>
        {
            ["guest"] = EffectInGameService.IsCC(guest) || guest.CurrentHealth < guest.MaxHealth, ["hero"] = hero.CurrentHealth > tired, ["house"] = house.CurrentHealth > broken, ["skill"] = charged > 0,
            ["blows"] = hero.GetStat(RPGStatType.AttackSpeed) > pace,
        };
        Assert.Equal([whom], gains.Keys.Where(gain => gains[gain]));
    }

    /// <summary>A short press, and the first one the wrong way.</summary>
    [Fact]
    public void Whoever_begins_to_leave_a_ring_gets_out_of_it()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, found) = (BattleManager.mainHero!, 0);
        Boss(battle, 100007, new(0, 15)).Stay();
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        hero.UnitTransform.Position = new(0, 10);
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++) Host.Step();
        var ring = Assert.Single(BossMark.Shown);
        battle.Run(1);
        foreach (var (way, seconds) in (ReadOnlySpan<(float, float)>)[(1, .3f), (-1, .2f), (0, .7f)])
        {
            Joystick.Stick = new(way, 0);
            battle.Run(seconds);
        }
        Assert.True(BossMark.Shown.Contains(ring) && !ring.Covers(hero.UnitTransform.Position));
        battle.Run(2);
        Assert.Equal(0, found);
    }

    [Theory, InlineData("rides"), InlineData("is pushed"), InlineData("hunts")]
    public void Only_who_has_ridden_out_of_a_ring_is_praised_for_it(string how)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        Boss(battle, 100007, new(0, 15)).Stay();
        hero.UnitTransform.Position = new(0, 10);
        while (BossMark.Shown.Count == 0) Host.Step();
        var ring = BossMark.Shown[0];
        battle.Run(.1f);
        if (how == "rides") Joystick.Stick = Vector2.UnitX;
        else if (how == "hunts") Joystick.Hunt(battle.Enemy(at: hero.UnitTransform.Position + new Vector2(6, 0)));
        else hero.UnitTransform.Position += new Vector2(4, 0);
        battle.Run(1);
        Joystick.Stick = default;
        while (BossMark.Shown.Contains(ring)) Host.Step();
        battle.Run(.1f);
        Assert.Equal(how == "rides", Scenes.FindAll<BossWords>().Exists(static words => words.text.Contains(Texts.Get("battle", "dodged"), StringComparison.Ordinal)));
    }

    /// <summary>She hops to where the hero was, and he leads her onto those who hold her shield.</summary>
    [Fact]
    public void Half_a_hill_sits_down_on_her_own_guests()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, here) = (BattleManager.mainHero!, new Vector2(0, 10));
        var boss = Boss(battle, 100002, new(0, 15)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        var guest = battle.Enemy(11001, here).Stay();
        for (var step = 0; step < 60 * 20 && !BattleManager.IsDie(guest); step++)
        {
            hero.UnitTransform.Position = BossMark.Shown.Count == 0 ? here : here + new Vector2(4, 0);
            hero.ResetHealth();
            Host.Step();
        }
        Assert.True(BattleManager.IsDie(guest));
        Assert.InRange(Vector2.Distance(boss.UnitTransform.Position, here), 0, 1);
    }

    /// <summary>A boss comes from beyond the land on which the hero rides.</summary>
    [Fact]
    public void Nobody_is_sent_where_he_cannot_ride()
    {
        using var battle = Night();
        var places = PlacesTrick.Around(new(0, MapEdge.Half.Y - 1), 4, 5);
        Assert.NotEmpty(places);
        Assert.All(places, static place => Assert.Equal(place, MapEdge.Inside(place, MapEdge.Wood + .5f)));
    }

    [Theory, InlineData(24, true), InlineData(3, false)]
    public void Who_strikes_from_outside_of_the_picture_is_seen_at_its_edge(float away, bool looksIn)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = new(0, -5);
        var boss = Boss(battle, 100008, hero.Position + new Vector2(0, away)).Stay();
        var steps = 0;
        for (; steps < 60 * 30 && BossMark.Shown.Count == 0; steps++) Host.Step();
        // the first time only whom he has waited for in vain
        Assert.Equal(looksIn, steps > 60 * 20);
        Camera.Position = hero.Position;
        Host.Step();
        var face = Assert.Single(Scenes.FindAll<BossFace>());
        Assert.Equal((looksIn, true), (face.face.Picture != null, Camera.Sees(face.Object.Position)));
    }

    [Theory, InlineData(0, 5), InlineData(0, -5), InlineData(5, 1), InlineData(-5, 1)]
    public void Who_is_wanted_at_a_boss_is_sent_to_this_side_of_him(float x, float y)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var at = Boss(battle, 100007, new(0, 12)).UnitTransform.Position;
        var hero = BattleManager.mainHero!.UnitTransform.Position = at + new Vector2(x, y);
        Assert.True(at.AwayFrom(hero, PlacesTrick.At(at, .9f)) > 1.5f);
    }

    /// <summary>Guests stand on most sides of the hero, and others run to where he could still go; the boss is behind them.</summary>
    [Fact]
    public void Nobody_is_sent_into_a_crowd()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
        Boss(battle, 100003, new(0, 24));
        foreach (var turn in (ReadOnlySpan<float>)[20, 70, 120, 170, 220])
            for (var i = 0; i < 4; i++) battle.Enemy(11001, hero + Exact.Turn(new(4 + i * .4f, 0), turn));
        battle.Run(.2f);
        for (var i = 0; i < 20; i++)
        {
            var place = Assert.Single(PlacesTrick.Around(hero, 4.6f, 1));
            Assert.InRange(BattleManager.enemyList.Count(guest => Vector2.Distance(guest.UnitTransform.Position, place) < 2), 0, 2);
        }
    }

    /// <summary>A guest who copies a boss comes with an army, which fights the hero from one side.</summary>
    [Theory, InlineData(100003, 2), InlineData(100004, 2), InlineData(100003, 4.5f), InlineData(100004, 4.5f)]
    public void Where_it_is_safe_one_can_get_to_past_an_army(int master, float from)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        var stands = hero.UnitTransform.Position = new(0, -8);
        List<(EnemyDataContainer Guest, Vector2 Place)> army = [];
        for (var row = 0; row < 6; row++)
            for (var i = -2; i <= 2; i++)
                if (stands + new Vector2(i * .8f, -from - row) is var place) army.Add((Boss(battle, 11001, place), place));
        Pupil.Teach(army[17].Guest, master);
        BossMark? calm = null;
        for (var step = 0; step < 60 * 20 && calm == null; step++)
        {
            foreach (var (guest, place) in army) guest.UnitTransform.Position = place;
            hero.UnitTransform.Position = stands;
            hero.ResetHealth();
            Host.Step();
            calm = BossMark.Shown.Find(static mark => mark.Safe > 0);
        }
        Assert.InRange(army.Count(one => one.Place.Y < stands.Y && one.Place.AwayFrom(stands, calm!.Place) < 2 && Vector2.Dot(one.Place - stands, calm.Place - stands) > 0), 0, 2);
        Assert.InRange(Vector2.Distance(stands, calm!.Place), 1, 6);
    }

    /// <summary>A late boss hurries whoever answers him; the first ones have all the patience there is.</summary>
    [Theory, InlineData(0, 1), InlineData(.2f, .8)]
    public void Who_is_found_again_and_again_is_warned_longer_until_he_answers(float temper, double then)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!);
        var boss = Boss(battle, 100003, new(0, 17));
        boss.Unit.Get<BossTrick>()!.temper = temper;
        boss.Stay();
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
        List<double> warnings = [];
        BossMark? last = null;
        for (var step = 0; step < 60 * 60 && warnings.Count < 4; step++)
        {
            if (BossMark.Shown is [{ IsGoal: false } mark] && mark != last) warnings.Add(mark.Bursts - SkillClock.Now);
            last = BossMark.Shown.Find(static mark => !mark.IsGoal);
            // the third one is answered
            hero.UnitTransform.Position = warnings.Count == 3 && last != null ? last.Place : new(0, 12);
            hero.ResetHealth();
            keep.ResetHealth();
            Host.Step();
        }
        Assert.Equal([1, 1.5, 2, then], warnings.Select(seconds => Math.Round(seconds / warnings[0], 1)));
    }

    [Fact]
    public void Of_sprouts_one_pays_for_those_that_are_left_and_tramples_with_the_whole_horse()
    {
        var (all, half) = (Lost(0), Lost(1));
        Assert.True(all > 0);
        Assert.Equal(all / 2, half, .001f);
        Assert.Equal(0, Lost(2));

        static float Lost(int trampled)
        {
            using var battle = Night();
            CheatService.isCheatBossGuild = true;
            var (keep, hero, home) = (BattleManager.mainBuilding!, BattleManager.mainHero!, new Vector2(0, 12));
            Boss(battle, 100002, new(0, 17)).Stay();
            BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
            var hasCome = false;
            for (var step = 0; step < 60 * 14; step++)
            {
                var sprouts = BossMark.Shown.FindAll(static mark => mark.IsGoal);
                hasCome |= sprouts.Count > 0;
                if (hasCome && sprouts.Count == 0) break;
                // the hooves stand below the ring, the rider on it; before, he is not where she sits down
                hero.UnitTransform.Position = sprouts.Count > 2 - trampled ? sprouts[0].Place - new Vector2(0, 1.9f) : hasCome || BossMark.Shown.Count == 0 ? home : home + new Vector2(4, 0);
                hero.ResetHealth();
                Host.Step();
            }
            battle.Run(1);
            return 1 - keep.CurrentHealth / keep.MaxHealth;
        }
    }

    [Fact]
    public void Who_has_fallen_meets_no_new_mark_and_has_a_breath_when_he_is_up_again()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        Boss(battle, 100007, new(0, 17)).Stay();
        hero.UnitTransform.Position = new(0, 12);
        hero.HealthChange(float.MinValue);
        var up = 0d;
        for (var step = 0; step < 60 * 60 && BossMark.Shown.Count == 0; step++)
        {
            if (hero.isDie) up = SkillClock.Now;
            else hero.UnitTransform.Position = new(0, 12);
            Host.Step();
        }
        Assert.Single(BossMark.Shown);
        Assert.False(hero.isDie);
        Assert.InRange(SkillClock.Now - up, 1.15, 20);
    }

    [Theory, InlineData(9), InlineData(8.6f), InlineData(8.2f)]
    public void A_charge_that_a_house_stops_finds_also_who_stands_at_the_rim_of_its_lane(float far)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, found) = (BattleManager.mainHero!, 0);
        battle.Troop(new(0, 13), BattleManager.TowerList[0], [(RPGStatType.Health, Tough)]).Unit.Object.Layer = GameConstant.Faction.Layer.Building;
        Boss(battle, 100008, new(0, 17)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var step = 0; step < 60 * 20 && found == 0; step++)
        {
            hero.UnitTransform.Position = new(BossMark.Shown.Count > 0 ? 1.05f : 0, far);
            hero.ResetHealth();
            Host.Step();
        }
        Assert.Equal(1, found);
    }

    [Fact]
    public void A_pupil_who_falls_before_he_runs_runs_no_more()
    {
        using var battle = Night();
        var (pupil, faults) = (Boss(battle, 11001, new(0, 9)), new List<string>());
        Pupil.Teach(pupil, 100008);
        void Note(LogLevel level, string text) { if (level == LogLevel.Error) faults.Add(text); }
        Log.Written += Note;
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++)
        {
            BattleManager.mainHero!.ResetHealth();
            Host.Step();
        }
        Assert.NotEmpty(BossMark.Shown);
        pupil.HealthChange(float.MinValue);
        battle.Run(.1f);
        Assert.Empty(BossMark.Shown);
        battle.Run(6);
        Log.Written -= Note;
        Assert.Empty(faults);
        Assert.Empty(BossMark.Shown);
    }

    /// <summary>In later nights a guest throws two: the second would seem to have followed him.</summary>
    [Fact]
    public void Who_has_stepped_out_of_a_ring_sees_that_before_the_next()
    {
        using var battle = Battle.Start();
        ModeService.SetWave(3);
        battle.GoNight();
        Pupil.Teach(Boss(battle, 11001, new(0, 9)), 100007);
        var (hero, last, gap) = (BattleManager.mainHero!, (BossMark?)null, 0);
        for (var step = 0; step < 60 * 30; step++)
        {
            hero.ResetHealth();
            Host.Step();
            if (BossMark.Shown is [var ring])
            {
                if (gap > 0) break;
                // he has left it as soon as he saw it
                if (last == null) hero.UnitTransform.Position = ring.Place + new Vector2(2, 0);
                last = ring;
            }
            else if (last != null) gap++;
        }
        Assert.InRange(gap, 55, 90);
    }

    [Fact]
    public void A_pupils_lane_lies_still_so_a_step_aside_is_enough()
    {
        using var battle = Night();
        Pupil.Teach(Boss(battle, 11001, new(0, 9)), 100008);
        var hero = BattleManager.mainHero!;
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++) Host.Step();
        Assert.True(BossMark.IsUnder(hero.UnitTransform.Position));
        hero.UnitTransform.Position += new Vector2(1.5f, 0);
        for (var step = 0; step < 30; step++)
        {
            Assert.False(BossMark.IsUnder(hero.UnitTransform.Position));
            Host.Step();
        }
    }

    /// <summary>Somebody who has built what he dreads, whose every blow would put him to bed, who answers at once, or never: then only shields last that long.</summary>
    [Theory, MemberData(nameof(Bosses))]
    public void Whoever_is_far_too_strong_for_a_boss_sees_each_of_its_acts(int id)
    {
        foreach (var answers in (ReadOnlySpan<bool>)[true, false])
        {
            using var battle = Night();
            Town.Grow(3, building => UnitTags.DreadsOf(id).Any(building.Is));
            var hero = BattleManager.mainHero!;
            var boss = Boss(battle, id, new(0, 16));
            boss.Stay();
            hero.UnitTransform.Position = new(0, 12);
            battle.Run(.1f);
            List<int> lamps = [];
            boss.Observer.Listen(UnitEventName.LampOut, lamps.Add);
            var began = Time.Now;
            for (var step = 0; !BattleManager.IsDie(boss) && Time.Now < began + 150; step++)
            {
                if (step % 12 == 0)
                {
                    var before = boss.CurrentHealth;
                    BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
                    // what keeps the rest is seen
                    if (!BattleManager.IsDie(boss) && boss.CurrentHealth >= before) Assert.True(boss.Unit.Get<BossActs>()!.IsGuarded || EffectInGameService.HasEffect(boss, EffectID.Stun));
                }
                hero.ResetHealth();
                BattleManager.mainBuilding!.ResetHealth();
                // his stars last until the hero has come, and nothing golden leads there
                var comes = boss.Unit.Get<BossTrick>()!.IsDizzy && boss.Unit.Get<BossActs>()!.IsPlain;
                var way = (comes ? boss.UnitTransform.Position : Answer(hero.UnitTransform.Position, on: 1)) - hero.UnitTransform.Position;
                if (answers) Joystick.Stick = comes && way.Length() < 2 ? default : way.Direction();
                Host.Step();
                // who sees stars is no danger
                Assert.False(boss.Unit.Get<BossTrick>() is { IsDizzy: true, IsPlaying: true });
            }
            Joystick.Stick = default;
            Assert.True(BattleManager.IsDie(boss));
            Assert.Equal([1, 2], lamps);
            Assert.InRange(Time.Now - began, answers ? 40 : 45, answers ? 70 : 150);
        }
    }

    /// <summary>A mark of his skills looks like that of a trick only while the hero is in it.</summary>
    [Theory, InlineData(0, true), InlineData(1.2f, true), InlineData(1.6f, false), InlineData(-2.2f, false)]
    public void What_a_skill_strikes_is_pink_for_who_stands_in_it(float aside, bool isHis)
    {
        using var battle = Night();
        var place = new Vector2(0, 12);
        var mark = PoolService.Spawn("GamePlay/VFX/VFX_ability/boss_marker", place)!.GetBelow<StruckGround>()!;
        BattleManager.mainHero!.UnitTransform.Position = place + new Vector2(aside, 0);
        Assert.Equal(isHis, mark.IsHis);
    }

    /// <summary>Somebody whose every blow would put him to bed, who steps aside, with a house behind him, the keep, or nothing.</summary>
    [Theory, InlineData(true, false, 1), InlineData(false, true, 2), InlineData(false, false, 2)]
    public void Thud_loses_a_lamp_with_each_head_first_run_into_something_and_with_every_other_one_into_the_keep_or_nothing(bool isStopped, bool isKeep, int runs)
    {
        using var battle = Night();
        var (hero, home) = (BattleManager.mainHero!, new Vector2(0, 16));
        var boss = Boss(battle, 100008, home).Stay();
        if (isKeep) BattleManager.mainBuilding!.UnitTransform.Position = new(0, 9);
        if (isStopped) battle.Troop(new(0, 9), BattleManager.TowerList[0], [(RPGStatType.Health, 1e9f)]).Unit.Object.Layer = GameConstant.Faction.Layer.Building;
        battle.Run(.1f);
        var (acts, trick, began, played, wasPlaying, most) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, Time.Now, 0, false, 0);
        List<int> lamps = [];
        boss.Observer.Listen(UnitEventName.LampOut, () => lamps.Add(played));
        for (var step = 0; !BattleManager.IsDie(boss) && Time.Now < began + 120; step++)
        {
            if (trick.IsPlaying && !wasPlaying) played++;
            wasPlaying = trick.IsPlaying;
            if (!trick.IsPlaying) boss.Observer.Emit(UnitEventName.Teleport, home);
            hero.UnitTransform.Position = BossMark.Shown is [{ IsTurning: false }, ..] ? new(7, 12) : new(0, 12);
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            most = Math.Max(most, BattleManager.enemyList.Count);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
            // those who run after him run into him
            if (isStopped && lamps.Count == 2 && !BattleManager.IsDie(boss)) Assert.Equal((5, 1), (most, BattleManager.enemyList.Count));
        }
        Assert.Equal([runs, 2 * runs], lamps);
        Assert.True(BattleManager.IsDie(boss));
        Assert.InRange(Time.Now - began, 40, 90);
    }

    /// <summary>How often she looks for it in her second act, whoever could put her to bed with every blow.</summary>
    [Theory]
    [InlineData("sleeps", 0, 1)]
    [InlineData("lights one", 2, 0)]
    [InlineData("lights", 1, 0)]
    [InlineData("stirs", 0, 1)]
    public void Frostnap_wants_everybody_asleep_and_who_lights_all_her_candles_while_she_looks_away_wins_the_whole_act(string manner, int times, int least)
    {
        using var battle = Night();
        var (hero, home, found) = (BattleManager.mainHero!, new Vector2(0, 12), 0);
        var boss = Boss(battle, 100003, new(0, 16)).Stay();
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        battle.Run(.1f);
        var (acts, trick, began, played, wasPlaying) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, Time.Now, 0, false);
        for (var step = 0; acts.Act < 3 && Time.Now < began + (times > 1 ? 90 : times > 0 ? 60 : 30); step++)
        {
            if (acts.Act == 2 && trick.IsPlaying && !wasPlaying) played++;
            wasPlaying = trick.IsPlaying;
            hero.UnitTransform.Position = BossMark.Shown.Find(static mark => !mark.IsGoal)?.Place
                ?? (manner.StartsWith("lights") && BossMark.Shown is [var candle, ..] && (manner == "lights" || BossMark.Shown.Count == 3) ? candle.Place : manner == "stirs" && acts.Act == 2 ? home + new Vector2(step / 60 % 2 * 3, 0) : home);
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
        }
        Assert.Equal(least > 0, acts.Act < 3);
        Assert.InRange(found, least, 99 * least);
        if (times > 0) Assert.Equal(times, played);
    }

    [Fact]
    public void Of_two_bosses_one_asks_for_something_at_a_time_and_only_the_one_with_whom_the_hero_is()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, places) = (BattleManager.mainHero!, new Vector2[] { new(0, 15), new(0, -15) });
        var bosses = new[] { Boss(battle, 100009, places[0]), Boss(battle, 100010, places[1]) };
        var played = new int[2];
        for (var step = 0; step < 60 * 60; step++)
        {
            for (var i = 0; i < 2; i++) bosses[i].Observer.Emit(UnitEventName.Teleport, places[i]);
            // at last both are with him
            if (step == 60 * 30) (places[1], played) = (new(4, 15), new int[2]);
            hero.UnitTransform.Position = new(0, 12);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
            var on = Array.ConvertAll(bosses, static boss => boss.Unit.Get<BossTrick>()!.IsPlaying ? 1 : 0);
            Assert.True(on.Sum() < 2);
            for (var i = 0; i < 2; i++) played[i] += on[i];
            if (step < 60 * 30) Assert.Equal(0, played[1]);
        }
        Assert.DoesNotContain(0, played);
    }

    [Fact]
    public void Twins_lose_their_lamps_together_and_at_last_each_strikes_the_other()
    {
        using var battle = Night();
        var (hero, found) = (BattleManager.mainHero!, 0);
        var bosses = new[] { Boss(battle, 100009, new(-2.5f, 16)), Boss(battle, 100010, new(2.5f, 16)) };
        foreach (var boss in bosses) boss.Stay();
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var acts = Array.ConvertAll(bosses, static boss => boss.Unit.Get<BossActs>()!);
        var (fell, struck, began) = (new double[2], new bool[2], Time.Now);
        for (var step = 0; fell.Contains(0) && Time.Now < began + 120; step++)
        {
            // only one of them is struck
            if (step % 12 == 0 && acts[0].Act < BossActs.Acts) BattleManager.TakeDamageRaw(bosses[0].MaxHealth * 5, bosses[0]);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).Direction();
            Host.Step();
            for (var i = 0; i < 2; i++)
            {
                struck[i] |= acts[i].IsLast && bosses[i].Unit.Get<BossTrick>()!.isBackfired;
                if (fell[i] == 0 && BattleManager.IsDie(bosses[i])) fell[i] = Time.Now;
            }
            if (fell.Sum() == 0) Assert.Equal(acts[0].Act, acts[1].Act);
        }
        Joystick.Stick = default;
        Assert.Equal([true, true], struck);
        Assert.Equal(0, found);
        Assert.InRange(Math.Abs(fell[0] - fell[1]), .1, 3);
        Assert.InRange(fell.Max() - began, 25, 80);
    }

    /// <summary>How often he asks for his dinner, whoever could put him to bed with every blow.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void Cinderbelch_is_hungry_and_who_grills_all_his_sausages_wins_the_whole_act(bool grills, int times)
    {
        using var battle = Night();
        var (hero, home, found) = (BattleManager.mainHero!, new Vector2(0, 12), 0);
        var boss = Boss(battle, 100001, new(0, 16)).Stay();
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        battle.Run(.1f);
        var (acts, trick, began, played, wasPlaying) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, Time.Now, 0, false);
        for (var step = 0; acts.Act < 3 && Time.Now < began + 90; step++)
        {
            if (acts.Act == 2 && trick.IsPlaying && !wasPlaying) played++;
            wasPlaying = trick.IsPlaying;
            var dish = grills ? BossMark.Shown.Find(static mark => mark.IsGoal) : null;
            hero.UnitTransform.Position = dish?.Place ?? (BossMark.IsUnder(hero.UnitTransform.Position) ? Enumerable.Range(0, 7).Select(place => home + new Vector2(place * 3 - 9, 0)).First(static place => !BossMark.IsUnder(place)) : hero.UnitTransform.Position);
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
        }
        Assert.Equal((3, 0, times), (acts.Act, found, played));
    }

    [Theory]
    [InlineData(true, 3, 3)]
    [InlineData(true, 1, 1)]
    [InlineData(false, 3, 0)]
    public void Sheep_trot_to_the_Count_ahead_of_who_comes_up_behind_them_and_jump_while_he_is_there(bool isBehind, int until, int all)
    {
        using var battle = Night();
        // he goes half a second after that many have jumped: the next one stands there already
        var (him, counted, since) = (new Vector2(0, 17), 0, 0);
        var flock = new Flock(new(0, 11), 3);
        for (var step = 0; step < 60 * 15; step++)
        {
            counted += flock.Trot(!isBehind ? new(0, 14) : flock.InARow < until || since++ < 30 ? flock.Behind(him, 1) ?? him : new(0, 5), 5, him);
            Host.Step();
        }
        Assert.Equal((all, all), (counted, flock.InARow));
    }

    /// <summary>A whole hold strikes him meanwhile.</summary>
    [Fact]
    public void Nobody_shoots_the_Counts_shield_away_from_who_brings_him_sheep()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        var boss = Boss(battle, 100004, new(0, 16)).Stay();
        hero.UnitTransform.Position = new(0, 9);
        battle.Run(.1f);
        var acts = boss.Unit.Get<BossActs>()!;
        acts.Skip(3);
        var (first, left) = (0d, 3);
        for (var step = 0; step < 60 * 90 && !acts.IsBroken && !acts.IsBeaten; step++)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            if (acts.Asked.Left is > 0 and var now && now < left) (first, left) = (first == 0 ? Time.Now : first, now);
            // he is slow, and rests after the first: a hold needs less for a shield
            var there = step < 60 * 5 || first > 0 && Time.Now < first + 4 ? null : BossMark.Shown.Find(static mark => mark.IsGoal && mark.Leads != null)?.Place;
            Joystick.Stick = there is { } place ? (place - hero.UnitTransform.Position).Direction() : default;
            BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
            Host.Step();
        }
        Joystick.Stick = default;
        Assert.Equal((1, true), (left, boss.Unit.Get<BossTrick>()!.IsAnswered));
    }

    /// <summary>A golden place sends the hero right up to him, whose lightning finds him everywhere else.</summary>
    [Fact]
    public void Who_brings_the_Count_his_sheep_is_not_struck_where_he_was_sent()
    {
        var (visits, unfair) = (0, 0);
        foreach (var from in (ReadOnlySpan<Vector2>)[new(0, 6), new(6, 12), new(-6, 12), new(3, 9), new(-3, 8)])
        {
            using var battle = Night();
            CheatService.isCheatBossGuild = true;
            var (hero, came) = (BattleManager.mainHero!, double.NegativeInfinity);
            var boss = Boss(battle, 100004, new(0, 16)).Stay();
            hero.UnitTransform.Position = from;
            battle.Run(.1f);
            boss.Unit.Get<BossActs>()!.Skip(3);
            bool IsThere() => Time.Now < came + 2.5 && Vector2.Distance(boss.UnitTransform.Position, hero.UnitTransform.Position) < Flock.TakesOff;
            EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => unfair += IsThere() ? 1 : 0);
            for (var step = 0; step < 60 * 60 && !BattleManager.IsDie(boss); step++)
            {
                hero.ResetHealth();
                BattleManager.mainBuilding!.ResetHealth();
                var there = BossMark.Shown.Find(static mark => mark.IsGoal && mark.Leads != null)?.Place;
                if (there == boss.UnitTransform.Position) came = Time.Now;
                if (Time.Now < came + 2.5) there = boss.UnitTransform.Position;
                Joystick.Stick = there is { } place ? (place - hero.UnitTransform.Position).Direction() : default;
                visits += IsThere() ? 1 : 0;
                Host.Step();
            }
            Joystick.Stick = default;
        }
        Assert.True(visits > 0);
        Assert.Equal(0, unfair);
    }

    /// <summary>He stands before the palisade of his map, whose far side is as near as this one.</summary>
    [Theory, InlineData(1.8f), InlineData(-1.8f)]
    public void The_calm_of_a_storm_lies_on_one_side_of_a_palisade(float x)
    {
        using var battle = Battle.Start(106005, land: true);
        Town.Grow(4);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100004, new(0, 8)).Stay();
        BossMark? calm = null;
        for (var step = 0; step < 60 * 60 && calm == null; step++)
        {
            BattleManager.mainHero!.UnitTransform.Position = new(x, 9.8f);
            BattleManager.mainHero.ResetHealth();
            Host.Step();
            calm = BossMark.Shown.Find(static mark => mark.Safe > 0);
        }
        var ground = PathGrid.Current!;
        var cut = Enumerable.Range(0, 24).Count(side => ground.Length(calm!.Place, calm.Place + Exact.Turn(new(calm.Safe, 0), side * 15)) > 2 * calm.Safe);
        Assert.InRange(cut, 0, 6);
    }

    /// <summary>There the arrows lead him, also from where the rim of the storm is nearer.</summary>
    [Theory, InlineData(6), InlineData(8.5f)]
    public void In_a_storm_it_is_calm_at_the_heros_own_tower(float from)
    {
        using var battle = Battle.Start();
        var tower = battle.Build(34001).UnitTransform.Position;
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100004, tower + new Vector2(0, 12)).Stay();
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++)
        {
            BattleManager.mainHero!.UnitTransform.Position = tower + new Vector2(0, from);
            Host.Step();
        }
        var calm = Assert.Single(BossMark.Shown);
        Assert.Equal(calm.Place, calm.Object.Get<BossWay>()!.Way?.To);
        Assert.InRange(Vector2.Distance(calm.Place, tower), 0, calm.Safe);
    }

    /// <summary>How often he sends his storm in his second act, whoever could put him to bed with every blow.</summary>
    [Theory, InlineData(true, 1), InlineData(false, 2)]
    public void The_Count_leaves_two_calms_and_beside_him_his_own_lightning_wins_the_whole_act(bool isBold, int times)
    {
        using var battle = Night();
        var (hero, found, played, wasPlaying) = (BattleManager.mainHero!, 0, 0, false);
        var boss = Boss(battle, 100004, new(0, 16)).Stay();
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        hero.UnitTransform.Position = new(0, 8);
        battle.Run(.1f);
        var (acts, trick, began) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, Time.Now);
        for (var step = 0; acts.Act < 3 && Time.Now < began + 90; step++)
        {
            if (acts.Act == 2 && trick.IsPlaying && !wasPlaying) played++;
            wasPlaying = trick.IsPlaying;
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var calms = BossMark.Shown.FindAll(static mark => mark.Safe > 0);
            if (calms.Count > 0) hero.UnitTransform.Position = (calms.Find(mark => mark.IsGoal == isBold) ?? calms[0]).Place;
            else if (trick.IsPlaying ? BossMark.IsUnder(hero.UnitTransform.Position) : !trick.IsDizzy) hero.UnitTransform.Position = new(0, 8);
            Host.Step();
        }
        Assert.Equal((3, 0, times), (acts.Act, found, played));
    }

    /// <summary>Nobody strikes it, or them, and no ring is led onto them.</summary>
    [Fact]
    public void A_shield_ends_by_itself_and_sooner_when_a_ring_finds_those_who_hold_it()
    {
        Assert.InRange(Until(isLed: false), 38, 42);
        Assert.InRange(Until(isLed: true), 2, 9);

        static double Until(bool isLed)
        {
            using var battle = Night();
            var hero = BattleManager.mainHero!;
            var boss = Boss(battle, 100010, new(0, 14));
            BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
            hero.UnitTransform.Position = new(0, 10);
            battle.Run(.1f);
            var (acts, trick) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!);
            acts.Skip(2);
            // they come when there is nothing left to win without them
            BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            battle.Run(.1f);
            var (place, began) = (acts.Guests!.Value, Time.Now);
            while (acts.IsGuarded && Time.Now < began + 60)
            {
                if (!isLed) trick.Rest(5);
                hero.UnitTransform.Position = !isLed ? new(0, 10) : BossMark.Shown.Count == 0 ? place : place + new Vector2(5, 0);
                hero.ResetHealth();
                Host.Step();
            }
            return Time.Now - began;
        }
    }

    [Theory, MemberData(nameof(Bosses))]
    public void In_his_last_act_answers_alone_are_the_end_of_a_boss(int id)
    {
        using var battle = Night();
        var (hero, found) = (BattleManager.mainHero!, 0d);
        var boss = Boss(battle, id, new(0, 16)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, this));
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found = Time.Now);
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var (acts, began, left) = (boss.Unit.Get<BossActs>()!, Time.Now, 0f);
        for (var step = 0; !BattleManager.IsDie(boss) && Time.Now < began + 150; step++)
        {
            if (step % 12 == 0 && acts.Act < BossActs.Acts) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            left = boss.CurrentHealth / boss.MaxHealth;
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).Direction();
            Host.Step();
            // his shield hides no place to which he sends the hero
            if (boss.Unit.Get<BossTrick>()!.IsPlaying)
                foreach (var mark in BossMark.Shown.Where(static mark => (mark.IsGoal || mark.Safe > 0) && mark.Leads == null))
                    if (mark.Place - boss.UnitTransform.Position is var way && (mark.IsGoal ? mark.Radius : mark.Safe) is var wide) Assert.True(Math.Abs(way.X) > 2 + wide || way.Y < -wide || way.Y > 4 + wide, $"{way}");
        }
        Joystick.Stick = default;
        Assert.True(BattleManager.IsDie(boss));
        Assert.InRange(left, .1f, .34f);
        Assert.True(Time.Now > found + 1);
    }

    /// <summary>The hero has pulled the second root when blows have worn down what was left of it, and she comes flying.</summary>
    [Fact]
    public void Mossback_only_sways_as_soon_as_nothing_is_left_of_her_last_shield()
    {
        using var battle = Night();
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100002, new(0, 15)));
        boss.Stay();
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var (acts, trick, began, broken) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, Time.Now, 0);
        acts.Skip(BossActs.Acts);
        for (var step = 0; step < 60 * 60 && !acts.IsBeaten; step++)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            BattleManager.TakeDamageRaw(boss.MaxHealth / 10, boss);
            var waits = trick.Step == 1 && Time.Now < began + 14.8;
            Joystick.Stick = waits ? default : (Answer(hero.UnitTransform.Position) - hero.UnitTransform.Position).Direction();
            Host.Step();
            if (acts.IsBroken) broken++;
        }
        Joystick.Stick = default;
        Assert.True(acts.IsBeaten);
        Assert.InRange(broken, 0, 60);
    }

    /// <summary>Along her road, which runs between woods.</summary>
    [Theory]
    [InlineData(.4f)]
    [InlineData(.6f)]
    [InlineData(.8f)]
    public void Mossbacks_root_comes_up_on_open_ground_a_short_ride_away(float along)
    {
        using var battle = Battle.Start(102005, land: true);
        ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        var gate = ModeService.GetSpawnDataByWave()!.enemies.First(static enemy => enemy.enemyId == 100002).spawnLocation;
        var place = Vector2.Lerp(ModeService.CenterPoint, Scenes.Find<SpawnPointManager>()!.spawnPoints.Find(point => point.id == gate)!.Object.Position, along);
        var boss = Boss(battle, 100002, place).Stay();
        hero.UnitTransform.Position = place - new Vector2(0, 2);
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(3);
        HashSet<Vector2> roots = [];
        for (var step = 0; step < 60 * 60 && !BattleManager.IsDie(boss); step++)
        {
            hero.ResetHealth();
            foreach (var root in BossMark.Shown.Where(mark => mark.Safe > 0 && boss.Unit.Get<BossTrick>()!.IsPlaying && roots.Add(mark.Place)))
            {
                Assert.False(Crowns.Cover(root.Place), $"{root.Place} lies in a wood");
                Assert.InRange(PathGrid.Current!.Length(PathGrid.Current.NearestFree(hero.UnitTransform.Position), root.Place), 0, 9);
            }
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).Direction();
            Host.Step();
        }
        Joystick.Stick = default;
        Assert.True(roots.Count >= 2);
    }

    [Theory]
    [InlineData(101002, 100007)]
    [InlineData(101002, 100007, 1)]
    [InlineData(101005, 100007)]
    [InlineData(102005, 100002)]
    [InlineData(103005, 100008)]
    [InlineData(104005, 100003)]
    [InlineData(105005, 100001)]
    [InlineData(106005, 100004)]
    public void In_the_nights_before_a_boss_a_guest_shows_his_trick_and_hurts_who_stands_there_but_not_the_keep(int stage, int id, int night = 3)
    {
        using var battle = Battle.Start(stage, waves: true);
        ModeService.SetWave(night);
        var (keep, hero, found, lost, first, dimmed) = (BattleManager.mainBuilding!, BattleManager.mainHero!, 0, 0f, 0f, 0f);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, trick => (found, first) = trick.Boss == id ? (found + 1, lost) : (found, first));
        battle.GoNight();
        // his own blows are those of any guest
        float Trick(TakeDamageBaseDelivery hit) => hit is TakeDamageRawDelivery { attacker: { } by } && by == Scenes.FindAll<Pupil>().FirstOrDefault()?.UnitOfBody ? hit.finalDamage / hit.defender.MaxHealth : 0;
        hero.Observer.Listen(UnitEventName.OnTakeDamage, hit => lost = Math.Max(lost, Trick(hit)));
        keep.Observer.Listen(UnitEventName.OnTakeDamage, hit => dimmed += Trick(hit));
        for (var step = 0; step < 60 * 60 && (found < 2 || lost == 0); step++)
        {
            // other guests hold him, too
            hero.Unit.FreeUntil = 0;
            Host.Step();
            hero.ResetHealth();
            keep.ResetHealth();
            Assert.InRange(Scenes.FindAll<Pupil>().Count, 0, 1);
        }
        // the first one ever is only a fright
        Assert.Equal((2, 0), (found, first));
        Assert.InRange(lost, .05f, .25f);
        Assert.True(EffectInGameService.IsCC(hero));
        Assert.Equal(0, dimmed);
    }

    [Fact]
    public void Who_never_answers_a_guest_sees_the_trick_three_times_a_night_and_has_time_between()
    {
        using var battle = Battle.Start(104005, waves: true);
        ModeService.SetWave(3);
        List<double> found = [];
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, _ => found.Add(SkillClock.Now));
        battle.GoNight();
        for (var step = 0; step < 60 * 150 && BattleManager.IsNight; step++)
        {
            Host.Step();
            BattleManager.mainHero!.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            foreach (var guest in BattleManager.enemyList) guest.ResetHealth();
        }
        Assert.Equal(3, found.Count);
        Assert.All(found.Zip(found.Skip(1)), static pair => Assert.True(pair.Second - pair.First > 12));
    }

    public static TheoryData<int> Bosses => [.. from path in Assets.Below("GamePlay/Unit") where path.Contains("unit_100") let id = int.Parse(path[(path.LastIndexOf('_') + 1)..]) where !U.IsGuildBoss(id) select id];

    [Theory, MemberData(nameof(Bosses))]
    public void A_boss_uses_all_it_has_hurts_the_hold_and_leaves_nothing_behind(int id)
    {
        using var battle = Night();
        var castle = BattleManager.mainBuilding!;
        var listeners = 0;
        for (var visit = 0; visit < 2; visit++)
        {
            // so near that he meets the hero in his first act
            var boss = Boss(battle, id, new(0, 6));
            var (cast, phases, hurt) = (new HashSet<string>(), new List<int> { 1 }, false);
            void Cast(LogLevel level, string line) { if (line.Contains(" casts ")) cast.Add(line.Split(" casts ")[1]); }
            var heard = new Listeners { { UnitEventName.BossChangePhase, phases.Add } };
            Log.Written += Cast;
            heard.Begin(boss.Observer);
            for (var second = 0; second < 75; second++)
            {
                battle.Run(1);
                hurt |= castle.CurrentHealth < castle.MaxHealth;
                castle.ResetHealth();
                BattleManager.mainHero!.ResetHealth();
            }
            Log.Written -= Cast;
            heard.End();
            Assert.True(hurt);
            if (UnitAbilityService.GetBossAbility(id) is { } own)
            {
                Assert.Equal([1, 2, 3], phases);
                Assert.Superset(own.phaseConfigs.SelectMany(phase => phase.unitSubConfigs).Select(skill => (BossAbilityType)skill.skillId)
                    .Where(type => BossAbilityFactory.Get(type)!.skillType == BossAbilitySkillType.Active).Select(type => $"{type}").ToHashSet(), cast);
            }
            // what falls may leave others
            for (var lives = 0; lives < 4; lives++)
            {
                battle.KillAllEnemies();
                battle.Run(3);
            }
            Assert.Empty(BattleManager.enemyList);
            Assert.Empty(Scenes.FindAll<Enemy>());
            Assert.Empty(Scenes.FindAll<BattleComponent>());
            if (visit == 0) listeners = EventGamePlayManager.ListenerCount;
        }
        Assert.Equal(listeners, EventGamePlayManager.ListenerCount);
    }

    [Theory]
    [InlineData(101005, 100007)]
    [InlineData(102005, 100002)]
    [InlineData(103005, 100008)]
    [InlineData(104005, 100003)]
    [InlineData(105005, 100001)]
    [InlineData(106005, 100004)]
    public void The_last_night_of_a_map_brings_its_boss_who_speaks_and_can_be_beaten(int stage, int id)
    {
        using var battle = Battle.Start(stage, waves: true).Listen(EventName.GamePlay.Win);
        BattleManager.mainBuilding!.Stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float> { [RPGStatType.Health] = 1e6f });
        var (came, spoke) = (0, false);
        var fell = 0d;
        for (var night = 0; night < 12 && !ModeService.IsShowBattleResult; night++)
        {
            battle.GoNight();
            for (var second = 0; BattleManager.IsNight && !ModeService.IsShowBattleResult; second++)
            {
                Assert.True(second < 120, "The night does not end");
                battle.Run(1);
                if (came == 0 && BattleManager.enemyList.Exists(enemy => enemy.UnitId == id)) came = second;
                spoke |= Scenes.FindAll<ChattingDialog>().Count > 0;
                BattleManager.mainHero!.ResetHealth();
                foreach (var enemy in BattleManager.enemyList.ToArray())
                {
                    // those who come with him are nobody's work
                    if (came > 0 && (enemy.UnitId != id || second < came + (spoke ? 20 : 60))) continue;
                    enemy.HealthChange(float.MinValue);
                    if (enemy.UnitId == id) fell = Time.Now;
                }
                if (fell > 0) Assert.InRange(Time.Now - fell, 0, 4);
                // who closes the game before he has won meets him as before
                Assert.Equal(ModeService.IsShowBattleResult, PlayerBosses.IsKnown(id));
            }
            battle.Run(3);
        }
        Assert.Equal((true, true, true), (came > 0, spoke, battle.Heard(EventName.GamePlay.Win)));
    }

    [Fact]
    public void Damage_brings_the_next_phase_as_time_does()
    {
        using var battle = Night();
        var boss = Boss(battle, 100002, new(0, 12));
        var ability = boss.Unit.Get<BossAbility>()!;
        var needed = UnitAbilityService.GetBossPhaseConfig(100002)!.rarityConfigs[4];
        var tower = battle.Place(new(9, 9), unitId: 34001);
        BattleManager.TakeDamageByBuilding(tower, needed.requireTotalDamage * .6f, boss);
        Assert.Equal(1, ability.currentPhase);
        // the first one has to be seen
        battle.Run(5.1f);
        BattleManager.TakeDamageRaw(needed.requireTotalDamage * .6f, boss);
        Assert.Equal(2, ability.currentPhase);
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
        battle.Run(8);
    }

    // ---- single skills

    /// <summary>Each skill with the numbers of the first boss that has it.</summary>
    static BossAbilitySubConfig Numbers(BossAbilityType type) => Assets.Load<BossAbilityStatCollection>()!.dataGroups
        .SelectMany(boss => boss.phaseConfigs).SelectMany(phase => phase.unitSubConfigs).Concat(BossScene.Spare).First(skill => skill.skillId == (int)type);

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
        if (skill.skillType == BossAbilitySkillType.Active) skill.Active();

        var (first, helps) = (float.PositiveInfinity, false);
        for (var step = 1; step <= 600; step++)
        {
            battle.Run(1 / 60f);
            if (first > step && troops.Exists(troop => troop.CurrentHealth < troop.MaxHealth || EffectInGameService.IsCC(troop))) first = step;
            helps |= BattleManager.enemyList.Count > foes || friend.CurrentHealth > health || boss.CurrentHealth > bossHealth
                || BattleManager.mainHero.GetStat(RPGStatType.MoveSpeed) < speed;
        }
        Assert.True(helps || first < 600, $"{type} does nothing");
        // the fastest tail belongs to a boss whom a whole circle fights
        Assert.True(first >= (type == BossAbilityType.IronTail2 ? 24 : 54), $"{type} strikes after {first / 60} s");
    }

    [Fact]
    public void The_tail_strikes_a_lane_each_1_2_seconds_a_second_after_its_mark()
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
        EventGamePlayManager.Emit(EventName.GamePlay.PausedGame);
        battle.Run(5);
        EventGamePlayManager.Emit(EventName.GamePlay.UnPausedGame);
        battle.Run(3.4f);
        Assert.Equal(4, hits.Count);
        for (var i = 0; i < 4; i++) Assert.InRange(hits[i], 1 + 1.2f * i, 1.1f + 1.2f * i);
        Assert.All(new[] { lanes[0], lanes[2] }, lane => Assert.Equal(Tough, lane.CurrentHealth));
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
        Assert.True(float.IsFinite(firm.CurrentHealth));
        Assert.Equal(0, soft.CurrentHealth);
    }
}
