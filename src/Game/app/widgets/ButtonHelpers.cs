namespace Lanternhold;

// What a button in a template can do without code: these stand inside it.

/// <summary>Opens a window: <c>&lt;ButtonShowScreenHelper screenKey="screen_shop" /&gt;</c></summary>
public sealed class ButtonShowScreenHelper : Component
{
    [Field(Required = true, Names = typeof(Window))] public string screenKey = "";
    [Field] public bool isScreen, isRequireInternet;

    public override void OnCreate() => Get<Button>()!.Clicked += Show;

    void Show()
    {
        if (isRequireInternet && !CloudServicesUtility.IsConnected) UILoader.ShowNotification(Texts.Get("common", "internet_require"));
        else (isScreen ? UILoader.ShowScreen(screenKey) : UILoader.ShowModal(screenKey)).Forget();
    }
}

/// <summary>Emits events on the global bus, or on that of the battle.</summary>
public sealed class ButtonEmitEvent : Component
{
    [Field(Required = true, Names = typeof(EventName))] public List<string> eventIdList = [];
    [Field] public bool isGamePlay;

    public override void OnCreate() => Get<Button>()!.Clicked += () =>
    {
        foreach (var name in eventIdList) (isGamePlay ? EventGamePlayManager : EventManager).Emit(name);
    };
}

/// <summary>Tells something in passing.</summary>
public sealed class ButtonShortNotiHelper : Component
{
    [Field(Required = true)] public string text = "";

    public override void OnCreate() => Get<Button>()!.Clicked += () => UILoader.ShowNotification(text);
}
