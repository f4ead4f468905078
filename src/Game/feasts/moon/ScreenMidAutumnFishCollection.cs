namespace Lanternhold;

/// <summary>The book of fish, a page for each lake.</summary>
public sealed class ScreenMidAutumnFishCollection : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public MidAutumnFishCollectionQuestTemplate questTemplate = null!;
    [Field(Required = true)] public Element fish = null!;

    static GoFishingConfig[] Lakes => MidAutumnGoFishingService.GetLakes();

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource);
        // what was landed at an earlier feast fills the page again
        foreach (var lake in Lakes) MidAutumnFishCollectionService.CheckDoingQuestState(lake.idLake);
        tabs.Load([.. Lakes.Select(static _ => "")], _ => UpdateView(), MidAutumnGoFishingService.GetCurrentLake() - 1, [.. Lakes.Select(static lake => MidAutumnLocalizeService.GetSpriteLakeIcon(lake.idLake))]);
    }

    protected override void UpdateView()
    {
        for (var i = 0; i < Lakes.Length; i++) tabs.Tabs[i].badge?.Count = MidAutumnFishCollectionService.CountNews(Lakes[i].idLake);
        var lake = Lakes[Math.Max(0, tabs.current)].idLake;
        questTemplate.SetData(lake);
        fish.Fill<MidAutumnFishCollectionViewItem, int>("Prefabs/fish_view",
            [.. MidAutumnFishCollectionService.GetListNormalFishId(lake), .. MidAutumnFishCollectionService.GetListKingFishId(lake)], (view, one) => view.SetData(lake, one));
    }
}

/// <summary>What a page without gaps pays.</summary>
public sealed class MidAutumnFishCollectionQuestTemplate : Group
{
    [Field(Required = true)] public Image lake = null!;
    [Field(Required = true)] public Bar progress = null!;
    [Field(Required = true)] public Element rewards = null!, done = null!;
    [Field(Required = true)] public Button claim = null!;

    public void SetData(int id)
    {
        lake.picture = MidAutumnLocalizeService.GetSpriteLakeIcon(id);
        var (all, state) = (MidAutumnFishCollectionService.GetListNormalFishId(id), MidAutumnFishCollectionService.GetQuestState(id));
        var landed = all.Count(fish => MidAutumnFishCollectionService.IsUnlockFish(id, fish));
        (progress.value, progress.text) = ((float)landed / Math.Max(1, all.Count), $"{landed}/{all.Count}");
        rewards.Fill<IconView, Reward>("Prefabs/pack_reward", MidAutumnFishCollectionService.GetLakeReward(id), static (view, reward) => view.SetData(reward.GetResource(), removeIfNumberEqualOne: false));
        rewards.Object.SetActive(state == QuestState.Doing);
        claim.Object.SetActive(state == QuestState.Done);
        done.Object.SetActive(state == QuestState.Claimed);
        claim.Clicked = MidAutumnFishCollectionService.ClaimAll;
    }
}

/// <summary>A fish of the book. The template is "Prefabs/fish_view".</summary>
public sealed class MidAutumnFishCollectionViewItem : Group
{
    [Field(Required = true)] public Element containerUnlock = null!, containerLock = null!;
    [Field(Required = true)] public Image icon = null!, shadow = null!, rarity = null!;
    [Field(Required = true)] public Text rarityText = null!, name = null!;
    [Field(Required = true)] public Button buttonShowInfo = null!, buttonShowNotiUnlockMethod = null!, buttonClaimReward = null!;
    [Field(Required = true)] public IconView iconView = null!;

    public void SetData(int lake, int fish)
    {
        var (isLanded, isPaid) = (MidAutumnFishCollectionService.IsUnlockFish(lake, fish), !MidAutumnFishCollectionService.IsAbleToClaimFishReward(lake, fish));
        containerUnlock.Object.SetActive(isLanded);
        containerLock.Object.SetActive(!isLanded);
        icon.picture = shadow.picture = MidAutumnLocalizeService.GetSpriteFishIcon(fish);
        var kind = FishInfoProperty.Find(fish).Rarity;
        (rarity.colours, rarityText.text) = (MidAutumnLocalizeService.GetRarityColours(kind), MidAutumnLocalizeService.GetLocalizeFishRarity(kind));
        name.text = MidAutumnLocalizeService.GetLocalizeNameFish(fish);
        // what it pays stands where its name will
        name.Object.SetActive(isPaid);
        buttonClaimReward.Object.SetActive(!isPaid);
        if (!isPaid) iconView.SetData(MidAutumnFishCollectionService.GetFishReward(fish)[0].GetResource(), removeIfNumberEqualOne: false);
        buttonClaimReward.Clicked = MidAutumnFishCollectionService.ClaimAll;
        iconView.SetCallBack(MidAutumnFishCollectionService.ClaimAll);
        buttonShowInfo.Clicked = () => UILoader.ShowModal(ModalKey.FishInfo, new FishInfoProperty(fish)).Forget();
        buttonShowNotiUnlockMethod.Clicked = static () => UILoader.ShowNotification(MidAutumnLocalizeService.Get("fish_collection_unlock_method"));
    }
}

public sealed record FishInfoProperty(int fish) : IModalProperty
{
    public static (FishRarity Rarity, InfoFish Fish) Find(int id) => MidAutumnGoFishingService.GetLakes().SelectMany(static lake => lake.fishRarityConfigs)
        .SelectMany(static row => row.infoFishs.Select(fish => (row.fishRarity, fish))).FirstOrDefault(one => one.fish.idFish == id, (FishRarity.Common, new() { idFish = id }));
}

/// <summary>All that is known about a fish, and how heavy the player's was.</summary>
public sealed class ScreenMidAutumnFishInfo : ModalGeneric<FishInfoProperty>
{
    [Field(Required = true)] public Image imageFishIcon = null!, imageFishRarity = null!;
    [Field(Required = true)] public Text textFishName = null!, textFishRarity = null!, textFishDes = null!, textFishRangeKg = null!, textFishBestKgValue = null!;

    protected override void OnPropertySet()
    {
        var (rarity, fish) = FishInfoProperty.Find(Property.fish);
        imageFishIcon.picture = MidAutumnLocalizeService.GetSpriteFishIcon(fish.idFish);
        (textFishName.text, textFishDes.text) = (MidAutumnLocalizeService.GetLocalizeNameFish(fish.idFish), MidAutumnLocalizeService.Get($"des_fish_{fish.idFish}"));
        (imageFishRarity.colours, textFishRarity.text) = (MidAutumnLocalizeService.GetRarityColours(rarity), MidAutumnLocalizeService.GetLocalizeFishRarity(rarity));
        textFishRangeKg.text = MidAutumnLocalizeService.Get("fish_range_weight", MidAutumnLocalizeService.Kg(fish.minKg), MidAutumnLocalizeService.Kg(fish.maxKg));
        textFishBestKgValue.text = $"{MidAutumnLocalizeService.Kg(Player.Get<PlayerGoFishing>().GetKgMaxFish(fish.idFish))} kg";
    }
}
