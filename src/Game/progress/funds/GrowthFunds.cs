namespace Lanternhold;

/// <summary>
/// All funds. A new one is a row, a line below <see cref="PlayerFund"/> and two files. A feast keeps its own in its own folder: <c>partial class GrowthFunds</c>.
/// </summary>
public static partial class GrowthFunds
{
    const string shop = "Collection/shop/shop_growth_", events = "Collection/events/";

    public static readonly GrowthFund
        Normal = new CampaignFund("normal", 1, Difficulty.Easy, shop + "fund", shop + "purchase", Player.Get<PlayerGrowthFund>),
        Hard = new CampaignFund("hard", 1, Difficulty.Hard, shop + "fund_hard", shop + "hard_purchase", Player.Get<PlayerGrowthFundHard>),
        Nightmare = new CampaignFund("nightmare", 1, Difficulty.Nightmare, shop + "fund_nightmare", shop + "nightmare_purchase", Player.Get<PlayerGrowthFundNightMare>),
        NormalWorld2 = new CampaignFund("normal_world_2", 2, Difficulty.Easy, shop + "fund_world_2", shop + "purchase_world_2", Player.Get<PlayerGrowthFundNormalWorld2>),
        HardWorld2 = new CampaignFund("hard_world_2", 2, Difficulty.Hard, shop + "fund_hard_world_2", shop + "purchase_hard_world_2", Player.Get<PlayerGrowthFundHardWorld2>),
        NightmareWorld2 = new CampaignFund("nightmare_world_2", 2, Difficulty.Nightmare, shop + "fund_nightmare_world_2", shop + "purchase_nightmare_world_2", Player.Get<PlayerGrowthFundNightMareWorld2>),
        NormalWorld3 = new CampaignFund("normal_world_3", 3, Difficulty.Easy, shop + "fund_world_3", shop + "purchase_world_3", Player.Get<PlayerGrowthFundNormalWorld3>),
        HardWorld3 = new CampaignFund("hard_world_3", 3, Difficulty.Hard, shop + "fund_hard_world_3", shop + "purchase_hard_world_3", Player.Get<PlayerGrowthFundHardWorld3>),
        NightmareWorld3 = new CampaignFund("nightmare_world_3", 3, Difficulty.Nightmare, shop + "fund_nightmare_world_3", shop + "purchase_nightmare_world_3", Player.Get<PlayerGrowthFundNightMareWorld3>);

    public static readonly QuestFund Quest = new();

    /// <summary>Looked for when first asked, since they stand in several files.</summary>
    public static IReadOnlyList<GrowthFund> All => field ??= [.. typeof(GrowthFunds).GetFields().Select(row => row.GetValue(null)).OfType<GrowthFund>()];

    /// <summary>Those that belong to no feast.</summary>
    public static IEnumerable<GrowthFund> Lasting => All.Where(fund => fund is not EventFund);
}
