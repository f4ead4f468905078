namespace Lanternhold.Tests;

/// <summary>What is found, met and asked for in the country, without the country itself.</summary>
public sealed class StoriesTests : OwnFolder
{
    static void Start()
    {
        Home.Begin();
        Home.OpenAll();
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true)) WorldMapService.playerWorldMap.AddStageInfo(stage, StageStatus.Passed);
        MoneyService.SetOne(MoneyType.Gold, 1000);
        MoneyService.SetOne(MoneyType.Gem, 1000);
    }

    static float Purse => MoneyService.GetListMoneyReal().Sum(static money => money.number) + MoneyService.GetMoney(MoneyType.RandomScrollItem).number;

    /// <summary>All ways through a story, as the places of its answers.</summary>
    static IEnumerable<int[]> Ways(DialogConfig story, int step = 1, int depth = 0)
    {
        Assert.True(depth < 10, "The story goes round in a circle");
        var options = story.GetStepConfig(step)!.optionConfigArr;
        Assert.NotEmpty(options);
        for (var i = 0; i < options.Length; i++)
            if (options[i].optionResultId > 0) yield return [i];
            else foreach (var way in Ways(story, options[i].optionNextStepId, depth + 1)) yield return [i, .. way];
    }

    /// <summary>Answers in the window that is open, looks at the end, and closes that.</summary>
    static string Answer(int[] way)
    {
        Host.Run(.6f);
        var (story, price) = (UILoader.TopModal!, "");
        foreach (var answer in way)
        {
            // with both thumbs
            var button = UILoader.TopModal!.Object.GetAll<DialogOptionViewItem>()[answer];
            price = button.price.Split(' ')[0];
            button.Press();
            button.Press();
            Host.Run(.7f);
        }
        var end = Assert.IsType<ScreenHomeHiddenRewardQuestResult>(UILoader.TopModal);
        Assert.Equal(0, story.opacity);
        // he knew before what he would pay; what a ghost drops surprises all
        var isSurprise = story is ScreenHomeEventDialog meeting && meeting.Property.homeEventConfig.dialogConfig.resultConfigArr
            .Any(static result => result.resultParamConfigArr.Any(static param => param.resultParamType == HomeHiddenRewardResultParamType.become_ghost && param.resultRewardArr.Length > 0));
        if (!isSurprise) Assert.Equal(price, string.Join(' ', end.Property.rewardLoseArr.Select(static lost => U.FormatAmount(lost.resNumber))));
        Assert.DoesNotContain('#', end.textDes.text + end.textDesDetail.text);
        end.buttonConfirm.Press();
        Host.Run(1);
        Assert.True(UILoader.IsNoModalShowed(), "The story has ended, but its window stays");
        return end.textDes.text;
    }

    [Fact]
    public void Each_quest_can_be_played_to_its_end_by_every_choice_and_leads_to_all_others()
    {
        foreach (var first in HomeHiddenRewardQuestService.GetQuestConfigArr())
        {
            var ways = Ways(first).ToList();
            for (var i = 0; i < ways.Count; i++)
            {
                Start();
                var before = Purse;
                HomeHiddenRewardQuestService.Show(first.questId);
                Answer(ways[i]);
                Assert.True(HomeHiddenRewardQuestService.IsFinishQuest(first.questId));
                Assert.NotEqual(before, Purse);
                // from here on by the first answers, and then by the last ones
                for (var more = true; more;)
                {
                    more = false;
                    foreach (var next in HomeHiddenRewardQuestService.GetQuestConfigArr().Where(quest => HomeHiddenRewardQuestService.IsUnlockQuest(quest.questId) && !HomeHiddenRewardQuestService.IsFinishQuest(quest.questId)))
                    {
                        HomeHiddenRewardQuestService.ShowResult(next.questId, next.resultConfigArr[i % 2 == 0 ? 0 : ^1].resultId);
                        more = true;
                    }
                }
                Assert.All(HomeHiddenRewardQuestService.GetQuestConfigArr(), quest => Assert.True(HomeHiddenRewardQuestService.IsFinishQuest(quest.questId), $"After {first.questId} nobody gets to {quest.questId}"));
                Host.End();
            }
        }
        Start();
    }

    /// <summary>He has pressed nothing since he rode off to it: what Enter answers is marked all the same, and costs nothing.</summary>
    [Fact]
    public void Who_rides_to_a_story_by_keys_answers_with_his_first_Enter()
    {
        Start();
        BackKeyManager.Start();
        Press(Key.Space, 3);
        HomeHiddenRewardQuestService.Show(1);
        Host.Run(1);
        var answer = Assert.IsType<DialogOptionViewItem>(Ui.Marked);
        var (words, price) = (answer.text, answer.price);
        Press(Key.Enter, 1);
        Assert.Equal(("", false), (price, UILoader.TopModal!.Object.GetAll<DialogOptionViewItem>().Exists(next => next.text == words)));

        static void Press(Key key, float pause)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Host.Run(.1f);
            Input.Push(new(InputKind.KeyUp, Key: key));
            Host.Run(pause);
        }
    }

    [Fact]
    public void An_end_pays_once_however_often_the_quest_is_told()
    {
        Start();
        var quest = HomeHiddenRewardQuestService.GetQuestConfigArr()[0];
        HomeHiddenRewardQuestService.ShowResult(quest.questId, 2);
        Host.Run(1);
        UILoader.RemoveAllModals();
        var before = Purse;
        HomeHiddenRewardQuestService.ShowResult(quest.questId, 2);
        Host.Run(1);
        Assert.Equal((true, before), (UILoader.IsCurrentModal(ModalKey.Confirm), Purse));
    }

    [Fact]
    public void Each_meeting_ends_by_every_choice_and_whoever_has_told_his_story_is_gone()
    {
        Start();
        foreach (var meeting in Assets.Load<HomeEventCollection>()!.dataGroups)
            foreach (var way in Ways(meeting.dialogConfig).ToList())
            {
                Player.Change<PlayerHomeEvent>().currentHomeEventLocation = [new() { homeEventId = meeting.homeEventId, spawnPointId = 3 }, new() { homeEventId = 1, spawnPointId = 4 }];
                HomeEventService.GotoEvent(3);
                Answer(way);
                Assert.Equal(4, Assert.Single(HomeEventService.GetHomeEventLocationPlayerDataList()).spawnPointId);
            }
        // one lamp for all who were heard at that place
        Assert.Equal([3], HomeEventService.Lamps);
    }

    [Fact]
    public void Nobody_tells_his_story_again_before_all_others_have_told_theirs()
    {
        Start();
        var all = Assets.Load<HomeEventCollection>()!.dataGroups.Length;
        var heard = new List<int>();
        while (heard.Count < 2 * all)
        {
            var data = Player.Change<PlayerHomeEvent>();
            data.nextRandomTimeStamp = 0;
            data.currentHomeEventLocation.Clear();
            HomeEventService.TryAddRandomHomeEvent();
            var one = HomeEventService.GetHomeEventLocationPlayerDataList()[0];
            var story = HomeEventService.GetHomeEventConfig(one.homeEventId)!;
            HomeEventService.ShowScreenDialogResult(one.spawnPointId, story, Enumerable.Range(1, 20).First(result => story.dialogConfig.GetResultConfig(result) != null));
            UILoader.RemoveAllModals();
            heard.Add(one.homeEventId);
        }
        // the second time in the same order: nobody is met again within days
        Assert.Equal(all, heard.Distinct().Count());
        Assert.Equal(heard.Take(all), heard.Skip(all));
        Assert.DoesNotContain(heard.Zip(heard.Skip(1)), static next => next.First == next.Second);
        // as long as there is a choice, nobody makes of him what he was a moment ago
        var looks = heard.ConvertAll(static id => HomeEventService.GetHomeEventConfig(id)!.dialogConfig.resultConfigArr.SelectMany(static result => result.resultParamConfigArr).FirstOrDefault(static param => param.IsDisguise)?.resultParamType);
        Assert.DoesNotContain(looks.Take(all / 2).Zip(looks.Skip(1)), static next => next.First != null && next.First == next.Second);
    }

    [Fact]
    public void A_chicken_becomes_a_ghost_and_then_himself()
    {
        Start();
        HomeDisguise.Await(HomeHiddenRewardResultParamType.become_ghost, 20);
        HomeDisguise.Await(HomeHiddenRewardResultParamType.become_chicken, 30);
        // nobody sees it behind a window
        UILoader.ShowModal(ModalKey.Setting).Forget();
        Host.Run(40);
        HomeDisguise.Check();
        Assert.Equal("", HomeDisguise.Look);
        UILoader.RemoveAllModals();
        Host.Run(1);
        var looks = new List<string>();
        for (var second = 0; second < 60; second += 10)
        {
            HomeDisguise.Check();
            looks.Add(HomeDisguise.Look);
            Host.Run(10);
        }
        Assert.Equal(["home-chicken", "home-chicken", "home-chicken", "home-ghost", "home-ghost", ""], looks);
    }

    [Fact]
    public void Fights_and_parcels_pay_once()
    {
        Start();
        var fight = Assets.Load<HomeQuestBattleCollection>()!.dataGroups[0];
        static float Gems(HomeQuestConfig quest) => quest.GetRewards().First(static reward => reward.resId == (int)MoneyType.Gem).resNumber;
        var before = MoneyService.GetMoney(MoneyType.Gem).number;
        HomeQuestService.FinishQuest(fight);
        HomeQuestService.FinishQuest(fight);
        Assert.Equal(before + Gems(fight), MoneyService.GetMoney(MoneyType.Gem).number);

        Assert.DoesNotContain(Assets.Load<HomeMapData>()!.transportQuests, static parcel => parcel.receiver == "" || Texts.Find("chatting", $"parcel_{parcel.questId}") == null);
        HomeQuestTransportService.ClaimStartQuest(201);
        Assert.False(HomeQuestService.IsQuestFinished(201));
        HomeQuestTransportService.StartQuest(201);
        HomeQuestTransportService.ClaimStartQuest(202);
        HomeQuestTransportService.ClaimStartQuest(201);
        HomeQuestTransportService.ClaimStartQuest(201);
        Assert.Equal((true, false, before + Gems(fight) + Gems(HomeQuestTransportService.GetQuestTransportConfig(201)!)), (HomeQuestService.IsQuestFinished(201), HomeQuestService.IsQuestFinished(202), MoneyService.GetMoney(MoneyType.Gem).number));
    }

    // ---- finds, and time

    static DateTime now;

    /// <summary>The clock of the machine says something else, and the game is opened again.</summary>
    void Restart(DateTime at)
    {
        Host.End();
        Host.Start();
        Preferences.Open(folder);
        now = at;
        TimeService.Source = static () => Task.FromResult<DateTime?>(now);
        DataPlayer.InitNew();
        TimeService.Ask();
    }

    [Fact]
    public void Finds_keep_their_time_over_midnight_restarts_and_a_clock_that_jumps()
    {
        var evening = new DateTime(2026, 3, 28, 23, 50, 0);
        Host.Start();
        Restart(evening);
        WorldMapService.playerWorldMap.AddStageInfo(101001, StageStatus.Passed);
        WorldMapService.playerWorldMap.AddStageInfo(101002, StageStatus.Passed);
        HomeGatheringSpotService.CheckSpawn();
        // the first find of the land lies at its place, and whatever has come by chance
        var spot = HomeGatheringSpotService.GetProgressPlayerData(0)!;
        Assert.Equal((1, true), (spot.gatheringSpotId, HomeGatheringSpotService.StartProgress(0)));
        Assert.False(HomeGatheringSpotService.StartProgress(0));

        Restart(evening.AddMinutes(3));
        Assert.Equal(120, HomeGatheringSpotService.GetProgressPlayerData(0)!.TimeLeft);

        // a week back: it takes no longer than at first, and new ones come within the hour
        Restart(evening.AddDays(-7));
        HomeGatheringSpotService.CheckSpawn();
        Assert.Equal(300, HomeGatheringSpotService.GetProgressPlayerData(0)!.TimeLeft);
        Assert.InRange(HomeGatheringSpotService.GetNextRandomDuration().Left, 1, 3600);

        // and years ahead: ready, and no more of them than there is room for
        Restart(evening.AddYears(40));
        HomeGatheringSpotService.CheckSpawn();
        Assert.True(HomeGatheringSpotService.GetProgressPlayerData(0)!.IsReady);
        Assert.InRange(HomeGatheringSpotService.GetProgressPlayerDataList().Count, 1, HomeGatheringSpotService.GetMaxNumberGatheringSpot());
        Assert.InRange(HomeGatheringSpotService.GetNextRandomDuration().Left, 1, 3600);

        var before = MoneyService.GetMoney(MoneyType.Gold).number;
        HomeGatheringSpotService.ClaimProgressReward(0);
        HomeGatheringSpotService.ClaimProgressReward(0);
        HomeGatheringSpotService.ClaimProgressAuto();
        Assert.Equal(before + 100, MoneyService.GetMoney(MoneyType.Gold).number);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(3.5, 4)]
    public void As_many_come_as_had_time_to(double intervals, int times)
    {
        Start();
        var rows = new HomeGatheringSpotUnlockConfig[] { new() { stageId = 101001, intervalRandomSpot = 3600, maxNumberSpot = 30, minNumberRandomSpot = 2, maxNumberRandomSpot = 2, spawnPointConfigArr = [.. Enumerable.Range(0, 30).Select(i => new HomeSpawnPointConfig { unlockedSpawnPointId = i })] } };
        var began = intervals == 0 ? 0 : TimeService.GetCurrentTime() - (long)(intervals * 3600);
        var next = began;
        var came = HomeArrivals.Come(rows, ref next, [0, 1], Enumerable.Range(100, 30));
        Assert.Equal(2 * times, came.Count);
        Assert.Equal(came.Count, came.DistinctBy(one => one.Kind).Count());
        Assert.DoesNotContain(came, one => one.Place < 2);
        // the newest land comes first
        Assert.All(came, static one => Assert.InRange(one.Place, 14, 29));
        Assert.Equal(intervals == 0 ? TimeService.GetCurrentTime() + 3600 : began + times * 3600, next);
        Assert.Empty(HomeArrivals.Come(rows, ref next, [], [100]));
    }

    [Fact]
    public void What_is_left_alone_is_more_another_time_and_no_team_goes_there_by_itself()
    {
        Start();
        var now = new DateTime(2026, 3, 28, 12, 0, 0);
        void Look(double hours)
        {
            TimeService.Source = () => Task.FromResult<DateTime?>(now.AddHours(hours));
            TimeService.Ask();
            HomeGatheringSpotService.CheckSpawn();
        }
        Look(0);
        var spot = HomeGatheringSpotService.GetProgressPlayerDataList()[0];
        Assert.True(HomeGatheringSpotService.Leave(spot.spawnPointId));
        Assert.False(HomeGatheringSpotService.Leave(spot.spawnPointId));
        Look(3.9);
        HomeGatheringSpotService.SendTeams();
        Assert.Equal((true, 0), (spot.IsIdle, spot.gatheringSpotLevel));
        Look(4.1);
        Assert.Equal((true, 1), (spot.IsWaiting, spot.gatheringSpotLevel));
    }

    [Fact]
    public void Gems_shorten_the_wait_and_what_is_ready_costs_nothing()
    {
        Start();
        HomeGatheringSpotService.CheckSpawn();
        var place = HomeGatheringSpotService.GetProgressPlayerDataList()[0].spawnPointId;
        HomeGatheringSpotService.Upgrade(place);
        Assert.Equal(999, MoneyService.GetMoney(MoneyType.Gem).number);
        HomeGatheringSpotService.StartProgress(place);
        HomeGatheringSpotService.Upgrade(place);
        // five minutes less a second
        Host.Run(1);
        Assert.Equal(3, HomeGatheringSpotService.GetSkipPrice(place)!.number);
        HomeGatheringSpotService.SkipGem(place);
        HomeGatheringSpotService.SkipGem(place);
        Assert.Equal((996, true), (MoneyService.GetMoney(MoneyType.Gem).number, HomeGatheringSpotService.GetProgressPlayerData(place)!.IsReady));
    }
}
