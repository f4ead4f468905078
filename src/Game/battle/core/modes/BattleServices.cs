namespace Lanternhold;

/// <summary>
/// Something that runs during a battle. It is found because it is there: one line in the class that does the work, here one that needs the map.
/// <code>internal sealed class Service() : BattleService(InitPets, RemovePets, Beginning.Map);</code>
/// They begin in the order of their names, but each after those that its <see cref="AfterAttribute"/> tells of, and end the other way round.
/// </summary>
/// <param name="end">Also its reset: nothing of the battle is left after it.</param>
[After(typeof(BattleManager.Service), typeof(LastingBonuses.Service))]
abstract class BattleService(Action? begin = null, Action? end = null, Beginning hour = Beginning.Services)
{
    // other names than those that classes give to their own beginning and end
    internal void PlanBegin() { if (begin != null) BattleDay.At(hour, begin); }
    internal void RunEnd() => end?.Invoke();
}

/// <summary>All that runs during a battle. One that fails is logged; the battle goes on without it.</summary>
static class BattleServices
{
    static readonly List<BattleService> all = Family.Members<BattleService>();

    public static void Begin()
    {
        foreach (var service in all) service.PlanBegin();
        BattleDay.Strike(Beginning.Saved);
        BattleDay.Strike(Beginning.Services);
    }

    public static void End()
    {
        foreach (var service in all.AsEnumerable().Reverse())
            try { service.RunEnd(); }
            catch (Exception cause) { Log.Error($"{service.GetType().DeclaringType?.Name ?? service.GetType().Name} could not end", cause); }
    }
}
