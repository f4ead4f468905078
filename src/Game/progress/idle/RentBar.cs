namespace Lanternhold;

/// <summary>On the door to the rent: how full its box is.</summary>
public sealed class RentBar : Bar
{
    public override void OnFrame()
    {
        base.OnFrame();
        opacity = FeatureService.IsUnlockFeature(FeatureType.IdleReward) && FeatureService.IsShowedFeature(FeatureType.IdleReward) ? 1 : 0;
        value = (float)IdleRewardService.Waiting / Math.Max(1, IdleRewardService.IdleDurationTime);
        colours = IdleRewardService.IsMax() ? "main=gold" : "main=green";
    }
}
