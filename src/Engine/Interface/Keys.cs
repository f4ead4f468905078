using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Where keys go: to the text field that is written in, to the control that is marked, to the main button, to whoever waits for the back key.
/// Who plays by keys always has a control marked in a window; <see cref="KeySteps"/> says to which one the mark goes next.
/// </summary>
static class Keys
{
    /// <summary>Around what is marked, and around the chosen one of several: who sees both knows which of them Enter presses.</summary>
    static readonly Picture mark = Ring("focus", "#22D3EE", 9), choice = Ring("chosen", "#FFE680", 7);

    static Picture Ring(string name, string colour, int wide) => Pictures.FromSvg(name, $"""
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 120" data-slice="50 50 50 50"><g fill="none"><rect x="8" y="8" width="104" height="104" rx="38" stroke="#3A2140" stroke-width="{wide + 7}"/><rect x="8" y="8" width="104" height="104" rx="38" stroke="{colour}" stroke-width="{wide}"/></g></svg>
        """);

    /// <summary>How far the ring lies around what it marks.</summary>
    const float Around = 12;

    /// <summary>A slider goes from end to end in so many steps.</summary>
    const float SliderSteps = 10;

    static InputField? focused;
    static Element? marked;
    /// <summary>The player has gone there himself.</summary>
    static bool isChosen;

    /// <summary>Where he has pressed a button while arrows else lead somebody: when that has gone, and has opened nothing, he is at the main button, which rests until he can have seen that.</summary>
    static Element? left;

    /// <summary>Where Tab was last said to lead, and since when; and where before that.</summary>
    static (Element? To, double Since, Element? Before) told;

    /// <summary>The window in which the mark was last.</summary>
    static Element? visited;

    /// <summary>Where keys are to begin next. Somebody points there.</summary>
    static Element? beginning;

    /// <summary>When the mark goes on to the main button, since what was pressed only chose something; it comes back once that has gone.</summary>
    static double leadsOn = double.MaxValue;
    static bool isLedOn;

    /// <summary>Seconds until a press has chosen.</summary>
    const float choosing = .12f;

    /// <summary>When the mark came to a window by itself.</summary>
    static double marksSince;

    /// <summary>When it was last looked whether the main button has come, and seconds until it is looked again.</summary>
    static double looked;
    const float look = .25f;

    /// <summary>Where the player has led the mark in each window, so that it comes back there, or to what took that place.</summary>
    static readonly Dictionary<Element, Vector2> places = [];

    /// <summary>The text field that the player writes in.</summary>
    public static InputField? Focused => focused is { IsActive: true } ? focused : null;

    public static void Focus(InputField? field)
    {
        if (field == focused) return;
        var before = focused;
        focused = field;
        before?.Left();
    }

    /// <summary>The control that Enter would press, if the player uses keys.</summary>
    public static Element? Marked => Input.IsByKeys && marked is { IsActive: true } ? marked : null;

    /// <summary>What is marked is what Enter and Space press: he has led the mark there, or somebody points at it.</summary>
    static bool IsMeant => isChosen || marked != null && marked == beginning;

    /// <summary>He has led the mark himself, or is back at where he has, so that arrows lead it on.</summary>
    public static bool IsLed => isChosen && Marked != null;

    /// <summary>Where he can ride, he goes on riding; and who is at the buttons around him stays there until he leaves them.</summary>
    public static void BeginAt(Element control) => (beginning, marked, isChosen, isLedOn) = (control, control, !IsInWorld || IsLed, false);

    /// <summary>Arrows lead somebody, and Tab goes to the buttons around him.</summary>
    internal static bool IsInWorld => Ui.GoesBy(Key.Tab) && !Ui.GoesBy(Key.None);

    /// <summary>Nobody points there any more.</summary>
    public static void EndAt(Element control)
    {
        if (beginning != control) return;
        beginning = null;
        if (!isChosen) marked = null;
    }

    /// <summary>The pointer is used again, or he rides on.</summary>
    public static void Unmark()
    {
        left = null;
        Lose();
    }

    static void Lose() => (marked, isChosen, isLedOn, leadsOn) = (null, false, false, double.MaxValue);

    /// <summary>What is marked may have gone, and another window come.</summary>
    public static void Step()
    {
        if (!Input.IsByKeys || !Ui.TakesInput) return;
        if (!IsInWorld) left = null;
        // what he has pressed keeps the mark while it rests, so that the next press spends nothing elsewhere
        if (Marked is { } now && (KeySteps.CanReach(now) || isChosen && KeySteps.IsSeen(now)))
        {
            if (Time.UnscaledNow >= leadsOn)
            {
                leadsOn = double.MaxValue;
                if (Main is { } main) (marked, isLedOn) = (main, true);
                return;
            }
            visited = Presses.WindowOf(now);
            if (isChosen && !isLedOn && !KeySteps.IsGround(now) && visited != null) places[visited] = now.OnWindow.Centre;
            // the parts of some windows come one after the other
            if (IsMeant || now is Button { main: true } || Time.UnscaledNow < looked + look) return;
        }
        else Lose();
        looked = Time.UnscaledNow;
        if (Ui.GoesBy(Key.None))
        {
            var isFirst = marked == null;
            marked = First(KeySteps.All());
            if (!isFirst) return;
            marksSince = Time.UnscaledNow;
            // who has called nobody pays nothing before he presses a key
            if (marked is Button { price: not "", main: false } && FirstSight.IsUncalled(marksSince)) marked = null;
        }
        else if (IsInWorld && beginning is { IsActive: true } && KeySteps.CanReach(beginning)) marked = beginning;
        else if (left is { IsActive: true }) (isChosen, marksSince) = ((marked = Main ?? First(KeySteps.All())) != null, Time.UnscaledNow);
    }

    /// <summary>Where the mark was before in this window, else its main button, and so for who comes back from another one, unless he was going through a list; nothing as long as that is still to appear. By itself it then goes to nothing that leaves the window, costs something or only explains, unless that took its very place, and first to what is chosen. Where nothing is to be had any more, the main button comes first.</summary>
    static Element? First(List<Element> all)
    {
        if (all.Count == 0) return null;
        if (beginning != null && all.Contains(beginning)) return beginning;
        if (Main == null && !all.TrueForAll(KeySteps.IsGround) && Presses.WindowOf(all[^1])!.Object.GetAll<Button>().Exists(static b => b.main && Opacity(b) < .1f)) return null;
        if (places.Count > 20) foreach (var gone in places.Keys.Where(static window => !window.Exists()).ToList()) places.Remove(gone);
        var (main, window) = (Main, Presses.WindowOf(all[^1]));
        if (window == null || !places.TryGetValue(window, out var at)) return main ?? KeySteps.Beginning() ?? all[0];
        var own = all.Where(e => Presses.WindowOf(e) == window && KeySteps.IsInSight(e));
        if (main != null && own.MinBy(e => (!e.OnWindow.Contains(at), Far(e))) is { } there && (IsQuiet(main) && there is Button { IsGrey: true } || window != visited && !IsInWorld && KeySteps.ListOf(there) == null)) return main;
        return own.Where(e => IsQuiet(e) || e.OnWindow.Contains(at)).MinBy(e => (!e.OnWindow.Contains(at), e is not Button { IsChosen: true }, Far(e)));

        float Far(Element e) => Vector2.DistanceSquared(e.OnWindow.Centre, at);
    }

    /// <summary>One press too many does no harm there. The main button in the world leads away from it.</summary>
    static bool IsQuiet(Element e) => KeySteps.IsHarmless(e) && !(e is Button { main: true } && IsInWorld);

    /// <summary>The mark goes to what the page has, wherever he led it on the one before.</summary>
    static void BeginPage(Element tab)
    {
        if (Presses.WindowOf(tab) is { } window) places.Remove(window);
        Unmark();
    }

    /// <summary>True when the interface takes the event, so that the world does not get it.</summary>
    public static bool Take(in InputEvent e)
    {
        if (e.Kind == InputKind.Text && Focused is { } written) { written.Type(e.Char); return true; }
        if (e.Kind != InputKind.KeyDown) return Focused != null;
        var key = e.Key;
        if (key != Key.Escape && Ui.GoesBy(Key.None) && FirstSight.IsSpent(key))
        {
            if (key is Key.Enter or Key.Space && !e.Repeats) (Marked ?? Main)?.Refuse();
            return true;
        }
        if (key == Key.Tab && (Focused != null || Ui.Goes == null || Ui.GoesBy(key))) return Next(Input.IsDown(Key.Shift) ? -1 : 1);
        if (Focused is { } field) { Edit(field, key); return true; }
        // arrows lead him again, who has come from the world to its buttons
        if (key == Key.Escape && IsLed && IsInWorld) { Unmark(); return true; }
        if (key == Key.Escape && Ui.Back != null) { Ui.Back(); return true; }
        if (WayOf(key) is var way && way != Vector2.Zero)
        {
            if (Ui.GoesBy(key))
            {
                // who still rides when a window comes has not looked at it yet
                if (!e.Repeats || Input.IsUsed(key)) Go(way);
                return true;
            }
            Unmark();
            return false;
        }
        if (key is Key.Enter or Key.Space && Marked is { } chosen && (IsMeant || !KeySteps.All().Exists(c => c.PressedBy == key)))
        {
            PressMarked(chosen, e.Repeats);
            return true;
        }
        if (KeyCap.Presses(key) && KeySteps.All().FindLast(c => c.PressedBy == key) is { } control)
        {
            if (!e.Repeats) Press(control);
            if (control.IsTab) BeginPage(control);
            return true;
        }
        return key == Key.Enter && PressMain();
    }

    static void Edit(InputField field, Key key)
    {
        if (key == Key.Escape) Focus(null);
        else if (key == Key.Enter && field.Submitted == null) { Focus(null); PressMain(); }
        else if (key is Key.Up or Key.Down && Ui.GoesBy(key)) Go(WayOf(key));
        else field.Press(key);
    }

    /// <summary>Unless he can't have read it yet.</summary>
    static void PressMarked(Element chosen, bool repeats)
    {
        if (isChosen && IsInWorld ? FirstSight.IsNew(marksSince, FirstSight.Surprise) || FirstSight.IsUnseen(marksSince) : !IsMeant && FirstSight.IsSudden(marksSince))
        {
            chosen.Refuse();
            return;
        }
        if (IsInWorld && isChosen) left = Presses.WindowOf(chosen);
        if (!repeats) Press(chosen);
        if (chosen is Button { chooses: true }) leadsOn = Time.UnscaledNow + choosing;
        // what he has pressed he means, whatever is the main button then
        isChosen |= !IsInWorld;
    }

    /// <summary>Enter and Space press what he has marked himself, and not the buttons on which they stand.</summary>
    public static bool IsForOther(Key key, Element button) => key is Key.Enter or Key.Space && IsMeant && Marked is { } other && other != button;

    static Vector2 WayOf(Key key) => key switch
    {
        Key.Up or Key.W => new(0, -1), Key.Down or Key.S => new(0, 1),
        Key.Left or Key.A => new(-1, 0), Key.Right or Key.D => new(1, 0),
        _ => Vector2.Zero,
    };

    /// <summary>The foremost one; of a list with several the first, since others may be out of sight.</summary>
    static Element? Main
    {
        get
        {
            var all = KeySteps.All().FindAll(static e => e is Button { main: true });
            return all.LastOrDefault() is { } last && KeySteps.ListOf(last) is { } list ? all.Find(e => KeySteps.ListOf(e) == list) : all.LastOrDefault();
        }
    }

    static bool PressMain()
    {
        // a window that only tells something has nothing but its close button
        if ((Main ?? (Ui.GoesBy(Key.None) && KeySteps.All() is [var only] ? only : null)) is not { } main) return false;
        Press(main);
        return true;
    }

    static void Press(Element control)
    {
        if (!control.CanReact) { control.Refuse(); return; }
        if (control is InputField field) { Focus(field); return; }
        if (control is Slider or ScrollView) return;
        if (EarlyPress.IsBlind && control is Button { IsPaid: true })
        {
            control.Refuse();
            return;
        }
        Presses.Click(control);
    }

    static bool Next(int by)
    {
        // what has only just come there by itself is not what he has read
        var isLate = by > 0 && Marked == null && FirstSight.IsNew(told.Since) && told.Before is { IsActive: true } before && KeySteps.CanReach(before);
        if ((isLate ? told.Before : Following(by)) is not { } next) return false;
        Mark(next);
        return true;
    }

    /// <summary>To which control Tab leads, for who says so.</summary>
    public static Element? Tell()
    {
        var next = Following();
        if (next != told.To) told = (next, Time.UnscaledNow, told.To);
        return next;
    }

    /// <summary>
    /// To which control Tab leads: on in the order in which one reads, from the last to the first. Where nothing is marked it begins at what somebody points at,
    /// what calls, where he was before, or after the main button, which Enter presses already. Around who rides comes first what gives something at once, then all else that calls.
    /// </summary>
    static Element? Following(int by = 1)
    {
        var all = KeySteps.Read();
        if (IsInWorld) all = [.. all.Where(static e => !e.Explains).OrderBy(static e => e is not Button { GivesAtOnce: true }).ThenBy(static e => e is not Button { Calls: true })];
        if (all.Count == 0) return null;
        var now = Focused ?? Marked;
        if (now != null && now == beginning && !isChosen) return now;
        if (now == null && beginning is not { IsActive: true } && all.Find(static e => e is Button { Calls: true }) is { } calling) return calling;
        if (now == null && First(all) is var first && (first is not Button { main: true } || first == beginning)) return first ?? KeySteps.Beginning() ?? all[0];
        return all[(all.IndexOf(now ?? Main!) + by + all.Count) % all.Count];
    }

    static void Go(Vector2 way)
    {
        var now = Focused ?? Marked;
        if (now is Slider slider && way.X != 0) slider.value += way.X * (slider.whole ? 1 : (slider.max - slider.min) / SliderSteps);
        else if (now is ScrollView list && list.Wheel(-way.X - way.Y)) return;
        else if ((now == null ? First(KeySteps.All()) ?? KeySteps.Beginning() ?? KeySteps.Read().FirstOrDefault() : KeySteps.From(now, way)) is { } next) Mark(next);
    }

    static void Mark(Element control)
    {
        (marked, isChosen, isLedOn, leadsOn, beginning, marksSince) = (control, true, false, double.MaxValue, null, double.MinValue);
        Focus(control as InputField);
        (control as InputField)?.SelectAll();
        for (var above = control.Parent; above != null; above = above.Parent) if (above is ScrollView list) list.Show(control, glide: true);
    }

    /// <summary>The mark has room around it. In a list whose edge would cut it off it lies on top of all.</summary>
    public static bool LiesBelow(Element control) => control == marked && Marked != null && !KeySteps.IsGround(control)
        && (KeySteps.ListOf(control) is not { } list || list.OnWindow is var seen && control.OnWindow.Grow(Around * Screen.Scale) is var ring && seen.Contains(ring.Min) && seen.Contains(ring.Max));

    public static void Draw(Brush brush)
    {
        if (Marked is not { } control || KeySteps.IsGround(control)) return;
        // who still rides reads what presses it
        var isPointed = !isChosen && control == beginning;
        if (LiesBelow(control) && !isPointed) return;
        brush.Begin(control.ToWindow, Opacity(control));
        if (!LiesBelow(control)) DrawMark(brush, control.Inside.Size);
        if (isPointed) KeyCap.Draw(brush, Key.Enter, default);
    }

    /// <summary>A control comes and goes with its window.</summary>
    static float Opacity(Element control)
    {
        var opacity = 1f;
        for (var above = control; above != null; above = above.Parent) opacity *= above.opacity;
        return opacity;
    }

    /// <summary>Around what the next press means.</summary>
    public static void DrawMark(Brush brush, Vector2 size) => DrawRing(brush, size, mark);

    /// <summary>Around the chosen one of several.</summary>
    public static void DrawChoice(Brush brush, Vector2 size) => DrawRing(brush, size, choice);

    static void DrawRing(Brush brush, Vector2 size, Picture ring) => brush.Stretch(ring, new(-Around, -Around, size.X + 2 * Around, size.Y + 2 * Around), Tint.White);

    public static void Reset()
    {
        (focused, beginning, visited, looked, told) = (null, null, null, 0, default);
        Unmark();
        places.Clear();
    }
}
