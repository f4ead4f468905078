namespace Lanternhold;

/// <summary>The body of an enemy.</summary>
public class Enemy : Fighter
{
    /// <summary>The kind of building that he fears most: <see cref="Dread"/>. A boss of the maps has two, which help wherever he stands: one against him, the other for the keep.</summary>
    [Field] public UnitTag[] dreads = [];

    /// <summary>The forms of towers, halls and lofts that answer his way to fight, so that each boss wants another plan. Who names none is met as all of his kind are.</summary>
    [Field] public Trait[] minds = [];
}
