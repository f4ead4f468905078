using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Now and then he gets a shield, and from Divine on so does each friend who comes to him.</summary>
[Perk(2002, Rare)]
sealed class SoftShield(float pause, float health, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var shield = Shield(health, seconds);
        var umbrella = default(Use);
        Every(pause, () =>
        {
            Put(shield, Owner);
            if (!Told(UnitEventName.Perk2002DivineActive).IsTold) return;
            umbrella.End();
            umbrella = SurroundFor(0, 0, one => Put(shield, one));
        });
        Nightly(static () => { }, () => umbrella.End());
    }
}

/// <summary>Any shield that ends, whoever had it, stuns the enemies around.</summary>
[Perk(2002, Unique)]
sealed class PopAndStun(float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var stun = Lasting(EnumBase.EffectID.Stun, seconds);
        Hear(EventName.GamePlay.Effect.UnitRemoveShield, whom => { if (IsNight) Burst(whom.UnitTransform.Position, 0, one => Put(stun, one)); });
    }
}
