using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>Whom each form of a tower is made for: what it does to them counts as much as if they dreaded it. So each stage asks for another one, and the choice shows which.</summary>
public static class MadeFor
{
    static readonly Dictionary<Trait, UnitTag[]> forms = new()
    {
        [Trait.Fortress] = [UnitTag.Fly],
        [Trait.Ballista] = [UnitTag.Tanker, UnitTag.BuildingDestroyer],
        [Trait.HotOil] = [UnitTag.Clatter],
        [Trait.Church] = [UnitTag.Volley, UnitTag.Slayer],
    };

    public static bool Is(Trait form, int guest) => forms.TryGetValue(form, out var kinds) && Array.Exists(kinds, kind => guest.Is(kind));

    /// <summary>Of all that can be had now, it is the one for who comes in this battle from tonight on: the strongest crowd of them; 0 for any other form.</summary>
    public static int Guest(BuildingDataContainer building, TraitInfoContainer form)
    {
        var coming = Enumerable.Range(ModeService.CurrentWave, Math.Max(0, ModeService.GetMaxWave() - ModeService.CurrentWave)).SelectMany(static wave => ModeService.GetCurrentWorldMapConfig()?.GetSpawnData(wave)?.enemies ?? [])
            .GroupBy(static entry => entry.enemyId).Select(static kind => (Id: kind.Key, Health: kind.Sum(static entry => entry.SpawnNumber * HeavyNight.Health(entry.enemyId, entry.enemyLevel)))).ToList();
        float Weight(TraitInfoContainer one) => coming.Where(kind => Is(one.traitInfo.strait, kind.Id)).Sum(static kind => kind.Health);
        var best = BuildingService.Choices(building).Where(one => !BuildingService.IsLocked(building, one)).MaxBy(Weight);
        return best?.traitInfo.strait != form.traitInfo.strait ? 0 : coming.Where(kind => Is(form.traitInfo.strait, kind.Id)).OrderByDescending(static kind => kind.Health).FirstOrDefault().Id;
    }
}
