using System.Globalization;

namespace Lanternhold;

/// <summary>
/// The player's Lamp Circle. What he is in it and what belongs to him there is the backend's: here is what was read last. Whoever changes something awaits the
/// answer, and all windows that show it hear of it.
/// </summary>
public static partial class GuildService
{
    /// <summary>As many letters of a name are shown; of a longer one its beginning and its end.</summary>
    const int longestName = 20, ends = 3;

    /// <summary>Seconds for which the player is kept waiting for an answer.</summary>
    const float patience = 10;

    static readonly NumberFormatInfo dots = new() { NumberGroupSeparator = "." };

    static GuildService() => Host.AtEnd(() => (currentGuildMemberData, currentGuild, guildApplies, seasons, Tickets) = (null, null, [], [], null));

    /// <summary>The player himself, as others see him; nobody until he was read.</summary>
    public static GuildMemberData? currentGuildMemberData { get; private set; }

    /// <summary>His circle.</summary>
    public static GuildQueryData? currentGuild { get; private set; }

    /// <summary>Circles at whose doors he waits.</summary>
    public static List<GuildApply> guildApplies { get; private set; } = [];

    public static GuildConfig guildConfig => Config<GuildConfig>("guild_config");

    public static GuildRole Role => currentGuildMemberData?.Role ?? GuildRole.Member;

    internal static T Config<T>(string table) => Rows<T>(table)[0];

    /// <summary>Tables that the game and the backend read alike.</summary>
    internal static IReadOnlyList<T> Rows<T>(string table)
    {
        Content.Folder = Assets.Root;
        return Content.Rows<T>(table);
    }

    // ---- how others are shown

    /// <summary>What somebody is called, or his circle: nothing but words, and not too many letters.</summary>
    public static string Name(string written) => U.TrimString(U.Plain(written), longestName, ends, ends);

    /// <summary>1.234.567</summary>
    public static string Number(long power) => power.ToString("N0", dots);

    public static string Emblem(int id, bool isPremium) => $"Graphics/IconGuilds/{id}{(isPremium ? "_premium" : "")}";

    // ---- what the backend says

    /// <summary>Tells others what the player wears now, and reads who he is in which circle.</summary>
    public static async Task<GuildMemberData> GetCurrentUserData(bool isShowing = false)
    {
        if (isShowing || BackendManager.Account == null) await BackendManager.CallBoolFunction("update_member_info_with_pet", Showcase(), null, true, ErrorCode.Success);
        var me = await GetMember(LoginActionWrapper.GetUserId()) ?? new();
        var guild = me.GuildId == -1 ? null : await GetGuildData(me.GuildId);
        guildApplies = guild != null ? [] : await BackendManager.client.Read<GuildApply>("guild_apply", "member_id", LoginActionWrapper.GetUserId());
        (currentGuildMemberData, currentGuild) = (me, guild);
        GuildPlace.Set(guild?.GuildLevel ?? 0, me.Role == GuildRole.Lead);
        return me;
    }

    /// <summary>All that others see of the player. It goes along with what he reports.</summary>
    static Dictionary<string, object> Showcase() => new()
    {
        ["input_power"] = HeroStatViewService.GetHeroPower(), ["input_item_code"] = HeroStatViewService.GetOnlineCode(StatProviderType.Item),
        ["input_card_code"] = HeroStatViewService.GetOnlineCode(StatProviderType.Card), ["input_pet_code"] = HeroStatViewService.GetOnlineCode(StatProviderType.Pet),
    };

    public static async Task<GuildMemberData?> GetMember(string id) => (await BackendManager.client.Read<GuildMemberData>("guild_member", "member_id", id)).FirstOrDefault();

    public static Task<GuildQueryData> GetGuildData(int guild) => BackendManager.GetDataFromFunction<GuildQueryData>("get_guild_data", new { input_guild_id = guild });

    /// <summary>Those who are awake first, then by their roles, and by what they do.</summary>
    public static async Task<List<GuildMemberData>> GetMembersInGuild(int guild) => [.. (await BackendManager.client.Read<GuildMemberData>("guild_member", "guild_id", guild))
        .OrderByDescending(member => member.IsOnline).ThenByDescending(member => member.Role).ThenByDescending(member => member.ActivityPoint).ThenByDescending(member => member.MemberPower)];

    /// <summary>Asks for a change while the player waits. Afterwards everything is read anew, whatever came of it: others change it, too.</summary>
    /// <param name="yes">Any other answer is told to the player.</param>
    static async Task<bool> Ask(string procedure, object? parameters, ErrorCode yes)
    {
        using var waiting = UILoader.ShowWaitingScreenLogin(patience);
        // in place of a code a failure is 0, too
        var isDone = yes == ErrorCode.Success ? await BackendManager.CallBoolFunction(procedure, parameters, null, true, yes)
            : (ErrorCode)await BackendManager.GetDataFromFunctionInt(procedure, parameters, null, true, yes) == yes;
        await Refresh();
        return isDone;
    }

    public static async Task Refresh()
    {
        await GetCurrentUserData();
        EventManager.Emit(EventName.Guild.RefreshData);
    }

    // ---- who belongs to it

    /// <summary>Opens the hill of his circle, or shows him others.</summary>
    public static async Task Enter()
    {
        using (UILoader.ShowWaitingScreenLogin(patience)) await GetCurrentUserData(isShowing: true);
        await UILoader.ShowModal(currentGuild != null ? ModalKey.Guild : ModalKey.GuildApply);
    }

    /// <summary>Somebody belongs to a circle from now on: its hill takes the place of all that was open.</summary>
    static async Task MoveIn()
    {
        UILoader.RemoveAllModals();
        SoundManager.Play("circle_joined");
        await UILoader.ShowModal(ModalKey.Guild);
    }

    public static async Task<bool> CreateGuild(string name, string about, int power, int emblem)
    {
        if (name.Trim() == "") return Refuse("empty_name");
        if (name.Length > 16) return Refuse("too_long");
        if (HasBanWord(name, about)) return Refuse("contain_banned_words");
        using (UILoader.ShowWaitingScreenLogin(patience))
        {
            if (!await BackendManager.AskThenPay("create_guild", new { p_guild_name = name.Trim(), p_guild_des = about.Trim(), p_power_require = power, p_avatar_id = Math.Max(1, emblem) },
                new(MoneyType.Gem, guildConfig.CreateGuildPrice), "create_guild", ErrorCode.create_guild_success)) return false;
            // the new Lampbearer is told once what makes a circle greater
            Player.Change<PlayerGuildExtendPack>().isAutoShowed = false;
            await Refresh();
        }
        await MoveIn();
        return true;
    }

    /// <summary>Joins a circle, or knocks at its door.</summary>
    public static async Task<bool> RequestJoin(int guild, bool isQuiet = false)
    {
        bool isYes;
        using (UILoader.ShowWaitingScreenLogin(patience))
        {
            isYes = (ErrorCode)await BackendManager.GetDataFromFunctionInt("request_join_guild", new { p_guild_id = guild }, null, !isQuiet, ErrorCode.request_sent_for_guild, ErrorCode.member_added_to_guild)
                is ErrorCode.request_sent_for_guild or ErrorCode.member_added_to_guild;
            await Refresh();
        }
        if (currentGuild != null) await MoveIn();
        return isYes;
    }

    public static bool IsApplied(int guild) => guildApplies.Exists(apply => apply.GuildId == guild);

    public static Task<bool> ApproveMember(string guest) => Ask("approve_member", new { p_member_id_request = guest }, ErrorCode.member_approved);
    public static Task<bool> DenyRequest(string guest) => Ask("deny_request_join_guild", new { p_member_deny_id = guest }, ErrorCode.deny_success);
    public static Task<bool> SetRole(string member, GuildRole role) => Ask("set_role", new { p_member_be_set_role = member, p_role = (int)role }, ErrorCode.role_set_successfully);
    public static Task<bool> KickMember(string member) => Ask("kick_member", new { p_member_id_be_kick = member }, ErrorCode.member_kicked);
    public static Task<bool> LeaveGuild() => Ask("leave_guild", null, ErrorCode.member_left_guild);

    /// <summary>Those who wait at its door.</summary>
    public static async Task<List<GuildMemberData>> GetMemberRequest()
    {
        var guests = new List<GuildMemberData>();
        if (currentGuild == null) return guests;
        foreach (var apply in await BackendManager.client.Read<GuildApply>("guild_apply", "guild_id", currentGuild.GuildId))
            if (await GetMember(apply.MemberId) is { } guest) guests.Add(guest);
        return guests;
    }

    // ---- what its Lampbearer decides

    public static Task<bool> ChangeGuildDes(string about) =>
        HasBanWord(about) ? Task.FromResult(Refuse("contain_banned_words")) : Ask("change_guild_des", new { p_new_des = about.Trim() }, ErrorCode.change_des_success);

    public static Task<bool> ChangePowerRequire(int power) => Ask("update_guild_power_require", new { input_power_require = power }, ErrorCode.Success);
    public static Task<bool> SetIsNeedRequest(bool isNeeded) => Ask("set_is_need_request", new { p_is_need_request_value = isNeeded }, ErrorCode.set_is_need_request_success);
    public static Task<bool> SetGuildAvatar(int emblem) => Ask("set_guild_avatar_id", new { value = emblem }, ErrorCode.Success);

    /// <summary>The first new name is free.</summary>
    public static Resource RenamePrice => new(MoneyType.Gem, currentGuild?.NameChangeTime == 0 ? 0 : guildConfig.CreateGuildPrice);

    public static async Task<bool> RenameGuild(string name)
    {
        if (name.Trim() == "") return Refuse("empty_name");
        if (name.Length > 16) return Refuse("too_long");
        if (HasBanWord(name)) return Refuse("contain_banned_words");
        using var waiting = UILoader.ShowWaitingScreenLogin(patience);
        if (!await BackendManager.AskThenPay("rename_guild", new { p_new_name = name.Trim() }, RenamePrice, "guild_rename", ErrorCode.rename_success)) return false;
        await Refresh();
        return true;
    }

    static bool HasBanWord(params ReadOnlySpan<string> texts)
    {
        foreach (var text in texts) if (Assets.Load<BanWordConfig>()!.ContainBanWord(text)) return true;
        return false;
    }

    static bool Refuse(string why)
    {
        UILoader.ShowNotification(Texts.Get("guild", why));
        return false;
    }

    // ---- what everybody gives

    /// <summary>Donations that the player still has today: packs and a premium circle bring more.</summary>
    public static int DonationsLeft => currentGuildMemberData is not { } me || currentGuild == null ? 0
        : Math.Max(0, guildConfig.MaxDonationTime + (currentGuild.IsPremium ? Config<ExtendPackConfig>("guild_extend_pack_config").BonusDonateTime : 0)
            + (HasRolePack(me) ? Config<RolePackConfig>(me.Role == GuildRole.Lead ? "guild_trustful_leader_config" : "guild_prestige_member_config").BonusDonationTime : 0) - me.DonationTime);

    /// <summary>The first of a day is free.</summary>
    public static Resource DonationPrice => new(MoneyType.Gem, currentGuildMemberData?.DonationTime > 0 ? guildConfig.DonateGemStep : 0);

    /// <summary>The pack for somebody's role runs.</summary>
    public static bool HasRolePack(GuildMemberData member) => member.PackEndTime >= TimeService.CurrentGmtTime;

    /// <summary>What a donation brings to whoever gives.</summary>
    public static Reward[] GetGuildDonateReward()
    {
        var rewards = Rows<DonateReward>("donate_reward_config").Select(row => new Reward((ResourceType)row.ResType, row.ResId, row.ResNumber)).ToList();
        if (currentGuildMemberData is { Role: GuildRole.Lead } me && HasRolePack(me)) rewards.ForEach(static reward => reward.resNumber *= 2);
        return Raised([.. rewards, new(MoneyType.GuildPoint, guildConfig.ActivityPointPerDonation)]);
    }

    /// <summary>By the bonus of his circle.</summary>
    internal static Reward[] Raised(params Reward[] rewards)
    {
        var bonus = 1 + (currentGuild?.GuildTotalBonus ?? 0);
        return Array.ConvertAll(rewards, reward =>
        {
            var raised = reward.GetCopy();
            raised.resNumber = MathF.Floor(raised.resNumber * bonus);
            return raised;
        });
    }

    public static async Task<bool> Donation()
    {
        if (!MoneyService.IsEnoughMoney(DonationPrice, showPopup: true)) return false;
        using var waiting = UILoader.ShowWaitingScreenLogin(patience);
        var isYes = await KeptCalls.Keep("donation", take: [DonationPrice], give: GetGuildDonateReward(), source: "donate", yes: ErrorCode.donation_success);
        await Refresh();
        return isYes;
    }

    // ---- others

    public static Task ShowMemberInfo(GuildMemberData member, bool isViewOnly)
    {
        if (member.ItemCode != "") return UILoader.ShowModal(ModalKey.GuildMember, new GuildMemberInfoProperty(member, isViewOnly));
        Refuse("no_record_yet");
        return Task.CompletedTask;
    }

    public static Task ShowGuildInfo(int guild) => UILoader.ShowModal(ModalKey.GuildHallViewOnly, new ScreenGuildHallViewOnlyProperty(guild));
}

public sealed record GuildConfig(int MaxDonationTime, int CreateGuildPrice, int DonateGemStep, int ActivityPointPerBossFight, int ActivityPointPerDonation, int GuildBossLevelUnlock);

sealed record ExtendPackConfig(int BonusDonateTime);
sealed record RolePackConfig(int BonusDonationTime);
sealed record DonateReward(int ResType, int ResId, int ResNumber);
