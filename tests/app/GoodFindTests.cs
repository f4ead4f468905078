namespace Lanternhold.Tests;

public sealed class GoodFindTests : OwnFolder
{
    /// <summary>Of a whole morning's gifts one stands out, and one press puts it on, and all the rest stays to be looked at until he says thanks; who only does that leaves all as it was.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void What_is_better_than_the_worn_one_is_put_on_with_one_press_or_left(bool isWanted)
    {
        Home.Begin(folder);
        var worn = ItemService.GetEquip(ItemType.Weapon)!.id;
        RewardsService.RecieveManyRewards([new(MoneyType.Gold, 900), new(MoneyType.Gem, 40), .. Enumerable.Range(14, 4).Select(static scroll => new Reward((MoneyType)scroll, 3)),
            new(new Resource(ResourceType.Item, 3000, 1)), new(new Resource(ResourceType.Item, 1017, 1) { rarity = (int)Rarity.Unique }), new(MoneyType.Chip, 2), new(MoneyType.SkipTicket, 1)]);
        Host.Run(2);
        var window = (ScreenShowReward)UILoader.TopModal!;
        Assert.Equal(1017, window.find.icon.Resource!.id);
        Assert.Contains("Hits until", window.find.words.text);
        Assert.DoesNotContain(window.few.Object.GetAll<IconView>(), static icon => icon.Resource!.id == 1017);
        // nothing of the rest is left out
        Assert.Equal((3, 6), (window.few.Object.GetAll<NamedIcon>().Count, window.others.Object.GetAll<BundleView>().Single().Things.Count));
        if (isWanted)
        {
            window.find.take.Press();
            Host.Run(1);
            // where the button was, or anywhere else
            window.btnBack!.Click();
            Host.Run(1);
            Assert.Same(window, UILoader.TopModal);
        }
        window.thanks!.Press();
        Host.Run(1.5f);
        Assert.Equal((true, isWanted ? 1017 : worn), (UILoader.IsNoModalShowed(), ItemService.GetEquip(ItemType.Weapon)!.id));
    }

    /// <summary>A weapon as good as his own is worth a try; all else that is no better only if he has paid for it.</summary>
    [Theory, InlineData(4001, Rarity.Rare, true, "yours_now"), InlineData(4001, Rarity.Rare, false, null), InlineData(1013, Rarity.Epic, false, "fights_otherwise"), InlineData(1013, Rarity.Rare, false, null)]
    public void What_is_no_better_is_offered_where_he_may_want_it_all_the_same(int item, Rarity rarity, bool isBought, string? call)
    {
        Home.Begin(folder);
        foreach (var id in (int[])[4006, 1001]) ItemService.Equip(id, Rarity.Epic);
        RewardsService.RecieveManyRewards([new(ResourceType.Item, item, 1, (int)rarity)], sourceObject: isBought ? PackFamilies.Stamina : null);
        Host.Run(2);
        var window = (ScreenShowReward)UILoader.TopModal!;
        Assert.Equal(call == null ? null : Texts.Get("common", call), window.find.IsActive ? window.find.call.text : null);
    }

    /// <summary>Also where nothing lies beside it.</summary>
    [Theory, InlineData(1280, 720), InlineData(540, 960), InlineData(800, 600)]
    public void Below_a_find_one_can_say_thanks(int width, int height)
    {
        Home.Begin(folder);
        Screen.Resize(new(width, height));
        RewardsService.RecieveManyRewards([new(new Resource(ResourceType.Item, 1017, 1) { rarity = (int)Rarity.Unique })]);
        Host.Run(4);
        var window = (ScreenShowReward)UILoader.TopModal!;
        var (thanks, all) = (window.thanks!.OnWindow, Rect.Between(default, new(width, height)));
        Assert.True(window.find.IsActive && all.Contains(thanks.Min) && all.Contains(thanks.Max) && !thanks.Overlaps(window.find.OnWindow), $"{thanks} {window.find.OnWindow}");
    }

    [Fact]
    public void Keys_go_from_a_find_to_the_next_press_that_does_something_and_then_to_the_thanks()
    {
        Home.Begin(folder);
        BackKeyManager.Start();
        var begun = 0;
        var glaive = new Reward(ResourceType.Item, 1017, 1, (int)Rarity.Unique);
        RewardsService.RecieveManyRewards([glaive], isShowPopup: false);
        UILoader.ShowModal(ModalKey.Toast, new ToastRewardProperties([glaive], (QuickHelp[])[new("book", "work", "", "Begin", () => begun++, new(MoneyType.Gold, 1))])).Forget();
        MoneyService.SetOne(MoneyType.Gold, 9);
        Host.Run(3);
        var window = (ScreenShowReward)UILoader.TopModal!;
        for (var i = 0; i < 20 && Ui.Marked != window.find.take; i++) Type(Key.Tab);
        Type(Key.Enter);
        Assert.Same(window.idle, Ui.Marked);
        // nobody has read its price yet
        Type(Key.Enter);
        Assert.Equal(0, begun);
        Host.Run(1);
        Type(Key.Enter);
        Assert.Equal((1, window.thanks), (begun, Ui.Marked));

        static void Type(Key key)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Input.Push(new(InputKind.KeyUp, Key: key));
            Host.Run(.2f);
        }
    }

    [Fact]
    public void The_third_of_a_kind_makes_one_better_thing_with_one_press_and_the_hero_changes_only_with_another()
    {
        Home.Begin(folder);
        for (var owned = 0; owned < 2; owned++) Player.Get<PlayerItem>().AddNewItem(1017, Rarity.Rare);
        RewardsService.RecieveManyRewards([new(ResourceType.Item, 1017, 1, (int)Rarity.Rare)]);
        Host.Run(2);
        var (before, rewards) = (ItemService.GetEquip(ItemType.Weapon)!.id, (ScreenShowReward)UILoader.TopModal!);
        rewards.find.take.Press();
        Host.Run(4);
        Assert.Equal((before, (int)Rarity.Epic), (ItemService.GetEquip(ItemType.Weapon)!.id, rewards.find.icon.Resource!.rarity));
        ((ScreenItemGrown)UILoader.TopModal!).wear.Press();
        Host.Run(1);
        var worn = ItemService.GetEquip(ItemType.Weapon)!;
        Assert.Equal((1017, (int)Rarity.Epic, 1), (worn.id, worn.rarity, ItemService.GetAllItem().Count(static item => item.id == 1017)));
    }

    /// <summary>Whoever goes on to the next free one can put it on after that, too. Where nothing is free any more, no price comes to that place.</summary>
    [Theory, InlineData(false, false), InlineData(false, true), InlineData(true, false)]
    public void What_a_chest_holds_that_is_better_can_be_worn_there(bool isPaid, bool goesOn)
    {
        Home.Begin(folder);
        GachaService.Of(GachaMode.Item).OnGachaFree(GachaType.Normal);
        var glaive = new Reward(ResourceType.Item, 1017, 1, (int)Rarity.Unique);
        RewardsService.RecieveManyRewards([glaive], isShowPopup: false);
        UILoader.ShowModal(ModalKey.Gacha, new GachaProperty([new(new(ResourceType.Item, 1006, 1, (int)Rarity.Unique)), new(glaive)], GachaMode.Item, GachaType.Normal, 0, isPaid ? new(MoneyType.NormalKeyItemKey, 1) : null)).Forget();
        Host.Run(6);
        var window = (ScreenGacha)UILoader.TopModal!;
        // of two that are as rare he sees large what the button means
        Assert.True(window.Top.Shows(glaive.GetResource()));
        if (goesOn)
        {
            window.again.Press();
            Host.Run(6);
            Assert.False(window.again.IsActive);
            Assert.Equal(glaive.resId, window.beforeIcon.Resource!.id);
        }
        (goesOn ? window.beforeWear : window.wear).Press();
        Host.Run(1);
        Assert.Equal((window, 1017, !isPaid && !goesOn), (UILoader.TopModal, ItemService.GetEquip(ItemType.Weapon)!.id, window.again.IsActive));
    }

    /// <summary>The bow reaches far, but few at once.</summary>
    [Theory, InlineData(1001, Rarity.Rare, "fights_otherwise"), InlineData(1004, Rarity.Rare, "better_than_yours"), InlineData(1001, Rarity.Unique, "better_than_yours")]
    public void A_weapon_is_called_better_for_all_whom_it_reaches(int weapon, Rarity rarity, string call)
    {
        Home.Begin(folder);
        ItemService.Equip(1000);
        var found = Player.Get<PlayerItem>().AddNewItem(weapon, rarity);
        Assert.Equal(call, Features.GetFind([found])!.Value.Help.Call);
    }

    [Fact]
    public void Spare_things_have_merged_when_he_comes_home_and_those_wait_that_make_him_stronger()
    {
        Home.Begin(folder);
        ItemService.Equip(1017, Rarity.Epic);
        foreach (var (id, rarity, count) in new[] { (1002, Rarity.Common, 9), (1017, Rarity.Epic, 3) })
            for (var owned = 0; owned < count; owned++) Player.Get<PlayerItem>().AddNewItem(id, rarity);
        Features.Behind(ModalKey.ItemFusion)!.AtHome(new("home"));
        Assert.Equal((int)Rarity.Epic, Assert.Single(ItemService.GetAllItem(), static item => item.id == 1002).rarity);
        Assert.Equal(1 + 3, ItemService.GetAllItem().Count(static item => item.id == 1017));
    }
}
