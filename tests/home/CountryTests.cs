namespace Lanternhold.Tests;

/// <summary>The hero rides through the country between two battles.</summary>
public sealed class CountryTests : OwnFolder
{
    /// <param name="won">So many stages.</param>
    void Start(int won = 0)
    {
        Host.Start();
        Preferences.Open(folder);
        AppScenes.Register();
        DataPlayer.InitNew();
        TimeService.Ask();
        var stages = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true);
        for (var i = 0; i < won; i++) WorldMapService.SetStagePlayingAfterWinning(stages[i]);
        foreach (var feature in Enum.GetValues<FeatureType>()) FeatureService.SetUnlockFeature(feature, 0, true);
        GoHome();
    }

    static void GoHome()
    {
        SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene).Forget();
        Host.Run(4);
        UILoader.RemoveAllModals();
    }

    static Vector2 Hero => Rider.Position!.Value;
    static HomeMapData Map => Assets.Load<HomeMapData>()!;
    static void Hold(Key key, float seconds)
    {
        Input.Push(new(InputKind.KeyDown, Key: key));
        Host.Run(seconds);
        Input.Push(new(InputKind.KeyUp, Key: key));
        Host.Run(.1f);
    }

    static void Press(Vector2 place)
    {
        var pixel = Camera.ToWindow(place);
        Input.Push(new(InputKind.PointerDown, pixel));
        Host.Run(.05f);
        Input.Push(new(InputKind.PointerUp, pixel));
        Host.Run(.05f);
    }

    /// <summary>Words on words can't be read.</summary>
    [Theory]
    [InlineData(.5f, false)]
    [InlineData(9, true)]
    public void Whoever_speaks_up_beside_somebody_silences_him(float away, bool isFirstHeard)
    {
        Start();
        var (first, second) = (Say(0), Say(away));
        Host.Run(.1f);
        Assert.Equal((isFirstHeard, true), (IsHeard(first), IsHeard(second)));

        // far from all others who have something to say
        static ChattingDialog Say(float aside) => ChattingService.ShowDialog(new SceneObject("Mouth") { Position = new(200 + aside, 200) }, "at_them", View.Over, 3)!;
        static bool IsHeard(ChattingDialog one) => one.Object.LocalScale != default;
    }

    [Theory, InlineData(-1), InlineData(1)]
    public void Words_lie_wholly_in_the_window(int side)
    {
        Start();
        var edge = Camera.ToWorld(Camera.Window.Centre + new Vector2(side * (Camera.Window.Width / 2 - 9), 0));
        var said = ChattingService.ShowDialog(new SceneObject("Mouth") { Position = edge }, "home-fox_2", View.Over, 3)!;
        Host.Run(.1f);
        var area = Camera.ToWindow(said.bubble.Object.Position, said.bubble.size * said.Object.LocalScale / 2);
        Assert.Equal(area, area.Cut(Camera.Window));
    }

    /// <summary>An old lady stands close behind the board, and somebody explains something meanwhile.</summary>
    [Fact]
    public void A_press_on_a_board_means_the_board()
    {
        Start();
        Host.Run(1);
        var board = Scenes.FindAll<SmallTalk>().Where(static one => one.Get<PictureView>()?.picture == "notice-board").MinBy(static one => Vector2.Distance(one.Object.Position, Rider.Position!.Value))!;
        TutorialLayer.Current.words.Say("Ride where you like.", stays: true);
        Host.Run(1);
        Press(board.Object.Position + new Vector2(.4f, 1));
        Host.Run(.2f);
        Assert.Contains(Scenes.FindAll<ChattingDialog>(), said => said.Object.IsBelow(board.Object) && said.Object.LocalScale != default);
    }

    [Fact]
    public void Whoever_never_rides_is_in_his_next_battle_with_two_presses()
    {
        Start(won: 3);
        BattleSceneInit.Register();
        ((ScreenMainMenu)UILoader.TopScreen!).battle.Press();
        Host.Run(1);
        Assert.True(UILoader.IsCurrentModal(ModalKey.PreBattle));
        Input.Push(new(InputKind.KeyDown, Key: Key.Enter));
        Host.Run(6);
        Assert.Equal((SceneConstant.BattleHome, 101004), (Scenes.Active, WorldMapService.stagePlaying));
    }

    [Fact]
    public void He_rides_by_keys_and_presses_and_a_window_stops_him()
    {
        Start(won: 1);
        var from = Hero;
        Hold(Key.Right, .5f);
        Assert.InRange(Hero.X - from.X, 3.5f, 5);

        // until the picture has come to rest a press means what was seen before
        Host.Run(1.5f);
        Press(from);
        Host.Run(2);
        Assert.True(Vector2.Distance(from, Hero) < 1, $"He is at {Hero}");

        Input.Push(new(InputKind.KeyDown, Key: Key.Right));
        Host.Run(.1f);
        UILoader.ShowModal(ModalKey.Setting).Forget();
        Host.Run(.1f);
        from = Hero;
        Host.Run(1);
        Assert.Equal(from, Hero);
    }

    [Fact]
    public void A_flag_asks_whoever_rides_up_to_it_once_and_a_press_on_it_is_enough()
    {
        Start(won: 2);
        var flag = Map.listSpawnPoint[2];
        EventManager.Emit(EventName.HomeMap.TeleToPosition, flag + new Vector2(2, 0));
        Hold(Key.Left, .3f);
        Host.Run(1);
        Assert.True(UILoader.IsCurrentModal(ModalKey.PreBattle));
        UILoader.RemoveAllModals();
        Host.Run(.5f);
        Assert.True(UILoader.IsNoModalShowed());

        // who rides past is not held up
        EventManager.Emit(EventName.HomeMap.TeleToPosition, flag + new Vector2(4, 0));
        Hold(Key.Left, 1);
        Host.Run(.5f);
        Assert.True(UILoader.IsNoModalShowed() && Hero.X < flag.X - 1, $"He is at {Hero}, the flag at {flag}");

        EventManager.Emit(EventName.HomeMap.TeleToPosition, flag + new Vector2(4, 0));
        Host.Run(1.5f);
        Press(flag + new Vector2(0, .8f));
        Host.Run(.5f);
        Assert.Equal((true, 101003), (UILoader.IsCurrentModal(ModalKey.PreBattle), WorldMapService.stagePlaying));
    }

    /// <summary>Whoever only looks at another stage, in whatever way, or at another difficulty, plays next what he would have played.</summary>
    [Fact]
    public void Home_goes_on_with_the_next_unlit_stage_whatever_the_player_has_looked_at()
    {
        Start(won: 7);
        var home = (ScreenMainMenu)UILoader.TopScreen!;
        void Unchanged()
        {
            Host.Run(1);
            Assert.Equal((102003, "2-3 Puddlewood", ""), (WorldMapService.stagePlaying, home.stage.text, home.battle.price));
        }

        Unchanged();
        foreach (var hard in (bool[])[false, true])
        {
            StageMark.Pick(101002);
            Host.Run(1);
            var window = (ScreenPreBattle)UILoader.TopModal!;
            if (hard) window.difficulties.Object.GetAll<DifficultyButton>().Single(static button => button.difficulty == Difficulty.Hard).Click();
            Assert.Equal(hard ? 1010021 : 101002, WorldMapService.stagePlaying);
            window.OnPressPop().Forget();
            Unchanged();
        }

        // who goes on to another place from there has only looked, too
        StageMark.Pick(101002);
        Host.Run(1);
        UILoader.ShowModal(ModalKey.Card).Forget();
        Host.Run(1);
        UILoader.RemoveModalsBelow();
        UILoader.TopModal!.OnPressPop().Forget();
        Unchanged();

        // near a lit flag nobody is asked, on it he is
        foreach (var near in (float[])[.9f, 0])
        {
            EventManager.Emit(EventName.HomeMap.TeleToPosition, Map.listSpawnPoint[1] + new Vector2(near, 0));
            Host.Run(1);
            Assert.Equal(near > 0, UILoader.IsNoModalShowed());
        }
        UILoader.TopModal!.OnPressPop().Forget();
        Unchanged();

        // who fights on a lit one comes home to the next unlit one
        WorldMapService.SetStagePlayingAfterWinning(101002);
        GoHome();
        home = (ScreenMainMenu)UILoader.TopScreen!;
        Unchanged();
        Assert.True(Vector2.Distance(Hero, Map.listSpawnPoint[7]) < 4, $"He is at {Hero}, and his flag at {Map.listSpawnPoint[7]}");
    }

    [Fact]
    public void He_rides_to_what_is_pressed_and_is_not_held_up_on_the_way()
    {
        Start(won: 5);
        var (find, before) = (Map.gatheringPoints[0], Player.Change<PlayerHomeGatheringSpot>().currentProgressList);
        before.Clear();
        before.Add(new() { gatheringSpotId = 1, spawnPointId = 0 });
        Player.Change<PlayerHomeEvent>().currentHomeEventLocation.Clear();
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
        // past the find, in the middle of his way
        EventManager.Emit(EventName.HomeMap.TeleToPosition, find + new Vector2(.2f, -3));
        Host.Run(.1f);
        Joystick.RideTo(find + new Vector2(-.2f, 3));
        Host.Run(2);
        Assert.True(UILoader.IsNoModalShowed() && Hero.Y > find.Y + 2, $"He is at {Hero}, and the find at {find}");

        Press(find + new Vector2(0, .5f));
        Assert.True(UILoader.IsNoModalShowed());
        Host.Run(2);
        Assert.True(UILoader.IsCurrentModal(ModalKey.ScreenGatheringSpotReward));
    }

    [Fact]
    public void Who_has_no_team_left_sees_when_the_next_one_is_back_and_can_go_to_it()
    {
        Start(won: 4);
        var now = TimeService.GetCurrentTime();
        var spots = Player.Change<PlayerHomeGatheringSpot>().currentProgressList = [new() { gatheringSpotId = 1, spawnPointId = 0 }];
        for (var team = 1; team <= HomeGatheringSpotService.GetNumberMaxGatheringTeam(); team++) spots.Add(new() { gatheringSpotId = 1, spawnPointId = team, endTime = now + 60 * team });
        HomeGatheringSpotService.Show(0);
        Host.Run(1);
        var start = ((ScreenGatheringSpotReward)UILoader.TopModal!).buttonStart;
        Assert.Equal(TimeUtils.ToTimeSpanString2(spots[1].TimeLeft), start.price);
        start.Press();
        Host.Run(1);
        Assert.Equal(1, ((ScreenGatheringSpotReward)UILoader.TopModal!).Property.spawnPointId);

        spots.RemoveAt(1);
        Host.Run(1.5f);
        HomeGatheringSpotService.Show(0);
        Host.Run(1);
        start = ((ScreenGatheringSpotReward)UILoader.TopModal!).buttonStart;
        Assert.Equal(("main=orange", ""), (start.colours, start.price));
    }

    [Theory, InlineData(8), InlineData(14), InlineData(22), InlineData(29)]
    public void Who_has_something_for_today_waits_where_he_comes_home(int won)
    {
        Start(won);
        FeatureService.AddFeatureShowed(FeatureType.DailyChallenge);
        // he has fished
        Player.Change<PlayerMiniGameCampain>().dicMiniGameCampain[7001] = new() { listRewardIdClaim = [1] };
        GoHome();
        Assert.Equal(3, Callers().Count);
        foreach (var caller in Callers())
        {
            Press(caller.Object.Position + new Vector2(0, .6f));
            Host.Run(3);
            Assert.False(UILoader.IsNoModalShowed(), $"{caller.Data.Title} says nothing");
            UILoader.RemoveAllModals();
            Host.Run(.5f);
        }
        DailyChallengeModeService.SetStagePlaying();
        GoHome();
        Assert.Equal(2, Callers().Count);
    }

    static List<HomeMapBaseUnit> Callers() => Scenes.FindAll<HomeMapBaseUnit>().FindAll(unit => unit.Data.Calls && Vector2.Distance(unit.Object.Position, Hero) < 5);

    [Fact]
    public void Whoever_has_never_fished_nor_heard_a_story_is_asked_to_and_only_a_few_ask_at_once()
    {
        Start(won: 8);
        FeatureService.AddFeatureShowed(FeatureType.DailyChallenge);
        GoHome();
        Assert.Equal(3, Callers().Count);
        var story = Callers().Find(static caller => caller.Data.Look.StartsWith("Event/"))!;
        Press(story.Object.Position + new Vector2(0, .6f));
        Host.Run(3);
        Assert.True(UILoader.IsCurrentModal(ModalKey.ScreenHomeHiddenRewardQuest));
    }

    [Theory, InlineData(2), InlineData(4)]
    public void Before_the_first_land_is_lit_two_wait_and_the_others_come_after_them(int won)
    {
        Start(won);
        static List<HomeMapBaseUnit> Waiting() => Scenes.FindAll<HomeMapBaseUnit>().FindAll(static unit => unit.Data is { Interact: not null, IsMetFromAfar: false, IsForGood: false });
        Assert.Equal((1, 2), (Callers().Count, Waiting().Count));
        var other = Waiting().Single(static unit => !unit.Data.Calls);
        // all stories are told
        Player.Change<PlayerHomeEvent>().currentHomeEventLocation.Clear();
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
        Host.Run(.1f);
        Assert.Equal(2, Waiting().Count);
        Assert.Contains(other, Waiting());
    }

    [Fact]
    public void After_a_story_the_next_one_waits_until_he_turns_to_it()
    {
        Start(won: 15);
        DailyChallengeModeService.SetStagePlaying();
        Player.Change<PlayerHomeEvent>().currentHomeEventLocation = [new() { homeEventId = 3, spawnPointId = 3 }, new() { homeEventId = 1, spawnPointId = 4 }];
        GoHome();
        HomeMapBaseUnit? Story() => Callers().Find(static caller => caller.Data.Look.StartsWith("Event/"));
        var first = Story()!.Data;
        Press(first.At + new Vector2(0, .6f));
        Host.Run(3);
        while (UILoader.TopModal!.Object.GetAll<DialogOptionViewItem>() is [var answer, ..])
        {
            answer.Click();
            Host.Run(1);
        }
        ((ScreenHomeHiddenRewardQuestResult)UILoader.TopModal!).buttonConfirm.Click();
        Host.Run(4);
        // after a quest it is somebody from the road
        Assert.StartsWith("Event/deco_event", Story()!.Data.Look);
        Assert.True(UILoader.IsNoModalShowed(), $"{UILoader.TopModal?.Object.Name} has opened by itself");
    }

    /// <summary>Also when he has just ridden past somebody who is nearer.</summary>
    [Fact]
    public void Space_visits_whom_he_looks_at()
    {
        Start(won: 4);
        Host.Run(2);
        var units = Scenes.FindAll<HomeMapBaseUnit>().FindAll(static unit => unit.Data.Interact != null);
        var alike = units.GroupBy(static unit => unit.Data.Look).MaxBy(static group => group.Count())!.ToList();
        foreach (var unit in units) unit.Object.Position += new Vector2(0, 500);
        foreach (var (key, way) in ((Key, int)[])[(Key.A, -1), (Key.D, 1)])
        {
            Hold(key, .2f);
            (alike[0].Object.Position, alike[1].Object.Position) = (Hero + new Vector2(1.6f * way, 0), Hero - new Vector2(1.3f * way, 0));
            Assert.Same(alike[0], Scenes.Find<HomeUnits>()!.Nearest(Hero));
        }
    }

    [Fact]
    public void What_only_stands_about_feels_a_press()
    {
        Start(won: 4);
        // the land that has opened was shown
        Host.Run(7);
        var (shift, units) = (new Vector2(0, .3f), Scenes.FindAll<HomeMapBaseUnit>());
        var tree = Scenes.FindAll<PictureView>().FindAll(one => one.picture.StartsWith("tree") && one.Object.GetAbove<HomeMapBaseUnit>() == null
                && SmallTalk.At(one.Object.Position + shift) == null && !units.Exists(unit => unit.IsAt(one.Object.Position + shift)))
            .MinBy(static one => Vector2.Distance(one.Object.Position, Hero))!.Object;
        var place = tree.LocalPosition;
        Press(tree.Position + shift);
        Host.Run(.1f);
        Assert.True(place != tree.LocalPosition, $"{tree.Name} at {place} stands still, he is at {Hero}");
        Host.Run(1);
        Assert.True(Vector2.Distance(place, tree.LocalPosition) < .001f);
    }

    /// <summary>By his title, too, and whatever the hero looks like.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Whoever_is_pressed_from_afar_is_met_on_arrival(bool isChicken)
    {
        Start(won: 4);
        var hole = Scenes.FindAll<HomeMapBaseUnit>().Find(static unit => unit.Data.Look == "fishing-spot")!;
        EventManager.Emit(EventName.HomeMap.TeleToPosition, hole.Object.Position + new Vector2(5, 2));
        Host.Run(1.5f);
        if (isChicken)
        {
            HomeDisguise.Await(HomeHiddenRewardResultParamType.become_chicken, seconds: 60);
            HomeDisguise.Check();
        }
        Press(hole.Object.Position + new Vector2(.4f, -.6f));
        Host.Run(3);
        Assert.True(UILoader.IsCurrentModal(ModalKey.MiniGameFishing));
    }

    /// <summary>Also by a finger that only comes near to the sign above him, or slips there.</summary>
    [Theory, InlineData(0, 0), InlineData(-.3f, .5f), InlineData(.4f, .2f)]
    public void One_press_on_the_sign_above_somebody_rides_there_and_he_speaks(float x, float y)
    {
        Start(won: 5);
        Player.Change<PlayerHomeEvent>().currentHomeEventLocation = [new() { homeEventId = 3, spawnPointId = 0 }];
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
        Host.Run(.1f);
        var sign = Scenes.FindAll<PictureView>().Find(static one => one.picture == "chat" && one.Object.GetAbove<HomeMapBaseUnit>()?.Data.Look == "Event/deco_event_3")!.Object;
        EventManager.Emit(EventName.HomeMap.TeleToPosition, sign.Position + new Vector2(3, -2));
        // the land that has opened was shown
        Host.Run(7);
        UILoader.RemoveAllModals();
        Host.Run(1);
        var pixel = Camera.ToWindow(sign.Position + new Vector2(x, y));
        Input.Push(new(InputKind.PointerDown, pixel));
        Host.Run(.05f);
        Input.Push(new(InputKind.PointerMove, pixel + new Vector2(0, 20)));
        Host.Run(.05f);
        Input.Push(new(InputKind.PointerUp, pixel + new Vector2(0, 20)));
        Host.Run(3);
        Assert.Equal(ModalKey.ScreenHomeEventDialog, UILoader.TopModal?.Object.Name);
    }

    [Fact]
    public void Who_is_seen_between_two_doors_can_be_pressed()
    {
        Start(won: 4);
        // the picture glides to what is new, and back
        Host.Run(8);
        UILoader.RemoveAllModals();
        Host.Run(1);
        var hole = Scenes.FindAll<HomeMapBaseUnit>().Find(static unit => unit.Data.Look == "fishing-spot")!;
        var doors = Scenes.FindAll<FeatureDoor>().FindAll(static door => door.Object.ActiveInHierarchy && door.Object.GetAbove<HomeDoors>() is { side: HomeSide.Home });
        var door = doors.MinBy(static door => MathF.Abs(door.OnWindow.Centre.Y - Screen.Size.Y / 2))!.OnWindow;
        var pixel = new Vector2(door.Centre.X, door.Bottom + 34 * Screen.Scale);
        var way = Camera.ToWorld(pixel) - Hero;
        EventManager.Emit(EventName.HomeMap.TeleToPosition, hole.Object.Position + new Vector2(0, .5f) - way);
        Host.Run(2);
        var seen = Camera.ToWindow(hole.Object.Position + new Vector2(0, .5f));
        Assert.True(Vector2.Distance(seen, pixel) < 40, $"It is seen at {seen} instead of {pixel}");
        Press(hole.Object.Position + new Vector2(0, .5f));
        Assert.True(Joystick.IsOnTheWay, "The press went to a door");
        Host.Run(8);
        Assert.Equal(ModalKey.MiniGameFishing, UILoader.TopModal?.Object.Name);
    }

    [Fact]
    public void Who_is_shown_where_he_can_go_next_never_stands_below_a_button()
    {
        Screen.Resize(new(1280, 720));
        Start(won: 1);
        var (aside, hasLooked) = (UILoader.TopScreen!.Object.GetAll<StepsAside>().ConvertAll(static one => one.Get<Element>()!).FindAll(static part => part.Object.ActiveInHierarchy), false);
        for (var step = 0; step < 160; step++)
        {
            Host.Run(.05f);
            UILoader.RemoveAllModals();
            var hero = Camera.ToWindow(Hero + new Vector2(0, .7f), new(.4f, .6f));
            hasLooked |= hero.Centre.Y > 480;
            Assert.DoesNotContain(aside, part => part.OnWindow.Overlaps(hero));
        }
        Assert.True(hasLooked);
    }

    [Theory, InlineData(1080, 1920), InlineData(1280, 720)]
    public void While_he_rides_doors_leave_him_a_narrow_picture_and_stay_in_a_wide_one(int width, int height)
    {
        Screen.Resize(new(width, height));
        Start(won: 4);
        // the look at the next place is over
        Host.Run(8);
        var window = Rect.Between(Vector2.Zero, Screen.Size);
        var aside = UILoader.TopScreen!.Object.GetAll<StepsAside>().ConvertAll(static one => one.Get<Element>()!).FindAll(static part => part.Object.ActiveInHierarchy);
        var places = aside.ConvertAll(static part => part.OnWindow.Centre);
        Assert.NotEmpty(aside);
        var door = UILoader.TopScreen!.Object.GetAll<HomeDoors>().Single().Object.GetAll<FeatureDoor>().First();
        var place = door.OnWindow.Centre;
        Hold(Key.Right, 1.2f);
        if (Wide.IsNow) Assert.Equal(places, aside.ConvertAll(static part => part.OnWindow.Centre));
        else Assert.All(aside, part => Assert.False(window.Contains(part.OnWindow.Centre)));
        // who presses where one belongs means it, as soon as he stands
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, place));
        Host.Run(1);
        Assert.Equal(door.screenKey, UILoader.TopModal?.Object.Name);
        UILoader.RemoveAllModals();
        Host.Run(2);
        Assert.Equal(places, aside.ConvertAll(static part => part.OnWindow.Centre));
    }

    [Fact]
    public void Teams_that_are_ready_come_home_by_themselves()
    {
        Start(won: 4);
        Player.Change<PlayerHomeGatheringSpot>().currentProgressList = [new() { gatheringSpotId = 1, spawnPointId = 0, endTime = TimeService.GetCurrentTime() + 3, stageIdStart = 101004 }];
        Host.Run(7);
        Assert.True(UILoader.IsNoModalShowed());
        Host.Run(3);
        Assert.True(UILoader.IsCurrentModal(ModalKey.ScreenGatheringSpotRewardAuto));
        ((ScreenGatheringSpotRewardAuto)UILoader.TopModal!).btnClaimReward.Press();
        Host.Run(1);
        Assert.Equal(100, MoneyService.GetMoney(MoneyType.Gold).number);
        // he has seen it: no other window tells of it again
        Assert.True(UILoader.IsNoModalShowed());
    }

    [Fact]
    public void What_is_ready_is_taken_by_riding_past()
    {
        Start(won: 4);
        var place = Map.gatheringPoints[0];
        EventManager.Emit(EventName.HomeMap.TeleToPosition, place + new Vector2(5, -1));
        Input.Push(new(InputKind.KeyDown, Key: Key.Left));
        Player.Change<PlayerHomeGatheringSpot>().currentProgressList = [new() { gatheringSpotId = 1, spawnPointId = 0, endTime = TimeService.GetCurrentTime() - 1, stageIdStart = 101004 }];
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
        Host.Run(1);
        Input.Push(new(InputKind.KeyUp, Key: Key.Left));
        Assert.Equal((100, true), (MoneyService.GetMoney(MoneyType.Gold).number, UILoader.IsNoModalShowed()));
    }

    [Fact]
    public void A_little_that_is_ready_waits_for_who_comes_home_and_then_comes_by_itself()
    {
        Start(won: 4);
        // where more waits than that, one press takes all of it
        foreach (var feature in NotificationService.Waiting) feature.Collect!();
        UILoader.RemoveAllModals();
        MoneyService.SetOne(MoneyType.Gold, 5000);
        Player.Change<PlayerHomeGatheringSpot>().currentProgressList = [new() { gatheringSpotId = 1, spawnPointId = 0, endTime = TimeService.GetCurrentTime() - 1, stageIdStart = 101004 }];
        GoHome();
        Host.Run(12);
        Assert.Equal((5000, true), (MoneyService.GetMoney(MoneyType.Gold).number, UILoader.IsNoModalShowed()));
        Host.Run(25);
        Assert.Equal((5100, true), (MoneyService.GetMoney(MoneyType.Gold).number, UILoader.IsNoModalShowed()));
    }

    /// <summary>Teams, and the press that takes all, leave him what lies beside the roads; a ride past it is enough, and the next morning there is something else, elsewhere.</summary>
    [Fact]
    public void What_lies_beside_the_roads_is_for_who_rides_past()
    {
        Start(won: 8);
        static List<RoadsideFind> Lying() => Player.Get<PlayerHomeGatheringSpot>().roadside;
        var all = Lying().Count;
        Assert.True(all > 2);
        CollectButton.Collect();
        HomeGatheringSpotService.SendTeams();
        Host.Run(2);
        UILoader.RemoveAllModals();
        Assert.Equal(all, Lying().Count);

        var (_, kind, at) = RoadsideFinds.Now.First(static one => RoadsideFinds.GetReward(one.Kind).resId == (int)MoneyType.Gold);
        var (reward, before) = (RoadsideFinds.GetReward(kind), MoneyService.GetMoney(MoneyType.Gold).number);
        EventManager.Emit(EventName.HomeMap.TeleToPosition, at + new Vector2(1.5f, 0));
        Host.Run(.2f);
        Assert.Equal((all - 1, before + reward.resNumber, true), (Lying().Count, MoneyService.GetMoney(MoneyType.Gold).number, UILoader.IsNoModalShowed()));

        // at the gate nothing lies
        EventManager.Emit(EventName.HomeMap.TeleToPosition, new Vector2(0, -2.4f));
        var yesterday = Player.Get<PlayerHomeGatheringSpot>().today;
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Host.Run(1.5f);
        Assert.Equal(all, Lying().Count);
        Assert.DoesNotContain(Lying(), find => yesterday.Exists(other => other.place == find.place || other.id == find.id));
    }

    /// <summary>Also at the very beginning, when its own place lies below clouds.</summary>
    [Theory, InlineData(1), InlineData(12)]
    public void A_quest_that_was_announced_hangs_where_he_can_ride_to_when_he_comes_home_again(int won)
    {
        Start(won);
        foreach (var (quest, next) in ((int, int)[])[(1, 2), (2, 4)])
        {
            HomeHiddenRewardQuestService.ShowResult(quest, 1);
            Host.Run(1);
            UILoader.RemoveAllModals();
            Host.Run(.2f);
            static int Count(int quest) => Scenes.FindAll<HomeMapBaseUnit>().Count(unit => unit.Data.Title == HomeHiddenRewardQuestService.GetQuestConfig(quest)!.Name);
            Assert.Equal(0, Count(next));
            GoHome();
            Assert.Equal(1, Count(next));
        }
    }

    /// <summary>Whatever is there, each press means one, and each name that is seen can be read.</summary>
    [Fact]
    public void Nobody_in_the_country_stands_on_somebody_else()
    {
        Start();
        FeatureService.AddFeatureShowed(FeatureType.DailyChallenge);
        var stages = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true);
        var faults = new List<string>();
        foreach (var stage in stages.SkipLast(1))
        {
            WorldMapService.SetStagePlayingAfterWinning(stage);
            Player.Change<PlayerHomeGatheringSpot>().currentProgressList = [.. Map.gatheringPoints.Select(static (_, place) => new HomeGatheringSpotProgress { gatheringSpotId = place % 8 + 1, spawnPointId = place })];
            Player.Change<PlayerHomeEvent>().currentHomeEventLocation = [.. Map.eventPoints.Select(static (_, place) => new HomeEventLocation { homeEventId = place + 1, spawnPointId = place })];
            GoHome();
            var there = Scenes.FindAll<HomeMapBaseUnit>().ConvertAll(static unit => unit.Data).FindAll(static unit => unit.Interact != null);
            faults.AddRange(from one in there from other in there where there.IndexOf(one) < there.IndexOf(other) && HomeMapBaseUnit.IsCrowd(one, other) select $"{stage}: {one.Look} {one.Title} {one.At} and {other.Look} {other.Title} {other.At}");
            var read = Scenes.FindAll<PictureView>().FindAll(static one => one.picture == "tag" && one.Object.LocalScale.X > 0).ConvertAll(static tag => (Name: tag.Object.GetBelow<WordsView>()!.text, Place: Places.OnLand(tag.Object.Position, tag.size / 2)));
            Assert.NotEmpty(read);
            faults.AddRange(from one in read from other in read where read.IndexOf(one) < read.IndexOf(other) && one.Place.Overlaps(other.Place) select $"{stage}: {one.Name} is read below {other.Name}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    [Fact]
    public void Nobody_rides_beyond_what_is_open_and_the_next_win_opens_more()
    {
        Start(won: 1);
        // to the sea in every direction, and along the shore
        foreach (var key in (Key[])[Key.Left, Key.Up, Key.Right, Key.Down, Key.Left])
        {
            Hold(key, 4);
            UILoader.RemoveAllModals();
            Assert.True(RegionSplitter.IsPointInPolygon(Hero, Map.unlockAreas[1]), $"He has left the land at {Hero}");
        }
        Press(Map.listSpawnPoint[29]);
        Host.Run(1);
        UILoader.RemoveAllModals();

        WorldMapService.SetStagePlayingAfterWinning(101002);
        GoHome();
        // he sees from the stage before how its land opens
        Assert.Equal(Map.listSpawnPoint[1] + new Vector2(3, 0), Hero);
        GoHome();
        Assert.Equal(Map.listSpawnPoint[2] + new Vector2(3, 0), Hero);
    }

    /// <summary>His keep lies beyond the water there.</summary>
    [Theory]
    [InlineData(Key.Left, 18.8f, 16.6f)]
    [InlineData(Key.Down, 3.1f, 25.3f)]
    public void Who_rides_to_the_shore_stands_there(Key key, float x, float y)
    {
        Start(won: 16);
        var shore = new Vector2(x, y);
        EventManager.Emit(EventName.HomeMap.TeleToPosition, shore);
        Hold(key, 2);
        Assert.True(Vector2.Distance(shore, Hero) < 2, $"He has left for {Hero}");
    }

    [Fact]
    public void Fog_stays_away_from_where_he_has_been_also_after_a_restart()
    {
        static byte At(FogOfWar fog, Vector2 place) => fog.OpacityAt(place);
        Start();
        var (fog, been, never) = (Scenes.FindAll<FogOfWar>().Single(), Hero, Map.listSpawnPoint[20]);
        Assert.Equal((0, 255), (At(fog, been), At(fog, never)));
        Host.End();
        Start();
        Assert.Equal(0, At(Scenes.FindAll<FogOfWar>().Single(), been));

        Host.End();
        Host.Start();
        Preferences.Open(folder);
        Preferences.Set("FogData", "no fog at all");
        Host.End();
        Start();
        Assert.Equal(255, At(Scenes.FindAll<FogOfWar>().Single(), never));
    }

    [Fact]
    public void Helpers_run_after_him_and_rest_beside_him()
    {
        Start(won: 10);
        PetService.AddPet(60000, Rarity.Common);
        PetService.EquipPet(PetService.GetPetData(60000)!, 0);
        GoHome();
        var helper = Scenes.FindAll<Animator>().Single(figure => figure.rig == "unit-60000").Object;
        EventManager.Emit(EventName.HomeMap.TeleToPosition, Hero + new Vector2(4, 0));
        Host.Run(4);
        Assert.InRange(Vector2.Distance(helper.Position, Hero), .1f, 3);
    }
}
