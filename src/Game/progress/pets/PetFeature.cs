/*
 * Tells the rest of the game about pets: which could grow, whether a new one should come along,
 * how much is waiting and where the door is. The constructor mostly hands over delegates, which
 * ask PetService, PetLevelUpgradeService and GachaService for the present state when they are
 * called. Feed and Meet turn a pet into an offer with an action, and Ask gives the first pet.
 * YardFeature adds a door of its own as soon as a pet is owned.
 */
namespace Lanternhold;

/// <summary>The helpers who live with the player: they fight beside his hero, grow, and have opinions.</summary>
sealed class PetFeature : Feature
{
    /// <summary>Whoever hears of helpers gets to know Quillow first.</summary>
    const int first = 60001;

    public PetFeature() : base(FeatureType.Pet)
    {
        // Fragments decide here, while the cost is only passed on. At the last level step is null,
        // the comparison is false and the pet drops out.
        CanGrow = static () => from pet in PetService.GetAllPetInBattle() let step = PetLevelUpgradeService.GetNextLevelRequireConfig(pet) where pet.number >= step?.fragmentRequire
            select new Growth(PetService.GetLocalizeSetName(pet.petId), RewardsService.GetRequireCost(step.arrCostRequire));
        // Suits wants at least Epic, Wanted below takes any rarity. Both pass over a pet that
        // fights already.
        Suits = static got => got.type == ResourceType.Pet && PetService.GetPetData(got.id) is { rarity: >= Rarity.Epic } pet && !PetService.IsInBattle(pet) ? Meet(got, pet) : null;
        Wanted = static got => got.type == ResourceType.Pet && PetService.GetPetData(got.id) is { } pet && !PetService.IsInBattle(pet) ? Meet(got, pet) : null;
        // the way to the eggs leads through here
        (Window, News, Rest) = (ModalKey.PetList, static () => CountYard() + GachaService.Of(GachaMode.Pet).CountWaiting(), static () => CountYard() + GachaService.Of(GachaMode.Pet).CountRest());
        (Help, IsForGrowth) = (static () => GachaService.GetUnopened(GachaMode.Pet) ?? PetService.GetAllPetInBattle().Where(PetLevelUpgradeService.CheckIsAbleUpgrade).Select(Feed).MaxBy(static help => help.Worth), true);
        Ways = [new(QuestGoToType.UpgradeAndRollPassivePet), new(QuestGoToType.GachaPet, Window: ModalKey.GachaPet)];
        Door = new(HomeSide.Home, "paw", "home", "helpers", "main=orange");
        Preview(() => new ScreenPetSkillViewProperty(new() { petId = 60005, rarity = Rarity.Epic, level = 12 }));
        Preview(() => new ScreenPetUpgradeEffectDetailViewProperty(new() { petId = 60005, rarity = Rarity.Epic, level = 12 }));
    }

    /// <summary>
    /// Needs a pet that has a next level, which Help makes sure of with CheckIsAbleUpgrade. Of
    /// several costs only the one with the lowest id is named, though UpgradePet takes them all.
    /// The gain is relative to the attack of now: from .10 to .12 gives .2.
    /// </summary>
    static QuickHelp Feed(PetData pet) => new(PetListService.GetSpriteIconPetPath(pet.petId), PetService.GetLocalizeSetName(pet.petId), PetListService.GetLocalizeGrowth(pet), Texts.Get("inventory", "upgrade"),
        () => PetLevelUpgradeService.UpgradePet(pet), RewardsService.GetRequireCost(PetLevelUpgradeService.GetNextLevelRequireConfig(pet)!.arrCostRequire).MinBy(static cost => cost.id),
        PetListService.GetAttack(pet, later: 1) / PetListService.GetAttack(pet) - 1, Rarity: pet.rarity);

    /// <summary>A dear one who is new goes along at once where a place is free, or somebody less dear has it who has not grown yet.</summary>
    static QuickHelp Meet(Resource got, PetData pet)
    {
        // Takes the first unlocked slot that is empty or whose pet is both less rare and no higher
        // in level: a new Epic of level 1 replaces a Rare of level 1, but not one of level 3. The
        // cast to int? keeps "no slot" apart from slot 0.
        var slot = Enumerable.Range(0, PetService.GetBattleSlotCount()).Where(PetService.IsUnlockSlot)
            .Where(slot => PetService.GetPetEquiped(slot) is not { } other || other.rarity < pet.rarity && other.level <= pet.level).Select(static slot => (int?)slot).FirstOrDefault();
        // Without a slot the offer still tells of the pet, but its button has no words and its
        // action does nothing.
        return new(got.ResourceKey, got.GetNameLocalize(), got.GetDeedLocalize(), slot == null ? "" : Texts.Get("pet", "take_along"), () => { if (slot is { } free) PetService.SwapPet(pet, free); }, Gain: (int)pet.rarity, Call: "new_friend");
    }

    /// <summary>
    /// A pet that is not owned yet is described with the skill it has at level 1.
    /// </summary>
    public override void AtHome(SceneObject home) =>
        ResourceInfo.SetDeed(ResourceType.Pet, static pet => PetListService.GetLocalizePetSkillDes(pet.id, PetLevelUpgradeService.GetPetSkillLevel(PetService.GetPetData(pet.id)?.level ?? 1)));

    /// <summary>
    /// Ranges from 0 to 2: several pets that could grow still count as one.
    /// </summary>
    static int CountYard() => (PetLevelUpgradeService.IsNotificationFreeUpgrade() ? 1 : 0) + (PetService.CheckNotiSlotEquip() ? 1 : 0);

    /// <summary>The first one comes by itself, and goes along at once.</summary>
    public override Task<bool> Ask()
    {
        // Owning any pet ends this, so the gift cannot come a second time while one is there.
        if (!PetService.IsUnlockPet() || !FeatureService.IsShowedFeature(FeatureType.Pet) || PetService.GetAllPets().Count > 0) return Task.FromResult(false);
        // The reward has to be received before the next line, which counts on finding the pet
        // among the player's own.
        RewardsService.ShowToast(RewardsService.RecieveReward(new Reward(ResourceType.Pet, first, 1, (int)Rarity.Rare), source: "first_helper", isShowReward: false), why: FeatureService.GetDescription(FeatureType.Pet));
        PetService.EquipPet(PetService.GetPetData(first)!);
        return Task.FromResult(true);
    }
}

/// <summary>Where they live: one can look in without passing their list.</summary>
sealed class YardFeature : Feature
{
    public YardFeature() => (Window, Door) = (ModalKey.PetFarm, new(HomeSide.Home, "home", "pet", "yard", With: FeatureType.Pet) { IsThere = static () => PetService.GetAllPets().Count > 0 });
}

sealed class PetMoney() : FeatureMoney(FeatureType.Pet, MoneyType.PetEgg, MoneyType.PetFood, MoneyType.PetPassiveStone, MoneyType.PetPassiveLockStone, MoneyType.RandomPetCommon,
    MoneyType.RandomPetRare, MoneyType.RandomPetEpic, MoneyType.RandomPetUnique, MoneyType.RandomPetLegendary, MoneyType.RandomPetDivine);
