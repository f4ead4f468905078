/*
 * Swaps or holds back animations of three troops while a flag or a time says so. Events on the
 * unit's observer set that state, and the overridden animation hooks read it. OnInit clears it and
 * begins the listeners, which are built once and begun again on each later init; RemoveUnit ends
 * them.
 */
namespace Lanternhold;

/// <summary>Prays when its abbey asks for it, and cannot be hurried.</summary>
public sealed class TroopPrayerAnimator : CharacterAnimator
{
    Listeners? own;
    bool _isPraying;

    public bool IsPraying => _isPraying;
    public float GetPrayDuration => attackDuration + 1;

    public override void OnInit()
    {
        base.OnInit();
        _isPraying = false;
        (own ??= new() { { UnitEventName.Set3PrayerAnim, HandleSet3Prayer } }).Begin(unit.Observer);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        own?.End();
        _isPraying = false;
    }

    void HandleSet3Prayer()
    {
        // A second call during a prayer is dropped; otherwise the earlier wait would end first and
        // clear the flag too soon.
        if (_isPraying) return;
        // Runs up to its first await at once, so the flag is already up when the animation starts.
        Pray().Forget($"The prayer of {unit}");
        RunAnimationWithName("Attack");
    }

    async Task Pray()
    {
        _isPraying = true;
        // The flag falls even if the wait is broken off by an exception.
        try { await Wait.Seconds(GetPrayDuration, Clock.Unscaled, WhileActive); }
        finally { _isPraying = false; }
    }

    protected override void IdleAnim() { if (!_isPraying) base.IdleAnim(); }
}

/// <summary>Gallops on while it charges, whatever stands before it.</summary>
public sealed class Troop21013Animator : CharacterAnimator
{
    Listeners? own;
    bool isChargeAttack;

    public override void OnInit()
    {
        base.OnInit();
        isChargeAttack = false;
        (own ??= new()
        {
            { UnitEventName.Troop21013StartChargeAttack, () => isChargeAttack = true }, { UnitEventName.Troop21013StopChargeAttack, () => isChargeAttack = false },
        }).Begin(unit.Observer);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        own?.End();
    }

    protected override void AttackAnim() { if (isChargeAttack) MoveAnim(); else base.AttackAnim(); }
}

/// <summary>Needs a while between two of its bolts, whatever the game speed.</summary>
public sealed class Troop22009Animator : CharacterAnimator
{
    Listeners? own;
    /// <summary>
    /// On the unscaled clock: a blow at 10 with a cooldown of 2 gives 12, and at 12 it may strike
    /// again.
    /// </summary>
    double ready;

    public bool IsCooldown => Time.UnscaledNow < ready;
    public void ResetCooldown() => ready = 0;

    public override void OnInit()
    {
        base.OnInit();
        ResetCooldown();
        (own ??= new() { { UnitEventName.DoAttack, () => ready = Time.UnscaledNow + unit.GetStat(RPGStatType.AttackCooldown) } }).Begin(unit.Observer);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        own?.End();
    }

    protected override void AttackAnim() { if (!IsCooldown) base.AttackAnim(); }
}
