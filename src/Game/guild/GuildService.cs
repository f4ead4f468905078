namespace Lanternhold;

/// <summary>
/// The player's Lamp Circle. What he is in it and what belongs to him there is the backend's: here is what was read last. Whoever changes something awaits the
/// answer, and all windows that show it hear of it.
/// </summary>
public static partial class GuildService
{
    /// <summary>As many letters of a name are shown; of a longer one its beginning and its end.</summary>
    const int longestName = 20, ends = 3;

    /// <summary>Letters on the sign of a circle.</summary>
    const int longestSign = 16;

    /// <summary>Seconds for which the player is kept waiting for an answer.</summary>
    const float patience = 10;


    static GuildService()
    {
        Content.Folder = Assets.Root;
        Host.AtEnd(Forget);
    }

    /// <summary>Somebody else plays from now on.</summary>
    internal static void Forget()
    {
        (currentGuildMemberData, currentGuild, guildApplies, seasons, Tickets, BossPackEnd, readOn, heard, openTicket) = (null, null, [], [], null, default, 0, asked + 1, null);
        GuildPlace.Set(0, false);
    }

    /// <summary>The player himself, as others see him; nobody until he was read.</summary>
    public static GuildMemberData? currentGuildMemberData { get; private set; }

    /// <summary>His circle.</summary>
    public static GuildQueryData? currentGuild { get; private set; }

    /// <summary>Circles at whose doors he waits. Whoever keeps the door of his own has those who wait at it.</summary>
    public static List<GuildApply> guildApplies { get; private set; } = [];

    /// <summary>So many stand at the door that he keeps.</summary>
    public static int Guests => currentGuild == null ? 0 : guildApplies.Count;

    public static GuildConfig guildConfig => GuildConfig.Now;

    public static GuildRole Role => currentGuildMemberData?.Role ?? GuildRole.Member;

    /// <summary>Numbers of the last question about him, and of the last whose answer counts.</summary>
    static int asked, heard;

    /// <summary>The day of GMT on which he was read. What is counted by days began anew after it.</summary>
    static long readOn;

    static long Today => TimeService.GetCurrentDayGmt0();

    /// <summary>What he did to the boss today, as far as the backend has heard of it.</summary>
    public static long DamageToday => readOn == Today ? currentGuildMemberData?.DailyBossDamage ?? 0 : 0;

    static int DonationsToday => readOn == Today ? currentGuildMemberData?.DonationTime ?? 0 : 0;

    // ---- how others are shown

    /// <summary>What somebody is called, or his circle: nothing but words, and not too many letters.</summary>
    public static string Name(string written) => U.TrimString(U.Plain(written), longestName, ends, ends);

    public static string Emblem(int id, bool isPremium) => $"Graphics/IconGuilds/{id}{(isPremium ? "_premium" : "")}";

    // ---- what the backend says

    /// <summary>Tells others what the player wears now, and reads who he is in which circle.</summary>
    public static async Task<GuildMemberData> GetCurrentUserData(bool isShowing = false)
    {
        if (isShowing || BackendManager.Account == null) await BackendManager.CallBoolFunction("update_member_info_with_pet", Showcase(), null, true, ErrorCode.Success);
        var mine = ++asked;
        var me = await GetMember(LoginActionWrapper.GetUserId()) ?? new();
        var guild = me.GuildId == -1 ? null : await GetGuildData(me.GuildId);
        List<GuildApply> applies = guild == null ? await BackendManager.client.Read<GuildApply>("guild_apply", "member_id", LoginActionWrapper.GetUserId())
            : me.Role > GuildRole.Member ? await BackendManager.client.Read<GuildApply>("guild_apply", "guild_id", guild.GuildId) : [];
        // somebody asked later and was answered before
        if (mine < heard) return currentGuildMemberData!;
        (heard, currentGuildMemberData, currentGuild, guildApplies, readOn) = (mine, me, guild, applies, Today);
        GuildPlace.Set(guild?.GuildLevel ?? 0, me.Role == GuildRole.Lead, guild?.IsPremium == true);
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

    /// <param name="yes">Any other answer is told to the player.</param>
    static Task<bool> Ask(string procedure, object? parameters, ErrorCode yes) => Change(async () => BackendManager.IsYes(await BackendManager.Insist(procedure, parameters), yes));

    /// <summary>Changes something while the player waits. Afterwards everything is read anew, whatever came of it: others change it, too.</summary>
    /// <param name="isQuick">He may go on pressing meanwhile.</param>
    static async Task<bool> Change(Func<Task<bool>> ask, bool isQuick = false)
    {
        bool isDone;
        using (isQuick ? null : UILoader.ShowWaitingScreenLogin(patience))
        {
            isDone = await ask();
            await GetCurrentUserData();
        }
        await Show();
        return isDone;
    }

    public static async Task Refresh()
    {
        await GetCurrentUserData();
        await Show();
    }

    // ---- who belongs to it

    /// <summary>Opens the hill of his circle, or shows him others.</summary>
    public static async Task Enter()
    {
        using (UILoader.ShowWaitingScreenLogin(patience)) await GetCurrentUserData(isShowing: true);
        if (HasMoved) Player.Change<PlayerGuildBoss>().circle = Home;
        await UILoader.ShowModal(currentGuild != null ? ModalKey.Guild : ModalKey.GuildApply);
    }

    public static async Task<bool> CreateGuild(string name, string about, int power, int emblem) => IsGoodName(name) && IsPolite(about) && await Change(async () =>
    {
        if (!await BackendManager.AskThenPay("create_guild", new { p_guild_name = PublicText.Clean(name), p_guild_des = PublicText.Clean(about), p_power_require = power, p_avatar_id = Math.Max(1, emblem) },
            new(MoneyType.Gem, guildConfig.CreateGuildPrice), "create_guild", ErrorCode.create_guild_success)) return false;
        // the new Lampbearer is told once what makes a circle greater
        Player.Change<PlayerGuildExtendPack>().isAutoShowed = false;
        return true;
    });

    /// <summary>Seconds until somebody who left a circle may join another; 0 for everybody else, and for who left by a clock that was wrong.</summary>
    public static long TimeToJoin => (long)((currentGuildMemberData?.ApplyAvailableTime ?? default) - TimeService.CurrentGmtTime).TotalSeconds is > 0 and var left && left <= 2 * guildConfig.DelayApplyGuild ? left : 0;

    /// <summary>Joins a circle, or knocks at its door.</summary>
    public static Task<bool> RequestJoin(int guild, bool isQuiet = false) => Change(async () =>
    {
        var answer = (ErrorCode)await BackendManager.GetDataFromFunctionInt("request_join_guild", new { p_guild_id = guild }, null, !isQuiet,
            ErrorCode.request_sent_for_guild, ErrorCode.member_added_to_guild, ErrorCode.not_authorized);
        // he has no role yet that could allow it: they want somebody stronger by now
        if (answer == ErrorCode.not_authorized && !isQuiet) Refuse("not_enough_power");
        return answer is ErrorCode.request_sent_for_guild or ErrorCode.member_added_to_guild;
    });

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
        foreach (var apply in guildApplies)
            if (await GetMember(apply.MemberId) is { } guest) guests.Add(guest);
        return guests;
    }

    // ---- what its Lampbearer decides

    public static async Task<bool> ChangeGuildDes(string about) => IsPolite(about) && await Ask("change_guild_des", new { p_new_des = PublicText.Clean(about) }, ErrorCode.change_des_success);

    public static Task<bool> ChangePowerRequire(int power) => Ask("update_guild_power_require", new { input_power_require = power }, ErrorCode.Success);
    public static Task<bool> SetIsNeedRequest(bool isNeeded) => Ask("set_is_need_request", new { p_is_need_request_value = isNeeded }, ErrorCode.set_is_need_request_success);
    public static Task<bool> SetGuildAvatar(int emblem) => Ask("set_guild_avatar_id", new { value = emblem }, ErrorCode.Success);

    /// <summary>The first new name is free.</summary>
    public static Resource RenamePrice => new(MoneyType.Gem, currentGuild?.NameChangeTime == 0 ? 0 : guildConfig.CreateGuildPrice);

    public static async Task<bool> RenameGuild(string name) =>
        IsGoodName(name) && await Change(() => BackendManager.AskThenPay("rename_guild", new { p_new_name = PublicText.Clean(name) }, RenamePrice, "guild_rename", ErrorCode.rename_success));

    static bool IsGoodName(string name) => PublicText.Clean(name) == "" ? Refuse("empty_name") : name.Length > longestSign ? Refuse("too_long") : IsPolite(name);

    static bool IsPolite(string text) => !Assets.Load<BanWordConfig>()!.ContainBanWord(PublicText.Clean(text)) || Refuse("contain_banned_words");

    static bool Refuse(string why)
    {
        UILoader.ShowNotification("guild", why);
        return false;
    }

    // ---- what everybody gives

    /// <summary>Donations that the player still has today: packs and a premium circle bring more.</summary>
    public static int DonationsLeft => currentGuildMemberData is not { } me || currentGuild == null ? 0
        : Math.Max(0, GuildConfig.DonationsADay(currentGuild.IsPremium, me.Role, HasRolePack(me)) - DonationsToday);

    /// <summary>He has given today, whether or not the backend has heard of it.</summary>
    static bool HasGiven => DonationsToday > 0 || Player.Get<PlayerGuildBoss>().gaveOn == Today;

    /// <summary>The milk of today that costs nothing is still to be given.</summary>
    public static bool HasFreeDonation => DonationsLeft > 0 && !HasGiven;

    /// <summary>The first of a day is free.</summary>
    public static Resource DonationPrice => HasGiven ? FurtherDonationPrice : new(MoneyType.Gem, 0);

    public static Resource FurtherDonationPrice => new(MoneyType.Gem, guildConfig.DonateGemStep);

    /// <summary>The pack for somebody's role runs.</summary>
    public static bool HasRolePack(GuildMemberData member) => member.PackEndTime >= TimeService.CurrentGmtTime;

    /// <summary>What a donation brings to whoever gives.</summary>
    public static Reward[] GetGuildDonateReward()
    {
        var rewards = Content.Rows<DonateReward>("donate_reward_config").Select(row => new Reward((ResourceType)row.ResType, row.ResId, row.ResNumber)).ToList();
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

    /// <summary>Only the first of a day is free: one that nobody has answered yet is heard of before another is given, and none costs more than was shown.</summary>
    public static async Task<bool> Donation()
    {
        var price = DonationPrice;
        return MoneyService.IsEnoughMoney(price, showPopup: true) && await Change(async () =>
        {
            if (KeptCalls.IsOpen(static call => call.procedure == "donation")) await KeptCalls.Settled();
            await GetCurrentUserData(isShowing: true);
            return DonationPrice.number == price.number && await KeptCalls.Keep("donation", take: [price], give: GetGuildDonateReward(), source: "donate", yes: ErrorCode.donation_success);
        }, isQuick: true);
    }

    /// <summary>The free one, for who takes all that is free: he is thanked at once, and the backend hears of it.</summary>
    public static void GiveFree()
    {
        if (!HasFreeDonation) return;
        Player.Change<PlayerGuildBoss>().gaveOn = Today;
        RewardsService.RecieveManyRewards(GetGuildDonateReward(), source: "donate");
        Report().Forget("Milk for the tin");

        static async Task Report() { if (await KeptCalls.Keep("donation", yes: ErrorCode.donation_success)) await Refresh(); }
    }

    // ---- others

    /// <summary>So many things neighbours say; and one of so many thanks who gave today.</summary>
    const int sayings = 12, thankful = 4;

    /// <summary>What a neighbour says today; nothing of a player.</summary>
    public static string? GetWords(GuildMemberData member) => Sayings.Today(member.MemberId, Today, sayings * thankful) is not { } chance ? null
        : HasGiven && member.GuildId == currentGuild?.GuildId && chance % thankful == 0 ? Texts.Get("guild", "says_thanks") : Texts.Get("guild", $"says_{chance / thankful}");

    /// <param name="listed">What a list knows of him. All that he wears is read now.</param>
    public static async Task ShowMemberInfo(GuildMemberData listed, bool isViewOnly)
    {
        GuildMemberData? member;
        using (UILoader.ShowWaitingScreenLogin(patience)) member = await GetMember(listed.MemberId);
        if (member is { ItemCode: not "" }) await UILoader.ShowModal(ModalKey.GuildMember, new GuildMemberInfoProperty(member, isViewOnly));
        else Refuse("no_record_yet");
    }

    /// <summary>One that has ended while others still read of it is told of, and no more.</summary>
    public static async Task ShowGuildInfo(int guild)
    {
        if ((await GetGuildData(guild)).GuildId != 0) await UILoader.ShowModal(ModalKey.GuildHallViewOnly, new ScreenGuildHallViewOnlyProperty(guild));
    }
}

sealed record DonateReward(int ResType, int ResId, int ResNumber);
