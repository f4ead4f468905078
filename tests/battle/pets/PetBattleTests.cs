namespace Lanternhold.Tests;

public class PetBattleTests
{
    static HeroDataContainer Hero => BattleManager.mainHero!;

    /// <summary>With somebody beside the hero, at a level where his skill is not at its best.</summary>
    static Battle Start(params int[] pets) => Battle.Start(player: () =>
    {
        var places = Player.Change<PlayerPet>();
        places.AddSlot(pets.Length - 1);
        foreach (var id in pets)
        {
            PetService.AddPet(id, Rarity.Rare);
            places.EquipPet(PetService.GetPetData(id)!, places.FreeSlot);
        }
    });

    static PetDataContainer Pet(int place = 0) => PetGameplayService.HeroPetGameplayController!.Pets[place];
    static float Away(int place = 0) => Vector2.Distance(Pet(place).UnitTransform.Position, Hero.UnitTransform.Position);

    [Fact]
    public void They_follow_the_hero_fight_around_him_and_come_back()
    {
        using var battle = Start(60000, 60009, 60001);
        battle.Run(2);
        Assert.All([0, 1, 2], place => Assert.InRange(Away(place), .5f, 2));
        Hero.UnitTransform.Position += new Vector2(-4, -5);
        battle.Run(4);
        Assert.All([0, 1, 2], place => Assert.InRange(Away(place), .5f, 2));

        battle.GoNight();
        var enemy = battle.Enemy(11001, Hero.UnitTransform.Position + new Vector2(6, 0), level: 30);
        battle.Run(3);
        Assert.True(enemy.CurrentHealth < enemy.MaxHealth);
        // he has never left the hero
        Assert.InRange(Away(1), 0, 2.1f);
        // nobody runs after somebody who has gone far away, and nobody hits them
        Hero.UnitTransform.Position += new Vector2(0, 14);
        battle.Run(6);
        Assert.All([0, 1, 2], place => Assert.InRange(Away(place), 0, 10));
        Assert.All([0, 1, 2], place => Assert.Equal(1, Pet(place).CurrentHealth));
    }

    [Fact]
    public void Following_costs_no_memory()
    {
        using var battle = Start(60000, 60009, 60001);
        // what the plots say to a hero who comes and goes
        const int ride = 4000;
        Assert.InRange(Allocation.Of(() =>
        {
            foreach (var way in (ReadOnlySpan<float>)[3, -3])
            {
                Hero.UnitTransform.Position += new Vector2(way, 0);
                battle.Run(1);
            }
        }, ride), 0, ride);
    }

    [Fact]
    public void They_rest_while_the_hero_lies_on_the_ground()
    {
        using var battle = Start(60000);
        battle.GoNight();
        Bring(battle);
        battle.Run(2.5f);
        Hero.CurrentHealth = 1;
        Hero.HealthChange(-1);
        var done = Dealt(60000);
        battle.Run(2);
        Assert.True(done > 0 && BattleManager.IsDie(Hero));
        Assert.Equal((done, false), (Dealt(60000), Pet().Ability.IsBusy));
    }

    // ---- what they do

    static float Dealt(int pet) => StatisticInGameService.GetDealDamageStatisticList().Find(line => line.keyDes == $"pet_name_{pet}")?.dealDamage ?? 0;

    /// <summary>Some of the Gloam before the hero, one of them in the air, and a troop at his side. All of them last long.</summary>
    static List<EnemyDataContainer> Bring(Battle battle)
    {
        LastingBonuses.Add(battle, static _ => true, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        BattleManager.SpawnAlly(21001, 1, Hero.UnitTransform.Position + new Vector2(.8f, .3f))!.ResetHealth();
        Hero.ResetHealth();
        return [.. new[] { 11001, 13001, 11001, 11001, 11001 }.Select((id, place) => battle.Enemy(id, Hero.UnitTransform.Position + new Vector2(.8f * place - 1.6f, -1.5f), level: 30))];
    }

    static UnitBattleInterface Troop => BattleManager.allyList[0];

    static float Strikes(UnitBattleInterface unit) => unit is HeroDataContainer ? unit.GetStat(RPGStatType.Attack) : unit.GetStat(RPGStatType.MeleeDamage) + unit.GetStat(RPGStatType.RangeDamage);

    /// <summary>What a blow of 100 takes of somebody.</summary>
    static float Takes(UnitBattleInterface unit)
    {
        var before = unit.CurrentHealth;
        BattleManager.TakeDamageRaw(100, unit);
        return before - unit.CurrentHealth;
    }

    static bool Has(UnitBattleInterface unit, EnumBase.EffectID effect) => EffectInGameService.HasEffect(unit, effect);

    public static TheoryData<int> All { get { Host.Start(); return [.. PetService.GetAllId()]; } }

    /// <summary>What the text of his skill promises, to be seen at some moment of a night. He was given a blow of one time his attack before.</summary>
    [Theory]
    [MemberData(nameof(All))]
    public void Each_does_what_his_text_says(int id)
    {
        using var battle = Start(id);
        var armour = Hero.GetStat(RPGStatType.MeleeResistance);
        battle.GoNight();
        var gloam = Bring(battle);
        var (walker, flier) = (gloam[0], gloam[1]);
        battle.Run(.1f);
        var (hero, troop, blow) = (Strikes(Hero), Strikes(Troop), gloam.ConvertAll(Strikes));
        var (quick, luck, tough, part) = (Hero.GetStat(RPGStatType.AttackSpeed), Hero.GetStat(RPGStatType.CritChance), Hero.MaxHealth, hero * Pet().GetStat(RPGStatType.Attack));
        bool IsSofter(float by) => gloam.Exists(one => one != flier && MathF.Abs(Strikes(one) / blow[gloam.IndexOf(one)] - 1 + by) < .001f);
        Func<bool> promise = id switch
        {
            60000 => () => IsSofter(.15f),
            60001 => () => Dealt(id) > part * (1 + 2 * 2.4f),
            60002 => () => Dealt(id) >= part * (1 + 3 * 1.5f) - .01f,
            60003 => () => gloam.Exists(one => Takes(one) > 111),
            60004 => () => Strikes(Hero) > 1.09f * hero && Hero.GetStat(RPGStatType.AttackSpeed) > 1.09f * quick && Strikes(Troop) > 1.09f * troop,
            60005 or 60019 => () => Dealt(id) > part * 2.4f && gloam.Exists(one => Has(one, EnumBase.EffectID.Stun)),
            60006 => () => Strikes(Hero) > 1.14f * hero,
            60007 => () => gloam.Exists(one => Has(one, EnumBase.EffectID.Slow)),
            60008 => () => Has(flier, EnumBase.EffectID.Slow) && Strikes(flier) < .81f * blow[1] && !Has(walker, EnumBase.EffectID.Slow),
            60009 => () => Hero.GetStat(RPGStatType.MeleeResistance) > armour + .09f && Troop.GetStat(RPGStatType.RangeResistance) > .09f,
            60010 => () => gloam.Exists(one => Has(one, EnumBase.EffectID.Freeze)),
            60011 => () => Hero.GetStat(RPGStatType.CritChance) > luck + .07f && Troop.GetStat(RPGStatType.CritDamage) > .29f,
            60012 or 60025 => () => Has(Hero, EnumBase.EffectID.Shield) && Has(Troop, EnumBase.EffectID.Shield),
            60013 or 60022 => () => Strikes(Hero) > 1.11f * hero && IsSofter(.12f),
            60014 => () => Dealt(id) > part * (1 + 4 * 1.2f) - .01f,
            60015 => () => gloam.Exists(one => Has(one, EnumBase.EffectID.Poison)),
            60016 => () => gloam.Count(one => Vector2.Distance(one.UnitTransform.Position, gloam[2].UnitTransform.Position) < .5f) >= 4,
            60017 => () => PetGameplayService.HeroPetGameplayController!.Pets.Count == 3,
            60018 => () => gloam.Exists(one => Takes(one) > 107),
            60020 => () => Dealt(id) > part * 3.5f * 3,
            60021 => () => Strikes(Hero) > 1.09f * hero && Hero.MaxHealth > tough && Strikes(Troop) > 1.09f * troop,
            60023 => () => Dealt(id) > part * 2.4f * 3,
            60024 => () => Dealt(id) > part * .6f * 12 && gloam.Exists(one => Has(one, EnumBase.EffectID.Slow)),
            60026 => () => Strikes(Hero) > 1.17f * hero && Hero.GetStat(RPGStatType.MeleeResistance) > armour + .09f,
            _ => () => false,
        };
        var seconds = 0f;
        for (; !promise() && seconds < 9; seconds += .02f)
        {
            // he would be at the castle before they look up
            flier.UnitTransform.Position = Hero.UnitTransform.Position - new Vector2(0, 1);
            battle.Run(.02f);
        }
        Assert.True(seconds < 9, Texts.Get("pet", $"pet_skill_des_{id}"));
    }

    /// <summary>Habits of his pets make the hero stronger, or his blows harder, but only by night.</summary>
    [Theory]
    [InlineData(1, 11001, AttackType.BasicAttack, 1.1f, 1)]
    [InlineData(8, 11001, AttackType.BasicAttack, 1, 1.1f)]
    [InlineData(7, 11001, AttackType.BasicAttack, 1, 1)]
    [InlineData(7, 100002, AttackType.BasicAttack, 1, 1.1f)]
    [InlineData(9, 11001, AttackType.BasicAttack, 1, 1)]
    [InlineData(9, 11001, AttackType.Active, 1, 1.1f)]
    public void A_habit_helps_by_night(int habit, int against, AttackType with, float stronger, float harder)
    {
        using var battle = Battle.Start(player: () =>
        {
            PetService.AddPet(60001, Rarity.Rare);
            Player.Change<PlayerPet>().EquipPet(PetService.GetPetData(60001)!, 0);
            // those that he came with are others
            PetService.GetPetData(60001)!.passive.Clear();
            PetService.AddPassive(60001, 0, new() { passiveId = habit, rarity = Rarity.Rare, value = [.1f] });
        });
        var plain = Strikes(Hero);
        (float, float) Now()
        {
            var hit = new TakeDamageByWeaponDelivery { attacker = Hero, defender = battle.Place(unitId: against), attackType = with };
            Hero.Observer.Emit(UnitEventName.PreAttack, hit);
            return (MathF.Round(Strikes(Hero) / plain, 3), 1 + hit.totalPercentDamageStatMod);
        }
        for (var night = 0; night < 2; night++)
        {
            Assert.Equal((1, 1), Now());
            battle.GoNight();
            Assert.Equal((stronger, harder), Now());
            battle.Enemy();
            BattleManager.IsSpawnEnemySuccess = true;
            battle.KillAllEnemies();
            battle.Run(5);
        }
        Assert.Equal("Quillow", Assert.Single(SourceService.GetSourceListWithType(SourceType.PetPassiveBonus)).GetLocalizeName());
    }

    [Fact]
    public void All_together_leave_nothing_behind()
    {
        using var battle = Start([.. PetService.GetAllId()]);
        battle.Run(1);
        (float, float, int) Now() => (Strikes(Hero), Hero.MaxHealth, PetGameplayService.HeroPetGameplayController!.Pets.Count);
        var before = Now();
        for (var night = 0; night < 2; night++)
        {
            battle.GoNight();
            for (var i = 0; i < 12; i++) battle.Enemy(i % 4 == 3 ? 13001 : 11001, Hero.UnitTransform.Position + new Vector2(i - 6, -3), level: 20);
            battle.Run(7);
            BattleManager.IsSpawnEnemySuccess = true;
            battle.KillAllEnemies();
            battle.Run(8);
            Assert.Equal((before, 0), (Now(), Scenes.FindAll<AutoDisable>().Count(thing => thing.IsActive)));
        }
    }

    /// <summary>"All night": also for a hero who has fallen and is back beside him.</summary>
    [Theory]
    [InlineData(60009)]
    [InlineData(60026)]
    public void Shelter_lasts_all_night(int id)
    {
        using var battle = Start(id);
        battle.GoNight();
        battle.Run(1);
        var armour = Hero.GetStat(RPGStatType.MeleeResistance);
        Assert.True(armour > 0);
        Hero.HealthChange(-float.MaxValue);
        battle.Run(Hero.GetStat(RPGStatType.RespawnCooldown) + 2);
        Assert.Equal((false, armour), (BattleManager.IsDie(Hero), Hero.GetStat(RPGStatType.MeleeResistance)));
    }

    /// <summary>Also whom a helper only calls.</summary>
    [Fact]
    public void Whoever_does_damage_has_a_name_in_the_list_of_damage()
    {
        using var battle = Start(60017);
        LastingBonuses.Add(battle, static unit => unit is EnemyDataContainer, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        battle.GoNight();
        for (var i = 0; i < 4; i++) battle.Enemy(11001, Hero.UnitTransform.Position + new Vector2(i - 2, -1.5f));
        battle.Run(12);
        Assert.All(StatisticInGameService.GetDealDamageStatisticList(), line => Assert.NotNull(Texts.Find(line.categoryDes, line.keyDes)));
    }

    /// <summary>In some fights it is all that counts.</summary>
    [Theory]
    [InlineData(60011)]
    [InlineData(60016)]
    public void A_blow_for_many_hurts_a_boss_too(int id)
    {
        using var battle = Start(id);
        battle.GoNight();
        BattleManager.mainBuilding!.Unit.Object.SetActive(false);
        Hero.UnitTransform.Position = new(0, -12);
        var boss = battle.Enemy(100007, Hero.UnitTransform.Position + new Vector2(2, 0), level: 30);
        var hurt = 0;
        boss.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => { if (hit.GetAttacker() is PetDataContainer) hurt++; });
        battle.Run(6);
        Assert.True(hurt > 0);
    }
}
