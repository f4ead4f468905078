using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>The faster he is, the less often a hit finds him.</summary>
[Perk(3013, Rare)]
sealed class Elsewhere(float dodge, float perSpeed, float most) : PerkBase
{
    protected override void OnInit()
    {
        Hold(RPGStatType.Dodge, dodge, RPGStatModType.BaseAdd);
        var fleet = Hold(RPGStatType.Dodge, kind: RPGStatModType.BaseAdd);
        HearOwner(UnitEventName.UpdateMoveSpeed, Weigh);
        Nightly(Weigh, Weigh);

        void Weigh() => fleet.Value = MathF.Min(most, perSpeed * Owner.GetStat(RPGStatType.MoveSpeed));
    }
}

/// <summary>A hit that misses him makes him bold for a while. The next one counts on from there, all night.</summary>
[Perk(3013, Unique)]
sealed class MissedMe(float attack, float seconds, int most) : PerkBase
{
    protected override void OnInit()
    {
        var (bold, misses, pause) = (Hold(RPGStatType.Attack), 0, default(ProgressThread));
        HearOwner(UnitEventName.Dodge, () =>
        {
            misses = Math.Min(misses + 1, most);
            bold.Value = attack * misses;
            pause = After(seconds, () => bold.Value = 0, pause);
        });
        Hear(EventName.GamePlay.FinishNight, () => bold.Value = misses = 0);
    }
}

/// <summary>He shakes off whatever clings to him, good and bad, and dashes on.</summary>
[Perk(3013, Divine)]
sealed class ShakeItOff(float gap, float speed, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var dash = Growing(RPGStatType.MoveSpeed, speed, cap: speed, pause: seconds);
        Every(gap, () =>
        {
            EffectInGameService.RemoveEffectAllDebuffWithNoStopListening(Owner);
            dash.Grow();
            Show(Owner);
        });
    }
}
