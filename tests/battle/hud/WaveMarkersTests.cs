/*
 * Checks the marks that tell for each enemy road who comes, how many and when: their number and
 * colours, their place on the window, how see-through they are and what lies under the pointer
 * there. Some tests make up the enemies by emitting IndicatorShow, others start a stage with its
 * own waves and step through its days. After a change the battle has to run for a moment before
 * the marks are read from the scene again. Where a mark is matched with its road, the two lists
 * are zipped, so both must come in the same order.
 */
namespace Lanternhold.Tests;

public class WaveMarkersTests : AnyHud
{
    /// <summary>Whoever comes first, and whoever has come already; a list alone needs no time.</summary>
    [Fact]
    public void A_road_has_the_same_number_and_colour_all_days_and_tells_when_somebody_comes()
    {
        using var battle = Battle.Start();
        battle.Run(1);
        Scenes.Find<SpawnPointManager>()!.Add(new(-30, 0), new(0, 30), new(30, 0));
        // The three points just added are expected as the last three clusters of the list; the
        // order of places is then the order of the times given to Signs.
        var places = EnemyIndicatorService.ListCluster.TakeLast(3).Select(static cluster => cluster.listElement[0].spawnPointId).ToList();
        var signs = Signs(5, 9, 20);
        Assert.Equal((3, 3), (signs.DistinctBy(static sign => sign.Number).Count(), signs.DistinctBy(static sign => sign.Colours).Count()));
        // In the first round the first road is the soonest (5), in the second the middle one (0).
        // Equal signs show that number and colours belong to the road and not to the order of
        // arrival.
        Assert.Equal(signs, Signs(40, 0, 20));
        foreach (var id in places.Take(2)) EventGamePlayManager.Emit(EventName.GamePlay.IndicatorFinish, id);
        battle.Run(.2f);
        var left = Assert.Single(Scenes.FindAll<WaveMarker>());
        // The road that is left keeps the sign it had among three instead of being counted anew,
        // and as the only one it shows no time.
        Assert.Equal((signs[2], false), ((left.order.text, left.corner.colours), left.wait.IsActive));

        List<(string Number, string Colours)> Signs(params float[] times)
        {
            foreach (var (id, time) in places.Zip(times))
                EventGamePlayManager.Emit(EventName.GamePlay.IndicatorShow, new IndicatorDelivery { id = id, enemyDatas = [new() { enemyId = 11001, spawnNumber = 4, indicatorTime = time }] });
            battle.Run(.2f);
            var marks = Scenes.FindAll<WaveMarker>();
            // A time of 0 still has to be shown, as "0" with its wait active: that is the road
            // whose enemies have come already.
            Assert.Equal(times.Select(static time => (true, $"{time}")), marks.Select(static mark => (mark.wait.IsActive, mark.seconds.text)));
            return marks.ConvertAll(static mark => (mark.order.text, mark.corner.colours));
        }
    }

    /// <summary>Who sees one crowd go to bed reads that the next is on its way: until the last of a road have set out it is told of, upright where nothing else lies.</summary>
    [Theory, InlineData(1280, 720), InlineData(540, 960)]
    public void By_night_a_road_says_how_many_are_still_to_come_and_when(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(105005, waves: true, land: true);
        battle.Build(31001, 3);
        Town.GoTo(ModeService.GetMaxWave() - 1);
        battle.Run(1);
        var road = EnemyIndicatorService.Waiting.Find(static one => one.IsStraight)!;
        // Taken before the night begins, because Guests goes down as enemies set out and the full
        // number is needed for the comparison below.
        var all = road.Guests;
        battle.GoNight();
        // One and a half seconds after the road's own time the first have set out but not the
        // last. With 12 guests, 1 to 11 must still be waiting, so the road needs at least two.
        battle.Run(road.GetIndicatorTime() + 1.5f);
        Assert.True(EnemyIndicatorService.IsClusterFinish(road));
        Assert.InRange(road.Guests, 1, all - 1);
        var marks = Scenes.FindAll<WaveMarker>();
        Assert.Equal(EnemyIndicatorService.ToCome.Select(static one => $"{EnemyIndicatorService.NumberOf(one)}"), marks.Select(static mark => mark.order.text));
        // A road with nobody due after a positive time is still listed, but without a countdown.
        // The next assertion makes sure that at least one countdown was there to be checked.
        Assert.All(marks.Zip(EnemyIndicatorService.ToCome), static one => Assert.Equal(one.Second.Next > 0, one.First.wait.IsActive));
        Assert.Contains(marks, static mark => mark.wait.IsActive);
        if (!Wide.IsNow)
            foreach (var mark in marks)
            {
                // Window heights grow downwards, so a Top beyond the height of the camera's window
                // puts the whole mark beneath the view of the battle.
                Assert.Equal((1, true), (mark.opacity, mark.OnWindow.Top > Camera.Window.Size.Y));
                Assert.DoesNotContain(marks, other => other != mark && other.OnWindow.Overlaps(mark.OnWindow));
            }
        // Stops as soon as nobody is left to come, and after 60 rounds at the latest. The extra
        // second below gives the last marks time to go.
        for (var second = 0; second < 60 && EnemyIndicatorService.ToCome.Count > 0; second++) battle.Run(1);
        battle.Run(1);
        Assert.Empty(Scenes.FindAll<WaveMarker>());
    }

    /// <summary>By day it goes aside. By night, when it belongs to a fight, it stays there, and the mark is see-through: it is gone before that could go aside, and come back.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_shout_is_read_beside_a_mark_or_through_it(bool isNight)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start();
        battle.Run(1);
        if (isNight) battle.GoNight();
        var gate = Scenes.Find<SpawnPointManager>()!.spawnPoints[0];
        EventGamePlayManager.Emit(EventName.GamePlay.IndicatorShow, new IndicatorDelivery { id = gate.id, enemyDatas = [new() { enemyId = 11001, spawnNumber = 4 }] });
        battle.Run(2);
        var mark = Scenes.FindAll<WaveMarker>().Single();
        Assert.Equal(1, mark.opacity);
        // The shout is set on the very centre of the mark, so the two are sure to collide unless
        // one of them gives way.
        HeapStrike.Praise("Mine!", Camera.ToWorld(mark.OnWindow.Centre));
        battle.Run(.5f);
        var words = Scenes.FindAll<DmgTextController>().Single()._text;
        var size = words.size * words.Object.Scale.X;
        // Half the width and height of the words as drawn, with the scale of their object
        // included. Their position is the lower edge, so the box is centred half.Y above it: words
        // 2 wide and .5 high reach 1 to each side and lie from 0 to .5.
        var half = new Vector2(Fonts.Measure(words.font, size, words.text), size) / 2;
        Assert.Equal(isNight, mark.OnWindow.Overlaps(Camera.ToWindow(words.Object.Position + new Vector2(0, half.Y), half)));
        // By day the range is 1 to 1, so the mark may not fade at all. By night it must fade to .5
        // or less, yet stay above nothing.
        Assert.InRange(mark.opacity, isNight ? .1f : 1, isNight ? .5f : 1);
        // Fading has to end with the shout: two seconds later the mark is solid again.
        battle.Run(2);
        Assert.Equal(1, mark.opacity);
    }

    /// <summary>His mouse rests beside it, or he has grown.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void By_night_a_mark_lies_beside_the_hero_or_is_not_seen(bool isPointed)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start();
        var hero = BattleManager.mainHero!;
        battle.GoNight();
        var gate = Scenes.Find<SpawnPointManager>()!.spawnPoints[0];
        EventGamePlayManager.Emit(EventName.GamePlay.IndicatorShow, new IndicatorDelivery { id = gate.id, enemyDatas = [new() { enemyId = 11001, spawnNumber = 4 }] });
        // Done before the mark is laid out and read, so that its place is found with the large
        // hero already there.
        if (!isPointed) hero.UnitTransform.LocalScale *= 2;
        battle.Run(3);
        var mark = Scenes.FindAll<WaveMarker>().Single();
        Assert.Equal(1, mark.opacity);
        // The pointer rests 40 below the centre of the mark, since window heights grow downwards.
        if (isPointed) Input.Push(new(InputKind.PointerMove, mark.OnWindow.Centre + new Vector2(0, 40)));
        // Without this the camera would go after the hero when he is moved, and the world position
        // worked out from the window would no longer lie at the mark.
        CameraFollow.Instance!.stop = true;
        // his belt is below its edge
        var figure = hero.Unit.Get<Animator>()!;
        // Puts the middle of the mark's right edge at .8 of his height: for a figure 1 high the
        // feet stand .8 below that point and the upper .2 reaches above it.
        hero.UnitTransform.Position = Camera.ToWorld(mark.OnWindow.Centre + new Vector2(mark.OnWindow.Width / 2, 0)) - new Vector2(0, figure.Top * .8f);
        battle.Run(1);
        // A narrow box, .6 wide in the world, from his feet to the top of his figure.
        var body = Rect.Between(Camera.ToWindow(hero.UnitTransform.Position + new Vector2(-.3f, figure.Top)), Camera.ToWindow(hero.UnitTransform.Position + new Vector2(.3f, 0)));
        // Two outcomes are right: the mark has moved off him, or it is wholly invisible. A half
        // faded mark over him fails.
        Assert.False(mark.opacity > 0 && mark.OnWindow.Overlaps(body));
    }

    [Theory, InlineData(1280, 800), InlineData(1080, 1920)]
    public void Even_a_large_crowd_on_the_list_leaves_the_hero_in_sight(int width, int height)
    {
        using var battle = Battle.Start(103003);
        Screen.Resize(new(width, height));
        battle.Build(31001, 2);
        // as somebody stands who has just raised the castle
        BattleManager.mainHero!.UnitTransform.Position = BattleManager.mainBuilding!.UnitTransform.Position - new Vector2(0, 1.6f);
        battle.Run(3);
        // Nine each of five kinds at every gate give long lists, which leave little room around
        // the hero.
        foreach (var gate in Scenes.Find<SpawnPointManager>()!.spawnPoints)
            EventGamePlayManager.Emit(EventName.GamePlay.IndicatorShow, new IndicatorDelivery
            {
                id = gate.id, enemyDatas = [.. new[] { 11001, 11002, 11003, 11004, 11005 }.Select(static id => new EnemyData { enemyId = id, spawnNumber = 9 })],
            });
        battle.Run(3);
        var marks = Scenes.FindAll<WaveMarker>();
        Assert.NotEmpty(marks);
        // over him they would be see-through
        Assert.All(marks, static mark => Assert.Equal(1, mark.opacity));
        // by day they tell more when they are pressed, by night what lies below them is meant
        Assert.Contains(marks, static mark => Ui.At(mark.OnWindow.Centre) == mark);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        battle.Run(.2f);
        // The pattern "is var below" matches even null and only gives the result a name. On a wide
        // window nothing at all may be hit at the centre of the mark; on an upright one something
        // may, as long as it is not part of the mark, and null passes too because null != true.
        Assert.All(Scenes.FindAll<WaveMarker>(), mark => Assert.True(Ui.At(mark.OnWindow.Centre) is var below && (Wide.IsNow ? below == null : below?.Object.IsBelow(mark.Object) != true)));
        // The same is asked again two seconds later, so that it holds right after the change to
        // night and also once the marks have settled.
        battle.Run(2);
        Assert.All(Scenes.FindAll<WaveMarker>(), mark => Assert.True(Ui.At(mark.OnWindow.Centre) is var below && (Wide.IsNow ? below == null : below?.Object.IsBelow(mark.Object) != true)));
    }

    [Fact]
    public void A_road_on_which_nothing_fights_says_so_while_others_are_guarded()
    {
        using var battle = Battle.Start(102001, waves: true, land: true);
        battle.Build(31001, 3);
        Town.GoTo(5);
        List<bool> south = [];
        // 0 builds nothing, 1 raises a tower or gate in the north and -1 one in the south. The
        // test side * way.Y > |way.X| keeps what lies within 45 degrees of that direction: for -1,
        // a way of (2, -5) fits since 5 > 2, while (6, -5) does not.
        foreach (var side in (int[])[0, 1, -1])
        {
            // a gate or a tower on the road itself
            if (side != 0) BuildingService.buildingDict.Values.First(one => (one.Is(UnitTag.Tower) || one.Is(UnitTag.Gate)) && one.UnitTransform.Position - ModeService.CenterPoint is var way && side * way.Y > MathF.Abs(way.X)).logic.UpgradeSuccess(0);
            battle.Run(1);
            // The north is quiet in all three rounds: at first no road is guarded, and from the
            // second on it is guarded itself.
            Assert.False(Mark(isNorth: true));
            south.Add(Mark(isNorth: false));
        }
        // The south speaks up only in the second round, when the north is guarded and it is not.
        // Nothing guarded anywhere is no reason for the sign, and its own tower ends it.
        Assert.Equal([false, true, false], south);

        // Finds the one road on the asked side of the centre and tells whether its sign is lit.
        // Single throws if there are no roads or several on that side, so it suits only a stage
        // with one of each.
        static bool Mark(bool isNorth) => Scenes.FindAll<WaveMarker>().Zip(EnemyIndicatorService.GetListActiveCluster()).Single(one => one.Second.centerPosition.Y > ModeService.CenterPoint.Y == isNorth).First.alone.IsActive;
    }

    [Fact]
    public void Who_presses_the_sign_of_an_empty_road_reads_why_and_soldiers_beside_that_end_it()
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(102001, waves: true, land: true);
        battle.Build(31001, 3);
        var hall = battle.Build(32001, 3);
        Town.GoTo(5);
        battle.Run(8);
        // Takes the first road whose sign is lit; with none lit, First throws and the test ends
        // here.
        var (mark, road) = Scenes.FindAll<WaveMarker>().Zip(EnemyIndicatorService.GetListActiveCluster()).First(static one => one.First.alone.IsActive);
        var (sign, way) = (mark.alone, road.centerPosition - ModeService.CenterPoint);
        Press(sign.OnWindow.Centre);
        Press(sign.OnWindow.Centre, InputKind.PointerUp);
        battle.Run(.1f);
        Assert.Equal((true, mark.why.title), (TooltipView.IsRead, Scenes.Find<TooltipView>()!.title.text));
        // The post is 9 away from the centre and turned by 50 from the direction of the road, so
        // soldiers standing beside it, not on it, have to be enough.
        MiniMapService.SetTargetPosition(hall, ModeService.CenterPoint + Exact.Turn(way.Direction() * 9, 50));
        // They have to walk to their post first, so the sign gets 15 seconds to go out.
        battle.Run(15);
        Assert.False(sign.IsActive);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void On_the_last_morning_an_empty_road_says_so_as_long_as_nothing_was_bought(bool isSpent)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(102001, waves: true, land: true);
        battle.Build(31001, 3);
        // without soldiers who could be posted there
        BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Tower) && one.UnitTransform.Position - ModeService.CenterPoint is var way && way.Y > MathF.Abs(way.X)).logic.UpgradeSuccess(0);
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        // One coin taken away is enough to count as bought, though nothing is built. It goes
        // before the event that sets up the wave, so it is already spent when the morning is
        // announced.
        if (isSpent) EconomyInGameService.SubCoin(1);
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        // Titles are gathered over 100 steps of a tenth, about ten seconds, because the hint may
        // come late and be gone again before the end.
        HashSet<string> read = [];
        for (var step = 0; step < 100; step++)
        {
            battle.Run(.1f);
            if (Scenes.Find<TooltipView>() is { } word) read.Add(word.title.text);
        }
        // The title has to turn up when nothing was spent and must be missing otherwise. Other
        // hints may appear in both cases.
        Assert.Equal(!isSpent, read.Contains(Texts.Get("battle", "no_guard_now")));
    }

    /// <summary>Each kind with its number, however little room its road has.</summary>
    [Theory, InlineData(1440, 810), InlineData(540, 960)]
    public void Of_all_who_come_tonight_each_kind_is_told_on_its_road(int width, int height)
    {
        // Differences are collected instead of asserted at once, so that one run names every stage
        // and day that fails.
        List<string> untold = [];
        Screen.Resize(new(width, height));
        // The list of stages is read before any battle has started, so the host is started here by
        // hand.
        Host.Start();
        foreach (var stage in WorldMapCollection.All.dataGroups.Select(static stage => stage.stageId).Where(static stage => stage < 1000000).ToList())
        {
            using var battle = Battle.Start(stage, waves: true, land: true);
            for (var day = 0; day <= ModeService.GetMaxWave(); day++)
            {
                Town.GoTo(day);
                battle.Run(.2f);
                var told = Scenes.FindAll<WaveMarker>().SelectMany(static mark => mark.Object.GetAll<WaveIcon>()).Select(static icon => $"{icon.picture.picture}: {icon.number.text}");
                // Works out from the spawn data what each road should tell: entries at its spawn
                // points are grouped by kind, summed, and multiplied by one plus those whom that
                // kind leads. Entries of 4 and 3 with one led each make 7 * 2 = 14. A boss who
                // comes alone is expected by name instead of by the number 1.
                var coming = EnemyIndicatorService.ListCluster.SelectMany(static road => ModeService.GetSpawnDataByWave()!.enemies
                    .Where(entry => road.listElement.Exists(place => place.spawnPointId == entry.spawnLocation)).GroupBy(static entry => entry.enemyId)
                    .Select(static kind => (Id: kind.Key, Count: kind.Sum(static entry => entry.SpawnNumber) * (1 + Entourage.Led(kind.Key)))))
                    .Select(static kind => $"Graphics/IconEnemy/unit_{kind.Id}: {(U.IsBoss(kind.Id) && kind.Count == 1 ? Texts.Get("unit", $"unit_{kind.Id}") : kind.Count)}");
                // Both sides are sorted because the order of the icons does not matter. Repeats
                // do: a kind that comes on two roads has to be told twice.
                if (!told.Order().SequenceEqual(coming.Order())) untold.Add($"{stage} day {day + 1}: {string.Join(", ", told.Order())} / {string.Join(", ", coming.Order())}");
            }
        }
        Assert.True(untold.Count == 0, string.Join("\n", untold));
    }

    /// <summary>Somebody may be aiming at it.</summary>
    [Fact]
    public void What_is_told_of_a_road_lies_still_until_the_hero_is_far_from_the_hold()
    {
        Screen.Resize(new(1440, 810));
        using var battle = Battle.Start(102003, waves: true, land: true);
        battle.Run(5);
        var (home, far) = (Camera.Position, 0f);
        Rect[] lay = [.. Lists()];
        Joystick.RideTo(ModeService.CenterPoint + new Vector2(0, -22));
        // Gives up after 60 * 15 steps if the camera never gets 1.5 away from where it began; the
        // range below then fails.
        for (var step = 0; step < 60 * 15 && far < 1.5f; step++)
        {
            Host.Step();
            // Compared exactly and after every single step, so that even a slip of one step is
            // found. The distance is taken afterwards, so the step that first reaches 1.5 is still
            // held to the old places.
            Assert.Equal(lay, Lists());
            far = Vector2.Distance(home, Camera.Position);
        }
        // The lower bound shows that he really got away; the upper one fails if the camera leaps
        // from under 1.5 to beyond 2 in one step.
        Assert.InRange(far, 1.5f, 2);

        static IEnumerable<Rect> Lists() => Scenes.FindAll<WaveMarker>().Select(static mark => mark.OnWindow);
    }

    [Theory, InlineData(101002), InlineData(101004), InlineData(102003), InlineData(104002)]
    public void Each_road_is_told_of_at_one_place_all_days(int stage)
    {
        Screen.Resize(new(1440, 810));
        using var battle = Battle.Start(stage, waves: true, land: true);
        // Keyed by the road itself, which works because the same cluster objects serve on all days
        // of a battle.
        Dictionary<IndicatorCluster, Rect> lay = [];
        for (var day = 0; day < ModeService.GetMaxWave(); day++)
        {
            Town.GoTo(day);
            battle.Run(2);
            foreach (var (road, mark) in EnemyIndicatorService.GetListActiveCluster().Zip(Scenes.FindAll<WaveMarker>()))
            {
                // A mark 100 wide yesterday and 140 today has to share at least 99 of its width
                // with the old place, and its top may differ by less than 1. So a list may grow
                // sideways but not wander.
                var now = mark.OnWindow;
                Assert.Equal(1, mark.opacity);
                // a longer list lies on the same place
                if (lay.TryGetValue(road, out var before)) Assert.True(now.Grow(1).Cut(before).Width >= Math.Min(now.Width, before.Width) - 1 && MathF.Abs(now.Top - before.Top) < 1, $"{before} {now}");
                // Replaced each day, so the next comparison is with the last day on which this
                // road was told of, not with the first.
                lay[road] = now;
            }
        }
    }

    /// <summary>Not even one that only the next level of the keep opens. A fence may run along the whole edge.</summary>
    [Theory, InlineData(1920, 1080), InlineData(800, 600)]
    public void Nobody_who_comes_is_told_of_over_a_building(int width, int height)
    {
        List<string> hidden = [];
        Screen.Resize(new(width, height));
        foreach (var stage in (int[])[101001, 101002, 101003, 101004, 102001, 102003])
        {
            using var battle = Battle.Start(stage, waves: true, land: true);
            for (var day = 1; day <= ModeService.GetMaxWave(); day++)
            {
                Town.GoTo(day);
                battle.Run(2);
                // Buildings not yet opened are in the dictionary too and count here; plain walls
                // are left out, gates are not. The box of a building is 1 wide and .8 high in the
                // world and stands on its foot. Marks that are wholly invisible may lie anywhere.
                foreach (var mark in Scenes.FindAll<WaveMarker>())
                    foreach (var building in BuildingService.buildingDict.Values.Where(static building => !building.Is(UnitTag.Wall) || building.Is(UnitTag.Gate)))
                        if (Camera.ToWindow(building.UnitTransform.Position + new Vector2(0, .4f), new(.5f, .4f)) is var walls && mark.opacity > 0 && walls.Overlaps(mark.OnWindow)) hidden.Add($"{stage} day {day}: {building.UnitId} {walls} {mark.OnWindow}");
            }
        }
        Assert.True(hidden.Count == 0, string.Join("\n", hidden));
    }

    [Theory, InlineData(1280, 720), InlineData(1920, 1080)]
    public void Who_rides_out_sees_all_of_his_houses_on_the_way(int width, int height)
    {
        List<string> hidden = [];
        Screen.Resize(new(width, height));
        foreach (var stage in (int[])[101001, 101002, 102001])
            foreach (var way in (Vector2[])[new(0, -12), new(-14, 0), new(14, 0), new(0, 14)])
            {
                // Each direction gets a fresh battle, so he sets out from the beginning with the
                // camera and marks at rest.
                using var battle = Battle.Start(stage, waves: true, land: true);
                Town.Grow(2);
                battle.Run(3);
                Joystick.RideTo(BattleManager.mainBuilding!.UnitTransform.Position + way);
                // Looks after every sixtieth of a second, because a mark that covers a house for
                // only a moment on the way is a failure too.
                for (var time = 0f; time < 3; time += 1 / 60f)
                {
                    battle.Run(1 / 60f);
                    // Here only buildings that now stand in the scene count, and whatever is
                    // tagged as a wall is left out. The box lies from .3 to 1.3 above the foot, on
                    // the body of the house.
                    foreach (var mark in Scenes.FindAll<WaveMarker>().Where(static mark => mark.opacity > 0))
                        foreach (var building in BuildingService.buildingDict.Values.Where(static building => !building.Is(UnitTag.Wall) && building.Unit.Object.ActiveInHierarchy))
                            if (Camera.ToWindow(building.UnitTransform.Position + new Vector2(0, .8f), new(.5f, .5f)) is var walls && walls.Overlaps(mark.OnWindow)) hidden.Add($"{stage} {way} {time:0.00}: {building.UnitId} {walls.Centre} {mark.OnWindow.Centre}");
                }
            }
        Assert.True(hidden.Count == 0, string.Join("\n", hidden));
    }

    /// <summary>Where he stands, the list of who comes has its own place, and what the gate tells has hardly any.</summary>
    [Theory, InlineData(1.9f, -.6f), InlineData(1.9f, -1.4f), InlineData(2.5f, -1)]
    public void Beside_a_gate_above_the_keep_all_can_be_read(float right, float up)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(101001, waves: true, land: true);
        battle.Run(1);
        EconomyInGameService.SetCoin(9);
        var (gate, hero) = (PressedThings.Signs.First(static sign => sign.data!.Is(UnitTag.Gate)), BattleManager.mainHero!.UnitTransform);
        hero.Position = gate.data!.UnitTransform.Position + new Vector2(right, up);
        Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
        battle.Run(3);
        // The rest means something only if this gate is the one whose gains and price are on show,
        // so that is made sure of first.
        Assert.Equal(gate, SignRound.Lit);
        var list = Scenes.FindAll<WaveMarker>().Single();
        Assert.Equal(1, list.opacity);
        // The last box is the hero himself: .8 wide and 1.6 high, from .1 to 1.7 above his feet.
        Rect[] read = [list.OnWindow, gate.gains.OnWindow, gate.price.OnWindow, Camera.ToWindow(hero.Position + new Vector2(0, .9f), new(.4f, .8f))];
        // Boxes may touch or share a thin strip: a common part of 30 by 2 is let pass, one of 30
        // by 3 is not.
        foreach (var one in read) Assert.DoesNotContain(read, other => other != one && other.Cut(one) is { Width: > 2, Height: > 2 });
    }

    [Theory, InlineData(1920, 1080), InlineData(800, 600), InlineData(1080, 1920)]
    public void Who_comes_is_told_all_morning_at_one_place_whatever_is_built(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(101003, waves: true, land: true);
        EconomyInGameService.SetCoin(100);
        battle.Run(3);
        // Only the centres are kept, so a list may change its size about the same point.
        var places = Scenes.FindAll<WaveMarker>().ConvertAll(static mark => mark.OnWindow.Centre);
        Assert.NotEmpty(places);
        for (var built = 0; built < 5; built++)
        {
            // The lowest level comes first and the id decides between equals, so each run builds
            // the same things in the same order.
            var next = BuildingService.buildingDict.Values.Where(BuildingService.CanBuild).OrderBy(static building => (building.Level, building.UniqueId)).First();
            Joystick.RideTo(next.UnitTransform.Position - new Vector2(0, .5f));
            Watch(2);
            BuildingService.Build(next, BuildingService.Choices(next)[0]);
            // Building may open a sheet for a choice. Left open it would make Watch skip all its
            // checks.
            if (UILoader.TopModal is PickStraitManager sheet) sheet.Close();
            battle.Run(.5f);
            Watch(1);
        }

        void Watch(float seconds)
        {
            // Ten looks a second: Watch(2) takes 20 of them.
            for (var i = 0; i < seconds * 10; i++)
            {
                battle.Run(.1f);
                // the sheet of a building may lie over them
                if (UILoader.TopModal != null) continue;
                Assert.All(Scenes.FindAll<WaveMarker>().Zip(places), static mark =>
                {
                    // A mark may become see-through while he passes, down to .2, but may not
                    // vanish. Its centre may shift by at most 8 on the window.
                    Assert.InRange(mark.First.opacity, .2f, 1);
                    Assert.InRange(Vector2.Distance(mark.First.OnWindow.Centre, mark.Second), 0, 8);
                });
            }
        }
    }

    /// <summary>The sheet lies over the usual places of both.</summary>
    [Theory, InlineData(1280, 720, 104005), InlineData(540, 960, 101005), InlineData(540, 960, 103005), InlineData(540, 960, 105005)]
    public void Beside_the_sheet_of_a_building_each_road_is_told_of_on_its_own_side(int width, int height, int stage)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(stage, waves: true, land: true);
        EconomyInGameService.SetCoin(100);
        Town.Grow(3);
        battle.Run(3);
        // The places before the sheet opens; what has given way to it is found below by comparing
        // with them.
        var lay = Scenes.FindAll<WaveMarker>().ToDictionary(static mark => mark, static mark => mark.OnWindow);
        // The building with the most choices is taken. The task is not awaited, since the battle
        // has to run on while the sheet stays open.
        PickStraitManager.ShowStrait(BuildingService.buildingDict.Values.MaxBy(static building => BuildingService.Choices(building).Count)!).Forget();
        battle.Run(2);
        // what has made room for it is only read: there one aims at a house
        var aside = lay.Where(static one => one.Key.IsActive && !one.Key.OnWindow.Overlaps(one.Value)).Select(static one => one.Key).ToList();
        // If no mark had moved, the check after this one would pass without testing anything.
        Assert.NotEmpty(aside);
        Assert.All(aside, static mark => Assert.NotEqual(mark, Ui.At(mark.OnWindow.Centre)));
        // The sheet stays open through all the days, so lists of each day have to find room beside
        // it.
        for (var day = 0; day < ModeService.GetMaxWave(); day++)
        {
            Town.GoTo(day);
            battle.Run(2);
            var open = Assert.IsType<PickStraitManager>(UILoader.TopModal);
            var (sheet, ribbon) = (open.panel!.OnWindow, open.Object.GetAll<Panel>().First(static panel => panel.picture == "ribbon").OnWindow);
            foreach (var (road, mark) in EnemyIndicatorService.GetListActiveCluster().Zip(Scenes.FindAll<WaveMarker>()))
            {
                var lies = mark.OnWindow;
                Assert.True(mark.opacity == 1 && !lies.Overlaps(sheet) && !lies.Overlaps(ribbon), $"day {day + 1}: {lies} {sheet}");
                // On a wide window a road left of the keep must be told of left of the sheet, and
                // one less than 1 from the keep's own line may be on either side. On an upright
                // one the mark lies above the keep when the road does; the signs differ there
                // because window heights grow downwards and those of the world upwards.
                var keep = BattleManager.mainBuilding!.UnitTransform.Position;
                Assert.True(Wide.IsNow ? MathF.Abs(road.centerPosition.X - keep.X) < 1 || lies.Centre.X < sheet.Centre.X == road.centerPosition.X < keep.X : lies.Centre.Y < Camera.ToWindow(keep).Y == road.centerPosition.Y > keep.Y, $"day {day + 1}: {lies}, road {road.centerPosition}");
            }
        }
        // nor does one lie on who stands at that place
        BattleManager.mainHero!.UnitTransform.Position = Camera.ToWorld(Scenes.FindAll<WaveMarker>()[0].OnWindow.Centre);
        battle.Run(2);
        // The sheet must still be open after the hero has been moved, or the marks would no longer
        // be in the places meant here.
        Assert.IsType<PickStraitManager>(UILoader.TopModal);
        Assert.All(Scenes.FindAll<WaveMarker>(), static mark => Assert.Equal(1, mark.opacity));
    }
}
