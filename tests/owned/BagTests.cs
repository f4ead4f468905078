namespace Lanternhold.Tests;

public sealed class BagTests
{
    static PlayerItem Bag => Player.Get<PlayerItem>();

    static ItemResource Add(int id, Rarity rarity, int steps = 0)
    {
        var item = Bag.AddNewItem(id, rarity);
        if (steps > 0) item.upgradeRarityDict![(int)rarity] = steps;
        return item;
    }

    /// <summary>A stone gives no strength that could be told.</summary>
    [Theory, InlineData(1001, "screen_item_info"), InlineData(5001, "screen_resource_info")]
    public void A_press_on_a_thing_tells_what_it_is_good_for(int id, string window)
    {
        Host.Start();
        DataPlayer.InitNew();
        ResourceInfo.Show(new Resource(ResourceType.Item, id, 2));
        Host.Run(1);
        Assert.Equal(window, UILoader.TopModal?.Object.Name);
    }

    /// <summary>A worn Common pole, stones, and things that differ in one rule each: 1017 has grade S, 1028 SR.</summary>
    [Theory]
    [InlineData(SortItemNew.Default, "1000! 3000! 4000! 5001 5002 1001 1028 1001+2 1017 2001 1017 1001")]
    [InlineData(SortItemNew.Grade, "1000! 3000! 4000! 5001 5002 1028 1017 1017 1001 1001+2 2001 1001")]
    [InlineData(SortItemNew.Rarity, "1000! 3000! 4000! 5001 5002 1001 1028 1017 1001+2 2001 1017 1001")]
    [InlineData(SortItemNew.Type, "1000! 3000! 4000! 5001 5002 1001 1028 1017 1001+2 1017 1001 2001")]
    public void Each_order_begins_with_what_is_worn_and_the_stones(SortItemNew order, string expected)
    {
        Host.Start();
        Add(1017, Rarity.Rare);
        Add(1001, Rarity.Rare);
        Add(2001, Rarity.Unique);
        Add(1017, Rarity.Unique);
        Add(5002, Rarity.Common);
        Add(1001, Rarity.Unique, steps: 2);
        Add(1028, Rarity.Legendary);
        Add(5001, Rarity.Common);
        Add(1001, Rarity.Divine);
        string Shown(ItemFilter filter, RarityFilter rarity = RarityFilter.all) => string.Join(' ', ItemLists.GetAllItemWithFilter(filter, rarity, order)
            .Select(item => $"{item.id}{(item.GetUpgradeCount() > 0 ? $"+{item.GetUpgradeCount()}" : "")}{(item.isEquipInventory ? "!" : "")}"));

        Assert.Equal(expected, Shown(ItemFilter.All));
        Assert.Equal(string.Join(' ', expected.Split(' ').Where(item => item[0] == '1')), Shown(ItemFilter.Weapon));
        Assert.Equal("2001", Shown(ItemFilter.Artifact, RarityFilter.Unique));
        Assert.Equal("", Shown(ItemFilter.Artifact, RarityFilter.Divine));
    }

    [Fact]
    public void What_was_worn_makes_room()
    {
        Host.Start();
        var told = new List<string>();
        EventManager.Listen(EventName.ItemInventory.UnEquipItemWeapon, change => told.Add($"off {change.index} {change.inventoryId}"));
        EventManager.Listen(EventName.ItemInventory.EquipItemWeapon, change => told.Add($"on {change.index} {change.inventoryId}"));
        var bow = Add(1001, Rarity.Rare);
        Assert.True(ItemService.Equip(bow));
        Assert.Equal(["off Weapon 0", "on Weapon 3"], told);
        Assert.False(Bag.GetItem(0)!.isEquipInventory);
        Assert.False(ItemService.Equip(ItemService.Make(1002)));
        Assert.False(ItemService.Equip(Add(5001, Rarity.Common)));

        Assert.True(ItemService.UnEquip(ItemType.Weapon));
        Assert.False(ItemService.UnEquip(ItemType.Weapon));
        Assert.Equal("off Weapon 3", told[^1]);
        Assert.Equal([3000, 4000], ItemService.GetAllEquips().Select(item => item.id));
    }

    [Fact]
    public void A_hero_without_a_weapon_takes_something_into_battle()
    {
        using var battle = Battle.Start(player: () =>
        {
            Add(1001, Rarity.Rare);
            ItemService.UnEquip(ItemType.Weapon);
            ItemService.UnEquip(ItemType.Mount);
        });
        Assert.Equal(1001, WeaponServiceInGame.CurrentWeapon!.id);
        Assert.Equal([1001, 3000, 4000], ItemService.GetAllEquips().Select(item => item.id));
    }

    [Fact]
    public void A_bag_that_does_not_fit_together_is_mended()
    {
        Host.Start();
        var (pole, horse) = (Bag.GetItem(0)!, Bag.GetItem(1)!);
        var bow = Add(1001, Rarity.Rare);
        bow.inventoryId = pole.inventoryId;
        (bow.isEquipInventory, horse.isEquipInventory, Bag.inventoryIdMax) = (true, false, 1);
        Bag.itemEquips[(int)ItemType.Artifact] = 77;
        Bag.itemEquips[(int)ItemType.Hero] = horse.inventoryId;
        Bag.OnLoad();
        Assert.Equal([0, 1, 2, 3], Bag.dataList.Select(item => item.inventoryId).Order());
        Assert.Equal(4, Bag.inventoryIdMax);
        Assert.Equal([1, 3], Bag.itemEquips.Keys.Order());
        Assert.Equal(ItemService.GetAllEquips(), Bag.dataList.Where(item => item.isEquipInventory).OrderBy(item => item.id));
    }

    [Fact]
    public void Perks_come_with_the_rarity_and_say_what_they_do_in_every_language()
    {
        Host.Start();
        ItemService.Equip(1000, Rarity.Epic);
        Assert.Equal([Rarity.Rare, Rarity.Epic], Assert.Single(ItemService.GetPerksDict()).Value.Select(perk => perk.rarityUnlock));
        foreach (var language in (string[])["de", "es", "fr", "vi", "en"])
        {
            Texts.Language = language;
            foreach (var id in ItemService.GetAllId())
                foreach (var perk in ItemService.GetPerks(ItemService.Make(id, Rarity.Divine)))
                    Assert.Matches("^[^#{}]+$", perk.GetLocalize(id).Replace("<color=#", ""));
        }
        Assert.Equal("Attack +<color=#43A926>8</color>%.", ItemService.GetWeaponConfig(1000)!.GetItemPerkConfig(Rarity.Epic)!.GetLocalize(1000));
    }

    [Fact]
    public void Thirteen_kinds_of_things_are_reported_six_at_a_time()
    {
        Host.Start();
        foreach (var id in ItemService.GetAllId().Where(id => id > 1000).Take(10)) Add(id, Rarity.Common);
        Add(1001, Rarity.Common);
        var reports = new List<(string Items, object Id)>();
        TrackingService.Sent += (name, values) => { if (name == "item_in_inventory") reports.Add(((string)values["total_items"], values["sourceId"])); };
        ItemReport.TrackingInventory();
        Assert.Equal([6, 6, 1], reports.Select(report => report.Items.Split(',').Length));
        Assert.Single(reports.Select(report => report.Id).Distinct());
        Assert.Contains("1-1001-2-0-0-0", string.Join(',', reports.Select(report => report.Items)));
    }

    [Fact]
    public void A_thousand_things_need_no_more_cells_than_can_be_seen_and_a_second_press_tells_all_about_one()
    {
        Host.Start();
        var ids = ItemService.GetAllId().ToList();
        for (var i = 0; i < 1000; i++) Add(ids[i % ids.Count], (Rarity)(i % 6));
        UILoader.ShowModal(ModalKey.ItemInventory).Forget();
        Host.Run(1);
        var window = (ScreenItemInventory)UILoader.TopModal!;
        Assert.InRange(window.items.Rows.Count(), 5, 40);
        var best = window.items.Rows.First(row => row.Index == 3).Row.Get<FusionItemView>()!.icon;
        best.Clicked!();
        window.wear.Clicked!();
        Assert.True(((ItemResource)best.Resource!).isEquipInventory);
        window.details.Clicked!();
        Host.Run(1);
        Assert.IsType<ScreenItemUpgrade>(UILoader.TopModal);
    }

    [Fact]
    public void The_order_chosen_for_the_whole_bag_holds_for_each_kind()
    {
        Host.Start();
        Add(1001, Rarity.Unique);
        Add(1028, Rarity.Rare);
        for (var i = 0; i < 12; i++) Add(2001, Rarity.Common);
        UILoader.ShowModal(ModalKey.ItemInventory).Forget();
        Host.Run(1);
        var window = (ScreenItemInventory)UILoader.TopModal!;
        string Weapons() => string.Join(' ', window.items.Rows.Select(row => ((ItemResource)row.Row.Get<FusionItemView>()!.icon.Resource!).id));
        window.tabs.UpdateView((int)ItemFilter.Weapon);
        Assert.Equal("1000 1001 1028", Weapons());
        window.tabs.UpdateView((int)ItemFilter.All);
        window.orders.value = (int)SortItemNew.Grade;
        window.tabs.UpdateView((int)ItemFilter.Weapon);
        Assert.Equal("1000 1028 1001", Weapons());
    }

    [Fact]
    public void What_was_found_meanwhile_stands_in_order_and_one_press_wears_the_best_of_all()
    {
        Host.Start();
        for (var i = 0; i < 12; i++) Add(2001, Rarity.Common);
        UILoader.ShowModal(ModalKey.ItemInventory).Forget();
        Host.Run(1);
        var window = (ScreenItemInventory)UILoader.TopModal!;
        ItemResource[] found = [Add(1017, Rarity.Rare), Add(1002, Rarity.Epic), Add(3001, Rarity.Legendary)];
        EventManager.Emit(EventName.Shop.GachaItem);
        Host.Run(.2f);
        Assert.Equal(found.Reverse(), window.items.Rows.OrderBy(static row => row.Index).Select(static row => (ItemResource)row.Row.Get<FusionItemView>()!.icon.Resource!).Where(found.Contains));
        window.wear.Clicked!();
        Assert.Empty(ItemService.GetBetter());
    }

    [Fact]
    public void Wear_best_pressed_twice_leaves_the_best_on()
    {
        Host.Start();
        var best = Add(1002, Rarity.Epic);
        UILoader.ShowModal(ModalKey.ItemInventory).Forget();
        Host.Run(1);
        var window = (ScreenItemInventory)UILoader.TopModal!;
        window.weapon.Clicked!();
        for (var i = 0; i < 2; i++) window.wear.Clicked!();
        Assert.Same(best, ItemService.GetEquip(ItemType.Weapon));
    }

    [Fact]
    public void A_weapon_put_on_elsewhere_stays_on_whatever_is_pressed_by_habit()
    {
        Host.Start();
        var (old, found) = (Add(1002, Rarity.Rare), Add(1001, Rarity.Epic));
        ItemService.Equip(old);
        UILoader.ShowModal(ModalKey.ItemInventory).Forget();
        Host.Run(1);
        var window = (ScreenItemInventory)UILoader.TopModal!;
        window.weapon.Clicked!();
        ItemService.Equip(found);
        Host.Run(.2f);
        window.wear.Clicked!();
        Assert.Same(found, ItemService.GetEquip(ItemType.Weapon));
    }

    /// <summary>A weapon is a way to fight: he changes it himself, and whoever goes back to his own is not asked again.</summary>
    [Fact]
    public void Wear_best_leaves_the_weapon_that_he_fights_with()
    {
        Host.Start();
        var (wand, bow, hat) = (Add(1002, Rarity.Common), Add(1001, Rarity.Epic), Add(4001, Rarity.Epic));
        ItemService.Equip(wand);
        UILoader.ShowModal(ModalKey.ItemInventory).Forget();
        Host.Run(1);
        var window = (ScreenItemInventory)UILoader.TopModal!;
        window.wear.Clicked!();
        Assert.Equal((wand, hat), (ItemService.GetEquip(ItemType.Weapon), ItemService.GetEquip(ItemType.Hero)));

        ItemService.Equip(bow);
        ItemService.Equip(wand);
        Assert.DoesNotContain(bow, ItemService.GetBetter());
        var finer = Add(1002, Rarity.Epic);
        Assert.Contains(finer, ItemService.GetBetter());
        // what he has never held he has not refused
        Assert.Contains(Add(1001, Rarity.Unique), ItemService.GetBetter());
    }

    [Fact]
    public void Who_wears_the_best_brings_all_of_it_to_one_level_with_one_press()
    {
        Host.Start();
        foreach (var id in (int[])[1000, 2001, 3001]) ItemService.Equip(id);
        MoneyService.SetOne(MoneyType.Gold, 1_000_000);
        UILoader.ShowModal(ModalKey.ItemInventory).Forget();
        Host.Run(1);
        var (window, worn) = ((ScreenItemInventory)UILoader.TopModal!, ItemService.GetAllEquips().Where(ItemService.CanUpgrade).ToList());
        Assert.True(worn.Count > 1);
        var (levels, price) = (worn.ConvertAll(ItemService.Level), worn.Sum(static item => (float)ItemService.GetResourceUpgrade(item)[0].number));
        window.growAll.Clicked!();
        Assert.All(worn.Zip(levels), static one => Assert.True(ItemService.Level(one.First) > one.Second));
        Assert.Equal(1_000_000 - price, MoneyService.GetMoney(MoneyType.Gold).number);
        // the next levels are offered at once, but whoever presses on buys nothing that he has not read
        Host.Run(.1f);
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, window.growAll.OnWindow.Centre));
        Host.Run(.1f);
        Assert.NotEqual("", window.growAll.price);
        Assert.Equal(1_000_000 - price, MoneyService.GetMoney(MoneyType.Gold).number);

        // what is ahead waits for the others, and what there is no gold for is not begun
        var ahead = worn[0];
        for (var i = 0; i < 3; i++) Assert.True(ItemService.UpgradeItem(ahead));
        var (level, next) = (ItemService.Level(ahead), worn.Skip(1).Sum(item => (float)ItemService.GetPriceTo(item, ItemService.Level(item) + 1)[0].number));
        MoneyService.SetOne(MoneyType.Gold, next - 1);
        Host.Run(.1f);
        // the button stays, grey, with what it would take
        Assert.Equal((Texts.Get("inventory", "grow_all", ItemService.Level(worn[1]) + 2), U.FormatAmount(next), "main=grey"), (window.growAll.text, window.growAll.price, window.growAll.colours));
        window.growAll.Clicked!();
        Assert.Equal(next - 1, MoneyService.GetMoney(MoneyType.Gold).number);
        MoneyService.SetOne(MoneyType.Gold, next);
        CommonGrowth.Find()!.Buy();
        Assert.Equal((level, 0), (ItemService.Level(ahead), MoneyService.GetMoney(MoneyType.Gold).number));
        Assert.Single(worn.Skip(1).Select(ItemService.Level).Distinct());
    }

    /// <summary>A finer grade may give a little more of the main stat, and yet fewer perks and less power.</summary>
    [Theory]
    [InlineData(1028, Rarity.Epic, 0, 1001, Rarity.Unique)]
    [InlineData(1028, Rarity.Unique, 1, 1001, Rarity.Legendary)]
    [InlineData(3017, Rarity.Legendary, 3, 3001, Rarity.Divine)]
    [InlineData(4028, Rarity.Legendary, 1, 4001, Rarity.Divine)]
    public void What_the_bag_calls_better_never_makes_him_weaker(int id, Rarity rarity, int steps, int wornId, Rarity wornRarity)
    {
        Home.Begin();
        ItemService.Equip(wornId, wornRarity);
        Add(id, rarity, steps);
        var before = HeroStatViewService.GetHeroPower();
        foreach (var item in ItemService.GetBetter().ToArray()) ItemService.Equip(item);
        Assert.True(HeroStatViewService.GetHeroPower() >= before, $"{before} before, {HeroStatViewService.GetHeroPower()} now");
    }
}
