namespace Lanternhold;

/// <summary>The place of something that is said. <see cref="Seats"/> tells where: there it lies still, and goes over to the other place only where it would hide somebody who matters.</summary>
public class Sentence(Element element, Floats kind) : Floating(element, kind)
{
    readonly Seats seats = Seats.Of(kind);
    Seat[]? row;
    int seat;

    /// <summary>So far it went aside where a window leaves no room at its places.</summary>
    Vector2 aside;
    float waited;

    /// <summary>It had no turn for so long that nobody needs it any more.</summary>
    public bool IsLate => waited > seats.Waits;

    public override void Forget()
    {
        base.Forget();
        waited = 0;
    }

    public void Lay()
    {
        Places.Look();
        var half = Half;
        if (IsNew || row != seats.Now || seat >= row.Length) (row, seat, aside, next, Seen) = (seats.Now, 0, default, 0, 0);
        // it goes at once from what comes to lie below it, but then somebody has to read it
        if (Time.UnscaledNow >= next && (Seen == 0 || !Places.IsFree(this, At(seat) + aside, half, Care)))
        {
            next = Time.UnscaledNow + look;
            Move();
        }
        HasRoom = Places.IsFree(this, At(seat) + aside, half, Places.Care.Fighters);
        // what is said in passing waits while a sheet that asks leaves it no room
        var asks = Kind <= Floats.Notice && IsInBattle && Places.IsOnControl(Rect.Around(At(seat), half));
        // a window on its way has its controls elsewhere in a moment
        var isSeen = !asks && Places.HasTurn(this) && (Seen > 0 || !UILoader.IsInTransition);
        waited = isSeen || asks ? 0 : waited + Time.UnscaledDelta;
        Show(At(seat) + aside, half, isSeen);

        Vector2 At(int seat) => Places.Hold(this, row[seat].For(half), half);

        void Move()
        {
            var free = Best(mindsFront: Seen == 0 && IsFight && Care == Places.Care.Fighters);
            // by night it has these places only
            var next = free >= 0 ? default : IsFight ? aside : Places.Find(this, At(0), half + new Vector2(gap), default);
            if (free < 0) free = IsFight ? seat : 0;
            if ((free, next) != (seat, aside)) (seat, aside, Seen) = (free, next, 0);
        }

        // the first one, or where it hides the fewest who fight; an alarm goes aside for it, but not at once
        int Best(bool mindsFront)
        {
            var (best, least) = (-1, float.MaxValue);
            for (var one = 0; one < row.Length && least > 0; one++)
                if (Places.IsFree(this, At(one), half, Care)
                    && (mindsFront ? Places.Hidden(this, At(one), half, Places.Care.Front) : 0) + Places.OnAlarm(Rect.Around(At(one), half)) is var hidden && hidden < least) (best, least) = (one, hidden);
            return best;
        }
    }

    static bool IsInBattle => SceneConstant.IsInAnyBattle && !UILoader.IsCovered;
    static bool IsFight => IsInBattle && Places.IsFight;

    /// <summary>
    /// What it goes aside for. A picture that moves has its signs elsewhere in a moment. Over a window a line in passing does so only for what can be pressed: below lies what one looks at.
    /// By day it lies on no house, and at home one sees the rider through it.
    /// </summary>
    Places.Care Care => UILoader.IsCovered ? Kind == Floats.Notice ? Places.Care.Controls : Places.Care.Fighters
        : Kind != Floats.Order && !Places.IsAtRest ? Places.Care.Controls : IsFight ? Places.Care.Fighters : IsInBattle ? Places.Care.Land : Places.Care.Signs;
}
