namespace Lanternhold.Tests;

public sealed class ItemTests : OwnFolder
{
    [Fact]
    public void One_press_is_one_level_and_a_held_one_is_several()
    {
        Host.Start();
        MoneyService.SetOne(MoneyType.Gold, 5000);
        var pole = ItemService.GetEquip(ItemType.Weapon)!;
        UILoader.ShowModal(ModalKey.ItemUpgrade, new ItemUpgradeProperties(pole)).Forget();
        Host.Run(1);
        var upgrade = Assert.Single(Scenes.FindAll<ScreenItemUpgrade>()).upgrade;
        for (var level = 1; level < 6; level++)
        {
            upgrade.Press();
            Host.Run(.3f);
            Assert.Equal(level, ItemService.Level(pole));
        }
        foreach (var (happens, held) in (ReadOnlySpan<(InputKind, float)>)[(InputKind.PointerDown, Presses.HoldTime + .5f), (InputKind.PointerUp, .3f)])
        {
            Input.Push(new(happens, upgrade.OnWindow.Centre));
            Host.Run(held);
        }
        var raised = ItemService.Level(pole);
        Assert.InRange(raised, 7, 9);
        Host.Run(1);
        Assert.Equal(raised, ItemService.Level(pole));
    }

    /// <summary>However long he presses.</summary>
    [Theory, InlineData(.1f), InlineData(Presses.HoldTime + .5f)]
    public void Who_cannot_pay_for_a_level_is_told_what_is_missing(float held)
    {
        Host.Start();
        MoneyService.SetOne(MoneyType.Gold, 0);
        UILoader.ShowModal(ModalKey.ItemUpgrade, new ItemUpgradeProperties(ItemService.GetEquip(ItemType.Weapon)!)).Forget();
        Host.Run(1);
        var upgrade = Assert.Single(Scenes.FindAll<ScreenItemUpgrade>()).upgrade;
        foreach (var (happens, time) in (ReadOnlySpan<(InputKind, float)>)[(InputKind.PointerDown, held), (InputKind.PointerUp, .3f)])
        {
            Input.Push(new(happens, upgrade.OnWindow.Centre));
            Host.Run(time);
        }
        Assert.Single(Scenes.FindAll<ShortNotificationView>());
    }

    [Fact]
    public void A_level_belongs_to_the_place_and_stays_when_something_else_is_worn()
    {
        const float grown = 1 + .042f * 2 + 2 / 12f;
        Host.Start();
        Preferences.Open(folder);
        var pole = ItemService.GetEquip(ItemType.Weapon)!;
        Assert.Equal((20, 280), (HeroStatViewService.GetStatValue(RPGStatType.Attack), HeroStatViewService.GetStatValue(RPGStatType.Health)));
        MoneyService.SetOne(MoneyType.Gold, 500);
        var promised = ItemService.GetStatItem(pole, levelsMore: 1);
        Assert.True(ItemService.UpgradeItem(pole));
        Assert.Equal(promised, ItemService.GetStatItem(pole));
        Assert.Equal(480, MoneyService.GetMoney(MoneyType.Gold).number);
        Assert.True(ItemService.UpgradeItem(pole));
        Assert.Equal(449, MoneyService.GetMoney(MoneyType.Gold).number);
        Assert.Equal(10 + 10 * grown, HeroStatViewService.GetStatValue(RPGStatType.Attack), .01f);
        // later it takes scrolls, too
        var mount = ItemService.GetEquip(ItemType.Mount)!;
        MoneyService.SetOne(MoneyType.Gold, 1e5f);
        for (var i = 0; i < 20; i++) ItemService.UpgradeItem(mount);
        Assert.Equal(10, ItemService.Level(mount));

        RewardsService.RecieveManyRewards([new Reward(ResourceType.Item, 1001, 2, (int)Rarity.Rare)], isShowPopup: false);
        var bow = ItemService.GetItemWithType(ItemType.Weapon)[1];
        Assert.Equal((1001, 3), (bow.id, ItemService.GetItemWithType(ItemType.Weapon).Count));
        ItemService.Equip(bow);
        Assert.Equal(10 + 13 * grown, HeroStatViewService.GetStatValue(RPGStatType.Attack), .01f);

        Host.Start();
        Preferences.Open(folder);
        Assert.Equal([1001, 3000, 4000], ItemService.GetAllEquips().Select(item => item.id));
        Assert.Equal("unit-41001+hero-4000+weapon-1001+mount-3000", ItemService.GetHero());
        Assert.Equal([true, false, false], ItemService.GetItemWithType(ItemType.Weapon).Select(item => item.isEquipInventory));
        Assert.Equal(10 + 13 * grown, HeroStatViewService.GetStatValue(RPGStatType.Attack), .01f);
    }

    [Fact]
    public void A_new_weapon_stands_beside_the_worn_one()
    {
        Host.Start();
        RewardsService.RecieveManyRewards([new Reward(ResourceType.Item, 1001, 1, (int)Rarity.Rare)], isShowPopup: false);
        var bow = ItemService.GetItemWithType(ItemType.Weapon).Single(static weapon => weapon.id == 1001);
        foreach (var (item, isSeen) in ((ItemResource, bool)[])[(bow, true), (ItemService.GetEquip(ItemType.Weapon)!, false), (ItemService.GetEquip(ItemType.Mount)!, false)])
        {
            UILoader.ShowModal(ModalKey.ItemUpgrade, new ItemUpgradeProperties(item)).Forget();
            Host.Run(1);
            var duel = Assert.Single(Scenes.FindAll<ScreenItemUpgrade>()).facts.duel;
            Assert.Equal(isSeen, duel.IsActive);
            if (isSeen)
            {
                Assert.Equal(["up", "up", "down"], new[] { duel.triedLine.attackArrow, duel.triedLine.reachArrow, duel.triedLine.speedArrow }.Select(static arrow => arrow.IsActive ? arrow.picture : ""));
                Assert.False(duel.wornLine.reachArrow.IsActive);
            }
            UILoader.PopModal().Forget();
            Host.Run(1);
        }
    }
}
