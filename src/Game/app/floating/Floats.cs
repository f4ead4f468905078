namespace Lanternhold;

/// <summary>What floats over the picture, from what matters least on. What matters less gives way.</summary>
public enum Floats
{
    /// <summary>Marks on the land or at its edge, below all windows: who comes, what can be built, who fights elsewhere, and an alarm. Without room they are not there.</summary>
    Forecast, Plots, Crowd, Alarm,
    /// <summary>A proposal at home, which can be pressed. It lies where one knows it.</summary>
    Offer,
    /// <summary>The answer to a press: near the finger, and seen in any case.</summary>
    Answer,
    /// <summary>Sentences: how keys lead through a window, a change that is counted, a line in passing, what Oda says, and what a boss asks. <see cref="Seats"/> says where each is read.</summary>
    Keys, News, Notice, Speech, Order,
}

/// <summary>A place for sentences: from the left edge of the window, or 0 for its middle, and from the upper edge, or below 0 from the lower one.</summary>
readonly record struct Seat(Vector2 Upright, Vector2 Wide)
{
    /// <summary>The middle of something that lies there.</summary>
    public Vector2 For(Vector2 half)
    {
        var from = Lanternhold.Wide.IsNow ? Wide : Upright;
        return new(from.X == 0 ? Ui.Size.X / 2 : from.X + half.X, from.Y < 0 ? Ui.Size.Y + from.Y - half.Y : from.Y + half.Y);
    }
}

/// <summary>Where each kind of sentence is read: at the first place, or at the next one while that hides somebody who matters.</summary>
/// <param name="Waits">Seconds after which nobody needs it any more.</param>
sealed record Seats(Seat[] ByNight, Seat[] AtHome, Seat[] OverWindow, float Waits = float.PositiveInfinity)
{
    // upright above the buttons, above the sheet of a building and the stick, or below the ribbon; a wide battle is fought in the middle, and leaves its left side free.
    // There favors that are kept may lie at the edge
    static readonly Seat first = new(new(0, -196), new(46, 190)), beside = new(new(0, -196), new(136, 190)), next = new(new(0, -500), new(46, -128)), last = new(new(0, 300), new(0, -44));
    static readonly Seat middle = new(new(0, -196), new(0, -44));
    /// <summary>By day below the hold, where its picture leaves room for the sheet of a building.</summary>
    static readonly Seat[] day = [middle];
    static readonly Seat top = new(new(0, 340), new(0, 44)), low = new(new(0, -720), new(0, -410));
    static readonly Seat edge = new(new(0, 44), new(0, 44)), foot = new(new(0, -44), new(0, -44)), name = new(new(0, 366), new(0, 190));
    /// <summary>Beside a window that is as high as the picture.</summary>
    static readonly Seat side = new(new(0, 44), new(24, 190)), corner = new(new(0, -44), new(24, -44));

    //                               by night                       at home  over a window
    static readonly Seats keys   = new([middle],                      [top],   [side, corner, edge, foot]);
    static readonly Seats news   = new([first, beside, next, last],   [top],   [edge, foot], Waits: 4);
    static readonly Seats notice = new([first, beside, next, last],   [top],   [edge, foot], Waits: 6);
    static readonly Seats speech = new([first, beside, next, last],   [low],   [name, foot]);
    static readonly Seats order  = new([middle, first, last],         [low],   [name, foot]);

    public static Seats Of(Floats kind) => kind switch { Floats.Keys => keys, Floats.News => news, Floats.Notice => notice, Floats.Speech => speech, _ => order };

    public Seat[] Now => UILoader.IsCovered ? OverWindow : !SceneConstant.IsInAnyBattle ? AtHome : Places.IsFight ? ByNight : day;
}
