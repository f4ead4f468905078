namespace Lanternhold.Tests;

/// <summary>A mode of one wave that pays what a test wants.</summary>
public sealed class RewardingMode : IModeGamePlay
{
    public Reward[] Won = [], Kept = [];
    public float Bonus;

    public override ModeType ModeType => ModeType.Adventure;
    public override int CurrentStage => 12;
    public override IMapConfig? GetCurrentWorldMapConfig() => null;
    public override int GetMaxWave() => 1;
    public override void AddSilverGame() { }
    public override Task InitMap() => Task.CompletedTask;
    public override void Replay(Resource? require) { }

    public override Reward[] GetMapBonusReward(int stage) => Won;
    public override Reward[] GetWaveLoseBonusReward(int stage, int wave) => Kept;
    public override float GetModeBonus() => Bonus;
    public override bool IsAdsEnabledInScreenVictory() => true;
}
