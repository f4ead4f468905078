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
    [Field(Required = true)] public Button enterHall = null!, enterBoss = null!, tin = null!, stall = null!, hill = null!, book = null!, news = null!;
    [Field(Required = true)] public Text newsTitle = null!, newsText = null!;
    /// <summary>How long somebody new still waits for the boss.</summary>
    [Field(Required = true)] public Element bossWait = null!;
    [Field(Required = true)] public Text bossTime = null!;

    /// <summary>So many lines of the guestbook are read to whoever comes.</summary>
    const int told = 2;

    string lines = "";

    protected override void OnPrepareSet()
    {
        hero.rig = ItemService.GetHero();
        enterHall.Clicked = static () => UILoader.ShowModal(ModalKey.GuildHall).Forget();
        enterBoss.Clicked = () => EnterBoss().Forget("The way to the boss");
        UpdateOn(EventName.Guild.RefreshData, EventName.Shop.PackPurchased);
        UpdateView();
        Look().Forget("The season of the boss");
        Tell().Forget("What the circle has done");
    }

    async Task Tell()
    {
        if (GuildService.currentGuild is not { } guild) return;
        var latest = GuestbookLine.GetNews(await GuestbookLine.Read(guild.GuildId), LoginActionWrapper.GetUserName()).Take(told).Select(static line => line.Words);
        if (!this.Exists()) return;
        lines = string.Join('\n', latest);
        ShowNews();
    }

    /// <summary>What he can do today comes before what the others have done. Who has to wait for the boss has just come: he is welcome, and led to all else first.</summary>
    void ShowNews()
    {
        var wait = GuildService.TimeToBoss;
        bossWait.Object.SetActive(wait > 0);
        bossTime.text = TimeUtils.ToTimeSpanString3(wait);
        var (title, words, way) = GuildService.HasFreeDonation ? ("today", Texts.Get("guild", "today_milk"), tin)
            : wait == 0 ? GuildService.IsSeason && GuildService.DamageToday == 0 ? ("today", Texts.Get("guild", "today_bed"), enterBoss) : ("news", lines, book)
            : PackFamilies.GuildExchange.CountPayable() > 0 ? ("today", Texts.Get("guild", "today_stall", U.FormatAmount(MoneyService.GetMoney(MoneyType.GuildCoin).number)), stall)
            : ("today", Texts.Get("guild", "today_hill", TimeUtils.ToTimeSpanString3(wait)), hill);
        (newsTitle.text, newsText.text, news.Clicked) = (wait > 0 && GuildService.currentGuild is { } guild
            ? Texts.Get("guild", "welcome", GuildService.Name(guild.GuildName)) : Texts.Get("guild", title), words, () => way.Clicked?.Invoke());
        news.Object.SetActive(words != "");
    }

    async Task Look()
    {
        await GuildService.ReadSeason();
        if (this.Exists()) OnSecond();
    }

    /// <summary>Whoever has to wait for the boss can practise for him at once.</summary>
    async Task EnterBoss()
    {
        if (GuildService.WhyNoBoss() is not { } reason)
        {
            await UILoader.ShowModal(ModalKey.GuildBoss);
            return;
        }
        UILoader.ShowNotification(reason);
        hill.Clicked?.Invoke();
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
        ShowNews();
    }

    protected override void OnSecond()
    {
        var (words, left) = GuildService.GetSeasonTime();
        (endSeasonText.text, progressText.text) = (words, left > 0 ? TimeUtils.ToTimeSpanString2(left) : "");
        ShowNews();
    }
}
