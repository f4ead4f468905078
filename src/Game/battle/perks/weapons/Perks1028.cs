using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Some blows in a flash, and then a pause.</summary>
[Perk(1028, Rare)]
sealed class Clatter(float chance, int blows, float pause) : PerkBase
{
    const float flash = 20;

    bool isReady = true;
    int left;

    protected override void OnInit()
    {
        var haste = Hold(RPGStatType.AttackSpeed);
        HearBlows(_ =>
        {
            if (!isReady || !Roll(Told(UnitEventName.Perk1028Divine) is { IsTold: true } better ? better.a : chance)) return;
            (isReady, left, haste.Value) = (false, blows, flash);
            After(pause, () => isReady = true);
        });
        HearOwner(UnitEventName.DoAttack, () => { if (left > 0 && --left == 0) haste.Value = 0; });
        Nightly(() => isReady = true, () => (left, haste.Value) = (0, 0));
    }
}

/// <summary>What the lid has held off goes into the next hit. Shots it does not hold off.</summary>
[Perk(1028, Unique)]
sealed class Dents(float chance, float more) : PerkBase
{
    int blocks;

    protected override void OnInit()
    {
        HearOwner(UnitEventName.PreTakeDamage, hit =>
        {
            if (hit.GetAttacker() is not { DamageType: DamageType.MeleeDamage } || !Roll(Told(UnitEventName.Perk1028Divine) is { IsTold: true } better ? better.b : chance)) return;
            hit.isIgnoreAttack = true;
            blocks++;
            Show(Owner, UnitView.Torso);
        });
        HearOwner(UnitEventName.PreAttack, hit =>
        {
            hit.totalPercentDamageStatMod += more * blocks;
            blocks = 0;
        });
        Hear(EventName.GamePlay.FinishNight, () => blocks = 0);
    }
}

/// <summary>Every hit is a lucky one. Its values are better chances for the two before it.</summary>
[Perk(1028, Divine)]
sealed class LuckyLid : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.PreAttack, static hit => hit.isForceCritical = true);
}
