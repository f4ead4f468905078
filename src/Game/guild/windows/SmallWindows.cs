namespace Lanternhold;

/// <summary>A coin for the milk tin.</summary>
public sealed class ScreenDonateGuild : ModalCommon
{
    [Field(Required = true)] public Text donateCountLeft = null!;
    [Field(Required = true)] public Button donate = null!, again = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;

    /// <summary>A second press waits until the first has counted: only one coin a day is free.</summary>
    readonly OneAtATime asks = new();

    protected override void OnPrepareSet()
    {
        donate.Clicked = again.Clicked = () => asks.Do(Donate, "A coin for the tin");
        UpdateOn(EventName.Guild.RefreshData);
        UpdateView();
    }

    protected override void UpdateView()
    {
        var (left, price) = (GuildService.DonationsLeft, GuildService.DonationPrice);
        rewardsView.InitOrUpdateView(GuildService.GetGuildDonateReward());
        donateCountLeft.text = $"{Texts.Get("common", "donate_time")}: {left}";
        // they stand side by side: whoever presses once more for nothing never pays for that
        again.ShowPrice(price, "main=blue");
        donate.Object.SetActive(left > 0 && price.number == 0);
        again.Object.SetActive(left > 0 && price.number > 0);
    }

    /// <summary>So many ways to thank him are known.</summary>
    const int answers = 3;

    static async Task Donate()
    {
        if (!await GuildService.Donation()) return;
        SoundManager.Play("circle_gift");
        if (GuildService.currentGuild is not { } guild) return;
        // somebody has seen it, rather one who is awake
        var others = (await GuildService.GetMembersInGuild(guild.GuildId)).Where(static member => member.MemberId != GuildService.currentGuildMemberData?.MemberId).ToList();
        if (others.Count > 0) UILoader.ShowNotification(Texts.Get("guild", $"thanks_{Rng.Game.Range(0, answers)}", GuildService.Name(others[Rng.Game.Range(0, Math.Max(1, others.Count(static member => member.IsOnline)))].MemberName)));
    }
}

/// <summary>A new sign for the circle.</summary>
public sealed class ScreenRenameGuild : ModalCommon
{
    [Field(Required = true)] public InputField inputFieldName = null!;
    [Field(Required = true)] public Element freeText = null!;
    [Field(Required = true)] public Button rename = null!;

    protected override void OnPrepareSet()
    {
        var price = GuildService.RenamePrice;
        freeText.Object.SetActive(price.number == 0);
        if (price.number > 0) rename.ShowPrice(price);
        rename.Clicked = () => Rename().Forget("A new name");
    }

    async Task Rename() { if (await GuildService.RenameGuild(inputFieldName.text) && this.Exists()) await OnPressPop(); }
}

/// <summary>The stall: all that the shop has for those who belong to a circle.</summary>
public sealed class ScreenGuildShop : ModalCommon
{
    [Field(Required = true)] public Element shelves = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.PackPurchased, EventName.Guild.RefreshData);
        UpdateView();
    }

    protected override void UpdateView() => shelves.Fill<ShelfView, PackFamily>("Prefabs/shelf_view",
        [.. PackFamilies.All.Where(static family => family.Shelf == PackFamilies.GuildExchange.Shelf && family.IsOffered)], static (view, family) => view.SetData(new(family == PackFamilies.GuildExchange ? family.Shelf : "", family)));

    protected override void OnSecond() => shelves.Object.GetBelow<ShelfView>()?.ShowTime();
}

/// <summary>The guestbook: what everybody has done today, then who came and who went, newest first.</summary>
public sealed class ScreenGuildLog : ModalCommon
{
    [Field(Required = true)] public Element rows = null!;
    [Field(Required = true)] public GuildLogItemDay today = null!;

    protected override void OnPrepareSet() => Load().Forget("The guestbook");

    async Task Load()
    {
        if (GuildService.currentGuild is not { } guild) return;
        var entries = await BackendManager.client.Read<GuildHistory>("guild_history", "guild_id", guild.GuildId);
        var members = await GuildService.GetMembersInGuild(guild.GuildId);
        if (!this.Exists()) return;
        // early in the day it is the week that tells something
        if (members.Exists(static member => member.DailyBossDamage > 0)) today.ShowFights("log_today", members, static member => member.DailyBossDamage);
        else today.ShowFights("log_week", members, static member => member.GuildBossDamage);
        rows.Fill<GuildLogItemDay, IGrouping<DateTime, GuildHistory>>("Prefabs/guild_log_day", [.. entries.OrderByDescending(static entry => entry.CreatedTime).GroupBy(static entry => Local(entry).Date)],
            static (view, day) => view.SetData(day));
    }

    /// <summary>By the player's own clock.</summary>
    internal static DateTime Local(GuildHistory entry) => TimeUtils.ToDate(TimeUtils.ConvertGmtToLocalTime(TimeUtils.TotalSecondTimeStamp(entry.CreatedTime), TimeService.Zone));

    internal static string GetLogContent(GuildHistory entry)
    {
        string Coloured(string name) => ColorUtils.GetStringWithColor("#43A926", GuildService.Name(name));
        // a newer server may tell of more
        return string.Format(Texts.Find("guild", $"{entry.Action}_log") ?? "", Coloured(entry.MemberName), Coloured(entry.MemberName2), entry.Action == ActionCode.SetRole ? Texts.Get("guild", $"{(GuildRole)entry.ActionValue}") : "");
    }
}

/// <summary>A day of the guestbook: "Prefabs/guild_log_day".</summary>
public sealed class GuildLogItemDay : Column
{
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public Element rows = null!;

    public void SetData(IGrouping<DateTime, GuildHistory> day)
    {
        title.text = $"{day.Key.Day}.{day.Key.Month}.{day.Key.Year}";
        rows.Fill<GuildLogItem, GuildHistory>("Prefabs/guild_log_entry", [.. day], static (view, entry) => view.SetData(entry));
    }

    /// <summary>So many of them are named, and the player; and in so many ways.</summary>
    const int best = 8, deeds = 3;

    /// <summary>What the circle has done to its boss, the best first.</summary>
    public void ShowFights(string heading, IEnumerable<GuildMemberData> members, Func<GuildMemberData, long> damage)
    {
        title.text = Texts.Get("guild", heading);
        List<GuildMemberData> fighters = [.. members.Where(member => damage(member) > 0).OrderByDescending(damage).Where(static (member, place) => place < best || member.MemberId == GuildService.currentGuildMemberData?.MemberId)];
        rows.Fill<GuildLogItem, string>("Prefabs/guild_log_entry", fighters.Count == 0 ? [Texts.Get("guild", "log_still")]
            : [.. fighters.Select((member, place) => Texts.Get("guild", $"log_boss_{place % deeds}", ColorUtils.GetStringWithColor("#43A926", GuildService.Name(member.MemberName)), U.FormatStrength(damage(member))))], static (view, what) => view.SetData(what));
    }
}

public sealed class GuildLogItem : Group
{
    [Field(Required = true)] public Text timeLog = null!, contentLog = null!;

    public void SetData(string what) => (timeLog.text, contentLog.text) = ("", what);

    public void SetData(GuildHistory entry) => (timeLog.text, contentLog.text) = (ScreenGuildLog.Local(entry).ToString("H:mm"), ScreenGuildLog.GetLogContent(entry));
}
