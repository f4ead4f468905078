namespace Lanternhold;

/// <summary>In the very first battle one sentence at a time says what to do next.</summary>
public sealed class FirstSteps : BattleListener
{
    /// <summary>The first night that ends only when the hero rides out: towers do not reach everybody.</summary>
    const int archers = 2;

    const float lower = 152;

    /// <summary>Seconds in which a sentence is read, and in which it makes way or comes back.</summary>
    const float reading = 5, fading = .25f;

    HoldContainer? hud;
    Listeners? hero;
    List<BuildSlot> signs = [];
    double saidAt;

    [Field(Required = true)] public Element plate = null!;
    [Field(Required = true)] public Text words = null!;

    public override void OnCreate()
    {
        Say(null);
        if (!FirstBattle.IsOn) return;
        hud = Object.GetAbove<HoldContainer>();
        // a battle that is taken up again learns its day only after the beginning
        Hear(EventName.GamePlay.AfterInitGamePlay, () =>
        {
            if (!ResumeCampaignService.IsResumed) Say("first_build");
            // the first night's sentence is about the skill: who has cast it knows
            (hero = new() { { UnitEventName.ActiveSkillStart, () => { if (ModeService.CurrentWave == 0) Say(null); } } }).Begin(BattleManager.mainHero!.Observer);
        });
        Hear(EventName.GamePlay.ResumeData, () => { if (ResumeCampaignService.IsResumed && ModeService.CurrentWave == 0) Built().Forget("What to do on a day that begins anew"); });
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, () => Built().Forget("What to do after building"));
        Hear(EventName.GamePlay.StartNight, () => Say(ModeService.CurrentWave switch { 0 => "first_night", archers => "first_archers", _ => null }));
        Hear(EventName.GamePlay.StartDay, () => { if (ModeService.CurrentWave == 1) Say("first_morning"); });
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.FinishDay, EventName.GamePlay.FinishNight, EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Say(null));
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        hero?.End();
    }

    /// <summary>
    /// It makes way for windows, once it is read for signs behind it, and for hold and fight down to where the button of the night is at other times.
    /// An upright window has its thumbs there.
    /// </summary>
    public override void OnFrame()
    {
        if (!plate.IsActive) return;
        plate.opacity = !UILoader.IsNoModalShowed() ? 0 : Math.Clamp(plate.opacity + Time.UnscaledDelta / (Time.UnscaledNow > saidAt + reading && CoversSign() ? -fading : fading), 0, 1);
        plate.Object.LocalPosition = new(0, Wide.IsNow && hud?.goNight.IsActive == false ? lower : 0);
    }

    bool CoversSign()
    {
        var area = plate.OnWindow;
        foreach (var sign in signs) if (sign.Object.ActiveInHierarchy && area.Overlaps(sign.OnWindow)) return true;
        return false;
    }

    async Task Built()
    {
        // the building is still being paid
        await Wait.Frames(1, WhileAlive);
        EventGamePlayManager.Emit(EventName.GamePlay.EnableBtnGoNight);
        Say(ModeService.CurrentWave > 0 ? null : BattleManager.mainBuilding is { Level: 0 } ? "first_build" : FirstBattle.IsBeforeNight ? "first_tower" : BuildingService.IsAnythingToBuild() ? "first_dusk" : "first_ready");
    }

    void Say(string? key)
    {
        plate.Object.SetActive(key != null);
        if (key == null) return;
        words.text = Texts.Get("battle", key);
        (saidAt, signs) = (Time.UnscaledNow, Scenes.FindAll<BuildSlot>(inactive: true));
    }
}
