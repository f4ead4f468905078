namespace Lanternhold;

/// <summary>
/// The last night of a stage, with a hold and a hero as strong as they should be by then: <c>./play --scene LastNight --stage 101005</c> shows its boss at work,
/// with <c>--only 3</c> from his third act on, with <c>--only 4</c> his good night.
/// </summary>
public sealed class LastNightScene : LastDayScene
{
    [Scene("LastNight")] static void Open() => Open<LastNightScene>();

    /// <summary>So near he comes for his good night.</summary>
    const float comes = 7;

    /// <summary>Which part of the light thieves have taken before him.</summary>
    const float robbed = .25f;

    protected override void Build(int level) => Town.Grow(level < 12 ? 3 : 4);

    protected override async Task Play(int last)
    {
        GrowUp(last);
        Town.GoTo(last);
        // the hero waits where the boss comes from
        if (Array.Find(ModeService.GetSpawnDataByWave()!.enemies, enemy => U.IsBoss(enemy.enemyId)) is { } boss
            && Scenes.Find<SpawnPointManager>()?.spawnPoints.Find(point => point.id == boss.spawnLocation) is { } gate)
            BattleManager.mainHero?.UnitTransform.Position = ModeService.CenterPoint + new Vector2(0, gate.Object.Position.Y > ModeService.CenterPoint.Y ? 4.6f : -4);
        await Wait.Seconds(1, Clock.Scaled, WhileAlive);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        while (Scenes.Find<BossActs>() == null) await Wait.Frames(1, WhileAlive);
        // of two places beside him one pays in light, if some is gone
        BattleManager.mainBuilding?.HealthChange(-robbed * BattleManager.mainBuilding.MaxHealth);
        LastNight.Bill.Take(11001, "from_south", robbed);
        if (Scenery.Only is not (> 1 and <= BossActs.Acts + 1 and var act)) return;
        // he has to have met his body
        await Wait.Frames(2, WhileAlive);
        if (Scenes.Find<BossActs>() is not { } acts) return;
        while (act > BossActs.Acts && Vector2.Distance(acts.Object.Position, BossTrick.HeroPlace) > comes) await Wait.Frames(1, WhileAlive);
        acts.Skip(Math.Min(act, BossActs.Acts));
        if (act <= BossActs.Acts) return;
        acts.Played(hasFound: false);
        acts.Hurt(1);
    }
}
