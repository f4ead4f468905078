namespace Lanternhold;

/// <summary>
/// The panel in which the player decides how a building goes on: one column for each form of the next level, with its price as the button.
/// Closing it in any way costs nothing and lets the battle go on; whoever rides off, presses beside it or calls the night closes it too.
/// </summary>
public sealed class PickStraitManager : ModalGeneric<PickStraitProperty>
{
    public const string Key = "screen_pick_strait";
    /// <summary>Its height where there is something to choose, what it keeps free around that, and what a line above it takes: the buttons stay where they are.</summary>
    const float choice = 262, rim = 16, line = 52;
    public const float Highest = choice + line;

    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public Row choices = null!;

    /// <summary>Above the forms; a single one has its own.</summary>
    [Field(Required = true)] public DreadLine dread = null!;

    /// <summary>Until it has its answer.</summary>
    Listeners? battle;

    public static Task ShowStrait(BuildingDataContainer building) => UILoader.ShowModal(Key, new PickStraitProperty(building));

    public BuildingDataContainer Building => Property.building;

    /// <summary>When he could first see it. Who goes from form to form does.</summary>
    public double ShownAt { get; private set; }

    /// <summary>Whoever sends the hero elsewhere is done with it.</summary>
    int orders;

    /// <summary>The player has called for it, or gone from form to form by keys. Where arrows have only led the hero to it, the first key tells of the marked one, and the next builds that.</summary>
    bool isCalled;

    /// <summary>A key has answered before anybody can have read it: that counts as soon as he can.</summary>
    bool isEarly;

    /// <summary>What it asks for is of some use: only then a key says yes.</summary>
    public bool Pays => BuildingService.Pays(Building);

    /// <summary>It still waits for its answer, and there is silver for that.</summary>
    public bool IsToPay => battle != null && Pays && BuildingService.Missing(Building) <= 0;

    /// <summary>There are several forms.</summary>
    public bool IsChoice => Columns.Count > 1;

    List<PickStraitNewView> Columns => choices.Object.GetAll<PickStraitNewView>();

    PickStraitNewView? Chosen => Columns.Find(static column => column.IsChosen);
    PickStraitNewView? FirstOpen => Columns.Find(static column => !column.IsLocked);

    public static string MissingSilver(float silver) => Texts.Get("gameplay", "build_missing").Replace("{0}", $"{(int)MathF.Ceiling(silver)}");

    protected override void OnPropertySet()
    {
        (ShownAt, orders, isCalled) = (Time.UnscaledNow, Joystick.Orders, Sign is { } sign && SignRound.IsChosen(sign));
        var forms = BuildingService.Choices(Building);
        title.text = Texts.Get("building", $"building_name_{Building.UnitId}");
        var isChoice = forms.Count > 1;
        if (BuildingService.Opens(Building) is > 0 and var places) title.text = Texts.Get("battle", "opens", title.text, places);
        else if (isChoice && Building.Is(UnitTag.Castle)) title.text += $": {BuildingService.MoreHealth(Building)}";
        else if (BuildingService.Promises?.Invoke(Building) is { } promise) title.text += $": {promise}";
        var above = dread.Show(Building) && isChoice ? line : 0;
        dread.Object.SetActive(above > 0);
        (panel!.width, panel.height) = (SheetPlace.Width, (isChoice ? choice : SheetPlace.Single) + above);
        (choices.y, choices.width, choices.height) = (above / 2, panel.width - 2 * rim, panel.height - above - 2 * rim);
        choices.Fill<PickStraitNewView, TraitInfoContainer>(isChoice ? "Prefabs/pick_strait" : "Prefabs/pick_strait_single", forms,
            (column, form) => column.SetData(Building, form, isChoice, Build, Look));
        var columns = Columns;
        PickStraitNewView.Even(columns);
        if (isChoice) Button.Number(columns.ConvertAll(static column => column.buildBtn));
        Look(forms[0]);
        (battle ??= new() { { EventName.GamePlay.FinishDay, Close } }).Begin(EventGamePlayManager);
        // the window may be turned
        Screen.Resized += Settle;
        Settle();
        // it has come by itself, where somebody may be about to press something else: longer where that was a button
        if (!Input.IsByKeys && !isCalled) foreach (var column in columns) column.buildBtn.RestLightly(SeenButtons.HaveLain(column.buildBtn.OnWindowOnceShown) ? FirstSight.Surprise : FirstSight.Expected);
        // a mark is for keys: it recommends nothing
        if (isChoice && IsToPay && Input.IsByKeys) FirstOpen?.IsChosen = true;
    }

    void Settle() => SheetPlace.Lay(panel!);

    public override void OnFrame()
    {
        base.OnFrame();
        if (battle == null) return;
        if (Joystick.IsLed || Joystick.Orders != orders) Close();
        else if (isEarly && !IsFresh)
        {
            isEarly = false;
            Answer();
        }
    }

    /// <summary>The form at which he points, or else the marked one, or the only one: it may suit those who come tonight better than another.</summary>
    public Trait? Seen => (Columns.Find(static column => column.IsPointed) ?? Chosen ?? (IsChoice ? null : Columns.FirstOrDefault()))?.Form;

    /// <summary>Shows on the map what a form would bring, such as its reach.</summary>
    void Look(TraitInfoContainer form)
    {
        EventGamePlayManager.Emit(EventName.GamePlay.BuildingPickStraitShowInfo, Building.Unit);
        Building.Observer.Emit(UnitEventName.ShowInfoTrait, form.traitInfo.strait);
    }

    /// <summary>Its sign or a key says yes: builds the only form. Where there is something to choose, a key builds what is marked, once that can have been read; a finger chooses on the sheet.</summary>
    public void Answer()
    {
        if (IsChoice && !Input.IsByKeys)
        {
            AskAgain();
            return;
        }
        if (battle != null && IsChoice && (!isCalled || Chosen == null) && (Chosen ?? FirstOpen) is { } marked)
        {
            isCalled = true;
            marked.Choose();
            AskAgain();
            return;
        }
        if (battle != null && (Columns is [var only] ? only : FirstSight.IsNew(ShownAt, FirstSight.Surprise) ? null : Chosen) is { } chosen) chosen.buildBtn.Press();
        else AskAgain();
    }

    bool IsFresh => FirstSight.IsNew(ShownAt, SignRound.Seen);

    /// <summary>A key that may have come too early to mean it. Where there is something to choose that only shows what is marked.</summary>
    public void AnswerSoon()
    {
        isEarly = IsToPay && !IsChoice && IsFresh;
        AskAgain();
    }

    /// <summary>Arrows go from one form to the next. Says whether there are several.</summary>
    public bool Go(int by)
    {
        var columns = Columns;
        if (battle == null || columns.Count < 2) return false;
        var now = columns.FindIndex(static column => column.IsChosen);
        columns[now < 0 && by < 0 ? ^1 : Math.Clamp(now + by, 0, columns.Count - 1)].Choose();
        (ShownAt, isCalled) = (double.MinValue, true);
        return true;
    }

    /// <summary>It waits for an answer: that is to be seen. Two presses build everywhere else, here something is still to be said.</summary>
    public void AskAgain()
    {
        var columns = Columns;
        if (columns.Count > 1) title.text = Texts.Get("battle", "choose_form");
        panel!.Refuse();
        foreach (var column in columns) if (column.buildBtn.IsActive) column.buildBtn.Object.Swell(1.2f, .5f).On(Clock.Unscaled);
    }

    void Build(TraitInfoContainer form, Button pressed)
    {
        if (battle == null) return;
        // it stands as soon as the hero is there
        if (Sign is { IsHere: false } sign && IsToPay && !BuildingService.IsLocked(Building, form))
        {
            Close();
            WishList.Want(sign, WishState.Sure, form);
            return;
        }
        switch (Pays && !BuildingService.IsLocked(Building, form) && BuildingService.Missing(Building) > 0 ? BuildResult.NotEnoughSilver : BuildingService.Build(Building, form))
        {
            case BuildResult.Built: Decide(isBuilt: true); SheetPlace.Miss(panel!.height); Close(); break;
            case BuildResult.Locked: Refuse(pressed, "build_fail_lock_trait"); break;
            case BuildResult.TooLate: Refuse(pressed, "build_too_late"); break;
            case BuildResult.NotEnoughSilver: Refuse(pressed, "build_fail_not_enough_silver"); break;
            default: Close(); break;
        }
    }

    static void Refuse(Button pressed, string why)
    {
        pressed.Refuse();
        TooltipView.Show(pressed, Texts.Get("gameplay", why), "", PickStraitNewView.reading);
    }

    public void Close() => OnPressPop().Forget("Closing the build sheet");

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
    void Decide(bool isBuilt = false)
    {
        if (battle == null) return;
        battle.End();
        battle = null;
        Screen.Resized -= Settle;
        Building.Observer.Emit(UnitEventName.CancelPick);
        Building.Observer.Emit(UnitEventName.UpdateViewPreviewBuilding);
        if (isBuilt) return;
        Building.logic.UpgradeFail();
        // there it can be asked again
        Sign?.Nod();
    }

    BuildSlot? Sign => Building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown;
}

public sealed record PickStraitProperty(BuildingDataContainer building) : IModalProperty;
