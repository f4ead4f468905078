namespace Lanternhold.Tests;

/// <summary>After the last night of a real stage, with the hold that somebody has by then.</summary>
public sealed class BestChoicesTests
{
    /// <summary>The hero is with nobody, and no house falls.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void One_reads_what_posted_soldiers_have_saved_or_would_have(bool arePosted)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(103005, waves: true, land: true);
        Town.GrowInPart();
        Town.GoTo(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        battle.Run(8);
        if (arePosted) Assert.NotNull(PostSignTests.PostAll());
        battle.Run(1);
        battle.GoNight();
        // until the last crowd has been there
        for (var second = 0; second < 58; second++)
        {
            BattleManager.mainHero!.UnitTransform.Position = new(0, 60);
            foreach (var house in VictoryStars.Town) house.HealthChange(1e9f);
            battle.Run(1);
        }
        battle.KillAllEnemies();
        // so little decides about the third star
        BattleManager.mainBuilding!.HealthChange((VictoryStars.Wanted(3) + (arePosted ? .05f : -.02f) - KeepLight.Left) * BattleManager.mainBuilding.MaxHealth);
        EventGamePlayManager.Emit(EventName.GamePlay.Win);
        battle.Run(2);
        var (first, road) = (Scenes.FindAll<BestChoice>()[0], Scenes.Find<RoadGuard>()!.Tolls.MaxBy(static road => road.Stopped)!);
        Assert.Contains(arePosted ? Texts.Get("common", "best_stopped", road.Stopped, road.All) : Texts.Get("common", "best_idle"), first.words.text);
        Assert.Equal((true, arePosted ? "" : "trim=grey"), (first.star.IsActive, first.star.colours));
    }

    /// <summary>Several have saved the same light. What would have helped is no part of it.</summary>
    [Theory, InlineData(.95f, 36, 29, 28), InlineData(1.2f, 44, 36, 35)]
    public void Together_they_have_saved_no_more_light_than_there_is(float left, params int[] read)
    {
        List<Deed> best = [.. new[] { .44f, .36f, .35f }.Select(static light => new Deed("", "", 0, Light: light)), new("", "", 0, Light: .5f, IsAnswer: true)];
        Assert.Equal([.. read, 50], BestChoices.Shared(best, left).Select(static deed => (int)MathF.Round(100 * deed.Light)));
    }

    /// <summary>He took more than the thieves, though some of that came back.</summary>
    [Fact]
    public void A_boss_who_cost_the_star_is_named_with_what_answers_him()
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(103003);
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        foreach (var (who, part) in new[] { (14001, .12f), (100001, .1f), (100001, .1f) })
        {
            keep.HealthChange(-part * keep.MaxHealth);
            keep.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = battle.Enemy(who), defender = keep, finalDamage = part * keep.MaxHealth });
        }
        keep.HealthChange(.1f * keep.MaxHealth);
        battle.KillAllEnemies();
        EventGamePlayManager.Emit(EventName.GamePlay.Win);
        battle.Run(2);
        Assert.Equal((2, 78), (VictoryStars.Now, KeepLight.Percent));
        var line = Assert.Single(Scenes.FindAll<BestChoice>(), static line => line.star is { IsActive: true, colours: "trim=grey" });
        Assert.Equal(($"{Texts.Get("unit", "unit_100001")}: {BossTrick.Answer(100001)}", "+14%"), (line.words.text, line.worth.text));
    }

    /// <summary>Also who has posted everybody reads what to do another time, and what silver he had left.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_missing_star_is_never_without_a_reason(bool isForHouses)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(103005, waves: true, land: true);
        Town.GrowInPart();
        Town.GoTo(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        battle.Run(8);
        MiniMapService.StandFirm();
        EconomyInGameService.SetCoin(40);
        battle.GoNight();
        battle.Run(1);
        if (isForHouses) foreach (var house in VictoryStars.Town.Take(VictoryStars.TownNow.All / 2).ToList()) house.HealthChange(-1e9f);
        else BattleManager.mainBuilding!.HealthChange(-.4f * BattleManager.mainBuilding.MaxHealth);
        battle.KillAllEnemies();
        EventGamePlayManager.Emit(EventName.GamePlay.Win);
        battle.Run(2);
        var lines = Scenes.FindAll<BestChoice>();
        Assert.Equal(2, VictoryStars.Now);
        Assert.Contains(lines, static line => line.star is { IsActive: true, colours: "trim=grey" });
        Assert.Contains(lines, static line => line.words.text.StartsWith(Texts.Get("common", "best_left", 40), StringComparison.Ordinal));
    }
}
