namespace Lanternhold.Online;

/// <summary>What members tell of themselves, and what they give.</summary>
static class GuildMembers
{
    const int longestCode = 2000;

    [Procedure("insert_guild_member")]
    static async Task<object> Insert(Call call)
    {
        await Describe(call, call.Possible("p_power", Growth.MostPower), "p_current_device_id");
        return ErrorCode.insert_success;
    }

    [Procedure("update_member_info_with_pet")]
    static async Task<object> Update(Call call)
    {
        await Describe(call, call.Possible("input_power", Growth.MostPower), "input_device_id");
        await Accounts.Wear(call);
        await Equip(call);
        return ErrorCode.Success;
    }

    static Task Describe(Call call, long power, string device) => call.Do("""
        INSERT INTO guild_member (member_id, member_power, current_device_id, is_online, last_time_online) VALUES (@Player, @power, @id, TRUE, @Now)
        ON CONFLICT (member_id) DO UPDATE SET member_power = @power, current_device_id = @id, is_online = TRUE, last_time_online = @Now
        """, new { call.Player, power, id = call.Text(device), call.Now });

    /// <summary>Cards and helpers, as others see them.</summary>
    public static Task Equip(Call call) => call.Do("UPDATE guild_member SET card_code = @cards, pet_code = @pets WHERE member_id = @Player",
        new { cards = call.Text("input_card_code", longestCode), pets = call.Text("input_pet_code", longestCode), call.Player });

    [Procedure("set_guild_member_member_power")]
    static async Task<object> SetPower(Call call)
    {
        await call.Do("UPDATE guild_member SET member_power = @power WHERE member_id = @Player", new { power = call.Possible("value", Growth.MostPower), call.Player });
        return Call.Done;
    }

    [Procedure("update_online_status")]
    static async Task<object> SetOnline(Call call)
    {
        await call.Do("UPDATE guild_member SET is_online = @isOnline, last_time_online = @Now WHERE member_id = @Player", new { isOnline = call.Flag("input_is_online"), call.Now, call.Player });
        return Call.Done;
    }

    [Procedure("donation")]
    static async Task<object> Donate(Call call)
    {
        var (guild, me) = await Guild.HoldOwn(call);
        if (guild == null) return ErrorCode.not_in_a_guild;
        var donations = await Allowance.Today(call, "donation");
        if (donations.Number >= await GuildRules.Donations(call, guild, me.Role)) return ErrorCode.max_donation_time_reached;
        donations.Number++;
        await donations.Keep(call);
        await guild.Learn(call, GuildRules.Common.ExpPerDonation);
        await GuildScores.Add(call, call.Player, guild.GuildId, GuildRules.Common.ActivityPointPerDonation);
        return ErrorCode.donation_success;
    }

    // ---- packs

    static async Task<object> Buy(Call call, string kind, int days)
    {
        await Pack.Extend(call, kind, days);
        return ErrorCode.Success;
    }

    [Procedure("buy_guild_boss_pack")]
    static Task<object> BuyBossPack(Call call) => Buy(call, GuildRules.Boss, days: 7);

    [Procedure("buy_trustful_leader_pack")]
    static Task<object> BuyLeaderPack(Call call) => Buy(call, GuildRules.Leader, days: 30);

    [Procedure("buy_prestige_member_pack")]
    static Task<object> BuyPrestigePack(Call call) => Buy(call, GuildRules.Prestige, days: 30);

    /// <summary>For the whole guild, for good.</summary>
    [Procedure("buy_guild_extend_pack")]
    static async Task<object> Extend(Call call)
    {
        var (guild, _) = await Guild.HoldOwn(call);
        if (guild == null) return ErrorCode.not_in_a_guild;
        await call.Do("UPDATE guild SET is_premium = TRUE, max_member = @room WHERE guild_id = @GuildId", new { guild.GuildId, room = GuildRules.Room(guild.GuildLevel, isPremium: true) });
        return ErrorCode.Success;
    }
}
