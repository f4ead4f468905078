namespace Lanternhold.Online;

/// <summary>The ranked seasons of the daily challenge.</summary>
static class DailyChallenge
{
    sealed record Row(DateTime StartTime, DateTime EndTime, int RandomMutatorSeed, int MapId);

    /// <summary>A year of seasons begins anew after its last.</summary>
    public static Season Plan(long number)
    {
        var rows = Content.Rows<Row>("daily_challenge_season_config");
        var row = rows[(int)((number - 1) % rows.Count)];
        return Season.Of("challenge", number, (long)(row.EndTime - row.StartTime).TotalSeconds, row.RandomMutatorSeed, row.MapId);
    }

    /// <summary>Each day has troubles of its own.</summary>
    static SeasonConfigData Tell(Call call, Season season) => season.Tell(season.RandomMutatorSeed + (int)Math.Clamp((call.Now - season.StartTime) / Call.Day, 0, 6));

    [Procedure("get_current_season", Reads = true)]
    static async Task<object> Current(Call call) => Tell(call, await Season.Now(call, Plan));

    [Procedure("get_next_season", Reads = true)]
    static async Task<object> Next(Call call) => Tell(call, await Season.Now(call, Plan, later: 1));

    [Chore(60)]
    static Task LookAfter(Call call) => Ranking.LookAfter(call, Plan, 0, 1, 2, 3, 4, 5);
}
