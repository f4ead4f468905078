namespace Lanternhold.Engine;

/// <summary>Closes the ground under the colliders of its object to walkers, as long as it is active.</summary>
public sealed class PathObstacle : Component
{
    /// <summary>
    /// When every road is closed, walkers head for the obstacle that costs least to break through, in world units of a way around.
    /// </summary>
    [Field] public float toughness = 100;

}
