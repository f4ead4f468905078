namespace Lanternhold;

/// <summary>What an enemy does at the moment of its blow. The numbers of a trick are fields of its class, and stand in the unit's template.</summary>
public class EnemyAbility : FighterAbility
{
    /// <summary>Whom it brings, leads or leaves behind.</summary>
    [Field(Names = typeof(Unit))] public int friend;

    EffectBase? channeling;

    protected EnemyDataContainer enemy => (EnemyDataContainer)unit;

    /// <summary>Bursts where it stands: everybody near is hurt by so much.</summary>
    protected void Explode(float damage, float radius = 0, Template? blast = null)
    {
        var by = unit;
        PoolService.Spawn<BattleComponent>(blast ?? effectTemplate, Object.Position).StartLogic(null, OnTriggerAction: near => BattleManager.TakeDamageRaw(damage, near, attackUnitBattleInterface: by), radius: radius);
    }

    /// <summary>Shows its trick, and neither walks nor strikes meanwhile.</summary>
    protected void Cast(float seconds)
    {
        unit.Observer.Emit(UnitEventName.Skill);
        Channel(seconds);
    }

    protected void Channel(float seconds)
    {
        channeling ??= EffectFactory.Get(EffectID.Channeling);
        EffectInGameService.AddEffect(channeling?.SetDuration(seconds, this), unit);
    }

    /// <summary>Falls by its own doing.</summary>
    protected void FallDown() => unit.HealthChange(float.MinValue);

    // ---- heavy blows

    const string blow = "GamePlay/VFX/VFX_enemy/heavy_blow";

    /// <summary>Where the hero will be struck.</summary>
    Use coming;

    /// <summary>What takes more of the hero's health is no scratch.</summary>
    public const float Scratch = .06f;

    /// <summary>Which part of it his blow would take from him; 0 for all others.</summary>
    protected float Weight(UnitBattleInterface? whom) =>
        whom == null || whom != BattleManager.mainHero ? 0 : unit.GetStat(unit.DamageType == DamageType.MeleeDamage ? RPGStatType.MeleeDamage : RPGStatType.RangeDamage) / whom.MaxHealth;

    /// <summary>What is no scratch is seen on the ground as soon as the arm is raised, and meets the hero only there. While a boss sends him somewhere, nothing else is to fall.</summary>
    protected void Announce()
    {
        if (Weight(Target) > Scratch && !BossTrick.OwnsGround) Mark(unit, Target!);
    }

    /// <summary>Apart from who asks for it: what a lambda keeps is made as its method begins, and most blows need none.</summary>
    void Mark(UnitBattleInterface by, UnitBattleInterface hero)
    {
        if (PoolService.Spawn<BattleComponent>(blow, hero.UnitTransform.Position) is not { } mark) return;
        coming = new(mark.Object);
        mark.StartLogic(by.Unit, OnTriggerAction: near => { if (near == hero) BattleManager.TakeDamage(by, near); });
    }

    protected override void Strike(UnitBattleInterface? target, Template? effect = null, float rate = 1)
    {
        var weight = Weight(target);
        if (weight <= Scratch) base.Strike(target, effect, rate);
        else if (!coming.Lasts) base.Strike(target, effect, Scratch / weight);
    }

    // ---- friends

    /// <summary>Brings another enemy, of its own level.</summary>
    protected void Summon(int id, Vector2 place) => Summon(id, unit.Level, place, enemy);

    /// <summary>The same for those who come when it is gone already. Nobody comes to a night that is over, or won.</summary>
    /// <param name="by">Whose road and name it has.</param>
    protected internal static EnemyDataContainer? Summon(int id, int level, Vector2 place, EnemyDataContainer? by = null)
    {
        if (!BattleManager.IsNight || BattleManager.IsWinWave || CharacterService.SpawnEnemy(id, level) is not { } summoned) return null;
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, summoned);
        summoned.UnitTransform.Position = id.Is(UnitTag.Fly) ? place : OnTheWay(place);
        // nobody knows who has called him, but some who came with that one are near
        summoned.CameFrom = (by ?? BattleManager.enemyList.Where(one => one != summoned).MinBy(one => Vector2.Distance(one.UnitTransform.Position, place)))?.CameFrom;
        summoned.CameAs = by?.CameAs ?? id;
        (summoned.view as EnemyView)?.Appear();
        return summoned;
    }

    /// <summary>Who came up in the middle of a wood would stand there all night: he comes beside it, where it is nearer to the keep.</summary>
    static Vector2 OnTheWay(Vector2 place)
    {
        const float step = .5f;
        var keep = BattleManager.mainBuilding?.UnitTransform.Position ?? ModeService.CenterPoint;
        while (Vector2.Distance(place, keep) > step && PathGrid.Current?.IsEnclosed(place) == true) place += (keep - place).Direction() * step;
        return place;
    }

    /// <summary>Somebody stands there when the smoke clears; the wave waits for him.</summary>
    protected void SummonFromSmoke(Template? smoke, int id, Vector2 place)
    {
        if (PoolService.Spawn<AutoDisable>(smoke, place) is not { } cloud) return;
        var (coming, by) = (CharacterService.Expect(), enemy);
        cloud.onDisable = () =>
        {
            using var come = coming;
            if (!BattleManager.IsNight) return;
            Summon(id, by.Level, place, by);
        };
    }
}

/// <summary>Strikes whom it stands before.</summary>
public class EnemyMeleeAbility : EnemyAbility
{
    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.StartAttack, Announce);
    }

    protected override void OnAttack() => Strike(Target);
}

/// <summary>Shoots.</summary>
public class EnemyRangeAbility : EnemyAbility
{
    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.TimeStop, PauseShots);
        own.Add(UnitEventName.RemoveTimeStop, ResumeShots);
    }

    protected override void OnAttack() => Shoot(Target);

    /// <summary>Those who shoot from afar are many: so much of the hero's health is no scratch any more.</summary>
    const float sting = .04f;

    protected override void Shoot(UnitBattleInterface? target, Template? shot = null, Action? landed = null)
    {
        var weight = Weight(target);
        if (weight <= sting) base.Shoot(target, shot, landed);
        else if (BossTrick.OwnsGround) Sting(unit, target, shot, sting / weight);
        else if (PoolService.Spawn<AutoDisable>(shot ?? effectTemplate, Hand.Position) is { } flies)
        {
            SoundManager.Play(shotSound);
            Volley.Send(unit, target!, flies);
        }
    }

    void Sting(UnitBattleInterface by, UnitBattleInterface? target, Template? shot, float rate) => Send(target, shot, _ => BattleManager.TakeDamage(by, target, rate));
}

/// <summary>Carries something that bursts: when it strikes, which is its end, or when it has fallen.</summary>
public class EnemyExploderAbility : EnemyAbility
{
    protected bool isAttack { get; private set; }

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.DieEnd, OnDie);
    }

    public override void OnInit()
    {
        base.OnInit();
        isAttack = false;
    }

    protected virtual void OnDie() { if (!isAttack && !enemy.IsLulled) Explode(unit.GetStat(RPGStatType.MeleeDamage)); }

    protected override void OnAttack()
    {
        isAttack = true;
        Explode(unit.GetStat(RPGStatType.MeleeDamage));
        FallDown();
    }
}
