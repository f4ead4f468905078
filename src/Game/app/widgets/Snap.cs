namespace Lanternhold;

/// <summary>
/// A row of equal cards that always comes to rest with one of them in the middle. Whenever another one has come nearest to it,
/// the owner is told, and "ScrollMap" goes out with the number of that card, counted from 1.
/// </summary>
public sealed class Snap : ScrollView
{
    /// <summary>The part of the way that is left after a sixtieth of a second.</summary>
    const float left = .975f;

    const float focusTime = .2f, there = .5f;

    [Field(Required = true)] public Row cards = null!;

    /// <summary>Cards are smaller, the farther they are from the middle: never below the one, in the middle as large as the other.</summary>
    [Field] public bool scaleSnap;
    [Field] public float scaleSubElement = .75f, scaleMainElement = 1;

    readonly List<Element> posList = [];
    Action? callback;
    bool focuses;

    public Snap() => (horizontal, vertical) = (true, false);

    /// <summary>The card nearest to the middle, counted from 0.</summary>
    public int minIndex { get; private set; }

    public int Count => posList.Count;

    /// <summary>From one card to the next. A single card has nowhere to go.</summary>
    float Spacing => Count > 1 ? posList[1].Box.Left - posList[0].Box.Left : 0;

    /// <summary>Begins with a card in the middle. Call it again when there are more or fewer cards. <paramref name="changed"/> hears when another one is nearest.</summary>
    public void SetupSnap(int currentIndex, Action? changed = null)
    {
        posList.Clear();
        foreach (var card in cards.Object.Children) if (card.ActiveSelf) posList.Add(card.Get<Element>()!);
        (callback, minIndex) = (changed, Math.Clamp(currentIndex, 0, Math.Max(0, Count - 1)));
        Tween.KillAll(this);
        Stop();
        Centre();
        Way = new(Spacing * minIndex, 0);
        Measure();
    }

    /// <summary>Room at both ends, so that the first and the last card can be in the middle too.</summary>
    void Centre()
    {
        if (Count == 0) return;
        var room = Math.Max(0, (Inside.Width - posList[0].Box.Width) / 2);
        cards.padding = new(room, 0, room, 0);
    }

    /// <summary>Moves a card into the middle; not while another one is on its way there.</summary>
    public async Task Focus(int index)
    {
        if (focuses || index < 0 || index >= Count) return;
        focuses = true;
        try
        {
            Stop();
            Tween.To(this, static snap => snap.Way, static (snap, way) => snap.Way = way, new Vector2(Spacing * index, 0), focusTime).On(Clock.Unscaled);
            await Wait.Seconds(focusTime, Clock.Unscaled, WhileAlive);
        }
        finally { focuses = false; }
    }

    public override void BeginDrag()
    {
        Tween.KillAll(this);
        base.BeginDrag();
    }

    /// <summary>The wheel turns from card to card.</summary>
    protected override bool Wheel(float amount)
    {
        Focus(minIndex - MathF.Sign(amount)).Forget();
        return true;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (Count < 2) return;
        Centre();
        Measure();
        if (IsDragged || focuses) return;
        var goal = Spacing * minIndex;
        if (Way.X != goal) Way = new(MathF.Abs(Way.X - goal) < there ? goal : goal + (Way.X - goal) * MathF.Pow(left, Time.UnscaledDelta * 60), 0);
    }

    /// <summary>Scales the cards, and looks which one is nearest; of two, the first.</summary>
    void Measure()
    {
        if (Count < 2) return;
        var (nearest, least, spacing) = (0, int.MaxValue, Spacing);
        for (var i = 0; i < Count; i++)
        {
            var away = MathF.Abs(Way.X - spacing * i);
            if (scaleSnap) posList[i].Object.LocalScale = new(away > spacing ? scaleSubElement : Math.Max(scaleSubElement, (spacing - away) / spacing * scaleMainElement));
            if ((int)away < least) (nearest, least) = (i, (int)away);
        }
        if (nearest == minIndex) return;
        minIndex = nearest;
        callback?.Invoke();
        EventManager.Emit(EventName.WorldMap.ScrollMap, minIndex + 1);
    }
}

/// <summary>Two buttons that turn to the neighbours of the card in the middle, as long as there are any.</summary>
public sealed class ArrowLogicInSnapView : Group
{
    [Field(Required = true)] public Snap snap = null!;
    [Field(Required = true)] public Button left = null!, right = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        left.Clicked += () => snap.Focus(snap.minIndex - 1).Forget();
        right.Clicked += () => snap.Focus(snap.minIndex + 1).Forget();
    }

    public override void OnFrame()
    {
        left.Object.SetActive(snap.minIndex > 0);
        right.Object.SetActive(snap.minIndex + 1 < snap.Count);
    }
}
