namespace Lanternhold;

/// <summary>The longest night: the table, the small doors, the errands, and what Pim and others have for candy, socks and nothing.</summary>
public sealed class ScreenChristmas : ModalCommon
{
    const int many = 10;

    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Text title = null!, textInsurance = null!;
    [Field(Required = true)] public Element roll = null!, checkin = null!, stalls = null!, shelves = null!, doors = null!;
    /// <summary>Where doors and stalls stand, and who does there.</summary>
    [Field(Required = true)] public Element yard = null!;
    [Field(Required = true)] public Figure keeper = null!, helper = null!;
    [Field(Required = true)] public ErrandsView quest = null!;
    [Field(Required = true)] public ChristmasRollController board = null!;
    [Field(Required = true)] public Button buttonRollX1 = null!, buttonRollX10 = null!, btnInfo = null!;
    /// <summary>How many doors are open.</summary>
    [Field(Required = true)] public Bar slider = null!;

    /// <summary>The hero in all four winter things.</summary>
    const string dressed = "unit-41001+hero-4032+weapon-1032+mount-3032", oda = "guide-oda", pim = "guide-pim", snuffer = "unit-11001+joy", warden = "unit-11002+joy";

    /// <summary>A page: the text of its name in "feast", its drawing, how much waits there, and who stands in the yard.</summary>
    sealed record Page(string Name, string Drawing, Element Scene, Func<int> CountNews, string Left = "", string Right = "", PackFamily? Stall = null);

    List<Page> pages = [];

    Page Shown => pages[Math.Max(0, tabs.current)];

    static PlayerChristmasDailyQuest Errands => Player.Get<PlayerChristmasDailyQuest>();

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.PackPurchased, EventName.Quest.WatchAdsSuccessQuest);
        Hear(EventName.Feasts.Changed, ShowPages);
        // who looks at today's errands is here today
        PublisherService.NotifyListener(SubjectType.Login, 1, QuestLocation.ChristmasDailyQuest);
        buttonRollX1.Clicked = () => Roll(1);
        buttonRollX10.Clicked = () => Roll(many);
        btnInfo.Clicked = () => UILoader.ShowModal(ModalKey.Chances, new ChancesProperty(Texts.Get("feast", "table"), [.. ChristmasService.Left.Select(plate => (plate.reward, MathF.Floor(plate.weight)))])).Forget();
        ShowPages();
    }

    void ShowPages()
    {
        List<Page> all =
        [
            new("table", "feast-winter", roll, () => ChristmasService.CountTurns),
            new("doors", "calendar", checkin, () => ChristmasService.Today >= 0 ? 1 : 0, oda, snuffer),
            new("errands", "clipboard", quest, Errands.CountWaiting),
            new("gear_stall", new Resource(MoneyType.CandyCone, 1).ResourceKey, stalls, () => 0, dressed, pim, PackFamilies.ChristmasEquipment),
            new("things_stall", new Resource(MoneyType.ChristmasSocks, 1).ResourceKey, stalls, () => 0, snuffer, oda, PackFamilies.ChristmasMaterial),
            new("packs", "gift", stalls, PackFamilies.ChristmasPacks.CountNews, pim, warden, PackFamilies.ChristmasPacks),
        ];
        // after the last night the table is cleared
        pages = EventService.IsExchangeRewardTime(GameEvent.EventType.Christmas) ? [.. all.Where(page => page.Scene == stalls || page.Scene == quest && Errands.CountWaiting() > 0)] : all;
        tabs.Load([.. pages.Select(_ => "")], _ => UpdateView(), drawings: [.. pages.Select(page => page.Drawing)]);
    }

    void Roll(int count)
    {
        if (board.Walks) board.Hurry();
        else board.Roll(count);
    }

    protected override void UpdateView()
    {
        var shown = Shown;
        for (var i = 0; i < pages.Count; i++) tabs.Tabs[i].badge?.Count = pages[i].CountNews();
        // the first page is what the banner at home leads to
        title.text = Texts.Get("feast", shown.Scene == roll ? "christmas" : shown.Name);
        foreach (var scene in (Element[])[roll, checkin, quest, stalls]) scene.Object.SetActive(scene == shown.Scene);
        yard.Object.SetActive(shown.Left != "");
        (keeper.rig, helper.rig) = (shown.Left, shown.Right);
        if (shown.Scene == roll) ShowTable();
        else if (shown.Scene == checkin) ShowDoors();
        else if (shown.Scene == quest) quest.SetData(Errands, [Errands]);
        else shelves.Fill<ShelfView, PackFamily>("Prefabs/shelf_view", [shown.Stall!], (view, family) => view.SetData(new("", family)));
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    void ShowTable()
    {
        board.UpdateView();
        var insurance = ChristmasService.GetInsurance();
        textInsurance.Object.SetActive(insurance != null);
        textInsurance.text = Texts.Get("shop", "insurance", insurance);
        buttonRollX1.ShowPrice(ChristmasService.GetRollCost(1).GetResource(), "main=blue");
        buttonRollX10.ShowPrice(ChristmasService.GetRollCost(many).GetResource(), "main=orange");
    }

    void ShowDoors()
    {
        var (days, opened) = (ChristmasService.Days, ChristmasService.CountOpened);
        (slider.value, slider.text) = ((float)opened / days.Length, $"{opened}/{days.Length}");
        doors.Fill<DailyCheckinView, BaseEventDailyCheckinData>("Prefabs/winter_day", days, (view, day) => view.SetData(day));
    }

    protected override void OnSecond()
    {
        if (Shown.Scene == quest) quest.ShowTime();
    }
}

/// <summary>The long table. A candle walks from plate to plate, and the one at which it stops is the player's already.</summary>
public sealed class ChristmasRollController : RollBoard
{
    [Field(Required = true)] public Element boardContainer = null!;
    /// <summary>Whoever has seen the candle often enough gets the gift alone.</summary>
    [Field(Required = true)] public Toggle skipToggle = null!;
    /// <summary>What is heard when it stops at one of the winter things.</summary>
    [Field(Names = typeof(Sound))] public string best = "";

    public void UpdateView() => boardContainer.Fill<ItemChristmasView, BaseEventRollConfigData>("Prefabs/winter_plate", ChristmasService.Plates, (view, plate) => view.SetData(plate));

    public void Roll(int count)
    {
        var places = ChristmasService.Left.ConvertAll(PlaceOf);
        if (ChristmasService.Roll(count) is { Count: > 0 } won) Show(won, places).Forget("The long table");
    }

    Element PlaceOf(BaseEventRollConfigData plate) => boardContainer.Object.Children[Array.IndexOf(ChristmasService.Plates, plate)].Get<Element>()!;

    async Task Show(List<RewardEventRoll> won, List<Element> places)
    {
        var plates = ChristmasService.Plates;
        // of many, the candle stops at the best
        var first = won.Select(roll => plates[roll.index]).MaxBy(plate => (plate.IsItem, plate.rarity))!;
        await Walk(places, PlaceOf(first), isSeen: !skipToggle.on);
        if (first.IsItem) SoundManager.Play(best);
        RewardsService.ShowToast(RewardsService.FixDuplicateRewards(won.SelectMany(roll => roll.rewards)), this);
    }
}

/// <summary>A plate at the table. The template is "Prefabs/winter_plate".</summary>
public sealed class ItemChristmasView : IconView
{
    /// <summary>How many are left, for what there is not without end.</summary>
    [Field(Required = true)] public Element labelLimit = null!;
    [Field(Required = true)] public Text textLimit = null!;

    public void SetData(BaseEventRollConfigData plate)
    {
        SetData(plate.reward.GetResource(), rarity: plate.reward.resRarity);
        colours = FrameColours(plate.rarity);
        var left = ChristmasService.CountLeft(plate);
        labelLimit.Object.SetActive(left > 0);
        textLimit.text = $"{left}/{plate.limit}";
        SetClaimLabel(left == 0);
        opacity = left == 0 ? .5f : 1;
    }
}

/// <summary>One of the small doors: shut, today's, or open with what was behind it. The template is "Prefabs/winter_day".</summary>
public sealed class DailyCheckinView : Group
{
    [Field(Required = true)] public Text textDay = null!, valueTxt = null!;
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Element shut = null!, openDoor = null!, claimed = null!;
    [Field(Required = true)] public Button buttonCheckin = null!;

    public void SetData(BaseEventDailyCheckinData day)
    {
        var (isOpen, isToday) = (day.id < ChristmasService.CountOpened, day.id == ChristmasService.Today);
        textDay.text = $"{day.id + 1}";
        (icon.picture, valueTxt.text) = (day.reward.GetResource().ResourceKey, U.FormatAmount(day.reward.resNumber));
        foreach (var behind in (Element[])[openDoor, icon, valueTxt, claimed]) behind.Object.SetActive(isOpen);
        shut.Object.SetActive(!isOpen);
        buttonCheckin.Object.SetActive(isToday);
        buttonCheckin.Clicked = () => { if (ChristmasService.Open(day)) SoundManager.Play("small_door"); };
    }
}
