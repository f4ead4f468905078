namespace Lanternhold;

/// <summary>All funds. A new one is a row here, a line below <see cref="PlayerFund"/> and two files.</summary>
public static class GrowthFunds
{
    const string shop = "Collection/shop/shop_growth_", events = "Collection/events/";

    public static readonly QuestFund Quest = new();

    public static readonly GrowthFund[] All =
    [
        new CampaignFund("normal", 1, Difficulty.Easy, shop + "fund", shop + "purchase", Player.Get<PlayerGrowthFund>),
        new CampaignFund("hard", 1, Difficulty.Hard, shop + "fund_hard", shop + "hard_purchase", Player.Get<PlayerGrowthFundHard>),
        new CampaignFund("nightmare", 1, Difficulty.Nightmare, shop + "fund_nightmare", shop + "nightmare_purchase", Player.Get<PlayerGrowthFundNightMare>),
        new CampaignFund("normal_world_2", 2, Difficulty.Easy, shop + "fund_world_2", shop + "purchase_world_2", Player.Get<PlayerGrowthFundNormalWorld2>),
        new CampaignFund("hard_world_2", 2, Difficulty.Hard, shop + "fund_hard_world_2", shop + "purchase_hard_world_2", Player.Get<PlayerGrowthFundHardWorld2>),
        new CampaignFund("nightmare_world_2", 2, Difficulty.Nightmare, shop + "fund_nightmare_world_2", shop + "purchase_nightmare_world_2", Player.Get<PlayerGrowthFundNightMareWorld2>),
        new CampaignFund("normal_world_3", 3, Difficulty.Easy, shop + "fund_world_3", shop + "purchase_world_3", Player.Get<PlayerGrowthFundNormalWorld3>),
        new CampaignFund("hard_world_3", 3, Difficulty.Hard, shop + "fund_hard_world_3", shop + "purchase_hard_world_3", Player.Get<PlayerGrowthFundHardWorld3>),
        new CampaignFund("nightmare_world_3", 3, Difficulty.Nightmare, shop + "fund_nightmare_world_3", shop + "purchase_nightmare_world_3", Player.Get<PlayerGrowthFundNightMareWorld3>),
        Quest,
        new EventFund("easter_egg", GameEvent.EventType.EasterEgg, MoneyType.EasterEggGrowthFundPoint, shop + "fund_easter_egg", shop + "purchase_easter_egg", Player.Get<PlayerEasterEggGrowthFund>),
        new EventFund("easter_egg_reskin", GameEvent.EventType.EasterEggReskin, MoneyType.EasterEggReskinGrowthFundPoint, shop + "fund_easter_egg_reskin", shop + "purchase_easter_egg_reskin", Player.Get<PlayerEasterEggReskinGrowthFund>),
        new EventFund("halloween", GameEvent.EventType.Halloween, MoneyType.HalloweenGrowthFundPoint, events + "halloween/halloween_shop_growth_fund", events + "halloween/halloween_shop_growth_purchase", Player.Get<PlayerHalloweenGrowthFund>),
        new EventFund("lucky_ball", GameEvent.EventType.LuckyBall, MoneyType.LuckyBallGrowthFundPoint, events + "lucky_ball/shop_growth_fund_lucky_ball", events + "lucky_ball/shop_growth_purchase_lucky_ball", Player.Get<PlayerLuckyBallGrowthFund>),
        new EventFund("mid_autumn", GameEvent.EventType.MidAutumn, MoneyType.MidAutumnGrowthFundPoint, events + "mid_autumn/shop_growth_fund_mid_autumn", events + "mid_autumn/shop_growth_purchase_mid_autumn", Player.Get<PlayerMidAutumnGrowthFund>),
    ];

    /// <summary>Those that belong to no feast.</summary>
    public static IEnumerable<GrowthFund> Lasting => All.Where(fund => fund is not EventFund);
}
