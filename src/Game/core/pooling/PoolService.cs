namespace Lanternhold;

/// <summary>
/// Lends copies of templates: bullets, effects, numbers, notices. Switching a copy off, by whatever means, gives it back.
/// All pools end with their scene.
/// </summary>
public static class PoolService
{
    static readonly Dictionary<Template, Pool> pools = [];
    static readonly PriorityQueue<(PoolingComponent Item, int Loan, Action? Then), (double, long)>[] due = [new(), new(), new()];
    static long asked;

    /// <summary>The player's setting that keeps templates with a limit to it.</summary>
    public static bool LimitEffects { get; set; } = true;

    static PoolService()
    {
        Host.EachStep(ReturnDue);
        Host.AtEnd(() => { Clear(); LimitEffects = true; });
    }

    /// <summary>Shows a copy of the template at a path; null where there is none.</summary>
    public static SceneObject? Spawn(string path, Vector2 position = default, float rotation = 0, SceneObject? parent = null) =>
        Spawn(Assets.Load<Template>(path), position, rotation, parent);

    public static SceneObject? Spawn(Template? template, Vector2 position = default, float rotation = 0, SceneObject? parent = null)
    {
        if (template == null || Host.IsQuitting) return null;
        if (!pools.TryGetValue(template, out var pool)) pools[template] = pool = new Pool(template);
        return pool.Show(position, rotation, parent);
    }

    /// <summary>The same, of which a component is wanted.</summary>
    public static T? Spawn<T>(string path, Vector2 position = default, float rotation = 0, SceneObject? parent = null) where T : class =>
        Spawn(path, position, rotation, parent)?.GetBelow<T>(inactive: true);

    public static T? Spawn<T>(Template? template, Vector2 position = default, float rotation = 0, SceneObject? parent = null) where T : class =>
        Spawn(template, position, rotation, parent)?.GetBelow<T>(inactive: true);

    /// <summary>An effect on a unit, as large as that unit wants its effects.</summary>
    public static T? SpawnEffect<T>(string path, int unitId, Vector2 position = default, float rotation = 0, SceneObject? parent = null) where T : class
    {
        if (Spawn(path, position, rotation, parent) is not { } effect) return null;
        effect.LocalScale = new Vector2(ScaleVfxCollection.GetScale(unitId));
        return effect.GetBelow<T>(inactive: true);
    }

    public static void Despawn(Component? clone, float delay = 0, Action? then = null, Clock clock = Clock.Scaled) => Despawn(clone?.Object, delay, then, clock);

    /// <summary>Gives a copy back, after some seconds if wanted; then calls the action. Does nothing when it was given back and lent anew meanwhile.</summary>
    public static void Despawn(SceneObject? clone, float delay = 0, Action? then = null, Clock clock = Clock.Scaled)
    {
        if (!clone.Exists()) return;
        if (delay > 0 && clone.Get<PoolingComponent>() is { } item)
        {
            due[(int)clock].Enqueue((item, item.Loan, then), (Time.NowOf(clock) + delay, asked++));
            return;
        }
        clone.SetActive(false);
        then?.Invoke();
    }

    /// <summary>Ends all pools, when a scene is left.</summary>
    public static void Clear()
    {
        foreach (var pool in pools.Values) pool.Close();
        pools.Clear();
        foreach (var queue in due) queue.Clear();
    }

    static void ReturnDue()
    {
        for (var clock = 0; clock < due.Length; clock++)
            while (due[clock].TryPeek(out var next, out var when) && when.Item1 <= Time.NowOf((Clock)clock) + 1e-9)
            {
                due[clock].Dequeue();
                if (!next.Item.Exists() || next.Item.Loan != next.Loan) continue;
                try { Despawn(next.Item.Object, 0, next.Then); }
                catch (Exception cause) { Log.Error($"Giving back {next.Item.Object} failed", cause); }
            }
    }
}
