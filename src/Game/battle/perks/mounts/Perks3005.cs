using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Mist stays where he rides, and hurts. From Divine on longer, and it slows.</summary>
[Perk(3005, Rare)]
sealed class MistTrail(float pause, float life, float attack, float pulse, float radius, float seconds, float gap) : PerkBase
{
    /// <summary>Clouds overlap, but hurt nobody twice at a time.</summary>
    readonly Dictionary<UnitBattleInterface, double> hurtAt = [];
    ProgressThread? clear;

    protected override void OnInit()
    {
        Nightly(Trail, static () => { });
        Every(pause, Trail);
    }

    void Trail()
    {
        Owner.Observer.Emit(UnitEventName.Perk3005RareActive);
        var better = Told(UnitEventName.Perk3005DivineActive);
        var slow = better.IsTold ? Slow(better.b, better.c) : null;
        var lasts = life + better.a;
        for (var at = 0f; at < seconds; at += gap) After(at, () => Burst(Owner.UnitTransform.Position, radius, Meet, interval: pulse, seconds: lasts));
        clear = After(seconds - gap + lasts, () => Owner.Observer.Emit(UnitEventName.Perk3005RareClear), clear);

        void Meet(UnitBattleInterface one)
        {
            if (slow != null) Put(slow, one);
            if (Time.Now - hurtAt.GetValueOrDefault(one, double.MinValue) < .9f * pulse) return;
            hurtAt[one] = Time.Now;
            Hurt(attack * lastAttack, one);
        }
    }

    protected override void OnFinishNight() => hurtAt.Clear();
}

/// <summary>He is at his best in the mist.</summary>
[Perk(3005, Unique)]
sealed class InTheMist(float attack, float speed) : PerkBase
{
    protected override void OnInit()
    {
        var (fury, haste) = (Hold(RPGStatType.Attack), Hold(RPGStatType.MoveSpeed));
        HearOwner(UnitEventName.Perk3005RareActive, () => (fury.Value, haste.Value) = (attack, speed));
        HearOwner(UnitEventName.Perk3005RareClear, End);
        Hear(EventName.GamePlay.FinishNight, End);

        void End() => fury.Value = haste.Value = 0;
    }
}
