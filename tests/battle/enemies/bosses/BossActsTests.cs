namespace Lanternhold.Tests;

/// <summary>Acts, their shields, and what a boss dreads.</summary>
public sealed class BossActsTests : AnyBoss
{
    /// <summary>The same with a keep around which everything can be built.</summary>
    static Battle Hold()
    {
        var battle = Battle.Start(106005);
        battle.Build(31001, 3);
        battle.GoNight();
        return battle;
    }

    /// <summary>In half a minute in which nobody answers him. Of a weak light he gets little.</summary>
    [Theory, InlineData(100007, .55), InlineData(100004, .05, .2f), InlineData(100004, 0, 1, true)]
    public void In_his_last_act_a_boss_drinks_the_light_of_the_lantern_unless_he_is_frozen(int id, double most, float left = 1, bool isFrozen = false)
    {
        using var battle = Night();
        var keep = BattleManager.mainBuilding!;
        keep.HealthChange((left - 1) * keep.MaxHealth);
        var boss = Boss(battle, id, new(0, 30)).Stay();
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(3);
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

    /// <summary>The usual hold takes all of a boss's health in half a minute. However much was built, the last one waits for the hero's answer.</summary>
    [Theory, InlineData(0, 39, 41), InlineData(1 / 60f, 22, 26), InlineData(1 / 30f, 16, 20), InlineData(1 / 6f, 14, 16), InlineData(1 / 6f, 24, 26, true)]
    public void A_shield_that_nobody_answers_lasts_the_longer_the_less_strikes_it(float part, double least, double most, bool isLast = false)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100001, new(0, 12));
        BattleManager.mainHero!.UnitTransform.Position = new(0, -12);
        battle.Run(.1f);
        var (acts, trick) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!);
        if (isLast) acts.Skip(BossActs.Acts);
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

    [Theory, InlineData(true, 2), InlineData(false, 3)]
    public void Whoever_never_answers_a_boss_meets_his_last_act_only_if_the_town_does_it_alone(bool isByHero, int act)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100001, 2, from: -12);
        var acts = boss.Unit.Get<BossActs>()!;
        for (var until = Time.Now + 150; acts.Act < BossActs.Acts && Time.Now < until; battle.Run(.5f))
        {
            boss.Unit.Get<BossTrick>()!.Rest(10);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            BattleManager.TakeDamageRaw(boss.MaxHealth / 60, boss, attackUnitBattleInterface: isByHero ? hero : null);
        }
        Assert.Equal(act, acts.Act);
    }

    /// <summary>Two kinds of buildings help however far away he is: of one every blow counts more, of the other the keep loses less. In his last act the first one does a step for the hero, as soon as the lamp that goes out with it is in the picture.</summary>
    [Theory, MemberData(nameof(WithStars))]
    public void What_a_boss_dreads_helps_wherever_he_stands(int id)
    {
        using var battle = Hold();
        CheatService.isCheatBossGuild = true;
        var bosses = (id switch { 100009 => [id, 100010], 100010 => [id, 100009], _ => new[] { id } }).Select((one, place) => Boss(battle, one, new(5 * place, 16))).ToList();
        foreach (var boss in bosses) boss.Stay();
        BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
        var (acts, keep, kinds) = (bosses.ConvertAll(static boss => boss.Unit.Get<BossActs>()!), BattleManager.mainBuilding!, UnitTags.DreadsOf(id));
        Rest(2);
        foreach (var kind in kinds) battle.Build(UnitTags.All(kind)[0], 2);
        // some begin behind a shield
        Assert.Equal((bosses[0].Unit.Get<BossActs>()!.IsGuarded ? 0 : 1200, 4), Lost());
        Rest(.2f);
        Assert.Contains(Texts.Get("battle", "weakened_by", Texts.Get("building", $"building_name_{UnitTags.All(kinds[0])[0]}"), U.FormatPercent(.2)), Scenes.Find<BossWords>()!.text);
        BattleManager.mainHero.UnitTransform.Position = new(0, -14);
        Rest(2);
        acts[0].Skip(BossActs.Acts);
        // the first is done
        bosses[0].Unit.Get<BossTrick>()!.Help();
        Rest(3);
        Assert.Equal(1, Out());
        BattleManager.mainHero.UnitTransform.Position = new(0, 12);
        Rest(5);
        Assert.Equal(2, Out());

        int Out() => acts.Sum(static one => one.Asked.All - one.Asked.Left);

        // of a thousand, and of five
        (float Boss, float Keep) Lost()
        {
            bosses[0].ResetHealth();
            BattleManager.TakeDamageRaw(1000, bosses[0]);
            BattleManager.TakeDamageRaw(5, keep);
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

    [Theory, InlineData(100007), InlineData(100004)]
    public void What_a_boss_dreads_does_no_step_for_who_only_stands_there(int id)
    {
        using var battle = Hold();
        battle.Build(UnitTags.All(UnitTags.DreadsOf(id)[0])[0], 2);
        var (hero, boss) = InAct(battle, id, BossActs.Acts, from: 10);
        var (acts, found) = (boss.Unit.Get<BossActs>()!, 0);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var until = Time.Now + 30; Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
        }
        Assert.True(found > 0);
        Assert.Equal(acts.Asked.All, acts.Asked.Left);
    }

    /// <summary>For so many seconds neither a blow nor the boss's thirst takes light from the keep, once it has been read what the first kind does. Twins have one such building between them.</summary>
    [Theory, InlineData(100007, 2), InlineData(100009, 3), InlineData(100007, 0)]
    public void As_a_last_act_begins_the_second_building_that_a_boss_dreads_guards_the_keep(int id, int level)
    {
        using var battle = Hold();
        CheatService.isCheatBossGuild = true;
        int[] ids = id == 100009 ? [id, 100010] : [id];
        var bosses = Array.ConvertAll(ids, one => Boss(battle, one, new(5 * (one - id), 16)).Stay());
        BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
        var (keep, kinds) = (BattleManager.mainBuilding!, UnitTags.DreadsOf(id));
        battle.Build(UnitTags.All(kinds[0])[0], 2);
        if (level > 0) battle.Build(UnitTags.All(kinds[1])[0], level);
        battle.Run(.2f);
        var (kept, told, guarded) = (0, 0d, 0d);
        EventGamePlayManager.Listen(EventName.GamePlay.BossHelped, help => { if (help.Did != null) (told, guarded) = (told == 0 ? Time.Now : told, Time.Now); });
        bosses[0].Unit.Get<BossActs>()!.Skip(BossActs.Acts);
        // the first step is done
        bosses[0].Unit.Get<BossTrick>()!.Help();
        for (var step = 0; step < 150; step++)
        {
            foreach (var boss in bosses) boss.Unit.Get<BossTrick>()!.Rest(10);
            keep.ResetHealth();
            battle.Run(.1f);
            BattleManager.TakeDamageRaw(10, keep, attackUnitBattleInterface: bosses[0]);
            if (keep.CurrentHealth == keep.MaxHealth) kept++;
        }
        Assert.Equal(level * BossActs.Guards, kept / 10d, .2);
        Assert.InRange(guarded - told, level > 0 ? 1 : 0, level > 0 ? 2 : 0);
    }

    /// <summary>The button does not glow yet, but is about to.</summary>
    [Theory, InlineData(2, 1), InlineData(8, 0)]
    public void A_skill_that_comes_a_moment_too_early_still_does_its_step(float early, int steps)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, BossActs.Acts, from: 12);
        var (acts, opens) = (boss.Unit.Get<BossActs>()!, Time.Now + 39);
        var (all, hasCast) = (acts.Asked.Left, false);
        while (Time.Now < opens + 1)
        {
            if (!hasCast && (hasCast = Time.Now > opens - early)) BattleManager.TakeDamage(hero, boss, attackType: AttackType.Active);
            boss.Unit.Get<BossTrick>()!.Rest(10);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            battle.Run(.1f);
        }
        Assert.Equal(all - steps, acts.Asked.Left);
    }

    /// <summary>Not before he has been there for a while, and the last step is the hero's own. Of twins one is enough.</summary>
    [Theory, InlineData(100003), InlineData(100007), InlineData(100009), InlineData(100009, 100010)]
    public void In_a_last_act_the_heros_skill_does_one_step_once(int id, int twin = 0)
    {
        using var battle = Night();
        if (twin != 0) Boss(battle, twin, new(5, 15)).Stay();
        var (hero, boss) = InAct(battle, id, BossActs.Acts, from: 12);
        var (acts, began) = (boss.Unit.Get<BossActs>()!, Time.Now);
        var all = acts.Asked.Left;
        Strike(AttackType.Active);
        Assert.Equal(all, acts.Asked.Left);
        for (; !BossActs.IsSkillWanted && Time.Now < began + 60; battle.Run(.1f))
        {
            foreach (var one in BattleManager.enemyList) one.Unit.Get<BossTrick>()!.Rest(10);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
        }
        Strike(AttackType.BasicAttack);
        Assert.Equal(all, acts.Asked.Left);
        for (var i = 0; i < all; i++) Strike(AttackType.Active);
        Assert.Equal((all - 1, false), (acts.Asked.Left, BossActs.IsSkillWanted));

        void Strike(AttackType with) => BattleManager.TakeDamage(hero, boss, attackType: with);
    }

    /// <summary>The hero has done nothing for it, and is asked to say good night.</summary>
    [Fact]
    public void When_a_last_shield_is_worn_down_light_shows_who_has_done_it()
    {
        using var battle = Night();
        var boss = Boss(battle, 100007, new(0, 12));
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
        for (var until = Time.Now + 4; BossWords.Now.Replace('\n', ' ') != Texts.Get("battle", $"night_{boss.UnitId}") && Time.Now < until;) Host.Step();
        Assert.Equal((1, Texts.Get("battle", $"night_{boss.UnitId}")), (Scenes.FindAll<BossThread>().Count, Scenes.Find<BossWords>()!.text));
    }

    /// <summary>A guest bites it all the time, a blow of the boss may still fly there, and the hero lies knocked out.</summary>
    [Fact]
    public void From_the_last_answer_on_nothing_takes_light_any_more()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, BossActs.Acts, from: 9);
        var (acts, keep) = (boss.Unit.Get<BossActs>()!, BattleManager.mainBuilding!);
        var guest = Boss(battle, 11001, new(0, 3)).Stay();
        for (var until = Time.Now + 90; !acts.IsBeaten && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            keep.ResetHealth();
            hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
        }
        Assert.True(acts.IsBeaten);
        var left = keep.CurrentHealth;
        hero.HealthChange(float.MinValue);
        // as long as nobody puts him to bed
        for (var until = Time.Now + 20; BattleManager.IsNight && Time.Now < until; Host.Step())
        {
            BattleManager.TakeDamageRaw(keep.MaxHealth / 50, keep, attackUnitBattleInterface: guest);
            Assert.True(keep.CurrentHealth >= left);
        }
        Assert.True(BattleManager.IsDie(boss));
    }

    /// <summary>It comes up where the skill meets the boss, and a second time not before that is ready by itself.</summary>
    [Fact]
    public void When_the_green_light_of_the_skill_comes_up_it_is_ready_at_once()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, BossActs.Acts, from: -15);
        var (skill, trick) = (WeaponServiceInGame.CurrentWeapon!.active!, boss.Unit.Get<BossTrick>()!);
        for (var until = Time.Now + 42; Time.Now < until; Host.Step())
        {
            Wait();
            Assert.False(BossActs.IsSkillWanted);
        }
        Assert.Equal((true, false), Come());
        Assert.Equal((false, true), Come());

        (bool, bool) Come()
        {
            hero.UnitTransform.Position = new(0, -15);
            skill.Active();
            for (; skill.isInDuration; Host.Step()) Wait();
            hero.UnitTransform.Position = boss.UnitTransform.Position - new Vector2(0, 1.5f);
            for (var until = Time.Now + 4; !BossActs.IsSkillWanted && Time.Now < until; Host.Step()) Wait();
            return (BossActs.IsSkillWanted, skill.IsResting);
        }

        void Wait()
        {
            trick.Rest(10);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
        }
    }

    /// <summary>What lies at his feet does it, and no blow; who lacks nothing sleeps with the last answer.</summary>
    [Theory, MemberData(nameof(WithStars))]
    public void A_beaten_boss_sleeps_as_soon_as_the_hero_has_said_good_night_in_his_way(int id)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, id, BossActs.Acts, from: 9);
        boss.Unit.Get<BossActs>()!.Played(hasFound: false);
        battle.Run(.1f);
        BattleManager.TakeDamageRaw(boss.MaxHealth, boss, attackUnitBattleInterface: hero);
        Assert.Equal(boss.Unit.Get<GoodNight>() == null, BattleManager.IsDie(boss));
        if (BattleManager.IsDie(boss)) return;
        battle.Run(1);
        // he waits for whoever only stands on his other side
        var (him, place) = (boss.UnitTransform.Position, BossMark.Shown.Single().Place);
        for (var until = Time.Now + 12; Time.Now < until; Host.Step()) hero.UnitTransform.Position = 2 * him - place;
        Assert.False(BattleManager.IsDie(boss));
        hero.UnitTransform.Position = place;
        battle.Run(1.5f);
        Assert.True(BattleManager.IsDie(boss));
    }

    /// <summary>He lies in a corner of rocks, and the hero comes from its open side.</summary>
    [Fact]
    public void What_a_beaten_boss_lacks_lies_on_free_ground()
    {
        using var battle = Night();
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        foreach (var (place, size) in (ReadOnlySpan<(Vector2, Vector2)>)[(new(0, 12.6f), new(12, 2)), (new(-3.6f, 15), new(2, 5)), (new(3.6f, 15), new(2, 5))])
        {
            var rock = new SceneObject("rock") { Position = place };
            rock.Add(new BoxCollider { size = size });
            rock.Add(new PathObstacle());
        }
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 24);
        boss.Unit.Get<BossActs>()!.Played(hasFound: false);
        for (var until = Time.Now + 5; BossMark.Shown.Count == 0 && Time.Now < until;) Host.Step();
        var pillow = BossMark.Shown.Single();
        Assert.All(Enumerable.Range(0, 8), side => Assert.True(PathGrid.Current.IsClear(pillow.Place, pillow.Place + Exact.Turn(new(pillow.Radius, 0), side * 45))));
        Joystick.RideTo(pillow.Place);
        battle.Run(6);
        Assert.True(BattleManager.IsDie(boss));
    }

    /// <summary>He comes from afar, and says good evening; however strong the hold is.</summary>
    [Theory, InlineData(100003, 0), InlineData(100003, .02f), InlineData(100007, .02f), InlineData(100001, .02f)]
    public void Beside_the_hero_nobody_stands_behind_his_first_shield_for_long_before_he_asks_for_something(int id, float strength)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, id, new(0, 26)));
        hero.UnitTransform.Position = new(0, 10);
        battle.Run(.1f);
        var (acts, trick, waits, lost) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, 0f, 0f);
        for (var until = Time.Now + 40; !trick.IsPlaying && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            if (Time.Frame % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * Math.Max(strength, .0001f), boss);
            if (!acts.IsGuarded) lost = 1 - boss.CurrentHealth / boss.MaxHealth;
            else if (Vector2.Distance(hero.UnitTransform.Position, boss.UnitTransform.Position) < trick.sight) waits += Time.Step;
        }
        Assert.True(trick.IsPlaying);
        Assert.InRange(waits, 0, 2);
        Assert.InRange(lost, .0001f, .03f);
    }

    /// <summary>The keep would not see that again.</summary>
    [Theory, InlineData(true, .06f), InlineData(false, 0)]
    public void Who_says_good_night_to_a_boss_gets_light_for_it_and_who_lets_him_nod_off_gets_none(bool comes, float light)
    {
        using var battle = Night();
        Rob(battle, .3f);
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 9);
        boss.Unit.Get<BossActs>()!.Played(hasFound: false);
        // all that comes home anyway has
        battle.Run(2.5f);
        var (keep, place) = (BattleManager.mainBuilding!, BossMark.Shown.Single().Place);
        var before = keep.CurrentHealth;
        for (var until = Time.Now + 20; !BattleManager.IsDie(boss) && Time.Now < until; Host.Step()) hero.UnitTransform.Position = comes ? place : new(0, 4);
        Assert.True(BattleManager.IsDie(boss));
        Assert.Equal(light, (keep.CurrentHealth - before) / keep.MaxHealth, .002f);
    }

    /// <summary>Light that he has drunk behind his shield would else be all that the hero could take from him.</summary>
    [Fact]
    public void Who_has_broken_a_shield_hurts_the_boss_plainly_also_if_he_has_healed_behind_it()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (boss, hero) = (Boss(battle, 100007, new(0, 12)), BattleManager.mainHero!);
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
            Assert.InRange((before - boss.CurrentHealth) / boss.MaxHealth, .01f, .16f);
        }
    }

    /// <summary>Somebody who has built what he dreads, whose every blow would put him to bed, and who answers at once. Who never does gets no further, whatever he has built; only who asks for no answer falls all the same, unless somebody has to bring her to bed.</summary>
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
            // nobody meets one of twins alone
            var twin = BossActs.TwinOf(id) is > 0 and var other ? Boss(battle, other, new(6, 16)).Stay() : boss;
            hero.UnitTransform.Position = new(0, 12);
            battle.Run(.1f);
            var (lamps, began, last) = (new List<int>(), Time.Now, 0d);
            boss.Observer.Listen(UnitEventName.LampOut, lamp => { lamps.Add(lamp); last = Time.Now; });
            for (var step = 0; !(BattleManager.IsDie(boss) && BattleManager.IsDie(twin)) && Time.Now < began + 160; step++)
            {
                if (step % 12 == 0 && !BattleManager.IsDie(boss))
                {
                    var (before, isSeen) = (boss.CurrentHealth, IsKeeping());
                    BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
                    if (twin != boss && !BattleManager.IsDie(twin)) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, twin);
                    // what keeps the rest is seen, if he has not just come round, or is busy with his trick
                    var isKept = !BattleManager.IsDie(boss) && boss.CurrentHealth >= before;
                    battle.Run(.05f);
                    if (isKept && !BattleManager.IsDie(boss)) Assert.True(isSeen || IsKeeping());
                }
                hero.ResetHealth();
                BattleManager.mainBuilding!.ResetHealth();
                // his stars last until the hero has come, and nothing golden leads there
                var dizzy = Array.Find([boss, twin], static one => one.Unit.Get<BossTrick>()!.IsDizzy);
                var comes = dizzy != null && BossMark.Shown.Count == 0;
                var way = (comes ? dizzy!.UnitTransform.Position : Answer(hero.UnitTransform.Position, on: 1)) - hero.UnitTransform.Position;
                if (answers) Joystick.Stick = comes && way.Length() < 2 ? default : way.Direction();
                Host.Step();
                // who sees stars is no danger
                Assert.False(boss.Unit.Get<BossTrick>() is { IsDizzy: true, IsPlaying: true });
            }
            Joystick.Stick = default;
            var isCarried = answers || boss.Unit.Get<BossActs>()!.IsFree;
            Assert.Equal(isCarried && (answers || !boss.Unit.Get<BossTrick>()!.HasMore), BattleManager.IsDie(boss));
            if (!isCarried)
            {
                // his skill is an answer, too
                Assert.DoesNotContain(2, lamps);
                continue;
            }
            Assert.Equal([1, 2], lamps);
            Assert.True(last > began + 25);
            if (BattleManager.IsDie(boss)) Assert.InRange(Time.Now - began, answers ? 35 : 45, answers ? 78 : 160);

            bool IsKeeping() => boss.Unit.Get<BossActs>() is { IsGuarded: true } or { IsBeaten: true } or { IsFree: true, IsWon: true } || EffectInGameService.HasEffect(boss, EffectID.Stun) || EffectInGameService.HasEffect(twin, EffectID.Stun) || boss.Unit.Get<BossTrick>()!.IsPlaying;
        }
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
            var boss = Boss(battle, 100010, new(0, 18));
            BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
            hero.UnitTransform.Position = new(0, 14);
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
                hero.UnitTransform.Position = !isLed ? new(0, 14) : BossMark.Shown.Count == 0 ? place : place + new Vector2(5, 0);
                hero.ResetHealth();
                Host.Step();
            }
            return Time.Now - began;
        }
    }

    [Theory, MemberData(nameof(WithStars))]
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
            // his shield hides no place to which he sends the hero, unless he is meant himself, or the hero is to stay where he is; what wanders may pass him
            if (boss.Unit.Get<BossTrick>()!.IsPlaying)
                foreach (var mark in BossMark.Shown.Where(static mark => (mark is { IsGoal: true, IsCrowded: false } || mark.Safe > 0) && mark.Leads == null && mark.Get<BossLane>() == null))
                    if (mark.Place - boss.UnitTransform.Position is var way && way != default && Vector2.Distance(mark.Place, hero.UnitTransform.Position) > 1 && (mark.IsGoal ? mark.Radius : mark.Safe) is var wide) Assert.True(Math.Abs(way.X) > 2 + wide || way.Y < -wide || way.Y > 4 + wide, $"{way}");
        }
        Joystick.Stick = default;
        Assert.True(BattleManager.IsDie(boss));
        Assert.InRange(left, .1f, .34f);
        Assert.True(Time.Now > found + 1);
    }

    /// <summary>Only of one from whom the hero can win it back, half as many as he asks for anyway at most, and what is left of a fence is nothing to him. Who does all of them has won.</summary>
    [Theory, MemberData(nameof(WithStars))]
    public void Each_building_that_falls_before_a_last_act_is_one_more_task_of_a_boss_who_takes_light_but_nobody_does_the_same_more_than_four_times_in_a_row(int id)
    {
        using var battle = Battle.Start();
        foreach (var kind in (ReadOnlySpan<int>)[33001, 33001, 32001, 34001]) battle.Build(kind);
        battle.GoNight();
        var (hero, boss, most) = (BattleManager.mainHero!, Boss(battle, id, new(0, 16)).Stay(), 0);
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var (acts, steps) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!.Steps);
        foreach (var house in BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && !one.Is(UnitTag.Castle)).ToList()) house.HealthChange(float.MinValue);
        var takes = acts.beside.HasFlag(StarPlace.Both) ? steps / 2 : 0;
        Assert.Equal(takes, acts.Spoils);
        acts.Skip(BossActs.Acts);
        var (times, left, last) = (0, 0, double.NegativeInfinity);
        for (var began = Time.Now; !BattleManager.IsDie(boss) && Time.Now < began + 100; Host.Step())
        {
            most = Math.Max(most, acts.Asked.All);
            // of two at once one is counted right after the other
            if (acts.Asked.Left < left) (times, last) = (Time.Now > last + 1.5 ? times + 1 : times, Time.Now);
            left = acts.Asked.Left;
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).Direction();
        }
        Joystick.Stick = default;
        Assert.Equal((steps + takes, true), (most, BattleManager.IsDie(boss)));
        Assert.InRange(times, 1, 4);
    }

    [Theory, InlineData(100004), InlineData(100003), InlineData(100007), InlineData(100009)]
    public void Who_brings_light_home_from_a_dizzy_boss_raises_a_ruin_and_has_one_task_less(int id)
    {
        using var battle = Battle.Start();
        var house = battle.Build(33001);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, id, new(0, 16)).Stay();
        BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var acts = boss.Unit.Get<BossActs>()!;
        house.HealthChange(float.MinValue);
        boss.Unit.Get<BossTrick>()!.Stagger();
        Assert.Equal((1, true), (acts.Spoils, BattleManager.IsDie(house)));
        // what waits there is seen, and read for as long as he does not come
        battle.Run(1.5f);
        Assert.Equal((house, Texts.Get("battle", "into_light", Texts.Get("building", "building_name_33001"))), (Scenes.Find<LampPlace>()?.Ruin, BossWords.Now));
        BattleManager.mainHero!.UnitTransform.Position = BossMark.Shown.Last(static mark => mark.IsGoal).Place;
        battle.Run(1.5f);
        Assert.Equal((0, false), (acts.Spoils, BattleManager.IsDie(house)));
        Assert.Equal(house.MaxHealth, house.CurrentHealth);
    }

    /// <summary>The golden places beside him go with it: that was the choice.</summary>
    [Fact]
    public void To_a_bright_keep_a_dizzy_boss_loses_one_of_his_things_once_a_fight_and_with_it_a_task_of_his_last_act()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100004, new(0, 16)).Stay());
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var (acts, trick) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!);
        trick.Stagger();
        Assert.Equal(2, BossMark.Shown.Count);
        hero.UnitTransform.Position = BossMark.Shown[^1].Place;
        battle.Run(1.5f);
        Assert.True(trick.IsDizzy);
        Assert.Contains(Texts.Get("battle", "tally-sheep_less"), BossWords.Now);
        Assert.Empty(BossMark.Shown);
        trick.Stagger();
        Assert.Single(BossMark.Shown);
        acts.Skip(BossActs.Acts);
        var (most, times, left) = (0, 0, 0);
        for (var began = Time.Now; !BattleManager.IsDie(boss) && Time.Now < began + 100; Host.Step())
        {
            most = Math.Max(most, acts.Asked.All);
            if (acts.Asked.Left < left) times++;
            left = acts.Asked.Left;
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).Direction();
        }
        Joystick.Stick = default;
        Assert.Equal((trick.Steps - 1, trick.Steps - 1, true), (most, times, BattleManager.IsDie(boss)));
    }

    /// <summary>The hero does nothing about it, and others have just been read.</summary>
    [Fact]
    public void Whose_blows_have_worn_down_a_shield_is_read_before_the_boss_sees_stars()
    {
        using var battle = Battle.Start();
        var tower = battle.Build(34001);
        battle.GoNight();
        var (hero, boss) = InAct(battle, 100004, 2, from: -9);
        var trick = boss.Unit.Get<BossTrick>()!;
        for (var until = Time.Now + 60; !trick.IsDizzy && Time.Now < until; battle.Run(.1f))
        {
            hero.ResetHealth();
            trick.Rest(10);
            BossWords.Tell("Something else", Tint.White);
            BattleManager.TakeDamageRaw(boss.MaxHealth, boss, attackUnitBattleInterface: tower);
        }
        Assert.Contains(Texts.Get("battle", "worn_by", Texts.Get("building", "building_name_34001")), BossWords.Now);
    }

    /// <summary>Nobody stands and waits for it.</summary>
    [Theory, MemberData(nameof(WithStars))]
    public void As_a_last_act_begins_something_is_to_be_done_within_a_second(int id)
    {
        using var battle = Hold();
        battle.Build(UnitTags.All(UnitTags.DreadsOf(id)[0])[0]);
        if (BossActs.TwinOf(id) is > 0 and var twin) Boss(battle, twin, new(5, 15)).Stay();
        var acts = InAct(battle, id, 2, from: 10).Boss.Unit.Get<BossActs>()!;
        // he has greeted the hero
        for (var until = Time.Now + 5; Time.Now < until; Host.Step())
            foreach (var one in BattleManager.enemyList) one.Unit.Get<BossTrick>()!.Rest(10);
        acts.Skip(BossActs.Acts);
        var began = Time.Now;
        while (BossMark.Shown.Count == 0 && Time.Now < began + 10) Host.Step();
        Assert.InRange(Time.Now - began, 0, 1);
    }
}
