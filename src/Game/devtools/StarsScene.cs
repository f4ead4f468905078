namespace Lanternhold;

/// <summary>
/// Bosses who see stars, one after the other, and what the hero does with what lies beside them: <c>./play --scene Stars</c>, <c>--only 100003</c> shows her alone.
/// </summary>
public sealed class StarsScene : CloseScene
{
    [Scene("Stars")] static void Open() => new SceneObject("Stars").Add<StarsScene>();

    readonly int[] bosses = Scenery.Choose([100007, 100003, 100004, 100009, 100010, 100002]);

    EnemyDataContainer? boss;
    int next;
    double until;
    bool isAnswered;

    protected override void Bring()
    {
        boss?.HealthChange(float.MinValue);
        CheatService.isCheatBossGuild = true;
        if ((boss = CharacterService.SpawnEnemy(bosses[next++ % bosses.Length], 1)) == null) return;
        boss.UnitTransform.Position = stage + 3 * Vector2.UnitY;
        BattleManager.BonusStats(boss, RPGStatType.Health, new(RPGStatModType.BaseAdd, 100000));
        boss.ResetHealth();
        BattleManager.mainHero!.UnitTransform.Position = stage - Vector2.UnitY;
        (until, isAnswered) = (Time.Now + 9, false);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (boss?.Unit.Get<BossTrick>() is not { } trick) return;
        if (Time.Now > until) Bring();
        else if (!isAnswered && Time.Now > until - 8)
        {
            isAnswered = true;
            boss.Unit.Get<BossActs>()!.Played(hasFound: false);
            trick.Stagger();
        }
        if (!trick.IsDizzy || BossMark.Shown.Find(static mark => mark.Get<BossToy>() != null) is not { } toy) return;
        // where he has come he pulls
        var (hero, place) = (BossTrick.HeroPlace, boss.UnitTransform.Position);
        Joystick.RideTo(toy.IsTaken && toy.Get<LongNightcap>() != null ? hero + 2 * (hero - place).Direction() : toy.Place);
    }

    public override void OnLateFrame() => (Camera.Position, Camera.Size) = (stage + 2.6f * Vector2.UnitY, 5.2f);
}
