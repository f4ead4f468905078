namespace Lanternhold;

/// <summary>
/// The fight with the boss of a circle, against a small hold: <c>./play --scene GreatBed</c>, and <c>EveningHill</c> with the other one. <c>--only 0</c> stays by day,
/// <c>--only 4</c> begins with that phase, <c>--only 10016</c> shows that skill again and again. Nobody falls.
/// </summary>
public sealed class BossFightScene : BattleListener
{
    const int troops = 30;

    [Scene("GreatBed")] static void OpenBed() => Open(new BossGuildModeInterface(GuildBossDifficulty.Apocalypse, new()));
    [Scene("EveningHill")] static void OpenHill() => Open(new BossWorldModeInterface());

    static void Open(BossGuildModeInterface fight)
    {
        ModeService.SetModeGamePlay(fight);
        new SceneObject("battle").Add<BattleSceneInit>().Object.Add<BossFightScene>();
    }

    public override void OnCreate()
    {
        if (Scenery.Only == 0) return;
        Hear(EventName.GamePlay.AfterInitGamePlay, () =>
        {
            Town.Grow(2);
            this.DelayMethod(1, static () => EventGamePlayManager.Emit(EventName.GamePlay.FinishDay));
        });
        Hear(Nightfall.Boons, () => { foreach (var unit in (UnitBattleInterface[])[BattleManager.mainHero!, .. BuildingService.buildingDict.Values]) Steel(unit); });
        Hear(EventName.GamePlay.EnemySpawn, enemy =>
        {
            if (Scenery.Only is not { } only || enemy.Unit.Get<BossGuildAbility>() is not { } boss) return;
            this.DelayMethod(.1f, () => { if (only > 10000) boss.SetupOnly(only); else boss.SetupPhase(only); });
        });
    }

    public override void OnFrame()
    {
        if (!BattleManager.IsNight || !BossFight.IsOn) return;
        while (BattleManager.allyList.Count < troops && BattleManager.SpawnAlly(BattleManager.allyList.Count % 3 == 2 ? 22001 : 21001, 1, new(Rng.Game.Range(-4f, 4f), Rng.Game.Range(-7f, -4f))) is { } troop) Steel(troop);
        BattleManager.mainHero?.ResetHealth();
    }

    void Steel(UnitBattleInterface unit)
    {
        BattleManager.BonusStats(unit, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e5f, this));
        unit.ResetHealth();
    }
}
