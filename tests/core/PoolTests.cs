/*
 * Checks how the pool lends, takes back and forgets copies of templates, with two small templates
 * in a folder of its own. In these tests a copy goes back when it, or the parent it hangs on, is
 * switched off, and the next Spawn of the same path may return that very object. So the tests
 * compare identity, and look at what old timers, parents and scenes could still do to a copy that
 * has a new borrower.
 */
namespace Lanternhold.Tests;

public sealed class PoolTests : IDisposable
{
    readonly AssetsFolder assets = new(
        ("GamePlay/spark.xml", "<Object />"),
        ("GamePlay/cloud.xml", """<PoolingComponent limit="3" />"""));

    static PoolTests() => Template.Register(typeof(PoolingComponent).Assembly);

    public void Dispose() => assets.Dispose();

    static SceneObject Spark(SceneObject? parent = null) => PoolService.Spawn("GamePlay/spark", parent: parent)!;

    [Fact]
    public void A_limited_template_shows_two_more_than_its_limit_then_takes_the_oldest()
    {
        // The limit is 3, so five copies exist at once. The sixth and seventh calls get the first
        // and second again, moved to their new places: the first now stands at 5.
        var shown = Enumerable.Range(0, 7).Select(i => PoolService.Spawn("GamePlay/cloud", new Vector2(i, 0))!).ToList();
        Assert.Equal(5, shown.Distinct().Count());
        Assert.Equal([shown[0], shown[1]], shown[5..]);
        Assert.Equal(new Vector2(5, 0), shown[0].Position);

        // Without the limit a new copy is made instead of taking one that is shown.
        PoolService.LimitEffects = false;
        Assert.DoesNotContain(PoolService.Spawn("GamePlay/cloud"), shown);
    }

    [Fact]
    public void A_late_return_does_not_take_the_copy_from_its_next_borrower()
    {
        var called = false;
        var first = Spark();
        PoolService.Despawn(first, 1, () => called = true);
        Host.Run(.5f);
        // Switched off halfway, the copy is back before its timed return. That return, due at one
        // second, must then neither hide it from its second borrower nor call back.
        first.SetActive(false);
        var second = Spark();
        Host.Run(1);
        Assert.Same(first, second);
        Assert.True(second.ActiveInHierarchy);
        Assert.False(called);
    }

    [Fact]
    public void A_copy_that_went_with_its_parent_is_lent_again_and_stays_away_when_the_parent_returns()
    {
        var parent = new SceneObject("unit");
        var spark = Spark(parent);
        parent.SetActive(false);
        parent.SetActive(true);
        // The parent is visible again, but the copy went back to the pool when it was hidden and
        // must not return with it.
        Assert.False(spark.ActiveInHierarchy);
        Assert.Same(spark, Spark());
        Assert.Null(spark.Parent);
    }

    [Fact]
    public void A_destroyed_copy_is_not_lent_again()
    {
        var spark = Spark();
        spark.SetActive(false);
        // It is destroyed while it lies idle in the pool, so Spawn has to pass over it.
        spark.Destroy();
        Assert.True(Spark().IsAlive);
    }

    [Fact]
    public void Nothing_of_a_scene_outlives_it_in_the_pools()
    {
        var lasting = new SceneObject("notices");
        Scenes.Keep(lasting);
        SceneObject idle = Spark(lasting), shown = Spark(lasting);
        idle.SetActive(false);
        // Clear destroys the idle copy but leaves the one in use, which hangs on an object kept
        // beyond the scene. Once switched off, that one is dropped too and not lent again.
        PoolService.Clear();
        Assert.False(idle.IsAlive);
        Assert.True(shown.ActiveInHierarchy);
        shown.SetActive(false);
        Assert.Empty(lasting.Children);
        Assert.NotSame(shown, Spark());
    }

    [Fact]
    public void A_missing_template_gives_nothing()
    {
        Assert.Null(PoolService.Spawn("GamePlay/nothing"));
        Assert.Single(assets.Errors);
    }
}
