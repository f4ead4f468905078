using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>The controls that keys can reach, and how one goes from one to the next.</summary>
public static class KeySteps
{
    /// <summary>What lies aside counts so much more than what lies ahead.</summary>
    const float Aside = 2.5f;

    /// <summary>What lies neither in the same row nor in the same column seems so much farther away: the eye goes straight on.</summary>
    const float Askew = 300;

    /// <summary>In the next row it is only little farther away, as much more as it lies aside.</summary>
    const float Slant = 3;

    /// <summary>What leads out of the window seems so much farther away, sideways and from a tab to its page, and what only explains that page. Around who rides all doors lead out.</summary>
    const float Out = Askew + 800;

    /// <summary>On the way down what only explains something seems so much farther away: he rather means the button below it. On the way up it seems twice as far, unless it belongs to a row of a list.</summary>
    const float Note = Askew + 400;

    /// <summary>Those that the player could press, from back to front; in a list also those that are only out of sight.</summary>
    public static List<Element> All()
    {
        var all = new List<Element>();
        foreach (var canvas in Ui.Canvases) canvas.Object.GetAll(into: all);
        all.RemoveAll(static e => !e.IsControl || !CanReach(e));
        // what shows something in a button belongs to that, and a list is one step where there is nothing to press in it
        var own = all.ToHashSet();
        var filled = new HashSet<Element>();
        foreach (var e in all) for (var above = e.Parent; above != null; above = above.Parent) filled.Add(above);
        all.RemoveAll(e => e is not (Button or Toggle or Slider or InputField) && (filled.Contains(e) || IsInButton(e)));
        if (!all.TrueForAll(IsGround)) all.RemoveAll(IsGround);
        return all;

        bool IsInButton(Element e)
        {
            for (var above = e.Parent; above != null; above = above.Parent) if (above is Button && own.Contains(above)) return true;
            return false;
        }
    }

    /// <summary>It fills the window and is pressed at a place, so it is no step where there is anything else, and wears no mark.</summary>
    internal static bool IsGround(Element e) => e.OnWindow.Size is var size && size.X >= Screen.Size.X && size.Y >= Screen.Size.Y;

    /// <summary>Nothing lies over it, but it may be out of sight in a list.</summary>
    public static bool CanReach(Element control)
    {
        if (!control.CanReact) return false;
        return ListOf(control) is { } list && !list.OnWindow.Contains(control.OnWindow.Centre)
            ? Ui.At(list.OnWindow.Centre) is { } there && (there == list || there.Object.IsBelow(list.Object))
            : IsSeen(control);
    }

    /// <summary>Nothing lies over it, whether it reacts or not.</summary>
    internal static bool IsSeen(Element control)
    {
        // beyond the edge of the picture no window covers what lies behind it
        var at = control.OnWindow.Cut(Rect.Between(default, Screen.Size)) is { Width: > 0, Height: > 0 } inside ? inside : control.OnWindow;
        foreach (var part in (ReadOnlySpan<Vector2>)[new(.5f), new(.1f, .5f), new(.9f, .5f), new(.5f, .1f), new(.5f, .9f)])
            if (Presses.Reacting(Ui.At(at.Min + at.Size * part)) == control) return true;
        return false;
    }

    /// <summary>No list hides it.</summary>
    internal static bool IsInSight(Element control) => ListOf(control) is not { } list || list.OnWindow.Contains(control.OnWindow.Centre);

    internal static ScrollView? ListOf(Element control)
    {
        for (var above = control.Parent; above != null; above = above.Parent) if (above is ScrollView list) return list;
        return null;
    }

    /// <summary>Line by line, each from left to right.</summary>
    public static List<Element> Read()
    {
        var read = new List<Element>();
        var left = All().OrderBy(static e => e.OnWindow.Top).ToList();
        while (left.Count > 0)
        {
            var line = left[0].OnWindow.Centre.Y;
            read.AddRange(left.Where(e => e.OnWindow.Top <= line).OrderBy(static e => e.OnWindow.Left));
            left.RemoveAll(e => e.OnWindow.Top <= line);
        }
        return read;
    }

    /// <summary>The mark comes there by itself: it does something, costs nothing and stays in the window.</summary>
    internal static bool IsHarmless(Element e) => !Leaves(e) && !e.Explains && e is not Button { IsPaid: true };

    /// <summary>Where one begins who is shown no main button: at what calls, else at the first that is read and has no price. Below tabs that is what their page has, unless it costs something; else the one that is open.</summary>
    internal static Element? Beginning()
    {
        var all = Read().FindAll(static e => !Leaves(e) && !e.Explains && IsInSight(e));
        if (all.Find(static e => e is Button { Calls: true }) is { } calling) return calling;
        var tab = all.FindLastIndex(static e => e.IsTab);
        if (tab < 0) return all.Find(static e => e is not Button { price: not "" }) ?? all.FirstOrDefault();
        var window = Presses.WindowOf(all[tab]);
        return all.Skip(tab + 1).FirstOrDefault(e => IsHarmless(e) && Presses.WindowOf(e) == window) ?? all.Find(static e => e.IsOpenTab);
    }

    /// <summary>The next one in a direction: in the same list as long as there is one, then what is in sight; in another list of which one is chosen, that one. Sideways he rather stays in the window.</summary>
    public static Element? From(Element now, Vector2 way)
    {
        // whoever is quicker than the list needs the rows to which it glides
        var list = ListOf(now);
        list?.Arrive();
        var all = All();
        all.Remove(now);
        if (list != null && Nearest(all.FindAll(e => ListOf(e) == list), now, way) is { } beside) return beside;
        var next = Nearest(all.FindAll(IsInSight), now, way);
        return next is Button { chooses: true } && ListOf(next) is { } choice && choice != list ? all.Find(e => e is Button { IsChosen: true } && ListOf(e) == choice) ?? next : next;
    }

    /// <summary>It closes its window, or leads to another one.</summary>
    public static bool Leaves(Element e) => e is Button { leaves: true };

    static Element? Nearest(List<Element> all, Element now, Vector2 way)
    {
        var (from, least, best) = (now.OnWindow, float.MaxValue, default(Element));
        foreach (var control in all)
        {
            var to = control.OnWindow;
            var ahead = Vector2.Dot(to.Centre - from.Centre, way);
            if (ahead < 4 * Screen.Scale) continue;
            var isFlat = way.X != 0;
            var (gap, aside) = isFlat ? (Gap(from.Left, from.Right, to.Left, to.Right), Gap(from.Top, from.Bottom, to.Top, to.Bottom))
                : (Gap(from.Top, from.Bottom, to.Top, to.Bottom), Gap(from.Left, from.Right, to.Left, to.Right));
            // beside it and no farther on is another direction
            if (gap == 0 && aside > 0) continue;
            var off = MathF.Abs(isFlat ? to.Centre.Y - from.Centre.Y : to.Centre.X - from.Centre.X);
            var isStraight = isFlat ? IsLevel(from.Top, from.Bottom, to.Top, to.Bottom) : IsLevel(from.Left, from.Right, to.Left, to.Right);
            // nobody sees above a button what lies far beside it and hardly higher
            var askew = isStraight ? 0 : isFlat ? 2 * Askew * Screen.Scale : aside > Math.Max(gap, Askew * Screen.Scale) ? 2 * Askew * Screen.Scale : Math.Min(Askew * Screen.Scale, aside * Slant);
            var far = gap + aside * Aside + off * .1f + askew
                + ((isFlat || now.IsTab) && Leaves(control) && !Leaves(now) && !Keys.IsInWorld || now.IsTab && !isFlat && control.Explains ? Out * Screen.Scale : 0)
                + (isFlat || !control.Explains ? 0 : way.Y > 0 ? Note * Screen.Scale : ListOf(control) == null ? gap : 0);
            if (far < least) (least, best) = (far, control);
        }
        return best;
    }

    /// <summary>The middle of one lies beside the other.</summary>
    static bool IsLevel(float from, float to, float otherFrom, float otherTo) =>
        (from + to) / 2 is var middle && middle >= otherFrom && middle <= otherTo || (otherFrom + otherTo) / 2 is var other && other >= from && other <= to;

    static float Gap(float from, float to, float otherFrom, float otherTo) => Math.Max(0, Math.Max(otherFrom - to, from - otherTo));
}
