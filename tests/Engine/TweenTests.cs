/*
 * Checks tweens, which change an object's position, rotation or scale over time. The constructor
 * starts the host and makes the object that most tests move; a call such as MoveTo starts a tween
 * and returns a handle for setting its ease, clock, repeats and callbacks. Host.Run then lets time
 * pass, and the tests read the object's values and the callbacks' counters.
 */
namespace Lanternhold.Tests;

public class TweenTests : IDisposable
{
    readonly SceneObject thing;

    public TweenTests()
    {
        Host.Start();
        thing = new SceneObject("thing");
    }

    public void Dispose() => Host.End();

    [Theory]
    [InlineData(Clock.Scaled, 0f, 0f)]
    [InlineData(Clock.Scaled, 0.5f, 0.5f)]
    [InlineData(Clock.Scaled, 2f, 1f)]
    [InlineData(Clock.Unscaled, 0f, 1f)]
    public void A_tween_follows_its_clock(Clock clock, float gameSpeed, float way)
    {
        // At speed 0.5 one second brings the scaled tween halfway. At speed 2 it is over after
        // half a second and stays at 1. The unscaled clock ignores the speed, even 0.
        Time.Scale = gameSpeed;
        thing.MoveTo(Vector2.UnitX, 1).With(Ease.Linear).On(clock);
        Host.Run(1);
        Assert.Equal(way, thing.Position.X, 3);
    }

    [Theory]
    [InlineData(Loop.Restart, 2, 0.75f, 0.5f, 1f)]
    [InlineData(Loop.Yoyo, 2, 0.75f, 0.5f, 0f)]
    [InlineData(Loop.Yoyo, 3, 0.6f, 0.8f, 1f)]
    [InlineData(Loop.Incremental, 3, 0.75f, 1.5f, 3f)]
    public void A_tween_repeats(Loop loop, int times, float seconds, float then, float atEnd)
    {
        var (loops, done) = (0, 0);
        // One pass lasts 0.5 s. With three Yoyo passes, 0.6 s is 0.1 s into the way back, which
        // gives 0.8. Incremental adds each pass to the last: 1.5 after 0.75 s, 3 at the end.
        // EachLoop also counts the final pass, while Then runs once.
        thing.RotateTo(1, 0.5f).With(Ease.Linear).Repeat(times, loop).EachLoop(() => loops++).Then(() => done++);
        Host.Run(seconds);
        Assert.Equal(then, thing.LocalRotation, 3);
        Host.Run(2);
        Assert.Equal((atEnd, times, 1), (thing.LocalRotation, loops, done));
    }

    [Fact]
    public void One_without_length_applies_at_once_and_calls_back_while_the_game_is_paused()
    {
        var done = false;
        Time.Scale = 0;
        thing.ScaleTo(3, 0).Then(() => done = true);
        // The value is there before any step; the callback is asked for only after one, as it is
        // attached when ScaleTo has already returned.
        Assert.Equal(new Vector2(3), thing.LocalScale);
        Host.Step();
        Assert.True(done);
    }

    [Fact]
    public void A_killed_tween_stops_in_place_and_a_completed_one_jumps_to_its_end()
    {
        var done = 0;
        var move = thing.MoveTo(Vector2.UnitX, 1).With(Ease.Linear).Then(() => done++);
        Host.Run(0.5f);
        move.Kill();
        Host.Run(1);
        Assert.Equal((0.5f, 0), (MathF.Round(thing.Position.X, 3), done));

        thing.MoveTo(new Vector2(4, 0), 1).Then(() => done++);
        thing.ScaleTo(2, 1).Then(() => done++);
        // Completing puts both values at their end and runs both callbacks at once, without a
        // step. The killed move added nothing, hence a count of 2.
        Tween.KillAll(thing, complete: true);
        Assert.Equal((new Vector2(4, 0), new Vector2(2), 2), (thing.Position, thing.LocalScale, done));
    }

    [Fact]
    public void An_old_handle_does_nothing_to_the_next_tween()
    {
        var old = thing.MoveTo(Vector2.UnitX, 0.1f);
        Host.Run(0.5f);
        thing.MoveTo(Vector2.Zero, 0.1f);
        // The old tween has ended, so its handle must not reach the new one, or the object would
        // stay at x = 1.
        old.Kill();
        Host.Run(0.5f);
        Assert.Equal(Vector2.Zero, thing.Position);
        Assert.False(old.IsRunning);
    }

    [Fact]
    public void The_tween_of_a_destroyed_object_ends_silently()
    {
        var done = false;
        var move = thing.MoveTo(Vector2.UnitX, 0.1f).Then(() => done = true);
        thing.Destroy();
        Host.Run(0.5f);
        Assert.False(done || move.IsRunning);
    }

    [Fact]
    public void A_jump_lands_on_its_place_and_a_shake_ends_where_it_began()
    {
        // Each hop takes 0.25 s, so the checks at 0.125 s and 0.375 s meet the tops. The second
        // hop is 0.6 times as high as the first.
        thing.JumpTo(new Vector2(4, 0), 1, 0.5f, hops: 2, fade: 0.6f);
        Host.Run(0.125f);
        Assert.InRange(thing.Position.Y, 0.9f, 1);
        Host.Run(0.25f);
        Assert.InRange(thing.Position.Y, 0.5f, 0.6f);
        Host.Run(0.2f);
        Assert.Equal(new Vector2(4, 0), thing.Position);

        thing.Shake(0.5f, new Shaking(0.2f, 15, 50));
        Host.Run(0.1f);
        Assert.NotEqual(new Vector2(4, 0), thing.Position);
        Host.Run(0.5f);
        Assert.True(Vector2.Distance(new Vector2(4, 0), thing.Position) < 1e-4f);
    }

    [Fact]
    public void A_step_of_many_tweens_allocates_nothing()
    {
        for (var i = 0; i < 1000; i++) new SceneObject().MoveTo(Vector2.One, 1).Repeat(-1, Loop.Yoyo);
        // Running first lets one-time allocations happen before the measuring. The limit equals
        // the number of tweens, so even a small allocation by each in every step would exceed it.
        Host.Run(3);
        Assert.InRange(Allocation.Of(() => Host.Run(1), 1000), 0, 1000);
    }
}
