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
                var before = CameraFollow.Instance!.aside;
                PickStraitManager.ShowStrait(building).Forget();
                battle.Run(2);
                var sheet = Assert.IsType<PickStraitManager>(UILoader.TopModal);
                var (on, sign) = (sheet.panel!.OnWindow, Camera.ToWindow(hero.Position));
                Scenes.Find<HudRoom>()!.Collect(controls);
                var read = controls.Concat(Scenes.FindAll<WaveMarker>().Where(static mark => mark.opacity > 0).Select(static mark => mark.OnWindow));
                foreach (var below in read.Where(area => on.Overlaps(area) && area != Scenes.Find<HomeJoystick>()!.stick.OnWindow)) hidden.Add($"{stage}: {building} at {sign}: {below} below {on}");
                if (on.Grow(10).Contains(sign) || sign.Y < 0 || on.Contains(Camera.ToWindow(building.UnitTransform.Position + new Vector2(0, .8f))) || on.Contains(Scenes.Find<HoldContainer>()!.goNight.OnWindow.Centre)) hidden.Add($"{stage}: {building} at {sign} below {on}");
                // somebody aims at the next price
                var (aside, rests) = (CameraFollow.Instance!.aside - before, Camera.Position);
                if (aside.Length() > .1f && !on.Grow(70 * Screen.Scale).Overlaps(Camera.ToWindow(building.UnitTransform.Position + aside, new(1.3f, 2)))) hidden.Add($"{stage}: the land moved by {aside} for {building}, which was clear of {on}");
                // a gate may lie far below its hold
                foreach (var other in PressedThings.Signs) if (!other.data!.Is(UnitTag.Gate) && on.Overlaps(other.price.OnWindow)) hidden.Add($"{stage}: the price of {other.data} below the sheet of {building}");
                if (width < height) lowerEdges.Add(MathF.Round(on.Bottom));
                // whoever presses twice finds the button where it was, whatever there is to read
                if (sheet.Object.GetAll<PickStraitNewView>() is [var form, _, ..]) choices.Add(MathF.Round(on.Bottom - form.buildBtn.OnWindow.Centre.Y));
                sheet.OnPressPop().Forget();
                battle.Run(2);
                if (rests != Camera.Position) hidden.Add($"{stage}: the picture slid from {rests} to {Camera.Position} as the sheet of {building} closed");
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

    /// <summary>The gate lies low. Who has closed its sheet aims at what he sees, wherever in the hold he rides meanwhile.</summary>
    [Theory, InlineData(106002, 35006), InlineData(106004, 35006)]
    public void The_land_stays_where_a_sheet_has_moved_it(int stage, int gate)
    {
        const float sways = .3f;
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(stage, land: true);
        battle.Build(31001, 2);
        battle.Run(3);
        var home = Camera.Position;
        PickStraitManager.ShowStrait(BuildingService.buildingDict.Values.First(one => one.UnitId == gate)).Forget();
        battle.Run(2);
        ((PickStraitManager)UILoader.TopModal!).Close();
        var seen = Camera.Position;
        Assert.True(home.Y - seen.Y > 1);
        foreach (var place in (Vector2[])[new(3, -2), new(-4, -3), new(0, -4)])
        {
            Joystick.RideTo(BattleManager.mainBuilding!.UnitTransform.Position + place);
            for (var step = 0; step < 90; step++)
            {
                Host.Step();
                Assert.InRange(Vector2.Distance(seen, Camera.Position), 0, sways);
            }
        }
    }

    /// <summary>Wherever in the hold he builds, the next price stays below the mouse.</summary>
    [Theory, InlineData(102003), InlineData(103005), InlineData(105005)]
    public void A_wide_picture_has_room_for_the_sheet(int stage)
    {
        const float sways = 1.2f;
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(stage, land: true);
        battle.Build(31001, 2);
        battle.Run(3);
        foreach (var building in BuildingService.buildingDict.Values.Where(static one => one.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown != null && BuildingService.Choices(one).Count == 1).ToList())
        {
            var seen = Camera.Position;
            PickStraitManager.ShowStrait(building).Forget();
            battle.Run(1);
            Assert.InRange(Vector2.Distance(seen, Camera.Position), 0, sways);
            ((PickStraitManager)UILoader.TopModal!).Close();
            battle.Run(.5f);
        }
    }
}
