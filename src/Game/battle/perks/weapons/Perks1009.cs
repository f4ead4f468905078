using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A light hangs on whom the beam burns, and slows all around him. From Unique on it burns them too, and from Divine on they are stunned when he falls.</summary>
[Perk(1009, Rare)]
sealed class LensLight(float slower, float radius, float seconds) : PerkBase
{
    /// <summary>Seconds after which it meets them again.</summary>
    const float pulse = .5f;

    EffectBase slow = null!;
    BattleComponent? light;
    Use use;

    protected override void OnInit()
    {
        slow = Slow(slower, seconds);
        HearOwner(UnitEventName.AttackTarget, hit => { if (hit.attackType == AttackType.BasicAttack && !hit.DefenderIsDie()) HangOn(hit.defender); });
        HearOwner(UnitEventName.Kill, hit => Dazzle(hit.defender));
        HearOwner(UnitEventName.Perk1009StopPassive, () => use.End());
    }

    void HangOn(UnitBattleInterface whom)
    {
        if (!use.Lasts)
        {
            light = Burst(whom.UnitTransform.Position, radius, Meet, one => EffectInGameService.RemoveEffect(slow, one), pulse);
            use = new(light?.Object);
        }
        if (light == null || light.Object.Parent == whom.UnitTransform) return;
        light.Object.SetParent(whom.UnitTransform);
        light.Object.LocalPosition = Vector2.Zero;
    }

    void Meet(UnitBattleInterface one)
    {
        Put(slow, one);
        if (Told(UnitEventName.Perk1009Unique) is { IsTold: true, a: var attack }) Hurt(attack * lastAttack, one);
    }

    void Dazzle(UnitBattleInterface fallen)
    {
        if (Told(UnitEventName.Perk1009Divine) is not { IsTold: true } flash || !use.Lasts) return;
        PoolService.Spawn(flash.prefabKey!, fallen.UnitTransform.Position);
        var stun = Lasting(EffectID.Stun, flash.a);
        foreach (var one in light!.unitStay.ToArray()) Put(stun, one);
    }
}
