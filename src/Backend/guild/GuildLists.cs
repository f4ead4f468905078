namespace Lanternhold.Online;

/// <summary>A guild with what its members make of it.</summary>
public sealed class GuildQueryData
{
    public int GuildId { get; init; }
    public string GuildName { get; init; } = "";
    public string GuildDes { get; init; } = "";
    public int GuildLevel { get; init; }
    public int Exp { get; init; }
    public int NextExpRequire { get; set; }
    public int MaxMember { get; init; }
    public bool IsNeedRequest { get; init; }
    public int SubleadNumber { get; init; }
    public int TotalPower { get; init; }
    public int TotalMember { get; init; }
    public string LeaderId { get; init; } = "";
    public int LeaderAvatarId { get; init; }
    [System.Text.Json.Serialization.JsonPropertyName("avatar_id")] public int GuildAvatarId { get; init; }
    public int PowerRequire { get; init; }
    public int ActivityPoint { get; set; }
    public string GuildLeaderName { get; init; } = "";
    public long TotalBossDamage { get; set; }
    public int NameChangeTime { get; init; }
    public float GuildTotalBonus { get; init; }
    public bool IsPremium { get; init; }
}

public sealed class AllGuildData { public List<GuildQueryData> Guilds { get; init; } = []; }
public sealed class ListMembersInGuild { public List<GuildMemberData> Members { get; init; } = []; }

/// <summary>Guilds to join, to look at, and in their order.</summary>
static class GuildLists
{
    const int most = 100;

    const string whole = """
        SELECT guild.*, guild.avatar_id AS guild_avatar_id, lead.member_id AS leader_id, lead.avatar_id AS leader_avatar_id, player.name AS guild_leader_name,
            (SELECT CAST(coalesce(sum(member_power), 0) AS bigint) FROM guild_member WHERE guild_member.guild_id = guild.guild_id) AS total_power,
            (SELECT count(*) FROM guild_member WHERE guild_member.guild_id = guild.guild_id) AS total_member
        FROM guild JOIN guild_member AS lead ON lead.guild_id = guild.guild_id AND lead.role = 2 JOIN player ON player_id = lead.member_id
        """;

    static async Task<AllGuildData> Read(Call call, string where, object? values = null, Func<GuildQueryData, int>? order = null)
    {
        var guilds = await call.All<GuildQueryData>($"{whole} WHERE {where}", values);
        var boards = GuildBoss.Plan(GuildScores.SeasonOf(call));
        foreach (var guild in guilds)
        {
            guild.NextExpRequire = GuildRules.Of(guild.GuildLevel).ExpRequire;
            guild.ActivityPoint = (int)await Ranking.PointsOf(call, boards.Board(GuildScores.Activity), $"{guild.GuildId}");
            guild.TotalBossDamage = await Ranking.PointsOf(call, boards.Board(GuildScores.Damage), $"{guild.GuildId}");
        }
        return new() { Guilds = order == null ? guilds : [.. guilds.OrderBy(order)] };
    }

    /// <summary>Both databases take a list, but each in its own way; these are numbers.</summary>
    static string Among(IEnumerable<int> ids) => $"guild.guild_id IN ({string.Join(',', ids)})";

    [Procedure("get_guild_data", Reads = true)]
    static async Task<object> Guild(Call call) =>
        (await Read(call, "guild.guild_id = @id", new { id = call.Whole("input_guild_id", from: -1) })).Guilds.FirstOrDefault() ?? new();

    /// <summary>With room, from anywhere among all: so each guild is seen by somebody.</summary>
    static async Task<object> Available(Call call, bool isPremium)
    {
        async Task<List<int>> From(long start) => await call.All<int>("""
            SELECT guild_id FROM guild WHERE guild_id >= @start AND is_premium = @isPremium
            AND max_member > (SELECT count(*) FROM guild_member WHERE guild_member.guild_id = guild.guild_id) ORDER BY guild_id LIMIT @most
            """, new { start, isPremium, most });
        var found = await From(Random.Shared.Next(100_000, 1_000_000_000));
        if (found.Count < most) found = [.. found.Union(await From(0)).Take(most)];
        return found.Count == 0 ? new() : await Read(call, Among(found));
    }

    [Procedure("get_available_guilds", Reads = true)]
    static Task<object> Open(Call call) => Available(call, isPremium: false);

    [Procedure("get_available_premium_guilds", Reads = true)]
    static Task<object> OpenPremium(Call call) => Available(call, isPremium: true);

    static async Task<object> Top(Call call, string board)
    {
        var places = (await Ranking.First(call, GuildBoss.Plan(GuildScores.SeasonOf(call)).Board(board), most)).ToDictionary(line => int.Parse(line.Id), line => line.Place);
        return places.Count == 0 ? new() : await Read(call, Among(places.Keys), order: guild => places[guild.GuildId]);
    }

    [Procedure("get_top_100_activity_ranking", Reads = true)]
    static Task<object> TopActivity(Call call) => Top(call, GuildScores.Activity);

    [Procedure("get_top_100_guild_boss_ranking", Reads = true)]
    static Task<object> TopDamage(Call call) => Top(call, GuildScores.Damage);

    static async Task<object> Members(Call call, Func<GuildMemberData, double> score) => new ListMembersInGuild
    {
        Members = [.. (await call.All<GuildMemberData>($"{GuildTables.member} WHERE guild_id = @id", new { id = call.Whole("input_guild_id", from: -1), call.Now })).OrderByDescending(score)],
    };

    [Procedure("get_top_100_guild_activity_ranking_in_guild", Reads = true)]
    static Task<object> MembersByActivity(Call call) => Members(call, member => member.ActivityPoint);

    [Procedure("get_top_100_guild_boss_ranking_in_guild", Reads = true)]
    static Task<object> MembersByDamage(Call call) => Members(call, member => member.GuildBossDamage);
}
