namespace Lanternhold;

/// <summary>
/// Something on its way. It ends once: it arrives, fails, or is dropped. Its record is used again, so a shot costs no memory.
/// </summary>
abstract class Flight
{
    /// <summary>Counts its uses, for those who want to stop one.</summary>
    internal int Number;
    internal bool IsOver = true;

    protected Use projectile;
    Action? success, fail;

    protected SceneObject Thing => projectile.Thing!;

    protected void Begin(SceneObject thing, Action? success, Action? fail)
    {
        (projectile, this.success, this.fail, IsOver) = (new(thing), success, fail, false);
        Flights.Add(this);
    }

    /// <summary>One step of it.</summary>
    internal void Step()
    {
        if (projectile.Lasts) Move();
        // whoever has it now must not see it taken away
        else if (projectile.IsLentAnew) Drop();
        else Fail();
    }

    protected abstract void Move();

    protected void Arrive() => End(success);
    protected void Fail() => End(fail);
    internal void Drop() => End(null);

    void End(Action? told)
    {
        if (IsOver) return;
        IsOver = true;
        Number++;
        (success, fail) = (null, null);
        told?.Invoke();
    }

    /// <summary>Forgets what it held and waits for its next use.</summary>
    internal abstract void Return();
}

/// <summary>Stops a flight, if it is still the one that was meant.</summary>
readonly record struct FlightHandle(Flight? Flight, int Number)
{
    public FlightHandle(Flight flight) : this(flight, flight.Number) { }
    public void Stop() { if (Flight?.Number == Number) Flight.Drop(); }
}

/// <summary>Moves everything that flies, one step after the other, in the order in which it was sent.</summary>
sealed class Flights : Stepped
{
    static readonly Flights instance = new();
    readonly List<Flight> flying = [];
    bool runs;

    internal static int Count => instance.flying.Count;

    internal static void Add(Flight flight)
    {
        instance.flying.Add(flight);
        if (instance.runs) return;
        instance.runs = true;
        U.GameplayLifeCycleUpdate.Add(instance);
    }

    protected internal override void Step()
    {
        // what is sent meanwhile begins with the next step
        for (int i = 0, count = flying.Count; i < Math.Min(count, flying.Count); i++)
        {
            var flight = flying[i];
            if (flight.IsOver) continue;
            try { flight.Step(); }
            catch (Exception cause)
            {
                Log.Error("A projectile failed on its way", cause);
                flight.Drop();
            }
        }
        var kept = 0;
        for (var i = 0; i < flying.Count; i++)
            if (flying[i].IsOver) flying[i].Return(); else flying[kept++] = flying[i];
        flying.RemoveRange(kept, flying.Count - kept);
    }

    protected internal override void Dropped()
    {
        runs = false;
        foreach (var flight in flying) { flight.Drop(); flight.Return(); }
        flying.Clear();
    }

    public override string ToString() => "What flies";
}
