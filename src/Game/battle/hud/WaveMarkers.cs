namespace Lanternhold;

/// <summary>Shows by day, and by night until they come, who will come from where and when: at that place, or at the edge of the screen on the way to it.</summary>
public sealed class WaveMarkers : BattleListener
{
    const string marker = "GamePlay/Hud/wave_marker";

    /// <summary>Is pressed, and shows more than they do.</summary>
    [Field] public Element? map;

    List<IndicatorCluster> coming = [];
    readonly List<WaveMarker> markers = [];
    bool isStale = true;

    public override void OnCreate()
    {
        foreach (var name in (ReadOnlySpan<EventId>)[EventName.GamePlay.IndicatorShow, EventName.GamePlay.IndicatorFinish, EventName.GamePlay.FinishNight, EventName.GamePlay.Win, EventName.GamePlay.Lose, EventName.GamePlay.Building.BuildOrUpgradeSuccess])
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
        // the small map has its own
        if (Get<Element>()!.Parent is { opacity: 0 }) return;
        for (var i = 0; i < coming.Count; i++) markers[i].Place(coming[i].centerPosition);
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
                // and so it is where a mark is see-through; presses of the night, from its fall on, are for the field, and those of the day for its signs
                mark.Touch.Wants = pixel => mark.opacity == 1 && NightAndDayManager.Instance is not { isStartNight: true } && !PressedThings.IsSign(pixel);
            });
        markers.Clear();
        Object.GetAll(into: markers);
    }
}

/// <summary>Who comes from one direction: a picture and a number for each kind, and in which order. A press tells more about all of them.</summary>
public sealed class WaveMarker() : EdgeMark(Floats.Forecast)
{
    const float step = 78, bossStep = 156, edge = 12;

    /// <summary>With room for his name in two lines below his picture.</summary>
    static readonly Vector2 bossSize = new(176, 158);
    const float bossName = 54;

    /// <summary>In a row of a wide window, where the list is a strip along the edge.</summary>
    const int strip = 6;

    /// <summary>Who comes later lies over those who are there already: an upright window has no edge that is free for it.</summary>
    const float faint = .35f;

    [Field(Required = true)] public Element icons = null!;
    [Field(Required = true)] public Text order = null!;

    IndicatorCluster? told;

    static bool IsFight => !Wide.IsNow && BattleManager.IsNight && BattleManager.enemyList.Count > 0;

    public void SetData(IndicatorCluster cluster)
    {
        // it was the mark of others before, who lie elsewhere
        if (told != cluster) place.Forget();
        told = cluster;
        order.text = $"{EnemyIndicatorService.GetSpawnOrder(cluster)}";
        var all = cluster.GenerateVisualElement(step, bossStep, Wide.IsNow ? strip : 3);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var icon in all)
        {
            var half = (U.IsBoss(icon.enemyId) ? bossSize : new(step)) / 2;
            (min, max) = (Vector2.Min(min, icon.spawnPosition - half), Vector2.Max(max, icon.spawnPosition + half));
        }
        (width, height) = (max.X - min.X + 2 * edge, max.Y - min.Y + 2 * edge);
        icons.Fill<WaveIcon, IndicatorClusterVisualElement>("GamePlay/Hud/wave_icon", all, (view, icon) =>
        {
            var middle = (min + max) / 2;
            (view.x, view.y) = (icon.spawnPosition.X - middle.X, middle.Y - icon.spawnPosition.Y);
            var isBoss = U.IsBoss(icon.enemyId);
            (view.width, view.height) = isBoss ? (bossSize.X, bossSize.Y) : (step - 4, step - 4);
            view.box.Object.SetActive(isBoss);
            // a number may lie over its picture
            (view.number.height, view.picture.height) = isBoss ? (bossName, -bossName) : (34, -12);
            view.picture.y = view.picture.height / 2;
            view.shuns.picture = (isBoss ? ShyGuests.Picture(icon.enemyId) : null) ?? "";
            (view.picture.picture, view.number.text) = ($"Graphics/IconEnemy/unit_{icon.enemyId}", isBoss && icon.spawnNumber == 1 ? Texts.Get("unit", $"unit_{icon.enemyId}") : icon.spawnNumber.ToString());
        });
    }

    public void Place(Vector2 centre)
    {
        var at = Camera.ToWindow(centre) / Screen.Scale;
        place.IsSettled = Lookout.IsStill;
        // it beckons
        Lie(at, at, beckons: 5 * (float)Math.Sin(Time.UnscaledNow * 5));
        opacity = place.Seen * (IsFight ? faint : 1);
    }
}

public sealed class WaveIcon : Group
{
    /// <summary>A boss stands out from all others, with his name.</summary>
    [Field(Required = true)] public Element box = null!;
    [Field(Required = true)] public Image picture = null!;
    [Field(Required = true)] public Text number = null!;

    /// <summary>The building from which his people keep away.</summary>
    [Field(Required = true)] public Image shuns = null!;
}
