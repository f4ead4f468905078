using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>What hurts him takes from his full health, down to a part of it, and makes him stronger. From Divine on more of both.</summary>
[Perk(2022, Rare)]
sealed class HeavyDebt(float health, float attack, float left) : PerkBase
{
    protected override void OnInit()
    {
        var (more, lost, fury) = (Hold(RPGStatType.Health), Hold(RPGStatType.Health, kind: RPGStatModType.BaseAdd), Hold(RPGStatType.Attack, kind: RPGStatModType.BaseAdd));
        var full = 0f;
        Nightly(() =>
        {
            more.Value = health;
            full = Owner.GetStat(RPGStatType.Health);
        }, () => more.Value = lost.Value = fury.Value = 0);
        HearOwner(UnitEventName.TakeDamageSuccess, hit =>
        {
            if (BattleManager.IsDie(Owner)) return;
            var (part, floor) = Told(UnitEventName.Perk2022Divine) is { IsTold: true } better ? (better.a, better.b) : (attack, left);
            var taken = MathF.Min(hit.finalDamage - lost.Value, (1 - floor) * full);
            (lost.Value, fury.Value) = (-taken, part * taken);
        });
    }
}

/// <summary>Survives, and as long as nothing hurts him each hit makes him stronger by what the last one took.</summary>
[Perk(2022, Unique)]
sealed class Unimpressed(float seconds, float most, float pause) : PerkBase
{
    RPGStatModifier fury = null!;

    protected override void OnInit()
    {
        var (step, cap) = (0f, 0f);
        fury = Hold(RPGStatType.Attack, kind: RPGStatModType.BaseAdd);
        Survive(seconds, pause, hit =>
        {
            (step, cap) = (hit.finalDamage, most * lastAttack);
            After(seconds, () => step = fury.Value = 0);
        });
        HearOwner(UnitEventName.PreTakeDamage, _ => { if (step > 0) fury.Value = MathF.Min(fury.Value + step, cap); });
        Hear(EventName.GamePlay.FinishNight, () => step = fury.Value = 0);
    }
}
