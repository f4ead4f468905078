namespace Lanternhold;

/// <summary>Something that is called once a step, from a <see cref="StepList"/>.</summary>
public abstract class Stepped
{
    internal long From, Until = long.MaxValue;
    internal bool Failed;

    protected internal abstract void Step();

    /// <summary>Its list was emptied at the end of a scene.</summary>
    protected internal virtual void Dropped() { }
}

/// <summary>
/// What runs each step, in the order added. Adding and removing while the list runs counts from its next run, so nobody misses or doubles a step.
/// Removing leaves a gap that is closed after the run: thousands may come and go in one step.
/// </summary>
/// <param name="name">For the log.</param>
/// <param name="delay">How many runs pass before what is added outside of a run takes part: 1 for the next run, 2 for the one after.</param>
public sealed class StepList(string name, int delay)
{
    sealed class Handler(Action action) : Stepped
    {
        public Handler? Older;
        public override string ToString() => $"{action.Target?.GetType().Name ?? action.Method.DeclaringType?.Name}.{action.Method.Name}";
        protected internal override void Step() => action();
    }

    readonly List<Stepped> items = [];
    readonly Dictionary<Action, Handler> handlers = [];
    bool running, gaps;

    /// <summary>Number of the current run, or of the last one.</summary>
    internal long Run { get; private set; }

    /// <summary>The first run in which something added now takes part, and the last one of something removed now.</summary>
    internal long NextFrom => Run + (running ? 1 : delay);
    internal long LastUntil => running ? Run : Run + delay - 1;

    public int Count => items.Count;

    /// <summary>An action added twice runs twice.</summary>
    public void Add(Action action)
    {
        var handler = new Handler(action) { Older = handlers.GetValueOrDefault(action) };
        handlers[action] = handler;
        Add(handler);
    }

    /// <summary>Removes an equal action (same object, same method); harmless when there is none.</summary>
    public void Remove(Action action)
    {
        if (!handlers.Remove(action, out var handler)) return;
        if (handler.Older != null) handlers[action] = handler.Older;
        Remove(handler);
    }

    internal void Add(Stepped item)
    {
        (item.From, item.Until) = (NextFrom, long.MaxValue);
        items.Add(item);
    }

    internal void Remove(Stepped item)
    {
        item.Until = LastUntil;
        gaps = true;
    }

    public void RunAll()
    {
        Run++;
        running = true;
        for (int i = 0, count = items.Count; i < count; i++)
        {
            var item = items[i];
            if (item.From > Run || item.Until < Run) continue;
            try { item.Step(); }
            catch (Exception cause)
            {
                if (!item.Failed) Log.Error($"{item} fails in {name}; this is said once", cause);
                item.Failed = true;
            }
        }
        running = false;
        if (!gaps) return;
        gaps = false;
        items.RemoveAll(item => item.Until <= Run);
    }

    public void Clear()
    {
        foreach (var item in items)
        {
            item.Until = Run;
            item.Dropped();
        }
        handlers.Clear();
        if (running) gaps = true; else items.Clear();
    }
}
