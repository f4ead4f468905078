namespace Lanternhold.Tests;

/// <summary>A mode of one wave that pays what a test wants.</summary>
public sealed class RewardingMode : IModeGamePlay
{
    public Reward[] Won = [], Kept = [];
    public float Bonus;

    public RewardingMode() => Rewards = new Paying(this);

    public override ModeType ModeType => ModeType.Adventure;
    public override int CurrentStage => 12;
    public override IMapConfig? GetCurrentWorldMapConfig() => null;
    public override int GetMaxWave() => 1;
    public override Task InitMap() => Task.CompletedTask;
    public override void Replay(Resource? require) { }

    sealed class Paying(RewardingMode mode) : ModeRewards
    {
        public override Reward[] GetMapBonusReward(int stage) => mode.Won;
        public override Reward[] GetWaveLoseBonusReward(int stage, int wave) => mode.Kept;
        public override float GetModeBonus() => mode.Bonus;
        public override bool IsAdsEnabledInScreenVictory() => true;
    }
}
