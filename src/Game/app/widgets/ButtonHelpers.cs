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
        if (isRequireInternet && !CloudServicesUtility.IsConnected) UILoader.ShowNotification("common", "internet_require");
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
        foreach (var name in eventIdList) (isGamePlay ? EventGamePlayManager : EventManager).Emit(new Event(name));
    };
}

/// <summary>Tells something in passing.</summary>
public sealed class ButtonShortNotiHelper : Component
{
    [Field(Required = true)] public string text = "";

    public override void OnCreate() => Get<Button>()!.Clicked += () => UILoader.ShowNotification(text);
}

/// <summary>
/// Buttons of which one is picked, the first at the beginning: only its mark and its page are shown. For tabs there is <see cref="TabHelper"/>.
/// </summary>
public class ButtonContainer : Component
{
    [Field(Required = true)] public List<Button> btnList = [];
    /// <summary>A mark for each button, and as far as there are any, its page and its text.</summary>
    [Field] public List<Element> on = [], scrollerList = [];
    [Field] public List<Text> text = [];
    [Field] public Tint onColor = Tint.White, offColor = Tint.White;
    /// <summary>Emitted with the number of each button that is picked; "None" for nothing.</summary>
    [Field] public string eventName = "None";

    public int currentPick { get; private set; }

    public override void OnCreate()
    {
        for (var i = 0; i < btnList.Count; i++)
        {
            var number = i;
            btnList[i].Clicked += () => UpdateView(number);
        }
        UpdateView(0);
    }

    public void UpdateView(int pick)
    {
        currentPick = pick;
        if (eventName != "None") EventManager.Emit(new Event<int>(eventName), pick);
        for (var i = 0; i < on.Count; i++) on[i].Object.SetActive(i == pick);
        for (var i = 0; i < scrollerList.Count; i++) scrollerList[i].Object.SetActive(i == pick);
        for (var i = 0; i < text.Count; i++) text[i].colour = i == pick ? onColor : offColor;
    }
}
