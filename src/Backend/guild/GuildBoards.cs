using System.Text.Json.Serialization;

namespace Lanternhold.Online;

/// <summary>A guild with what its members are and have done.</summary>
public sealed class GuildQueryData : GuildData
{
    public int NextExpRequire { get; set; }
    public long TotalPower { get; init; }
    public int TotalMember { get; init; }
    public long ActivityPoint { get; init; }
    public string GuildLeaderName { get; init; } = "";
    public long TotalBossDamage { get; init; }
    [JsonIgnore] public int GuildAvatarId => AvatarId;
}

public sealed class AllGuildData { public List<GuildQueryData> Guilds { get; init; } = []; }
public sealed class ListMembersInGuild { public List<GuildMemberData> Members { get; init; } = []; }

/// <summary>What the game is told of guilds: one, those with room, those that lead, and who leads in one.</summary>
static class GuildBoards
{
    const int most = 100;

    const string members = "(SELECT count(*) FROM guild_member WHERE guild_member.guild_id = guild.guild_id)";

    const string query = $"""
        SELECT guild.*, player.name AS guild_leader_name, {members} AS total_member,
            (SELECT CAST(coalesce(sum(member_power), 0) AS bigint) FROM guild_member WHERE guild_member.guild_id = guild.guild_id) AS total_power,
            coalesce(activity.score, 0) / 1073741824 AS activity_point, coalesce(damage.score, 0) / 1073741824 AS total_boss_damage
        FROM guild
        LEFT JOIN guild_member AS leader ON leader.guild_id = guild.guild_id AND leader.role = 2 LEFT JOIN player ON player.player_id = leader.member_id
        LEFT JOIN standing AS activity ON activity.player_id = CAST(guild.guild_id AS text) AND activity.board = @activity
        LEFT JOIN standing AS damage ON damage.player_id = CAST(guild.guild_id AS text) AND damage.board = @damage
        """;

    /// <summary>In the order of their ids as they come.</summary>
    static async Task<List<GuildQueryData>> Find(Call call, IReadOnlyList<int> ids)
    {
        if (ids.Count == 0) return [];
        var season = GuildBoss.Plan(GuildScores.SeasonOf(call));
        // databases disagree about lists as parameters; these are numbers
        var found = (await call.All<GuildQueryData>($"{query} WHERE guild.guild_id IN ({string.Join(',', ids)})",
            new { activity = season.Board(GuildScores.Activity), damage = season.Board(GuildScores.Damage) })).DistinctBy(guild => guild.GuildId).ToList();
        foreach (var guild in found) guild.NextExpRequire = GuildLevels.Next(guild.GuildLevel);
        return [.. ids.Join(found, id => id, guild => guild.GuildId, (_, guild) => guild)];
    }

    [Procedure("get_guild_data", Reads = true)]
    static async Task<object> One(Call call) => (await Find(call, [(int)call.Whole("input_guild_id", from: -1)])).FirstOrDefault() ?? (object)ErrorCode.guild_not_found;

    [Procedure("get_available_guilds", Reads = true)]
    static Task<object> Open(Call call) => WithRoom(call, isPremium: false);

    [Procedure("get_available_premium_guilds", Reads = true)]
    static Task<object> OpenPremium(Call call) => WithRoom(call, isPremium: true);

    /// <summary>Others each time, beginning somewhere by chance.</summary>
    static async Task<object> WithRoom(Call call, bool isPremium)
    {
        var start = Random.Shared.Next(1_000_000_000);
        var ids = await From(">=", most);
        if (ids.Count < most) ids.AddRange(await From("<", most - ids.Count));
        return new AllGuildData { Guilds = await Find(call, ids) };

        Task<List<int>> From(string side, int count) =>
            call.All<int>($"SELECT guild_id FROM guild WHERE is_premium = @isPremium AND max_member > {members} AND guild_id {side} @start ORDER BY guild_id LIMIT @count", new { isPremium, start, count });
    }

    [Procedure("get_top_100_activity_ranking", Reads = true)]
    static Task<object> Busiest(Call call) => First(call, GuildScores.Activity);

    [Procedure("get_top_100_guild_boss_ranking", Reads = true)]
    static Task<object> Strongest(Call call) => First(call, GuildScores.Damage);

    static async Task<object> First(Call call, string board)
    {
        var places = await Ranking.First(call, GuildBoss.Plan(GuildScores.SeasonOf(call)).Board(board), most);
        return new AllGuildData { Guilds = await Find(call, [.. places.Select(place => int.Parse(place.Id))]) };
    }

    [Procedure("get_top_100_guild_activity_ranking_in_guild", Reads = true)]
    static Task<object> BusiestOf(Call call) => FirstOf(call, "activity_point");

    [Procedure("get_top_100_guild_boss_ranking_in_guild", Reads = true)]
    static Task<object> StrongestOf(Call call) => FirstOf(call, "guild_boss_damage");

    static async Task<object> FirstOf(Call call, string points) => new ListMembersInGuild
    {
        Members = await call.All<GuildMemberData>($"SELECT * FROM ({GuildTables.Members}) AS found WHERE guild_id = @guild ORDER BY {points} DESC, member_id LIMIT {most}",
            new { guild = call.Whole("input_guild_id"), call.Now }),
    };
}
