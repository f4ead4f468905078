namespace Lanternhold;

/// <summary>
/// All of a heap that has no place of its own, in one line: how many things, and what everybody knows of them. Pressed or pointed at, it names them all.
/// The template is "Prefabs/bundle".
/// </summary>
public sealed class BundleView : Group
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text count = null!, known = null!;

    /// <summary>What everybody wants is told at once.</summary>
    static readonly MoneyType[] wanted = [MoneyType.Gold, MoneyType.Gem];

    public IReadOnlyList<Resource> Things { get; private set; } = [];

    public override bool Explains => true;

    public override void OnCreate()
    {
        base.OnCreate();
        Object.Add<Tooltip>().Tell = () => (count.text, Name(Things));
        Touch.Click += _ => TooltipView.Show(this, count.text, Name(Things), TooltipView.UntilPressed);
    }

    static string Name(IEnumerable<Resource> things) => string.Join(", ", things.Select(static one => $"{U.FormatAmount(one.number)}\u00a0{one.GetNameLocalize()}"));
    static bool IsWanted(Resource thing) => thing.type == ResourceType.MoneyType && wanted.Contains((MoneyType)thing.id);

    public void SetData(IEnumerable<Resource> things)
    {
        Things = [.. things.GroupBy(static one => one.type == ResourceType.MoneyType ? (object)one.id : one)
            .Select(static same => same.Count() == 1 ? same.First() : new Resource((MoneyType)same.First().id, same.Sum(static one => one.number))).OrderByDescending(IsWanted)];
        drawing.picture = Things[0].ResourceKey;
        (count.text, known.text) = (Texts.Get("common", "more_finds", Things.Count), Name(Things.Where(IsWanted)));
    }
}
