namespace Lanternhold;

/// <summary>How large the map is, and where one comes to its end.</summary>
public static class MapEdge
{
    /// <summary>How deep the wood is that closes the map.</summary>
    public const float Wood = 2;

    /// <summary>Half of the map of a battle. The screen shows 16 x 28 units of it; enemies come from beyond that.</summary>
    public static readonly Vector2 Half = new(23, 25);

    /// <summary>How much is seen of what lies behind, so that the hero stays clear of the controls at the edges of the window.</summary>
    public static readonly Vector2 Beyond = new(4, 3.5f);

    /// <summary>The map of a battle.</summary>
    public static readonly Rect Field = Rect.Between(-Half, Half);

    /// <summary>The map that is there now. Who lays one says so.</summary>
    public static Rect Land { get; set; } = Field;

    /// <summary>Where one can ride on it: where there is a sea, not everywhere.</summary>
    public static Func<Vector2, bool> IsLand { get; set; } = static _ => true;

    static MapEdge() => Host.AtEnd(static () => (Land, IsLand) = (Field, static _ => true));

    /// <summary>The nearest place for the middle of the camera.</summary>
    public static Vector2 InSight(Vector2 place) => Inside(place, Camera.Half - Beyond);

    /// <summary>The nearest place that is on the map.</summary>
    public static Vector2 Inside(Vector2 place, float margin) => Inside(place, new Vector2(margin));

    /// <summary>The same for the middle of something; of what is larger than the map, the middle is the map's.</summary>
    public static Vector2 Inside(Vector2 place, Vector2 margin)
    {
        var room = Vector2.Max(Land.Size / 2 - margin, Vector2.Zero);
        return Vector2.Clamp(place, Land.Centre - room, Land.Centre + room);
    }
}
