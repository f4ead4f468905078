namespace Lanternhold;

/// <summary>The helpers who live with the player: they fight beside his hero, grow, and have opinions.</summary>
sealed class PetFeature : Feature
{
    /// <summary>Whoever hears of helpers gets to know Quillow first.</summary>
    const int first = 60001;

    public PetFeature() : base(FeatureType.Pet)
    {
        // the way to the eggs leads through here
        (Window, News) = (ModalKey.PetList, () => (PetLevelUpgradeService.IsNotificationFreeUpgrade() ? 1 : 0) + (PetService.CheckNotiSlotEquip() ? 1 : 0) + GachaService.Of(GachaMode.Pet).CountWaiting());
        Ways = [new(QuestGoToType.UpgradeAndRollPassivePet), new(QuestGoToType.GachaPet, Window: ModalKey.GachaPet)];
        Door = new(HomeSide.Right, "paw", "home", "helpers", "main=orange");
        Preview(() => new ScreenPetSkillViewProperty(new() { petId = 60005, rarity = Rarity.Epic, level = 12 }));
        Preview(() => new ScreenPetUpgradeEffectDetailViewProperty(new() { petId = 60005, rarity = Rarity.Epic, level = 12 }));
    }

    /// <summary>The first one comes by itself, and goes along at once.</summary>
    public override Task<bool> Ask()
    {
        if (!PetService.IsUnlockPet() || !FeatureService.IsShowedFeature(FeatureType.Pet) || PetService.GetAllPets().Count > 0) return Task.FromResult(false);
        RewardsService.RecieveReward(new Reward(ResourceType.Pet, first, 1, (int)Rarity.Rare), source: "first_helper");
        PetService.EquipPet(PetService.GetPetData(first)!);
        return Task.FromResult(true);
    }
}

sealed class PetMoney() : FeatureMoney(FeatureType.Pet, MoneyType.PetEgg, MoneyType.PetFood, MoneyType.PetPassiveStone, MoneyType.PetPassiveLockStone, MoneyType.RandomPetCommon,
    MoneyType.RandomPetRare, MoneyType.RandomPetEpic, MoneyType.RandomPetUnique, MoneyType.RandomPetLegendary, MoneyType.RandomPetDivine);
