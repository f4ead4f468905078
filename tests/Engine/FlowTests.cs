/*
 * Checks waits and the async flows that are built on them. Nothing moves on by itself: a test asks
 * for a wait, steps the host and looks at what has ended by then. Flows note their progress in
 * seen, so the order of resuming can be compared as a list.
 */
namespace Lanternhold.Tests.Engine;

public class FlowTests
{
    readonly List<string> seen = [];

    /// <summary>
    /// A step is 1/60 second, so half a second takes 30 steps, or 15 at double speed on the scaled
    /// clock. A wait of zero or less still takes one step, on the unscaled clock even at scale 0.
    /// </summary>
    [Theory]
    [InlineData(Clock.Scaled, 1f, 0.5f, 30)]
    [InlineData(Clock.Scaled, 2f, 0.5f, 15)]
    [InlineData(Clock.Unscaled, 2f, 0.5f, 30)]
    [InlineData(Clock.Unscaled, 0f, 0f, 1)]
    [InlineData(Clock.Scaled, 1f, -3f, 1)]
    public void A_delay_ends_at_the_first_step_past_its_time_on_its_own_clock(Clock clock, float scale, float seconds, int steps)
    {
        Host.Start();
        Time.Scale = scale;
        var wait = Wait.Seconds(seconds, clock);
        // Runs one step fewer than expected, so that the wait is seen both just before and just
        // after its end.
        for (var i = 1; i < steps; i++) Host.Step();
        Assert.False(wait.IsCompleted);
        Host.Step();
        Assert.True(wait.IsCompleted);
    }

    [Fact]
    public void Game_time_stands_still_at_scale_0()
    {
        Host.Start();
        Time.Scale = 0;
        var wait = Wait.Seconds(0.1);
        Host.Run(5);
        Assert.False(wait.IsCompleted);
        Time.Scale = 1;
        Host.Run(0.2f);
        Assert.True(wait.IsCompleted);
    }

    [Fact]
    public void A_flow_runs_at_once_to_its_first_wait_and_resumes_in_the_order_of_asking()
    {
        Host.Start();
        async Task Run(string name, int frames)
        {
            seen.Add(name + " begins");
            await Wait.Frames(frames);
            seen.Add(name + " resumes");
            await Wait.Frames();
            seen.Add(name + " ends");
        }
        Run("a", 2).Forget();
        Run("b", 1).Forget();
        Run("c", 2).Forget();
        Assert.Equal(["a begins", "b begins", "c begins"], seen);
        seen.Clear();
        Host.Step();
        Host.Step();
        // In the first step only b resumes and asks for one more frame. In the second a and c are
        // due, and b's new wait as well, which was asked for last and so ends last.
        Assert.Equal(["b resumes", "a resumes", "c resumes", "b ends"], seen);
    }

    sealed class Plain : Component;

    [Fact]
    public void Waits_tied_to_a_component_end_their_flow_with_it_and_run_its_finally()
    {
        Host.Start();
        var component = new SceneObject().Add<Plain>();
        async Task Run(string name, CancellationToken until)
        {
            try { await Wait.Seconds(1, Clock.Unscaled, until); seen.Add(name); }
            finally { seen.Add(name + " cleared"); }
        }
        Run("active", component.WhileActive).Forget();
        Run("alive", component.WhileAlive).Forget();
        component.Object.SetActive(false);
        // Switching the object off ends the wait within that call, so the finally has run before
        // any step. The wait tied to being alive goes on and ends by time.
        Assert.Equal(["active cleared"], seen);
        Host.Run(1.1f);
        Assert.Equal(["active cleared", "alive", "alive cleared"], seen);
    }

    [Fact]
    public void Work_of_another_thread_comes_back_to_the_games_thread_in_a_step()
    {
        Host.Start();
        var home = Environment.CurrentManagedThreadId;
        var thread = 0;
        async Task Run() { await Task.Run(() => Thread.Sleep(5)); thread = Environment.CurrentManagedThreadId; }
        Run().Forget();
        // The flow can only resume within Host.Step, so the loop steps until thread is set. With
        // at least a millisecond a round it gives the other thread some ten seconds.
        for (var i = 0; i < 10000 && thread == 0; i++) { Thread.Sleep(1); Host.Step(); }
        Assert.Equal(home, thread);
    }
}
