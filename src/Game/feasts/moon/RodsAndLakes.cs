namespace Lanternhold;

/// <summary>The rods, and which of them the player holds.</summary>
public sealed class ScreenMidAutumnEquipFishRod : ModalCommon
{
    /// <summary>The first one is rod 1.</summary>
    [Field(Required = true)] public List<EquipFishRodView> equipFishRodViews = [];

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.MidAutumn.EquipFishRod, EventName.Shop.PackPurchased);
        UpdateView();
    }

    protected override void UpdateView()
    {
        for (var i = 0; i < equipFishRodViews.Count; i++) equipFishRodViews[i].SetData(i + 1);
    }
}

public sealed class EquipFishRodView : Group
{
    [Field(Required = true)] public Element contLock = null!, contUnEquipped = null!, contEquipped = null!;
    [Field(Required = true)] public Button btnEquip = null!;

    public void SetData(int rod)
    {
        var (isMine, isEquipped) = (MidAutumnGoFishingService.IsPurchaseFishingRod(rod), MidAutumnGoFishingService.GetCurrentFishRod() == rod);
        contLock.Object.SetActive(!isMine);
        contEquipped.Object.SetActive(isMine && isEquipped);
        contUnEquipped.Object.SetActive(isMine && !isEquipped);
        btnEquip.Clicked = () => MidAutumnGoFishingService.SetCurrentFishRod(rod);
    }
}

public sealed record UnlockLakeNewProperty(int idLakeUnlock) : IModalProperty;

/// <summary>A lake has opened, and the player may go there at once.</summary>
public sealed class ScreenUnlockLakeNew : ModalGeneric<UnlockLakeNewProperty>
{
    [Field(Required = true)] public Text title = null!, words = null!;
    [Field(Required = true)] public Image iconLake = null!;
    [Field(Required = true)] public Button confirmButton = null!;

    protected override void OnPropertySet()
    {
        var lake = Property.idLakeUnlock;
        MidAutumnGoFishingService.SetUnlockLakeNew(lake);
        SoundManager.Play("lake_opened");
        (title.text, words.text) = (MidAutumnLocalizeService.GetLocalizeNameLake(lake), MidAutumnLocalizeService.Get($"des_lake_{lake}"));
        iconLake.picture = MidAutumnLocalizeService.GetSpriteLakeIcon(lake);
        confirmButton.Clicked = () =>
        {
            MidAutumnGoFishingService.SetCurrentLake(lake);
            OnPressPop().Forget("To the new lake");
        };
    }
}
