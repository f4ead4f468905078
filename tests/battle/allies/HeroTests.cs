namespace Lanternhold.Tests;

public sealed class HeroTests : AnyHero
{
    /// <summary>Three presses are enough; who only waits is held to the end. Neither is held again at once.</summary>
    [Theory, InlineData(3, .3f), InlineData(0, 2)]
    public void The_hero_shakes_off_what_holds_him_with_any_press_and_is_free_for_a_while(int presses, float seconds)
    {
        using var battle = Night();
        var ice = EffectFactory.Get(EnumBase.EffectID.Freeze)!.SetDuration(2, battle);
        Hold();
        var began = Time.Now;
        for (; EffectInGameService.IsCC(Hero) && Time.Now < began + 5; battle.Run(.1f))
            if (presses-- > 0) Input.Push(new(InputKind.KeyDown, Key: Key.Other));
        Assert.Equal(seconds, Time.Now - began, .15);
        Hold();
        Assert.False(EffectInGameService.IsCC(Hero));
        battle.Run(5);
        Hold();
        Assert.True(EffectInGameService.IsCC(Hero));

        void Hold()
        {
            battle.Run(.1f);
            EffectInGameService.AddEffect(ice, Hero);
        }
    }

    [Fact]
    public void The_hero_strikes_whom_he_reaches_and_rides_on_meanwhile()
    {
        using var battle = Night();
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1.5f, 0));
        var before = enemy.CurrentHealth;
        battle.Run(1.2f);
        Assert.True(enemy.CurrentHealth < before);

        // half a stick is full speed; by night it is less than by day
        Joystick.Stick = new(-.5f, 0);
        var from = Hero.UnitTransform.Position;
        battle.Run(.5f);
        Assert.Equal(4.6f * .87f * .5f, from.X - Hero.UnitTransform.Position.X, .06f);

        BattleManager.BattleCustom.HeroCanMove = false;
        from = Hero.UnitTransform.Position;
        enemy.UnitTransform.Position = from + new Vector2(1, 0);
        before = enemy.CurrentHealth;
        battle.Run(1.2f);
        Assert.Equal(from, Hero.UnitTransform.Position);
        Assert.True(enemy.CurrentHealth < before);
    }

    [Fact]
    public void A_crowd_takes_his_health_so_slowly_that_he_can_ride_out_but_who_stays_falls()
    {
        using var battle = Night();
        Hero.HealthChange(-.2f * Hero.MaxHealth);
        var crowd = Enumerable.Range(0, 12).Select(i => battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1, i * .1f))).ToArray();
        Suffer(3);
        Assert.InRange(Hero.CurrentHealth / Hero.MaxHealth, .25f, .4f);
        Suffer(4);
        Assert.True(Hero.isDie);

        void Suffer(int seconds)
        {
            for (var step = 0; step < 60 * seconds; step++, Host.Step())
                foreach (var enemy in crowd) BattleManager.TakeDamage(enemy, Hero);
        }
    }

    /// <summary>Whether they strike or burst.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Beside_a_boss_all_others_together_take_no_more_than_a_seventh_in_a_second(bool burst)
    {
        using var battle = Night();
        battle.Enemy(100007, Hero.UnitTransform.Position + new Vector2(0, 8)).Stay();
        var crowd = Enumerable.Range(0, 12).Select(i => battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1, i * .1f)).Stay()).ToArray();
        battle.Run(.1f);
        Hero.ResetHealth();
        for (var step = 0; step < 60; step++, Host.Step())
            foreach (var enemy in crowd)
                if (burst) BattleManager.TakeDamageRaw(Hero.MaxHealth / 5, Hero, attackUnitBattleInterface: enemy);
                else BattleManager.TakeDamage(enemy, Hero);
        Assert.InRange(1 - Hero.CurrentHealth / Hero.MaxHealth, .05f, 1 / 7f);
    }

    /// <summary>Whoever learns to ride pays nothing, and nobody loses the keep by it.</summary>
    [Theory, InlineData(101002, 1, 1), InlineData(101003, 1, .93), InlineData(101003, .05f, .05)]
    public void A_fallen_hero_gets_up_by_the_light_of_the_keep(int stage, float had, double left)
    {
        using var battle = Battle.Start(stage);
        battle.GoNight();
        battle.Enemy(at: new(0, 40));
        var keep = BattleManager.mainBuilding!;
        keep.HealthChange((had - 1) * keep.MaxHealth);
        Hero.HealthChange(float.MinValue);
        battle.Run(Hero.GetStat(RPGStatType.RespawnCooldown) + .5f);
        Assert.False(Hero.isDie);
        Assert.Equal(left, keep.CurrentHealth / keep.MaxHealth, .011);
    }

    /// <summary>A fight a few steps away is his; but behind his gate, and with little health left, he stays where he was put, and answers.</summary>
    [Theory, InlineData(false, 1, true), InlineData(true, 1, false), InlineData(false, .3f, false)]
    public void Who_shoots_at_a_standing_hero_from_a_few_steps_away_is_struck(bool hasGate, float health, bool closesIn)
    {
        using var battle = Battle.Start();
        var gate = battle.Build(35002).UnitTransform.Position;
        var away = new Vector2(0, MathF.Sign(gate.Y));
        battle.GoNight();
        Hero.UnitTransform.Position = hasGate ? gate - away * 1.5f : new(0, -15);
        battle.Run(1);
        var post = Hero.UnitTransform.Position;
        var archer = battle.Enemy(12001, post + away * 3.4f).Stay();
        Hero.CurrentHealth = Hero.MaxHealth * health;
        battle.Run(4);
        Assert.Equal(closesIn, Hero.UnitTransform.Position != post);
        Assert.True(archer.CurrentHealth < archer.MaxHealth);
    }

    [Fact]
    public void Who_stands_with_a_bow_helps_his_soldiers_a_few_steps_beyond_his_reach()
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(1001, Rarity.Common));
        battle.GoNight();
        Hero.UnitTransform.Position = new(0, -15);
        battle.Run(1);
        var place = Hero.UnitTransform.Position - new Vector2(0, Hero.GetStat(RPGStatType.AttackRange) + 1.5f);
        var soldier = BattleManager.SpawnAlly(21001, 1, place)!;
        BattleManager.BonusStats(soldier, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        soldier.ResetHealth();
        var enemy = battle.Enemy(at: place - new Vector2(0, .6f));
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        enemy.ResetHealth();
        var isHelped = false;
        enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => isHelped |= hit.GetAttacker() == Hero);
        battle.Run(4);
        Assert.True(isHelped);
    }

    /// <summary>Beside his own house, too. He reaches them with a weapon that sweeps around him, and stays about where he was put.</summary>
    [Theory, InlineData(2.6f, true), InlineData(3.1f, true), InlineData(5, false)]
    public void Who_stands_takes_the_steps_to_a_fight(float away, bool isNear)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(1005, Rarity.Common));
        var house = battle.Build(33001).UnitTransform.Position;
        battle.GoNight();
        var way = (house - BattleManager.mainBuilding!.UnitTransform.Position).Direction();
        var post = Hero.UnitTransform.Position = house + way * 1.1f;
        battle.Run(1);
        var soldier = BattleManager.SpawnAlly(21001, 1, post + way * away)!;
        BattleManager.BonusStats(soldier, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        soldier.ResetHealth();
        var enemy = battle.Enemy(at: soldier.UnitTransform.Position);
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        enemy.ResetHealth();
        var isHelped = false;
        enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => isHelped |= hit.GetAttacker() == Hero);
        battle.Run(4);
        Assert.Equal(isNear, isHelped);
        Assert.InRange(Vector2.Distance(post, Hero.UnitTransform.Position), 0, isNear ? 1.6f : .1f);
    }

    /// <summary>A fight that his soldiers go on with draws who was led towards it, and not who was led out of it.</summary>
    [Theory, InlineData(2, false), InlineData(6.5f, true)]
    public void Who_was_led_out_of_a_fight_does_not_go_back_by_himself(float from, bool goesThere)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(1005, Rarity.Common));
        battle.GoNight();
        var fight = new Vector2(0, -19);
        Hero.UnitTransform.Position = fight + new Vector2(0, from);
        battle.Run(.5f);
        battle.Troop(fight - new Vector2(0, .7f), stats: (RPGStatType.Health, 1e6f));
        var enemy = battle.Enemy(at: fight).Stay();
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        enemy.ResetHealth();
        var post = fight + new Vector2(0, 3.1f);
        Joystick.RideTo(post);
        battle.Run(4);
        Assert.Equal(goesThere, Vector2.Distance(post, Hero.UnitTransform.Position) > .5f);
    }

    /// <summary>He strikes them all from near where he was put, also an archer who has nobody else to shoot at, and is there again afterwards. With a bow he never leaves it.</summary>
    [Theory, InlineData(1005, 1.1f, .5f, 1.51f), InlineData(1001, 2, 0, 0)]
    public void However_many_come_he_holds_his_post(int weapon, float beyond, float least, float most)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(weapon, Rarity.Common));
        battle.GoNight();
        BattleManager.BonusStats(Hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        Hero.ResetHealth();
        Joystick.RideTo(new(0, -16));
        battle.Run(3);
        var (post, farthest) = (Hero.UnitTransform.Position, 0f);
        foreach (var (id, turn) in ((int, float)[])[(11001, -90), (11001, -45), (11001, -135), (12001, -90)])
        {
            var way = Exact.Turn(Vector2.UnitX, turn);
            var at = post + way * (id == 11001 ? Hero.GetStat(RPGStatType.AttackRange) + beyond : 3.2f);
            var troop = id == 11001 ? battle.Troop(at + way * .7f, stats: (RPGStatType.Health, 1e6f)) : null;
            var enemy = battle.Enemy(id, at).Stay();
            for (var step = 0; step < 300; step++)
            {
                Host.Step();
                farthest = Math.Max(farthest, Vector2.Distance(post, Hero.UnitTransform.Position));
            }
            Assert.True(enemy.CurrentHealth < enemy.MaxHealth, $"{id} {turn}");
            foreach (var one in (UnitBattleInterface?[])[enemy, troop]) one?.HealthChange(float.MinValue);
        }
        Assert.InRange(farthest, least, most);
        battle.Run(2);
        Assert.InRange(Vector2.Distance(post, Hero.UnitTransform.Position), 0, .4f);
    }

    /// <summary>Guests beat the keep from its other side. He has been led against it, or has swung at nobody: neither sends him around it.</summary>
    [Theory, InlineData(Key.W), InlineData(Key.Space)]
    public void Around_the_keep_he_goes_to_nobody_by_himself(Key key)
    {
        using var battle = Battle.Start(101004, player: () => ItemService.Equip(1005, Rarity.Common), land: true);
        battle.Run(1);
        battle.Build(31001, 3);
        battle.GoNight();
        BattleManager.BattleCustom.HeroCanMove = true;
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        Hero.UnitTransform.Position = keep - new Vector2(0, 2.6f);
        for (var i = -3; i < 4; i++) BattleManager.BonusStats(battle.Enemy(at: keep + new Vector2(i * .5f, 2.4f)), RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        battle.Run(1);
        Input.Push(new(InputKind.KeyDown, Key: key));
        battle.Run(.3f);
        Input.Push(new(InputKind.KeyUp, Key: key));
        battle.Run(5);
        Assert.True(Hero.UnitTransform.Position.Y < keep.Y, $"{Hero.UnitTransform.Position - keep}");
    }

    [Theory, InlineData(.5f), InlineData(1), InlineData(2), InlineData(4)]
    public void He_strikes_at_once_and_then_at_his_speed(float speed)
    {
        using var battle = Night();
        Hero.Stats!.GetStat(RPGStatType.AttackSpeed)!.StatBaseValue = speed;
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1, 0));
        enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 100000;
        enemy.ResetHealth();
        var blows = new List<double>();
        Hero.Observer.Listen(UnitEventName.DoAttack, () => blows.Add(Time.Now));
        var start = Time.Now;
        battle.Run(.4f + 8 / speed);
        Assert.InRange(blows[0] - start, 0, .35);
        Assert.InRange((blows[^1] - blows[0]) / (blows.Count - 1), .99 / speed, 1.03 / speed);
    }

    [Fact]
    public void A_heal_grows_with_what_he_has_and_a_higher_maximum_heals()
    {
        using var battle = Night();
        Hero.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 1000;
        Hero.Stats.GetStat(RPGStatType.HpHealAllSource)!.StatBaseValue = .1f;
        Hero.CurrentHealth = 500;
        Hero.HealthChange(100);
        Assert.Equal(660, Hero.CurrentHealth, .01f);

        Hero.CurrentHealth = 700;
        var more = new RPGStatModifier(RPGStatModType.BaseAdd, 200);
        BattleManager.BonusStats(Hero, RPGStatType.Health, more);
        Assert.Equal(900, Hero.CurrentHealth, .01f);
        BattleManager.RemoveStat(Hero, RPGStatType.Health, more);
        Assert.Equal(900, Hero.CurrentHealth, .01f);
    }

    [Fact]
    public void He_falls_in_order_and_returns_after_a_while()
    {
        using var battle = Night();
        var heard = new List<string>();
        Hero.Observer.Listen(UnitEventName.HealthChange, part => heard.Add($"health {part}"));
        Hero.Observer.Listen(UnitEventName.Die, () => heard.Add("Die"));
        EventGamePlayManager.Listen(EventName.GamePlay.HeroDie, () => heard.Add("HeroDie"));
        Hero.HealthChange(-100000);
        Hero.HealthChange(50);
        Assert.Equal(["health 0", "Die", "HeroDie"], heard);

        // a ghost goes about, but strikes nobody
        battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1, 0));
        Hero.Observer.Listen(UnitEventName.Attack, () => Assert.Fail("A ghost strikes"));
        Joystick.Stick = new(1, 0);
        var from = Hero.UnitTransform.Position;
        battle.Run(7.8f);
        Assert.Equal(0, Hero.CurrentHealth);
        Assert.True(Hero.UnitTransform.Position.X > from.X + 3);
        battle.Run(.4f);
        Assert.Equal(Hero.MaxHealth, Hero.CurrentHealth);
    }

    [Fact]
    public void However_much_sooner_he_returns_he_does_return()
    {
        using var battle = Night();
        foreach (var favor in (RPGStatModifier[])[new(RPGStatModType.BasePercent, -.7f), new(RPGStatModType.BasePercent, -.7f)]) BattleManager.BonusStats(Hero, RPGStatType.RespawnCooldown, favor);
        Hero.HealthChange(-float.MaxValue);
        // who is back at once is never beaten
        battle.Run(1.4f);
        Assert.True(BattleManager.IsDie(Hero));
        battle.Run(.2f);
        Assert.False(BattleManager.IsDie(Hero));
    }

    /// <summary>Weak as he may be, nobody feels better for being struck.</summary>
    [Fact]
    public void However_many_curses_meet_a_blow_heals_nobody()
    {
        using var battle = Night();
        for (var curse = 0; curse < 3; curse++) BattleManager.BonusStats(Hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -.7f));
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1, 0));
        enemy.HealthChange(-.5f * enemy.MaxHealth);
        var health = enemy.CurrentHealth;
        var blows = 0;
        Hero.Observer.Listen(UnitEventName.Attack, () => blows++);
        battle.Run(3);
        Assert.True(blows > 0);
        Assert.Equal((0, true), (Hero.GetStat(RPGStatType.Attack), enemy.CurrentHealth <= health));
    }

    [Fact]
    public void Rest_begins_two_seconds_after_the_last_blow()
    {
        using var battle = Night();
        for (var blow = 0; blow < 3; blow++)
        {
            if (blow > 0) battle.Run(1);
            BattleManager.TakeDamageRaw(20, Hero);
        }
        var health = Hero.CurrentHealth;
        battle.Run(1.9f);
        Assert.Equal(health, Hero.CurrentHealth);
        battle.Run(1);
        Assert.True(Hero.CurrentHealth > health + Hero.MaxHealth * .1f);
    }

    [Fact]
    public void What_he_wears_counts_the_same_each_night()
    {
        using var battle = Battle.Start();
        for (var night = 0; night < 3; night++)
        {
            battle.GoNight();
            Assert.Equal((20f, 280f, 1f, 2.2f), (Hero.GetStat(RPGStatType.Attack), Hero.MaxHealth, Hero.GetStat(RPGStatType.AttackSpeed), Hero.GetStat(RPGStatType.AttackRange)));
            EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
            battle.Run(2);
        }
    }

    [Fact]
    public void Troops_follow_his_call_from_wherever_they_are_until_it_ends()
    {
        using var battle = Battle.Start();
        var troop = BattleManager.SpawnAlly(21001, 1, Hero.UnitTransform.Position + new Vector2(2, 0))!;
        var far = BattleManager.SpawnAlly(21001, 1, new(15, -10))!;
        battle.GoNight();
        battle.Enemy(at: new(0, 15));
        EventGamePlayManager.Emit(EventName.GamePlay.OnLure);
        Joystick.Stick = new(0, -1);
        battle.Run(2);
        Assert.True(Vector2.Distance(troop.UnitTransform.Position, Hero.UnitTransform.Position) < 4);
        Assert.Null(troop.GetDetectTarget());
        Assert.True(far.UnitTransform.Position.X < 12);
        EventGamePlayManager.Emit(EventName.GamePlay.EndLure);
        battle.Run(2);
        Assert.NotNull(troop.GetDetectTarget());
    }
}
