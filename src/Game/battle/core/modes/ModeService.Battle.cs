namespace Lanternhold;

// The course of a battle, from the scene's first step to its last.
public static partial class ModeService
{
    static readonly Listeners listeners = new()
    {
        { EventName.GamePlay.PausedGame, Paused },
        { EventName.GamePlay.UnPausedGame, UnPaused },
        { EventName.GamePlay.WinWave, OnWinWave },
        { EventName.GamePlay.LoseInNight, OnLoseInNight },
        { EventName.GamePlay.Win, () => OnWin().Forget("The victory") },
        { EventName.GamePlay.Lose, () => OnLose().Forget("The defeat") },
        { EventName.GamePlay.StartNight, OnStartNight },
    };

    /// <summary>Before anybody else hears that a day or a night begins.</summary>
    static readonly Listeners chance = new() { { EventName.GamePlay.StartDay, () => Throw(isNight: false) }, { EventName.GamePlay.StartNight, () => Throw(isNight: true) } };

    static void Throw(bool isNight) => Rng.Lend(ModeGamePlay.Rules.Seed is { } seed ? new(seed * 100 + (ulong)CurrentWave * 2 + (isNight ? 1u : 0)) : null);

    /// <summary>The mode whose scene is open. The next one is chosen while it still is.</summary>
    static IModeGamePlay? played;

    public static void InitScene()
    {
        played = ModeGamePlay;
        IsWin = IsShowBattleResult = false;
        chance.Begin(EventGamePlayManager);
        BattleServices.Begin();
        BattleDay.Begin();
        BattleDay.At(Beginning.Map, ModeGamePlay.InitPrivateService);
        BattleDay.At(Beginning.Ready, static () => EventGamePlayManager.Emit(EventName.GamePlay.AfterInitGamePlay));
        ResetInBattle();
        ModeGamePlay.TrackingFirstTimePlayMode();
        listeners.Begin(EventGamePlayManager);
        InitMap().Forget("The start of the battle");
    }

    static async Task InitMap()
    {
        var scene = SceneLoadAsync.WhileScene;
        await ModeGamePlay.InitMap();
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        await BattleDay.RunBeginning();
        await Wait.Seconds(1, Clock.Unscaled, scene);
        BattleManager.startTime = (float)Time.Now;
        await Wait.Seconds(2, Clock.Unscaled, scene);
        EventGamePlayManager.Emit(EventName.GamePlay.AfterInitGamePlayDelaySecond);
        EventGamePlayManager.Emit(EventName.GamePlay.ResumeData);
    }

    public static void DestroyScene()
    {
        Time.Scale = 1;
        Rng.Lend(null);
        BattleServices.End();
        if (played is { } ended)
        {
            ended.RemovePrivateService();
            if (!IsWin) ended.SetStagePlayingAfterLost(ended.CurrentStage);
            ended.ResetInBattle();
        }
        played = null;
        BattleDay.End();
    }

    /// <summary>The player looks at something, and the battle waits.</summary>
    public static void Pause()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.Paused);
        EventGamePlayManager.Emit(EventName.GamePlay.PausedGame);
    }

    public static void GoOn()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.UnPaused);
        EventGamePlayManager.Emit(EventName.GamePlay.UnPausedGame);
    }

    static void Paused() => Time.Scale = 0;
    static void UnPaused() => Time.Scale = SettingService.GetRealSpeed();

    static void OnStartNight()
    {
        LastingBonuses.Remove(ModeGamePlay);
        foreach (var (stat, bonus) in GetHeroBonusStat() ?? new Dictionary<RPGStatType, RPGStatModifier>())
            LastingBonuses.Add(ModeGamePlay, unit => unit is HeroDataContainer, stat, bonus);
    }

    static void OnWinWave()
    {
        if (FirstBattle.IsEvening)
        {
            // the day that comes now is the first
            FirstBattle.IsEvening = false;
            return;
        }
        EconomyInGameService.AddCoinWinWave(GetSpawnDataByWave()?.silverDropMax ?? 0);
        // the last enemy may fall while the castle does
        if (IsShowBattleResult) return;
        if (!IsMaxWave())
        {
            AddWave();
            ModeGamePlay.OnWinWave();
            return;
        }
        IsShowBattleResult = true;
        Report(won: 1);
        AddWaveWithNoEvent();
        EventGamePlayManager.Emit(EventName.GamePlay.Win);
    }

    static void OnLoseInNight()
    {
        if (IsShowBattleResult) return;
        IsShowBattleResult = true;
        EventGamePlayManager.Emit(EventName.GamePlay.StopFight);
        EventGamePlayManager.Emit(EventName.GamePlay.Lose);
    }

    static async Task OnWin()
    {
        IsWin = IsShowBattleResult = true;
        BattleManager.Reset();
        EventGamePlayManager.Emit(EventName.GamePlay.StopFight);
        // whoever counts won nights has heard of the last one by then; it is still the same step
        await Wait.EndOfFrame(SceneLoadAsync.WhileScene);
        await ModeGamePlay.ShowVictory();
    }

    static async Task OnLose()
    {
        IsShowBattleResult = true;
        ModeGamePlay.OnLose();
        Report(won: 0);
        EventGamePlayManager.Emit(EventName.GamePlay.StopFight);
        BattleManager.Reset();
        await ModeGamePlay.ShowLose();
    }

    /// <summary>By the fourth day what is left to build is mostly no question any more: so riding and paying go faster from then on.</summary>
    public static bool IsTownKnown => CurrentWave >= 3;

    /// <summary>The first day, before anything was built.</summary>
    public static bool IsUntouched => CurrentWave == 0 && !BattleManager.IsNight && BattleManager.mainBuilding is { Level: 0 };

    /// <summary>The player goes home in the middle of the battle.</summary>
    public static void OnLeave() => Report(won: 2);

    /// <summary>The game is closed in the middle of the battle.</summary>
    public static void OnApplicationQuitDoSomething() => Report(won: 3);

    static void Report(int won)
    {
        var castle = BattleManager.mainBuilding;
        var health = won == 0 ? 0 : castle == null || won >= 2 && !BattleManager.IsNight ? 1 : castle.CurrentHealth / castle.MaxHealth;
        TrackingService.Send("battle_end", ("battle_id", BattleManager.GetLastBattleId), ("battle_type", BattleManager.BattleType.ToString()),
            ("battle_info_id", ModeGamePlay.Names.GetLastBattleInfo()), ("mode", BattleManager.Mode), ("win", won),
            ("play_time", (float)Time.Now - BattleManager.startTime), ("boss_remaining_hp", health),
            ("silver_spent", (int)EconomyInGameService.CoinSpent), ("silver_remaining", (int)EconomyInGameService.coinInGamePlay),
            ("silver_earn", (int)EconomyInGameService.coinGainInGamePlay));
    }
}
