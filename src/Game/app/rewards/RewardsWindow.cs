namespace Lanternhold;

/// <summary>
/// A great moment: things that the player got, side by side. Of a heap of all kinds the best few say what they are good for, and the rest is one line;
/// of many of a kind the best are large, with their names, and the others small below them. What has no room even so is scrolled.
/// </summary>
public abstract class RewardsWindow<T> : ModalGeneric<T> where T : class
{
    const float highest = 1576, wideHighest = 976, wideWidest = 1780;

    /// <summary>So many of a heap are large: a line in a wide window, two upright.</summary>
    const int wideLarge = 7, large = 8;

    /// <summary>So many have room beside each other without a wider panel.</summary>
    const int line = 5;

    /// <summary>Of so many each says what it does; of more it does when it is pressed.</summary>
    protected const int wideTold = 4, told = 3;
    static readonly Vector2 toldSize = new(290, 410), namedSize = new(208, 310), wideNamedSize = new(208, 284), quietSize = new(290, 262), narrowSize = new(196, 262);

    /// <summary>How wide things are beside the one that has a place of its own.</summary>
    const float quiet = 150;

    /// <summary>What has a place of its own takes that of so many.</summary>
    const int wideTaken = 2, taken = 4;

    /// <summary>What lies around the things, and between them and what is apart.</summary>
    static readonly Edges around = new(0, 140, 0, 214);
    const float gap = 30;

    /// <summary>The large ones, the small ones, and the line for all others.</summary>
    [Field(Required = true)] public Grid few = null!, rest = null!, others = null!;
    [Field(Required = true)] public Element rewardAnchor = null!;
    [Field(Required = true)] public ScrollView scroll = null!;
    [Field] public Text? why;
    /// <summary>Says that a press anywhere closes.</summary>
    [Field(Required = true)] public Element anywhere = null!;

    protected override void OnPrepareSet() => scroll.Touch.Click = _ => btnBack!.Click();

    /// <summary>Who looks at his things, or has one to use, is done when he says thanks: a press beside them closes nothing.</summary>
    protected void Stay()
    {
        btnBack!.Clicked = null;
        anywhere.Object.SetActive(false);
    }

    /// <summary>What has a place of its own: beside the others in a wide window, else above them.</summary>
    Element? apart;
    IReadOnlyCollection<(Resource Thing, int Rarity)> shown = [];
    bool isWide;

    /// <param name="things">With their rarities, the best first.</param>
    protected void Show(IReadOnlyCollection<(Resource Thing, int Rarity)> things, Element? apart = null)
    {
        (shown, this.apart, isWide) = (things, apart, Wide.IsNow);
        var (most, first) = isWide ? (wideHighest, wideLarge) : (highest, large);
        if (apart != null) first -= isWide ? wideTaken : taken;
        // by itself it reaches down to where thanks are said: that is beside it then
        var isAlone = isWide && apart != null && things.Count == 0;
        if (isAlone) panel!.width = apart!.width + thanks!.width + 2 * apart.x + gap;
        else if (isWide && (apart != null || things.Count > line)) panel!.width = wideWidest;
        thanks!.x = anywhere.x = isAlone ? (apart!.width + gap) / 2 : 0;
        scroll.stretch = around with { Left = apart != null && isWide && things.Count > 0 ? apart.width + gap : 0, Top = around.Top + (apart != null && !isWide ? apart.height : 0) };
        // money comes last, and of a mixture only the best is told
        var heap = things.OrderBy(IsMoney).ToList();
        if (heap.Count > 0 && IsMoney(heap[0]) != IsMoney(heap[^1])) first = Told;
        // a line for one alone would take more room than that
        if (heap.Count == first + 1) first--;
        Fill([.. heap.Take(first)], [.. heap.Skip(first)]);
        // upright there is room for more rows, else for two with all of their names
        panel!.height = Math.Clamp(panel.height + Missing, panel.height, most);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (Property != null && isWide != Wide.IsNow) Show(shown, apart);
    }

    /// <summary>So much higher than its place is what there is to show.</summary>
    float Missing => rewardAnchor.Box.Size.Y - scroll.Box.Size.Y;

    static bool IsMoney((Resource Thing, int Rarity) one) => one.Thing.type == ResourceType.MoneyType;

    /// <summary>So many have room to say what they do.</summary>
    int Told => isWide && apart == null ? wideTold : told;

    void Fill(List<(Resource Thing, int Rarity)> best, List<(Resource Thing, int Rarity)> more)
    {
        var isCounted = more.Exists(IsMoney);
        // beside the one that has a place of its own none says more than its name
        var isTold = apart == null && best.Count <= Told && (isCounted || more.Count == 0) && !best.TrueForAll(IsMoney);
        var size = isTold ? toldSize : apart == null ? isWide ? wideNamedSize : namedSize : best.Count <= told ? quietSize : narrowSize;
        (few.cellWidth, few.cellHeight) = (size.X, size.Y);
        few.Fill<NamedIcon, (Resource Thing, int Rarity)>("Prefabs/named_icon", best, (named, one) =>
        {
            if (apart != null) named.icon.width = named.icon.height = quiet;
            named.SetData(one.Thing, isTold, few.cellWidth, few.cellHeight);
            Set(named.icon, one);
            if (apart != null) named.icon.FitInto(quiet);
        });
        rest.Fill<IconView, (Resource Thing, int Rarity)>("Prefabs/icon_view", isCounted ? [] : more, (icon, one) =>
        {
            Set(icon, one);
            icon.FitInto(rest.cellWidth);
        });
        others.Fill<BundleView, List<(Resource Thing, int Rarity)>>("Prefabs/bundle", isCounted ? [more] : [], static (view, heap) => view.SetData(heap.Select(static one => one.Thing)));
        rest.Object.SetActive(!isCounted && more.Count > 0);
        others.Object.SetActive(isCounted);
    }

    void Set(IconView icon, (Resource Thing, int Rarity) one)
    {
        icon.SetData(one.Thing, rarity: one.Rarity);
        icon.SetCallBack(() =>
        {
            Stay();
            TooltipView.Show(icon, one.Thing.GetNameLocalize(), one.Thing.GetDeedLocalize(), TooltipView.UntilPressed);
        }, explains: true);
    }
}

/// <summary>A thing with its name below, and what it is good for if that has to be said. The template is "Prefabs/named_icon".</summary>
public sealed class NamedIcon : Group
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Text title = null!, use = null!;

    /// <summary>So much of the height takes the name, and so much wider than its place it may be.</summary>
    const float name = 66, aside = 26;

    /// <param name="isTold">There is room to say what it does.</param>
    public void SetData(Resource thing, bool isTold, float cellWidth, float cellHeight)
    {
        (width, height, title.width, use.width, use.height) = (cellWidth, cellHeight, cellWidth + aside, cellWidth + (isTold ? 0 : aside), cellHeight - icon.height - name);
        title.y = 4 - use.height;
        title.text = thing.GetNameLocalize();
        use.text = thing.type == ResourceType.MoneyType ? ResourceInfo.Use(thing.id) ?? "" : isTold ? thing.GetDeedLocalize() : ResourceInfo.Step(thing);
    }
}
