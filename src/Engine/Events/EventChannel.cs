namespace Lanternhold.Engine;

/// <summary>
/// The global bus, the battle bus and each unit's channel are one of these.
/// Listeners run at once, in the order added; one that fails is logged and does not stop the others.
/// Adding and removing while an event runs counts from its next emission.
/// </summary>
public class EventChannel(string name = "events")
{
    readonly struct Nothing;

    /// <summary>The listeners to one event of a channel. Who emits it in each step keeps it, and saves looking it up.</summary>
    public sealed class Topic(EventId id)
    {
        public readonly EventId Id = id;
        internal Delegate[] Listeners = [];
        internal int Count, Running;

        /// <summary>Has fetched what its emission will touch, in two steps: the second needs what the first has brought. See <see cref="Memory"/>.</summary>
        public void Fetch(int step)
        {
            if (step == 0) Memory.Fetch(Listeners);
            else for (var i = 0; i < Count; i++) Memory.Fetch(Listeners[i]);
        }
    }

    // Each at the place of its number or soon after. Names that belong together have numbers in a row, so few meet; half of the places stay free.
    (int Id, Topic? Topic)[] topics = new (int, Topic?)[8];
    int count;

    /// <summary>An event of this channel, to be kept.</summary>
    public Topic this[EventId id] => Find(id);

    /// <summary>Listens for as long as there is something to hear: the whole run, the battle, the life of the unit's body. <see cref="Listeners"/> can end before that.</summary>
    public void Listen(EventId id, Action listener) => Add(id, listener);

    /// <summary>The same for who wants to know what the event carries.</summary>
    public void Listen<T>(Event<T> id, Action<T> listener) => Add(id, listener);

    internal void Add(EventId id, Delegate listener)
    {
        var topic = Find(id);
        // an array that an emission walks over is never changed
        if (topic.Running > 0 || topic.Count == topic.Listeners.Length)
            Array.Resize(ref topic.Listeners, topic.Running > 0 ? topic.Count + 1 : Math.Max(2, topic.Count * 2));
        topic.Listeners[topic.Count++] = listener;
    }

    internal void Remove(EventId id, Delegate listener)
    {
        if (Known(id) is not { } topic) return;
        var found = Array.IndexOf(topic.Listeners, listener, 0, topic.Count);
        if (found < 0) return;
        if (topic.Running > 0) topic.Listeners = (Delegate[])topic.Listeners.Clone();
        Array.Copy(topic.Listeners, found + 1, topic.Listeners, found, --topic.Count - found);
        topic.Listeners[topic.Count] = null!;
    }

    /// <summary>Tells the listeners of an event that carries nothing.</summary>
    public void Emit(Event id) { if (Known(id) is { } topic) Emit(topic); }

    /// <summary>Hands the listeners what the event carries.</summary>
    public void Emit<T>(Event<T> id, T data) { if (Known(id) is { } topic) Emit(topic, data); }

    /// <inheritdoc cref="Emit(Event)"/>
    public void Emit(Topic topic) => Emit(topic, default(Nothing));

    /// <inheritdoc cref="Emit{T}(Event{T}, T)"/>
    public void Emit<T>(Topic topic, T data)
    {
        var (listeners, count) = (topic.Listeners, topic.Count);
        topic.Running++;
        for (var i = 0; i < count; i++)
        {
            try
            {
                if (listeners[i] is Action plain) plain();
                else ((Action<T>)listeners[i])(data);
            }
            catch (Exception cause) { Log.Error($"A listener of {name} event \"{topic.Id}\" failed", cause); }
        }
        topic.Running--;
    }

    /// <summary>Forgets all listeners.</summary>
    public void Clear() { foreach (var (_, topic) in topics) if (topic != null) (topic.Listeners, topic.Count) = ([], 0); }

    /// <summary>How many listeners there are, to find those that somebody forgot to remove.</summary>
    public int ListenerCount => topics.Sum(t => t.Topic?.Count ?? 0);

    Topic? Known(EventId id) => topics[PlaceOf(id.Number)].Topic;

    Topic Find(EventId id)
    {
        if (Known(id) is { } known) return known;
        if (++count * 2 > topics.Length)
        {
            var all = topics;
            topics = new (int, Topic?)[all.Length * 2];
            foreach (var one in all) if (one.Topic != null) topics[PlaceOf(one.Id)] = one;
        }
        var made = new Topic(id);
        topics[PlaceOf(id.Number)] = (id.Number, made);
        return made;
    }

    int PlaceOf(int number)
    {
        var last = topics.Length - 1;
        var place = number & last;
        while (topics[place].Topic != null && topics[place].Id != number) place = place + 1 & last;
        return place;
    }
}
