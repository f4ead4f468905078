namespace Lanternhold;

/// <summary>How many things tonight's boss asks for in his last act, as things stand: what his last act then asks for.</summary>
/// <param name="Own">Those that he brings himself, and what the player's cards make of them.</param>
/// <param name="Spoils">One more for each house that falls before he comes to those whom nobody stops, up to what he can carry.</param>
/// <param name="IsStartled">Something that he dreads is new today, and does one of them for the hero.</param>
public readonly record struct BossForecast(int Boss, int Own, int Spoils, bool IsStartled)
{
    public int All => Own + Spoils;

    /// <summary>What is left for the hero.</summary>
    public int Left => All - (IsStartled ? 1 : 0);

    /// <summary>As far as the player can know: what startles a boss is his to find out.</summary>
    public bool IsEasierThan(BossForecast now) => Spoils < now.Spoils || IsStartled && !now.IsStartled && Riddles.IsKnown(Boss, UnitTags.DreadsOf(Boss)[0]);

    /// <summary>None for a night without one, or who asks for nothing.</summary>
    /// <param name="roads">Who gets past whom; by night one sees what has fallen.</param>
    public static BossForecast? Of(RoadForecast? roads)
    {
        var boss = ModeService.Bosses.FirstOrDefault();
        if (boss == 0 || BossActs.ThingsOf(boss) is not ( > 0 and var own, var most) || UnitTags.DreadsOf(boss) is not [var dreaded, ..]) return null;
        own += BossActs.Orders();
        var spoils = Math.Min(most, roads?.Houses ?? BossActs.Ruins.Count());
        var isNew = Startles(boss, roads) != null || roads?.Bought is { } bought && NewToday.Reaches(bought, dreaded) && Stands(bought, roads);
        return new(boss, own, spoils, isNew && BossActs.CanHelpWith(boss, own + spoils));
    }

    /// <summary>What does one of them for the hero; what falls before him surprises nobody.</summary>
    public static UnitContainer? Startles(int boss, RoadForecast? roads) => UnitTags.DreadsOf(boss) is [var dreaded, ..] ? NewToday.By(dreaded, one => Stands(one, roads)) : null;

    static bool Stands(UnitContainer one, RoadForecast? roads) => roads == null || one is not BuildingDataContainer house || !roads.Ruins().ContainsKey(house);
}
