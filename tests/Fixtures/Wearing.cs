namespace Lanternhold.Tests;

/// <summary>
/// A night in which the hero wears an item, Divine unless the test says otherwise, with foes around him who do nothing by themselves. Nobody falls unless he shall:
/// <code>using var night = Wearing.Item(1000); night.BeHit(200); Assert.True(night.Lost() > 0);</code>
/// In the end all that the perks have begun must be over.
/// </summary>
public sealed class Wearing : IDisposable
{
    const float sturdy = 1e5f;

    readonly Battle battle;

    public HeroDataContainer Hero { get; }

    /// <summary>The first stands before him, the others around that one.</summary>
    public List<EnemyDataContainer> Foes { get; } = [];

    /// <param name="also">Other items, at the same rarity.</param>
    public static Wearing Item(int id, Rarity rarity = Rarity.Divine, int foes = 4, params int[] also) => new([id, .. also], rarity, foes);

    Wearing(int[] items, Rarity rarity, int foes)
    {
        battle = Battle.Start(player: () => { foreach (var item in items) ItemService.Equip(item, rarity); });
        Hero = BattleManager.mainHero!;
        battle.GoNight();
        // out of the castle's reach
        Hero.UnitTransform.Position = new(0, -15);
        Harden(Hero);
        // no luck but that of his perks
        Hero.Stats!.GetStat(RPGStatType.CritChance)!.StatBaseValue = 0;
        for (var i = 0; i < foes; i++) Foe(new(1 + .4f * (i % 3), .4f * (i % 4)));
        battle.Run(.2f);
    }

    /// <summary>One more foe, that far from the hero.</summary>
    public EnemyDataContainer Foe(Vector2 away, int unitId = 11001)
    {
        var foe = battle.Enemy(unitId, Hero.UnitTransform.Position + away);
        foreach (var stat in (RPGStatType[])[RPGStatType.MoveSpeed, RPGStatType.AttackRange, RPGStatType.DetectRange]) foe.Stats!.GetStat(stat)?.StatBaseValue = 0;
        foe.Stats!.UpdateStatModifiers();
        Harden(foe);
        Foes.Add(foe);
        return foe;
    }

    /// <summary>Damage neither kills nor needs to be healed to be counted.</summary>
    static void Harden(UnitBattleInterface unit)
    {
        unit.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = sturdy;
        unit.Stats.UpdateStatModifiers();
        unit.ResetHealth();
    }

    // ---- what happens

    public void Run(float seconds) => battle.Run(seconds);

    /// <summary>His blows land on the first foe, or another one.</summary>
    public void Strike(int times = 1, EnemyDataContainer? foe = null, AttackType kind = AttackType.BasicAttack)
    {
        for (var i = 0; i < times; i++) BattleManager.TakeDamageByWeapon(Hero, foe ?? Foes[0], WeaponServiceInGame.CurrentWeapon!.id, 10, DamageType.MeleeDamage, attackType: kind);
    }

    /// <summary>The first foe hits him.</summary>
    public void BeHit(int times = 1) { for (var i = 0; i < times; i++) BattleManager.TakeDamage(Foes[0], Hero); }

    public void Cast() => Hero.Observer.Emit(UnitEventName.ActiveSkillStart);

    /// <summary>His blow sends a new foe to bed.</summary>
    public void Kill(int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            var foe = Foe(new(1, 1));
            foe.CurrentHealth = .01f;
            Strike(foe: foe);
            Foes.Remove(foe);
        }
    }

    /// <summary>He poisons a foe, so many times.</summary>
    public void Poison(int times = 1, EnemyDataContainer? foe = null)
    {
        var poison = EffectFactory.Get(EffectID.Poison)!.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, .01f, 5, Hero, stackMax: 5);
        for (var i = 0; i < times; i++) EffectInGameService.AddEffect(poison, foe ?? Foes[0]);
    }

    public void EndNight()
    {
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(3);
    }

    /// <summary>A day passes, and he is out there again.</summary>
    public void NextNight()
    {
        EndNight();
        battle.Run(3);
        battle.GoNight();
        battle.Run(.2f);
    }

    // ---- what can be seen of it

    /// <summary>Health that a foe has lost, the first one unless said otherwise.</summary>
    public float Lost(int foe = 0) => sturdy - Foes[foe].CurrentHealth;

    /// <summary>What he loses meanwhile.</summary>
    public float Lost(Action act, int foe = 0)
    {
        var before = Lost(foe);
        act();
        return Lost(foe) - before;
    }

    /// <summary>What the hero gets back meanwhile, who is half well.</summary>
    public float Healed(Action act)
    {
        var healed = 0f;
        Hero.CurrentHealth = Hero.MaxHealth / 2;
        Hero.Observer.Listen(UnitEventName.HealthChangeNonRegen, _ => healed++);
        act();
        return healed;
    }

    /// <summary>The blows of his weapon, one after the other: whom each hits, and how hard.</summary>
    List<float>[] Blows()
    {
        // none of his own comes between
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)!.SetDuration(60), Hero);
        List<float> hits = [];
        Hero.Observer.Listen(UnitEventName.BasicAttackTrigger, hit => hits.Add(hit.finalDamage));
        var blows = new List<float>[80];
        for (var i = 0; i < blows.Length; i++)
        {
            blows[i] = hits = [];
            Hero.Observer.Target = Foes[0];
            WeaponServiceInGame.CurrentWeapon!.Passive();
            battle.Run(.3f);
        }
        return blows;
    }

    /// <summary>How many foes one blow of his weapon reaches, when it reaches most.</summary>
    public int MostAtOnce() => Blows().Max(static hits => hits.Count);

    /// <summary>How many times as hard as his weakest blow his hardest is.</summary>
    public float Loudest() => Blows().SelectMany(static hits => hits).ToArray() is var hits ? hits.Max() / hits.Min() : 0;

    public bool Has(EnumBase.EffectID effect, UnitBattleInterface? whom = null) => EffectInGameService.HasEffect(whom ?? Foes[0], effect);

    static (int, int) Listeners => (EventGamePlayManager.ListenerCount, BattleManager.mainHero!.Observer.ListenerCount);

    public void Dispose()
    {
        try
        {
            EndNight();
            var listeners = Listeners;
            PerkInGamePlayService.InitPerks();
            Assert.Equal(listeners, Listeners);
            PerkInGamePlayService.RemovePerks();
            Assert.Empty(SourceService.GetSourceListWithType(SourceType.Perk));
            Assert.DoesNotContain(Hero.Stats!.Stats.SelectMany(stat => Hero.Stats.GetStatModifiers(stat.StatType)), static bonus => bonus.Source is PerkBase);
        }
        finally { battle.Dispose(); }
    }
}
