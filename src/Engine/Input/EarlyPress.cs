namespace Lanternhold.Engine;

/// <summary>A press that comes while something still goes, such as a window that was just closed. If it was for the world behind, it waits until that is free.</summary>
static class EarlyPress
{
    static InputEvent? down, up, enter;

    public static void Keep(in InputEvent happening)
    {
        if (happening is { Kind: InputKind.KeyDown, Key: Key.Enter, Repeats: false } && Ui.IsClearing) enter = happening;
        else if (happening.Kind == InputKind.PointerDown) (down, up) = (Ui.IsClearing ? happening : null, null);
        else if (happening.Kind == InputKind.PointerUp && happening.Pointer == down?.Pointer) up = happening;
    }

    /// <summary>Hands it on as soon as it can. Something else that comes in between was not there when it was pressed.</summary>
    public static void Step(Action<InputEvent> take)
    {
        if (Ui.IsClearing || down == null && enter == null) return;
        var (first, ended, key) = (down, up, enter);
        Forget();
        // no window that comes next was meant
        if (key is { } pressed && Ui.TakesInput) Input.Pass(pressed);
        if (first is not { } begun) return;
        if (!Ui.TakesInput || Ui.At(begun.Position) != null) return;
        take(begun);
        if (ended is { } over) take(over);
    }

    public static void Forget() => down = up = enter = null;
}
