namespace Lanternhold;

/// <summary>The end of a nightcap that is as long as one pulls it. The hero has hold of it as soon as he comes there; once he has ridden off with it far enough it flies back, and sits over its owner's eyes.</summary>
public sealed class LongNightcap : BossToy
{
    /// <summary>So far from him it slips out of the hero's hand; so many seconds of blows that counts for; and seconds in which it flies back.</summary>
    const float longest = 4.6f, wins = .7f, flies = .3f;

    /// <summary>So high is the hero's hand, and where it lies, and so high is the cap on its owner's head; it bends over so far above and beside that, and so thick it is there and at its end.</summary>
    const float hand = .9f, ground = .25f, head = 3, up = 1, aside = 1.4f, wide = .8f, narrow = .2f, rim = .12f;

    /// <summary>In so many parts it is bent; and the size of a drawn disc that is as wide as one unit.</summary>
    const int parts = 12;
    const float disc = 100f / 128;

    static readonly Tint ink = Tint.Parse("#3A2140"), cloth = Tint.Parse("#955BE0");

    /// <summary>Where it lies, and where it was when it slipped.</summary>
    Vector2 home, left;
    double slipped;
    bool isHeld;

    public override void Begin(BossTrick whose)
    {
        base.Begin(whose);
        (home, slipped, isHeld) = (Mark.Place, double.NegativeInfinity, false);
    }

    /// <summary>Each blow tugs at it.</summary>
    public override void Blow() => Trick.Get<Animator>()?.Jolt(Away);

    Vector2 Away => (BossTrick.HeroPlace - Trick.Object.Position).Direction();

    public override void OnFrame()
    {
        if (!isHeld && !Mark.IsTaken) return;
        var hero = BossTrick.HeroPlace;
        isHeld = !BossMark.Shown.Exists(other => other != Mark && other.IsGoal && BossTrick.HasReached(other.Place, other.Radius));
        if (isHeld && Vector2.Distance(hero, Trick.Object.Position) < longest)
        {
            Mark.MoveTo(hero);
            Mark.Leads = Trick.Object.Position + Away * (longest + 1);
            return;
        }
        (left, slipped) = (hero, Time.Now);
        if (isHeld)
        {
            Do();
            Trick.WinByToy(wins);
        }
        isHeld = false;
        Mark.MoveTo(home);
        Mark.Leads = null;
    }

    protected override float Reach => longest + 3;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        var back = (float)(Time.Now - slipped) / flies;
        var (top, down) = (Trick.Object.Position + new Vector2(0, head), home + new Vector2(0, ground));
        var end = isHeld ? BossTrick.HeroPlace + new Vector2(0, hand) : Exact.Lerp(back < 1 ? left : down, top, back < 1 ? back : Math.Max(0, 2 - back));
        // over his shoulder, and not over his face
        var bend = top + new Vector2(end.X < top.X ? -aside : aside, up);
        Cloth(rim, ink);
        Cloth(0, cloth);
        if (Pictures.Get("fx-bobble") is { } bobble) list.Add(bobble, World.Place(end, Vector2.One, 0), Tint.White);

        void Cloth(float more, Tint tint)
        {
            var from = top;
            for (var i = 1; i <= parts; i++)
            {
                var part = (float)i / parts;
                var (to, thick) = (Exact.Lerp(Exact.Lerp(top, bend, part), Exact.Lerp(bend, end, part), part), float.Lerp(wide, narrow, part) + more);
                list.Line(Camera.ToWindow(from), Camera.ToWindow(to), thick * Camera.PixelsPerUnit, tint);
                list.Add(Pictures.Disc, World.Place(to, new(thick * disc), 0), tint);
                from = to;
            }
        }
    }
}
