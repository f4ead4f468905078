namespace Lanternhold.Tests;

public sealed class ItemSetTests : OwnFolder
{
    static int Weapon => ItemService.GetEquip(ItemType.Weapon)!.id;

    [Fact]
    public void Each_set_keeps_what_was_last_worn_in_it_also_over_a_restart()
    {
        void Restart()
        {
            Host.End();
            Host.Start();
            Preferences.Open(folder);
        }
        Restart();
        ItemSetService.EquipSet(2);
        Assert.Equal(1, ItemSetService.CurrentSet);

        MoneyService.SetOne(MoneyType.Gem, 900);
        foreach (var pack in PackFamilies.ItemSets.Packs) PackFamilies.ItemSets.Purchase(pack);
        Assert.Equal((0, true), (MoneyService.GetMoney(MoneyType.Gem).number, Enumerable.Range(1, ItemSetService.Count).All(ItemSetService.CheckSetUnlock)));

        ItemSetService.EquipSet(2);
        Assert.Equal((2, 1000), (ItemSetService.CurrentSet, Weapon));
        ItemService.Equip(1001);
        Restart();
        ItemService.Equip(1002);
        ItemSetService.EquipSet(1);
        Assert.Equal(1000, Weapon);
        Restart();
        Assert.Equal((1, 1000), (ItemSetService.CurrentSet, Weapon));
        ItemSetService.EquipSet(2);
        Assert.Equal(1002, Weapon);
        Assert.Equal([1002, 3000, 4000], Player.Get<PlayerItem>().dataList.Where(item => item.isEquipInventory).Select(item => item.id).Order());

        // what the other set wore is gone: that place keeps what is worn
        Player.Change<PlayerItem>().dataList.RemoveAll(item => item.id == 1000);
        ItemSetService.EquipSet(1);
        Assert.Equal(1002, Weapon);
    }
}
