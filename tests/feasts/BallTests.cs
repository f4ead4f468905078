namespace Lanternhold.Tests;

/// <summary>The machine of the helpers' feast, its small games, and the round chest.</summary>
public sealed class BallTests
{
    public BallTests()
    {
        Home.Begin();
        Home.OpenAll();
        Home.Celebrate(GameEvent.EventType.LuckyBall);
        foreach (var chips in (MoneyType[])[MoneyType.LuckyBallGachaChip, MoneyType.LuckySpinGachaChip]) MoneyService.SetOne(chips, 1e5f);
    }

    static PlayerGachaLuckyBall Record => Player.Get<PlayerGachaLuckyBall>();

    [Fact]
    public void Balls_are_as_likely_as_the_machine_says()
    {
        const int draws = 6000;
        var first = GachaLuckyBallService.GetGachaConfigByLevel(1).gachaRarityConfigs;
        Dictionary<LuckyBallRarity, int> seen = [];
        for (var i = 0; i < draws; i++)
        {
            // always at the first level, and never the certain one
            (Player.Change<PlayerGachaLuckyBall>().gachaExp, Record.gachaGuaranteedCount) = (0, 0);
            var rank = Assert.Single(GachaLuckyBallService.Gacha(1)!.Ranks);
            seen[rank] = seen.GetValueOrDefault(rank) + 1;
        }
        var all = first.Sum(ball => ball.rarityGachaWeight);
        Assert.All(first, ball => Assert.Equal((float)ball.rarityGachaWeight / all, (float)seen.GetValueOrDefault(ball.luckyBallRarity) / draws, .02f));
    }

    [Fact]
    public void The_thirtieth_ball_is_legendary_and_of_ten_only_one_is_special()
    {
        for (var tens = 0; tens < 60; tens++)
        {
            Player.Change<PlayerGachaLuckyBall>().gachaGuaranteedCount = 25;
            var (chips, points) = (MoneyService.GetMoney(MoneyType.LuckyBallGachaChip).number, MoneyService.GetMoney(MoneyType.LuckyBallGrowthFundPoint).number);
            var won = GachaLuckyBallService.Gacha(10)!;
            Assert.Contains(LuckyBallRarity.Legendary, won.Ranks);
            Assert.Equal((10, 5), (won.Ranks.Count, Record.gachaGuaranteedCount));
            Assert.True(won.Ranks.Count(rank => rank == LuckyBallRarity.Special) <= 1);
            Assert.Equal(won.Ranks.Contains(LuckyBallRarity.Special), won.Game != "");
            Assert.Equal(points + 70, MoneyService.GetMoney(MoneyType.LuckyBallGrowthFundPoint).number);
            // chips can be in balls
            Assert.InRange(MoneyService.GetMoney(MoneyType.LuckyBallGachaChip).number, chips - 10, chips + 30);
            // it waits until it was played
            Assert.Equal(won.Game, GachaLuckyBallService.WaitingGame);
            GachaLuckyBallService.EndGame();
        }
    }

    /// <summary>Nobody needs one for a machine that is shut.</summary>
    [Theory, InlineData("2026-07-16", 1), InlineData("2026-07-17", 0)]
    public void The_card_brings_a_chip_each_morning_while_the_balls_roll(string day, float chips)
    {
        Home.GoTo(day);
        MoneyService.SetOne(MoneyType.LuckyBallDailyGachaChip, 1);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal(chips, MoneyService.TakeDailyReward(MoneyType.LuckyBallGachaChip));
    }

    [Fact]
    public void Three_alike_ends_with_the_third_of_the_winner_and_no_other_comes_to_three()
    {
        for (var seed = 1ul; seed < 300; seed++)
        {
            var (chance, winner) = (new Rng(seed), (int)(seed % 3));
            var steps = ThreeAlike.GetSteps(winner, 3, chance);
            Assert.InRange(steps.Count, 4, 7);
            Assert.Equal((winner, 3), (steps[^1], steps.Count(kind => kind == winner)));
            Assert.All(Enumerable.Range(0, 3).Where(kind => kind != winner), kind => Assert.True(steps.Count(one => one == kind) < 3));
        }
    }

    [Fact]
    public void A_small_game_that_was_won_waits_at_the_machine()
    {
        foreach (var (game, window) in new[] { (MoneyType.LuckyBallMiniGamePetCard, typeof(ScreenPetCard)), (MoneyType.LuckyBallMiniGameBreakEgg, typeof(ScreenBreakEggEventPet)), (MoneyType.LuckyBallMiniGameSlotMachine, typeof(ScreenSlotMachineEventPet)) })
        {
            Player.Change<PlayerGachaLuckyBall>().waitingGame = (int)game;
            UILoader.ShowModal(ModalKey.LuckyBall).Forget();
            Host.Run(2);
            Assert.IsType(window, UILoader.TopModal);
            UILoader.RemoveAllModals();
        }
    }

    [Fact]
    public void Each_hundredth_turn_is_the_purple_field_and_chests_pay_once()
    {
        Player.Change<PlayerLuckySpinEventPet>().spinCount = 99;
        Assert.Equal(LuckySpinEventPetService.Prizes.Length - 1, LuckySpinEventPetService.Spin(1)!.Value.Index);
        Assert.Equal((0, 1), (Player.Get<PlayerLuckySpinEventPet>().spinCount, LuckySpinEventPetService.Turns));
        for (var i = 0; i < 3; i++) LuckySpinEventPetService.Spin(10);
        var ready = LuckySpinEventPetService.Chests.Count(LuckySpinEventPetService.CanClaim);
        Assert.True(ready > 1);
        var gems = MoneyService.GetMoney(MoneyType.Gem).number;
        LuckySpinEventPetService.ClaimAll();
        var after = MoneyService.GetMoney(MoneyType.Gem).number;
        LuckySpinEventPetService.ClaimAll();
        Assert.True(after > gems);
        Assert.Equal((after, 0), (MoneyService.GetMoney(MoneyType.Gem).number, LuckySpinEventPetService.Chests.Count(LuckySpinEventPetService.CanClaim)));
    }
}
