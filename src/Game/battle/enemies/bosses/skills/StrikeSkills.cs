/*
 * Abilities with which a boss hurts whoever is near: marks that burst, bursts where enemies fall,
 * cinders, a breath of frost and a drifting cloud. Most start in OnActive; the passive one waits
 * for EnemyDie instead. They put effects on the field by Lay or PoolService.Spawn, and whoever is
 * touched comes back to a callback that hits him or adds an effect. The letters of config mean
 * something else in each class, so a value can't be carried over from one to another.
 */
namespace Lanternhold;

/// <summary>Marks places around the boss, which burst and burn whoever still stands there.</summary>
public sealed class Ability10001() : BossAbilityBase(BossAbilityType.Erupt)
{
    EffectBase? burning;

    float percentDamage => config.a;
    float damageBurn => config.b;
    float interval => config.c;
    float duration => config.d;
    float radiusAround => config.e;
    float intervalAbility => config.f;
    float durationAbility => config.g;

    /// <summary>
    /// The effect is fetched once and kept, but its numbers are set at each init: the burn counts
    /// with lastAttack as it is now, not as it is when a mark bursts.
    /// </summary>
    protected override void OnInit() =>
        burning = (burning ?? EffectFactory.Get(EffectID.Burning))?.SetValue(damageBurn * lastAttack, duration, this, interval);

    public override bool MeetsSomebody => !IsTrickPlaying && Nearest(radiusAround) != null;

    protected override void OnActive()
    {
        // The division is cut down to whole marks: 5 seconds at one each 2 give 2.5, so 2. An
        // interval of 0 or less marks nothing, and is never divided by.
        if (intervalAbility > 0) Series((int)(durationAbility / intervalAbility), intervalAbility, Mark);
    }

    void Mark()
    {
        // Drawn once and kept for both steps, so that the burst comes just where the mark lay,
        // even if the boss has walked on.
        var place = Place + U.GetRandomInCircle(radiusAround);
        // Goes is asked when the mark is gone, not when it is laid: a cast that has ended by then
        // leaves no burst.
        Lay("_indicator", place, gone: () => { if (Goes) Exploder(place); });
    }

    void Exploder(Vector2 place) => Lay("", place, struck =>
    {
        Hit(struck, percentDamage);
        EffectInGameService.AddEffect(burning, struck);
    });
}

/// <summary>Every enemy that falls smoulders for a moment, then bursts.</summary>
public sealed class Ability10002() : BossAbilityBase(BossAbilityType.Detonate, BossAbilitySkillType.Passive)
{
    float percentDamage => config.a;
    float radius => config.b;

    Listeners? battle;

    /// <summary>
    /// The listeners are made once and begun again at each init; OnRemove has to end them, or
    /// enemies would go on bursting without this ability.
    /// </summary>
    protected override void OnInit() => (battle ??= new() { { EventName.GamePlay.EnemyDie, Execute } }).Begin(EventGamePlayManager);
    protected override void OnRemove() => battle?.End();

    void Execute(EnemyDataContainer fallen) => Lay("", fallen.UnitTransform.Position, struck => Hit(struck, percentDamage), radius);
}

/// <summary>Cinders fall on whoever is nearest; out of each one steps an enemy.</summary>
public sealed class Ability10003() : BossAbilityBase(BossAbilityType.MeteorDemon)
{
    const float Sight = 15, Speed = 30;

    /// <summary>They come from the upper right corner of the field.</summary>
    static readonly Vector2 corner = new(8, 14);

    readonly MoveToPosition attack = new();

    int number => (int)config.a;
    float radius => config.b;
    float percentDamage => config.c;
    int unitId => (int)config.d;

    /// <summary>
    /// Each cinder looks for its own target as it starts, so one cast may strike several places.
    /// </summary>
    protected override void OnActive() => Series(number, 3, Fall);

    void Fall()
    {
        // With nobody within Sight it falls somewhere around the boss. The place is fixed from
        // here on: whoever walks away from it is not followed.
        var place = Nearest(Sight)?.UnitTransform.Position ?? Place + U.GetRandomInCircle(radius);
        if (Lay("", ModeService.CenterPoint + corner) is not { } meteor) return;
        // Laid only once there is a meteor, so no mark stays without one. Both callbacks below end
        // it, whichever way the flight ends.
        var marker = new Use(Lay("_indicator", place)?.Object);
        attack.Execute(meteor.Object, place, Speed, () =>
        {
            PoolService.Despawn(meteor);
            marker.End();
            SpawnExploder(place);
        }, marker.End);
    }

    void SpawnExploder(Vector2 place)
    {
        if (!Goes) return;
        Lay("_exploder", place, struck => Hit(struck, percentDamage));
        // Series serves as a delay here: its only step does nothing, and the enemy, of the boss's
        // own level, is called by what follows the last step.
        Series(1, 1, static () => { }, () => EnemyAbility.Summon(unitId, unit.Level, place));
    }
}

/// <summary>Breathes frost over everybody on the side of the nearest, from one angle to another.</summary>
public sealed class Ability10007() : BossAbilityBase(BossAbilityType.FrozenFlame)
{
    const float Sight = 50, Sweep = 1, read = 1.5f;

    EffectBase? freeze, burn;

    float durationFrozen => config.a;
    float percentDamage => config.b;
    float interval => config.c;
    float durationBurn => config.d;

    public override bool MeetsSomebody => !IsTrickPlaying;

    protected override void OnInit()
    {
        // How long the frost holds is fixed here; the burn is only fetched, as Touch sets its
        // numbers from lastAttack at each touch.
        freeze = (freeze ?? EffectFactory.Get(EffectID.Freeze))?.SetDuration(durationFrozen, this);
        burn ??= EffectFactory.Get(EffectID.Burning);
    }

    protected override void OnActive()
    {
        if (Nearest(Sight) is not { } target) return;
        if (target == BattleManager.mainHero) BossWords.Warn(Texts.Get("battle", "breath"), read);
        var from = unit.View.Place(UnitView.PassivePoint).Position;
        var isLeft = from.X > target.UnitTransform.Position.X;
        // Without two angles in config both are 0, and the breath stays level instead of sweeping.
        var (start, end) = config.undefineParams is [var first, var last, ..] ? (first, last) : (0, 0);
        // Mirrors the sweep for a target on the left, up staying up: -30 to 30 becomes 210 to 150,
        // with its middle at 180 instead of 0.
        if (isLeft) (start, end) = (180 - start, 180 - end);
        // it warns of the whole sweep
        if (PoolService.Spawn<BattleComponent>(prefabKey, from, (start + end) / 2) is not { } breath) return;
        breath.SetDirtyTimer(Sweep);
        // Declared out here because both callbacks share it: the one starts the turning, the other
        // kills it, so that it doesn't go on turning a breath that is already put away.
        Tween sweep = default;
        breath.StartLogic(unit.Unit, OnTriggerAction: Spare(Touch),
            OnStartLogic: () => sweep = Tween.Run(breath, start, end, Sweep, angle => breath.Object.Rotation = angle),
            OnDisableLogic: () => sweep.Kill());
    }

    void Touch(UnitBattleInterface struck)
    {
        // whom he has breathed at last is not to stand frozen beside a sleeper
        if (BattleManager.IsDie(unit)) return;
        EffectInGameService.AddEffect(freeze, struck);
        // Asked after the frost was added: the words come only if it really holds him.
        if (struck == BattleManager.mainHero && EffectInGameService.IsFreeze(struck)) BossWords.Tell(Texts.Get("battle", "frozen", Texts.Get("unit", $"unit_{unit.UnitId}")), BossTrick.lost);
        EffectInGameService.AddEffect(burn?.SetValue(lastAttack * percentDamage, durationBurn, this, interval), struck);
    }
}

/// <summary>A cloud drifts from the boss to the nearest, and strikes whomever it passes over.</summary>
public sealed class Ability10011() : BossAbilityBase(BossAbilityType.LightningCloud)
{
    const float Sight = 50, Speed = 5;

    readonly MoveToTarget _moveToTarget = new();

    float percentDamage => config.a;
    float radius => config.b;

    public override bool MeetsSomebody => !IsTrickPlaying;

    protected override void OnActive()
    {
        // Whether somebody is near is found out only here, since MeetsSomebody looks at the trick
        // alone; with nobody in Sight no cloud is spawned.
        if (Nearest(Sight) is not { } target || PoolService.Spawn<BattleComponent>(prefabKey, Place) is not { } cloud) return;
        // Handed over for both ends of the drift, so the cloud is put away in either case. It
        // follows the target's transform, not the place where he stood at the cast.
        var drifting = new Use(cloud.Object);
        cloud.StartLogic(unit.Unit, OnTriggerAction: Spare(struck => Hit(struck, percentDamage)), radius: radius,
            OnStartLogic: () => _moveToTarget.Execute(cloud.Object, target.UnitTransform, Speed, drifting.End, drifting.End, isRotate: false));
    }
}
