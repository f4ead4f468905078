namespace Lanternhold;

/// <summary>What a cast has brought, and what the player got for it: all of it is his already.</summary>
public sealed record ToastFishingRewardProperties(GoFishingResultData cast, List<Reward> rewards, bool isCaught) : IModalProperty;

/// <summary>What came out of the water: the best fish large, the others below, and what they had with them.</summary>
public sealed class ScreenGoFishingShowReward : ModalGeneric<ToastFishingRewardProperties>
{
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public GoFishingInfoView best = null!;
    [Field(Required = true)] public Element rewardFishAnchor = null!, infoFishSuccessAnchor = null!;
    [Field(Required = true)] public Grid rewardAnchor = null!;

    protected override void OnPropertySet()
    {
        var (cast, first) = (Property.cast, Property.cast.infoFishRarityMax!);
        if (!Property.isCaught) title.text = MidAutumnLocalizeService.Get("fishing_fail");
        best.SetData(first);
        // a boot is no fish, common or not
        best.rarityBorder.Object.SetActive(Property.isCaught);
        List<(InfoFishSuccess Fish, float Kg, int Count)> others = [.. cast.listInfoFishSuccess.Where(fish => fish != first).GroupBy(static fish => fish.id)
            .Select(static kind => (kind.First(), kind.Sum(static fish => fish.kgMax), kind.Count())).OrderByDescending(static kind => kind.Item1.rarity)];
        rewardFishAnchor.Object.SetActive(others.Count > 0);
        infoFishSuccessAnchor.Fill<IconInfoFishView, (InfoFishSuccess Fish, float Kg, int Count)>("Prefabs/caught_fish", others, static (view, kind) => view.SetData(kind.Fish, kind.Kg, kind.Count));
        // a small game shows itself
        rewardAnchor.Fill<IconView, Reward>("Prefabs/icon_view", [.. RewardsService.FixDuplicateRewards(Property.rewards).Where(static reward => !MoonGames.IsSpecialFish(reward))],
            (view, reward) =>
            {
                view.SetData(reward.GetResource(), removeIfNumberEqualOne: false, rarity: reward.resRarity);
                view.FitInto(rewardAnchor.cellWidth);
            });
        EventManager.Emit(EventName.Resources.UpdateResource);
    }
}

/// <summary>A fish of which one can be proud, with its name and weight.</summary>
public sealed class GoFishingInfoView : Group
{
    [Field(Required = true)] public Image icon = null!, rarityBorder = null!;
    [Field(Required = true)] public Text nameFish = null!, desFishKg = null!, rarityText = null!;

    public void SetData(InfoFishSuccess fish)
    {
        icon.picture = MidAutumnLocalizeService.GetSpriteFishIcon(fish.id);
        nameFish.text = MidAutumnLocalizeService.GetLocalizeNameFish(fish.id);
        desFishKg.text = $"{MidAutumnLocalizeService.Kg(fish.kgMax)} kg";
        (rarityBorder.colours, rarityText.text) = (MidAutumnLocalizeService.GetRarityColours(fish.rarity), MidAutumnLocalizeService.GetLocalizeFishRarity(fish.rarity));
    }
}

/// <summary>Another fish of the cast, or several of its kind. The template is "Prefabs/caught_fish".</summary>
public sealed class IconInfoFishView : Group
{
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text kgFishText = null!, numberText = null!;

    public void SetData(InfoFishSuccess fish, float kg, int count)
    {
        icon.picture = MidAutumnLocalizeService.GetSpriteFishIcon(fish.id);
        kgFishText.text = MidAutumnLocalizeService.Kg(kg);
        numberText.text = count > 1 ? $"x{count}" : "";
    }
}

/// <summary>What bites in each lake with the rod in hand, how likely it is, and what it brings.</summary>
public sealed class ScreenMidAutumnGoFishingInfo : ModalCommon
{
    [Field(Required = true)] public Button buttonPrev = null!, buttonNext = null!;
    [Field(Required = true)] public Text textLevel = null!;
    [Field(Required = true)] public Element rarityInfoList = null!;

    protected override void OnPrepareSet()
    {
        var lake = MidAutumnGoFishingService.GetCurrentLake();
        var seen = Player.Change<PlayerGoFishing>().listLakeShowToDay;
        if (!seen.Contains(lake)) seen.Add(lake);
        buttonPrev.Clicked = () => Show(--lake);
        buttonNext.Clicked = () => Show(++lake);
        Show(lake);
    }

    void Show(int lake)
    {
        textLevel.text = MidAutumnLocalizeService.GetLocalizeNameLake(lake);
        buttonPrev.Object.SetActive(lake > 1);
        buttonNext.Object.SetActive(lake < MidAutumnGoFishingService.GetLakes().Length);
        rarityInfoList.Fill<GoFishingRarityInfoViewItem, (FishRarityConfig Row, float Chance)>("Prefabs/bite_row", MidAutumnGoFishingService.GetChances(lake), static (view, row) => view.SetData(row.Row, row.Chance));
    }
}

/// <summary>Fish of one rarity. The template is "Prefabs/bite_row".</summary>
public sealed class GoFishingRarityInfoViewItem : Group
{
    [Field(Required = true)] public Image tag = null!;
    [Field(Required = true)] public Text rarity = null!;
    [Field(Required = true)] public Element rewards = null!;

    public void SetData(FishRarityConfig row, float chance)
    {
        tag.colours = MidAutumnLocalizeService.GetRarityColours(row.fishRarity);
        rarity.text = MidAutumnLocalizeService.Get($"fish_rarity_rate_{(int)row.fishRarity}", MidAutumnLocalizeService.Kg(chance * 100));
        var all = row.fishRewardConfigs.Sum(static one => one.rewardFishRate);
        // a king brings all of his
        rewards.Fill<ChanceView, FishRewardConfig>("Prefabs/chance_view", row.fishRewardConfigs, (view, one) => view.SetData(one.reward, row.fishRarity == FishRarity.King ? 1 : (float)one.rewardFishRate / all));
    }
}
