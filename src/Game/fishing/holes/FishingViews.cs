namespace Lanternhold;

/// <summary>A step of a place, with what it pays. The template is "Prefabs/catch_step".</summary>
public sealed class RewardMiniGameFishingIconView : Group
{
    [Field(Required = true)] public Image imageDesRarityReward = null!;
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Text points = null!;
    [Field(Required = true)] public Element claimSuccess = null!;

    public void SetData(int place, int step)
    {
        var config = MiniGameFishingService.Steps[step];
        imageDesRarityReward.picture = $"Graphics/IconPoint/icon_des_reward_point_minigame_{step}";
        icon.SetData(config.reward.GetResource());
        points.text = $"{config.pointUnlock}";
        claimSuccess.Object.SetActive(MiniGameCampainService.CheckMiniGameCampainRewardClaim(place, step));
    }
}

/// <summary>A kind of fish, and how likely it bites or what all of them counted. The template is "Prefabs/hole_fish".</summary>
public sealed class MiniGameFishingShowFishRateView : Group
{
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Panel rarityBorder = null!;
    [Field(Required = true)] public Text textRate = null!;

    public void SetData(int fish, FishRarity rarity, string words)
    {
        icon.picture = MidAutumnLocalizeService.GetSpriteFishIcon(fish);
        rarityBorder.colours = MidAutumnLocalizeService.GetRarityColours(rarity);
        textRate.text = words;
    }
}

/// <summary>Something that helps for one outing: its next level, and what that costs. The template is "Prefabs/upgrade_view".</summary>
public sealed class ItemMiniGameFishingUpgradeView : Group
{
    const string source = "mini_game_fishing_upgrade";

    [Field(Required = true)] public Image iconBuff = null!;
    [Field(Required = true)] public Text nameUpgrade = null!, desUpgrade = null!;
    [Field(Required = true)] public Button btnCurrency = null!, btnAds = null!;
    [Field(Required = true)] public Element buySuccess = null!;
    [Field(Required = true)] public MoneyBarRequireView moneyBarRequireView = null!;

    public void SetData(MiniGameFishingUpgradeConfig buff)
    {
        var (id, levels) = (buff.idBuff, buff.miniGameFishingUpgradeSubConfigs);
        var has = MiniGameFishingService.CheckActiveBuff(id);
        var next = Array.Find(levels, level => level.levelBuff > has) ?? levels[^1];
        string Say(string key) => Texts.Get("mini_game_fishing", $"{key}_{id}");
        (iconBuff.picture, nameUpgrade.text) = ($"Graphics/IconBuffMinigame/icon_buff_mini_game_fishing_{id}", Say("name_upgrade_buff"));
        desUpgrade.text = string.Format(Say("des_upgrade_buff"), id == MiniGameFishingService.scales ? MiniGameFishingService.GetBuffPointPercent(next.levelBuff) : MiniGameFishingService.GetBuffScaleCatchFish(next.levelBuff));
        buySuccess.Object.SetActive(has >= next.levelBuff);
        btnCurrency.Object.SetActive(has < next.levelBuff && next.purchaseType == PurchaseType.Currency);
        btnAds.Object.SetActive(has < next.levelBuff && next.purchaseType == PurchaseType.Ads && WaysToPay.Has(PurchaseType.Ads));
        moneyBarRequireView.SetData(next.GetResource());
        btnCurrency.colours = MoneyService.IsEnoughMoney(next.GetResource()) ? "main=green" : "main=grey";
        btnCurrency.Clicked = () => { if (MoneyService.Pay(next.GetResource(), source, source)) Success(); };
        (btnAds.text, btnAds.icon) = AdsService.Price;
        btnAds.Clicked = () => AdsService.ShowRewardedVideo("MiniGameFishingUpgradeView", Success);

        void Success()
        {
            MiniGameFishingService.AddBuff(id, next.levelBuff);
            UILoader.ShowNotification("mini_game_fishing", "upgrade_buff_success");
            SetData(buff);
            iconBuff.Object.Swell(1.25f, .4f);
        }
    }
}

/// <summary>Everybody who fishes here, the best first.</summary>
public sealed class ScreenMiniGameFishingInfoPoint : ModalCommon
{
    [Field(Required = true)] public Element rivals = null!;

    protected override void OnPrepareSet() =>
        rivals.Fill<ItemMiniGamePointInfoView, int>("Prefabs/rival_view", [.. Enumerable.Range(1, MiniGameFishingService.Rivals.Length).Reverse()], static (view, rank) => view.SetData(rank));
}

/// <summary>One of them. The template is "Prefabs/rival_view".</summary>
public sealed class ItemMiniGamePointInfoView : Group
{
    [Field(Required = true)] public Image iconRank = null!, iconBg = null!;
    [Field(Required = true)] public Text name = null!, words = null!, pointRank = null!;

    public void SetData(int rank)
    {
        var rival = MiniGameFishingService.Rivals[rank - 1];
        (iconRank.picture, iconBg.picture) = (FishingPoints.Face(rank), FishingPoints.Frame(rank));
        (name.text, words.text) = (Texts.Get("mini_game_fishing", rival.stringDesRarity), Texts.Get("mini_game_fishing", $"des_{rival.stringDesRarity}"));
        pointRank.text = $"{rival.pointUnlock}";
    }
}
