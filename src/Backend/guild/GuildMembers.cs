namespace Lanternhold.Online;

/// <summary>What a member's game tells of him, for all who look at him.</summary>
static class GuildMembers
{
    /// <summary>He is known to guilds from then on.</summary>
    [Procedure("update_member_info_with_pet")]
    static async Task<object> Describe(Call call)
    {
        await Show(call);
        return ErrorCode.Success;
    }

    /// <summary>His power and all that he wears: it comes with reports, too.</summary>
    public static async Task<long> Show(Call call)
    {
        var power = call.Possible("input_power", Growth.MostPower);
        await Accounts.Wear(call);
        await Keep(call, "is_online = TRUE, member_power = @power, card_code = @cards, pet_code = @pets",
            new { call.Player, call.Now, power, cards = call.Text("input_card_code", 2000), pets = call.Text("input_pet_code", 2000) });
        return power;
    }

    /// <summary>A game that was killed does not say so: nobody counts as awake for longer than some hours.</summary>
    [Procedure("update_online_status")]
    static async Task<object> Wake(Call call)
    {
        await Keep(call, "is_online = @isOnline", new { call.Player, call.Now, isOnline = call.Flag("input_is_online") });
        return Call.Done;
    }

    static async Task Keep(Call call, string change, object values)
    {
        await call.Do("INSERT INTO guild_member (member_id) VALUES (@Player) ON CONFLICT DO NOTHING", new { call.Player });
        await call.Do($"UPDATE guild_member SET last_time_online = @Now, {change} WHERE member_id = @Player", values);
    }
}
