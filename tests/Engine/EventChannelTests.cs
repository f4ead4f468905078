/*
 * Checks who hears an event when listeners come, go or fail. Each test puts listeners on its own
 * channel, either directly with Listen or as a Listeners group that begins and ends as a whole,
 * emits and compares the notes in seen.
 */
namespace Lanternhold.Tests.Engine;

public class EventChannelTests
{
    static readonly Event rung = new("rung");
    static readonly Event<int> hit = new("hit");

    readonly EventChannel bus = new("test");
    readonly List<string> seen = [];

    [Fact]
    public void Changes_made_while_an_event_runs_count_from_its_next_emission()
    {
        var (late, second) = (new Listeners { { rung, () => seen.Add("late") } }, new Listeners { { rung, () => seen.Add("second") } });
        // This one is first in line. It ends "second" during the first emission, which still
        // reaches it, and begins "late", which hears only the next.
        bus.Listen(rung, () => { second.End(); late.Begin(bus); });
        second.Begin(bus);
        bus.Emit(rung);
        Assert.Equal(["second"], seen);
        bus.Emit(rung);
        Assert.Equal(["second", "late"], seen);
    }

    [Fact]
    public void Who_begins_again_hears_once_and_who_ends_takes_nobody_along()
    {
        void Hear() => seen.Add("heard");
        var (one, other) = (new Listeners { { rung, Hear } }, new Listeners { { rung, Hear } });
        one.Begin(bus);
        one.Begin(bus);
        other.Begin(bus);
        bus.Emit(rung);
        // Beginning twice counts once, so one and other give two notes. Both groups hold the same
        // method, and still ending one leaves the other's in place, which makes three.
        Assert.Equal(2, seen.Count);
        one.End();
        one.End();
        bus.Emit(rung);
        Assert.Equal(3, seen.Count);
        Assert.Equal(1, bus.ListenerCount);
    }

    [Fact]
    public void A_failing_listener_does_not_stop_the_others()
    {
        // The exception reaches neither the next listener nor the caller of Emit.
        bus.Listen(rung, () => throw new InvalidOperationException());
        bus.Listen(rung, () => seen.Add("heard"));
        bus.Emit(rung);
        Assert.Single(seen);
    }

    [Fact]
    public void Listeners_get_what_an_event_carries_and_are_spared_what_only_has_its_name()
    {
        bus.Listen(hit, damage =>
        {
            // what happens meanwhile does not change what the others get
            if (damage == 3) bus.Emit(hit, 1);
            seen.Add($"hurt by {damage}");
        });
        bus.Listen(hit, () => seen.Add("hit"));
        bus.Emit(hit, 3);
        // The inner emission of 1 runs to its end before 3 is noted, so both notes of 1 come
        // first.
        Assert.Equal(["hurt by 1", "hit", "hurt by 3", "hit"], seen);
        // An event of the same name without a number reaches only the listener that takes none.
        bus.Emit(new Event("hit"));
        Assert.Equal(["hurt by 1", "hit", "hurt by 3", "hit", "hit"], seen);
    }
}
