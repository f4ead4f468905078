namespace Lanternhold;

/// <summary>The effects on one unit. They begin, are renewed and end here.</summary>
public sealed class EffectManager
{
    internal const int
        CrowdControl = 1 << (int)EnumBase.EffectID.Stun | 1 << (int)EnumBase.EffectID.Freeze,
        Still = 1 << (int)EnumBase.EffectID.Freeze | 1 << (int)EnumBase.EffectID.TimeStop,
        Held = CrowdControl | Still | 1 << (int)EnumBase.EffectID.Root;

    static readonly EnumBase.EffectGroupID[] groups =
        [EnumBase.EffectGroupID.CrowControl, EnumBase.EffectGroupID.Buff, EnumBase.EffectGroupID.DOT, EnumBase.EffectGroupID.DOTStack];

    // a handful at a time, in the order in which they came
    readonly List<EffectBaseDelivery> effects = [];
    readonly Listeners heard;

    internal EffectManager(UnitBattleInterface unit)
    {
        Unit = unit;
        Count();
        heard = new() { { UnitEventName.RemoveEffect, RemoveEffect } };
        heard.Begin(unit.Observer);
    }

    internal UnitBattleInterface Unit { get; }

    internal EffectBaseDelivery? Find(EffectBase effect)
    {
        foreach (var on in effects) if (on.effect == effect) return on;
        return null;
    }

    /// <summary>The same effect again is renewed if it stacks, else ignored. Different ones of a kind run side by side.</summary>
    internal void AddEffect(EffectBase effect, Action? finishDuration)
    {
        if (Find(effect) is { } known)
        {
            if (effect.isStack) effect.Execute(known, finishDuration);
            return;
        }
        var on = new EffectBaseDelivery(effect, Unit);
        effects.Add(on);
        Count();
        effect.Execute(on, finishDuration);
    }

    internal void RemoveEffect(EffectBase effect)
    {
        var on = Find(effect);
        if (on != null)
        {
            effects.Remove(on);
            Count();
        }
        effect.Remove(Unit, on);
    }

    /// <summary>Group after group, the newest first.</summary>
    internal void RemoveAllEffect(bool stopListening = false)
    {
        if (stopListening) heard.End();
        foreach (var group in groups)
            for (var i = effects.Count - 1; i >= 0; i--)
                if (i < effects.Count && effects[i].effect.groupId == group) RemoveEffect(effects[i].effect);
    }

    void Count()
    {
        // what its last ends set off may have begun with the body's next one
        if (Unit.Unit.Effects is { } now && now != this) return;
        var held = 0;
        foreach (var on in effects) held |= 1 << (int)on.effect.type;
        Unit.Unit.HeldEffects = held;
    }

    internal List<EffectBase>? GetEffects(EnumBase.EffectGroupID group, EnumBase.EffectID id)
    {
        List<EffectBase>? found = null;
        foreach (var on in effects)
            if (on.effect.type == id && on.effect.groupId == group) (found ??= []).Add(on.effect);
        return found;
    }

    internal List<EffectBase> GetAllEffect()
    {
        var all = new List<EffectBase>();
        foreach (var group in groups)
            foreach (var on in effects)
                if (on.effect.groupId == group) all.Add(on.effect);
        return all;
    }
}
