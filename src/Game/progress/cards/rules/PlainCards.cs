/*
 * Describes the cards that need no rule of their own as a table from card id to gains. Bonuses
 * joins the gains of a card with its values by position, and both users go through it: PlainCard
 * registers the pairs for units in battle, and StatProviderCardActive adds those that concern the
 * hero to his stats. A condition in When is asked anew each time somebody reads Holds. A new plain
 * card needs a row here and values in the same order in its config.
 */
using static Lanternhold.CardTarget;
using static Lanternhold.EnumBase.RPGStatModType;
using static Lanternhold.RPGStatType;

namespace Lanternhold;

/// <summary>Whom a card makes stronger, and in what. The first reads the first value of the row, the second the second.</summary>
readonly record struct CardGain(CardTarget Target, RPGStatType Stat, RPGStatModType Kind = BasePercent, Func<bool>? When = null)
{
    /// <summary>
    /// Without a condition the result is null, which is not false, so the gain holds at all times.
    /// </summary>
    public bool Holds => When?.Invoke() != false;
}

/// <summary>All cards that only make somebody stronger, or the Gloam weaker: one line each.</summary>
static class PlainCards
{
    /// <summary>
    /// Inside this class Hero is the target of a card, not the Hero whose Unit and Observer other
    /// rules use.
    /// </summary>
    const CardTarget Hero = CardTarget.Hero, Archers = CardTarget.Range;

    /// <summary>
    /// The table stores this method and not its answer, so the time of day is looked up at each
    /// question.
    /// </summary>
    static bool ByNight() => LastingBonuses.IsNight;
    static bool ByDay() => !LastingBonuses.IsNight;

    /// <summary>Smelling salts are of no use to somebody whom a favor has just taught to get up sooner.</summary>
    static bool WithoutQuickReturn() => SourceService.GetSourceListWithType(SourceType.Favor) is not [.., ICredited { Credit: (DamageSource.favor, 122) }];

    /// <summary>
    /// The order within a row is a contract with the config: 50036 reads its values 0 to 3 as
    /// AttackRange, Attack, AttackSpeed and BuildingTargetCount, and swapping two gains would swap
    /// their values without any error. A gain that names no kind is a BasePercent, so a flat amount
    /// must say BaseAdd. An id written twice raises no error either; the later row replaces the
    /// earlier one.
    /// </summary>
    static readonly Dictionary<int, CardGain[]> all = new()
    {
        // the hero
        [50001] = [new(Hero, Attack)],
        [50002] = [new(Hero, Health)],
        [50007] = [new(Hero, Attack), new(Hero, Health)],
        [50048] = [new(Hero, Attack, BaseAdd)],
        [50049] = [new(Hero, Health, BaseAdd)],
        [50056] = [new(Hero, CritChance, BaseAdd), new(Hero, CritDamage, BaseAdd)],
        [50057] = [new(Hero, CritDamage, BaseAdd)],
        [50058] = [new(Hero, RespawnCooldown, BaseAdd, WithoutQuickReturn)],
        [50059] = [new(Hero, AttackSpeed)],
        [50060] = [new(Hero, MoveSpeed)],
        [50101] = [new(Hero, Attack, BaseAdd)],
        [50102] = [new(Hero, Health, BaseAdd)],
        [50111] = [new(Hero, Attack)],
        [50112] = [new(Hero, Health)],
        [50121] = [new(Hero, AttackSpeed)],
        [50122] = [new(Hero, MoveSpeed, When: ByNight)],
        [50129] = [new(Hero, MoveSpeed, When: ByDay)],
        [50131] = [new(Hero, CritChance, BaseAdd), new(Hero, CritDamage, BaseAdd)],
        [50132] = [new(Hero, CritDamage, BaseAdd)],
        [50137] = [new(Hero, RespawnCooldown)],

        // troops
        [50003] = [new(Melee, Attack)],
        [50004] = [new(Archers, Attack)],
        [50008] = [new(Archers, AttackRange), new(Archers, Attack)],
        [50009] = [new(Melee, MoveSpeed), new(Melee, Health)],
        [50012] = [new(Fighters, Attack)],
        [50035] = [new(Barracks, BuildingSpawnBonusByLevel, BaseAdd), new(Melee, Attack), new(Melee, Health)],
        [50040] = [new(Archers, AttackRange), new(Archers, Attack), new(Archers, AttackSpeed)],
        [50043] = [new(Archers, Health)],
        [50044] = [new(Melee, Attack)],
        [50053] = [new(Archers, Attack, BaseAdd)],
        [50054] = [new(Melee, Health, BaseAdd)],
        [50061] = [new(Troops, MoveSpeed)],
        [50064] = [new(Barracks, BuildingSpawnBonus, BaseAdd)],
        [50065] = [new(Loft, BuildingSpawnBonus, BaseAdd)],
        [50106] = [new(Archers, Attack, BaseAdd)],
        [50107] = [new(Archers, Health, BaseAdd)],
        [50108] = [new(Melee, Attack, BaseAdd)],
        [50109] = [new(Melee, Health, BaseAdd)],
        [50113] = [new(Melee, Health)],
        [50114] = [new(Archers, Attack)],
        [50116] = [new(Archers, Health)],
        [50117] = [new(Melee, Attack)],
        [50123] = [new(Melee, MoveSpeed)],
        [50124] = [new(Melee, AttackSpeed)],
        [50125] = [new(Archers, MoveSpeed)],
        [50126] = [new(Archers, AttackSpeed)],
        [50130] = [new(Troops, MoveSpeed, When: ByDay)],
        [50133] = [new(Archers, CritChance, BaseAdd), new(Archers, CritDamage, BaseAdd)],
        [50134] = [new(Archers, CritDamage, BaseAdd)],
        [50142] = [new(Barracks, BuildingSpawnBonus, BaseAdd)],
        [50143] = [new(Loft, BuildingSpawnBonus, BaseAdd)],
        [50149] = [new(Archers, AttackRange, BaseAdd)],

        // buildings
        [50005] = [new(Towers, Attack)],
        [50006] = [new(Keep, AttackRange), new(Keep, Attack)],
        [50013] = [new(Buildings, Attack)],
        [50036] = [new(Keep, AttackRange), new(Keep, Attack), new(Keep, AttackSpeed), new(Keep, BuildingTargetCount, BaseAdd)],
        [50042] = [new(Fences, Health)],
        [50045] = [new(Keep, Health)],
        [50046] = [new(Towers, Health)],
        [50047] = [new(Towers, Attack)],
        [50050] = [new(Keep, Health, BaseAdd)],
        [50051] = [new(Towers, Health, BaseAdd)],
        [50052] = [new(Towers, Attack, BaseAdd)],
        [50055] = [new(Fences, Health, BaseAdd)],
        [50062] = [new(Buildings, Health)],
        [50103] = [new(Keep, Health, BaseAdd)],
        [50104] = [new(Towers, Health, BaseAdd)],
        [50105] = [new(Towers, Attack, BaseAdd)],
        [50110] = [new(Fences, Health, BaseAdd)],
        [50115] = [new(Fences, Health)],
        [50118] = [new(Keep, Health)],
        [50119] = [new(Towers, Health)],
        [50120] = [new(Towers, Attack)],
        [50127] = [new(Towers, AttackSpeed)],
        [50128] = [new(Keep, AttackSpeed)],
        [50135] = [new(Towers, CritChance, BaseAdd), new(Towers, CritDamage, BaseAdd)],
        [50136] = [new(Towers, CritDamage, BaseAdd)],
        [50148] = [new(Towers, AttackRange, BaseAdd)],
        [50150] = [new(Buildings, Health)],

        // all of ours, and the Gloam
        [50014] = [new(Everybody, CritChance, BaseAdd)],
        [50020] = [new(Everybody, AttackSpeed), new(Everybody, ReductionAttackCooldown, BaseAdd)],
        [50018] = [new(FlyingEnemies, Attack)],
        [50019] = [new(WalkingEnemies, MoveSpeed)],
        [50024] = [new(Enemies, MoveSpeed)],
        [50025] = [new(ShootingEnemies, Attack)],
        [50026] = [new(StrikingEnemies, Health)],
        [50033] = [new(Enemies, AttackSpeed)],
    };

    public static IEnumerable<int> All => all.Keys;
    /// <summary>
    /// An id that is not in the table, such as 50027 with its own class, gives an empty array, so
    /// callers can loop without a check.
    /// </summary>
    public static CardGain[] Of(int id) => all.GetValueOrDefault(id) ?? [];
    /// <summary>
    /// Keeps the order of the gains: 50056 gives CritChance and then CritDamage, each paired with
    /// false.
    /// </summary>
    public static (string, bool)?[] Taken(CardGain[] gains) => [.. gains.Select(static gain => ((string, bool)?)($"{gain.Stat}", false))];
    /// <summary>
    /// There must be at least as many values as gains, or the index fails; further values are
    /// ignored. The pairs are made only while somebody walks through them, and a second walk makes
    /// new modifiers, so whoever wants to keep one must hold on to it.
    /// </summary>
    public static IEnumerable<(CardGain Gain, RPGStatModifier Bonus)> Bonuses(CardGain[] gains, float[] values) => gains.Select((gain, place) => (gain, new RPGStatModifier(gain.Kind, values[place])));
}

/// <summary>
/// Puts one row to work in battle. Each gain is tested against its own target, since one card can
/// help different units: 50035 raises what the Barracks spawn, and the Attack and Health of Melee.
/// </summary>
sealed class PlainCard(CardGain[] gains, float[] values) : CardBase
{
    protected override void OnInit()
    {
        // Holds belongs inside the condition. A gain for the night is registered by day too and
        // just does not count yet; asked before Add, the answer from OnInit would stay for good.
        foreach (var (gain, bonus) in PlainCards.Bonuses(gains, values)) LastingBonuses.Add(this, unit => Includes(gain.Target, unit) && gain.Holds, gain.Stat, bonus);
    }
}
