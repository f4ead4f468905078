/*
 * Checks what is drawn from the world, in which order and where, and that drawing and the game
 * repeat exactly. Tests put views on scene objects, and Screen.Draw then fills the shared list
 * with quads, shadings and texts, which are examined in place of pixels. Each draw replaces the
 * content of the list, so results have to be read or copied before the next one. Camera, World and
 * Screen hold static state that the tests set directly.
 */
namespace Lanternhold.Tests;

public class WorldTests : IDisposable
{
    readonly DrawList list = new();

    public WorldTests() => Host.Start();
    public void Dispose() => Host.End();

    static PictureView Put(string picture, float x, float y, int layer = View.Standing)
    {
        var view = new SceneObject(picture) { LocalPosition = new Vector2(x, y) }.Add<PictureView>();
        (view.picture, view.layer) = (picture, layer);
        return view;
    }

    string Drawn()
    {
        // The quads are in drawing order, so a later name is painted over an earlier one. The
        // string is empty when nothing is visible.
        Screen.Draw(list);
        return string.Join(" ", list.Quads.Select(q => q.Picture.Name));
    }

    [Fact]
    public void Who_stands_lower_is_drawn_later_and_what_is_out_of_sight_not_at_all()
    {
        Put("bush", 0, -1);
        Put("rock", 0, 2);
        Put("stump", 1, -1);
        Put("barrel", 0, -5, View.Marks);
        Put("crate", 200, 0);
        var bird = Put("cat", 0, 3);
        bird.height = 6;
        // The barrel stands lowest but comes first, because its layer goes before height in the
        // world. The cat stands farthest back, yet its height of 6 puts it last. The crate, at x =
        // 200, is out of sight until the camera moves there.
        Assert.Equal("barrel rock bush stump cat", Drawn());

        Camera.Position = new Vector2(200, 0);
        Assert.Equal("crate", Drawn());
    }

    /// <summary>The player looks for himself all night, and not only once he is hurt.</summary>
    [Theory]
    [InlineData(true, 1, 1, true)]
    [InlineData(true, 0, 1, false)]
    [InlineData(true, 0, .9f, true)]
    [InlineData(false, 1, 1, false)]
    public void By_night_the_players_own_health_is_always_seen(bool isOwn, float night, float left, bool isSeen)
    {
        // A full bar is hidden by day and appears at 0.9. At night the golden one shows even when
        // full, while another's full bar stays hidden.
        var bar = new SceneObject("bar").Add<HealthBar>();
        (bar.golden, bar.value, World.Night) = (isOwn, left, night);
        Assert.Equal(isSeen, Drawn() != "");
    }

    /// <summary>One of two areas is often still the picture of an earlier frame, a hair beside where it would be painted by now.</summary>
    [Theory]
    [InlineData(155.5f)]
    [InlineData(156)]
    public void Where_two_areas_meet_no_line_of_pixels_is_left_out(float edge)
    {
        // The edges lie 0.02 apart, on both sides of a value where rounding flips: 155.49 and
        // 155.51 round to different pixels, 155.99 and 156.01 are cut off to different ones. Both
        // areas must still end on the same line.
        const float hair = .01f;
        list.Add(new Shading { On = Rect.Between(default, new(40, edge - hair)) });
        list.Add(new Shading { On = Rect.Between(new(0, edge + hair), new(40, 200)) });
        Assert.Equal(list.Shadings[0].On.Bottom, list.Shadings[1].On.Top);
    }

    /// <summary>Also when the hero has grown: nobody is seen through him.</summary>
    [Theory, InlineData(1, .5f), InlineData(2, 2)]
    public void Who_stands_behind_the_hero_is_seen_beside_him(float size, float behind)
    {
        static Animator Stand(string rig, float size, float y, bool matters)
        {
            var one = new SceneObject { LocalPosition = new(0, y), LocalScale = new(size) }.Add<Animator>();
            (one.rig, one.rim, one.lamplit, one.shadow) = (rig, Tint.White, matters, false);
            return one;
        }
        // from the left to the right end of what is drawn of both
        float Width()
        {
            Screen.Draw(list);
            // Dividing by PixelsPerUnit gives world units, so the limit of 0.3 does not depend on
            // the size of the window.
            return (list.Quads.Max(static q => q.B.X) - list.Quads.Min(static q => q.A.X)) / Camera.PixelsPerUnit;
        }
        Stand("unit-41001", size, 0, matters: true);
        Stand("unit-11001", 1, behind, matters: false);
        var before = Width();
        // The shift to the side builds up over time, so two seconds pass in small pieces with a
        // drawing after each.
        for (var i = 0; i < 20; i++)
        {
            Host.Run(.1f);
            Screen.Draw(list);
        }
        Assert.True(Width() > before + .3f);
        // Full opacity shows that the one behind was moved aside, not made visible by fading the
        // hero.
        Assert.All(list.Quads, static q => Assert.Equal(byte.MaxValue, q.Tint.A));
    }

    /// <summary>What matters more is read at once, and of equals what was there first; the other one comes as soon as there is room.</summary>
    [Theory, InlineData(1, 3, "later"), InlineData(2, 2, "first"), InlineData(3, 1, "first")]
    public void Words_of_a_fight_never_lie_over_each_other(int first, int later, string read)
    {
        WordsView Say(string text, int matters, float x)
        {
            var words = new SceneObject { LocalPosition = new(x, 0) }.Add<WordsView>();
            (words.text, words.matters) = (text, matters);
            // The first words are already on show for half a second when the later ones are said,
            // which decides between equals.
            Host.Run(.5f);
            Screen.Draw(list);
            return words;
        }
        string Read()
        {
            Host.Run(.5f);
            Screen.Draw(list);
            // Sorted by text, so the result does not depend on drawing order.
            return string.Join(" ", list.Texts.ConvertAll(static words => words.Text).Order());
        }
        var one = Say("first", first, 0);
        var other = Say("later", later, .3f);
        Assert.Equal(read, Read());
        (read == "first" ? one : other).Object.Position = new(4, 0);
        // The words being read have moved 4 units away, so the waiting ones have room and appear
        // without being said again.
        Assert.Equal("first later", Read());
    }

    [Fact]
    public void The_foam_of_a_pool_runs_out_at_both_ends()
    {
        var ground = new SceneObject().Add<GroundView>();
        (ground.Min, ground.Max) = (new(-5), new(5));
        ground.Band([new(0, 0), new(50, 10), new(100, 0), new(150, -10)], closed: false, 20, Tint.White, tapered: true);
        Screen.Draw(list);
        // Four points of an open band make three pieces, one quad each. At the end the last quad's
        // two corners nearly meet, so the band closes to a point.
        Assert.Equal(3, list.Quads.Count);
        Assert.InRange(Vector2.Distance(list.Quads[^1].B, list.Quads[^1].C), 0, 1);
    }

    [Fact]
    public void A_lamp_lights_the_ground_and_those_who_stand_near()
    {
        (World.Look, World.Night) = (MapLook.Load(1), 1);
        var lamp = new SceneObject { LocalPosition = new Vector2(3, 0) }.Add<LightView>();
        foreach (var x in (ReadOnlySpan<float>)[3, -5]) Put("rock", x, 0).shade = Shade.Nature;
        Screen.Draw(list);
        // from left to right
        var rocks = list.Quads.Where(q => q.Picture.Name == "rock").OrderBy(q => q.A.X).ToArray();
        Assert.True(rocks[1].Tint.R > rocks[0].Tint.R + 30);
        // Takes the last shading that covers a point just below the given place. It reads the list
        // when called, so after the next draw it answers for the new picture.
        Tint Ground(float x) => list.Shadings.Last(s => s.On.Contains(Camera.ToWindow(new(x, -.1f)))).A;
        Assert.True(Ground(3).A < Ground(-5).A - 20);

        lamp.Object.SetActive(false);
        Screen.Draw(list);
        // With the lamp off both places are equally dark, so the difference before came from the
        // lamp alone.
        Assert.Equal(Ground(-5), Ground(3));
    }

    [Fact]
    public void What_a_scene_will_show_can_be_painted_ahead()
    {
        var asked = new HashSet<string>();
        // This painter only records the names and returns a finished task, so Prepare must be
        // complete at once. Being static, it is removed again in the finally block.
        Screen.Painter = (pictures, _) => { asked.UnionWith(pictures.Select(p => p.Name)); return Task.CompletedTask; };
        try
        {
            Put("bush", 500, 0);
            new SceneObject().Add<Animator>().rig = "unit-21001";
            Assert.True(World.Prepare("unit-100007").IsCompleted);
        }
        finally { Screen.Painter = null; }
        // The bush is asked for although it is far out of sight. Superset allows further names, so
        // only these three are required.
        Assert.Superset(new HashSet<string> { "bush", "prop-ladle", "head-brute" }, asked);
    }

    [Fact]
    public void A_place_in_the_window_is_found_in_the_world_and_back()
    {
        (Camera.Position, Camera.Size) = (new Vector2(7, -3), 9);
        var place = new Vector2(5.5f, 1.25f);
        Assert.Equal(place.X, Camera.ToWorld(Camera.ToWindow(place)).X, 3);
        Assert.Equal(place.Y, Camera.ToWorld(Camera.ToWindow(place)).Y, 3);
        Assert.Equal(new Vector2(0, 0), Camera.ToViewport(Camera.Min));
        // The camera is at y = -3 and its size of 9 reaches from the centre to the upper edge, so
        // y = 6 is the window's top line, where y is 0.
        Assert.Equal(0, Camera.ToWindow(new Vector2(7, 6)).Y, 3);
        Assert.Equal(Camera.Max, Camera.FromViewport(Vector2.One));
    }

    [Fact]
    public void A_large_battle_runs_the_same_twice_and_is_drawn_without_allocating()
    {
        string Run()
        {
            Host.Start(7);
            Scenery.Register();
            // The task is not awaited; the following Host.Run carries out the loading and then
            // plays the battle.
            Scenes.Load("Field").Forget();
            Host.Run(4);
            World.Night = .5f;
            Screen.Draw(list);
            // The quads become text because the second run overwrites the list. Names and corners
            // are compared exactly, in drawing order.
            return string.Join("\n", list.Quads.Select(q => $"{q.Picture.Name} {q.A} {q.C}"));
        }
        var first = Run();
        // Guards against an empty comparison: two runs that drew nothing would be equal too.
        Assert.True(list.Quads.Count > 4000);
        Assert.Equal(first, Run());

        // Measured after two full runs, when the list has already grown to the size this scene
        // needs.
        Assert.Equal(0, Allocation.Of(() => { for (var i = 0; i < 10; i++) Screen.Draw(list); }, 0));
    }
}
