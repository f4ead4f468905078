namespace Lanternhold;

/// <summary>The copies of one template: those that wait to be shown again, and, where their number is limited, those on show.</summary>
sealed class Pool(Template template)
{
    readonly Queue<PoolingComponent> idle = [];
    readonly List<PoolingComponent> shown = [];
    int limit;
    bool closed;

    public SceneObject Show(Vector2 position, float rotation, SceneObject? parent)
    {
        var item = Next();
        var clone = item.Object;
        item.Loan++;
        // it finds itself in its place when it is switched on
        if (clone.Parent != parent) clone.SetParent(parent);
        clone.Position = position;
        clone.Rotation = rotation;
        if (limit > 0) shown.Add(item);
        item.Birth?.Return();
        clone.SetActive(true);
        return clone;
    }

    PoolingComponent Next()
    {
        while (idle.TryDequeue(out var item)) if (item.Exists()) return item;
        if (limit > 0 && shown.Count > limit + 1 && (PoolService.LimitEffects || Screen.IsSlow))
        {
            shown[0].Object.SetActive(false);
            return Next();
        }
        return Make();
    }

    PoolingComponent Make()
    {
        var clone = template.Create(active: false);
        var made = clone.Get<PoolingComponent>() ?? clone.Add<PoolingComponent>();
        made.Pool = this;
        limit = made.limit;
        clone.Deactivated = _ => Return(made);
        clone.Made = _ => made.Birth = new(clone);
        return made;
    }

    void Return(PoolingComponent item)
    {
        if (limit > 0) shown.Remove(item);
        item.Loan++;
        // it may have gone with its parent, and must not come back with it
        item.Object.SetActive(false);
        if (closed) item.Object.Destroy(); else idle.Enqueue(item);
    }

    public void Forget(PoolingComponent item)
    {
        if (limit > 0) shown.Remove(item);
    }

    /// <summary>Ends the pool with its scene. What still hangs on something lasting goes when it is next switched off.</summary>
    public void Close()
    {
        closed = true;
        while (idle.TryDequeue(out var item)) if (item.Exists()) item.Object.Destroy();
    }
}
