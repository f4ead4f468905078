using Lanternhold.Online;

namespace Lanternhold.Tests;

/// <summary>Games of several people who ask one backend. One after the other is played, each with its own save.</summary>
public sealed class GuildDayTests : IDisposable
{
    sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now = new(2026, 3, 2, 9, 0, 0, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
    }

    readonly string folder = Directory.CreateTempSubdirectory("lanternhold").FullName;
    readonly Clock clock = new();
    readonly Database database = Database.Memory();
    readonly List<string> told = [];
    readonly Dictionary<string, Account> accounts = [];
    readonly Backend backend;

    public GuildDayTests()
    {
        SynchronizationContext.SetSynchronizationContext(null);
        Content.Folder = Assets.Root;
        database.Prepare().GetAwaiter().GetResult();
        backend = new(database, clock, static cause => Assert.IsType<ImpossibleException>(cause));
    }

    public void Dispose()
    {
        Host.End();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Somebody begins to play, where he was before.</summary>
    void Play(string who)
    {
        Host.End();
        Host.Start();
        Preferences.Open(Directory.CreateDirectory(Path.Combine(folder, who)).FullName);
        // guests are named after their device: two of them are never called alike
        Preferences.Set("device_id", who);
        TimeService.Source = () => Task.FromResult<DateTime?>(clock.Now.UtcDateTime);
        TimeService.Ask().Forget();
        DataPlayer.InitNew();
        BackendManager.Visit("https://play.example", Answer);
        Scenes.Register(SceneConstant.HomeScene, static () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        UILoader.Asked += (_, shown) => told.Add(shown as string ?? "");
        KeptCalls.Send().Forget();
        Now(GuildService.Enter());
        accounts[who] = BackendManager.Account!;
        new SceneObject("home").Add<DoorWatch>();
    }

    /// <summary>Ada has founded a circle. On its first day nobody fights its boss: she goes on a day later.</summary>
    void PlayLeader()
    {
        Play("Ada");
        MoneyService.SetOne(MoneyType.Gem, 800);
        Assert.True(Now(GuildService.CreateGuild("Night Bakers", "", 0, 1)));
        clock.Now = clock.Now.AddDays(1);
        Play("Ada");
    }

    /// <summary>Somebody does something in a game of his own, while another is played here.</summary>
    void Elsewhere(string who, string procedure, object parameters)
    {
        var reply = new Line(Answer, accounts[who].Key).Ask(procedure, parameters).GetAwaiter().GetResult();
        Assert.True(reply.Text.Length == 4, $"{procedure} was answered with {reply}");
    }

    /// <summary>Before the game goes on: what it began must not wait for a game that has ended.</summary>
    Task<Reply> Answer(Request request)
    {
        var game = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(null);
        try { return Task.FromResult(backend.Answer(request).GetAwaiter().GetResult()); }
        finally { SynchronizationContext.SetSynchronizationContext(game); }
    }

    static void Now(Task task)
    {
        for (var step = 0; step < 500 && !task.IsCompleted; step++)
        {
            Host.Run(.05f);
            // the disk is written beside the game
            Thread.Sleep(1);
        }
        Assert.True(task.IsCompleted, "Nobody answers");
        task.GetAwaiter().GetResult();
        Host.Run(1);
    }

    static T Now<T>(Task<T> task)
    {
        Now((Task)task);
        return task.Result;
    }

    static string Window => UILoader.TopModal?.Object.Name ?? "";
    static double Money(MoneyType money) => MoneyService.GetMoney(money).number;

    [Fact]
    public void Three_games_join_one_circle_and_wear_its_boss_down()
    {
        Play("Ada");
        Assert.Equal(ModalKey.GuildApply, Window);
        MoneyService.SetOne(MoneyType.Gem, 800);
        Assert.False(Now(GuildService.CreateGuild("seventeen letters", "", 0, 1)));
        Assert.Equal(Texts.Get("guild", "too_long"), told[^1]);
        Assert.True(Now(GuildService.CreateGuild(" Night Bakers", "Bread <color=red>at ten", 0, 5)));
        Assert.Equal((ModalKey.Guild, 500, "Night Bakers"), (Window, Money(MoneyType.Gem), GuildService.currentGuild!.GuildName));
        Assert.True(Now(GuildService.SetIsNeedRequest(true)));
        var guild = GuildService.currentGuild.GuildId;

        foreach (var who in new[] { "Bo", "Cleo" })
        {
            Play(who);
            Assert.True(Now(GuildService.RequestJoin(guild)));
            Assert.True(GuildService.IsApplied(guild));
        }
        Play("Ada");
        foreach (var guest in Now(GuildService.GetMemberRequest())) Assert.True(Now(GuildService.ApproveMember(guest.MemberId)));

        // in three days the tin has made it large enough for the boss
        for (var day = 0; day < 3; day++, clock.Now = clock.Now.AddDays(1))
            foreach (var who in new[] { "Ada", "Bo", "Cleo" })
            {
                Play(who);
                Assert.Equal(ModalKey.Guild, Window);
                if (day == 0) Assert.NotNull(GuildService.WhyNoBoss());
                var (gems, coins) = (Money(MoneyType.Gem), Money(MoneyType.GuildCoin));
                MoneyService.SetOne(MoneyType.Gem, 100);
                for (var left = 3; left > 0; left--)
                {
                    Assert.Equal(left, GuildService.DonationsLeft);
                    Assert.True(Now(GuildService.Donation()));
                }
                Assert.False(Now(GuildService.Donation()));
                // the first one is free
                Assert.Equal((80, coins + 18), (Money(MoneyType.Gem), Money(MoneyType.GuildCoin)));
                MoneyService.SetOne(MoneyType.Gem, (float)gems);
            }

        foreach (var (who, damage) in new[] { ("Bo", 15_000), ("Cleo", 12_000), ("Ada", 5_000) })
        {
            Play(who);
            Assert.Null(GuildService.WhyNoBoss());
            Now(GuildService.ReadBoss());
            Assert.Equal(2, GuildService.Tickets!.TicketNumber);
            var fight = new CircleFight();
            Assert.True(Now(fight.Pay()));
            Now(fight.End(new(GuildBossDifficulty.Easy, damage, HasLasted: true, "")));
            Assert.Equal(ModalKey.GuildBossBattleResult, Window);
            Now(GuildService.ReadBoss());
            Assert.Equal((1, damage), (GuildService.Tickets.TicketNumber, (int)GuildBossRewardService.GetDailyRewardProgress()));
            Assert.Equal(damage >= 10_000 ? 1 : 0, GuildBossRewardService.CountClaimable());
            GuildBossRewardService.ClaimDailyReward();
            Assert.Equal(0, GuildBossRewardService.CountClaimable());
        }
        Assert.Equal((2, 3, 32_000L), (GuildService.currentGuild!.GuildLevel, GuildService.currentGuild.TotalMember, GuildService.currentGuild.TotalBossDamage));

        // one line for all the milk of a day, one for each fight, and one for what came of it
        var book = Now(BackendManager.client.Read<GuildHistory>("guild_history", "guild_id", guild));
        Assert.Equal([(ActionCode.Give, 9), (ActionCode.Fight, 3), (ActionCode.Grow, 1)], book.Where(static entry => entry.Action >= ActionCode.Give).GroupBy(static entry => entry.Action).Select(static kind => (kind.Key, kind.Count())).OrderBy(static kind => kind.Key));
        Assert.Contains(U.FormatStrength(15_000), GuestbookLine.GetLogContent(book.Find(static entry => entry.ActionValue == 15_000)!, place: 0));
        // whoever comes to the hill hears the best of what the others did since yesterday, and nothing of himself
        var news = GuestbookLine.GetNews(Now(GuestbookLine.Read(guild)), LoginActionWrapper.GetUserName());
        Assert.Equal((ActionCode.Fight, 15_000), news.Select(static line => (line.Entry.Action, line.Entry.ActionValue)).First());

        UILoader.RemoveAllModals();
        Now(UILoader.ShowModal(ModalKey.GuildHall));
        Assert.Equal(3, Scenes.FindAll<GuildMemberItem>().Count());
        // once its Lampbearer is told what makes it greater
        Assert.Equal(ModalKey.GuildExtendPack, Window);
        Assert.True(Now(GuildService.SetRole(Now(GuildService.GetMembersInGuild(guild)).Find(static member => member.GuildBossDamage == 15_000)!.MemberId, GuildRole.Lead)));
        Assert.Equal(GuildRole.SubLead, GuildService.Role);
        Assert.True(Now(GuildService.LeaveGuild()));
        Assert.Null(GuildService.currentGuild);
        UILoader.RemoveAllModals();
        Now(UILoader.ShowModal(ModalKey.GuildHall));
        Assert.False(Scenes.FindAll<GuildInfoContainerEdit>().Single().editDesButton.Object.ActiveSelf, "He may write on a wall of nobody");
    }

    [Fact]
    public void Whoever_waits_at_a_door_or_keeps_one_hears_what_others_do()
    {
        PlayLeader();
        Now(GuildService.SetIsNeedRequest(true));
        var guild = GuildService.currentGuild!.GuildId;
        Play("Bo");
        Play("Ada");
        Assert.Equal(0, GuildService.Guests);
        Elsewhere("Bo", "request_join_guild", new { p_guild_id = guild });
        Host.Run(21);
        Assert.Equal(1, GuildService.Guests);

        Play("Bo");
        Assert.Equal(ModalKey.GuildApply, Window);
        Elsewhere("Ada", "approve_member", new { p_member_id_request = accounts["Bo"].PlayerId });
        Host.Run(22);
        Assert.Equal((ModalKey.Guild, string.Format(Texts.Get("guild", "let_in"), "Night Bakers")), (Window, told[^2]));
        Elsewhere("Ada", "kick_member", new { p_member_id_be_kick = accounts["Bo"].PlayerId });
        Now(GuildService.Donation());
        Assert.Equal(ModalKey.GuildApply, Window);

        // what happens while he looks elsewhere, or does not play at all, is told at home
        Now(GuildService.RequestJoin(guild));
        UILoader.RemoveAllModals();
        Elsewhere("Ada", "approve_member", new { p_member_id_request = accounts["Bo"].PlayerId });
        Host.Run(181);
        for (var time = 0; time < 2; time++)
        {
            Assert.Equal(time == 0, Now(Features.Behind(ModalKey.Guild)!.Ask()));
            Assert.Equal(time == 0 ? ModalKey.Confirm : "", Window);
            UILoader.RemoveAllModals();
        }
    }

    [Fact]
    public void A_list_names_everybody_and_what_one_wears_is_read_when_somebody_looks_at_him()
    {
        PlayLeader();
        MemberInfoProperty? seen = null;
        UILoader.Asked += (_, shown) => seen = shown as MemberInfoProperty;
        var me = Assert.Single(Now(GuildService.GetMembersInGuild(GuildService.currentGuild!.GuildId)));
        Assert.Equal((HeroStatViewService.GetOnlineCode(StatProviderType.Item), "", ""), (me.ItemCode, me.CardCode, me.PetCode));
        Now(GuildService.ShowMemberInfo(me, isViewOnly: true));
        Assert.Equal((me.ItemCode, HeroStatViewService.GetOnlineCode(StatProviderType.Pet)), (seen!.ItemCode, seen.PetCode));
        Assert.NotEqual("", seen.PetCode);
    }

    [Fact]
    public void A_name_that_nobody_could_read_is_refused_with_a_word()
    {
        Play("Ada");
        MoneyService.SetOne(MoneyType.Gem, 800);
        foreach (var (name, why) in new[] { (" ", "empty_name"), ("<<<", "empty_name"), ("\u3164\u200B", "empty_name"), ("Sixteen letters   ", "too_long"), ("ｓｈｉｔ", "contain_banned_words") })
        {
            told.Clear();
            Assert.False(Now(GuildService.CreateGuild(name, "", 0, 1)));
            Assert.Equal([Texts.Get("guild", why)], told);
        }
        Assert.True(Now(GuildService.CreateGuild("Night\tBakers", "", 0, 1)));
        Assert.Equal(("Night Bakers", 500), (GuildService.currentGuild!.GuildName, Money(MoneyType.Gem)));
    }

    [Fact]
    public void What_makes_a_circle_greater_is_sold_once_to_each()
    {
        Play("Ada");
        Features.Of(FeatureType.Guild)!.AtStart().Forget();
        FeatureService.SetUnlockFeature(FeatureType.Guild, 0, true);
        MoneyService.SetOne(MoneyType.Gem, 800);
        object? asked = null;
        UILoader.Asked += (window, shown) => asked = window == ModalKey.Handshake ? shown : asked;
        var (family, bench) = (PackFamilies.GuildExtend, PackFamilies.GuildExtend.Packs[0]);
        foreach (var name in new[] { "Night Bakers", "Day Bakers" })
        {
            Now(GuildService.CreateGuild(name, "", 0, 1));
            Assert.Equal((false, true), (GuildService.currentGuild!.IsPremium, family.GetWay(bench) != null));
            family.Purchase(bench);
            ((ConfirmProperty)asked!).yesBtn!();
            Assert.Null(family.GetWay(bench));
            Now(KeptCalls.Settled());
            Assert.Equal((true, true), (GuildService.currentGuild!.IsPremium, family.GetWay(bench) == null));
            Now(GuildService.LeaveGuild());
            clock.Now = clock.Now.AddDays(1);
            TimeService.Ask().Forget();
            Host.Run(1);
        }
    }

    [Fact]
    public void Whoever_buys_the_right_to_skip_the_boss_before_his_bed_has_it_there_and_the_ticket_with_it()
    {
        PlayLeader();
        Features.Of(FeatureType.Guild)!.AtStart().Forget();
        FeatureService.SetUnlockFeature(FeatureType.Guild, 0, true);
        UILoader.RemoveAllModals();
        Now(UILoader.ShowModal(ModalKey.GuildBoss));
        var screen = Scenes.FindAll<ScreenGuildBoss>().Single();
        Host.Run(1);
        Assert.Equal("2", screen.btnEnterGuildBossFight.price);
        screen.btnSkip.Clicked!();
        Host.Run(1);
        Assert.Equal(ModalKey.GuildBossPack, Window);

        object? asked = null;
        UILoader.Asked += (window, shown) => asked = window == ModalKey.Handshake ? shown : asked;
        PackFamilies.GuildBoss.Purchase(PackFamilies.GuildBoss.Packs[0]);
        ((ConfirmProperty)asked!).yesBtn!();
        Now(KeptCalls.Settled());
        Assert.Equal("3", screen.btnEnterGuildBossFight.price);
        told.Clear();
        screen.btnSkip.Clicked!();
        Assert.Equal([Texts.Get("guild", "play_manual_one_time_to_skip")], told);
    }

    [Fact]
    public void Who_stands_before_the_boss_as_its_season_ends_is_not_let_in()
    {
        PlayLeader();
        clock.Now = new(2026, 3, 8, 21, 59, 30, TimeSpan.Zero);
        Play("Ada");
        new SceneObject("clock").Add<TimeManager>();
        UILoader.RemoveAllModals();
        Now(UILoader.ShowModal(ModalKey.GuildBoss));
        var door = Scenes.FindAll<ScreenGuildBoss>().Single().btnEnterGuildBossFight;
        Assert.True(door.interactable);
        Host.Run(40);
        Assert.False(door.interactable);
        door.Clicked!();
        Host.Run(1);
        Assert.Equal((ModalKey.GuildBoss, Texts.Get("common", "season_ended")), (Window, told[^1]));
    }

    [Fact]
    public void A_fight_that_was_killed_is_had_again_once_and_a_report_that_nobody_heard_arrives_later()
    {
        PlayLeader();
        foreach (var isOwed in (bool[])[true, false])
        {
            Assert.True(Now(new CircleFight().Pay()));
            Play("Ada");
            Now(GuildService.ReadBoss());
            Assert.Equal((true, 1), (Player.Get<PlayerGuildBoss>().isFighting, GuildService.Tickets!.TicketNumber));
            Assert.True(Now(Features.Behind(ModalKey.Guild)!.Return()!()));
            Assert.Equal((ModalKey.Confirm, false, isOwed), (Window, Player.Get<PlayerGuildBoss>().isFighting, Player.Get<PlayerGuildBoss>().isOwed));
            UILoader.RemoveAllModals();
        }

        var fight = new CircleFight();
        Assert.True(Now(fight.Pay()));
        BackendManager.Answer(static _ => static _ => throw new InvalidOperationException("The line is cut"));
        Now(fight.End(new(GuildBossDifficulty.Easy, 7000, HasLasted: false, "A pillow")));
        Assert.Equal(ModalKey.GuildBossBattleResult, Window);
        Assert.True(Money(MoneyType.GuildCoin) > 0);
        Play("Ada");
        Now(GuildService.ReadBoss());
        Assert.Equal(7000, GuildBossRewardService.GetDailyRewardProgress());
        Assert.False(Now(new CircleFight().Pay()));
        Assert.Equal(Texts.Get("logic_code", "max_play_time_a_day"), told[^1]);
    }

    [Fact]
    public void A_ticket_whose_answer_was_lost_is_paid_once()
    {
        PlayLeader();
        var isCut = true;
        BackendManager.Answer(send => async request => await send(request) is var reply && isCut ? throw new InvalidOperationException("The line is cut") : reply);
        Assert.False(Now(GuildService.SubTicket()));
        Assert.Equal((Texts.Get("common", "internet_require"), false), (told[^1], Player.Get<PlayerGuildBoss>().isFighting));
        isCut = false;
        Assert.True(Now(GuildService.SubTicket()));
        Now(GuildService.ReadBoss());
        Assert.Equal(1, GuildService.Tickets!.TicketNumber);
    }

    [Fact]
    public void One_coin_a_day_is_free_also_for_who_gives_it_while_nobody_answers()
    {
        PlayLeader();
        MoneyService.SetOne(MoneyType.Gem, 100);
        KeptCalls.Patience = 1;
        var isCut = true;
        BackendManager.Answer(send => request => isCut && request.Procedure == "donation" ? throw new InvalidOperationException("The line is cut") : send(request));
        for (var press = 0; press < 2; press++)
        {
            told.Clear();
            Assert.ThrowsAny<OperationCanceledException>(() => Now(GuildService.Donation()));
            Assert.Equal([Texts.Get("common", "internet_require")], told);
        }
        isCut = false;
        Now(KeptCalls.Settled());
        // it was shown as free, and now it is not
        Assert.Equal((false, true), (Now(GuildService.Donation()), Now(GuildService.Donation())));
        Assert.Equal((1, 90), (GuildService.DonationsLeft, Money(MoneyType.Gem)));
    }

    [Fact]
    public void Each_press_at_the_tin_counts_however_quick_and_none_pays_what_was_not_shown()
    {
        PlayLeader();
        MoneyService.SetOne(MoneyType.Gem, 100);
        Now(UILoader.ShowModal("screen_donate_guild"));
        var tin = (ScreenDonateGuild)UILoader.TopModal!;
        foreach (var (button, left, gems) in new[] { (tin.donate, 2, 100f), (tin.again, 0, 80f) })
        {
            for (var press = 0; press < 3; press++) button.Click();
            Now(Wait.Until(() => GuildService.DonationsLeft == left));
            // what somebody gets for the first time is shown in a window
            (UILoader.TopModal as ScreenShowReward)?.thanks!.Press();
            Host.Run(1);
            Assert.Equal((left, gems), (GuildService.DonationsLeft, Money(MoneyType.Gem)));
        }
    }

    [Fact]
    public void Who_takes_all_that_is_free_gives_his_milk_once_a_day_and_the_guestbook_tells_of_it()
    {
        PlayLeader();
        for (var day = 0; day < 2; day++, clock.Now = clock.Now.AddDays(1))
        {
            if (day > 0) Play("Ada");
            var coins = Money(MoneyType.GuildCoin);
            Assert.True(GuildService.HasFreeDonation);
            // before anybody has answered, and after
            GuildService.GiveFree();
            GuildService.GiveFree();
            Now(KeptCalls.Settled());
            Now(GuildService.Refresh());
            GuildService.GiveFree();
            Assert.Equal((false, 2, coins + 6, 10f), (GuildService.HasFreeDonation, GuildService.DonationsLeft, Money(MoneyType.GuildCoin), GuildService.DonationPrice.number));
            // the smallest thing in the circle's shop costs no more than that
            Assert.InRange(PackFamilies.GuildExchange.Packs.Min(static pack => pack.currencyNumber), 1, Money(MoneyType.GuildCoin) - coins);
        }
        var book = Now(BackendManager.client.Read<GuildHistory>("guild_history", "guild_id", GuildService.currentGuild!.GuildId));
        Assert.Equal(2, book.Count(static entry => entry.Action == ActionCode.Give));
        Assert.All(book, static entry => Assert.Contains(GuildService.Name(entry.MemberName), GuestbookLine.GetLogContent(entry, place: 0)));
    }

    [Fact]
    public void A_clock_that_was_wrong_keeps_nobody_out()
    {
        clock.Now = clock.Now.AddYears(20);
        PlayLeader();
        Assert.True(Now(GuildService.LeaveGuild()));
        Assert.InRange(GuildService.TimeToJoin, 1, GuildService.guildConfig.DelayApplyGuild);
        clock.Now = clock.Now.AddYears(-20);
        Play("Ada");
        Assert.Equal(0, GuildService.TimeToJoin);
    }

    [Fact]
    public void A_good_fight_opens_the_next_difficulty_and_no_more()
    {
        Play("Ada");
        foreach (var (difficulty, damage, opened) in new[]
        {
            (GuildBossDifficulty.Easy, 34_999, 0), (GuildBossDifficulty.Easy, 35_000, 1), (GuildBossDifficulty.Easy, 1_000_000, 1),
            (GuildBossDifficulty.Normal, 1_000_000, 2), (GuildBossDifficulty.Hard, 1_000_000, 3), (GuildBossDifficulty.Nightmare, 1_000_000, 4), (GuildBossDifficulty.Apocalypse, 1_000_000, 4),
        })
        {
            Now(new CircleFight().End(new(difficulty, damage, HasLasted: false, "")));
            Assert.Equal(opened, Player.Get<PlayerGuildBoss>().difficultyUnlocked);
        }
    }
}
