namespace Lanternhold;

/// <summary>The hill of the player's circle, in the evening: each house on it leads somewhere.</summary>
public sealed class ScreenGuild : ModalCommon
{
    /// <summary>So many levels of the circle are one of its house.</summary>
    const int levelsAHouse = 2, mostLevels = 5;

    [Field(Required = true)] public GuildInfoContainer guildInfo = null!;
    [Field(Required = true)] public Figure house = null!, hero = null!;
    [Field(Required = true)] public Text endSeasonText = null!, progressText = null!;
    [Field(Required = true)] public Badge donate = null!, boss = null!, hall = null!;
    [Field(Required = true)] public Button enterHall = null!, enterBoss = null!;
    [Field(Required = true)] public Element news = null!;
    [Field(Required = true)] public Text newsText = null!;

    /// <summary>So many lines of the guestbook are read to whoever comes.</summary>
    const int told = 2;

    protected override void OnPrepareSet()
    {
        hero.rig = ItemService.GetHero();
        enterHall.Clicked = static () => UILoader.ShowModal(ModalKey.GuildHall).Forget();
        enterBoss.Clicked = static () => EnterBoss().Forget("The way to the boss");
        UpdateOn(EventName.Guild.RefreshData);
        UpdateView();
        Look().Forget("The season of the boss");
        Tell().Forget("What the circle has done");
    }

    async Task Tell()
    {
        if (GuildService.currentGuild is not { } guild) return;
        var lines = GuestbookLine.GetNews(await GuestbookLine.Read(guild.GuildId), LoginActionWrapper.GetUserName()).Take(told).Select(static line => line.Words).ToList();
        if (!this.Exists()) return;
        news.Object.SetActive(lines.Count > 0);
        newsText.text = string.Join('\n', lines);
    }

    async Task Look()
    {
        await GuildService.ReadSeason();
        if (this.Exists()) OnSecond();
    }

    static async Task EnterBoss()
    {
        if (GuildService.WhyNoBoss() is { } reason) UILoader.ShowNotification(reason);
        else await UILoader.ShowModal(ModalKey.GuildBoss);
    }

    protected override void UpdateView()
    {
        if (GuildService.currentGuild is not { } guild) return;
        guildInfo.SetData(guild);
        house.level = Math.Clamp(guild.GuildLevel / levelsAHouse, 1, mostLevels);
        if (guild.IsPremium) ((Panel)ribbon!).colours = "main=orange,trim=gold";
        donate.Count = GuildService.HasFreeDonation ? 1 : 0;
        hall.Count = GuildService.Guests;
        boss.Count = GuildBossRewardService.CountClaimable();
    }

    protected override void OnSecond()
    {
        var (words, left) = GuildService.GetSeasonTime();
        (endSeasonText.text, progressText.text) = (words, left > 0 ? TimeUtils.ToTimeSpanString2(left) : "");
    }
}
