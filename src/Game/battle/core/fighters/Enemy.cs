namespace Lanternhold;

/// <summary>The body of an enemy.</summary>
public class Enemy : Fighter
{
    /// <summary>The kind of building that he fears most: <see cref="Dread"/>.</summary>
    [Field] public UnitTag? dreads;
}
