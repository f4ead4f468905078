namespace Lanternhold;

/// <summary>What things are worth in Glowstones, by what the shop and the stalls ask for them.</summary>
[Content("Collection/shop/worth")]
public sealed class WorthCollection
{
    public WorthRow[] dataGroups = [];
    /// <summary>Any item that one can name beforehand, by its rarity.</summary>
    public float[] items = [];

    [NotStored] public Dictionary<MoneyType, float> Money => field ??= dataGroups.SelectMany(static row => row.things, static (row, thing) => (thing, row.worth)).ToDictionary();
}

public sealed class WorthRow
{
    public float worth;
    public MoneyType[] things = [];
}

public static class Worth
{
    /// <summary>What lasts for good counts as long as what lasts for a month.</summary>
    const int days = 30;

    static WorthCollection List => Assets.Load<WorthCollection>()!;

    /// <summary>Gold buys less with each stage.</summary>
    public static float Of(MoneyType money) => List.Money.GetValueOrDefault(money) / (money == MoneyType.Gold ? U.GetPowerAt(WorldMapCollection.All.GetMileStone(WorldMapService.GetStageMaxReached())) : 1);

    static float Of(Reward thing) => thing.resNumber * thing switch
    {
        { resType: ResourceType.MoneyType } when MoneyService.GetDailyResource((MoneyType)thing.resId) is not MoneyType.None and var paid => days * Of(paid),
        { resType: ResourceType.MoneyType } => Of((MoneyType)thing.resId),
        { resType: ResourceType.Item } => List.items.ElementAtOrDefault(thing.resRarity),
        _ => 0,
    };

    public static float Of(IEnumerable<Reward> things) => things.Sum(Of);
}
