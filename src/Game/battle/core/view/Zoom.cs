namespace Lanternhold;

/// <summary>How far out the player looks, in battles and at home, until he changes it: with the wheel of the mouse, or the keys + and -.</summary>
public static class Zoom
{
    /// <summary>How much one step of the wheel changes.</summary>
    const float wheel = .1f;

    const float nearest = .75f, farthest = 1.6f;

    /// <summary>A press goes from one of these to the next.</summary>
    static readonly float[] stops = [nearest, 1, 1.35f, farthest];

    /// <summary>Kept in hundredths, for this window only: another device has another one.</summary>
    const string key = "Zoom";

    public static float Now
    {
        get => Math.Clamp(Preferences.GetInt(key, 100) / 100f, nearest, farthest);
        private set => Preferences.Set(key, (int)MathF.Round(Math.Clamp(value, nearest, farthest) * 100));
    }

    /// <summary>He has gone farther out.</summary>
    public static bool IsFar => Now > 1;

    public static void Hear(InputEvent e)
    {
        if (e.Kind == InputKind.Scroll) Now *= 1 - e.Amount * wheel;
        else if (e is { Kind: InputKind.KeyDown, Key: Key.Plus or Key.Minus, Repeats: false }) Go(isOut: e.Key == Key.Minus);
    }

    static void Go(bool isOut) => Now = isOut ? stops.FirstOrDefault(static stop => stop > Now, farthest) : stops.LastOrDefault(static stop => stop < Now, nearest);

    /// <summary>What the key does that stands there.</summary>
    public static void GoThereOrBack() => Go(isOut: !IsFar);
}
