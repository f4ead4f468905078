namespace Lanternhold;

/// <summary>
/// What differs between the modes in which a battle is played: the stage and its waves here, the rest in three answers that modes can share.
/// <see cref="ModeService"/> holds the current mode and asks it. A mode says only what is special about it; the README beside this file shows one.
/// </summary>
public abstract class IModeGamePlay
{
    static readonly Dictionary<Type, HashSet<ModeCondition>> off = [];
    static IModeGamePlay() => Host.AtEnd(off.Clear);

    public abstract ModeType ModeType { get; }
    public ModeRules Rules { get; protected init; } = new();
    public ModeRewards Rewards { get; protected init; } = new();
    public ModeNames Names { get; protected init; } = new();

    /// <summary>Where it is played.</summary>
    public virtual string Scene => SceneConstant.BattleHome;

    /// <summary>Where the player is afterwards.</summary>
    public virtual string Home => SceneConstant.HomeScene;

    /// <summary>The same mode on the stage of a battle that was saved.</summary>
    public virtual IModeGamePlay On(int stage) => this;

    // ---- stage and waves

    public abstract IMapConfig? GetCurrentWorldMapConfig();
    public virtual int CurrentStage => GetCurrentWorldMapConfig()?.GetStage() ?? 0;

    /// <summary>Number of waves of the stage. Its config counts them from 0.</summary>
    public virtual int GetMaxWave() => GetCurrentWorldMapConfig() is { } map ? map.GetMaxWave() + 1 : 0;

    /// <summary>Waves won so far: 0 at the start of a battle.</summary>
    public int CurrentWave { get; protected set; }

    /// <summary>Number of waves that the battle's windows show.</summary>
    public int MaximumWave { get; set; }

    /// <summary>The data of the current wave; of the last one when the stage has no more.</summary>
    public virtual SpawnDataConfig? GetSpawnDataByWave() =>
        GetCurrentWorldMapConfig() is { } map ? map.GetSpawnData(CurrentWave) ?? map.GetSpawnData(map.GetMaxWave()) : null;

    public virtual bool IsMaxWave() => GetCurrentWorldMapConfig() is not { } map || CurrentWave >= map.GetMaxWave();

    public void AddWave()
    {
        AddWaveWithNoEvent();
        EventGamePlayManager.Emit(EventName.GamePlay.NextWave, CurrentWave);
    }

    public virtual void AddWaveWithNoEvent() => CurrentWave++;
    public virtual void SetWave(int wave) => CurrentWave = wave;
    public virtual void ResetInBattle() => CurrentWave = 0;

    /// <summary>Grants the silver with which the stage begins.</summary>
    public virtual void AddSilverGame() { }

    // ---- its course

    /// <summary>Once, when the mode was chosen.</summary>
    public virtual void Init() { }

    /// <summary>Puts the map into the scene, then emits "InitGamePlay".</summary>
    public abstract Task InitMap();

    /// <summary>Starts and ends services that only this mode has.</summary>
    public virtual void InitPrivateService() { }
    public virtual void RemovePrivateService() { }

    /// <summary>The player calls the night. False, and the day goes on.</summary>
    public virtual Task<bool> CanBeginNight() => Task.FromResult(true);

    /// <summary>A wave was won that was not the last.</summary>
    public virtual void OnWinWave() { }
    public virtual void OnLose() { }
    public virtual Task ShowVictory() => UILoader.ForceShowModal(ModalKey.Victory);
    public virtual Task ShowLose() => UILoader.ForceShowModal(ModalKey.Lose);
    public virtual void SetStagePlayingAfterWinning(int stage) { }
    public virtual void SetStagePlayingAfterLost(int stage) { }
    public virtual void NotifyListenerAfterWin() { }

    /// <summary>The player leaves before he has built anything: he gets back what the battle cost.</summary>
    public virtual void GiveBackPrice() { }
    public virtual void TrackingFirstTimePlayMode() { }

    /// <summary>Pays, and plays the stage again.</summary>
    public abstract void Replay(Resource? require);
    public virtual void NextStage(Resource? require) { }
    public virtual bool CanNextStage() => false;
    public virtual bool IsExistNextStage() => false;

    // ---- features that it does without

    HashSet<ModeCondition> Off
    {
        get
        {
            if (!off.TryGetValue(GetType(), out var set)) off[GetType()] = set = [.. Rules.Without];
            return set;
        }
    }

    public bool CheckCondition(ModeCondition condition) => !Off.Contains(condition);

    /// <summary>Switches a feature of this mode for the rest of the run.</summary>
    public void UpdateCondition(ModeCondition condition, bool conditionStatus)
    {
        if (conditionStatus) Off.Remove(condition); else Off.Add(condition);
    }
}
