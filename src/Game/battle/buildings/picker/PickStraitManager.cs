namespace Lanternhold;

/// <summary>
/// The sheet in which the player decides how a building goes on: one column for each form of the next level, with its price as the button.
/// Closing it in any way costs nothing and lets the battle go on; whoever rides off, presses beside it or calls the night closes it too.
/// </summary>
public sealed class PickStraitManager : ModalGeneric<PickStraitProperty>
{
    public const string Key = "screen_pick_strait";
    const float columnWidth = 236, columnHeight = 412, choiceWidth = 700, singleWidth = 960, singleHeight = 280, sides = 72, around = 236, aroundChoice = 102;

    /// <summary>Seconds for which a second press on the sign is one, though the picture has made room and the sheet lies there by now.</summary>
    const float twice = .5f;

    /// <summary>Seconds until its player has seen what the Space key buys, and where people ride through also a press.</summary>
    const float seen = .5f;

    double shownAt;

    /// <summary>How much of an upright window it leaves free above it, where there is nothing to choose.</summary>
    public static float Above => 1 - (SheetPlace.Night + singleHeight + around + SheetPlace.Tab) / Ui.Size.Y;

    [Field(Required = true)] public Text title = null!, words = null!;
    [Field(Required = true)] public Row choices = null!, levels = null!;

    bool isDecided, isPressed;
    Listeners? battle;

    public static Task ShowStrait(BuildingDataContainer building) => UILoader.ShowModal(Key, new PickStraitProperty(building));

    public BuildingDataContainer Building => Property.building;

    protected override void OnPropertySet()
    {
        shownAt = Time.UnscaledNow;
        var forms = BuildingService.Choices(Building);
        title.text = Texts.Get("building", $"building_name_{Building.UnitId}");
        var missing = (int)MathF.Ceiling(Building.Price - EconomyInGameService.coinInGamePlay);
        words.text = missing > 0 ? Texts.Get("gameplay", "build_missing").Replace("{0}", missing.ToString())
            : Texts.Get("gameplay", forms.Count > 1 ? "pick_trait" : Building.Level == 0 ? "build_here" : "build_more");
        var isChoice = forms.Count > 1;
        (choices.width, choices.height) = isChoice ? (Math.Max(choiceWidth, forms.Count * columnWidth), columnHeight) : (singleWidth, singleHeight);
        levels.width = choices.width;
        (panel!.width, panel.height) = (choices.width + sides, choices.height + (isChoice ? aroundChoice : around));
        words.Object.SetActive(!isChoice);
        levels.Object.SetActive(!isChoice);
        choices.Fill<PickStraitNewView, TraitInfoContainer>(isChoice ? "Prefabs/pick_strait" : "Prefabs/pick_strait_single", forms,
            (column, form) => column.SetData(Building, form, isChoice, Build, Look));
        // nearly one measure for all: the higher ones look higher, and no low one looks like a toy
        var columns = choices.Object.GetAll<PickStraitNewView>();
        var looks = columns.ConvertAll(static column => column.look);
        foreach (var look in looks) look.scale = Math.Min(look.Fitting, looks.Min(static other => other.Fitting) * 1.4f);
        if (isChoice) Button.Number(columns.ConvertAll(static column => column.buildBtn));
        Even(columns.ConvertAll(static column => column.desLocalize));
        if (forms.Count > 0) ShowLevels(forms.Find(form => !BuildingService.IsLocked(Building, form)) ?? forms[0]);
        (battle ??= new() { { EventName.GamePlay.FinishDay, Close } }).Begin(EventGamePlayManager);
        WorldPointer.Pressed += PressBeside;
        WorldPointer.Released += PressedBeside;
        Input.Happened += OnKey;
        // the window may be turned
        Screen.Resized += Settle;
        Settle();
        if (!Wide.IsNow && Building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown is { } sign) HearAgain(sign.OnWindow).Forget("A second press on a sign");
    }

    /// <summary>Beside each other they are read in one size.</summary>
    static void Even(List<Text> texts)
    {
        var least = texts.Select(static text => text.ShownSize).DefaultIfEmpty().Min();
        foreach (var text in texts) text.size = least;
    }

    /// <summary>Goes to its place in this window.</summary>
    void Settle()
    {
        if (Wide.IsNow)
        {
            var (at, scale) = SheetPlace.Beside(Building, new(panel!.width, panel.height));
            (panel.anchor, panel.x, panel.y, panel.Object.LocalScale) = (Anchor.TopLeft, at.X, at.Y, new(scale));
        }
        else (panel!.anchor, panel.x, panel.y, panel.Object.LocalScale) = (Anchor.Bottom, 0, -SheetPlace.Night, Vector2.One);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (battle == null) return;
        Lift(Wide.IsNow ? 0 : SheetPlace.Lift((BattleManager.mainHero?.UnitTransform ?? Building.UnitTransform).Position, panel!.height));
        if (Joystick.IsAsked) Close();
    }

    /// <summary>For a moment the place where the sign was still means the sign.</summary>
    async Task HearAgain(Rect sign)
    {
        var place = new SceneObject("sign", Object).Add<Group>();
        (place.anchor, place.x, place.y, place.width, place.height) = (Anchor.TopLeft, sign.X / Screen.Scale, sign.Y / Screen.Scale, sign.Width / Screen.Scale, sign.Height / Screen.Scale);
        place.Touch.Click = _ => Answer(Building);
        await Wait.Seconds(twice, Clock.Unscaled, WhileAlive);
        place.Object.Destroy();
    }

    /// <summary>The picture of an upright window rises until building and hero are seen above the sheet.</summary>
    static void Lift(float units) => CameraFollow.Instance?.lifted = units;

    void PressBeside(WorldPress press) => isPressed = true;

    /// <summary>Who held on to the sign until the sheet came only lets go of that.</summary>
    void PressedBeside(WorldPress press) { if (press.IsTap && isPressed && battle != null) Close(); }

    /// <summary>Shows on the map what a form would bring, such as its reach.</summary>
    void Look(TraitInfoContainer form)
    {
        ShowLevels(form);
        Building.Observer.Emit(UnitEventName.ShowInfoTrait, form.traitInfo.strait);
    }

    /// <summary>Its sign was pressed once more: builds, where there is nothing to choose.</summary>
    public void Answer(BuildingDataContainer building)
    {
        if (building != Building || battle == null || choices.Object.GetAll<PickStraitNewView>() is not [var only]) return;
        isPressed = false;
        if (BuildSlot.IsOnRoad(building) && !IsSeen) return;
        only.buildBtn.Press();
    }

    bool IsSeen => Time.UnscaledNow >= shownAt + seen;

    /// <summary>It waits for an answer that the player can give.</summary>
    public bool CanAnswer => battle != null && BuildingService.CanBuild(Building);

    /// <summary>The Enter key: builds the only form, and where there is something to choose says that it wants a choice.</summary>
    public void Confirm()
    {
        if (!IsSeen || choices.Object.GetAll<PickStraitNewView>().Count > 1) panel!.Object.Shake(.25f, new(10, 6, 0));
        else Answer(Building);
    }

    /// <summary>A key that is held means the same as a held finger.</summary>
    void OnKey(InputEvent e)
    {
        if (e is { Kind: InputKind.KeyDown, Key: Engine.Key.Space } && (e.Repeats ? Time.UnscaledNow >= shownAt + BuildingPresses.Meant : IsSeen)) Answer(Building);
    }

    void ShowLevels(TraitInfoContainer form)
    {
        levels.Fill<PickLevelView, BuildingLevel>("Prefabs/pick_level", BuildingLevel.Of(Building, form.traitInfo), static (view, level) => view.SetData(level));
        EventGamePlayManager.Emit(EventName.GamePlay.BuildingPickStraitShowInfo, Building.Unit);
    }

    void Build(TraitInfoContainer form)
    {
        if (isDecided) return;
        switch (BuildingService.Build(Building, form))
        {
            case BuildResult.Built: isDecided = true; Close(); break;
            case BuildResult.Locked: UILoader.ShowNotification("gameplay", "build_fail_lock_trait"); break;
            case BuildResult.NotEnoughSilver: UILoader.ShowNotification("gameplay", "build_fail_not_enough_silver"); break;
            default: Close(); break;
        }
    }

    void Close() => OnPressPop().Forget("Closing the build sheet");

    public override Task OnPressPop()
    {
        Decide();
        return UILoader.PopModal(Object.Name);
    }

    public override void OnDestroy()
    {
        Decide();
        base.OnDestroy();
    }

    /// <summary>Lets go of everything that was held for the question.</summary>
    void Decide()
    {
        if (Property == null || battle == null) return;
        battle.End();
        battle = null;
        Lift(0);
        WorldPointer.Pressed -= PressBeside;
        WorldPointer.Released -= PressedBeside;
        Input.Happened -= OnKey;
        Screen.Resized -= Settle;
        Building.Observer.Emit(UnitEventName.CancelPick);
        Building.Observer.Emit(UnitEventName.UpdateViewPreviewBuilding);
        if (!isDecided) Building.logic.UpgradeFail();
        isDecided = true;
    }
}

public sealed record PickStraitProperty(BuildingDataContainer building) : IModalProperty;
