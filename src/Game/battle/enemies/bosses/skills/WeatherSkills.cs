/*
 * Boss abilities that lay objects on the map and act on whoever triggers them, with numbers read
 * from config. Thunder runs by itself: OnInit starts a timer that lays strikes until OnRemove
 * disposes it. The others share BossPoison, whose OnTriggerAction poisons each target; the breaths
 * add aim and size, the mist a fixed place. The swamp works in two steps, as ShowIndicator lays
 * the markers and Execute throws mud at them, so it needs them in that order.
 */
namespace Lanternhold;

// Thunder, breath, mist and swamp.

/// <summary>Lightning strikes around the boss, again and again. It does not ask whose side anybody is on.</summary>
public sealed class Ability10012() : BossAbilityBase(BossAbilityType.ThunderStrike, BossAbilitySkillType.Passive)
{
    ProgressThread? _thread;
    Chill? chill;

    float percentDamage => config.a;
    float reduceMoveSpeed => config.b;
    float reduceAttackSpeed => config.c;
    float duration => config.d;
    float radius => config.e;
    float interval => config.f;

    protected override void OnInit()
    {
        // Made once and kept if OnInit runs again, so it holds the slowing values of the first
        // run, while the interval below is read anew.
        chill ??= new(reduceMoveSpeed, reduceAttackSpeed, this);
        _thread = ThreadService.IntervalInBattle(_thread, interval, "thunder").Subscribe(CreateThunder).AddTo(unit.Unit).Start();
    }

    protected override void OnRemove() => _thread?.Dispose();

    /// <summary>
    /// Damage goes to everyone struck, but the chill only to units of type Enemy.
    /// </summary>
    void CreateThunder() => Lay("", Place + U.GetRandomInCircle(radius), struck =>
    {
        Hit(struck, percentDamage);
        if (struck.Unit.unitType == UnitType.Enemy) chill!.Seize(struck, duration);
    });
}

/// <summary>Poisons whoever comes into it, a little more each time.</summary>
public abstract class BossPoison(BossAbilityType type, string animationName) : BossAbilityLogic(type, animationName)
{
    const int MaxStacks = 999;

    EffectBase? poison;

    protected virtual float damagePercent => config.b;
    /// <summary>
    /// The swamp overrides this and the interval, because there config.c and config.d hold its
    /// slow; damagePercent stays config.b for all.
    /// </summary>
    protected virtual float PoisonTime => config.c;
    protected virtual float interval => config.d;

    protected override void OnInit()
    {
        base.OnInit();
        poison ??= EffectFactory.Get(EffectID.Poison);
    }

    /// <summary>
    /// One effect object is filled anew at each trigger, so the damage follows lastAttack at that
    /// moment.
    /// </summary>
    protected override void OnTriggerAction(UnitBattleInterface target) => EffectInGameService.AddEffect(
        poison?.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, damagePercent * lastAttack, PoisonTime, unit, MaxStacks, 1, interval), target);
}

/// <summary>Breathes at the nearest, or rather at where that one stood when it drew breath.</summary>
public abstract class BossBreath(BossAbilityType type, string animationName, float scale) : BossPoison(type, animationName)
{
    const float Sight = 50;

    protected override void ShowIndicator()
    {
        // The angle is fixed here, before the indicator is shown, and is not updated if the target
        // walks on; with nobody within Sight it is 0.
        Turn = Nearest(Sight) is { } target ? (target.UnitTransform.Position - Mouth.Position).Angle() : 0;
        base.ShowIndicator();
    }

    protected override float ScaleIndicator => scale;
    protected override float ScaleMainVfx => scale;
    protected override Vector2 Target => Mouth.Position;
    protected override float Duration => config.a;
}

public sealed class Ability10013() : BossBreath(BossAbilityType.PoisonBreath, "Attack_1_start", 3);
public sealed class Ability10020() : BossBreath(BossAbilityType.PoisonBreath2, "Attack_8_start", 1);

/// <summary>Fills the middle of the map.</summary>
public sealed class Ability10017() : BossPoison(BossAbilityType.PoisonMist, "Attack_5_start")
{
    protected override float ScaleIndicator => 6;
    protected override float ScaleMainVfx => 6;
    protected override Vector2 Target => ModeService.CenterPoint;
}

/// <summary>Throws mud to marked places around the hero. The puddles make slow and ill.</summary>
public sealed class Ability10016() : BossPoison(BossAbilityType.VenomSwamp, "Attack_4_start")
{
    const float Around = 5, Speed = 10;
    const int Pause = 3;

    readonly List<Use> points = [];
    readonly BezierAttack attack = new();
    EffectBase? slow;
    bool hasTold;

    int number => (int)config.a;
    float slowPercent => config.c;
    float durationSlow => config.d;
    protected override float PoisonTime => config.e;
    protected override float interval => 1;

    protected override void OnInit()
    {
        base.OnInit();
        slow ??= EffectFactory.Get(EffectID.Slow)?.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, slowPercent, durationSlow, this);
    }

    protected override void ShowIndicator()
    {
        points.Clear();
        // A marker that could not be laid is left out, so there may be fewer points than number: 5
        // asked and 1 failed gives 4 throws.
        for (var i = 0; i < number; i++)
            if (Lay("_indicator", HeroPlace + U.GetRandomInCircle(Around)) is { } marker) points.Add(new(marker.Object));
    }

    protected override void Execute()
    {
        // A copy, since ShowIndicator clears points at the next cast and the throws still to come
        // index into this one.
        Use[] marked = [.. points];
        var next = 0;
        Series(marked.Length, Pause, () => Throw(marked[next++]));
    }

    void Throw(Use marker)
    {
        if (Lay("", Mouth.Position) is not { } glob)
        {
            // nothing comes down there
            marker.End();
            return;
        }
        // On arrival the place is read before End switches the glob off, then the puddle is laid
        // there if Goes still holds. The last argument is End alone, which clears up without a
        // puddle.
        attack.Run(marker.Thing, glob.Object, Speed, () =>
        {
            var place = glob.Object.Position;
            End();
            if (Goes) Lay("_poison", place, OnTriggerAction, ScaleMainVfx);
        }, End);

        void End()
        {
            glob.ShowImpact(glob.Object.Position);
            glob.Object.SetActive(false);
            marker.End();
        }
    }

    /// <summary>
    /// Poison reaches every target, the slow spares buildings, and the words come once per ability
    /// object, when the main hero first steps in.
    /// </summary>
    protected override void OnTriggerAction(UnitBattleInterface target)
    {
        base.OnTriggerAction(target);
        if (!target.UnitId.IsBuilding()) EffectInGameService.AddEffect(slow, target);
        if (hasTold || target != BattleManager.mainHero) return;
        hasTold = true;
        BossWords.Tell(Texts.Get("environment", "sour"), BossTrick.lost);
    }
}
