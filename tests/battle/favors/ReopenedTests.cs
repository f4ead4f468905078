namespace Lanternhold.Tests;

/// <summary>Who closes the game on one of the last mornings before a boss goes on with the same battle, and reads the same of his card afterwards.</summary>
public sealed class ReopenedTests
{
    /// <summary>Those that pay, pawn, send soldiers or guests elsewhere, or change what a boss asks for; by their place on the table, so many days before the last.</summary>
    [Theory, InlineData(101005, 0, 0), InlineData(101005, 1, 0), InlineData(103005, 0, 0), InlineData(104005, 0, 0), InlineData(104005, 2, 0)]
    [InlineData(102005, 2, 1), InlineData(103005, 1, 1), InlineData(104005, 0, 1), InlineData(105005, 0, 1)]
    public void A_card_does_the_same_in_a_battle_that_was_closed(int stage, int card, int days) => Assert.Equal(Live(stage, card, days, closes: false), Live(stage, card, days, closes: true));

    /// <summary>What the days before the boss say, and what his night begins with.</summary>
    static List<string> Live(int stage, int card, int days, bool closes)
    {
        using var battle = AnswersTests.LastMorning(stage, hasTown: true, days: days);
        List<string> told = [];
        var offer = FavorService.Offers[card];
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, offer);
        for (var left = days; ; left--)
        {
            Read();
            if (closes) battle.Reopen();
            Read();
            Tell();
            Town.Spend();
            battle.Run(.5f);
            Tell();
            battle.GoNight();
            battle.Run(.5f);
            var own = SourceService.GetSourceListWithType(SourceType.Favor).OfType<Boon>().FirstOrDefault(one => one.GetLocalizeName() == offer.Name);
            told.Add($"{own?.Spared} {own?.SilverBrought} {own?.Did} {LastNight.Bill.OfBosses}");
            if (left == 0) return told;
            battle.GoDay();
        }

        void Read()
        {
            for (battle.Run(8); UILoader.TopModal is { } window; battle.Run(1))
                if (window is ScrollerPickFavor) UILoader.PopModal("").Forget();
                else window.OnPressPop().Forget();
        }

        void Tell() => told.Add($"{EconomyInGameService.coinInGamePlay} silver, {EconomyInGameService.NextMorning()} tomorrow, {new RoadForecast().Gone:0.00} of the light, {RoadForecast.AllSent.Houses} houses, {BossForecast.Of(RoadForecast.Now)}, "
            + $"{BattleManager.allyList.Count} soldiers");
    }
}
