namespace Lanternhold;

/// <summary>Where buildings have room on a map.</summary>
static class Plots
{
    /// <summary>What stands on a plot, and the keep: as far as they may come to each other. Their edges may touch.</summary>
    static readonly Vector2 plot = new(1.7f, .7f), keep = new(5, 2.8f), keepMiddle = new(0, 1.3f);
    const float touch = .02f;

    /// <summary>From one fence to the next, and to a gate; and how near it has to come to join it.</summary>
    const float fence = 2, gate = 1.7f, joins = 1.2f;

    /// <summary>So that buildings stand in line.</summary>
    const float steps = 10;

    public static Vector2 Snap(Vector2 place, float steps = steps) => new(MathF.Round(place.X * steps) / steps, MathF.Round(place.Y * steps) / steps);

    public static bool HasRoom(StageLayout layout, BuildingMapData building) => Array.TrueForAll(layout.buildings, other => other == building || IsApart(building, other));

    /// <summary>Whether such a building would have room there.</summary>
    public static bool HasRoom(StageLayout layout, int unitId, Vector2 place)
    {
        var wish = new BuildingMapData { unitId = unitId };
        wish.pos = For(layout, wish, place);
        return HasRoom(layout, wish);
    }

    /// <summary>Fences and gates join the end of another one that is near, but for those that go along; everything else goes where it is put.</summary>
    public static Vector2 For(StageLayout layout, BuildingMapData building, Vector2 place)
    {
        if (!building.unitId.Is(UnitTag.Wall)) return Snap(place);
        var ends = layout.buildings.Where(other => other != building && other.unitId.Is(UnitTag.Wall) && MapLinks.Opener(layout, other.gId) != building).SelectMany(other =>
        {
            var way = new Vector2(building.unitId.Is(UnitTag.Gate) || other.unitId.Is(UnitTag.Gate) ? gate : fence, 0);
            return new[] { other.pos - way, other.pos + way };
        }).Where(end => Vector2.Distance(end, place) < joins).ToList();
        return Snap(ends.Count > 0 ? ends.MinBy(end => Vector2.DistanceSquared(end, place)) : place);
    }

    static bool IsApart(BuildingMapData one, BuildingMapData other)
    {
        var (room, away) = ((SizeOf(one) + SizeOf(other)) / 2, Vector2.Abs(MiddleOf(one) - MiddleOf(other)));
        return away.X > room.X - touch || away.Y > room.Y - touch;
    }

    static Vector2 SizeOf(BuildingMapData building) => building.unitId.Is(UnitTag.Castle) ? keep : plot;
    static Vector2 MiddleOf(BuildingMapData building) => building.pos + (building.unitId.Is(UnitTag.Castle) ? keepMiddle : default);
}
