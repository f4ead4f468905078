namespace Lanternhold.Tests;

/// <summary>The way of a player through the windows, by their buttons alone.</summary>
public sealed class RoadTests : OwnFolder
{
    /// <summary>Starts the game as it was left; it opens at home.</summary>
    void Start()
    {
        Host.Start();
        Preferences.Open(folder);
        AppScenes.Register();
        BattleSceneInit.Register();
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(2);
    }

    static T Top<T>() where T : Window => Assert.IsType<T>(UILoader.TopModal);

    static void Press(Button button, float wait = 1)
    {
        Assert.True(button.Object.ActiveInHierarchy && button.CanReact, $"{button} cannot be pressed");
        button.Press();
        Host.Run(wait);
    }

    static float Oil => MoneyService.GetMoney(MoneyType.Stamina).number;

    static void Win()
    {
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        Host.Run(2);
    }

    [Fact]
    public void From_home_through_the_first_stage_into_the_second()
    {
        Start();
        Press(((ScreenMainMenu)UILoader.TopScreen!).battle);
        var (start, oil) = (Top<ScreenPreBattle>().start, Oil);
        start.Click();
        start.Click();
        Host.Run(4);
        // the first stage is free until it is won
        Assert.Equal((101001, 0), (ModeService.CurrentStage, oil - Oil));
        Assert.NotNull(BattleManager.mainBuilding);

        var gold = MoneyService.GetMoney(MoneyType.Gold).number;
        Win();
        var victory = Top<ScreenVictory>();
        Assert.Equal(400, MoneyService.GetMoney(MoneyType.Gold).number - gold);
        Assert.Equal("400", victory.rewards.Object.GetAll<IconView>().First().value.text);
        Assert.Equal(StageStatus.Open, WorldMapService.GetStageStatus(101002));

        // pressed at once, it was meant for the fight
        Press(victory.onBtn, 3);
        Assert.Same(victory, Top<ScreenVictory>());
        Press(victory.onBtn, 4);
        Assert.Equal((101002, 0, 0), (ModeService.CurrentStage, oil - Oil, ModeService.CurrentWave));

        // somebody new waits in the next one: he is looked at first
        Win();
        Host.Run(3);
        Press(Top<ScreenVictory>().onBtn, 1);
        Assert.Equal((101003, 0), (WorldMapService.stagePlaying, oil - Oil));
        Top<ScreenPreBattle>().OnPressPop().Forget();
        Host.Run(1);

        // after a win the same stage can be played again, though another one is the next
        Top<ScreenVictory>();
        ModeService.Replay(ModeService.GetRequireCost());
        Host.Run(4);
        Assert.Equal((101002, 101002, 2), (ModeService.CurrentStage, WorldMapService.stagePlaying, oil - Oil));
        // a slip costs nothing
        BackKeyManager.Pause().Forget();
        Host.Run(1);
        Press(Top<ScreenPauseIngame>().buttonYes, 4);
        Assert.Equal((SceneConstant.HomeScene, oil), (Scenes.Active, Oil));
    }

    [Fact]
    public void Without_Oil_there_is_no_battle()
    {
        Start();
        WorldMapService.SetStagePlayingAfterWinning(101001);
        MoneyService.SetOne(MoneyType.Stamina, 0);
        Assert.Equal(60 + MoneyService.TimeToStamina(), WorldMapService.TimeToPay(101001));
        MoneyService.SetOne(MoneyType.Stamina, 1);
        // what is lit already costs some
        StageMark.Pick(101001);
        Host.Run(1);
        Press(Top<ScreenPreBattle>().start, 3);
        Assert.Equal((SceneConstant.HomeScene, 1), (Scenes.Active, Oil));
        Top<ScreenPreBattle>();
    }

    [Fact]
    public void New_features_are_told_one_by_one_as_the_player_looks_at_them()
    {
        Start();
        FeatureType[] opened = [FeatureType.Quest, FeatureType.Shop, FeatureType.LuckyWheel];
        foreach (var feature in (FeatureType[])[.. opened, .. opened]) FeatureService.TryAddQueueUnlockFeature(feature);
        EventManager.Emit(EventName.Shop.CheckAutoShowOffer);
        Host.Run(2);
        foreach (var feature in opened)
        {
            Assert.True(FeatureService.IsShowedFeature(feature));
            Assert.Contains(Scenes.FindAll<ShortNotificationView>(), notice => notice.notiText.text.EndsWith(FeatureService.GetName(feature), StringComparison.Ordinal));
            FeatureService.TryAddQueueUnlockFeature(feature);
            Host.Run(3);
            // the next one waits until he has been there
            Assert.True(UILoader.IsNoModalShowed());
            UILoader.ShowModal(FeatureService.GetWindow(feature)).Forget();
            Host.Run(1);
            UILoader.TopModal!.OnPressPop().Forget();
            Host.Run(2);
        }
        Assert.True(UILoader.IsNoModalShowed());

        // what changes how one plays has a window, one a visit
        FeatureService.BeginVisit();
        foreach (var feature in (FeatureType[])[FeatureType.BuildingResearch, FeatureType.ItemEquipment, FeatureType.CardEquipment]) FeatureService.TryAddQueueUnlockFeature(feature);
        EventManager.Emit(EventName.Shop.CheckAutoShowOffer);
        Host.Run(4);
        Press(Top<ScreenNotiUnlockFeature>().thanks!, 3);
        Assert.Equal((true, false), (FeatureService.IsShowedFeature(FeatureType.BuildingResearch), FeatureService.IsShowedFeature(FeatureType.CardEquipment)));

        // the key that visits people thanks, too
        FeatureService.BeginVisit();
        EventManager.Emit(EventName.Shop.CheckAutoShowOffer);
        Host.Run(4);
        Top<ScreenNotiUnlockFeature>();
        Input.Push(new(InputKind.KeyDown, Key: Key.Space));
        Input.Push(new(InputKind.KeyUp, Key: Key.Space));
        Host.Run(3);
        Assert.True(UILoader.IsNoModalShowed() && FeatureService.IsShowedFeature(FeatureType.ItemEquipment));

        // home goes on beside it
        FeatureService.BeginVisit();
        EventManager.Emit(EventName.Shop.CheckAutoShowOffer);
        Host.Run(4);
        Top<ScreenNotiUnlockFeature>();
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, ((ScreenMainMenu)UILoader.TopScreen!).battle.OnWindow.Centre));
        Host.Run(2);
        Top<ScreenPreBattle>();
        Assert.True(FeatureService.IsShowedFeature(FeatureType.CardEquipment));
    }

    [Fact]
    public void From_the_island_closer_to_a_map_and_to_its_open_stages_only()
    {
        Start();
        WorldMapService.SetStagePlayingAfterWinning(101001);
        UILoader.ShowModal(ModalKey.Island).Forget();
        Host.Run(1);
        var island = Top<ScreenIsland>();
        Assert.Equal(30, island.marks.Object.GetAll<StageMark>().Count());
        Press(island.names.Object.GetAll<Button>().Last());
        var map = Top<ScreenWorldMap>();
        Assert.Equal((5, 0), (map.view.snap.minIndex, map.view.snap.cards.Object.Children[5].GetAll<WorldMapInMiniMap>().Count()));
        // the way into a closed map says what opens it
        Press(map.info.enterBtn);
        Assert.Same(map, UILoader.TopModal);
        Press(map.btnBack!);

        Press(island.names.Object.GetAll<Button>().First());
        map = Top<ScreenWorldMap>();
        var flags = map.view.snap.cards.Object.Children[0].GetAll<WorldMapInMiniMap>().ToList();
        Assert.Equal(["1-1", "1-2", "1-3", "1-4", "1-5"], flags.Select(flag => flag.number.text));
        Press(flags[2]);
        Assert.Same(map, UILoader.TopModal);
        Press(flags[0]);
        Top<ScreenPreBattle>();
        Assert.Equal(101001, WorldMapService.stagePlaying);
    }

    [Fact]
    public void Every_door_at_home_leads_somewhere()
    {
        Start();
        var doors = UILoader.TopScreen!.Object.GetAll<FeatureDoor>().ToList();
        Assert.All(doors, door => Assert.True(UILoader.CanOpen(door.screenKey)));
        // a locked one says where it opens
        Press(doors.First(door => door.feature == FeatureType.BuildingResearch), .5f);
        Assert.Contains("1-1", Assert.Single(Scenes.FindAll<ShortNotificationView>()).notiText.text);
    }

    [Fact]
    public void A_battle_that_was_killed_goes_on_at_its_wave()
    {
        Start();
        WorldMapService.Battle(101001, null).Forget();
        Host.Run(6);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        Host.Run(3);
        var silver = EconomyInGameService.coinInGamePlay;
        // a replay that could not be paid changes nothing
        MoneyService.SetOne(MoneyType.Stamina, 4);
        ModeService.Replay(new(MoneyType.Stamina, 5));
        Host.Run(3);
        Assert.Equal(1, ModeService.CurrentWave);
        Preferences.Flush();

        // what a kill leaves behind is what lies in the folder
        var left = Directory.CreateTempSubdirectory("lanternhold").FullName;
        foreach (var file in Directory.GetFiles(folder, "*.json")) File.Copy(file, Path.Combine(left, Path.GetFileName(file)));
        Host.End();
        foreach (var file in Directory.GetFiles(left)) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)), overwrite: true);
        Directory.Delete(left, recursive: true);

        Start();
        Press(Top<ScreenConfirm>().Object.Find("buttonYes")!.Get<Button>()!, 6);
        Assert.Equal((101001, 1, silver), (ModeService.CurrentStage, ModeService.CurrentWave, EconomyInGameService.coinInGamePlay));
    }

    [Fact]
    public void Whoever_loses_the_scene_of_a_last_day_plays_that_day_again()
    {
        Launch.Start("LastDay", ["--stage", "103005"]);
        Host.Run(4);
        var last = ModeService.GetMaxWave() - 1;
        Assert.Equal((last, false), (ModeService.CurrentWave, ResumeCampaignService.IsResumed));
        EventGamePlayManager.Emit(EventName.GamePlay.LoseInNight);
        Host.Run(4);
        WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage);
        Player.Change<PlayerUnlockEnemyNew>().listEnemyUnlock = [];
        Press(Top<ScreenLose>().lastDayBtn, 6);
        Assert.Equal((last, true), (ModeService.CurrentWave, ResumeCampaignService.IsResumed));
        // first one hears who comes, as on any morning
        Top<ScreenBossInfo>().OnPressPop().Forget();
        Host.Run(2);
        Top<ScrollerPickFavor>();
    }

    [Fact]
    public void After_a_defeat_the_last_day_can_be_played_again_and_pays_only_for_further_nights()
    {
        Start();
        WorldMapService.Battle(101001, null).Forget();
        Host.Run(6);
        BuildingService.Keep!.logic.UpgradeSuccess(0);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        Host.Run(3);
        static float Gold() => MoneyService.GetMoney(MoneyType.Gold).number;
        var (silver, gold) = (EconomyInGameService.coinInGamePlay, Gold());

        void Lose()
        {
            EventGamePlayManager.Emit(EventName.GamePlay.LoseInNight);
            Host.Run(6);
        }

        Lose();
        Assert.Equal(18, Gold() - gold);
        Assert.Equal(Texts.Get("battle", "in_bed_next", 35), Top<ScreenLose>().Object.GetAll<FewerGuests>().Single().words.text);
        // it costs nothing, and no empty line is kept for that
        Assert.All(Top<ScreenLose>().Object.GetAll<OilText>(), static oil => Assert.False(oil.IsActive));
        // the defeat has opened a way to grow stronger
        Assert.Single(Top<ScreenLose>().Object.GetAll<StrongerRow>());
        // a night that was won is not thrown away in passing
        Press(Top<ScreenLose>().onBtn, 3);
        Assert.True(UILoader.IsCurrentModal(ModalKey.Confirm));
        UILoader.TopModal!.OnPressPop().Forget();
        Host.Run(1);
        EconomyInGameService.SetCoin(0);
        Press(Top<ScreenLose>().lastDayBtn, 6);
        Assert.Equal((101001, 1, silver, 1), (ModeService.CurrentStage, ModeService.CurrentWave, EconomyInGameService.coinInGamePlay, BattleManager.mainBuilding!.Level));
        Lose();
        Assert.Equal(18, Gold() - gold);

        // whoever goes home finds it there, unasked
        TimeService.Ask().Forget();
        Press(Top<ScreenLose>().homeBtn, 6);
        Assert.False(UILoader.IsCurrentModal(ModalKey.Confirm));
        UILoader.RemoveAllModals();
        Host.Run(1);
        Press(((ScreenMainMenu)UILoader.TopScreen!).battle, 6);
        Assert.Equal((101001, 1, silver), (ModeService.CurrentStage, ModeService.CurrentWave, EconomyInGameService.coinInGamePlay));
    }

    [Theory, InlineData(false, 101003), InlineData(true, 101004)]
    public void What_the_end_of_a_battle_offers_is_had_with_one_press_and_is_there_by_the_next_dusk(bool isWon, int next)
    {
        Start();
        TimeService.Ask().Forget();
        WorldMapService.SetStagePlayingAfterWinning(101001);
        WorldMapService.SetStagePlayingAfterWinning(101002);
        FeatureService.CheckUnlockFeature2(101002, Condition.Win);
        MoneyService.SetOne(MoneyType.Gold, 300);
        WorldMapService.Battle(101003, null).Forget();
        Host.Run(6);
        if (isWon) Win();
        else EventGamePlayManager.Emit(EventName.GamePlay.LoseInNight);
        Host.Run(4);
        var gold = MoneyService.GetMoney(MoneyType.Gold).number;
        var end = (BattleResult)UILoader.TopModal!;
        Press(Assert.Single(end.Object.GetAll<StrongerRow>()).go);
        Assert.Equal((140, 0), (gold - MoneyService.GetMoney(MoneyType.Gold).number, BuildingResearchTreeService.CountFinished()));
        Press(end.onBtn, 6);
        if (isWon) Press(Top<ScreenPreBattle>().start, 6);
        Time.Suspended(15);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        Assert.Equal((next, 1), (ModeService.CurrentStage, BuildingResearchTreeService.CountFinished()));
    }

    /// <summary>Always has one more chest.</summary>
    sealed class Chests : Feature { public Chests() => Help = static () => new("chest", "Chest", "", "Open", static () => { }, Gain: 100); }

    [Fact]
    public void Of_the_steps_before_a_battle_one_puts_his_gold_to_use()
    {
        Start();
        TimeService.Ask().Forget();
        WorldMapService.SetStagePlayingAfterWinning(101001);
        FeatureService.CheckUnlockFeature2(101001, Condition.Win);
        FeatureService.AddFeatureShowed(FeatureType.BuildingResearch);
        MoneyService.SetOne(MoneyType.Gold, 1000);
        var chests = new Chests();
        Features.All.Add(chests);
        try
        {
            EventManager.Emit(EventName.Ui.PopModalHomeCheck);
            Host.Run(2);
            var step = Assert.Single(Scenes.FindAll<NextStep>());
            foreach (var price in (string[])["", "140"])
            {
                Assert.Equal(price, step.row.go.price);
                Press(step.row.go);
                Host.Run(4);
            }
            Assert.False(step.Object.ActiveSelf);
        }
        finally { Features.All.Remove(chests); }
    }

    [Fact]
    public void Home_has_one_step_before_the_next_battle_and_only_of_what_the_player_has_met()
    {
        Start();
        TimeService.Ask().Forget();
        WorldMapService.SetStagePlayingAfterWinning(101001);
        FeatureService.CheckUnlockFeature2(101001, Condition.Win);
        MoneyService.SetOne(MoneyType.Gold, 1000);
        Assert.Empty(Scenes.FindAll<NextStep>());
        FeatureService.AddFeatureShowed(FeatureType.BuildingResearch);
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
        Host.Run(2);
        var step = Assert.Single(Scenes.FindAll<NextStep>());
        // a star costs nothing and is hardly felt: it waits until there is no gold for more
        FeatureService.SetUnlockFeature(FeatureType.CardEquipment, 0, true);
        FeatureService.AddFeatureShowed(FeatureType.CardEquipment);
        RewardsService.RecieveManyRewards([new(ResourceType.Card, 50133, 3, (int)Rarity.Unique)], isShowPopup: false);
        // and what is offered stays below his thumb until he comes from elsewhere
        foreach (var (gold, price) in ((int, string)[])[(1000, "140"), (0, ""), (1000, "")])
        {
            MoneyService.SetOne(MoneyType.Gold, gold);
            EventManager.Emit(EventName.Ui.CheckHomeNoti);
            Assert.Equal(price, step.row.go.price);
        }
        EventManager.Emit(EventName.Ui.PopModalHomeCheck);
        Assert.Equal("140", step.row.go.price);
        Host.Run(1);
        // as long as somebody speaks there is one thing to look at
        foreach (var speaks in (bool[])[true, false])
        {
            if (speaks) TutorialLayer.Current.words.Say("Good evening."); else TutorialLayer.Current.words.Hush();
            // a press on its way there still counts
            Host.Run(.1f);
            Assert.Equal(speaks, step.row.go.CanReact);
            Host.Run(.5f);
            Assert.Equal((speaks ? 0f : 1f, !speaks), (step.opacity, step.row.go.CanReact));
        }
        // what is said in passing covers neither its name nor its button
        UILoader.ShowNotification("Something new");
        Host.Run(.5f);
        var said = Assert.Single(Scenes.FindAll<ShortNotificationView>());
        Assert.False(said.OnWindow.Overlaps(step.OnWindow) || said.OnWindow.Overlaps(step.title.OnWindow), $"{said.OnWindow} {step.OnWindow}");
        // then comes the next one, until there is none
        Press(step.row.go);
        Host.Run(4);
        Assert.Equal((860, true), (MoneyService.GetMoney(MoneyType.Gold).number, step.Object.ActiveSelf));
        MoneyService.SetOne(MoneyType.Gold, 0);
        for (var more = 0; more < 9 && step.Object.ActiveSelf; more++)
        {
            Assert.True(step.row.go.IsActive && step.row.go.price == "", $"{step.row.name.text} for {step.row.go.price}");
            Press(step.row.go, 4);
        }
        Assert.False(step.Object.ActiveSelf);
    }

    /// <summary>He is at the next proposal, and after the last one at the way into the battle, which waits until he has seen that.</summary>
    [Fact]
    public void Who_buys_at_home_by_keys_starts_no_battle_with_one_press_too_many()
    {
        Start();
        BackKeyManager.Start();
        // beside the card, where what is said to an early press lies
        Screen.Resize(new(1280, 720));
        Prices.Start();
        TimeService.Ask().Forget();
        WorldMapService.SetStagePlayingAfterWinning(101001);
        FeatureService.CheckUnlockFeature2(101001, Condition.Win);
        MoneyService.SetOne(MoneyType.Gold, 280);
        FeatureService.AddFeatureShowed(FeatureType.BuildingResearch);
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
        Host.Run(3);
        var step = Assert.Single(Scenes.FindAll<NextStep>());
        // it comes before all doors
        Type(Key.Tab);
        foreach (var left in (float[])[140, 0])
        {
            Assert.Same(step.row.go, Ui.Marked);
            for (var i = 0; i < 3; i++) Type(Key.Enter);
            while (left > 0 && !step.row.go.interactable) Host.Step();
            // who still presses as the next thing comes means the one before
            if (left > 0) Type(Key.Enter);
            Host.Run(2);
            Assert.Equal(left, MoneyService.GetMoney(MoneyType.Gold).number);
            Assert.Null(UILoader.TopModal);
        }
        while (Ui.Marked == step.row.go || Ui.Marked == null) Host.Step();
        var home = (ScreenMainMenu)UILoader.TopScreen!;
        for (var i = 0; i < 3; i++) Type(Key.Enter);
        Assert.Equal((false, home.battle, null), (step.Object.ActiveSelf, Ui.Marked, UILoader.TopModal));
        Host.Run(2);
        Type(Key.Enter);
        Host.Run(1);
        Assert.IsType<ScreenPreBattle>(UILoader.TopModal);

        static void Type(Key key)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Input.Push(new(InputKind.KeyUp, Key: key));
            Host.Run(.2f);
        }
    }

    [Fact]
    public void A_battle_that_is_given_up_at_home_counts_as_lost()
    {
        Start();
        WorldMapService.Battle(101001, null).Forget();
        Host.Run(6);
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(2);
        Assert.False(FeatureService.IsUnlockFeature(FeatureType.BuildingResearch));
        // it is asked once, whoever looks for news meanwhile
        EventManager.Emit(EventName.Shop.CheckAutoShowOffer);
        Host.Run(1);
        Assert.Single(Scenes.FindAll<ScreenConfirm>());
        Press(Top<ScreenConfirm>().Object.Find("buttonNo")!.Get<Button>()!);
        Assert.True(FeatureService.IsUnlockFeature(FeatureType.BuildingResearch));
    }

    [Fact]
    public void Who_is_new_is_introduced_as_the_day_begins()
    {
        using var battle = Battle.Start(101002);
        battle.Run(1);
        UILoader.RemoveAllModals();
        Player.Change<PlayerUnlockEnemyNew>().listEnemyUnlock.Clear();
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        battle.Run(.6f);
        Assert.IsType<ScreenEnemyNewInfo>(UILoader.TopModal);

        // and he stays where he is below the window
        var place = BattleManager.mainHero!.UnitTransform.Position;
        Joystick.Stick = new(1, 0);
        battle.Run(1);
        Assert.Equal(place, BattleManager.mainHero.UnitTransform.Position);
        Joystick.Stick = default;
        // the press that closes it is no order
        Input.Push(new(InputKind.PointerDown, Screen.Size * .1f));
        Input.Push(new(InputKind.PointerUp, Screen.Size * .1f));
        battle.Run(1);
        Assert.Null(UILoader.TopModal);
        Assert.Equal(place, BattleManager.mainHero.UnitTransform.Position);

        // who behaves like somebody known is told in passing
        Player.Change<PlayerUnlockEnemyNew>().listEnemyUnlock = [11099];
        Introductions.ShowNewEnemy().Forget();
        battle.Run(.2f);
        Assert.Null(UILoader.TopModal);
        Assert.Contains(Scenes.FindAll<ShortNotificationView>(), notice => notice.notiText.text.StartsWith(Texts.Get("unit", "unit_11001"), StringComparison.Ordinal));
    }
}
