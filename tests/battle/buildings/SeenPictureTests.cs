/*
 * Checks which sign, house or ground a press means when the camera has moved between the moment a
 * place was seen and the moment the finger comes down. The tests share one course: note the pixel
 * at which something lies, let the picture move, press that same pixel, and compare the outcome.
 * Wanted reads that outcome from the next wish or, without one, from the open sheet, and is null
 * when there is neither; other tests look at the joystick's goal, the hero's place or the
 * building's level. The pixel must be taken before the picture moves, or nothing is tested.
 */
namespace Lanternhold.Tests;

/// <summary>What a press means while the picture moves.</summary>
public sealed class SeenPictureTests : AnyBuilding
{
    /// <summary>To which the hero rides, or whose sheet asks.</summary>
    static BuildSlot? Wanted => WishList.Next?.Sign ?? (UILoader.TopModal as PickStraitManager)?.Building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown;

    /// <summary>The finger comes later than the eye. What can be bought there now counts more than what was there.</summary>
    [Theory, InlineData(.1f, true), InlineData(.6f, false)]
    public void A_sign_that_has_just_moved_away_is_pressed_all_the_same(float late, bool isMeant)
    {
        using var battle = Battle.Start(101003);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        battle.Run(2);
        var sign = PressedThings.Signs.First(static sign => sign.data!.UnitId == tower);
        var pixel = Camera.ToWindow(sign.Object.Position);
        // From here the test moves the camera by hand, so the follower must not draw it back to
        // the hero.
        CameraFollow.Instance!.stop = true;
        Camera.Position += new Vector2(0, 25);
        // At .1 seconds the press still means the sign that has left the pixel; at .6 seconds it
        // means no sign, and Wanted is null.
        battle.Run(late);
        Press(pixel);
        Assert.Equal(isMeant ? sign : null, Wanted);
        var other = PressedThings.Signs.First(one => one != sign);
        Camera.Position = other.Object.Position;
        // The other sign stays in view long enough to be seen at the pixel. Then the camera jumps
        // to the first sign and the press follows at once, so old and new picture offer different
        // signs for one pixel, and the new one wins.
        battle.Run(.4f);
        pixel = Camera.ToWindow(other.Object.Position);
        Camera.Position = sign.Object.Position;
        Press(pixel);
        Assert.Equal(sign, Wanted);

        void Press(Vector2 at)
        {
            // Down and up are queued together before the battle runs on, so no game time lies
            // between them.
            foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, at));
            battle.Run(.05f);
        }
    }

    /// <summary>He has looked at the picture since it moved.</summary>
    [Fact]
    public void A_house_that_is_seen_is_meant_and_no_price_that_lay_there()
    {
        using var battle = Battle.Start(101003);
        battle.Build(31001, 3);
        EconomyInGameService.SetCoin(99);
        var house = battle.Build(tower);
        battle.Run(2);
        var (price, pixel) = (PressedThings.Signs.First(static sign => sign.data!.UnitId == barracks).price, Screen.Size / 2);
        CameraFollow.Instance!.stop = true;
        // Brings the price below the pixel for three seconds, then a point just above the house's
        // position for one. The press comes after that second look, so the price must no longer
        // count.
        foreach (var (place, seconds) in (ReadOnlySpan<(Vector2, float)>)[(price.Middle, 3), (house.UnitTransform.Position + new Vector2(0, .9f), 1)])
        {
            // Moves the camera by the gap between the wanted place and what the pixel shows. If
            // the pixel shows (2, 1) and the place is (5, 3), the camera goes by (3, 2), and the
            // place lies below the pixel.
            Camera.Position += place - Camera.ToWorld(pixel);
            battle.Run(seconds);
        }
        Press(battle, pixel, .05f, .05f);
        Assert.Equal(house, Wanted?.data);
    }

    /// <summary>It slides to make room for the sheet of a house at its lower edge, and another house comes below the finger.</summary>
    [Theory, InlineData(.1f), InlineData(.2f), InlineData(.3f), InlineData(.5f)]
    public void Below_a_sliding_picture_a_press_means_what_was_seen_there(float after)
    {
        const float reaction = .2f;
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(102005, land: true);
        battle.Build(31001, 3);
        EconomyInGameService.SetCoin(99);
        battle.Run(3);
        // The lowest of the tower signs.
        var asking = PressedThings.Signs.Where(static sign => sign.data!.UnitId == tower).MinBy(static sign => sign.Object.Position.Y)!;
        // The list is fixed before the first press, because the camera slides within the loop and
        // a query still being read would judge later signs by another picture.
        foreach (var other in PressedThings.Signs.Where(sign => sign != asking && Camera.Sees(sign.Object.Position)).ToList())
        {
            Press(Camera.ToWindow(asking.Object.Position));
            while (UILoader.TopModal == null) Host.Step();
            // Counted from the moment the sheet is open, not from the press, so that the picture
            // is caught at a known point of its slide.
            battle.Run(after);
            var seen = other.price.OnWindow.Centre;
            battle.Run(reaction);
            // Where the interface covers the point, a press would reach that and not the ground,
            // so such a sign is passed over.
            if (Ui.At(seen) == null)
            {
                Press(seen);
                Assert.Equal(other, Wanted);
            }
            // Wish and sheet are both cleared, as Wanted reads either and would carry this answer
            // into the next round. The run after that gives the picture time to settle.
            WishList.CallOff();
            (UILoader.TopModal as PickStraitManager)?.Close();
            battle.Run(2.5f);
        }

        void Press(Vector2 at)
        {
            foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, at));
            battle.Run(.05f);
        }
    }

    /// <summary>The hero was sent home, to raise the keep, and the picture goes there by itself. A slow finger means what the eye has chosen, too.</summary>
    [Theory, InlineData(1280, 720), InlineData(540, 960)]
    public void While_the_picture_goes_home_and_just_afterwards_a_press_means_the_price_that_was_seen(int width, int height)
    {
        Screen.Resize(new(width, height));
        List<string> missed = [];
        var (pressed, farthest) = (0, 0f);
        using var battle = Battle.Start(101004, land: true);
        battle.Build(31001, 2);
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        foreach (var reaction in (float[])[.1f, .25f, .4f])
            for (var after = .1f; after < 2.2f; after += .3f)
            {
                EconomyInGameService.SetCoin(99);
                // Puts him 20 below the keep each round, so that the ride home starts anew from
                // the same place.
                BattleManager.mainHero!.UnitTransform.Position = keep - new Vector2(0, 20);
                battle.Run(2);
                Joystick.RideTo(keep + TeleCastle.Door, makesRoom: true);
                battle.Run(after);
                // Only signs that can be paid, are in view and have no interface above their price
                // can be pressed fairly.
                var seen = PressedThings.Signs.Where(static sign => sign.CanPay && Ui.At(sign.price.OnWindow.Centre) == null && Camera.Sees(sign.price.Middle)).ToList();
                if (seen.Count == 0) continue;
                // Takes another candidate from round to round: with three in view and four presses
                // made, it is index 1, and the count becomes five.
                var wanted = seen[pressed++ % seen.Count];
                var (pixel, before) = (wanted.price.OnWindow.Centre, Camera.Position);
                battle.Run(reaction);
                // Remembers the longest way the camera went during a reaction, for the check at
                // the end.
                farthest = Math.Max(farthest, Vector2.Distance(before, Camera.Position));
                Press(battle, pixel, .05f, .05f);
                // Misses are gathered instead of failing at once, so that one run tells all
                // timings that go wrong.
                if (Wanted != wanted) missed.Add($"{after:0.0} + {reaction}: {wanted.data}, but {Wanted?.data} {Joystick.Goal}, {Vector2.Distance(before, Camera.Position)}");
                WishList.CallOff();
                (UILoader.TopModal as PickStraitManager)?.Close();
                battle.Run(1);
            }
        Assert.True(missed.Count == 0, string.Join('\n', missed));
        // Guards against an empty success: enough rounds must have found a price, and the picture
        // must really have moved during at least one reaction.
        Assert.True(pressed > 12 && farthest > 1, $"{pressed}, {farthest}");
    }

    /// <summary>He has just called the night, and his thumb is on its way to the gate that he saw, or to its price.</summary>
    [Theory, InlineData(.3f), InlineData(.7f), InlineData(1.3f), InlineData(.7f, true), InlineData(1.3f, true)]
    public void While_the_night_falls_a_press_means_what_lay_there_by_day(float after, bool isPrice = false)
    {
        Screen.Resize(new(540, 960));
        using var battle = Battle.Start(101004, waves: true, land: true);
        battle.Run(3);
        var building = BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.Gate)).MaxBy(static one => one.UnitTransform.Position.Y)!;
        var gate = building.UnitTransform.Position;
        var pixel = isPrice ? building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.price.OnWindow.Centre : Camera.ToWindow(gate + new Vector2(0, .3f));
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        battle.Run(after);
        Press(battle, pixel, .05f, .05f);
        // Measures how far the ground below the pixel now lies from the gate. Without more than 1
        // between them, the goal near the gate would prove nothing about what was seen earlier.
        var slid = Vector2.Distance(Camera.ToWorld(pixel), gate);
        Assert.True(slid > 1);
        Assert.InRange(Vector2.Distance(Joystick.Goal!.Value, gate), 0, 1);
    }

    /// <summary>The picture has gone on from the house at which he stands: where that was seen lies other ground now, and he rides there.</summary>
    [Theory, InlineData(.5f), InlineData(1.4f)]
    public void While_the_night_falls_no_press_leaves_him_where_he_stands(float after)
    {
        Screen.Resize(new(540, 960));
        using var battle = Battle.Start(101004, waves: true, land: true);
        battle.Run(1);
        var gate = BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.Gate)).MaxBy(static one => one.UnitTransform.Position.Y)!.UnitTransform.Position;
        var hero = BattleManager.mainHero!.UnitTransform;
        // He stands at the gate itself, so a press still taken for the gate would give him no way
        // to go.
        hero.Position = gate;
        battle.Run(3);
        var pixel = Camera.ToWindow(gate + new Vector2(0, .3f));
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        battle.Run(after);
        // The pixel must show ground well away from the gate before the press, or staying there
        // would be a right answer.
        Assert.True(Vector2.Distance(Camera.ToWorld(pixel), gate) > 2);
        Press(battle, pixel, .05f, 1);
        Assert.True(Vector2.Distance(hero.Position, gate) > 1);
    }

    /// <summary>A boss draws on the ground, and the picture goes out to show it: his finger follows the ride, and no more.</summary>
    [Fact]
    public void By_night_a_rider_goes_where_the_ground_was_seen_before_the_picture_went_out()
    {
        using var battle = Battle.Start(101004);
        battle.GoNight();
        battle.Run(4);
        var (camera, hero) = (CameraFollow.Instance!, BattleManager.mainHero!.UnitTransform);
        Joystick.RideTo(hero.Position + new Vector2(8, 0));
        battle.Run(.5f);
        var aim = hero.Position + new Vector2(0, -8);
        var pixel = Camera.ToWindow(aim);
        // Widens the view by half, so the same pixel comes to show ground farther from the middle.
        // With the camera centred on him and fully widened, 8 below would become 12, well outside
        // the allowed 1.
        camera.View = Camera.Size * 1.5f;
        battle.Run(.2f);
        Press(battle, pixel, .05f, .05f);
        // Only the height is checked, since he rides sideways and the picture may follow him along
        // that axis.
        Assert.InRange(Joystick.Goal!.Value.Y, aim.Y - 1, aim.Y + 1);
    }

    /// <summary>He rides home, and the picture goes there faster than a finger follows. Each price is pressed twice where it was seen.</summary>
    [Theory, InlineData(540, 960), InlineData(1280, 720)]
    public void Two_presses_build_while_the_picture_comes_home(int width, int height)
    {
        const float reaction = .2f;
        var (missed, pressed) = (new List<string>(), 0);
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(101003, land: true);
        battle.Build(31001, 3);
        battle.Run(2);
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        for (var after = .1f; after < 1.5f; after += .1f)
        {
            EconomyInGameService.SetCoin(99);
            BattleManager.mainHero!.UnitTransform.Position = keep - new Vector2(0, 16);
            battle.Run(2);
            Joystick.RideTo(keep + TeleCastle.Door, makesRoom: true);
            battle.Run(after);
            // Of the prices that can be pressed, takes the one whose building has the lowest
            // level.
            var sign = PressedThings.Signs.Where(static one => one.CanPay && Ui.At(one.price.OnWindow.Centre) == null && Camera.Sees(one.price.Middle)).MinBy(static one => one.data!.Level);
            if (sign == null) continue;
            var (pixel, level) = (sign.price.OnWindow.Centre, sign.data!.Level);
            battle.Run(reaction);
            for (var press = 0; press < 2; press++) Press(battle, pixel, .08f, .3f);
            pressed++;
            // Leaves time for the ride and the building before the level is compared with the one
            // noted before the presses.
            battle.Run(6);
            if (sign.data.Level == level) missed.Add($"{after:0.0}: {sign.data.UnitId}, {UILoader.TopModal}");
            (UILoader.TopModal as PickStraitManager)?.Close();
            battle.Run(.5f);
        }
        Assert.Empty(missed);
        // Rounds without a fitting sign are skipped, so the count shows that enough of them were
        // really tried.
        Assert.InRange(pressed, 8, 20);
    }

    /// <summary>The picture follows the rider, and the sheet that asks may lie where he has pressed: a second press there means the sign all the same.</summary>
    [Theory]
    // on grass
    [InlineData(.3f, 12, 1.5f, 1)]
    [InlineData(.3f, 12, 4, 0)]
    // on the sheet
    [InlineData(.9f, 0, 1.5f, 1)]
    public void Two_presses_at_one_place_build_however_the_picture_slides(float height, float slides, float pause, int level)
    {
        using var battle = Battle.Start(101003);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        battle.Run(2);
        EconomyInGameService.SetCoin(99);
        var sign = PressedThings.Signs.First(static sign => sign.data!.UnitId == tower);
        CameraFollow.Instance!.stop = true;
        var pixel = Screen.Size * new Vector2(.5f, height);
        // Lays the sign below the pixel, which is then kept for both presses.
        Camera.Position += sign.Object.Position - Camera.ToWorld(pixel);
        Press();
        while (UILoader.TopModal == null) Host.Step();
        // Slides the picture after the sheet has opened. With 12 the sign has left the pixel, yet
        // a second press after 1.5 seconds still builds to level 1, while after 4 seconds the
        // level stays 0.
        Camera.Position += new Vector2(0, slides);
        battle.Run(pause);
        Press();
        battle.Run(2);
        Assert.Equal(level, sign.data!.Level);

        void Press()
        {
            foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, pixel));
            battle.Run(.05f);
        }
    }
}
