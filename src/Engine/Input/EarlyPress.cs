namespace Lanternhold.Engine;

/// <summary>
/// A press that comes while a window still moves. It waits until that has arrived or gone, and then counts once, for the thing at which it was aimed.
/// What has only come there since was not meant, and nothing that costs is bought in passing.
/// </summary>
static class EarlyPress
{
    static InputEvent? down, up;
    static Element? aimed;

    /// <summary>He pressed something that was only coming.</summary>
    static bool isNew;

    /// <summary>Keys, in their order. The same one once more belongs to the press before: at most somebody in the world hears it.</summary>
    static readonly List<(InputEvent Press, bool IsAgain)> keys = [];

    /// <summary>Something was coming that they may mean.</summary>
    static bool isForNew;

    /// <summary>A key is handed on to what it has not seen arrive.</summary>
    public static bool IsBlind { get; private set; }

    public static void Keep(in InputEvent happening)
    {
        if (happening is { Kind: InputKind.KeyDown, Repeats: false, Key: not Key.Escape })
        {
            var isAgain = FirstSight.IsNew(Input.TakenAt(happening.Key));
            if (!Ui.IsMoving || !Ui.IsClearing && (isAgain || FirstSight.IsSudden(Time.UnscaledNow))) return;
            isForNew |= !Ui.IsClearing;
            keys.Add((happening, isAgain));
        }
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
        // behind what went something else has come, which they did not mean
        if (!isForNew && Ui.IsMoving && !Ui.IsClearing) keys.Clear();
        if (down == null && keys.Count == 0) return;
        // he meant the world, and a window has come over that
        if (isNew && aimed == null && Ui.At(down?.Position ?? default) != null) down = null;
        if (Ui.IsMoving) return;
        var (first, ended, target) = (down, up, aimed);
        HandOn(take);
        Forget();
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

    /// <summary>What one of them opens hears no more of them.</summary>
    static void HandOn(Action<InputEvent> take)
    {
        IsBlind = isForNew;
        foreach (var (press, isAgain) in keys)
            if (!Ui.TakesInput) break;
            else if (isAgain) Input.Pass(press);
            else take(press);
        IsBlind = false;
    }

    public static void Forget()
    {
        (down, up, aimed, isForNew) = (null, null, null, false);
        keys.Clear();
    }
}
