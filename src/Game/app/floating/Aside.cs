namespace Lanternhold;

/// <summary>
/// What concerns somebody who moves is read right beside him, and goes with him. It keeps its side as long as it hides nobody who matters, and looks for one where that will be true in a moment, too.
/// Where all sides hide something it takes the one that hides least: farther off nobody would look.
/// </summary>
public sealed class Aside(Element element, Floats kind) : Sentence(element, kind)
{
    static readonly Vector2[] sides = [-Vector2.UnitY, Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX, new(.8f, -1), new(-.8f, -1), new(.8f, 1), new(-.8f, 1)];

    /// <summary>Where something lies right beside him, it is read so much farther off, and that so many times.</summary>
    const float step = 50;
    const int steps = 3;

    /// <summary>So much less another side must hide to be worth a look there.</summary>
    const float worth = .5f;

    /// <summary>How much of a guest counts beside what matters.</summary>
    const float crowd = .1f;

    int side;

    /// <param name="whom">Where he is, in interface units.</param>
    /// <param name="ahead">How far he will have gone in a moment.</param>
    public void Lay(Rect whom, Vector2 ahead)
    {
        Places.Look();
        var half = Half;
        if (IsNew) (next, Seen) = (0, 0);
        if (Time.UnscaledNow >= next && (Seen == 0 || Hides(side) > 0))
        {
            next = Time.UnscaledNow + look;
            var (best, least) = (side, Seen == 0 ? float.MaxValue : Hides(side) * worth);
            // rather on the side where the last words were read
            for (var i = 0; i < steps * sides.Length && least > 0; i++)
                if ((i / sides.Length * sides.Length + (side + i) % sides.Length) is var one && Hides(one) + WillHide(one) is var hidden && hidden < least) (best, least) = (one, hidden);
            if (best != side) (side, Seen) = (best, 0);
        }
        HasRoom = Hides(side) == 0;
        Show(At(side), half, Places.HasTurn(this));

        Vector2 At(int side) => Places.Hold(this, whom.Centre + sides[side % sides.Length] * (whom.Size / 2 + half + new Vector2(side / sides.Length * step)), half);

        // at the edge of the window it may lie askew, but not over him
        float Hides(int side) => At(side) is var at && Rect.Around(at, half).Grow(-gap).Overlaps(whom) ? float.MaxValue / 4 : Places.Cost(this, at, half);

        // what he rides to, and who fights there
        float WillHide(int side) => Places.Hidden(this, At(side) + ahead, half, Places.Care.Signs) + crowd * Places.Hidden(this, At(side), half, Places.Care.Front);
    }
}
