namespace Lanternhold;

/// <summary>
/// What the coming night costs at the most who leaves those to the soldiers who walk past everybody to the keep or the houses: as many are stopped as <see cref="RoadGuard"/> keeps, those for the keep first.
/// </summary>
public sealed class RoadForecast
{
    /// <summary>So many of a kind come by a road, and so many of them get past all who were posted there.</summary>
    public sealed class Crowd(IndicatorCluster road, int guest, int all)
    {
        public readonly IndicatorCluster road = road;
        public readonly int guest = guest, all = all;
        public int past = all;

        public bool IsForHouses => RoadGuard.IsForHouses(guest);
    }

    /// <summary>Soldiers with a flag, and how many more they can stop.</summary>
    sealed class Squad(BuildingDataContainer hall, Vector2 flag, int room)
    {
        public readonly bool isLoft = hall.Is(UnitTag.Loft);
        readonly (List<IndicatorCluster> Roads, bool IsForAll) post = RoadPosts.Of(flag);

        public bool IsAgainst(Crowd crowd) => post.Roads.Contains(crowd.road) && (post.IsForAll || crowd.IsForHouses);

        public void Stop(Crowd crowd)
        {
            if (!IsAgainst(crowd) || !RoadGuard.Stops(hall, crowd.guest)) return;
            var many = Math.Min(room, crowd.past);
            (room, crowd.past) = (room - many, crowd.past - many);
        }
    }

    /// <summary>The colour of a number that would be better with what he is about to build.</summary>
    public static readonly Tint Saved = Tint.Parse("#A8F070");

    public readonly List<Crowd> crowds;
    readonly List<Squad> squads;

    /// <param name="next">As if that had its next level already.</param>
    public RoadForecast(BuildingDataContainer? next = null)
    {
        crowds = [.. EnemyIndicatorService.GetListActiveCluster()
            .SelectMany(static road => road.Coming.Where(IsThief).GroupBy(static one => one.enemyId).Select(kind => new Crowd(road, kind.Key, kind.Sum(SpawnPointThread.CountOf))))
            .OrderBy(static crowd => crowd.IsForHouses)];
        squads = [.. RoadGuard.Halls.Select(hall => RoadGuard.PostOf(hall) is { } flag ? new Squad(hall, flag, RoadGuard.Most(hall) + (hall == next ? RoadGuard.More(hall) : 0)) : null).OfType<Squad>().OrderBy(static squad => squad.isLoft)];
        foreach (var crowd in crowds) foreach (var squad in squads) squad.Stop(crowd);
        if (next is { IsBuilt: false } && Whom.IsHall(next) && Lacks(next) is { } place && new Squad(next, place, RoadGuard.More(next)) is var fresh) crowds.ForEach(fresh.Stop);
    }

    /// <summary>He has come for the keep or the houses, and sets out so many seconds before the boss at least: others only come with him.</summary>
    public static bool IsThief(EnemyData guest) => RoadGuard.IsThief(guest.enemyId)
        && !(ModeService.GetSpawnDataByWave()?.enemies.FirstOrDefault(static one => U.IsBoss(one.enemyId))?.indicatorTime < guest.indicatorTime + ahead);
    const float ahead = 10;

    /// <summary>With the next level of what the player would build: its sheet is open, or he points at its price or stands there.</summary>
    public static RoadForecast? Next => ((UILoader.TopModal as PickStraitManager)?.Building ?? PointedBuilding.Now ?? PressedThings.Signs.FirstOrDefault(static sign => sign.price.Size > 1)?.data) is { } building && Whom.IsHall(building) ? new(building) : null;

    /// <summary>Before a boss a new squad joins others who are too few, and the first one of all goes where somebody gets past.</summary>
    public Vector2? Lacks(BuildingDataContainer hall) => BattleManager.CheckBossContainInWave()
        && crowds.Find(crowd => crowd.past > 0 && RoadGuard.Stops(hall, crowd.guest) && (squads.Exists(squad => squad.IsAgainst(crowd)) || !RoadGuard.Halls.Any(other => other != hall))) is { } crowd
        ? RoadPosts.PlaceAt(crowd.road, crowd.IsForHouses) : null;

    /// <summary>Which part of the keep's light is gone then.</summary>
    public float Light => LightOf(crowds);

    /// <summary>The same by those alone.</summary>
    public static float LightOf(List<Crowd> crowds) => RoadGuard.Enough * crowds.Sum(static crowd => crowd.IsForHouses ? 0 : crowd.past);

    /// <summary>How many houses fall to the others.</summary>
    public int Houses => (int)MathF.Ceiling(crowds.Sum(static crowd => crowd.IsForHouses ? crowd.past : 0) / forHouse);
    const float forHouse = 1.5f;
}
