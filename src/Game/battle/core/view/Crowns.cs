namespace Lanternhold;

/// <summary>The crowns of a wood: who stands under them is hardly seen.</summary>
public static class Crowns
{
    static readonly List<Collider> found = [];

    public static bool Cover(Vector2 place) => Physics.OverlapPoint(place, 1 << GameConstant.Faction.Layer.Land, found) > 0 && found.Exists(static shape => shape.isTrigger);
}
