namespace Lanternhold;

/// <summary>Effects that change a unit's numbers, or how hits reach it.</summary>
public abstract class EffectBuff(EnumBase.EffectID id) : EffectBase(id, EnumBase.EffectGroupID.Buff);

/// <summary>Takes damage in the unit's place, as much as its value. Of several the oldest goes first.</summary>
public sealed class EffectShield() : EffectBuff(EnumBase.EffectID.Shield)
{
    protected override void OnExecute(EffectBaseDelivery on)
    {
        Show(on, UnitView.EffectBody);
        on.value = on.valueBegin = config.value;
        ListenTo(on, UnitEventName.OnTakeDamage);
    }

    protected override void OnTrigger(EffectBaseDelivery on, TakeDamageBaseDelivery hit)
    {
        var taken = MathF.Min(on.value, hit.finalDamage);
        on.value -= taken;
        hit.finalDamage -= taken;
        if (hit.finalDamage <= 0) hit.isHideTextDamage = true;
        if (on.value <= 0)
        {
            EffectInGameService.RemoveEffect(this, on.unit);
            on.finished?.Invoke();
        }
        else if (taken > 0) BattleManager.ShowDamage(taken, on.unit.UnitTransform.Position, EnumBase.HealChangeTypes.Shield);
    }

    protected override void OnRemove(UnitBattleInterface unit, EffectBaseDelivery? on)
    {
        if (on == null) return;
        EventGamePlayManager.Emit(EventName.GamePlay.Effect.UnitRemoveShield, unit);
        EventGamePlayManager.Emit(EventName.GamePlay.Effect.RemoveShield, on);
    }
}

/// <summary>Nothing hurts the unit, until so many seconds after the first hit as its value says. They pass at any game speed, but not in a pause.</summary>
public sealed class EffectInvincibleShield() : EffectBuff(EnumBase.EffectID.InvincibleShield)
{
    protected override void OnExecute(EffectBaseDelivery on)
    {
        Show(on, UnitView.EffectBody);
        ListenTo(on, UnitEventName.PreTakeDamage);
    }

    protected override void OnTrigger(EffectBaseDelivery on, TakeDamageBaseDelivery hit)
    {
        hit.isIgnoreAttack = true;
        // the first one counts
        if (on.stack++ == 0) CountDown(on).Forget("The end of an invincible shield");
    }

    async Task CountDown(EffectBaseDelivery on)
    {
        await SkillClock.Wait(config.value);
        if (!on.isRunning) return;
        on.unit.Observer.Emit(UnitEventName.RemoveInvincibleShield);
        on.unit.Observer.Emit(UnitEventName.RemoveEffect, this);
    }
}

/// <summary>Nothing hurts the unit while it lasts.</summary>
public sealed class EffectInvincibleShield2() : EffectBuff(EnumBase.EffectID.InvincibleShield2)
{
    protected override void OnExecute(EffectBaseDelivery on)
    {
        Show(on, UnitView.EffectBody);
        ListenTo(on, UnitEventName.PreTakeDamage);
    }

    protected override void OnTrigger(EffectBaseDelivery on, TakeDamageBaseDelivery hit) => hit.isIgnoreAttack = true;

    protected override void OnRemove(UnitBattleInterface unit, EffectBaseDelivery? on) => unit.Observer.Emit(UnitEventName.RemoveInvincibleShield2);
}

/// <summary>The next hits, as many as its value, do nothing.</summary>
public sealed class EffectBlockDamage() : EffectBuff(EnumBase.EffectID.BlockDamage)
{
    protected override void OnExecute(EffectBaseDelivery on)
    {
        Show(on, UnitView.EffectBody);
        config.afterAddEffect?.Invoke(on.unit);
        on.value = on.valueBegin = config.value;
        ListenTo(on, UnitEventName.PreTakeDamage);
    }

    protected override void OnTrigger(EffectBaseDelivery on, TakeDamageBaseDelivery hit)
    {
        hit.isIgnoreAttack = true;
        if (--on.value > 0) return;
        on.unit.Observer.Emit(UnitEventName.RemoveEffect, this);
        config.afterRemoveEffect?.Invoke(on.unit);
    }
}
