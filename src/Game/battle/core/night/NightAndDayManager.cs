namespace Lanternhold;

/// <summary>
/// Turns day into night when the player ends the day, and night into day when the wave is won.
/// By night it gives each enemy, troop and scarecrow its command, once a step.
/// </summary>
public sealed class NightAndDayManager : BattleListener
{
    public static NightAndDayManager? Instance { get; private set; }

    /// <summary>Seconds of dusk and dawn.</summary>
    [Field] public float duration = 1;

    /// <summary>The sun takes its time: it is not quite gone when the night begins.</summary>
    const float light = 2.2f;

    Tween fade;

    /// <summary>Commands are given.</summary>
    public bool isNight { get; private set; }

    /// <summary>From the end of the day to the next one.</summary>
    public bool isStartNight { get; private set; }
    public bool isPaused { get; private set; }

    /// <summary>Nobody fights, up to the next call of the night. Outside of battles with days it is never.</summary>
    public static bool IsPeace => BattleManager.IsWinWave || Instance is { isStartNight: false };

    /// <summary>The castle has fallen.</summary>
    public bool isStop { get; private set; }

    /// <summary>Night or day has begun only just now: who presses a button that has another meaning since then still has the old one in mind.</summary>
    public static bool HasJustTurned => FirstSight.IsNew(turned);
    static double turned = double.MinValue;

    static NightAndDayManager() => Host.AtEnd(() =>
    {
        Begin(null);
        turned = double.MinValue;
    });

    static void Begin(NightAndDayManager? now) => (Instance, ChattingDialog.IsBelowRibbon) = (now, now != null);

    public override void OnCreate()
    {
        Begin(this);
        Shine(0);
        Hear(EventName.GamePlay.LoseInNight, LoseInNight);
        Hear(EventName.GamePlay.RevertData, () => RevertData().Forget("Going back to the day"));
        Hear(EventName.GamePlay.WinWave, () => OnDay().Forget("Daybreak"));
        Hear(EventName.GamePlay.FinishDay, () => OnNight().Forget("Nightfall"));
        Hear(EventName.GamePlay.Paused, () => isPaused = true);
        Hear(EventName.GamePlay.UnPaused, () => isPaused = false);
        Hear(EventName.GamePlay.StartDay, () => isStartNight = false);
        SoundManager.SoundHeroEnable();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        if (Instance == this) Begin(null);
        fade.Kill();
        SoundManager.SoundTroopMoveStop();
        SoundManager.SoundCombatLoopStop();
        SoundManager.SoundHeroStop();
    }

    void Fade(float night)
    {
        fade.Kill();
        World.Rising = night == 0;
        if (!World.Rising && ModeService.GetMaxWave() is var last) World.Look?.Turn(ModeService.CurrentWave, last);
        fade = Tween.Run(this, World.Night, night, duration * light, Shine);
    }

    static void Shine(float night) => (World.Night, World.Dusk) = (night, 4 * night * (1 - night));

    async Task OnNight()
    {
        BattleManager.IsWinWave = false;
        isStartNight = true;
        if (ModeService.CheckCondition(ModeCondition.IsNormalBgm)) SoundManager.PlayNightfall();
        Fade(1);
        await Wait.Seconds(duration, Clock.Scaled, WhileAlive);
        turned = Time.UnscaledNow;
        EventGamePlayManager.Emit(EventName.GamePlay.StartNight);
        isNight = true;
    }

    async Task OnDay()
    {
        BattleManager.IsWinWave = true;
        Fade(0);
        await Wait.Seconds(duration, Clock.Scaled, WhileAlive);
        Dawn();
    }

    async Task RevertData()
    {
        await Wait.Frames(5, WhileAlive);
        Dawn();
    }

    void Dawn()
    {
        isNight = false;
        turned = Time.UnscaledNow;
        EventGamePlayManager.Emit(EventName.GamePlay.FinishNight);
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        isStop = false;
    }

    /// <summary>The fight is lost: light falls on the field at once.</summary>
    void LoseInNight()
    {
        fade.Kill();
        Shine(0);
        isStop = true;
    }

    public override void OnFrame()
    {
        SoundManager.SoundCombatLoopClearCondition();
        SoundManager.SoundTroopMoveLoopClearCondition();
        if (isPaused || !isNight || isStop) return;
        for (var i = 0; i < BattleManager.enemyList.Count; i++)
        {
            CharacterContainer.FetchAhead(BattleManager.enemyList, i);
            Command(BattleManager.enemyList[i]);
        }
        for (var i = 0; i < BattleManager.allyList.Count; i++)
        {
            CharacterContainer.FetchAhead(BattleManager.allyList, i);
            Command(BattleManager.allyList[i]);
        }
        for (var i = 0; i < BattleManager.scareRowList.Count; i++) BattleManager.scareRowList[i].anim?.UpdateForScareRow();
    }

    public override void OnLateFrame()
    {
        SoundManager.SoundCombatLoopCheckPlay();
        SoundManager.SoundTroopMoveLoopCheckPlay();
    }

    static void Command(EnemyDataContainer enemy)
    {
        if (BattleManager.IsDie(enemy)) return;
        var channel = enemy.Observer;
        if (EffectInGameService.IsCC(enemy)) { channel.Idle(); return; }
        if (EffectInGameService.IsChanneling(enemy)) { channel.Emit(UnitEventName.Channeling); return; }
        if (enemy.GetTargetToAttack() is { } near)
        {
            SoundManager.SoundCombatLoopAddCondition(enemy.UnitId);
            channel.Attack(near);
        }
        else if (enemy.GetDetectTarget() is var far && (far != null || enemy.Heads != null) && !EffectInGameService.IsRoot(enemy)) channel.Move(far);
        else channel.Idle();
    }

    static void Command(TroopsDataContainer troop)
    {
        if (troop.move is not { } move || BattleManager.IsDie(troop)) return;
        var channel = troop.Observer;
        if (EffectInGameService.IsCC(troop)) { channel.Idle(); return; }
        if (move.IsLuring) { SoundManager.SoundTroopMoveLoopAddCondition(); return; }
        // somebody else moves it
        if (move.IsMiniMapLuring) return;
        if (troop.GetDetectTarget() is { } far)
        {
            if (troop.GetTargetToAttack() is { } near)
            {
                SoundManager.SoundCombatLoopAddCondition(troop.UnitId);
                channel.Attack(near);
            }
            else if (EffectInGameService.IsRoot(troop)) channel.Idle();
            else
            {
                SoundManager.SoundTroopMoveLoopAddCondition();
                channel.Move(far);
            }
        }
        else if (move.IsEndDurationLure) channel.Idle();
    }
}
