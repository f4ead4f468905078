using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Lightning strikes somebody. From Unique on it sometimes strikes several times.</summary>
[Perk(2006, Rare)]
sealed class LoneCloud(float seconds) : PerkBase
{
    protected override void OnInit() => Every(seconds, () =>
    {
        Flash();
        var storm = Told(UnitEventName.Perk2006UniqueActive);
        if (!Roll(storm.a)) return;
        for (var i = 1; i < (int)storm.b; i++) Soon(i * storm.c, Flash);
    });

    void Flash()
    {
        if (BattleManager.enemyList.FindAll(static enemy => !BattleManager.IsDie(enemy) && enemy.State?.isUnderGround != true) is not { Count: > 0 } enemies) return;
        var enemy = Rng.Game.Pick(enemies);
        Burst(enemy.UnitTransform.Position, 0);
        Hurt(lastAttack, enemy);
        Owner.Observer.Emit(UnitEventName.Perk2006RareActive, enemy);
    }
}

[Perk(2006, Divine)]
sealed class Thunderstruck(float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var stun = Lasting(EnumBase.EffectID.Stun, seconds);
        HearOwner(UnitEventName.Perk2006RareActive, enemy => Put(stun, enemy));
    }
}
