namespace Lanternhold.Tests;

/// <summary>A few battles of the campaign, to notice when a change makes the game much easier or harder. All of them: docs/balance.md.</summary>
public sealed class BalanceTests
{
    /// <summary>Chance plays a part in a battle, so these are far from the edge, and one may be lost, or have a long night.</summary>
    [Theory]
    [InlineData(101001, "fresh-clumsy", true)]
    [InlineData(101002, "fresh-clumsy", true)]
    [InlineData(101003, "earned", true)]
    [InlineData(105002, "fresh", false)]
    public void A_stage_is_won_by_those_for_whom_it_was_made(int stage, string player, bool wins)
    {
        var battle = SmallPlayer.Play(stage, Strength.Named(player));
        if (wins && !battle.Won || !HasUsualNights(battle)) battle = SmallPlayer.Play(stage, Strength.Named(player), seed: 2);
        var told = Table.Row([battle]);
        Assert.True(battle.Fault == "" && battle.Won == wins, told);
        Assert.True(HasUsualNights(battle), told);
        Assert.True(!battle.Won || battle.Silver is > 40 and < 120, told);
    }

    /// <summary>Who defends the keep to its last light holds out longer.</summary>
    static bool HasUsualNights(Played battle) => battle.Nights.TrueForAll(night => night.Seconds > 20 && night.Seconds < (battle.Won ? 90 : 120));

    /// <summary>Else they are the real boss.</summary>
    [Fact]
    public void Nobody_who_comes_with_a_boss_has_more_than_two_thirds_of_his_health()
    {
        Host.Start();
        static float Health(EnemyData guest) => BattleManager.GetStatUnit(guest.enemyId, guest.enemyLevel).health;
        foreach (var stage in WorldMapService.levelGamePlayCollection.dataGroups)
            if (stage.dataRounds[^1].enemies is var last && last.Where(static guest => U.IsBoss(guest.enemyId)).ToList() is { Count: > 0 } bosses)
                Assert.All(last.Except(bosses), guest => Assert.True(Health(guest) <= bosses.Max(Health) * 2 / 3, $"{stage.stageId}: {guest.enemyId} of level {guest.enemyLevel} has {Health(guest)}"));
    }

    /// <summary>Without a tower, without an upgrade, and with a hero who looks on.</summary>
    [Fact]
    public void Everybody_wins_the_first_battle_at_the_third_try()
    {
        static Played Try(int defeats) => SmallPlayer.Play(WorldMapService.firstStage, Strength.Named("fresh-towerless"),
            before: () => Player.Change<PlayerWorldMap>().firstDefeats = defeats, after: won => Assert.Equal(won ? 0 : defeats + 1, Player.Get<PlayerWorldMap>().firstDefeats));
        Assert.False(Try(0).Won);
        Assert.True(Try(2) is { Won: true, Keep: > .3f });
    }

    [Fact]
    public void The_same_seed_gives_the_same_battle()
    {
        static string Told(ulong seed) => string.Join(' ', SmallPlayer.Play(101001, Strength.Curve, seed).Nights);
        var first = Told(1);
        Assert.NotEqual(first, Told(2));
        Assert.Equal(first, Told(1));
    }
}
