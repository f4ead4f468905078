using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

/// <summary>No card may be offered that does nothing any more. All are asked, by the words that the player reads.</summary>
public class FavorOfferTests
{
    const string ofHold = @"(every|each) Hearth House|Houses (pay|of level 1)|every (Boot|Wick)|each hall|owers? (that|have|hit|and)|a tower|Towers become|\b[Yy]our (footmen|archers|troops (have|hit|strike))|^Troops|When a troop|fences have",
        ofWorks = @"[Ff]ree |\bgrows?\b|pays?\b|gives? you|you get|leave \d|silver, at once|silver now|silver for|brings \d silver";

    static Battle Start() => Battle.Start(103003, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));

    static IEnumerable<FavorStatConfig> All =>
        Assets.Load<FavorCollection>()!.dataGroups.SelectMany(static family => family.favorConfigs, static (family, row) => FavorService.GetFavorStatConfig(family.id, row.rarityUnlock)!);

    static List<FavorStatConfig> Offered(Battle battle)
    {
        battle.Run(.5f);
        return [.. All.Where(static card => !FavorService.IsInVain(card.FavorId, card.rarityUnlock))];
    }

    static IEnumerable<string> Speaking(List<FavorStatConfig> cards, string of) => cards.Select(static card => Regex.Replace(FavorService.Words(card, ""), "<.*?>", "")).Where(words => Regex.IsMatch(words, of));

    /// <summary>Nobody is there whom they would strengthen.</summary>
    [Fact]
    public void All_cards_can_be_read_outside_of_a_battle()
    {
        Host.Start();
        DataPlayer.InitNew();
        Assert.All(All, static card => Assert.NotEqual("", $"{FavorService.Words(card, "")}{FavorService.Now(card)}"));
    }

    [Fact]
    public void A_keep_alone_gets_nothing_for_houses_towers_and_troops()
    {
        using var battle = Start();
        Assert.Empty(Speaking(Offered(battle), ofHold));
    }

    [Fact]
    public void Who_has_built_everything_is_given_no_works_and_no_silver()
    {
        using var battle = Start();
        Town.Finish();
        battle.Run(.1f);
        Assert.Empty(Speaking(Offered(battle), ofWorks));
    }

    [Fact]
    public void Who_can_pay_for_all_that_helps_by_night_is_given_no_more_silver()
    {
        using var battle = Start();
        bool IsOffered(float purse)
        {
            EconomyInGameService.SetCoin(purse);
            return !FavorService.IsInVain(116, Rarity.Rare);
        }
        Assert.Equal((true, false), (IsOffered(0), IsOffered(500)));
    }

    /// <summary>A hall pays one silver each morning.</summary>
    [Fact]
    public void A_card_that_pays_next_to_nothing_until_the_end_is_not_offered()
    {
        using var battle = Start();
        battle.Build(31001, 2);
        battle.Build(32002);
        bool IsOffered(int wave)
        {
            ModeService.SetWave(wave);
            return !FavorService.IsInVain(114, Rarity.Rare);
        }
        Assert.Equal((true, false), (IsOffered(1), IsOffered(ModeService.GetMaxWave() - 2)));
    }

    [Fact]
    public void Before_the_last_night_nothing_is_promised_for_the_mornings_after_it()
    {
        using var battle = Start();
        battle.Build(31001, 2);
        foreach (var kind in (int[])[32001, 32002, 33001, 33002, 34001]) battle.Build(kind);
        const string later = "[Mm]orning|[Aa]fter (each|the) night|from now on adds|Tomorrow";
        Assert.NotEmpty(Speaking(Offered(battle), later));
        ModeService.SetWave(ModeService.GetMaxWave());
        Assert.Empty(Speaking(Offered(battle), later));
    }

    [Fact]
    public void Who_is_in_the_middle_of_it_may_get_any_of_them_but_what_he_has_or_cannot_use()
    {
        using var battle = Start();
        battle.Build(31001, 2);
        foreach (var kind in (int[])[32001, 32002, 33001, 33002, 34001]) battle.Build(kind);
        foreach (var wall in BuildingService.buildingDict.Values.Where(Whom.IsFence).ToList()) wall.logic.UpgradeSuccess(0);
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(129, Rarity.Legendary)!);
        var offered = Offered(battle);
        Assert.Equal("(112, Unique) (127, Rare) (127, Epic) (129, Legendary) (236, Legendary) (240, Legendary) (252, Legendary) (254, Legendary) (255, Legendary) (256, Legendary) (260, Legendary) (261, Legendary) (262, Legendary) (263, Legendary) (264, Legendary) (265, Legendary)", string.Join(' ', Assets.Load<FavorCollection>()!.dataGroups.SelectMany(static family => family.favorConfigs, static (family, row) => (family.id, row.rarityUnlock))
            .Where(row => !offered.Exists(card => (card.FavorId, card.rarityUnlock) == row))));
    }

    [Fact]
    public void What_lay_on_the_table_waits_until_others_have()
    {
        using var battle = Start();
        foreach (var kind in (int[])[32001, 32002, 33001, 34001]) battle.Build(kind);
        var before = new List<int>();
        for (var morning = 0; morning < 6; morning++)
        {
            FavorService.RollFavor();
            var now = FavorService.Offers.ConvertAll(static offer => offer.FavorId);
            Assert.Empty(now.Intersect(before));
            before = now;
        }
    }

    /// <summary>Also on the last days, when dear ones are drawn and little is left to build.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void Three_cards_ask_for_three_different_things(int nights)
    {
        using var battle = Start();
        foreach (var kind in (int[])[32001, 32002, 33001, 34001]) battle.Build(kind);
        ModeService.SetWave(nights);
        for (var morning = 0; morning < 100; morning++)
        {
            FavorService.RollFavor();
            Assert.Equal(3, FavorService.Offers.Count);
            Assert.Equal((FavorKind)FavorService.Offers.Sum(static offer => (int)offer.kind), FavorService.Offers.Aggregate(FavorKind.None, static (all, offer) => all | offer.kind));
            Assert.Contains(FavorService.Offers, static offer => offer.odd);
        }
    }

    /// <summary>Nor does any of them lie there on another morning of his battle, or of the one before it. The same goes for the morning before his, and one of its cards goes well with one of the next.</summary>
    [Fact]
    public void Before_each_boss_lie_two_hands_that_lie_before_no_other()
    {
        var (before, about) = (new List<int>(), new List<string>());
        for (var map = 1; map <= 6; map++)
        {
            List<int> Dealt(int stage, int nights, int rolls)
            {
                using var battle = Battle.Start(stage, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
                foreach (var kind in (int[])[32001, 32002, 33001, 34001]) battle.Build(kind);
                var dealt = new List<int>();
                ModeService.SetWave(nights < 0 ? ModeService.GetMaxWave() + nights : nights);
                for (var roll = 0; roll < rolls; roll++)
                {
                    FavorService.RollFavor();
                    // two may bring silver, each for another day
                    Assert.Equal(3, FavorService.Offers.Select(static offer => offer.kind == FavorKind.Home ? offer.ask : $"{offer.kind}").Distinct().Count());
                    dealt.AddRange(FavorService.Offers.Select(static offer => offer.FavorId));
                }
                about = [.. FavorService.Offers.SelectMany(static offer => offer.about)];
                // whom no card makes stronger any more still chooses among three
                LastingBonuses.Add(this, static unit => unit is HeroDataContainer, RPGStatType.Attack, new(RPGStatModType.BasePercent, 30));
                LastingBonuses.Add(this, static unit => unit is HeroDataContainer, RPGStatType.Health, new(RPGStatModType.BasePercent, 30));
                FavorService.RollFavor();
                Assert.Equal(3, FavorService.Offers.Count);
                return [.. dealt.Distinct()];
            }
            var boss = 100005 + 1000 * map;
            var (hand, shared) = (Dealt(boss, -1, 3), about);
            var eve = Dealt(boss, -2, 3);
            Assert.Equal(3, eve.Count);
            Assert.NotEmpty(about.Intersect(shared));
            Assert.Empty(eve.Intersect([.. hand, .. Dealt(boss, 3, 30)]));
            Assert.Equal(3, hand.Count);
            Assert.Empty(before.Intersect([.. hand, .. eve]));
            before.AddRange([.. hand, .. eve]);
            Assert.Empty(hand.Intersect([.. Dealt(boss - 1, 3, 30), .. Dealt(boss, 3, 30)]));
        }
    }
}
