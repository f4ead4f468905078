using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>The longer he rides, the faster he is. To fight on the way does not count as a stop.</summary>
[Perk(3032, Rare)]
sealed class GoodSlide(float speed, float most) : PerkBase
{
    /// <summary>Seconds on the move that make him faster, and seconds of rest that end it.</summary>
    const float step = 1, rest = 1;

    protected override void OnInit()
    {
        var pace = Growing(RPGStatType.MoveSpeed, speed, cap: most);
        var (moved, stood) = (0f, 0f);
        HearOwner(UnitEventName.Move, () =>
        {
            if (!IsNight || BattleManager.IsDie(Owner)) return;
            stood = 0;
            moved += Time.Delta;
            if (moved <= step) return;
            moved = 0;
            pace.Grow();
            if (pace.IsFull) Owner.Observer.Emit(UnitEventName.Perk3032RareActive);
        });
        HearOwner(UnitEventName.Idle, () =>
        {
            stood += Time.Delta;
            if (stood > rest) Stop();
        });
        Nightly(Stop, Stop);

        void Stop()
        {
            if (pace.Count > 0) Owner.Observer.Emit(UnitEventName.Perk3032RareDeActive);
            pace.Reset();
            (moved, stood) = (0, 0);
        }
    }
}

/// <summary>Snow stays where he rides.</summary>
[Perk(3032, Unique)]
sealed class SnowTrail(float seconds, float slowness, float radius, float gap) : PerkBase
{
    readonly HashSet<UnitBattleInterface> inside = [];

    protected override void OnInit()
    {
        var slow = Slow(slowness, seconds);
        Every(gap, () => Burst(Owner.UnitTransform.Position, radius, one =>
        {
            if (!inside.Add(one)) return;
            if (Whom.IsGloam(one)) Put(slow, one);
            Owner.Observer.Emit(UnitEventName.Perk3032UniqueTrigger, one);
        }, one =>
        {
            if (!inside.Remove(one)) return;
            if (Whom.IsGloam(one)) EffectInGameService.RemoveEffect(slow, one);
            Owner.Observer.Emit(UnitEventName.Perk3032UniqueEndTrigger, one);
        }, seconds: seconds));
    }
}

/// <summary>Stronger at full speed, and troops are fast where he has been.</summary>
[Perk(3032, Divine)]
sealed class SleighRide(float attack, float speed) : PerkBase
{
    readonly HashSet<UnitBattleInterface> sliding = [];

    protected override void OnInit()
    {
        var fury = Hold(RPGStatType.Attack);
        HearOwner(UnitEventName.Perk3032RareActive, () => fury.Value = attack);
        HearOwner(UnitEventName.Perk3032RareDeActive, () => fury.Value = 0);
        LastingBonuses.Add(this, sliding.Contains, RPGStatType.MoveSpeed, new(RPGStatModType.BasePercent, speed));
        HearOwner(UnitEventName.Perk3032UniqueTrigger, one => { if (Whom.IsTroop(one) && sliding.Add(one)) LastingBonuses.GiveTo(one); });
        HearOwner(UnitEventName.Perk3032UniqueEndTrigger, one => { if (sliding.Remove(one)) LastingBonuses.GiveTo(one); });
    }
}
