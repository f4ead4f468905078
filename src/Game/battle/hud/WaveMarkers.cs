namespace Lanternhold;

/// <summary>Shows by day, and by night until they come, who will come from where: at that place, or at the edge of the screen on the way to it.</summary>
public sealed class WaveMarkers : BattleListener
{
    const string marker = "GamePlay/Hud/wave_marker";

    /// <summary>The hero shows through a mark that he rides under.</summary>
    const float heroSize = 60;

    /// <summary>Half of a sign for building, with some room; and how quickly a mark goes aside for one.</summary>
    static readonly Vector2 signSize = new(64, 40);
    const float hurry = 8, arrowSize = 26;

    readonly List<BuildSlot> signs = [];
    List<IndicatorCluster> coming = [];
    readonly List<WaveMarker> markers = [];
    bool isStale;

    public override void OnCreate()
    {
        foreach (var name in (ReadOnlySpan<string>)[EventName.GamePlay.IndicatorShow, EventName.GamePlay.IndicatorFinish, EventName.GamePlay.FinishNight, EventName.GamePlay.Win, EventName.GamePlay.Lose])
            Hear(name, () => isStale = true);
    }

    public override void OnLateFrame()
    {
        if (isStale) Refresh();
        for (var i = 0; i < coming.Count; i++) Place(markers[i], coming[i].centerPosition);
    }

    void Refresh()
    {
        isStale = false;
        coming = ModeService.IsShowBattleResult || !ModeService.CheckCondition(ModeCondition.ShowEnemyIndicator) ? []
            : EnemyIndicatorService.GetListActiveCluster().FindAll(static c => !EnemyIndicatorService.IsClusterFinish(c));
        Get<Element>()!.Fill<WaveMarker, IndicatorCluster>(marker, coming, static (mark, cluster) => mark.SetData(cluster));
        markers.Clear();
        Object.GetAll(into: markers);
        signs.Clear();
        signs.AddRange(Scenes.FindAll<BuildSlot>(inactive: true));
    }

    /// <summary>A mark lies within that distance of a place.</summary>
    public bool Covers(Vector2 at, Vector2 half)
    {
        for (var i = 0; i < coming.Count; i++)
            if (Vector2.Abs(markers[i].WindowPosition / Screen.Scale - at) - half - markers[i].Inside.Size / 2 is { X: < 0, Y: < 0 }) return true;
        return false;
    }

    /// <summary>How far a mark of that half size has to go aside for a sign that it would hide, where there is room.</summary>
    public Vector2 Aside(Vector2 at, Vector2 half)
    {
        if (Hidden(at, half) is not { } sign) return default;
        // above and below also for the arrow
        var (way, room) = (sign - at, half + signSize + new Vector2(0, arrowSize));
        foreach (var step in (ReadOnlySpan<Vector2>)[new(way.X + room.X, 0), new(way.X - room.X, 0), new(0, way.Y - room.Y), new(0, way.Y + room.Y)])
            if (HudEdge.Hold(at + step, half) == (at.X + step.X, at.Y + step.Y) && Hidden(at + step, half) == null) return step;
        return default;
    }

    Vector2? Hidden(Vector2 at, Vector2 half)
    {
        foreach (var slot in signs)
        {
            if (!slot.Exists() || !slot.Object.ActiveInHierarchy) continue;
            var sign = Camera.ToWindow(slot.Object.Position) / Screen.Scale;
            var away = Vector2.Abs(sign - at) - half - signSize;
            if (away is { X: < -1, Y: < -1 }) return sign;
        }
        return null;
    }

    void Place(WaveMarker mark, Vector2 place)
    {
        var half = mark.Inside.Size / 2;
        var at = Camera.ToWindow(place) / Screen.Scale;
        var (x, y) = HudEdge.Hold(at, half);
        mark.aside += (Aside(new(x, y), half) - mark.aside) * Math.Min(1, Time.UnscaledDelta * hurry);
        (x, y) = (x + mark.aside.X, y + mark.aside.Y);
        mark.WindowPosition = new Vector2(x, y) * Screen.Scale;
        mark.PointTo(at - new Vector2(x, y));
        var hero = BattleManager.mainHero is { } rider ? Vector2.Abs(Camera.ToWindow(rider.UnitTransform.Position) / Screen.Scale - new Vector2(x, y)) - half : default;
        mark.opacity = hero is { X: < heroSize, Y: < heroSize } ? .35f : 1;
    }
}

/// <summary>Who comes from one direction: a picture and a number for each kind.</summary>
public sealed class WaveMarker : Panel
{
    const float step = 78, bossStep = 104, bossSize = 92, edge = 12;

    [Field(Required = true)] public Element icons = null!, arrow = null!;

    /// <summary>So far it lies beside its usual place.</summary>
    public Vector2 aside;

    public WaveMarker() => blocks = false;

    public void SetData(IndicatorCluster cluster)
    {
        var all = cluster.GenerateVisualElement(step, bossStep);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var icon in all) (min, max) = (Vector2.Min(min, icon.spawnPosition), Vector2.Max(max, icon.spawnPosition));
        var size = U.IsBoss(all[0].enemyId) ? bossStep : step;
        (width, height) = (max.X - min.X + size + 2 * edge, max.Y - min.Y + size + 2 * edge);
        icons.Fill<WaveIcon, IndicatorClusterVisualElement>("GamePlay/Hud/wave_icon", all, (view, icon) =>
        {
            var middle = (min + max) / 2;
            (view.x, view.y) = (icon.spawnPosition.X - middle.X, middle.Y - icon.spawnPosition.Y);
            var isBoss = U.IsBoss(icon.enemyId);
            view.width = view.height = isBoss ? bossSize : step - 4;
            (view.picture.picture, view.number.text) = ($"{PathResourceUtils.iconEnemy}{icon.enemyId}", isBoss && icon.spawnNumber == 1 ? "" : icon.spawnNumber.ToString());
        });
    }

    /// <summary>Leads on to the place, which is that far away; at the place itself there is nothing to point to.</summary>
    public void PointTo(Vector2 way)
    {
        var isFar = way.LengthSquared() > 4;
        if (arrow.Object.ActiveSelf != isFar) arrow.Object.SetActive(isFar);
        if (!isFar) return;
        way = Vector2.Normalize(way);
        // it beckons
        var reach = Inside.Size / 2 + new Vector2(12 + 5 * (float)Math.Sin(Time.UnscaledNow * 5));
        arrow.Object.LocalPosition = way * Math.Min(reach.X / Math.Max(MathF.Abs(way.X), .001f), reach.Y / Math.Max(MathF.Abs(way.Y), .001f));
        arrow.Object.LocalRotation = MathF.Atan2(-way.Y, way.X) * (180 / MathF.PI);
    }
}

public sealed class WaveIcon : Group
{
    [Field(Required = true)] public Image picture = null!;
    [Field(Required = true)] public Text number = null!;
}
