namespace Lanternhold;

/// <summary>One form of a building's next level: how it looks, what it is good at, what it brings and costs.</summary>
public sealed class PickStraitNewView : Panel
{
    [Field(Required = true)] public Figure look = null!;
    /// <summary>What it stands on.</summary>
    [Field(Required = true)] public Image mound = null!;
    [Field(Required = true)] public Element lockObj = null!;
    [Field(Required = true)] public Text nameTxt = null!, desLocalize = null!;
    [Field] public List<Element> gains = [];
    [Field] public List<Image> pictures = [];
    [Field] public List<Text> numbers = [];
    [Field(Required = true)] public Button buildBtn = null!;

    /// <param name="most">How many gains there is room for.</param>
    public void SetData(BuildingDataContainer building, TraitInfoContainer form, int most, Action<TraitInfoContainer> build, Action<TraitInfoContainer> show)
    {
        var (set, isLock) = (BuildingService.CurrentSet, BuildingService.IsLocked(building, form));
        var trait = (int)form.traitInfo.strait;
        look.rig = trait != 0 && Rigs.Exists($"building-{building.UnitId}-{trait}") ? $"building-{building.UnitId}-{trait}" : $"building-{building.UnitId}";
        look.level = building.Level + 1;
        if (isLock) (look.tint, mound.tint) = (Tint.Parse("#A79CB8"), Tint.Parse("#B9A9A4"));
        lockObj.Object.SetActive(isLock);
        (nameTxt.text, desLocalize.text) = (form.nameLocalize, form.desLocalize);

        var more = BuildingGain.Between(building, form.traitInfo);
        for (var i = 0; i < gains.Count; i++)
        {
            gains[i].Object.SetActive(i < Math.Min(more.Count, most));
            if (i < more.Count) (pictures[i].picture, numbers[i].text) = (more[i].Picture == "people" ? $"Graphics/IconTroop/unit_{form.traitInfo.spawnId}" : more[i].Picture, more[i].Text);
        }

        var price = BuildingService.GetUpgradeCost(set, building.UniqueId, EnumBase.BuildingStatTypeInCsv.BuildingCost);
        buildBtn.price = price.ToString();
        buildBtn.colours = !isLock && EconomyInGameService.coinInGamePlay >= price ? "main=green" : "main=grey";
        buildBtn.Clicked = () => build(form);
        Touch.Click = _ => show(form);
        Touch.Hint = _ => show(form);
    }
}
