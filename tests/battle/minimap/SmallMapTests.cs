namespace Lanternhold.Tests;

public class SmallMapTests
{
    static readonly Vector2 post = new(0, -9);

    static Battle Start(out BuildingDataContainer hall, int stage = 102001)
    {
        var battle = Battle.Start(stage, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Run(3.5f);
        battle.Build(31001, 2);
        hall = battle.Build(32002);
        battle.Run(1);
        return battle;
    }

    static List<TroopsDataContainer> Squad(BuildingDataContainer hall) => BattleManager.allyList.FindAll(troop => troop.BuildingSpawnUniqueId == hall.UniqueId);
    static float Farthest(BuildingDataContainer hall, Vector2 from) => Squad(hall).Max(troop => Vector2.Distance(troop.UnitTransform.Position, from));

    /// <summary>Its key opens and closes it, and the squad is marked already.</summary>
    [Fact]
    public void Keys_alone_send_troops_and_call_them_back()
    {
        using var battle = Start(out var hall);
        BackKeyManager.Start();
        void Press(Key key, float held = .1f)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            battle.Run(held);
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(.4f);
        }
        Press(Key.M);
        Assert.IsType<ScreenMiniMap>(UILoader.TopModal);
        Assert.IsType<MiniMapBuildingTroopViewItem>(Ui.Marked);
        Press(Key.Enter);
        Press(Key.Down, held: .6f);
        // Escape puts it back first
        Press(Key.Escape);
        Assert.Null(MiniMapService.GetLureData(hall.UniqueId));
        Press(Key.Enter);
        Press(Key.Down, held: .6f);
        Press(Key.Enter);
        Assert.True(MiniMapService.GetLureData(hall.UniqueId) is { isActiveLure: true, isHoldPosition: false } post && post.targetLurePosition.Y < hall.UnitTransform.Position.Y - 2);
        Press(Key.M);
        Assert.Null(UILoader.TopModal);
        Assert.False(BattleManager.IsNight);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_press_on_the_land_sends_the_hero_there(bool isNight)
    {
        using var battle = Start(out _);
        if (isNight) battle.GoNight();
        Scenes.Find<ButtonMiniMap>()!.Get<Button>()!.Press();
        battle.Run(1);
        var (hero, place) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position + new Vector2(-3, -6));
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, Camera.ToWindow(place)));
        battle.Run(4);
        Assert.Null(UILoader.TopModal);
        Assert.InRange(Vector2.Distance(place, hero.Position), 0, .5f);
    }

    [Fact]
    public void Troops_go_where_they_are_dragged_and_come_back()
    {
        using var battle = Start(out var hall);
        // the sheet of a building makes way
        PickStraitManager.ShowStrait(hall).Forget();
        battle.Run(1);
        Assert.IsType<PickStraitManager>(UILoader.TopModal);
        Scenes.Find<ButtonMiniMap>()!.Get<Button>()!.Press();
        battle.Run(.6f);
        Assert.Null(Scenes.Find<PickStraitManager>());
        var map = Assert.IsType<ScreenMiniMap>(UILoader.TopModal);
        Assert.Equal(0, Time.Scale);
        var squad = Assert.Single(map.items.Object.GetAll<MiniMapBuildingTroopViewItem>());

        void Drag(Vector2 to)
        {
            var from = squad.OnWindow.Centre;
            Input.Push(new(InputKind.PointerDown, from));
            battle.Run(.05f);
            for (var part = .25f; part <= 1; part += .25f)
            {
                Input.Push(new(InputKind.PointerMove, Vector2.Lerp(from, Camera.ToWindow(to), part)));
                battle.Run(.05f);
            }
            Input.Push(new(InputKind.PointerUp, Camera.ToWindow(to)));
            battle.Run(.1f);
        }

        Drag(post);
        Assert.True(Vector2.Distance(post, MiniMapService.GetLureData(hall.UniqueId)!.targetLurePosition) < .7f);
        Assert.Single(Scenes.FindAll<BeamView>());
        map.OnPressPop().Forget();
        battle.Run(8);
        Assert.Equal(1, Time.Scale);
        Assert.Empty(Scenes.FindAll<BeamView>());
        Assert.True(Farthest(hall, post) < 3, $"{Farthest(hall, post)}");

        // they guard the place by night, and their building sends the others there
        battle.GoNight();
        var guest = battle.Enemy(11001, post + new Vector2(1, -3));
        battle.Run(12);
        Assert.True(guest.CurrentHealth < guest.MaxHealth);
        Assert.True(Farthest(hall, post) < 7);

        Scenes.Find<ButtonMiniMap>()!.Get<Button>()!.Press();
        battle.Run(.2f);
        squad = Scenes.Find<MiniMapBuildingTroopViewItem>()!;
        Drag(hall.UnitTransform.Position);
        Assert.False(MiniMapService.GetLureData(hall.UniqueId)!.isActiveLure);
        Assert.All(Squad(hall), troop => Assert.False(troop.move!.IsMiniMapLuring));
    }

    /// <summary>Beside it the land is meant, and a wood is no place to stand.</summary>
    [Fact]
    public void A_press_on_a_squad_lifts_it_and_an_order_pressed_twice_is_taken_back()
    {
        using var battle = Start(out var hall);
        var hero = BattleManager.mainHero!.UnitTransform.Position;
        Scenes.Find<ButtonMiniMap>()!.Get<Button>()!.Press();
        battle.Run(.6f);
        var map = Assert.IsType<ScreenMiniMap>(UILoader.TopModal);
        var squad = Assert.Single(map.items.Object.GetAll<MiniMapBuildingTroopViewItem>());
        var words = map.words.text;
        Press(squad.OnWindow.Centre);
        Assert.Equal(Texts.Get("mini_map", "put"), map.words.text);
        var wood = new SceneObject("Wood") { Layer = GameConstant.Faction.Layer.Land, LocalPosition = new(7, -6) }.Add<CircleCollider>();
        (wood.radius, wood.isTrigger) = (2, true);
        Press(Camera.ToWindow(wood.Object.Position));
        Assert.InRange(Vector2.Distance(wood.Object.Position, Now().Place), 2, 4);
        Assert.Equal(words, map.words.text);
        Press(squad.OnWindow.Centre);
        Press(Camera.ToWindow(post));
        var sent = Now();
        Assert.InRange(Vector2.Distance(post, sent.Place), 0, .7f);
        for (var order = 0; order < 2; order++)
        {
            foreach (var isAsBefore in (bool[])[false, true])
            {
                (order == 0 ? map.buttonReturn : map.buttonHoldPosition).Press();
                battle.Run(.4f);
                Assert.Equal(isAsBefore, Now() == sent);
            }
        }
        Press(squad.OnWindow.Centre + new Vector2(squad.OnWindow.Width * .7f, 0));
        battle.Run(1);
        Assert.Null(UILoader.TopModal);
        Assert.Equal(sent, Now());
        Assert.NotEqual(hero, BattleManager.mainHero.UnitTransform.Position);

        (Vector2 Place, bool Holds) Now() => MiniMapService.GetLureData(hall.UniqueId) is { isActiveLure: true } order ? (order.targetLurePosition, order.isHoldPosition) : default;

        void Press(Vector2 place)
        {
            foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, place));
            battle.Run(.4f);
        }
    }

    [Fact]
    public void A_post_is_kept_over_a_call_and_ends_with_its_night_and_one_press_gives_it_again()
    {
        using var battle = Start(out var hall);
        MiniMapService.SetTargetPosition(hall, post);
        battle.GoNight();
        battle.Enemy();
        battle.Run(.2f);
        BattleManager.IsSpawnEnemySuccess = true;
        // the last one falls while the map is open: all that it has changed is as it was
        Scenes.Find<ButtonMiniMap>()!.Get<Button>()!.Press();
        battle.Run(.2f);
        battle.KillAllEnemies();
        UILoader.RemoveAllModals();
        battle.Run(5);
        Assert.Equal((1f, null, false), (Scenes.Find<HoldContainer>()!.canvas.opacity, CameraFollow.Instance!.View, CameraFollow.Instance.stop));
        battle.Run(8);
        Assert.Equal((false, true), (MiniMapService.HasOrders, MiniMapService.HasLastFormation));
        UILoader.RemoveAllModals();
        MiniMapService.SetLastFormation();
        battle.Run(8);
        Assert.True(Farthest(hall, post) < 3);
        Assert.False(MiniMapService.HasLastFormation);

        // led away, by day, at a trot with which they keep up, and by night: sent home they go back to it
        Scenes.FindAll<PlayerRunningController>(inactive: true).Single()._toggleButtonRunning.Press();
        var horn = Scenes.FindAll<LureContainer>().Single().toggle;
        foreach (var isNight in (bool[])[false, true])
        {
            if (isNight)
            {
                battle.GoNight();
                for (var i = 0; i <= BattleManager.Few; i++) battle.Enemy(11001, new(0, 24));
            }
            horn.Press();
            BattleManager.mainHero!.UnitTransform.Position = post;
            battle.Run(1);
            Joystick.Stick = new(isNight ? -1 : 1, 0);
            battle.Run(2);
            Joystick.Stick = default;
            SendBack();
            battle.Run(16);
            Assert.True(Farthest(hall, post) < 3.5f, $"{isNight}: {Farthest(hall, post)}");
        }

        // who has none goes to his own door, without a flag, and is free when the night is over
        MiniMapService.SetCancelLure(hall);
        horn.Press();
        battle.Run(1);
        SendBack();
        battle.Run(9);
        Assert.True(Farthest(hall, hall.UnitTransform.Position) < 4, $"{Farthest(hall, hall.UnitTransform.Position)}");
        Assert.False(MiniMapService.HasOrders);
        MiniMapService.SetTargetPosition(hall, post);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(12);
        Assert.Null(MiniMapService.GetLureData(hall.UniqueId));
    }

    [Fact]
    public void One_press_holds_all_another_frees_them_and_a_closed_game_forgets_no_post()
    {
        using var battle = Start(out var hall);
        var firm = Scenes.FindAll<ButtonFirm>().Single();
        Assert.True(firm.Object.ActiveInHierarchy);
        firm.Get<Button>()!.Press();
        battle.Run(.6f);
        Assert.True(MiniMapService.GetLureData(hall.UniqueId) is { isActiveLure: true });
        firm.Get<Button>()!.Press();
        battle.Run(.6f);
        Assert.False(MiniMapService.HasOrders);

        MiniMapService.SetTargetPosition(hall, post);
        ResumeCampaignService.UpdateResumeData();
        ModeService.SetModeGamePlay(new CampaignInterface(102001));
        SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
        battle.Run(9);
        Assert.Equal(post, MiniMapService.GetLureData(hall.UniqueId)!.targetLurePosition);
        Assert.True(MiniMapService.HasOrders);
        Assert.True(Farthest(hall, post) < 3);
    }

    /// <summary>However often it is pressed.</summary>
    [Fact]
    public void Whom_the_player_has_posted_no_press_of_stay_sets_free()
    {
        using var battle = Start(out var hall);
        var (other, firm) = (battle.Build(32001), Scenes.FindAll<ButtonFirm>().Single());
        MiniMapService.SetTargetPosition(hall, post);
        foreach (var stays in (bool[])[true, false, true])
        {
            firm.Get<Button>()!.Press();
            battle.Run(.6f);
            Assert.Equal((post, stays, stays), (MiniMapService.PostOf(hall.UniqueId)?.Place, MiniMapService.PostOf(other.UniqueId) != null, firm.holds.IsActive));
        }
        // while some stand nowhere, a press means them
        MiniMapService.SetCancelLure(hall);
        battle.Run(.6f);
        firm.Get<Button>()!.Press();
        battle.Run(.6f);
        Assert.All((BuildingDataContainer[])[hall, other], static squad => Assert.NotNull(MiniMapService.PostOf(squad.UniqueId)));
    }

    [Fact]
    public void Who_stays_fights_for_his_own_hall()
    {
        using var battle = Start(out var hall);
        Scenes.FindAll<ButtonFirm>().Single().Get<Button>()!.Press();
        battle.Run(1);
        battle.GoNight();
        var robber = battle.Enemy(at: MiniMapService.GetLureData(hall.UniqueId)!.targetLurePosition + new Vector2(4, 0));
        foreach (var (stat, value) in ((RPGStatType, float)[])[(RPGStatType.MoveSpeed, 0), (RPGStatType.Attack, 0), (RPGStatType.Health, 99999)]) robber.Stats!.GetStat(stat)!.StatBaseValue = value;
        robber.ResetHealth();
        battle.Run(6);
        Assert.Contains(Squad(hall), troop => troop.GetTargetToAttack() == robber);
    }

    [Fact]
    public void Who_stays_steps_out_of_what_a_boss_is_about_to_strike_and_comes_back()
    {
        using var battle = Start(out var hall);
        MiniMapService.SetTargetPosition(hall, post);
        battle.Run(9);
        battle.GoNight();
        for (var i = 0; i <= BattleManager.Few; i++) battle.Enemy(11001, new(0, 24)).Stay();
        var mark = BossMark.Lay(post, 3, 4)!;
        Assert.Contains(Squad(hall), troop => mark.Covers(troop.UnitTransform.Position));
        battle.Run(3.5f);
        Assert.DoesNotContain(Squad(hall), troop => mark.Covers(troop.UnitTransform.Position));
        mark.End();
        battle.Run(4);
        Assert.InRange(Farthest(hall, post), 0, 3);
    }

    /// <summary>The keep stands farther off than whom they meet by themselves.</summary>
    [Fact]
    public void Who_stays_helps_the_keep_next_door_and_comes_back()
    {
        using var battle = Start(out var hall);
        var keep = BattleManager.mainBuilding!;
        var place = keep.UnitTransform.Position + new Vector2(7.5f, 0);
        MiniMapService.SetTargetPosition(hall, place);
        battle.Run(9);
        battle.GoNight();
        for (var i = 0; i <= BattleManager.Few; i++) battle.Enemy(11001, new(0, 24));
        var robber = battle.Enemy(at: keep.UnitTransform.Position - new Vector2(2, 0));
        foreach (var (stat, value) in ((RPGStatType, float)[])[(RPGStatType.MoveSpeed, 0), (RPGStatType.Attack, .1f), (RPGStatType.Health, 99999)]) robber.Stats!.GetStat(stat)!.StatBaseValue = value;
        robber.ResetHealth();
        battle.Run(9);
        Assert.Contains(Squad(hall), troop => troop.GetTargetToAttack() == robber);
        robber.HealthChange(-float.MaxValue);
        battle.Run(9);
        Assert.True(Farthest(hall, place) < 3);
    }

    /// <summary>Some slip past, behind a fence or without one, and bite nobody yet; with others on their way he stays for those.</summary>
    [Theory, InlineData(false, false), InlineData(true, false), InlineData(false, true)]
    public void Who_stays_turns_round_for_who_has_got_past_him_and_comes_back(bool hasFence, bool comes)
    {
        using var battle = Start(out var hall);
        var gate = hasFence ? battle.Build(35002).UnitTransform.Position : new(0, -8);
        var away = new Vector2(0, MathF.Sign(gate.Y));
        var place = gate + away;
        MiniMapService.SetTargetPosition(hall, place);
        battle.Run(12);
        battle.GoNight();
        for (var i = 0; i <= BattleManager.Few; i++) Planted(battle.Enemy(11001, new(30, 24)), attack: 0);
        if (comes) Planted(battle.Enemy(11001, place + away * 9), attack: 0);
        var thief = Planted(battle.Enemy(14001, place - away * 5 + new Vector2(4, 0)), attack: 0);
        var isMet = false;
        for (var step = 0; step < 90; step++, battle.Run(.1f)) isMet |= Squad(hall).Exists(troop => troop.GetTargetToAttack() == thief);
        Assert.Equal(!comes, isMet);
        thief.HealthChange(-float.MaxValue);
        battle.Run(9);
        Assert.InRange(Farthest(hall, place), 0, 3);
    }

    /// <summary>Also if another one has got past and is nearer.</summary>
    [Fact]
    public void Who_was_given_to_a_squad_is_met_before_its_place()
    {
        using var battle = Start(out var hall);
        var place = new Vector2(0, -9);
        MiniMapService.SetTargetPosition(hall, place);
        battle.Run(12);
        battle.GoNight();
        for (var i = 0; i <= BattleManager.Few; i++) Planted(battle.Enemy(11001, new(30, 24)), attack: 0);
        Planted(battle.Enemy(14001, place + new Vector2(4, 4)), attack: 0);
        var given = Planted(battle.Enemy(14001, place - new Vector2(0, 6.5f)), attack: 0);
        var isMet = false;
        for (var i = 0; i < 40 && !isMet; i++, battle.Run(.1f))
        {
            given.Mind(Squad(hall)[0], 1);
            isMet = Squad(hall).Exists(troop => troop.GetTargetToAttack() == given);
        }
        Assert.True(isMet);
    }

    /// <summary>He comes for a press, wherever the hero is, and not since he passes with the others.</summary>
    [Fact]
    public void By_night_one_press_calls_also_who_was_told_to_stay_and_the_next_day_changes_nothing()
    {
        using var battle = Start(out var hall);
        var (other, horn, hero) = (battle.Build(32001), Scenes.FindAll<LureContainer>().Single().toggle, BattleManager.mainHero!.UnitTransform);
        MiniMapService.SetTargetPosition(hall, post);
        battle.Run(8);
        battle.GoNight();
        horn.on = true;
        hero.Position = post + new Vector2(1, 0);
        battle.Run(6);
        Check(false);
        horn.on = false;
        hero.Position = post + new Vector2(0, 30);
        battle.Run(1);
        // two quick presses are one
        horn.Press();
        horn.Press();
        battle.Run(.2f);
        Check(true);
        battle.Enemy();
        battle.Run(.2f);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(14);
        Check(true);

        // who follows since last night is called once more, who was only let go of comes again, and a new order of his own ends it for him alone
        battle.GoNight();
        foreach (var follow in (bool[])[true, false, true])
        {
            if (follow) horn.Press(); else SendBack();
            battle.Run(1);
            Assert.Equal(follow, horn.on);
        }
        Check(true);
        MiniMapService.SetTargetPosition(hall, post);
        battle.Run(1);
        Check(false);

        void Check(bool isFetched) => Assert.Equal((true, true, isFetched), (horn.on, Squad(other).TrueForAll(HeroLure.IsHis), Squad(hall).TrueForAll(HeroLure.IsHis)));
    }

    static void SendBack() => Scenes.Find<LureContainer>()!.goBack.Press();

    /// <summary>He stays where he is, and nobody puts him to bed.</summary>
    static EnemyDataContainer Planted(EnemyDataContainer guest, float attack)
    {
        foreach (var (stat, value) in ((RPGStatType, float)[])[(RPGStatType.MoveSpeed, 0), (RPGStatType.Attack, attack), (RPGStatType.Health, 99999)]) guest.Stats!.GetStat(stat)!.StatBaseValue = value;
        guest.ResetHealth();
        return guest;
    }

    /// <summary>A guest who waits on the other side of the gate draws nobody out; one who knocks at it is met there.</summary>
    [Theory]
    [InlineData(3.5f, false)]
    [InlineData(.9f, true)]
    public void Who_guards_a_gate_fights_at_it_and_not_before_it(float beyond, bool isMet)
    {
        using var battle = Start(out var hall);
        var gate = battle.Build(35002).UnitTransform.Position;
        var away = new Vector2(0, MathF.Sign(gate.Y));
        MiniMapService.SetTargetPosition(hall, gate - away);
        battle.Run(12);
        battle.GoNight();
        var guest = Planted(battle.Enemy(at: gate + away * beyond), attack: 0);
        battle.Run(6);
        Assert.Equal(isMet, Squad(hall).Exists(troop => troop.GetTargetToAttack() == guest));
        Assert.InRange(Farthest(hall, gate - away), 0, 2.8f);
    }

    /// <summary>Also whoever has his place beside the hero where the fence is, and a guest of the hold who comes when all others have their order.</summary>
    [Theory]
    [InlineData(32001, true, 8)]
    [InlineData(32001, false, 8)]
    [InlineData(32002, true, 2.5f)]
    public void Who_is_at_a_gate_with_the_hero_leaves_it_only_with_him(int home, bool follows, float beyond)
    {
        using var battle = Battle.Start(101001, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Run(3.5f);
        battle.Build(31001, 2);
        var gate = battle.Build(35002).UnitTransform.Position;
        battle.Build(home, 3);
        var (hero, horn) = (BattleManager.mainHero!.UnitTransform, Scenes.FindAll<LureContainer>().Single().toggle);
        hero.Position = gate + new Vector2(1.7f, -.5f);
        battle.Run(1);
        horn.on = true;
        battle.Run(5);
        if (!follows) Scenes.FindAll<ButtonFirm>().Single().Get<Button>()!.Press();
        battle.GoNight();
        if (!follows) BattleManager.SpawnAlly(22001, 1, new(6, 2));
        for (var i = 0; i < 12; i++) Planted(battle.Enemy(at: gate + new Vector2(0, beyond + i)), attack: 0);
        var farthest = float.MinValue;
        for (var step = 0; step < 40; step++)
        {
            battle.Run(.2f);
            farthest = Math.Max(farthest, BattleManager.allyList.Max(static troop => troop.UnitTransform.Position.Y));
        }
        Assert.True(farthest < gate.Y, $"{farthest}");
        if (!follows) return;
        hero.Position = gate + new Vector2(0, 4);
        battle.Run(5);
        Assert.All(BattleManager.allyList, troop => Assert.True(troop.UnitTransform.Position.Y > gate.Y + 1));
    }

    /// <summary>An archer shoots over the fence from farther off than they would go by themselves.</summary>
    [Fact]
    public void Who_stays_goes_for_whoever_shoots_at_him_and_comes_back()
    {
        using var battle = Start(out var hall);
        var gate = battle.Build(35002).UnitTransform.Position;
        var away = new Vector2(0, MathF.Sign(gate.Y));
        MiniMapService.SetTargetPosition(hall, gate - away);
        battle.Run(12);
        battle.GoNight();
        for (var i = 0; i <= BattleManager.Few; i++) battle.Enemy(11001, new(0, 24));
        var archer = Planted(battle.Enemy(12001, gate + away * 2.5f), attack: .1f);
        battle.Run(6);
        Assert.Contains(Squad(hall), troop => troop.GetTargetToAttack() == archer);
        archer.HealthChange(-float.MaxValue);
        battle.Run(9);
        Assert.InRange(Farthest(hall, gate - away), 0, 2.8f);
    }

    [Fact]
    public void Archers_stand_behind_the_footmen_who_come_when_somebody_is_upon_them()
    {
        using var battle = Start(out var hall);
        var loft = battle.Build(32001);
        foreach (var home in (BuildingDataContainer[])[hall, loft]) MiniMapService.SetTargetPosition(home, post);
        battle.Run(12);
        float Line(BuildingDataContainer home) => Squad(home).Average(static troop => troop.UnitTransform.Position.Y);
        Assert.InRange(Line(loft) - Line(hall), .7f, 3);

        battle.GoNight();
        for (var i = 0; i <= BattleManager.Few; i++) battle.Enemy(11001, new(0, 24));
        var archer = Squad(loft)[0];
        archer.UnitTransform.Position = post - new Vector2(0, 6);
        var guest = battle.Enemy(at: archer.UnitTransform.Position - new Vector2(0, .8f));
        foreach (var (stat, value) in ((RPGStatType, float)[])[(RPGStatType.MoveSpeed, 0), (RPGStatType.Attack, .1f), (RPGStatType.Health, 99999)]) guest.Stats!.GetStat(stat)!.StatBaseValue = value;
        guest.ResetHealth();
        var isHelped = false;
        for (var step = 0; step < 80 && !isHelped; step++)
        {
            battle.Run(.1f);
            isHelped = Squad(hall).Exists(troop => Vector2.Distance(troop.UnitTransform.Position, guest.UnitTransform.Position) < 3);
        }
        Assert.True(isHelped);
    }

    /// <summary>Two archers shoot him down a few steps beside his soldiers, who have their order. With a fence between they stay on their side of it.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_stays_helps_the_hero_who_is_shot_at_within_sight_and_comes_back(bool hasFence)
    {
        using var battle = Start(out var hall);
        var gate = hasFence ? battle.Build(35002).UnitTransform.Position : new(0, -8);
        var away = new Vector2(0, MathF.Sign(gate.Y));
        MiniMapService.SetTargetPosition(hall, gate - away);
        battle.Run(12);
        battle.GoNight();
        for (var i = 0; i <= BattleManager.Few; i++) Planted(battle.Enemy(11001, gate - away * 13 + new Vector2(i * .2f, 0)), attack: 0);
        var hero = BattleManager.mainHero!;
        hero.UnitTransform.Position = gate + away * 2;
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        hero.ResetHealth();
        var archer = Planted(battle.Enemy(12001, gate + away * 6), attack: .1f);
        var isHelped = false;
        for (var step = 0; step < 80; step++, battle.Run(.1f)) isHelped |= Squad(hall).Exists(troop => troop.GetTargetToAttack() == archer);
        Assert.Equal(!hasFence, isHelped);
        archer.HealthChange(-float.MaxValue);
        battle.Run(9);
        Assert.InRange(Farthest(hall, gate - away), 0, 2.8f);
    }

    /// <summary>Beside their road somebody is upon an archer.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_stays_leaves_his_road_only_as_long_as_nobody_comes_there(bool comes)
    {
        using var battle = Start(out var hall);
        var loft = battle.Build(32001);
        MiniMapService.SetTargetPosition(hall, post);
        MiniMapService.SetTargetPosition(loft, post + new Vector2(7, 2));
        battle.Run(12);
        battle.GoNight();
        Planted(battle.Enemy(at: Squad(loft)[0].UnitTransform.Position + new Vector2(.8f, 0)), attack: .1f);
        if (comes) Planted(battle.Enemy(at: post - new Vector2(0, 10)), attack: 0);
        var farthest = 0f;
        for (var step = 0; step < 60; step++)
        {
            battle.Run(.1f);
            farthest = Math.Max(farthest, Farthest(hall, post));
        }
        Assert.Equal(comes, farthest < 3.5f);
    }

    /// <summary>A crowd that beats down a gate is no sight to watch from one's post.</summary>
    [Fact]
    public void Who_stays_behind_a_fence_fights_whoever_strikes_at_it()
    {
        using var battle = Start(out var hall);
        var gate = battle.Build(35002).UnitTransform.Position;
        var away = new Vector2(0, MathF.Sign(gate.Y));
        MiniMapService.SetTargetPosition(hall, gate - 2.5f * away);
        battle.Run(12);
        battle.GoNight();
        List<UnitBattleInterface> crowd = [];
        for (var i = 0; i < 5; i++) crowd.Add(battle.Enemy(at: gate + new Vector2(.3f * i, 0) + away * 2));
        foreach (var guest in crowd)
        {
            foreach (var (stat, value) in ((RPGStatType, float)[])[(RPGStatType.Attack, 0), (RPGStatType.Health, 99999)]) guest.Stats!.GetStat(stat)!.StatBaseValue = value;
            guest.ResetHealth();
        }
        battle.Run(10);
        Assert.All(Squad(hall), troop => Assert.Contains(troop.GetTargetToAttack(), crowd));
    }

    /// <summary>The way around to him leads out through the gate.</summary>
    [Fact]
    public void Who_stays_behind_a_fence_waits_there_for_who_strikes_at_it_beside_the_gate()
    {
        using var battle = Start(out var hall, 101003);
        var gate = battle.Build(35002).UnitTransform.Position;
        var away = new Vector2(0, MathF.Sign(gate.Y));
        MiniMapService.SetTargetPosition(hall, gate - away);
        battle.Run(12);
        battle.GoNight();
        for (var i = 0; i <= BattleManager.Few; i++) Planted(battle.Enemy(11001, gate - away * 13 + new Vector2(i * .2f, 0)), attack: 0);
        var fence = BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.SmallWall) && one.IsStanding).Select(static one => one.UnitTransform.Position).MinBy(at => MathF.Abs(Vector2.Distance(at, gate) - 3.3f));
        var guest = Planted(battle.Enemy(at: fence + away * .8f), attack: .1f);
        var farthest = float.MinValue;
        for (var step = 0; step < 60; step++)
        {
            battle.Run(.1f);
            farthest = Math.Max(farthest, Squad(hall).Max(troop => (troop.UnitTransform.Position.Y - gate.Y) * away.Y));
        }
        Assert.True(guest.GetTargetToAttack()?.Is(UnitTag.SmallWall));
        Assert.InRange(farthest, -3, .3f);
    }

    /// <summary>Led to a road together, they get a flag each. One press calls them from there, and who is sent back to his stays while the others follow.</summary>
    [Fact]
    public void Some_can_be_left_on_a_road_while_the_others_follow_the_hero()
    {
        using var battle = Start(out var hall);
        var (loft, hero, horn) = (battle.Build(32001), BattleManager.mainHero!.UnitTransform, Scenes.FindAll<LureContainer>().Single().toggle);
        battle.Run(1);
        horn.Press();
        hero.Position = post;
        battle.Run(9);
        Scenes.FindAll<ButtonFirm>().Single().Get<Button>()!.Press();
        battle.Run(3);
        var (flag, other) = (MiniMapService.PostOf(hall.UniqueId)!.Value.Place, MiniMapService.PostOf(loft.UniqueId));
        battle.GoNight();
        horn.Press();
        battle.Run(1);
        Assert.All(BattleManager.allyList, static troop => Assert.True(HeroLure.IsHis(troop)));
        MiniMapService.SetTargetPosition(hall, flag);
        battle.Run(1);
        Assert.Equal((true, false), (Squad(loft).TrueForAll(HeroLure.IsHis), Squad(hall).Exists(HeroLure.IsHis)));
        hero.Position = post + new Vector2(0, 20);
        battle.Run(9);
        Assert.InRange(Farthest(hall, post), 0, 5);
        Assert.True(Farthest(loft, hero.Position) < 5);
        SendBack();
        battle.Run(.2f);
        Assert.Equal((flag, other), (MiniMapService.PostOf(hall.UniqueId)?.Place, MiniMapService.PostOf(loft.UniqueId)));
    }

    [Fact]
    public void Who_is_sent_home_fights_on_his_way_as_soon_as_he_is_near()
    {
        using var battle = Start(out var hall, 101003);
        var home = hall.UnitTransform.Position;
        battle.GoNight();
        for (var i = 0; i <= BattleManager.Few; i++) Planted(battle.Enemy(11001, home + new Vector2(30, i * .2f)), attack: 0);
        var guest = Planted(battle.Enemy(at: home + new Vector2(8, -1)), attack: 0);
        foreach (var troop in Squad(hall)) troop.UnitTransform.Position = home + new Vector2(10, -1);
        MiniMapService.SetTargetPosition(hall, home - new Vector2(0, 1), isLeft: true);
        battle.Run(2.5f);
        Assert.True(guest.CurrentHealth < guest.MaxHealth);
        Assert.All(Squad(hall), troop => Assert.InRange(troop.UnitTransform.Position.X - home.X, 5, 12));
    }

    /// <summary>A crowd strikes at their feet, and somebody strikes their hall, too, where the hero is by then.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_fights_far_away_breaks_off_when_the_hero_rides_on_or_sends_him_home(bool follows)
    {
        using var battle = Start(out var hall, 101003);
        var (hero, home, horn) = (BattleManager.mainHero!.UnitTransform, hall.UnitTransform.Position, Scenes.FindAll<LureContainer>().Single().toggle);
        var far = home + new Vector2(25, 0);
        battle.GoNight();
        hero.Position = far;
        foreach (var troop in Squad(hall))
        {
            BattleManager.BonusStats(troop, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            troop.ResetHealth();
            troop.UnitTransform.Position = far;
        }
        for (var i = 0; i < 12; i++)
        {
            var guest = Planted(battle.Enemy(at: far + Exact.Turn(new(1.5f, 0), 30 * i)), attack: .1f);
            guest.Stats!.GetStat(RPGStatType.MoveSpeed)!.StatBaseValue = 1.5f;
        }
        Planted(battle.Enemy(at: home + new Vector2(1.5f, -1)), attack: .1f);
        horn.Press();
        battle.Run(5);
        Assert.All(Squad(hall), static troop => Assert.NotNull(troop.GetTargetToAttack()));
        if (follows) hero.Position = home - new Vector2(0, 2); else SendBack();
        battle.Run(25 / Squad(hall)[0].GetStat(RPGStatType.MoveSpeed) + 3);
        Assert.InRange(Farthest(hall, home), 0, 8);
        if (follows) Assert.Contains(Squad(hall), static troop => troop.GetTargetToAttack() != null);
    }

    [Fact]
    public void Who_was_sent_home_goes_for_whoever_breaks_a_fence_within_sight_and_comes_back()
    {
        using var battle = Start(out var hall, 101003);
        var gate = battle.Build(35002).UnitTransform.Position;
        var (away, home) = (new Vector2(0, MathF.Sign(gate.Y)), hall.UnitTransform.Position);
        MiniMapService.SetTargetPosition(hall, home - new Vector2(0, 1), isLeft: true);
        battle.Run(3);
        battle.GoNight();
        for (var i = 0; i <= BattleManager.Few; i++) Planted(battle.Enemy(11001, home - away * 30 + new Vector2(i * .2f, 0)), attack: 0);
        var fence = BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.SmallWall) && one.IsStanding).Select(static one => one.UnitTransform.Position).MinBy(at => MathF.Abs(Vector2.Distance(at, home) - 14));
        var guest = Planted(battle.Enemy(at: fence + away * .8f), attack: .1f);
        battle.Run(10);
        Assert.All(Squad(hall), troop => Assert.InRange(Vector2.Distance(troop.UnitTransform.Position, guest.UnitTransform.Position), 0, 5));
        guest.HealthChange(-float.MaxValue);
        battle.Run(12);
        Assert.InRange(Farthest(hall, home), 0, 4);
    }

    /// <summary>A hall that becomes a house leaves no flag behind that nobody can take away.</summary>
    [Fact]
    public void Guests_of_a_favor_stay_too_also_without_any_hall()
    {
        using var battle = Start(out var hall);
        var firm = Scenes.FindAll<ButtonFirm>().Single().Get<Button>()!;
        MiniMapService.SetTargetPosition(hall, post);
        BuildingService.Replace(32002, 33001);
        BattleManager.mainHero!.UnitTransform.Position = post;
        firm.Press();
        battle.Run(.4f);
        Assert.Equal((true, null), (MiniMapService.HasOrders, MiniMapService.PostOf(hall.UniqueId)));
        battle.GoNight();
        for (var i = 0; i <= BattleManager.Few; i++) battle.Enemy(11001, new(0, 24));
        var (guest, spider) = (BattleManager.SpawnAlly(21001, 1, new(0, -2))!, BattleManager.SpawnAlly(21019, 1, new(0, -2))!);
        BattleManager.mainHero.UnitTransform.Position = post + new Vector2(9, 0);
        battle.Run(9);
        Assert.InRange(Vector2.Distance(guest.UnitTransform.Position, post), 0, 3.5f);
        // which is no soldier
        Assert.InRange(Vector2.Distance(spider.UnitTransform.Position, BattleManager.mainHero.UnitTransform.Position), 0, 4);
        MiniMapService.SetAllFree();
        battle.Run(4);
        Assert.True(Vector2.Distance(guest.UnitTransform.Position, post) > 4);

        // where the hero leads the others they will stay, too, though none of them is there by day
        var (halls, horn) = (battle.Build(32001), Scenes.FindAll<LureContainer>().Single().toggle);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(14);
        foreach (var place in (Vector2[])[post, post + new Vector2(4, 0)])
        {
            BattleManager.mainHero.UnitTransform.Position = place;
            // by day he calls nobody from his post
            if (MiniMapService.HasOrders) firm.Press();
            horn.Press();
            battle.Run(.5f);
            firm.Press();
            battle.Run(.4f);
        }
        Assert.All((BuildingDataContainer[])[halls, BuildingService.Keep!], squad => Assert.InRange(MiniMapService.GetLureData(squad.UniqueId)!.targetLurePosition.X, 3, 5));
    }

    /// <summary>One key: by day they stay, by night they are sent back. Who presses it just as that changes still means what it was. No cards lie over this morning.</summary>
    [Theory, InlineData(.2f, false), InlineData(1, true)]
    public void Nobody_is_sent_back_or_told_to_stay_by_a_press_that_came_a_moment_too_late(float late, bool counts)
    {
        using var battle = Battle.Start(102001);
        battle.Run(1);
        battle.Build(31001, 2);
        battle.Build(32002);
        battle.Run(1);
        var told = new List<string>();
        EventGamePlayManager.Listen(EventName.GamePlay.TroopsHome, () => told.Add("home"));
        EventGamePlayManager.Listen(EventName.GamePlay.TroopsStay, () => told.Add("stay"));
        Scenes.Find<LureContainer>()!.toggle.Press();
        battle.GoNight();
        Press();
        battle.Run(3);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        while (NightAndDayManager.Instance!.isStartNight) Host.Step();
        Press();
        Assert.Equal(counts ? ["home", "stay"] : [], told);

        void Press()
        {
            battle.Run(late);
            Input.Push(new(InputKind.KeyDown, Key: Key.F));
            battle.Run(.1f);
            Input.Push(new(InputKind.KeyUp, Key: Key.F));
            battle.Run(.4f);
        }
    }

    /// <summary>Who follows the hero has no flag, also while he fights; while a boss is about to strike he stays by the hero.</summary>
    [Fact]
    public void Of_two_orders_the_last_one_counts()
    {
        using var battle = Start(out var hall);
        var (firm, horn) = (Scenes.FindAll<ButtonFirm>().Single().Get<Button>()!, Scenes.FindAll<LureContainer>().Single().toggle);
        void Check(bool stays, bool follows) => Assert.Equal((stays, follows, follows),
            (MiniMapService.HasOrders, horn.on, Squad(hall).Exists(static troop => troop.move!.IsLuring)));
        firm.Press();
        battle.GoNight();
        Check(true, false);
        BattleManager.mainHero!.UnitTransform.Position = Squad(hall)[0].UnitTransform.Position;
        horn.Press();
        battle.Run(4);
        Check(false, true);
        var enemy = battle.Enemy(at: BattleManager.mainHero.UnitTransform.Position + new Vector2(1.5f, 0));
        foreach (var (stat, value) in ((RPGStatType, float)[])[(RPGStatType.MoveSpeed, 0), (RPGStatType.Attack, 0), (RPGStatType.Health, 99999)]) enemy.Stats!.GetStat(stat)!.StatBaseValue = value;
        enemy.ResetHealth();
        battle.Run(2);
        Assert.Equal((true, false, false), (horn.on, MiniMapService.HasOrders, Squad(hall).Exists(static troop => troop.move!.IsLuring)));
        BossMark.Lay(new(0, 30), 1, 8);
        battle.Run(7);
        Check(false, true);
        SendBack();
        battle.Run(.4f);
        Check(true, false);
    }

    [Fact]
    public void Who_stays_in_the_middle_of_a_call_stays_by_the_hero_and_nobody_else_loses_his_post()
    {
        using var battle = Start(out var hall);
        var other = battle.Build(32001);
        battle.Run(3);
        MiniMapService.SetAllHoldPosition();
        MiniMapService.SetTargetPosition(other, post);
        battle.GoNight();
        foreach (var fallen in Squad(other)) fallen.HealthChange(-float.MaxValue);
        var horn = Scenes.FindAll<LureContainer>().Single().toggle;
        horn.Press();
        battle.Run(.5f);
        var hero = BattleManager.mainHero!.UnitTransform.Position;
        Assert.Contains(Squad(hall), static troop => troop.move!.IsLuring);
        Assert.Empty(Squad(other));
        MiniMapService.StandFirm();
        battle.Run(.2f);

        void Agree()
        {
            Assert.True(MiniMapService.isHoldOverall);
            Assert.True(Vector2.Distance(hero, MiniMapService.GetLureData(hall.UniqueId)!.targetLurePosition) < 1);
            Assert.Equal(post, MiniMapService.GetLureData(other.UniqueId)!.targetLurePosition);
        }
        Assert.False(horn.on);
        Agree();
        ResumeCampaignService.UpdateResumeData();
        ModeService.SetModeGamePlay(new CampaignInterface(102001));
        SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
        battle.Run(9);
        Agree();
    }

    [Fact]
    public void All_hold_until_the_player_says_otherwise_or_the_night_is_over_and_the_switch_says_so()
    {
        using var battle = Start(out var hall);
        void Agree(bool holds) => Assert.Equal((holds, holds), (MiniMapService.isHoldOverall, MiniMapService.GetLureData(hall.UniqueId) is { isHoldPosition: true }));
        MiniMapService.SetAllHoldPosition();
        Agree(true);

        ResumeCampaignService.UpdateResumeData();
        ModeService.SetModeGamePlay(new CampaignInterface(102001));
        SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
        battle.Run(9);
        Agree(true);
        MiniMapService.SetAllHoldPosition();
        Agree(false);

        MiniMapService.SetAllHoldPosition();
        battle.WinNight();
        battle.Run(3);
        Agree(false);
    }

    [Fact]
    public void The_button_shows_from_where_somebody_comes_and_who_is_next()
    {
        using var battle = Battle.Start(103003, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Run(1);
        var gates = Scenes.Find<SpawnPointManager>()!.spawnPoints;
        foreach (var gate in gates)
            EventGamePlayManager.Emit(EventName.GamePlay.IndicatorShow, new IndicatorDelivery { id = gate.id, enemyDatas = [new() { enemyId = 11001, spawnNumber = 1, indicatorTime = gate == gates[0] ? 0 : 9 }] });
        battle.Run(1);
        var map = Scenes.Find<MiniMapBattleController>()!;
        Assert.True(map.Object.ActiveInHierarchy);
        Assert.Equal(Scenes.FindAll<WaveMarker>().Select(static mark => mark.order.text), map.Coming.Select(static way => way.Order));
        Assert.Equal(gates[0].GetSpawnPointPosition(), Assert.Single(map.Coming, static way => way.IsNext).Place);

        // nobody can be sent yet
        map.Press();
        battle.Run(.3f);
        var screen = Assert.IsType<ScreenMiniMap>(UILoader.TopModal);
        Assert.False(screen.orders.Object.ActiveSelf);
        screen.OnPressPop().Forget();
        battle.Run(.5f);

        // the marks on the field tell more
        Scenes.Find<WaveMarker>()!.Touch.Click!(default);
        battle.Run(.5f);
        var rows = Assert.IsType<ScreenEnemyWaveInfo>(UILoader.TopModal).list.Object.GetAll<EnemyInfoViewItem>();
        Assert.Equal((1 + Entourage.Friends(11001).Count(), 0), (rows.Count, Time.Scale));
        UILoader.PopModal().Forget();
        battle.Run(1);
        Assert.Equal(1, Time.Scale);
    }
}
