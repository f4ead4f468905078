namespace Lanternhold;

/// <summary>After the first battle: where the books are. What he chooses there is his own affair, and nothing lies over it.</summary>
sealed class TutorialLogic7() : TutorialWindowStep(TutorialStep.tut_7_upgrade_research, TutorialStep.tut_1_try_move, "", new TutorialView("", ModalKey.BuildingResearch, IsPressed: true))
{
    public override bool IsKnown => UILoader.TopModal?.Object.Name == ModalKey.BuildingResearch;
    protected override bool IsReady => FeatureService.IsUnlockFeature(FeatureType.BuildingResearch) && FeatureService.IsShowedFeature(FeatureType.BuildingResearch) && NotificationService.HasNews(ModalKey.BuildingResearch);
}

/// <summary>Once the first thing can be opened with notes.</summary>
sealed class TutorialLogic8() : TutorialWindowStep(TutorialStep.tut_8_unlock_research, TutorialStep.tut_7_upgrade_research, ModalKey.BuildingResearch, new TutorialView("", first, IsPressed: true))
{
    const string first = "node_101";
    const int price = 15;

    protected override bool IsReady => WorldMapService.IsPassed(101004) && MoneyService.GetMoney(MoneyType.ResearchPoint).number >= price && UILoader.TopModal?.Object.Find(first) is { ActiveInHierarchy: true };
}

/// <summary>The country around the keep: between two battles he may ride wherever he likes. Who has done so needs no words.</summary>
sealed class TutorialLogic9() : TutorialWindowStep(TutorialStep.tut_9_move_home_menu, TutorialStep.tut_7_upgrade_research, "")
{
    static bool GoesOn => Joystick.IsAsked || UILoader.TopModal != null;

    public override bool IsKnown => SceneConstant.IsInHomeScene && Joystick.IsAsked;
    protected override bool IsReady => Rider.Position != null;

    protected override async Task Show(CancellationToken end)
    {
        if (Rider.Position is { } rider) Layer.ShowWay(rider + Vector2.UnitY);
        await Say("", end, static () => GoesOn);
    }
}

/// <summary>The first fishing hole, as far as the first cast. From then on time runs, and nothing covers the water.</summary>
sealed class TutorialLogic26() : TutorialWindowStep(TutorialStep.tut_26_mini_game_fishing, null, "screen_mini_game_fishing",
    new(null, "btn_play", IsPressed: true), new(null, "btnStart", IsPressed: true))
{
    protected override bool IsUrgent => true;
}

/// <summary>What a helper has, part by part.</summary>
sealed class TutorialLogic32() : TutorialWindowStep(TutorialStep.tut_32_upgrade_pet, null, "screen_pet_list",
    new("", "petPreview"), new("_focus_pet_stat", "buttonPetSkillViewShow"), new("_focus_pet_bonus_stat", "buttonPetUpgradeEffectDetailShow"),
    new("_focus_pet_passive", "buttonPetPassiveShow"), new("_focus_pet_level_up", "btnUpgrade"), new("_focus_pet_reset_level", "buttonPetLevelReverse"))
{
    protected override bool IsReady => UILoader.TopModal?.Object.Find("btnUpgrade") is { ActiveInHierarchy: true };
}

/// <summary>And its habits.</summary>
sealed class TutorialLogic33() : TutorialWindowStep(TutorialStep.tut_33_passive_pet, TutorialStep.tut_32_upgrade_pet, "screen_pet_list",
    new("_focus_button_show_passive", "buttonPetPassiveShow", IsPressed: true), new("_focus_rarity", "habits"), new("_focus_rate", "rates"));
