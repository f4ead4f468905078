using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>
/// Whoever walks past everybody to the keep, or to the houses, is stopped by soldiers who were posted on his way. Each squad stops so many in a night, and from these nobody gets past it:
/// who has laid all its soldiers to sleep waits at their flag for the next one. Who flies is stopped by archers only.
/// </summary>
public sealed class RoadGuard : BattleListener
{
    /// <summary>Seconds from one look around to the next, and for which one minds who has stopped him, or waits.</summary>
    const float look = .25f, minds = 1;

    /// <summary>World units from a flag, or from a soldier, to whom he stops; and from a flag to where a soldier still belongs to it.</summary>
    public const float Near = 5.5f;
    const float post = 7;

    /// <summary>How many one stops who fights hand to hand, and how many an archer.</summary>
    const int soldier = 2, archer = 1;

    /// <summary>Who has come for the keep or the houses this night: which squad has stopped him, whether he has got there, and which part of the keep's light he has taken.</summary>
    sealed class Thief
    {
        public BuildingDataContainer? by;
        public bool isThere;
        public float light;
    }
    readonly Dictionary<EnemyDataContainer, Thief> thieves = [];

    /// <summary>Those that have a flag, and where; how many each squad has stopped, and how many each soldier has before him now.</summary>
    readonly Dictionary<BuildingDataContainer, Vector2> posts = [];
    readonly Dictionary<BuildingDataContainer, int> stopped = [];
    readonly Dictionary<UnitBattleInterface, int> before = [];

    EffectBase? waits;
    double next;

    static readonly Func<BuildingDataContainer, Vector2?> nowhere = static _ => null;

    /// <summary>Where the soldiers of a hall were posted; the small map knows.</summary>
    public static Func<BuildingDataContainer, Vector2?> PostOf { get; set; } = nowhere;
    static RoadGuard() => Host.AtEnd(static () => PostOf = nowhere);

    public static IEnumerable<BuildingDataContainer> Halls => BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && Whom.IsHall(one));

    /// <summary>So many a squad stops.</summary>
    public static int Most(BuildingDataContainer hall) => hall.SquadSize * Each(hall);
    static int Each(BuildingDataContainer hall) => hall.Is(UnitTag.Loft) ? archer : soldier;

    /// <summary>So many more it would with its next level.</summary>
    public static int More(BuildingDataContainer hall) => (int)BuildingGain.Of(hall).Find(static gain => gain.Picture == "people").Amount * Each(hall);

    /// <summary>He has come for the houses.</summary>
    public static bool IsForHouses(int guest) => !U.IsBoss(guest) && (guest.Is(UnitTag.BuildingDestroyer) || guest.Is(UnitTag.Fly));

    /// <summary>He would walk past everybody.</summary>
    public static bool IsThief(int guest) => !U.IsBoss(guest) && (guest.Is(UnitTag.BaseDestroyer) || IsForHouses(guest));

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartNight, () => { thieves.Clear(); stopped.Clear(); });
        Hear(EventName.GamePlay.BuildingHurt, Bite);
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
    public List<RoadToll> Tolls => [.. thieves.GroupBy(static one => LastNight.Side(LastNight.RoadOf(one.Key)))
        .Select(static road => new RoadToll(road.Key, road.CountBy(static one => one.Key.UnitId).MaxBy(static kind => kind.Value).Key, road.Count(), road.Count(static one => one.Value is { by: not null, isThere: false }),
            road.Count(static one => one.Value.isThere), road.Sum(static one => one.Value.light))).OrderByDescending(static road => road.Light)];

    public override void OnFrame()
    {
        if (!BattleManager.IsNight || Time.Now < next) return;
        next = Time.Now + look;
        foreach (var guest in BattleManager.enemyList) if (IsThief(guest.UnitId) && guest is EnemyDataContainer thief && !thieves.ContainsKey(thief)) thieves[thief] = new();
        posts.Clear();
        foreach (var hall in BuildingService.buildingDict.Values) if (hall.IsBuilt && Whom.IsHall(hall) && !BattleManager.IsDie(hall) && PostOf(hall) is { } flag) posts[hall] = flag;
        if (posts.Count == 0) return;
        before.Clear();
        foreach (var guest in BattleManager.enemyList) if (guest.Minds is { } one) before[one] = before.GetValueOrDefault(one) + 1;
        foreach (var (guest, thief) in thieves)
        {
            if (BattleManager.IsDie(guest)) continue;
            // who was called away leaves the road to them
            if (thief.by is { } left && !posts.ContainsKey(left))
            {
                stopped[left]--;
                thief.by = null;
            }
            if (thief.by == null && (thief.by = First(guest)) is { } first) stopped[first] = stopped.GetValueOrDefault(first) + 1;
            if (thief.by is { } hall) Hold(guest, hall, posts[hall]);
        }
    }

    /// <summary>Archers are left for those whom nobody else stops.</summary>
    BuildingDataContainer? First(EnemyDataContainer guest)
    {
        BuildingDataContainer? first = null;
        foreach (var (hall, flag) in posts)
            if ((first == null || first.Is(UnitTag.Loft)) && (hall.Is(UnitTag.Loft) || !guest.UnitId.Is(UnitTag.Fly)) && stopped.GetValueOrDefault(hall) < Most(hall) && IsMet(guest, hall, flag)) first = hall;
        return first;
    }

    static bool IsMet(EnemyDataContainer guest, BuildingDataContainer hall, Vector2 flag)
    {
        if (Vector2.Distance(guest.UnitTransform.Position, flag) < Near) return true;
        foreach (var troop in BattleManager.allyList)
            if (IsThere(troop, hall, flag) && Vector2.Distance(guest.UnitTransform.Position, troop.UnitTransform.Position) < Near) return true;
        return false;
    }

    static bool IsThere(TroopsDataContainer troop, BuildingDataContainer hall, Vector2 flag) =>
        troop.BuildingSpawnUniqueId == hall.UniqueId && !BattleManager.IsDie(troop) && Vector2.Distance(troop.UnitTransform.Position, flag) < post;

    /// <summary>He goes on with whom he has before him, or goes to the one who has the fewest.</summary>
    void Hold(EnemyDataContainer guest, BuildingDataContainer hall, Vector2 flag)
    {
        var by = guest.Minds as TroopsDataContainer;
        if (by == null || !IsThere(by, hall, flag))
        {
            by = null;
            foreach (var troop in BattleManager.allyList)
                if (IsThere(troop, hall, flag) && (by == null || before.GetValueOrDefault(troop) < before.GetValueOrDefault(by))) by = troop;
            if (by != null) before[by] = before.GetValueOrDefault(by) + 1;
        }
        if (by != null) guest.Mind(by, minds);
        else EffectInGameService.AddEffect((waits ??= EffectFactory.Get(EffectID.Channeling))?.SetDuration(minds, this), guest);
    }
}

/// <summary>Those who came by one road for the keep or the houses.</summary>
/// <param name="Guest">Most of them are of that kind.</param>
/// <param name="Stopped">So many posted soldiers have stopped.</param>
/// <param name="Past">So many got there.</param>
/// <param name="Light">Which part of the keep's light they have taken.</param>
public sealed record RoadToll(string Side, int Guest, int All, int Stopped, int Past, float Light)
{
    public string From => Texts.Get("battle", Side);
}
