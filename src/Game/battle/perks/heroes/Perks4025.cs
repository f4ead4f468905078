/*
 * Answers the end of shields at night. Bang covers the shields of troops too, while SoapyFilm and
 * Offspring react only to the owner's. Offspring also hears when his invincible shield ends, and
 * both ways lead to Call.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Shields of his and of soldiers burst when they end, the harder the larger they were.</summary>
[Perk(4025, Rare)]
sealed class Bang(float part, float radius) : PerkBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.Effect.RemoveShield, shield =>
    {
        // Measured by the value at the start, not by what was left: with part 0.5, a shield of 200
        // deals 100 to each one in reach.
        var (whom, damage) = (shield.unit, part * shield.valueBegin);
        if (IsNight && !BattleManager.IsDie(whom) && (Whom.IsHero(whom) || Whom.IsTroop(whom))) Burst(whom.UnitTransform.Position, radius, one => Hurt(damage, one));
    });
}

/// <summary>For a moment after that nothing hurts him.</summary>
[Perk(4025, Unique)]
sealed class SoapyFilm(float seconds, float pause) : PerkBase
{
    bool isReady = true;

    protected override void OnInit()
    {
        var film = Lasting(EnumBase.EffectID.InvincibleShield2, seconds);
        Hear(EventName.GamePlay.Effect.UnitRemoveShield, whom =>
        {
            if (!isReady || whom != Owner || !IsNight || BattleManager.IsDie(Owner)) return;
            // Closed before the film goes on, so that a shield ending meanwhile cannot start
            // another.
            isReady = false;
            Put(film, Owner);
            After(pause, () => isReady = true);
        });
    }

    /// <summary>
    /// A pause still running from the night before does not hold him back.
    /// </summary>
    protected override void OnStartNight() => isReady = true;
}

/// <summary>Some of it stays, and fights for him.</summary>
[Perk(4025, Divine)]
sealed class Offspring(float friends, int unit) : PerkBase
{
    const float around = 2;

    protected override void OnInit()
    {
        Hear(EventName.GamePlay.Effect.UnitRemoveShield, whom => { if (whom == Owner) Call(); });
        HearOwner(UnitEventName.RemoveInvincibleShield, Call);
    }

    void Call()
    {
        if (!IsNight || BattleManager.IsDie(Owner)) return;
        // A fraction of a friend rounds up: 2.5 calls 3.
        for (var i = 0; i < friends; i++)
            if (Summon(unit, U.GetRandomPositionAroundTarget(Owner.UnitTransform.Position, around)) is { } friend) Show(friend);
    }
}
