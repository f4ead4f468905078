namespace Lanternhold;

/// <summary>What was found.</summary>
public sealed record HiddenRewardProperty(int id, Action claimed) : IModalProperty;

/// <summary>It can be taken as it is, or doubled for some films.</summary>
public sealed class HiddenViewItemView : ModalGeneric<HiddenRewardProperty>
{
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text title = null!, desLocalize = null!;
    [Field(Required = true)] public RewardsRow rewardsView = null!;
    [Field(Required = true)] public Button clickBtn = null!, adsBtn = null!;

    int adsCount;
    bool isClaimed;

    protected override void OnPrepareSet()
    {
        clickBtn.Clicked = () => Claim(isAds: false);
        adsBtn.icon = AdsService.Icon;
        adsBtn.Clicked = () => AdsService.ShowRewardedVideo($"hidden_reward_{Property.id}", Watched);
    }

    protected override void OnPropertySet()
    {
        adsCount = HiddenRewardService.GetHiddenRewardConfigData(Property.id).adsCount;
        icon.picture = $"Graphics/IconHiddenReward/hidden_reward_{Property.id}";
        (title.text, desLocalize.text) = (Texts.Get("hidden_reward", $"hidden_reward_name_{Property.id}"), Texts.Get("hidden_reward", $"hidden_reward_des_{Property.id}"));
        rewardsView.Show(HiddenRewardService.GetRewards(Property.id));
        ShowCount();
    }

    void ShowCount() => adsBtn.text = Texts.Get("hidden_reward", AdsService.HasNoAds ? "twice_free" : "twice") + (adsCount > 1 ? $" {HiddenRewardService.GetWatchedAdsTime(Property.id)}/{adsCount}" : "");

    void Watched()
    {
        if (HiddenRewardService.AddWatchedAdsTime(Property.id) >= adsCount) Claim(isAds: true);
        else ShowCount();
    }

    void Claim(bool isAds)
    {
        if (isClaimed) return;
        isClaimed = true;
        UILoader.PopModal(Object.Name).Forget("The end of a find");
        HiddenRewardService.ClaimReward(Property.id, isAds);
        Property.claimed();
    }
}
