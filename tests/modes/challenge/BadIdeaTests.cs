namespace Lanternhold.Tests;

/// <summary>A battle a day with troubles of one's own choice, scored by the backend in the game itself.</summary>
public sealed class BadIdeaTests
{
    static T Ask<T>(Func<Task<T>> ask)
    {
        var asked = ask();
        for (var steps = 0; steps < 6000 && !asked.IsCompleted; steps++) Host.Step();
        return asked.Result;
    }

    static int Tickets => Ask(DailyChallengeModeService.GetDailyChallengeTicketInfo).TicketNumber;

    static void Win(Battle battle)
    {
        for (var night = 0; night < 10 && !ModeService.IsWin; night++) battle.WinNight();
        battle.Run(6);
    }

    [Fact]
    public void A_win_scores_what_was_promised_and_takes_one_ticket()
    {
        using var battle = Battle.Start(player: static () => ItemService.Equip(1000, Rarity.Divine), begin: static () =>
        {
            Ask(DailyChallengeModeService.GetCurrentSeason);
            DailyChallengeMutatorService.AddMutator(1, Rarity.Unique);
            DailyChallengeMutatorService.AddMutator(5, Rarity.Rare);
            DailyChallengeModeService.SetStagePlaying();
            return new DailyChallengeModeInterface();
        });
        var (promised, tickets, coins) = ((int)DailyChallengeMutatorService.GetTotalPoint(), Tickets, MoneyService.GetMoney(MoneyType.DailyChallengeCoin).number);
        Assert.True(promised > 100);
        Win(battle);
        Assert.Equal(tickets - 1, Tickets);
        Assert.Equal(promised, Ask(DailyChallengeModeService.GetCurrentSeasonRankInfo)!.LastUpdatePoint);
        Assert.Equal(promised, Player.Get<PlayerDailyChallenge>().maxReachedOnePlayPoint);
        Assert.True(MoneyService.GetMoney(MoneyType.DailyChallengeCoin).number > coins);
        Assert.False(WorldMapService.IsPassed(ModeService.CurrentStage));

        var board = Ask(DailyChallengeModeService.GetBoard);
        Assert.Equal((1, promised), (board.Top, board.Own.Point));
    }

    /// <summary>His place of the old week may be paid by then.</summary>
    [Fact]
    public void Who_wins_after_the_midnight_that_ends_the_week_has_his_points_in_the_new_one()
    {
        Home.Begin();
        Home.GoTo("2026-12-27 19:50");
        var season = Ask(DailyChallengeModeService.GetCurrentSeason).Season;
        new DailyChallengeModeInterface().SetStagePlayingAfterWinning(0);
        Host.Run(1);
        Home.GoTo("2026-12-28 00:10");
        Ask(() => BackendManager.GetDataFromFunction<List<Online.MailData>>("get_user_mail"));
        new DailyChallengeModeInterface().SetStagePlayingAfterWinning(0);
        Assert.Equal(2, Tickets);
        var (now, board) = (Ask(DailyChallengeModeService.GetCurrentSeason).Season, Ask(DailyChallengeModeService.GetBoard));
        Host.End();
        Assert.NotEqual(season, now);
        Assert.True(board.Own.Point > 0);
    }

    [Fact]
    public void Nobody_begins_after_the_week_or_without_an_answer_and_is_told_why()
    {
        Host.Start();
        Scenes.Register(SceneConstant.HomeScene, static () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        List<string> told = [];
        UILoader.Asked += (_, shown) => told.Add(shown as string ?? "");
        Assert.True(Ask(DailyChallengeModeService.MayBattle));

        // a reply without a week doesn't end the one that is known
        var week = "{}";
        BackendManager.Answer(next => async request => request.Procedure == "get_current_season" ? new(200, week) : await next(request));
        Ask(DailyChallengeModeService.GetCurrentSeason);
        Assert.True(Ask(DailyChallengeModeService.MayBattle));

        week = """{"season":"7","end_time":"2000-01-02T20:00:00"}""";
        Ask(DailyChallengeModeService.GetCurrentSeason);
        Assert.False(Ask(DailyChallengeModeService.MayBattle));
        Assert.Equal(Texts.Get("common", "season_ended"), told[^1]);

        BackendManager.Answer(static _ => static _ => throw new InvalidOperationException("The line is cut"));
        KeptCalls.Keep("buy_weekly_pack").Forget();
        var asked = DailyChallengeModeService.MayBattle();
        Host.Run(60);
        Assert.True(asked.IsCanceled);
        Assert.Equal(Texts.Get("common", "internet_require"), told[^1]);
        Host.End();
    }

    [Fact]
    public void What_was_bought_lasts_for_the_season_whatever_is_asked()
    {
        Host.Start();
        var season = int.Parse(Ask(DailyChallengeModeService.GetCurrentSeason).Season);
        var family = PackFamilies.ChallengeExchange;
        family.Bought.buyDict[1] = new();
        Ask(DailyChallengeModeService.GetNextSeasonStartTime);
        Ask(DailyChallengeModeService.GetCurrentSeason);
        Assert.Equal((season, 1), (Player.Get<PlayerDailyChallenge>().id, family.Bought.buyDict.Count));

        Player.Change<PlayerDailyChallenge>().id = season - 1;
        BackendManager.Answer(static next => async request => request.Procedure == "get_current_daily_challenge_hero_pack_id" ? new(200, "13") : await next(request));
        Ask(DailyChallengeModeService.GetCurrentSeason);
        Host.Run(.1f);
        Assert.Empty(family.Bought.buyDict);
        // 4013 is what hero 13 wears
        Assert.Contains(PackFamilies.ChallengeHeroes.Packs, static pack => pack.rewards[0].reward.resId == 4013);
        Host.End();
    }

    [Fact]
    public void Midnight_brings_other_ideas_to_who_still_chooses()
    {
        Choose("2026-12-22 23:59:40");
        // one of them is on: it would be no idea else
        Assert.Single(UILoader.TopModal!.Object.GetAll<MutatorItemView>(), static one => one.GetData() != null);
        var before = Shown();
        Host.Run(40);
        var after = Shown();
        Host.End();
        Assert.NotEqual(before, after);

        static string Shown() => string.Join(",", UILoader.TopModal!.Object.GetAll<MutatorItemView>().Select(static one => one.Object.GetAll<Text>().First().text));
    }

    [Theory, InlineData("2026-12-22 12:00:00", SceneConstant.DailyChallenge), InlineData("2026-12-22 23:59:40", SceneConstant.HomeScene)]
    public void Who_tries_again_after_midnight_chooses_among_other_ideas(string begins, string where)
    {
        Home.Begin();
        BattleSceneInit.Register();
        Home.GoTo(begins);
        Ask(DailyChallengeModeService.GetCurrentSeason);
        DailyChallengeMutatorService.AddMutator(DailyChallengeModeService.GetCurrentDailyMutators()[0].id, Rarity.Rare);
        DailyChallengeModeInterface.Battle().Forget();
        Host.Run(30);
        ModeService.ModeGamePlay.Replay(null);
        Host.Run(5);
        var now = Scenes.Active;
        Host.End();
        Assert.Equal(where, now);
    }

    [Fact]
    public void The_week_takes_all_along_that_was_opened_to_choose()
    {
        Choose("2026-12-27 19:59:50");
        UILoader.ShowModal(ModalKey.DailyChallengeWeeklyPack).Forget();
        Host.Run(2);
        Assert.True(UILoader.IsCurrentModal(ModalKey.DailyChallengeWeeklyPack));
        Host.Run(12);
        var left = UILoader.TopModal?.Object.Name;
        Host.End();
        Assert.Equal(ModalKey.DailyChallengeExchange, left);
    }

    [Fact]
    public void Who_looks_at_his_neighbours_as_the_week_ends_sees_that_it_has()
    {
        Choose("2026-12-27 19:59:50");
        UILoader.RemoveAllModals();
        UILoader.ShowModal(ModalKey.DailyChallengeLeaderBoard).Forget();
        Host.Run(2);
        var board = Scenes.FindAll<ScreenDailyChallengeLeaderboard>().Single();
        var before = (board.playButton.Object.ActiveSelf, board.disablePlayButton.Object.ActiveSelf);
        Host.Run(12);
        var after = (board.playButton.Object.ActiveSelf, board.disablePlayButton.Object.ActiveSelf);
        Host.End();
        Assert.Equal(((true, false), (false, true)), (before, after));
    }

    [Fact]
    public void Who_leaves_the_ideas_is_at_home()
    {
        Choose("2026-12-22 12:00");
        UILoader.TopModal!.btnBack!.Press();
        Host.Run(2);
        var left = UILoader.TopModal;
        Host.End();
        Assert.Null(left);
    }

    [Fact]
    public void An_idea_and_a_battle_of_the_campaign_wait_side_by_side_and_the_idea_is_as_bad_as_before()
    {
        using var battle = Battle.Start(101003);
        AppScenes.Register();
        battle.WinNight();
        Ask(DailyChallengeModeService.GetCurrentSeason);
        var idea = DailyChallengeModeService.GetCurrentDailyMutators()[0].id;
        DailyChallengeMutatorService.AddMutator(idea, Rarity.Rare);
        DailyChallengeModeInterface.Battle().Forget();
        battle.Run(5);
        for (var night = 0; night < 2; night++) battle.WinNight();
        var saved = Now();
        BackKeyManager.Pause().Forget();
        battle.Run(1);
        ((ScreenPauseIngame)UILoader.TopModal!).later.Press();
        battle.Run(5);
        Assert.Equal(SceneConstant.HomeScene, Scenes.Active);

        // the game is closed, and opened again
        DailyChallengeMutatorService.ClearMutators();
        Player.Get<PlayerDailyChallenge>().OnBegin();
        Assert.Equal((ModeType.Campaign, 101003, 1), GoOn(ModeType.Campaign));
        Assert.Equal(saved, GoOn(ModeType.DailyChallenge));
        Assert.Equal([(idea, Rarity.Rare)], DailyChallengeMutatorService.Current);

        (ModeType, int, int) GoOn(ModeType mode)
        {
            ResumeCampaignService.GoOn(mode);
            battle.Run(5);
            return Now();
        }

        static (ModeType, int, int) Now() => (ModeService.ModeType, ModeService.CurrentStage, ModeService.CurrentWave);
    }

    [Fact]
    public void Only_who_has_won_sees_a_band_as_his_own()
    {
        Home.Begin();
        foreach (var own in new[] { 0, 1 })
        {
            if (own == 1) KeptCalls.Keep("update_point", new { input_point = 150, input_item_code = "" }).Forget();
            Ask(DailyChallengeModeService.GetBoard);
            UILoader.ShowModal(ModalKey.DailyChallengeRankingReward).Forget();
            Host.Run(1);
            Assert.Equal(own, UILoader.TopModal!.Object.GetAll<RankingBand>().Count(static band => band.goCurrentRank.Object.ActiveSelf));
            // his tier is marked also while he looks at another one
            var tabs = ((ScreenDailyChallengeRankingReward)UILoader.TopModal).tabScroll;
            var (his, marked) = (tabs.Tabs[tabs.current], tabs.Tabs.Where(static tab => tab.goCurrentRank!.IsActive));
            Assert.Equal([his], marked);
            tabs.UpdateView((tabs.current + 1) % tabs.Tabs.Count);
            Assert.Equal([his], marked);
            Assert.DoesNotContain(UILoader.TopModal!.Object.GetAll<RankingBand>(), static band => band.goCurrentRank.Object.ActiveSelf);
            UILoader.RemoveAllModals();
        }
        Host.End();
    }

    /// <summary>Opens the ideas over another window.</summary>
    static void Choose(string time)
    {
        Home.Begin();
        new SceneObject("clock").Add<TimeManager>();
        Home.OpenAll();
        Home.GoTo(time);
        Host.Run(1);
        Ask(DailyChallengeModeService.GetCurrentSeason);
        UILoader.ShowModal(ModalKey.DailyChallengeExchange).Forget();
        Host.Run(2);
        UILoader.ShowModal(ModalKey.DailyChallenge).Forget();
        Host.Run(2);
    }
}
