namespace Lanternhold;

/// <summary>One form of a building's next level: how it looks, what it is good at, what it costs; the only one also says what it brings.</summary>
public sealed class PickStraitNewView : Panel
{
    [Field(Required = true)] public Figure look = null!;
    /// <summary>What a form is good at that looks like the others.</summary>
    [Field(Required = true)] public Image sign = null!;
    /// <summary>What it stands on.</summary>
    [Field(Required = true)] public Image mound = null!;
    [Field(Required = true)] public Element lockObj = null!;
    [Field(Required = true)] public Text desLocalize = null!;
    [Field] public List<Element> gains = [];
    [Field] public List<Image> pictures = [];
    [Field] public List<Text> numbers = [];

    /// <summary>Whom it is good against, in place of what else it brings.</summary>
    [Field] public List<Element> against = [];
    [Field] public List<Portrait> faces = [];
    /// <summary>That this is right is only told to who has lost the last night here.</summary>
    [Field] public List<Element> ticks = [];
    [Field(Required = true)] public Button buildBtn = null!;

    /// <summary>Of the only form: its picture with its words, and all levels of the building, which take their place as long as somebody wants to know.</summary>
    [Field] public Element? about;
    [Field] public DreadLine? dread;
    [Field] public Row? afterKeep;
    [Field] public Row? levels;
    [Field] public Button? info;

    /// <summary>Lies around the one of several that Space and Enter build, and the key on it.</summary>
    [Field] public KeyAim? ring;
    [Field] public KeyMark? space;

    public override bool Explains => info != null;

    /// <summary>It is still to be found.</summary>
    public bool IsLocked => lockObj.Object.ActiveSelf;

    public bool IsChosen
    {
        get => ring is { IsActive: true };
        set
        {
            ring!.Object.SetActive(value);
            space!.key = value ? Key.Space : Key.None;
        }
    }

    public Trait Form { get; private set; }

    /// <summary>The mouse rests on it, or on its price.</summary>
    public bool IsPointed => Input.IsMouse && !Input.IsByKeys && Input.Pointer is { } pixel && OnWindow.Contains(pixel);

    /// <summary>Seconds to read all about a form.</summary>
    public const float reading = 4;

    /// <summary>What a form does. On the last day it promises no other morning.</summary>
    static string Short(int trait) => ModeService.IsMaxWave() && Texts.Find("trait", $"trait_short_{trait}_last") is { } last ? last : Texts.Get("trait", $"trait_short_{trait}");

    /// <summary>Of a tower whose like stands somewhere one knows what it does, but not for how many tonight. A house that pays no rent any more is there for who comes out of it.</summary>
    static string About(BuildingDataContainer building, TraitInfoContainer form) => IsPicked(building) ? Texts.Get("gameplay", "build_picked") : ModeService.IsMaxWave() && building.Is(UnitTag.Income) && BuildingService.Sends?.Invoke(building) > 0 ? Texts.Get("gameplay", "build_sends") :
        // an oath that it has already is nothing new
        building.Is(UnitTag.Castle) ? BuildingService.Describe(building) :
        building.Is(UnitTag.Tower) && BuildingService.buildingDict.Values.Any(one => one.IsBuilt && one.UnitId == building.UnitId) && !BattleManager.IsForetold && MadeFor.InReach(building, form.traitInfo) is > 0 and var guests
            ? Texts.Get("gameplay", "build_in_reach", guests) : form.hasTrait ? form.desLocalize : BuildingService.Describe(building);

    /// <summary>Before a boss a shut gate stops only some of those who have come for the keep.</summary>
    static bool IsPicked(BuildingDataContainer building) => building.Is(UnitTag.Gate) && BuildingService.Stops?.Invoke(building, null).More > 0;

    /// <summary>What its green button does.</summary>
    public static string Verb(BuildingDataContainer building) => Texts.Get("battle", building.Level > 0 ? "key_improve" : "key_build");

    /// <summary>Beside each other all are read in one size, and have nearly one measure: the higher ones look higher, and no low one looks like a toy.</summary>
    public static void Even(List<PickStraitNewView> columns)
    {
        if (columns.Count == 0) return;
        var (letters, measure) = (columns.Min(static column => column.desLocalize.ShownSize), columns.Min(static column => column.look.Fitting) * 1.4f);
        foreach (var column in columns) (column.desLocalize.size, column.look.scale) = (letters, Math.Min(column.look.Fitting, measure));
    }

    /// <param name="isChoice">Others lie beside it.</param>
    public void SetData(BuildingDataContainer building, TraitInfoContainer form, bool isChoice, Action<TraitInfoContainer, Button> build, Action<TraitInfoContainer> show)
    {
        Form = form.traitInfo.strait;
        var (isLock, pays) = (BuildingService.IsLocked(building, form), BuildingService.Pays(building));
        ShowLook(building, form, isChoice, isLock);
        var brings = BuildingService.Brings(building, form.traitInfo);
        // what only pays says how much that will have been, and does not shine where that is less than it costs
        var (isWaste, isIdle) = (isChoice ? brings > 0 && brings < building.Price : !BuildingService.Repays(building), !BuildingService.HelpsTonight(building));
        desLocalize.text = brings > 0 && (isChoice || isWaste) ? Texts.Get("gameplay", "build_brings", brings) : isChoice && form.traitInfo.strait != 0 ? Short((int)form.traitInfo.strait) : BuildingService.Repays(building) ? About(building, form) : Texts.Get("gameplay", "build_too_late");
        ShowUse(building);
        ShowGains(building, form.traitInfo, isChoice);
        var told = isChoice ? ShowAgainst(building, form) : "";
        if (isLock) told = Texts.Get("gameplay", "build_fail_lock_trait");
        ShowPrice(building, isChoice, isLock, pays);
        if ((isWaste || isIdle) && buildBtn.colours == green) buildBtn.colours = "main=brown";
        buildBtn.Clicked = () => build(form, buildBtn);
        levels?.Fill<PickLevelView, BuildingLevel>("Prefabs/pick_level", BuildingLevel.Of(building, form.traitInfo), static (view, level) => view.SetData(level));
        info?.Clicked = () =>
        {
            about!.Object.SetActive(levels!.IsActive);
            levels.Object.SetActive(!levels.IsActive);
        };
        Choose = () =>
        {
            show(form);
            if (!isChoice) return;
            foreach (var column in Object.Parent!.GetAll<PickStraitNewView>()) column.IsChosen = column == this;
            TooltipView.Show(this, form.nameLocalize, told, reading);
        };
        Touch.Click = _ => Choose();
        Touch.Hint = isPointed =>
        {
            show(form);
            if (isPointed && isLock) TooltipView.Show(this, form.nameLocalize, told, reading);
        };
    }

    /// <summary>What it is for is known soon: whom it is for is new each morning, and so is what waits for the keep.</summary>
    void ShowUse(BuildingDataContainer building)
    {
        if (dread == null) return;
        List<AfterKeep> waiting = building.Is(UnitTag.Castle) ? AfterKeep.Of(building) : [];
        afterKeep!.Fill<AfterKeepView, AfterKeep>("Prefabs/after_keep", [.. waiting.Take(AfterKeepView.Most)], static (view, kind) => view.SetData(kind));
        var isRead = waiting.Count > 0 || IsPicked(building);
        if (isRead) dread.Object.SetActive(false);
        desLocalize.Object.SetActive(waiting.Count == 0 && (isRead || !dread.Show(building)));
    }

    void ShowLook(BuildingDataContainer building, TraitInfoContainer form, bool isChoice, bool isLock)
    {
        var (rig, wear) = BuildingLevelView.LookOf(building.UnitId, form.traitInfo.strait);
        // houses of troops differ by who lives there
        if (isChoice && form.traitInfo.spawnId is > 0 and var troop && Rigs.Exists($"unit-{troop}")) (rig, wear) = ($"unit-{troop}", "");
        var isAlike = isChoice && rig == BuildingLevelView.LookOf(building.UnitId, EnumBase.Trait.None).Rig;
        look.rig = wear == "" ? rig : $"{rig}+{wear}";
        look.level = building.Level + 1;
        look.Object.SetActive(!isAlike);
        mound.Object.SetActive(!isAlike);
        sign.picture = isAlike ? form.iconPath : "";
        if (isLock) (look.tint, mound.tint, sign.opacity) = (Tint.Parse("#A79CB8"), Tint.Parse("#B9A9A4"), .5f);
        lockObj.Object.SetActive(isLock);
    }

    /// <summary>Of forms beside each other only those of the keep have room for it, which show no face.</summary>
    void ShowGains(BuildingDataContainer building, StraitInfo form, bool isChoice)
    {
        var more = !isChoice ? BuildingGain.Between(building, form) : building.Is(UnitTag.Castle) ? BuildingGain.Given(building, form) : [];
        for (var i = 0; i < gains.Count; i++)
        {
            gains[i].Object.SetActive(i < more.Count);
            if (i >= more.Count) continue;
            numbers[i].colour = TextStyle.Get(more[i].Amount < 0 ? "bad" : "good").Colour;
            (pictures[i].picture, numbers[i].text) = (more[i].Picture == "people" ? $"Graphics/IconTroop/unit_{form.spawnId}" : more[i].Picture, more[i].Text);
        }
    }

    /// <summary>A face alone, and one of two.</summary>
    const float large = 55, small = 41;

    /// <summary>Shows whom it is good against, and returns all that there is to tell about it.</summary>
    string ShowAgainst(BuildingDataContainer building, TraitInfoContainer form)
    {
        var good = MadeFor.GoodAgainst(building, form.traitInfo);
        // without a face the rest has its room
        against[0].Parent!.Object.SetActive(good.Count > 0);
        for (var i = 0; i < against.Count; i++)
        {
            against[i].Object.SetActive(i < good.Count);
            against[i].width = against[i].height = good.Count > 1 ? small : large;
            ticks[i].Object.SetActive(Dreaded.HasLost);
            if (i < good.Count) (faces[i].rig, faces[i].colours) = ($"unit-{good[i]}", U.IsBoss(good[i]) ? "main=red" : "main=straw");
        }
        return good.Count == 0 ? form.desLocalize : $"{form.desLocalize} {Texts.Get("unit", "made_for", string.Join(", ", good.Select(static guest => Texts.Get("unit", $"unit_{guest}"))))}".TrimStart();
    }

    const string green = "main=green";
    void ShowPrice(BuildingDataContainer building, bool isChoice, bool isLock, bool pays)
    {
        var missing = BuildingService.Missing(building);
        // among forms there is no room for more than the price
        buildBtn.price = pays || isChoice ? building.Price.ToString() : "";
        buildBtn.colours = isLock || missing > 0 || !pays ? "main=grey" : green;
        if (!isChoice) (buildBtn.text, buildBtn.key) = !pays ? (Texts.Get("gameplay", "too_late"), Key.None) : missing > 0 ? (Texts.Get("gameplay", "build_lacks").Replace("{0}", $"{(int)MathF.Ceiling(missing)}"), Key.None) : (Verb(building), Key.Space);
    }

    /// <summary>It stands out among the others, and tells more.</summary>
    public Action Choose { get; private set; } = null!;
}
