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
        if (arePosted) Scenes.FindAll<PostSign>().First(static sign => sign.opacity == 1).Touch.Click!(new());
        battle.Run(1);
        battle.GoNight();
        for (var second = 0; second < 36; second++)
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
}
