namespace Lanternhold;

/// <summary>
/// A day of the first battle shows one kind of building: a hand points at its sign, and then at the button of the sheet. Any building that grows
/// meanwhile is a good one, and ends it; so does the night, and so it does when nobody wants it for a while, or there is no silver for it.
/// On the very first day its signs are the only ones so long, and the night waits.
/// </summary>
/// <param name="day">The first day on which it makes sense, counted from 0.</param>
/// <param name="level">What the building has already.</param>
abstract class TutorialBuildingStep(TutorialStep type, TutorialStep after, int unitId, int day, int level = 0) : TutorialData(type, after)
{
    /// <summary>Seconds after which somebody who builds nothing is let go.</summary>
    const float patience = 40;

    bool hasExplained;

    static bool IsDay => FirstBattle.IsOn && !FirstBattle.IsEvening && SceneConstant.IsInAnyBattle && NightAndDayManager.Instance is { isStartNight: false } && !ModeService.IsShowBattleResult;

    public override bool IsTime => IsDay && ModeService.CurrentWave >= day && BattleManager.mainBuilding is { Level: > 0 } && UILoader.IsNoModalShowed() && Ui.TakesInput;

    public override bool IsKnown => IsDay && Built > 0;

    int Built => BuildingService.GetBuildings(unitId).Count(building => building.Level > level);

    static int Levels => BuildingService.buildingDict.Values.Sum(static building => building.Level);

    /// <summary>The nearest one.</summary>
    BuildingDataContainer? Next => BuildingService.GetBuildings(unitId).Where(building => building.Level == level && BuildingService.CanBuild(building))
        .MinBy(static building => Vector2.Distance(building.UnitTransform.Position, Rider.Position ?? default));

    public override async Task Execute(CancellationToken end)
    {
        if (Next is not { } building) return;
        hasExplained = false;
        try
        {
            if (day == 0) Teach(unitId);
            Layer.words.Say(Words("_dialog_1"));
            await Show(building, end);
        }
        finally { if (day == 0 && !TutorialContainer.IsSceneOver) Teach(null); }
        if (!IsDay || Built == 0) return;
        var before = Levels;
        // the first silver that he spends as he likes: he is told for as long as he has it
        await Say("_dialog_2", end, () => !IsDay || Levels > before || !BuildingService.IsAnythingToBuild(), stays: day == 0);
    }

    /// <summary>Shows the signs of that kind alone, or all that can be used.</summary>
    static void Teach(int? unitId)
    {
        FirstBattle.Lesson = unitId;
        if (!IsDay) return;
        foreach (var building in BuildingService.buildingDict.Values) building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.SetActive();
        EventGamePlayManager.Emit(EventName.GamePlay.EnableBtnGoNight);
    }

    /// <summary>Until something is built, or won't be.</summary>
    async Task Show(BuildingDataContainer building, CancellationToken end)
    {
        var (before, until) = (Levels, Time.UnscaledNow + patience);
        var place = building.UnitTransform.Position;
        var (arrow, mark) = (TutorialArrowIndicator.Show(place), PoolService.Spawn<TutorialBuildingSlotIndicator>("Tutorial/tut_build_slot_indicator", place));
        SignRound.Pointed = building;
        try
        {
            PickStraitManager? shown = null;
            var wasCovered = false;
            for (var isFirst = true; IsDay && Levels == before && Time.UnscaledNow < until && BuildingService.CanBuild(building); isFirst = false)
            {
                var sheet = UILoader.IsInTransition ? shown : UILoader.TopModal as PickStraitManager;
                // a window that tells something else is read without a hand on it
                var isCovered = sheet == null ? !UILoader.IsNoModalShowed() : sheet.Exists() && sheet.Building.UnitId != unitId;
                if (isCovered) Layer.Hide();
                else if (isFirst || wasCovered || sheet != shown) Point(building, shown = sheet);
                wasCovered = isCovered;
                await Wait.Frames(1, end);
            }
        }
        finally
        {
            SignRound.Pointed = null;
            if (!TutorialContainer.IsSceneOver)
            {
                Layer.Hide();
                PoolService.Despawn(arrow);
                PoolService.Despawn(mark);
            }
        }
    }

    /// <summary>To the sign, or to the button of the sheet that it has opened.</summary>
    void Point(BuildingDataContainer building, PickStraitManager? sheet)
    {
        if (sheet?.Object.GetAll<PickStraitNewView>().FirstOrDefault() is { } form)
        {
            Layer.Show(() => form.buildBtn.OnWindow);
            Layer.words.Say(Words(hasExplained ? "_focus_pay" : "_focus_build"));
            hasExplained = true;
        }
        else if (building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot is { } slot) Layer.Show(() => slot.Shown?.OnWindow ?? default, told: () => slot.Shown?.gains.OnWindow ?? default);
    }
}

sealed class TutorialLogic3() : TutorialBuildingStep(TutorialStep.tut_3_build_house, TutorialStep.tut_1_try_move, 33001, day: 0);
sealed class TutorialLogic4() : TutorialBuildingStep(TutorialStep.tut_4_build_tower, TutorialStep.tut_3_build_house, 34001, day: 1);
sealed class TutorialLogic5() : TutorialBuildingStep(TutorialStep.tut_5_build_wall, TutorialStep.tut_4_build_tower, 35002, day: 2);
sealed class TutorialLogic6() : TutorialBuildingStep(TutorialStep.tut_6_upgrade_caslte, TutorialStep.tut_5_build_wall, 31001, day: 3, level: 1);
