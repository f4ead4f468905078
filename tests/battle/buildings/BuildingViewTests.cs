namespace Lanternhold.Tests;

public sealed class BuildingViewTests : AnyBuilding
{
    /// <summary>It says what it is for, and that the keep comes first; nobody rides there, and it goes with the mouse.</summary>
    [Fact]
    public void A_mouse_that_rests_on_a_building_reads_of_it()
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        var tower = battle.Build(34001);
        battle.Run(1);
        var (place, at) = (BattleManager.mainHero!.UnitTransform.Position, Camera.ToWindow(tower.UnitTransform.Position + new Vector2(0, 1)));
        Input.Push(new(InputKind.PointerMove, at));
        battle.Run(.2f);
        Assert.Null(Told);
        battle.Run(.5f);
        Assert.Equal(($"{Texts.Get("building", "building_des_34001")}\n{BuildingService.WhyKeepFirst}", place), (Told, BattleManager.mainHero.UnitTransform.Position));
        Input.Push(new(InputKind.PointerMove, at - new Vector2(0, 300)));
        battle.Run(.2f);
        Assert.DoesNotContain(Texts.Get("building", "building_des_34001"), Told ?? "");
        // what comes below a resting one was not asked for
        CameraFollow.Instance!.stop = true;
        Camera.Position -= new Vector2(0, 300 / Camera.PixelsPerUnit);
        battle.Run(1);
        Assert.Null(Told);
    }

    /// <summary>Somebody makes it that cheap, and one would take it for a fault.</summary>
    [Theory, InlineData(0, false), InlineData(1, false), InlineData(2, true), InlineData(4, true)]
    public void A_price_of_half_or_less_shows_the_usual_one_crossed_out(int discount, bool isShown)
    {
        using var battle = Battle.Start(101003);
        battle.Build(31001, 2);
        var tower = BuildingService.GetBuildings(34001)[0];
        var usual = tower.Price;
        tower.buildingData.discount = discount;
        battle.Run(1);
        var sign = tower.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.price;
        Assert.Equal(($"{usual - discount}", isShown, $"{usual}"), (sign.text.text, sign.usual.Object.ActiveSelf, sign.usual.text));
    }

    static string? Told => Scenes.Find<TooltipView>() is { IsActive: true } view ? view.text.text : null;

    [Fact]
    public void Plots_open_with_the_castle_and_are_gone_by_night()
    {
        using var battle = Battle.Start();
        var (tower, barracks) = (View(34001), View(32002));
        Assert.Equal((true, false), (tower.Object.ActiveInHierarchy, barracks.Object.ActiveInHierarchy));
        Assert.True(tower.buildSlot!.slotDefault.Object.ActiveInHierarchy);
        battle.Build(31001, 2);
        Assert.True(barracks.Object.ActiveInHierarchy);
        battle.GoNight();
        Assert.False(tower.levelView.Object.ActiveInHierarchy || tower.buildSlot.slotDefault.Object.ActiveInHierarchy);
    }

    [Fact]
    public void A_slot_shows_while_something_can_be_done_and_notices_the_hero()
    {
        using var battle = Battle.Start();
        var slots = View(34001).buildSlot!;
        (bool, bool) Shown() => (slots.slotDefault.Object.ActiveInHierarchy, slots.slotForLevel.Object.ActiveInHierarchy);
        Assert.Equal((true, false), Shown());
        Assert.Equal("4", slots.slotDefault.price.text.text);

        BattleManager.mainHero!.UnitTransform.Position = slots.slotDefault.Object.Position;
        battle.Run(.1f);
        Assert.Equal(slots.slotDefault, BattleManager.buildSlotSeek);
        Assert.Equal(34001, ((BuildSlot)BattleManager.buildSlotSeek!).data!.UnitId);
        // as high as the castle: nothing more to do here
        battle.Build(34001);
        Assert.Equal((false, false), Shown());
        Assert.Null(BattleManager.buildSlotSeek);
        battle.Build(31001, 2);
        Assert.Equal((false, true), Shown());
    }

    [Fact]
    public void The_hero_is_asked_where_he_comes_to_a_stop_and_may_decline()
    {
        using var battle = Battle.Start();
        var (tower, hero) = (View(34001).unitBattleInterface, BattleManager.mainHero!);
        var silver = EconomyInGameService.coinInGamePlay;

        PickStraitManager Ask()
        {
            hero.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(0, -2.5f);
            Joystick.Stick = new(0, 1);
            while (BattleManager.buildSlotSeek == null) battle.Run(.05f);
            Joystick.Stick = default;
            battle.Run(.8f);
            Assert.True(BattleManager.isPickingTrait);
            // he is seen above the price, however he has come there
            Assert.False(View(34001).buildSlot!.Shown!.Hides(hero.UnitTransform.Position));
            return Scenes.Find<PickStraitManager>()!;
        }

        Ask().OnPressPop().Forget();
        battle.Run(.5f);
        Assert.Equal((0, silver, false), (tower.Level, EconomyInGameService.coinInGamePlay, BattleManager.isPickingTrait));

        Ask().Object.GetBelow<PickStraitNewView>()!.buildBtn.Clicked!();
        battle.Run(.5f);
        Assert.Equal((1, silver - 4, false), (tower.Level, EconomyInGameService.coinInGamePlay, BattleManager.isPickingTrait));

        Joystick.Stick = new(0, -1);
        var place = hero.UnitTransform.Position;
        battle.Run(.2f);
        Assert.NotEqual(place, hero.UnitTransform.Position);

        void Press(Vector2 place)
        {
            Input.Push(new(InputKind.PointerDown, Camera.ToWindow(place)));
            Input.Push(new(InputKind.PointerUp, Camera.ToWindow(place)));
            battle.Run(.1f);
        }

        // a tower that is as high as the castle tells so
        Joystick.Stick = default;
        Press(tower.UnitTransform.Position + new Vector2(0, 1));
        Assert.Equal(BuildingService.WhyKeepFirst, Scenes.Find<TooltipView>()!.text.text);

        // a press on a sign brings him there, also around the castle, and a second one asks again; so does one on the building itself
        hero.UnitTransform.Position = new(-3, 4);
        battle.Build(33001);
        battle.Build(31001, 2);
        var other = View(33001).unitBattleInterface.UnitTransform;
        for (var press = 0; press < 2; press++)
        {
            Press(other.Position + new Vector2(-.2f, .9f));
            battle.Run(3);
            Assert.True(BattleManager.isPickingTrait);
            Scenes.Find<PickStraitManager>()!.OnPressPop().Forget();
            battle.Run(.5f);
        }
    }

    [Theory]
    [InlineData(2, 1, false)]
    [InlineData(-2, 1, true)]
    [InlineData(1.2f, 3.4f, true)]
    [InlineData(0, -2, false)]
    public void A_press_on_the_ground_beside_the_keep_leads_past_it(float x, float y, bool isNight)
    {
        using var battle = Battle.Start(101002);
        battle.Run(.5f);
        EconomyInGameService.SetCoin(99);
        if (isNight) battle.GoNight();
        var (keep, hero) = (BattleManager.mainBuilding!.UnitTransform.Position, BattleManager.mainHero!.UnitTransform);
        hero.Position = keep + new Vector2(-3, -4);
        // the picture follows him there
        battle.Run(1.5f);
        var place = Camera.ToWindow(keep + new Vector2(x, y));
        Input.Push(new(InputKind.PointerDown, place));
        Input.Push(new(InputKind.PointerUp, place));
        battle.Run(4);
        Assert.Null(UILoader.TopModal);
        Assert.InRange(Vector2.Distance(hero.Position, keep + new Vector2(x, y)), 0, 1.9f);
    }

    [Fact]
    public void The_sheet_comes_wherever_he_stops_covers_neither_hero_nor_night_and_goes_when_he_rides_off()
    {
        using var battle = Battle.Start(101002);
        var (tower, hero) = (View(34001).unitBattleInterface, BattleManager.mainHero!);
        battle.Run(1);

        void Ride()
        {
            hero.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(0, -2.5f);
            battle.Run(1);
            Joystick.Stick = new(0, 1);
            while (BattleManager.buildSlotSeek == null) battle.Run(.05f);
            Joystick.Stick = default;
            battle.Run(1);
        }

        EconomyInGameService.SetCoin(1);
        Ride();
        Assert.IsType<PickStraitManager>(UILoader.TopModal);
        // it has gone with him before he is at the next one
        Joystick.Stick = new(0, -1);
        battle.Run(1);
        EconomyInGameService.SetCoin(9);
        Joystick.Stick = default;
        var view = Camera.Position;
        Ride();
        var sheet = Assert.IsType<PickStraitManager>(UILoader.TopModal);
        var night = Scenes.Find<HoldContainer>()!.goNight;
        Assert.True(night.CanReact && !sheet.panel!.OnWindow.Contains(night.OnWindow.Centre) && !sheet.panel.OnWindow.Contains(Camera.ToWindow(hero.UnitTransform.Position)));
        Assert.Equal(view.X, Camera.Position.X, 1f);

        Joystick.Stick = new(0, -1);
        battle.Run(1);
        Assert.Null(UILoader.TopModal);
        Joystick.Stick = default;
        Ride();
        // the first press puts the sheet away, and asks about the silver
        night.Press();
        battle.Run(1);
        Assert.True(UILoader.TopModal == null && !BattleManager.IsNight);
        night.Press();
        battle.Run(4);
        Assert.True(UILoader.TopModal == null && BattleManager.IsNight);
    }

    /// <summary>Price and soldiers are both seen.</summary>
    [Theory, InlineData(32001), InlineData(32002)]
    public void No_sign_lies_on_soldiers_who_stand_before_their_house(int id)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        var hall = battle.Build(id);
        battle.Run(4);
        var sign = View(id).buildSlot!.Shown!.price.OnWindow;
        Assert.NotEmpty(BattleManager.allyList);
        Assert.False(sign.Contains(Camera.ToWindow(hall.UnitTransform.Position + new Vector2(0, .3f))), "It lies on the door");
        Assert.All(BattleManager.allyList, soldier => Assert.False(sign.Contains(Camera.ToWindow(soldier.UnitTransform.Position + new Vector2(0, .7f))), $"{hall}: {soldier.UnitTransform.Position}"));
    }

    /// <summary>Nor does it go aside for a hero who stands on it.</summary>
    [Theory, InlineData(31001), InlineData(34001)]
    public void A_sign_stays_at_its_place_and_is_pressed_there(int id)
    {
        using var battle = Battle.Start(101002);
        battle.Run(2);
        UILoader.RemoveAllModals();
        battle.Build(31001);
        var (building, level) = (View(id).unitBattleInterface, View(id).unitBattleInterface.Level);
        EconomyInGameService.SetCoin(100);
        battle.Run(1);
        var sign = View(id).buildSlot!.Shown!;
        var place = sign.price.Object.Position;
        BattleManager.mainHero!.UnitTransform.Position = place - new Vector2(0, .5f);
        battle.Run(1.5f);
        Assert.Equal(place, sign.price.Object.Position);
        foreach (var wait in (float[])[1.5f, 4])
        {
            var seen = Camera.ToWindow(sign.price.Object.Position);
            Input.Push(new(InputKind.PointerDown, seen));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, seen));
            battle.Run(wait);
        }
        Assert.Equal((level + 1, null), (building.Level, UILoader.TopModal));
    }

    [Theory]
    [InlineData(.2f, 1, 1), InlineData(3, 1, 1)]
    [InlineData(1, 1, 1)]
    [InlineData(.2f, 3, 1)]
    public void A_second_press_on_a_sign_builds_at_once_or_answers_the_question(float pause, int further, int level)
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        var tower = View(34001).unitBattleInterface;
        var sign = Camera.ToWindow(tower.UnitTransform.Position);
        BattleManager.mainHero!.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(0, -5);
        void Press()
        {
            Input.Push(new(InputKind.PointerDown, sign));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, sign));
        }

        Press();
        for (var press = 0; press < further; press++)
        {
            battle.Run(pause);
            Press();
        }
        battle.Run(4);
        Assert.Equal((level, level == 0), (tower.Level, UILoader.TopModal is PickStraitManager));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Blows_that_come_late_build_nothing_in_the_morning(bool byKey)
    {
        using var battle = Battle.Start();
        battle.Run(2);
        var tower = View(34001).unitBattleInterface;
        battle.GoNight();
        battle.Enemy();
        battle.Run(.2f);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        for (var morning = 0; morning < 7; morning += BattleManager.IsNight ? 0 : 1)
        {
            if (byKey)
            {
                BattleManager.mainHero!.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(0, -1.2f);
                Input.Push(new(InputKind.KeyDown, Key: Key.Space));
                battle.Run(.3f);
                continue;
            }
            var sign = Camera.ToWindow(tower.UnitTransform.Position);
            Input.Push(new(InputKind.PointerDown, sign));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, sign));
            battle.Run(.25f);
        }
        EconomyInGameService.SetCoin(100);
        Assert.Equal((false, 0, null), (BattleManager.IsNight, tower.Level, UILoader.TopModal));
    }

    /// <summary>He may have come between the two presses, and upright the picture rises with the first one.</summary>
    [Theory, InlineData(0, .35f), InlineData(1.3f, .2f), InlineData(2, .3f)]
    public void Two_presses_on_the_sign_also_build_for_a_hero_who_is_near(float away, float pause)
    {
        using var battle = Battle.Start(102001);
        battle.Run(2);
        var lowest = BuildingService.buildingDict.Values.Where(static b => !b.Is(UnitTag.Gate) && b.Unit.Object.ActiveInHierarchy && b.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown != null).MinBy(static b => b.UnitTransform.Position.Y)!;
        BattleManager.mainHero!.UnitTransform.Position = lowest.UnitTransform.Position - new Vector2(0, away);
        battle.Run(1);
        var sign = Camera.ToWindow(lowest.UnitTransform.Position - new Vector2(0, .3f));
        foreach (var wait in (float[])[pause, 4])
        {
            Input.Push(new(InputKind.PointerDown, sign));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, sign));
            battle.Run(wait);
        }
        Assert.Equal((1, null), (lowest.Level, UILoader.TopModal));
    }

    [Theory, InlineData(4, true), InlineData(1.5f, false)]
    public void By_night_a_press_above_the_roofs_of_the_keep_leads_behind_it(float height, bool isBehind)
    {
        using var battle = Battle.Start(101002, land: true);
        battle.Run(1);
        var (keep, hero) = (BattleManager.mainBuilding!.UnitTransform.Position, BattleManager.mainHero!.UnitTransform);
        hero.Position = keep - new Vector2(0, 2);
        battle.GoNight();
        battle.Run(.3f);
        var at = Camera.ToWindow(keep + new Vector2(0, height));
        Input.Push(new(InputKind.PointerDown, at));
        battle.Run(.05f);
        Input.Push(new(InputKind.PointerUp, at));
        battle.Run(5);
        Assert.Equal(isBehind, hero.Position.Y > keep.Y + 2);
    }

    /// <summary>The sheet of the foremost building of that sort lies open.</summary>
    static BuildingDataContainer OpenSheet(Battle battle, int id)
    {
        battle.Run(4);
        EconomyInGameService.AddCoin(100);
        if (id != 31001) battle.Build(31001, 3);
        var building = BuildingService.buildingDict.Values.Where(b => b.UnitId == id).MaxBy(static b => b.UnitTransform.Position.Y)!;
        WishList.Want(building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!, WishState.Asked);
        battle.Run(5);
        return building;
    }

    [Theory, InlineData(31001), InlineData(33001)]
    public void Who_has_built_with_the_sheet_is_not_asked_for_the_next_level_nor_for_the_neighbour(int id)
    {
        using var battle = Battle.Start(105004, castle: id != 31001);
        var building = OpenSheet(battle, id);
        UILoader.TopModal!.Object.GetAll<PickStraitNewView>().Single().buildBtn.Press();
        battle.Run(3);
        Assert.Equal((1, null), (building.Level, UILoader.TopModal));
    }

    [Theory]
    [InlineData(0, 31001, "building-31001")]
    [InlineData(2, 31001, "building-31001-set2")]
    [InlineData(2, 33001, "building-33001+set2-33001")]
    public void The_sheet_shows_a_building_as_it_will_stand(int set, int id, string look)
    {
        using var battle = Battle.Start(105004, castle: id != 31001, player: () => { if (set > 0) BuildingSetService.UnlockSet(set); });
        var building = OpenSheet(battle, id);
        var form = UILoader.TopModal!.Object.GetAll<PickStraitNewView>().Single();
        Assert.Equal(look, form.look.rig);
        form.buildBtn.Press();
        battle.Run(3);
        var stands = building.Unit.Object.Get<BuildingBaseUnitView>()!.levelView.animator;
        Assert.Equal(look, stands.wear == "" ? stands.rig : $"{stands.rig}+{stands.wear}");
    }

    [Fact]
    public void A_pressed_sign_brings_the_hero_from_everywhere()
    {
        using var battle = Battle.Start(land: true);
        battle.Build(31001, 2);
        foreach (var kind in (ReadOnlySpan<int>)[34001, 33001, 35002, 33002]) battle.Build(kind);
        var hero = BattleManager.mainHero!;
        var signs = Scenes.FindAll<BuildSlot>().FindAll(sign => sign.IsActive);
        Assert.InRange(signs.Count, 3, 20);
        var missed = new List<string>();
        foreach (var sign in signs)
            foreach (var from in (ReadOnlySpan<Vector2>)[new(0, 8), new(-7, 3), new(6, 5), new(-2.5f, 3), new(0, -7), new(8, -4)])
            {
                hero.UnitTransform.Position = from;
                battle.Run(.1f);
                Joystick.RideTo(sign.Object.Position);
                while (Joystick.IsRiding) battle.Run(.1f);
                if (Vector2.Distance(hero.UnitTransform.Position, sign.Object.Position) > .6f) missed.Add($"{sign.data} at {sign.Object.Position} from {from}: {hero.UnitTransform.Position}");
                battle.Run(.4f);
                Scenes.Find<PickStraitManager>()?.OnPressPop().Forget();
                battle.Run(.4f);
            }
        Assert.True(missed.Count == 0, string.Join("\n", missed));
    }

    [Fact]
    public void Buildings_that_open_each_other_open_once()
    {
        using var battle = Battle.Start();
        var (tower, house) = (View(34001), View(33001));
        tower.openBuildings.Add(new() { level = 1, buildings = [house.unitBattleInterface.Unit] });
        house.openBuildings.Add(new() { level = 0, buildings = [tower.unitBattleInterface.Unit] });
        battle.Build(34001);
        Assert.True(house.Object.ActiveInHierarchy);
    }

    [Fact]
    public void Links_can_be_edited_but_never_into_a_ring()
    {
        using var battle = Battle.Start();
        var (mill, house, tower) = (View(33002), View(33001), View(34001));
        void Link(Event<BuildingLinkingDelivery> name, BuildingBaseUnitView from, BuildingBaseUnitView to, int level) => EventGamePlayManager.Emit(name,
            new BuildingLinkingDelivery(from.unitBattleInterface.Unit, new() { level = level, buildings = [to.unitBattleInterface.Unit] }));
        int Opened(BuildingBaseUnitView view) => view.openBuildings.Sum(group => group.buildings.Count);

        Link(EventName.MapEditor.AddOpenBuilding, mill, house, 1);
        Assert.Equal(4, Opened(mill));
        Link(EventName.MapEditor.AddOpenBuilding, house, tower, 2);
        // through the house, the mill opens the tower already
        Link(EventName.MapEditor.AddOpenBuilding, tower, mill, 1);
        Assert.Equal((1, 0), (Opened(house), Opened(tower)));
        Link(EventName.MapEditor.RemoveOpenBuilding, mill, house, 1);
        Assert.Equal(3, Opened(mill));
    }
}
