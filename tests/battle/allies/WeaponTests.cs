namespace Lanternhold.Tests;

public sealed class WeaponTests
{
    static HeroDataContainer Hero => BattleManager.mainHero!;

    static Battle Night(int weapon = 1000)
    {
        var battle = Battle.Start();
        ItemService.Equip(weapon);
        WeaponServiceInGame.InitWeapon();
        battle.GoNight();
        // out of the castle's reach
        Hero.UnitTransform.Position = new(0, -15);
        return battle;
    }

    static List<EnemyDataContainer> Crowd(Battle battle, int count)
    {
        var crowd = Enumerable.Range(0, count).Select(i => battle.Enemy(at: Hero.UnitTransform.Position + .9f * new Vector2(MathF.Cos(i), MathF.Sin(i)))).ToList();
        foreach (var enemy in crowd)
        {
            enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 100000;
            enemy.ResetHealth();
        }
        return crowd;
    }

    [Theory, InlineData(1001), InlineData(1004), InlineData(1005)]
    public void What_the_hero_window_says_of_a_weapon_holds_in_the_battle(int weapon)
    {
        (float Reach, float Speed, float Attack) said = default;
        using var battle = Battle.Start(player: () =>
        {
            var offered = ItemService.Make(weapon);
            said = (HeroStatViewService.GetStatValue(RPGStatType.AttackRange, offered), HeroStatViewService.GetStatValue(RPGStatType.AttackSpeed, offered), HeroStatViewService.GetStatValue(RPGStatType.Attack, offered));
            ItemService.Equip(weapon);
        });
        Assert.Equal(said, (Hero.GetStat(RPGStatType.AttackRange), Hero.GetStat(RPGStatType.AttackSpeed), Hero.GetStat(RPGStatType.Attack)));
        Assert.Contains($" {WeaponServiceInGame.CurrentWeapon!.active!.LastCooldown} s", ItemService.DescribeSkill(weapon));
    }

    [Theory, InlineData(0, 9), InlineData(.25f, 6.75f), InlineData(1, 1), InlineData(-.5f, 13.5f)]
    public void The_cooldown_follows_the_wielder(float reduction, float seconds)
    {
        using var battle = Night();
        StatLimits.Enabled = false;
        Hero.Stats!.GetStat(RPGStatType.ReductionActiveCooldown)!.StatBaseValue = reduction;
        Assert.Equal(seconds, WeaponServiceInGame.CurrentWeapon!.active!.LastCooldown, .001f);
    }

    [Fact]
    public void A_cut_brings_the_skill_back_earlier_and_a_night_at_once()
    {
        using var battle = Night();
        var ready = 0;
        Hero.Observer.Listen(UnitEventName.ActiveSkillFinish, () => ready++);
        ProgressThreadActiveSkill? cast = null;
        Hero.Observer.Listen(UnitEventName.ActiveSkillSuccess, skill => cast = skill);
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        Assert.Equal((9f, 2.5f), (cast!.cooldownThread!.CooldownMax, cast.durationThread!.CooldownMax));
        battle.Run(2);
        Hero.Observer.Emit(UnitEventName.ReductionActiveCooldown, 3);
        battle.Run(3.9f);
        Assert.Equal(0, ready);
        battle.Run(.2f);
        Assert.Equal(1, ready);

        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(2);
        Assert.False(cast.cooldownThread.IsRunning);
        Assert.Equal(1, ready);
    }

    [Fact]
    public void The_lamp_whirls_around_everybody_again_and_again()
    {
        using var battle = Night();
        var crowd = Crowd(battle, 4);
        BattleManager.BattleCustom.HeroCanMove = false;
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        battle.Run(1);
        // at least three rounds of 0.45 x attack
        Assert.All(crowd, enemy => Assert.True(100000 - enemy.CurrentHealth >= 3 * .45f * 20 - .1f));
    }

    [Fact]
    public void Six_of_a_crowd_take_the_brunt_of_a_skill_and_all_others_half_of_it()
    {
        using var battle = Night();
        Crowd(battle, 7);
        var hits = new HashSet<(int, float)>();
        Hero.Observer.Listen(UnitEventName.ActiveSkill, hit => hits.Add((hit.defender.UniqueId, hit.baseDamage)));
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        battle.Run(1);
        Assert.Equal([4.5f, 9, 9, 9, 9, 9, 9], hits.Select(static hit => hit.Item2).Order());
    }

    [Fact]
    public void A_weapon_without_a_hand_strikes_twice_a_second_and_lets_go_with_its_body()
    {
        using var battle = Night();
        var listeners = EventGamePlayManager.ListenerCount;
        var copy = BattleManager.SpawnWeaponCopy(24002, Hero.UnitTransform.Position)!;
        var (body, victim, blows) = ((WeaponCopy)copy.Unit, Crowd(battle, 1)[0], 0);
        Hero.UnitTransform.Position = new(0, 15);
        victim.Observer.Listen(UnitEventName.TakeDamageSuccess, () => blows++);
        battle.Run(1);
        Assert.Equal((null, 0), (body.weapon, blows));

        body.SetWeapon(1001, Rarity.Epic);
        body.SetWeapon(1000, Rarity.Epic);
        battle.Run(4);
        Assert.Equal(1001, body.weapon!.id);
        Assert.InRange(blows, 6, 8);
        Assert.DoesNotContain(copy, BattleManager.allyList);
        victim.UnitTransform.Position = new(16, -4);
        battle.Run(2);
        blows = 0;
        battle.Run(2);
        Assert.Equal(0, blows);

        copy.HealthChange(-99999);
        battle.Run(3);
        Assert.False(body.IsActive);
        Assert.Null(body.weapon);
        battle.KillAllEnemies();
        battle.Run(2);
        Assert.Equal(listeners, EventGamePlayManager.ListenerCount);
    }

    [Fact]
    public void Each_ring_of_the_axe_reaches_more()
    {
        using var battle = Night(1002);
        var crowd = Crowd(battle, 12);
        var hits = new List<int>();
        foreach (var enemy in crowd)
            enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => { if (hit.attackType == AttackType.Active) hits[^1]++; });
        hits.Add(0);
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        for (var ring = 0; ring < 3; ring++)
        {
            battle.Run(.35f);
            hits.Add(0);
            battle.Run(.05f);
        }
        Assert.Equal([2, 5, 8, 0], hits);
    }

    [Fact]
    public void Fireflies_shoot_faster_and_at_several()
    {
        using var battle = Night(1001);
        var speed = Hero.GetStat(RPGStatType.AttackSpeed);
        var crowd = Crowd(battle, 5);
        battle.Run(.2f);
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        Assert.Equal(speed * 1.5f, Hero.GetStat(RPGStatType.AttackSpeed), .001f);
        int Arrows() => Scenes.Roots.Count(o => o.ActiveSelf && o.Name.StartsWith("41001", StringComparison.Ordinal));
        var before = Arrows();
        Hero.Observer.Emit(UnitEventName.DoAttack);
        Assert.Equal(before + 3, Arrows());
        battle.Run(5.1f);
        Assert.Equal(speed, Hero.GetStat(RPGStatType.AttackSpeed), .001f);
        Assert.Contains(crowd, enemy => enemy.CurrentHealth < 100000);

        // a day cuts a cast off; its end does not reach the next one
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(1.2f);
        battle.GoNight();
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        battle.Run(4.8f);
        Assert.Equal(speed * 1.5f, Hero.GetStat(RPGStatType.AttackSpeed), .001f);
        battle.Run(.4f);
        Assert.Equal(speed, Hero.GetStat(RPGStatType.AttackSpeed), .001f);
    }

    [Theory, InlineData(1003, .35f), InlineData(1004, 0), InlineData(1005, 0), InlineData(1006, .5f), InlineData(1007, .5f)]
    public void Each_weapon_hurts_in_its_own_way(int weapon, float faster)
    {
        using var battle = Night(weapon);
        var crowd = Crowd(battle, 4);
        var (speed, hurt) = (Hero.GetStat(RPGStatType.AttackSpeed), new HashSet<(AttackType, int)>());
        for (var i = 0; i < crowd.Count; i++)
        {
            var (enemy, number) = (crowd[i], i);
            enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => hurt.Add((hit.attackType, number)));
        }
        battle.Run(3);
        var atOnce = hurt.Count(hit => hit.Item1 == AttackType.BasicAttack);
        // sickle and wand reach those who stand together
        Assert.InRange(atOnce, weapon switch { 1005 => 4, 1007 => 3, _ => 1 }, weapon is 1005 or 1007 ? 4 : 3);

        Hero.HealthChange(-Hero.CurrentHealth / 2);
        var troop = BattleManager.SpawnAlly(21001, 1, Hero.UnitTransform.Position)!;
        battle.Run(.1f);
        var (health, strength) = (Hero.CurrentHealth, troop.GetStat(RPGStatType.MeleeDamage));
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        battle.Run(.05f);
        if (weapon == 1005) Assert.Equal(4 * .1f * 2.2f * 20, Hero.CurrentHealth - health, .1f);
        battle.Run(.25f);
        Assert.Equal(speed * (1 + faster), Hero.GetStat(RPGStatType.AttackSpeed), .001f);
        if (weapon is 1004 or 1005) Assert.Equal(4, hurt.Count(hit => hit.Item1 == AttackType.Active));
        Assert.Equal(weapon == 1004 ? strength * 1.3f : strength, troop.GetStat(RPGStatType.MeleeDamage), .01f);
        battle.Run(6.2f);
        Assert.Equal(speed, Hero.GetStat(RPGStatType.AttackSpeed), .001f);
    }

    [Theory, InlineData(1011), InlineData(1013), InlineData(1020), InlineData(1023)]
    public void A_drag_aims_and_a_press_finds_who_is_near(int weapon)
    {
        using var battle = Night(weapon);
        BattleManager.BattleCustom.HeroCanMove = false;
        Hero.Stats!.GetStat(RPGStatType.AttackRange)!.StatBaseValue = 2;
        UnitBattleInterface[] both = [battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1.6f, 0)), battle.Enemy(at: Hero.UnitTransform.Position - new Vector2(2.6f, 0))];
        var struck = new HashSet<UnitBattleInterface>();
        foreach (var enemy in both)
        {
            enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 100000;
            enemy.ResetHealth();
            enemy.Stats.GetStat(RPGStatType.MoveSpeed)!.StatBaseValue = 0;
            enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => { if (hit.attackType == AttackType.Active) struck.Add(enemy); });
        }
        battle.Run(.2f);
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        battle.Run(1);
        Assert.Equal([both[0]], struck);

        struck.Clear();
        battle.Run(3);
        struck.Clear();
        Hero.Observer.Emit(UnitEventName.ActiveSkillHoldDrag, both[1].UnitTransform.Position);
        Hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        battle.Run(1);
        Assert.Contains(both[1], struck);
        Assert.True(weapon == 1020 || struck.Count == 1, "It went both ways");
    }
}
