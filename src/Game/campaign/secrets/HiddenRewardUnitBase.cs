namespace Lanternhold;

/// <summary>Something that glitters on the map. By night nobody looks for it.</summary>
public sealed class HiddenRewardUnitBase : HeroStop
{
    int id;

    [Field(Required = true)] public PictureView picture = null!;

    public void InitData(int id)
    {
        this.id = id;
        picture.picture = $"Graphics/IconHiddenReward/hidden_reward_{id}";
    }

    protected override void OnStop()
    {
        if (LastingBonuses.IsNight) UILoader.ShowNotification("common", "back_in_the_day");
        else if (HiddenRewardService.GetHiddenRewardConfigData(id).adsCount > 0 && WaysToPay.Has(PurchaseType.Ads))
            UILoader.ShowModal(ModalKey.HiddenReward, new HiddenRewardProperty(id, Claimed)).Forget("Something that was hidden");
        else
        {
            HiddenRewardService.ClaimReward(id, isAds: false);
            Claimed();
        }
    }

    void Claimed()
    {
        PoolService.Spawn("GamePlay/Effect/effect_spawn", Object.Position);
        Object.Destroy();
    }
}
