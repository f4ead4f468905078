namespace Lanternhold.Tests;

/// <summary>Cards whose price is of another kind than what they give, or falls due on another day.</summary>
public sealed class BetsTests
{
    static FavorStatConfig Pick(Battle battle, int id)
    {
        var card = FavorService.GetFavorStatConfig(id, Rarity.Legendary)!;
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, card);
        for (battle.Run(2); UILoader.TopModal is { } read; battle.Run(1)) UILoader.PopModal("").Forget();
        return card;
    }

    static EnemyDataContainer Come(Battle battle)
    {
        var boss = battle.Enemy(FavorService.Boss, BattleManager.mainHero!.UnitTransform.Position + new Vector2(0, 9));
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, boss);
        battle.Run(.2f);
        return boss;
    }

    /// <summary>The day shows it at once, the boss has it at dusk, he eats some for each mistake, and whoever has only the last of the light gets all of it back.</summary>
    [Fact]
    public void Pawned_light_can_be_won_back_and_costs_nobody_the_night()
    {
        using var battle = AnswersTests.LastMorning(101005, hasTown: true);
        var (silver, lost) = (EconomyInGameService.coinInGamePlay, new RoadForecast().Gone);
        var card = Pick(battle, 255);
        Assert.Equal(card.Values(FavorService.Scale)[0], EconomyInGameService.coinInGamePlay - silver);
        Assert.Equal(card.b, new RoadForecast().Gone - lost, .001f);
        battle.GoNight();
        battle.Run(.5f);
        Assert.Equal((1 - card.b, card.b), (MathF.Round(KeepLight.Left, 3), LastNight.Bill.OfBosses));
        var boss = Come(battle);
        EventGamePlayManager.Emit(EventName.GamePlay.TrickFound, (boss.UnitId, ""));
        Assert.Equal(card.b * (1 - 1 / card.c), LastNight.Bill.OfBosses, .011f);
        var keep = BattleManager.mainBuilding!;
        keep.HealthChange(LastTenth.Part * keep.MaxHealth - keep.CurrentHealth);
        BattleManager.TakeDamageRaw(1, keep, attackUnitBattleInterface: boss);
        // some of the last tenth went with the blow
        Assert.InRange(KeepLight.Left - card.b, LastTenth.Part / 2, LastTenth.Part);
        Assert.Equal(0, LastNight.Bill.WonBack);
    }

    /// <summary>By day no tower shows his face any more, since none does anything about him.</summary>
    [Fact]
    public void Towers_of_the_early_shift_sleep_when_the_boss_comes()
    {
        using var battle = AnswersTests.LastMorning(103005, hasTown: true);
        var tower = (BuildingDataContainer)BossActs.Best(UnitTag.Tower)!;
        var (boss, stops) = (FavorService.Boss, RoadGuard.Most(tower));
        Assert.Equal(UnitTag.Tower, Dreaded.Of(tower, boss));
        var card = Pick(battle, 256);
        Assert.Equal((stops + (int)card.ward!.many, null, null), (RoadGuard.Most(tower), Dreaded.Of(tower, boss), BossActs.Best(UnitTag.Tower)));
        battle.GoNight();
        battle.Run(.5f);
        bool IsUp() => tower.Unit.Object.GetAll<BuildingRangeDetect>(inactive: true).Exists(static attack => attack.Enabled);
        Assert.True(IsUp());
        Come(battle);
        Assert.False(IsUp());
    }

    /// <summary>What the button of the night says of the next morning comes, and no debt is larger than it.</summary>
    [Theory, InlineData(105005, 257), InlineData(104005, 258)]
    public void The_morning_brings_what_was_promised(int stage, int id)
    {
        using var battle = AnswersTests.LastMorning(stage, hasTown: true, days: 1);
        EconomyInGameService.SetCoin(9);
        var usual = EconomyInGameService.NextMorning();
        Pick(battle, id);
        var (had, promised) = (EconomyInGameService.coinInGamePlay, EconomyInGameService.NextMorning());
        Assert.Equal(id == 257 ? usual + 9 : usual / 3, promised, 1f);
        battle.GoNight();
        battle.Run(1);
        battle.GoDay();
        battle.Run(6);
        Assert.Equal(had + promised, EconomyInGameService.coinInGamePlay, 1f);
    }

    /// <summary>A full purse draws thieves, but what a card has put into it is the player's.</summary>
    [Fact]
    public void Nobody_comes_because_of_silver_that_a_card_has_paid()
    {
        var (with, without) = (Live(picks: true), Live(picks: false));
        Assert.True(with.Silver > without.Silver + 5 && without.Eager > 0, $"{with} and {without}");
        Assert.Equal(without.Eager, with.Eager);

        static (float Silver, float Eager) Live(bool picks)
        {
            using var battle = AnswersTests.LastMorning(101005, hasTown: true, days: 1);
            EconomyInGameService.SetCoin(9);
            if (picks) Pick(battle, 257);
            battle.GoNight();
            battle.Run(1);
            battle.GoDay();
            battle.Run(3);
            return (EconomyInGameService.coinInGamePlay, CharacterService.Eager);
        }
    }

    /// <summary>One sees them go at once; the next day they are more than ever.</summary>
    [Fact]
    public void Half_of_each_squad_has_a_day_off()
    {
        using var battle = AnswersTests.LastMorning(103005, hasTown: true, days: 1);
        static List<int> Squads() => [.. RoadGuard.Halls.OrderBy(static hall => hall.UniqueId).Select(static hall => BattleManager.allyList.Count(troop => troop.BuildingSpawnUniqueId == hall.UniqueId))];
        var usual = Squads();
        Assert.NotEmpty(usual);
        var card = Pick(battle, 259);
        Assert.Equal(usual.ConvertAll(static many => many - many / 2), Squads());
        battle.GoNight();
        battle.Run(1);
        battle.GoDay();
        battle.Run(6);
        Assert.Equal(usual.ConvertAll(many => many + (int)card.a), Squads());
    }

    /// <summary>Whom the hero has put to bed sooner because of a card is read as its work.</summary>
    [Fact]
    public void Blows_that_a_card_spares_the_hero_are_its_work()
    {
        using var battle = AnswersTests.LastMorning(104005, hasTown: true);
        var card = Pick(battle, 247);
        battle.GoNight();
        battle.Run(.5f);
        var guest = battle.Enemy(11021, BattleManager.mainHero!.UnitTransform.Position + new Vector2(0, 30));
        var before = Told();
        for (var i = 0; i < 10; i++) EventGamePlayManager.Emit(EventName.GamePlay.ThiefRidden, guest);
        // of fourteen blows
        Assert.Equal(10 * card.ward!.many / 14, Told() - before, .01f);

        float Told() => Scenes.Find<GoodChoice>()!.Cards.FirstOrDefault(deed => deed.Name == card.Name)?.InBed ?? 0;
    }
}
