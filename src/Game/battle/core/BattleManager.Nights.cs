namespace Lanternhold;

// Day, night and the end of a wave.
public static partial class BattleManager
{
    static readonly Listeners listeners = new()
    {
        { EventName.GamePlay.StartDay, StartDayListener },
        { EventName.GamePlay.FinishDay, FinishDayListener },
        { EventName.GamePlay.StartNight, StartNightListener },
        { EventName.GamePlay.FinishNight, FinishNightListener },
        { EventName.GamePlay.SpawnUnitInBuilding, SpawnAlly },
        { EventName.GamePlay.Trait.SpawnScareRow, SpawnScareRow },
    };

    /// <summary>This wave was reported as won.</summary>
    static bool isWinWave;

    /// <summary>Nobody is left, and that was told.</summary>
    static bool isCleared;
    static bool isSpawnEnemySuccess;
    static MusicType currentMusicPlay;

    /// <summary>All enemies of this wave have come; the spawn points say so.</summary>
    public static bool IsSpawnEnemySuccess
    {
        get => isSpawnEnemySuccess;
        set
        {
            if (isSpawnEnemySuccess == value) return;
            isSpawnEnemySuccess = value;
            // the last of them may have fallen already
            LookForWin();
        }
    }

    static void StartDayListener()
    {
        buildSlotSeek = null;
        foreach (var building in buildings) RemoveUnitBattle(building.UniqueId);
        Reset();
        IsNight = false;
        SetupWinWave().Forget("The new day");
        if (ModeService.CheckCondition(ModeCondition.IsNormalBgm) && currentMusicPlay != MusicType.battle_day) PlayMusicOfDay();
    }

    /// <summary>Also after something else was heard by day.</summary>
    public static void PlayMusicOfDay()
    {
        if (CheckBossContainInWave()) SoundManager.PlayBgmBossCampaign("battle_day_boss", true);
        else SoundManager.Play(currentMusicPlay = MusicType.battle_day, true);
    }

    static void FinishDayListener()
    {
        mainHero?.ReInitStats();
        _battleUnits.Clear();
    }

    static void StartNightListener()
    {
        IsNight = isCleared = false;
        EventGamePlayManager.Emit(EventName.GamePlay.ArmHero);
        if (ModeService.CheckCondition(ModeCondition.IsNormalBgm))
        {
            currentMusicPlay = MusicType.battle_night;
            SoundManager.PlayNext(CheckBossContainInWave() ? "boss_battle_bgm"
                : ModeService.GetCurrentWorldMapConfig() is { EnvironmentId: > 0 and var weather } ? $"battle_night_{weather}" : "battle_night").Forget("The music of the night");
        }
        buildSlotSeek = null;
        StartNightBuildingListener();
        mainHero?.ResetHealth();
        IsNight = true;
    }

    /// <summary>Buildings keep their number from night to night. Walls take part through their pieces.</summary>
    static void StartNightBuildingListener()
    {
        foreach (var building in buildings)
        {
            if (building.Is(UnitTag.Wall) || building is not UnitContainer { IsBuilt: true } || _battleUnits[building.UniqueId] != null) continue;
            if (U.IsMainBuilding(building.UnitId)) mainBuilding = building;
            building.ResetHealth();
            _battleUnits.Add(building.UniqueId, building);
        }
    }

    static void FinishNightListener() => mainHero?.ReInitStats();

    /// <summary>So few are left that nobody needs to be led: they are hunted down.</summary>
    public const int Few = 5;

    /// <summary>Nobody comes any more, and only they are left of the night.</summary>
    public static bool IsLastFew => IsSpawnEnemySuccess && enemyList.Count is > 0 and <= Few;

    /// <summary>No enemy is left, none is on the way, and nobody will bring one.</summary>
    static bool IsFieldClear => IsSpawnEnemySuccess && enemyList.Count == 0 && !CharacterService.IsExpecting;

    /// <summary>For whoever has changed what the wave waits for.</summary>
    internal static void LookForWin() { if (IsFieldClear && !isWinWave) WinSoon().Forget("The end of the wave"); }

    /// <summary>The player sees the last enemy fall: 1.2 seconds later the wave is won, whatever the game speed.</summary>
    static async Task WinSoon()
    {
        var fell = SkillClock.Now;
        // who falls may leave others behind in the same step
        await Wait.Frames(1, SceneLoadAsync.WhileScene);
        if (IsFieldClear && !isCleared)
        {
            isCleared = true;
            EventGamePlayManager.Emit(EventName.GamePlay.FieldClear);
        }
        await SkillClock.Wait(1.2 - (SkillClock.Now - fell));
        if (isWinWave || !IsFieldClear) return;
        isWinWave = true;
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
    }

    static async Task SetupWinWave()
    {
        await Wait.Seconds(2, Clock.Scaled, SceneLoadAsync.WhileScene);
        isWinWave = false;
    }

    public static bool CheckBossContainInWave() => HasBoss(ModeService.GetSpawnDataByWave());

    /// <summary>He comes this night, and is not there yet.</summary>
    public static bool IsBeforeBoss => !IsBossThere && CheckBossContainInWave();

    /// <summary>Who comes tonight for the keep or the houses is counted by day: before a boss, and in a night that says so.</summary>
    public static bool IsForetold => Foretells(ModeService.GetSpawnDataByWave());
    static bool Foretells(SpawnDataConfig? night) => night is { isForetold: true } || HasBoss(night);

    /// <summary>Such nights among tonight and the next two: earlier nobody needs to hear of thieves.</summary>
    public static IEnumerable<SpawnDataConfig> ForetoldSoon => Enumerable.Range(ModeService.CurrentWave + 1, 2).Select(static night => ModeService.GetCurrentWorldMapConfig()?.GetSpawnData(night)).Prepend(ModeService.GetSpawnDataByWave()).Where(Foretells).OfType<SpawnDataConfig>();

    /// <summary>And stopped as it was promised, until a boss is there.</summary>
    public static bool IsKept => !IsBossThere && IsForetold;

    public static bool HasBoss(SpawnDataConfig? night)
    {
        foreach (var entry in night?.enemies ?? []) if (U.IsBoss(entry.enemyId)) return true;
        return false;
    }
}
