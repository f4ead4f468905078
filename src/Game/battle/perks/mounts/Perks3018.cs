using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Something that whistles, finds somebody, and goes off with a bang.</summary>
abstract class Firework : PerkBase
{
    /// <param name="swing">How far it strays on its way.</param>
    protected void Light(UnitBattleInterface whom, float attack, float speed, float swing)
    {
        var damage = attack * lastAttack;
        Throw(whom, speed, place =>
        {
            if (!BattleManager.IsDie(whom)) Strike(damage, whom, type: DamageType.RangedDamage);
            Burst(place, 0, look: "_impact");
        }, swing: swing);
    }
}

/// <summary>One for somebody near him every few seconds. From Unique on sooner, and louder.</summary>
[Perk(3018, Rare)]
sealed class Rocket(float seconds, float attack, float speed) : Firework
{
    const float reach = 10, swing = 2;

    protected override void OnInit() => Every(() => Told(UnitEventName.PerkUnique3018) is { IsTold: true, a: var sooner } ? sooner : seconds, () =>
    {
        if (BattleManager.GetAllEnemyInDistance(Owner.UnitTransform.Position, reach).Find(static one => !BattleManager.IsDie(one)) is not { } somebody) return;
        Light(somebody, Told(UnitEventName.PerkUnique3018) is { IsTold: true, b: var louder } ? louder : attack, speed, swing);
        Owner.Observer.Emit(UnitEventName.PerkRare3018Active);
    });
}

/// <summary>Some set off a whole row, for the one whom he fights.</summary>
[Perk(3018, Divine)]
sealed class GrandFinale(float attack, float chance, float speed, int rockets, float pause, float milliseconds) : Firework
{
    const float swing = 5;

    protected override void OnInit()
    {
        var isReady = true;
        Hear(EventName.GamePlay.FinishNight, () => isReady = true);
        HearOwner(UnitEventName.PerkRare3018Active, () =>
        {
            if (!isReady || !Roll(chance) || Owner.GetTargetToAttack() is not { } foe) return;
            isReady = false;
            for (var i = 0; i < rockets; i++) Soon(i * milliseconds / 1000, () => Light(Owner.GetTargetToAttack() ?? foe, attack, speed, swing));
            After(rockets * milliseconds / 1000 + pause, () => isReady = true);
        });
    }
}
