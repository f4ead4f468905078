namespace Lanternhold.Tests;

public sealed class HeroTests
{
    static HeroDataContainer Hero => BattleManager.mainHero!;

    static Battle Night()
    {
        var battle = Battle.Start();
        battle.GoNight();
        // out of the castle's reach
        Hero.UnitTransform.Position = new(0, -15);
        return battle;
    }

    /// <summary>Three presses are enough; who only waits is held to the end. Neither is held again at once.</summary>
    [Theory, InlineData(3, .3f), InlineData(0, 2)]
    public void The_hero_shakes_off_what_holds_him_with_any_press_and_is_free_for_a_while(int presses, float seconds)
    {
        using var battle = Night();
        var ice = EffectFactory.Get(EnumBase.EffectID.Freeze)!.SetDuration(2, battle);
        Hold();
        var began = Time.Now;
        for (; EffectInGameService.IsCC(Hero) && Time.Now < began + 5; battle.Run(.1f))
            if (presses-- > 0) Input.Push(new(InputKind.KeyDown, Key: Key.Other));
        Assert.Equal(seconds, Time.Now - began, .15);
        Hold();
        Assert.False(EffectInGameService.IsCC(Hero));
        battle.Run(5);
        Hold();
        Assert.True(EffectInGameService.IsCC(Hero));

        void Hold()
        {
            battle.Run(.1f);
            EffectInGameService.AddEffect(ice, Hero);
        }
    }

    [Fact]
    public void The_hero_strikes_whom_he_reaches_and_rides_on_meanwhile()
    {
        using var battle = Night();
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1.5f, 0));
        var before = enemy.CurrentHealth;
        battle.Run(1.2f);
        Assert.True(enemy.CurrentHealth < before);

        // half a stick is full speed; by night it is less than by day
        Joystick.Stick = new(-.5f, 0);
        var from = Hero.UnitTransform.Position;
        battle.Run(.5f);
        Assert.Equal(4.6f * .7f * .5f, from.X - Hero.UnitTransform.Position.X, .06f);

        BattleManager.BattleCustom.HeroCanMove = false;
        from = Hero.UnitTransform.Position;
        enemy.UnitTransform.Position = from + new Vector2(1, 0);
        before = enemy.CurrentHealth;
        battle.Run(1.2f);
        Assert.Equal(from, Hero.UnitTransform.Position);
        Assert.True(enemy.CurrentHealth < before);
    }

    [Fact]
    public void A_crowd_takes_his_health_so_slowly_that_he_can_ride_out_but_who_stays_falls()
    {
        using var battle = Night();
        Hero.HealthChange(-.2f * Hero.MaxHealth);
        var crowd = Enumerable.Range(0, 12).Select(i => battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1, i * .1f))).ToArray();
        Suffer(3);
        Assert.InRange(Hero.CurrentHealth / Hero.MaxHealth, .25f, .4f);
        Suffer(4);
        Assert.True(Hero.isDie);

        void Suffer(int seconds)
        {
            for (var step = 0; step < 60 * seconds; step++, Host.Step())
                foreach (var enemy in crowd) BattleManager.TakeDamage(enemy, Hero);
        }
    }

    /// <summary>Whoever learns to ride pays nothing, and nobody loses the keep by it.</summary>
    [Theory, InlineData(101002, 1, 1), InlineData(101003, 1, .93), InlineData(101003, .05f, .05)]
    public void A_fallen_hero_gets_up_by_the_light_of_the_keep(int stage, float had, double left)
    {
        using var battle = Battle.Start(stage);
        battle.GoNight();
        battle.Enemy(at: new(0, 40));
        var keep = BattleManager.mainBuilding!;
        keep.HealthChange((had - 1) * keep.MaxHealth);
        Hero.HealthChange(float.MinValue);
        battle.Run(Hero.GetStat(RPGStatType.RespawnCooldown) + .5f);
        Assert.False(Hero.isDie);
        Assert.Equal(left, keep.CurrentHealth / keep.MaxHealth, .011);
    }

    /// <summary>A fight a few steps away is his; but behind his gate, and with little health left, he stays where he was put, and answers.</summary>
    [Theory, InlineData(false, 1, true), InlineData(true, 1, false), InlineData(false, .3f, false)]
    public void Who_shoots_at_a_standing_hero_from_a_few_steps_away_is_struck(bool hasGate, float health, bool closesIn)
    {
        using var battle = Battle.Start();
        var gate = battle.Build(35002).UnitTransform.Position;
        var away = new Vector2(0, MathF.Sign(gate.Y));
        battle.GoNight();
        Hero.UnitTransform.Position = hasGate ? gate - away * 1.5f : new(0, -15);
        battle.Run(1);
        var post = Hero.UnitTransform.Position;
        var archer = battle.Enemy(12001, post + away * 3.4f).Stay();
        Hero.CurrentHealth = Hero.MaxHealth * health;
        battle.Run(4);
        Assert.Equal(closesIn, Hero.UnitTransform.Position != post);
        Assert.True(archer.CurrentHealth < archer.MaxHealth);
    }

    [Fact]
    public void Who_stands_with_a_bow_helps_his_soldiers_a_few_steps_beyond_his_reach()
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(1001, Rarity.Common));
        battle.GoNight();
        Hero.UnitTransform.Position = new(0, -15);
        battle.Run(1);
        var place = Hero.UnitTransform.Position - new Vector2(0, Hero.GetStat(RPGStatType.AttackRange) + 1.5f);
        var soldier = BattleManager.SpawnAlly(21001, 1, place)!;
        BattleManager.BonusStats(soldier, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        soldier.ResetHealth();
        var enemy = battle.Enemy(at: place - new Vector2(0, .6f));
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        enemy.ResetHealth();
        var isHelped = false;
        enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => isHelped |= hit.GetAttacker() == Hero);
        battle.Run(4);
        Assert.True(isHelped);
    }

    /// <summary>Beside his own house, too. He reaches them with a weapon that sweeps around him, and stays about where he was put.</summary>
    [Theory, InlineData(2.6f, true), InlineData(3.1f, true), InlineData(5, false)]
    public void Who_stands_takes_the_steps_to_a_fight(float away, bool isNear)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(1005, Rarity.Common));
        var house = battle.Build(33001).UnitTransform.Position;
        battle.GoNight();
        var way = (house - BattleManager.mainBuilding!.UnitTransform.Position).Direction();
        var post = Hero.UnitTransform.Position = house + way * 1.1f;
        battle.Run(1);
        var soldier = BattleManager.SpawnAlly(21001, 1, post + way * away)!;
        BattleManager.BonusStats(soldier, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        soldier.ResetHealth();
        var enemy = battle.Enemy(at: soldier.UnitTransform.Position);
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        enemy.ResetHealth();
        var isHelped = false;
        enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => isHelped |= hit.GetAttacker() == Hero);
        battle.Run(4);
        Assert.Equal(isNear, isHelped);
        Assert.InRange(Vector2.Distance(post, Hero.UnitTransform.Position), 0, isNear ? 1.6f : .1f);
    }

    /// <summary>A fight that his soldiers go on with draws who was led towards it, and not who was led out of it.</summary>
    [Theory, InlineData(2, false), InlineData(6.5f, true)]
    public void Who_was_led_out_of_a_fight_does_not_go_back_by_himself(float from, bool goesThere)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(1005, Rarity.Common));
        battle.GoNight();
        var fight = new Vector2(0, -19);
        Hero.UnitTransform.Position = fight + new Vector2(0, from);
        battle.Run(.5f);
        battle.Troop(fight - new Vector2(0, .7f), stats: (RPGStatType.Health, 1e6f));
        var enemy = battle.Enemy(at: fight).Stay();
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        enemy.ResetHealth();
        var post = fight + new Vector2(0, 3.1f);
        Joystick.RideTo(post);
        battle.Run(4);
        Assert.Equal(goesThere, Vector2.Distance(post, Hero.UnitTransform.Position) > .5f);
    }

    /// <summary>He strikes them all from near where he was put, also an archer who has nobody else to shoot at, and is there again afterwards. With a bow he never leaves it.</summary>
    [Theory, InlineData(1005, 1.1f, .5f, 1.51f), InlineData(1001, 2, 0, 0)]
    public void However_many_come_he_holds_his_post(int weapon, float beyond, float least, float most)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(weapon, Rarity.Common));
        battle.GoNight();
        BattleManager.BonusStats(Hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        Hero.ResetHealth();
        Joystick.RideTo(new(0, -16));
        battle.Run(3);
        var (post, farthest) = (Hero.UnitTransform.Position, 0f);
        foreach (var (id, turn) in ((int, float)[])[(11001, -90), (11001, -45), (11001, -135), (12001, -90)])
        {
            var way = Exact.Turn(Vector2.UnitX, turn);
            var at = post + way * (id == 11001 ? Hero.GetStat(RPGStatType.AttackRange) + beyond : 3.2f);
            var troop = id == 11001 ? battle.Troop(at + way * .7f, stats: (RPGStatType.Health, 1e6f)) : null;
            var enemy = battle.Enemy(id, at).Stay();
            for (var step = 0; step < 300; step++)
            {
                Host.Step();
                farthest = Math.Max(farthest, Vector2.Distance(post, Hero.UnitTransform.Position));
            }
            Assert.True(enemy.CurrentHealth < enemy.MaxHealth, $"{id} {turn}");
            foreach (var one in (UnitBattleInterface?[])[enemy, troop]) one?.HealthChange(float.MinValue);
        }
        Assert.InRange(farthest, least, most);
        battle.Run(2);
        Assert.InRange(Vector2.Distance(post, Hero.UnitTransform.Position), 0, .4f);
    }

    /// <summary>Guests beat the keep from its other side. He has been led against it, or has swung at nobody: neither sends him around it.</summary>
    [Theory, InlineData(Key.W), InlineData(Key.Space)]
    public void Around_the_keep_he_goes_to_nobody_by_himself(Key key)
    {
        using var battle = Battle.Start(101004, player: () => ItemService.Equip(1005, Rarity.Common), land: true);
        battle.Run(1);
        battle.Build(31001, 3);
        battle.GoNight();
        BattleManager.BattleCustom.HeroCanMove = true;
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        Hero.UnitTransform.Position = keep - new Vector2(0, 2.6f);
        for (var i = -3; i < 4; i++) BattleManager.BonusStats(battle.Enemy(at: keep + new Vector2(i * .5f, 2.4f)), RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        battle.Run(1);
        Input.Push(new(InputKind.KeyDown, Key: key));
        battle.Run(.3f);
        Input.Push(new(InputKind.KeyUp, Key: key));
        battle.Run(5);
        Assert.True(Hero.UnitTransform.Position.Y < keep.Y, $"{Hero.UnitTransform.Position - keep}");
    }

    /// <summary>By day a short press is a short way; by night he is off at once, and quicker still with little health, also among those who strike him.</summary>
    [Theory, InlineData(false, 1, 2.5f, 4.2f), InlineData(true, 1, 1.5f, 2), InlineData(true, .3f, 2.8f, 3.5f)]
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
        BattleManager.BonusStats(Hero, RPGStatType.MoveSpeed, new(RPGStatModType.BasePercent, -.3f, this));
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
        Assert.InRange(Ride(3).Y, -.5f, 0);
    }

    [Theory, InlineData(.5f), InlineData(1), InlineData(2), InlineData(4)]
    public void He_strikes_at_once_and_then_at_his_speed(float speed)
    {
        using var battle = Night();
        Hero.Stats!.GetStat(RPGStatType.AttackSpeed)!.StatBaseValue = speed;
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1, 0));
        enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 100000;
        enemy.ResetHealth();
        var blows = new List<double>();
        Hero.Observer.Listen(UnitEventName.DoAttack, () => blows.Add(Time.Now));
        var start = Time.Now;
        battle.Run(.4f + 8 / speed);
        Assert.InRange(blows[0] - start, 0, .35);
        Assert.InRange((blows[^1] - blows[0]) / (blows.Count - 1), .99 / speed, 1.03 / speed);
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

    /// <summary>All that can stand there does.</summary>
    static Battle NightInTown(int stage)
    {
        var battle = Battle.Start(stage, land: true);
        battle.Run(1);
        battle.Build(31001, 3);
        Town.Grow();
        battle.GoNight();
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
    public void Who_is_sent_to_an_enemy_goes_after_him()
    {
        using var battle = Night();
        battle.Run(1);
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(-4, 0)).Stay();
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        enemy.ResetHealth();
        battle.Run(.5f);
        var pointer = Camera.ToWindow(enemy.UnitTransform.Position + new Vector2(0, .5f));
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, pointer));
        battle.Run(.3f);
        foreach (var place in (Vector2[])[new(5, -15), new(0, -19)])
        {
            enemy.UnitTransform.Position = place;
            battle.Run(4);
            Assert.InRange(Vector2.Distance(Hero.UnitTransform.Position, place), 0, Hero.GetStat(RPGStatType.AttackRange));
        }
    }

    /// <summary>The one who was pressed falls to others before the hero is there. With a bow he strikes from afar.</summary>
    [Theory, InlineData(1001), InlineData(1002)]
    public void When_his_prey_falls_to_others_he_goes_on_with_those_around_it(int weapon)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(weapon, Rarity.Common));
        battle.GoNight();
        Hero.UnitTransform.Position = new(0, -15);
        battle.Run(1);
        var crowd = new[] { new Vector2(-10, 0), new(-11, 1), new(-12, 0), new(-13, 1) }.Select(off => battle.Enemy(12001, Hero.UnitTransform.Position + off)).ToList();
        foreach (var one in crowd) one.Stay();
        battle.Run(.5f);
        var pointer = Camera.ToWindow(crowd[0].UnitTransform.Position + new Vector2(0, .5f));
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, pointer));
        battle.Run(.5f);
        Assert.Equal(crowd[0], Joystick.Prey);
        crowd[0].HealthChange(-crowd[0].MaxHealth);
        battle.Run(20);
        Assert.All(crowd, static one => Assert.True(BattleManager.IsDie(one)));
    }

    /// <summary>Pressed is one in the middle of a crowd. A second press there means just that one.</summary>
    [Fact]
    public void Who_is_sent_to_a_crowd_stops_before_it()
    {
        using var battle = Night();
        battle.Run(1);
        Hero.UnitTransform.Position = new(0, -20);
        BattleManager.BonusStats(Hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        List<UnitBattleInterface> crowd = [];
        for (var i = 0; i < 9; i++)
        {
            var one = battle.Enemy(at: new(i % 3 * 1.5f - 1.5f, i / 3 * 1.5f - 10)).Stay();
            BattleManager.BonusStats(one, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            one.ResetHealth();
            crowd.Add(one);
        }
        Joystick.Hunt(crowd[7]);
        battle.Run(5);
        Assert.True(Hero.UnitTransform.Position.Y < -10 && crowd.Contains(Hero.GetTargetToAttack()!), $"{Hero.UnitTransform.Position}");
        Joystick.Hunt(crowd[7]);
        battle.Run(3);
        Assert.Same(crowd[7], Hero.GetTargetToAttack());
    }

    /// <summary>Its arrows reach over those who stand before him: the hero stops where he strikes him, not where he strikes the first of them.</summary>
    [Fact]
    public void With_a_bow_he_rides_on_until_he_reaches_who_beats_the_house()
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(1001, Rarity.Common));
        battle.GoNight();
        Hero.UnitTransform.Position = new(0, -23);
        battle.Run(1);
        List<UnitBattleInterface> crowd = [];
        foreach (var y in (float[])[-10, -12, -13.5f])
        {
            crowd.Add(battle.Enemy(at: new(0, y)));
            crowd[^1].Stay();
            BattleManager.BonusStats(crowd[^1], RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            crowd[^1].ResetHealth();
        }
        Joystick.Hunt(crowd[0]);
        battle.Run(5);
        Assert.Same(crowd[0], Hero.GetTargetToAttack());
    }

    /// <summary>Who has little health left, or would have to ride far for the next one, stays until he is led.</summary>
    [Theory, InlineData(1, 2, true), InlineData(.5f, 2, false), InlineData(1, 4, false)]
    public void After_his_prey_he_rides_at_most_a_step_by_himself(float health, float away, bool goesOn)
    {
        using var battle = Night();
        Hero.UnitTransform.Position = new(0, -15);
        battle.Run(1);
        var (prey, next) = (Still(.8f), Still(.8f + away));
        Joystick.Hunt(prey);
        battle.Run(.5f);
        Hero.CurrentHealth = Hero.MaxHealth * health;
        prey.HealthChange(-prey.MaxHealth);
        battle.Run(.1f);
        Assert.Equal(goesOn ? next : null, Joystick.Prey);
        var from = Hero.UnitTransform.Position;
        battle.Run(1);
        Assert.Equal(goesOn, Vector2.Distance(from, Hero.UnitTransform.Position) > .3f);

        UnitBattleInterface Still(float off)
        {
            var one = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(off, 0)).Stay();
            BattleManager.BonusStats(one, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            one.ResetHealth();
            return one;
        }
    }

    /// <summary>Neither who stands in his way nor who shoots at him makes him forget it, and a finger may be slower than that one walks.</summary>
    [Fact]
    public void Whom_he_is_sent_after_he_does_not_leave_for_others()
    {
        using var battle = Night();
        battle.Run(1);
        var from = Hero.UnitTransform.Position;
        BattleManager.BonusStats(Hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        var (enemy, other) = (Strong(11001, new(-4, 0)), Strong(11001, new(-1.5f, 0)));
        Strong(12001, new(4, 0));
        battle.Run(.5f);
        var pointer = Camera.ToWindow(enemy.UnitTransform.Position + new Vector2(0, .5f));
        Input.Push(new(InputKind.PointerDown, pointer));
        battle.Run(.1f);
        enemy.UnitTransform.Position += new Vector2(-1.5f, 0);
        Input.Push(new(InputKind.PointerUp, pointer));
        battle.Run(4);
        Assert.InRange(Vector2.Distance(Hero.UnitTransform.Position, enemy.UnitTransform.Position), 0, Hero.GetStat(RPGStatType.AttackRange));
        other.UnitTransform.Position = Hero.UnitTransform.Position + new Vector2(.3f, 0);
        battle.Run(1);
        Assert.Equal(enemy, Hero.GetTargetToAttack());

        UnitBattleInterface Strong(int id, Vector2 off)
        {
            var one = battle.Enemy(id, from + off).Stay();
            BattleManager.BonusStats(one, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            one.ResetHealth();
            return one;
        }
    }

    /// <summary>The player presses what he saw: the enemy has walked on since, and the picture has followed the rider.</summary>
    [Theory, InlineData(2, 0), InlineData(0, 2)]
    public void A_press_means_who_was_there_a_moment_ago(float walks, float moves)
    {
        using var battle = Night();
        battle.Run(1);
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(-5, 0)).Stay();
        battle.Run(.5f);
        var seen = Camera.ToWindow(enemy.UnitTransform.Position + new Vector2(0, .5f));
        enemy.UnitTransform.Position += new Vector2(0, walks);
        Camera.Position += new Vector2(0, moves);
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, seen));
        battle.Run(.1f);
        Assert.Equal(enemy, Joystick.Prey);
    }

    /// <summary>Beside a house that is beaten he is sent to who beats it; whoever strikes already is only sent there.</summary>
    [Fact]
    public void Beside_a_beaten_house_he_helps()
    {
        using var battle = Battle.Start();
        battle.Run(1);
        var house = battle.Build(33001);
        battle.GoNight();
        Hero.UnitTransform.Position = house.UnitTransform.Position + new Vector2(7, 0);
        battle.Run(4);
        var enemy = battle.Enemy(at: house.UnitTransform.Position + new Vector2(-1, 0));
        BattleManager.BonusStats(house, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        house.ResetHealth();
        for (var step = 0; step < 300 && enemy.GetTargetToAttack() != house; step++) Host.Step();
        Assert.Equal(house, enemy.GetTargetToAttack());
        var beside = Camera.ToWindow(house.UnitTransform.Position + new Vector2(1.3f, 0));
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, beside));
        battle.Run(.1f);
        Assert.Equal(enemy, Joystick.Prey);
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

    [Fact]
    public void A_heal_grows_with_what_he_has_and_a_higher_maximum_heals()
    {
        using var battle = Night();
        Hero.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 1000;
        Hero.Stats.GetStat(RPGStatType.HpHealAllSource)!.StatBaseValue = .1f;
        Hero.CurrentHealth = 500;
        Hero.HealthChange(100);
        Assert.Equal(660, Hero.CurrentHealth, .01f);

        Hero.CurrentHealth = 700;
        var more = new RPGStatModifier(RPGStatModType.BaseAdd, 200);
        BattleManager.BonusStats(Hero, RPGStatType.Health, more);
        Assert.Equal(900, Hero.CurrentHealth, .01f);
        BattleManager.RemoveStat(Hero, RPGStatType.Health, more);
        Assert.Equal(900, Hero.CurrentHealth, .01f);
    }

    [Fact]
    public void He_falls_in_order_and_returns_after_a_while()
    {
        using var battle = Night();
        var heard = new List<string>();
        Hero.Observer.Listen(UnitEventName.HealthChange, part => heard.Add($"health {part}"));
        Hero.Observer.Listen(UnitEventName.Die, () => heard.Add("Die"));
        EventGamePlayManager.Listen(EventName.GamePlay.HeroDie, () => heard.Add("HeroDie"));
        Hero.HealthChange(-100000);
        Hero.HealthChange(50);
        Assert.Equal(["health 0", "Die", "HeroDie"], heard);

        // a ghost goes about, but strikes nobody
        battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1, 0));
        Hero.Observer.Listen(UnitEventName.Attack, () => Assert.Fail("A ghost strikes"));
        Joystick.Stick = new(1, 0);
        var from = Hero.UnitTransform.Position;
        battle.Run(7.8f);
        Assert.Equal(0, Hero.CurrentHealth);
        Assert.True(Hero.UnitTransform.Position.X > from.X + 3);
        battle.Run(.4f);
        Assert.Equal(Hero.MaxHealth, Hero.CurrentHealth);
    }

    [Fact]
    public void However_much_sooner_he_returns_he_does_return()
    {
        using var battle = Night();
        foreach (var favor in (RPGStatModifier[])[new(RPGStatModType.BasePercent, -.7f), new(RPGStatModType.BasePercent, -.7f)]) BattleManager.BonusStats(Hero, RPGStatType.RespawnCooldown, favor);
        Hero.HealthChange(-float.MaxValue);
        // who is back at once is never beaten
        battle.Run(1.4f);
        Assert.True(BattleManager.IsDie(Hero));
        battle.Run(.2f);
        Assert.False(BattleManager.IsDie(Hero));
    }

    /// <summary>Weak as he may be, nobody feels better for being struck.</summary>
    [Fact]
    public void However_many_curses_meet_a_blow_heals_nobody()
    {
        using var battle = Night();
        for (var curse = 0; curse < 3; curse++) BattleManager.BonusStats(Hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -.7f));
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(1, 0));
        enemy.HealthChange(-.5f * enemy.MaxHealth);
        var health = enemy.CurrentHealth;
        var blows = 0;
        Hero.Observer.Listen(UnitEventName.Attack, () => blows++);
        battle.Run(3);
        Assert.True(blows > 0);
        Assert.Equal((0, true), (Hero.GetStat(RPGStatType.Attack), enemy.CurrentHealth <= health));
    }

    [Fact]
    public void Rest_begins_two_seconds_after_the_last_blow()
    {
        using var battle = Night();
        for (var blow = 0; blow < 3; blow++)
        {
            if (blow > 0) battle.Run(1);
            BattleManager.TakeDamageRaw(20, Hero);
        }
        var health = Hero.CurrentHealth;
        battle.Run(1.9f);
        Assert.Equal(health, Hero.CurrentHealth);
        battle.Run(1);
        Assert.True(Hero.CurrentHealth > health + Hero.MaxHealth * .1f);
    }

    [Fact]
    public void What_he_wears_counts_the_same_each_night()
    {
        using var battle = Battle.Start();
        for (var night = 0; night < 3; night++)
        {
            battle.GoNight();
            Assert.Equal((20f, 280f, 1f, 2.2f), (Hero.GetStat(RPGStatType.Attack), Hero.MaxHealth, Hero.GetStat(RPGStatType.AttackSpeed), Hero.GetStat(RPGStatType.AttackRange)));
            EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
            battle.Run(2);
        }
    }

    [Fact]
    public void Troops_that_hear_his_call_follow_him_until_it_ends()
    {
        using var battle = Battle.Start();
        var troop = BattleManager.SpawnAlly(21001, 1, Hero.UnitTransform.Position + new Vector2(2, 0))!;
        var far = BattleManager.SpawnAlly(21001, 1, new(12, -10))!;
        battle.GoNight();
        battle.Enemy(at: new(0, 15));
        EventGamePlayManager.Emit(EventName.GamePlay.OnLure);
        Joystick.Stick = new(0, -1);
        battle.Run(2);
        Assert.True(Vector2.Distance(troop.UnitTransform.Position, Hero.UnitTransform.Position) < 4);
        Assert.Null(troop.GetDetectTarget());
        Assert.True(far.UnitTransform.Position.Y > -9);
        EventGamePlayManager.Emit(EventName.GamePlay.EndLure);
        battle.Run(2);
        Assert.NotNull(troop.GetDetectTarget());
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
