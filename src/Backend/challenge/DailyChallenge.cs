using System.Globalization;

namespace Lanternhold.Online;

/// <summary>The ranked seasons of the daily challenge.</summary>
static class DailyChallenge
{
    sealed record Row(DateTime StartTime, DateTime EndTime, int RandomMutatorSeed, int MapId);

    /// <summary>A year of seasons begins anew after its last, and the one before the first is its last.</summary>
    public static Season Plan(long number)
    {
        var rows = Content.Rows<Row>("daily_challenge_season_config");
        var row = rows[(int)((number - 1 + rows.Count) % rows.Count)];
        return Season.Of("challenge", number, (long)(row.EndTime - row.StartTime).TotalSeconds, row.RandomMutatorSeed, row.MapId);
    }

    /// <summary>Each day has troubles of its own.</summary>
    static SeasonConfigData Tell(Call call, Season season) => season.Tell(season.RandomMutatorSeed + (int)Math.Clamp((call.Now - season.StartTime) / Call.Day, 0, 6));

    [Procedure("get_current_season", Reads = true)]
    static async Task<object> Current(Call call) => Tell(call, await Season.Now(call, Plan));

    [Procedure("get_next_season", Reads = true)]
    static async Task<object> Next(Call call) => Tell(call, await Season.Now(call, Plan, later: 1));

    /// <summary>The weeks ahead that those who make the game are shown.</summary>
    const int ahead = 3;

    /// <summary>What those who make the game can change: all seasons until today and the next few, the newest first.</summary>
    [Procedure("get_daily_challenge_seasons", Reads = true, IsForDevelopers = true)]
    static async Task<object> All(Call call)
    {
        var changed = (await call.All<Season>("SELECT * FROM season WHERE kind = 'challenge'")).ToDictionary(season => season.Number);
        return Enumerable.Range(1, (int)Season.NumberAt(call.Now) + ahead).Reverse().Select(number => (changed.GetValueOrDefault(number) ?? Plan(number)).Tell()).ToList();
    }

    /// <summary>Those who make the game change one season; the game shows seven hours more than it means.</summary>
    [Procedure("upsert_daily_challenge_season_config", IsForDevelopers = true)]
    static async Task<object> Change(Call call)
    {
        long Time(string name) => (long)(DateTime.TryParse(call.Text(name), CultureInfo.InvariantCulture, out var time) ? time - new DateTime(1970, 1, 1, 7, 0, 0)
            : throw new BadParameterException($"{name} is no time")).TotalSeconds;
        await call.Do("""
            INSERT INTO season VALUES ('challenge', @number, @start, @end, @close, @seed, @map)
            ON CONFLICT (kind, number) DO UPDATE SET start_time = @start, end_time = @end, close_time = @close, random_mutator_seed = @seed, map_id = @map
            """, new { number = call.Whole("season", from: 1), start = Time("start_time"), end = Time("end_time"), close = Time("close_time"), seed = call.Whole("random_mutator_seed"), map = call.Whole("map_id") });
        return Call.Done;
    }

    sealed record Shop(int HeroId);

    /// <summary>Whose packs are sold this season: one hero after the other.</summary>
    [Procedure("get_current_daily_challenge_hero_pack_id", Reads = true)]
    static Task<object> Hero(Call call)
    {
        var heroes = Content.Rows<Shop>("daily_challenge_hero_pack").Where(shop => shop.HeroId != 0).ToList();
        return Task.FromResult<object>(heroes[(int)((Season.NumberAt(call.Now) - 1) % heroes.Count)].HeroId);
    }

    [Chore(60)]
    static Task LookAfter(Call call) => Ranking.LookAfter(call, Plan, [.. Challenger.Ranks]);
}
