using static Lanternhold.EnumBase;

namespace Lanternhold;

// What those take of the keep's light who get there, and what each road has cost.
public sealed partial class RoadGuard
{
    /// <summary>Which part of the keep's light so many take who get there in the night of a boss: each the same, so that whoever is stopped counts, and from a higher keep less.</summary>
    /// <param name="spared">See <see cref="Spared"/>.</param>
    public static float Drunk(int many, int level, float spared) => (1 - spared) * deep * MathF.Pow(higher, level - 1) * many;
    public static float Drunk(int many) => Drunk(many, BuildingService.Keep?.Level ?? 1, Spared());
    const float deep = .048f, higher = .92f;

    /// <summary>The building that spares the keep beside tonight's boss does so before he comes as well: which part of the light, by its level.</summary>
    /// <param name="next">As if that had its next level already.</param>
    public static float Spared(BuildingDataContainer? next = null)
    {
        var cards = BattleManager.mainBuilding is { } keep ? Help(keep, next?.Price ?? 0) : 0;
        return Dreaded.Sparing is { } kind ? cards + sparing * Math.Max(BossActs.Best(kind, early: true)?.Level ?? 0, next?.Is(kind) == true ? next.Level + 1 : 0) : cards;
    }
    const float sparing = .06f;

    /// <summary>Who has come for the houses only tastes it; all others drink for so many seconds.</summary>
    const float crumb = .001f, drinks = 10.8f;

    /// <summary>Whoever gets to the keep may drink so much.</summary>
    void ShareOut()
    {
        var all = Drunk(1);
        foreach (var (guest, thief) in thieves)
            if (thief.light == 0 && !BattleManager.IsDie(guest) && !IsForHouses(guest.UnitId)) (guest.Thirst, guest.Sip) = (all, all / Math.Max(1, drinks * guest.GetStat(RPGStatType.AttackSpeed)));
    }

    void Bite(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is not EnemyDataContainer guest || !thieves.TryGetValue(guest, out var thief)) return;
        var isKeep = hit.defender == BattleManager.mainBuilding;
        // who was stopped may strike at what stands there
        thief.isThere |= isKeep || thief.by == null && hit.defender.IsTown();
        if (isKeep) thief.light += hit.finalDamage / hit.defender.MaxHealth;
    }

    /// <summary>What has become of them, road by road, the one first that has cost most light.</summary>
    public List<RoadToll> Tolls => [.. thieves.Where(static one => !one.Value.isLate).GroupBy(static one => LastNight.Side(LastNight.RoadOf(one.Key))).Select(Toll).OrderByDescending(static road => road.Light)];

    static RoadToll Toll(IGrouping<string, KeyValuePair<EnemyDataContainer, Thief>> road)
    {
        var kind = road.CountBy(static one => one.Key.UnitId).MaxBy(static kind => kind.Value).Key;
        var away = road.Where(static one => !one.Value.isThere).ToList();
        var hadSoldiers = road.Any(static one => one.Value.by is { } by && Whom.IsHall(by));
        return new(road.Key, kind, road.Count(), hadSoldiers ? away.Count : 0, road.Count() - away.Count, road.Sum(static one => one.Value.light), away.Count(static one => !IsForHouses(one.Key.UnitId)));
    }
}

/// <summary>Those who came by one road for the keep or the houses.</summary>
/// <param name="Guest">Most of them are of that kind.</param>
/// <param name="Stopped">So many got neither to the keep nor to a house, where soldiers were posted.</param>
/// <param name="Past">So many got there.</param>
/// <param name="Light">Which part of the keep's light they have taken.</param>
/// <param name="Thirsty">So many who did not get there had come for that.</param>
public sealed record RoadToll(string Side, int Guest, int All, int Stopped, int Past, float Light, int Thirsty)
{
    public string From => Texts.Get("battle", Side);
}
