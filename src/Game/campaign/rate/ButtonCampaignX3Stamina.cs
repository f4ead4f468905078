namespace Lanternhold;

/// <summary>Less and more: how many times a battle is paid for. Only for stages that cost something, which are those that were won.</summary>
public sealed class ButtonCampaignX3Stamina : Group
{
    [Field(Required = true)] public Text textX3Reward = null!;
    [Field(Required = true)] public Button btnPlus = null!, btnMinus = null!;

    Resource baseRequire = new(MoneyType.Stamina, 0);

    public Action? Changed;

    public int Rate { get; private set; } = 1;
    public Resource Price => new(MoneyType.Stamina, baseRequire.number * Rate);

    public override void OnCreate()
    {
        base.OnCreate();
        btnPlus.Clicked = IncRewardRate;
        btnMinus.Clicked = () => ChangeRate(Rate - 1);
    }

    public void Show(int stage)
    {
        baseRequire = WorldMapService.GetRequireCost(stage);
        var isOffered = baseRequire.number > 0 && PlayerStaminaX3Service.IsUnlockStaminaX3();
        if (!isOffered || PlayerStaminaX3Service.GetCampaignRemainStaminaX3() == 0) Rate = 1;
        Object.SetActive(isOffered);
        textX3Reward.text = Texts.Get("common", "x3_reward", Rate);
        btnMinus.colours = Rate > 1 ? "main=blue" : "main=grey";
        btnPlus.colours = Rate < PlayerStaminaX3Service.GetMaxStaminaRate() && PlayerStaminaX3Service.GetCampaignRemainStaminaX3() > 0 ? "main=blue" : "main=grey";
    }

    void IncRewardRate()
    {
        if (PlayerStaminaX3Service.GetCampaignRemainStaminaX3() == 0) UILoader.ShowNotification(PlayerStaminaX3Service.Left);
        else if (Rate < PlayerStaminaX3Service.GetMaxStaminaRate() && !MoneyService.IsEnoughMoney(new Resource(MoneyType.Stamina, baseRequire.number * (Rate + 1)), showPopup: true))
        {
            if (FeatureService.IsUnlockFeature(FeatureType.Shop)) UILoader.ShowModal(ModalKey.OfferStaminaPack).Forget("More Oil");
        }
        else ChangeRate(Rate + 1);
    }

    void ChangeRate(int rate)
    {
        Rate = Math.Clamp(rate, 1, PlayerStaminaX3Service.GetMaxStaminaRate());
        Changed?.Invoke();
    }
}
