using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Tonight's thieves go for something else, or come by another road. The signs, the forecast and the alarms read the same night, so they all say so, and the posts want another plan.</summary>
abstract class Roads : FavorBase
{
    /// <summary>As if it were not there.</summary>
    bool isAside;
    string outcome = "";
    float light;

    public override float LightSpared => light;
    public override string Outcome => outcome;
    protected override bool IsForTonight => true;

    /// <summary>Those of a night that has not been changed yet who walk past everybody.</summary>
    internal static IEnumerable<EnemyData> Tonight => (ModeService.GetSpawnDataByWave()?.enemies ?? []).Where(RoadForecast.IsThief);

    /// <param name="thieves">Those of the night.</param>
    protected abstract void Send(List<EnemyData> night, List<EnemyData> thieves);

    protected override void OnInit() => Hear(EventName.GamePlay.ShareOutWave, night => { if (IsTonight && !isAside) Send(night, night.FindAll(RoadForecast.IsThief)); });

    protected override void OnPick() => EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);

    /// <summary>What the night would have cost without it, with the same soldiers posted as well as they could be then.</summary>
    protected override void OnStartNight()
    {
        if (!IsTonight || !BattleManager.IsForetold) return;
        var now = new RoadForecast();
        var (usual, houses) = Without([.. RoadGuard.Halls.Where(static hall => RoadGuard.PostOf(hall) != null)]);
        light = usual - now.Usual;
        var spared = houses - now.Houses;
        List<string> told = [];
        if (spared != 0) told.Add(Texts.Get("common", "best_houses", Signed(spared, $"{Math.Abs(spared)}")));
        if (light <= -least) told.Add(Texts.Get("common", "best_light", Signed(light, U.FormatPercent(MathF.Round(-light, 2)))));
        outcome = told.Count > 0 ? string.Join(", ", told) : Texts.Get("common", light >= least ? "best_ridden_did" : "best_quiet");

        static string Signed(float gain, string figure) => $"{(gain < 0 ? '−' : '+')}{figure}";
    }
    const float least = .005f;

    (float Light, int Houses) Without(List<BuildingDataContainer> posted)
    {
        var posts = RoadGuard.PostOf;
        var told = EnemyIndicatorService.ListCluster.SelectMany(static road => road.listElement).Select(static place => (Place: place, Told: place.indicatorDelivery)).ToList();
        try
        {
            (isAside, RoadGuard.PostOf) = (true, static _ => null);
            foreach (var (place, _) in told) place.indicatorDelivery = new(place.spawnPointId, SpawnPoint.PartOf(place.spawnPointId), place.spawnPointPosition);
            return RoadGuard.Without(Wards, () =>
            {
                var forecast = new RoadForecast(free: posted);
                return (forecast.Usual, forecast.Houses);
            });
        }
        finally
        {
            (isAside, RoadGuard.PostOf) = (false, posts);
            foreach (var (place, was) in told) place.indicatorDelivery = was;
        }
    }
}

/// <summary>A part of each crowd for the keep goes for the houses: fewer to stop there, if somebody stands in the gardens.</summary>
[Favor(252, Legendary), Needs(Need.Boss | Need.Thieves | Need.Houses)]
sealed class DecoyLamps(float part, int guest) : Roads
{
    protected override void Send(List<EnemyData> night, List<EnemyData> thieves)
    {
        foreach (var crowd in thieves.Where(static one => one.IsStraight))
        {
            var lured = crowd.Copy();
            // as many more of them as come for the light
            (lured.enemyId, lured.spawnNumber) = (guest, (int)MathF.Round(part * crowd.spawnNumber * (1 + CharacterService.Eager)));
            if (lured.spawnNumber == 0) continue;
            crowd.spawnNumber -= (int)MathF.Round(part * crowd.spawnNumber);
            night.Add(lured);
        }
    }
}

/// <summary>Who came for the houses finds only one light, and has told his friends.</summary>
[Favor(253, Legendary), Needs(Need.Boss | Need.Thieves | Need.Burglars)]
sealed class HomeEarly(int friends) : Roads
{
    protected override void Send(List<EnemyData> night, List<EnemyData> thieves)
    {
        if (thieves.Where(static one => one.IsStraight).MaxBy(static one => one.spawnNumber) is not { } first) return;
        foreach (var crowd in thieves.Where(static one => !one.IsStraight))
            (crowd.enemyId, crowd.enemyLevel, crowd.spawnNumber) = (first.enemyId, first.enemyLevel, Math.Max(1, (int)MathF.Round(friends * crowd.spawnNumber / (1 + CharacterService.Eager))));
    }
}

/// <summary>Heaps that came by several roads come one after the other by the busiest, and by that of the boss only if there is no other.</summary>
[Favor(254, Legendary), Needs(Need.Boss | Need.Thieves | Need.TwoRoads)]
sealed class OneWayStreet(float more) : Roads
{
    protected override void Send(List<EnemyData> night, List<EnemyData> thieves)
    {
        var his = night.Find(static one => U.IsBoss(one.enemyId))?.spawnLocation;
        if (thieves.GroupBy(static one => one.spawnLocation).MaxBy(road => (road.Key != his, road.Sum(static one => one.spawnNumber))) is not { Key: var only }) return;
        foreach (var crowd in thieves) (crowd.spawnLocation, crowd.spawnNumber) = (only, (int)MathF.Round((1 + more) * crowd.spawnNumber));
    }
}
