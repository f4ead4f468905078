namespace Lanternhold;

/// <summary>
/// All that features have standing in the country. Whoever stops at one of them is asked once, until he has left it; on the way to somewhere
/// else he is not held up.
/// </summary>
public sealed class HomeUnits : Component
{
    /// <summary>One that fails is left out until the player comes home again.</summary>
    readonly List<HomeMapUnits> families = Family.Members<HomeMapUnits>();
    readonly List<HomeMapBaseUnit> standing = [];
    long second;
    bool isStale;

    /// <summary>Seconds for which somebody sleeps where he stood.</summary>
    const float nap = 7;

    /// <summary>Where those wait who call, seen from the place at which he comes home. Nothing grows at the first two.</summary>
    static readonly Vector2[] beside = [new(-2.4f, -2.4f), new(2.6f, -1.3f), new(3.2f, 2.1f), new(0, -3.4f), new(-2.6f, 2.4f),
        .. from far in (float[])[4.4f, 3.5f, 2.4f, 6.6f] from i in Enumerable.Range(0, 16) select Exact.Turn(new(far, 0), i * 22.5f)];

    /// <summary>More at once would only be a crowd. The others wait, each at his own place if he has one.</summary>
    const int mostCallers = 3;

    /// <summary>Before the first land is lit one calls, and so many wait in all: he gets to know them one after the other.</summary>
    const int mostAtFirst = 2;

    static bool IsFirstLand => WorldMapService.CountLitMaps() == 0;

    /// <summary>Where each of them stands, for as long as the player is there.</summary>
    readonly Dictionary<string, Vector2> callers = [];
    Vector2 arrival;

    /// <summary>Which way he has ridden last, and from where.</summary>
    Vector2 looks, from;

    /// <summary>World units of a ride that turn him, and by how much farther away seems what lies beside him; behind him it is twice that.</summary>
    const float turns = .3f, aside = 2;

    /// <summary>So near he stands beside somebody.</summary>
    const float touch = 1;

    /// <summary>From so many times as far as it is met from it is still near.</summary>
    const float around = 2.5f;

    /// <summary>The one that he rides to.</summary>
    HomeMapBaseUnit? wanted;

    /// <summary>When that was, which of his orders, and whether he was still led elsewhere by then.</summary>
    double asked;
    int order;
    bool wasLed;

    /// <summary>When he last rode, and for how many seconds he stands until nobody could think that he only rides past.</summary>
    double rode;
    const float rests = .7f;

    const float clouds = 1;

    /// <summary>So near to him they are seen together.</summary>
    const float close = 5;

    /// <summary>So far from the border of the open land that no cloud covers somebody there, or his title.</summary>
    internal static bool IsClear(Func<Vector2, bool> isOpen, Vector2 place) =>
        isOpen(place + new Vector2(clouds, 0)) && isOpen(place - new Vector2(clouds, 0)) && isOpen(place + new Vector2(0, clouds)) && isOpen(place - new Vector2(0, clouds));

    /// <summary>Where the hero can get to.</summary>
    public Func<Vector2, bool> IsOpen { get; set; } = static _ => true;

    public override void OnCreate()
    {
        new Listeners { { EventName.HomeMap.UpdateUnits, () => isStale = true }, { EventName.Ui.PopModalHomeCheck, () => isStale = true } }.Begin(EventManager, WhileAlive);
        Each(static family => family.OnHome());
    }

    public override void OnEnable() => Places.Asked += KeepClear;
    public override void OnDisable() => Places.Asked -= KeepClear;
    void KeepClear() { foreach (var unit in standing) if (unit.Exists()) unit.KeepClear(); }

    public override void OnStart()
    {
        arrival = from = Rider.Position ?? default;
        Check();
    }

    public override void OnFrame()
    {
        if (second != TimeService.GetCurrentTime())
        {
            second = TimeService.GetCurrentTime();
            Each(static family => family.OnSecond());
            foreach (var unit in standing) if (unit.Exists()) unit.ShowTitle();
        }
        if (isStale) Check();
        if (Rider.Position is not { } hero) return;
        if (Vector2.Distance(hero, from) > turns) (looks, from) = ((hero - from).Direction(), hero);
        if (UILoader.IsNoModalShowed()) ShowNames(hero);
        Meet(hero);
    }

    /// <summary>So many names are read at once: the land is to be seen, too.</summary>
    const int mostNames = 4;

    readonly List<HomeMapBaseUnit> named = [];
    readonly List<Rect> read = [];

    /// <summary>None lies below a button, a bubble or another name, nor on the hero or somebody else: there the one that matters less waits, and never the one that the key would lead to.</summary>
    void ShowNames(Vector2 hero)
    {
        var aimed = Input.IsByKeys ? Nearest(hero) : null;
        // one thing at a time: while something is explained no names are read
        var isExplained = Places.Has(Floats.Speech);
        named.Clear();
        read.Clear();
        foreach (var unit in standing)
            if (!unit.Exists()) continue;
            else if (!isExplained && unit.HasName(hero, unit == aimed)) named.Add(unit);
            else unit.Tell(false);
        foreach (var unit in named.OrderBy(unit => unit == aimed ? float.MinValue : unit.Waits(hero)))
        {
            var (middle, half) = unit.Name;
            var place = Rect.Around(middle, half);
            var isFree = read.Count < mostNames && Places.IsSeen(middle, half) && !ChattingDialog.IsOn(Camera.ToWindow(middle, half)) && !read.Exists(place.Overlaps)
                && (unit == aimed || !HomePlayerUnit.At(hero).Overlaps(place) && !standing.Exists(other => other != unit && other.IsBelow(place)));
            if (isFree) read.Add(place);
            unit.Tell(isFree);
        }
    }

    void Each(Action<HomeMapUnits> ask)
    {
        foreach (var family in families.ToArray())
            try { ask(family); }
            catch (Exception cause)
            {
                Log.Error($"{family.GetType().Name} is left out of the country", cause);
                families.Remove(family);
            }
    }

    /// <summary>Who still stands there stays; others come and go.</summary>
    void Check()
    {
        isStale = false;
        var points = Assets.Load<HomeMapData>()!.Points;
        var before = standing.ToList();
        standing.Clear();
        List<HomeMapUnit> all = [];
        Each(family => all.AddRange([.. family.GetUnits(points)]));
        // those who stand there already stay; after who leaves again comes who is another one each day
        List<HomeMapUnit> calling = [.. all.Where(static unit => unit.Calls).OrderBy(unit => callers.ContainsKey(unit.Look) ? 0 : unit.Leaves != null ? 1 : unit.At != default ? 2 : 3).Take(IsFirstLand ? 1 : mostCallers)];
        all.RemoveAll(unit => unit.Calls && (unit.At == default || calling.Contains(unit)));
        if (IsFirstLand) LeaveOut(all, mostAtFirst - calling.Count, before);
        foreach (var caller in calling) all.Add(Place(caller, all));
        foreach (var unit in all)
        {
            if (unit is { Interact: not null, IsMetFromAfar: false } && !IsOpen(unit.At)) continue;
            var known = before.Find(other => IsSame(other, unit));
            if (known != null) before.Remove(known); else known = Stand(unit);
            known.SetData(unit);
            known.Lift(place => IsClear(IsOpen, place) && IsGround(place));
            standing.Add(known);
        }
        foreach (var gone in before)
            if (gone.Data.Sleeps) Sleep(gone.Object);
            else gone.Object.Destroy();
    }

    /// <summary>So many wait, who stands there already before others, and near to where he comes home. Nobody appears before his eyes.</summary>
    void LeaveOut(List<HomeMapUnit> all, int most, List<HomeMapBaseUnit> before)
    {
        var waiting = all.FindAll(unit => unit is { Interact: not null, IsMetFromAfar: false, IsForGood: false } && IsOpen(unit.At));
        var late = waiting.OrderBy(unit => (!before.Exists(other => IsSame(other, unit)), before.Count > 0 && Camera.Sees(unit.At), Vector2.Distance(unit.At, arrival))).Skip(most).ToHashSet();
        all.RemoveAll(late.Contains);
    }

    static bool IsSame(HomeMapBaseUnit standing, HomeMapUnit unit) => (standing.Data.Look, standing.Data.At) == (unit.Look, unit.At);

    static void Sleep(SceneObject tired)
    {
        tired.GetBelow<Animator>()?.Play("die");
        new SceneObject("Dreams", tired) { LocalPosition = new(.3f, .5f) }.Add<EffectView>().effect = "effect-snore";
        tired.ScaleTo(0, .6f).After(nap).Then(tired.Destroy);
    }

    /// <summary>Trees have grown and ponds have filled: who calls finds himself a place among them.</summary>
    public void Settle()
    {
        callers.Clear();
        isStale = true;
    }

    HomeMapUnit Place(HomeMapUnit unit, List<HomeMapUnit> others)
    {
        var hero = Rider.Position ?? arrival;
        // flags stand near the shore, too
        if (!callers.TryGetValue(unit.Look, out var at))
            callers[unit.Look] = at = beside.Select(place => arrival + place)
                .Where(place => IsOpen(place) && Vector2.Distance(place, hero) > unit.Reach && !others.Exists(other => HomeMapBaseUnit.IsCrowd(unit with { At = place }, other)))
                .OrderBy(place => (!IsGround(place), IsBehind(place), Vector2.Distance(place, arrival) > close, !IsGround(place - ahead), !IsClear(IsOpen, place))).FirstOrDefault(arrival);
        return unit with { At = at, Clip = "cheer", Light = 3 };
    }

    /// <summary>No water, and no tree.</summary>
    static bool IsGround(Vector2 place) => PathGrid.Current?.IsFree(place) != false;

    /// <summary>What stands so far before somebody covers him.</summary>
    static readonly Vector2 ahead = new(0, .8f);

    /// <summary>A landmark or a wood covers who stands there.</summary>
    static bool IsBehind(Vector2 place)
    {
        foreach (var island in Assets.Load<HomeMapData>()!.islands)
            foreach (var thing in island.things)
                if (Pictures.Get(thing.look) is { } picture && Array.Exists(thing.at, foot => picture.Box.Grow(tall / 2).Contains((place - foot) * new Vector2(100, -100) / MathF.Abs(thing.size) - new Vector2(0, tall / 2)))) return true;
        return false;
    }

    /// <summary>Somebody, in the units of drawings.</summary>
    const float tall = 120;

    HomeMapBaseUnit Stand(HomeMapUnit unit)
    {
        var thing = new SceneObject(unit.Look, Object) { LocalPosition = unit.At, LocalScale = new(unit.Size) };
        if (Assets.File(unit.Look, ".xml") != null) Assets.Load<Template>(unit.Look)!.Create(thing);
        else if (Rigs.Exists(unit.Look)) thing.Add<Animator>().rig = unit.Look;
        else
        {
            var view = thing.Add<PictureView>();
            (view.picture, view.shade, view.shadow) = (unit.Look, Shade.Units, true);
        }
        thing.Add<SmallTalk>();
        var made = thing.Add<HomeMapBaseUnit>();
        // who comes to where the hero stands waits until he turns to him
        made.isMet = !unit.IsMetInPassing && Rider.Position is { } hero && Vector2.Distance(hero, unit.At) < unit.Reach;
        return made;
    }

    void Meet(Vector2 hero)
    {
        // somebody who is a chicken is known to nobody, and who is at the doors means those
        var canMeet = UILoader.IsNoModalShowed() && !Ui.IsLed && HomeDisguise.Look == "";
        if (!Joystick.IsOnTheWay && wanted is { } goal)
        {
            // who presses before he has let go of the arrows means it as soon as he has
            if (Joystick.IsLed && FirstSight.IsNew(asked))
            {
                wasLed = true;
                return;
            }
            // what has opened meanwhile is read first
            if (!UILoader.IsNoModalShowed()) return;
            wanted = null;
            if (wasLed && !Joystick.IsLed && goal.Exists())
            {
                Press(goal);
                return;
            }
            // some stand where nobody can ride, such as in the water: he is as near as he can come, unless he was sent elsewhere. Who was pressed talks to a chicken, too
            if (goal.Exists() && !Joystick.IsRiding && Joystick.Orders == order)
            {
                Meet(goal);
                return;
            }
        }
        if (Joystick.IsRiding) rode = Time.UnscaledNow;
        foreach (var unit in standing)
            if (!unit.IsNear(hero)) unit.isMet = false;
            else if (canMeet && !unit.isMet && unit.Data.IsMetInPassing)
            {
                unit.isMet = true;
                unit.Data.Interact!();
            }
            else if (canMeet && !unit.isMet && (unit == wanted || Time.UnscaledNow >= rode + rests))
            {
                Meet(unit);
                return;
            }
    }

    void Meet(HomeMapBaseUnit unit)
    {
        wanted = null;
        unit.isMet = true;
        // he has come for this one: whoever stands beside it does not talk to him as soon as that is over
        if (Rider.Position is { } hero) foreach (var other in standing) other.isMet |= other.IsNear(hero);
        Joystick.Stay();
        unit.Data.Interact!();
    }

    /// <summary>The one that a place of the world belongs to, of several the one that was met best.</summary>
    public HomeMapBaseUnit? At(Vector2 place) => standing.Where(unit => unit.IsAt(place)).MinBy(unit => unit.Off(place));

    /// <summary>
    /// The one beside which he stands, or else the nearest that is seen from there, and rather before him than behind him. A broad one with its title begins before its middle, and to whom one comes from farther away seems nearer by that: a flag that is
    /// won keeps nobody from what lies beside it, and is meant by nobody who only comes home. What is still locked is meant only where there is nothing else.
    /// </summary>
    public HomeMapBaseUnit? Nearest(Vector2 hero) => standing.Where(unit => unit.Data.Interact != null
        && Camera.Sees(unit.Object.Position) && (!IsApart(unit, hero) || Vector2.Distance(unit.Object.Position, hero) < around * unit.Data.Reach))
        .MinBy(unit => (unit.Data.Needs != "", IsApart(unit, hero), Vector2.Distance(unit.Object.Position, hero) - unit.Whole.Half.X - 2 * unit.Data.Reach - aside * Vector2.Dot((unit.Object.Position - hero).Direction(), looks)));

    static bool IsApart(HomeMapBaseUnit unit, Vector2 hero) => Vector2.Distance(unit.Object.Position, hero) > unit.Whole.Half.X + touch;

    /// <summary>All that can be met, with their titles.</summary>
    public IEnumerable<(Vector2 Middle, Vector2 Half)> Waiting => standing.Where(static unit => unit.Data is { Interact: not null, Needs: "" }).Select(static unit => unit.Whole);

    /// <summary>The player presses one: he is asked at once, or rides there first.</summary>
    public void Press(HomeMapBaseUnit unit)
    {
        (asked, wasLed) = (Time.UnscaledNow, false);
        if (unit.Data.IsMetFromAfar || Rider.Position is { } hero && unit.IsNear(hero)) Meet(unit);
        else
        {
            Joystick.RideTo(unit.Data.At);
            (wanted, order) = (unit, Joystick.Orders);
        }
    }
}
