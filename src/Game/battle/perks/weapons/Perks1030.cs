using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whoever is hit is slow for a while.</summary>
[Perk(1022, Unique), Perk(1030, Rare)]
sealed class LostMinutes(float slower, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var slow = Slow(slower, seconds);
        HearOwner(UnitEventName.AttackTarget, hit => Put(slow, hit.defender));
    }
}

/// <summary>Whoever nods off leaves his clock to somebody near the hero.</summary>
[Perk(1030, Unique)]
sealed class Heirloom(float chance, float radius) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.Kill, _ =>
    {
        if (!Roll(chance)) return;
        var near = BattleManager.GetAllEnemyInDistance(Owner.UnitTransform.Position, radius).Where(static one => !BattleManager.IsDie(one)).ToArray();
        if (near.Length > 0) Owner.Observer.Emit(UnitEventName.Perk1030UniqueActive, Rng.Game.Pick(near));
    });
}
