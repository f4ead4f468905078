/*
 * Checks searches for colliders in a circle and the sliding of a moving circle along walls. Put
 * places one collider on an object of its own, on layer 10 unless told otherwise. OverlapCircle
 * fills the shared list found, replacing its earlier content, and Names turns that list into a
 * string that keeps the order. The host is started before each test and ended after it.
 */
namespace Lanternhold.Tests;

public class PhysicsTests : IDisposable
{
    readonly List<Collider> found = [];

    public PhysicsTests() => Host.Start();
    public void Dispose() => Host.End();

    static SceneObject Put(string name, Collider shape, float x, float y = 0, int layer = 10)
    {
        var thing = new SceneObject(name) { Layer = layer };
        thing.Add(shape);
        thing.Position = new Vector2(x, y);
        return thing;
    }

    string Names => string.Join(" ", found.Select(c => c.Object.Name));

    [Theory]
    [InlineData(5f, 99, "b a1 a2 wall")]
    [InlineData(5f, 2, "b a1")]
    [InlineData(2f, 99, "b a1 a2")]
    [InlineData(0.4f, 99, "")]
    public void A_circle_finds_the_nearest_first_and_cuts_after_that(float radius, int capacity, string expected)
    {
        // The wall's centre is about 6.7 away but its side only 2.5, so radius 5 finds it and
        // radius 2 does not: the shape counts, not the centre. The equally distant a1 and a2 come
        // in the order of their creation. The last two are left out for their layer and for being
        // inactive.
        Put("wall", new BoxCollider { size = new Vector2(1, 20) }, 3, 6);
        Put("a1", new CircleCollider(), 2);
        Put("a2", new CircleCollider(), -2);
        Put("b", new CircleCollider(), 0, 1);
        Put("other", new CircleCollider(), 0, 0, layer: 11);
        Put("off", new CircleCollider(), 0).SetActive(false);
        Physics.OverlapCircle(Vector2.Zero, radius, 1 << 10, found, capacity);
        Assert.Equal(expected, Names);
    }

    [Fact]
    public void A_small_answer_from_a_crowd_is_the_start_of_the_full_one()
    {
        for (var i = 0; i < 500; i++) Put($"{i}", new CircleCollider(), Rng.Game.Range(-20f, 20f), Rng.Game.Range(-20f, 20f));
        Host.Step();
        Physics.OverlapCircle(Vector2.Zero, 15, -1, found);
        // The copy is needed because the next search overwrites found.
        var all = found.ToList();
        Assert.Equal(all.OrderBy(c => c.Centre.LengthSquared()), all);
        Assert.True(Physics.OverlapCircle(Vector2.Zero, 15, -1, found, 20) == 20);
        Assert.Equal(all.Take(20), found);
    }

    [Fact]
    public void A_shape_follows_turn_scale_and_parents()
    {
        // The parent takes a local (x, y) to (-2y, -2x). The point (-0.2, -7) is therefore (3.5,
        // 0.1), just inside the slanted edge, which is at 0.125 there. The second point would be
        // inside if the mirroring were ignored.
        var parent = new SceneObject("parent") { LocalScale = new Vector2(-2, 2), LocalRotation = 90 };
        var flag = new SceneObject("flag", parent);
        var shape = (PolygonCollider)flag.Add(new PolygonCollider { points = [new(0, 0), new(4, 0), new(0, 1)] });
        Assert.True(shape.Contains(new Vector2(-0.2f, -7)));
        Assert.False(shape.Contains(new Vector2(-0.2f, 7)));
    }

    [Fact]
    public void The_shape_of_a_fixed_object_still_grows()
    {
        // Being fixed must not freeze the shape. The circle reaches x = 9 after its change, and
        // the box then reaches 10. Both belong to one object, so the name appears twice.
        var land = new SceneObject("land") { IsFixed = true };
        var (wood, house) = (land.Add<CircleCollider>(), land.Add<BoxCollider>());
        void Find(string expected)
        {
            Host.Step();
            Physics.OverlapCircle(new Vector2(9, 0), 1, -1, found);
            Assert.Equal(expected, Names);
        }
        Find("");
        (wood.radius, wood.offset) = (2, new Vector2(7, 0));
        Find("land");
        house.size = new Vector2(20, 1);
        Find("land land");
    }

    [Theory]
    [InlineData(0, 0, 3, 1, 3, 1)]      // free way
    [InlineData(4, 0, 6, 2, 4.5, 2)]    // slides along the wall
    [InlineData(4, 4, 7, 7, 4.5, 4.5)]  // rests in the corner
    [InlineData(0, 0, 50, 0, 4.5, 0)]   // a long leap does not jump the wall
    public void A_moving_circle_slides_along_the_walls_around_it(float x, float y, float toX, float toY, float endX, float endY)
    {
        // The circle starts inside the polygon, whose edges act as walls. With radius 0.5 its
        // centre can come no farther than 4.5.
        var border = (PolygonCollider)new SceneObject().Add(new PolygonCollider { points = [new(-5, -5), new(5, -5), new(5, 5), new(-5, 5)] });
        var end = Physics.Slide(new Vector2(x, y), new Vector2(toX, toY), 0.5f, border);
        Assert.Equal((endX, endY), (MathF.Round(end.X, 2), MathF.Round(end.Y, 2)));
    }

    [Fact]
    public void A_moving_circle_goes_around_what_stands_outside()
    {
        Put("house", new BoxCollider { size = new Vector2(2) }, 0, 0, layer: 9);
        var at = new Vector2(-3, 0.3f);
        // This overload takes a layer mask instead of a border. The path meets the house's left
        // side, so the circle has to slide up before it can pass over the top.
        for (var i = 0; i < 100; i++) at = Physics.Slide(at, at + new Vector2(0.1f, 0.05f), 0.5f, 1 << 9);
        Assert.True(at.X > 3 && at.Y > 1, $"{at}");
    }
}
