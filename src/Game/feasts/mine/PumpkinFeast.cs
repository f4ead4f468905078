namespace Lanternhold;

/// <summary>Pumpkin Night: the mine, and all around it.</summary>
sealed class PumpkinFeast : FeastFeature
{
    public PumpkinFeast() : base(GameEvent.EventType.Halloween, "pumpkin", FeatureType.Halloween) =>
        (Window, News) = (ModalKey.Halloween, static () => FeastWay.CountNews(GameEvent.EventType.Halloween));

    protected override string Game => ModalKey.HalloweenMining;

    public override void Halfway()
    {
        HalloweenMiningService.GoTo(7);
        foreach (var cell in HalloweenMiningService.GetListSeenCellData().Where(static cell => cell.positionId % 3 == 0)) HalloweenMiningService.TryMineCell(cell);
    }
}

/// <summary>The mine itself: there is news while the player has pickaxes enough for a visit.</summary>
sealed class MineFeature : FeastWay
{
    public MineFeature() : base(GameEvent.EventType.Halloween, ModalKey.HalloweenMining, HalloweenService.CountNews)
    {
        Preview(() => new ScreenHalloweenMiningStatueUpgradeProperty(new() { startRarity = Rarity.Rare, listUpgradeStatus = [false, true, false, true] }));
        Preview(() => new HalloweenSelectItemProperties([new(ResourceType.Item, 1017, 1, 3), new(ResourceType.Item, 1018, 1, 3), new(ResourceType.Item, 1019, 1, 3)], null, _ => { }));
    }
}

sealed class DiggersErrands() : FeastWay(GameEvent.EventType.Halloween, "screen_halloween_daily_quest", static () => Player.Get<PlayerHalloweenDailyQuest>().CountWaiting() + Player.Get<PlayerHalloweenAchievement>().CountWaiting());
sealed class DiggersFund() : FeastWay(GameEvent.EventType.Halloween, "screen_halloween_growth_fund", GrowthFunds.Halloween.CountNews);
sealed class PumpkinStall() : FeastWay(GameEvent.EventType.Halloween, "screen_halloween_exchange_shop", PackFamilies.HalloweenExchange.CountPayable);
sealed class DiggersShop() : FeastWay(GameEvent.EventType.Halloween, "screen_halloween_shop", static () => PackFamilies.HalloweenToday.CountNews());
sealed class MorningsFeature() : FeastWay(GameEvent.EventType.Halloween, ModalKey.HalloweenCheckin, PackFamilies.HalloweenMornings.CountNews);
sealed class CartsFeature() : FeastWay(GameEvent.EventType.Halloween, ModalKey.HalloweenLuckyMiner, HalloweenLuckyMinerService.CountNews);
sealed class ToolsFeature() : FeastWay(GameEvent.EventType.Halloween, ModalKey.HalloweenPickaxePack, PackFamilies.HalloweenPickaxes.CountNews);
sealed class FindsFeature() : FeastWay(GameEvent.EventType.Halloween, ModalKey.HalloweenLimitedPack, PackFamilies.HalloweenFinds.CountNews);

/// <summary>The window of the pumpkin nights, from which all its parts are reached.</summary>
public sealed class ScreenHalloween : ModalCommon
{
    /// <summary>The way to a crate that stands open only for some hours.</summary>
    [Field(Required = true)] public Element find = null!;

    /// <summary>Ways for who has dug for a day: before that he has enough to look at.</summary>
    [Field(Required = true)] public List<Element> later = [];
    const int firstFloors = 4;

    protected override void OnPrepareSet()
    {
        HalloweenService.GrowPickaxes();
        UpdateOn(EventName.Ui.PopModalHomeCheck);
        UpdateView();
    }

    protected override void UpdateView()
    {
        find.Object.SetActive(PackFamilies.HalloweenFinds.IsOffered);
        foreach (var way in later) way.Object.SetActive(HalloweenMiningService.GetMiningLevel() > firstFloors);
    }

    protected override void OnSecond() => UpdateView();
}
