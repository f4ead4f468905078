namespace Lanternhold;

/// <summary>The building sets: what each looks like, what its buildings can do, and how much more or less they are worth than those that are worn now.</summary>
public sealed class ScreenBuildingSet : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text name = null!, words = null!;
    [Field(Required = true)] public Element buildings = null!;
    [Field(Required = true)] public Button wear = null!;

    int[] sets = [];

    int Shown => sets[Math.Max(0, tabs.current)];

    protected override void OnPrepareSet()
    {
        sets = BuildingSetViewInfoService.GetBuildingSetViewIds();
        UpdateOn(EventName.BuildingSet.EquipSet, EventName.Resources.UpdateResource);
        wear.Clicked = () =>
        {
            if (!BuildingSetService.IsUnlockSet(Shown))
            {
                BuildingSetPurchaseService.Purchase(Shown);
                return;
            }
            BuildingSetService.EquipSet(Shown);
            UILoader.ShowNotification("building", "set_worn");
        };
        // their keeps tell them apart, and have room in every language
        tabs.Load([.. sets.Select(static _ => "")], _ => UpdateView(), Math.Max(0, Array.IndexOf(sets, BuildingSetService.CurrentSet())), [.. sets.Select(BuildingSetViewInfoService.GetSetViewIconPath)]);
    }

    protected override void UpdateView()
    {
        drawing.picture = BuildingSetViewInfoService.GetSetViewIconPath(Shown);
        (name.text, words.text) = (BuildingSetService.GetLocalizeSetName(Shown), BuildingSetService.GetLocalizeSetDescription(Shown));
        buildings.Fill<BuildingSetRow, BuildingSetItemViewInfoConfig>("Prefabs/building_set_row", BuildingSetViewInfoService.GetViewInfoConfig(Shown)?.configs ?? [], (row, item) => row.SetData(Shown, item));
        var (isOwned, isWorn) = (BuildingSetService.IsUnlockSet(Shown), BuildingSetService.IsEquipSet(Shown));
        wear.text = Texts.Get("building", isWorn ? "set_is_worn" : isOwned ? "set_wear" : "set_buy");
        var price = BuildingSetPurchaseService.GetWay(Shown)?.purchaseType == PurchaseType.Currency ? BuildingSetPurchaseService.GetBuildingSetPurchaseConfig(Shown)!.config.GetResource() : null;
        wear.ShowPrice(price, isWorn || price != null && !MoneyService.IsEnoughMoney(price) ? "main=grey" : "main=green");
    }
}

/// <summary>A building of a set: what it can do, who lives there, and its health and attack beside those of the set that is worn.</summary>
public sealed class BuildingSetRow : Panel
{
    [Field(Required = true)] public Image drawing = null!, troop = null!;
    [Field(Required = true)] public Text name = null!, words = null!, health = null!, attack = null!;
    [Field(Required = true)] public Element blow = null!;

    /// <summary>Tells who lives there.</summary>
    [Field(Required = true)] public Tooltip lodger = null!;

    public void SetData(int set, BuildingSetItemViewInfoConfig item)
    {
        var id = item.buildingUnitId;
        drawing.picture = BuildingSetViewInfoService.GetBuildingViewIconPath(set, id);
        (name.text, words.text) = (BuildingSetViewInfoService.GetLocalizeBuildingName(set, id), BuildingSetViewInfoService.GetLocalizeBuildingDescription(set, id));
        var troopId = BuildingSetViewInfoService.GetTroopViewInfoId(set, item);
        troop.Object.SetActive(troopId > 0);
        if (troopId > 0) troop.picture = BuildingSetViewInfoService.GetTroopViewIconPath(troopId);
        lodger.Tell = () => troopId > 0 ? (Texts.Get("unit", $"unit_{troopId}"), Texts.Get("unit", $"unit_{troopId}_des")) : ("", "");
        health.text = Compare(set, id, BuildingStatTypeInCsv.Hp);
        attack.text = Compare(set, id, BuildingStatTypeInCsv.Attack);
        blow.Object.SetActive(BuildingSetViewInfoService.GetValue(set, id, BuildingStatTypeInCsv.Attack) > 0);
    }

    /// <summary>What it is worth now, and what it would be.</summary>
    static string Compare(int set, int id, BuildingStatTypeInCsv stat)
    {
        var (now, then) = (BuildingSetViewInfoService.GetValue(BuildingSetService.CurrentSet(), id, stat), BuildingSetViewInfoService.GetValue(set, id, stat));
        return now == then ? U.FormatStrength(now) : U.Change(U.FormatStrength(now), U.FormatStrength(then), isLoss: then < now);
    }
}
