namespace Lanternhold;

/// <summary>Short lists in rows, columns and grids. For long ones there is <see cref="ListView"/>.</summary>
public static class AutoList
{
    /// <summary>
    /// Shows one copy of a template for each entry, below the element. Copies are used again by the next call, those left over are hidden.
    /// <paramref name="empty"/> is shown instead when there is nothing.
    /// </summary>
    public static void Fill<TView, TData>(this Element anchor, string template, IReadOnlyList<TData> entries, Action<TView, TData> show, Element? empty = null) where TView : Element
    {
        empty?.Object.SetActive(entries.Count == 0);
        List<TView> views = [.. anchor.Object.Children.Select(child => child.Get<TView>()).OfType<TView>()];
        for (var i = 0; i < Math.Max(views.Count, entries.Count); i++)
        {
            if (i >= views.Count)
            {
                if (Assets.Load<Template>(template) is not { } made) return;
                views.Add(made.Create<TView>(anchor.Object));
            }
            views[i].Object.SetActive(i < entries.Count);
            if (i < entries.Count) show(views[i], entries[i]);
        }
    }
}
