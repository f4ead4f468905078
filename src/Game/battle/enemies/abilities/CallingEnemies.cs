namespace Lanternhold;

// Enemies that call others.

/// <summary>Rings for friends once, when it comes near the first that it has seen.</summary>
public sealed class Enemy13004Ability : EnemyAbility
{
    [Field] public int count;

    /// <summary>How near that one must be, and how far around it they stand.</summary>
    [Field] public float distance, radius;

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
        if (decteced == null || Vector2.DistanceSquared(Object.Position, decteced.UnitTransform.Position) > distance * distance) return;
        hasCalled = true;
        for (var i = 0; i < count; i++) Summon(friend, U.GetRandomPositionAroundTarget(Object.Position, radius));
        Cast(1.5f);
    }
}

/// <summary>Calls others again and again, as long as it stands.</summary>
public abstract class CallingAbility : EnemyMeleeAbility
{
    [Field] public int count;
    [Field] public float interval, radius;

    ProgressThread? spawnEnemy;

    public override void OnInit()
    {
        base.OnInit();
        spawnEnemy = ThreadService.IntervalInBattle(spawnEnemy, interval, "calling").Subscribe(Spawn).AddTo(this).Start();
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        spawnEnemy?.Dispose();
    }

    protected static bool Goes => BattleManager.IsNight && !ModeService.IsShowBattleResult;

    void Spawn()
    {
        if (!Goes || BattleManager.IsDie(unit) || enemy.IsWatching) return;
        Cast(1);
        var place = Around();
        PoolService.Spawn("GamePlay/Effect/effect_spawn", place);
        Come(place, enemy).Forget($"Those whom {unit} calls");
    }

    async Task Come(Vector2 place, EnemyDataContainer by)
    {
        using var coming = CharacterService.Expect();
        await Call(place, by);
    }

    protected Vector2 Around() => U.GetRandomPositionAroundTarget(Object.Position, radius);

    /// <summary>They come, even if it falls meanwhile, but not after the night.</summary>
    protected abstract Task Call(Vector2 place, EnemyDataContainer by);
}

/// <summary>Plays, and friends come running.</summary>
public sealed class Enemy11103Ability : CallingAbility
{
    protected override async Task Call(Vector2 place, EnemyDataContainer by)
    {
        await Wait.Seconds(1.3, Clock.Unscaled, SceneLoadAsync.WhileScene);
        for (var i = 0; i < count && Goes; i++) Summon(friend, by.Level, place, by);
    }
}

/// <summary>Calls whoever is up, one after the other.</summary>
public sealed class Enemy19001Ability : CallingAbility
{
    [Field(Names = typeof(Unit))] public int[] friends = [];

    protected override async Task Call(Vector2 place, EnemyDataContainer by)
    {
        var middle = Object.Position;
        for (var i = 0; i < count && Goes && friends.Length > 0; i++)
        {
            Summon(Rng.Game.Pick(friends), by.Level, U.GetRandomPositionAroundTarget(middle, radius), by);
            await Wait.Seconds(0.1, Clock.Unscaled, SceneLoadAsync.WhileScene);
        }
    }
}
