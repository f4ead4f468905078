namespace Lanternhold.Tests;

public sealed class BossTrickTests : AnyBoss
{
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
            var (found, dizzy, isWhole) = (0, false, true);
            EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
            // what burns in somebody's candles comes home
            keep.Observer.Listen(UnitEventName.OnTakeDamage, _ => isWhole = false);
            EventGamePlayManager.Listen(EventName.GamePlay.LightDrunk, _ => isWhole = false);
            for (var step = 0; step < 60 * (home.Y > 0 ? 15 : 31 + boss.Unit.Get<BossTrick>()!.waits); step++)
            {
                Host.Step();
                Joystick.Stick = answers ? (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).Direction() : default;
                dizzy |= boss.Unit.Get<BossTrick>() is { IsDizzy: true, IsAnswered: true };
            }
            Joystick.Stick = default;
            // far away nobody could strike him, so only one who runs to the hero is dizzy then
            if (home.Y > 0 || !answers) Assert.Equal(answers && (boss.Unit.Get<BossTrick>()!.seesStars || boss.Unit.Get<BossActs>()!.beside != StarPlace.None), dizzy);
            Assert.True(answers == (found == 0), $"{home} {answers}: {found}");
            // the first one is free
            if (found < 2) Assert.True(isWhole);
        }
    }

    /// <summary>But for the first one, which is free, except in Nightmare.</summary>
    [Fact]
    public void The_same_mistake_costs_the_same_in_each_act_whoever_has_seen_it_and_whatever_stands_there()
    {
        foreach (var (boss, towers, act, stage) in (ReadOnlySpan<(int, int, int, int)>)[(100007, 0, 1, 101001), (100007, 6, 1, 101001), (100007, 0, 2, 101001), (100007, 0, 1, 1010012)])
        {
            var dims = Math.Round(new RingTrick().dims, 2);
            Assert.Equal([stage > 999999 ? dims : 0, dims, dims], Blows(boss, towers, act, stage).Select(static lost => Math.Round(lost, 2)));
        }

        // what the first three cost the keep of a hero who stands still
        static List<float> Blows(int id, int towers, int act, int stage)
        {
            using var battle = Battle.Start(stage);
            battle.GoNight();
            CheatService.isCheatBossGuild = true;
            var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!);
            for (var i = 0; i < towers; i++) battle.Troop(keep.UnitTransform.Position + new Vector2(i - 3, -4), BattleManager.TowerList[0]).Unit.Object.Layer = GameConstant.Faction.Layer.Building;
            var boss = Boss(battle, id, new(0, 17)).Stay();
            BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
            hero.UnitTransform.Position = new(0, 12);
            battle.Run(.1f);
            if (act > 1) boss.Unit.Get<BossActs>()!.Skip(act);
            List<float> lost = [];
            EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => lost.Add(0));
            for (var step = 0; step < 60 * 50 && lost is not [_, _, > 0]; step++)
            {
                hero.ResetHealth();
                Host.Step();
                // the boss also drinks some of it meanwhile
                if (keep.CurrentHealth < keep.MaxHealth * .95f) lost[^1] = 1 - keep.CurrentHealth / keep.MaxHealth;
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

    /// <summary>Whatever has happened to him, or to the hero, since he began to ask.</summary>
    [Theory, MemberData(nameof(WithStars))]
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
            // from far away he comes first
            battle.Run(.7f);
            Assert.True(trick.IsDizzy && !boss.Unit.Get<BossActs>()!.IsGuarded, what);
        }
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
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(2);
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
        List<double> warnings = [];
        BossMark? last = null;
        for (var step = 0; step < 60 * 60 && warnings.Count < 4; step++)
        {
            if (BossMark.Shown is [{ IsGoal: false } mark] && mark != last) warnings.Add(mark.Bursts - SkillClock.Now);
            last = BossMark.Shown.Find(static mark => !mark.IsGoal);
            // the third time her candle is reached
            hero.UnitTransform.Position = warnings.Count > 2 && last != null ? last.Place : new(0, 12);
            hero.ResetHealth();
            keep.ResetHealth();
            Host.Step();
        }
        // before the third she has found him in another way
        Assert.Equal([1, 1.5, 2.5, then], warnings.Select(seconds => Math.Round(seconds / warnings[0], 1)));
    }

    /// <summary>He has stepped aside so often before, and then stays in the lane. A squad that was sent nowhere catches the first one.</summary>
    [Theory, InlineData(0, "−16%"), InlineData(2, "−21%"), InlineData(0, "0", true)]
    public void Who_was_never_found_plays_for_more_and_loses_what_the_mark_says(int before, string toll, bool hasSquad = false)
    {
        using var battle = Battle.Start(1010012);
        // its plot opens with the keep's second level
        battle.Build(31001, 2);
        var hall = battle.Build(32001);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, keep, answers, found, read) = (BattleManager.mainHero!, BattleManager.mainBuilding!, 0, false, "");
        EventGamePlayManager.Listen(EventName.GamePlay.TrickAnswered, () => answers++);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found = true);
        hero.UnitTransform.Position = new(0, 12);
        var trick = Boss(battle, 100008, new(0, 17)).Stay().Unit.Get<BossTrick>()!;
        battle.Run(.1f);
        if (hasSquad) Catchers.Begin([hall]);
        for (var until = Time.Now + 90; !found && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            keep.ResetHealth();
            read = trick.Toll;
            if (answers < before && BossMark.IsTight(hero.UnitTransform.Position) && !BossMark.Shown.Exists(static mark => mark.IsTurning)) hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
        }
        battle.Run(1);
        Assert.Equal((toll, toll), (read, keep.CurrentHealth == keep.MaxHealth ? "0" : $"−{MathF.Round(100 * (1 - keep.CurrentHealth / keep.MaxHealth))}%"));
        Assert.Equal(0, Catchers.Left);
    }

    /// <summary>He has answered all that was asked in the first half, and then finds a ring below him that is no part of the trick.</summary>
    [Theory, InlineData(true, 0), InlineData(false, 1)]
    public void Who_was_never_found_is_surprised_in_the_second_half_and_only_gets_away_if_he_sets_out_at_once(bool leaves, int hits)
    {
        using var battle = Battle.Start(1010011);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, boss, found, ring) = (BattleManager.mainHero!, Boss(battle, 100007, new(0, 16)).Stay(), 0, (BossMark?)null);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var (acts, trick) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!);
        for (var (step, until) = (0, Time.Now + 120); !(ring is { IsOver: true }) && Time.Now < until; step++)
        {
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            ring ??= BossMark.Shown.Find(static mark => mark is { IsGoal: false, Radius: 1.8f });
            var at = hero.UnitTransform.Position;
            var comes = trick.IsDizzy && BossMark.Shown.Count == 0;
            var way = (comes ? boss.UnitTransform.Position : Answer(at, on: 1)) - at;
            Joystick.Stick = ring != null && (!leaves || ring.IsNew(.45f)) || comes && way.Length() < 2 ? default : way.UpTo(1);
            Host.Step();
        }
        Joystick.Stick = default;
        Assert.Equal((2, hits), (acts.Act, found));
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
}
