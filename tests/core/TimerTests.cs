/*
 * Checks timers, intervals and stopwatches step by step, with a host that moves time only when
 * told to, sixty steps to a second. Most tests let their timers call Count and then compare the
 * field calls, which starts at zero as each test gets its own instance. Others read
 * CooldownCurrent or a list of what was heard. Besides the timing itself they cover what ends a
 * timer: its time, its owner, the scene.
 */
namespace Lanternhold.Tests;

public class TimerTests : IDisposable
{
    int calls;

    public TimerTests() => Host.Start();
    public void Dispose() => Host.End();

    void Count() => calls++;

    /// <summary>
    /// Gives the number of the step in which the first call came, counted from 1, or -1 if none
    /// came within 999 steps. It must begin with calls at zero, or it returns 1 at once.
    /// </summary>
    int StepsUntilCall()
    {
        for (var step = 1; step < 1000; step++)
        {
            Host.Step();
            if (calls > 0) return step;
        }
        return -1;
    }

    // the clock is read one step after it has moved; the first reading is 0
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 61)]
    [InlineData(-1, -1)]
    public void A_timer_completes_once_one_step_after_its_time(float seconds, int steps)
    {
        var timer = ThreadService.TimerInBattle(null, seconds).Subscribe(Count).Start();
        // For a whole second one step more is allowed, as the sum of many small steps may fall
        // just short. Zero and negative times must match exactly.
        Assert.InRange(StepsUntilCall(), steps, steps < 60 ? steps : steps + 1);
        Host.Run(3);
        // Three more seconds show that it does not fire twice.
        Assert.Equal(steps < 0 ? 0 : 1, calls);
        Assert.False(timer.IsRunning && seconds >= 0);
    }

    [Fact]
    public void Clocks_that_are_handed_out_tell_all_that_happens_to_them_and_wait_for_who_looks_away()
    {
        var (spawner, heard) = (new SceneObject("clocks").Add<ThreadSpawner>(), new List<string>());
        var watch = spawner.GetAStopwatch().SetDuration(1).SetInterval(.4f);
        watch.OnInterval += _ => heard.Add("tick");
        watch.OnStop += _ => heard.Add("stop");
        watch.OnComplete += _ => heard.Add("done");
        watch.Start();
        Host.Run(.5f);
        Host.Focus(false);
        Host.Run(5);
        Host.Focus(true);
        Host.Run(1);
        // Two ticks fall in the first half second, the stop comes with the lost focus, and the
        // five seconds away count for nothing. The third tick, due at .8, and the end at 1 follow
        // after the return.
        Assert.Equal("tick tick stop tick done", string.Join(' ', heard));
        // Threads and stopwatches are numbered apart: the first thread is 1, while watch already
        // took 1 among the stopwatches.
        Assert.Equal((1, 2), (spawner.GetAThread().ID, spawner.GetAStopwatch().ID));
    }

    [Fact]
    public void An_interval_begins_anew_with_the_step_of_its_call()
    {
        var timer = ThreadService.Interval(null, .5f).Subscribe(Count).Start();
        StepsUntilCall();
        Host.Step();
        // One step after the call exactly one step is on the clock, so nothing is carried over
        // from the interval before.
        Assert.Equal(Time.Delta, timer.CooldownCurrent);
        Host.Run(5);
        Assert.InRange(calls, 9, 11);
    }

    [Fact]
    public void An_interval_goes_on_after_a_failure()
    {
        ThreadService.IntervalInBattle(null, .5f).Subscribe(() =>
        {
            Count();
            if (calls == 2) throw new InvalidOperationException("nobody to shoot at");
        }).Start();
        Host.Run(5);
        // Five seconds hold about ten calls, so the throw in the second did not end the interval.
        Assert.InRange(calls, 9, 10);
    }

    [Fact]
    public void Only_unscaled_timers_run_in_a_pause()
    {
        Time.Scale = 0;
        var timers = new[]
        {
            ThreadService.Timer(null, 5, type: ThreadType.IgnoreTimeScale), ThreadService.Timer(null, 5), ThreadService.TimerInBattle(null, 5),
        };
        foreach (var timer in timers) timer.Start();
        Host.Run(1);
        // Five seconds are longer than the run, so no timer is done, and the clock alone tells
        // which of them moved.
        Assert.Equal([true, false, false], timers.Select(t => t.CooldownCurrent > .9f));
    }

    [Fact]
    public void The_end_of_a_scene_ends_its_timers_and_leaves_the_others()
    {
        // The battle timer adds 100 and the other 1, so the sum tells which of them ran.
        ThreadService.TimerInBattle(null, .1f).Subscribe(() => calls += 100).Start();
        ThreadService.Timer(null, .1f).Subscribe(Count).Start();
        U.NextSceneClear();
        Host.Run(1);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void A_timer_ends_with_its_owner_and_does_not_start_again()
    {
        var owner = new SceneObject("owner");
        ThreadService.IntervalInBattle(null, .1f).Subscribe(Count).AddTo(owner).Start();
        Host.Run(.15f);
        // Switched off after the first call at .1 and before the second at .2.
        owner.SetActive(false);
        Host.Run(1);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void A_jump_counts_once_at_the_next_step()
    {
        var timer = ThreadService.TimerInBattle(null, 60).Start();
        Host.Run(2);
        timer.SetDirtyChangeCooldown(5);
        Host.Run(1);
        // Two seconds, the jump of five and one more second.
        Assert.Equal(8, timer.CooldownCurrent, .05f);
    }

    [Fact]
    public void What_joins_or_leaves_during_a_step_counts_from_the_next_and_a_failure_stops_nobody()
    {
        var heard = new List<string>();
        void Second() => heard.Add("second");
        void Late() => heard.Add("late");
        void First()
        {
            heard.Add("first");
            U.GameplayLifeCycleUpdate.Remove(First);
            U.GameplayLifeCycleUpdate.Remove(Second);
            U.GameplayLifeCycleUpdate.Add(Late);
            throw new InvalidOperationException("a forgotten handler");
        }
        U.GameplayLifeCycleUpdate.Add(First);
        U.GameplayLifeCycleUpdate.Add(Second);
        // In the first step Second still runs, though First has removed it and then thrown, and
        // Late has to wait. In the next step only Late is left.
        Host.Step();
        Host.Step();
        Assert.Equal(["first", "second", "late"], heard);
    }
}
