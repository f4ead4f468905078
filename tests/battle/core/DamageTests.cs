namespace Lanternhold.Tests;

public sealed class DamageTests
{
    /// <summary>What a listener on one of the two units does to a hit of 100, and what the defender's 1000 health are after it.</summary>
    public static TheoryData<string, Action<TakeDamageBaseDelivery>, float> Changes => new()
    {
        { "bonus, crit, defense, resistance", hit => (hit.totalPercentDamageStatMod, hit.totalFlatDamageStatMod, hit.isForceCritical) = (.25f, 10, true), 1000 - 145.8f },
        { "nothing", _ => { }, 1000 - 72 },
        { "cancelled", hit => hit.isIgnoreAttack = true, 1000 },
        { "kept without harm", hit => hit.isIgnoreSubHp = true, 1000 },
        { "armour beyond its limit", hit => hit.reduceDamagePercent = 100, 1000 - 80 * (1 - StatLimits.Hold(RPGStatType.MeleeResistance, 100)) },
        { "so much against it that it heals nobody who is whole", hit => hit.totalFlatDamageStatMod = -500, 1000 },
    };

    [Theory, MemberData(nameof(Changes))]
    public void Whoever_hears_of_a_hit_can_change_it(string what, Action<TakeDamageBaseDelivery> change, float left)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var attacker = battle.Place(stats: [(RPGStatType.MeleeDamage, 100), (RPGStatType.CritDamage, .5f)]);
        var defender = battle.Place(stats: [(RPGStatType.Defense, .2f), (RPGStatType.MeleeResistance, .1f)]);
        attacker.Observer.Listen(UnitEventName.PreAttack, change);
        BattleManager.TakeDamage(attacker, defender);
        Assert.True(MathF.Abs(left - defender.CurrentHealth) < .01f, $"{what}: {defender.CurrentHealth} of {left}");
    }

    /// <summary>Whoever rides there has something to save, and more time for it, also where kegs burst, and a boss drinks so much of it in a second. What he has announced comes on top, but leaves the last light, which lasts as long for all.</summary>
    [Theory, InlineData(false, 1, false, 32, 34), InlineData(false, .25f, false, 16, 18), InlineData(false, 1, true, 14, 16), InlineData(true, 1, false, 10, 13), InlineData(false, 1, false, 32, 34, .012f)]
    [InlineData(false, 1, false, 35, 39, 0, true), InlineData(false, .25f, false, 18, 23, 0, true)]
    public void However_many_strike_the_keep_or_a_house_it_stands_for_a_while(bool isHouse, float left, bool isAnnounced, float least, float most, float drinks = 0, bool rides = false)
    {
        using var battle = Battle.Start();
        var keep = isHouse ? battle.Build(33001) : BattleManager.mainBuilding!;
        battle.GoNight();
        var guest = battle.Enemy(at: new(0, 30));
        if (isAnnounced) guest.Unit.unitId = 100001;
        keep.CurrentHealth = keep.MaxHealth * left;
        var (begun, halved) = (Time.Now, 0.0);
        // who leaves his place now and then
        if (rides)
        {
            battle.Run(1);
            BattleManager.mainHero!.UnitTransform.Position += new Vector2(9, 0);
            battle.Run(2);
            begun = Time.Now;
        }
        for (; keep.CurrentHealth > 0; battle.Run(.1f))
        {
            if (keep.CurrentHealth > keep.MaxHealth * left / 2) halved = Time.Now;
            if (!isAnnounced) BattleManager.TakeDamageRawWithEffect(guest, keep, keep.MaxHealth, AttackType.BasicAttack, 1, DamageType.MeleeDamage);
            BattleManager.TakeDamageRaw(keep.MaxHealth * 2, keep, attackUnitBattleInterface: guest);
            if (LastTenth.Left == null) keep.HealthChange(-keep.MaxHealth * drinks / 10);
        }
        Assert.InRange(Time.Now - begun, least, most);
        // who looks up when half of it is gone still comes in time
        Assert.True(isHouse || Time.Now - halved > least * .6, $"{Time.Now - halved} of {Time.Now - begun}");
    }

    /// <summary>He may have fought on one road for long since his last ride, and a single guest may have bitten all the while.</summary>
    [Theory, InlineData(true, 4.5, 6), InlineData(false, 0, 2)]
    public void Who_rides_has_time_for_a_crowds_first_bites_and_who_stands_has_not(bool rides, double least, double most)
    {
        using var battle = Battle.Start();
        var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!);
        battle.GoNight();
        var guest = battle.Enemy(at: new(0, 30));
        battle.Run(1);
        for (var second = 0; second < 50; second++, battle.Run(1))
        {
            if (rides && (second is 0 or 8)) hero.UnitTransform.Position += new Vector2(second == 0 ? 9 : -9, 0);
            Bite(.003f);
        }
        var (before, begun) = (keep.CurrentHealth, Time.Now);
        for (; before - keep.CurrentHealth < .09f * keep.MaxHealth; battle.Run(.1f)) Bite(1);
        Assert.InRange(Time.Now - begun, least, most);

        void Bite(float part) => BattleManager.TakeDamageRaw(part * keep.MaxHealth, keep, attackUnitBattleInterface: guest);
    }

    /// <summary>Neither a crowd nor the mistake before makes a mistake much dearer.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void What_a_boss_takes_from_the_keep_does_not_come_on_top_of_what_was_just_taken(bool isByBoss)
    {
        using var battle = Battle.Start();
        var keep = BattleManager.mainBuilding!;
        battle.GoNight();
        var (guest, boss) = (battle.Enemy(at: new(0, 30)), battle.Enemy(at: new(0, 30)));
        boss.Unit.unitId = 100001;
        void Miss() => BattleManager.TakeDamageRaw(keep.MaxHealth * .2f, keep, attackUnitBattleInterface: boss);
        if (isByBoss) Miss();
        for (var bites = 0; bites < 80 && !isByBoss; bites++, battle.Run(.1f)) BattleManager.TakeDamageRaw(keep.MaxHealth, keep, attackUnitBattleInterface: guest);
        battle.Run(.5f);
        var before = keep.CurrentHealth;
        Miss();
        Assert.InRange((before - keep.CurrentHealth) / keep.MaxHealth, 0, .17f);
    }

    /// <summary>Sulking, pot lids and damp wings together can take more than all of somebody's strength.</summary>
    [Fact]
    public void Nobody_strikes_so_softly_that_it_heals()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var (attacker, defender) = (battle.Place(stats: [(RPGStatType.MeleeDamage, 100)]), battle.Place());
        BattleManager.BonusStats(attacker, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1.2f));
        defender.CurrentHealth = 500;
        BattleManager.TakeDamage(attacker, defender);
        Assert.Equal(500, defender.CurrentHealth);
    }

    /// <summary>Skitters dread towers, Twig Archers only Beacons, Underminers Boot Halls, and Grumblers gates, which strike nobody. The hero frightens nobody, unless he strikes at such a gate.</summary>
    [Theory]
    [InlineData(11003, 34001, false, 1.5), InlineData(11003, 34009, false, 1.5), InlineData(12001, 34001, false, 1), InlineData(12001, 34009, false, 1.5)]
    [InlineData(11009, 32002, true, 1.5), InlineData(11009, 32001, true, 1), InlineData(11001, 35002, false, 1.5), InlineData(11003, 35002, false, 1)]
    public void What_somebody_dreads_hits_him_half_again_as_hard(int guest, int building, bool bySoldier, double more)
    {
        using var battle = Battle.Start(101003);
        battle.Build(31001, 3);
        var dreaded = battle.Build(building);
        battle.GoNight();
        var (hero, isGate) = (battle.Place(), dreaded.Is(UnitTag.Gate));
        var attacker = bySoldier ? BattleManager.allyList.First(troop => troop.BuildingSpawnUniqueId == dreaded.UniqueId) : isGate ? hero : (UnitBattleInterface)dreaded;
        var enemy = battle.Enemy(guest, new(0, 30), level: 50);
        float Hit(UnitBattleInterface by)
        {
            var before = enemy.CurrentHealth;
            BattleManager.TakeDamageRaw(10, enemy, source: by);
            return before - enemy.CurrentHealth;
        }
        var usual = Hit(hero);
        if (isGate) enemy.UnitTransform.Position = dreaded.UnitTransform.Position + new Vector2(0, 1);
        Assert.Equal(more, Hit(attacker) / usual, .01);
    }

    /// <summary>A hit for 100 of each kind, and whether the defender can refuse it.</summary>
    public static TheoryData<string, bool, Action<UnitBattleInterface, UnitBattleInterface>> Kinds => new()
    {
        { "effect", true, (by, who) => BattleManager.TakeDamageRawWithEffect(by, who, 100, AttackType.Other, 1, DamageType.Poison) },
        { "weapon", true, (by, who) => BattleManager.TakeDamageByWeapon(by, who, 1000, 100, DamageType.MeleeDamage) },
        { "raw", true, (by, who) => BattleManager.TakeDamageRaw(100, who, source: by) },
        { "kill", false, (_, who) => BattleManager.TakeDamageInstantKill(who, 100) },
        { "pet", true, (by, who) => BattleManager.TakeDamageByPet(by, 100, who, 0, DamageType.MeleeDamage) },
        { "tower", true, (by, who) => BattleManager.TakeDamageByBuilding(by, 100, who) },
        { "perk", true, (by, who) => BattleManager.TakeDamageByPerk(by, who, 100, 1000, 3) },
        { "last perk", false, (by, who) => BattleManager.TakeDamageByPerkHeroDie(by, who, 100, 1000, 3) },
    };

    [Theory, MemberData(nameof(Kinds))]
    public void Only_what_nobody_is_asked_about_cannot_be_refused(string kind, bool canRefuse, Action<UnitBattleInterface, UnitBattleInterface> strike)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var (attacker, defender) = (battle.Place(), battle.Place());
        strike(attacker, defender);
        Assert.True(defender.CurrentHealth == 900, kind);
        defender.Observer.Listen(UnitEventName.PreTakeDamage, hit => hit.isIgnoreAttack = true);
        strike(attacker, defender);
        Assert.True(defender.CurrentHealth == (canRefuse ? 900 : 800), kind);
    }

    [Fact]
    public void Those_who_dodge_or_are_not_in_the_fight_are_not_hit()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        StatLimits.Enabled = false;
        var attacker = battle.Place(stats: [(RPGStatType.MeleeDamage, 100)]);
        var nimble = battle.Place(stats: [(RPGStatType.Dodge, 1)]);
        var gone = battle.Place();
        var dodged = 0;
        nimble.Observer.Listen(UnitEventName.Dodge, () => dodged++);
        BattleManager.RemoveUnitBattle(gone);
        foreach (var target in (BareUnit[])[nimble, gone]) BattleManager.TakeDamage(attacker, target);
        Assert.Equal((1000, 1000, 1), (nimble.CurrentHealth, gone.CurrentHealth, dodged));
    }

    [Fact]
    public void A_blow_at_a_fallen_enemy_does_not_reach_the_next_one_in_his_body()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var attacker = battle.Place(stats: [(RPGStatType.MeleeDamage, 10)]);
        var fallen = battle.Enemy();
        fallen.HealthChange(-99999);
        battle.Run(5);
        var next = battle.Enemy();
        Assert.Same(fallen.Unit, next.Unit);
        BattleManager.TakeDamage(attacker, fallen);
        BattleManager.TakeDamage(fallen, attacker);
        Assert.True(BattleManager.IsDie(fallen) && !BattleManager.IsDie(next));
        Assert.Equal((next.MaxHealth, 1000), (next.CurrentHealth, attacker.CurrentHealth));
    }

    [Fact]
    public void Boundless_damage_kills_or_does_nothing_but_leaves_a_number()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        StatLimits.Enabled = false;
        var (proof, soft) = (battle.Place(stats: [(RPGStatType.MeleeResistance, 1)]), battle.Place());
        foreach (var unit in (BareUnit[])[proof, soft])
        {
            unit.Observer.Listen(UnitEventName.PreTakeDamage, hit => hit.totalPercentDamageStatMod = .25f);
            BattleManager.TakeDamageRaw(float.MaxValue, unit);
        }
        Assert.Equal((1000, 0), (proof.CurrentHealth, soft.CurrentHealth));
    }

    [Fact]
    public void A_bonus_ends_with_its_time_and_its_object_takes_it_back()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var archer = battle.Place(damageType: DamageType.RangedDamage, stats: [(RPGStatType.RangeDamage, 20), (RPGStatType.MoveSpeed, 2)]);
        var (fury, haste) = (new RPGStatModifier(RPGStatModType.BasePercent, .5f), new RPGStatModifier(RPGStatModType.BaseAdd, 1));
        var told = 0;
        archer.Observer.Listen(UnitEventName.UpdateMoveSpeed, () => told++);
        (float, float) Now() => (archer.GetStat(RPGStatType.RangeDamage), archer.GetStat(RPGStatType.MoveSpeed));

        BattleManager.BonusStats(archer.UniqueId, RPGStatType.Attack, fury);
        BattleManager.BonusStats(archer, RPGStatType.MoveSpeed, haste, 5);
        battle.Run(4.9f);
        Assert.Equal((30, 3), Now());
        battle.Run(.2f);
        BattleManager.RemoveStat(archer.UniqueId, RPGStatType.Attack, fury);
        Assert.Equal((20, 2), Now());
        Assert.Equal(2, told);
    }
}
