using static Lanternhold.EnumBase.RPGStatModType;
using static Lanternhold.RPGStatType;
using static Lanternhold.StoryType;
using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>All stories that only make somebody stronger, or the Gloam weaker, by the first value of their row: one line each.</summary>
public sealed class StoryOfStrength : StoryBase
{
    readonly record struct Row(Func<UnitBattleInterface, bool> Whom, RPGStatType Stat, RPGStatModType Kind = TotalPercent);

    static readonly Dictionary<StoryType, Row> all = new()
    {
        [Story30] = new(IsHero, Attack),
        [Story31] = new(IsHero, Health),
        [Story32] = new(IsHero, AttackSpeed),
        [Story33] = new(IsHero, ReductionActiveCooldown, BaseAdd),
        [Story34] = new(IsHero, RespawnCooldown),
        [Story35] = new(IsFootman, Health),
        [Story36] = new(IsFootman, Attack),
        [Story37] = new(IsFootman, AttackSpeed),
        [Story38] = new(IsBootHall, SpawnTime),
        [Story39] = new(IsFootman, HealthRegen, BaseAdd),
        [Story40] = new(IsArcher, Health),
        [Story41] = new(IsArcher, Attack),
        [Story42] = new(IsArcher, AttackRange),
        [Story43] = new(IsArcher, AttackSpeed),
        [Story44] = new(IsLoft, SpawnTime),
        [Story45] = new(IsArcher, HealthRegen, BaseAdd),
        [Story46] = new(IsTroop, Health),
        [Story47] = new(IsTroop, Attack),
        [Story48] = new(IsTroop, AttackSpeed),
        [Story49] = new(IsHall, SpawnTime),
        [Story50] = new(IsTroop, HealthRegen, BaseAdd),
        [Story51] = new(IsTower, Health),
        [Story52] = new(IsTower, Attack),
        [Story53] = new(IsTower, AttackRange),
        [Story54] = new(IsTower, ReductionAttackCooldown, BaseAdd),
        [Story55] = new(IsGloam, Health),
        [Story56] = new(IsGloam, Attack),
        [Story57] = new(IsGloam, AttackSpeed),
        [Story58] = new(IsGloam, MoveSpeed),
        [Story59] = new(IsHero, ReductionEnemyCount, BaseAdd),
        [Story60] = new(IsKeep, Health),
        [Story61] = new(IsKeep, Attack),
        [Story62] = new(IsKeep, ReductionAttackCooldown, BaseAdd),
    };

    readonly Row row;

    /// <summary>Without a row it is none of them.</summary>
    public StoryOfStrength() : this(StoryType.None, default) { }

    StoryOfStrength(StoryType type, Row row) : base(type) => this.row = row;

    public static IEnumerable<StoryType> All => all.Keys;
    public static StoryOfStrength? Of(StoryType type) => all.TryGetValue(type, out var row) ? new(type, row) : null;

    protected override void OnInit() => LastingBonuses.Add(this, row.Whom, row.Stat, new(row.Kind, config.aStat));
}
