namespace Lanternhold;

/// <summary>The way to all status effects: who puts one on a unit, takes it off or asks for it comes here.</summary>
public static class EffectInGameService
{
    // in the order in which they came
    static readonly List<EffectManager> managers = [];
    static readonly Listeners battle = new()
    {
        { EventName.GamePlay.FinishNight, FinishNight }, { EventName.GamePlay.AddUnit, AddUnitEffectManager }, { EventName.GamePlay.RemoveUnit, RemoveUnitEffectManager },
    };
    static bool isEnding;

    static EffectInGameService() => Host.AtEnd(ResetAll);

    internal sealed class Service() : BattleService(InitEffect, RemoveEffect, Beginning.Map);

    /// <summary>Begins with a battle: from now on units get their effects with their place in it.</summary>
    public static void InitEffect()
    {
        ResetAll();
        battle.Begin(EventGamePlayManager);
    }

    /// <summary>Ends with the battle.</summary>
    public static void RemoveEffect()
    {
        ResetAll();
        battle.End();
    }

    static void FinishNight()
    {
        ResetAll();
        AutoDisable.HideAll();
    }

    /// <summary>Ends every effect of every unit.</summary>
    public static void ResetAll()
    {
        // whatever the ends set off, nothing begins now
        isEnding = true;
        try { while (managers.Count > 0) Drop(managers[0]); }
        finally { isEnding = false; }
    }

    static void AddUnitEffectManager(UnitBattleInterface unit) => Make(unit);
    static void RemoveUnitEffectManager(UnitBattleInterface unit) { if (Of(unit) is { } manager) Drop(manager); }

    static EffectManager? Of(UnitBattleInterface? unit) => unit?.Unit?.Effects is { } manager && manager.Unit == unit ? manager : null;

    static EffectManager Make(UnitBattleInterface unit)
    {
        if (Of(unit) is { } known) return known;
        // a pooled body may still have that of its last unit
        if (unit.Unit.Effects is { } old) Drop(old);
        var manager = unit.Unit.Effects = new EffectManager(unit);
        managers.Add(manager);
        return manager;
    }

    static void Drop(EffectManager manager)
    {
        managers.Remove(manager);
        // what its ends set off belongs to the next one
        manager.Unit.Unit.Effects = null;
        manager.RemoveAllEffect(stopListening: true);
    }

    /// <summary>Puts an effect on a unit; the action is called when its time there is over.</summary>
    public static void AddEffect(EffectBase? effect, UnitBattleInterface? unit, Action? finishDuration = null)
    {
        if (effect == null || unit == null || isEnding) return;
        if (IsImmune(unit, effect.type))
        {
            unit.Observer.Emit(UnitEventName.Immune);
            return;
        }
        EventGamePlayManager.Emit(EventName.GamePlay.Effect.AddEffect, effect);
        Make(unit).AddEffect(effect, finishDuration);
        if (effect.sourceUnit == null) return;
        effect.sourceUnit.Observer.Emit(UnitEventName.OnAddBurnToTarget, unit);
        effect.sourceUnit.Observer.Emit(UnitEventName.OnAddBurn, effect);
    }

    /// <summary>Guild bosses cannot be held, nor can the hero while he is, and just afterwards.</summary>
    static bool IsImmune(UnitBattleInterface unit, EnumBase.EffectID id) => SkillClock.Now < unit.Unit.FreeUntil && id is (EnumBase.EffectID.Freeze or EnumBase.EffectID.Stun) || U.IsGuildBoss(unit.UnitId) && id is
        EnumBase.EffectID.Fear or EnumBase.EffectID.Freeze or EnumBase.EffectID.Root or EnumBase.EffectID.TimeStop or EnumBase.EffectID.Slow or EnumBase.EffectID.Stun;

    /// <summary>Takes an effect off a unit. Its end is told also when the unit did not have it.</summary>
    public static void RemoveEffect(EffectBase? effect, UnitBattleInterface? unit)
    {
        if (effect != null) Of(unit)?.RemoveEffect(effect);
    }

    /// <summary>Nothing holds it any more, or makes it slow.</summary>
    public static void Release(UnitBattleInterface unit)
    {
        if (!IsHeld(unit) && !IsSlow(unit)) return;
        foreach (var effect in GetAllEffect(unit).Where(static effect => effect.type is EnumBase.EffectID.Freeze or EnumBase.EffectID.Stun or EnumBase.EffectID.Root or EnumBase.EffectID.Slow or EnumBase.EffectID.Fear).ToArray())
            RemoveEffect(effect, unit);
    }

    /// <summary>Takes everything off a unit, good and bad, as when the hero dies.</summary>
    public static void RemoveEffectAllDebuffWithNoStopListening(UnitBattleInterface? unit)
    {
        if (Of(unit) is not { } manager) return;
        manager.RemoveAllEffect();
        manager.Unit.Observer.Emit(UnitEventName.ClearAttachVfx);
    }

    /// <summary>Stunned or frozen. Costs a field or two, so it may be asked for everybody in each step.</summary>
    public static bool IsCC(UnitBattleInterface? unit) => Has(unit, EffectManager.CrowdControl);

    /// <summary>Frozen, or out of time: it does not even breathe.</summary>
    public static bool IsStill(UnitBattleInterface? unit) => Has(unit, EffectManager.Still);

    /// <summary>Something keeps it where it is.</summary>
    public static bool IsHeld(UnitBattleInterface? unit) => Has(unit, EffectManager.Held);
    public static bool IsRoot(UnitBattleInterface? unit) => HasEffect(unit, EnumBase.EffectID.Root);
    public static bool IsFreeze(UnitBattleInterface? unit) => HasEffect(unit, EnumBase.EffectID.Freeze);
    public static bool IsSlow(UnitBattleInterface? unit) => HasEffect(unit, EnumBase.EffectID.Slow);
    public static bool IsChanneling(UnitBattleInterface? unit) => HasEffect(unit, EnumBase.EffectID.Channeling);

    public static bool HasEffect(UnitBattleInterface? unit, EnumBase.EffectID id) => Has(unit, 1 << (int)id);

    static bool Has(UnitBattleInterface? unit, int ids) => unit?.Unit is { } body && (body.HeldEffects & ids) != 0 && body.Effects?.Unit == unit;

    public static bool IsHaveEffect(UnitBattleInterface? unit, EnumBase.EffectGroupID group, EnumBase.EffectID id) => GetEffects(unit, group, id) != null;

    /// <summary>The effects of one kind on a unit, the oldest first; null when there is none.</summary>
    public static List<EffectBase>? GetEffects(UnitBattleInterface? unit, EnumBase.EffectGroupID group, EnumBase.EffectID id) =>
        HasEffect(unit, id) ? Of(unit)!.GetEffects(group, id) : null;

    /// <summary>All effects on a unit: those that hold it, buffs, then what hurts.</summary>
    public static List<EffectBase> GetAllEffect(UnitBattleInterface? unit) => Of(unit)?.GetAllEffect() ?? [];
}
