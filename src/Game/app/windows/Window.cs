namespace Lanternhold;

/// <summary>How a window comes and goes.</summary>
public enum Motion
{
    /// <summary>A panel in the middle grows into place.</summary>
    Panel,
    /// <summary>A full window comes from the right.</summary>
    Side,
    /// <summary>A sheet comes from below.</summary>
    Below,
    /// <summary>A great moment: its things come one by one.</summary>
    Moment,
    /// <summary>A great picture, seen from near for a moment; then the panel comes from below, with one thing after the other.</summary>
    Picture,
    /// <summary>It is there at once.</summary>
    None,
}

/// <summary>What answers the back key.</summary>
public interface IPressPopHandler
{
    Task OnPressPop();
}

/// <summary>
/// Base of all windows. What it consists of comes from its template, which is "like" one of the shared ones: modal, question, full, place, rewards.
/// A window without code of its own is a plain <c>Window</c> there.
/// </summary>
public class Window : Group, IPressPopHandler
{
    /// <summary>Closes it, as the back key does.</summary>
    [Field] public Button? btnBack;
    /// <summary>A second button for that.</summary>
    [Field] public Button? thanks;
    /// <summary>What moves when it opens; the rest is its background and fades.</summary>
    [Field] public Element? panel;
    [Field] public Element? ribbon;
    [Field] public Veil? veil;
    /// <summary>A press beside its panel closes it, as its cross does.</summary>
    [Field] public bool closesBeside;
    /// <summary>Its parts appear one after the other. Until they may, none is seen.</summary>
    [Field] public Element? container;
    [Field] public Motion motion;
    /// <summary>It opens by itself, perhaps under somebody who still fights: it hears nothing before he has stopped, or can see it.</summary>
    [Field] public bool surprises;
    /// <summary>Who closes it is at home again, through however many windows he came.</summary>
    [Field] public bool leadsHome;
    /// <summary>Something plays in it that the back key at home must not cut short, such as a draw.</summary>
    [Field] public bool playsOut;
    /// <summary>What is played as long as it is there; afterwards it is the music of home.</summary>
    [Field(Names = typeof(Sound))] public string song = "";
    /// <summary>The great picture of a window that has one.</summary>
    [Field] public Element? scene;
    /// <summary>What keeps its place while a full window slides in, since it is also there in the one below.</summary>
    [Field] public List<Element> still = [];
    /// <summary>Told when the window was closed by its button or the back key; "None" for nothing.</summary>
    [Field(Names = typeof(EventName))] public string eventId = "None", eventId2 = "None";

    readonly Listeners heard = new();
    bool isStale, hasTurned;
    double arrived = double.MaxValue;
    long second = long.MinValue;

    public Window() => stretch = 0;

    /// <summary>Arrow keys lead something in it now, instead of going from control to control; and Enter is for that.</summary>
    public virtual bool TakesKeys => false;

    /// <summary>Closing it decides nothing.</summary>
    protected virtual bool MayLeave => btnBack is { Object.ActiveSelf: true };

    /// <summary>Seconds in which a press still means the fight, or the building that lay there.</summary>
    const float rest = .3f;

    /// <summary>It can be seen: what came by itself decides nothing for good before.</summary>
    protected bool HasArrived => Time.UnscaledNow > arrived + rest;

    /// <summary>Seconds that it takes to read it, at least: where it came by itself neither a key that has fought nor a press beside it closes it before.</summary>
    protected virtual float Reads => FirstSight.Surprise;

    Action? decision;

    /// <summary>Does what can't be taken back, as soon as it can have been seen: no press is lost. Of several early ones the last counts, and null takes it back.</summary>
    protected void Decide(Action? what) => decision = what;

    /// <summary>It lies on top and nothing moves: the player is back.</summary>
    public bool IsInFront() => !UILoader.IsInTransition && UILoader.TopModal == this;

    /// <summary>On its way out: no longer one of the open windows.</summary>
    internal bool Leaves { get; private set; }

    public override void OnCreate()
    {
        base.OnCreate();
        heard.Begin(EventManager);
        // what a window shows may be another thing on another day, or when a feast or a season begins or ends
        foreach (var turn in (ReadOnlySpan<EventId>)[EventName.Time.ResetDailyFeature, EventName.Time.ResetDailyFeatureGMT, EventName.Feasts.Changed, EventName.Time.SeasonTurned])
            heard.Add(turn, () => isStale = hasTurned = true);
        // home goes on behind a full window, and nobody wants to ride or fight there now
        blocks |= motion == Motion.Side;
        if (btnBack != null) (btnBack.leaves, btnBack.Clicked) = (true, btnBack.Clicked + Leave);
        if (thanks != null) thanks.Clicked += () => Thank().Forget($"Closing {Object.Name}");
        if (song != "") SoundManager.PlayMusic(song, isLoop: true);
        if (closesBeside && veil is { blocks: true }) veil.Touch.Click = _ => { if (MayLeave && !FirstSight.IsNew(arrived, surprises ? Reads : FirstSight.Expected)) Leave(); else if (surprises) thanks?.Refuse(); };
        OnPrepareSet();
    }

    public override void OnDestroy()
    {
        heard.End();
        if (song != "")
        {
            if (Scenes.FindAll<Window>().LastOrDefault(other => other != this && other.song != "") is { } below) SoundManager.PlayMusic(below.song, isLoop: true);
            else SoundManager.Play(MusicType.main, isLoop: true);
        }
        base.OnDestroy();
    }

    /// <summary>Listens to the global bus for as long as the window is there.</summary>
    protected void Hear(EventId name, Action listener) => heard.Add(name, listener);

    /// <inheritdoc cref="Hear(EventId, Action)"/>
    protected void Hear<T>(Event<T> name, Action<T> listener) => heard.Add(name, listener);

    /// <summary>Has <see cref="UpdateView"/> called after each of these, as after each turn of the calendar: once a frame, since one press often brings several of them.</summary>
    protected void UpdateOn(params ReadOnlySpan<EventId> news) { foreach (var name in news) heard.Add(name, Refresh); }

    protected void Refresh() => isStale = true;

    /// <summary>Shows everything as it is now.</summary>
    protected virtual void UpdateView() { }

    /// <summary>Called with each second of the player's clock: the place for times that run.</summary>
    protected virtual void OnSecond() { }

    public override void OnFrame()
    {
        base.OnFrame();
        if (isStale)
        {
            isStale = false;
            UpdateView();
            // and what waits behind its doors
            if (hasTurned) EventManager.Emit(EventName.Ui.CheckHomeNoti);
            hasTurned = false;
        }
        if (decision is { } now && HasArrived && IsInFront())
        {
            decision = null;
            now();
        }
        if (second == TimeService.GetCurrentTime()) return;
        second = TimeService.GetCurrentTime();
        TellOfKeys();
        OnSecond();
    }

    /// <summary>Kept when the player has read how keys lead through windows.</summary>
    const string told = "keys_told";

    /// <summary>An answer and the way out need no arrows.</summary>
    const int few = 2;

    /// <summary>Seconds in which he reads what the window is about, and may find out by himself.</summary>
    const float looks = 4;

    /// <summary>In the first window in which he has something to choose, unless he leads the mark already. What fills a moment says its keys itself, and leaves no room for that, nor does a picture.</summary>
    void TellOfKeys()
    {
        if (Ui.Marked == null || motion is Motion.Moment or Motion.Picture || UILoader.TopModal != this || !UILoader.IsCovered || Preferences.GetInt(told) != 0 || Time.UnscaledNow < arrived + looks || KeySteps.All().Count <= few) return;
        Preferences.Set(told, 1);
        if (!Ui.IsLed) UILoader.Overlay<ShortNotificationView>(told)?.Show(Texts.Get("setting", told));
    }

    /// <summary>Who has no time to watch things come sees them all at once, and leaves with the next press; where a press anywhere means thanks, he need not press again.</summary>
    void Leave()
    {
        if (motion == Motion.Moment && thanks != null) Thank().Forget($"Closing {Object.Name}");
        else if (!WindowMotion.Hurry(this)) OnPressPop().Forget($"Closing {Object.Name}");
    }

    /// <summary>Seconds for a look at things that have all come at once.</summary>
    const float glance = .3f;

    /// <summary>Who thanks while things still come sees them all, and has no need to say it again.</summary>
    async Task Thank()
    {
        if (WindowMotion.Hurry(this)) await Wait.Seconds(glance, Clock.Unscaled, WhileAlive);
        if (!Leaves) await OnPressPop();
    }

    /// <summary>Who presses a button behind a window that only tells him something has read enough, and means that; where it came by surprise, only what costs nothing. What does is not bought by his next press there either.</summary>
    protected async Task PressBehind(Vector2 pixel, bool mayCost)
    {
        if (Ui.At(pixel, without: this)?.Object.GetAbove<Button>() is not { } button) return;
        await Wait.Until(() => !this.Exists() && !UILoader.IsInTransition, SceneLoadAsync.WhileScene);
        if (!button.Exists()) return;
        if (button.IsPaid && !mayCost) button.Rest();
        else if (button.CanReact) button.Press();
    }

    /// <summary>Called once, before there is anything to show: the place to wire buttons.</summary>
    protected virtual void OnPrepareSet() { }

    /// <summary>Called when the window has arrived and can be used.</summary>
    protected virtual void OnFinishAnimation() { }

    /// <summary>An open window that also is what was asked for shows that, and is not opened a second time.</summary>
    protected internal virtual bool TurnTo(string key) => false;

    internal virtual void TakeProperty(object? property) { }
    internal virtual void ShowProperty() { }

    /// <summary>Closes the window, by its own button or by the back key.</summary>
    public virtual async Task OnPressPop()
    {
        if (Leaves) return;
        if (leadsHome && UILoader.TopModal == this) UILoader.RemoveModalsBelow();
        await UILoader.PopModal(Object.Name);
        TellClosed();
    }

    private protected void TellClosed()
    {
        foreach (var name in (ReadOnlySpan<string>)[eventId, eventId2])
        {
            if (name == "None") return;
            EventManager.Emit(new Event(name));
            EventGamePlayManager.Emit(new Event(name));
        }
    }

    /// <summary>Lights the place behind its panel. Over another window it only darkens that one, as much as it says itself where its words have no panel.</summary>
    internal void Shade(bool overOther)
    {
        if (veil == null) return;
        if (overOther) (veil.colour, veil.radius) = (motion == Motion.Moment ? veil.colour : Tint.Parse("#902A1B4A"), 0);
        else if (panel != null) veil.glowY = panel.Box.Top + 100;
    }

    internal virtual async Task Appear()
    {
        if (surprises) Listen().Forget($"The first moment of {Object.Name}");
        await WindowMotion.Appear(this);
        arrived = Time.UnscaledNow;
        if (this.Exists()) OnFinishAnimation();
    }

    /// <summary>How bright its parts are that do not hear yet, and how quickly they wake.</summary>
    const float asleep = .55f, wakes = .15f;

    /// <summary>It hears nothing before the player has seen it, which is mostly while it comes; and looks so. Who never stops pressing means it as soon as it has arrived.</summary>
    async Task Listen()
    {
        var opened = Time.UnscaledNow;
        FirstSight.Begin(Reads);
        interactable = false;
        List<Element> pale = container != null ? [container] : [.. Object.GetAll<Button>()];
        foreach (var part in pale) part.opacity = asleep;
        await Wait.Until(() => interactable || HasArrived || !FirstSight.IsUnseen(opened), WhileAlive);
        interactable = !Leaves;
        foreach (var part in pale) if (part.Exists()) part.FadeTo(1, wakes).On(Clock.Unscaled);
    }

    internal async Task Vanish()
    {
        Leaves = true;
        interactable = false;
        await WindowMotion.Vanish(this);
    }
}

/// <summary>A window on top of others that needs nothing to show.</summary>
public class ModalCommon : Window;

/// <summary>What a window can be opened with.</summary>
public record IModalProperty;

/// <summary>A window on top of others that is opened with something to show. Without it, its <see cref="Window.container"/> stays hidden.</summary>
public abstract class ModalGeneric<T> : Window where T : class
{
    public T Property { get; private set; } = null!;

    internal override void TakeProperty(object? property)
    {
        if (property == null) { container?.Object.SetActive(false); return; }
        Property = property as T ?? throw new ArgumentException($"{GetType().Name} shows a {typeof(T).Name}, not {property}");
    }

    internal override void ShowProperty()
    {
        if (Property != null) OnPropertySet();
    }

    /// <summary>Shows <see cref="Property"/>. Called once, when all parts of the window are ready.</summary>
    protected abstract void OnPropertySet();

    public override Task OnPressPop() => Leaves || !this.Exists() ? Task.CompletedTask : UILoader.PopModal(Object.Name);
}

/// <summary>A full window that takes the place of the one before, until it is closed.</summary>
public class ScreenCommon : Window
{
    public ScreenCommon() => motion = Motion.Side;

    public override async Task OnPressPop()
    {
        await UILoader.PopScreen();
        if (eventId != "None") EventManager.Emit(new Event(eventId));
    }
}
