namespace Lanternhold.Tests.Engine;

public class EventChannelTests
{
    readonly EventChannel bus = new("test");
    readonly List<string> seen = [];

    [Fact]
    public void Changes_made_while_an_event_runs_count_from_its_next_emission()
    {
        void Late() => seen.Add("late");
        void Second() => seen.Add("second");
        bus.Listen("e", () => { bus.Stop("e", Second); bus.Listen("e", Late, replace: true); });
        bus.Listen("e", Second);
        bus.Emit("e");
        Assert.Equal(["second"], seen);
        bus.Emit("e");
        Assert.Equal(["second", "late"], seen);
    }

    [Fact]
    public void Equal_listeners_run_each_and_go_together_unless_they_replace_each_other()
    {
        void Hear() => seen.Add("heard");
        bus.Listen("e", Hear);
        bus.Listen("e", Hear);
        bus.Emit("e");
        Assert.Equal(2, seen.Count);
        bus.Listen("e", Hear, replace: true);
        bus.Emit("e");
        Assert.Equal(3, seen.Count);
        bus.Stop("e", Hear);
        bus.Stop("e", Hear);
        bus.Emit("e");
        Assert.Equal(3, seen.Count);
    }

    [Fact]
    public void A_nested_emission_gives_the_outer_one_its_data_back()
    {
        bus.Listen("hit", () =>
        {
            if (bus.Read<float>("hit") == 10) { bus.Emit("hit", 3f); bus.Emit("hit"); }
        });
        bus.Listen("hit", () => seen.Add($"{bus.Read("hit", -1f)}"));
        bus.Emit("hit", 10f);
        Assert.Equal(["3", "-1", "10"], seen);
        Assert.Equal(10, bus.Read<float>("hit"));
    }

    [Fact]
    public void Data_stays_readable_until_an_emission_without_data_and_only_as_what_it_is()
    {
        bus.Emit("picked", "tower");
        Assert.Equal("tower", bus.Read<string>("picked"));
        Assert.Null(bus.Read<List<int>>("picked"));
        Assert.Equal(7, bus.Read("picked", 7));
        bus.Emit("picked");
        Assert.Null(bus.Read<string>("picked"));
        bus.Store("picked", 4);
        Assert.Equal(4, bus.Read<int>("picked"));
        bus.Clear();
        Assert.Equal(0, bus.Read<int>("picked"));
    }

    [Fact]
    public void A_failing_listener_does_not_stop_the_others()
    {
        bus.Listen("e", () => throw new InvalidOperationException());
        bus.Listen("e", () => seen.Add("heard"));
        bus.Emit("e");
        Assert.Single(seen);
    }
}
