namespace Lanternhold;

/// <summary>A building has a new trait.</summary>
/// <param name="Building">Its number.</param>
public sealed record PickedTrait(int Building, TraitInfoContainer Trait);

/// <summary>The traits of the buildings in this battle.</summary>
public static class TraitService
{
    static readonly Dictionary<Unit, List<TraitBase>> traitDictOfBuilding = [];

    public static IReadOnlyList<TraitBase> Of(Unit building) => traitDictOfBuilding.TryGetValue(building, out var traits) ? traits : [];

    /// <summary>Traits begin when they are picked.</summary>
    internal sealed class Service() : BattleService(end: Destroy);

    public static void Destroy()
    {
        foreach (var trait in traitDictOfBuilding.Values.SelectMany(traits => traits).ToArray()) trait.Remove();
        traitDictOfBuilding.Clear();
    }

    /// <summary>The building is gone.</summary>
    public static void Remove(Unit building)
    {
        foreach (var trait in Of(building)) trait.Remove();
        traitDictOfBuilding.Remove(building);
    }

    /// <summary>Starts a trait that was picked, and tells of it. Levels that only continue one start nothing.</summary>
    public static void AddTrait(Unit unit, TraitInfoContainer info, bool isNewTrait)
    {
        if (isNewTrait && Start(unit, info, isPicked: true)) EventGamePlayManager.Emit(EventName.GamePlay.Trait.Picked, new(unit.uniqueId, info));
    }

    /// <summary>The same for a trait that the saved battle had.</summary>
    public static void ResumeAddTrait(Unit unit, TraitInfoContainer info) => Start(unit, info, isPicked: false);

    static bool Start(Unit unit, TraitInfoContainer info, bool isPicked)
    {
        if (info.traitInfo.strait == Trait.None) return false;
        // a trait without a member of its own acts through its row
        if (TraitFactory.Get(info.traitInfo.strait) is not { } trait) return true;
        if (!traitDictOfBuilding.TryGetValue(unit, out var traits)) traitDictOfBuilding[unit] = traits = [];
        traits.Add(trait);
        trait.Init(unit, info, isPicked);
        return true;
    }
}
