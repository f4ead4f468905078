namespace Lanternhold;

/// <summary>The full screens; each is the name of its template below "Screen/".</summary>
public static class ScreenKey
{
    public const string MainMenu = "screen_main_menu";
}
