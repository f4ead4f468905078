namespace Lanternhold;

/// <summary>One tab of a strip; its look is "Prefabs/tab". Its page is part of the window, or made from a template when it is first chosen.</summary>
public sealed class TabContainer : Panel
{
    /// <summary>How much lower a tab begins that is not chosen.</summary>
    const float step = 14;

    static readonly Edges wide = new(18, 10, 18, 12);

    /// <summary>Where its key stands.</summary>
    static readonly Vector2 corner = new(18, -16);

    [Field(Required = true)] public Text txt = null!;
    /// <summary>Beside the name, or in its place.</summary>
    [Field] public Image? drawing;
    [Field] public Badge? badge;
    /// <summary>On the one that is about the player himself, whichever is chosen.</summary>
    [Field] public Element? goCurrentRank;
    /// <summary>The page, by its id, or else the template of one.</summary>
    [Field] public Element? subScene;
    [Field] public Template? prefab;

    internal void Show(string name, string picture)
    {
        txt.text = name;
        if (drawing == null) return;
        drawing.Object.SetActive(picture != "");
        drawing.picture = picture;
        // alone it stands in the middle
        if (picture == "") txt.stretch = wide;
        else if (name != "") (drawing.anchor, drawing.x, txt.stretch) = (Anchor.Left, 16, wide with { Left = drawing.width + 20 });
    }

    /// <summary>Its width in a strip that is drawn along; 0 where all share the width of the strip.</summary>
    internal float Own
    {
        set
        {
            if (field == value) return;
            field = value;
            Stand();
        }
        get;
    }

    KeyMark? mark;

    /// <summary>The one beside the chosen one has a key, where windows are led by keys.</summary>
    internal Key Key
    {
        get;
        set
        {
            field = value;
            if (mark == null && value == Key.None) return;
            mark ??= Mark();
            mark.key = value;
        }
    }

    public override Key PressedBy => UILoader.IsCovered ? Key : Key.None;
    public override bool IsTab => true;
    public override bool IsOpenTab => isChosen;

    KeyMark Mark()
    {
        var mark = new SceneObject("key", Object).Add<KeyMark>();
        (mark.anchor, mark.x, mark.y) = (Anchor.TopLeft, corner.X, corner.Y);
        return mark;
    }

    internal float WordWidth => txt.LineWidth - txt.width + (drawing is { Object.ActiveSelf: true } && txt.text == "" ? drawing.width : 0);

    bool isChosen;

    void Stand()
    {
        stretch = new Edges(0, isChosen ? 0 : step, 0, 0);
        if (Own > 0) (anchorMax, width) = (new(0, 1), Own);
    }

    internal void UpdateView(bool isCurrent, Element? content)
    {
        (colours, txt.colour) = isCurrent ? ("main=orange", Tint.White) : ("main=brown", Tint.Parse("#F6DFC0"));
        isChosen = isCurrent;
        Stand();
        if (isCurrent && subScene == null && prefab != null && content != null) subScene = prefab.Create(content.Object).Get<Element>();
        subScene?.Object.SetActive(isCurrent);
    }
}

/// <summary>
/// A strip of tabs of which one is chosen. The tabs stand in it in the template, or come from <see cref="Load"/>. They share its width; where their words
/// would not fit, each is as wide as its own, and the strip is drawn along to the others. Q and E go to the tabs beside the chosen one.
/// </summary>
public sealed class TabHelper : Row
{
    const float pageTime = .16f, pageWay = 90;

    [Field] public int defaultTab;
    /// <summary>Pages from templates are made in here.</summary>
    [Field] public Element? content;
    /// <summary>By this name others choose its tab, see <see cref="Choose"/>; "None" for nobody.</summary>
    [Field(Names = typeof(EventName))] public string eventId = "None";
    /// <summary>They can also do so while the window is open.</summary>
    [Field] public bool isListening;

    /// <summary>Another tab was chosen, by the player or in code.</summary>
    public Action<int>? Changed;

    /// <summary>Tabs that were asked for before their window opened.</summary>
    static readonly Dictionary<string, int> wishes = [];

    /// <summary>Badges stand out above the tabs.</summary>
    const float above = 30;

    readonly List<TabContainer> tabs = [];
    /// <summary>The width for which the tabs were laid out; 0 when others have come.</summary>
    float fitted;
    ScrollView? scroll;
    Row? line;

    static TabHelper() => Host.AtEnd(wishes.Clear);

    /// <summary>Number of the chosen tab, from 0; -1 before there is one.</summary>
    public int current { get; private set; } = -1;

    public TabHelper() => (share, gap) = (true, 10);

    /// <summary>Those that are shown.</summary>
    public IReadOnlyList<TabContainer> Tabs => tabs.FindAll(static tab => tab.Object.ActiveSelf);

    public override void OnCreate()
    {
        base.OnCreate();
        // those that were loaded before it was shown are known
        foreach (var tab in Object.GetAll<TabContainer>(inactive: true)) if (!tabs.Contains(tab)) Add(tab);
        if (eventId != "None")
        {
            if (wishes.Remove(eventId, out var wish)) defaultTab = wish;
            if (isListening) new Listeners { { new Event<int>(eventId), ChangeTab } }.Begin(EventManager, WhileAlive);
        }
        if (current < 0) UpdateView(defaultTab);
    }

    // the window may be turned
    public override void OnFrame()
    {
        if (Inside.Size.X == fitted) return;
        fitted = Inside.Size.X;
        Lay();
    }

    void Lay()
    {
        scroll?.Object.SetActive(false);
        foreach (var tab in tabs) Put(tab, Object, 0);
        if (!Tabs.Any(static tab => tab.txt.Squeezed)) return;
        if (scroll == null)
        {
            scroll = new SceneObject("scroll", Object).Add<ScrollView>();
            (scroll.horizontal, scroll.vertical, scroll.stretch) = (true, false, new Edges(0, -above, 0, 0));
            line = new SceneObject("line", scroll.Object).Add<Row>();
            (line.anchorMin, line.anchorMax, line.pivot) = (Vector2.Zero, new(0, 1), Vector2.Zero);
            (line.fit, line.gap, line.padding) = (Lanternhold.Engine.Fit.Width, gap, new Edges(0, above, 12, 0));
        }
        scroll.Object.SetActive(true);
        foreach (var tab in tabs) Put(tab, line!.Object, tab.WordWidth);
        if (current >= 0) scroll.Show(tabs[current]);
    }

    static void Put(TabContainer tab, SceneObject place, float width)
    {
        if (tab.Object.Parent != place) tab.Object.SetParent(place, keepPlace: false);
        tab.Own = width;
    }

    /// <summary>Chooses the tab of a window that will open next, or is open.</summary>
    public static void Choose(string eventId, int tab)
    {
        wishes[eventId] = tab;
        EventManager.Emit(new Event<int>(eventId), tab);
    }

    void ChangeTab(int tab)
    {
        wishes.Remove(eventId);
        UpdateView(tab);
    }

    void Add(TabContainer tab)
    {
        var number = tabs.Count;
        tabs.Add(tab);
        tab.Touch.Click = _ =>
        {
            HapticService.PlayMedium();
            SoundManager.Play(SoundUI.sfx_ui_select);
            UpdateView(number);
        };
    }

    /// <summary>Shows tabs of these names instead, with drawings if there are any, and chooses one; the first when there are not so many.</summary>
    public void Load(IReadOnlyList<string> names, Action<int> changed, int chosen = 0, IReadOnlyList<string>? drawings = null)
    {
        Changed = changed;
        while (tabs.Count < names.Count) Add(Assets.Load<Template>("Prefabs/tab")!.Create<TabContainer>(Object));
        for (var i = 0; i < tabs.Count; i++)
        {
            tabs[i].Object.SetActive(i < names.Count);
            if (i < names.Count) tabs[i].Show(names[i], drawings?[i] ?? "");
        }
        (current, fitted) = (-1, 0);
        UpdateView(chosen < names.Count ? chosen : 0);
    }

    /// <summary>The page with which a window opens: the first on which something waits.</summary>
    public static int Beginning(params ReadOnlySpan<int> waiting) => Math.Max(0, FirstOf(waiting));

    static int FirstOf(ReadOnlySpan<int> waiting) => waiting.IndexOfAnyExceptInRange(int.MinValue, 0);

    /// <summary>Says where something waits, by how much does on each page: on another one only while there is nothing on the one that is open.</summary>
    public void Call(params ReadOnlySpan<int> waiting)
    {
        var next = current >= 0 && current < waiting.Length && waiting[current] > 0 ? -1 : FirstOf(waiting);
        for (var i = 0; i < Tabs.Count; i++) Tabs[i].badge?.Count = i == next ? 1 : 0;
    }

    /// <summary>Chooses a tab; the chosen one and numbers that do not exist change nothing.</summary>
    public void UpdateView(int tab)
    {
        if (tab == current || tab < 0 || tab >= tabs.Count || !tabs[tab].Object.ActiveSelf) return;
        var (from, isFirst) = (tab > current ? pageWay : -pageWay, current < 0);
        current = tab;
        for (var i = 0; i < tabs.Count; i++)
        {
            tabs[i].UpdateView(i == tab, content);
            tabs[i].Key = Key.None;
        }
        var (shown, at) = (Tabs, Tabs.ToList().IndexOf(tabs[tab]));
        if (at > 0) shown[at - 1].Key = Key.Q;
        if (at < shown.Count - 1) shown[at + 1].Key = Key.E;
        if (scroll is { IsActive: true }) scroll.Show(tabs[tab], glide: !isFirst);
        if (tabs[tab].subScene is { } page && !isFirst)
        {
            // the page comes from the side of its tab
            (page.opacity, page.Object.LocalPosition) = (0, new(from, 0));
            page.Object.MoveLocalTo(Vector2.Zero, pageTime).On(Clock.Unscaled);
            page.FadeTo(1, pageTime).On(Clock.Unscaled);
        }
        Changed?.Invoke(tab);
    }
}
