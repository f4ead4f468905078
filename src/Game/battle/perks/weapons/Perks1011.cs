using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Some hits in a row, and each further one is harder and crackles over to all around.</summary>
[Perk(1011, Rare)]
sealed class Crackle(int hits, float attack, float radius, float pause) : PerkBase
{
    EffectBase? stun;
    UnitBattleInterface? last;
    ProgressThread? rest;
    int row;

    protected override void OnInit()
    {
        HearOwner(UnitEventName.PreAttack, hit => { if (row >= hits) hit.totalPercentDamageStatMod += attack; });
        HearOwner(UnitEventName.BasicAttackTrigger, hit =>
        {
            last = hit.defender;
            rest = After(pause, () => row = 0, rest);
            if (++row >= hits) Discharge();
        });
        HearOwner(UnitEventName.Perk1011DivineAttack, () =>
        {
            row++;
            Discharge();
        });
        Hear(EventName.GamePlay.FinishNight, () => row = 0);
    }

    void Discharge()
    {
        // from Unique on it may stun the one who was hit, and does more while he is
        var (chance, more, seconds) = Told(UnitEventName.Perk1011UniqueActive) is var told ? (told.a, told.b, told.c) : default;
        Burst(Owner.UnitTransform.Position, radius, one =>
        {
            if (Roll(chance)) Put(stun ??= Lasting(EffectID.Stun, seconds), last);
            Hurt((attack + (EffectInGameService.IsCC(last) ? more : 0)) * lastAttack, one);
        });
    }
}

[Perk(1011, Unique)]
sealed class StunningStrike(float chance) : PerkBase
{
    protected override void OnInit()
    {
        var stun = Lasting(EffectID.Stun, Told(UnitEventName.Perk1011UniqueActive).c);
        HearOwner(UnitEventName.BasicAttackTrigger, hit => { if (Roll(chance)) Put(stun, hit.defender); });
    }
}

/// <summary>Shadows of his weapon strike along, once each.</summary>
[Perk(1011, Divine)]
sealed class Shadows(float chance, int shadows) : PerkBase
{
    const int unit = 21020;
    const float around = 1, longest = 2;

    /// <summary>How each of those who are there leaves: with its blow, or with the night.</summary>
    readonly List<Action> leave = [];

    protected override void OnInit()
    {
        HearOwner(UnitEventName.BasicAttackTrigger, hit => { if (Roll(chance)) for (var i = 0; i < shadows; i++) Call(hit.defender); });
        Nightly(static () => { }, () => { while (leave.Count > 0) leave[^1](); });
    }

    void Call(UnitBattleInterface foe)
    {
        if (BattleManager.SpawnShadow(unit, 1, U.GetRandomPositionAroundTarget(foe.UnitTransform.Position, around)) is not { } shadow) return;
        var heard = new Listeners { { UnitEventName.AttackTarget, () => Owner.Observer.Emit(UnitEventName.Perk1011DivineAttack) } };
        heard.Add(UnitEventName.EndAttack, Go);
        // it has its weapon then
        Soon(.17f, () =>
        {
            heard.Begin(shadow.Observer);
            shadow.OverrideStatBase(RPGStatType.Attack, lastAttack);
            shadow.Observer.Attack(foe);
        });
        After(longest, Go);
        leave.Add(Go);

        void Go()
        {
            if (!leave.Remove(Go)) return;
            heard.End();
            shadow.DespawnUnitNotTroop();
        }
    }
}
