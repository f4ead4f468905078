/*
 * Lists the challenge seasons from the backend as editable rows and sends changed ones back. List
 * fetches the seasons and Row makes a Command of each, drawn by the same CheatView as the
 * workshop's lines. Pressing its button goes through Workshop.Do to Push, which saves, refreshes
 * and lists anew.
 */
using System.Globalization;

namespace Lanternhold;

public static partial class ModalKey { public const string ChallengeSeasons = "screen_challenge_seasons"; }

/// <summary>The weeks of bad ideas, the newest first: when they run, on which map, and from which number their troubles follow.</summary>
public sealed class ScreenChallengeSeasons : ModalCommon
{
    const string format = "yyyy-MM-dd HH:mm:ss";

    /// <summary>The backend takes times of another zone than it tells.</summary>
    const int zone = 7;

    [Field(Required = true)] public Element rows = null!;

    protected override void OnPrepareSet() => List().Forget("The weeks of bad ideas");

    async Task List()
    {
        var seasons = await BackendManager.GetDataFromFunction<List<SeasonConfigData>>("get_daily_challenge_seasons");
        // The window may have been closed during the await.
        if (this.Exists()) rows.Fill<CheatView, Command>("Prefabs/challenge_season", [.. seasons.Select(Row)], static (view, command) => view.SetData(command));
    }

    /// <summary>
    /// The words are parsed before Push starts, so a bad one throws straight into Workshop.Do and
    /// nothing is sent.
    /// </summary>
    Command Row(SeasonConfigData season) => new(Workshop.Modes, $"Week {season.Season}", ["from", "until", "counted until", "number", "map"], words => Push(new
    {
        season = Workshop.Whole(season.Season), start_time = Time(words[0]), end_time = Time(words[1]), close_time = Time(words[2]), random_mutator_seed = Workshop.Whole(words[3]), map_id = Workshop.Whole(words[4]),
    }).Forget("A changed week"))
    {
        // In the order of the fields above, which is also that of words[0] to words[4]. Times
        // stand here unshifted; Time adds the zone on the way out, so 00:00:00 is sent as
        // 07:00:00.
        Texts = [Text(season.StartTime), Text(season.EndTime), Text(season.CloseTime), $"{season.RandomMutatorSeed}", $"{season.MapId}"],
    };

    async Task Push(object season)
    {
        if (!await Workshop.Ask("upsert_daily_challenge_season_config", season)) return;
        // Only after a successful save; the current season and the rows are then fetched last, to
        // show what this call left.
        await BackendManager.CallVoidFunction("cron_check_end_season");
        await DailyChallengeModeService.GetCurrentSeason();
        await List();
    }

    static string Text(DateTime time) => time.ToString(format, CultureInfo.InvariantCulture);

    /// <summary>A date, or seconds since 1970.</summary>
    static string Time(string word) =>
        Text((long.TryParse(word, CultureInfo.InvariantCulture, out var seconds) ? TimeUtils.ToDate(seconds)
            : DateTime.TryParse(word, CultureInfo.InvariantCulture, out var date) ? date : throw new FormatException($"\"{word}\" is no time")).AddHours(zone));
}
