namespace Lanternhold.Tests;

public sealed class EggTests
{
    static readonly EasterEggService hunt = EasterEggService.EasterEgg;

    static PlayerEasterEgg Board => Player.Change<PlayerEasterEgg>();

    static float Of(MoneyType money) => MoneyService.GetMoney(money).number;

    static void Begin(string time = "2027-03-25 12:00")
    {
        Home.Begin();
        Home.OpenAll();
        Home.GoTo(time);
        Player.Get<PlayerFeasts>().Look();
        MoneyService.SetOne(MoneyType.EasterEggDice, 1000);
    }

    /// <summary>Walks from one stone as far as a die that listens says.</summary>
    static EggWalk Walk(int from, int face)
    {
        (Board.currentNode, Board.card) = (from, EasterEggEventCardType.FatedDice);
        return hunt.PlayCard(face)!.Walk!;
    }

    static EasterEggController Open()
    {
        UILoader.ShowModal(hunt.Window).Forget();
        Host.Run(1);
        return (EasterEggController)UILoader.TopModal!;
    }

    [Fact]
    public void A_round_is_paid_when_its_last_roll_is()
    {
        Begin();
        Board.tempNode.AddRange([4, 21]);
        var (points, dealt) = (Of(MoneyType.EasterEggExchangePoint), Board.randomSeed);
        var walk = Walk(21, 5);
        Assert.Equal((2, 1), (Board.currentNode, Board.totalDice));
        Assert.Equal([2], Board.tempNode);
        Assert.NotEqual(dealt, Board.randomSeed);
        Assert.Equal(2, walk.Round.Count);
        Assert.Equal(points + walk.Round.Concat(walk.Rewards).Where(reward => reward.resId == (int)MoneyType.EasterEggExchangePoint).Sum(reward => reward.resNumber), Of(MoneyType.EasterEggExchangePoint));
    }

    [Theory]
    [InlineData(EasterEggEventCardType.EvenOrOdd, 1, 5)]
    [InlineData(EasterEggEventCardType.EvenOrOdd, 2, 1)]
    [InlineData(EasterEggEventCardType.Rich, 1, 1)]
    public void Marked_stones_pay_five_times_as_much(EasterEggEventCardType card, int face, int times)
    {
        Begin();
        Board.eventCardDatas[card] = 1;
        while (hunt.GetNode(3 + face).rewards[0].reward.resId != (int)MoneyType.EasterEggExchangePoint) Board.randomSeed++;
        var expected = hunt.GetReward(hunt.GetNode(3 + face)).resNumber * times;
        Assert.Equal(expected, Walk(3, face).Rewards.Single().resNumber);
        Assert.Equal(card == EasterEggEventCardType.EvenOrOdd ? 0 : 1, hunt.GetUses(card));
    }

    [Fact]
    public void Under_every_stone_means_also_under_those_on_the_way_to_the_golden_egg()
    {
        Begin();
        Board.eventCardDatas[EasterEggEventCardType.GoldenRoad] = 2;
        var walk = Walk(6, 6);
        Assert.Equal([7, 8, 10], walk.Passed.Keys.Order());
        Assert.Single(walk.Rewards);
        Assert.Equal((1, 1), (hunt.GetUses(EasterEggEventCardType.GoldenRoad), Board.nodeCount[12]));
    }

    /// <summary>The chances in the rules of the hunt are those of the dice.</summary>
    [Fact]
    public void Dice_show_the_egg_and_lead_to_the_golden_one_as_often_as_is_said()
    {
        Begin();
        const int rolls = 20000;
        Board.currentNode = 9;
        var faces = Enumerable.Range(0, rolls).Select(_ => hunt.GetRandomDice()).CountBy(face => face).ToDictionary();
        Near(hunt.SpecialFaceRate, faces[EasterEggService.EggFace]);
        Near(hunt.SpecialRewardRate * (1 - hunt.SpecialFaceRate), faces[3]);
        foreach (var face in (int[])[1, 2, 4, 5, 6]) Near((1 - hunt.SpecialRewardRate) * (1 - hunt.SpecialFaceRate) / 5, faces[face]);

        static void Near(float chance, int count) => Assert.InRange(count, rolls * chance - 5 * MathF.Sqrt(rolls * chance), rolls * chance + 5 * MathF.Sqrt(rolls * chance));
    }

    [Fact]
    public void What_waits_on_a_stone_is_not_lost_by_who_leaves_before_he_sees_it()
    {
        Begin();
        Walk(4, 2);
        Assert.True(hunt.IsOwed);
        Assert.Null(hunt.Roll());
        var board = Open();
        board.rollButton.Click();
        Host.Run(1);
        var wheel = Assert.IsType<ScreenWheelEasterEgg>(UILoader.TopModal);
        // the way back turns the wheel, and the prize is his before it rests
        wheel.OnPressPop().Forget();
        Assert.False(hunt.IsOwed);
        wheel.OnPressPop().Forget();
        Host.Run(4);
        Assert.IsType<ScreenShowReward>(UILoader.TopModal).thanks!.Press();
        Host.Run(1);
        Assert.Same(board, UILoader.TopModal);
    }

    [Fact]
    public void Rolls_go_on_by_themselves_but_never_over_somebody_who_is_asked()
    {
        Begin();
        MoneyService.SetOne(MoneyType.EasterEggAutoDice, 1);
        var board = Open();
        board.toggleAutoRoll.on = true;
        board.rollButton.Click();
        Host.Run(60);
        Assert.InRange(Board.totalDice, 6, 60);
        // also where nothing else would have stopped them
        for (var i = 0; i < 600 && !board.IsInFront(); i++) Host.Run(.1f);
        UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty("?", "?")).Forget();
        Host.Run(20);
        var walked = Board.totalDice;
        Host.Run(20);
        Assert.Equal((walked, true), (Board.totalDice, UILoader.IsShowModal(ModalKey.Confirm)));
    }

    /// <summary>Both hunts have the same chests and count with the same points.</summary>
    [Theory, InlineData("2027-03-25", false), InlineData("2027-04-12", true)]
    public void Chests_of_errands_pay_once_whichever_hunt_is_on(string day, bool isSecond)
    {
        Begin(day);
        PlayerDayQuest errands = isSecond ? Player.Get<PlayerEasterEggReskinDailyQuest>() : Player.Get<PlayerEasterEggDailyQuest>();
        var inChests = errands.Chests.SelectMany(chest => chest.GetRewards()).Where(reward => reward.resId == (int)MoneyType.Gem).Sum(reward => reward.resNumber);
        float GemsOf(Action claim)
        {
            foreach (var quest in errands.Quests) PublisherService.NotifyListener(quest.type, quest.required, errands.Location);
            claim();
            Assert.Equal(errands.Quests.Count(), errands.ChestPoint);
            var before = Of(MoneyType.Gem);
            EventManager.Emit(EventName.Time.ResetDailyFeature);
            MoneyService.ClaimDailyReward();
            Assert.Equal(0, errands.ChestPoint);
            return Of(MoneyType.Gem) - before;
        }
        Assert.Equal(0, GemsOf(() => errands.ClaimAll()));
        // chests that nobody has opened wait at home
        Assert.Equal(inChests, GemsOf(() => errands.Quests.ToList().ForEach(quest => errands.Claim(quest))));
    }

    [Fact]
    public void The_start_shows_what_a_whole_round_brings()
    {
        Begin();
        var start = Open().allNodes[0];
        Assert.Equal((true, U.FormatAmount(hunt.Nodes[0].rewards[0].reward.resNumber)), (start.iconView.Object.ActiveSelf, start.value.text));
    }

    [Fact]
    public void A_damaged_count_of_landings_does_not_shut_the_garden()
    {
        Begin();
        Board.nodeCount = [.. Enumerable.Repeat(-4, EasterEggService.Stones)];
        Json.Mend(Board);
        Assert.All(Enumerable.Range(0, EasterEggService.Stones), stone => Assert.True(hunt.GetReward(hunt.GetNode(stone)).resNumber > 0));
    }
}
