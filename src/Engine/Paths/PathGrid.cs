using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>The walkable ground of a map, in square cells. Agents walk on the current one; without one nothing is in their way.</summary>
public sealed class PathGrid
{
    /// <summary>The grid of the map that is played.</summary>
    public static PathGrid? Current { get; set; }

    readonly Rect area;
    readonly int width, height;
    readonly int[] blocked;

    public float CellSize { get; }

    public PathGrid(Rect area, float cellSize = 0.5f)
    {
        (this.area, CellSize) = (area, cellSize);
        (width, height) = ((int)MathF.Ceiling(area.Width / cellSize), (int)MathF.Ceiling(area.Height / cellSize));
        blocked = new int[width * height];
    }

    public bool IsFree(Vector2 place)
    {
        var (x, y) = ((int)MathF.Floor((place.X - area.X) / CellSize), (int)MathF.Floor((place.Y - area.Y) / CellSize));
        return x >= 0 && y >= 0 && x < width && y < height && blocked[y * width + x] == 0;
    }
}
