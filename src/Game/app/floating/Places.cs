namespace Lanternhold;

/// <summary>
/// Hands out the places of all that floats over a battle, over home and over windows, so that nothing covers a control, a price, somebody who fights or the keep, and what
/// matters less gives way. Who has something fixed there tells it whenever it is <see cref="Asked"/>. In interface units.
/// </summary>
public static partial class Places
{
    /// <summary>From the edges of the window: marks have arrows there.</summary>
    static readonly Vector2 markEdge = new(46, 44), edge = new(12);

    /// <summary>Seconds for which it remembers what can be pressed in a window.</summary>
    const float look = .2f;

    /// <summary>What is wider, and has no drawing, is there for a press anywhere.</summary>
    const float widest = 480;

    /// <summary>The drawing behind the name of a window.</summary>
    const string title = "ribbon";

    static readonly List<Floating> all = [];
    static readonly List<Rect> hud = [], land = [], houses = [], fences = [], ways = [], fighters = [], said = [], controls = [], panels = [], names = [], shown = [];
    static readonly List<Panel> found = [];
    static readonly List<Text> texts = [];
    static readonly List<Figure> figures = [];
    static readonly string hero = $"unit-{GameConstant.HERO_ID}";
    static (long Frame, Vector2 Camera, float Unit) looked;

    /// <summary>When the picture below has moved last, the least that counts, and seconds after which it has come to rest.</summary>
    static double moved;
    const float moves = .002f, rests = .3f;

    static Rect rider;
    static bool isRiding;
    static (Window? Window, Vector2 Size) known;
    static double next;

    static Places() => Host.AtEnd(static () =>
    {
        foreach (var list in (List<Rect>[])[hud, land, houses, fences, ways, fighters, said, controls, panels, names, shown]) list.Clear();
        all.Clear();
        (Asked, looked, known, next, moved) = (null, default, default, 0, 0);
    });

    /// <summary>Something looks for a place: who lies fixed on the picture calls <see cref="Keep(Rect)"/> and <see cref="Mind"/>.</summary>
    public static event Action? Asked;

    /// <summary>Nothing is to lie on this part of the window, in its pixels.</summary>
    public static void Keep(Rect part) { if (part.Width > 0) hud.Add(Scaled(part)); }

    /// <summary>What stands below each other along the right side of a wide window takes so many pixels of it: no words go there, since above and below one there is the next.</summary>
    public static float Side { get; set; }

    /// <summary>A sentence lies on this part of the window, in its pixels, or something that is read or pressed, by day a mark, too: whoever chats there is not heard.</summary>
    public static bool IsTaken(Rect part)
    {
        Look();
        part = Scaled(part);
        foreach (var one in all) if ((one is Sentence || one.IsMark && !IsFight) && one.IsThere && one.Seen > 0 && one.Area.Overlaps(part)) return true;
        return Common(hud, part) + Common(controls, part) > 0;
    }

    /// <summary>Nobody says something that matters more, or was said before. Over a window each kind has its own turn.</summary>
    internal static bool HasTurn(Sentence one)
    {
        var isEarlier = true;
        foreach (var other in all)
        {
            if (other == one) isEarlier = false;
            else if (other is Sentence && other.IsThere && (other.Kind > one.Kind && !UILoader.IsCovered || isEarlier && other.Kind == one.Kind)) return false;
        }
        return true;
    }

    /// <summary>The same for something in the world.</summary>
    public static void Keep(Vector2 place, Vector2 half) => land.Add(OnLand(place, half));

    /// <summary>The player's own rider. Nothing is laid on him, and what he rides below is see-through meanwhile; where he stands still it can be read.</summary>
    public static void Ride(Vector2 place, Vector2 half, bool isRiding)
    {
        (rider, Places.isRiding) = (OnLand(place, half), isRiding);
    }

    /// <summary>On this something lies only where there is no other room.</summary>
    public static void Mind(Vector2 place, Vector2 half) => houses.Add(OnLand(place, half));

    /// <summary>A piece of a fence: it is covered before any house is.</summary>
    public static void MindFence(Vector2 place, Vector2 half) => fences.Add(OnLand(place, half));

    /// <summary>Somebody will come along there: nothing that is read lies on it where there is other room.</summary>
    public static void Pass(Vector2 place, Vector2 half) => ways.Add(OnLand(place, half));

    /// <summary>Somebody fights there: he is covered only where there is no other room.</summary>
    public static void Fight(Vector2 place, Vector2 half) => fighters.Add(OnLand(place, half));

    /// <summary>Words of the fight are read there, in pixels of the window: they soon go, so no mark goes aside for them, but they are seen through it.</summary>
    public static void Say(Rect part) => said.Add(Scaled(part));

    internal static bool IsOnWords(Rect area) => Common(said, area) > 0;

    /// <summary>Where something lies fixed on the picture now, in interface units.</summary>
    public static IReadOnlyList<Rect> Fixed
    {
        get
        {
            Look();
            return hud;
        }
    }

    /// <summary>Something of that kind is seen now.</summary>
    public static bool Has(Floats kind)
    {
        foreach (var one in all) if (one.Kind == kind && one.IsThere) return true;
        return false;
    }

    /// <summary>Where things of that kind lie, or wait to be seen again, in interface units.</summary>
    public static IEnumerable<Rect> Of(Floats kind) => all.Where(one => one.Kind == kind && one.IsThere).Select(static one => one.Area);

    /// <summary>Something in the world can be seen whole: it is in the picture, and neither something fixed nor a proposal lies over it.</summary>
    public static bool IsSeen(Vector2 place, Vector2 half)
    {
        Look();
        var area = OnLand(place, half);
        var picture = Rect.Between(default, Ui.Size);
        return picture.Contains(area.Min) && picture.Contains(area.Max) && Common(hud, area) + Common(controls, area) + Common(Floats.Offer, area) == 0;
    }

    /// <summary>How much of the player's own rider, of names, controls and whoever else is kept clear would lie below something in the world, in square units of the interface.</summary>
    public static float Covered(Vector2 place, Vector2 half)
    {
        Look();
        var area = OnLand(place, half);
        return Common(hud, area) + Common(land, area) + Common(controls, area) + Common(rider, area) + Common(Floats.Offer, area) + Common(Floats.Speech, area);
    }

    /// <summary>Pixels of the window as units of the interface.</summary>
    internal static Rect Scaled(Rect part) => new(part.X / Screen.Scale, part.Y / Screen.Scale, part.Width / Screen.Scale, part.Height / Screen.Scale);

    /// <summary>Where something in the world lies.</summary>
    public static Rect OnLand(Vector2 place, Vector2 half) => Scaled(Rect.Between(Camera.ToWindow(place + half with { X = -half.X }), Camera.ToWindow(place + half with { Y = -half.Y })));

    /// <summary>Somebody comes, and is fought: by night.</summary>
    internal static bool IsFight => ways.Count + fighters.Count > 0;

    /// <summary>The picture stands still: what lies on something now would stay there.</summary>
    internal static bool IsAtRest => Time.UnscaledNow > moved + rests;

    // ---- what lies there

    /// <summary>A window lies over the picture and has the player to itself; else both are seen.</summary>
    static bool IsCovered => UILoader.TopModal is { } top && (top.veil is { blocks: true } || top.motion is Motion.Side or Motion.Moment or Motion.Picture);

    /// <summary>All of it, once a frame, and again when the camera has moved meanwhile.</summary>
    internal static void Look()
    {
        var now = (Time.Frame, Camera.Position, Camera.PixelsPerUnit);
        if (now == looked) return;
        if (Vector2.Distance(now.Position, looked.Camera) > moves || now.PixelsPerUnit != looked.Unit) moved = Time.UnscaledNow;
        looked = now;
        hud.Clear();
        land.Clear();
        houses.Clear();
        fences.Clear();
        ways.Clear();
        fighters.Clear();
        said.Clear();
        rider = default;
        Side = 0;
        Asked?.Invoke();
        for (var i = all.Count - 1; i >= 0; i--) if (!all[i].IsThere) all.RemoveAt(i);
        var window = UILoader.TopModal ?? UILoader.TopScreen;
        // a window on its way is elsewhere in each frame
        if (known == (window, Screen.Size) && Time.UnscaledNow < next && !UILoader.IsInTransition) return;
        (known, next) = ((window, Screen.Size), Time.UnscaledNow + look);
        LookAt(window);
    }

    /// <summary>In a window what can be pressed, its name, its tabs and its words; at home, and beside a sheet, each panel.</summary>
    static void LookAt(Window? window)
    {
        controls.Clear();
        panels.Clear();
        names.Clear();
        shown.Clear();
        if (window == null) return;
        found.Clear();
        window.Object.GetAll(into: found);
        foreach (var panel in found)
        {
            if (panel != window.panel && panel is not (Button or TabContainer) && panel.picture != title && IsCovered || !IsSeen(panel, out var part)) continue;
            (panel == window.panel && IsCovered ? panels : panel.picture == title || panel is TabContainer ? names : controls).Add(part);
        }
        texts.Clear();
        window.Object.GetAll(into: texts);
        if (!IsCovered)
        {
            // a door has its name below it, and other buttons a tag
            foreach (var text in texts) if (text.text != "" && text.Object.GetAbove<Button>() != null && IsSeen(text, out var words)) controls.Add(words);
            return;
        }
        foreach (var text in texts) if (text.text != "" && IsSeen(text, out var part)) names.Add(part);
        // nothing lies on the player's own rider there, either, nor how keys lead on anybody else
        figures.Clear();
        window.Object.GetAll(into: figures);
        foreach (var figure in figures) if (figure.rig != "") (figure.rig.StartsWith(hero, StringComparison.Ordinal) ? names : shown).Add(Scaled(figure.Seen));
    }

    /// <param name="part">What is seen of it in the list that it belongs to.</param>
    static bool IsSeen(Element element, out Rect part)
    {
        part = default;
        // some controls show only what lies in them; but where a press anywhere counts, nothing of that is seen
        if (element is Panel panel && (!panel.blocks || panel.picture == "" && (panel is not Button { interactable: true } || panel.Box.Width > widest))) return false;
        var seen = element.OnWindow;
        for (Element? above = element; above != null; above = above.Parent)
        {
            if (above.opacity <= 0 || all.Exists(one => one.Element == above)) return false;
            if (above is ScrollView) seen = seen.Cut(above.OnWindow);
        }
        part = Scaled(seen);
        return part is { Width: > 0, Height: > 0 };
    }

    // ---- places

    internal static void Add(Floating one) { if (!all.Contains(one)) all.Add(one); }

    /// <summary>The nearest place in the window.</summary>
    internal static Vector2 Hold(Floating one, Vector2 at, Vector2 half)
    {
        var least = half + (one.IsMark ? markEdge : edge);
        return Vector2.Clamp(at, least, Vector2.Max(least, (one.IsMark ? Camera.Window.Size / Screen.Scale : Ui.Size) - least));
    }

    /// <param name="always">Also where he stands still.</param>
    internal static bool IsOnRider(Rect area, bool always) => !IsCovered && (always || isRiding) && rider.Overlaps(area);

    /// <summary>Somebody who fights is below it, or the player's own rider.</summary>
    public static bool IsOnFight(Rect area)
    {
        Look();
        return Common(rider, area) + Common(fighters, area) > 0;
    }

    /// <summary>It would lie on a price, or on what a sign tells.</summary>
    internal static bool IsOnSign(Rect area) => Common(hud, area) + Common(land, area) > 0;

    /// <summary>How much of an alarm would lie on it.</summary>
    internal static float OnAlarm(Rect area) => Common(Floats.Alarm, area);

    /// <summary>It would lie on what can be pressed in a window.</summary>
    internal static bool IsOnControl(Rect area) => Common(controls, area) > 0;

    internal static bool IsFree(Floating one, Vector2 at, Vector2 half, Care care) => Hidden(one, at, half, care) == 0;

    /// <summary>So many times as much as anything else what can be pressed counts, where something has to be hidden: a sliver of a button is worse than a whole name.</summary>
    const float control = 10_000;

    /// <summary>Of so many more ways, for each that was looked at before, a mark takes the one that leads it least far from where it is: it would else jump from one side to the other.</summary>
    const int likes = 2;

    /// <summary>The first of these ways that leads to a free place. What is to be read lies somewhere in any case, and hides as little as it can.</summary>
    /// <param name="off">How far the wanted place is beyond the window.</param>
    /// <param name="now">The way it has gone aside already.</param>
    internal static Vector2 Find(Floating one, Vector2 at, Vector2 half, Vector2 off, Vector2? now = null)
    {
        var ways = Ways.Of(one);
        var steps = ways.For(off);
        for (var care = ways.Best; care >= ways.Least; care--)
        {
            var (found, end) = (default(Vector2?), steps.Length);
            for (var i = 0; i < end; i++)
            {
                var step = steps[i];
                if (care > ways.Least && step.Length() > ways.Farthest || Hold(one, at + step, half) != at + step
                    || found is { } other && Vector2.Distance(step, now!.Value) >= Vector2.Distance(other, now.Value) || !IsFree(one, at + step, half, care)) continue;
                if (now == null) return step;
                if (found == null) end = Math.Min(end, i * likes + 1);
                found = step;
            }
            if (found is { } nearest) return nearest;
        }
        if (!one.IsOver) return default;
        var (best, least) = (Vector2.Zero, float.MaxValue);
        foreach (var step in steps)
            if (Hold(one, at + step, half) == at + step && Cost(one, at + step, half) is var hidden && hidden < least) (best, least) = (step, hidden);
        return best;
    }

    /// <summary>How bad it would be there, where something has to be hidden.</summary>
    internal static float Cost(Floating one, Vector2 at, Vector2 half) => Hidden(one, at, half, Care.Fighters) + Hidden(one, at, half, Care.Controls) * control;

    /// <summary>How much would lie below it there.</summary>
    internal static float Hidden(Floating one, Vector2 at, Vector2 half, Care care)
    {
        var area = Rect.Around(at, half);
        var isAlone = one.IsOver && IsCovered;
        var sum = Common(Scaled(one.About), area);
        if (!isAlone) sum += Common(hud, area) + (care >= Care.Signs ? Common(land, area) : 0) + (care >= Care.Fighters && !one.IsFixed ? Common(rider, area) : 0)
            + (care >= Care.Front && !one.IsMark ? Common(ways, area) : 0) + (care >= Care.Front ? Common(fighters, area) : 0) + (care >= Care.Land ? Common(houses, area) : 0)
            + (care == Care.All ? Common(fences, area) : 0);
        // a mark lies below the veil of a window, but beside a sheet it is read
        if (!one.IsMark || !IsCovered) sum += Common(controls, area) + (care >= Care.Fighters ? Common(names, area) : 0) + (one.Kind == Floats.Keys ? Common(shown, area) : 0) + (care >= Care.Land ? Common(panels, area) : 0);
        var isEarlier = true;
        foreach (var other in all)
            if (other == one) isEarlier = false;
            else if ((isAlone ? other.IsOver : one is not Sentence || other is not Sentence) && !IsBelow(other, one) && (care == Care.All || GoesFor(one, other, isEarlier)))
                sum += Common(other.Area, area);
        return sum;
    }

    /// <summary>An answer belongs to what was pressed, and is gone before the marks below it are needed; nor does a proposal go for what is said about it.</summary>
    static bool IsBelow(Floating other, Floating one) =>
        other.IsSpare || other.IsMark && (one.IsFixed || one.Kind == Floats.Answer && !one.IsSpare) || one.Kind == Floats.Offer && other.Kind == Floats.Answer;

    static bool GoesFor(Floating one, Floating other, bool isEarlier) =>
        one.IsSpare || other.IsFixed || (one.IsMark && other.IsMark ? isEarlier : other.Kind > one.Kind || isEarlier && other.Kind == one.Kind);

    static float Common(List<Rect> parts, Rect area)
    {
        var sum = 0f;
        foreach (var part in parts) sum += Common(part, area);
        return sum;
    }

    static float Common(Floats kind, Rect area)
    {
        var sum = 0f;
        foreach (var one in all) if (one.Kind == kind && one.IsThere) sum += Common(one.Area, area);
        return sum;
    }

    static float Common(Rect part, Rect area) => part.Cut(area) is var cut ? cut.Width * cut.Height : 0;
}
