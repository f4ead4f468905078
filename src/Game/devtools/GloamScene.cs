namespace Lanternhold;

/// <summary>A night in which one of each enemy comes, again and again: <c>./play --scene Gloam</c> shows how they look and what they do.</summary>
public sealed class GloamScene : BattleListener
{
    const float Again = 25;

    double next = double.PositiveInfinity;

    public static void Register() => Scenes.Register("Gloam", () => new SceneObject("Gloam").Add<GloamScene>());

    public override void OnCreate()
    {
        CheatService.noSpawnEnemy = true;
        ModeService.SetModeGamePlay(ModeType.Campaign);
        Object.Add<BattleSceneInit>();
        Hear(EventName.GamePlay.AfterInitGamePlay, () => EventGamePlayManager.Emit(EventName.GamePlay.FinishDay));
        Hear(EventName.GamePlay.StartNight, () => next = Time.Now);
    }

    public override void OnFrame()
    {
        BattleManager.mainBuilding?.ResetHealth();
        if (Time.Now < next) return;
        next = Time.Now + Again;
        var place = 0;
        foreach (var id in Assets.Load<EnemyStatCollection>(PathUtils.enemyStatConfig)!.dataGroups.Select(e => e.enemyId).Where(id => !U.IsBoss(id)))
        {
            if (CharacterService.SpawnEnemy(id, 1) is not { } enemy) continue;
            enemy.UnitTransform.Position = new(place % 6 * 2.6f - 6.5f, 4 + place / 6 * 1.8f);
            place++;
        }
    }
}
