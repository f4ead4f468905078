namespace Lanternhold;

/// <summary>
/// Below what the day says of the last night: the face of its boss, and all things that he will ask for at last. Beside one that a ruin gives him lies a cracked house, and what does one of them for the hero ticks it off.
/// The row shines where the building at which the player looks would change it. What startles him does so only once its riddle is solved: until then it is tried out.
/// </summary>
public sealed class BossRow : BattleListener
{
    /// <summary>Steps from one look to the next, as the stars look.</summary>
    const int look = 15;

    [Field(Required = true)] public Element table = null!;
    [Field(Required = true)] public Image face = null!, twin = null!;
    [Field(Required = true)] public BossThings things = null!;

    /// <summary>What lies above it at times.</summary>
    [Field(Required = true)] public List<Element> above = [];
    [Field(Required = true)] public Element boss = null!;

    /// <summary>How far it lies below that, and where nothing does.</summary>
    const float gap = -6, alone = 194;

    /// <summary>How much it swells when that has changed, and for how long.</summary>
    const float swells = 1.15f, glad = .5f;

    public override void OnCreate()
    {
        table.Object.Get<Tooltip>()!.Tell = Needs;
        table.Touch.Click = _ => TooltipView.Show(table, Needs().Title, Needs().Text, TooltipView.UntilPressed);
        table.Touch.Wants = static _ => !BattleManager.IsNight;
        // upright it fits between the table above it and the arrows of the lists, which need all other room
        if (Wide.IsNow && ModeService.Coming.Any(U.IsBoss)) HudRoom.Add(table);
    }

    (string Title, string Text) Needs() => BossForecast.Of(null) is not { } his ? default
        : (BossActs.NameOf(his.Boss), string.Join(' ', ((string[])[Texts.Get("unit", "boss_wants"), Scare(his.Boss), BossActs.SpoilOf(his.Boss) is not "" and var thing ? $"{Texts.Get("unit", "boss_spoils", Texts.Get("battle", $"{thing}_on"))}." : "", RoadGuard.Halls.Any() ? Texts.Get("unit", "boss_caught") : ""]).Where(static line => line != "")));

    /// <summary>What would tick one off; or what has, and why, if nobody has built it today.</summary>
    string Scare(int boss) => !things.Now.IsStartled || BossForecast.Startles(boss, BattleManager.IsNight ? null : RoadForecast.Now) is not { } scare ? Texts.Get("unit", "boss_scare")
        : Texts.Get("unit", NewToday.Has(scare) ? "boss_scared" : "boss_scared_old", Texts.Get("building", $"building_name_{scare.UnitId}"));

    public override void OnFrame()
    {
        if (Time.Frame % look != 0) return;
        // who sleeps asks for nothing any more
        var now = !BattleManager.IsBeforeBoss || BattleManager.IsNight && !SpawnPointThread.IsBossToCome || ModeService.IsShowBattleResult || boss.Object.ActiveSelf ? null : BossForecast.Of(BattleManager.IsNight ? null : RoadForecast.Now);
        table.Object.SetActive(now != null);
        if (now is not { } his) return;
        table.y = above.Where(static part => part.Object.ActiveSelf).Select(static part => part.y + part.height + gap).DefaultIfEmpty(alone).Max();
        face.picture = $"Graphics/IconEnemy/unit_{his.Boss}";
        if (BossActs.TwinOf(his.Boss) is var other && twin.Object.ActiveSelf != other > 0)
        {
            twin.picture = $"Graphics/IconEnemy/unit_{other}";
            twin.Object.SetActive(other > 0);
            var room = (other > 0 ? 1 : -1) * (twin.x - face.x);
            (things.x, things.width) = (things.x + room, things.width - room);
        }
        var before = things.Now;
        if (!things.Show(his, !BattleManager.IsNight && RoadForecast.Next is { } next && BossForecast.Of(next)!.Value.IsEasierThan(his))) return;
        table.Object.Swell(swells, glad);
        if (before.Boss == his.Boss && before.Left > his.Left) PaidOff.Show(BossActs.TallyOf(his.Boss), $"−{before.Left - his.Left}");
    }
}

/// <summary>The things of a boss, side by side.</summary>
public sealed class BossThings : Element
{
    /// <summary>How large what lies on one is, and what is done.</summary>
    const float small = .55f;
    static readonly Tint done = Tint.Parse("#7A7396");

    public BossForecast Now { get; private set; }

    /// <summary>What he looks at would leave fewer of them.</summary>
    public bool IsHelped { get; private set; }

    /// <summary>Tells whether that is different from before.</summary>
    public bool Show(BossForecast now, bool isHelped)
    {
        var had = Now;
        (Now, IsHelped) = (now, isHelped);
        return had.Boss != 0 && had != now;
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (Now.Boss == 0 || Pictures.Get(BossActs.TallyOf(Now.Boss)) is not { } thing) return;
        var room = Math.Min(size.Y, size.X / Now.All);
        if (IsHelped) PaidOff.Shimmer(brush, new(0, (size.Y - room) / 2, room * Now.All, room));
        for (var i = 0; i < Now.All; i++)
        {
            var at = new Rect(i * room, (size.Y - room) / 2, room, room);
            // his own come first, and the last of those is the one that somebody else does
            var isTicked = Now.IsStartled && i == Now.Own - 1;
            brush.Fit(thing, at, isTicked ? done : Tint.White);
            var corner = new Rect(at.Right - small * room, at.Bottom - small * room, small * room, small * room);
            if (isTicked) brush.Fit(Pictures.Get("check"), corner, Tint.White);
            else if (i >= Now.Own) brush.Fit(Pictures.Get("home-cracked"), corner, Tint.White);
        }
    }
}
