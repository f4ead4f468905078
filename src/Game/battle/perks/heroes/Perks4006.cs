using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Spiders that hunt whatever comes near him. Nobody can hurt them, so they go home in the morning.</summary>
[Perk(4006, Rare)]
sealed class LampSpiders(int spiders, float attack, int unit, float around, float reach, float share) : PerkBase
{
    /// <summary>Seconds after which they hear again whom he sees.</summary>
    const float call = .5f;

    protected override void OnInit() => Every(call, () =>
    {
        var seen = BattleManager.GetAllEnemyInDistance(Owner.UnitTransform.Position, reach);
        foreach (var spider in Friends) spider.Observer.Emit(UnitEventName.Perk4006RareActive, seen);
    });

    protected override void OnStartNight()
    {
        for (var i = 0; i < spiders; i++)
            if (Summon(unit, U.GetRandomPositionAroundTarget(Owner.UnitTransform.Position, around), (RPGStatType.MeleeDamage, attack * lastAttack),
                (RPGStatType.MoveSpeed, share * Owner.GetStat(RPGStatType.MoveSpeed)), (RPGStatType.AttackSpeed, share * Owner.GetStat(RPGStatType.AttackSpeed))) is { } spider) Show(spider, look: "_smoke");
    }

    protected override void OnFinishNight() => SendHome();
}

/// <summary>The more there are, the quicker are they and he.</summary>
[Perk(4006, Unique)]
sealed class ManyLegs(float speed, float pace, int spider, int hatchling, float mostSpeed, float mostPace) : PerkBase
{
    protected override void OnInit()
    {
        foreach (var (stat, part, most) in ((RPGStatType, float, float)[])[(RPGStatType.AttackSpeed, speed, mostSpeed), (RPGStatType.MoveSpeed, pace, mostPace)])
            LastingBonuses.Add(this, one => one == Owner || one.UnitId == spider || one.UnitId == hatchling, stat, RPGStatModType.BasePercent,
                _ => LastingBonuses.IsNight ? MathF.Min(most, part * (Troops(spider).Count + Troops(hatchling).Count)) : 0, EventName.GamePlay.TroopsSpawn, EventName.GamePlay.TroopsDie);
    }
}

/// <summary>Whoever he sends to bed may have had one in his pocket.</summary>
[Perk(4006, Divine)]
sealed class PocketSpider(float chance, float strength, int unit) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.Kill, hit =>
    {
        if (!Roll(chance)) return;
        if (Summon(unit, hit.defender.UnitTransform.Position, (RPGStatType.Health, strength * Owner.GetStat(RPGStatType.Health)), (RPGStatType.Attack, strength * lastAttack),
            (RPGStatType.MoveSpeed, strength * Owner.GetStat(RPGStatType.MoveSpeed))) is { } spider) Show(spider);
    });

    protected override void OnFinishNight() => SendHome();
}
