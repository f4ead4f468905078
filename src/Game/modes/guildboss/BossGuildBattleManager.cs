namespace Lanternhold;

/// <summary>
/// The referee of the fight, and what the player reads of it: the time that is left, what the boss has taken, and how many phases are to come. The end of the time
/// is a victory, the hero's fall a defeat.
/// </summary>
public sealed class BossGuildBattleManager : BattleListener
{
    /// <summary>
    /// Half the heights that the camera shows by day and from nightfall on, and the seconds in which it goes there. All of them are near enough to each other
    /// that no drawing has to be painted anew: the largest ones of the game are here.
    /// </summary>
    const float byDay = 12.5f, byNight = 12.8f, farthest = 13.5f, zoom = 2, hurry = 1.5f;

    /// <summary>It shows what lies above this line: the bed and, up to below the clock, whoever lives in it. It leans a little to the hero.</summary>
    const float foot = -10.6f, leans = .1f;

    /// <summary>The part of the picture that the clock takes from the head; a wide window has it at the side.</summary>
    const float clock = .075f, beside = .01f;

    /// <summary>Seconds for which everybody looks at who has nodded off.</summary>
    const float farewell = 3.4f;

    /// <summary>The last seconds count aloud.</summary>
    const int last = 10;

    [Field(Required = true)] public Element panel = null!;
    [Field(Required = true)] public Text time = null!, damage = null!;
    [Field(Required = true)] public Bar progress = null!;
    [Field(Required = true)] public PhaseLamps phases = null!;

    float size = byDay, top;
    int seconds = -1;
    long seen = -1;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.AfterInitGamePlayDelaySecond, static () => UILoader.ShowNotification(ModeService.ModeGamePlay.Names.GetHint(ModeService.CurrentStage)));
        Hear(EventName.GamePlay.StartNight, StartNight);
        Hear(EventName.GamePlay.HeroDie, () => { if (BossFight.IsOn) EventGamePlayManager.Emit(EventName.GamePlay.Lose); });
        Hear(EventName.GamePlay.Win, End);
        Hear(EventName.GamePlay.Lose, End);
        Hear(EventName.BossGuild.ChangePhase, ChangePhase);
        SoundManager.PlayMusic("boss_bgm_prefight", true);
        // there is one night with a clock of its own, no morning that pays, and only one place to look at
        Scenes.Find<WaveText>()?.Object.SetActive(false);
        Scenes.Find<ShowTotalCoinAddWinWave>()?.Object.SetActive(false);
        Scenes.Find<Lookout>()?.Enabled = false;
        if (Scenes.Find<HoldContainer>() is { } controls) Call(controls);
        Object.Add<Builders>();
        phases.Light((int)GuildBossGameplayService.GetDifficultyParamValue(GuildBossDifficultyParam.MaxPhase), 1);
        Show();
    }

    static void Call(HoldContainer controls)
    {
        controls.goNight.text = Texts.Get("guild", "boss_fight");
        if (ModeService.GetRequireCost() is { number: > 0 } cost) controls.ShowPrice(cost);
    }

    void StartNight()
    {
        BossFight.IsOn = true;
        Zoom(byNight);
    }

    void End()
    {
        BossFight.IsOn = false;
        panel.Object.SetActive(false);
    }

    void ChangePhase(int phase)
    {
        phases.Show(phase);
        seen = -1;
        progress.Object.Swell(1.15f, .5f);
        if (GuildBossGameplayService.GetPhaseParamValue(GuildBossPhaseParam.CameraSize) is > 0 and var size) Zoom(size);
        if (phase is 1 or 3 or 4) SoundManager.PlayMusic($"boss_bgm_{phase switch { 1 => 1, 3 => 2, _ => 3 }}", true);
    }

    void Zoom(float to) => Tween.To(this, static m => m.size, static (m, size) => m.size = size, to, zoom).With(Ease.InOutQuad);

    public override void OnFrame()
    {
        if (BossFight.IsOn)
        {
            BossFight.TimeLeft -= Time.Delta;
            if (BossFight.TimeLeft <= 0) EventGamePlayManager.Emit(EventName.GamePlay.Win);
        }
        Show();
    }

    void Show()
    {
        if (seconds != (seconds = (int)MathF.Ceiling(Math.Max(0, BossFight.TimeLeft))))
        {
            time.text = $"{seconds / 60}:{seconds % 60:00}";
            if (BossFight.IsOn && seconds <= last) time.Object.Swell(1.25f, .4f);
        }
        if (seen == (seen = (long)BossFight.Damage)) return;
        damage.text = U.FormatStrength(seen);
        var goal = GuildBossGameplayService.GetPhaseParamValue(GuildBossPhaseParam.DamageToNextPhase);
        progress.value = goal > 0 ? Math.Min(1, (float)(BossFight.Damage / goal)) : Math.Min(1, BossFight.Phase);
    }

    public override void OnLateFrame()
    {
        if (CameraFollow.Instance is not { } camera || BattleManager.mainHero is not { } hero) return;
        if (BattleManager.enemyList is [var boss, ..] && boss.Unit.Get<Animator>() is { } figure) top += (boss.UnitTransform.Position.Y + figure.Top - top) * Math.Min(1, hurry * Time.Delta);
        var view = Math.Clamp((top - foot) / 2 / (1 - (Camera.Aspect > 1 ? beside : clock)), size, farthest);
        camera.View = view;
        var (place, middle) = (hero.UnitTransform.Position, new Vector2(0, foot + view));
        camera.place = middle + leans * (place - middle);
    }

    /// <summary>All is decided. It takes its time to lie down, and whoever lies down first reads why. Who gives up has seen enough.</summary>
    public static Task Farewell()
    {
        if (!ModeService.IsWin && BattleManager.mainHero is { isDie: false }) return Task.CompletedTask;
        if (BossFight.Reason != "") UILoader.ShowNotification(BossFight.Reason);
        if (ModeService.IsWin) SoundManager.PlaySoundGamePlay("boss_asleep");
        return Wait.Seconds(farewell, Clock.Unscaled, SceneLoadAsync.WhileScene);
    }
}
