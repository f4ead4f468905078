namespace Lanternhold.Tests;

public sealed class MutatorTests
{
    static HeroDataContainer Hero => BattleManager.mainHero!;

    static DailyChallengeStatConfig Row(int id, int tier) => DailyChallengeStatCollection.Current!.GetDailyChallengeConfig(id)!.GetDailyChallengeConfig((Rarity)tier);

    /// <summary>Goes through a night with each at its worst, and comes out as if nothing had been.</summary>
    [Fact]
    public void All_of_them_together_end_with_their_battle()
    {
        using var battle = Battle.Start(101003, waves: true);
        var (health, gain) = (Hero.MaxHealth, EconomyInGameService.ShowCoinAdd(100));
        foreach (var mutator in DailyChallengeStatCollection.Current!.dataGroups) DailyChallengeMutatorService.AddChallenge(mutator.id, Rarity.Divine);
        Assert.Equal(22, SourceService.GetSourceListWithType(SourceType.DailyChallengeMutator).Count);
        battle.GoNight();
        battle.Run(20);
        Assert.True(Hero.MaxHealth < health);
        DailyChallengeMutatorService.Destroy();
        Assert.Equal((health, gain, 0), (Hero.MaxHealth, EconomyInGameService.ShowCoinAdd(100), SourceService.GetSourceListWithType(SourceType.DailyChallengeMutator).Count));
        Assert.Empty(BuildingService.BuildingIdLockList);
        Assert.True(BattleManager.BattleCustom.HeroCanMove);
    }

    /// <summary>Each at a tier, and what a player would notice.</summary>
    [Fact]
    public void Rules_of_their_own_do_what_their_texts_say()
    {
        using var battle = Battle.Start(101003);
        void Add(int id, int tier) => DailyChallengeMutatorService.AddChallenge(id, (Rarity)tier);
        var tower = battle.Build(34001);

        // builders ask more for each further level
        var price = tower.Price;
        Add(3, 1);
        Assert.Equal(price + 2 * Row(3, 1).a, tower.Price);

        // the doctor sends his bill in the morning, a fallen tower is weaker from then on
        Add(7, 1);
        Add(10, 1);
        battle.GoNight();
        var (silver, health) = (EconomyInGameService.coinInGamePlay, tower.MaxHealth);
        Hero.HealthChange(-1e6f);
        tower.HealthChange(-1e6f);
        battle.GoDay();
        Assert.Equal(health * (1 + Row(10, 1).a), tower.MaxHealth, .1f);
        Assert.Equal(silver + IncomeOfTheNight() - Row(7, 1).a, EconomyInGameService.coinInGamePlay);

        // pillows: each of them has his own
        Add(22, 3);
        battle.GoNight();
        foreach (var enemy in (EnemyDataContainer[])[battle.Enemy(), battle.Enemy()])
        {
            battle.Run(.1f);
            for (var hit = 0; hit <= Row(22, 3).a; hit++)
            {
                Assert.Equal(enemy.MaxHealth, enemy.CurrentHealth);
                BattleManager.TakeDamageRaw(1, enemy);
            }
            Assert.True(enemy.CurrentHealth < enemy.MaxHealth);
        }

        static float IncomeOfTheNight() => EconomyInGameService.CoinPerWaveGain;
    }

    [Fact]
    public void Cousins_hens_and_turncoats_count_as_enemies_of_the_wave()
    {
        using var battle = Battle.Start(101003, waves: true);
        DailyChallengeMutatorService.AddChallenge(6, Rarity.Unique);
        battle.GoNight();
        var (big, all) = (0, 0);
        EventGamePlayManager.Listen(EventName.GamePlay.EnemySpawn, enemy => (big, all) = (big + (enemy.IsMiniBoss ? 1 : 0), all + 1));
        for (var seconds = 0; !BattleManager.IsSpawnEnemySuccess && seconds < 200; seconds++)
        {
            battle.Run(1);
            BattleManager.mainBuilding!.ResetHealth();
        }
        Assert.Equal(Math.Min(all, (int)Row(6, 3).a), big);

        // a hen brings no other hen
        var hens = new Mutator21();
        hens.Init(new() { a = 1 });
        battle.KillAllEnemies();
        Assert.NotEmpty(BattleManager.enemyList);
        Assert.All(BattleManager.enemyList, enemy => Assert.InRange(enemy.UnitId, 11020, 11021));
        battle.KillAllEnemies();
        Assert.Empty(BattleManager.enemyList);
        hens.Remove();

        var turncoats = new Mutator20();
        turncoats.Init(new() { a = 1 });
        var troop = BattleManager.SpawnAlly(21001, 1, new(3, -12))!;
        battle.Run(.1f);
        Assert.True(BattleManager.IsDie(troop));
        Assert.Single(BattleManager.enemyList);
        turncoats.Remove();
    }

    [Fact]
    public void A_season_offers_the_same_to_everybody_and_nothing_that_spoils_another()
    {
        Host.Start();
        var conflicts = DailyChallengeMutatorRateAndBonus.Current!.dataGroups.ToDictionary(row => row.id, row => row.conflicts);
        for (ulong season = 1; season < 200; season++)
        {
            var offer = DailyChallengeMutatorService.GetCurrentDailyMutators(season).ConvertAll(mutator => mutator.id);
            Assert.Equal(offer, DailyChallengeMutatorService.GetCurrentDailyMutators(season).ConvertAll(mutator => mutator.id));
            Assert.Equal(4, offer.Distinct().Count());
            Assert.DoesNotContain(offer, id => offer.Intersect(conflicts[id]).Any());
        }
    }

    [Fact]
    public void A_card_is_on_as_long_as_it_has_a_tier()
    {
        Host.Start();
        var card = Assets.Load<Template>("Prefabs/mutator_item")!.Create().Get<MutatorItemView>()!;
        card.SetData(DailyChallengeStatCollection.Current!.GetDailyChallengeConfig(1)!);
        Assert.Null(card.GetData());
        card.toggleActive.on = true;
        Assert.Equal((1, Rarity.Rare), card.GetData());
        card.difficultSlider.value = 3;
        Assert.Equal((1, Rarity.Unique), card.GetData());
        card.difficultSlider.value = 0;
        Assert.False(card.toggleActive.on);
    }

    [Fact]
    public void The_hero_looks_for_his_boots_and_then_walks()
    {
        using var battle = Battle.Start(101003);
        DailyChallengeMutatorService.AddChallenge(13, Rarity.Rare);
        battle.GoNight();
        battle.Run(1);
        Assert.False(BattleManager.BattleCustom.HeroCanMove);
        battle.Run(Row(13, 1).a);
        Assert.True(BattleManager.BattleCustom.HeroCanMove);
    }
}
