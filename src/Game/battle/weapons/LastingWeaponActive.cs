namespace Lanternhold;

/// <summary>A skill that lasts, in a light that goes with its wielder.</summary>
public abstract class LastingWeaponActive : ActiveWeaponBase
{
    Use battleComponent;

    /// <summary>Seconds.</summary>
    protected abstract float duration { get; }

    /// <summary>The template of its light.</summary>
    protected virtual string Light => objectPath;

    protected override void OnActive()
    {
        Last(duration);
        battleComponent.End();
        if (PoolService.Spawn<AutoDisable>(Light, unit.UnitTransform.Position, parent: unit.UnitTransform) is not { } light) return;
        battleComponent = new(light.Object);
        Shine(light);
    }

    /// <summary>The light is there.</summary>
    protected virtual void Shine(AutoDisable light) { }

    /// <summary>A bonus for its wielder while it lasts.</summary>
    // one of its own for each cast: the end of one that a short day cut off must not take this one away
    protected void Give(RPGStatType stat, RPGStatModType kind, float value) => BattleManager.BonusStats(unit, stat, U.GetRpgStatModifier(kind, value, this), duration);

    protected override void OnFinishDuration() => battleComponent.End();
    protected override void OnDie() => battleComponent.End();
}
