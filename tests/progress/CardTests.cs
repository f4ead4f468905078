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
    public void Cards_help_those_that_they_name_and_hinder_enemies()
    {
        (float Hero, float Footman, float Archer, float Tower, float Health, float Speed) Strengths(Action? player)
        {
            using var battle = Battle.Start(player: player);
            var tower = battle.Build(34001);
            // once, however many nights there are
            for (var night = 0; night < 2; night++)
            {
                battle.GoNight();
                battle.Run(.5f);
                EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
                battle.Run(3);
            }
            battle.GoNight();
            var (footman, archer, enemy) = (BattleManager.SpawnAlly(21001, 1, new(0, -9))!, BattleManager.SpawnAlly(22001, 1, new(1, -9))!, battle.Enemy(11001));
            EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, enemy);
            return (BattleManager.mainHero!.GetStat(RPGStatType.Attack), footman.GetStat(RPGStatType.MeleeDamage), archer.GetStat(RPGStatType.RangeDamage),
                tower.GetStat(RPGStatType.Health), enemy.GetStat(RPGStatType.Health), enemy.GetStat(RPGStatType.MoveSpeed));
        }

        var without = Strengths(null);
        var with = Strengths(() =>
        {
            Give(50001, 1); // hero: attack
            Give(50111, 1); // the same
            Give(50046, 1); // towers: health
            Give(50044, 1); // footmen: attack
            Give(50024, 1); // all enemies: slower
            Give(50026, 1); // those who strike: less health
        });
        Assert.Equal(1.12f, with.Hero / without.Hero, .001f);
        Assert.True(with.Footman > without.Footman);
        Assert.Equal(without.Archer, with.Archer);
        Assert.True(with.Tower > without.Tower);
        Assert.Equal(.955f, with.Health / without.Health, .001f);
        Assert.Equal(.935f, with.Speed / without.Speed, .001f);
    }
}
