namespace Lanternhold.Tests;

public sealed class FusionTests
{
    static void Own(int id, Rarity rarity, int count)
    {
        for (var i = 0; i < count; i++) Player.Get<PlayerItem>().AddNewItem(id, rarity);
    }

    static string Weapons => string.Join(' ', ItemService.GetItemWithType(ItemType.Weapon).Select(item => $"{item.id}:{(Rarity)item.rarity}+{item.GetUpgradeCount()}{(item.isEquipInventory ? "!" : "")}"));

    [Fact]
    public void The_worn_one_grows_and_what_comes_out_was_shown_before()
    {
        Host.Start();
        var worn = ItemService.GetEquip(ItemType.Weapon)!;
        Own(1000, Rarity.Common, 4);
        Own(1001, Rarity.Common, 2);
        var seen = ItemFusionService.GetAll();
        Assert.Equal("1000:Common+0! 1000:Common+0 1000:Common+0 1000:Common+0 1000:Common+0 1001:Common+0 1001:Common+0", Weapons);
        Assert.Equal((3, Rarity.Common, Rarity.Rare), (Assert.Single(seen).Count, (Rarity)seen[0].Before.rarity, (Rarity)seen[0].After.rarity));
        Assert.Same(worn, Assert.Single(ItemFusionService.MergeAll()).After);
        Assert.Equal("1000:Rare+0! 1000:Common+0 1000:Common+0 1001:Common+0 1001:Common+0", Weapons);
        Assert.Empty(ItemFusionService.GetAll());
    }

    [Theory]
    [InlineData(Rarity.Common, 27, "1001:Unique+0", 27)]
    [InlineData(Rarity.Unique, 3, "1001:Unique+1", 3)]
    [InlineData(Rarity.Unique, 7, "1001:Legendary+0", 7)]
    [InlineData(Rarity.Divine, 12, "1001:Divine+5 1001:Divine+0", 11)]
    public void What_was_merged_merges_again(Rarity rarity, int count, string left, int used)
    {
        Host.Start();
        Own(1001, rarity, count);
        Assert.Equal(used, Assert.Single(ItemFusionService.MergeAll()).Count);
        Assert.Equal(left + " 1000:Common+0!", string.Join(' ', Weapons.Split(' ').Skip(1).Append(Weapons.Split(' ')[0])));
    }
}
