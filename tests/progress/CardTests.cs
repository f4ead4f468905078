namespace Lanternhold.Tests;

public sealed class CardTests
{
    static void Give(int id, int fragments) => RewardsService.RecieveManyRewards([new Reward(ResourceType.Card, id, fragments)], isShowPopup: false);

    [Fact]
    public void What_comes_after_the_last_star_becomes_crumbs()
    {
        Host.Start();
        // six stars, a fragment each
        Give(50036, 4);
        var card = CardService.GetCard(50036)!;
        while (CardService.UpgradeCard(card)) { }
        Assert.Equal((5, 0, 0), (card.star, card.number, Crumbs));
        Give(50036, 5);
        while (CardService.UpgradeCard(card)) { }
        Assert.Equal((6, 1, 300), (card.star, card.number, Crumbs));
        Give(50036, 1);
        Assert.Equal((6, 1, 400, 9), (card.star, card.number, Crumbs, card.count));
    }

    static float Crumbs => MoneyService.GetMoney((MoneyType)18).number;

    [Fact]
    public void Rows_that_nobody_plays_are_found()
    {
        using var assets = new AssetsFolder(("Collection/card/card_info_config.json",
            "{\"dataGroups\": [{\"id\": 50070, \"rarity\": 1},\n{\"id\": 50010, \"data\": {\"a\": 0.5, \"c\": 1}},\n{\"id\": 50007, \"data\": {\"a\": 0.5}}]}"));
        var found = ContentCheck.Run();
        foreach (var mistake in (string[])["json:1: card 50070: no class plays it", "json:2: card 50010: a is a whole number: silver", "json:2: card 50010: b is missing: share",
            "json:2: card 50010: c is 1, but nobody reads it", "json:3: card 50007: b is missing: Health", "card 50001: it has a class, but no row", "json:3: card 50007: item.csv lacks \"item_des_50007\""])
            Assert.Single(found, line => line.Contains(mistake));
    }

    [Fact]
    public void A_description_tells_its_numbers_and_those_of_the_next_star()
    {
        Host.Start();
        Assert.Equal("Each Boot Hall sends 1 more footman for each of its levels. Footmen are 10% stronger and 10% tougher.", CardService.GetStatDesTxt(50035, 2));
        Assert.Matches("^The hero deals 10\u00a0<color=#[0-9A-F]+>→\u00a011</color>% more damage.$", CardService.GetStatDesTxt(50001, 1, withNext: true));
        Assert.All(CardService.GetAllCard(), card => Assert.DoesNotMatch("item_des|\\{|\\b0 ", CardService.GetStatDesTxt(card.id, card.starMax)));
    }

    static void GiveAll(params int[] cards) { foreach (var card in cards) Give(card, 1); }

    static void WinNight(Battle battle)
    {
        battle.GoNight();
        battle.Run(.5f);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.Run(6);
    }

    /// <summary>What the purse holds at the beginning, after the first night, and after the second.</summary>
    [Theory]
    [InlineData(50015, 2, 2, 2)]
    [InlineData(50138, 2, 2, 2)]
    [InlineData(50140, 0, 1, 2)]
    [InlineData(50039, 1, 2, 3)]
    [InlineData(50030, 0, 1, 2)]
    public void Some_pay_silver(int card, params int[] more)
    {
        float[] Purse(Action? player)
        {
            using var battle = Battle.Start(player: player);
            var purse = new List<float> { EconomyInGameService.coinInGamePlay };
            for (var night = 0; night < 2; night++)
            {
                WinNight(battle);
                purse.Add(EconomyInGameService.coinInGamePlay);
            }
            return [.. purse];
        }

        Assert.Equal(Purse(null).Zip(more, (silver, own) => silver + own), Purse(() => Give(card, 1)));
    }

    /// <summary>Also dues, and where all silver is worth less.</summary>
    [Theory]
    [InlineData(50010)]
    [InlineData(50011)]
    [InlineData(50030)]
    [InlineData(50031)]
    [InlineData(50039)]
    [InlineData(50140)]
    public void The_sunrise_announces_what_a_card_brings(int card)
    {
        using var battle = Battle.Start(103003, player: () => Give(card, 1));
        EconomyInGameService.percentEarnSilverFromAllSource = -.5f;
        foreach (var income in (int[])[33001, 33002]) battle.Build(income, 2);
        // dues are nearly due
        foreach (var rent in (Event<float>[])[EventName.GamePlay.Building.TotalHouseBuildIncome, EventName.GamePlay.Building.TotalFarmBuildIncome]) EventGamePlayManager.Emit(rent, 9);
        battle.Run(1);
        for (var night = 0; night < 4; night++)
        {
            var (announced, came) = battle.WinSilver();
            Assert.Equal(announced, came);
        }
    }

    [Fact]
    public void A_battle_that_is_taken_up_again_pays_nothing_twice()
    {
        using var battle = Battle.Start(player: () => GiveAll(50015, 50138, 50039));
        WinNight(battle);
        var purse = EconomyInGameService.coinInGamePlay;
        battle.Reopen();
        battle.Run(2);
        Assert.Equal((1, purse), (ModeService.CurrentWave, EconomyInGameService.coinInGamePlay));
    }

    [Fact]
    public void Rent_pays_its_dues_and_what_is_left_counts_the_next_time()
    {
        using var battle = Battle.Start(player: () => GiveAll(50010));
        float Paid(float rent)
        {
            var before = EconomyInGameService.coinInGamePlay;
            EventGamePlayManager.Emit(EventName.GamePlay.Building.TotalHouseBuildIncome, rent);
            return EconomyInGameService.coinInGamePlay - before;
        }
        Assert.Equal([1, 1, 0], new float[] { 15, 5, 4 }.Select(Paid));
        // also when the game was closed meanwhile
        WinNight(battle);
        battle.Reopen();
        battle.Run(1);
        Assert.Equal([0, 1], new float[] { 5, 1 }.Select(Paid));
    }

    [Fact]
    public void Buildings_cost_what_their_cards_say()
    {
        int[] Prices(Action? player)
        {
            using var battle = Battle.Start(102004, player: player);
            int Price(int id) => BuildingService.GetBuildings(id)[0].Price;
            var (loft, house, tower) = (Price(32001), Price(33001), Price(34001));
            battle.Build(32001);
            battle.Build(34001);
            return [loft, house, tower, Price(32001), Price(34001)];
        }

        var plain = Prices(null);
        Assert.Equal([-1, 0, 0, 0, 0], Prices(() => GiveAll(50017)).Zip(plain, (own, other) => own - other));
        Assert.Equal([0, 1, 0, 0, 0], Prices(() => GiveAll(50021)).Zip(plain, (own, other) => own - other));
        Assert.Equal([0, 0, 0, -1, -1], Prices(() => GiveAll(50023)).Zip(plain, (own, other) => own - other));
        Assert.Equal([-1, 0, -1, 0, 0], Prices(() => GiveAll(50032)).Zip(plain, (own, other) => own - other));
    }

    [Fact]
    public void Blows_of_the_night_are_harder_and_softer_and_never_grow()
    {
        (float Dealt, float Taken, float Boss) Blows(Action? player)
        {
            using var battle = Battle.Start(player: player);
            WinNight(battle);
            battle.GoNight();
            battle.Run(.2f);
            var (hero, enemy) = (BattleManager.mainHero!, battle.Enemy(11001, level: 30));
            float Damage(UnitBattleInterface from, UnitBattleInterface to)
            {
                // what is left of it when it hurts
                var damage = 0f;
                to.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => damage = hit.finalDamage);
                if (from == hero) BattleManager.TakeDamageByWeapon(from, to, 1001, 10, DamageType.MeleeDamage); else BattleManager.TakeDamage(from, to);
                return damage;
            }
            return (Damage(hero, enemy), Damage(enemy, hero), Damage(hero, battle.Place(new(0, 18), unitId: 110001)));
        }

        var plain = Blows(null);
        var own = Blows(() => GiveAll(50151, 50152, 50066));
        Assert.Equal(1.1f, own.Dealt / plain.Dealt, .001f);
        Assert.Equal(.92f, own.Taken / plain.Taken, .001f);
        Assert.Equal(1.1f * 1.12f, own.Boss / plain.Boss, .001f);
    }

    [Fact]
    public void The_troop_nearest_to_the_hero_gets_well_and_nobody_out_of_his_glow()
    {
        using var battle = Battle.Start(player: () => GiveAll(50041));
        float[] Healed(params float[] away)
        {
            TroopsDataContainer[] troops = [.. away.Select(static far => BattleManager.SpawnAlly(21001, 1, BattleManager.mainHero!.UnitTransform.Position + new Vector2(far, 0))!)];
            battle.Run(.1f);
            foreach (var troop in troops) troop.HealthChange(-troop.MaxHealth / 2);
            var before = troops.Select(static troop => troop.CurrentHealth).ToArray();
            battle.Run(1.1f);
            float[] healed = [.. troops.Zip(before, static (troop, health) => MathF.Round((troop.CurrentHealth - health) / troop.MaxHealth, 2))];
            // they would be nearest the next time
            foreach (var troop in troops) troop.HealthChange(-float.MaxValue);
            return healed;
        }

        Assert.Equal([0], Healed(1));
        battle.GoNight();
        battle.Run(.5f);
        Assert.Equal([0, .02f], Healed(6, 1));
        // he has his glow again when he is back, and none by day
        BattleManager.mainHero!.HealthChange(-float.MaxValue);
        battle.Run(12);
        Assert.Equal([.02f], Healed(1));
        BattleManager.mainHero!.HealthChange(-float.MaxValue);
        WinNight(battle);
        Assert.Equal((false, 0), (BattleManager.IsNight, Healed(1)[0]));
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
        Assert.Equal(1.2f, with.Hero / without.Hero, .001f);
        Assert.True(with.Footman > without.Footman);
        Assert.Equal(without.Archer, with.Archer);
        Assert.True(with.Tower > without.Tower);
        Assert.Equal(.92f, with.Health / without.Health, .001f);
        Assert.Equal(.9f, with.Speed / without.Speed, .001f);
    }

    /// <summary>By day and by night, and for all who come and go.</summary>
    [Fact]
    public void All_of_them_together_last_some_nights()
    {
        using var battle = Battle.Start(103003, player: () => GiveAll([.. CardService.GetAllCard().Select(static card => card.id)]));
        Assert.Equal(CardService.GetAllCard().Count, SourceService.GetSourceListWithType(SourceType.Card).Count);
        foreach (var building in (int[])[32001, 33001, 34001]) battle.Build(building);
        for (var night = 0; night < 3; night++)
        {
            battle.GoNight();
            for (var i = 0; i < 12; i++) battle.Enemy(i % 2 == 0 ? 11001 : 13001, new(i % 5 - 2, -4 - i / 5));
            for (var i = 0; i < 4; i++) BattleManager.SpawnAlly(i % 2 == 0 ? 21001 : 22001, 1, new(i, -3));
            battle.Run(5);
            BattleManager.mainHero!.HealthChange(-float.MaxValue);
            battle.Run(12);
            BattleManager.IsSpawnEnemySuccess = true;
            battle.KillAllEnemies();
            battle.Run(5);
        }
        Assert.Equal(3, ModeService.CurrentWave);
        Assert.Equal(60, ModeService.GetBonusRewardFromCard().Sum(reward => reward.resNumber));
    }
}
