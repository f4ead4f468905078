using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Tentacles that grow beside enemies. From Divine on they stay longer, and he is stronger as long as one stands.</summary>
abstract class Deep : PerkBase
{
    /// <summary>How far a lash reaches at its own size.</summary>
    const float lash = 2;

    /// <summary>In front of the enemy and away from the hero, neither of them hides it.</summary>
    static readonly Vector2 aside = new(.7f, -.3f);

    RPGStatModifier fury = null!;
    int standing;

    protected override void OnInit()
    {
        fury = Hold(RPGStatType.Attack);
        Nightly(static () => { }, () => (standing, fury.Value) = (0, 0));
    }

    protected void Grow(UnitBattleInterface beside, float seconds, float attack, float reach, Action<UnitBattleInterface>? hit = null)
    {
        var more = Told(UnitEventName.Perk4022Divine);
        var (place, here) = (beside.UnitTransform.Position, Owner.UnitTransform.Position);
        standing++;
        fury.Value = more.c;
        Tentacle.Grow(Path, Owner.Unit, place + (place.X < here.X ? aside with { X = -aside.X } : aside), seconds + more.a, 1 / MathF.Max(.1f, Owner.GetStat(RPGStatType.AttackSpeed)), reach, reach / lash, (_, one) =>
        {
            hit?.Invoke(one);
            Hurt((attack + Told(UnitEventName.Perk3022Unique).a) * lastAttack, one);
        }, () => { if (--standing <= 0) (standing, fury.Value) = (0, 0); });
    }
}

[Perk(4022, Rare)]
sealed class LongArms(float every, float seconds, float attack, float reach) : Deep
{
    const float sight = 20;

    protected override void OnInit()
    {
        base.OnInit();
        Every(every, () => { if (Nearest(Owner.UnitTransform.Position, sight) is { } enemy) Grow(enemy, seconds, attack, reach); });
    }
}

/// <summary>Whoever hits him may get one for himself. From Divine on it is frightening, too.</summary>
[Perk(4022, Unique)]
sealed class HandsOff(float chance, float seconds, float attack, float pause, float reach) : Deep
{
    const float afraid = 5;

    bool isReady = true;

    protected override void OnInit()
    {
        base.OnInit();
        var fear = Lasting(EnumBase.EffectID.Fear, afraid);
        HearOwner(UnitEventName.TakeDamageSuccess, hit =>
        {
            if (!isReady || !IsNight || hit.GetAttacker() is not { } attacker || BattleManager.IsDie(attacker) || !Roll(chance)) return;
            isReady = false;
            After(pause, () => isReady = true);
            Grow(attacker, seconds, attack, reach, one => { if (Roll(Told(UnitEventName.Perk4022Divine).b)) Put(fear, one); });
        });
    }

    protected override void OnStartNight() => isReady = true;
}
