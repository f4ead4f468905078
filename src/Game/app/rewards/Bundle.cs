namespace Lanternhold;

/// <summary>Things that are only counted, under one name.</summary>
public sealed record Bundle(string Name, IReadOnlyList<Resource> Things)
{
    /// <summary>What everybody knows and wants has one of its own.</summary>
    static readonly MoneyType[] alone = [MoneyType.Gold, MoneyType.Gem];

    public static IEnumerable<Bundle> Tie(IEnumerable<Resource> money) => money.GroupBy(static one => (MoneyType)one.id).Select(static same => new Resource(same.Key, same.Sum(static one => one.number)))
        .GroupBy(static one => alone.Contains((MoneyType)one.id) ? one.GetNameLocalize() : Texts.Get("common", "supplies")).Select(static same => new Bundle(same.Key, [.. same]))
        .OrderByDescending(static bundle => alone.Contains((MoneyType)bundle.Things[0].id));

    /// <summary>One of all those, if there are any.</summary>
    public static IEnumerable<Bundle> Of(string name, IEnumerable<Resource> things) => things.ToList() is { Count: > 0 } all ? [new(Texts.Get("common", name), all)] : [];
}

/// <summary>A bundle in a line: some of its drawings, and how much or how many things it holds. Pressed or pointed at, it names them all. The template is "Prefabs/bundle".</summary>
public sealed class BundleView : Group
{
    [Field(Required = true)] public Row drawings = null!;
    [Field(Required = true)] public Text count = null!, title = null!;

    /// <summary>So many drawings have room.</summary>
    const int seen = 3;

    public Bundle? Shown { get; private set; }

    public override void OnCreate()
    {
        base.OnCreate();
        Object.Add<Tooltip>().Tell = Tell;
        Touch.Click += _ => { var (title, text) = Tell(); TooltipView.Show(this, title, text, TooltipView.UntilPressed); };
    }

    (string, string) Tell() => Shown is { } bundle ? (bundle.Name, string.Join(", ", bundle.Things.Select(static one => $"{U.FormatAmount(one.number)}\u00a0{one.GetNameLocalize()}"))) : ("", "");

    public void SetData(Bundle bundle)
    {
        Shown = bundle;
        drawings.Fill<Image, Resource>("Prefabs/bundle_part", [.. bundle.Things.Take(seen)], static (drawing, one) => drawing.picture = one.ResourceKey);
        (title.text, count.text) = (bundle.Things is [var only] ? only.GetNameLocalize() : bundle.Name, bundle.Things is [var single] ? U.FormatAmount(single.number) : Texts.Get("common", "kinds", bundle.Things.Count));
    }
}
