/*
 * Keeps components switched on and off in step with lists of those that want per-step calls.
 * TurnOn enters a component in the lists its HookSet asks for, and TurnOff takes it out through
 * the slot numbers stored on the component. StartNew, FixedStep, Frame and Late then walk those
 * lists, passing over components that have not started. Late also compacts the three per-step
 * lists, so it must not run while one of them is being walked.
 */
namespace Lanternhold.Engine;

/// <summary>Runs the hooks of components: each in its own guard, so that a failing one is logged and stops no other.</summary>
static class Lifecycle
{
    /// <summary>Components with one kind of per-step hook, in the order in which they became active. Gaps are closed between steps.</summary>
    sealed class HookList
    {
        public readonly List<Component?> Items = [];
        int gaps;

        public int Add(Component component) { Items.Add(component); return Items.Count - 1; }
        public void Remove(ref int slot)
        {
            // A slot of -1 means not listed, as for a component whose class lacks this hook.
            if (slot < 0) return;
            // Leaves a hole instead of shifting the rest, so stored slots and a walk in progress
            // stay valid.
            Items[slot] = null;
            slot = -1;
            gaps++;
        }

        /// <summary>
        /// Moves items down over the holes, keeping their order, and reports new slots. With [A,
        /// null, B, C], A stays at 0, B goes to 1, C to 2, and the last entry is cut off.
        /// </summary>
        public void Close(Action<Component, int> move)
        {
            if (gaps == 0) return;
            var to = 0;
            for (var from = 0; from < Items.Count; from++)
            {
                if (Items[from] is not { } item) continue;
                // those before the first gap, mostly the longest there, are not even looked at
                if (to != from) move(Items[to] = item, to);
                to++;
            }
            Items.RemoveRange(to, Items.Count - to);
            gaps = 0;
        }

        public void Clear() { Items.Clear(); gaps = 0; }
    }

    static readonly HookList frame = new(), late = new(), fixedStep = new();
    static readonly List<Component> starting = [], app = [];

    public static void Activate(Component c) { Create(c); TurnOn(c); }

    public static void Create(Component c)
    {
        if (c.Created) return;
        // Set before the hook runs, so one that leads back here does not run it again, and a
        // failed one is not retried.
        c.Created = true;
        try { c.OnCreate(); } catch (Exception cause) { Failed(c, "created", cause); }
    }

    public static void TurnOn(Component c)
    {
        if (c.On || !c.Enabled || !c.Object.ActiveInHierarchy) return;
        Create(c);
        // its created hook may have switched it off
        if (c.On || !c.Enabled || !c.Object.ActiveInHierarchy) return;
        // Set before OnEnable, so that a hook which switches its own component off gets a full
        // TurnOff.
        c.On = true;
        if (c.Hooks.Frame) c.FrameSlot = frame.Add(c);
        if (c.Hooks.Late) c.LateSlot = late.Add(c);
        if (c.Hooks.Fixed) c.FixedSlot = fixedStep.Add(c);
        if (c.Hooks.App) app.Add(c);
        Listen(c, 1);
        // Without a start hook it counts as started at once; otherwise the per-step hooks wait for
        // StartNew.
        if (!c.Started) { if (c.Hooks.Start) starting.Add(c); else c.Started = true; }
        try { c.OnEnable(); } catch (Exception cause) { Failed(c, "enabled", cause); }
    }

    public static void TurnOff(Component c)
    {
        if (!c.On) return;
        c.On = false;
        frame.Remove(ref c.FrameSlot);
        late.Remove(ref c.LateSlot);
        fixedStep.Remove(ref c.FixedSlot);
        if (c.Hooks.App) app.Remove(c);
        Listen(c, -1);
        c.EndActive();
        try { c.OnDisable(); } catch (Exception cause) { Failed(c, "disabled", cause); }
    }

    static void Listen(Component c, int by)
    {
        // Counts stay balanced because the On checks in TurnOn and TurnOff let each change through
        // once.
        if (c.Hooks.Triggers) c.Object.Spot.ContactListeners += by;
        if (c.Hooks.Stay) c.Object.StayListeners += by;
    }

    public static void Destroy(Component c)
    {
        TurnOff(c);
        c.EndAlive();
        // One that was never created gets no destroyed hook, and clearing the flag keeps a second
        // call from repeating it.
        if (!c.Created) return;
        c.Created = false;
        try { c.OnDestroy(); } catch (Exception cause) { Failed(c, "destroyed", cause); }
    }

    public static void StartNew()
    {
        // The count is read afresh, so components switched on by a start hook are started in this
        // same pass.
        for (var i = 0; i < starting.Count; i++)
        {
            var c = starting[i];
            // One switched off meanwhile is dropped here and listed again by its next TurnOn; off
            // and on again before this pass lists it twice, but starts it once.
            if (!c.On || c.Started) continue;
            c.Started = true;
            try { c.OnStart(); } catch (Exception cause) { Failed(c, "started", cause); }
        }
        starting.Clear();
    }

    public static void Frame()
    {
        var items = frame.Items;
        // The count is fixed first: what a hook adds lands behind it and waits for the next walk.
        for (int i = 0, count = items.Count; i < count; i++)
        {
            Memory.FetchAhead(items, i, 4);
            if (items[i] is { Started: true } c)
                try { c.OnFrame(); } catch (Exception cause) { Failed(c, "frame", cause); }
        }
    }

    public static void FixedStep()
    {
        var items = fixedStep.Items;
        for (int i = 0, count = items.Count; i < count; i++)
        {
            Memory.FetchAhead(items, i, 4);
            if (items[i] is { Started: true } c)
                try { c.OnFixedStep(); } catch (Exception cause) { Failed(c, "fixed step", cause); }
        }
    }

    public static void Late()
    {
        var items = late.Items;
        for (int i = 0, count = items.Count; i < count; i++)
        {
            Memory.FetchAhead(items, i, 4);
            if (items[i] is { Started: true } c)
                try { c.OnLateFrame(); } catch (Exception cause) { Failed(c, "late frame", cause); }
        }
        frame.Close(static (c, slot) => c.FrameSlot = slot);
        late.Close(static (c, slot) => c.LateSlot = slot);
        fixedStep.Close(static (c, slot) => c.FixedSlot = slot);
    }

    public static void App(Action<Component> hook)
    {
        // Walks a copy, since a hook may switch components on or off and so change the list.
        foreach (var c in app.ToArray())
            try { hook(c); } catch (Exception cause) { Failed(c, "application", cause); }
    }

    static void Failed(Component c, string hook, Exception cause) => Log.Error($"The {hook} hook of {c} failed", cause);

    /// <summary>
    /// Runs no hooks and leaves the slots on components untouched, so components should be off by
    /// then.
    /// </summary>
    public static void Reset() { frame.Clear(); late.Clear(); fixedStep.Clear(); starting.Clear(); app.Clear(); }
}
