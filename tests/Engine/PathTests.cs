/*
 * Checks how walkers find their way over a grid of land that runs from -15 to 15 on both axes,
 * unless a test makes its own. The constructor starts the host and sets the static
 * PathGrid.Current, and Dispose ends the host. Build puts up obstacles and Walker sends out an
 * agent; then Host.Step or Host.Run moves everything, and the tests look at where the walkers
 * stand. Arrive also checks the ground under each walker after each step.
 */
namespace Lanternhold.Tests;

public class PathTests : IDisposable
{
    public PathTests()
    {
        Host.Start();
        PathGrid.Current = new PathGrid(Rect.Between(new Vector2(-15), new Vector2(15)));
    }

    public void Dispose() => Host.End();

    /// <summary>
    /// Position is the centre of the building, so Build(0, 6, 1, 10) covers x from -0.5 to 0.5 and
    /// y from 1 to 11.
    /// </summary>
    static SceneObject Build(float x, float y, float width, float height, int toughness = 100)
    {
        var building = new SceneObject("building");
        building.Add(new BoxCollider { size = new Vector2(width, height) });
        building.Add(new PathObstacle { toughness = toughness });
        building.Position = new Vector2(x, y);
        return building;
    }

    static PathAgent Walker(float x, float y, Vector2 goal)
    {
        var walker = new SceneObject("walker") { Position = new Vector2(x, y) }.Add<PathAgent>();
        (walker.MaxSpeed, walker.Destination) = (4, goal);
        return walker;
    }

    /// <summary>Runs until all have arrived; nobody may set foot on closed ground.</summary>
    static bool Arrive(params PathAgent[] walkers)
    {
        for (var step = 0; step < 1200; step++)
        {
            Host.Step();
            foreach (var walker in walkers) Assert.True(PathGrid.Current!.IsFree(walker.Object.Position), $"step {step}: {walker.Object.Position}");
            // ReachedEnd does not promise that the goal itself was reached: a walker also reports
            // it when it can get no nearer, as before a shut gate.
            if (walkers.All(w => w.ReachedEnd)) return true;
        }
        return false;
    }

    [Fact]
    public void A_walker_goes_around_a_building_that_is_built_on_its_way()
    {
        var walker = Walker(-10, 0, new Vector2(10, 0));
        Host.Run(1);
        Assert.Equal(0, walker.Object.Position.Y, 3);
        // The walker is already under way on the straight line when the building closes y from -6
        // to 6, so it has to change a way it has begun.
        Build(0, 0, 3, 12);
        Assert.True(Arrive(walker));
        Assert.Equal(10, walker.Object.Position.X, 1);
    }

    /// <summary>A fence with a shut gate in its middle.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_shut_door_is_a_way_for_whom_it_opens_only(bool opens)
    {
        // The fence covers y from -11 to 11 with the door between -1 and 1, which leaves open land
        // at both ends. One who opens doors stays within 1 of the middle line; the other still
        // arrives, but by a long detour.
        Build(0, -6, 1, 10);
        Build(0, 6, 1, 10);
        Build(0, 0, 1, 2).Get<PathObstacle>()!.isDoor = true;
        var walker = Walker(-5, 0, new(5, 0));
        walker.opensDoors = opens;
        var farthest = 0f;
        for (var step = 0; step < 600; step++)
        {
            Host.Step();
            farthest = Math.Max(farthest, MathF.Abs(walker.Object.Position.Y));
        }
        Assert.Equal((5, opens), (MathF.Round(walker.Object.Position.X), farthest < 1));
    }

    [Fact]
    public void Who_is_pushed_from_the_straight_way_to_a_building_finds_another_one()
    {
        Build(0, -12, 4, 4);
        Build(0, 5, 2, 1);
        // The goal lies inside the lower building, whose top edge is at y = -10, so arriving means
        // standing just above that edge.
        var walker = Walker(-2, 10, new(0, -12));
        Host.Run(.2f);
        // Pushed right above the small block, which covers y from 4.5 to 5.5, the walker no longer
        // has a free line down and must look for a new one.
        walker.Object.Position = new(-.3f, 6.5f);
        Host.Run(6);
        Assert.InRange(walker.Object.Position.Y, -10, -9.4f);
    }

    [Fact]
    public void Many_with_one_goal_come_to_it_by_one_field()
    {
        Build(0, 0, 4, 4);
        Build(-4, 0, 1, 14);
        // The goal is the middle of the castle, with a wall from y -7 to 7 before it. ToArray
        // creates the walkers now; the lazy query would create them only when first read.
        var walkers = Enumerable.Range(0, 40).Select(i => Walker(-12 + i % 4, -10 + i / 2f, Vector2.Zero)).ToArray();
        for (var i = 0; i < 900; i++) Host.Step();
        // the castle is full on the side where they arrive, but everybody is near and outside
        Assert.All(walkers, w => Assert.True(w.Object.Position.Length() < 8 && PathGrid.Current!.IsFree(w.Object.Position), $"{w.Object.Position}"));
    }

    [Fact]
    public void When_every_road_is_closed_they_walk_up_to_the_gate()
    {
        Build(0, 6, 1, 18);
        Build(0, -10, 1, 10);
        // The two walls leave only y from -5 to -3 open and the gate fills it, so no way leads
        // across. Its toughness of 10 against 100 makes it the place to walk up to.
        var gate = Build(0, -4, 1, 2, toughness: 10);
        var walker = Walker(-10, 8, new Vector2(10, 8));
        Assert.True(Arrive(walker));
        Assert.InRange(walker.Object.Position.Y, -5, -3);
        gate.Destroy();
        // ReachedEnd was already true at the gate. This second gives the walker time to set off
        // again before Arrive asks.
        Host.Run(1);
        Assert.True(Arrive(walker));
        Assert.True(Vector2.Distance(walker.Object.Position, new Vector2(10, 8)) < 0.2f);
    }

    [Fact]
    public void Nobody_walks_to_the_end_of_the_land_to_get_around_a_shut_door()
    {
        // The wall ends at y = 13, so the only way around is at the top: some 25 units up and 25
        // down for a goal 12 units away. The walker should stay at the height of the door instead.
        Build(0, 1, 1, 24);
        Build(0, -14, 1, 2);
        Build(0, -12, .4f, 2, toughness: 10).Get<PathObstacle>()!.isDoor = true;
        var walker = Walker(-6, -12, new(6, -12));
        Assert.True(Arrive(walker));
        Assert.InRange(walker.Object.Position.Y, -13, -11);
    }

    [Fact]
    public void Who_was_sent_nowhere_stays_where_it_is_put()
    {
        // Made without Walker, because that would set a Destination.
        var walker = new SceneObject("walker").Add<PathAgent>();
        Host.Step();
        walker.Object.Position = new Vector2(5, 5);
        Host.Run(1);
        Assert.True(walker.ReachedEnd);
        Assert.Equal(new Vector2(5, 5), walker.Object.Position);
    }

    [Fact]
    public void Who_stands_where_something_is_built_steps_out()
    {
        // The walker stands on its goal, and then the building covers both, so it must leave the
        // place it was sent to.
        var walker = Walker(1, 0, new Vector2(1, 0));
        Build(0, 0, 4, 4);
        Host.Run(3);
        Assert.True(PathGrid.Current!.IsFree(walker.Object.Position));
    }

    /// <summary>The way back across the building is the shortest from where he was, and closed.</summary>
    [Theory, InlineData(1.6f, -10), InlineData(-1.6f, 10)]
    public void Who_was_pushed_onto_closed_ground_steps_out_and_goes_around(float pushed, float goal)
    {
        // The building reaches from -2 to 2. The walker starts 0.4 inside one edge with its goal
        // beyond the opposite one, so it has to step out away from the goal first.
        Build(0, 0, 4, 4);
        var walker = Walker(pushed, .3f, new(goal, 0));
        Host.Run(9);
        Assert.Equal(goal, walker.Object.Position.X, 1f);
    }

    [Fact]
    public void A_crowd_with_one_goal_does_not_stand_on_one_point()
    {
        var walkers = Enumerable.Range(0, 12).Select(i => Walker(-8 + i % 4, i / 4, new Vector2(5, 5))).ToArray();
        // Only one can stand on the point itself, so the others must count as arrived while
        // standing around it.
        Assert.True(Arrive(walkers));
        Host.Run(2);
        foreach (var a in walkers)
            foreach (var b in walkers)
                Assert.True(a == b || Vector2.Distance(a.Object.Position, b.Object.Position) > 0.4f);
    }

    /// <summary>Neither sees the way on from where it stands, and both are in the other's way to the place from which one does.</summary>
    [Fact]
    public void Two_who_meet_on_a_corner_both_get_around_it()
    {
        var stuck = new List<int>();
        for (var seed = 1400; seed < 2800; seed++)
        {
            // Each seed gives a new land of its own. Failing seeds are collected rather than
            // asserted at once, so the result names all of them.
            Host.Start((ulong)seed);
            var grid = PathGrid.Current = new PathGrid(Rect.Between(new Vector2(-5), new Vector2(5)));
            for (var i = 0; i < 40; i++) Build(Rng.Game.Range(-10, 10) / 2f + .25f, Rng.Game.Range(-8, 8) / 2f + .25f, .3f, .3f);
            var (x, y, turn) = (Rng.Game.Range(-8, 8) / 2f + .25f, Rng.Game.Range(-4, 8) / 2f + .25f, Rng.Game.Range(0f, 6));
            var goal = new Vector2(Rng.Game.Range(-4f, 4f), -4.75f);
            // Leaves out lands where the start is closed or the way is longer than 100, as these
            // say nothing about the two walkers.
            if (!grid.IsFree(new(x, y)) || grid.Length(new(x, y), goal) > 100) continue;
            var aside = new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * .23f;
            // The two start 0.46 apart on opposite sides of one point, less than their radii of
            // 0.32 together, so they are in each other's way from the beginning.
            PathAgent[] pair = [Walker(x + aside.X, y + aside.Y, goal), Walker(x - aside.X, y - aside.Y, goal)];
            foreach (var one in pair) (one.MaxSpeed, one.radius) = (6.67f, .32f);
            Host.Run(6);
            // Both start above y = -2 and the goal is at -4.75, so a walker still above -3 has not
            // got through.
            if (pair.Any(one => one.Object.Position.Y > -3f)) stuck.Add(seed);
        }
        Assert.Equal([], stuck);
    }

    [Fact]
    public void Who_waits_behind_others_goes_on_when_they_have_left()
    {
        var first = Walker(0, 0, Vector2.Zero);
        var second = Walker(-8, 0, Vector2.Zero);
        Host.Run(4);
        // The first walker occupies the goal, so the second waits beside it. Once the first is
        // destroyed, the second must move up without a new order.
        Assert.InRange(second.Object.Position.Length(), .5f, 1.5f);
        first.Object.Destroy();
        Host.Run(2);
        Assert.InRange(second.Object.Position.Length(), 0, .1f);
    }

    [Fact]
    public void The_same_crowd_walks_the_same_way_twice()
    {
        // Positions are compared exactly, without tolerance. Both marches start from seed 7 and
        // draw their random numbers in the same order, so any difference comes from the walking.
        Assert.Equal(March(), March());

        static List<Vector2> March()
        {
            Host.Start(7);
            PathGrid.Current = new PathGrid(Rect.Between(new Vector2(-15), new Vector2(15)));
            for (var i = 0; i < 10; i++) Build(Rng.Game.Range(-9f, 9f), Rng.Game.Range(-9f, 9f), 2, 3);
            var walkers = Enumerable.Range(0, 60).Select(_ => Walker(Rng.Game.Range(-14f, 14f), 14, new Vector2(0, Rng.Game.Range(-14, -10)))).ToList();
            Host.Run(5);
            return walkers.ConvertAll(w => w.Object.Position);
        }
    }
}
