namespace Lanternhold.Engine;

/// <summary>The picture of the world: all active views, from back to front.</summary>
public static class World
{
    /// <summary>0 by day, 1 by night; between them at dusk and dawn.</summary>
    public static float Night { get; set; }

    static World() => Host.AtEnd(() => Night = 0);
}
