namespace Lanternhold;

/// <summary>One place from which enemies come, and what it last announced.</summary>
public sealed class IndicatorClusterElement
{
    public int spawnPointId;
    public Vector2 spawnPointPosition;
    public IndicatorDelivery? indicatorDelivery;
}

/// <summary>Where the coming wave comes from: places that lie near each other count as one.</summary>
public static class EnemyIndicatorService
{
    /// <summary>World units from one place to the next.</summary>
    const float linked = 5;

    static readonly Dictionary<int, IndicatorClusterElement> _dictClusterElement = [];
    static readonly List<IndicatorCluster> _listCluster = [];

    /// <summary>The same in the order in which somebody comes by them for the first time.</summary>
    static readonly List<IndicatorCluster> numbered = [];

    /// <summary>Those that have begun to send their enemies this night.</summary>
    static readonly HashSet<IndicatorCluster> _setClusterFinish = [];

    static readonly Listeners heard = new()
    {
        { EventName.GamePlay.IndicatorShow, HandleIndicatorShow }, { EventName.GamePlay.IndicatorFinish, HandleIndicatorFinish },
        { EventName.GamePlay.FinishNight, _setClusterFinish.Clear },
    };

    static EnemyIndicatorService() => Host.AtEnd(Destroy);

    public static List<IndicatorCluster> ListCluster => _listCluster;

    /// <summary>Single places show nothing of their own.</summary>
    public static bool IsShowNewIndicator() => true;

    public static void Init(SpawnPointManager manager)
    {
        Destroy();
        heard.Begin(Buses.EventGamePlayManager);
        var elements = manager.spawnPoints.ConvertAll(static p => new IndicatorClusterElement { spawnPointId = p.id, spawnPointPosition = p.GetSpawnPointPosition() });
        foreach (var element in elements) _dictClusterElement.TryAdd(element.spawnPointId, element);
        _listCluster.AddRange(ClusterHelper.GroupByDistance(elements, linked));
        numbered.AddRange(_listCluster.OrderBy(FirstUse));
    }

    public static void Destroy()
    {
        heard.End();
        _dictClusterElement.Clear();
        _listCluster.Clear();
        numbered.Clear();
        _setClusterFinish.Clear();
    }

    public static bool IsClusterFinish(IndicatorCluster cluster) => _setClusterFinish.Contains(cluster);

    /// <summary>Those from which somebody will come.</summary>
    public static List<IndicatorCluster> GetListActiveCluster() =>
        _listCluster.FindAll(static c => c.listElement.Exists(static e => e.indicatorDelivery is { enemyDatas.Length: > 0 }));

    /// <summary>Those of them from which nobody has come yet this night.</summary>
    public static List<IndicatorCluster> Waiting => GetListActiveCluster().FindAll(static cluster => !IsClusterFinish(cluster));

    /// <summary>Those of them from which somebody is still to come.</summary>
    public static List<IndicatorCluster> ToCome => GetListActiveCluster().FindAll(static cluster => cluster.Guests > 0);

    /// <summary>The number of a road, from 1 on, which it keeps all days of a battle.</summary>
    public static int NumberOf(IndicatorCluster road) => numbered.IndexOf(road) + 1;

    /// <summary>In which night somebody comes by it, and when; whom no night names comes after all others.</summary>
    static (int Night, float Time) FirstUse(IndicatorCluster road)
    {
        for (var night = 0; night < ModeService.GetMaxWave(); night++)
            if ((ModeService.GetCurrentWorldMapConfig()?.GetSpawnData(night)?.enemies ?? []).Where(entry => road.listElement.Exists(place => place.spawnPointId == entry.spawnLocation)).MinBy(static entry => entry.indicatorTime) is { } first)
                return (night, first.indicatorTime);
        return (int.MaxValue, 0);
    }

    /// <summary>What is reckoned as if that came from each place.</summary>
    public static T As<T>(Func<int, EnemyData[]> coming, Func<T> reckon)
    {
        var told = _listCluster.SelectMany(static road => road.listElement).Select(static place => (Place: place, Told: place.indicatorDelivery)).ToList();
        try
        {
            foreach (var (place, _) in told) place.indicatorDelivery = new(place.spawnPointId, coming(place.spawnPointId), place.spawnPointPosition);
            return reckon();
        }
        finally { foreach (var (place, was) in told) place.indicatorDelivery = was; }
    }

    static void HandleIndicatorShow(IndicatorDelivery coming)
    {
        if (coming.enemyDatas != null && _dictClusterElement.TryGetValue(coming.id, out var element)) element.indicatorDelivery = coming;
    }

    static void HandleIndicatorFinish(int id)
    {
        if (_listCluster.Find(c => !IsClusterFinish(c) && c.listElement.Exists(e => e.spawnPointId == id)) is { } begun) _setClusterFinish.Add(begun);
    }
}
