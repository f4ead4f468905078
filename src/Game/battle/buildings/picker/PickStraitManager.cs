namespace Lanternhold;

/// <summary>
/// The sheet in which the player decides how a building goes on: one column for each form of the next level, with its price as the button.
/// Closing it in any way costs nothing and lets the battle go on; whoever rides off, presses beside it or calls the night closes it too.
/// </summary>
public sealed class PickStraitManager : ModalGeneric<PickStraitProperty>
{
    public const string Key = "screen_pick_strait";
    const float columnWidth = 236, columnHeight = 412, choiceWidth = 700, singleWidth = 960, singleHeight = 280, sides = 72, around = 236, aroundChoice = 102;

    /// <summary>How much of an upright picture it leaves free above it, where there is nothing to choose.</summary>
    public static float Above => (Ui.Size.Y - SheetPlace.Night - singleHeight - around - SheetPlace.Tab) * Screen.Scale / Camera.Window.Height;

    [Field(Required = true)] public Text title = null!, words = null!;
    [Field(Required = true)] public Row choices = null!, levels = null!;

    bool isDecided;
    Listeners? battle;

    public static Task ShowStrait(BuildingDataContainer building) => UILoader.ShowModal(Key, new PickStraitProperty(building));

    public BuildingDataContainer Building => Property.building;

    public double ShownAt { get; private set; }

    public static string MissingSilver(float silver) => Texts.Get("gameplay", "build_missing").Replace("{0}", $"{(int)MathF.Ceiling(silver)}");

    protected override void OnPropertySet()
    {
        ShownAt = Time.UnscaledNow;
        var forms = BuildingService.Choices(Building);
        title.text = Texts.Get("building", $"building_name_{Building.UnitId}");
        var missing = Building.Price - EconomyInGameService.coinInGamePlay;
        words.text = missing > 0 ? MissingSilver(missing)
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
        // the window may be turned
        Screen.Resized += Settle;
        Settle();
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
        // the picture of an upright window rises until building and hero are seen above the sheet
        CameraFollow.Instance?.lifted = Wide.IsNow ? 0 : SheetPlace.Lift((BattleManager.mainHero?.UnitTransform ?? Building.UnitTransform).Position, panel!.height);
        if (Joystick.IsAsked) Close();
    }

    /// <summary>Shows on the map what a form would bring, such as its reach.</summary>
    void Look(TraitInfoContainer form)
    {
        ShowLevels(form);
        Building.Observer.Emit(UnitEventName.ShowInfoTrait, form.traitInfo.strait);
    }

    /// <summary>It waits for an answer that the player can give.</summary>
    public bool CanAnswer => battle != null && BuildingService.CanBuild(Building);

    /// <summary>Its sign or a key says yes: builds the only form. Where there is something to choose, it wants a choice.</summary>
    public void Answer()
    {
        if (battle != null && choices.Object.GetAll<PickStraitNewView>() is [var only]) only.buildBtn.Press();
        else panel!.Refuse();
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
    void Decide()
    {
        if (Property == null || battle == null) return;
        battle.End();
        battle = null;
        CameraFollow.Instance?.lifted = 0;
        Screen.Resized -= Settle;
        Building.Observer.Emit(UnitEventName.CancelPick);
        Building.Observer.Emit(UnitEventName.UpdateViewPreviewBuilding);
        if (!isDecided) Building.logic.UpgradeFail();
        isDecided = true;
    }
}

public sealed record PickStraitProperty(BuildingDataContainer building) : IModalProperty;
