using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whoever is poisoned takes more damage from everybody.</summary>
[Perk(1008, Rare)]
sealed class Queasy(float more) : PerkBase
{
    protected override void OnInit()
    {
        Hear(EventName.GamePlay.Effect.UnitPoison, unit => { if (unit is EnemyDataContainer) Watch(unit, UnitEventName.PreTakeDamage, hit => hit.totalPercentDamageStatMod += more); });
        Hear(EventName.GamePlay.Effect.UnitRemovePoison, unit => { if (!EffectInGameService.HasEffect(unit, EffectID.Poison)) Leave(unit); });
    }
}

/// <summary>Some doses more, and he hits less hard.</summary>
[Perk(1008, Unique)]
sealed class WeakKnees(float weaker, int doses) : PerkBase
{
    protected override void OnInit()
    {
        var weakness = new RPGStatModifier(RPGStatModType.BasePercent, weaker, this);
        Hear(EventName.GamePlay.Effect.UpdateStackPoison, poison => { if (poison.unit is EnemyDataContainer && poison.stack >= doses) BattleManager.BonusStats(poison.unit, RPGStatType.Attack, weakness); });
        Hear(EventName.GamePlay.Effect.UnitRemovePoison, unit => { if (unit is EnemyDataContainer) BattleManager.RemoveStat(unit, RPGStatType.Attack, weakness); });
    }
}

/// <summary>The hero's poison comes in more doses, and jumps on from who falls.</summary>
[Perk(1008, Divine)]
sealed class Contagious(int doses, float chance, float radius) : PerkBase
{
    protected override void OnInit()
    {
        Hold(RPGStatType.BonusMaxStackPoison, doses, RPGStatModType.BaseAdd);
        Hear(EventName.GamePlay.EnemyBeforeDie, enemy =>
        {
            if (!Roll(chance) || EffectInGameService.GetEffects(enemy, EffectGroupID.DOTStack, EffectID.Poison) is not { } poisons) return;
            if (Nearest(enemy.UnitTransform.Position, radius, enemy) is { } next) foreach (var poison in poisons.OfType<EffectPoison>()) poison.CloneEffectTo(enemy, next);
        });
    }
}
