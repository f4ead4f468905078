namespace Lanternhold;

/// <summary>A ball of wool whose thread leads around her. Whoever comes to it sends it rolling behind her to her other side, and she spins.</summary>
public sealed class WoolBall : BossToy
{
    /// <summary>How fast it rolls, in degrees around her; so many seconds of blows it counts for; and between two places of it there are so many degrees at least.</summary>
    const float fast = 260, wins = .9f, apart = 80, step = 15;

    /// <summary>How thick the thread is.</summary>
    const float thick = .07f;
    static readonly Tint wool = Tint.Parse("#F98D2B"), light = Tint.Parse("#FFC062");

    /// <summary>How far from her it lies, on which side, and where it rolls.</summary>
    float far, at, to;

    public override void Begin(BossTrick whose)
    {
        base.Begin(whose);
        var way = Mark.Place - whose.Object.Position;
        (far, at) = (way.Length(), Exact.Atan2(way.Y, way.X) * 180 / MathF.PI);
        to = at;
    }

    /// <summary>It is the ball that turns her.</summary>
    public override void Blow() { }

    public override void OnFrame()
    {
        if (at != to)
        {
            at = to > at ? Math.Min(to, at + fast * Time.Delta) : Math.Max(to, at - fast * Time.Delta);
            Mark.MoveTo(Place(at));
            // behind her it is hidden by her
            Object.GetBelow<EffectView>()?.layer = Mark.Place.Y > Trick.Object.Position.Y ? layer : layer + 2;
        }
        else if (Mark.IsTaken && !IsResting) Kick();
    }

    void Kick()
    {
        to = Next() ?? at;
        // nobody rides after it who has only been sent to where it lay
        Mark.Leads = Place(to);
        Do();
        Trick.WinByToy(wins);
    }

    Vector2 Place(float turn) => Trick.Object.Position + Exact.Turn(new(far, 0), turn);

    /// <summary>Behind her around to the farthest place before her that is free.</summary>
    float? Next()
    {
        var isRight = Place(at).X > Trick.Object.Position.X;
        at = isRight ? at > 180 ? at - 360 : at : at < 0 ? at + 360 : at;
        for (var turn = isRight ? 180f : 0; isRight ? turn <= 360 - apart : turn >= apart - 180; turn += isRight ? step : -step)
            if (Vector2.Distance(Place(turn), Place(at)) > far && IsFree(Place(turn))) return turn;
        return null;

        bool IsFree(Vector2 place) => PlacesTrick.IsRoomy(place, WeakSide.Wide / 2) && PlacesTrick.IsBare(place) && FenceLine.Before(BossTrick.HeroPlace, place) == null
            && !BossMark.Shown.Exists(other => other != Mark && Vector2.Distance(other.Place, place) < 2 * WeakSide.Wide);
    }

    protected override float Reach => 5;

    protected override void Draw(DrawList list, in Matrix3x2 place) => BossThread.Draw(list, Mark.Place + new Vector2(0, .3f), Heart, thick, wool, light);
}
