namespace Lanternhold.Tests;

/// <summary>What the player does with his cards between battles.</summary>
public sealed class CardHandTests
{
    /// <summary>How far a long errand has come.</summary>
    static long Errand(int id) => Player.Get<PlayerAchievement>() is var list ? list.GetProgress(list.Quests.First(quest => quest.id == id)) : 0;

    static List<Reward> Give(int id, int fragments) => RewardsService.RecieveManyRewards([new Reward(ResourceType.Card, id, fragments)], isShowPopup: false);

    static float Crumbs => MoneyService.GetMoney(MoneyType.CardExchangePoint).number;

    /// <summary>The first free place takes a card.</summary>
    static bool Take(int card) => CardService.GetIndex() is { } place && CardService.Equip(place, card);

    [Fact]
    public void The_hand_has_the_places_that_the_campaign_has_opened_and_one_that_is_lent()
    {
        Host.Start();
        foreach (var id in (int[])[50001, 50002, 50006, 50012, 50101]) Give(id, 1);
        CardService.CheckOpenSlots();
        Assert.Equal([true, true, true, false], new[] { 50001, 50006, 50002, 50012 }.Select(Take));
        // two Rare cards are asked for, and then three Epic ones
        Assert.Equal((1, 0), (Errand(1321), Errand(1322)));

        Player.Change<PlayerWorldMap>().stageMax = 102005;
        CardService.CheckOpenSlots();
        Assert.Equal((4, 103005), (CardService.GetCountMax(), CardService.GetClosedSlots()[0]));
        MoneyService.SetOne(MoneyType.PremiumCardSlot, 1);
        Assert.True(Take(50012) && Take(50101) && CardService.Equip(5, 50101) == false);
        CardService.UnEquip(50101);
        Assert.True(CardService.Equip(5, 50101));
        Assert.Equal("0-50001-0-1,1-50006-0-1,2-50002-0-1,3-50012-0-1,5-50101-0-1", CardService.GetCardEquipCode());
        // another card in its place, and the lent place is gone
        Assert.False(CardService.Equip(0, 50006));
        MoneyService.SetOne(MoneyType.PremiumCardSlot, 0);
        CardService.CheckOpenSlots();
        Assert.True(CardService.Equip(0, 50101));
        Assert.Equal([50101, 50006, 50002, 50012], CardService.GetAllEquips().OrderBy(card => CardService.GetCardEquipDictionary().First(place => place.Value == card.id).Key).Select(card => card.id));
    }

    /// <summary>Nobody can take them along yet, but errands ask for them.</summary>
    [Fact]
    public void As_long_as_nobody_sees_it_the_best_cards_are_in_the_hand()
    {
        Host.Start();
        foreach (var id in (int[])[50048, 50049, 50050]) Give(id, 1);
        CardService.FillHand();
        Assert.Equal((3, 0), (CardService.GetAllEquips().Count(), Errand(1321)));
        foreach (var id in (int[])[50001, 50002]) Give(id, 1);
        CardService.FillHand();
        Assert.Equal([50001, 50002, 50048], CardService.GetAllEquips().Select(card => card.id));
        Assert.Equal(1, Errand(1321));
    }

    [Fact]
    public void All_that_can_grow_grows_with_one_press_and_errands_count_each_star()
    {
        Host.Start();
        Give(50001, 7);
        Give(50012, 2);
        Assert.Equal((5, 0), (CardService.UpgradeAllCard(), CardService.UpgradeAllCard()));
        Assert.Equal((4, 1, 3), (CardService.GetCard(50001)!.star, CardService.GetCard(50001)!.number, CardService.GetCard(50012)!.star));
        Assert.Equal((5, 3), (Errand(1262), Errand(1282)));
    }

    [Fact]
    public void Cards_that_nobody_needs_come_as_crumbs()
    {
        Host.Start();
        // six stars for a fragment each, and one stays
        Give(50036, 5);
        CardService.UpgradeAllCard();
        Assert.Equal([(ResourceType.Card, 1f), (ResourceType.MoneyType, 200)], Give(50036, 3).Select(reward => (reward.resType, reward.resNumber)));
        Assert.Equal([(ResourceType.MoneyType, 100f)], Give(50036, 1).Select(reward => (reward.resType, reward.resNumber)));
        Assert.Equal((1, 300), (CardService.GetCard(50036)!.number, Crumbs));
    }

    [Fact]
    public void Each_gift_for_stars_comes_once()
    {
        Host.Start();
        Assert.All(Enum.GetValues<Rarity>(), rarity => Assert.Equal(0, CardCollectionRewardService.GetNext(rarity)!.Stars));
        Give(50012, 2);
        CardService.UpgradeAllCard();
        Assert.Equal((1, true), (CardCollectionRewardService.CountNews(), CardCollectionRewardService.GetNext(Rarity.Unique)!.CanTake));
        var gems = MoneyService.GetMoney(MoneyType.Gem).number;
        Assert.Equal([true, false, false], new[] { Rarity.Unique, Rarity.Unique, Rarity.Common }.Select(CardCollectionRewardService.ClaimCardCollectionReward));
        Assert.Equal((gems + 50, 5), (MoneyService.GetMoney(MoneyType.Gem).number, CardCollectionRewardService.GetNext(Rarity.Unique)!.Needed));
    }

    [Fact]
    public void Each_set_keeps_its_hand_and_a_new_one_begins_with_the_last()
    {
        Host.Start();
        foreach (var id in (int[])[50001, 50002, 50006]) Give(id, 1);
        Assert.True(Take(50001) && Take(50002));
        CardSetService.EquipSet(2);
        Assert.Equal(1, CardSetService.CurrentSet);
        MoneyService.SetOne(MoneyType.Gem, 700);
        foreach (var pack in PackFamilies.CardSets.Packs) PackFamilies.CardSets.Purchase(pack);
        Assert.All(Enumerable.Range(1, CardSetService.Count), set => Assert.True(CardSetService.CheckSetUnlock(set)));

        CardSetService.EquipSet(2);
        CardService.Equip(0, 50006);
        CardSetService.EquipSet(1);
        Assert.Equal([50001, 50002], CardService.GetAllEquips().Select(card => card.id));
        // a place that was only lent is closed by now, and the first card is gone
        Player.Change<PlayerCardSet>().cardSetList[2][8] = 50001;
        Player.Change<PlayerCard>().dataList.RemoveAll(card => card.id == 50002);
        CardSetService.EquipSet(2);
        Assert.Equal([50006], CardService.GetAllEquips().Select(card => card.id));
    }
}
