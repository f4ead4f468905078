namespace Lanternhold;

/// <summary>What the window of a station is opened with.</summary>
public sealed record AdventureNodeProperty(int Node, AdventureSlotDetail Slot, bool CanPlay) : IModalProperty
{
    /// <summary>What waits there, as a place in the season's list.</summary>
    public int Id => Slot.Value(0);

    /// <summary>Nobody has taken it meanwhile.</summary>
    public bool IsCurrent => CanPlay && Node == AdventureService.GetHighestNode();

    /// <summary>What stands where the button would be; nothing where the player can go.</summary>
    public string Closed => CanPlay ? "" : Node == AdventureService.GetHighestNode() ? Texts.Get("walk", "no_way") : Texts.Get("common", "locked");
}

/// <summary>A station of the road: its islet, what grows there, and what waits there.</summary>
public sealed class AdventureSlotController : Button
{
    static readonly Tint ahead = Tint.Parse("#9A8FC0");

    [Field(Required = true)] public Image selectedObject = null!, baseImg = null!, decorImg = null!, typeImg = null!, heroFx = null!;
    [Field(Required = true)] public IconView reward = null!, hero = null!;

    AdventureProgressModel row = null!;
    AdventureSlotDetail station = null!;

    /// <summary>The player can go there now.</summary>
    bool canSelect;

    /// <summary>He has chosen another camp of this row, and it waits for him.</summary>
    bool IsBesideWaiting => ResumeCampaignService.HaveResumeData(ModeType.Adventure) && AdventureService.Selected is var (node, slot) && node == row.order && slot != station.slot;

    int Here => AdventureService.GetHighestNode();
    bool IsBehind => row.order < Here;

    /// <summary>He took it when he came by.</summary>
    bool IsPass => IsBehind && station.slot == AdventureService.GetPassThroughNode(row.order);

    /// <summary>It lies so far ahead that nobody knows what waits there.</summary>
    bool IsHidden => station.slotType == AdventureSlotTypes.Battle && AdventureService.GetCurrentRegion() < row.region;

    public void UpdateUI(AdventureProgressModel row, AdventureSlotDetail station, bool canPress = true)
    {
        (this.row, this.station) = (row, station);
        canSelect = row.order == Here && station.slotType != AdventureSlotTypes.Normal && AdventureService.IsCanPlay(row.order, station.slot) && !IsBesideWaiting;
        selectedObject.Object.SetActive(canSelect && canPress);
        baseImg.picture = $"AdventureThemes/{Land}/{Land}";
        decorImg.Object.SetActive(station.decorId > 0);
        if (station.decorId > 0) decorImg.picture = $"AdventureThemes/{Land}/{Land}_{station.decorId}";
        typeImg.Object.SetActive(!IsHidden && (IsBehind || station.slotType != AdventureSlotTypes.Hero));
        typeImg.picture = $"AdventureTypes/{(IsHidden ? "Battle" : station.slotType)}/{Look}";
        foreach (var image in (Image[])[baseImg, decorImg, typeImg]) image.tint = row.order > Here || row.order == Here && !canSelect ? ahead : Tint.White;
        heroFx.Object.SetActive(station.slotType == AdventureSlotTypes.Hero && !IsBehind);
        ShowReward();
        Clicked = canPress ? OnClick : null;
        interactable = canPress;
        main = canSelect && canPress;
    }

    /// <summary>A camp lies where its nights are fought.</summary>
    int Land => station.slotType == AdventureSlotTypes.Battle && !IsHidden ? WorldMapService.MapId(StageMap.MapOf(AdventureService.GetStageId(station.Value(0)))) : station.themeId;

    /// <summary>The number of its drawing.</summary>
    int Look => station.slotType switch
    {
        _ when row.order == 1 => 0,
        AdventureSlotTypes.Battle when IsBehind => IsPass ? 0 : -1,
        AdventureSlotTypes.Battle => station.Value(3) + 1,
        AdventureSlotTypes.Normal or AdventureSlotTypes.Hero => 0,
        AdventureSlotTypes.Chest => IsPass ? 0 : 1,
        _ => IsBehind ? 0 : 1,
    };

    void ShowReward()
    {
        var first = IsBehind || IsHidden ? null : station.slotType switch
        {
            AdventureSlotTypes.Battle => AdventureService.GetBattleReward(AdventureService.GetStageId(station.Value(0))).FirstOrDefault(),
            AdventureSlotTypes.Hero => AdventureService.GetHeroReward(station.Value(0)).FirstOrDefault(),
            _ => null,
        };
        // who waits at the end of the road is all that there is to see
        var shown = station.slotType == AdventureSlotTypes.Hero ? hero : reward;
        foreach (var icon in (IconView[])[reward, hero]) icon.Object.SetActive(first != null && icon == shown);
        if (first == null) return;
        shown.SetData(first.GetResource());
        // a press there means the station
        shown.SetCallBack(() => Clicked?.Invoke());
    }

    void OnClick()
    {
        if (IsBehind || station.slotType is AdventureSlotTypes.Normal or AdventureSlotTypes.Null) return;
        if (IsHidden)
        {
            UILoader.ShowNotificationWithIcon(Texts.Get("common", "locked"), "lock");
            return;
        }
        // the road goes on from the camp that waits
        if (ResumeCampaignService.Ask(ModeType.Adventure)) return;
        AdventureService.Select(row.order, station.slot);
        switch (station.slotType)
        {
            case AdventureSlotTypes.Battle: Open(ModalKey.AdventureNodeBattle); break;
            case AdventureSlotTypes.Chest: Open(ModalKey.AdventureNodeChest); break;
            case AdventureSlotTypes.Hero: Open(ModalKey.AdventureNodeHero); break;
            case var _ when !canSelect: UILoader.ShowNotificationWithIcon(Texts.Get("common", "locked"), "lock"); break;
            case AdventureSlotTypes.Shop: Open(ModalKey.AdventureNodeShop); break;
            case AdventureSlotTypes.Shrine: Open(ModalKey.AdventureNodeShrine); break;
            // it stands open
            case AdventureSlotTypes.Gate when AdventureService.IsActiveDiamond() || AdventureService.GateTimeLeft == 0: AdventureService.PassGate(); break;
            case AdventureSlotTypes.Gate: Open(ModalKey.AdventureNodeGate); break;
        }

        void Open(string window) => UILoader.ShowModal(window, new AdventureNodeProperty(row.order, station, canSelect)).Forget($"The station {row.order}, {station.slot}");
    }
}
