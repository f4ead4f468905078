using System.Globalization;

namespace Lanternhold;

/// <summary>Lists of entries that look alike.</summary>
public static class AutoList
{
    /// <summary>
    /// In rows, columns and grids: shows one copy of a template for each entry, below the element. Copies are used again by the next call, those left over are hidden.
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

    /// <summary>
    /// In a long list, which makes only the rows in view: each is a copy of the template, and as high as that says. <paramref name="show"/> is also told the place
    /// of the entry among all; it gets rows that have shown another one before.
    /// </summary>
    /// <param name="skip">So many of the first are shown elsewhere.</param>
    public static void Load<TView, TData>(this ListView list, string template, IReadOnlyList<TData> entries, Action<TView, TData, int> show, int skip = 0) where TView : Element
    {
        if (Assets.Load<Template>(template) is not { } row) return;
        list.Load(Math.Max(0, entries.Count - skip), new RowKind(float.Parse(row.Says("height"), CultureInfo.InvariantCulture), row.Make),
            (view, index) => show(view.Get<TView>()!, entries[index + skip], index + skip));
    }

    /// <summary>The same for each list of that template, so that a list knows its rows again.</summary>
    static SceneObject Make(this Template row, SceneObject parent) => row.Create(parent);
}
