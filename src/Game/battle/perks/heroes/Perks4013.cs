using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Copies of him, who come afresh every few seconds. From Divine on there are more.</summary>
[Perk(4013, Rare)]
sealed class Lookalikes(int copies, float strength, int unit, float radius, float seconds) : PerkBase
{
    /// <summary>Seconds until they wear what he wears; only then their strength is theirs.</summary>
    const float dressed = .1f;

    protected override void OnInit()
    {
        Nightly(Call, static () => { });
        Every(seconds, Call);
        // their skills go where he rides
        HearOwner(UnitEventName.Joystick, way => { if (way != Vector2.Zero) foreach (var copy in Friends) copy.Observer.Emit(UnitEventName.Joystick, way); });
    }

    protected override void OnFinishNight() => SendHome();

    void Call()
    {
        foreach (var copy in Friends.ToArray())
        {
            Puff(copy.UnitTransform.Position);
            copy.HealthChange(-float.MaxValue);
        }
        for (var i = 0; i < copies + (int)Told(UnitEventName.Perk4013DivineActive).a; i++)
            if (Summon(unit, U.GetRandomPositionAroundTarget(Owner.UnitTransform.Position, radius)) is { } copy)
            {
                Puff(copy.UnitTransform.Position);
                After(dressed, () => Strengthen(copy));
            }
    }

    void Strengthen(TroopsDataContainer copy)
    {
        if (BattleManager.IsDie(copy)) return;
        foreach (var stat in (RPGStatType[])[RPGStatType.AttackSpeed, RPGStatType.AttackRange, RPGStatType.MoveSpeed]) copy.OverrideStatBase(stat, Owner.GetStat(stat));
        copy.OverrideStatBase(RPGStatType.Attack, strength * lastAttack);
        copy.OverrideStatBase(RPGStatType.Health, strength * Owner.MaxHealth);
    }

    void Puff(Vector2 place) => PoolService.Spawn(Path + "_vfx", place);
}

/// <summary>When one of them leaves, the others feel better.</summary>
[Perk(4013, Unique)]
sealed class FewerMouths(float healing, int unit) : PerkBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.TroopsDie, troop =>
    {
        if (troop.UnitId != unit || !IsNight || BattleManager.IsWinWave) return;
        foreach (var one in Troops(unit).Append<UnitBattleInterface>(Owner)) if (!BattleManager.IsDie(one)) one.HealthChange(healing * lastAttack, isShowVfx: true);
    });
}

/// <summary>What he can do, they can do as well, at the same moment.</summary>
[Perk(4013, Divine)]
sealed class Copycats : PerkBase
{
    protected override void OnInit()
    {
        var (sooner, unit) = Told(UnitEventName.Perk4013DivineActive) is var own ? (own.c, (int)own.d) : default;
        HoldByNight(RPGStatType.ReductionActiveCooldown, sooner, RPGStatModType.BaseAdd);
        HearOwner(UnitEventName.ActiveSkillStart, () => { foreach (var copy in Troops(unit)) copy.Observer.Emit(UnitEventName.Perk4013DivineCopyActiveSkill); });
    }
}
