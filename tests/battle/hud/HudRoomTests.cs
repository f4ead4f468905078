namespace Lanternhold.Tests;

/// <summary>Signs of the field, marks at the edge and what lies fixed on the battle keep apart, whatever the window, the map and the place of the hero.</summary>
public sealed class HudRoomTests : AnyWindow
{
    [Theory]
    [InlineData(101001, 1920, 1080), InlineData(101001, 800, 600), InlineData(101001, 540, 960), InlineData(101001, 1080, 1920)]
    [InlineData(101002, 1920, 1080), InlineData(101002, 800, 600), InlineData(101002, 540, 960), InlineData(101002, 1080, 1920)]
    [InlineData(101003, 1280, 720), InlineData(101003, 800, 600), InlineData(101003, 540, 960), InlineData(101003, 1080, 1920)]
    [InlineData(104005, 1920, 1080, 1.2f)]
    [InlineData(102003, 1920, 1080), InlineData(102003, 800, 600), InlineData(102003, 540, 960), InlineData(102003, 1080, 1920)]
    public void Who_builds_around_the_keep_sees_all_signs_and_none_moves(int stage, int width, int height, float below = 2)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(stage, waves: true, land: true);
        EconomyInGameService.AddCoin(1000);
        battle.Run(3);
        // the day with the longest lists
        Town.GoTo(ModeService.GetMaxWave() - 1);
        var looked = Camera.Position;
        foreach (var level in (int[])[1, 3])
        {
            battle.Build(31001, level);
            foreach (var building in BuildingService.buildingDict.Values.Where(static building => building.Unit.Object.ActiveInHierarchy).ToList())
            {
                BattleManager.mainHero!.UnitTransform.Position = building.UnitTransform.Position - new Vector2(0, below);
                battle.Run(.6f);
                Assert.Equal(looked.X, Camera.Position.X, .2f);
                Assert.Equal(looked.Y, Camera.Position.Y, .2f);
                AssertClear(areAllSeen: true);
                // what stands has its price elsewhere
                if (level == 1 || building.Level > 0) continue;
                building.logic.UpgradeSuccess(0);
                BattleManager.mainHero.UnitTransform.Position = building.UnitTransform.Position - new Vector2(0, .5f);
                battle.Run(.6f);
                AssertClear(areAllSeen: true);
            }
        }
    }

    [Theory, InlineData(101003, 1440, 810), InlineData(102001, 1440, 810), InlineData(101003, 540, 960)]
    public void The_picture_of_the_hold_is_the_same_on_each_morning_whatever_was_built(int stage, int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(stage, land: true);
        battle.Run(3);
        var first = (Camera.Position, Camera.Size);
        for (var keep = 2; keep <= 4; keep++)
        {
            battle.Build(31001, keep);
            if (keep == 2) battle.Build(32001);
            AssertSame();
            battle.WinNight();
            AssertSame();
        }
        Assert.True(Scenes.Find<LureContainer>()!.toggle.Object.ActiveSelf);

        void AssertSame()
        {
            battle.Run(4);
            Assert.InRange(Vector2.Distance(first.Position, Camera.Position), 0, .1f);
            Assert.Equal(first.Size, Camera.Size, .05f);
        }
    }

    [Theory, InlineData(540, 960), InlineData(1280, 720), InlineData(800, 600)]
    public void Words_of_the_fight_are_read_whole_wherever_they_are_said(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(land: true);
        battle.GoNight();
        battle.Run(1);
        for (var side = -1; side <= 1; side++)
            for (var above = -1; above <= 1; above++)
            {
                foreach (var text in (string[])["Just in time!", "8 at once!", "Good choice: 11 scared to bed!"])
                {
                    PoolService.Spawn<DmgTextController>("GamePlay/Misc/heap_words", Camera.Position + Camera.Half * new Vector2(side, above))!.InitData(text, Tint.White);
                    battle.Run(.1f);
                }
                // the last one is the largest now
                battle.Run(.15f);
                Assert.All(Scenes.FindAll<WordsView>().FindAll(static words => words.matters == 3), static words =>
                {
                    var half = Fonts.Measure(words.font, words.size * words.Object.LocalScale.X, words.text) / 2;
                    Assert.True(MathF.Abs(words.Object.Position.X - Camera.Position.X) + half < Camera.Half.X, $"{words.text} is cut");
                    if (Wide.IsNow) Assert.InRange(Camera.ToWindow(words.Object.Position + new Vector2(half, 0)).X, 0, Screen.Size.X - Scenes.Find<HudRoom>()!.Buttons);
                });
                battle.Run(.55f);
                var read = Scenes.FindAll<WordsView>().FindAll(static words => words.matters == 3).ConvertAll(static words =>
                {
                    var (at, size) = (words.Object.Position, words.size * words.Object.LocalScale.X);
                    var half = new Vector2(Fonts.Measure(words.font, size, words.text) / 2, size * .45f);
                    return Camera.ToWindow(at + new Vector2(0, half.Y), half);
                });
                Assert.Equal(3, read.Count);
                foreach (var (i, area) in read.Index())
                {
                    Assert.True(Camera.Window.Contains(area.Min) && Camera.Window.Contains(area.Max), $"{side} {above}: {area}");
                    Assert.False(Places.IsTaken(area), $"{side} {above}: below something at {area}");
                    Assert.DoesNotContain(read.Take(i), area.Overlaps);
                }
                battle.Run(2);
            }
    }

    /// <summary>What comes from the side gives way up or down, not into the hold.</summary>
    [Theory, InlineData(101003, 1920, 1080), InlineData(104003, 800, 600)]
    public void No_list_of_guests_crosses_a_price_while_somebody_builds(int stage, int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(stage, waves: true, land: true);
        battle.Build(31001, 3);
        Town.GoTo(ModeService.GetMaxWave() - 2);
        EconomyInGameService.AddCoin(1000);
        battle.Run(3);
        foreach (var building in BuildingService.buildingDict.Values.Where(static building => building.Unit.Object.ActiveInHierarchy).ToList())
        {
            BattleManager.mainHero!.UnitTransform.Position = building.UnitTransform.Position - new Vector2(0, 1);
            battle.Run(.4f);
            if (building.Level == 0) building.logic.UpgradeSuccess(0);
            for (var step = 0; step < 120; step++)
            {
                Host.Step();
                AssertClear(areAllSeen: false);
            }
        }
    }

    /// <summary>Whoever dreads a building is seen on its price, on each day, and on no other one. Upright no price lies on another one, nor beyond the window.</summary>
    [Theory, InlineData(1280, 720), InlineData(540, 960)]
    public void No_list_of_guests_lies_on_a_face_beside_a_price(int width, int height)
    {
        Screen.Resize(new(width, height));
        Host.Start();
        var stages = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false, 1);
        Host.End();
        var (faces, hidden) = (0, new List<string>());
        foreach (var stage in stages)
        {
            using var battle = Battle.Start(stage, waves: true, land: true);
            battle.Build(31001, 3);
            battle.Run(1.5f);
            for (var night = 0; night <= ModeService.GetMaxWave(); night++)
            {
                Town.GoTo(night);
                battle.Run(.2f);
                var signs = Scenes.FindAll<BuildSlot>();
                var seen = signs.ConvertAll(static sign => sign.guest.OnWindow).FindAll(static face => face.Width > 0);
                faces += seen.Count;
                Assert.InRange(seen.Count, 0, 2);
                foreach (var sign in signs.Where(static sign => sign.guest.OnWindow.Width > 0))
                    if (!sign.guest.OnWindow.Overlaps(sign.price.OnWindow) || signs.Exists(other => other != sign && other.price.OnWindow.Overlaps(sign.guest.OnWindow.Grow(-4 * Screen.Scale))))
                        hidden.Add($"{WorldMapService.GetFullLocalizeWithoutDiff(stage)}, night {night + 1}: {sign.data} at {sign.price.OnWindow}, its face at {sign.guest.OnWindow}");
                // a thumb presses one price, and sees all of it
                foreach (var sign in signs.Where(static sign => Camera.Aspect < 1 && Camera.Sees(sign.Object.Position)))
                    if (sign.price.OnWindow is var price && (price.Left < 0 || price.Right > width || signs.Exists(other => other != sign && other.price.OnWindow.Overlaps(price))))
                        hidden.Add($"{WorldMapService.GetFullLocalizeWithoutDiff(stage)}, night {night + 1}: {sign.data} at {price}");
                foreach (var list in Scenes.FindAll<WaveMarker>())
                    if (list.opacity > 0 && seen.Exists(list.OnWindow.Overlaps)) hidden.Add($"{WorldMapService.GetFullLocalizeWithoutDiff(stage)}, night {night + 1}: {seen.Find(list.OnWindow.Overlaps)} below {list.OnWindow}");
            }
        }
        Assert.True(faces > 100 && hidden.Count == 0, $"{faces} faces\n{string.Join("\n", hidden)}");
    }

    /// <summary>A thumb finds it where it was, at the foot of its own house.</summary>
    [Theory, InlineData(102005), InlineData(104004), InlineData(105004)]
    public void Prices_stay_at_their_houses_while_the_hold_grows(int stage)
    {
        const float hair = .5f, foot = 1.4f;
        Screen.Resize(new(540, 960));
        using var battle = Battle.Start(stage, waves: true, land: true);
        battle.Build(31001, 3);
        battle.Run(3);
        var before = Prices();
        Town.Grow(2, static building => building.UnitId % 2 == 0);
        battle.Run(3);
        var now = Prices();
        Assert.Contains(now.Keys, static house => house.Level == 2);
        Assert.All(now, price => Assert.InRange(MathF.Abs(price.Value.X - price.Key.UnitTransform.Position.X), 0, foot));
        Assert.All(now.Where(price => before.ContainsKey(price.Key)), price => Assert.InRange(Vector2.Distance(before[price.Key], price.Value), 0, hair));

        static Dictionary<BuildingDataContainer, Vector2> Prices() => PressedThings.Signs.ToDictionary(static sign => sign.data!, static sign => sign.price.Object.Position);
    }

    /// <summary>Wherever he has come by keys, in the first morning and in a later one. One that has grown there may touch its neighbour, but not what is written on it.</summary>
    [Theory, InlineData(1280, 720), InlineData(800, 600), InlineData(540, 960)]
    public void On_no_map_a_price_lies_on_another(int width, int height)
    {
        const float rim = .45f;
        Screen.Resize(new(width, height));
        Host.Start();
        var stages = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false, 1);
        Host.End();
        List<string> hidden = [];
        foreach (var stage in stages)
        {
            using var battle = Battle.Start(stage, waves: true, land: true);
            EconomyInGameService.AddCoin(1000);
            Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
            foreach (var keep in (int[])[1, 3])
            {
                battle.Build(31001, keep);
                if (keep == 3) Town.Grow(2, static building => building.UnitId % 2 == 0);
                battle.Run(2);
                foreach (var here in PressedThings.Signs.ToList())
                {
                    BattleManager.mainHero!.UnitTransform.Position = here.StandFor(BattleManager.mainHero.UnitTransform.Position);
                    battle.Run(.7f);
                    var prices = PressedThings.Signs.Select(static sign => (sign, At: sign.price.OnWindow)).ToList();
                    foreach (var (i, one) in prices.Index())
                        foreach (var other in prices.Take(i))
                            if (one.At.Cut(other.At) is { Width: > 0, Height: > 0 } both && both.Height > rim * one.At.Height && both.Width > rim * one.At.Height)
                                hidden.Add($"{stage}, keep {keep}, at {here.data}: {one.sign.data} on {other.sign.data} by {both.Size:0}");
                }
            }
        }
        Assert.True(hidden.Count == 0, $"{hidden.Count}:\n{string.Join("\n", hidden)}");
    }

    [Theory, InlineData(1920, 1080), InlineData(1440, 810), InlineData(800, 600), InlineData(540, 960), InlineData(1080, 1920)]
    public void On_no_map_a_control_lies_on_what_can_be_built(int width, int height)
    {
        Screen.Resize(new(width, height));
        Host.Start();
        List<string> hidden = [];
        List<Rect> controls = [];
        var stages = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false, 1);
        Assert.NotEmpty(stages);
        Host.End();
        foreach (var stage in stages)
        {
            using var battle = Battle.Start(stage, waves: true, land: true);
            // as it is for somebody who has won some battles and favors
            foreach (var map in Scenes.FindAll<ButtonMiniMap>(inactive: true)) map.Object.SetActive(true);
            foreach (var sources in Scenes.FindAll<ButtonShowInfoAllSource>(inactive: true)) sources.btn.Object.SetActive(true);
            // and for who has soldiers
            Scenes.Find<LureContainer>()!.toggle.Object.SetActive(true);
            foreach (var firm in Scenes.FindAll<ButtonFirm>(inactive: true)) firm.Object.SetActive(true);
            battle.Run(1.5f);
            Scenes.Find<HudRoom>()!.Collect(controls);
            foreach (var building in BuildingService.buildingDict.Values)
            {
                var at = building.UnitTransform.Position;
                var seen = building == BattleManager.mainBuilding ? Around(at + new Vector2(0, 2.2f), new(1.2f, 2.1f)) : Around(at + new Vector2(0, building.Is(UnitTag.Wall) ? -.55f : .3f), new(.6f, building.Is(UnitTag.Wall) ? .35f : 1.2f));
                // somebody would press what is left of it, and the picture would move; upright it is narrower than some holds
                var (window, sign) = (new Rect(0, 0, width, height), Around(at + new Vector2(0, -.55f), new(.6f, .35f)));
                if (width > height && window.Overlaps(sign) && !(window.Contains(sign.Min) && window.Contains(sign.Max))) hidden.Add($"{WorldMapService.GetFullLocalizeWithoutDiff(stage)}: the sign of {building.UnitId} is cut: {sign}");
                if (controls.Exists(control => control.Overlaps(seen))) hidden.Add($"{WorldMapService.GetFullLocalizeWithoutDiff(stage)}: {building.UnitId} at {seen} below {string.Join(", ", controls.Where(seen.Overlaps))}");
            }
        }
        Assert.True(hidden.Count == 0, string.Join("\n", hidden));
    }

    [Theory, InlineData(1920, 1080), InlineData(800, 600), InlineData(540, 960), InlineData(1080, 1920)]
    public void Whoever_rides_on_has_marks_that_hide_nothing(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(101002, waves: true, land: true);
        battle.Build(31001, 3);
        EconomyInGameService.AddCoin(1000);
        foreach (var place in (Vector2[])[new(0, 12), new(0, 18), new(13, 4), new(-13, 4), new(0, -14), new(12, -12)])
        {
            BattleManager.mainHero!.UnitTransform.Position = place;
            battle.Run(4);
            AssertClear(areAllSeen: false);
            Assert.All(Scenes.FindAll<BuildMarker>(), static mark => Assert.Equal(1, mark.opacity));
        }
    }

    [Theory, InlineData(1920, 1080), InlineData(800, 600), InlineData(1080, 1920)]
    public void Marks_of_the_night_lie_beside_the_buttons_wherever_they_point(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(101003, waves: true, land: true);
        battle.Build(31001, 3);
        battle.GoNight();
        List<Rect> controls = [];
        foreach (var place in (Vector2[])[new(-16, -12), new(-20, -8), new(-8, -16), new(16, -12), new(0, -16)])
        {
            BattleManager.mainHero!.UnitTransform.Position = place;
            battle.Run(2.5f);
            battle.Enemy(at: new(2, 2));
            EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
            battle.Run(.9f);
            Scenes.Find<HudRoom>()!.Collect(controls);
            var marks = Scenes.FindAll<FrontMarker>().Where(static mark => mark.opacity > .5f).Select(static mark => mark.OnWindow);
            Assert.All(marks, mark => Assert.DoesNotContain(controls, control => control.Overlaps(mark)));
        }
    }

    /// <summary>But not from below a thumb or a mouse that is on its way to it.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_mark_goes_aside_for_soldiers_who_are_posted_below_it(bool isAimedAt)
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start(101002, waves: true, land: true);
        battle.Build(31001, 3);
        var barracks = battle.Build(32001);
        battle.Run(2);
        battle.GoNight();
        battle.Run(1);
        CameraFollow.Instance!.stop = true;
        battle.Run(1);
        var mark = Scenes.FindAll<WaveMarker>().Find(static mark => mark.opacity > 0)!;
        var lay = mark.OnWindow;
        battle.Run(.5f);
        Assert.InRange(Vector2.Distance(lay.Centre, mark.OnWindow.Centre), 0, 2);
        if (isAimedAt) Input.Push(new(InputKind.PointerMove, lay.Centre + new Vector2(lay.Width / 2 + 20, 0)));
        MiniMapService.SetTargetPosition(barracks, Camera.ToWorld(lay.Centre) - new Vector2(0, 1.1f));
        battle.Run(1);
        Assert.True(mark is { IsActive: true, opacity: > 0 });
        Assert.True(mark.OnWindow.Contains(lay.Centre) == isAimedAt, $"{mark.OnWindow} lies on {lay.Centre}");
    }

    [Theory, InlineData(540, 960), InlineData(1920, 1080)]
    public void The_lantern_is_seen_through_the_ribbon_of_the_night_which_stays_where_it_is(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(101002, land: true);
        // from there the picture does not begin with the keep below the ribbon
        BattleManager.mainHero!.UnitTransform.Position += new Vector2(0, 8);
        battle.GoNight();
        battle.Run(1);
        var (ribbon, lamp) = (Scenes.Find<WaveText>()!.ribbon, BattleManager.mainBuilding!.UnitTransform.Position + new Vector2(0, 4));
        CameraFollow.Instance!.stop = true;
        var lay = ribbon.OnWindow;
        Camera.Position += lamp - Camera.ToWorld(lay.Centre);
        battle.Run(1);
        Assert.Equal((lay, true, 1), (ribbon.OnWindow, ribbon.tint.A is > 25 and < 128, ribbon.opacity));
        Camera.Position -= new Vector2(0, 8);
        battle.Run(1);
        Assert.Equal(255, ribbon.tint.A);
    }

    [Theory, InlineData(1920, 1080), InlineData(540, 960)]
    public void Who_is_taken_to_the_keep_sees_the_hold_on_each_map(int width, int height)
    {
        Screen.Resize(new(width, height));
        Host.Start();
        var stages = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false, 1);
        Host.End();
        List<string> lost = [];
        foreach (var stage in stages)
        {
            using var battle = Battle.Start(stage, waves: true, land: true, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
            battle.Run(1.5f);
            var (looked, hero, keep) = (Camera.Position, BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position);
            foreach (var away in (Vector2[])[new(0, -9), new(0, -12), new(0, -16), new(12, 0), new(0, 14)])
            {
                hero.Position = keep + away;
                battle.Run(2);
                Scenes.Find<TeleCastle>()!.Get<Button>()!.Press();
                battle.Run(2);
                if (Vector2.Distance(looked, Camera.Position) > .5f) lost.Add($"{stage} from {away}: {Camera.Position - looked}");
            }
        }
        Assert.True(lost.Count == 0, string.Join("\n", lost));
    }

    [Theory, InlineData(1440, 810), InlineData(540, 960)]
    public void Where_Tab_leads_the_sign_and_its_house_are_seen_on_each_map(int width, int height)
    {
        Screen.Resize(new(width, height));
        Host.Start();
        var stages = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false, 1);
        Host.End();
        List<string> hidden = [];
        List<Rect> controls = [];
        foreach (var stage in stages)
        {
            using var battle = Battle.Start(stage, waves: true, land: true, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
            BackKeyManager.Start();
            battle.Build(31001, 3);
            EconomyInGameService.AddCoin(1000);
            battle.Run(2);
            HashSet<BuildSlot> met = [];
            while (true)
            {
                Input.Push(new(InputKind.KeyDown, Key: Key.Tab));
                Input.Push(new(InputKind.KeyUp, Key: Key.Tab));
                battle.Run(.1f);
                if (KeyPresses.Space?.Sign is not { } sign || !met.Add(sign)) break;
                battle.Run(3);
                Scenes.Find<HudRoom>()!.Collect(controls);
                // a price at the edge is read though its rim is cut
                var window = Camera.Window.Grow(7);
                var (price, house) = (sign.price.OnWindow, Around(sign.data!.UnitTransform.Position + new Vector2(0, .5f), new(.4f)));
                foreach (var seen in (Rect[])[price, house])
                    if (!window.Contains(seen.Min) || !window.Contains(seen.Max) || controls.Exists(control => control.Overlaps(seen)))
                        hidden.Add($"{stage}: {sign.data.UnitId} at {sign.Object.Position}: {seen} below {controls.Find(control => control.Overlaps(seen))}");
            }
            if (met.Count < 3) hidden.Add($"{stage}: only {met.Count}, {KeyPresses.Space?.Sign?.data}, {UILoader.TopModal} of {PressedThings.Signs.Count()}");
        }
        Assert.True(hidden.Count == 0, string.Join("\n", hidden));
    }

    [Fact]
    public void A_day_begins_with_a_look_at_the_hold_and_the_hero_rides_home()
    {
        using var battle = Battle.Start(101001, land: true);
        battle.Run(2);
        var (looked, hero) = (Camera.Position, BattleManager.mainHero!.UnitTransform);
        battle.GoNight();
        hero.Position = new(0, 16);
        battle.Enemy();
        battle.Run(1);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(4.5f);
        Assert.False(BattleManager.IsNight);
        Assert.InRange(Vector2.Distance(looked, Camera.Position), 0, .5f);
        battle.Run(5);
        Assert.InRange(hero.Position.Y, -6, 4);
        Assert.Null(UILoader.TopModal);
    }

    [Fact]
    public void In_the_morning_no_price_lies_on_the_hero()
    {
        using var battle = Battle.Start(101001, land: true);
        battle.Run(2);
        var hero = BattleManager.mainHero!.UnitTransform;
        foreach (var place in PressedThings.Signs.SelectMany(static sign => Enumerable.Range(-20, 40).Select(step => sign.Object.Position + new Vector2(0, step * .1f)).Where(sign.Hides).Take(1)).ToArray())
        {
            battle.GoNight();
            hero.Position = place;
            battle.Enemy();
            battle.Run(1);
            BattleManager.IsSpawnEnemySuccess = true;
            battle.KillAllEnemies();
            battle.Run(9);
            Assert.False(BattleManager.IsNight);
            Assert.DoesNotContain(PressedThings.Signs, sign => sign.Hides(hero.Position));
        }
    }

    /// <summary>Each morning tells something in passing while one looks for what to build.</summary>
    [Theory, InlineData(1280, 720), InlineData(540, 960)]
    public void What_is_said_by_day_lies_on_nothing_that_can_be_built(int width, int height)
    {
        Screen.Resize(new(width, height));
        List<string> hidden = [];
        List<Rect> read = [];
        foreach (var stage in (int[])[101002, 101003, 101004, 101005, 102001])
        {
            using var battle = Battle.Start(stage, waves: true, land: true);
            battle.Build(31001, 3);
            EconomyInGameService.SetCoin(1000);
            battle.Run(2);
            UILoader.ShowNotificationWithIcon("Big Yawn: Slow, heavy, fond of towers.", "map");
            battle.Run(1);
            var words = Scenes.FindAll<ShortNotificationView>().Single();
            if (words.opacity < 1) hidden.Add($"{stage}: nobody reads it");
            Scenes.Find<HudRoom>()!.Collect(read);
            read.AddRange(PressedThings.Signs.Select(static sign => sign.price.OnWindow).Concat(Scenes.FindAll<WaveMarker>().Select(static mark => mark.OnWindow)));
            read.AddRange(PressedThings.Signs.Select(static sign => Camera.ToWindow(sign.data!.UnitTransform.Position + new Vector2(0, .6f), new(.6f, .6f))));
            if (read.Exists(words.OnWindow.Overlaps)) hidden.Add($"{stage}: {read.Find(words.OnWindow.Overlaps)} below {words.OnWindow}");
        }
        Assert.True(hidden.Count == 0, string.Join("\n", hidden));
    }

    [Fact]
    public void What_is_said_in_passing_lies_below_an_upright_hold()
    {
        using var battle = Battle.Start(101002);
        battle.Run(2);
        UILoader.ShowNotification("Soldiers run at whoever comes.");
        battle.Run(.5f);
        var words = Scenes.FindAll<ShortNotificationView>().Single().OnWindow;
        Assert.DoesNotContain(Scenes.FindAll<BuildSlot>(), slot => slot.OnWindow.Overlaps(words));
        Assert.InRange(words.Centre.Y, 1300, 1600);
    }

    /// <summary>Its first places are taken, and the sheet comes to lie on all others.</summary>
    [Fact]
    public void What_is_said_in_passing_waits_until_a_sheet_is_answered()
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(101002);
        battle.Build(31001);
        battle.Run(2);
        UILoader.RemoveAllModals();
        Places.Asked += static () => Places.Keep(new Rect(0, 0, 640, 440));
        UILoader.ShowNotification("Small map: Send your troops somewhere, or call them back.");
        battle.Run(.5f);
        var words = Scenes.FindAll<ShortNotificationView>().Single();
        Assert.True(words.opacity > 0);
        PressedThings.Signs.First(static sign => sign.data!.Is(UnitTag.Castle)).Ask();
        // also while it comes
        for (var i = 0; i < 420; i++)
        {
            Host.Step();
            Assert.False(words.opacity > 0 && UILoader.TopModal is PickStraitManager { opacity: > 0 } sheet && words.OnWindow.Overlaps(sheet.panel!.OnWindow), $"{i}");
        }
        ((PickStraitManager)UILoader.TopModal!).Close();
        battle.Run(1);
        Assert.True(words.IsActive && words.opacity > 0);
    }

    [Fact]
    public void What_a_building_brings_is_read_whole_beside_the_edge_of_the_window()
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        var slot = Scenes.FindAll<BuildSlot>().MaxBy(static slot => slot.Object.Position.X)!;
        BattleManager.mainHero!.UnitTransform.Position = slot.Object.Position;
        battle.Run(2);
        var (panel, half) = (slot.gains.panel.Object, slot.gains.panel.size.X * slot.gains.panel.Object.Scale.X / 2);
        Assert.True(panel.ActiveInHierarchy);
        Camera.Position = slot.Object.Position - new Vector2(Camera.Half.X - half / 2, 0);
        slot.gains.OnLateFrame();
        Assert.InRange(panel.Position.X + half, Camera.Position.X, Camera.Max.X);
    }

    [Fact]
    public void The_words_of_a_price_that_went_aside_come_back_below_it()
    {
        using var battle = Battle.Start(101003, land: true);
        battle.Run(1);
        var slot = PressedThings.Signs.First(static sign => sign.data!.Is(UnitTag.Tower));
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = slot.Object.Position - new Vector2(0, 2);
        slot.gains.Show(slot);
        Assert.False(IsBelow());
        hero.Position = slot.Object.Position + new Vector2(0, 9);
        slot.gains.Show(slot);
        Assert.True(IsBelow());

        bool IsBelow() => slot.gains.OnWindow.Min.Y >= slot.price.OnWindow.Max.Y;
    }

    /// <summary>It lies on nobody who matters, wherever he rides, and one sentence at a time is read.</summary>
    [Theory, InlineData(1920, 1080), InlineData(800, 600), InlineData(540, 960)]
    public void What_a_boss_asks_is_read_whatever_else_is_said(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        battle.GoNight();
        var enemy = battle.Enemy(at: new(2, 2));
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        enemy.ResetHealth();
        var (words, hero) = (Scenes.Find<BossWords>()!, BattleManager.mainHero!.UnitTransform);
        List<Rect> controls = [];
        CameraFollow.Instance!.stop = true;
        // somebody new is told in his first night what he can do as soon as a guest is near
        hero.Position = enemy.UnitTransform.Position - new Vector2(0, 1);
        battle.Run(1);
        var oda = Scenes.Find<TutorialInteractView>()!;
        Assert.Equal(1, oda.opacity);
        // nobody to whom he would ride by himself
        enemy.UnitTransform.Position = new(0, 60);
        for (var across = .1f; across < 1; across += .2f)
            for (var down = .1f; down < 1; down += .1f)
            {
                hero.Position = Camera.ToWorld(new(width * across, Camera.Window.Height * down));
                EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
                ChattingService.ShowDialog(BattleManager.mainHero!.View.Place(UnitView.ChattingPoint), "die_1", View.Over, 1);
                for (var step = 0; step < 45; step++)
                {
                    BossWords.Ask("To the candle!");
                    Host.Step();
                }
                Assert.Equal(("To the candle!", 1, 0), (words.text, words.opacity, oda.opacity));
                Scenes.Find<HudRoom>()!.Collect(controls);
                Assert.DoesNotContain(controls, control => control.Overlaps(words.OnWindow));
                Assert.False(Around(hero.Position + new Vector2(0, .9f), new(.4f, .8f)).Overlaps(words.OnWindow), $"{hero.Position} below {words.OnWindow}");
                foreach (var chat in Scenes.FindAll<ChattingDialog>()) Assert.True(chat.Object.LocalScale == default || !Around(chat.bubble.Object.Position, chat.bubble.size / 2).Overlaps(words.OnWindow));
            }
        battle.Run(.2f);
        Assert.Equal(0, words.opacity);
    }

    /// <summary>Who looks for the way out of a ring sees all of its rim, and reads one thing at a time.</summary>
    [Theory, InlineData(1920, 1080), InlineData(540, 960)]
    public void What_is_to_be_done_is_read_beside_a_ring_and_then_what_came_of_it(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Enemy(at: new(0, 30));
        var (words, hero) = (Scenes.Find<BossWords>()!, BattleManager.mainHero!.UnitTransform);
        hero.Position = new(0, -8);
        battle.Run(3);
        var ring = BossMark.Lay(hero.Position, 2.1f, 8)!;
        Ask(.5f);
        Read("Step out!");
        BossWords.Tell("Hit!", Tint.White);
        Ask(.5f);
        Read("Step out!");
        // as long as he stands in it he reads nothing else
        battle.Run(.2f);
        Assert.Equal("", words.text);
        ring.End();
        battle.Run(.5f);
        Read("Hit!");
        ring = BossMark.Lay(hero.Position, 2.1f, 8)!;
        Ask(.5f);
        Read("Step out!");
        // what somebody calls out there goes up until it can be read as well
        PoolService.Spawn<DmgTextController>("GamePlay/VFX/VFX_ability/boss_toll", Camera.ToWorld(words.OnWindow.Centre))!.InitData("Brr!", Tint.White);
        Ask(.8f);
        var called = Scenes.FindAll<DmgTextController>().Single()._text;
        Assert.False(Around(called.Object.Position, new(called.size / 2, called.size / 4)).Overlaps(words.OnWindow), "Two sentences lie on each other");

        void Ask(float seconds)
        {
            for (var step = 0; step < seconds * 60; step++)
            {
                BossWords.Ask("Step out!");
                Host.Step();
            }
        }

        void Read(string what)
        {
            Assert.Contains(what, words.text);
            Assert.DoesNotContain("\n", words.text);
            Assert.Equal(1, words.opacity);
            Assert.False(Around(ring.Place, new(ring.Radius)).Overlaps(words.OnWindow), $"{words.OnWindow} lies on the ring");
        }
    }

    /// <summary>What a button does, or is wanted for, is read whole beside it, and all keys are seen.</summary>
    [Theory, InlineData(1280, 720), InlineData(800, 600), InlineData(540, 960)]
    public void No_word_lies_on_a_key_of_the_night_in_any_language(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        battle.Build(32001);
        battle.GoNight();
        battle.Run(.5f);
        var (horn, skill) = (Scenes.Find<LureContainer>()!, Scenes.Find<SkillButton>()!);
        // as on the lower rim of each
        var keys = ((Element[])[horn.toggle, horn.goBack, skill.btnSkill]).Select(button => (button, Key: Around(button.OnWindow))).ToList();
        foreach (var (words, all) in ((Text, string[])[])[(skill.says, ["pull_call", "hush_him", "blow_it_out", "skill_wanted"]), (Words(horn.toggle, "follow"), ["follow"]), (Words(horn.goBack, "go_back"), ["go_back"])])
        {
            var place = words.OnWindow;
            Assert.True(new Rect(0, 0, width, height).Contains(place.Min) && new Rect(0, 0, width, height).Contains(place.Max), $"{words} at {place} is cut");
            Assert.All(keys, key => Assert.False(key.Key.Overlaps(place), $"{words} at {place} lies on the key of {key.button} at {key.Key}"));
            foreach (var language in (string[])["en", "de", "es", "fr", "vi"])
            {
                Texts.Language = language;
                foreach (var one in all)
                {
                    words.text = Texts.Get("battle", one);
                    Assert.False(words.Squeezed, $"{language}: {words.text} has no room");
                }
            }
            Texts.Language = "en";
        }

        static Text Words(Element button, string which) => button.Object.GetAll<Text>().Single(words => words.text == Texts.Get("battle", which));

        static Rect Around(Rect button)
        {
            var half = 20 * Screen.Scale;
            return new(button.Centre.X - half, button.Bottom - 4 * Screen.Scale - half, 2 * half, 2 * half);
        }
    }

    static void AssertClear(bool areAllSeen)
    {
        List<Rect> controls = [];
        Scenes.Find<HudRoom>()!.Collect(controls);
        var window = new Rect(0, 0, Screen.Size.X, Screen.Size.Y);
        var signs = Scenes.FindAll<BuildSlot>().ConvertAll(static slot => slot.price.OnWindow);
        if (areAllSeen) Assert.All(signs, sign => Assert.True(window.Contains(sign.Min) && window.Contains(sign.Max) && !controls.Exists(control => control.Overlaps(sign)), $"{sign} is hidden"));
        // whoever builds sees at each moment who will come
        if (areAllSeen) Assert.All(Scenes.FindAll<WaveMarker>(), static mark => Assert.True(mark.opacity > 0, $"{mark} at {mark.OnWindow} is away"));
        foreach (var mark in Scenes.FindAll<EdgeMark>())
            Assert.True(mark.opacity == 0 || !controls.Concat(signs).Any(other => other.Overlaps(mark.OnWindow)), $"{mark} at {mark.OnWindow} {mark.opacity} lies on {string.Join(", ", controls.Where(mark.OnWindow.Overlaps))}, {string.Join(", ", Scenes.FindAll<BuildSlot>().Where(slot => slot.price.OnWindow.Overlaps(mark.OnWindow)).Select(static slot => $"the price of {slot.data} {slot.price.OnWindow}"))}");
    }

    static Rect Around(Vector2 place, Vector2 half) => Rect.Between(Camera.ToWindow(place + half with { X = -half.X }), Camera.ToWindow(place + half with { Y = -half.Y }));
}
