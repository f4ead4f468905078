namespace Lanternhold;

/// <summary>
/// The sheet in which the player decides how a building goes on: one column for each form of the next level, with its price as the button.
/// Closing it in any way costs nothing and lets the battle go on.
/// </summary>
public sealed class PickStraitManager : ModalGeneric<PickStraitProperty>
{
    public const string Key = "screen_pick_strait";
    const float columnWidth = 236, columnHeight = 580, singleWidth = 960, singleHeight = 280, around = 236;

    [Field(Required = true)] public Text title = null!, words = null!;
    [Field(Required = true)] public Row choices = null!, levels = null!;

    bool isDecided;
    Listeners? battle;

    public static Task ShowStrait(BuildingDataContainer building) => UILoader.ShowModal(Key, new PickStraitProperty(building));

    BuildingDataContainer Building => Property.building;

    protected override void OnPropertySet()
    {
        var forms = BuildingService.Choices(Building);
        title.text = Texts.Get("building", $"building_name_{Building.UnitId}");
        var missing = (int)MathF.Ceiling(BuildingService.GetUpgradeCost(BuildingService.CurrentSet, Building.UniqueId, EnumBase.BuildingStatTypeInCsv.BuildingCost) - EconomyInGameService.coinInGamePlay);
        words.text = missing > 0 ? Texts.Get("gameplay", "build_missing").Replace("{0}", missing.ToString())
            : Texts.Get("gameplay", forms.Count > 1 ? "pick_trait" : Building.Level == 0 ? "build_here" : "build_more");
        var isChoice = forms.Count > 1;
        (choices.width, choices.height) = isChoice ? (forms.Count * columnWidth, columnHeight) : (singleWidth, singleHeight);
        levels.width = choices.width;
        panel!.height = choices.height + around;
        choices.Fill<PickStraitNewView, TraitInfoContainer>(isChoice ? "Prefabs/pick_strait" : "Prefabs/pick_strait_single", forms,
            (column, form) => column.SetData(Building, form, isChoice ? 1 : 2, Build, Look));
        // nearly one measure for all: the higher ones look higher, and no low one looks like a toy
        var looks = choices.Object.GetAll<PickStraitNewView>().Select(static column => column.look).ToList();
        foreach (var look in looks) look.scale = Math.Min(look.Fitting, looks.Min(static other => other.Fitting) * 1.4f);
        if (forms.Count > 0) ShowLevels(forms.Find(form => !BuildingService.IsLocked(Building, form)) ?? forms[0]);
        (battle ??= new() { { EventName.GamePlay.FinishDay, Close } }).Begin(EventGamePlayManager);
        if (CameraFollow.Instance is not { } camera) return;
        // the building stays in sight above the sheet
        camera.stop = true;
        var place = Building.UnitTransform.Position - new Vector2(0, Camera.Size * (isChoice ? .46f : .34f));
        Tween.To(this, static _ => Camera.Position, static (_, at) => Camera.Position = at, place, .5f).On(Clock.Unscaled);
    }

    /// <summary>Shows on the map what a form would bring, such as its reach.</summary>
    void Look(TraitInfoContainer form)
    {
        ShowLevels(form);
        Building.Observer.EmitEventData(UnitEventName.ShowInfoTrait, form.traitInfo.strait);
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
            case BuildResult.Locked: UILoader.ShowNotification(Texts.Get("gameplay", "build_fail_lock_trait")); break;
            case BuildResult.NotEnoughSilver: UILoader.ShowNotification(Texts.Get("gameplay", "build_fail_not_enough_silver")); break;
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
        if (CameraFollow.Instance is { } camera) camera.stop = false;
        Building.Observer.EmitEvent(UnitEventName.CancelPick);
        Building.Observer.EmitEvent(UnitEventName.UpdateViewPreviewBuilding);
        if (!isDecided) Building.logic.UpgradeFail();
        isDecided = true;
    }
}

public sealed record PickStraitProperty(BuildingDataContainer building) : IModalProperty;
