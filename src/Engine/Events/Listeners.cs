using System.Collections;

namespace Lanternhold.Engine;

/// <summary>
/// What somebody hears of one channel, written down once: begins and ends as a whole, and costs nothing when a pooled object begins anew.
/// <code>heard ??= new Listeners { { UnitEventName.Die, OnDie }, { UnitEventName.Move, OnMove } };</code>
/// </summary>
public sealed class Listeners : IEnumerable
{
    readonly List<(EventId Id, Delegate Listener)> all = [];
    EventChannel? channel;

    /// <summary>Counts at once when it has begun already.</summary>
    public void Add(EventId id, Action listener) => Remember(id, listener);

    /// <inheritdoc cref="Add(EventId, Action)"/>
    public void Add<T>(Event<T> id, Action<T> listener) => Remember(id, listener);

    void Remember(EventId id, Delegate listener)
    {
        all.Add((id, listener));
        channel?.Add(id, listener);
    }

    /// <summary>Listens to a channel, and no longer to the one before. Beginning again on the same one is harmless.</summary>
    public void Begin(EventChannel channel)
    {
        End();
        this.channel = channel;
        foreach (var (id, listener) in all) channel.Add(id, listener);
    }

    /// <summary>The same until its owner ends, or is switched off: <c>new Listeners { { Event, Act } }.Begin(EventManager, WhileAlive)</c>.</summary>
    public void Begin(EventChannel channel, CancellationToken end)
    {
        Begin(channel);
        end.Register(End);
    }

    public void End()
    {
        if (channel == null) return;
        foreach (var (id, listener) in all) channel.Remove(id, listener);
        channel = null;
    }

    IEnumerator IEnumerable.GetEnumerator() => all.GetEnumerator();
}
