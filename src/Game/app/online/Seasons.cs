namespace Lanternhold;

/// <summary>The clock of all seasons that are ranked: whoever reads one has it watched, and everybody hears when it ends or begins.</summary>
public static class Seasons
{
    static readonly SortedSet<DateTime> turns = [];

    static Seasons() => Host.AtEnd(turns.Clear);

    public static SeasonConfigData Watch(SeasonConfigData season)
    {
        foreach (var turn in (ReadOnlySpan<DateTime>)[season.StartTime, season.EndTime]) if (turn > TimeService.CurrentGmtTime) turns.Add(turn);
        return season;
    }

    /// <summary>Called once a second.</summary>
    internal static void Look()
    {
        if (turns.RemoveWhere(static turn => turn <= TimeService.CurrentGmtTime) > 0) EventManager.Emit(EventName.Time.SeasonTurned);
    }
}
