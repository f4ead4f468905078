namespace Lanternhold.Engine;

/// <summary>Where keys go: to the text field that has the focus, to the main button, to whoever waits for the back key.</summary>
static class Keys
{
    static InputField? focused;

    /// <summary>The text field that the player writes in.</summary>
    public static InputField? Focused => focused is { IsActive: true } ? focused : null;

    public static void Focus(InputField? field)
    {
        if (field == focused) return;
        var before = focused;
        focused = field;
        before?.Left();
    }

    /// <summary>True when the interface takes the event, so that the world does not get it.</summary>
    public static bool Take(in InputEvent e)
    {
        if (e.Kind == InputKind.KeyDown && e.Key == Key.Tab) return Next();
        if (Focused is { } field)
        {
            if (e.Kind == InputKind.KeyDown && e.Key == Key.Escape) Focus(null);
            else if (e.Kind == InputKind.KeyDown) field.Press(e.Key);
            else if (e.Kind == InputKind.Text) field.Type(e.Char);
            return true;
        }
        if (e.Kind != InputKind.KeyDown) return false;
        if (e.Key == Key.Escape && Ui.Back != null) { Ui.Back(); return true; }
        if (e.Key != Key.Enter || Last<Button>(static b => b.main) is not { } main) return false;
        main.Press();
        return true;
    }

    /// <summary>Goes to the next text field, from the last to the first.</summary>
    static bool Next()
    {
        var fields = Reachable<InputField>();
        if (fields.Count == 0) return false;
        var field = fields[(fields.IndexOf(Focused!) + 1) % fields.Count];
        Focus(field);
        field.SelectAll();
        return true;
    }

    static T? Last<T>(Predicate<T> which) where T : Element => Reachable<T>().FindLast(which);

    /// <summary>Those that the player could press, from back to front.</summary>
    static List<T> Reachable<T>() where T : Element
    {
        var all = new List<T>();
        foreach (var canvas in Ui.Canvases) canvas.Object.GetAll(into: all);
        all.RemoveAll(e => !e.CanReact || Presses.Reacting(Ui.At(e.OnWindow.Centre)) != e);
        return all;
    }

    public static void Reset() => focused = null;
}
