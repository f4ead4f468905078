namespace Lanternhold;

/// <summary>What a pet can do, what it takes to grow, and whether it comes along.</summary>
public sealed class PetStatView : Group
{
    [Field(Required = true)] public Text txtStatAtk = null!, txtSkill = null!, txtSkillLevel = null!;
    [Field(Required = true)] public Button buttonPetSkillViewShow = null!, buttonPetUpgradeEffectDetailShow = null!, come = null!, btnUpgrade = null!;
    [Field(Required = true)] public PetUpgradeEffectViewList upgradeEffectViewList = null!;
    [Field(Required = true)] public Element containerRequire = null!;
    [Field(Required = true)] public PetFragmentRequireView fragmentRequireView = null!;
    [Field(Required = true)] public List<MoneyBarRequireView> requireView = [];

    PetData pet = new();

    /// <summary>Whether its button leads to eggshells, and since when: who goes on feeding does not want to go there.</summary>
    (bool IsOn, double Since) leads;

    public override void OnCreate()
    {
        base.OnCreate();
        buttonPetSkillViewShow.Clicked = () => UILoader.ShowModal(ModalKey.PetSkillView, new ScreenPetSkillViewProperty(pet)).Forget("The skill of a pet");
        buttonPetUpgradeEffectDetailShow.Clicked = () => UILoader.ShowModal(ModalKey.PetUpgradeEffectDetailView, new ScreenPetUpgradeEffectDetailViewProperty(pet)).Forget("What a pet brings");
        HeldButton.Bind(btnUpgrade, isFirst => (isFirst || PetLevelUpgradeService.CheckIsAbleUpgrade(pet)) && Upgrade());
        come.Clicked = ComeOrStay;
    }

    public void SetData(PetData pet)
    {
        this.pet = pet;
        var skillLevel = PetLevelUpgradeService.GetPetSkillLevel(pet.level);
        (txtStatAtk.text, txtSkill.text) = (PetListService.GetLocalizePetStatAtk(pet.petId, pet.level), PetListService.GetLocalizePetSkillDes(pet.petId, skillLevel));
        txtSkillLevel.text = PetListService.GetLocalizePetLevel(skillLevel);
        upgradeEffectViewList.SetData(pet);

        var isInBattle = PetService.IsInBattle(pet);
        (come.text, come.colours) = (Texts.Get("pet", isInBattle ? "stay" : "come"), isInBattle ? "main=violet" : "main=blue");

        var step = PetLevelUpgradeService.GetNextLevelRequireConfig(pet);
        containerRequire.Object.SetActive(step != null);
        var lacksShells = pet.number < step?.fragmentRequire;
        if (lacksShells != leads.IsOn) leads = (lacksShells, Time.UnscaledNow);
        btnUpgrade.text = step == null ? Texts.Get("pet", "max_level") : lacksShells ? Texts.Get("pet", "find_shells") : Texts.Get("pet", "feed", step.level);
        btnUpgrade.colours = lacksShells ? "main=orange" : PetLevelUpgradeService.CheckIsAbleUpgrade(pet) ? "main=green" : "main=grey";
        if (step == null) return;
        fragmentRequireView.SetFragmentRequire(pet, step.fragmentRequire);
        for (var i = 0; i < requireView.Count; i++) requireView[i].SetData(step.arrCostRequire.ElementAtOrDefault(i)?.GetResource());
    }

    /// <summary>When the pet can't grow, the player is told why.</summary>
    bool Upgrade()
    {
        if (PetLevelUpgradeService.UpgradePet(pet))
        {
            SoundManager.Play("pet_fed");
            return true;
        }
        if (leads.IsOn && FirstSight.IsPressedOn(leads.Since)) return false;
        if (PetLevelUpgradeService.GetNextLevelRequireConfig(pet) is not { } step) UILoader.ShowNotification("common", "level_max");
        else if (pet.number < step.fragmentRequire)
        {
            UILoader.ShowNotification("pet", "not_enough_pet_fragment", PetService.GetLocalizeSetName(pet.petId), step.fragmentRequire - pet.number);
            UILoader.ShowModal(ModalKey.GachaPet).Forget("The way to eggshells");
        }
        else MoneyService.IsEnoughManyMoney(RewardsService.GetRequireCost(step.arrCostRequire), showPopup: true);
        return false;
    }

    /// <summary>When nobody else fits beside the hero, the last one makes room: somebody who presses this wants this pet.</summary>
    void ComeOrStay()
    {
        if (PetService.IsInBattle(pet)) PetService.UnequipPet(pet);
        else if (!PetService.EquipPet(pet)) PetService.EquipPet(pet, PetService.GetBattleSlotCount() - 1);
    }
}

/// <summary>How many pieces of a pet there are, of those that its next level takes.</summary>
public sealed class PetFragmentRequireView : MoneyBarRequireView
{
    public void SetFragmentRequire(PetData pet, int fragmentRequire)
    {
        Object.SetActive(fragmentRequire > 0);
        icon.picture = PetListService.GetSpriteIconPetFragmentPath(pet.petId);
        value.text = Compare(pet.number, fragmentRequire);
    }
}

/// <summary>The levels at which a pet gives the hero something more: some of them, up to the next one.</summary>
public sealed class PetUpgradeEffectViewList : Group
{
    [Field(Required = true)] public Text txtShowEffect = null!;
    [Field(Required = true)] public Bar imgProgression = null!;
    [Field(Required = true)] public List<PetUpgradeEffectViewItem> items = [];

    public void SetData(PetData pet)
    {
        var all = PetLevelUpgradeService.GetUpgradeEffectStatConfigs(pet);
        Object.SetActive(all.Length >= items.Count);
        if (all.Length < items.Count) return;
        var window = GetWindow([.. all.Select(effect => effect.level)], pet.level, items.Count);
        for (var i = 0; i < items.Count; i++) items[i].SetData(all[window.Start + i].level, pet.level);
        imgProgression.value = window.Part;
        var next = Array.Find(all, effect => effect.level > pet.level) ?? all[^1];
        txtShowEffect.text = $"{Texts.Get("pet", "from_level", next.level)}: {PetListService.GetLocalizeUpgradeEffect(next)}";
    }

    /// <summary>The first of <paramref name="count"/> levels that are shown, and the part of the way along them. The next ones begin with the last of those before.</summary>
    public static (int Start, float Part) GetWindow(int[] levels, int level, int count)
    {
        var end = count - 1;
        while (end < levels.Length - 1 && levels[end] <= level) end = Math.Min(end + count - 1, levels.Length - 1);
        var (start, way) = (end - count + 1, 0f);
        for (var i = start; i < end; i++) way += Math.Clamp((level - levels[i]) / (float)(levels[i + 1] - levels[i]), 0, 1);
        return (start, way / (count - 1));
    }
}

public sealed class PetUpgradeEffectViewItem : Image
{
    [Field(Required = true)] public Text txtLevel = null!;

    public void SetData(int targetLevel, int currentLevel)
    {
        txtLevel.text = $"{targetLevel}";
        colours = currentLevel >= targetLevel ? "main=green" : "main=slate";
    }
}
