namespace Lanternhold.Tests;

public sealed class RewardTests : IDisposable
{
    readonly List<Reward[]> toasts = [];

    public RewardTests()
    {
        Host.Start();
        // the owners of the game are there; some tests put others in their place
        DataPlayer.InitNew();
        UILoader.Asked += (_, shown) => { if (shown is ToastRewardProperties toast) toasts.Add(toast.rewards); };
    }

    public void Dispose() => Host.End();

    static string Text(IEnumerable<Reward> rewards) => string.Join(", ", rewards.Select(reward => $"{reward.resType} {reward.resId} x{reward.resNumber}"));

    /// <summary>What the owner is asked to keep, and what the player is shown.</summary>
    [Theory]
    [InlineData(ResourceType.Item, 1001, 2.5f, 3, "Item 1001 x2.5")]
    [InlineData(ResourceType.Item, 1001, 0f, 0, "")]
    [InlineData(ResourceType.Card, 50104, 3f, 3, "Card 50104 x3")]
    [InlineData(ResourceType.BuildingSet, 2, 7f, 1, "BuildingSet 2 x7")]
    [InlineData(ResourceType.Pet, 60001, 3f, 11, "Pet 60001 x1, PetFragment 60001 x10")]
    [InlineData(ResourceType.Pet, 60001, 1f, 1, "Pet 60001 x1")]
    [InlineData(ResourceType.Pet, 60001, .5f, 0, "")]
    [InlineData(ResourceType.Pet, 60000, 2f, 10, "PetFragment 60000 x10")]
    [InlineData(ResourceType.PetFragment, 60000, 4f, 4, "PetFragment 60000 x4")]
    public void Things_go_to_the_feature_that_keeps_them(ResourceType type, int id, float number, int units, string shown)
    {
        var kept = 0;
        RewardsService.SetOwner(type == ResourceType.PetFragment ? ResourceType.Pet : type, (_, count) => kept += count, has: pet => pet == 60000);
        Assert.Equal(shown, Text(RewardsService.RecieveReward(new Reward(type, id, number))));
        Assert.Equal(units, kept);
        Assert.Equal(shown, Text(toasts.SelectMany(toast => toast)));
    }

    /// <summary>A wheel still turns: the purse must not tell where it will stop.</summary>
    [Fact]
    public void A_surprise_is_kept_quiet_until_it_is_shown()
    {
        var told = 0;
        EventManager.Listen(EventName.Resources.UpdateResource, () => told++);
        foreach (var surprise in (MoneyType[])[MoneyType.RandomScrollItem, MoneyType.RandomGem, MoneyType.Gold]) RewardsService.RecievedAReward(new(surprise, 2), isEmitEvent: false);
        Assert.Equal(0, told);
    }

    [Fact]
    public void A_surprise_is_shown_as_what_was_in_it()
    {
        var got = RewardsService.RecieveManyRewards([new Reward(MoneyType.RandomGem, 3), new Reward(MoneyType.Gold, 100), new Reward(MoneyType.RandomScrollItem, 5)], PurchaseType.Ads, "wheel");
        Assert.Equal((MoneyType.Gold, MoneyType.Gem), ((MoneyType)got[0].resId, (MoneyType)got[1].resId));
        Assert.Equal(5, got.Skip(2).Sum(reward => reward.resNumber));
        Assert.All(got, reward => Assert.Equal(reward.resNumber, MoneyService.GetMoney((MoneyType)reward.resId).number));
        Assert.Equal((100, 0), (MoneyService.GetEarnOrBuyMoney(MoneyType.Gold, PurchaseType.Free), MoneyService.GetEarnOrBuyMoney(MoneyType.Gold, PurchaseType.IAP)));
        Assert.Same(got[0], Assert.Single(toasts)[0]);
    }

    [Fact]
    public void A_reward_waits_until_somebody_can_keep_it()
    {
        Assert.Empty(RewardsService.RecieveReward(new Reward(ResourceType.Relic, 7, 3)));
        Assert.False(MoneyService.ClaimDailyReward());
        Assert.Empty(toasts);

        var relics = 0;
        RewardsService.SetOwner(ResourceType.Relic, (_, count) => relics += count);
        Assert.True(MoneyService.ClaimDailyReward());
        Assert.False(MoneyService.ClaimDailyReward());
        Assert.Equal(3, relics);
        Assert.Equal("Relic 7 x3", Text(Assert.Single(toasts)));
    }

    [Fact]
    public void A_failing_reward_neither_pays_the_others_twice_nor_holds_them_up()
    {
        RewardsService.SetOwner(ResourceType.Relic, (_, _) => throw new InvalidOperationException("no such relic"));
        MoneyService.AddDailyReward(new Reward(MoneyType.Gold, 10), new Reward(ResourceType.Relic, 9, 1), new Reward(MoneyType.Gold, 5));
        Assert.True(MoneyService.ClaimDailyReward());
        Assert.False(MoneyService.ClaimDailyReward());
        Assert.Equal(15, MoneyService.GetMoney(MoneyType.Gold).number);
    }

    [Fact]
    public void The_reward_window_tells_who_waits_that_the_player_saw_it()
    {
        var source = new object();
        object? seen = null;
        EventManager.Listen(EventName.Ui.ToastRewardPopSuccess, told => seen = told);
        RewardsService.RecieveManyRewards([new Reward(MoneyType.Gold, 10), new Reward(MoneyType.DailyGem, 1), new Reward(MoneyType.Gem, 1)], sourceObject: source);
        var window = Scenes.Find<ScreenShowReward>()!;
        Assert.Equal(["10", "1"], window.Object.GetAll<IconView>().Select(icon => icon.value.text));
        Assert.Null(seen);
        Host.Run(1);
        // anywhere beside the rewards
        Assert.Same(window.btnBack, Ui.At(Screen.Size * new Vector2(.5f, .9f)));
        window.btnBack!.Click();
        Host.Run(.5f);
        Assert.Same(source, seen);
        Assert.Null(Scenes.Find<ScreenShowReward>());
    }

    /// <summary>A pack may hold nothing but a better wheel.</summary>
    [Theory]
    [InlineData(1, MoneyType.XLuckyWheelReward)]
    [InlineData(1, MoneyType.XLuckyWheelReward, MoneyType.Gold)]
    [InlineData(2, MoneyType.XLuckyWheelReward, MoneyType.BonusMaxStamina)]
    public void No_reward_window_is_empty(int shown, params MoneyType[] got)
    {
        RewardsService.ShowToast(got.Select(static money => new Reward(money, 2)));
        Assert.Equal(shown, Scenes.Find<ScreenShowReward>()!.Object.GetAll<IconView>().Count);
    }

    [Fact]
    public void What_is_taken_together_is_shown_together_and_things_stay_apart()
    {
        RewardsService.ShowTogether(static () =>
        {
            foreach (var rarity in (int[])[1, 3]) RewardsService.RecieveManyRewards([new(ResourceType.Item, 1001, 1, rarity), new(MoneyType.Gold, 5)]);
        });
        Assert.Equal(["Item 3", "Item 1", "MoneyType 0"], Assert.Single(toasts).Select(static reward => $"{reward.resType} {reward.resRarity}"));
    }

    [Fact]
    public void Lists_have_one_entry_for_each_thing()
    {
        Reward[] list = [new(ResourceType.Item, 5, 1, 1), new(MoneyType.Gold, 100), new(ResourceType.Item, 5, 2, 3), new(MoneyType.Gold, -100)];
        Assert.Equal("Item 5 x3", Text(RewardsService.FixDuplicateRewards(list)));
        Assert.Equal("Item 5 x3, MoneyType 0 x0", Text(RewardsService.FixDuplicateRewardsArray(list)));
        Assert.Equal("Item 5 x1, MoneyType 0 x0, Item 5 x2", Text(RewardsService.FixDuplicateRewardsListMail(list)));
        Assert.Equal((1, 3), (RewardsService.FixDuplicateRewardsList(list)[0].resRarity, RewardsService.FixDuplicateRewardsList(list, isGetMaxRarity: true)[0].resRarity));
        Assert.Equal("1 100 2 -100", string.Join(" ", list.Select(reward => reward.resNumber)));
    }
}
