namespace Lanternhold;

/// <summary>
/// Opens and closes windows by their keys. A key is also the name of the window's template, below "Screen/"; the window ends with its scene.
/// </summary>
public static class UILoader
{
    const int screens = 0, modals = 10, notices = 20;

    static UILoader() => Host.AtEnd(() => Asked = null);

    /// <summary>A window or notice was asked for, with what it shows.</summary>
    public static event Action<string, object?>? Asked;

    /// <summary>Opens a full window in place of the one before.</summary>
    public static async Task ShowScreen(string screenKey, object? property = null)
    {
        var layer = Layer(screens);
        SceneObject[] before = [.. layer.Children];
        await Open(layer, screenKey, property);
        foreach (var old in before) old.Destroy();
    }

    /// <summary>Opens a window on top of all others.</summary>
    public static Task ShowModal(string screenKey, object? property = null, bool showWithAnimation = true) => Open(Layer(modals), screenKey, property);

    /// <summary>Closes the modal of that key, or the top one.</summary>
    public static Task PopModal(string location = "", bool showWithAnimation = true)
    {
        SoundManager.Play(SoundUI.sfx_ui_back);
        Layer(modals).Children.LastOrDefault(window => location == "" || window.Name == location)?.Destroy();
        EventManager.Emit(EventName.Ui.PopModalHomeCheck);
        return Task.CompletedTask;
    }

    /// <summary>Tells the player something in passing. The text is shown as it is.</summary>
    public static void ShowNotification(string notification) => ShowNotificationWithIcon(notification, "");

    public static void ShowNotificationWithIcon(string notification, string icon)
    {
        Asked?.Invoke("short_noti_key", notification);
        PoolService.Spawn<ShortNotificationView>("Prefabs/short_noti_key", parent: Layer(notices))?.Show(notification, icon);
    }

    /// <summary>Tells that the power of a hero or helper changed.</summary>
    public static void ShowNotiPowerChange(float currentPower, float lastPower) =>
        PoolService.Spawn<ShortNotificationPowerChange>("Prefabs/short_noti_power_change", parent: Layer(notices))?.Show(currentPower, lastPower);

    static Task Open(SceneObject layer, string key, object? property)
    {
        Asked?.Invoke(key, property);
        if (Assets.Load<Template>("Screen/" + key)?.Create(layer) is not { } window) return Task.CompletedTask;
        window.Name = key;
        window.Get<Modal>()?.SetProperty(property);
        return Task.CompletedTask;
    }

    /// <summary>The canvas that windows of a kind lie on.</summary>
    static SceneObject Layer(int order)
    {
        var name = $"windows {order}";
        if (Scenes.Find(name) is { } layer) return layer;
        layer = new SceneObject(name);
        layer.Add<Canvas>().order = order;
        return layer;
    }
}
