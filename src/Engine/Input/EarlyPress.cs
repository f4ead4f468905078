namespace Lanternhold.Engine;

/// <summary>
/// A press that comes while a window still moves. It waits until that has arrived or gone, and then counts once, for the thing at which it was aimed.
/// What has only come there since was not meant, and nothing that costs is bought in passing.
/// </summary>
static class EarlyPress
{
    static InputEvent? down, up, enter;
    static Element? aimed;

    /// <summary>He pressed something that was only coming.</summary>
    static bool isNew;

    public static void Keep(in InputEvent happening)
    {
        if (happening is { Kind: InputKind.KeyDown, Key: Key.Enter, Repeats: false } && Ui.IsClearing) enter = happening;
        else if (happening.Kind == InputKind.PointerDown)
        {
            (down, up, aimed, isNew) = (Ui.IsMoving && !Presses.IsAgain(happening.Position) ? happening : null, null, Ui.At(happening.Position), !Ui.IsClearing);
            // who presses on what goes already means what is behind it
            if (!isNew && Presses.WindowOf(aimed) is { interactable: false } gone) aimed = Ui.At(happening.Position, without: gone);
            // a window that surprises him hears nothing yet
            if (aimed is { CanReact: false })
            {
                down = null;
                Presses.Reacting(aimed)?.Refuse();
            }
        }
        else if (happening.Kind == InputKind.PointerUp && happening.Pointer == down?.Pointer) up = happening;
    }

    /// <summary>Hands it on as soon as it can.</summary>
    public static void Step(Action<InputEvent> take)
    {
        if (down == null && enter == null) return;
        // he meant the world, and a window has come over that
        if (isNew && aimed == null && Ui.At(down?.Position ?? default) != null) down = null;
        if (Ui.IsMoving) return;
        var (first, ended, key, target) = (down, up, enter, aimed);
        Forget();
        // no window that comes next was meant
        if (key is { } pressed && Ui.TakesInput) Input.Pass(pressed);
        if (first is not { } begun || !Ui.TakesInput) return;
        // it has moved on since
        if (isNew && target.Exists() && Ui.At(begun.Position) != target) begun = begun with { Position = target.OnWindow.Centre };
        var there = Ui.At(begun.Position);
        if (there != null && there != target) return;
        if (isNew && Presses.Reacting(there) is Button { IsPaid: true } button)
        {
            button.Refuse();
            return;
        }
        take(begun);
        if (ended is { } over) take(over with { Position = begun.Position });
    }

    public static void Forget() => (down, up, enter, aimed) = (null, null, null, null);
}
