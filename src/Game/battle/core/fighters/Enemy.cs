namespace Lanternhold;

/// <summary>The body of an enemy.</summary>
public class Enemy : Fighter
{
    /// <summary>The kind of building that he fears most: <see cref="Dread"/>. A boss of the maps has two, which help wherever he stands: one against him, the other for the keep.</summary>
    [Field] public UnitTag[] dreads = [];
}
