namespace Lanternhold;

/// <summary>
/// Golden arrows run from the hero to where he is safe, or wanted, over trees and roofs. Who knows the trick looks for himself, unless it is out of the picture.
/// White ones show to everybody from where somebody will come running; while golden ones lead somewhere they fade, or both would cross.
/// </summary>
public sealed class BossWay : View
{
    /// <summary>Between two arrows, how large they are and how fast they run, in world units.</summary>
    const float apart = 1.1f, size = .38f, fast = 3;

    /// <summary>Seconds in which who knows an order looks for its place himself.</summary>
    const float looks = 1.5f;

    /// <summary>So far they stay away from the hero.</summary>
    internal const float Begins = .9f;

    /// <summary>Whose trick is on says whether they are needed.</summary>
    public static bool Leads { get; set; } = true;

    static readonly Tint gold = Tint.Parse("#FFE04A"), red = Tint.Parse("#FF4A4A"), dark = Tint.Parse("#3A0B4A");

    public BossWay() => layer = Above + 2;

    /// <summary>It begins at the hero, who may be anywhere.</summary>
    protected override float Reach => 30;

    /// <summary>Where they lead now, and from where on.</summary>
    public (Vector2 From, Vector2 To, float Begins, float Ends)? Way
    {
        get
        {
            if (Siege.Leads || Get<BossMark>() is not { IsHidden: false } mark || BattleManager.mainHero is not { } rider || BattleManager.IsDie(rider)) return null;
            var hero = rider.UnitTransform.Position;
            var (far, inside) = (Vector2.Distance(mark.Place, hero), mark.Inside);
            // only who is there has to know where it goes on
            if (far < inside) return mark.Leads is { } end ? (mark.Place, end, mark.Safe, 0) : null;
            // whoever watches stands there for who likes to go
            if (!mark.IsAsked && (mark.IsCrowded || !Leads && IsSeen(mark))) return null;
            // he may find it himself, and who has read the same before looks for longer
            if (mark.IsGoal && (BossTrick.IsFinding || BossWords.IsKnown && mark.IsNew(looks)) && IsSeen(mark)) return null;
            var isWanted = inside > 0 && (mark.IsGoal ? mark.IsAsked || BossMark.Shown.Where(static other => other.IsGoal).MinBy(other => (!other.IsAsked, Vector2.Distance(other.Place, hero))) == mark : mark.Covers(hero) && !mark.Spares);
            return isWanted ? (hero, mark.Place, Begins, inside / 2) : null;
        }
    }

    /// <summary>It is in the picture, and not below a button.</summary>
    static bool IsSeen(BossMark mark) => Places.IsSeen(mark.Place, default);

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Way is var (from, to, begins, ends))
        {
            ridden.Draw(list, from, to, begins, ends);
            // of two calms the hero can choose one
            if (Get<BossMark>() is { IsGoal: false } && BossMark.Shown.Find(static mark => mark is { IsGoal: true, Safe: > 0 }) is { } calm) other.Draw(list, from, calm.Place, begins, calm.Safe / 2);
        }
        if (clear > 0 && Get<BossMark>() is { IsHidden: false } mark && mark.Run is var (begin, end, done)) DrawRun(list, begin, end, done, clear);
    }

    /// <summary>How much is seen of white ones, if this is a lane, and how quickly that changes.</summary>
    float clear;
    const float fades = 4;

    protected override void OnShow() => clear = 0;
    public override void OnFrame()
    {
        if (Get<BossMark>()?.Run == null) return;
        clear = Math.Clamp(clear + (BossMark.Shown.Exists(static mark => mark.Get<BossWay>()?.Way != null) ? -fades : fades) * Time.Delta, 0, 1);
    }

    /// <summary>From there somebody comes running: the nearer that is, the faster arrows run ahead of him.</summary>
    static void DrawRun(DrawList list, Vector2 from, Vector2 to, float done, float clear)
    {
        var (way, far) = ((to - from).Direction(), Vector2.Distance(from, to));
        for (var at = (float)((SkillClock.Now * fast + hurries * done * done) % stride); at < far; at += stride) DrawArrow(list, from + way * at, way, Tint.White, clear);
    }
    const float stride = 1.6f, hurries = 12;

    readonly Ridden ridden = new(), other = new();

    /// <summary>Such arrows by the way on which he really rides, around fences and houses.</summary>
    internal sealed class Ridden
    {
        /// <summary>Seconds from one look for it to the next.</summary>
        const float look = .25f;

        readonly List<Vector2> corners = [];
        double next;

        /// <summary>Where he rides first.</summary>
        public Vector2 Next => corners[0];

        public void Draw(DrawList list, Vector2 from, Vector2 to, float begins, float ends, bool isAlarm = false)
        {
            if (PathGrid.Current is { } ground && SkillClock.Now is var now && (now >= next || now < next - look))
            {
                next = now + look;
                ground.Route(from, to, corners);
                while (corners.Count > 1 && ground.IsClear(from, corners[1], throughDoors: true)) corners.RemoveAt(0);
                if (corners.Count < 2 && BattleManager.bossList.Find(one => IsThrough(one.UnitTransform.Position, from, to)) is { } boss) corners.InsertRange(0, Around(boss.UnitTransform.Position, from, to));
            }
            if (corners.Count == 0) corners.Add(to);
            corners[^1] = to;
            var (left, last) = (-ends, from);
            foreach (var corner in corners) (left, last) = (left + Vector2.Distance(last, corner), corner);
            var at = begins + (float)(SkillClock.Now * fast % apart);
            foreach (var corner in corners)
            {
                var (way, far) = ((corner - from).Direction(), Vector2.Distance(from, corner));
                for (; at < Math.Min(far, left); at += apart)
                    if (isAlarm) DrawAlarm(list, from + way * at, way);
                    else DrawArrow(list, from + way * at, way, gold);
                (from, at, left) = (corner, at - far, left - far);
            }
        }
    }

    /// <summary>So far a boss's figure reaches from his feet; and so far beside it one rides around him.</summary>
    static readonly Vector2 low = new(-1.2f, -.4f), high = new(1.2f, 3);
    const float aside = .5f, grain = .25f;

    /// <summary>A straight way leads through his figure, and not to it.</summary>
    static bool IsThrough(Vector2 boss, Vector2 from, Vector2 to)
    {
        if (IsOn(from) || IsOn(to)) return false;
        for (var (at, far) = (0f, Vector2.Distance(from, to)); at < far; at += grain)
            if (IsOn(Vector2.Lerp(from, to, at / far))) return true;
        return false;

        bool IsOn(Vector2 place) => Vector2.Clamp(place - boss, low, high) == place - boss;
    }

    /// <summary>The shortest way past his corners.</summary>
    static Vector2[] Around(Vector2 boss, Vector2 here, Vector2 there)
    {
        var (min, max) = (boss + low - new Vector2(aside), boss + high + new Vector2(aside));
        Vector2[] corners = [min, new(min.X, max.Y), max, new(max.X, min.Y)];
        var ways = from first in corners from last in corners where !IsThrough(boss, here, first) && !IsThrough(boss, first, last) && !IsThrough(boss, last, there)
            orderby Vector2.Distance(here, first) + Vector2.Distance(first, last) + Vector2.Distance(last, there) select new[] { first, last };
        return ways.FirstOrDefault([]);
    }

    static void DrawArrow(DrawList list, Vector2 back, Vector2 ahead, Tint tint, float clear = 1)
    {
        var (tip, aside) = (back + ahead * size, new Vector2(-ahead.Y, ahead.X) * size);
        foreach (var (width, colour) in (ReadOnlySpan<(float, Tint)>)[(.3f, dark.Fade(clear)), (.17f, tint.Fade(clear))])
        {
            list.Line(Camera.ToWindow(back + aside), Camera.ToWindow(tip), width * Camera.PixelsPerUnit, colour);
            list.Line(Camera.ToWindow(back - aside), Camera.ToWindow(tip), width * Camera.PixelsPerUnit, colour);
        }
    }

    /// <summary>To where the keep or a house is in danger: a red wedge, which nobody takes for a task, and twice as long as wide, since else it would point to three sides.</summary>
    internal static void DrawAlarm(DrawList list, Vector2 back, Vector2 ahead)
    {
        foreach (var (grows, tint) in (ReadOnlySpan<(float, Tint)>)[(1.4f, dark), (1, red)])
            list.Line(Camera.ToWindow(back - ahead * size * grows), Camera.ToWindow(back + ahead * size * 1.6f * grows), 1.3f * size * grows * Camera.PixelsPerUnit, tint, endWidth: 0);
    }
}
