namespace Lanternhold.Online;

/// <summary>Tickets for fights with the boss, as the game is told of them.</summary>
public sealed class GuildBossTicketInfoQuery
{
    public string MemberId { get; init; } = "";
    public int TicketNumber { get; init; }
    public float BuyByAds { get; init; }
    public float BuyByGem { get; init; }

    /// <summary>So many more than others may be bought with gems.</summary>
    public int BonusBuyTicket { get; init; }
}

/// <summary>Who may fight the boss of his guild, how often, and what he did to it.</summary>
static class BossTickets
{
    const string tickets = "guild_boss", fights = "guild_boss_fight";

    static GuildBossConfigData Common => GuildBossConfigData.Now;

    static Task<Allowance> Today(Call call) => Allowance.Today(call, tickets, Common.DefaultTicket);

    static async Task<int> MoreToBuy(Call call) => await Pack.Runs(call, GuildPacks.Boss) ? GuildBossPackConfig.Now.BonusBuyBossTicket : 0;

    [Procedure("get_guild_boss_ticket_info", Reads = true)]
    static async Task<object> Read(Call call)
    {
        var today = await Today(call);
        return new GuildBossTicketInfoQuery { MemberId = call.Player, TicketNumber = today.Number, BuyByAds = today.ByAds, BuyByGem = today.ByGem, BonusBuyTicket = await MoreToBuy(call) };
    }

    [Procedure("buy_boss_ticket")]
    static async Task<object> Buy(Call call)
    {
        if ((await Guild.Member(call, call.Player)).GuildId == Guild.None) return ErrorCode.not_in_a_guild;
        return await (await Today(call)).Buy(call, Common.MaxBuyTicketByAds, Common.MaxBuyTicketByGem + await MoreToBuy(call)) ? ErrorCode.Success : ErrorCode.max_play_time_a_day;
    }

    /// <summary>One that was had in another way.</summary>
    public static async Task Give(Call call)
    {
        var today = await Today(call);
        today.Number++;
        await today.Keep(call);
    }

    /// <summary>Takes a ticket for a fight; null when he may fight.</summary>
    static async Task<ErrorCode?> Spend(Call call, GuildMember me)
    {
        if (me.GuildId == Guild.None) return ErrorCode.not_in_a_guild;
        if (!(await Season.Now(call, GuildBoss.Plan)).IsPlayed(call)) return ErrorCode.season_ended;
        if (me.TimeEnterGuild + Call.Day > call.Now && !call.IsDeveloper) return ErrorCode.not_enough_time_to_play_boss;
        var (today, fought) = (await Today(call), await Allowance.Today(call, fights));
        if (today.Number == 0 || fought.Number >= Common.MaxTimePlayInADay) return ErrorCode.max_play_time_a_day;
        today.Number--;
        fought.Number++;
        await today.Keep(call);
        await fought.Keep(call);
        return null;
    }

    [Procedure("sub_ticket")]
    static async Task<object> Begin(Call call)
    {
        var me = await Guild.Member(call, call.Player);
        if (await Spend(call, me) is { } no) return no;
        await call.Do("UPDATE guild_member SET open_fights = CASE WHEN fight_season = @season THEN open_fights ELSE 0 END + 1, fight_season = @season WHERE member_id = @Player",
            new { season = GuildScores.SeasonOf(call), call.Player });
        return ErrorCode.Success;
    }

    /// <summary>
    /// One for each fight that was paid for. It counts on the day on which it arrives. Of last season's fights one may still come, from somebody whose line was cut
    /// on Sunday evening: more would be saved up for a season that is to be won.
    /// </summary>
    [Procedure("update_guild_boss_damage_with_pet")]
    static async Task<object> Report(Call call)
    {
        var damage = call.Possible("input_damage", Growth.MostDamage(await GuildMembers.Show(call)));
        if (await call.Do("""
            UPDATE guild_member SET open_fights = CASE WHEN fight_season = @season THEN open_fights - 1 ELSE 0 END
            WHERE member_id = @Player AND open_fights > 0 AND fight_season BETWEEN @season - 1 AND @season
            """, new { call.Player, season = GuildScores.SeasonOf(call) }) == 0) return ErrorCode.max_boss_damage_time_reached;
        var me = await Guild.Member(call, call.Player);
        if (me.GuildId == Guild.None) return ErrorCode.not_in_a_guild;
        await Count(call, me, damage);
        return ErrorCode.Success;
    }

    /// <summary>His best fight of today once more, for whoever has the boss's pack.</summary>
    [Procedure("skip_update_guild_boss_damage")]
    static async Task<object> Skip(Call call)
    {
        var me = await Guild.Member(call, call.Player);
        var best = await call.One<long>("SELECT biggest_daily_boss_damage FROM guild_member WHERE member_id = @Player AND boss_day = @Today", new { call.Player, call.Today });
        if (best == 0 || !await Pack.Runs(call, GuildPacks.Boss)) return ErrorCode.win_one_battle_to_unlock_skip;
        if (await Spend(call, me) is { } no) return no;
        await Count(call, me, best);
        return ErrorCode.Success;
    }

    static async Task Count(Call call, GuildMember me, long damage)
    {
        await GuildScores.Add(call, me, GuildConfig.Now.ActivityPointPerBossFight, damage);
        if (damage > 0) await GuildBook.Write(call, me.GuildId, [new(call.Now, me.Name, ActionCode.Fight, (int)damage)]);
    }
}
