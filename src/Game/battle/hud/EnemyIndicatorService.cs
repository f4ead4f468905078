namespace Lanternhold;

/// <summary>The warnings at the edge of the screen.</summary>
public static class EnemyIndicatorService
{
    /// <summary>They are gathered by direction; else each place has its own.</summary>
    public static bool IsShowNewIndicator() => false;
}
