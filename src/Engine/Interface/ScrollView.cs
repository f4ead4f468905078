using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// A window onto its first child, which is moved by dragging and by the wheel. It runs on when it is let go, and springs back from beyond its ends.
/// </summary>
public class ScrollView : Element
{
    const float WheelStep = 160, Slowing = 3.2f, Spring = 14, Rest = 12, Mist = 28, Thumb = 12;

    static readonly Picture mist = Pictures.FromSvg("mist", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 16 64"><defs><linearGradient id="m" x2="0" y2="1"><stop stop-color="#FFFFFF" stop-opacity="0"/><stop offset="1" stop-color="#FFFFFF"/></linearGradient></defs><rect width="16" height="64" fill="url(#m)"/></svg>
        """, soft: true);

    static readonly Picture thumb = Pictures.FromSvg("thumb", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24"><circle cx="12" cy="12" r="10" fill="#FFF3D6" stroke="#3B2354" stroke-width="4"/></svg>
        """);

    [Field] public bool horizontal;
    [Field] public bool vertical = true;
    /// <summary>The colour behind the list at its upper and lower end: what goes on there fades into it instead of being cut off.</summary>
    [Field] public Tint above = Tint.Clear, below = Tint.Clear;

    /// <summary>Content that is smaller than the view stands in its middle.</summary>
    [Field] public bool centred;

    /// <summary>Called when what is shown has moved.</summary>
    public Action? Moved;

    // how far the content has gone to the left and up
    Vector2 way, last, speed, grabbed, pulled;
    bool dragged;
    Vector2? goal;

    private protected override bool Clips => true;
    internal override bool Reacts => true;
    internal override bool IsControl => Range != Vector2.Zero;

    private protected Element? Held => Parts.Count > 0 ? Parts[0] : null;

    /// <summary>How far the content can go.</summary>
    public Vector2 Range
    {
        get
        {
            var (room, size) = (Inside.Size, Held?.Box.Size ?? Vector2.Zero);
            return Vector2.Max(Vector2.Zero, size - room) * new Vector2(horizontal ? 1 : 0, vertical ? 1 : 0);
        }
    }

    /// <summary>How far the content has gone to the left and up, in reference units.</summary>
    public Vector2 Way
    {
        get => way;
        set
        {
            if (way == value) return;
            way = value;
            Rearrange();
            Moved?.Invoke();
        }
    }

    /// <summary>What is shown: (0,0) the lower left end of the content, (1,1) the upper right one.</summary>
    public Vector2 NormalizedPosition
    {
        get { var range = Range; return new(range.X > 0 ? way.X / range.X : 0, range.Y > 0 ? 1 - way.Y / range.Y : 1); }
        set { Stop(); Way = new Vector2(value.X, 1 - value.Y) * Range; }
    }

    /// <summary>Shows a part of the content at once, or on its way there: in the middle, as far as the ends allow.</summary>
    public void Show(Element part, bool glide = false)
    {
        if (Held is not { } content) return;
        var at = content.FromWindow(part.OnWindow.Centre) - Inside.Size / 2;
        GoTo(at, glide);
    }

    /// <summary>Moves to a way from the beginning of the content, within its ends.</summary>
    public void GoTo(Vector2 to, bool glide = false)
    {
        Stop();
        to = Vector2.Clamp(to, Vector2.Zero, Range);
        if (glide) goal = to; else Way = to;
    }

    /// <summary>It is at once where it glides to.</summary>
    internal virtual void Arrive()
    {
        if (goal is { } to) (Way, goal) = (to, null);
    }

    public void Stop() => (speed, goal) = (Vector2.Zero, null);

    /// <summary>It runs so fast that a press can only mean to stop it.</summary>
    internal bool IsRunning => !dragged && speed.Length() > 400;

    private protected override void Place(Vector2 size)
    {
        foreach (var part in Parts) if (part.Object.ActiveSelf) part.Hang(part == Held ? Spare(part, size) - way : Vector2.Zero, size);
    }

    Vector2 Spare(Element content, Vector2 room) =>
        centred ? Vector2.Max(Vector2.Zero, room - content.Measure(room)) * new Vector2(horizontal ? .5f : 0, vertical ? .5f : 0) : Vector2.Zero;

    private protected override void DrawOver(Brush brush, Vector2 size)
    {
        if (!vertical) return;
        var (before, after) = (Math.Clamp(way.Y, 0, Mist), Math.Clamp(Range.Y - way.Y, 0, Mist));
        var (left, right) = (new Vector2(.3f, .02f), new Vector2(.7f, .98f));
        if (above.A > 0 && before > 0) brush.Part(mist, left, right, above, new(0, before), new(size.X, before), new(size.X, 0), Vector2.Zero);
        if (below.A > 0 && after > 0) brush.Part(mist, left, right, below, new(0, size.Y - after), new(size.X, size.Y - after), size, new(0, size.Y));
        ShowThumb(brush, size);
    }

    /// <summary>There is more than is seen: how much, and where it is.</summary>
    void ShowThumb(Brush brush, Vector2 size)
    {
        if (Range.Y < Mist || size.Y < Thumb * 8) return;
        var high = Math.Max(Thumb * 4, size.Y * size.Y / (size.Y + Range.Y));
        var (left, top, half) = (size.X - Thumb, (size.Y - high) * Math.Clamp(way.Y / Range.Y, 0, 1), Thumb / 2);
        brush.Part(thumb, new Rect(left, top, Thumb, half), Vector2.Zero, new(1, .5f), Tint.White);
        brush.Part(thumb, new Rect(left, top + half, Thumb, high - Thumb), new(0, .49f), new(1, .51f), Tint.White);
        brush.Part(thumb, new Rect(left, top + high - half, Thumb, half), new(0, .5f), Vector2.One, Tint.White);
    }

    // ---- what the player does; a list in a list can hand its drags on

    internal override bool Drags(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y) ? horizontal : vertical;

    internal override void OnDown(in PointerEvent e) { base.OnDown(e); Stop(); }
    internal override void OnBeginDrag(in PointerEvent e) { base.OnBeginDrag(e); BeginDrag(); }
    internal override void OnDrag(in PointerEvent e) { base.OnDrag(e); Drag(e.Delta); }
    internal override void OnEndDrag(in PointerEvent e) { base.OnEndDrag(e); EndDrag(); }

    /// <summary>The player holds the content.</summary>
    public bool IsDragged => dragged;

    public virtual void BeginDrag()
    {
        Stop();
        (dragged, grabbed, pulled) = (true, way, Vector2.Zero);
    }

    public void Drag(Vector2 by)
    {
        if (!dragged) return;
        pulled += by * new Vector2(horizontal ? 1 : 0, vertical ? 1 : 0);
        var (to, range, size) = (grabbed - pulled, Range, Inside.Size);
        Way = new(Stretch(to.X, range.X, size.X), Stretch(to.Y, range.Y, size.Y));
    }

    public void EndDrag() => dragged = false;

    /// <summary>Beyond its ends the content follows less and less.</summary>
    static float Stretch(float to, float range, float room)
    {
        var over = to < 0 ? to : Math.Max(0, to - range);
        return to - over + MathF.Sign(over) * (1 - 1 / (MathF.Abs(over) * .55f / Math.Max(room, 1) + 1)) * room;
    }

    /// <summary>False when it cannot move that way.</summary>
    protected internal virtual bool Wheel(float amount)
    {
        var range = Range;
        var by = new Vector2(!vertical || range.Y <= 0 ? 1 : 0, vertical && range.Y > 0 ? 1 : 0) * (-amount * WheelStep);
        var to = Vector2.Clamp((goal ?? way) + by, Vector2.Zero, range);
        if (to == (goal ?? way)) return false;
        GoTo(to, glide: true);
        return true;
    }

    public override void OnFrame()
    {
        var time = Time.UnscaledDelta;
        if (dragged)
        {
            // the speed at which it will run on, from the last few steps
            speed = Vector2.Lerp(speed, (way - last) / time, .35f);
            last = way;
            return;
        }
        last = way;
        var range = Range;
        if (goal == null && speed == Vector2.Zero && way == Vector2.Clamp(way, Vector2.Zero, range)) return;
        if (speed.Length() < Rest * 4 && goal == null)
        {
            speed = Vector2.Zero;
            goal = Vector2.Clamp(way, Vector2.Zero, range);
        }
        if (goal is { } to)
        {
            var next = Vector2.Lerp(way, to, 1 - MathF.Exp(-Spring * time));
            if (Vector2.DistanceSquared(next, to) < .25f) (next, goal) = (to, null);
            Way = next;
            return;
        }
        var moved = way + speed * time;
        speed *= MathF.Exp(-Slowing * time);
        // beyond an end it is slowed down at once, and then drawn back
        if (moved != Vector2.Clamp(moved, Vector2.Zero, range)) speed *= MathF.Exp(-20 * time);
        Way = moved;
    }
}
