using System.Text.RegularExpressions;
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold.Tests;

/// <summary>What the cards say, seen from where the player sits.</summary>
public class FavorPromiseTests
{
    const int stage = 103003;

    /// <summary>A hold with one building of each kind, and a player who has won before.</summary>
    static Battle Start(int stage = stage, int weapon = 1000)
    {
        var battle = Battle.Start(stage, player: () =>
        {
            WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage);
            ItemService.Equip(weapon, Rare);
        });
        if (stage != FavorPromiseTests.stage) return battle;
        battle.Build(31001, 3);
        foreach (var kind in (int[])[32001, 32002, 33001, 34001]) battle.Build(kind);
        battle.Run(.5f);
        return battle;
    }

    static void Pick(int id, Rarity rarity) => EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(id, rarity)!);

    static float Dealt(int id) => StatisticInGameService.GetDealDamageStatisticList().Find(line => line.keyDes == $"favor_{id}_name")?.dealDamage ?? 0;

    /// <summary>Others may keep some in bed already, or have called more.</summary>
    [Fact]
    public void A_card_counts_the_guests_whom_the_day_has_announced()
    {
        using var battle = Battle.Start(stage, waves: true);
        Pick(246, Legendary);
        battle.Run(1);
        var all = EnemyIndicatorService.GetListActiveCluster().SelectMany(static road => road.Coming).Sum(static entry => entry.SpawnNumber);
        Assert.Equal($"{all}", FavorService.Now(FavorService.GetFavorStatConfig(250, Legendary)!)?.Before);
    }

    public static TheoryData<int, Rarity, string, RPGStatType> Gains => new()
    {
        { 102, Epic, "keep", RPGStatType.Attack }, { 108, Epic, "archer", RPGStatType.Attack }, { 109, Unique, "tower", RPGStatType.AttackSpeed }, { 122, Rare, "hero", RPGStatType.RespawnCooldown },
        { 124, Rare, "tower", RPGStatType.Health }, { 125, Rare, "hero", RPGStatType.Health }, { 128, Rare, "guest", RPGStatType.Health }, { 201, Rare, "footman", RPGStatType.Health },
        { 202, Rare, "archer", RPGStatType.Health }, { 207, Rare, "footman", RPGStatType.Attack }, { 208, Rare, "archer", RPGStatType.Attack }, { 210, Rare, "tower", RPGStatType.Attack },
        { 230, Unique, "tower", RPGStatType.Attack }, { 232, Unique, "archer", RPGStatType.Attack }, { 237, Legendary, "footman", RPGStatType.Attack },
    };

    static float Of(UnitBattleInterface unit, RPGStatType stat) => stat == RPGStatType.Health ? unit.MaxHealth : stat != RPGStatType.Attack || unit is HeroDataContainer ? unit.GetStat(stat)
        : unit.GetStat(unit.DamageType == DamageType.MeleeDamage ? RPGStatType.MeleeDamage : RPGStatType.RangeDamage);

    [Theory, MemberData(nameof(Gains))]
    public void Who_is_meant_gets_as_much_as_the_card_says(int id, Rarity rarity, string who, RPGStatType stat)
    {
        float Value(bool isPicked)
        {
            using var battle = Start();
            if (isPicked) Pick(id, rarity);
            battle.GoNight();
            battle.Run(.3f);
            UnitBattleInterface unit = who switch
            {
                "keep" => BattleManager.mainBuilding!, "hero" => BattleManager.mainHero!, "tower" => BuildingService.GetBuildings(34001)[0], "guest" => battle.Enemy(),
                "archer" => BattleManager.allyList.First(Whom.IsArcher), _ => BattleManager.allyList.First(Whom.IsFootman),
            };
            battle.Run(.1f);
            return Of(unit, stat);
        }
        Assert.Equal(1 + FavorService.GetFavorStatConfig(id, rarity)!.a, Value(true) / Value(false), .02f);
    }

    /// <summary>All bonuses are parts of one base, so each brings less than its row says as soon as there are others.</summary>
    [Theory, InlineData(206, Epic, RPGStatType.Attack), InlineData(230, Unique, RPGStatType.Attack), InlineData(200, Rare, RPGStatType.Health), InlineData(211, Epic, RPGStatType.AttackSpeed), InlineData(125, Epic, RPGStatType.Attack)]
    public void Its_words_say_what_it_brings_however_much_there_is_already(int id, Rarity rarity, RPGStatType stat)
    {
        using var battle = Start();
        var offer = FavorService.GetFavorStatConfig(id, rarity)!;
        int Said(string words) => int.Parse(Regex.Match(Regex.Replace(words, "<.*?>", ""), @"(\d+)[.\d]*%").Groups[1].Value);
        var alone = Said(FavorService.Words(offer, ""));
        Pick(id, rarity);
        var second = Said(FavorService.Words(offer, ""));
        Pick(id, rarity);
        var said = Said(FavorService.Words(offer, ""));
        Assert.InRange(said, 1, alone * .8f);
        battle.GoNight();
        battle.Run(.3f);
        UnitBattleInterface unit = id == 230 ? BuildingService.GetBuildings(34001)[0] : BattleManager.mainHero!;
        var before = Of(unit, stat);
        Pick(id, rarity);
        Assert.Equal(Of(unit, stat) / before - 1, said / 100f, .02f);
        // what works already says the same as its card did, whatever else has come since
        LastingBonuses.Add(this, static _ => true, RPGStatType.Attack, new(RPGStatModType.BasePercent, 1));
        LastingBonuses.Add(this, static _ => true, RPGStatType.AttackSpeed, new(RPGStatModType.BasePercent, 1));
        Assert.Equal([alone, second, said], SourceService.GetSourceListWithType(SourceType.Favor).Select(favor => Said(favor.GetLocalizeDes())));
    }

    /// <summary>They come in the last two nights of six.</summary>
    [Theory, InlineData(1, false), InlineData(2, true), InlineData(5, true)]
    public void Of_thieves_one_reads_shortly_before_they_come(int won, bool isRead)
    {
        using var battle = Battle.Start(103005, waves: true);
        ModeService.SetWave(won);
        Assert.Equal(isRead, new Ward().Thief != 0);
    }

    /// <summary>By day he gallops; a card tells of the nights. Who is as strong as ten is offered no tenth more.</summary>
    [Fact]
    public void A_card_counts_what_the_night_brings_and_stays_away_where_it_would_not_be_felt()
    {
        using var battle = Start();
        var feet = FavorService.GetFavorStatConfig(121, Epic)!;
        var words = FavorService.Words(feet, "");
        LastingBonuses.Add(this, static unit => unit is HeroDataContainer && !LastingBonuses.IsNight, RPGStatType.MoveSpeed, new(RPGStatModType.BaseAdd, 10));
        Assert.Equal(words, FavorService.Words(feet, ""));
        Assert.False(FavorService.IsInVain(206, Rare));
        LastingBonuses.Add(this, static unit => unit is HeroDataContainer, RPGStatType.Attack, new(RPGStatModType.BasePercent, 9));
        Assert.True(FavorService.IsInVain(206, Rare));
    }

    [Theory, InlineData(218), InlineData(219), InlineData(220), InlineData(221)]
    public void Archers_and_towers_are_felt_twice(int id)
    {
        using var battle = Start();
        Pick(id, Epic);
        battle.GoNight();
        battle.Run(.5f);
        var shooter = id < 220 ? BattleManager.allyList.First(Whom.IsArcher).UnitTransform : BuildingService.GetBuildings(34001)[0].UnitTransform;
        for (var i = 0; i < 5; i++) battle.Enemy(11001, shooter.Position + new Vector2(i * .4f - 1, -2.5f), level: 40);
        battle.Run(8);
        Assert.True(Dealt(id) > 0);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Golden_nights_count_the_last_one_also_when_the_game_was_closed_before_it(bool isClosed)
    {
        var (nights, each) = (0, 0f);
        float Gold(bool isPicked)
        {
            using var battle = Start(101002);
            battle.WinNight();
            UILoader.PopModal("").Forget();
            battle.Run(1);
            if (isPicked) Pick(101, Epic);
            each = FavorService.GetFavorStatConfig(101, Epic)!.Values(FavorService.Scale)[0];
            var before = MoneyService.GetMoney(MoneyType.Gold).number;
            for (nights = 0; UILoader.TopModal is not ScreenVictory; nights++)
            {
                if (isClosed && ModeService.IsMaxWave()) battle.Reopen();
                battle.Run(1);
                if (UILoader.TopModal is ScrollerPickFavor) UILoader.PopModal("").Forget();
                battle.Run(1);
                battle.WinNight();
            }
            return MoneyService.GetMoney(MoneyType.Gold).number - before;
        }
        Assert.Equal(Gold(false) + nights * each, Gold(true));
        Assert.InRange(each, 50, 100);
    }

    [Fact]
    public void A_larger_building_has_room_for_more_arrows_at_once()
    {
        float Arrows(int level)
        {
            using var battle = Start();
            var house = battle.Build(33001, level);
            Pick(120, Unique);
            battle.GoNight();
            BattleManager.mainHero!.UnitTransform.Position = new(20, 20);
            for (var i = 0; i < 5; i++)
                EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)!.SetDuration(60), battle.Enemy(11001, house.UnitTransform.Position + new Vector2(i * .6f - 1.2f, -2), level: 80));
            battle.Run(4.8f);
            return Dealt(120);
        }
        Assert.Equal((1 + 3) / (1f + 1), Arrows(level: 3) / Arrows(level: 1));
    }

    /// <summary>The lens burns ten times a second, and the die is not thrown as often.</summary>
    [Theory, InlineData(1000), InlineData(1009)]
    public void Cold_blows_hold_nobody_for_half_of_the_night(int weapon)
    {
        using var battle = Start(weapon: weapon);
        Pick(118, Unique);
        battle.GoNight();
        var hero = BattleManager.mainHero!;
        var guest = battle.Enemy(level: 80);
        var frozen = 0;
        for (var i = 0; i < 600; i++)
        {
            (hero.UnitTransform.Position, guest.UnitTransform.Position) = (new(0, -18), new(0, -16.8f));
            battle.Run(.1f);
            guest.ResetHealth();
            hero.ResetHealth();
            if (EffectInGameService.IsFreeze(guest)) frozen++;
        }
        Assert.InRange(frozen, 1, 240);
    }

    /// <summary>A beam and a clock strike nobody else.</summary>
    [Theory, InlineData(1009), InlineData(1030)]
    public void Bouncing_arrows_are_for_weapons_whose_shots_bounce(int weapon)
    {
        using var battle = Start(weapon: weapon);
        ModeService.SetWave(7);
        for (var i = 0; i < 2000; i++)
        {
            FavorService.RollFavor();
            Assert.DoesNotContain(FavorService.Offers, static offer => offer.FavorId == 240);
        }
    }
}
