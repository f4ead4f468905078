namespace Lanternhold;

// The boss of the circle: its seasons, and the tickets to it.
public static partial class GuildService
{
    public static readonly Resource TicketPrice = new(MoneyType.Gem, 200);

    /// <summary>The one that runs, or ran last, and the next.</summary>
    static SeasonConfigData[] seasons = [];

    public static GuildBossTicketInfoQuery? Tickets { get; private set; }

    /// <summary>Until when the boss's pack of the player runs.</summary>
    public static DateTime BossPackEnd { get; private set; }

    public static bool IsActiveGuildBossPack => BossPackEnd >= TimeService.CurrentGmtTime;

    /// <summary>Reads all that stands before the fight.</summary>
    public static async Task ReadBoss()
    {
        // a fight that was reported a moment ago is counted first
        if (KeptCalls.IsOpen(static call => call.procedure == "update_guild_boss_damage_with_pet")) await KeptCalls.Settled();
        await GetCurrentUserData();
        await ReadSeason();
        BossPackEnd = (await BackendManager.client.Read<GuildBossPack>("guild_boss_pack", "member_id", LoginActionWrapper.GetUserId())).FirstOrDefault()?.EndTime ?? default;
        Tickets = await BackendManager.GetDataFromFunction<GuildBossTicketInfoQuery>("get_guild_boss_ticket_info");
        // whoever shows money shows what the backend knows
        MoneyService.SetOne(MoneyType.GuildBossTicket, Tickets.TicketNumber);
    }

    public static async Task ReadSeason()
    {
        seasons = [await Ask("get_current_guild_boss_season"), await Ask("get_next_boss_guild_season")];
        Player.Get<PlayerShopExchangeGuild>().BeginSeason(seasons[0].Season);

        static async Task<SeasonConfigData> Ask(string season) => Seasons.Watch(await BackendManager.GetDataFromFunction<SeasonConfigData>(season));
    }

    /// <summary>The one that was the next has begun.</summary>
    static bool HasNextSeason => seasons is [_, var next] && next.StartTime <= TimeService.CurrentGmtTime;

    public static bool IsSeason => seasons is [var now, ..] && TimeService.CurrentGmtTime < now.EndTime;

    /// <summary>In seconds; 0 while nobody knows.</summary>
    public static long TimeToNextSeason => seasons is [_, var next] ? Math.Max(0, (long)(next.StartTime - TimeService.CurrentGmtTime).TotalSeconds) : 0;

    /// <summary>The season's end, or the beginning of the next, in words and seconds; no seconds where nobody knows.</summary>
    public static (string Words, long Left) GetSeasonTime()
    {
        var now = TimeService.CurrentGmtTime;
        if (seasons is not [var current, var next]) return ("", 0);
        return now < current.EndTime ? (Texts.Get("guild", "week_ends"), (long)(current.EndTime - now).TotalSeconds)
            : now < next.StartTime ? (Texts.Get("common", "start_in"), (long)(next.StartTime - now).TotalSeconds) : (Texts.Get("common", "season_ended"), 0);
    }

    /// <summary>Why the player can't go to the boss yet; nothing when he can.</summary>
    public static string? WhyNoBoss()
    {
        if (currentGuild == null) return Texts.Get("logic_code", "not_in_a_guild");
        if (currentGuild.GuildLevel < guildConfig.GuildBossLevelUnlock) return $"{Texts.Get("common", "unlock_at_level")} {guildConfig.GuildBossLevelUnlock}";
        return TimeToBoss == 0 ? null : $"{Texts.Get("guild", "wait_time_to_play_boss")} {TimeUtils.ToTimeSpanString2(TimeToBoss)}";
    }

    /// <summary>Seconds for which somebody new still waits for the boss.</summary>
    public static long TimeToBoss => currentGuild == null ? 0 : Math.Max(0, (long)(currentGuildMemberData!.TimeEnterGuild.AddDays(1) - TimeService.CurrentGmtTime).TotalSeconds);

    /// <summary>With gems, or for a film that was seen.</summary>
    public static async Task BuyTicket(PurchaseType way)
    {
        // the film was watched, whatever happens to the game now
        var isYes = way == PurchaseType.Ads ? await KeptCalls.Keep("buy_boss_ticket", new { ticket_type = 0 }) : await BackendManager.AskThenPay("buy_boss_ticket", new { ticket_type = 1 }, TicketPrice, "BuyTicketBoss");
        if (isYes) RewardsService.ShowToast([new(MoneyType.GuildBossTicket, 1)]);
    }

    /// <summary>The call for a ticket that nobody has answered yet: it may be paid by now, and is asked for again under the same name.</summary>
    static string? openTicket;

    /// <summary>He has a ticket, or one fight that he has paid for already.</summary>
    public static bool MayFight => Tickets is { TicketNumber: > 0 } || Player.Get<PlayerGuildBoss>().isOwed;

    /// <summary>Pays for a fight. False, and there is none.</summary>
    public static async Task<bool> SubTicket()
    {
        if (Player.Get<PlayerGuildBoss>().isOwed) return Player.Change<PlayerGuildBoss>().isFighting = true;
        using var waiting = UILoader.ShowWaitingScreenLogin(patience);
        try
        {
            var reply = await BackendManager.Call("sub_ticket", null, openTicket ??= $"{Guid.NewGuid():N}");
            openTicket = null;
            if (!BackendManager.IsYes(reply)) return false;
        }
        catch (NoAnswerException)
        {
            UILoader.ShowNotification("common", "internet_require");
            return false;
        }
        Player.Change<PlayerGuildBoss>().isFighting = true;
        return true;
    }

    /// <summary>Tells what a fight came to. It arrives, if need be in a later run of the game.</summary>
    public static void ReportDamage(long damage)
    {
        var report = Showcase();
        report["input_damage"] = damage;
        KeptCalls.Keep("update_guild_boss_damage_with_pet", report).Forget();
    }

    /// <summary>The best fight of today once more.</summary>
    public static async Task SkipBattle(Reward[] rewards)
    {
        using var waiting = UILoader.ShowWaitingScreenLogin(patience);
        await KeptCalls.Keep("skip_update_guild_boss_damage", give: rewards, source: "skip_update_guild_boss_damage");
        await Refresh();
    }
}
