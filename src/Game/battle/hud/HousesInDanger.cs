namespace Lanternhold;

/// <summary>
/// On a day whose night is foretold a cracked house hangs over each one that falls to who only watches, in the colour of the road by which they come: as many as <see cref="RoadForecast.Houses"/> says.
/// Who points at what a road costs sees them beckon, and feet run there. It is faint as soon as those are stopped, and over each other house to which somebody goes first, also on the day before a boss. On all other days from the third on it hangs over the first houses on the way of those who are too many for who is there (<see cref="HouseOdds"/>). By night it is there again while somebody comes for that house, and the ring around it runs out until it falls.
/// </summary>
public sealed class HousesInDanger : Group
{
    Dictionary<BuildingDataContainer, RoadForecast.Crowd> ruins = [];
    bool isTold;

    /// <param name="now">Null for a day whose night is not foretold.</param>
    public void Show(RoadForecast? now)
    {
        // on most days there is nothing to look for
        var wasTold = isTold;
        var isWeighed = now == null && HouseOdds.AreTold;
        isTold = now != null || isWeighed || Dreaded.Next.Nights == 1 && !ModeService.IsShowBattleResult;
        if (!isTold && !wasTold) return;
        var goals = isTold ? RoadForecast.Goals() : [];
        ruins = now?.Ruins() ?? (isWeighed ? HouseOdds.Weak(goals) : []);
        this.Fill<HouseInDanger, KeyValuePair<BuildingDataContainer, RoadForecast.Crowd>>("GamePlay/Hud/house_in_danger", [.. ruins, .. goals.ExceptBy(ruins.Keys, static goal => goal.Key)],
            (mark, house) => mark.SetData(house.Key, house.Value, ruins.ContainsKey(house.Key), Raid.CostsStar(ruins.Count)));
    }

    /// <summary>Which fall to those who come by that road, one after the other, and who most of those are.</summary>
    public List<KeyValuePair<BuildingDataContainer, RoadForecast.Crowd>> Of(IndicatorCluster road) => [.. ruins.Where(ruin => ruin.Value.road == road)];

    RoadForecast.Crowd? Worst => ruins.Values.MaxBy(static crowd => crowd.past);

    /// <summary>Who comes for most of them, and what stops those.</summary>
    public (string Title, string Text)? Words => Worst is { } crowd ? WordsFor(crowd) : null;

    /// <summary>Where they are counted he sees which are meant.</summary>
    public void Point(Element count) { if (Worst is { } crowd) RoadFeet.Point(count, crowd.road, ModeService.CenterPoint); }

    internal static (string Title, string Text) WordsFor(RoadForecast.Crowd crowd) =>
        ($"{Texts.Get("unit", $"unit_{crowd.guest}")} ×{crowd.past}, {LastNight.From(WaveMarkers.Way(crowd.road))}", Texts.Get("battle", crowd.guest.Is(UnitTag.Fly) ? "stops_fliers" : "stops_wreckers"));
}

/// <summary>One of them. The template is "GamePlay/Hud/house_in_danger".</summary>
public sealed class HouseInDanger : Group
{
    /// <summary>World units above the roof; seconds from one look at who comes to the next, and for which one reads who that is.</summary>
    const float above = .35f, look = .25f, reading = 5;

    [Field(Required = true)] public Image ring = null!, plate = null!;

    /// <summary>A star goes if all of them fall: it looks out behind each, so large.</summary>
    public bool IsForStar { get; private set; }
    const float star = 21;

    /// <summary>How much it grows when it beckons, how far it hops towards its roof, and how fast.</summary>
    const float swells = .3f, hops = 18, beckons = 6;

    BuildingDataContainer? house;
    RoadForecast.Crowd? crowd;
    double next;
    HudRoom room = null!;
    WaveMarkers lists = null!;

    public override void OnCreate()
    {
        (room, lists) = (Scenes.Find<HudRoom>()!, Scenes.Find<WaveMarkers>()!);
        // a price that lies there is meant
        Touch.Wants = pixel => opacity > 0 && !BattleManager.IsNight && !PressedThings.IsSign(pixel);
        Touch.Click = _ => { if (crowd != null && HousesInDanger.WordsFor(crowd) is var (title, text)) TooltipView.Show(this, title, text, reading); };
    }

    /// <summary>How much is seen by day of one that is expected to hold.</summary>
    const float faint = .65f;
    bool falls;

    public void SetData(BuildingDataContainer house, RoadForecast.Crowd crowd, bool falls, bool costsStar)
    {
        (this.house, this.crowd, this.falls, plate.colours) = (house, crowd, falls, WaveMarkers.ColoursOf(crowd.road));
        IsForStar = falls && costsStar;
    }

    protected override void Draw(Brush brush, Vector2 size) { if (IsForStar) brush.Fit(Pictures.Get("star"), Rect.Around(new(size.X, 3), new(star)), Tint.White); }

    public override void OnLateFrame()
    {
        if (house?.Unit.Object.Get<BuildingBaseUnitView>() is not { } view) return;
        WindowPosition = Camera.ToWindow(view.Object.Position + new Vector2(0, view.levelView.animator.Top + above));
        if (!BattleManager.IsNight) KeepClear();
        var hop = falls && RoadFeet.Pointed == crowd!.road ? MathF.Abs(MathF.Sin(beckons * (float)Time.UnscaledNow)) : 0;
        Object.LocalScale = new(1 + swells * hop);
        WindowPosition += new Vector2(0, hops * hop * Screen.Scale);
        if (Time.Now < next && BattleManager.IsNight) return;
        next = Time.Now + look;
        var left = BattleManager.IsNight ? Raid.Left(house) : 0;
        (opacity, ring.fill) = (left == null ? 0 : falls || BattleManager.IsNight ? 1 : faint, left ?? 0);
    }

    /// <summary>Where a banner, a list of guests, or the price of the house behind lies above the roof, it hangs below that.</summary>
    void KeepClear()
    {
        WindowPosition += new Vector2(0, HudRoom.Hides(room.panes, OnWindow));
        WindowPosition += new Vector2(0, HudRoom.Hides(lists.markers, OnWindow));
        var (area, all) = (OnWindow, BuildingService.buildingDict.Values);
        // in each frame: an enumerator would cost memory
        for (var i = 0; i < all.Count; i++)
            if (all[i].Unit?.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown?.price is { Object.ActiveInHierarchy: true } price && price.OnWindow is var sign && sign.Overlaps(area))
            {
                WindowPosition += new Vector2(0, sign.Bottom - area.Top);
                return;
            }
    }
}
