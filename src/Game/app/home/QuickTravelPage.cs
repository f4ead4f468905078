namespace Lanternhold;

/// <summary>
/// A page of the list of all that waits in the country, for those who don't want to ride there. A feature writes a class of its own and names it in
/// the template of that window; what waits there counts when its <see cref="Feature.IsInCountry"/>.
/// </summary>
public abstract class QuickTravelPage : Group
{
    [Field(Required = true)] public ListView list = null!;

    /// <summary>How long it is until more may come.</summary>
    [Field] public Bar? progressViewTimeSpawnEvent;

    /// <summary>What its tab says.</summary>
    public abstract string Title { get; }

    /// <summary>How many things on it are worth a look.</summary>
    public virtual int CountNews() => 0;

    /// <summary>Shows everything as it is now, and says how much that is.</summary>
    public abstract int Show();
    public virtual void OnSecond() { }

    protected void ShowNext((long Left, int Of) next)
    {
        if (progressViewTimeSpawnEvent is not { } bar) return;
        bar.Object.SetActive(next is { Left: > 0, Of: > 0 });
        if (next is { Left: > 0, Of: > 0 }) (bar.value, bar.text) = (1 - (float)next.Left / next.Of, TimeUtils.ToTimeSpanString2(next.Left));
    }

    protected static RowKind Row(float height, string template) => new(height, parent => Assets.Load<Template>(template)!.Create(parent));
}
