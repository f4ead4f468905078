using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

/// <summary>Last nights of real stages, with the hold that somebody has by then.</summary>
public sealed class RoadGuardTests : AnyHud
{
    static Battle Start(int stage)
    {
        Screen.Resize(new(1280, 720));
        var battle = Battle.Start(stage, waves: true, land: true);
        Town.GrowInPart();
        ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(8);
        return battle;
    }

    /// <summary>Nobody helps them, and after some seconds all of them sleep.</summary>
    [Theory, InlineData(102005), InlineData(103005), InlineData(106005)]
    public void Posted_soldiers_stop_as_many_as_the_sign_has_promised(int stage)
    {
        using var battle = Start(stage);
        var sign = Scenes.FindAll<PostSign>().First(static sign => sign.opacity == 1);
        sign.Touch.Click!(new());
        battle.Run(12);
        var said = Regex.Matches(sign.words.text, @"\d+").Select(static number => int.Parse(number.Value)).ToList();
        battle.GoNight();
        for (var second = 0; second < 60; second++)
        {
            if (second > 15) foreach (var soldier in BattleManager.allyList.ToArray()) soldier.HealthChange(-1e9f);
            BattleManager.mainBuilding!.HealthChange(1e9f);
            battle.Run(1);
        }
        Assert.Contains(Scenes.Find<RoadGuard>()!.Tolls, road => road.All == said[1] && road.Stopped >= said[0]);
    }
}
