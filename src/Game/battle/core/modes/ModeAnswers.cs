namespace Lanternhold;

/// <summary>How a mode is played.</summary>
public class ModeRules
{
    /// <summary>Features that it does without.</summary>
    public virtual ModeCondition[] Without => [];

    /// <summary>Whom enemies go for when they have no other target.</summary>
    public virtual UnitBattleInterface? GetDefaultTarget() => BattleManager.mainBuilding;

    /// <summary>Factors on the enemies' stats; 0 counts as 1.</summary>
    public virtual float EnemyAtkStatBonusBase() => 1;
    public virtual float EnemyHpStatBonusBase() => 1;

    /// <summary>What the hero gets each night. The same objects throughout a battle, so that they count once.</summary>
    public virtual IReadOnlyDictionary<RPGStatType, RPGStatModifier>? GetHeroBonusStat() => null;
    public virtual int GetEnemyLevelMax(int stage) => 1;
    public virtual bool CanShowStory() => true;

    /// <summary>Each day is saved, and the battle goes on there when the game was closed in the middle.</summary>
    public virtual bool IsKept => false;

    /// <summary>Chance goes by this number: whoever does the same has the same day and the same night, to the last hit. Null where each has his own luck.</summary>
    public virtual ulong? Seed => null;

    /// <summary>After a defeat the last day can be played once more.</summary>
    public virtual bool HasLastDay => false;

    /// <summary>Small things lie about on its maps.</summary>
    public virtual bool HasSecrets => false;

    /// <summary>Each won night ends with a choice of favors.</summary>
    public virtual bool HasFavors => false;

    /// <summary>Its nights have the weather of the land.</summary>
    public virtual bool HasWeather => false;

    /// <summary>Who rides to and fro and loses all the same has luck.</summary>
    public virtual bool HasLuck => false;

    /// <summary>From 0 to 1, how small the first bites at the keep are at this moment, so that who rides home at the alarm comes in time.</summary>
    public virtual float KeepHolds => 0;

    /// <summary>On so many mornings before his own one a boss is told already: there is silver to save for what he dreads.</summary>
    public virtual int TellsBoss => 2;

    /// <summary>Until a fallen hero is up again the lantern gives him of its light.</summary>
    public virtual bool LendsLight => true;

    public virtual bool CanShowTut() => false;
    public virtual bool CanShowTakeDamage() => false;

    /// <summary>The very first stage is played, and was never won.</summary>
    public virtual bool IsFirstBattle => false;
}

/// <summary>What a battle costs, and what it brings.</summary>
public class ModeRewards
{
    public virtual Resource? GetRequireCost() => null;

    /// <summary>What the battle after a win costs: the next stage, or the same once more.</summary>
    public virtual Resource? GetNextCost() => GetRequireCost();

    /// <summary>How many times the price was paid, for as many times the rewards.</summary>
    public virtual void AddModeRequireRate(int modeRequireRate) { }
    public virtual bool IsShowRequireCostToReplay() => true;
    public virtual bool IsAdsEnabledInScreenVictory() => false;
    public virtual Reward[] GetMapBonusReward(int stage) => [];

    /// <summary>The gold among what winning this battle will bring.</summary>
    public virtual float GoldToWin => 0;
    public virtual Reward[] GetWaveBonusReward(int stage, int wave) => [];
    public virtual Reward[] GetWaveLoseBonusReward(int stage, int wave) => [];

    /// <summary>For the nights that were won, when he ends the battle himself.</summary>
    public virtual Reward[] GetLeaveReward(int stage, int wave) => [];
    public virtual List<Reward> GetLastRewards(List<Reward> rewards) => rewards;

    /// <summary>Part by which the stage's rewards grow.</summary>
    public virtual float GetModeBonus() => 0;

    /// <summary>A copy with all that the player owns to raise it.</summary>
    public Reward Raised(Reward reward)
    {
        reward = reward.GetCopy();
        var money = reward.resType == ResourceType.MoneyType ? (MoneyType?)reward.resId : null;
        if (money == MoneyType.Gold) reward.resNumber *= MoneyService.CoinMultiplier;
        if (money != MoneyType.Gem) reward.resNumber *= 1 + GetModeBonus();
        return reward;
    }

    /// <summary>How often the stage was won, as far as that changes its rewards.</summary>
    public virtual int ClearTime(int stage) => 0;
}

/// <summary>What its stages are called, for players and for analytics.</summary>
public class ModeNames
{
    public virtual string GetFullLocalize(int stage) => "";
    public virtual string GetStageBattleResult(int stageId) => "";
    public virtual string GetStageNextBattleResult() => "";

    /// <summary>What the battle came to, for its result; empty where nights are counted.</summary>
    public virtual string GetOutcome() => "";

    /// <summary>What is different here from other battles, told on its first morning; empty for nothing.</summary>
    public virtual string GetTwist() => "";

    /// <summary>Why it was lost, when the mode knows that; else the last night tells.</summary>
    public virtual string GetReason() => "";

    /// <summary>What helps on a stage, for whoever has lost it; empty when there is nothing to say.</summary>
    public virtual string GetHint(int stage) => "";

    /// <summary>For analytics, as is the number of this battle.</summary>
    public virtual string ModeName() => ModeService.ModeType.ToString().ToLowerInvariant();
    public virtual int GetLastBattleInfo() => ModeService.CurrentStage;
}
