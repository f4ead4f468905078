namespace Lanternhold.Tests;

public class PostSignTests : AnyHud
{
    /// <summary>Guests come from north and south; all that fights stands in the north.</summary>
    static Battle Start(out PostSign sign, out BuildingDataContainer[] halls, int width = 1280, int height = 720)
    {
        Screen.Resize(new(width, height));
        var battle = Battle.Start(102001, waves: true, land: true);
        battle.Build(31001, 3);
        foreach (var hall in (int[])[32001, 32002]) battle.Build(hall, 3);
        halls = [.. MiniMapService.GetListBuildingTroop()];
        Town.GoTo(5);
        battle.Run(8);
        sign = Scenes.Find<PostSign>()!;
        return battle;
    }

    static void Tap(Battle battle, Element on)
    {
        var at = on.OnWindow.Centre;
        Press(at);
        Press(at, InputKind.PointerUp);
        battle.Run(1);
    }

    static void TapFaces(Battle battle, PostSign sign) { foreach (var face in sign.Object.GetAll<PostSquad>()) Tap(battle, face); }

    /// <summary>Sends all there whom the first sign shows.</summary>
    internal static PostSign? PostAll()
    {
        var first = Scenes.FindAll<PostSign>().Find(static sign => sign.opacity == 1);
        foreach (var face in first?.Object.GetAll<PostSquad>() ?? []) if (!face.IsThere) face.Touch.Click!(new());
        return first;
    }

    static bool[] Posted(BuildingDataContainer[] halls) => Array.ConvertAll(halls, static hall => MiniMapService.PostOf(hall.UniqueId) is { IsAway: true });

    static float Farthest(BuildingDataContainer hall, Vector2 from) => BattleManager.allyList.Where(troop => troop.BuildingSpawnUniqueId == hall.UniqueId).Max(troop => Vector2.Distance(troop.UnitTransform.Position, from));

    /// <summary>Whoever wants them there presses their face, and has not seen yet that they are.</summary>
    [Fact]
    public void Who_stands_guard_by_himself_goes_home_at_the_second_press()
    {
        using var battle = Start(out _, out var halls);
        var place = RoadPosts.PlaceAt(EnemyIndicatorService.Waiting[0], houses: false);
        // whom the player has sent there on the small map he has seen
        foreach (var (isRecruit, isSent) in (ReadOnlySpan<(bool, bool)>)[(true, false), (true, true), (false, false)])
        {
            MiniMapService.Post(halls[0], place, isRecruit);
            if (isSent) MiniMapService.SetTargetPosition(halls[0], RoadGuard.PostOf(halls[0])!.Value);
            battle.Run(2);
            var face = Scenes.FindAll<PostSign>().SelectMany(static one => one.Object.GetAll<PostSquad>()).First(one => one.Hall == halls[0] && one.IsThere);
            if (isRecruit && !isSent) face.Touch.Click!(new());
            Assert.True(Posted(halls)[0]);
            battle.Run(1);
            face.Touch.Click!(new());
            Assert.False(Posted(halls)[0]);
        }
    }

    [Fact]
    public void A_press_on_a_face_posts_its_squad_or_sends_it_home_and_one_beside_it_only_tells_how()
    {
        using var battle = Start(out var sign, out var halls);
        Assert.Equal((1, false), (sign.opacity, TooltipView.IsRead));
        var faces = sign.Object.GetAll<PostSquad>();
        Tap(battle, faces[1]);
        Assert.Equal([false, true], Posted(halls));
        // both look alike: one sees which it is
        Assert.Equal([halls[1].UniqueId], BattleManager.allyList.Where(static troop => troop.Unit.Get<Animator>()!.IsShining).Select(static troop => troop.BuildingSpawnUniqueId).Distinct());
        Tap(battle, faces[1]);
        Tap(battle, sign.words);
        Assert.Equal([false, false], Posted(halls));
        Assert.Contains(Scenes.FindAll<TooltipView>(), told => told.text.text == sign.why.text);
        TapFaces(battle, sign);
        Assert.Equal([true, true], Posted(halls));
        battle.Run(15);
        var posts = Array.ConvertAll(halls, static hall => MiniMapService.PostOf(hall.UniqueId)!.Value.Place);
        battle.GoNight();
        battle.Run(2);
        Assert.False(sign.IsActive);
        foreach (var (hall, post) in halls.Zip(posts)) Assert.InRange(Farthest(hall, post), 0, 5);
    }

    /// <summary>Who is sent into a river of lava stands beside it, and not right on its bank.</summary>
    [Fact]
    public void A_squad_has_free_ground_around_its_post()
    {
        using var battle = Battle.Start(105005, land: true);
        var (hall, lava) = (battle.Build(32001), new Vector2(0, -3.5f));
        Assert.False(PathGrid.Current!.IsFree(lava));
        MiniMapService.Post(hall, lava);
        var post = MiniMapService.PostOf(hall.UniqueId)!.Value.Place;
        Assert.InRange(Vector2.Distance(lava, post), 0, 5);
        Assert.All([-1, 0, 1], side => Assert.True(PathGrid.Current!.IsFree(post + new Vector2(0, side))));
    }

    /// <summary>He presses a face where he has seen it, and nobody rides there.</summary>
    [Theory, InlineData(1280, 720), InlineData(540, 960)]
    public void A_press_where_the_sign_appeared_means_it_all_day(int width, int height)
    {
        using var battle = Start(out var sign, out var halls, width, height);
        EconomyInGameService.SetCoin(1000);
        battle.Run(2);
        var hero = BattleManager.mainHero!.UnitTransform;
        var faces = sign.Object.GetAll<PostSquad>().ConvertAll(static face => face.OnWindow.Centre);
        List<string> lost = [];
        Check("as it is");
        foreach (var slot in PressedThings.Signs.Where(static slot => !slot.data!.Is(UnitTag.SmallWall)).ToList())
        {
            var name = $"{slot.data}";
            WishList.Want(slot, WishState.Asked);
            battle.Run(.3f);
            Check($"riding to {name}");
            battle.Run(4);
            Check($"at the sheet of {name}, {UILoader.TopModal}");
            (UILoader.TopModal as PickStraitManager)?.Close();
            Check($"as that closes");
            if (BuildingService.CanBuild(slot.data!)) BuildingService.Build(slot.data!, BuildingService.Choices(slot.data!)[0]);
            Check($"with {name}");
        }
        foreach (var way in (Vector2[])[new(0, 18), new(18, 0), new(0, -18), new(-18, 0)])
        {
            Joystick.RideTo(ModeService.CenterPoint + way);
            for (var i = 0; i < 4; i++)
            {
                battle.Run(1);
                Check($"{i} s on the way to {way}");
            }
        }
        Assert.True(lost.Count == 0, string.Join('\n', lost));

        void Check(string when)
        {
            for (var one = 0; one < faces.Count; one++)
            {
                var at = faces[one];
                var (before, goal) = (Posted(halls), Joystick.Goal);
                Press(at);
                Press(at, InputKind.PointerUp);
                Host.Step();
                if (Posted(halls)[one] == before[one] || Joystick.Goal != goal && Joystick.Goal != null) lost.Add($"{when}: face {one} at {at}, {sign.OnWindow}, {sign.opacity}, {Joystick.Goal}");
            }
        }
    }

    /// <summary>Also where there is no room for one more of them: whoever presses twice means the same.</summary>
    [Theory, InlineData(1280, 720), InlineData(800, 600), InlineData(540, 960)]
    public void A_sign_and_its_faces_lie_still_while_halls_are_built(int width, int height)
    {
        Screen.Resize(new(width, height));
        List<string> moved = [];
        var signs = 0;
        foreach (var stage in (int[])[101005, 102005, 103005, 104005, 105005, 106005])
        {
            using var battle = Battle.Start(stage, waves: true, land: true);
            battle.Build(31001, 3);
            battle.Build(32001);
            ModeService.SetWave(ModeService.GetMaxWave() - 1);
            EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
            battle.Run(8);
            var lay = Faces();
            signs += lay.Count;
            EconomyInGameService.SetCoin(40);
            foreach (var hall in BuildingService.buildingDict.Values.Where(Whom.IsHall).ToList())
            {
                for (var level = hall.Level; level < 2; level++) hall.logic.UpgradeSuccess(0);
                battle.Run(1.5f);
                var now = Faces();
                foreach (var (part, at) in lay) if (now.GetValueOrDefault(part) is var there && Vector2.Distance(there, at) > 3) moved.Add($"{stage}, with {hall}: {part.Hall?.ToString() ?? "the flag"} {at}, {there}");
                foreach (var (part, at) in now) lay.TryAdd(part, at);
            }
        }
        Assert.True(moved.Count == 0, string.Join('\n', moved));
        Assert.InRange(signs, 6, 100);

        // all of each sign, and the flag
        static Dictionary<(PostSign Sign, BuildingDataContainer? Hall), Vector2> Faces() => Scenes.FindAll<PostSign>().Where(static sign => sign.opacity > 0)
            .SelectMany(static sign => sign.Object.GetAll<PostSquad>().Where(static face => face.Hall != null).Select(face => ((sign, face.Hall), face.OnWindow.Centre)).Prepend(((sign, null), sign.words.OnWindow.Centre)))
            .ToDictionary(static one => one.Item1, static one => one.Item2);
    }

    /// <summary>Whoever looks for what to build sees all that stands.</summary>
    [Theory, InlineData(101005), InlineData(102005), InlineData(103005), InlineData(104005), InlineData(105005), InlineData(106005)]
    public void No_sign_lies_on_a_house_that_stands_or_on_a_price(int stage)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(stage, waves: true, land: true);
        battle.Build(31001, 3);
        Town.Grow(3, static _ => true);
        Town.GoTo(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        battle.Run(8);
        var signs = Scenes.FindAll<PostSign>().FindAll(static sign => sign.opacity > 0);
        Assert.NotEmpty(signs);
        var seen = BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && !one.Is(UnitTag.SmallWall)).Select(static one => ($"{one}", Camera.ToWindow(one.UnitTransform.Position + new Vector2(0, .8f), new Vector2(.7f, .9f))))
            .Concat(PressedThings.Signs.Select(static slot => ($"price of {slot.data}", slot.price.OnWindow)));
        Assert.DoesNotContain(seen, one => signs.Exists(sign => sign.OnWindow.Overlaps(one.Item2)));
    }

    /// <summary>Also where some come for the keep and others for the houses. On days that promise nothing it counts who stands there, and who comes.</summary>
    [Theory, InlineData(105005, 2), InlineData(105005, 3), InlineData(103005, 4), InlineData(105005, 8), InlineData(103005, 8)]
    public void A_road_has_one_sign_with_figures_that_say_something(int stage, int day)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(stage, waves: true, land: true);
        Town.GoTo(day);
        battle.Build(31001, 3);
        foreach (var hall in (int[])[32001, 32002]) battle.Build(hall, 3);
        battle.Run(8);
        var signs = Scenes.FindAll<PostSign>().FindAll(static sign => sign.opacity > 0);
        Assert.NotEmpty(signs);
        Assert.Equal(signs.Count, signs.Select(static sign => sign.order.text).Distinct().Count());
        Assert.All(signs, static sign => Assert.Contains(sign.words.text, char.IsDigit));
        if (BattleManager.IsForetold) return;
        var face = signs[0].Object.GetAll<PostSquad>()[0];
        Assert.Equal("0", signs[0].ruins.text);
        face.Touch.Click!(new());
        Assert.Equal($"{BattleManager.allyList.Count(troop => troop.BuildingSpawnUniqueId == face.Hall!.UniqueId)}", signs[0].ruins.text);
    }

    /// <summary>Two halls may have the same face: a press would take this one from there.</summary>
    [Fact]
    public void A_face_that_stands_at_another_road_wears_its_colour()
    {
        using var battle = Start(out var sign, out var halls);
        Tap(battle, sign.Object.GetAll<PostSquad>()[0]);
        var here = MiniMapService.PostOf(halls[0].UniqueId)!.Value.Place;
        var other = Scenes.Find<SpawnPointManager>()!.spawnPoints.Where(static gate => gate.Way.Count > 0).Select(static gate => gate.Way.FindLast(static step => Vector2.Distance(step, ModeService.CenterPoint) > 8)).MaxBy(place => Vector2.Distance(place, here));
        MiniMapService.Post(halls[1], other);
        battle.Run(1);
        var faces = sign.Object.GetAll<PostSquad>();
        Assert.Equal([(true, true), (false, true)], faces.ConvertAll(static face => (face.IsThere, face.flag.IsActive)));
        Assert.StartsWith("main=", faces[1].flag.colours, StringComparison.Ordinal);
        Assert.NotEqual(sign.corner.colours, faces[1].flag.colours);
        Tap(battle, faces[1]);
        Assert.All(sign.Object.GetAll<PostSquad>(), face => Assert.Equal((true, sign.corner.colours), (face.IsThere, face.flag.colours)));
    }

    /// <summary>The road that loses him says so in the same moment.</summary>
    [Fact]
    public void Who_is_taken_from_another_road_is_seen_to_go_at_both_signs()
    {
        using var battle = RoadGuardTests.Start(103005);
        var signs = Scenes.FindAll<PostSign>().FindAll(static sign => sign.opacity == 1);
        var hall = signs[0].Object.GetAll<PostSquad>()[0].Hall;
        foreach (var sign in signs)
        {
            Face(sign).Touch.Click!(new());
            Assert.All(signs, one => Assert.Equal((one == sign, sign.corner.colours), (Face(one).IsThere, Face(one).flag.colours)));
        }
        Assert.Equal(2, signs.Count);

        PostSquad Face(PostSign sign) => sign.Object.GetAll<PostSquad>().Find(face => face.Hall == hall)!;
    }

    /// <summary>Also on the next morning, and though the plan of the town has the new hall before the other.</summary>
    [Fact]
    public void Whoever_comes_later_stands_after_the_others()
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(102001, waves: true, land: true);
        battle.Build(31001, 3);
        var old = battle.Build(32001);
        Town.GoTo(5);
        battle.Run(8);
        Assert.Equal([old], Halls());
        var late = battle.Build(32002);
        Assert.Equal([late, old], MiniMapService.GetListBuildingTroop());
        battle.Run(1);
        Assert.Equal([old, late], Halls());
        CheatService.noSpawnEnemy = true;
        // no victory yet
        Town.GoTo(4);
        battle.WinNight();
        Town.GoTo(5);
        battle.Run(8);
        Assert.Equal([old, late], Halls());

        static IEnumerable<BuildingDataContainer?> Halls() => Scenes.FindAll<PostSign>().Find(static sign => sign.opacity > 0)!.Object.GetAll<PostSquad>().Select(static face => face.Hall);
    }

    /// <summary>A price lies beside the faces as soon as one of them is posted: whoever is built then comes after it.</summary>
    [Fact]
    public void Neither_a_face_nor_the_price_beside_it_moves_for_a_new_squad()
    {
        using var battle = RoadGuardTests.Start(104005);
        EconomyInGameService.SetCoin(40);
        battle.Run(1);
        var sign = Scenes.FindAll<PostSign>().FindLast(static sign => sign.opacity == 1)!;
        List<PostSquad> Faces() => sign.Object.GetAll<PostSquad>();
        Faces()[0].Touch.Click!(new());
        battle.Run(1);
        var before = Faces().ConvertAll(static face => (face.Hall, face.icon.picture, face.OnWindow.Centre));
        var price = before.Single(static face => face.Hall == null);
        var late = BuildingService.buildingDict.Values.First(one => !one.IsBuilt && Whom.IsHall(one) && !price.picture.Contains($"{one.UnitId}_0"));
        late.logic.UpgradeSuccess(0);
        battle.Run(1.5f);
        var now = Faces().ConvertAll(static face => (face.Hall, face.icon.picture, face.OnWindow.Centre));
        Assert.Equal(before, now.Take(before.Count));
        Assert.Same(late, now[^1].Hall);
    }

    /// <summary>He steers by keys as soon as the cards are gone, and stops in the hold before the picture has ever shown all of it.</summary>
    [Fact]
    public void The_signs_are_there_though_the_hero_has_come_back_by_himself_in_the_morning()
    {
        using var battle = RoadGuardTests.Start(105005);
        var hero = BattleManager.mainHero!.UnitTransform;
        battle.Build(32001);
        EconomyInGameService.SetCoin(0);
        Town.GoTo(ModeService.GetMaxWave() - 2);
        battle.GoNight();
        hero.Position = ModeService.CenterPoint + new Vector2(0, 13);
        battle.GoDay();
        Town.GoTo(ModeService.GetMaxWave());
        for (var (steps, free) = (0, 0); steps < 200 && free < 3; steps++)
        {
            free = UILoader.IsNoModalShowed() ? free + 1 : 0;
            UILoader.TopModal?.OnPressPop().Forget("A card of the morning");
            battle.Run(.05f);
        }
        Input.Push(new(InputKind.KeyDown, Key: Key.S));
        for (var steps = 0; steps < 30 && Vector2.Distance(hero.Position, ModeService.CenterPoint) > 7; steps++) battle.Run(.1f);
        Input.Push(new(InputKind.KeyUp, Key: Key.S));
        battle.Run(6);
        UILoader.TopModal?.OnPressPop().Forget("The sheet where he has stopped");
        battle.Run(3);
        Assert.Contains(Scenes.FindAll<PostSign>(), static sign => sign.opacity > 0);
    }

    [Fact]
    public void Who_is_sent_home_by_day_goes_all_the_way()
    {
        using var battle = Start(out var sign, out var halls);
        EconomyInGameService.SetCoin(0);
        TapFaces(battle, sign);
        battle.Run(12);
        TapFaces(battle, sign);
        battle.Run(15);
        Assert.All(halls, static hall => Assert.InRange(Farthest(hall, hall.UnitTransform.Position), 0, 4));
    }

    /// <summary>By day a press leaves the plan as it is, and says so. By night the first asks whether to open a road by which thieves come, and the next calls them, wherever they stand; the button beside it sends them back.</summary>
    [Fact]
    public void Who_was_called_from_his_post_goes_back_there()
    {
        using var battle = Start(out var sign, out var halls);
        TapFaces(battle, sign);
        battle.Run(12);
        var (post, call) = (MiniMapService.PostOf(halls[0].UniqueId)!.Value.Place, Scenes.FindAll<LureContainer>().Single());
        call.toggle.Press();
        battle.Run(.2f);
        Assert.Equal((post, false), (MiniMapService.PostOf(halls[0].UniqueId)?.Place, call.toggle.on));
        Assert.Contains(Scenes.FindAll<WordsView>(), static words => words.text == Texts.Get("battle", "some_coming", 0, BattleManager.allyList.Count));
        battle.GoNight();
        call.toggle.Press();
        battle.Run(1);
        Assert.Equal((post, true), (MiniMapService.PostOf(halls[0].UniqueId)?.Place, call.opening.IsActive));
        call.toggle.Press();
        battle.Run(1);
        Assert.Equal((null, false), (MiniMapService.PostOf(halls[0].UniqueId), call.opening.IsActive));
        call.goBack.Press();
        battle.Run(1);
        Assert.Equal(post, MiniMapService.PostOf(halls[0].UniqueId)?.Place);
    }

    /// <summary>A thief, a Keg Runner and a Lampmoth would go past everybody; nobody but archers stops one who flies. Whoever has laid them to sleep waits for the next of them.</summary>
    [Theory]
    [InlineData(14001, UnitTag.Barracks, false, false)]
    [InlineData(14001, UnitTag.Barracks, true, true)]
    [InlineData(18003, UnitTag.Barracks, true, true)]
    [InlineData(13001, UnitTag.Barracks, true, false)]
    [InlineData(13001, UnitTag.Loft, true, true)]
    public void Posted_soldiers_stop_as_many_as_they_say_of_who_has_come_for_the_keep_or_the_houses(int guest, UnitTag squad, bool isPosted, bool isStopped)
    {
        using var battle = Start(out _, out var halls);
        var (hall, post) = (Array.Find(halls, hall => hall.Is(squad))!, ModeService.CenterPoint + new Vector2(0, -14));
        if (isPosted) MiniMapService.Post(hall, post);
        battle.Run(15);
        battle.GoNight();
        // no place is kept for others
        BattleManager.IsSpawnEnemySuccess = true;
        BattleManager.mainHero!.UnitTransform.Position = ModeService.CenterPoint + new Vector2(0, 12);
        var most = RoadGuard.Fit(hall, guest, RoadGuard.Most(hall));
        var thieves = Enumerable.Range(0, most + 2).Select(one => battle.Enemy(guest, post + new Vector2(one % 4 * .5f - 1, -6 - one / 4))).ToList();
        foreach (var thief in thieves) BattleManager.BonusStats(thief, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e9f));
        battle.Run(6);
        foreach (var soldier in BattleManager.allyList.FindAll(troop => troop.BuildingSpawnUniqueId == hall.UniqueId)) soldier.HealthChange(-1e9f);
        battle.Run(10);
        Assert.Equal(isStopped ? most : 0, thieves.Count(static thief => Vector2.Distance(thief.UnitTransform.Position, ModeService.CenterPoint) > 9));
    }
}
