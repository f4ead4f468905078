namespace Lanternhold;

/// <summary>
/// On the keep: by day small feet run along the ways that guests will take, in the colours of their roads, also to the houses that fall to them: for a moment in the morning, and while one points at what lies at the edge of the window for a road, or has just pressed it.
/// </summary>
public sealed class RoadFeet : View
{
    /// <summary>Seconds for which they stay, in the morning too, and in which they fade; and how many more there are with each second.</summary>
    const float stays = 1.2f, morning = 4, fades = .5f, fast = 40;

    /// <summary>Half of a foot, and how far it is from the middle of the way.</summary>
    static readonly Vector2 foot = new(.23f, .13f);
    const float beside = .2f;

    const float faint = .9f;
    static readonly Tint edge = Tint.Parse("#3A2140");

    static readonly List<(List<Vector2> Way, Tint Tint)> ways = [];
    static (IndicatorCluster? Road, Vector2 Goal) shown;
    static double since, until;

    /// <summary>He points at something that lies there for this road.</summary>
    public static IndicatorCluster? Pointed => shown.Road;
    bool isGreeted;

    public RoadFeet() => layer = Marks;

    static RoadFeet() => Host.AtEnd(Clear);

    static void Clear()
    {
        ways.Clear();
        (shown, since, until) = (default, 0, 0);
    }

    /// <summary>All of the land.</summary>
    protected override float Reach => 60;

    /// <summary>While somebody points there.</summary>
    /// <param name="goal">Where they go.</param>
    public static void Point(Element sign, IndicatorCluster road, Vector2 goal)
    {
        if (sign.opacity == 0 || Input.Pointer is not { } pixel || !sign.OnWindow.Contains(pixel)) return;
        if (shown != (road, goal))
        {
            Clear();
            (shown, since) = ((road, goal), Time.UnscaledNow);
            Add(road, goal);
            if (Scenes.Find<HousesInDanger>()?.Of(road) is { Count: > 0 } ruins) AddRuins(road, ruins);
        }
        until = Time.UnscaledNow + stays;
    }

    static void Add(IndicatorCluster road, Vector2 goal)
    {
        foreach (var gate in RoadPosts.Gates(road)) if (gate.enemyDatas.Length > 0) ways.Add((gate.WayTo(goal), WaveMarkers.TintOf(road)));
    }

    /// <summary>From where most of those come who tear them down, and on from one to the next.</summary>
    static void AddRuins(IndicatorCluster road, List<KeyValuePair<BuildingDataContainer, RoadForecast.Crowd>> ruins)
    {
        var by = ruins[0].Value.guest;
        if (RoadPosts.Gates(road).FirstOrDefault(gate => Array.Exists(gate.enemyDatas, one => one.enemyId == by)) is { } gate)
            ways.Add((gate.WayTo(by.Is(UnitTag.Fly), [.. ruins.Select(static ruin => ruin.Key.UnitTransform.Position)]), WaveMarkers.TintOf(road)));
    }

    public override void OnFrame()
    {
        if (!ScreenEnemyWaveInfo.IsTold)
        {
            isGreeted = false;
            if (ways.Count > 0) Clear();
        }
        else if (!isGreeted && Lookout.IsStill && !BattleDay.IsTelling && UILoader.IsNoModalShowed())
        {
            isGreeted = true;
            Clear();
            foreach (var road in EnemyIndicatorService.Waiting) Add(road, ModeService.CenterPoint);
            (since, until) = (Time.UnscaledNow, Time.UnscaledNow + morning);
        }
        else if (ways.Count > 0 && Time.UnscaledNow > until) Clear();
    }

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        var seen = faint * Math.Min(1, (float)(until - Time.UnscaledNow) / fades);
        var most = (int)((Time.UnscaledNow - since) * fast);
        foreach (var (way, tint) in ways)
            for (var i = 0; i + 1 < Math.Min(way.Count, most); i++)
            {
                var ahead = (way[i + 1] - way[i]).Direction();
                var at = Camera.ToWindow(way[i] + new Vector2(-ahead.Y, ahead.X) * (i % 2 == 0 ? beside : -beside));
                var turned = Matrix3x2.CreateRotation(MathF.Atan2(-ahead.Y, ahead.X)) * Matrix3x2.CreateTranslation(at);
                foreach (var (grows, colour) in (ReadOnlySpan<(float, Tint)>)[(1.35f, edge), (1, tint)])
                    list.Add(Pictures.Disc, Matrix3x2.CreateScale(foot * grows * Camera.PixelsPerUnit / 64) * turned, colour.Fade(seen));
            }
    }
}
