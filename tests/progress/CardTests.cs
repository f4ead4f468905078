namespace Lanternhold.Tests;

public sealed class CardTests
{
    static void Give(int id, int fragments) => RewardsService.RecieveManyRewards([new Reward(ResourceType.Card, id, fragments)], isShowPopup: false);

    [Fact]
    public void Fragments_become_stars_until_there_are_no_more()
    {
        Host.Start();
        Give(50036, 20);
        var card = CardService.GetCard(50036)!;
        Assert.Equal((1, 20), (card.star, card.number));
        while (CardService.UpgradeCard(card)) { }
        // six stars, three fragments each
        Assert.Equal((6, 5), (card.star, card.number));
        Assert.True(CardService.IsMax(card));
    }

    [Fact]
    public void A_box_holds_a_card_of_its_rarity()
    {
        Host.Start();
        var got = RewardsService.RecieveManyRewards([new Reward(MoneyType.RandomCardEpic, 3)], isShowPopup: false);
        Assert.Equal(3, got.Sum(reward => reward.resNumber));
        Assert.All(got, reward => Assert.Equal((ResourceType.Card, Rarity.Epic), (reward.resType, CardService.GetCardInfo(reward.resId)!.rarity)));
        Assert.Equal(3, CardService.GetAllItem().Sum(card => card.number));
    }

    [Fact]
    public void Cards_help_those_that_they_name_once_and_hinder_the_others()
    {
        using var battle = Battle.Start(player: () =>
        {
            Give(50001, 1); // hero: attack
            Give(50111, 1); // the same
            Give(50046, 1); // towers: health
            Give(50044, 1); // footmen: attack
            Give(50024, 1); // all enemies: slower
            Give(50026, 1); // those who strike: less health
        });
        var tower = battle.Build(34001);
        var plain = tower.MaxHealth;
        for (var night = 0; night < 2; night++)
        {
            battle.GoNight();
            Assert.Equal(20 * 1.12f, BattleManager.mainHero!.GetStat(RPGStatType.Attack), .01f);
            var footman = BattleManager.SpawnAlly(21001, 1, new(0, -9))!;
            var archer = BattleManager.SpawnAlly(22001, 1, new(1, -9))!;
            Assert.Equal((8 * 1.06f, 12), (footman.GetStat(RPGStatType.MeleeDamage), archer.GetStat(RPGStatType.RangeDamage)));
            var (grumbler, shooter) = (battle.Enemy(11001), battle.Enemy(12001));
            Assert.Equal(1 - .045f / 1, grumbler.Stats!.GetStat(RPGStatType.Health)!.StatValue / grumbler.Stats.GetStat(RPGStatType.Health)!.StatBaseValue, .02f);
            Assert.Equal(grumbler.Stats.GetStat(RPGStatType.Health)!.StatBaseValue > 0, shooter.Stats!.GetStat(RPGStatType.MoveSpeed)!.StatValue < shooter.Stats.GetStat(RPGStatType.MoveSpeed)!.StatBaseValue);
            EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
            battle.Run(3);
        }
        Assert.True(tower.MaxHealth >= plain);
    }
}
