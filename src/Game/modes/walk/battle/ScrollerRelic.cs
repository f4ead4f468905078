namespace Lanternhold;

/// <summary>
/// At the edge of a battle: the player's relics. By night a press or the key of its number uses one, by day a press tells what it does.
/// It is there when there are any, and slides away when he wants it to.
/// </summary>
public sealed class ScrollerRelic : Group
{
    static readonly Key[] keys = [Key.D1, Key.D2, Key.D3, Key.D4];
    const float sliding = .3f, away = -260;

    /// <summary>How much is left of it over a fight, and how quickly that changes.</summary>
    const float through = .4f, hurry = 5;

    [Field(Required = true)] public Element openObj = null!, list = null!;
    [Field(Required = true)] public Button openBtn = null!, hideBtn = null!;

    bool isOpen = true;

    internal sealed class Service() : BattleService(Show, hour: Beginning.Ready);

    static void Show()
    {
        if (ModeService.ModeType == ModeType.Adventure && Scenes.Find<HoldContainer>() is { } hud) Assets.Load<Template>("GamePlay/Hud/relic_bar")?.Create(hud.canvas.Object);
    }

    public override void OnCreate()
    {
        base.OnCreate();
        (openBtn.Clicked, hideBtn.Clicked) = (() => Slide(true), () => Slide(false));
        new Listeners { { EventName.GamePlay.StartNight, CheckOpen }, { EventName.GamePlay.StartDay, CheckOpen }, { EventName.GamePlay.UseRelic, UpdateView } }.Begin(EventGamePlayManager, WhileAlive);
        Input.Happened += OnKey;
        HudRoom.Add(openObj);
        CheckOpen();
    }

    public override void OnDestroy()
    {
        Input.Happened -= OnKey;
        base.OnDestroy();
    }

    public override void OnLateFrame()
    {
        var step = Time.UnscaledDelta * hurry;
        openObj.opacity = Math.Clamp(openObj.opacity + (Places.IsOnFight(Places.Scaled(openObj.OnWindow)) ? -step : step), through, 1);
    }

    static bool IsOpen => RelicAdventureService.GetAllRelicConfig().Any(static relic => AdventureService.GetRelicNumber(relic.id) > 0);

    /// <summary>Each day and each night: with something in it, it is at hand.</summary>
    void CheckOpen()
    {
        UpdateView();
        Object.SetActive(IsOpen);
        if (IsOpen && !isOpen) Slide(true);
    }

    void UpdateView() => list.Fill<RelicView, RelicConfig>("Prefabs/relic_view", RelicAdventureService.GetAllRelicConfig(), static (view, relic) => view.SetData(relic));

    void Slide(bool open)
    {
        isOpen = open;
        openBtn.Object.SetActive(!open);
        openObj.Object.MoveLocalTo(new(open ? 0 : away, 0), sliding).With(open ? Ease.OutBack : Ease.InQuad).On(Clock.Unscaled);
    }

    void OnKey(InputEvent e)
    {
        if (e.Kind == InputKind.KeyDown && Array.IndexOf(keys, e.Key) is >= 0 and var number && UILoader.IsNoModalShowed()) list.Object.GetAll<RelicView>().ElementAtOrDefault(number)?.OnClick();
    }
}

/// <summary>One of them, and how many there are.</summary>
public sealed class RelicView : Group
{
    const float words = 3;

    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text amountTxt = null!, key = null!;
    [Field(Required = true)] public Element hide = null!;
    [Field(Required = true)] public Button click = null!;

    RelicConfig relic = null!;

    public void SetData(RelicConfig relic)
    {
        this.relic = relic;
        var count = AdventureService.GetRelicNumber(relic.id);
        (icon.picture, amountTxt.text, key.text) = (relic.GetIconPath(), $"{count}", Input.IsMouse && Input.HasKeys ? $"{relic.id}" : "");
        hide.Object.SetActive(count < 1);
        click.Clicked = OnClick;
    }

    public void OnClick()
    {
        if (!RelicAdventureService.CanUse) TooltipView.Show(this, relic.GetLocalizeName(), relic.GetLocalize(ColorUtils.Green), words);
        else if (!RelicAdventureService.ExecuteRelic(relic.id)) UILoader.ShowNotification("common", "not_enough");
    }
}
