namespace Lanternhold;

/// <summary>
/// A fallen hero gets up by the light of the lantern: as long as he is away some of it flies to him, while nobody guards it. It is never put out by that.
/// </summary>
static class LentLight
{
    /// <summary>Which part of the keep's health each light is, and seconds from one to the next.</summary>
    const float each = .01f, pause = 1;
    const float speed = 9;

    static readonly Listeners battle = new() { { EventName.GamePlay.HeroDie, Begin }, { EventName.GamePlay.HeroRevive, Stop }, { EventName.GamePlay.FinishNight, Stop } };
    static readonly MoveToTarget flies = new();
    static ProgressThread? thread;

    sealed class Service() : BattleService(static () => battle.Begin(EventGamePlayManager), End);

    static void End()
    {
        battle.End();
        Stop();
    }

    static void Begin()
    {
        if (ModeService.ModeGamePlay.Rules.LendsLight) thread = ThreadService.IntervalInBattle(thread, pause, "the lantern lends light").Subscribe(Lend).Start();
    }

    static void Stop()
    {
        thread?.Dispose();
        thread = null;
    }

    static void Lend()
    {
        if (BattleManager.mainBuilding is not { } keep || BattleManager.mainHero is not { } hero || BossActs.IsKeepGuarded || LastTenth.Before(keep) <= keep.MaxHealth * each) return;
        // no blow: the keep neither shakes nor calls for help
        keep.HealthChange(-keep.MaxHealth * each);
        if (PoolService.Spawn("GamePlay/VFX/VFX_ability/boss_stolen_light", keep.View.Place(UnitView.HpBarPoint).Position) is { } light)
            flies.Execute(light, hero.UnitTransform, speed, () => PoolService.Despawn(light), () => PoolService.Despawn(light));
    }
}
