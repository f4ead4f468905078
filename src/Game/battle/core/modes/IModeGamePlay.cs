namespace Lanternhold;

/// <summary>
/// What differs between the modes in which a battle is played. <see cref="ModeService"/> holds the current one and asks it.
/// A mode says only what is special about it.
/// </summary>
public abstract class IModeGamePlay
{
    static readonly Dictionary<Type, HashSet<ModeCondition>> off = [];
    static IModeGamePlay() => Host.AtEnd(off.Clear);

    // ---- stage and waves

    public abstract ModeType ModeType { get; }
    public abstract int CurrentStage { get; }
    public abstract IMapConfig? GetCurrentWorldMapConfig();

    /// <summary>Number of waves of the stage.</summary>
    public abstract int GetMaxWave();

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
    public abstract void AddSilverGame();

    // ---- life

    /// <summary>Once, when the mode was chosen.</summary>
    public virtual void Init() { }

    /// <summary>Puts the map into the scene, then emits "InitGamePlay".</summary>
    public abstract Task InitMap();

    /// <summary>Starts and ends services that only this mode has.</summary>
    public virtual void InitPrivateService() { }
    public virtual void RemovePrivateService() { }

    /// <summary>A wave was won that was not the last.</summary>
    public virtual void OnWinWave() { }
    public virtual void OnLose() { }
    public virtual Task ShowVictory() => UILoader.ForceShowModal(ModalKey.Victory);
    public virtual Task ShowLose() => UILoader.ForceShowModal(ModalKey.Lose);
    public virtual void SetStagePlayingAfterWinning(int stage) { }
    public virtual void SetStagePlayingAfterLost(int stage) { }
    public virtual void NotifyListenerAfterWin() { }
    public virtual void TrackingFirstTimePlayMode() { }

    /// <summary>Pays, and plays the stage again.</summary>
    public abstract void Replay(Resource? require);
    public virtual void NextStage(Resource? require) { }
    public virtual bool CanNextStage() => false;
    public virtual bool IsExistNextStage() => false;

    // ---- rules

    /// <summary>Whom enemies go for when they have no other target.</summary>
    public virtual UnitBattleInterface? GetDefaultTarget() => BattleManager.mainBuilding;

    /// <summary>Factors on the enemies' stats; 0 counts as 1.</summary>
    public virtual float EnemyAtkStatBonusBase() => 1;
    public virtual float EnemyHpStatBonusBase() => 1;

    /// <summary>What the hero gets each night. The same objects throughout a battle, so that they count once.</summary>
    public virtual IReadOnlyDictionary<RPGStatType, RPGStatModifier>? GetHeroBonusStat() => null;
    public virtual int GetEnemyLevelMax(int stage) => 1;
    public virtual bool CanShowStory() => true;
    public virtual bool CanShowTut() => false;
    public virtual bool CanShowTakeDamage() => false;

    /// <summary>The very first stage is played, and was never won.</summary>
    public virtual bool IsFirstBattle => false;

    /// <summary>Features that this mode does without.</summary>
    protected virtual ReadOnlySpan<ModeCondition> Without => [];

    HashSet<ModeCondition> Off
    {
        get
        {
            if (!off.TryGetValue(GetType(), out var set)) off[GetType()] = set = [.. Without];
            return set;
        }
    }

    public bool CheckCondition(ModeCondition condition) => !Off.Contains(condition);

    /// <summary>Switches a feature of this mode for the rest of the run.</summary>
    public void UpdateCondition(ModeCondition condition, bool conditionStatus)
    {
        if (conditionStatus) Off.Remove(condition); else Off.Add(condition);
    }

    // ---- costs and rewards

    public virtual Resource? GetRequireCost() => null;
    public virtual void AddModeRequireRate(int modeRequireRate) { }
    public virtual bool IsShowRequireCostToReplay() => true;
    public virtual bool IsAdsEnabledInScreenVictory() => false;
    public virtual Reward[] GetMapBonusReward(int stage) => [];
    public virtual Reward[] GetWaveBonusReward(int stage, int wave) => [];
    public virtual Reward[] GetWaveLoseBonusReward(int stage, int wave) => [];
    public virtual List<Reward> GetLastRewards(List<Reward> rewards) => rewards;

    /// <summary>Part by which the stage's rewards grow.</summary>
    public virtual float GetModeBonus() => 0;

    // ---- texts

    public virtual string GetFullLocalize(int stage) => "";
    public virtual string GetStageBattleResult(int stageId) => "";
    public virtual string GetStageNextBattleResult() => "";
    public virtual int ClearTime(int stage) => 0;

    /// <summary>For analytics.</summary>
    public virtual string ModeName() => ModeType.ToString().ToLowerInvariant();
    public virtual int GetLastBattleInfo() => CurrentStage;
}
