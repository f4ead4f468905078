using static Lanternhold.EnumBase.Rarity;
using static Lanternhold.RPGStatType;
using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>Whom a favor makes stronger, in what, and by which value of its row.</summary>
readonly record struct Gain(Func<UnitBattleInterface, bool> Whom, RPGStatType Stat, char Value = 'a', RPGStatModType Kind = RPGStatModType.BasePercent, bool Tonight = false);

/// <summary>All favors that only make somebody stronger, or the Gloam weaker: one line each. Mighty ones take all that the hero has by a part, so whoever owns much feels them as well.</summary>
sealed class Strengthening(Gain[] gains, float[] values) : FavorBase
{
    /// <summary>No value of the row: by that part larger. Any more would hide what he fights.</summary>
    const char giant = '1';
    const float larger = .5f;

    /// <summary>Less than that of what somebody has already is no gift: other bonuses, or a limit, leave no more of it.</summary>
    const float least = .1f;

    /// <summary>They are there in any battle.</summary>
    static readonly Func<UnitBattleInterface, bool>[] always = [IsHero, IsKeep, IsGloam];

    static readonly Dictionary<(int Id, Rarity Rarity), Gain[]> all = new()
    {
        [(102, Rare)] = [new(IsKeep, Health)],
        [(102, Epic)] = [new(IsKeep, Attack)],
        [(102, Unique)] = [new(IsKeep, AttackRange), new(IsKeep, BuildingTargetCount, 'b', RPGStatModType.BaseAdd)],
        [(107, Rare)] = [new(IsHero, Health)],
        [(107, Epic)] = [new(IsHero, Attack)],
        [(107, Unique)] = [new(IsHero, Attack, Kind: RPGStatModType.TotalPercent), new(IsHero, Health, 'b', RPGStatModType.TotalPercent), new(IsHero, ScaleUnit, giant, RPGStatModType.BaseAdd)],
        [(108, Rare)] = [new(IsTroop, Health)],
        [(108, Epic)] = [new(IsTroop, Attack)],
        [(108, Unique)] = [new(IsTroop, Attack), new(IsTroop, Health, 'b'), new(IsTroop, ScaleUnit, giant, RPGStatModType.BaseAdd)],
        [(109, Rare)] = [new(IsTroop, AttackSpeed)],
        [(109, Epic)] = [new(IsHero, AttackSpeed)],
        [(109, Unique)] = [new(IsTroop, AttackSpeed), new(IsBuilding, AttackSpeed), new(IsHero, AttackSpeed)],
        [(121, Rare)] = [new(IsHero, MoveSpeed)],
        [(121, Epic)] = [new(IsHero, MoveSpeed)],
        [(121, Unique)] = [new(IsHero, MoveSpeed), new(IsHero, Attack, 'b', RPGStatModType.TotalPercent)],
        [(122, Rare)] = [new(IsHero, RespawnCooldown)],
        [(122, Epic)] = [new(IsHero, RespawnCooldown)],
        [(124, Rare)] = [new(IsTower, Health), new(IsFence, Health)],
        [(124, Epic)] = [new(IsTower, Health), new(IsFence, Health)],
        [(128, Rare)] = [new(IsGloam, Health)],
        [(128, Epic)] = [new(IsGloam, Health)],
        [(128, Unique)] = [new(IsGloam, ScaleUnit), new(IsGloam, Attack, 'b'), new(IsGloam, Health, 'c')],
        [(237, Legendary)] =
        [
            new(IsHero, Attack, Kind: RPGStatModType.TotalPercent, Tonight: true), new(IsHero, Health, 'b', RPGStatModType.TotalPercent, Tonight: true), new(IsHero, ScaleUnit, giant, RPGStatModType.BaseAdd, Tonight: true),
            new(IsTroop, Attack, Kind: RPGStatModType.TotalPercent, Tonight: true), new(IsTroop, Health, 'b', RPGStatModType.TotalPercent, Tonight: true), new(IsTroop, ScaleUnit, giant, RPGStatModType.BaseAdd, Tonight: true),
        ],
        [(230, Unique)] = [new(IsTower, Attack, Tonight: true)],
        [(231, Unique)] = [new(IsHero, Attack, Tonight: true)],
        [(232, Unique)] = [new(IsArcher, Attack, Tonight: true)],
        [(230, Legendary)] = [new(IsTower, BuildingTargetCount, Kind: RPGStatModType.BaseAdd, Tonight: true)],
        [(231, Legendary)] = [new(IsHero, Attack, Kind: RPGStatModType.TotalPercent, Tonight: true), new(IsHero, RespawnCooldown, 'b', RPGStatModType.TotalPercent, Tonight: true)],
        [(232, Legendary)] = [new(IsArcher, Attack, Tonight: true), new(IsArcher, AttackSpeed, 'b', Tonight: true)],
        [(241, Legendary)] = [new(IsArcher, BuildingTargetCount, Kind: RPGStatModType.BaseAdd)],
    };

    /// <summary>These are the same at two rarities, but for their values.</summary>
    static readonly (int Id, Gain Gain)[] alike =
    [
        (200, new(IsHero, Health)), (201, new(IsFootman, Health)), (202, new(IsArcher, Health)), (203, new(IsKeep, Health)), (204, new(IsTower, Health)),
        (205, new(IsFence, Health)), (206, new(IsHero, Attack)), (207, new(IsFootman, Attack)), (208, new(IsArcher, Attack)), (209, new(IsKeep, Attack)),
        (210, new(IsTower, Attack)), (211, new(IsHero, AttackSpeed)), (212, new(IsHero, MoveSpeed)),
    ];

    static Strengthening()
    {
        foreach (var (id, gain) in alike) all[(id, Rare)] = all[(id, Epic)] = [gain];
    }

    public static IEnumerable<(int, Rarity)> All => all.Keys;
    public static Gain[]? Of(int id, Rarity rarity) => all.GetValueOrDefault((id, rarity));

    /// <summary>It only helps troops or buildings.</summary>
    public static bool IsOfHold(int id, Rarity rarity) => Of(id, rarity) is { } gains && !gains.Any(static gain => always.Contains(gain.Whom));

    /// <summary>They are not there: no gift for somebody who has built none of them yet.</summary>
    public static bool IsForNobody(int id, Rarity rarity) => IsOfHold(id, rarity) && !Helped(Of(id, rarity)!).Any();

    static IEnumerable<UnitBattleInterface> Helped(Gain[] gains) => There(unit => gains.Any(gain => gain.Whom(unit)));

    public override FavorNow? Now => gains.Any(static gain => always.Contains(gain.Whom)) ? null : FavorNow.Of(gains[0].Whom);

    /// <summary>Of several that share a value, the first one who is there tells it.</summary>
    public override float[] Told(float[] values)
    {
        float[] told = [.. values];
        foreach (var alike in Parts.GroupBy(static gain => gain.Value - 'a'))
            if (alike.FirstOrDefault(static gain => Helped([gain]).Any()) is { Whom: not null } gain) told[alike.Key] = Felt(Helped([gain]), gain.Stat, values[alike.Key]);
        return told;
    }

    /// <summary>Those that add a part to what somebody has.</summary>
    IEnumerable<Gain> Parts => gains.Where(static gain => gain.Kind == RPGStatModType.BasePercent && gain.Whom != IsGloam);

    public override bool IsUnfelt => Told(values) is var told && Parts.Any() && Parts.All(gain => MathF.Abs(told[gain.Value - 'a']) < least);

    /// <summary>Who has so much less health has lost that by it.</summary>
    readonly float thinner = gains.Where(static gain => gain.Whom == IsGloam && gain.Stat == Health).Sum(gain => -values[gain.Value - 'a']);
    protected override float PartIn(in Hit hit) => Math.Min(1, base.PartIn(hit) + (hit.Defender is EnemyDataContainer { IsLulled: false } ? thinner : 0));

    protected override bool IsForTonight => Array.Exists(gains, static gain => gain.Tonight);

    /// <summary>Soldiers are too many.</summary>
    protected override IEnumerable<UnitBattleInterface> Workers => Helped(gains).Where(static unit => IsHero(unit) || IsBuilding(unit)).DefaultIfEmpty(Hero);

    /// <summary>Whoever gets it shows it.</summary>
    protected override void OnPick()
    {
        foreach (var unit in Helped(gains)) PoolService.Spawn("GamePlay/Favor/stronger", unit.UnitTransform.Position, parent: unit.UnitTransform);
    }

    protected override void OnInit()
    {
        foreach (var gain in gains)
            LastingBonuses.Add(this, unit => gain.Whom(unit) && (!gain.Tonight || IsTonight), gain.Stat, new(gain.Kind, gain.Value == giant ? larger : values[gain.Value - 'a']));
    }
}
