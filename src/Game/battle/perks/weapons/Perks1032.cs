using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>The next sleigh may be a bigger one. The weapon reads how much.</summary>
[Perk(1032, Rare)]
sealed class HeavyLoad(float chance) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.BasicAttackTrigger, _ => { if (Roll(chance)) Owner.Observer.Emit(UnitEventName.Perk1032RareActive); });
}

[Perk(1032, Unique)]
sealed class FreshSnow(float chance, float speed, float seconds, float pause) : PerkBase
{
    bool isReady = true;

    protected override void OnInit()
    {
        var haste = Growing(RPGStatType.AttackSpeed, speed, cap: speed, pause: seconds);
        HearOwner(UnitEventName.BasicAttackTrigger, _ =>
        {
            if (!isReady || !Roll(chance)) return;
            isReady = false;
            haste.Grow();
            After(pause, () => isReady = true);
        });
        Nightly(() => isReady = true, static () => { });
    }
}

/// <summary>During the skill more bells ring beside him, whenever he rings his.</summary>
[Perk(1032, Divine)]
sealed class Chimes(int bells, float damage, float reach) : PerkBase
{
    const float above = 1, around = .8f;

    readonly List<Use> ringing = [];

    protected override void OnInit()
    {
        DuringSkill(Ring, () =>
        {
            foreach (var bell in ringing) bell.End();
            ringing.Clear();
        });
        HearOwner(UnitEventName.DoAttack, () =>
        {
            if (ringing.Count == 0) return;
            var near = BattleManager.GetAllEnemyInDistance(Owner.UnitTransform.Position, reach).Where(static one => !BattleManager.IsDie(one)).ToArray();
            if (near.Length > 0) foreach (var _ in ringing) Owner.Observer.Emit(UnitEventName.Perk1032DivineActive, new(Rng.Game.Pick(near), damage));
        });
    }

    void Ring()
    {
        for (var i = 0; i < bells; i++)
        {
            var place = Owner.UnitTransform.Position + new Vector2(around * (i % 2 == 0 ? -1 : 1) * (1 + i / 2), above);
            if (Burst(place, 1) is not { } bell) continue;
            bell.Object.SetParent(Owner.UnitTransform);
            bell.Object.Position = place;
            ringing.Add(new(bell.Object));
        }
    }
}
