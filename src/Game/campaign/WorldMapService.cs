namespace Lanternhold;

/// <summary>The player's way through the worlds of the campaign.</summary>
public static class WorldMapService
{
    /// <summary>The farthest world that the player has reached.</summary>
    public static int GetWorldIdCurrentMapMax() => 1;
}
