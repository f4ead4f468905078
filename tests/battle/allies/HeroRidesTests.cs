namespace Lanternhold.Tests;

/// <summary>The ways he finds, led by keys, a mouse or a press.</summary>
public sealed class HeroRidesTests : AnyHero
{
    /// <summary>By day a short press is a short way; by night he is off at once, and quicker still with little health, also among those who strike him.</summary>
    [Theory, InlineData(false, 1, 2.5f, 4.2f), InlineData(true, 1, 2, 2.5f), InlineData(true, .3f, 2.8f, 3.5f)]
    public void Half_a_second_of_a_key_is_a_way_that_one_can_judge(bool isNight, float health, float least, float most)
    {
        using var battle = isNight ? Night() : Battle.Start(102001, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Run(4);
        var from = Hero.UnitTransform.Position = new(0, -15);
        if (isNight) for (var i = 0; i < 4; i++) battle.Enemy(at: from + new Vector2(i - 1.5f, .7f));
        battle.Run(.1f);
        Hero.HealthChange((health - 1) * Hero.MaxHealth);
        Input.Push(new(InputKind.KeyDown, Key: Key.S));
        battle.Run(.5f);
        Input.Push(new(InputKind.KeyUp, Key: Key.S));
        battle.Run(.3f);
        Assert.InRange(Vector2.Distance(from, Hero.UnitTransform.Position), least, most);
    }

    public enum Among { Nobody, Followers, Fighters, Guests, BesideBoss }

    /// <summary>Ten units by night, led by a key and by a press: his own people never hold him up, and nobody takes more than a third of his speed. Who follows him is still with him.</summary>
    [Theory, InlineData(Among.Nobody, 1.9f), InlineData(Among.Followers, 1.9f), InlineData(Among.Fighters, 2.7f), InlineData(Among.Guests, 2.7f), InlineData(Among.BesideBoss, 2.7f)]
    public void He_rides_as_fast_as_he_is_led_through_any_crowd(Among whom, float most)
    {
        const float way = 10, together = 5;
        foreach (var isPressed in (bool[])[false, true])
        {
            using var battle = Night();
            var from = Hero.UnitTransform.Position = new(-5, -15);
            Vector2 Place(int i) => from + new Vector2(.5f + i % 10, i / 10 * .8f - .8f);
            if (whom is Among.Followers or Among.Fighters) for (var i = 0; i < 20; i++) BattleManager.SpawnAlly(21001, 1, Place(i));
            if (whom is Among.Guests or Among.Fighters) for (var i = 0; i < 30; i++) battle.Enemy(at: Place(i));
            if (whom == Among.BesideBoss) battle.Enemy(100007, Place(5));
            if (whom == Among.Followers) EventGamePlayManager.Emit(EventName.GamePlay.OnLure);
            battle.Run(.5f);
            Hero.UnitTransform.Position = from;
            battle.Run(.1f);
            if (isPressed) Joystick.RideTo(from + new Vector2(way + 1, 0));
            else Input.Push(new(InputKind.KeyDown, Key: Key.D));
            var steps = 0;
            for (; steps < 600 && Hero.UnitTransform.Position.X < from.X + way; steps++) Host.Step();
            Assert.InRange(steps * Time.Step, 0, most);
            if (whom == Among.Followers) Assert.All(BattleManager.allyList, soldier => Assert.InRange(Vector2.Distance(soldier.UnitTransform.Position, Hero.UnitTransform.Position), 0, together));
        }
    }

    [Fact]
    public void He_cannot_ride_through_buildings_nor_off_the_map()
    {
        using var battle = Battle.Start();
        new SceneObject("house") { Position = new(0, -9), Layer = GameConstant.Faction.Layer.Building }.Add<CircleCollider>().radius = 1;
        Hero.UnitTransform.Position = new(.1f, -13);
        Joystick.Stick = new(0, 1);
        battle.Run(.7f);
        Assert.InRange(Vector2.Distance(Hero.UnitTransform.Position, new(0, -9)), 1.19f, 1.25f);
        // but past them, if they are not too broad
        battle.Run(.8f);
        Assert.True(Hero.UnitTransform.Position.Y > -9);
        Joystick.Stick = new(0, -1);
        battle.Run(6);
        Assert.Equal(MapEdge.Inside(new(0, -100), .2f + MapEdge.Wood).Y, Hero.UnitTransform.Position.Y, .01f);
    }

    /// <summary>Slowed and on open ground, or into the corner between the keep and its lantern: never back around the other side.</summary>
    [Theory, InlineData(-2, 4.5f, Key.A, Key.W, -1, 1), InlineData(-2.5f, 3, Key.D, Key.S, 1, 0), InlineData(2.5f, 3, Key.A, Key.S, -1, 0)]
    public void Two_arrows_lead_him_where_both_point(float x, float y, Key across, Key along, int right, int up)
    {
        using var battle = Battle.Start(102003, land: true);
        battle.Build(31001, 3);
        battle.GoNight();
        BattleManager.BattleCustom.HeroCanMove = true;
        BattleManager.BonusStats(Hero, RPGStatType.MoveSpeed, new(RPGStatModType.BasePercent, -.5f, this));
        var from = Hero.UnitTransform.Position = BattleManager.mainBuilding!.UnitTransform.Position + new Vector2(x, y);
        battle.Run(.1f);
        foreach (var key in (Key[])[across, along]) Input.Push(new(InputKind.KeyDown, Key: key));
        for (var step = 0; step < 90; step++)
        {
            Host.Step();
            var way = Hero.UnitTransform.Position - from;
            Assert.True(way.X * right > -.1f && way.Y * up > -.1f, $"{way}");
        }
        Assert.True((Hero.UnitTransform.Position - from).X * right > 1);
    }

    [Fact]
    public void He_rides_around_the_keep_unless_it_is_what_the_player_points_at()
    {
        using var battle = Battle.Start();
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        Vector2 Ride(float seconds) { battle.Run(seconds); return Hero.UnitTransform.Position - keep; }
        void Begin() => Hero.UnitTransform.Position = keep + new Vector2(.3f, -1.8f);
        Begin();
        Joystick.Stick = new(0, 1);
        // a moment at its sign, to build
        Assert.InRange(Ride(.7f).Y, -.5f, 0);
        Assert.True(Ride(2.5f).Y > 3);
        Joystick.Stick = default;

        Begin();
        battle.Run(2);
        Input.Push(new(InputKind.PointerDown, Camera.ToWindow(keep + new Vector2(0, 6))));
        Assert.True(Ride(3.5f).Y > 3);
        Input.Push(new(InputKind.PointerUp));

        Begin();
        battle.Run(2);
        Input.Push(new(InputKind.PointerDown, Camera.ToWindow(keep + new Vector2(0, .5f))));
        Assert.InRange(Ride(3).Y, -1.5f, 0);
    }

    [Fact]
    public void He_rides_to_the_mouse_that_is_held()
    {
        using var battle = Battle.Start();
        var start = Hero.UnitTransform.Position;
        Input.Push(new(InputKind.PointerDown, Camera.ToWindow(new(4, -7))));
        battle.Run(.5f);
        // the camera comes along, and with it the place below the mouse
        var (way, wanted) = (Hero.UnitTransform.Position - start, new Vector2(4, -7) - start);
        Assert.True(way.Length() > .5f && Vector2.Dot(way.Direction(), wanted.Direction()) > .98f);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_short_press_sends_him_there_until_another_or_the_player_himself(bool isNight)
    {
        using var battle = isNight ? Night() : Battle.Start();
        battle.Run(1);

        void Press(Vector2 place)
        {
            var pointer = Camera.ToWindow(place);
            Input.Push(new(InputKind.PointerDown, pointer));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, pointer));
            battle.Run(.1f);
        }

        Press(new(4, -7));
        battle.Run(.3f);
        Press(new(-4, -7));
        battle.Run(5);
        Assert.InRange(Vector2.Distance(Hero.UnitTransform.Position, new(-4, -7)), 0, .5f);
        Press(new(4, -7));
        Joystick.Stick = new(-1, 0);
        battle.Run(.2f);
        Joystick.Stick = default;
        var stands = Hero.UnitTransform.Position;
        battle.Run(.5f);
        Assert.Equal(stands, Hero.UnitTransform.Position);
        if (!isNight) return;
        // before the keep, not into it
        Press(BattleManager.mainBuilding!.UnitTransform.Position + new Vector2(0, 1.5f));
        battle.Run(5);
        Assert.InRange(BattleManager.mainBuilding.UnitTransform.Position.Y - Hero.UnitTransform.Position.Y, .3f, 3);
    }

    /// <summary>A slow click, one whose hand slips, and one on a bank that no way leads to: then he rides as near as he can.</summary>
    [Theory, InlineData(.5f, 0, 4, -5, 1.2f), InlineData(.1f, 40, 4, -5, 1.2f), InlineData(.05f, 0, -6.25f, -8.5f, 3.5f)]
    public void Any_press_on_the_ground_moves_him(float seconds, float slip, float x, float y, float near)
    {
        using var battle = Battle.Start(101004, land: true);
        battle.GoNight();
        battle.Run(2);
        var pointer = Camera.ToWindow(new(x, y));
        Input.Push(new(InputKind.PointerMove, pointer));
        battle.Run(.05f);
        Input.Push(new(InputKind.PointerDown, pointer));
        battle.Run(seconds);
        pointer.X += slip;
        if (slip > 0) Input.Push(new(InputKind.PointerMove, pointer));
        var meant = Camera.ToWorld(pointer);
        Input.Push(new(InputKind.PointerUp, pointer));
        battle.Run(6);
        Assert.InRange(Vector2.Distance(Hero.UnitTransform.Position, meant), 0, near);
    }

    [Theory, InlineData(101002, 10.909f, 6.41f), InlineData(103002, 5.416f, -20.91f), InlineData(103005, -6.712f, 13.98f), InlineData(104005, 20.8f, -3.86f), InlineData(105004, 8.842f, 9.72f)]
    public void From_between_the_trees_he_finds_home(int stage, float x, float y)
    {
        using var battle = Battle.Start(stage, land: true);
        var home = BattleManager.mainBuilding!.UnitTransform.Position + new Vector2(0, -3.2f);
        Hero.UnitTransform.Position = new(x, y);
        Joystick.RideTo(home);
        battle.Run(12);
        Assert.InRange(Vector2.Distance(Hero.UnitTransform.Position, home), 0, 1);
    }

    [Fact]
    public void On_a_bosss_night_he_rides_straight_on_through_what_is_small()
    {
        using var battle = Battle.Start(101005, land: true);
        battle.GoNight();
        var board = new Vector2(-3.41f, -7.37f);
        Assert.False(PathGrid.Current!.IsFree(board));
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, battle.Enemy(100007, new(0, -20)));
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = board + new Vector2(0, 1.2f);
        Joystick.Stick = new(0, -1);
        for (var step = 0; step < 60 && hero.Position.Y > board.Y - 1; step++)
        {
            Host.Step();
            Assert.InRange(hero.Position.X, board.X - .1f, board.X + .1f);
        }
        Assert.InRange(hero.Position.Y, board.Y - 2, board.Y - 1);
    }

    [Theory, InlineData(102001, -6, -15.6f, 1, 0), InlineData(102001, -9.9f, 10.3f, -1, 0), InlineData(102001, -13.7f, -14.2f, 0, -1), InlineData(101004, -5.3f, 16.7f, 0, -1), InlineData(101002, -9.5f, 9.8f, 1, 0)]
    public void Around_a_few_trees_he_rides_on_while_a_key_is_held(int stage, float x, float y, float right, float up)
    {
        using var battle = Battle.Start(stage, land: true);
        var (from, way) = (new Vector2(x, y), new Vector2(right, up));
        Hero.UnitTransform.Position = from;
        Joystick.Stick = way;
        battle.Run(3);
        Assert.InRange(Vector2.Dot(Hero.UnitTransform.Position - from, way), 1, 99);
    }

    /// <summary>Out of a ring that a boss has laid there he rides along the bank, though he would bend trees aside.</summary>
    [Theory, InlineData(-1), InlineData(1)]
    public void Nobody_rides_over_lava(int down)
    {
        using var battle = Battle.Start(105005, land: true);
        battle.GoNight();
        var hero = Hero.UnitTransform;
        hero.Position = new(-9, down > 0 ? -1.8f : -4.6f);
        BossMark.Lay(hero.Position, 3, 10);
        Joystick.Stick = new(.3f, -down);
        List<Collider> found = [];
        for (var step = 0; step < 60; step++)
        {
            Host.Step();
            Physics.OverlapPoint(hero.Position, 1 << GameConstant.Faction.Layer.Land, found);
            Assert.DoesNotContain(found, static thing => thing is PolygonCollider);
        }
    }

    /// <summary>All that can stand there does.</summary>
    static Battle NightInTown(int stage, bool isNight = true)
    {
        var battle = Battle.Start(stage, land: true);
        battle.Run(1);
        battle.Build(31001, 3);
        Town.Grow();
        if (isNight) battle.GoNight();
        return battle;
    }

    /// <summary>Wherever a short way leads on behind what stops him: past houses and fences, and out of each pocket between trees.</summary>
    [Theory, InlineData(101002), InlineData(101003), InlineData(101004), InlineData(102002)]
    public void A_held_key_leads_on_from_everywhere(int stage)
    {
        const float ahead = 4, longest = 9, apart = 3.2f;
        using var battle = NightInTown(stage);
        var (hero, ground) = (Hero.UnitTransform, PathGrid.Current!);
        List<Collider> trees = [];
        List<string> caught = [];
        foreach (var (key, way) in (ReadOnlySpan<(Key, Vector2)>)[(Key.Up, new(0, 1)), (Key.Down, new(0, -1)), (Key.Left, new(-1, 0)), (Key.Right, new(1, 0))])
            for (var x = -20f; x <= 20; x += apart)
                for (var y = -20.4f; y <= 20; y += apart)
                {
                    var from = new Vector2(x, y);
                    if (!IsOpen(from) || !IsOpen(from + way * ahead) || ground.Length(from, from + way * ahead) > longest) continue;
                    hero.Position = from;
                    battle.Run(.05f);
                    Input.Push(new(InputKind.KeyDown, Key: key));
                    for (var step = 0; step < 240 && Vector2.Dot(hero.Position - from, way) < ahead; step++) Host.Step();
                    if (Vector2.Dot(hero.Position - from, way) < ahead) caught.Add($"{key} from {from}: {hero.Position}");
                    Input.Push(new(InputKind.KeyUp, Key: key));
                    Host.Step();
                }
        Assert.True(caught.Count == 0, string.Join('\n', caught));

        bool IsOpen(Vector2 at) => MapEdge.Inside(at, 2.5f) == at && ground.IsFree(at) && !ground.IsEnclosed(at) && Physics.OverlapPoint(at, 1 << GameConstant.Faction.Layer.Land, trees) == 0;
    }

    /// <summary>Slid aside into a corner between houses and trees, out of which the way leads back at first; and by day past a tower that has a price.</summary>
    [Theory, InlineData(101005, 1.17f, 6.21f, 1, -1), InlineData(102005, 7.95f, 8.55f, 1, 0), InlineData(103005, -7.87f, 5.04f, -1, -1), InlineData(103005, -9, -4.32f, -1, 0), InlineData(104005, 5.69f, 7.38f, -1, 1), InlineData(103005, 4.56f, 1.53f, -1, 1, false)]
    public void Where_a_held_key_leads_him_into_a_corner_he_neither_stands_nor_trembles(int stage, float x, float y, float right, float up, bool isNight = true)
    {
        using var battle = NightInTown(stage, isNight);
        battle.Run(.2f);
        var (hero, way) = (Hero.UnitTransform, new Vector2(right, up).Direction());
        var from = hero.Position = BattleManager.mainBuilding!.UnitTransform.Position + new Vector2(x, y);
        battle.Run(.1f);
        Joystick.Stick = way;
        var (still, longest, turns, last) = (0, 0, 0, way);
        for (var step = 0; step < 180 && Vector2.Dot(hero.Position - from, way) < 4; step++)
        {
            var before = hero.Position;
            Host.Step();
            var stride = hero.Position - before;
            still = stride.Length() < .01f ? still + 1 : 0;
            longest = Math.Max(longest, still);
            if (still > 0) continue;
            if (Vector2.Dot(stride, last) < 0) turns++;
            last = stride;
        }
        Assert.InRange(longest, 0, 12);
        Assert.InRange(turns, 0, 3);
        Assert.InRange(Vector2.Dot(hero.Position - from, way), 4, 99);
    }

    /// <summary>Wherever a hold has left a corner between two houses.</summary>
    [Theory, InlineData(101002), InlineData(101003), InlineData(103002)]
    public void By_night_a_held_key_leads_him_out_of_each_corner_of_the_hold(int stage)
    {
        using var battle = Battle.Start(stage, land: true);
        battle.Run(1);
        battle.Build(31001, 2);
        battle.GoNight();
        battle.Run(1);
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        var caught = new List<float>();
        for (var x = -6f; x <= 6; x += .4f)
        {
            Joystick.Stick = default;
            Hero.UnitTransform.Position = PathGrid.Current!.NearestFree(keep + new Vector2(x, -4));
            battle.Run(.1f);
            var from = Hero.UnitTransform.Position.Y;
            Joystick.Stick = new(0, 1);
            battle.Run(3.5f);
            if (Hero.UnitTransform.Position.Y < from + 5) caught.Add(x);
        }
        Assert.Empty(caught);
    }

    /// <summary>Against the front of the keep, where its sign is, and against the fence beside the gate.</summary>
    [Theory, InlineData(0, 0), InlineData(.6f, 0), InlineData(-1.1f, -7.4f), InlineData(2.3f, -7.4f)]
    public void Who_is_led_straight_at_a_wall_rides_around_it_without_a_stop(float x, float y)
    {
        using var battle = Battle.Start(101003, land: true);
        battle.Run(1);
        battle.Build(31001, 2);
        foreach (var part in BuildingService.buildingDict.Values.Where(static b => b.Level == 0 && (b.Is(UnitTag.Wall) || b.Is(UnitTag.Gate))).ToArray()) battle.Build(part.UnitId);
        EconomyInGameService.SetCoin(50);
        Hero.UnitTransform.Position = new(x, y);
        battle.Run(1);
        Joystick.Stick = new(0, 1);
        var (still, longest) = (0, 0);
        for (var step = 0; step < 150 && Hero.UnitTransform.Position.Y < y + 5; step++)
        {
            var before = Hero.UnitTransform.Position;
            battle.Run(1 / 60f);
            still = Vector2.Distance(before, Hero.UnitTransform.Position) < .01f ? still + 1 : 0;
            longest = Math.Max(longest, still);
        }
        Assert.InRange(longest, 0, 15);
        Assert.InRange(Hero.UnitTransform.Position.Y, y + 5, 99);
    }

    /// <summary>Though its end may be nearer: there the Gloam knocks.</summary>
    [Theory, InlineData(-4.8f), InlineData(-3), InlineData(-1.5f), InlineData(2), InlineData(4.8f)]
    public void Who_is_led_over_a_fence_rides_through_its_gate(float beside)
    {
        using var battle = Battle.Start(101001, land: true);
        battle.Run(1);
        battle.Build(31001, 2);
        foreach (var part in BuildingService.buildingDict.Values.Where(static one => one.Level == 0 && one.Is(UnitTag.Gate)).ToArray()) battle.Build(part.UnitId);
        battle.GoNight();
        var gate = BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Gate)).UnitTransform.Position;
        Hero.UnitTransform.Position = gate + new Vector2(beside, -1.5f);
        battle.Run(.2f);
        Joystick.Stick = new(0, 1);
        for (var step = 0; step < 240 && Hero.UnitTransform.Position.Y < gate.Y; step++) Host.Step();
        Assert.InRange(Hero.UnitTransform.Position.X - gate.X, -1, 1);
        Assert.True(Hero.UnitTransform.Position.Y >= gate.Y);
    }

    /// <summary>The two houses of 1-1 all but touch, and he stands between them while the second is built.</summary>
    [Theory, InlineData(0, 1), InlineData(0, -1), InlineData(1, -1)]
    public void Whoever_stands_between_two_houses_gets_out(float x, float y)
    {
        using var battle = Battle.Start(101001, land: true);
        battle.Run(1);
        battle.Build(31001, 2);
        var houses = BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.House)).ToList();
        var (left, right) = houses.SelectMany(one => houses.Where(other => other != one), static (one, other) => (one, other)).MinBy(static pair => Vector2.Distance(pair.one.UnitTransform.Position, pair.other.UnitTransform.Position));
        EconomyInGameService.SetCoin(99);
        BuildingService.Build(left, BuildingService.Choices(left)[0]);
        var between = (left.UnitTransform.Position + right.UnitTransform.Position) / 2;
        for (var up = -.6f; up <= 1; up += .2f)
        {
            Hero.UnitTransform.Position = between + new Vector2(0, up);
            if (right.Level == 0) BuildingService.Build(right, BuildingService.Choices(right)[0]);
            battle.Run(.5f);
            Joystick.Stick = new(x, y);
            battle.Run(1.5f);
            Joystick.Stick = default;
            Assert.True(Vector2.Distance(Hero.UnitTransform.Position, between) > 1.5f, $"{up}: {Hero.UnitTransform.Position - between}");
        }
    }

    /// <summary>From any side, also where trees stand close behind it, by day as by night.</summary>
    [Theory, InlineData(101002, true), InlineData(101003, false), InlineData(101003, true)]
    public void Whoever_rides_at_the_keep_gets_round_it(int stage, bool isNight)
    {
        using var battle = Battle.Start(stage, land: true);
        battle.Run(1);
        battle.Build(31001, 2);
        if (isNight) battle.GoNight();
        battle.Run(1);
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        List<string> caught = [];
        foreach (var way in (Vector2[])[new(0, 1), new(0, -1), new(1, 0), new(-1, 0)])
            for (var aside = -2.5f; aside <= 2.5f; aside += .5f)
            {
                Joystick.Stick = default;
                Hero.UnitTransform.Position = PathGrid.Current!.NearestFree(keep + new Vector2(0, 1.3f) - way * 4.5f + new Vector2(-way.Y, way.X) * aside);
                battle.Run(.1f);
                Joystick.Stick = way;
                battle.Run(4);
                if (Vector2.Dot(Hero.UnitTransform.Position - keep - new Vector2(0, 1.3f), way) < 2.5f) caught.Add($"{way} {aside}: {Hero.UnitTransform.Position - keep}");
            }
        Assert.True(caught.Count == 0, string.Join('\n', caught));
    }

    [Fact]
    public void Through_his_own_gate_he_rides_also_while_enemies_stand_before_it()
    {
        using var battle = Battle.Start();
        var gate = battle.Build(35002).UnitTransform.Position;
        battle.GoNight();
        var enemy = battle.Enemy(at: gate + new Vector2(0, .8f * MathF.Sign(gate.Y))).Stay();
        Hero.UnitTransform.Position = gate - new Vector2(0, 1.5f * MathF.Sign(gate.Y));
        battle.Run(.5f);
        List<Vector2> way = [];
        PathGrid.Current!.Route(Hero.UnitTransform.Position, gate + new Vector2(0, 2 * MathF.Sign(gate.Y)), way);
        Assert.All(way, corner => Assert.InRange(Vector2.Distance(corner, gate), 0, 2.5f));
    }

    /// <summary>Behind the keep, on it, and beyond a fence: a finger that stays on a place leads him there as a press does.</summary>
    [Theory, InlineData(101005, 7.4f, .3f, -1.8f, .3f), InlineData(101005, 5.1f, 2.6f, -1.8f, 2.6f, true), InlineData(101005, 2.8f, 4.9f, .5f, .3f), InlineData(103005, .3f, -4.6f, 3.5f, -6.2f)]
    public void A_held_finger_leads_him_around_what_lies_before_its_place(int stage, float x, float y, float toX, float toY, bool isNight = false)
    {
        using var battle = NightInTown(stage, isNight);
        battle.Run(1);
        var (hero, keep, ridden) = (Hero.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position, 0f);
        foreach (var building in BuildingService.buildingDict.Values) building.Unit?.Object.Get<BuildingBaseUnitView>()?.buildSlot?.SetDeActive();
        var (from, finger) = (keep + new Vector2(x, y), keep + new Vector2(toX, toY));
        hero.Position = from;
        battle.Run(.7f);
        var place = PressedThings.Aim(finger);
        var planned = PathGrid.Current!.Length(from, place);
        Input.Push(new(InputKind.PointerDown, Camera.ToWindow(finger)));
        for (var step = 0; step < 300 && Vector2.Distance(hero.Position, place) > .6f; step++)
        {
            var before = hero.Position;
            Input.Push(new(InputKind.PointerMove, Camera.ToWindow(finger)));
            Host.Step();
            ridden += Vector2.Distance(before, hero.Position);
        }
        Assert.InRange(Vector2.Distance(hero.Position, place), 0, .6f);
        Assert.InRange(ridden, 0, planned * 1.6f + 1);
    }

    /// <summary>Wherever on a hall the finger lies, though the hero stands before its door, and a button lay there until just now.</summary>
    [Theory, InlineData(-.5f, .4f), InlineData(0, .6f), InlineData(.5f, .9f), InlineData(0, 1.8f)]
    public void By_night_a_held_finger_leads_him_there_whatever_lies_below_it(float x, float y)
    {
        using var battle = NightInTown(102001);
        var hall = BuildingService.buildingDict.Values.First(static one => one.IsBuilt && one.Is(UnitTag.Barracks)).UnitTransform.Position;
        battle.Run(1);
        Hero.UnitTransform.Position = PathGrid.Current!.NearestFree(hall - new Vector2(0, 1.5f));
        battle.Run(1);
        var finger = hall + new Vector2(x, y);
        var pixel = Camera.ToWindow(finger);
        SeenButtons.Look(Scenes.FindAll<Element>().First(one => one.OnWindow.Contains(pixel)));
        Assert.True(SeenButtons.HasJustGone(pixel));
        Input.Push(new(InputKind.PointerDown, pixel));
        for (var step = 0; step < 120; step++)
        {
            Input.Push(new(InputKind.PointerMove, Camera.ToWindow(finger)));
            Host.Step();
        }
        Assert.InRange(Vector2.Distance(Hero.UnitTransform.Position, PathGrid.Current.NearestFree(finger)), 0, .6f);
    }

    /// <summary>Past keep, towers, fences and trees, from anywhere in the town and around it to anywhere.</summary>
    [Theory, InlineData(101002), InlineData(101003), InlineData(102001)]
    public void Who_is_sent_somewhere_arrives_by_the_shortest_way(int stage)
    {
        using var battle = NightInTown(stage);
        battle.Run(1);
        var (hero, keep, ground) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position, PathGrid.Current!);
        List<Collider> trees = [];
        List<Vector2> corners = [], places = [.. from x in Enumerable.Range(-5, 11) from y in Enumerable.Range(-5, 11) select keep + new Vector2(x, y) * 2.1f];
        places.RemoveAll(place => !ground.IsFree(place) || ground.IsEnclosed(place) || Physics.OverlapPoint(place, 1 << GameConstant.Faction.Layer.Land, trees) > 0);
        List<string> lost = [];
        for (var i = 0; i < places.Count; i++)
        {
            var (from, to, planned, ridden) = (places[i], places[(i * 7 + 3) % places.Count], 0f, 0f);
            hero.Position = from;
            ground.Route(from, to, corners);
            foreach (var corner in corners) (planned, from) = (planned + Vector2.Distance(from, corner), corner);
            Joystick.RideTo(to);
            while (Joystick.IsOnTheWay)
            {
                var before = hero.Position;
                Host.Step();
                ridden += Vector2.Distance(before, hero.Position);
            }
            if (Vector2.Distance(hero.Position, to) > .5f || ridden > planned * 1.2f + 1) lost.Add($"{places[i] - keep} to {to - keep}: {ridden} instead of {planned}, ended {hero.Position - keep}");
        }
        Assert.True(lost.Count == 0, string.Join("\n", lost));
    }
}
