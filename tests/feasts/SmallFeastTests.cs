namespace Lanternhold.Tests;

public sealed class SmallFeastTests
{
    static float Gems => MoneyService.GetMoney(MoneyType.Gem).number;

    static void Begin(GameEvent.EventType feast)
    {
        Home.Begin();
        Home.OpenAll();
        Home.Celebrate(feast);
        Player.Get<PlayerFeasts>().Look();
        MoneyService.SetOne(MoneyType.Gem, 10000);
    }

    [Fact]
    public void Each_draw_costs_more_until_the_hat_is_empty_and_the_next_one_comes()
    {
        Begin(GameEvent.EventType.LuckyDraw);
        var (hat, prices, drawn) = (LuckyDrawService.Things, new List<float>(), new HashSet<int>());
        for (var i = 0; i < hat.Count; i++)
        {
            prices.Add(LuckyDrawService.GetPrice().number);
            Assert.True(drawn.Add(LuckyDrawService.Draw()!.Thing.id));
        }
        Assert.Equal(prices.Order(), prices);
        Assert.Equal((2, hat.Count, prices[0]), (LuckyDrawService.Hat, LuckyDrawService.Left.Count, LuckyDrawService.GetPrice().number));
        // what is still in a hat stays there, but not before the best of it was drawn
        Assert.False(LuckyDrawService.CanGoOn);
        while (!LuckyDrawService.CanGoOn) LuckyDrawService.Draw();
        LuckyDrawService.NextPhase();
        while (LuckyDrawService.Draw() != null) { }
        Assert.Equal((3, 0), (LuckyDrawService.Hat, LuckyDrawService.Left.Count));
        var left = Gems;
        Assert.Null(LuckyDrawService.Draw());
        Assert.Equal(left, Gems);
        Home.Celebrate(GameEvent.EventType.LuckyDraw, 2027);
        Player.Get<PlayerFeasts>().Look();
        Assert.Equal(1, LuckyDrawService.Hat);
    }

    /// <summary>The chances behind the i are those of the draw.</summary>
    [Fact]
    public void What_leaves_a_hat_first_leaves_it_as_often_as_its_rate_says()
    {
        Begin(GameEvent.EventType.LuckyDraw);
        const int draws = 4000;
        MoneyService.SetOne(MoneyType.Gem, 1e7f);
        var hat = LuckyDrawService.Things;
        var first = Enumerable.Range(0, draws).Select(_ =>
        {
            Player.Change<PlayerLuckyDraw>().rewardClaimed.Clear();
            return LuckyDrawService.Draw()!.Thing.id;
        }).CountBy(id => id).ToDictionary();
        foreach (var thing in hat)
        {
            var expected = draws * thing.rate / hat.Sum(other => other.rate);
            Assert.InRange(first.GetValueOrDefault(thing.id), expected - 5 * MathF.Sqrt(expected), expected + 5 * MathF.Sqrt(expected));
        }
    }

    [Theory, InlineData("3,1,2", 4, "1"), InlineData("2", 0, "2"), InlineData("", 9, "")]
    public void A_run_names_its_hats_or_whose_turn_it_is(string hats, int count, string hat) =>
        Assert.Equal(hat, new BaseEventDocumentData(GameEvent.EventType.LuckyDraw, 1, 0, 1, 1, hats, count).CustomValue);

    [Fact]
    public void The_guest_of_the_calendar_brings_his_own_suitcase()
    {
        Begin(GameEvent.EventType.HeroPack);
        Assert.Equal([4025], PackFamilies.Heroes.Packs.SelectMany(pack => pack.Rewards).Where(reward => reward.resType == ResourceType.Item && ItemService.ItemTypeEnum(reward.resId) == ItemType.Hero).Select(reward => reward.resId));
        Assert.Equal(EventService.GetCloseTime(GameEvent.EventType.HeroPack), PackFamilies.Heroes.GetEndTime());
    }

    [Fact]
    public void Pims_heap_opens_by_itself_once_a_day()
    {
        Begin(GameEvent.EventType.BlackFriday);
        bool Opens()
        {
            var opened = Features.All.OfType<FeastFeature>().First(feast => feast.Feast == GameEvent.EventType.BlackFriday).Ask();
            Host.Run(1);
            UILoader.RemoveAllModals();
            return opened.Result;
        }
        Assert.False(Opens());
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal((true, false), (Opens(), Opens()));
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Home.GoTo("2026-12-01");
        Assert.False(Opens());
    }
}
