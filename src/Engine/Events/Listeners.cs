using System.Collections;

namespace Lanternhold.Engine;

/// <summary>
/// What somebody hears of one channel, written down once: begins and ends as a whole, and costs nothing when a pooled object begins anew.
/// <code>heard ??= new Listeners { { UnitEventName.Die, OnDie }, { UnitEventName.Move, OnMove } };</code>
/// </summary>
public sealed class Listeners : IEnumerable
{
    readonly List<(EventId Id, Action Listener)> all = [];
    EventChannel? channel;

    /// <summary>Counts at once when it has begun already.</summary>
    public void Add(EventId id, Action listener)
    {
        all.Add((id, listener));
        channel?.Listen(id, listener);
    }

    /// <summary>Listens to a channel, and no longer to the one before.</summary>
    public void Begin(EventChannel channel)
    {
        End();
        this.channel = channel;
        foreach (var (id, listener) in all) channel.Listen(id, listener);
    }

    public void End()
    {
        if (channel == null) return;
        foreach (var (id, listener) in all) channel.Stop(id, listener);
        channel = null;
    }

    IEnumerator IEnumerable.GetEnumerator() => all.GetEnumerator();
}
