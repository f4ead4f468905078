namespace Lanternhold;

/// <summary>A pet as it lives: it does what it always does, and has something to say when it is looked at.</summary>
public sealed class PetPreview : Group
{
    [Field(Required = true)] public Figure petInFarm = null!;
    [Field(Required = true)] public Image ring = null!;
    [Field(Required = true)] public Panel tag = null!, bubble = null!;
    [Field(Required = true)] public Text txtPetName = null!, txtPetRarity = null!, txtPetLevel = null!, line = null!;
    [Field(Required = true)] public Button touch = null!, buttonPetLevelReverse = null!;

    PetData? pet;

    public override void OnCreate()
    {
        base.OnCreate();
        touch.Clicked = Say;
        buttonPetLevelReverse.Clicked = AskReverse;
    }

    public void SetData(PetData pet)
    {
        var isOther = this.pet != pet;
        this.pet = pet;
        petInFarm.rig = PetListService.GetRig(pet.petId);
        ring.picture = $"Graphics/PetRarityBorder/pet_rarity_{(int)pet.rarity}";
        (txtPetName.text, txtPetRarity.text) = (PetService.GetLocalizeSetName(pet.petId), PetListService.GetLocalizePetRarity(pet.rarity));
        txtPetLevel.text = PetListService.GetLocalizePetLevel(pet.level);
        tag.colours = IconView.FrameColours((int)pet.rarity);
        buttonPetLevelReverse.Object.SetActive(PetLevelUpgradeService.CheckIsAbleToReverse(pet));
        if (isOther) line.text = PetService.GetLocalizePetDes(pet.petId);
    }

    /// <summary>With its own voice.</summary>
    public void Say()
    {
        if (pet == null || ChattingService.GetChattingData(pet.petId, ChattingType.Pet) is not { } data) return;
        SoundManager.Play($"pet_{pet.petId}");
        line.text = Texts.Get("chatting", Rng.Game.Pick(data.contents.Where(key => Texts.Get("chatting", key) != line.text).ToArray()));
    }

    void AskReverse()
    {
        var asked = pet!;
        UILoader.ShowModal(ModalKey.ConfirmWithReward, new ConfirmWithRewardProperty(Texts.Get("pet", "confirm_reverse_title"), Texts.Get("pet", "confirm_reverse_content"),
            [.. PetLevelUpgradeService.GetListRewardReverse(asked)], () => PetLevelUpgradeService.Reverse(asked))).Forget("Whether a pet starts over");
    }
}
