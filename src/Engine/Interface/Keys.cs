namespace Lanternhold.Engine;

/// <summary>Where keys go: to the text field that has the focus, to the main button, to whoever waits for the back key.</summary>
static class Keys
{
    static InputField? focused;
    static Button? marked;

    /// <summary>The text field that the player writes in.</summary>
    public static InputField? Focused => focused is { IsActive: true } ? focused : null;

    public static void Focus(InputField? field)
    {
        if (field == focused) return;
        var before = focused;
        focused = field;
        before?.Left();
    }

    /// <summary>The button that Tab has reached, if the player uses the keyboard.</summary>
    public static Button? Marked => marked is { IsActive: true } ? marked : null;

    /// <summary>The pointer is used again.</summary>
    public static void Unmark() => marked = null;

    /// <summary>True when the interface takes the event, so that the world does not get it.</summary>
    public static bool Take(in InputEvent e)
    {
        var down = e.Kind == InputKind.KeyDown;
        if (down && e.Key == Key.Tab) return Next(Input.IsDown(Key.Shift) ? -1 : 1);
        if (Focused is { } field)
        {
            if (down && e.Key == Key.Escape) Focus(null);
            else if (down && e.Key == Key.Enter && field.Submitted == null) PressMain();
            else if (down) field.Press(e.Key);
            else if (e.Kind == InputKind.Text) field.Type(e.Char);
            return true;
        }
        if (!down) return false;
        if (e.Key == Key.Escape && Ui.Back != null) { Ui.Back(); return true; }
        if (e.Key is Key.Enter or Key.Space && Marked is { } chosen && Reachable<Button>().Contains(chosen)) { chosen.Press(); return true; }
        var key = e.Key;
        if (KeyCap.Presses(key) && Reachable<Button>().FindLast(b => b.key == key) is { } button) { button.Press(); return true; }
        if (KeyCap.Presses(key) && Reachable<Toggle>().FindLast(t => t.key == key) is { } toggle) { toggle.Press(); return true; }
        return key == Key.Enter && PressMain();
    }

    static bool PressMain()
    {
        if (Reachable<Button>().FindLast(static b => b.main) is not { } main) return false;
        main.Press();
        return true;
    }

    /// <summary>Goes on to the next text field, or where there is none to the next button; from the last to the first.</summary>
    static bool Next(int by)
    {
        if (Reachable<InputField>() is { Count: > 0 } fields)
        {
            var field = After(fields, Focused, by);
            Focus(field);
            field.SelectAll();
            return true;
        }
        if (Reachable<Button>() is not { Count: > 0 } buttons) return false;
        marked = After(buttons, Marked, by);
        return true;
    }

    static T After<T>(List<T> all, T? now, int by) where T : Element
    {
        var at = now == null ? -1 : all.IndexOf(now);
        return at < 0 ? all[by > 0 ? 0 : ^1] : all[(at + by + all.Count) % all.Count];
    }

    /// <summary>Those that the player could press, from back to front.</summary>
    static List<T> Reachable<T>() where T : Element
    {
        var all = new List<T>();
        foreach (var canvas in Ui.Canvases) canvas.Object.GetAll(into: all);
        all.RemoveAll(e => !e.CanReact || Presses.Reacting(Ui.At(e.OnWindow.Centre)) != e);
        return all;
    }

    public static void Reset() => (focused, marked) = (null, null);
}
