/*
 * Checks who attacks whom while enemies bite the keep and a boss stands farther north: when the
 * boss begins its trick, whom the crowd, the thieves and the hero's weapon choose, and where
 * WayToFight leads. Begin sets up the usual scene, and the other tests place their own enemies
 * through Boss. The game is held in static state such as BattleManager and BossMark, so a test
 * opens one battle, disposes it and moves time on itself with Host.Step or battle.Run. Loops have
 * a limit, so what never happens ends in a failed assertion and not in a hang.
 */
namespace Lanternhold.Tests;

public sealed class SiegeTests : AnyBoss
{
    /// <summary>They bite the keep from the south, and a boss waits in the north.</summary>
    static (EnemyDataContainer[] Crowd, EnemyDataContainer Boss) Begin(Battle battle, float hero)
    {
        var boss = Boss(battle, 100007, new(0, 15)).Stay();
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, boss);
        BattleManager.mainHero!.UnitTransform.Position = new(0, hero);
        // For i from 0 to 5, i / 2f - 1 gives x from -1 to 1.5 in halves, all at y = -2. The
        // spread builds the array at once, so the six are spawned here and only once, however
        // often a test reads Crowd.
        return ([.. Enumerable.Range(0, 6).Select(i => Boss(battle, 11001, new(i / 2f - 1, -2)))], boss);
    }

    /// <summary>But not for long: then they look on.</summary>
    [Theory, InlineData(true, 8, 10), InlineData(false, 2, 4)]
    public void A_boss_waits_for_who_defends_the_keep(bool isBitten, double least, double most)
    {
        using var battle = Night();
        var (crowd, boss) = Begin(battle, -8);
        boss.UnitTransform.Position = new(0, 4);
        // With the trick's own waits at zero, what is measured below is how long he holds back for
        // the crowd: 8 to 10 seconds while it lives, 2 to 4 without it.
        boss.Unit.Get<BossTrick>()!.waits = 0;
        // The lowest float takes more than anybody's health, so the crowd falls whatever its stats
        // are.
        if (!isBitten) foreach (var guest in crowd) guest.HealthChange(float.MinValue);
        var began = Time.Now;
        // A boss who never begins leaves the loop after 30 seconds, which lies outside of both
        // ranges and so fails too.
        for (; !boss.Unit.Get<BossTrick>()!.IsPlaying && Time.Now < began + 30; Host.Step())
        {
            BattleManager.mainHero!.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
        }
        Assert.InRange(Time.Now - began, least, most);
    }

    /// <summary>Whoever looks at the boss sees it go, and has the time to come.</summary>
    [Fact]
    public void Beside_a_boss_a_crowd_takes_about_two_hundredths_of_the_light_in_a_second()
    {
        using var battle = Night();
        Boss(battle, 100007, new(0, 25)).Stay();
        BattleManager.mainHero!.UnitTransform.Position = new(0, 22);
        // Twenty stand a quarter apart, from x = -2.5 to 2.25. Ten thousand more melee damage each
        // means that the narrow ranges below hold only if something other than their strength
        // limits what the keep loses.
        foreach (var i in Enumerable.Range(0, 20)) BattleManager.BonusStats(battle.Enemy(14001, new(i / 4f - 2.5f, -3)), RPGStatType.MeleeDamage, new(RPGStatModType.BaseAdd, 1e4f));
        var (keep, worst) = (BattleManager.mainBuilding!, 0f);
        for (var second = 0; second < 10; second++)
        {
            var before = keep.CurrentHealth;
            battle.Run(1);
            worst = Math.Max(worst, (before - keep.CurrentHealth) / keep.MaxHealth);
        }
        Assert.InRange(worst, .013f, .028f);
        // The keep is not refilled, so the seconds add up: ten at .015 leave .85. Ten at the worst
        // allowed .028 would leave .72 and fail, so this limits the sum and the line above a
        // single second.
        Assert.InRange(keep.CurrentHealth / keep.MaxHealth, .8f, .9f);
    }

    /// <summary>He has struck the key that sends him there, whoever is there. From the keep he can see what is asked for.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void No_boss_begins_anything_while_the_hero_rides_home_from_him(bool rides)
    {
        using var battle = Night();
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100003, new(0, 15)).Stay());
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(3);
        var trick = boss.Unit.Get<BossTrick>()!;
        if (rides) TeleCastle.Guard();
        battle.Run(.1f);
        // Hurried to zero, the trick has no wait of its own left, so within the 60 steps below
        // only the ride home can hold it back.
        trick.Hurry(0);
        for (var step = 0; step < 60 && !trick.IsPlaying; step++) Host.Step();
        Assert.Equal((!rides, rides), (trick.IsPlaying, hero.UnitTransform.Position.Y < 11));
    }

    /// <summary>His shield keeps every blow, so there is nothing else to do.</summary>
    [Fact]
    public void A_boss_who_has_come_to_the_keep_himself_lets_nobody_wait_before_his_shield()
    {
        using var battle = Night();
        var (_, boss) = Begin(battle, -5);
        boss.UnitTransform.Position = new(0, -7);
        var trick = boss.Unit.Get<BossTrick>()!;
        // Two of these three seconds pass before the blow and .1 after it, so the trick still
        // rests when the shield is checked. The three seconds that follow then outlast the
        // remaining .9.
        trick.Rest(3);
        battle.Run(2);
        // A blow as large as his whole health: the shield has to stop it, or there would be no
        // boss left to begin a trick.
        BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
        battle.Run(.1f);
        Assert.Equal((true, false), (boss.Unit.Get<BossActs>()!.IsGuarded, trick.IsPlaying));
        battle.Run(3);
        Assert.True(trick.IsPlaying);
    }

    /// <summary>He stands between both, and only strikes.</summary>
    [Theory, InlineData(100007), InlineData(100008), InlineData(100009)]
    public void A_boss_strikes_the_keep_only_while_the_hero_is_away(int id)
    {
        using var battle = Night();
        var (hero, keep, boss) = (BattleManager.mainHero!, BattleManager.mainBuilding!, Boss(battle, id, new(0, 3)));
        // The calls run from left to right in one battle. IsStruck refills the keep first, so
        // nothing from the first run counts in the second.
        Assert.Equal((false, true), (IsStruck(new(0, 5)), IsStruck(new(0, -16))));

        bool IsStruck(Vector2 from)
        {
            keep.ResetHealth();
            for (var step = 0; step < 60 * 10; step++)
            {
                // Rested anew before each step, the trick never begins, so what the keep loses
                // comes from his plain strikes.
                boss.Unit.Get<BossTrick>()!.Rest(10);
                hero.UnitTransform.Position = from;
                hero.ResetHealth();
                Host.Step();
            }
            return keep.CurrentHealth < keep.MaxHealth;
        }
    }

    /// <summary>The Count has a cloud that finds everybody.</summary>
    [Theory, InlineData(-5, false), InlineData(12, true)]
    public void A_boss_far_away_casts_nothing_while_the_hero_defends_the_keep(float hero, bool casts)
    {
        using var battle = Night();
        Begin(battle, 12);
        Boss(battle, 100004, new(0, 16)).Stay();
        foreach (var boss in BattleManager.enemyList.Where(BattleManager.IsBoss)) boss.Unit.Get<BossTrick>()!.Enabled = false;
        battle.Run(2);
        BattleManager.mainHero!.UnitTransform.Position = new(0, hero);
        var cast = 0;
        // Casts are counted by the wording of the log. If " casts " changed there, the case that
        // expects none would pass without testing anything, and only the other one would fail.
        void Count(LogLevel level, string line) { if (line.Contains(" casts ")) cast++; }
        Log.Written += Count;
        for (var step = 0; step < 60 * 12; step++)
        {
            BattleManager.mainHero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
        }
        // Log.Written is static, so a handler left on it would go on counting in later battles.
        Log.Written -= Count;
        Assert.Equal(casts, cast > 0);
    }

    /// <summary>The beam of the second one lets go of nobody else.</summary>
    [Theory, InlineData(1001), InlineData(1009)]
    public void Whoever_takes_the_keeps_light_is_struck_before_a_boss_who_is_nearer(int weapon)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(weapon));
        battle.GoNight();
        var (hero, keep) = (BattleManager.mainHero!, BattleManager.mainBuilding!);
        hero.UnitTransform.Position = new(0, -3.2f);
        // The boss stands 1 away from the hero, and the thief below about 1.44. By distance alone
        // the weapon would stay on the boss.
        var boss = Boss(battle, 100007, new(.8f, -3.8f)).Stay();
        boss.Unit.Get<BossTrick>()!.Enabled = false;
        battle.Run(1);
        Assert.True(boss.CurrentHealth < boss.MaxHealth);
        var thief = Boss(battle, 14001, new(-.8f, -2));
        for (var step = 0; step < 60 * 4 && thief.GetTargetToAttack() != keep; step++) Host.Step();
        Assert.Same(keep, thief.GetTargetToAttack());
        // Gives the weapon time to turn and what is already in the air time to land. Only then are
        // both refilled, so that later wounds show whom it strikes now.
        battle.Run(.5f);
        thief.ResetHealth();
        boss.ResetHealth();
        battle.Run(1.5f);
        Assert.Equal((true, false), (thief.CurrentHealth < thief.MaxHealth, boss.CurrentHealth < boss.MaxHealth));
        // also before one who sees stars
        boss.Unit.Get<BossTrick>()!.Enabled = true;
        battle.Run(.1f);
        boss.Unit.Get<BossTrick>()!.Stagger();
        thief.ResetHealth();
        battle.Run(1);
        Assert.True(thief.CurrentHealth < thief.MaxHealth);
    }

    /// <summary>They bite the keep all the while.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Nobody_is_led_home_from_the_trick_of_a_guest_or_from_a_boss_who_sees_stars_beside_him(bool isGuest)
    {
        using var battle = Night();
        var (_, boss) = Begin(battle, 12);
        boss.Unit.Get<BossTrick>()!.Enabled = !isGuest;
        battle.Run(2);
        var way = Scenes.Find<WayToFight>()!;
        // Without a fight to lead to at first, the null asked for below would prove nothing.
        Assert.NotNull(way.Fight);
        if (isGuest) Pupil.Teach(Boss(battle, 11001, new(0, 18)).Stay(), 100007);
        else boss.Unit.Get<BossTrick>()!.Stagger();
        var shown = 0;
        // Counts the steps in which a mark is shown, and needs 60 of them. shown++ > 0 is false
        // for the first, so the hint may still stand there and has to be gone from the second on.
        for (var step = 0; step < 60 * 20 && shown < 60; step++)
        {
            BattleManager.mainHero!.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
            // the first step of it lays them
            if (BossMark.Shown.Count > 0 && shown++ > 0) Assert.Null(way.Fight);
        }
        Assert.Equal(60, shown);
    }

    /// <summary>A boss's people stand nearer to it than those who are on their way.</summary>
    [Fact]
    public void Who_is_called_home_before_anybody_bites_the_keep_is_led_to_it()
    {
        using var battle = Night();
        Boss(battle, 100007, new(0, 15)).Stay().Unit.Get<BossTrick>()!.Enabled = false;
        Boss(battle, 11001, new(0, 9)).Stay();
        BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
        // The threat is only announced. The guest at y = 9 is 3 away from the hero and would be
        // the nearer goal, yet the way has to lead to the keep.
        EventGamePlayManager.Emit(EventName.GamePlay.CastleThreatened, new(0, -14));
        battle.Run(.5f);
        Assert.Same(BattleManager.mainBuilding, Scenes.Find<WayToFight>()!.Fight);
    }

    /// <summary>
    /// One battle goes through four states, each built on the one before: all bite the keep, a blow
    /// from afar changes nothing, a blow from near turns the crowd, and a fallen hero is led
    /// nowhere.
    /// </summary>
    [Fact]
    public void Whom_the_hero_strikes_at_the_keep_and_all_beside_him_turn_to_the_hero()
    {
        using var battle = Night();
        var (crowd, _) = Begin(battle, 12);
        var (keep, hero, other) = (BattleManager.mainBuilding!, BattleManager.mainHero!, Boss(battle, 11001, new(0, 3)));
        battle.Run(3);
        Assert.All(crowd.Append(other), guest => Assert.Equal(keep, guest.GetTargetToAttack()));
        // the way leads there, and not to the boss
        Assert.Contains(Scenes.Find<WayToFight>()!.Fight, crowd.Append(other));
        // from where the boss is he draws nobody away
        hero.UnitTransform.Position = new(0, 12);
        BattleManager.TakeDamage(hero, crowd[0]);
        Assert.All(crowd, guest => Assert.Equal(keep, guest.GetTargetToAttack()));
        hero.UnitTransform.Position = new(0, -4);
        BattleManager.TakeDamage(hero, crowd[0]);
        // Whom they have noticed changes with the blow itself. Whom they attack is asked only
        // after another second, and there one of them is enough.
        Assert.All(crowd, guest => Assert.Equal(hero, guest.GetDetectTarget()));
        battle.Run(1);
        Assert.Contains(crowd, guest => guest.GetTargetToAttack() == hero);
        Assert.Equal(keep, other.GetTargetToAttack());
        // who has fallen can't ride anywhere
        hero.UnitTransform.Position = new(0, 12);
        hero.HealthChange(float.MinValue);
        battle.Run(.1f);
        Assert.Null(Scenes.Find<WayToFight>()!.Fight);
    }

    /// <summary>His bow would reach them from where he stands.</summary>
    [Fact]
    public void Who_is_sent_to_those_who_bite_the_keep_rides_up_to_them()
    {
        using var battle = Battle.Start(player: static () => ItemService.Equip(1001));
        battle.GoNight();
        var (crowd, _) = Begin(battle, -5.8f);
        battle.Run(1);
        // He is in reach already, so if he leaves y = -5.8 for more than -5 below, it is the hunt
        // that moves him and not a lack of range.
        Assert.True(Vector2.Distance(BattleManager.mainHero!.UnitTransform.Position, crowd[0].UnitTransform.Position) < BattleManager.mainHero.GetStat(RPGStatType.AttackRange));
        Joystick.Hunt(crowd[0]);
        battle.Run(.8f);
        Assert.True(BattleManager.mainHero.UnitTransform.Position.Y > -5);
    }

    [Theory, InlineData(14001), InlineData(14101)]
    public void Who_has_turned_to_the_hero_takes_none_of_the_keeps_light(int thief)
    {
        using var battle = Night();
        var (hero, keep) = (BattleManager.mainHero!, BattleManager.mainBuilding!);
        Boss(battle, 100007, new(0, 15)).Stay().Unit.Get<BossTrick>()!.Enabled = false;
        for (var i = 0; i < 4; i++) Boss(battle, thief, new(i / 2f - 1, -2));
        Assert.Equal((true, false), (IsBitten(new(0, 12)), IsBitten(new(0, -4))));

        bool IsBitten(Vector2 from)
        {
            var bites = 0;
            for (var step = 0; step < 60 * 6; step++)
            {
                hero.UnitTransform.Position = from;
                hero.ResetHealth();
                Host.Step();
                // he has to strike one first, and arrows are still on their way
                if (step > 60 * 2 && keep.CurrentHealth < keep.MaxHealth) bites++;
                // Refilled after each check, so a bite counts only in the step in which it lands,
                // and those of the first 120 steps are not carried over.
                keep.ResetHealth();
            }
            return bites > 0;
        }
    }
}
