namespace Lanternhold.Online;

/// <summary>Tickets for the guild's boss, as the game is told of them.</summary>
public sealed class GuildBossTicketInfoQuery
{
    public string MemberId { get; init; } = "";
    public int TicketNumber { get; init; }
    public float BuyByAds { get; init; }
    public float BuyByGem { get; init; }
    public int BonusBuyTicket { get; init; }
}

/// <summary>Who may fight the guild's boss, and what came of it. A ticket opens a fight; each fight is told once.</summary>
static class GuildBossFights
{
    const string tickets = "guild_boss", fights = "guild_boss_fight";

    sealed record Settings(int MaxBuyTicketByGem, int MaxBuyTicketByAds, int DefaultTicket, int MaxTimePlayInADay);
    sealed record PackSettings(int BonusBuyBossTicket);

    sealed class Fight
    {
        public int Begun { get; set; }
        public long Day { get; set; }
        public long Best { get; set; }

        public static async Task<Fight> Of(Call call) => await call.One<Fight>("SELECT * FROM boss_fight WHERE player_id = @Player", new { call.Player }) ?? new();

        public Task Keep(Call call) => call.Do("INSERT INTO boss_fight VALUES (@Player, @Begun, @Day, @Best) ON CONFLICT (player_id) DO UPDATE SET begun = @Begun, day = @Day, best = @Best",
            new { call.Player, Begun, Day, Best });
    }

    static Settings Common => Content.Rows<Settings>("guild_boss_config")[0];

    static async Task<int> Bonus(Call call) => await Pack.Runs(call, GuildRules.Boss) ? Content.Rows<PackSettings>("guild_boss_pack_config")[0].BonusBuyBossTicket : 0;

    [Procedure("get_guild_boss_ticket_info", Reads = true)]
    static async Task<object> Read(Call call)
    {
        var today = await Allowance.Today(call, tickets, Common.DefaultTicket);
        return new GuildBossTicketInfoQuery { MemberId = call.Player, TicketNumber = today.Number, BuyByAds = today.ByAds, BuyByGem = today.ByGem, BonusBuyTicket = await Bonus(call) };
    }

    [Procedure("buy_boss_ticket")]
    static async Task<object> Buy(Call call)
    {
        var (today, isFilm) = (await Allowance.Today(call, tickets, Common.DefaultTicket), call.Whole("ticket_type", to: 1) == 0);
        if ((await Guild.Member(call, call.Player)).GuildId == Guild.None) return ErrorCode.not_in_a_guild;
        if (isFilm ? today.ByAds >= Common.MaxBuyTicketByAds : today.ByGem >= Common.MaxBuyTicketByGem + await Bonus(call)) return ErrorCode.max_play_time_a_day;
        if (isFilm) today.ByAds++;
        else today.ByGem++;
        today.Number++;
        await today.Keep(call);
        return ErrorCode.Success;
    }

    /// <summary>The code of what stands in the way of a fight; success when it has been paid for.</summary>
    static async Task<ErrorCode> Begin(Call call)
    {
        if (!(await Season.Now(call, GuildBoss.Plan)).IsPlayed(call)) return ErrorCode.season_ended;
        var me = await Guild.Member(call, call.Player);
        if (me.GuildId == Guild.None) return ErrorCode.not_in_a_guild;
        if (me.TimeEnterGuild > call.Now - Call.Day && !call.IsDeveloper) return ErrorCode.not_enough_time_to_play_boss;
        var (today, fought) = (await Allowance.Today(call, tickets, Common.DefaultTicket), await Allowance.Today(call, fights));
        if (today.Number == 0 || fought.Number >= Common.MaxTimePlayInADay) return ErrorCode.max_play_time_a_day;
        today.Number--;
        fought.Number++;
        await today.Keep(call);
        await fought.Keep(call);
        return ErrorCode.Success;
    }

    [Procedure("sub_ticket")]
    static async Task<object> Open(Call call)
    {
        if (await Begin(call) is not ErrorCode.Success and var reason) return reason;
        var fight = await Fight.Of(call);
        fight.Begun++;
        await fight.Keep(call);
        return ErrorCode.Success;
    }

    [Procedure("update_guild_boss_damage_with_pet")]
    static async Task<object> Report(Call call)
    {
        var power = call.Possible("input_power", Growth.MostPower);
        var damage = call.Possible("input_damage", Growth.MostDamage(power));
        // for trying out what a guild of many does
        if (call.IsDeveloper && call.Has("input_member_id") && call.Text("input_member_id") is var other && other != call.Player)
        {
            await GuildScores.Add(call, other, (await Guild.Member(call, other)).GuildId, activity: 0, damage);
            return ErrorCode.Success;
        }
        if (!(await Season.Now(call, GuildBoss.Plan)).IsReported(call)) return ErrorCode.season_ended;
        var fight = await Fight.Of(call);
        if (fight.Begun == 0) return ErrorCode.max_boss_damage_time_reached;
        fight.Begun--;
        if (fight.Day != call.Today) (fight.Day, fight.Best) = (call.Today, 0);
        fight.Best = Math.Max(fight.Best, damage);
        await fight.Keep(call);
        await Accounts.Wear(call);
        await GuildMembers.Equip(call);
        await Score(call, damage);
        return ErrorCode.Success;
    }

    /// <summary>The best fight of the day once more.</summary>
    [Procedure("skip_update_guild_boss_damage")]
    static async Task<object> Skip(Call call)
    {
        var fight = await Fight.Of(call);
        if (fight.Day != call.Today || fight.Best == 0 || !await Pack.Runs(call, GuildRules.Boss)) return ErrorCode.win_one_battle_to_unlock_skip;
        if (await Begin(call) is not ErrorCode.Success and var reason) return reason;
        await Score(call, fight.Best);
        return ErrorCode.Success;
    }

    static async Task Score(Call call, long damage)
    {
        await Mail.Settle(call);
        // whoever has left meanwhile has fought for himself alone
        if ((await Guild.Member(call, call.Player)).GuildId is not Guild.None and var guild)
            await GuildScores.Add(call, call.Player, guild, GuildRules.Common.ActivityPointPerBossFight, damage);
    }
}
