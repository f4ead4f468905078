namespace Lanternhold.Tests;

public sealed class DrawTests
{
    static IGachaSystem Items => GachaService.Of(GachaMode.Item);

    static void Begin(int plain = 0, int golden = 0, int gems = 0)
    {
        Host.Start();
        foreach (var (money, number) in new[] { (MoneyType.NormalKeyItemKey, plain), (MoneyType.GoldenItemKey, golden), (MoneyType.Gem, gems) }) MoneyService.SetOne(money, number);
    }

    static (float, float, float) Purse => (MoneyService.GetMoney(MoneyType.NormalKeyItemKey).number, MoneyService.GetMoney(MoneyType.GoldenItemKey).number, MoneyService.GetMoney(MoneyType.Gem).number);

    [Fact]
    public void The_first_draw_of_a_day_is_free_and_keys_pay_before_glowstones()
    {
        Begin(plain: 10, gems: 300);
        Assert.Equal(11, Items.CountWaiting());
        var first = Assert.Single(Items.OnGacha(GachaType.Normal, GachaCountType.Gacha1)!);
        Assert.Equal((1001, (int)Rarity.Rare), (first.resId, first.resRarity));
        Assert.Equal((10, 0, 300), Purse);
        Assert.Equal(10, Items.OnGacha(GachaType.Normal, GachaCountType.Gacha10)!.Count);
        Assert.Equal((1, 0, 300), Purse);
        Items.OnGacha(GachaType.Normal, GachaCountType.Gacha1);
        Items.OnGacha(GachaType.Normal, GachaCountType.Gacha10);
        Assert.Equal((0, 0, 30), Purse);
        Items.OnGacha(GachaType.Normal, GachaCountType.Gacha1);
        Assert.Null(Items.OnGacha(GachaType.Normal, GachaCountType.Gacha1));
        Assert.Equal((0, 0, 0), Purse);
        // all of it is the player's: one, ten, one, ten and one, beside what he began with
        Assert.Equal(1 + 23, ItemService.GetItemWithType(ItemType.Weapon).Count);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal(1, Items.CountWaiting());
        Assert.NotNull(Items.OnGacha(GachaType.Normal, GachaCountType.Gacha1));
    }

    [Fact]
    public void Something_unique_comes_within_thirty_golden_draws()
    {
        Begin(golden: 90);
        Assert.Equal([50, 40, 10], Items.GetInfoList(GachaType.Premium).Select(line => line.rate));
        for (var ten = 0; ten < 10; ten++)
        {
            var certain = Items.GuaranteedCount(GachaType.Premium);
            Assert.Equal(30 - ten % 3 * 10, certain);
            var drawn = Items.OnGacha(GachaType.Premium, GachaCountType.Gacha10)!;
            Assert.DoesNotContain(drawn, item => item.resRarity == (int)Rarity.Common);
            if (certain == 10) Assert.True(drawn[^1].resRarity >= (int)Rarity.Unique);
        }
        // a hundred draws are four levels: 80 more for Epic and 20 for Unique
        Assert.Equal((4, (0, 50)), (Items.Level, Items.GetLevelProgress()));
        Assert.Equal(100f * 2980 / 10100, Items.GetInfoList(GachaType.Premium)[1].rate, .001f);
    }

    [Fact]
    public void Only_kinds_that_are_open_can_be_drawn()
    {
        Begin(plain: 900);
        HashSet<ItemType> Kinds() => [.. Enumerable.Range(0, 30).SelectMany(_ => Items.OnGacha(GachaType.Normal, GachaCountType.Gacha10)!).Select(item => ItemService.ItemTypeEnum(item.resId))];
        Assert.Equal([ItemType.Weapon], Kinds());
        FeatureService.SetUnlockFeature(FeatureType.GachaMount, 0, true);
        Assert.Equal([ItemType.Weapon, ItemType.Mount], Kinds().Order());
    }

    [Fact]
    public void Who_is_impatient_sees_all_cards_at_once_and_leaves_with_the_next_press()
    {
        Begin(golden: 20);
        Scenes.Register(SceneConstant.HomeScene, () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
        BackKeyManager.Start();
        UILoader.ShowModal(ModalKey.Gacha, new GachaProperty(Items.OnGacha(GachaType.Premium, GachaCountType.Gacha10)!, GachaMode.Item, GachaType.Premium)).Forget();
        Host.Run(.7f);
        var window = (ScreenGacha)UILoader.TopModal!;
        List<GachaCard> Hidden() => [.. window.Object.GetAll<GachaCard>().Where(card => card.back.Object.ActiveSelf)];
        Assert.InRange(Hidden().Count, 2, 9);
        Escape();
        Assert.Empty(Hidden());
        window.again.Press();
        Host.Run(.3f);
        Assert.Equal(10, Hidden().Count);
        Assert.Equal(2, MoneyService.GetMoney(MoneyType.GoldenItemKey).number);
        Host.Run(2.5f);
        Assert.Empty(Hidden());
        Assert.NotNull(UILoader.TopModal);
        Escape();
        Assert.Null(UILoader.TopModal);

        void Escape()
        {
            Input.Push(new(InputKind.KeyDown, Key: Key.Escape));
            Input.Push(new(InputKind.KeyUp, Key: Key.Escape));
            Host.Run(.5f);
        }
    }

    [Theory]
    [InlineData(MoneyType.RandomCardEpic, ResourceType.Card, Rarity.Epic, null)]
    [InlineData(MoneyType.RandomEquipmentRare, ResourceType.Item, Rarity.Rare, null)]
    [InlineData(MoneyType.RandomWeaponUnique, ResourceType.Item, Rarity.Unique, ItemType.Weapon)]
    public void A_box_holds_a_thing_of_its_rarity_and_kind(MoneyType box, ResourceType type, Rarity rarity, ItemType? kind)
    {
        Begin();
        var got = RewardsService.RecieveManyRewards([new Reward(box, 3)], isShowPopup: false);
        Assert.Equal(3, got.Sum(reward => reward.resNumber));
        Assert.All(got, reward => Assert.Equal((type, (int)rarity), (reward.resType, reward.resRarity)));
        if (kind != null) Assert.All(got, reward => Assert.Equal(kind, ItemService.ItemTypeEnum(reward.resId)));
    }
}
