/*
 * Puts the hero, houses and guests at chosen distances, lets the battle run and reads from the
 * FrontMarker elements whom they tell of, how clearly they are seen and where they lie. The hero
 * mostly stands far from a house or crowd, so that what happens there is out of his sight. Some
 * tests then press where a mark lies or lay, and read from Joystick where that sends him. Where a
 * test sets the size of the window, it does so before the battle starts.
 */
namespace Lanternhold.Tests;

public sealed class FrontMarkersTests : AnyWindow
{
    [Fact]
    public void Whoever_fights_is_told_of_the_other_front_and_rides_there_with_one_press()
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start(land: true);
        var hero = BattleManager.mainHero!.UnitTransform;
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        hero.Position = keep - new Vector2(0, 14);
        battle.GoNight();
        void Come(Vector2 place) => battle.Enemy(at: place).Stay();
        // This one stands two below the hero and is the fight he is in already. He must bring no
        // mark, or the single one asked for below would not be single.
        Come(hero.Position - new Vector2(0, 2));
        for (var i = 0; i < 3; i++) Come(keep + new Vector2(i, 3));
        battle.Run(1);
        // those who are seen need no mark; of those at the keep one reads what they take
        var mark = Assert.Single(Scenes.FindAll<FrontMarker>());
        // The minus is the long one, not a hyphen, and the text is compared as a whole.
        Assert.Equal("−3%", mark.number.text);
        battle.Run(3);
        Assert.True(mark.alarm.Object.ActiveSelf);

        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp])
        {
            // The centre is read anew for the release, so it still meets a mark that has moved
            // since the press.
            Input.Push(new(kind, mark.OnWindow.Centre));
            battle.Run(.1f);
        }
        // The three stand 0, 1 and 2 to the right of the keep and three above it, so their middle
        // is at (1, 3) from it. The ride may end up to 1.5 beside that.
        Assert.InRange(Vector2.Distance(Joystick.Goal!.Value, keep + new Vector2(1, 3)), 0, 1.5f);
    }

    /// <summary>Whoever has come for the keep's light walks past it.</summary>
    [Theory, InlineData(11001, true), InlineData(14101, false)]
    public void Of_a_house_one_hears_before_it_is_hit_only_if_they_want_it(int guest, bool isCalled)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(land: true);
        var house = battle.Build(33001);
        var place = house.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = place - new Vector2(0, 16);
        battle.GoNight();
        // Both kinds stand in the same five places, from two left to two right of the house, so
        // only who they are can make the difference.
        for (var i = 0; i < 5; i++) battle.Enemy(guest, place + new Vector2(i - 2, 2.5f));
        battle.Run(.4f);
        // A mark may have no front at all; it then counts as one that does not tell of this house.
        Assert.Equal(isCalled, Scenes.FindAll<FrontMarker>().Exists(mark => mark.Front?.Prey == house));
    }

    /// <summary>The number counts all of them, so nobody else's face belongs beside it.</summary>
    [Fact]
    public void A_crowd_has_the_face_of_whom_most_of_them_are()
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start(land: true);
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = keep - new Vector2(0, 14);
        battle.GoNight();
        // The first and the last to come are 13001, while three of the five are 11001. A mark that
        // took the face of either end would therefore show the wrong one.
        foreach (var (i, kind) in ((int[])[13001, 11001, 11001, 11001, 13001]).Index()) battle.Enemy(kind, keep + new Vector2(i, 12)).Stay();
        battle.Run(1);
        var mark = Assert.Single(Scenes.FindAll<FrontMarker>());
        Assert.Equal(("×5", "Graphics/IconEnemy/unit_11001"), (mark.number.text, mark.icon.picture));
    }

    /// <summary>Whoever fights on rides to and fro all the time, and the houses pass below the edge of his picture.</summary>
    [Fact]
    public void The_mark_of_a_crowd_stands_still_while_the_hero_fights()
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start(101005, waves: true, land: true);
        battle.Build(31001, 3);
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position);
        hero.Position = keep - new Vector2(0, 9);
        battle.GoNight();
        battle.Enemy(17001, at: keep + new Vector2(0, 9)).Stay();
        battle.Run(8);
        var mark = Assert.Single(Scenes.FindAll<FrontMarker>(), static mark => mark.opacity == 1);
        // Only after eight seconds is the place read, when the mark is fully seen; all later
        // places are held against this one.
        var lay = mark.OnWindow.Centre;
        for (var i = 0; i < 8; i++)
        {
            // The steps go right, right, left, left, and up and down by turns, so each four of
            // them add up to nothing: he rides to and fro, and not away.
            hero.Position += new Vector2(i % 4 < 2 ? 1.5f : -1.5f, i % 2 == 0 ? .8f : -.8f);
            battle.Run(.5f);
            Assert.Equal(1, mark.opacity);
            // Measured from the first place and not from the one before, so that a mark which
            // creeps a little each time is found out too.
            Assert.InRange(Vector2.Distance(lay, mark.OnWindow.Centre), 0, 2);
        }
    }

    /// <summary>It tells of others: those at the edge of the picture are fought.</summary>
    [Fact]
    public void The_mark_of_a_crowd_lies_beside_those_who_fight_there_also_when_they_come_later()
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(101005, waves: true, land: true);
        battle.Build(31001, 3);
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = keep - new Vector2(0, 4);
        battle.GoNight();
        battle.Run(3);
        // From here on the picture stands still. The places below are reckoned from its middle and
        // its upper edge, and a place on the window has to mean the same ground in both checks.
        CameraFollow.Instance!.stop = true;
        // Counts from -4 to 4: nine fighters in a row, from 4.8 left to 4.8 right of the middle,
        // two below the upper edge and so within the picture.
        var fighters = Enumerable.Range(-4, 9).Select(side => Stand(new(Camera.Position.X + side * 1.2f, Camera.Max.Y - 2))).ToList();
        // Twelve above the upper edge, he is the one out of sight whom a mark can tell of.
        Stand(new(Camera.Position.X, Camera.Max.Y + 12));
        battle.Run(1);
        var lay = AssertBeside();
        // They are moved right under the mark: .9 below its centre, and AssertBeside looks .9
        // above each of them. Unless the mark gives way, their boxes now lie upon it.
        foreach (var (i, one) in fighters.Index()) one.UnitTransform.Position = Camera.ToWorld(lay) + new Vector2(i % 3 - 1, -.9f);
        battle.Run(1);
        AssertBeside();

        // Asks first that a mark is fully seen, since with none the second check would hold by
        // itself. Returns the centre of the first one, which tells where to send the fighters
        // next.
        Vector2 AssertBeside()
        {
            var marks = Scenes.FindAll<FrontMarker>().FindAll(static mark => mark.opacity == 1);
            Assert.NotEmpty(marks);
            Assert.DoesNotContain(fighters, one => marks.Exists(mark => Camera.ToWindow(one.UnitTransform.Position + new Vector2(0, .9f), new(.5f, .7f)).Overlaps(mark.OnWindow)));
            return marks[0].OnWindow.Centre;
        }

        UnitBattleInterface Stand(Vector2 at)
        {
            var one = battle.Enemy(11001, at: at).Stay();
            return one;
        }
    }

    /// <summary>Who aims at a mark while the crowd comes into the picture means the crowd, and not the ground where the mark lay.</summary>
    [Theory, InlineData(.4f), InlineData(1.3f)]
    public void A_mark_is_pressed_also_when_its_crowd_has_just_come_into_sight(float late)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(land: true);
        var (hero, keep) = (BattleManager.mainHero!.UnitTransform, BattleManager.mainBuilding!.UnitTransform.Position);
        hero.Position = keep - new Vector2(0, 9);
        battle.GoNight();
        for (var i = 0; i < 3; i++) battle.Enemy(at: keep + new Vector2(i, 9)).Stay();
        battle.Run(4);
        var mark = Assert.Single(Scenes.FindAll<FrontMarker>());
        // The hero is there at once, but the picture has to come after him; hence the steps until
        // the first guest is seen.
        hero.Position = keep + new Vector2(-3, 3);
        while (!Camera.Sees(BattleManager.enemyList[0].UnitTransform.Position)) Host.Step();
        // Kept from the moment the crowd comes into sight: the press goes there, whatever has
        // become of the mark after the delay.
        var lay = mark.OnWindow.Centre;
        battle.Run(late);
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp])
        {
            Input.Push(new(kind, lay));
            battle.Run(.1f);
        }
        // Prey and not Goal is asked for, since a press on the bare ground would also send him
        // somewhere.
        Assert.Contains(Joystick.Prey, BattleManager.enemyList);
    }

    /// <summary>One alarm at a time, but the thumb was on its way already; also of a hero who is hurt.</summary>
    [Fact]
    public void A_mark_is_pressed_also_when_the_alarm_of_the_keep_has_just_taken_its_place()
    {
        using var battle = Battle.Start(land: true);
        var (house, hero) = (battle.Build(34001), BattleManager.mainHero!);
        battle.GoNight();
        // A million more health, filled up by the reset after it, keeps the house standing under
        // three guests until the mark is pressed. The reset has to come second, as it goes by the
        // new maximum.
        BattleManager.BonusStats(house, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        house.ResetHealth();
        hero.UnitTransform.Position = house.UnitTransform.Position - new Vector2(0, 16);
        for (var i = 0; i < 3; i++) battle.Enemy(at: house.UnitTransform.Position + new Vector2(i - 1, .8f)).Stay();
        FrontMarker? mark = null;
        // Stops at the first step with a mark that is fully seen, and gives up after 1200. Then
        // mark is still null and the test fails where its place is read.
        for (var step = 0; step < 60 * 20 && mark == null; step++)
        {
            Host.Step();
            mark = Scenes.FindAll<FrontMarker>().Find(static one => one is { IsActive: true, opacity: 1 });
        }
        // which house it is has been read
        battle.Run(2);
        var lay = mark!.OnWindow.Centre;
        hero.CurrentHealth = .3f * hero.MaxHealth;
        // The alarm of the keep is called by hand, without a guest there, so every enemy of this
        // test stays at the house.
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        battle.Run(.4f);
        // Makes sure that the mark is giving way already; otherwise the press would only show that
        // a mark in full sight can be pressed.
        Assert.True(mark.opacity < 1);
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp])
        {
            Input.Push(new(kind, lay));
            battle.Run(.1f);
        }
        Assert.Contains(Joystick.Prey, BattleManager.enemyList);
    }

    /// <summary>Skitters need three seconds for a house: whoever hears of it with the first blow comes too late.</summary>
    [Theory, InlineData(0), InlineData(9)]
    public void A_quick_crowd_is_told_of_before_it_is_at_a_house_however_long_it_is(float tail)
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start(land: true);
        var house = battle.Build(34001);
        battle.GoNight();
        var place = house.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = place - new Vector2(0, 18);
        // Five lead, ten above the house, and seven follow, beside them or nine further back. In
        // the long crowd the middle is at (5 × 10 + 7 × 19) / 12 = 15.25, so whoever goes by the
        // middle calls too late.
        for (var i = 0; i < 12; i++) battle.Enemy(11003, place + new Vector2(i * .3f, i < 5 ? 10 : 10 + tail));
        battle.Run(1);
        Assert.Contains(Scenes.FindAll<FrontMarker>(), static mark => mark.alarm.Object.ActiveSelf);
        // The house is still whole, so the alarm seen above came before the first blow.
        Assert.Equal(house.MaxHealth, house.CurrentHealth);
    }

    /// <summary>Nobody is called to it while a guest who has learned from a boss sends the hero somewhere.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_house_waits_for_who_has_to_get_out_of_something_first(bool isHeld)
    {
        using var battle = Battle.Start(land: true);
        var house = battle.Build(33001);
        battle.GoNight();
        BattleManager.mainHero!.UnitTransform.Position = house.UnitTransform.Position - new Vector2(0, 18);
        var robber = battle.Enemy(at: house.UnitTransform.Position + new Vector2(0, -1)).Stay();
        if (isHeld) BossMark.By = robber;
        battle.Run(5);
        // Cuts both ways: held back, the house must be whole after five seconds, and without that
        // it must have been hit by then.
        Assert.Equal(isHeld, house.CurrentHealth == house.MaxHealth);
        // Lets the robber go in this battle, and as the field is static it must not be left set
        // for the next one either.
        BossMark.By = null;
        battle.Run(3);
        Assert.True(house.CurrentHealth < house.MaxHealth);
    }

    /// <summary>A single moth eats a house as well as a crowd does, and who bursts there is gone with his first bite.</summary>
    [Theory]
    [InlineData(1280, 720, 33002, 13001)]
    [InlineData(1920, 1080, 34001, 11001)]
    [InlineData(800, 600, 33001, 11001)]
    [InlineData(540, 960, 33001, 13001)]
    [InlineData(540, 960, 34001, 17002)]
    [InlineData(1280, 720, 34001, 11001, true)]
    public void From_the_first_bite_on_it_is_seen_which_house_is_hit_and_when_it_falls_who_did_it(int width, int height, int kind, int guest, bool isSaved = false)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(101005, waves: true, land: true);
        battle.Build(31001, 3);
        var house = battle.Build(kind);
        battle.GoNight();
        var (place, hero) = (house.UnitTransform.Position, BattleManager.mainHero!.UnitTransform);
        battle.Run(4);
        // Clears away who came with the night, so that the robber placed below is the one who
        // bites.
        battle.KillAllEnemies();
        // Sets him on the other side of the middle from the house. It is called before each step,
        // as he and his picture must not come back while the test waits.
        void Away() => hero.Position = place.Direction() * -20;
        for (var step = 0; step < 60 * 4; step++)
        {
            Away();
            Host.Step();
        }
        Assert.False(Camera.Sees(place));
        var robber = battle.Enemy(guest, place + new Vector2(0, -1.2f));
        battle.Enemy(at: place + new Vector2(1, -2)).Stay();
        // Waits for the first health lost, at most 1200 steps; the check after it tells a guest
        // who never bites from a mark that is missing.
        for (var step = 0; step < 60 * 20 && house.CurrentHealth == house.MaxHealth; step++)
        {
            Away();
            Host.Step();
        }
        Assert.True(house.CurrentHealth < house.MaxHealth, "nobody bites");
        battle.Run(.5f);
        var mark = Assert.Single(Scenes.FindAll<FrontMarker>(), static mark => mark is { health.IsActive: true, opacity: 1 });
        // Only the kind is compared; what follows the second underscore in the name of the picture
        // is left open.
        Assert.Contains($"unit_{kind}_", mark.prey.picture, StringComparison.Ordinal);
        // The cry for the house must be there while it is bitten and gone half a second after the
        // guests are. This case ends here, with the house still standing.
        if (isSaved)
        {
            var cry = Texts.Get("battle", "houses_cry", Texts.Get("building", $"building_name_{kind}"));
            Assert.Contains(cry, Scenes.Find<BossWords>()!.text, StringComparison.Ordinal);
            battle.KillAllEnemies();
            battle.Run(.5f);
            Assert.DoesNotContain(cry, Scenes.Find<BossWords>()!.text, StringComparison.Ordinal);
            return;
        }

        while (house.IsStanding)
        {
            // The robber is named as the one who strikes, also if he burst with his own bite,
            // because the words below are to tell who did it. One blow is not relied on: it is
            // repeated until the house no longer stands.
            BattleManager.TakeDamageRaw(house.MaxHealth * 99, house, attackUnitBattleInterface: robber);
            Host.Step();
        }
        battle.Run(.5f);
        var said = Scenes.Find<BossWords>()!.text;
        Assert.Contains(Texts.Get("unit", $"unit_{guest}"), said, StringComparison.Ordinal);
        Assert.Contains(Texts.Get("building", $"building_name_{kind}"), said, StringComparison.Ordinal);
    }

    /// <summary>Whoever hears several alarms does not know which one matters.</summary>
    [Theory, InlineData(1920, 1080), InlineData(540, 960)]
    public void Of_many_houses_that_are_hit_only_the_one_is_told_of_that_falls_first(int width, int height)
    {
        const float apart = 10;
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(105005, waves: true, land: true);
        battle.Build(31001, 3);
        // The first one found is taken, then each that is more than ten away from all those taken
        // before, so that no two of them share one fight. Fewer than three would throw at the
        // slice below.
        List<BuildingDataContainer> houses = [];
        foreach (var house in BuildingService.buildingDict.Values.Where(static house => house.UnitId.Is(UnitTag.Tower) || house.IsHelpless))
            if (houses.TrueForAll(other => Vector2.Distance(other.UnitTransform.Position, house.UnitTransform.Position) > apart)) houses.Add(house);
        houses = houses[..3];
        foreach (var house in houses) house.logic.UpgradeSuccess(0);
        battle.GoNight();
        battle.Run(3);
        battle.KillAllEnemies();
        CameraFollow.Instance!.stop = true;
        // Far below the map's middle, where the stopped picture shows none of the houses; each of
        // them could have a mark of its own.
        Camera.Position = new(0, -60);
        for (var second = 0; second < 4; second++)
        {
            foreach (var (i, house) in houses.Index())
            {
                // soldiers may find the one before
                battle.Enemy(at: house.UnitTransform.Position + new Vector2(0, -1.5f)).Stay();
                // Set anew each second to .9, .7 and .5 of the full health, before one more is
                // taken. So the order never changes, and the last house is always the nearest to
                // its fall.
                house.CurrentHealth = house.MaxHealth * (.9f - .2f * i);
                BattleManager.TakeDamageRaw(1, house);
            }
            battle.Run(1);
            // None is allowed as well, since a mark may need a moment to appear; two at once are
            // not, in any of the four seconds.
            Assert.InRange(Scenes.FindAll<FrontMarker>().Count(static mark => mark.arrow.IsActive || mark.alarm.IsActive), 0, 1);
        }
        Assert.Same(houses[^1], Assert.Single(Scenes.FindAll<FrontMarker>()).Front!.Prey);
    }

    /// <summary>The night waits for an archer at the edge of the map: whoever sees nobody is told where he is.</summary>
    [Fact]
    public void An_upright_window_tells_of_the_last_one_when_he_is_out_of_sight()
    {
        using var battle = Battle.Start(land: true);
        battle.GoNight();
        battle.KillAllEnemies();
        var (hero, far) = (BattleManager.mainHero!.UnitTransform, new Vector2(0, 23));
        // From here to the last guest it is 35 upwards, so he is well out of the picture.
        hero.Position = new(0, -12);
        battle.Enemy(at: far).Stay();
        (BattleManager.IsSpawnEnemySuccess, var isTold) = (true, false);
        for (var step = 0; step < 40 && !isTold; step++)
        {
            // Looks every tenth of a second, for four seconds at most, and is content with the
            // first time a mark is fully seen.
            battle.Run(.1f);
            isTold = Scenes.FindAll<FrontMarker>().Exists(static mark => mark.opacity == 1);
        }
        Assert.True(isTold);
    }

    /// <summary>Upright there is less room: only buildings that are hit out of sight are told of.</summary>
    [Theory, InlineData(14, true), InlineData(4, false)]
    public void An_upright_window_tells_of_buildings_that_are_hit_out_of_sight(float away, bool isTold)
    {
        using var battle = Battle.Start(land: true);
        var house = battle.Build(34001).UnitTransform.Position;
        var hero = BattleManager.mainHero!.UnitTransform;
        battle.GoNight();
        // until the picture follows him
        battle.Run(6);
        for (var i = 0; i < 3; i++) battle.Enemy(at: house + new Vector2(i - 1, .8f)).Stay();
        var isSeen = false;
        for (var step = 0; step < 40; step++)
        {
            // Put back before each look, so that the distance stays 14 or 4 whatever he does in
            // between.
            hero.Position = house - new Vector2(0, away);
            battle.Run(.1f);
            // Gathers over all forty looks: a mark that shows only briefly counts for the far
            // hero, and for the near one not a single look may find any.
            isSeen |= Scenes.FindAll<FrontMarker>().Exists(static mark => mark.opacity == 1 && mark.alarm.Object.ActiveSelf);
        }
        Assert.Equal(isTold, isSeen);
    }

    /// <summary>All of it falls at once: whoever looks elsewhere reads it at the edge of the picture, and once.</summary>
    [Theory, InlineData(0), InlineData(60)]
    public void A_fence_says_that_it_is_about_to_fall(float away)
    {
        using var battle = Battle.Start(102002);
        var fence = battle.Build(35002, 2);
        battle.GoNight();
        var (place, said) = (fence.UnitTransform.Position, 0);
        BattleManager.mainHero!.UnitTransform.Position = place + new Vector2(away, -2);
        // Blows are dealt to the wall that stands in battle, found by the id of the building, and
        // not to the building itself.
        var (struck, guest) = (BattleManager.GetWallInBattle(fence.UniqueId)!, battle.Enemy(at: place + new Vector2(0, -1)));
        battle.Run(2);
        Strike();
        Assert.Equal(0, said);
        // Leaves three tenths of the health. The blow before it, on a whole fence, had to be
        // silent, and of the three after it only one may speak.
        struck.HealthChange(-.7f * struck.MaxHealth);
        for (var many = 0; many < 3; many++) Strike();
        Assert.Equal(1, said);

        void Strike()
        {
            EventGamePlayManager.Emit(EventName.GamePlay.Struck, new TakeDamageByUnitDelivery { attacker = guest, defender = struck, finalDamage = 1 });
            var words = Scenes.FindAll<WordsView>().FindAll(static words => words.text == Texts.Get("battle", "fence_weak"));
            // Holds for the hero sixty away too: the words must then lie where he looks and not at
            // the fence.
            Assert.All(words, static words => Assert.True(Camera.Sees(words.Object.Position)));
            said += words.Count;
            // The words are counted right after the blow, and these three seconds let them go
            // before the next one; otherwise the same words would be counted twice.
            battle.Run(3);
        }
    }
}
