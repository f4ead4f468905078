namespace Lanternhold.Online;

/// <summary>What a device keeps to be known again.</summary>
/// <param name="RecoveryCode">For the player's own notebook: with it he gets his account on another device. Told once, when he signs up.</param>
public sealed record Account(string PlayerId, string Name, string Key, string? RecoveryCode = null);

/// <summary>What a player may know of himself.</summary>
public sealed class PlayerInfo
{
    public string Uid { get; init; } = "";
    public string UserName { get; init; } = "";
    public DateTime Created { get; init; }
}

/// <summary>Who somebody is. A player is a secret on his device and a code in his notebook; there are no passwords, and nothing of him has to be known.</summary>
static class Accounts
{
    const int longestName = 20;

    [Procedure("sign_up", IsOpen = true)]
    static async Task<object> SignUp(Call call)
    {
        var name = call.Name("input_user_name", longestName);
        var (player, recovery) = (Secret.New(12), Secret.New(20));
        await call.Do("INSERT INTO player (player_id, name, created, recovery_hash) VALUES (@player, @name, @Now, @hash)", new { player, name, call.Now, hash = Secret.Hash(recovery) });
        return new Account(player, name, await AddDevice(call, player), recovery);
    }

    /// <summary>The account on one more device. A wrong code tells nothing; the server lets nobody try many.</summary>
    [Procedure("recover", IsOpen = true)]
    static async Task<object> Recover(Call call)
    {
        // written down with spaces or lines, and read back with the letters that look alike
        var code = string.Concat(call.Text("recovery_code").ToUpperInvariant().Where(char.IsAsciiLetterOrDigit)).Replace('O', '0').Replace('I', '1').Replace('L', '1');
        return await call.One<Owner>("SELECT player_id, name FROM player WHERE recovery_hash = @hash", new { hash = Secret.Hash(code) }) is { } owner
            ? new Account(owner.PlayerId, owner.Name, await AddDevice(call, owner.PlayerId), code)
            : ErrorCode.not_authorized;
    }

    /// <summary>For whoever fears that somebody has read his code, or has sold a device. The reply is the new code.</summary>
    [Procedure("sign_out_others", MayRepeat = true)]
    static async Task<object> SignOutOthers(Call call)
    {
        var recovery = Secret.New(20);
        await call.Do("DELETE FROM device WHERE player_id = @Player AND key_hash <> @KeyHash", new { call.Player, call.Device!.KeyHash });
        await call.Do("UPDATE player SET recovery_hash = @hash WHERE player_id = @Player", new { call.Player, hash = Secret.Hash(recovery) });
        return recovery;
    }

    [Procedure("update_account_name")]
    static async Task<object> Rename(Call call)
    {
        var name = call.Name("input_account_name", longestName);
        return await call.Do("UPDATE player SET name = @name, name_changed = @Now WHERE player_id = @Player AND (name_changed <= @yesterday OR name_changed > @Now OR @IsDeveloper)",
            new { name, call.Now, call.Player, yesterday = call.Now - Call.Day, call.IsDeveloper }) > 0 ? Call.Done : ErrorCode.max_play_time_a_day;
    }

    [Procedure("get_player_info", Reads = true)]
    static Task<object> Info(Call call) => Task.FromResult<object>(new PlayerInfo { Uid = call.Player, UserName = call.Device!.Name, Created = Season.DateOf(call.Device.Created) });

    /// <summary>Takes over what he wears, which comes with every score: all rankings show it.</summary>
    public static Task Wear(Call call) => call.Do("UPDATE player SET item_code = @items WHERE player_id = @Player", new { items = call.Text("input_item_code", 2000), call.Player });

    static async Task<string> AddDevice(Call call, string player)
    {
        var key = Secret.New(40);
        await call.Do("INSERT INTO device (key_hash, player_id) VALUES (@hash, @player)", new { hash = Secret.Hash(key), player });
        return key;
    }

    sealed class Owner
    {
        public string PlayerId { get; init; } = "";
        public string Name { get; init; } = "";
    }
}
