namespace Lanternhold;

/// <summary>For somebody without a circle: others that have room, and the way to one of his own.</summary>
public sealed class ScreenGuildApply : ModalCommon
{
    /// <summary>So many are shown at once.</summary>
    const int mostPremium = 5, mostOthers = 10;

    [Field(Required = true)] public InputField search = null!;
    [Field(Required = true)] public Button autoJoin = null!, refresh = null!;
    [Field(Required = true)] public Toggle canJoin = null!;
    [Field(Required = true)] public Element rows = null!, emptyText = null!;
    [Field(Required = true)] public ScreenCreateGuild found = null!;

    List<GuildQueryData> premium = [], others = [], shown = [];
    readonly OneAtATime asks = new();
    bool hasToWait;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Guild.RefreshData);
        search.Changed = _ =>
        {
            Pick();
            if (shown.Count == 0 && int.TryParse(search.text, out var number)) Find(number).Forget("A circle by its number");
        };
        canJoin.Changed = _ => Pick();
        refresh.Clicked = () => Load().Forget("Circles with room");
        autoJoin.Clicked = () => asks.Do(AutoJoin, "Joining a circle");
        Load().Forget("Circles with room");
    }

    async Task Load()
    {
        var free = await BackendManager.GetDataFromFunction<AllGuildData>("get_available_guilds");
        var golden = await BackendManager.GetDataFromFunction<AllGuildData>("get_available_premium_guilds");
        if (!this.Exists()) return;
        var seen = shown.Select(static guild => guild.GuildId).ToHashSet();
        // those that he has not seen yet first, and of these those that he is in at once
        (premium, others) = ([.. Shuffled(golden.Guilds).OrderBy(static guild => guild.IsNeedRequest)], [.. Shuffled(free.Guilds).OrderBy(guild => (seen.Contains(guild.GuildId), guild.IsNeedRequest))]);
        Pick();
    }

    /// <summary>Who was told a number finds that circle, also where there are too many to be listed.</summary>
    async Task Find(int number)
    {
        var guild = await BackendManager.GetDataFromFunction<GuildQueryData>("get_guild_data", new { input_guild_id = number }, null, isShowLogicCode: false);
        if (!this.Exists() || guild.GuildId != number || others.Exists(other => other.GuildId == number)) return;
        others.Add(guild);
        Pick();
    }

    static List<GuildQueryData> Shuffled(List<GuildQueryData> guilds)
    {
        new Rng((ulong)TimeService.GetCurrentTimeGmt0()).Shuffle(guilds);
        return guilds;
    }

    static bool HasPower(GuildQueryData guild) => guild.PowerRequire <= HeroStatViewService.GetHeroPower();

    /// <summary>Whoever looks for one finds it; others see some.</summary>
    void Pick()
    {
        var words = search.text.Trim();
        bool Fits(GuildQueryData guild) => $"{guild.GuildId}" == words || (!canJoin.on || HasPower(guild)) && guild.GuildName.Contains(words, StringComparison.CurrentCultureIgnoreCase);
        var (golden, free) = (premium.Where(Fits), others.Where(Fits));
        shown = words != "" ? [.. golden, .. free] : [.. golden.Take(mostPremium), .. free.Take(mostOthers)];
        UpdateView();
    }

    protected override void UpdateView()
    {
        var usual = shown.Count == 0 ? 0 : shown.Average(Activity);
        rows.Fill<GuildItem, GuildQueryData>("Prefabs/guild_row", shown, (row, guild) => row.SetData(guild, guild.TotalMember * small <= guild.MaxMember ? "small" : Activity(guild) > usual ? "busy" : "quiet"), emptyText);
    }

    /// <summary>A small circle has no more than this part of its seats taken.</summary>
    const int small = 3;

    static double Activity(GuildQueryData guild) => (double)guild.ActivityPoint / Math.Max(1, guild.TotalMember);

    /// <summary>Who has just left one waits a while.</summary>
    protected override void OnSecond()
    {
        var left = GuildService.TimeToJoin;
        if (left > 0 != hasToWait) UpdateView();
        hasToWait = left > 0;
        autoJoin.text = left > 0 ? TimeUtils.ToTimeSpanString2(left) : Texts.Get("guild", "join_any");
        (autoJoin.icon, autoJoin.colours) = left > 0 ? ("hourglass", "main=grey") : ("", "main=orange");
        found.threadContainer.Object.SetActive(left > 0);
        if (left > 0) found.createTime.text = TimeUtils.ToTimeSpanString2(left);
    }

    /// <summary>Into the strongest one whose door is open; where all ask who comes, it knocks at each.</summary>
    async Task AutoJoin()
    {
        if (GuildService.TimeToJoin > 0)
        {
            UILoader.ShowNotification("guild", "cannot_apply_at_this_time");
            return;
        }
        GuildQueryData[] some = [.. premium.Concat(others).Where(guild => HasPower(guild) && guild.GuildId != GuildService.currentGuildMemberData?.LastGuildId && !GuildService.IsApplied(guild.GuildId))];
        if (some.Where(static guild => !guild.IsNeedRequest).MaxBy(static guild => guild.TotalPower) is { } open) { await GuildService.RequestJoin(open.GuildId); return; }
        var knocks = 0;
        foreach (var guild in some.Take(mostOthers))
        {
            if (await GuildService.RequestJoin(guild.GuildId, isQuiet: true)) knocks++;
            // they don't ask who comes any more
            if (GuildService.currentGuild != null) return;
        }
        UILoader.ShowNotification(knocks > 0 ? Texts.Get("logic_code", "request_sent_for_guild") : Texts.Get("guild", "no_joinable_guild"));
    }
}

/// <summary>A circle that one may join: "Prefabs/guild_row". A press on it shows more of it.</summary>
public sealed class GuildItem : Button
{
    [Field(Required = true)] public Image avatar = null!;
    [Field(Required = true)] public Text guildName = null!, guildDes = null!, memberCount = null!, powerRequire = null!, guildLevel = null!;
    [Field(Required = true)] public Button join = null!;

    /// <param name="kind">How it is there, in a word.</param>
    public void SetData(GuildQueryData guild, string kind)
    {
        var (isApplied, hasPower) = (GuildService.IsApplied(guild.GuildId), guild.PowerRequire <= HeroStatViewService.GetHeroPower());
        avatar.picture = GuildService.Emblem(guild.GuildAvatarId, guild.IsPremium);
        (guildName.text, guildDes.text) = (GuildService.Name(guild.GuildName), $"{Texts.Get("guild", kind)} · {U.Plain(guild.GuildDes)}");
        (memberCount.text, powerRequire.text, guildLevel.text) = ($"{guild.TotalMember}/{guild.MaxMember}", U.FormatAmount(guild.PowerRequire), $"{guild.GuildLevel}");
        powerRequire.colour = hasPower ? guildName.colour : Tint.Parse("#C2413B");
        join.text = Texts.Get("guild", isApplied ? "asked" : guild.IsNeedRequest ? "ask" : "join");
        var reason = !hasPower ? "not_enough_power" : GuildService.TimeToJoin > 0 ? "cannot_apply_at_this_time" : null;
        (join.colours, join.interactable) = (isApplied || reason != null ? "main=grey" : "main=green", !isApplied);
        join.Clicked = () =>
        {
            if (reason == null) GuildService.RequestJoin(guild.GuildId).Forget("Joining a circle");
            else UILoader.ShowNotification("guild", reason);
        };
        Clicked = () => GuildService.ShowGuildInfo(guild.GuildId).Forget("Looking at a circle");
    }
}

/// <summary>A circle of one's own: its name, what it is like, and what it costs.</summary>
public sealed class ScreenCreateGuild : Group
{
    [Field(Required = true)] public GuildAvatarItem guildAvatarItem = null!;
    [Field(Required = true)] public InputField inputFieldName = null!, inputFieldDes = null!, inputFieldPowerRequire = null!;
    [Field(Required = true)] public Button createGuild = null!;
    [Field(Required = true)] public Element threadContainer = null!;
    [Field(Required = true)] public Text createTime = null!;

    readonly OneAtATime asks = new();
    int avatarId = 1;

    public override void OnCreate()
    {
        base.OnCreate();
        createGuild.ShowPrice(new(MoneyType.Gem, GuildService.guildConfig.CreateGuildPrice));
        createGuild.Clicked = () => asks.Do(Create, "A new circle");
        Show(avatarId);
    }

    void Show(int emblem)
    {
        avatarId = emblem;
        guildAvatarItem.SetData(emblem, false, () => UILoader.ShowModal(ModalKey.SelectAvatarGuild, new EmblemProperty(avatarId, false, Show)).Forget());
    }

    Task Create() => GuildService.CreateGuild(inputFieldName.text, inputFieldDes.text, int.TryParse(inputFieldPowerRequire.text, out var power) ? power : 0, avatarId);
}
