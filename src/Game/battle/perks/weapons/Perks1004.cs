using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Faster during the skill.</summary>
[Perk(1004, Rare)]
sealed class QuickLadle(float speed) : PerkBase
{
    protected override void OnInit()
    {
        var haste = Hold(RPGStatType.AttackSpeed);
        HearOwner(UnitEventName.StartActiveSkill, () => haste.Value = speed);
        HearOwner(UnitEventName.FinishDurationActiveSkill, () => haste.Value = 0);
        Hear(EventName.GamePlay.FinishNight, () => haste.Value = 0);
    }
}

/// <summary>Reaches farther. The ladle asks for the rest: a wider skill, and during it every kind of soup at once.</summary>
[Perk(1004, Divine)]
sealed class LongLadle(float range) : PerkBase
{
    protected override void OnInit() => Hold(RPGStatType.AttackRange, range, RPGStatModType.BaseAdd);
}
