namespace Lanternhold;

/// <summary>
/// Opens and closes windows by their keys. A key is also the name of the window's template, below "Screen/"; the window ends with its scene.
/// While windows come and go the player can do nothing, so that nobody presses what is about to move.
/// </summary>
public static class UILoader
{
    static readonly WindowLayer screens = new("screens", 0), modals = new("modals", 10), notices = new("notices", 20);

    static ScreenWaiting? waiting;

    static UILoader() => Host.AtEnd(() => (Asked, waiting, ClosedAt) = (null, null, double.MinValue));

    /// <summary>A window or notice was asked for, with what it shows.</summary>
    public static event Action<string, object?>? Asked;

    /// <summary>Something is asked of a server; the back key does nothing meanwhile.</summary>
    public static bool IsWaiting => waiting is { IsActive: true };

    // ---- full windows

    /// <summary>Opens a full window over the one before, which rests until this one is closed.</summary>
    public static async Task ShowScreen(string screenKey)
    {
        await screens.IsStill();
        var before = screens.Top;
        HapticService.PlayMedium();
        await Open(screens, screenKey, null, before != null);
        if (screens.Top != before) before?.Object.SetActive(false);
    }

    /// <summary>Closes the top full window. The last one stays: there would be nothing behind it.</summary>
    public static async Task PopScreen()
    {
        HapticService.PlayMedium();
        if (screens.Below is not { } before) return;
        SoundManager.Play(SoundUI.sfx_ui_back);
        before.Object.SetActive(true);
        await screens.Close(screens.Top, true);
    }

    // ---- modals

    /// <summary>
    /// Opens a window on top of all others. While another one moves, it waits for its turn if it has something to show;
    /// else it was asked for in passing, and is dropped. Where it is open already, what lies over it goes.
    /// </summary>
    public static async Task ShowModal(string screenKey, object? property = null, bool showWithAnimation = true)
    {
        if (property == null && modals.Moves) return;
        if (modals.Turned(screenKey) is not { } open) await Open(modals, screenKey, property, showWithAnimation);
        else if (modals.Top != open)
        {
            modals.ClearAbove(open, keep: 1);
            await PopModal(showWithAnimation: showWithAnimation);
        }
    }

    /// <summary>Closes all modals, lets a paused battle go on, and opens one: for what ends a battle or a night.</summary>
    public static async Task ForceShowModal(string screenKey, object? property = null, bool showWithAnimation = true)
    {
        await modals.IsStill();
        RemoveAllModals();
        EventGamePlayManager.Emit(EventName.GamePlay.UnPaused);
        EventGamePlayManager.Emit(EventName.GamePlay.UnPausedGame);
        await Open(modals, screenKey, property, showWithAnimation);
    }

    /// <summary>When a modal has gone last.</summary>
    public static double ClosedAt { get; private set; } = double.MinValue;

    /// <summary>Closes the modal of that key, or the top one.</summary>
    public static async Task PopModal(string location = "", bool showWithAnimation = true)
    {
        SoundManager.Play(SoundUI.sfx_ui_back);
        HapticService.PlayMedium();
        var window = location == "" ? modals.Top : modals.Find(location);
        if (window != null) NotificationService.Look(window.Object.Name);
        await modals.Close(window, showWithAnimation);
        ClosedAt = Time.UnscaledNow;
        // the scene may have ended meanwhile, with all who would look at home again
        if (modals.IsShown) EventManager.Emit(EventName.Ui.PopModalHomeCheck);
    }

    /// <summary>The same, after whatever moves has arrived.</summary>
    public static async Task WaitPopModal(string location = "", bool showWithAnimation = true)
    {
        await modals.IsStill();
        await PopModal(location, showWithAnimation);
    }

    public static void RemoveAllModals() => modals.Clear();

    /// <summary>Closes all modals but the top one, which covers them.</summary>
    public static void RemoveModalsBelow() => modals.Clear(keep: 1);

    /// <summary>Closes all modals that lie over this one.</summary>
    public static void RemoveModalsAbove(Window window) => modals.ClearAbove(window);

    public static void RemoveAll()
    {
        screens.Clear();
        modals.Clear();
    }

    /// <summary>There is such a window.</summary>
    public static bool CanOpen(string screenKey) => Assets.File("Screen/" + screenKey, ".xml") != null;

    public static bool IsShowModal(string screenName) => modals.Find(screenName, part: true) != null;
    public static bool IsCurrentModal(string screenName) => modals.Top?.Object.Name.Contains(screenName) == true;
    public static bool IsNoModalShowed() => !modals.Moves && modals.Top == null;

    /// <summary>A window keeps the player from the world behind it; a sheet beside which he goes on does not.</summary>
    public static bool IsCovered => modals.Top is { veil: not { blocks: false } } || modals.Top == null && screens.Top is { motion: Motion.Side };

    /// <summary>Windows are on their way, in or out.</summary>
    public static bool IsInTransition => modals.Moves || screens.Moves;

    /// <summary>What the back key closes: the foremost window.</summary>
    public static Window? TopModal => modals.Top;
    public static Window? TopScreen => screens.Top;

    static async Task Open(WindowLayer layer, string key, object? property, bool animated)
    {
        Asked?.Invoke(key, property);
        NotificationService.Look(key);
        try { await layer.Open(key, property, animated); }
        catch (Exception cause) when (cause is not OperationCanceledException)
        {
            Log.Error($"The window {key} did not open", cause);
            Notify(Texts.Get("common", "window_failed"));
        }
    }

    // ---- what appears over all windows

    /// <summary>Tells the player something in passing. The text is shown as it is.</summary>
    public static void ShowNotification(string notification) => ShowNotificationWithIcon(notification, "");

    /// <summary>The same with a text of a table, and what stands in it.</summary>
    public static void ShowNotification(string table, string key, params ReadOnlySpan<object?> values) => ShowNotification(values.IsEmpty ? Texts.Get(table, key) : Texts.Get(table, key, values));

    /// <param name="more">What else can be read of it, by a press.</param>
    public static void ShowNotificationWithIcon(string notification, string icon, (string Title, string Text)? more = null)
    {
        Asked?.Invoke("short_noti_key", notification);
        Notify(notification, icon, more);
    }

    static void Notify(string text, string icon = "", (string Title, string Text)? more = null) => Overlay<ShortNotificationView>(more == null ? "short_noti_key" : "short_noti_more")?.Show(text, icon, more);

    /// <summary>Tells that the power of a hero or helper changed.</summary>
    public static void ShowNotiPowerChange(float currentPower, float lastPower) =>
        Overlay<ShortNotificationPowerChange>("short_noti_power_change")?.Show(currentPower, lastPower);

    /// <summary>Takes a pooled overlay, "Prefabs/" and its key, and lays it over all windows. It goes by switching itself off.</summary>
    public static T? Overlay<T>(string key) where T : Element => PoolService.Spawn<T>("Prefabs/" + key, parent: Above);

    /// <summary>Where things lie over all windows.</summary>
    internal static SceneObject Above => notices.Object;

    /// <summary>
    /// Keeps the player waiting for an answer: <c>using (UILoader.ShowWaitingScreenLogin(8)) await Ask();</c>
    /// Several may be waited for at once, each no longer than its own time.
    /// </summary>
    public static IDisposable? ShowWaitingScreenLogin(float seconds = 30)
    {
        if (!IsWaiting) waiting = Overlay<ScreenWaiting>("screen_waiting");
        return waiting?.Await(seconds);
    }

    /// <summary>One of the answers is there, for who did not keep what <see cref="ShowWaitingScreenLogin"/> gave him.</summary>
    public static void CloseWaitingScreenLogin() => EventManager.Emit(EventName.Ui.CloseWaiting);
}
