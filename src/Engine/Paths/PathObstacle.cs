using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Closes the ground under the plain colliders of its object, and of those below it, as long as it is active.</summary>
public sealed class PathObstacle : Component
{
    internal static readonly List<PathObstacle> Active = [];

    /// <summary>When every road is closed, walkers go for the obstacle with the least; 0 to 1,000 for each cell to cross.</summary>
    [Field] public int toughness = 100;

    /// <summary>A door that opens for those who ask for a <see cref="PathGrid.Route"/>; walkers have to break it.</summary>
    [Field] public bool isDoor;

    /// <summary>It never falls, so nobody goes for it.</summary>
    internal bool IsForGood => toughness >= 1000;

    internal List<int> Cells = [];
    List<int> newCells = [];
    readonly List<Collider> shapes = [];
    (Vector2, Vector2, float, int) stood;

    public override void OnEnable()
    {
        Forget();
        Active.Add(this);
    }

    public override void OnDisable()
    {
        Active.Remove(this);
        PathGrid.Current?.Open(this, Cells);
        Cells.Clear();
    }

    internal void Forget()
    {
        Cells.Clear();
        stood = default;
    }

    /// <summary>Closes other cells when its object was moved, turned or scaled.</summary>
    internal void Follow(PathGrid grid)
    {
        var stands = (Object.Position, Object.Scale, Object.Rotation, 1);
        if (stands == stood) return;
        stood = stands;
        newCells.Clear();
        shapes.Clear();
        Object.GetAll(into: shapes);
        foreach (var shape in shapes) if (!shape.isTrigger && shape.IsActive) grid.Cover(shape, newCells);
        newCells.Sort();
        if (System.Runtime.InteropServices.CollectionsMarshal.AsSpan(newCells).SequenceEqual(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Cells))) return;
        if (Cells.Count > 0) grid.Open(this, Cells);
        (Cells, newCells) = (newCells, Cells);
        grid.Close(this, Cells);
    }
}
