namespace Lanternhold;

/// <summary>The ground of a battle: 16 units wide and 28 high on the screen, the castle's square in the middle, roads where the enemies come from.</summary>
public static class BattleGround
{
    static readonly Vector2 half = new(17, 20);

    /// <summary>The nearest place that is on it.</summary>
    public static Vector2 Inside(Vector2 place, float margin) => Vector2.Clamp(place, new Vector2(margin) - half, half - new Vector2(margin));

    /// <summary>Lays it below an object of the scene. Roads lead from these places to the castle.</summary>
    public static void Lay(SceneObject below, int theme, int seed, params ReadOnlySpan<Vector2> gates)
    {
        (Camera.Position, Camera.Size) = (Vector2.Zero, 14);
        PathGrid.Current = new(Rect.Between(-half, half));
        World.Look = MapLook.Load(theme);
        var ground = new GroundPainter(World.Look, -half, half, seed);
        ground.Square(new(-2.7f, .4f), new(-1.5f, 1), new(1.5f, 1), new(2.7f, .4f), new(2.6f, -.8f), new(0, -1.3f), new(-2.6f, -.8f));
        foreach (var gate in gates)
        {
            // a slight bend makes it a path and not a ruler
            var aside = new Vector2(gate.Y, -gate.X) * .05f;
            ground.Road(1.05f, gate, gate * .7f + aside, gate * .35f - aside, Vector2.Zero);
        }
        ground.Keep(Vector2.Zero, new Vector2(8.5f, 12.5f));
        ground.Lay(below);
    }
}
