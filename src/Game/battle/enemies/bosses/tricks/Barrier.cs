namespace Lanternhold;

/// <summary>
/// The outline of ground that matters now: stripes inside, and a rim like a barrier around it. Nothing else looks so: what is pink hits the hero where he stands. What hits only others is a thin line.
/// </summary>
sealed class Barrier
{
    /// <summary>How thick it is, in world units, and at least in those of the interface: a ring that fills the picture is seen from far away.</summary>
    public const float Rim = .13f;
    const float thinnest = 9;

    public static readonly Tint Pink = Tint.Parse("#FF2E9A"), Dark = Tint.Parse("#3A0B4A");

    /// <summary>The same by a guest: nothing of a boss's looks like it.</summary>
    public static readonly Tint Guest = Tint.Parse("#FF7A2E");
    static readonly Tint shade = Tint.Parse("#2B1B4D");

    /// <summary>Corners of one stripe, and for how many of them the rim has one colour; how fast they run around it.</summary>
    const int wide = 3;
    const float fast = 12;

    /// <summary>Corners of each round end.</summary>
    const int round = 24;

    readonly List<(Vector2 Middle, Vector2 Way, int Stripe)> edge = [];

    /// <summary>Around a place, or around the lane from there to another.</summary>
    public void Outline(Vector2 from, Vector2 to)
    {
        edge.Clear();
        var lane = to - from;
        var (ahead, steps) = (lane.Angle(), (int)(lane.Length() * 2));
        // the stripes of a lane lie across it
        for (var i = 0; i < round; i++) Add(to, -90 + 180f * i / round, steps > 0 ? 0 : i);
        for (var i = 0; i < steps; i++) Add(Vector2.Lerp(to, from, i / (float)steps), 90, i);
        for (var i = 0; i < round; i++) Add(from, 90 + 180f * i / round, steps > 0 ? steps : round + i);
        for (var i = 0; i < steps; i++) Add(Vector2.Lerp(from, to, i / (float)steps), 270, steps - 1 - i);

        void Add(Vector2 middle, float turn, int corner) => this.Add(middle, Exact.Turn(Vector2.UnitX, ahead + turn), corner);
    }

    public void Clear() => edge.Clear();

    /// <param name="middle">A place inside.</param>
    /// <param name="way">From there to the rim, for each unit that is asked for.</param>
    public void Add(Vector2 middle, Vector2 way, int corner) => edge.Add((middle, way, corner / wide));

    Vector2 Corner(int i, float far) => edge[i % edge.Count] is var (middle, way, _) ? middle + way * far : default;

    /// <summary>Where somebody who stands there is out of it soonest.</summary>
    public Vector2 Nearest(Vector2 from, float far)
    {
        var nearest = from;
        for (var (i, least) = (0, float.MaxValue); i < edge.Count; i++)
            if (Vector2.DistanceSquared(Corner(i, far), from) is var away && away < least) (nearest, least) = (Corner(i, far), away);
        return nearest;
    }

    public void Fill(DrawList list, float from, float far, Tint tint) => Fill(list, from, far, tint, tint);

    /// <summary>What lies so far from its middle, in stripes.</summary>
    public void Fill(DrawList list, float from, float far, Tint even, Tint odd)
    {
        for (var i = 0; i < edge.Count; i++)
            list.Add(new Quad
            {
                Picture = Pictures.White, From = new(.4f), To = new(.6f), Tint = edge[i].Stripe % 2 == 0 ? even : odd,
                A = Camera.ToWindow(Corner(i, far)), B = Camera.ToWindow(Corner(i + 1, far)), C = Camera.ToWindow(Corner(i + 1, from)), D = Camera.ToWindow(Corner(i, from)),
            });
    }

    /// <param name="bites">It has teeth, as nothing else has: who stands there has to get out.</param>
    public void DrawRim(DrawList list, float far, float part, Tint even, Tint odd, bool bites = false)
    {
        var turn = (int)(SkillClock.Now * fast);
        var thick = Math.Max(Rim * Camera.PixelsPerUnit, thinnest * Screen.Scale);
        for (var i = 0; bites && i < edge.Count; i += wide) DrawTooth(list, Camera.ToWindow(Corner(i, far)), Camera.ToWindow(Corner(i, 0)), thick, part, odd);
        for (var i = 0; i < edge.Count; i++)
        {
            var (from, next) = (Camera.ToWindow(Corner(i, far)), Camera.ToWindow(Corner(i + 1, far)));
            list.Line(from, next, 1.9f * thick, Dark.Fade(.8f * part));
            list.Line(from, next, thick, ((i + turn) / wide % 2 == 0 ? even : odd).Fade(part));
        }
    }

    static void DrawTooth(DrawList list, Vector2 root, Vector2 middle, float thick, float part, Tint tint)
    {
        // a small one has small teeth
        var inside = (middle - root).UpTo(6 * thick) / 6;
        list.Line(root, root + 3.2f * inside, 2.8f * thick, Dark.Fade(.8f * part), endWidth: 0);
        list.Line(root, root + 2.4f * inside, 2 * thick, tint.Fade(part), endWidth: 0);
    }

    /// <summary>The hero is not in it.</summary>
    public void FillQuiet(DrawList list, float far) => Fill(list, 0, far, shade.Fade(.3f));

    public void DrawThin(DrawList list, float far, Tint tint)
    {
        for (var i = 0; i < edge.Count; i++)
            if (edge[i].Stripe % 2 == 0) list.Line(Camera.ToWindow(Corner(i, far)), Camera.ToWindow(Corner(i + 1, far)), Rim / 2 * Camera.PixelsPerUnit, tint);
    }
}
