namespace Lanternhold.Tests;

public sealed class ResearchTests
{
    static BuildingResearchConfig Node(int id) => BuildingResearchTreeService.Unlock.GetNodeConfig(id) ?? BuildingResearchTreeService.Upgrade.GetNodeConfig(id)!;
    static NodeViewStatus Status(int id) => BuildingResearchTreeService.TreeOf(Node(id)).GetNodeViewStatus(Node(id));

    static void Begin(int gold = 1000)
    {
        Host.Start();
        TimeService.Ask().Forget();
        MoneyService.SetOne(MoneyType.Gold, gold);
    }

    static void Pass(double seconds)
    {
        Time.Suspended(seconds);
        BuildingResearchTreeService.RefreshData();
    }

    /// <summary>As if it had been researched.</summary>
    static void Know(params int[] ids)
    {
        foreach (var id in ids)
        {
            MoneyService.SetOne(MoneyType.Gold, 100000);
            MoneyService.SetOne(MoneyType.ResearchPoint, 100000);
            Assert.True(BuildingResearchTreeService.StartResearch(Node(id)), $"{id} is {Status(id)}");
            Pass(30000);
        }
    }

    [Fact]
    public void Two_teams_work_for_a_price_and_a_while()
    {
        Begin(gold: 300);
        Assert.Equal((NodeViewStatus.AbleUnlock, NodeViewStatus.Lock), (Status(1003), Status(1006)));
        Assert.True(BuildingResearchTreeService.StartResearch(Node(1003)));
        Assert.Equal(160, MoneyService.GetMoney(MoneyType.Gold).number);
        // the next step may begin while the first is under way
        Assert.Equal((NodeViewStatus.Unlocking, NodeViewStatus.AbleUnlock), (Status(1003), Status(1006)));
        Assert.False(BuildingResearchTreeService.StartResearch(Node(1003)));
        Assert.True(BuildingResearchTreeService.StartResearch(Node(2003)));
        Assert.False(BuildingResearchTreeService.StartResearch(Node(3003)));
        Assert.Equal(20, MoneyService.GetMoney(MoneyType.Gold).number);
        Pass(5);
        Assert.Equal(NodeViewStatus.Unlocking, Status(1003));
        Pass(1.2);
        Assert.Equal((NodeViewStatus.Unlocked, NodeViewStatus.Unlocked), (Status(1003), Status(2003)));
        // 20 gold are left of the 140 that it needs
        Assert.False(BuildingResearchTreeService.StartResearch(Node(3003)));
        Assert.Equal((20, 0), (MoneyService.GetMoney(MoneyType.Gold).number, BuildingResearchTreeService.GetAvailableTeamId()));
    }

    [Theory]
    [InlineData(100, 0)]
    [InlineData(279, 1)]
    [InlineData(280, 2)]
    [InlineData(1000, 2)]
    public void Idle_teams_are_sent_as_far_as_the_gold_goes(int gold, int teams)
    {
        Begin(gold);
        var work = BuildingResearchTreeService.GetIdleWork();
        Assert.Equal(teams, work.Count);
        Assert.All(work, static node => Assert.True(BuildingResearchTreeService.StartResearch(node)));
        Assert.Equal(gold - 140 * teams, MoneyService.GetMoney(MoneyType.Gold).number);
    }

    [Fact]
    public void Research_ends_in_its_time_after_a_clock_was_put_back()
    {
        Begin();
        Assert.True(BuildingResearchTreeService.StartResearch(Node(1003)));
        var before = TimeService.CurrentGmtTime.AddYears(-1);
        TimeService.Source = () => Task.FromResult<DateTime?>(before);
        TimeService.Ask().Forget();
        Pass(0);
        Assert.Equal(NodeViewStatus.Unlocking, Status(1003));
        Pass(16);
        Assert.Equal(NodeViewStatus.Unlocked, Status(1003));
    }

    [Fact]
    public void Gems_end_the_waiting()
    {
        Begin();
        Know(1003, 1006, 1008);
        Assert.True(BuildingResearchTreeService.StartResearch(Node(1009)));
        // 9 x 9 x 4 seconds are three blocks of two minutes
        Assert.Equal(3, BuildingResearchTreeService.GetSkipPrice(Node(1009)));
        MoneyService.SetOne(MoneyType.Gem, 2);
        Assert.False(BuildingResearchTreeService.SkipResearch(Node(1009)));
        MoneyService.SetOne(MoneyType.Gem, 5);
        Assert.True(BuildingResearchTreeService.SkipResearch(Node(1009)));
        Assert.Equal((2, NodeViewStatus.Unlocked), (MoneyService.GetMoney(MoneyType.Gem).number, Status(1009)));
    }

    [Fact]
    public void Pressing_again_where_research_began_pays_no_gems_for_its_end()
    {
        Begin();
        // the next step takes long enough to be paid for
        Know([.. BuildingResearchTreeService.Upgrade.Nodes.Where(static node => node.line == Node(1003).line).TakeWhile(static node => BuildingResearchTreeService.GetTimeRequire(node) <= 15 * TimeUtils.Minute).Select(static node => node.id)]);
        MoneyService.SetOne(MoneyType.Gem, 50);
        UILoader.ShowModal(ModalKey.BuildingResearch).Forget();
        Host.Run(1);
        var window = Scenes.Find<ScreenBuildingResearch>()!;
        window.tabs.UpdateView((int)Node(1003).place);
        window.tree.Object.GetAll<TreeNodeViewItem>().First(static view => view.Node!.line == Node(1003).line).Click();
        var place = window.start.OnWindow.Centre;
        foreach (var pause in (float[])[.25f, 2])
        {
            Input.Push(new(InputKind.PointerDown, place));
            Input.Push(new(InputKind.PointerUp, place));
            Host.Run(pause);
        }
        Assert.Equal((50, true), (MoneyService.GetMoney(MoneyType.Gem).number, window.skip.IsActive));
        window.skip.Press();
        Host.Run(.25f);
        Assert.True(MoneyService.GetMoney(MoneyType.Gem).number < 50 && !window.skip.IsActive);
    }

    /// <summary>Shakes hands on a pack, as the player does.</summary>
    static void Have(ResearchPack pack)
    {
        BuildingResearchPackService.Packs.Purchase(BuildingResearchPackService.Packs.Packs.First(row => row.id == (int)pack));
        Host.Run(1);
        // he is asked the first time
        if (UILoader.TopModal is ScreenConfirm question) question.buttonYes.Click();
        Host.Run(1);
        UILoader.RemoveAllModals();
    }

    [Fact]
    public void Packs_bring_a_third_team_and_shorter_times_for_thirty_days()
    {
        Begin(gold: 100000);
        FeatureService.SetUnlockFeature(FeatureType.Shop, 0, true);
        Know(1003, 1006);
        Assert.True(BuildingResearchTreeService.StartResearch(Node(1008)));
        Assert.True(BuildingResearchTreeService.StartResearch(Node(2003)));
        Assert.False(BuildingResearchTreeService.StartResearch(Node(3003)));
        Host.Run(1);
        Assert.Equal(ResearchPack.Team, (UILoader.TopModal as ScreenResearchPack)?.pack);
        UILoader.RemoveAllModals();
        Have(ResearchPack.Team);
        Assert.True(BuildingResearchTreeService.StartResearch(Node(3003)));

        // what is under way is finished earlier, too
        var (whole, left) = (Node(1008).Stats!.interval, BuildingResearchTreeService.GetTimeLeft(Node(1008)));
        Have(ResearchPack.EliteResearcher);
        Assert.InRange(left - BuildingResearchTreeService.GetTimeLeft(Node(1008)), whole / 4, whole / 4 + 3);
        var end = BuildingResearchPackService.GetEndTime(ResearchPack.EliteResearcher);
        Pass(TimeUtils.Day);
        Have(ResearchPack.EliteResearcher);
        Assert.Equal(end + 30 * TimeUtils.Day, BuildingResearchPackService.GetEndTime(ResearchPack.EliteResearcher));

        Pass(31 * TimeUtils.Day);
        Assert.Equal((2, whole * .75f), (BuildingResearchTreeService.TeamCount, BuildingResearchTreeService.GetTimeRequire(Node(1008))));
        Pass(30 * TimeUtils.Day);
        Assert.Equal(whole, BuildingResearchTreeService.GetTimeRequire(Node(1008)));
    }

    [Fact]
    public void Teams_go_on_by_themselves_also_while_nobody_is_there()
    {
        Begin(gold: 2270);
        Have(ResearchPack.AutoResearch);
        // it spends no gold before he says so
        Assert.Equal((0, 2270), (BuildingResearchTreeService.GetAvailableTeamId(), MoneyService.GetMoney(MoneyType.Gold).number));
        BuildingResearchTreeService.SetAuto(true, BuildingResearchTreeService.Upgrade);
        Assert.Equal(-1, BuildingResearchTreeService.GetAvailableTeamId());
        int Steps(int line) => BuildingResearchTreeService.Upgrade.Finished.Count(node => node.line?.id == line);
        Pass(3 * TimeUtils.Hour);
        // the money was spent on all lines alike, one team after the other without a break
        Assert.All([1000, 2000, 5000, 9000], line => Assert.InRange(Steps(line), 1, 2));
        Assert.InRange(MoneyService.GetMoney(MoneyType.Gold).number, 0, 60);
        // whoever comes back is told what it has cost him, once
        Assert.InRange(BuildingResearchTreeService.TakeOvernight().Gold, 1000, 2270);
        Assert.Equal(default, BuildingResearchTreeService.TakeOvernight());
        var known = BuildingResearchTreeService.CountFinished();
        BuildingResearchTreeService.SetAuto(false, BuildingResearchTreeService.Trees);
        MoneyService.SetOne(MoneyType.Gold, 1000);
        Pass(TimeUtils.Hour);
        Assert.Equal(known, BuildingResearchTreeService.CountFinished());
        // each tree has a switch of its own
        BuildingResearchTreeService.SetAuto(true, BuildingResearchTreeService.Unlock);
        Assert.Equal((true, false), (BuildingResearchTreeService.IsAuto(BuildingResearchTreeService.Unlock), BuildingResearchTreeService.IsAuto(BuildingResearchTreeService.Upgrade)));
        BuildingResearchTreeService.SetAuto(true, BuildingResearchTreeService.Upgrade);
        Pass(2 * TimeUtils.Minute);
        Assert.True(BuildingResearchTreeService.CountFinished() > known);
        // it ends with its pack
        Pass(40 * TimeUtils.Day);
        MoneyService.SetOne(MoneyType.Gold, 1000);
        BuildingResearchTreeService.RefreshData();
        Assert.Equal((false, 0), (BuildingResearchTreeService.Trees.Any(BuildingResearchTreeService.IsAuto), BuildingResearchTreeService.GetAvailableTeamId()));
    }

    [Fact]
    public void The_window_of_research_shows_that_a_pack_has_ended()
    {
        Begin();
        FeatureService.SetUnlockFeature(FeatureType.Shop, 0, true);
        Have(ResearchPack.Team);
        Pass(30 * TimeUtils.Day - 30);
        UILoader.ShowModal(ModalKey.BuildingResearch).Forget();
        Host.Run(1);
        bool IsClosed() => ((ScreenBuildingResearch)UILoader.TopModal!).researcherTeamList.Object.GetAll<ResearcherTeamViewItem>().Last().isLock.Object.ActiveSelf;
        Assert.False(IsClosed());
        Pass(60);
        Host.Run(3);
        Assert.True(IsClosed());
    }

    [Fact]
    public void What_is_looked_at_in_the_window_of_research_stays_when_something_ends()
    {
        Begin();
        Assert.True(BuildingResearchTreeService.StartResearch(Node(1003)));
        UILoader.ShowModal(ModalKey.BuildingResearch).Forget();
        Host.Run(1);
        var window = Scenes.Find<ScreenBuildingResearch>()!;
        var shown = window.name.text;
        Pass(7);
        Host.Run(1);
        Assert.Equal((NodeViewStatus.Unlocked, shown), (Status(1003), window.name.text));
    }

    /// <summary>Who presses just then where another step lay a moment ago meant that one.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void When_research_ends_only_steps_that_have_moved_are_deaf_for_a_moment(bool hasMoved)
    {
        Begin();
        UILoader.ShowModal(ModalKey.BuildingResearch).Forget();
        Host.Run(1);
        var window = Scenes.Find<ScreenBuildingResearch>()!;
        var step = window.tree.Nodes.First(static one => one.line != null && BuildingResearchTreeService.IsReady(one));
        Assert.True(BuildingResearchTreeService.StartResearch(step));
        Pass(BuildingResearchTreeService.GetTimeRequire(step));
        while (window.tree.Nodes.Contains(step)) Host.Step();
        var pressed = window.tree.Object.GetAll<TreeNodeViewItem>().Last(one => !one.IsChosen && (one.Node!.line == step.line) == hasMoved);
        pressed.Clicked!();
        Assert.Equal(!hasMoved, window.name.text == pressed.Node!.GetNameLocalize());
    }

    /// <summary>Enter begins there with what he has just read at home.</summary>
    [Fact]
    public void Research_opens_with_what_home_suggests()
    {
        Begin(gold: 1000);
        Know(BuildingResearchTreeService.Upgrade.Nodes.First(BuildingResearchTreeService.IsReady).id);
        var suggested = Features.Behind(ModalKey.BuildingResearch)!.Help!()!.Name;
        UILoader.ShowModal(ModalKey.BuildingResearch).Forget();
        Host.Run(1);
        Assert.Equal(suggested, Scenes.Find<ScreenBuildingResearch>()!.name.text);
    }

    [Fact]
    public void Who_goes_along_the_tree_by_keys_reads_of_each_step()
    {
        Begin();
        UILoader.ShowModal(ModalKey.BuildingResearch).Forget();
        Host.Run(1);
        var window = Scenes.Find<ScreenBuildingResearch>()!;
        var other = window.tree.Object.GetAll<TreeNodeViewItem>().Last(static view => !view.IsChosen);
        Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
        Ui.BeginAt(other);
        Host.Run(.1f);
        Assert.Equal(other.Node!.GetNameLocalize(), window.name.text);
    }

    [Fact]
    public void A_press_begins_with_what_comes_next_in_a_tree()
    {
        Begin(gold: 140);
        static int Busy() => BuildingResearchTreeService.Upgrade.Nodes.Count(node => BuildingResearchTreeService.GetTeamOf(node) != null);
        foreach (var _ in (int[])[1, 2]) BuildingResearchTreeService.QuickResearch(BuildingResearchTreeService.Upgrade);
        // the second one can't be paid
        Assert.Equal((1, 0), (Busy(), MoneyService.GetMoney(MoneyType.Gold).number));
    }

    /// <summary>Known and under way, in the numbers of a line whose steps were all small, and what that is today.</summary>
    [Theory]
    [InlineData(0, 1, .3f)]
    [InlineData(3, 0, .3f)]
    [InlineData(4, 5, .6f)]
    [InlineData(12, 13, 1.2f)]
    public void Nobody_loses_a_step_because_steps_have_grown(int known, int running, float gain)
    {
        Host.Start();
        TimeService.Ask().Forget();
        var old = Player.Change<PlayerBuildingResearch>();
        for (var step = 1; step <= known; step++) old.researchTreeUpgradeDict[1000 + step] = new() { startTimeResearch = 0, upgradeCount = 1 };
        if (running > 0)
        {
            old.researchTreeUpgradeDict[1000 + running] = new() { startTimeResearch = TimeService.GetCurrentTime() };
            old.researcherTeamDict[0] = new() { upgradeNodeId = 1000 + running, timeEnd = TimeService.GetCurrentTime() + 100 };
        }
        old.OnLoad();
        Assert.Equal(gain, BuildingResearchStatViewService.GetModifiers().Sum(bonus => bonus.Value), .001f);
        // only what was a step of its own already goes on
        Assert.Equal(running == 13 ? 1 : 0, BuildingResearchTreeService.GetAvailableTeamId());
    }

    [Fact]
    public void The_older_lab_finds_out_at_once_what_is_paid_and_in_its_order()
    {
        Begin(gold: 100);
        try
        {
            Assets.Load<BuildingResearchCollection>("Collection/building/building_research_config")!.dataGroups =
            [
                new() { id = 1, row = 1, column = 1, nodeContainerConfigs = [new() { costRequires = [new(ResourceType.MoneyType, (int)MoneyType.Gold, 40)] }, new() { level = 1, costRequires = [new(ResourceType.MoneyType, (int)MoneyType.Gold, 50)] }] },
                new() { id = 2, row = 2, column = 1, nodeDependency = [new() { nodeDependency = 1, nodeUpgradeCount = 2 }], nodeContainerConfigs = [new()] },
            ];
            var done = string.Concat(new[] { 2, 1, 2, 1, 1, 2 }.Select(row => BuildingResearchService.StartResearch(row, 1) ? 'x' : '-'));
            Assert.Equal(("-x-x-x", 10), (done, MoneyService.GetMoney(MoneyType.Gold).number));
        }
        finally { Assets.Forget(); }
    }

    [Fact]
    public void Notices_tell_the_values_before_and_after()
    {
        Begin(gold: 1000);
        foreach (var id in (int[])[1003, 2003])
        {
            Assert.True(BuildingResearchTreeService.StartResearch(Node(id)));
            Pass(16);
        }
        ResearchNotices.ShowNext();
        Host.Run(.2f);
        var view = Scenes.FindAll<NotiResearchResultViewItem>().Single();
        float Tower(RPGStatType stat) => BuildingStatViewService.GetBuildingStat(34001, 1, 0).GetValue(stat);
        Assert.Equal((U.FormatStrength(Tower(RPGStatType.RangeDamage)), $"+{U.FormatStrength(Tower(RPGStatType.RangeDamage) * .3f)}"), (view.textAtkModified.textStatValue.text, view.textAtkModified.textModifyValue.text));
        Host.Run(2);
        Assert.Equal((U.FormatStrength(Tower(RPGStatType.Health) * 1.3f), ""), (view.textHpModified.textStatValue.text, view.textHpModified.textModifyValue.text));
        Host.Run(3);
        Assert.False(view.Object.ActiveInHierarchy);
    }

    [Fact]
    public void A_list_adds_up_what_each_has_gained()
    {
        Begin();
        Know(9003, 1003);
        UILoader.ShowModal(ModalKey.BuildingResearchInfo).Forget();
        Host.Run(1);
        Know(1006);
        Host.Run(.1f);
        Assert.Equal([("Attack of all towers", "+60%"), ("Health of all fences and gates", "+30%")],
            UILoader.TopModal!.Object.GetAll<BuildingResearchStatInfoView>().Select(line => (line.nameTxt.text, line.statTxt.text)));
    }

    [Fact]
    public void Nothing_can_be_found_out_that_the_keep_is_too_low_for()
    {
        Host.Start();
        static bool IsOfKeep(BuildingResearchConfig node) => node.unitCondition is [{ unitId: 31001 }];
        var levels = BuildingResearchTreeService.Unlock.Nodes.Where(static node => node.Stats is { nodeStatConfig.Length: 1 }).ToLookup(IsOfKeep);
        Assert.All(levels[false], node => Assert.Contains(levels[true], keep => keep.Stats!.nodeStatConfig[0].value == node.Stats!.nodeStatConfig[0].value && Array.Exists(node.nodeDependency, needed => needed.nodeDependency == keep.id)));
    }

    [Fact]
    public void What_is_found_out_fights_along_by_night()
    {
        using var battle = Battle.Start(101002, player: () =>
        {
            TimeService.Ask().Forget();
            foreach (var stage in (int[])[101004, 102002, 103001]) WorldMapService.playerWorldMap.AddStageInfo(stage, StageStatus.Open);
            Know(1003, 2003, 9003, 101, 203, 103);
        });
        var tower = battle.Build(34001, 1);
        var (day, attack) = (tower.MaxHealth, tower.GetStat(RPGStatType.RangeDamage));
        battle.GoNight();
        Assert.Equal(day * 1.3f, tower.MaxHealth, .1f);
        Assert.Equal(tower.MaxHealth, tower.CurrentHealth, .1f);
        Assert.Equal(attack * 1.3f, tower.GetStat(RPGStatType.RangeDamage), .01f);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(4);
        Assert.Equal((1, day), (tower.Level, tower.MaxHealth));

        // what is found out by day helps from that night on
        MoneyService.SetOne(MoneyType.Gold, 1000);
        Assert.True(BuildingResearchTreeService.StartResearch(Node(1006)));
        Time.Suspended(100);
        battle.GoNight();
        Assert.Equal(attack * 1.6f, tower.GetStat(RPGStatType.RangeDamage), .01f);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(4);

        Assert.Equal((4, 3), (BuildingService.GetLevelMaxBuilding(0, 34001), BuildingService.GetLevelMaxBuilding(0, 32001)));
        battle.Build(31001, 3);
        battle.Build(34001, 2);
        Assert.Equal([false, false, false, true], BuildingService.Choices(tower).Select(form => BuildingService.IsLocked(tower, form)));
        PickStraitManager.ShowStrait(tower).Forget();
        battle.Run(1);
        Scenes.FindAll<PickStraitNewView>()[3].Touch.Hint!(true);
        Assert.Contains(Scenes.FindAll<TooltipView>(), static told => told.text.text == Texts.Get("gameplay", "build_fail_lock_trait"));
    }
}
