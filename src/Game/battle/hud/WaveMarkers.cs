namespace Lanternhold;

/// <summary>Shows by day, and by night until they come, who will come from where: at that place, or at the edge of the screen on the way to it.</summary>
public sealed class WaveMarkers : BattleListener
{
    const string marker = "GamePlay/Hud/wave_marker";

    /// <summary>Room for the hero, in interface units. He shows through a mark that finds no other place.</summary>
    const float heroSize = 60;

    /// <summary>Half of a sign for building and of the castle, in world units; how quickly a mark goes aside for them.</summary>
    static readonly Vector2 signSize = new(.8f, .42f), castleSize = new(1.3f, 2.2f);
    const float hurry = 8;

    /// <summary>Steps aside, short ones first; in a wide window rather far along the edge than into the field.</summary>
    static readonly Vector2[] around = Steps(across: 12, 1), along = Steps(across: 24, 6);

    static Vector2[] Steps(int across, float depth) =>
        [.. from x in Enumerable.Range(-across, 2 * across + 1) from y in Enumerable.Range(-5, 11) orderby x * x + y * y * depth * depth, x descending select new Vector2(x, y) * 50];

    /// <summary>Is pressed, and shows more than they do.</summary>
    [Field] public Element? map;

    readonly List<(Vector2 Centre, Vector2 Half)> taken = [];
    readonly List<BuildSlot> signs = [];
    List<IndicatorCluster> coming = [];
    readonly List<WaveMarker> markers = [];
    bool isStale = true;

    public override void OnCreate()
    {
        foreach (var name in (ReadOnlySpan<EventId>)[EventName.GamePlay.IndicatorShow, EventName.GamePlay.IndicatorFinish, EventName.GamePlay.FinishNight, EventName.GamePlay.Win, EventName.GamePlay.Lose])
            Hear(name, Renew);
        Screen.Resized += Renew;
    }

    public override void OnDestroy()
    {
        Screen.Resized -= Renew;
        base.OnDestroy();
    }

    void Renew() => isStale = true;

    public override void OnLateFrame()
    {
        if (isStale) Refresh();
        Look();
        for (var i = 0; i < coming.Count; i++) Place(markers[i], coming[i].centerPosition);
    }

    void Refresh()
    {
        isStale = false;
        coming = ModeService.IsShowBattleResult || !ModeService.CheckCondition(ModeCondition.ShowEnemyIndicator) ? []
            : EnemyIndicatorService.GetListActiveCluster().FindAll(static c => !EnemyIndicatorService.IsClusterFinish(c));
        Get<Element>()!.Fill<WaveMarker, IndicatorCluster>(marker, coming, (mark, cluster) =>
            {
                mark.SetData(cluster);
                // on the small map the ground below is what is pressed
                if (!(mark.blocks = map != null)) return;
                mark.Touch.Click = static _ => UILoader.ShowModal(ModalKey.ScreenEnemyWaveInfo).Forget("Who comes tonight");
                // and so it is where a mark is see-through; a wide window leaves all presses of the night to the field, and those of the day to its signs
                mark.Touch.Wants = pixel => mark.opacity == 1 && !(Wide.IsNow && (BattleManager.IsNight || BuildingPresses.IsSign(pixel)));
            });
        markers.Clear();
        Object.GetAll(into: markers);
        signs.Clear();
        signs.AddRange(Scenes.FindAll<BuildSlot>(inactive: true));
    }

    /// <summary>What no mark may hide: the signs for building, the castle with its lantern, the hero, and the marks that lie already.</summary>
    void Look()
    {
        taken.Clear();
        foreach (var slot in signs)
            if (slot.Exists() && slot.Object.ActiveInHierarchy) taken.Add((Camera.ToWindow(slot.sign.Position) / Screen.Scale, signSize * Camera.PixelsPerUnit / Screen.Scale));
        if (map is { Object.ActiveInHierarchy: true }) taken.Add((map.OnWindow.Centre / Screen.Scale, map.Inside.Size / 2));
        if (BattleManager.mainBuilding is { } keep)
            taken.Add((Camera.ToWindow(keep.UnitTransform.Position + new Vector2(0, castleSize.Y)) / Screen.Scale, castleSize * Camera.PixelsPerUnit / Screen.Scale));
        if (BattleManager.mainHero is { } hero) taken.Add((Camera.ToWindow(hero.UnitTransform.Position) / Screen.Scale, new(heroSize)));
    }

    bool IsFree(Vector2 at, Vector2 half)
    {
        foreach (var (centre, size) in taken) if (Vector2.Abs(centre - at) - half - size is { X: < 0, Y: < 0 }) return false;
        return true;
    }

    /// <summary>How far a mark of that half size has to go aside to lie on free ground.</summary>
    Vector2 Aside(Vector2 at, Vector2 half)
    {
        foreach (var step in Wide.IsNow ? along : around)
            if (IsFree(at + step, half) && HudEdge.Hold(at + step, half) == at + step) return step;
        return default;
    }

    /// <summary>Where a mark goes that belongs at a place but would hide something there. It takes its time, and keeps in mind how far it is.</summary>
    public Vector2 Yield(Vector2 at, Vector2 half, ref Vector2 aside)
    {
        aside += (Aside(at, half) - aside) * Math.Min(1, Time.UnscaledDelta * hurry);
        return at + aside;
    }

    void Place(WaveMarker mark, Vector2 place)
    {
        var half = mark.Inside.Size / 2;
        var at = Camera.ToWindow(place) / Screen.Scale;
        var lies = Yield(HudEdge.Hold(at, half), half, ref mark.aside);
        taken.Add((lies, half));
        mark.WindowPosition = lies * Screen.Scale;
        mark.PointTo(at - lies);
        var hero = BattleManager.mainHero is { } rider ? Vector2.Abs(Camera.ToWindow(rider.UnitTransform.Position) / Screen.Scale - lies) - half : default;
        mark.opacity = hero is { X: < heroSize, Y: < heroSize } ? .35f : 1;
    }
}

/// <summary>Who comes from one direction: a picture and a number for each kind. A press tells more about all of them.</summary>
public sealed class WaveMarker : Panel
{
    const float step = 78, bossStep = 104, bossSize = 92, edge = 12;

    /// <summary>In a row of a wide window, where the list is a strip along the edge.</summary>
    const int strip = 6;

    [Field(Required = true)] public Element icons = null!, arrow = null!;

    /// <summary>So far it lies beside its usual place.</summary>
    public Vector2 aside;

    public void SetData(IndicatorCluster cluster)
    {
        var all = cluster.GenerateVisualElement(step, bossStep, Wide.IsNow ? strip : 3);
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
            (view.picture.picture, view.number.text) = ($"Graphics/IconEnemy/unit_{icon.enemyId}", isBoss && icon.spawnNumber == 1 ? "" : icon.spawnNumber.ToString());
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
