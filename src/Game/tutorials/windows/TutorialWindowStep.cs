namespace Lanternhold;

/// <summary>A sentence about a part of a window, by that part's name. One that is to be pressed has the hand, which needs no words where the window has them.</summary>
readonly record struct TutorialView(string? Words, string Target, bool IsPressed = false);

/// <summary>
/// Goes through what a window has, part by part. What is to be pressed is pressed by the player himself, and does what it always does. Parts that are
/// not there are left out, and who closes the window knows enough.
/// </summary>
/// <param name="window">Where it begins; home itself without one.</param>
abstract class TutorialWindowStep(TutorialStep type, TutorialStep? after, string window, params TutorialView[] views) : TutorialData(type, after)
{
    /// <summary>Seconds of calm before it begins, for which it looks for a part, and for which the hand waits with its sentence.</summary>
    const float calm = 1, search = 1.5f, patience = 7;

    /// <summary>So long the hand stays for who plays with keys and rides on.</summary>
    const float lingering = 20;

    /// <summary>Seconds that a press takes at most.</summary>
    const float click = .5f;

    /// <summary>How far a key stands above its button.</summary>
    const float cap = 20;

    /// <summary>The visit at home in which there was a lesson already: one is enough.</summary>
    static CancellationToken visit;

    /// <summary>Parts that he pressed before he was told to.</summary>
    readonly HashSet<string> foundOut = [];
    readonly HashSet<Element> watched = [];

    double since;

    /// <summary>Where his hand lay.</summary>
    Vector2? hand;

    /// <summary>What it speaks of is open.</summary>
    protected virtual bool IsReady => true;

    public override bool IsLong => views.Length > 1;

    /// <summary>He is about to play something new: it can't wait for his next visit.</summary>
    protected virtual bool IsUrgent => false;

    public override bool IsTime
    {
        get
        {
            var isHere = SceneConstant.IsInHomeScene && (IsUrgent || visit != SceneLoadAsync.WhileScene) && !UILoader.IsInTransition && Ui.TakesInput && !PassingNews.IsSeen
                && (window == "" ? UILoader.TopModal == null && UILoader.TopScreen != null && !StepsAside.IsWanted && Scenes.Find<NextStep>() is not { IsActive: true, opacity: > 0 }
                    : UILoader.TopModal?.Object.Name == window) && IsReady;
            // who is about to press something, or has just done so, is not interrupted, and nothing that he is offered goes away for words
            if (!isHere || hand != Input.Pointer || Input.PressedAt > since) since = Time.UnscaledNow;
            hand = Input.Pointer;
            return isHere && Time.UnscaledNow > since + calm;
        }
    }

    /// <summary>The part of that name that is seen now.</summary>
    static Element? Find(string name) => Window?.Object.GetAll<Element>().Find(part => part.Object.Name == name || part is FeatureDoor door && door.screenKey == name);

    static Window? Window => UILoader.TopModal ?? UILoader.TopScreen;

    public sealed override Task Execute(CancellationToken end)
    {
        visit = SceneLoadAsync.WhileScene;
        foundOut.Clear();
        watched.Clear();
        return Show(end);
    }

    protected virtual async Task Show(CancellationToken end)
    {
        var goesOn = false;
        for (var i = 0; i < views.Length; i++)
        {
            var view = views[i];
            // what he has pressed may still be opening
            await Wait.Until(() => { Watch(); return !UILoader.IsInTransition && Find(view.Target) != null; }, goesOn ? search : 0, end);
            if (Find(view.Target) is not { } target || views.Skip(i).Any(later => later.IsPressed && foundOut.Contains(later.Target))) continue;
            var open = Window;
            Layer.Show(() => target.Exists() ? Whole(target) : default, view.IsPressed, isFramed: true, told: () => target is FeatureDoor door && door.Exists() ? door.title.OnWindow : default);
            goesOn = view.IsPressed && await IsPressed(view, target, end);
            if (!view.IsPressed && view.Words is { } words) await Say(words, end, () => { Watch(); return Window != open; });
            Layer.Hide();
            if (view.IsPressed ? !goesOn : Window != open) return;
        }
    }

    /// <summary>With the name below a door, and the key on a button's corner.</summary>
    static Rect Whole(Element part)
    {
        var place = part.OnWindow;
        if (part is FeatureDoor door) place = place.Join(door.title.OnWindow);
        return part is Button { key: not Key.None } ? Rect.Between(place.Min - new Vector2(0, cap * Screen.Scale), place.Max) : place;
    }

    /// <summary>Who presses by himself what he would be shown later is not told to, nor what comes before it.</summary>
    void Watch()
    {
        foreach (var later in views)
            if (later.IsPressed && Find(later.Target) is { } part && watched.Add(part)) part.Touch.Click += _ => foundOut.Add(later.Target);
    }

    async Task<bool> IsPressed(TutorialView view, Element target, CancellationToken end)
    {
        var (open, said, pressed, begun) = (Window, view.Words == null ? "" : Words(view.Words), false, Time.UnscaledNow);
        void Press(PointerEvent press) => pressed = true;
        target.Touch.Click += Press;
        Ui.BeginAt(target);
        if (said != "") Layer.words.Say(said, least: patience);
        try
        {
            await Wait.Until(() => pressed || Window != open || Find(view.Target) != target || !IsSaying() && !Lingers(), end);
            // a press ends the sentence when it begins, and counts when it ends
            if (!IsSaying()) await Wait.Until(() => pressed || Window != open, click, end);
        }
        finally
        {
            target.Touch.Click -= Press;
            Ui.EndAt(target);
        }
        if (pressed) Layer.words.Hush();
        return pressed;

        bool IsSaying() => said == "" ? Time.UnscaledNow < begun + lingering : Layer.words.IsSaying(said);

        // the key that ended the sentence only leads the hero, and the mark is still there
        bool Lingers() => Ui.Marked == target && Time.UnscaledNow < begun + lingering;
    }
}
