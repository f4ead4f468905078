using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A hit may freeze. The ice bursts when it melts, when the one in it falls, and from Divine on with the next hit.</summary>
[Perk(1006, Rare)]
sealed class BurstingIce(float attack, float radius, float chance, float seconds, float slower, float slowSeconds) : PerkBase
{
    EffectBase freeze = null!, slow = null!;

    protected override void OnInit()
    {
        (freeze, slow) = (Lasting(EffectID.Freeze, seconds), Slow(slower, slowSeconds));
        HearOwner(UnitEventName.BasicAttackTrigger, hit =>
        {
            if (Roll(chance))
                if (hit.DefenderIsDie()) Shatter(hit.defender);
                else EffectInGameService.AddEffect(freeze, hit.defender, () => Shatter(hit.defender));
            if (Told(UnitEventName.Perk1006Divine).IsTold && EffectInGameService.IsFreeze(hit.defender)) Break(hit.defender);
        });
        Hear(EventName.GamePlay.EnemyBeforeDie, enemy => { if (EffectInGameService.GetEffects(enemy, EffectGroupID.CrowControl, EffectID.Freeze)?.Contains(freeze) == true) Break(enemy); });
    }

    void Break(UnitBattleInterface whom)
    {
        EffectInGameService.RemoveEffect(freeze, whom);
        Shatter(whom);
    }

    void Shatter(UnitBattleInterface whom)
    {
        var damage = attack * lastAttack;
        Burst(whom.UnitTransform.Position, radius, one =>
        {
            Hurt(damage, one);
            Put(slow, one);
        });
    }
}
