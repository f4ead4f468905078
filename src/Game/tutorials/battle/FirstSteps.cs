namespace Lanternhold;

/// <summary>In the very first battle a sentence says what to do next, where no step of Oda's does.</summary>
static class FirstSteps
{
    /// <summary>The first night that ends only when the hero rides out: towers do not reach everybody.</summary>
    const int archers = 2;

    static readonly Listeners battle = new()
    {
        // a battle that is taken up again learns its day only after the beginning
        { EventName.GamePlay.AfterInitGamePlay, static () => { if (!ResumeCampaignService.IsResumed) Say("first_build"); } },
        { EventName.GamePlay.ResumeData, static () => { if (ResumeCampaignService.IsResumed && ModeService.CurrentWave == 0) Built().Forget("What to do on a day that begins anew"); } },
        { EventName.GamePlay.Building.BuildOrUpgradeSuccess, static () => Built().Forget("What to do after building") },
        { EventName.GamePlay.StartNight, static () =>
        {
            Say(ModeService.CurrentWave == archers ? "first_archers" : null);
            if (ModeService.CurrentWave < archers && !hasStruck) TellOfSkill().Forget("What the red button does");
        } },
        { EventName.GamePlay.StartDay, static () => { if (ModeService.CurrentWave == 1) Say("first_morning"); } },
        { EventName.GamePlay.FinishDay, static () => Say(null) }, { EventName.GamePlay.FinishNight, static () => Say(null) },
        { EventName.GamePlay.Win, static () => Say(null) }, { EventName.GamePlay.Lose, static () => Say(null) },
    };

    /// <summary>Who has cast his skill knows what it does.</summary>
    static readonly Listeners hero = new() { { UnitEventName.ActiveSkillStart, static () => { if (ModeService.CurrentWave < archers) Say(null); hasStruck = true; } } };
    static bool hasStruck;

    sealed class Service() : BattleService(Begin, static () => { battle.End(); hero.End(); }, Beginning.Map);

    static string? said;

    static void Begin()
    {
        (said, hasStruck) = (null, false);
        if (!FirstBattle.IsOn) return;
        battle.Begin(EventGamePlayManager);
        if (BattleManager.mainHero is { } rider) hero.Begin(rider.Observer);
    }

    /// <summary>As soon as its button shines: before that nobody is near, and a press does nothing.</summary>
    static async Task TellOfSkill()
    {
        if (Scenes.Find<SkillButton>() is not { } skill) return;
        await Wait.Until(() => hasStruck || !BattleManager.IsNight || skill.IsReady, SceneLoadAsync.WhileScene);
        if (!hasStruck && BattleManager.IsNight) Say("first_night");
    }

    static async Task Built()
    {
        // the building is still being paid
        await Wait.Frames(1, SceneLoadAsync.WhileScene);
        EventGamePlayManager.Emit(EventName.GamePlay.EnableBtnGoNight);
        if (NightAndDayManager.Instance is not { isStartNight: false }) return;
        Say(ModeService.CurrentWave > 0 ? null : BattleManager.mainBuilding is { Level: 0 } ? "first_build" : FirstBattle.IsBeforeNight ? "first_tower" : BuildingService.IsAnythingToBuild() ? "first_dusk" : "first_ready");
    }

    static void Say(string? key)
    {
        if (said != null && TutorialLayer.Current.words.IsSaying(said)) TutorialLayer.Current.words.Hush();
        said = null;
        // days are Oda's as long as she teaches, once the keep stands
        if (key == null || FirstBattle.IsEvening || TutorialContainer.IsRunning || TutorialContainer.IsTeaching && key is not ("first_build" or "first_night" or "first_archers")) return;
        // who rides out has read it, and needs to see where
        TutorialLayer.Current.words.Say(said = Texts.Get("battle", key), stays: key != "first_archers");
    }
}
