namespace Lanternhold;

/// <summary>How the skill of a pet gets better.</summary>
public sealed class ScreenPetSkillView : ModalGeneric<ScreenPetSkillViewProperty>
{
    [Field(Required = true)] public Element skillViewList = null!;

    protected override void OnPropertySet() => skillViewList.Fill<PetGrowthRow, PetSkillLevelUpgradeConfig>("Prefabs/pet_growth_row", PetLevelUpgradeService.GetArrSkillLevelUpgradeConfig(), (view, row) =>
        view.SetData(row.petSkillLevel, PetListService.GetLocalizePetSkillDes(Property.petData.petId, row.petSkillLevel), row.petLevelUpgradeSkill, Property.petData.level));
}

/// <summary>What a pet gives the hero with its levels, also when it stays at home.</summary>
public sealed class ScreenPetUpgradeEffectDetailView : ModalGeneric<ScreenPetUpgradeEffectDetailViewProperty>
{
    [Field(Required = true)] public Element upgradeEffectDetailList = null!;

    /// <summary>As many rows fit into the panel as its template is high for.</summary>
    const int most = 6, rowHeight = 148;

    protected override void OnPropertySet()
    {
        var effects = PetLevelUpgradeService.GetUpgradeEffectStatConfigs(Property.petData);
        panel!.height -= rowHeight * Math.Max(0, most - effects.Length);
        upgradeEffectDetailList.Fill<PetGrowthRow, PetUpgradeEffectStatConfig>("Prefabs/pet_growth_row", effects, (view, effect) =>
            view.SetData(effect.level, PetListService.GetLocalizeUpgradeEffect(effect), effect.level, Property.petData.level));
    }
}

/// <summary>Something that comes with a level of a pet.</summary>
public sealed class PetGrowthRow : Panel
{
    [Field(Required = true)] public Text level = null!, words = null!, opens = null!;
    [Field(Required = true)] public Image medal = null!;
    [Field(Required = true)] public Element locked = null!;

    public void SetData(int number, string text, int petLevel, int currentLevel)
    {
        var isOpen = currentLevel >= petLevel;
        (level.text, words.text) = ($"{number}", text);
        opens.text = Texts.Get("pet", "from_level", petLevel);
        locked.Object.SetActive(!isOpen);
        medal.colours = isOpen ? "main=green" : "main=slate";
    }
}
