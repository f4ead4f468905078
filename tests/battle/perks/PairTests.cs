using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold.Tests;

/// <summary>What things do together: a fast weapon and "each blow", one that tells and one that should hear.</summary>
public sealed class PairTests
{
    static int[] All(ItemType kind) => [.. ItemService.GetAllId().Where(id => ItemService.ItemTypeEnum(id) == kind)];

    public static TheoryData<int> Weapons()
    {
        Host.Start();
        return [.. All(ItemType.Weapon)];
    }

    /// <summary>A beam burns ten times a second, and seven knives cut still more often: for those who roll or count with each blow he strikes no more often than others.</summary>
    [Theory, MemberData(nameof(Weapons))]
    public void Whatever_the_weapon_he_strikes_about_once_a_second(int weapon)
    {
        using var night = Wearing.Item(weapon, Common, foes: 0);
        night.Foe(new(.85f * night.Hero.GetStat(RPGStatType.AttackRange), 0));
        var (blows, hits) = (0, 0);
        night.Hero.Observer.Listen(UnitEventName.BasicAttackTrigger, _ => blows++);
        night.Hero.Observer.Listen(UnitEventName.AttackTarget, hit => hits += hit.isBlow ? 1 : 0);
        night.Run(10);
        Assert.InRange(blows, 6, 20);
        Assert.Equal(blows, hits);
    }

    /// <summary>The second spoon: it may be ready again long before it is over.</summary>
    [Theory, InlineData(1009), InlineData(1019), InlineData(1028)]
    public void A_skill_that_is_ready_again_at_once_still_goes_on_to_its_end(int weapon)
    {
        float Hurt(float sooner)
        {
            using var night = Wearing.Item(weapon, Common);
            night.Cast();
            night.Hero.Observer.Emit(UnitEventName.ReductionActiveCooldown, sooner);
            night.Run(4);
            return night.Foes.Select((_, i) => night.Lost(i)).Sum();
        }
        var whole = Hurt(0);
        Assert.Equal(whole, Hurt(9999), .05f * whole);
    }

    /// <summary>What a skill leaves behind lasts longer with the patient lens, and so does what it does there.</summary>
    [Fact]
    public void Time_stands_still_as_long_as_the_place_for_it_is_there()
    {
        static float Seconds(params int[] also)
        {
            using var night = Wearing.Item(1030, also: also);
            night.Cast();
            night.Run(.5f);
            var seconds = 0f;
            for (; night.Has(EnumBase.EffectID.TimeStop); seconds += .1f) night.Run(.1f);
            return seconds;
        }
        Assert.Equal((2.3f, 3.05f), (Seconds(), Seconds(2030)), static (a, b) => MathF.Abs(a.Item1 - b.Item1) < .15f && MathF.Abs(a.Item2 - b.Item2) < .15f);
    }

    /// <summary>Each with each, two more with them, for a moment of a fight: nothing fails, and nothing stays behind.</summary>
    [Fact]
    public void Every_pair_can_be_worn()
    {
        using var battle = Battle.Start();
        var kinds = ItemService.Places.Select(All).ToArray();
        var size = Enumerable.Range(kinds.Max(static kind => kind.Length), 100).First(static n => Enumerable.Range(2, n - 2).All(by => n % by != 0));
        var hero = BattleManager.mainHero!;

        // as the size is a prime, each two of these meet
        int[] Wear(int i, int j)
        {
            int[] worn = [.. kinds.Zip([i, j, i + j, i + 2 * j], (kind, at) => kind[at % size % kind.Length])];
            foreach (var id in worn) ItemService.Equip(Player.Get<PlayerItem>().dataList.Find(item => item.id == id) ?? Player.Get<PlayerItem>().AddNewItem(id, Divine));
            WeaponServiceInGame.InitWeapon();
            PerkInGamePlayService.InitPerks();
            return worn;
        }

        (int, int) Listeners()
        {
            Wear(0, 0);
            return (hero.Observer.ListenerCount, EventGamePlayManager.ListenerCount);
        }

        // the first night brings parts of the window
        battle.WinNight();
        var before = Listeners();
        battle.GoNight();
        for (var i = 0; i < size; i++)
            for (var j = 0; j < size; j++)
            {
                var worn = Wear(i, j);
                while (BattleManager.enemyList.Count < 3) battle.Enemy(at: hero.UnitTransform.Position + new Vector2(1, BattleManager.enemyList.Count));
                hero.ResetHealth();
                hero.Observer.Emit(UnitEventName.ActiveSkillStart);
                var foe = BattleManager.enemyList[0];
                BattleManager.TakeDamage(foe, hero);
                BattleManager.TakeDamageByWeapon(hero, foe, worn[0], 1e6f, DamageType.MeleeDamage);
                battle.Run(.05f);
                Assert.True(battle.TakeErrors() is [] && float.IsFinite(hero.GetStat(RPGStatType.Attack)) && float.IsFinite(hero.CurrentHealth), string.Join(' ', worn));
            }
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(5);
        Assert.Equal((false, before), (BattleManager.IsNight, Listeners()));
    }

    /// <summary>Damage of his weapon in twenty seconds, at the edge of his reach.</summary>
    static float Damage(int weapon, int artifact, Rarity rarity)
    {
        using var night = Wearing.Item(weapon, Common, foes: 0);
        if (artifact != 0) ItemService.Equip(artifact, rarity);
        PerkInGamePlayService.InitPerks();
        night.Foe(new(.9f * night.Hero.GetStat(RPGStatType.AttackRange), 0));
        night.Run(.5f);
        return night.Lost(() => night.Run(20));
    }

    /// <summary>Things, cards and favors that let him strike faster are worth something to everybody.</summary>
    [Theory, MemberData(nameof(Weapons))]
    public void Whatever_the_weapon_who_strikes_faster_hurts_more(int weapon)
    {
        float Damage(float faster)
        {
            using var night = Wearing.Item(weapon, Common, foes: 0);
            LastingBonuses.Add(night, night.Hero, RPGStatType.AttackSpeed, new(RPGStatModType.BasePercent, faster));
            night.Foe(new(.7f * night.Hero.GetStat(RPGStatType.AttackRange), 0));
            return night.Lost(() => night.Run(20));
        }
        Assert.InRange(Damage(.5f) / Damage(0), 1.25f, 1.75f);
    }

    /// <summary>The lens strikes ten times a second: what is added to each hit must not count ten times for it.</summary>
    [Theory]
    [InlineData(2003, Unique)]
    [InlineData(2018, Rare)]
    public void Distance_helps_the_lens_no_more_than_a_bow(int artifact, Rarity rarity)
    {
        float Times(int weapon) => Damage(weapon, artifact, rarity) / Damage(weapon, 0, Common);
        Assert.InRange(Times(1009), 1, 1.3f * Times(1001));
    }

    [Theory]
    [InlineData(1000)]
    [InlineData(1009)]
    public void Whoever_is_sent_to_bed_feeds_him_whatever_the_weapon(int weapon)
    {
        using var night = Wearing.Item(2010, Unique, foes: 0, also: weapon);
        for (var i = 0; i < 40; i++)
        {
            var foe = night.Foe(new(1, 0));
            foe.CurrentHealth = .01f;
            for (var t = 0; t < 50 && !BattleManager.IsDie(foe); t++) night.Run(.1f);
            night.Foes.Remove(foe);
        }
        // a chance of a half, 6 % each
        Assert.InRange(night.Hero.Stats!.GetStatModifiers(RPGStatType.Health).Where(static bonus => bonus.Source is PerkBase).Sum(static bonus => bonus.Value) / .06f, 10, 30);
    }

    /// <summary>Friends who rest in the soup or in the shade are safe there.</summary>
    [Theory]
    [InlineData(1004)]
    [InlineData(1021)]
    public void Only_enemies_take_more_damage_in_his_skill(int weapon)
    {
        using var night = Wearing.Item(2030, Rare, also: weapon);
        var friend = BattleManager.SpawnAlly(21001, 1, night.Hero.UnitTransform.Position + new Vector2(.2f, 0))!;
        friend.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 1e5f;
        friend.Stats.GetStat(RPGStatType.MoveSpeed)!.StatBaseValue = 0;
        friend.Stats.UpdateStatModifiers();
        friend.ResetHealth();
        night.Cast();
        night.Run(.6f);
        var before = friend.CurrentHealth;
        BattleManager.TakeDamageRaw(1000, friend);
        Assert.Equal(1000, before - friend.CurrentHealth, 1f);
    }

    [Theory]
    [InlineData(1004, "41004_active")]
    [InlineData(1008, "41008_active_poison")]
    [InlineData(1011, "41011_active_crack")]
    [InlineData(1021, "41021_active")]
    [InlineData(1030, "41030_active")]
    public void What_his_skill_leaves_lasts_longer(int weapon, string name)
    {
        float Seconds(Rarity rarity)
        {
            using var night = Wearing.Item(2030, rarity, also: weapon);
            night.Cast();
            var last = 0;
            for (var t = 1; t < 300; t++)
            {
                night.Run(.05f);
                if (Scenes.FindAll<BattleComponent>().Any(one => one.Object.Name.Contains(name))) last = t;
            }
            return last * .05f;
        }
        Assert.True(Seconds(Divine) > 1.1f * Seconds(Unique));
    }

    /// <summary>With the toad staff two poisons meet on one enemy. He is poisoned as long as one of them is there.</summary>
    [Fact]
    public void Whoever_is_still_poisoned_takes_more_damage()
    {
        using var night = Wearing.Item(1008, Rare);
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)!.SetDuration(60), night.Hero);
        foreach (var seconds in (float[])[9, 1])
            EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Poison)!.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, .01f, seconds, night.Hero, stackMax: 5), night.Foes[0]);
        var both = night.Lost(() => night.Strike(kind: AttackType.Other));
        night.Run(2);
        Assert.True(night.Has(EffectID.Poison));
        Assert.Equal(both, night.Lost(() => night.Strike(kind: AttackType.Other)), .01f);
    }

    /// <summary>What the Divine friend tells, here with a chance of 1: the lashes and the sweep of the hook frighten.</summary>
    [Fact]
    public void The_hook_frightens_when_its_wielder_wears_the_friend_from_the_deep()
    {
        using var night = Wearing.Item(1022, Divine);
        night.Hero.Observer.SetPerkDataDeliveryData(UnitEventName.Perk4022Divine, new(2, 1, .15f, 0, 0, prefabKey: ""));
        var (frights, hits) = (0, 0);
        EventGamePlayManager.Listen(EventName.GamePlay.Effect.UnitFear, _ => frights++);
        night.Hero.Observer.Listen(UnitEventName.AttackTarget, _ => hits++);
        WeaponServiceInGame.CurrentWeapon!.Active();
        night.Run(5);
        Assert.True(frights > 0, $"{hits} hits of the hook, nobody afraid");
    }

    /// <summary>So much more of his attack, also with its sweep.</summary>
    [Fact]
    public void The_crab_makes_the_sweep_of_the_hook_harder()
    {
        float Sweep(params int[] also)
        {
            using var night = Wearing.Item(1022, Unique, also: also);
            var (hardest, attack) = (0f, night.Hero.GetStat(RPGStatType.Attack));
            night.Hero.Observer.Listen(UnitEventName.BasicAttackTrigger, hit => hardest = MathF.Max(hardest, hit.finalDamage / night.Hero.GetStat(RPGStatType.Attack)));
            night.Run(6);
            return hardest;
        }
        Assert.Equal(Sweep() + .05f, Sweep(3022), .005f);
    }

    /// <summary>Arrows, rings, a tentacle, a wall that falls, shade in which nobody is struck.</summary>
    [Theory, InlineData(1001), InlineData(1002), InlineData(1013), InlineData(1021), InlineData(1022), InlineData(1024)]
    public void Whoever_is_caught_in_his_skill_burns_whatever_it_is(int weapon)
    {
        using var night = Wearing.Item(2030, Unique, also: weapon);
        night.Cast();
        night.Run(2.5f);
        Assert.Contains(night.Foes, foe => night.Has(EffectID.Burning, foe));
    }
}
