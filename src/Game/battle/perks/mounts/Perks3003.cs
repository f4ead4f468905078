using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

// Two mounts with cushions: their values differ, and how long a cushion holds.

[Perk(3003, Rare), Perk(3004, Rare)]
sealed class CushionedRider(float attack, float health) : PerkBase
{
    protected override void OnInit() => HoldWhileWell(RPGStatType.Attack, attack, health);
}

/// <summary>A cushion waits for the next hit. From then on it stops all of them for a while, and some time later there is a new one.</summary>
abstract class Cushion(float pause, float seconds) : PerkBase
{
    ProgressThread? next;

    protected override void OnInit()
    {
        var cushion = EffectFactory.Get(EnumBase.EffectID.InvincibleShield)!.SetValue(seconds, 0, this);
        Nightly(Fetch, () => EffectInGameService.RemoveEffect(cushion, Owner));
        HearOwner(UnitEventName.RemoveInvincibleShield, () =>
        {
            Owner.Observer.Emit(UnitEventName.Perk3003UniqueFinishDuration);
            Fetch();
        });

        void Fetch() => next = After(pause, () => Put(cushion, Owner), next);
    }
}

/// <summary>This one takes a second to burst, and its feathers stop the rest.</summary>
[Perk(3003, Unique)]
sealed class FeatherCushion(float pause, float seconds) : Cushion(pause, 1 + seconds);

[Perk(3004, Unique)]
sealed class FirmCushion(float pause, float seconds) : Cushion(pause, seconds);

/// <summary>After a cushion his blows heal him for a while.</summary>
[Perk(3003, Divine), Perk(3004, Divine)]
sealed class Refreshed(float part, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var healing = EffectFactory.Get(EnumBase.EffectID.LifeSteal)!.SetData(RPGStatType.LifeSteal, RPGStatModType.BaseAdd, part, seconds, this);
        HearOwner(UnitEventName.Perk3003UniqueFinishDuration, () => Put(healing, Owner));
    }
}
