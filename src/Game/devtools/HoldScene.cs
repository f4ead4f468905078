namespace Lanternhold;

/// <summary>The first stage with all its buildings, each traits and all, one level higher every three seconds; after the third level it is night.</summary>
public sealed class HoldScene : Component
{
    [Scene("Hold")]
    static void Open()
    {
        if (Scenery.Only is { } set) BuildingSetService.UnlockSet(set);
        new SceneObject("battle").Add<BattleSceneInit>().Object.Add<HoldScene>();
    }

    // somebody who has all buttons
    public override void OnCreate() => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage);
    public override void OnStart() => Grow().Forget("The hold");

    async Task Grow()
    {
        await Wait.Seconds(.6, Clock.Scaled, WhileAlive);
        // the hero looks at what a plot offers
        BattleManager.mainHero?.UnitTransform.Position = new(3.8f, .4f);
        await Wait.Seconds(3, Clock.Scaled, WhileAlive);
        BattleManager.mainHero?.UnitTransform.Position = new(0, -4);
        for (var level = 1; level <= 3; level++)
        {
            // of several of a kind, each shows another trait
            Town.Grow(level, form: static building => BuildingService.GetBuildings(building.UnitId).Count(one => one.UniqueId < building.UniqueId) % Math.Max(1, building.At(building.Level + 1).straitInfo.Length));
            await Wait.Seconds(3, Clock.Scaled, WhileAlive);
        }
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
    }
}
