namespace Lanternhold.Tests;

public sealed class FusionTests
{
    static List<ItemResource> Own(int id, Rarity rarity, int count, int steps = 0)
    {
        var items = Enumerable.Range(0, count).Select(_ => Player.Get<PlayerItem>().AddNewItem(id, rarity)).ToList();
        foreach (var item in items) item.upgradeRarityDict![(int)rarity] = steps;
        return items;
    }

    static string Show(ItemResource item) => $"{item.id}:{(Rarity)item.rarity}+{item.GetUpgradeCount()}{(item.isEquipInventory ? "!" : "")}";

    static string Weapons => string.Join(' ', Player.Get<PlayerItem>().dataList.Where(item => item.id is < 2000 or 5001).Select(Show).Order());

    static bool Lay(params ItemResource[] items) => items.All(item => ItemFusionService.EquipFusion(ItemFusionService.GetItemTypeEquipInfusion(), item));

    [Theory]
    // up to Epic copies of itself, and the next rarity
    [InlineData(1001, Rarity.Common, 0, "1001 1001", "1001:Rare+0")]
    [InlineData(1001, Rarity.Epic, 0, "1001 1001", "1001:Unique+0")]
    [InlineData(1001, Rarity.Epic, 0, "1001 1002", null)]
    // then steps, with anything for the same place, and copies for the next rarity
    [InlineData(1001, Rarity.Unique, 0, "1002 5001", "1001:Unique+1")]
    [InlineData(1001, Rarity.Unique, 0, "1002 5002", null)]
    [InlineData(1001, Rarity.Unique, 0, "1002 2001", null)]
    [InlineData(1001, Rarity.Unique, 2, "1001 1002", null)]
    [InlineData(1001, Rarity.Unique, 2, "1001 1001", "1001:Legendary+0")]
    [InlineData(1001, Rarity.Divine, 4, "1002 1002", "1001:Divine+5")]
    // the top, and a stone that would grow itself
    [InlineData(1001, Rarity.Divine, 5, "1001 1001", null)]
    [InlineData(5001, Rarity.Unique, 0, "5001 5001", null)]
    public void An_item_eats_what_fits_and_is_then_as_was_shown(int id, Rarity rarity, int steps, string foods, string? expected)
    {
        Host.Start();
        var main = Own(id, rarity, 1, steps)[0];
        var eaten = foods.Split(' ').Select(food => Own(int.Parse(food), rarity, 1)[0]).ToArray();
        Assert.Equal(expected != null, ItemFusionService.GetHungry().Contains(main));
        Assert.Equal(expected != null, Lay([main, .. eaten]));
        Assert.Equal(expected != null, ItemFusionService.CanFusionItem());
        if (expected == null) return;
        var next = Show(ItemFusionService.GetNextGrade(main));
        Assert.Same(main, ItemFusionService.FusionSuccess());
        Assert.Equal((expected, expected), (next, Show(main)));
        Assert.DoesNotContain(Player.Get<PlayerItem>().dataList, eaten.Contains);
        Assert.False(ItemFusionService.IsEquipItemInFusion(main));
    }

    [Fact]
    public void Nobody_eats_what_is_worn_or_has_grown_itself_and_nothing_grows_from_food_that_is_gone()
    {
        Host.Start();
        var worn = ItemService.GetEquip(ItemType.Weapon)!;
        var copies = Own(1000, Rarity.Common, 2);
        Assert.True(Lay(copies[0], copies[1]));
        Assert.False(Lay(worn));
        ItemFusionService.Clear();
        Assert.False(Lay([.. Own(1001, Rarity.Unique, 1), .. Own(1002, Rarity.Unique, 1, steps: 1)]));
        ItemFusionService.Clear();

        Assert.True(Lay(worn, copies[0], copies[1]));
        Player.Change<PlayerItem>().dataList.Remove(copies[1]);
        Assert.Null(ItemFusionService.FusionSuccess());
        Assert.Equal("1000:Common+0 1000:Common+0! 1001:Unique+0 1002:Unique+1", Weapons);
        Assert.Equal(GameConstant.NULL_NUMBER, ItemFusionService.GetIndexUnEquipFusion(worn));
    }

    [Fact]
    public void Merging_all_takes_equal_items_up_to_Epic_and_leaves_what_is_worn_or_wanted()
    {
        Host.Start();
        Own(1000, Rarity.Common, 5);
        Own(1001, Rarity.Epic, 4);
        Own(1001, Rarity.Unique, 3);
        Own(1002, Rarity.Rare, 3);
        Assert.Equal([1001, 1002, 1000], ItemFusionService.GetMerges().Select(merge => merge.Id));
        Assert.Equal(["1001:Unique+0", "1000:Rare+0"], ItemFusionService.MergeAll(merge => merge.Id != 1002).Select(Show));
        Assert.Equal("1000:Common+0 1000:Common+0 1000:Common+0! 1000:Rare+0 1001:Epic+0 1001:Unique+0 1001:Unique+0 1001:Unique+0 1001:Unique+0 1002:Rare+0 1002:Rare+0 1002:Rare+0", Weapons);
        Assert.Equal(1002, Assert.Single(ItemFusionService.GetMerges()).Id);

        // in the other set he wears one of the three
        Player.Get<PlayerItemSetPack>().AddUnlockSet(2);
        ItemService.Equip(Player.Get<PlayerItem>().dataList.Find(item => item.id == 1002)!);
        ItemSetService.EquipSet(2);
        ItemService.Equip(Player.Get<PlayerItem>().dataList.Find(item => item.id == 1000)!);
        Assert.DoesNotContain(ItemFusionService.GetMerges(), merge => merge.Id == 1002);
    }

    [Fact]
    public void Three_thousand_items_merge_within_a_frame()
    {
        Host.Start();
        var bag = Player.Change<PlayerItem>();
        for (var i = 0; i < 3000; i++)
        {
            var item = ItemService.Make(1000 + i % 8, (Rarity)(i % 3));
            item.inventoryId = bag.inventoryIdMax++;
            bag.dataList.Add(item);
        }
        ItemFusionService.GetMerges();
        var clock = System.Diagnostics.Stopwatch.StartNew();
        Assert.Equal(1000, ItemFusionService.MergeAll().Count, 30f);
        // 16 ms with room for a busy machine
        Assert.True(clock.ElapsedMilliseconds < 100, $"{clock.ElapsedMilliseconds} ms");
    }

    [Fact]
    public void What_an_item_ate_within_its_rarity_comes_back_as_stones()
    {
        Host.Start();
        var bow = Own(1001, Rarity.Legendary, 1, steps: 3)[0];
        (bow.level, bow.upgradeRarityDict![(int)Rarity.Unique]) = (2, 2);
        var (gold, scrolls) = (MoneyService.GetMoney(MoneyType.Gold).number, MoneyService.GetMoney(MoneyType.WeaponScroll).number);
        ItemDownService.OnGradeDown(bow);
        Assert.Equal("1000:Common+0! 1001:Legendary+0" + string.Concat(Enumerable.Repeat(" 5001:Legendary+0", 6)), Weapons);
        Assert.Equal((gold + 51, scrolls), (MoneyService.GetMoney(MoneyType.Gold).number, MoneyService.GetMoney(MoneyType.WeaponScroll).number));
        ItemDownService.OnGradeDown(bow);
        ItemDownService.OnLevelDown(bow);
        Assert.Equal(8, Weapons.Split(' ').Length);
    }

    [Fact]
    public void Who_does_not_want_to_watch_sees_at_once_what_came_of_it_and_is_free_to_go()
    {
        Home.Begin();
        BackKeyManager.Start();
        var copies = Own(1001, Rarity.Epic, 3);
        UILoader.ShowModal(ModalKey.ItemFusion).Forget();
        Host.Run(1);
        var window = (ScreenItemFusion)UILoader.TopModal!;
        Assert.True(Lay([.. copies]));
        window.fuse.Click();
        Host.Run(.2f);
        // it is done before it is seen
        Assert.Equal((int)Rarity.Unique, copies[0].rarity);
        window.skip.Click();
        Host.Run(.5f);
        Assert.True(UILoader.IsCurrentModal(ModalKey.ToastResource));
        for (var i = 0; i < 3; i++)
        {
            UILoader.TopModal?.OnPressPop().Forget();
            Host.Run(1);
        }
        Assert.True(UILoader.IsNoModalShowed() && Ui.TakesInput);
    }

    [Fact]
    public void Food_is_offered_cheapest_first()
    {
        Home.Begin();
        foreach (var id in (int[])[1028, 1017, 1002, 5001]) Own(id, Rarity.Unique, 1);
        UILoader.ShowModal(ModalKey.ItemFusion).Forget();
        Host.Run(1);
        Assert.True(Lay([.. Own(1001, Rarity.Unique, 1)]));
        var window = (ScreenItemFusion)UILoader.TopModal!;
        window.food1.Clicked!();
        for (var i = 0; i < 2; i++) window.list.Rows.First(row => row.Index == i).Row.Get<FusionItemView>()!.icon.Clicked!();
        Assert.Equal([5001, 1002], [ItemFusionService.GetItem(1)!.id, ItemFusionService.GetItem(2)!.id]);
    }

    [Fact]
    public void What_comes_right_after_a_merge_is_found_and_what_was_eaten_is_not()
    {
        Host.Start();
        var bows = Own(1001, Rarity.Common, 3);
        Assert.True(Lay([.. bows]));
        ItemFusionService.FusionSuccess();
        var drawn = Own(1002, Rarity.Common, 2);
        Assert.Null(ItemService.GetItemResource(bows[1].inventoryId));
        Assert.True(ItemService.Equip(drawn[0]));
    }
}
