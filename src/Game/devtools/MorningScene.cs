namespace Lanternhold;

/// <summary>The last morning of a stage, with a town that has grown and silver for all of it: <c>./play --scene Morning --stage 101005</c>, with <c>--only 2</c> one that is higher.</summary>
public sealed class MorningScene : Component
{
    [Scene("Morning")] static void Open() => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<MorningScene>();

    public override void OnStart() => Begin().Forget("The last morning");

    async Task Begin()
    {
        await Wait.Seconds(.6, Clock.Scaled, WhileAlive);
        if (ModeService.GetCurrentWorldMapConfig() is not { } map) return;
        ModeService.SetWave(map.GetMaxWave());
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        Town.Grow(Scenery.Only ?? 1);
        // all others grow once the keep has
        BuildingService.Keep?.logic.UpgradeSuccess(0);
        EconomyInGameService.SetCoin(999);
    }
}
