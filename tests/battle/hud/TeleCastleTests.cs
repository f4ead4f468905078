namespace Lanternhold.Tests;

public class TeleCastleTests
{
    [Fact]
    public void By_day_the_hero_is_home_at_once_and_by_night_the_key_has_him_ride_there()
    {
        using var battle = Battle.Start(102001, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Run(4);
        var (hero, home) = (BattleManager.mainHero!.UnitTransform, Scenes.Find<TeleCastle>()!);
        Assert.True(home.Object.ActiveInHierarchy);
        hero.Position = new(0, -15);
        Joystick.RideTo(new(0, -18));
        home.Get<Button>()!.Press();
        battle.Run(1);
        Assert.InRange(Vector2.Distance(hero.Position, BattleManager.mainBuilding!.UnitTransform.Position), 1, 4);
        // who is there needs no way, on whichever side: it is not seen, and a press moves nobody
        foreach (var side in (Vector2[])[new(3.4f, 0), new(-3.4f, 0), new(0, 3.4f), TeleCastle.Door])
        {
            hero.Position = BattleManager.mainBuilding.UnitTransform.Position + side;
            battle.Run(.1f);
            var (before, orders) = (hero.Position, Joystick.Orders);
            home.Get<Button>()!.Press();
            battle.Run(.1f);
            Assert.Equal((0, before, orders), (home.Get<Button>()!.opacity, hero.Position, Joystick.Orders));
        }
        battle.GoNight();
        Assert.False(home.Object.ActiveInHierarchy);
        hero.Position = new(0, -12);
        Input.Push(new(InputKind.KeyDown, Key: Key.Q));
        battle.Run(.2f);
        Assert.InRange(hero.Position.Y, -11.9f, -10);
        battle.Run(3);
        Assert.InRange(Vector2.Distance(hero.Position, BattleManager.mainBuilding.UnitTransform.Position), 1, 5);
    }

    /// <summary>In the upper left corner lie the day, what may be lost, and what the boss will ask for.</summary>
    [Theory, InlineData(105005, -14, 8), InlineData(106005, 14, -8)]
    public void Who_was_sent_home_sees_the_keep_beside_what_is_to_be_read(int stage, float x, float y)
    {
        using var battle = RoadGuardTests.Start(stage);
        battle.GoNight();
        var (keep, hero, hidden, areas) = (BattleManager.mainBuilding!.UnitTransform.Position, BattleManager.mainHero!, 0, new List<Rect>());
        hero.UnitTransform.Position = keep + new Vector2(x, y);
        Input.Push(new(InputKind.KeyDown, Key: Key.Q));
        for (var look = 0; look < 40; look++)
        {
            battle.Run(.5f);
            hero.ResetHealth();
            Scenes.Find<HudRoom>()!.Collect(areas);
            if (areas.Exists(Camera.ToWindow(keep + new Vector2(0, 2.2f), new(1, 1.5f)).Overlaps)) hidden++;
        }
        Assert.InRange(hidden, 0, 6);
    }

    /// <summary>He has only looked at another building.</summary>
    [Fact]
    public void Who_strikes_the_key_over_a_sheet_means_the_keep_with_the_next_one()
    {
        using var battle = Battle.Start(102001, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        EconomyInGameService.SetCoin(1000);
        battle.Run(4);
        var (keep, other) = (BattleManager.mainBuilding!, BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Tower) && BuildingService.CanBuild(one)));
        var (own, others) = (keep.Level, other.Level);
        PickStraitManager.ShowStrait(other).Forget();
        battle.Run(2);
        foreach (var key in (Key[])[Key.Q, Key.Space])
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(2);
        }
        Assert.Equal((own + 1, others), (keep.Level, other.Level));
    }

    /// <summary>One gnaws at the side on which he stands.</summary>
    [Theory, InlineData(-4), InlineData(-14)]
    public void By_night_the_key_leads_to_the_side_where_most_of_them_are_at_the_keep(float y)
    {
        using var battle = Battle.Start(102001);
        battle.GoNight();
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position);
        hero.Position = keep + new Vector2(0, y);
        foreach (var place in (Vector2[])[new(0, -2), new(-1, 2), new(0, 2), new(1, 2)])
        {
            var guest = battle.Enemy(at: keep + place);
            BattleManager.BonusStats(guest, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            guest.ResetHealth();
        }
        battle.Run(1);
        Input.Push(new(InputKind.KeyDown, Key: Key.Q));
        battle.Run(.1f);
        Assert.True(Joystick.Goal!.Value.Y > keep.Y);
    }

    /// <summary>Three on the side on which he stands have almost had enough, or are still on their way.</summary>
    [Theory, InlineData(2, .002f), InlineData(9, .03f)]
    public void By_night_the_key_leads_to_the_side_where_most_light_is_going(int away, float left)
    {
        using var battle = Battle.Start(102001);
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        var place = keep.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = place - new Vector2(0, 14);
        foreach (var (x, y, thirst) in ((int, int, float)[])[(-1, -away, left), (0, -away, left), (1, -away, left), (0, 2, .03f)])
        {
            var thief = battle.Enemy(14001, place + new Vector2(x, y));
            thief.Mind(keep, 99);
            (thief.Thirst, thief.Sip) = (thirst, .0001f);
        }
        battle.Run(.5f);
        Input.Push(new(InputKind.KeyDown, Key: Key.Q));
        battle.Run(.1f);
        Assert.True(Joystick.Goal!.Value.Y > place.Y);
    }

    /// <summary>They are still on their way, or his bow reaches them already.</summary>
    [Theory, InlineData(8, 0), InlineData(2, 99)]
    public void By_night_the_key_leads_to_the_side_from_which_help_is_called(float y, float reach)
    {
        using var battle = Battle.Start(102001);
        battle.GoNight();
        var (hero, keep) = (BattleManager.mainHero!, BattleManager.mainBuilding!.UnitTransform.Position);
        hero.UnitTransform.Position = keep + new Vector2(0, -14);
        BattleManager.BonusStats(hero, RPGStatType.AttackRange, new(RPGStatModType.BaseAdd, reach));
        for (var x = -2; x <= 2; x++)
        {
            var guest = battle.Enemy(at: keep + new Vector2(x, y));
            BattleManager.BonusStats(guest, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            guest.ResetHealth();
        }
        battle.Run(1);
        Input.Push(new(InputKind.KeyDown, Key: Key.Q));
        battle.Run(5);
        Assert.True(hero.UnitTransform.Position.Y > keep.Y);
    }

    /// <summary>Others fight near the keep, on its other side; or nobody has come yet.</summary>
    [Theory, InlineData(14001), InlineData(0)]
    public void By_night_the_key_leads_to_the_side_from_which_thieves_come(int thief)
    {
        using var battle = Battle.Start(102001, waves: thief == 0);
        if (thief == 0) Town.GoTo(ModeService.GetMaxWave() - 1);
        battle.GoNight();
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position);
        hero.Position = keep + new Vector2(14, 0);
        if (thief > 0)
        {
            BattleManager.SpawnAlly(21001, 1, keep + new Vector2(0, 9));
            foreach (var (kind, place) in ((int, Vector2)[])[(thief, keep - new Vector2(0, 20)), (11001, keep + new Vector2(0, 9.5f))]) BattleManager.BonusStats(battle.Enemy(kind, place), RPGStatType.Attack, new(RPGStatModType.TotalPercent, -.99f));
        }
        battle.Run(.5f);
        Assert.Equal(thief > 0 ? 2 : 0, BattleManager.enemyList.Count);
        Input.Push(new(InputKind.KeyDown, Key: Key.Q));
        battle.Run(.1f);
        var side = Joystick.Goal!.Value - keep;
        for (var step = 0; step < 6000 && BattleManager.enemyList.Count == 0; step++) Host.Step();
        Assert.True(Vector2.Dot(side.Direction(), (BattleManager.enemyList[0].UnitTransform.Position - keep).Direction()) > .7f);
    }

    [Fact]
    public void Who_is_at_the_keep_goes_on_to_its_other_side()
    {
        using var battle = Battle.Start(102001);
        battle.GoNight();
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position);
        foreach (var place in (Vector2[])[new(-.6f, -4), new(.6f, -4), new(0, 4)])
        {
            var thief = battle.Enemy(16001, keep + place);
            thief.Mind(BattleManager.mainBuilding, 99);
            BattleManager.BonusStats(thief, RPGStatType.Attack, new(RPGStatModType.TotalPercent, -.99f));
        }
        hero.Position = keep + new Vector2(14, 0);
        battle.Run(5);
        // where most of them are, while others are on the opposite side
        var most = TeleCastle.Striker(BattleManager.mainBuilding!)!.UnitTransform.Position - keep;
        Assert.Contains(BattleManager.enemyList, one => one.GetTargetToAttack() == BattleManager.mainBuilding && Vector2.Dot(one.UnitTransform.Position - keep, most) < 0);
        hero.Position = keep + most.UpTo(4);
        Input.Push(new(InputKind.KeyDown, Key: Key.Q));
        Host.Step();
        Assert.True(Vector2.Dot(Joystick.Goal!.Value - keep, most) < 0);
    }

    /// <summary>He is held for a moment, or stands there already and reads so.</summary>
    [Theory, InlineData(14, false), InlineData(4, true)]
    public void In_a_crowd_the_key_never_does_nothing(float away, bool isThere)
    {
        using var battle = Battle.Start(102001);
        battle.GoNight();
        var (hero, keep) = (BattleManager.mainHero!, BattleManager.mainBuilding!.UnitTransform.Position);
        hero.UnitTransform.Position = keep - new Vector2(0, away);
        for (var i = 0; i < 12; i++) BattleManager.BonusStats(battle.Enemy(at: hero.UnitTransform.Position + Exact.Turn(new(1.2f, 0), i * 30)), RPGStatType.Attack, new(RPGStatModType.TotalPercent, -.99f));
        battle.Run(.5f);
        if (!isThere) EffectInGameService.AddEffect(EffectFactory.Get(EnumBase.EffectID.Stun)?.SetDuration(1, this), hero);
        var told = "";
        UILoader.Asked += Hear;
        Input.Push(new(InputKind.KeyDown, Key: Key.Q));
        battle.Run(4);
        UILoader.Asked -= Hear;
        Assert.InRange(Vector2.Distance(hero.UnitTransform.Position, keep), 1, 5);
        Assert.Equal(isThere ? Texts.Get("battle", "to_keep_there") : "", told);

        void Hear(string window, object? words) => told = $"{words}";
    }

    /// <summary>One beside the keep has just come up.</summary>
    [Fact]
    public void The_key_means_the_keep_and_no_golden_place()
    {
        using var battle = Battle.Start(102001);
        battle.GoNight();
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = keep - new Vector2(0, 14);
        BossMark.LayGoal(keep + TeleCastle.Door - new Vector2(1.5f, 0), 1, 5);
        Input.Push(new(InputKind.KeyDown, Key: Key.Q));
        battle.Run(.1f);
        Assert.InRange(Vector2.Distance(Joystick.Goal!.Value, keep + TeleCastle.Door), 0, .5f);
    }

    /// <summary>The day is over, and so the button went below the finger.</summary>
    [Theory, InlineData(.5f, false), InlineData(1.5f, true)]
    public void A_press_on_a_button_that_has_just_gone_sends_nobody_there(float after, bool rides)
    {
        using var battle = Battle.Start(102001, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        // where the land goes on below the buttons
        Screen.Resize(new(1440, 810));
        battle.Run(4);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -12);
        battle.Run(1);
        var button = Scenes.Find<TeleCastle>()!.Get<Button>()!;
        Assert.True(button.IsActive);
        button.Object.SetActive(false);
        battle.Run(after);
        var before = Joystick.Orders;
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp])
        {
            Input.Push(new(kind, button.OnWindow.Centre));
            battle.Run(.05f);
        }
        battle.Run(.2f);
        Screen.Resize(new(1080, 1920));
        Assert.Equal(rides, Joystick.Orders > before);
    }

    [Fact]
    public void By_day_he_gallops_unless_told_not_to_but_through_no_house()
    {
        using var battle = Battle.Start(102001, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Run(4);
        var (hero, gallop) = (BattleManager.mainHero!, Scenes.Find<PlayerRunningController>()!);
        float Speed() => hero.GetStat(RPGStatType.MoveSpeed);
        Assert.True(gallop.Object.ActiveInHierarchy);
        var fast = Speed();
        Assert.True(BattleManager.HeroActiveFastRun);
        gallop._toggleButtonRunning.Press();
        Assert.False(BattleManager.HeroActiveFastRun);
        Assert.Equal(fast - 10, Speed(), .01f);
        gallop._toggleButtonRunning.Press();

        var house = new SceneObject("house") { Position = new(0, -12), Layer = GameConstant.Faction.Layer.Building };
        house.Add<CircleCollider>().radius = 1;
        hero.UnitTransform.Position = new(0, -18);
        Joystick.Stick = new(0, 1);
        for (var step = 0; step < 90; step++)
        {
            battle.Run(Time.Step);
            Assert.True(Vector2.Distance(hero.UnitTransform.Position, house.Position) > 1.1f);
        }
        Assert.True(hero.UnitTransform.Position.Y > -12);
        Joystick.Stick = default;

        battle.GoNight();
        Assert.False(gallop.Object.ActiveInHierarchy);
        Assert.InRange(Speed(), 1, fast - 9.9f);
        battle.WinNight();
        Assert.Equal(fast, Speed(), .01f);
    }
}
