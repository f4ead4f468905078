namespace Lanternhold;

// Enemies that call others.

/// <summary>Rings for friends once, when it comes near the first that it has seen.</summary>
public sealed class Enemy13004Ability : EnemyAbility
{
    UnitBattleInterface? decteced;
    bool hasCalled;

    public override void OnInit()
    {
        base.OnInit();
        (decteced, hasCalled) = (null, false);
    }

    protected override void OnAttack() => Shoot(Target);

    public override void OnFrame()
    {
        if (hasCalled || BattleManager.IsDie(unit)) return;
        decteced ??= unit.GetDetectTarget();
        if (decteced == null || Vector2.DistanceSquared(Object.Position, decteced.UnitTransform.Position) > config.b * config.b) return;
        hasCalled = true;
        for (var i = 0; i < config.a; i++) Summon(enemyId, U.GetRandomPositionAroundTarget(Object.Position, config.c));
        TellNumber(config.a);
        Cast(1.5f);
    }
}

/// <summary>Calls others again and again, as long as it stands.</summary>
public abstract class CallingAbility : EnemyMeleeAbility
{
    ProgressThread? spawnEnemy;

    public override void OnInit()
    {
        base.OnInit();
        spawnEnemy = ThreadService.IntervalInBattle(spawnEnemy, config.a, "calling").Subscribe(Spawn).AddTo(this).Start();
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        spawnEnemy?.Dispose();
    }

    protected static bool Goes => BattleManager.IsNight && !ModeService.IsShowBattleResult;

    void Spawn()
    {
        if (!Goes || BattleManager.IsDie(unit)) return;
        Cast(1);
        var place = Around();
        PoolService.Spawn("GamePlay/Effect/effect_spawn", place);
        Call(place, unit.Level).Forget($"Those whom {unit} calls");
    }

    protected Vector2 Around() => U.GetRandomPositionAroundTarget(Object.Position, config.c);

    /// <summary>They come, even if it falls meanwhile, but not after the night.</summary>
    protected abstract Task Call(Vector2 place, int level);
}

/// <summary>Plays, and Skitters come.</summary>
public sealed class Enemy11103Ability : CallingAbility
{
    const int Skitter = 11003;

    protected override async Task Call(Vector2 place, int level)
    {
        var count = config.b;
        await Wait.Seconds(1.3, Clock.Unscaled, SceneLoadAsync.WhileScene);
        for (var i = 0; i < count && Goes; i++) Summon(Skitter, level, place);
    }
}

/// <summary>Calls whoever is up, one after the other.</summary>
public sealed class Enemy19001Ability : CallingAbility
{
    protected override async Task Call(Vector2 place, int level)
    {
        var (count, whom, middle, radius) = (config.b, config.undefineParams, Object.Position, config.c);
        for (var i = 0; i < count && Goes && whom.Length > 0; i++)
        {
            Summon((int)Rng.Game.Pick(whom), level, U.GetRandomPositionAroundTarget(middle, radius));
            await Wait.Seconds(0.1, Clock.Unscaled, SceneLoadAsync.WhileScene);
        }
    }
}
