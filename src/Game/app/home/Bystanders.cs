namespace Lanternhold;

/// <summary>Those who stand in the country, for what lies over it. Whoever lets them stand there answers.</summary>
public static class Bystanders
{
    /// <summary>A press at that pixel of the window would mean one of them.</summary>
    public static Func<Vector2, bool>? IsAt { get; set; }

    static Bystanders() => Host.AtEnd(static () => IsAt = null);
}
