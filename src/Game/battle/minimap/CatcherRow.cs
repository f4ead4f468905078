namespace Lanternhold;

/// <summary>
/// Below the things of a boss, on his last day: who stays at home and will catch a blow of his for the keep, and how many those are. It looks like the sign of a road (<see cref="PostSign"/>), since it is one more place for each squad:
/// a press calls a squad home, or sends it where it is needed most.
/// </summary>
public sealed class CatcherRow : Component
{
    /// <summary>Seconds from one look at the squads to the next; how much the shield swells when it counts another number, and for how long.</summary>
    const float look = .3f, pops = 1.7f, glad = .5f;

    /// <summary>Of a face, as it is drawn, and as far as it is seen here: less where there are many.</summary>
    const float whole = 84, wide = 70;
    static readonly Tint none = Tint.White.Fade(.5f);

    [Field(Required = true)] public Row squads = null!;
    [Field(Required = true)] public Image shield = null!;
    [Field(Required = true)] public Text caught = null!;

    Panel table = null!;
    double next;

    /// <summary>So many were at home at the last look.</summary>
    int? many;

    public override void OnCreate()
    {
        table = Get<Panel>()!;
        table.Touch.Wants = _ => table.opacity > 0;
        // upright it lies within the row above
        if (Wide.IsNow) HudRoom.Add(table);
    }

    public override void OnEnable() => next = 0;

    public override void OnFrame()
    {
        if (Time.UnscaledNow < next) return;
        next = Time.UnscaledNow + look;
        Look();
    }

    void Look()
    {
        List<BuildingDataContainer> halls = BattleManager.IsNight ? [] : [.. RoadGuard.Halls];
        table.opacity = halls.Count > 0 ? 1 : 0;
        if (halls.Count == 0) return;
        var home = RoadForecast.AtHome;
        var faces = Wide.IsNow ? halls : [];
        var room = Math.Min(wide, squads.width / Math.Max(1, faces.Count));
        squads.gap = room - whole;
        squads.Fill<PostSquad, BuildingDataContainer>("GamePlay/Hud/post_squad", faces, (squad, hall) =>
        {
            squad.Object.LocalScale = new(room / whole);
            var isAtHome = home.Contains(hall);
            squad.Show(hall, isAtHome, road: isAtHome ? "main=red" : PostSign.Elsewhere(hall));
            squad.Touch.Click = _ => Press(hall);
        });
        if (home.Count == many) return;
        if (many != null) shield.Object.Swell(pops, glad);
        // whoever sends somebody away reads what that costs
        if (home.Count < many && ModeService.Bosses.FirstOrDefault() is > 0 and var boss)
            UILoader.ShowNotificationWithIcon(Texts.Get("unit", "boss_caught_left", BossActs.NameOf(boss), home.Count, U.FormatPercent(BossActs.TollOf(boss))), "shield");
        (many, caught.text) = (home.Count, $"{home.Count}");
        shield.tint = caught.colour = home.Count == 0 ? none : Tint.White;
    }

    void Press(BuildingDataContainer hall)
    {
        var isPosted = RoadGuard.PostOf(hall) != null;
        if (isPosted) MiniMapService.GoHome(hall);
        else if (new RoadForecast(free: [hall]).sent.TryGetValue(hall, out var place)) MiniMapService.Post(hall, place);
        SoundManager.PlaySoundGamePlay(isPosted ? "map_home" : "map_flag");
        next = 0;
    }
}
