namespace Lanternhold.Engine;

/// <summary>
/// Events by name: the global bus, the battle bus and each unit's channel are one of these.
/// Listeners run at once, in the order added; one that fails is logged and does not stop the others.
/// Adding and removing while an event runs counts from its next emission.
/// The data of an emission can be read until the next one of that event; a nested emission gives the outer one its data back.
/// </summary>
public class EventChannel(string name = "events")
{
    internal abstract class Data { public Data? Next; public bool Given; }
    sealed class Data<T> : Data { public T Value = default!; }

    /// <summary>One event of a channel: its listeners and its latest data. Who emits it in each step keeps it, and saves looking it up.</summary>
    public sealed class Topic(EventId id)
    {
        public readonly EventId Id = id;
        internal Action[] Listeners = [];
        internal int Count, Running;
        internal object? Reference;
        internal Data? Values;

        /// <summary>Has fetched what its emission will touch, in two steps: the second needs what the first has brought. See <see cref="Memory"/>.</summary>
        public void Fetch(int step)
        {
            if (step == 0) { Memory.Fetch(Values); Memory.Fetch(Listeners); }
            else for (var i = 0; i < Count; i++) Memory.Fetch(Listeners[i]);
        }
    }

    // Each at the place of its number or soon after. Names that belong together have numbers in a row, so few meet; half of the places stay free.
    (int Id, Topic? Topic)[] topics = new (int, Topic?)[8];
    int count;

    /// <summary>The one that runs, or ran last: its listeners read its data.</summary>
    Topic? latest;

    /// <summary>An event of this channel, to be kept.</summary>
    public Topic this[EventId id] => Find(id);

    /// <summary>Adds a listener. With <paramref name="replace"/> an equal one (same object, same method) is removed first, so it runs once.</summary>
    public void Listen(EventId id, Action listener, bool replace = false)
    {
        if (replace) Stop(id, listener);
        var topic = Find(id);
        // an array that an emission walks over is never changed
        if (topic.Running > 0 || topic.Count == topic.Listeners.Length)
            Array.Resize(ref topic.Listeners, topic.Running > 0 ? topic.Count + 1 : Math.Max(2, topic.Count * 2));
        topic.Listeners[topic.Count++] = listener;
    }

    /// <summary>Removes all equal listeners; harmless when there is none.</summary>
    public void Stop(EventId id, Action listener)
    {
        if (Known(id) is not { } topic) return;
        var found = Array.IndexOf(topic.Listeners, listener, 0, topic.Count);
        if (found < 0) return;
        if (topic.Running > 0) topic.Listeners = (Action[])topic.Listeners.Clone();
        var kept = found;
        for (var i = found; i < topic.Count; i++)
            if (!listener.Equals(topic.Listeners[i])) topic.Listeners[kept++] = topic.Listeners[i];
        Array.Clear(topic.Listeners, kept, topic.Count - kept);
        topic.Count = kept;
    }

    /// <summary>Calls the listeners and leaves the event's data as it is.</summary>
    public void Raise(EventId id)
    {
        if (Known(id) is { } topic) Run(topic);
    }

    /// <inheritdoc cref="Raise(EventId)"/>
    public void Raise(Topic topic) => Run(topic);

    /// <summary>Emits without data: listeners that read some get none, whatever an earlier emission carried.</summary>
    public void Emit(EventId id)
    {
        if (Known(id) is not { } topic) return;
        var outer = topic.Reference;
        topic.Reference = null;
        // values of an outer emission are hidden while this one runs
        var values = topic.Values;
        topic.Values = null;
        Run(topic);
        if (topic.Running > 0) (topic.Reference, topic.Values) = (outer, values);
        else if (topic.Values == null && values != null)
        {
            for (var value = values; value != null; value = value.Next) value.Given = false;
            topic.Values = values;
        }
    }

    /// <summary>Stores the data, then calls the listeners, who read it with <see cref="Read{T}"/>.</summary>
    public void Emit<T>(EventId id, T data) => Emit(Find(id), data);

    /// <inheritdoc cref="Emit{T}(EventId, T)"/>
    public void Emit<T>(Topic topic, T data)
    {
        if (typeof(T).IsValueType)
        {
            var slot = Slot<T>(topic);
            var (outer, given) = (slot.Value, slot.Given);
            (slot.Value, slot.Given) = (data, true);
            Run(topic);
            if (topic.Running > 0) (slot.Value, slot.Given) = (outer, given);
        }
        else
        {
            var outer = topic.Reference;
            topic.Reference = data;
            Run(topic);
            if (topic.Running > 0) topic.Reference = outer;
        }
    }

    /// <summary>Stores data for later readers without calling anybody.</summary>
    public void Store<T>(EventId id, T data)
    {
        var topic = Find(id);
        if (!typeof(T).IsValueType) { topic.Reference = data; return; }
        var slot = Slot<T>(topic);
        (slot.Value, slot.Given) = (data, true);
    }

    /// <summary>The last data of that kind which the event carried, or the fallback when there is none or it is of another kind.</summary>
    public T? Read<T>(EventId id, T? fallback = default)
    {
        if (Known(id) is not { } topic) return fallback;
        if (!typeof(T).IsValueType) return topic.Reference is T found ? found : fallback;
        for (var value = topic.Values; value != null; value = value.Next)
            if (value is Data<T> { Given: true } data) return data.Value;
        return fallback;
    }

    /// <summary>Whether the event's last data included a value of that type.</summary>
    public bool Has<T>(EventId id) where T : struct
    {
        if (Known(id) is { } topic)
            for (var value = topic.Values; value != null; value = value.Next)
                if (value is Data<T> { Given: true }) return true;
        return false;
    }

    /// <summary>Forgets the data of one event.</summary>
    public void Forget(EventId id)
    {
        if (Known(id) is not { } topic) return;
        topic.Reference = null;
        for (var value = topic.Values; value != null; value = value.Next) value.Given = false;
    }

    /// <summary>Forgets all listeners and all data.</summary>
    public void Clear()
    {
        foreach (var (_, topic) in topics)
        {
            if (topic == null) continue;
            topic.Listeners = [];
            topic.Count = 0;
            topic.Reference = null;
            topic.Values = null;
        }
    }

    /// <summary>How many listeners there are, to find those that somebody forgot to remove.</summary>
    public int ListenerCount => topics.Sum(t => t.Topic?.Count ?? 0);

    Topic? Known(EventId id) => latest is { } last && last.Id == id ? last : topics[PlaceOf(id.Number)].Topic;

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

    static Data<T> Slot<T>(Topic topic)
    {
        for (var value = topic.Values; value != null; value = value.Next)
            if (value is Data<T> found) return found;
        var made = new Data<T> { Next = topic.Values };
        topic.Values = made;
        return made;
    }

    void Run(Topic topic)
    {
        var (listeners, count) = (topic.Listeners, topic.Count);
        topic.Running++;
        latest = topic;
        for (var i = 0; i < count; i++)
        {
            try { listeners[i](); }
            catch (Exception cause) { Log.Error($"A listener of {name} event \"{topic.Id}\" failed", cause); }
        }
        topic.Running--;
    }
}
