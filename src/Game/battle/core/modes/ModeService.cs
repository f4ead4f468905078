namespace Lanternhold;

/// <summary>
/// The way into a battle and out of it. Before a battle scene loads, <see cref="SetModeGamePlay(ModeType)"/> chooses the mode;
/// the scene then calls <see cref="InitScene"/> and <see cref="DestroyScene"/>. In between everybody asks here for what the mode decides.
/// </summary>
public static partial class ModeService
{
    static IModeGamePlay? mode;

    /// <summary>The mode of the battle; the campaign when none was chosen.</summary>
    public static IModeGamePlay ModeGamePlay
    {
        get
        {
            if (mode == null) SetModeGamePlay(ModeType.Campaign);
            return mode!;
        }
    }

    /// <summary>The middle of the field, around which bosses strike.</summary>
    public static Vector2 CenterPoint { get; set; }
    public static bool IsWin { get; private set; }

    /// <summary>The developer's win: all waves count as beaten.</summary>
    public static bool IsCheatWin { get; set; }

    /// <summary>The battle has ended, one way or the other.</summary>
    public static bool IsShowBattleResult { get; private set; }

    static ModeService() => Host.AtEnd(() =>
    {
        (mode, CenterPoint, IsWin, IsCheatWin, IsShowBattleResult) = (null, default, false, false, false);
        cardRewards.Clear();
        favorRewards.Clear();
    });

    static readonly Lazy<Dictionary<ModeType, Type>> modes = new(static () => Family.ByKey<ModeType, IModeGamePlay>(static mode => mode.ModeType));

    /// <summary>Chooses the mode that says it is of that type. One that the game does not have is an error of the caller: no other battle begins in its place.</summary>
    public static void SetModeGamePlay(ModeType modeType) => SetModeGamePlay(Create(modeType));

    /// <summary>The mode of that type, without choosing it.</summary>
    public static IModeGamePlay Create(ModeType modeType) => modes.Value.TryGetValue(modeType, out var found)
        ? (IModeGamePlay)Activator.CreateInstance(found)! : throw new ArgumentException($"There is no mode {modeType}");

    public static void SetModeGamePlay(IModeGamePlay chosen)
    {
        IsCheatWin = false;
        cardRewards.Clear();
        favorRewards.Clear();
        mode = chosen;
        mode.Init();
    }

    /// <summary>The battle is in the scene of its mode. In any other it only shows something to those who build the game: it is not saved, and nobody is taught.</summary>
    public static bool IsPlayed => Scenes.Active == ModeGamePlay.Scene;

    // ---- what the mode decides

    public static ModeType ModeType => ModeGamePlay.ModeType;
    public static string ModeName() => ModeGamePlay.Names.ModeName();
    public static int MaximumWave { get => ModeGamePlay.MaximumWave; set => ModeGamePlay.MaximumWave = value; }
    public static int CurrentWave => IsCheatWin ? GetMaxWave() + 1 : ModeGamePlay.CurrentWave;
    public static int CurrentStage => ModeGamePlay.CurrentStage;

    /// <summary>How many maps the player has behind him, and at least one: what grows with the campaign grows by it.</summary>
    public static int MapsPassed => U.GetMapPassed(WorldMapService.GetStageMaxReached());
    public static int GetMaxWave() => ModeGamePlay.GetMaxWave();

    /// <summary>Whoever comes in any night.</summary>
    public static IEnumerable<int> Coming => Enumerable.Range(0, GetMaxWave() + 1).SelectMany(static wave => GetCurrentWorldMapConfig()?.GetSpawnData(wave)?.enemies ?? []).Select(static entry => entry.enemyId);

    /// <summary>The bosses of this night.</summary>
    public static IEnumerable<int> Bosses => (GetSpawnDataByWave()?.enemies ?? []).Select(static entry => entry.enemyId).Where(U.IsBoss).Distinct();
    public static bool IsMaxWave() => ModeGamePlay.IsMaxWave();
    public static void SetWave(int wave) => ModeGamePlay.SetWave(wave);
    public static void AddWave() => ModeGamePlay.AddWave();
    public static void AddWaveWithNoEvent() => ModeGamePlay.AddWaveWithNoEvent();
    public static void AddSilverGame() => ModeGamePlay.AddSilverGame();
    public static IMapConfig? GetCurrentWorldMapConfig() => ModeGamePlay.GetCurrentWorldMapConfig();
    public static SpawnDataConfig? GetSpawnDataByWave() => ModeGamePlay.GetSpawnDataByWave();
    public static UnitBattleInterface? GetDefaultTarget() => ModeGamePlay.Rules.GetDefaultTarget();
    public static float EnemyHpStatBonus() => ModeGamePlay.Rules.EnemyHpStatBonusBase();
    public static float EnemyAtkStatBonus() => ModeGamePlay.Rules.EnemyAtkStatBonusBase();
    public static int GetEnemyLevelMax(int stage) => ModeGamePlay.Rules.GetEnemyLevelMax(stage);
    public static bool CheckCondition(ModeCondition condition) => ModeGamePlay.CheckCondition(condition);
    public static void UpdateCondition(ModeCondition condition, bool conditionStatus) => ModeGamePlay.UpdateCondition(condition, conditionStatus);
    public static bool CanShowStory() => ModeGamePlay.Rules.CanShowStory();
    public static bool HasFavors => ModeGamePlay.Rules.HasFavors;
    public static bool HasWeather => ModeGamePlay.Rules.HasWeather;
    public static bool CanShowTakeDamage() => ModeGamePlay.Rules.CanShowTakeDamage();
    public static bool IsFirstBattle => IsPlayed && ModeGamePlay.Rules.IsFirstBattle;
    public static IReadOnlyDictionary<RPGStatType, RPGStatModifier>? GetHeroBonusStat() => ModeGamePlay.Rules.GetHeroBonusStat();
    public static float GetModeBonus() => ModeGamePlay.Rewards.GetModeBonus();
    public static Reward Raised(Reward reward) => ModeGamePlay.Rewards.Raised(reward);
    public static bool CanShowTut() => ModeGamePlay.Rules.CanShowTut();
    public static string GetFullLocalize(int stage) => ModeGamePlay.Names.GetFullLocalize(stage);
    public static string GetStageBattleResult(int stageId) => ModeGamePlay.Names.GetStageBattleResult(stageId);
    public static string GetStageNextBattleResult() => ModeGamePlay.Names.GetStageNextBattleResult();
    public static int ClearTime(int stage) => ModeGamePlay.Rewards.ClearTime(stage);
    public static Resource? GetRequireCost() => ModeGamePlay.Rewards.GetRequireCost();
    public static Resource? GetNextCost() => ModeGamePlay.Rewards.GetNextCost();
    public static void AddModeRequireRate(int rewardRate) => ModeGamePlay.Rewards.AddModeRequireRate(rewardRate);
    public static bool IsShowRequireCostToReplay() => ModeGamePlay.Rewards.IsShowRequireCostToReplay();
    public static bool IsAdsEnabledInScreenVictory() => ModeGamePlay.Rewards.IsAdsEnabledInScreenVictory();
    public static Reward[] GetMapBonusReward(int stage) => ModeGamePlay.Rewards.GetMapBonusReward(stage);
    public static Reward[] GetWaveBonusReward(int stage, int wave) => ModeGamePlay.Rewards.GetWaveBonusReward(stage, wave);
    public static Reward[] GetWaveLoseBonusReward(int stage, int wave) => ModeGamePlay.Rewards.GetWaveLoseBonusReward(stage, wave);
    public static List<Reward> GetLastRewards(List<Reward> rewards) => ModeGamePlay.Rewards.GetLastRewards(rewards);
    public static void NotifyListenerAfterWin() => ModeGamePlay.NotifyListenerAfterWin();
    public static void SetStagePlayingAfterWinning(int stage) => ModeGamePlay.SetStagePlayingAfterWinning(stage);
    public static void SetStagePlayingAfterLost(int stage) => ModeGamePlay.SetStagePlayingAfterLost(stage);
    public static bool CanNextStage() => ModeGamePlay.CanNextStage();
    public static bool IsExistNextStage() => ModeGamePlay.IsExistNextStage();
    public static void NextStage(Resource? require) => ModeGamePlay.NextStage(require);

    public static void Replay(Resource? require) => ModeGamePlay.Replay(require);

    // ---- rewards found during the battle; a reward object counts once

    static readonly List<Reward> cardRewards = [], favorRewards = [];

    public static IReadOnlyList<Reward> GetBonusRewardFromCard() => cardRewards;
    public static IReadOnlyList<Reward> GetBonusRewardFromFavor() => favorRewards;
    public static void AddBonusRewardFromCard(Reward reward) => AddOnce(cardRewards, reward);
    public static void AddBonusRewardFromFavor(Reward reward) => AddOnce(favorRewards, reward);
    public static void RemoveBonusRewardFromCard(Reward reward) => Remove(cardRewards, reward);
    public static void RemoveBonusRewardFromFavor(Reward reward) => Remove(favorRewards, reward);

    static void AddOnce(List<Reward> list, Reward reward) { if (!list.Exists(r => ReferenceEquals(r, reward))) list.Add(reward); }
    static void Remove(List<Reward> list, Reward reward) => list.RemoveAll(r => ReferenceEquals(r, reward));

    public static void ResetInBattle()
    {
        cardRewards.Clear();
        favorRewards.Clear();
        ModeGamePlay.ResetInBattle();
    }

    /// <summary>Living enemies at which spawning waits: fewer at higher speed, and the same on every machine, since a battle can be played again anywhere.</summary>
    public static int EnemyCountMax() => SettingService.GetSpeed() > 1 ? 250 : 300;
}
