namespace Lanternhold.Tests;

public sealed class LookoutTests : AnyWindow
{
    /// <summary>So far from the keep the hero stands, and so far from him a boss comes.</summary>
    (SceneObject Hero, EnemyDataContainer Boss) MeetBoss(Battle battle, float from, float away)
    {
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = new(0, from);
        battle.GoNight();
        var boss = Guest(battle, hero.Position + new Vector2(0, away));
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, boss);
        return (hero, boss);
    }

    /// <summary>He stays there.</summary>
    EnemyDataContainer Guest(Battle battle, Vector2 at)
    {
        var guest = battle.Enemy(at: at).Stay();
        return guest;
    }

    [Fact]
    public void The_camera_looks_where_danger_comes_from_and_keeps_the_hero_in_sight()
    {
        using var battle = Battle.Start();
        var hero = BattleManager.mainHero!.UnitTransform;
        battle.GoNight();
        var seen = Camera.Position;
        battle.Run(1);
        // nothing slides away below the first press of a night
        Assert.InRange(Vector2.Distance(seen, Camera.Position), 0, .5f);
        battle.Run(6);
        Assert.Equal(hero.Position.Y, Camera.Position.Y, 1f);
        var enemy = Guest(battle, hero.Position - new Vector2(0, 12));
        battle.Run(3);
        Assert.InRange(Camera.Position.Y, hero.Position.Y - .45f * Camera.Half.Y, hero.Position.Y - 1.5f);
        battle.KillAllEnemies();
        battle.Run(8);
        Assert.Equal(hero.Position.Y, Camera.Position.Y, 1f);
    }

    /// <summary>Soldiers hold a gate in the north while he fights in the south: both are seen, clear of the ribbon of the night.</summary>
    [Fact]
    public void An_upright_window_shows_both_fronts_below_its_ribbon()
    {
        using var battle = Battle.Start(101002, land: true);
        battle.GoNight();
        battle.KillAllEnemies();
        var hero = BattleManager.mainHero!.UnitTransform;
        var ribbon = Scenes.FindAll<WaveText>().Single().Get<Element>()!.OnWindow.Bottom;
        void Come(Vector2 place) => Guest(battle, place);
        for (var i = 0; i < 4; i++) Come(hero.Position - new Vector2(0, 2));
        Come(hero.Position + new Vector2(0, 13));
        battle.Run(8);
        Assert.All(BattleManager.enemyList, enemy => Assert.InRange(Camera.ToWindow(enemy.UnitTransform.Position).Y, ribbon, Camera.Window.Height));
        Assert.InRange(Camera.ToWindow(hero.Position).Y, ribbon, Camera.Window.Height * .9f);
    }

    /// <summary>Who defends a house beside the hold sees the keep, and has room before him.</summary>
    [Theory, InlineData(1), InlineData(-1)]
    public void An_upright_window_shows_the_keep_to_who_fights_beside_it(int side)
    {
        const float wall = 1.5f, room = 5;
        using var battle = Battle.Start();
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position);
        hero.Position = keep + new Vector2(side * 7.5f, -2);
        battle.GoNight();
        for (var i = 0; i < 4; i++) Guest(battle, hero.Position + new Vector2(side * 3, i));
        battle.Run(6);
        Assert.InRange((keep.X - Camera.Position.X) * -side, 0, Camera.Half.X - wall);
        Assert.InRange((hero.Position.X - Camera.Position.X) * side, 0, Camera.Half.X - room);
    }

    /// <summary>While he comes nobody looks for him behind the bars above or below the buttons.</summary>
    [Theory, InlineData(16), InlineData(-14)]
    public void An_upright_window_shows_the_way_in_of_a_boss(float away)
    {
        Screen.Resize(new(1080, 1920));
        using var battle = Battle.Start();
        var (hero, boss) = MeetBoss(battle, MathF.Sign(away) * 3, away);
        battle.Run(5);
        Assert.InRange(Camera.ToWindow(boss.UnitTransform.Position + new Vector2(0, 2.5f)).Y, Screen.Size.Y * .11f, Screen.Size.Y);
        foreach (var one in (ReadOnlySpan<Vector2>)[boss.UnitTransform.Position, hero.Position]) Assert.InRange(Camera.ToWindow(one).Y, 0, Camera.Window.Height);
    }

    /// <summary>A boss comes into the picture: whoever has something to do is not kept from seeing it.</summary>
    [Theory, InlineData(false, false, false), InlineData(true, false, true, .85f), InlineData(false, true, true), InlineData(true, false, false)]
    public void A_press_or_a_guest_beside_the_hero_ends_the_look_at_a_boss_who_was_read(bool isPressed, bool hasGuest, bool isBack, float after = .3f)
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start();
        var (hero, _) = MeetBoss(battle, -3, 16);
        battle.Run(after);
        Assert.True(Time.Pace < 1);
        if (isPressed) Input.Push(new(InputKind.KeyDown, Key: Key.Space));
        if (hasGuest) Guest(battle, hero.Position + new Vector2(2, 0));
        // it goes by itself after 1.2 seconds
        battle.Run(1.1f - after);
        var isOver = Lookout.Entering == null;
        battle.Run(.2f);
        Assert.Equal((isBack, isBack), (isOver, MathF.Abs(Camera.Position.Y - hero.Position.Y) < Camera.Half.Y));
    }

    [Fact]
    public void Nobody_hurts_the_hero_while_the_picture_shows_a_boss()
    {
        using var battle = Battle.Start();
        var (_, boss) = MeetBoss(battle, -3, 16);
        var hero = BattleManager.mainHero!;
        while (Lookout.Entering == null) Host.Step();
        Strike();
        Assert.Equal(hero.MaxHealth, hero.CurrentHealth);
        while (Lookout.Entering != null) Host.Step();
        battle.Run(2);
        Strike();
        Assert.True(hero.CurrentHealth < hero.MaxHealth);

        void Strike() => BattleManager.TakeDamageRaw(hero.MaxHealth / 4, hero, attackUnitBattleInterface: boss);
    }

    [Fact]
    public void What_the_hero_was_told_is_not_read_over_a_boss_who_enters()
    {
        using var battle = Battle.Start();
        MeetBoss(battle, -3, 16);
        while (Lookout.Entering == null)
        {
            BossWords.Warn("Mind your hat!", 20);
            Host.Step();
            if (Lookout.Entering == null) Assert.Equal("Mind your hat!", BossWords.Now);
        }
        Host.Step();
        Assert.Equal("", BossWords.Now);
        while (Lookout.Entering != null) Host.Step();
        battle.Run(.1f);
        Assert.NotEqual("Mind your hat!", BossWords.Now);
    }

    /// <summary>He sends his hero to a place beside him, as the picture goes to the boss, shows him, or has just come back; and once he presses the boss himself.</summary>
    [Theory, InlineData(1280, 720, .3f), InlineData(1280, 720, 1), InlineData(540, 960, 1), InlineData(1280, 720, 9), InlineData(1280, 720, 1, true)]
    public void A_press_while_the_picture_shows_a_boss_counts(int width, int height, float after, bool isOnBoss = false)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = new(0, -3);
        battle.GoNight();
        battle.Run(4);
        var place = hero.Position + new Vector2(-4, -2);
        var at = Camera.ToWindow(place);
        var boss = battle.Enemy(100001, hero.Position + new Vector2(2, 18)).Stay();
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, boss);
        while (Lookout.Entering == null) Host.Step();
        for (var since = Time.UnscaledNow; Lookout.Entering != null && Time.UnscaledNow < since + after;) Host.Step();
        if (isOnBoss) at = Camera.ToWindow(boss.UnitTransform.Position + Vector2.UnitY);
        Input.Push(new(InputKind.PointerDown, at));
        battle.Run(.05f);
        Input.Push(new(InputKind.PointerUp, at));
        battle.Run(.1f);
        Assert.Equal(isOnBoss ? boss : null, Joystick.Prey);
        if (!isOnBoss) Assert.InRange(Vector2.Distance(place, Joystick.Goal!.Value), 0, 1);
    }

    /// <summary>The boss's head is clear of the upper edge, and his feet of the lower one.</summary>
    [Theory, InlineData(12), InlineData(-12)]
    public void A_wide_window_goes_farther_out_to_show_hero_and_boss(float away)
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start();
        var (hero, boss) = MeetBoss(battle, MathF.Sign(away) * 4, away);
        battle.Run(6);
        // nobody is a thumbnail
        Assert.InRange(BattleManager.mainHero!.Unit.Get<Animator>()!.Top * Camera.PixelsPerUnit / Screen.Size.Y, .1f, .2f);
        Assert.InRange(Camera.ToWindow(boss.UnitTransform.Position + new Vector2(0, 3)).Y, Screen.Size.Y * .05f, Screen.Size.Y);
        foreach (var one in (ReadOnlySpan<Vector2>)[boss.UnitTransform.Position, hero.Position]) Assert.InRange(Camera.ToWindow(one).Y, 0, Screen.Size.Y * .95f);
        // face to face both are large again
        BattleManager.BonusStats(boss, RPGStatType.Health, new(RPGStatModType.BasePercent, 1e6f, this));
        boss.UnitTransform.Position = hero.Position + new Vector2(1.5f, 0);
        battle.Run(12);
        Assert.False(BattleManager.IsDie(boss));
        Assert.InRange(Camera.Size, CameraFollow.Instance!.Near * .7f, CameraFollow.Instance.Near);
        battle.KillAllEnemies();
        battle.Run(4);
        Assert.InRange(Camera.Size, CameraFollow.Instance!.Near * .8f, CameraFollow.Instance.Near);
    }

    /// <summary>In the middle of the map and in its corners; with the boss on the other side, hardly all of it fits.</summary>
    [Theory]
    [InlineData(1280, 720, 0, 0), InlineData(1280, 720, -16, -19), InlineData(1280, 720, 16, 19)]
    [InlineData(800, 600, 0, 0), InlineData(800, 600, -16, -19), InlineData(540, 960, 0, 0), InlineData(540, 960, 16, 19)]
    public void What_a_boss_asks_for_is_seen_wherever_it_lies(int width, int height, float x, float y)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(104005, land: true);
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = new(x, y);
        battle.GoNight();
        var boss = battle.Enemy(100003, hero.Position + new Vector2(x > 0 ? -5 : 5, y > 0 ? -10 : 10)).Stay();
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, boss);
        battle.Run(4);
        BossMark.By = boss;
        var places = Array.ConvertAll((Vector2[])[new(-4, 1), new(4, 1), new(0, y > 0 ? 4 : -4)], way => hero.Position + way);
        foreach (var place in places) BossMark.LayGoal(place, 1, 20);
        battle.Run(2);
        Assert.All(places, static place => Assert.True(Places.IsSeen(place, new(.8f)), $"{Camera.ToWindow(place)}"));
    }

    /// <summary>The hero fights a crowd on the other side.</summary>
    [Theory, InlineData(8.5f), InlineData(-8.5f)]
    public void A_wide_window_shows_the_guest_whose_trick_is_on(float away)
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start();
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = new(0, MathF.Sign(away) * 4);
        battle.GoNight();
        EnemyDataContainer Come(float y)
        {
            var guest = Guest(battle, hero.Position + new Vector2(0, y));
            BattleManager.BonusStats(guest, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            guest.ResetHealth();
            return guest;
        }
        for (var i = 0; i < 8; i++) Come(-MathF.Sign(away) * (3 + i * .3f));
        battle.Run(4);
        // he begins only where he is seen
        var pupil = Come(away * .6f);
        Pupil.Teach(pupil, 100008);
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++) Host.Step();
        hero.Position -= new Vector2(0, away * .4f);
        battle.Run(1.2f);
        Assert.NotEmpty(BossMark.Shown);
        Assert.InRange(Camera.ToWindow(pupil.UnitTransform.Position + Vector2.UnitY).Y, 0, Screen.Size.Y);
    }

    [Theory, InlineData(9, 8), InlineData(-9, -8), InlineData(6, -5)]
    public void A_wide_window_shows_the_hero_and_all_who_come_near_him(float first, float second)
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start();
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = new(0, -3);
        battle.GoNight();
        foreach (var y in (float[])[first, second]) Guest(battle, hero.Position + new Vector2(0, y));
        battle.Run(5);
        Assert.Equal(2, BattleManager.enemyList.Count);
        Assert.All(BattleManager.enemyList.Select(static e => e.UnitTransform.Position).Append(hero.Position), static place => Assert.InRange(Camera.ToWindow(place).Y / Screen.Size.Y, .05f, .95f));
    }

    /// <summary>The player aims at somebody who comes to the hero, and nothing slides away below his mouse.</summary>
    [Theory, InlineData(1280, 720, 0, -1), InlineData(1280, 720, 0, 1), InlineData(800, 600, 1, 0), InlineData(1920, 1080, -1, 0)]
    public void A_wide_night_rests_while_guests_come_to_a_hero_who_stands(int width, int height, float right, float up)
    {
        const float edge = .1f;
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(101004, land: true);
        var (hero, way) = (BattleManager.mainHero!.UnitTransform, new Vector2(right, up));
        var stands = hero.Position = BattleManager.mainBuilding!.UnitTransform.Position + way * 5;
        battle.GoNight();
        var guest = Guest(battle, stands + way * 8);
        BattleManager.BonusStats(guest, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        guest.ResetHealth();
        void Come(float away)
        {
            (hero.Position, guest.UnitTransform.Position) = (stands, stands + way * away);
            Host.Step();
        }
        for (var step = 0; step < 60 * 3; step++) Come(8);
        var seen = Land();
        for (var away = 8f; away > 1; away -= .03f)
        {
            Come(away);
            Assert.InRange(Vector2.Distance(seen, Land()), 0, 3);
            foreach (var place in (ReadOnlySpan<Vector2>)[stands, guest.UnitTransform.Position])
            {
                var at = Camera.ToWindow(place) / new Vector2(width - Scenes.Find<HudRoom>()!.Buttons, height);
                Assert.True(at is { X: > edge and < 1 - edge, Y: > edge and < 1 - edge }, $"{at} at {away}");
            }
        }

        // a heavy blow jolts it
        static Vector2 Land() => Camera.ToWindow(CameraFollow.Instance!.shakeOffset);
    }

    /// <summary>At a gallop from the keep, in any direction, he is never at the edge, until the trees end his way; and where he stops, nothing moves any more.</summary>
    [Theory, InlineData(Key.W, 0, 1), InlineData(Key.S, 0, -1), InlineData(Key.A, -1, 0), InlineData(Key.D, 1, 0)]
    public void Who_rides_by_keys_sees_what_lies_ahead(Key key, float right, float up)
    {
        const float enough = 1.3f;
        var way = new Vector2(right, up);
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start(102001, land: true, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Run(3);
        var hero = BattleManager.mainHero!.UnitTransform;
        Input.Push(new(InputKind.KeyDown, Key: key));
        battle.Run(.6f);
        for (var step = 0; step < 60; step++)
        {
            Host.Step();
            Assert.InRange(Vector2.Dot(Camera.Position - hero.Position, way) + MathF.Abs(Vector2.Dot(Camera.Half, way)), enough, 99);
        }
        Input.Push(new(InputKind.KeyUp, Key: key));
        battle.Run(.1f);
        var seen = Camera.Position;
        battle.Run(3);
        Assert.InRange(Vector2.Distance(seen, Camera.Position), 0, .25f);
    }

    /// <summary>The next price stays below the finger, wherever in the hold he builds.</summary>
    [Theory, InlineData(1280, 720, 101003), InlineData(1280, 720, 104005), InlineData(540, 960, 101003)]
    public void By_day_nothing_moves_while_he_rides_through_the_hold(int width, int height, int stage)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(stage, land: true);
        battle.Run(3);
        var seen = Camera.Position;
        foreach (var building in BuildingService.buildingDict.Values.Where(static building => building.Is(UnitTag.Tower) || building.Is(UnitTag.Income)))
        {
            Joystick.RideTo(building.UnitTransform.Position - Vector2.UnitY);
            do
            {
                Host.Step();
                Assert.InRange(Vector2.Distance(seen, Camera.Position) * Camera.PixelsPerUnit, 0, 1.5f);
            }
            while (Joystick.IsRiding);
        }
    }

    /// <summary>However far out the night has left him: he is awaited at home, and no price slides below a finger.</summary>
    [Theory, InlineData(1280, 720, 20), InlineData(1280, 720, -16), InlineData(1080, 1920, 20)]
    public void In_the_morning_the_picture_has_come_to_rest_before_anything_can_be_bought(int width, int height, float away)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(land: true);
        battle.Run(1);
        battle.GoNight();
        battle.Enemy();
        battle.Run(1);
        BattleManager.mainHero!.UnitTransform.Position = new(0, away);
        battle.Run(4);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        while (BattleManager.IsNight) Host.Step();
        var dawn = Time.Now;
        while (!PressedThings.Signs.Any()) Host.Step();
        Assert.InRange(Time.Now - dawn, 0, 1.3);
        var signs = PressedThings.Signs.ToList();
        var lay = signs.ConvertAll(static sign => Camera.ToWindow(sign.Object.Position));
        for (var step = 0; step < 300; step++)
        {
            Host.Step();
            Assert.All(signs.Zip(lay), static sign => Assert.InRange(Vector2.Distance(sign.Second, Camera.ToWindow(sign.First.Object.Position)) / Screen.Scale, 0, 20));
        }
    }

    /// <summary>They come from the north only.</summary>
    [Theory, InlineData(1080, 1920), InlineData(1280, 720)]
    public void A_night_shows_little_of_the_wood_behind_the_hero(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position);
        hero.Position = keep - new Vector2(0, 12);
        battle.GoNight();
        Guest(battle, keep + new Vector2(0, 12));
        battle.Run(6);
        Assert.InRange(hero.Position.Y - Camera.Min.Y, 2, Camera.Half.Y / 2);
    }

    /// <summary>With his hat, and the room that it needs.</summary>
    [Theory, InlineData(1280, 720), InlineData(540, 960)]
    public void Who_gallops_north_is_whole_in_the_picture(int width, int height)
    {
        const float hat = 2.6f;
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position);
        hero.Position = keep + new Vector2(4, -9);
        battle.GoNight();
        battle.Enemy(at: keep - new Vector2(0, 24));
        battle.Run(3);
        Joystick.RideTo(keep + new Vector2(4, 15));
        var least = float.MaxValue;
        for (var step = 0; step < 60 * 6; step++)
        {
            Host.Step();
            least = Math.Min(least, Camera.Max.Y - hero.Position.Y);
        }
        Assert.True(hero.Position.Y > keep.Y + 12 && least > hat, $"{least} {hero.Position - keep}");
    }

    [Fact]
    public void Before_they_come_it_looks_to_where_they_will()
    {
        using var battle = Battle.Start(waves: true);
        var gate = EnemyIndicatorService.GetListActiveCluster().Single().centerPosition;
        var before = Vector2.Distance(BattleManager.mainHero!.UnitTransform.Position, gate);
        battle.GoNight();
        Host.Run(1.5f);
        Assert.InRange(Vector2.Distance(Camera.Position, gate), 0, before - 1);
    }

    [Fact]
    public void How_it_looks_changes_no_battle()
    {
        Assert.Equal(Fight(Screen.Size, isDrawn: false), Fight(new(1920, 1080), isDrawn: true));
    }

    /// <summary>Where everybody stands, and how he is, in the middle of a night.</summary>
    static string Fight(Vector2 window, bool isDrawn)
    {
        Screen.Resize(window);
        using var battle = Battle.Start(stage: 101002, seed: 7, waves: true);
        battle.Build(34001);
        battle.GoNight();
        var list = new DrawList();
        for (var step = 0; step < 60 * 25; step++)
        {
            Host.Step();
            if (isDrawn && step % 3 == 0) Screen.Draw(list);
        }
        Assert.NotEmpty(BattleManager.enemyList);
        return string.Join("\n", BattleManager.enemyList.Select(e => $"{e} {e.CurrentHealth} {e.UnitTransform.Position}").Append($"{BattleManager.mainHero!.CurrentHealth} {BattleManager.mainBuilding!.CurrentHealth}"));
    }

    /// <summary>He has built his last house there, and nobody has come yet: it is the hold that one sees, not the wood.</summary>
    [Theory, InlineData(101002, -9.2f, -3.4f), InlineData(101003, 10, -3.2f), InlineData(102004, 11.2f, 1.2f), InlineData(101004, -1.5f, -8.4f)]
    public void An_upright_night_shows_the_keep_to_who_waits_at_the_edge_of_the_hold(int stage, float x, float y)
    {
        const float wall = 1.5f, lamp = 4.6f;
        using var battle = Battle.Start(stage, land: true, waves: true);
        battle.Run(1);
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position);
        hero.Position = keep + new Vector2(x, y);
        battle.GoNight();
        battle.Run(4);
        Assert.InRange(MathF.Abs(keep.X - Camera.Position.X), 0, Camera.Half.X - wall);
        Assert.InRange(MathF.Abs(hero.Position.X - Camera.Position.X), 0, Camera.Half.X / 2);
        Assert.InRange(keep.Y + lamp - Camera.Position.Y, -Camera.Half.Y, Camera.Half.Y * .9f);
    }
}
