namespace Lanternhold.Tests;

public sealed class SheetPlaceTests : AnyWindow
{
    [Theory, InlineData(1080, 1920), InlineData(540, 960), InlineData(1920, 1080), InlineData(800, 600)]
    public void It_hides_neither_its_building_nor_the_hero_and_upright_always_comes_from_below(int width, int height)
    {
        Screen.Resize(new(width, height));
        List<string> hidden = [];
        List<Rect> controls = [];
        HashSet<float> lowerEdges = [], choices = [];
        // their holds lie low, one of them at the edge of the map
        foreach (var stage in (int[])[101002, 102001, 103001, 106003])
        {
            using var battle = Battle.Start(stage, waves: true, land: true);
            EconomyInGameService.SetCoin(1000);
            battle.Run(1);
            battle.Build(31001, 2);
            var (hero, keep) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!);
            battle.Run(2);
            var looked = Camera.Position;
            foreach (var building in BuildingService.buildingDict.Values.Where(b => b.Unit.Object.ActiveInHierarchy && BuildingService.Choices(b).Count > 0 && Vector2.Distance(b.UnitTransform.Position, keep.UnitTransform.Position) < 10).ToList())
            {
                hero.Position = building.UnitTransform.Position - new Vector2(0, .5f);
                battle.Run(.1f);
                battle.Run(2);
                var before = Camera.Position;
                PickStraitManager.ShowStrait(building).Forget();
                battle.Run(2);
                var sheet = Assert.IsType<PickStraitManager>(UILoader.TopModal);
                var (on, sign) = (sheet.panel!.OnWindow, Camera.ToWindow(hero.Position));
                Scenes.Find<HudRoom>()!.Collect(controls);
                var read = controls.Concat(Scenes.FindAll<WaveMarker>().Where(static mark => mark.opacity > 0).Select(static mark => mark.OnWindow));
                foreach (var below in read.Where(area => on.Overlaps(area) && area != Scenes.Find<HomeJoystick>()!.stick.OnWindow)) hidden.Add($"{stage}: {building} at {sign}: {below} below {on}");
                if (on.Grow(10).Contains(sign) || sign.Y < 0 || on.Contains(Camera.ToWindow(building.UnitTransform.Position + new Vector2(0, .8f))) || on.Contains(Scenes.Find<HoldContainer>()!.goNight.OnWindow.Centre)) hidden.Add($"{stage}: {building} at {sign} below {on}");
                // a gate may lie far below its hold
                foreach (var other in PressedThings.Signs) if (!other.data!.Is(UnitTag.Gate) && on.Overlaps(other.price.OnWindow)) hidden.Add($"{stage}: the price of {other.data} below the sheet of {building}");
                if (width < height) lowerEdges.Add(MathF.Round(on.Bottom));
                // whoever presses twice finds the button where it was, whatever there is to read
                if (sheet.Object.GetAll<PickStraitNewView>() is [var form, _, ..]) choices.Add(MathF.Round(on.Bottom - form.buildBtn.OnWindow.Centre.Y));
                sheet.OnPressPop().Forget();
                battle.Run(2);
                // somebody aims at the next price
                if (before != Camera.Position) hidden.Add($"{stage}: the picture slid from {before} to {Camera.Position} for the sheet of {building}");
            }
            // it comes home with who rides up through the hold, and stays there
            foreach (var up in (float[])[9, 3.5f])
            {
                Joystick.RideTo(keep.UnitTransform.Position + new Vector2(1, up));
                battle.Run(4);
            }
            if (Vector2.Distance(looked, Camera.Position) > .3f) hidden.Add($"{stage}: the picture stayed at {Camera.Position} instead of {looked}");
        }
        Assert.True(hidden.Count == 0, string.Join('\n', hidden));
        Assert.InRange(lowerEdges.Count, 0, 1);
        Assert.InRange(choices.Count, 0, 1);
    }

    /// <summary>Low places, too, and whatever he asks from afar. Who was far out sees the same again.</summary>
    [Theory, InlineData(1280, 720, 102005), InlineData(1280, 720, 106004), InlineData(540, 960, 106002)]
    public void Whoever_builds_and_comes_home_always_sees_the_same(int width, int height, int stage)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(stage, land: true, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Build(31001, 3);
        EconomyInGameService.SetCoin(1000);
        battle.Run(4);
        var (home, hero) = (Scenes.Find<TeleCastle>()!.Get<Button>()!, BattleManager.mainHero!.UnitTransform);
        Return();
        var seen = Camera.Position;
        foreach (var sign in PressedThings.Signs.Where(static sign => Camera.Window.Contains(sign.price.OnWindow.Centre) && Ui.At(sign.price.OnWindow.Centre) == null).ToList())
        {
            foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, sign.price.OnWindow.Centre));
            battle.Run(2);
            Assert.Equal((sign.data, seen), ((UILoader.TopModal as PickStraitManager)?.Building, Camera.Position));
            ((PickStraitManager)UILoader.TopModal!).Close();
            battle.Run(.5f);
        }
        foreach (var way in (Vector2[])[new(0, 18), new(14, 0), new(0, -18), new(-14, 0)])
        {
            hero.Position = BattleManager.mainBuilding!.UnitTransform.Position + way;
            battle.Run(2);
            Return();
            Assert.Equal(seen, Camera.Position);
        }

        void Return()
        {
            home.Press();
            battle.Run(3);
        }
    }

    /// <summary>In these the road goes down through a gate, or over two bridges.</summary>
    [Theory, InlineData(101005), InlineData(105005), InlineData(106005)]
    public void Whoever_chooses_a_form_still_sees_what_a_gate_costs(int stage)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(stage, waves: true, land: true);
        Town.Grow(2);
        BuildingService.Keep!.logic.UpgradeSuccess(0);
        battle.Run(4);
        PickStraitManager.ShowStrait(BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Tower) && one.MayGrow && BuildingService.Choices(one).Count > 1)).Forget();
        battle.Run(2);
        var sheet = Assert.IsType<PickStraitManager>(UILoader.TopModal);
        var gates = PressedThings.Signs.Where(static sign => sign.data!.Is(UnitTag.Gate)).ToList();
        Assert.NotEmpty(gates);
        foreach (var part in (Element[])[sheet.panel!, sheet.ribbon!])
            Assert.All(gates, sign => Assert.False(part.OnWindow.Overlaps(sign.price.OnWindow), $"{sign.data} at {sign.price.OnWindow} below {part.OnWindow}"));
    }

    /// <summary>From two mornings before him on, at each level of it.</summary>
    [Theory, InlineData(10), InlineData(14), InlineData(15), InlineData(34), InlineData(39)]
    public void What_a_building_does_to_a_boss_has_room_on_its_sheet(int language)
    {
        HashSet<string> read = [], squeezed = [];
        foreach (var stage in (int[])[101005, 102005, 103005, 104005, 105005, 106005])
        {
            using var battle = Battle.Start(stage, waves: true);
            Locale.Use(language);
            battle.Build(31001, 3);
            for (var left = 3; left > 0; left--)
            {
                Town.GoTo(ModeService.GetMaxWave() - left);
                Town.Grow(4 - left);
                foreach (var building in BuildingService.buildingDict.Values.Where(static one => BuildingService.Choices(one).Count > 0 && U.IsBoss(Dreaded.By(one))).DistinctBy(static one => one.UnitId).ToList())
                {
                    PickStraitManager.ShowStrait(building).Forget();
                    battle.Run(1);
                    var sheet = Assert.IsType<PickStraitManager>(UILoader.TopModal);
                    foreach (var line in sheet.Object.GetAll<DreadLine>().Where(static line => line.IsActive))
                        (line.words.Squeezed ? squeezed : read).Add($"{stage}, {left} days left: {line.words.text}");
                    sheet.OnPressPop().Forget();
                    battle.Run(1);
                }
            }
        }
        Assert.NotEmpty(read);
        Assert.True(squeezed.Count == 0, string.Join('\n', squeezed));
    }
}
