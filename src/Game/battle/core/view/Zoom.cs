namespace Lanternhold;

/// <summary>How far out the player looks, in battles and at home, until he changes it: with the wheel of the mouse, or the keys + and -.</summary>
public static class Zoom
{
    /// <summary>How much one step of the wheel changes.</summary>
    const float wheel = .1f;

    /// <summary>A press goes from one of these to the next.</summary>
    static readonly float[] stops = [PlayerSetting.Nearest, 1, 1.35f, PlayerSetting.Farthest];

    public static float Now
    {
        get => SettingService.setting.zoom;
        private set => Player.Change<PlayerSetting>().zoom = Math.Clamp(value, PlayerSetting.Nearest, PlayerSetting.Farthest);
    }

    /// <summary>He has gone farther out.</summary>
    public static bool IsFar => Now > 1;

    public static void Hear(InputEvent e)
    {
        if (e.Kind == InputKind.Scroll) Now *= 1 - e.Amount * wheel;
        else if (e is { Kind: InputKind.KeyDown, Key: Key.Plus or Key.Minus, Repeats: false }) Go(isOut: e.Key == Key.Minus);
    }

    static void Go(bool isOut) => Now = isOut ? stops.FirstOrDefault(static stop => stop > Now, PlayerSetting.Farthest) : stops.LastOrDefault(static stop => stop < Now, PlayerSetting.Nearest);

    /// <summary>What the key does that stands there.</summary>
    public static void GoThereOrBack() => Go(isOut: !IsFar);
}
