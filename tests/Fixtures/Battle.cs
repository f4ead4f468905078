namespace Lanternhold.Tests;

/// <summary>
/// A whole battle without a window: <code>using var battle = Battle.Start(); battle.GoNight(); battle.KillAllEnemies(); battle.Run(1.1f);</code>
/// An <see cref="Enemy"/> comes from its template; <see cref="Place"/> makes a bare body with the stats of the test.
/// </summary>
public sealed class Battle : IDisposable
{
    readonly HashSet<EventId> heard = [];
    readonly List<string> errors = [];

    Battle() => Log.Written += Note;

    /// <summary>A morning for who plays with keys alone, with a keep of that level and so much silver.</summary>
    public static Battle ByKeys(int keep, int silver, int stage = 101003)
    {
        var battle = Start(stage);
        BackKeyManager.Start();
        battle.Run(1);
        battle.Build(31001, keep);
        EconomyInGameService.SetCoin(silver);
        battle.Run(2);
        return battle;
    }

    /// <summary>Begins a run and opens the battle scene: it is day, the map stands, and so does the castle unless the test wants to build it.</summary>
    /// <param name="waves">Whether the nights bring the stage's enemies; else only those of the test are there.</param>
    /// <param name="land">Whether trees and ponds are in the way. They always are for the stage's own enemies.</param>
    /// <param name="player">Gives the player what he brings along.</param>
    /// <param name="begin">Makes a mode that looks at what he has.</param>
    public static Battle Start(int stage = 101001, ulong seed = 1, IModeGamePlay? mode = null, bool waves = false, bool land = false, bool castle = true, Action? player = null,
        Func<IModeGamePlay>? begin = null)
    {
        Host.Start(seed);
        player?.Invoke();
        CheatService.noSpawnEnemy = !waves;
        var battle = new Battle();
        Town.Open(mode ?? begin?.Invoke() ?? new CampaignInterface(stage));
        Host.Run(.2f);
        if (!waves && !land) battle.ClearLand();
        if (castle && BattleManager.mainBuilding is { Level: 0 }) battle.Build(31001);
        return battle;
    }

    void ClearLand()
    {
        var found = new List<Collider>();
        Physics.OverlapCircle(Vector2.Zero, 50, 1 << GameConstant.Faction.Layer.Land, found);
        foreach (var land in found.Select(static shape => shape.Object).Distinct().Where(static land => land.Name is "Land" or "Woods").ToList()) land.SetActive(false);
    }

    public void Dispose()
    {
        Host.End();
        Log.Written -= Note;
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }

    void Note(LogLevel level, string text) { if (level == LogLevel.Error) errors.Add(text); }

    /// <summary>The errors logged so far; taking them says that they were expected.</summary>
    public List<string> TakeErrors()
    {
        List<string> taken = [.. errors];
        errors.Clear();
        return taken;
    }

    public void Run(float seconds) => Host.Run(seconds);

    /// <summary>Whether the battle's bus carried the event since <see cref="Listen"/> was told to look for it, or since the last call that found it.</summary>
    public bool Heard(EventId name) => heard.Remove(name);

    /// <summary>Looks out for an event of the battle's bus.</summary>
    public Battle Listen(params ReadOnlySpan<EventId> names)
    {
        foreach (var name in names) EventGamePlayManager.Listen(name, () => heard.Add(name));
        return this;
    }

    /// <summary>Nothing that the hero's own speed is compared with should gallop.</summary>
    public Battle Trot()
    {
        if (Scenes.FindAll<PlayerRunningController>(inactive: true).FirstOrDefault() is { _toggleButtonRunning.on: true } gallop) gallop._toggleButtonRunning.Press();
        return this;
    }

    /// <summary>Ends the day and waits until the night has begun.</summary>
    public void GoNight()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        for (var steps = 0; !BattleManager.IsNight && steps < 600; steps++) Host.Step();
        Assert.True(BattleManager.IsNight, "The night did not come");
    }

    /// <summary>The night is won, and the next day has begun.</summary>
    public void GoDay()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        Run(3);
        Assert.False(BattleManager.IsNight);
    }

    // ---- buildings

    /// <summary>The first building of that kind on the map, raised to a level as the player would; of a level's choices that one is picked.</summary>
    public BuildingDataContainer Build(int unitId, int level = 1, int pick = 0)
    {
        var building = BuildingService.buildingDict.Values.First(b => b.UnitId == unitId);
        while (building.Level < level)
        {
            building.logic.UpgradeSuccess(pick);
        }
        Run(.2f);
        return building;
    }

    // ---- units

    /// <summary>An enemy in the wave, from its template; far out when the test does not care.</summary>
    public EnemyDataContainer Enemy(int unitId = 11001, Vector2? at = null, int level = 1)
    {
        var enemy = CharacterService.SpawnEnemy(unitId, level)!;
        enemy.UnitTransform.Position = at ?? new(0, 18);
        return enemy;
    }

    /// <summary>A body without parts, with these stats and no others; it is registered, so it can fight at once.</summary>
    public BareUnit Place(Vector2 at = default, DamageType damageType = DamageType.MeleeDamage, int unitId = 21001, params ReadOnlySpan<(RPGStatType, float)> stats)
    {
        var body = new SceneObject("bare unit") { Position = at }.Add<Unit>();
        (body.unitId, body.unitType) = (unitId, U.GetUnitType(unitId));
        var table = new Dictionary<RPGStatType, float> { [RPGStatType.Health] = 1000 };
        foreach (var (type, value) in stats) table[type] = value;
        var unit = new BareUnit(body, damageType) { Stats = StatManager.InitNewStatCollection(table) };
        unit.ResetHealth();
        BattleManager.AddUnitBattle(unit);
        return unit;
    }

    /// <summary>The same, where enemies see it and can hit it.</summary>
    public BareUnit Troop(Vector2 at = default, int unitId = 21001, params ReadOnlySpan<(RPGStatType, float)> stats)
    {
        var unit = Place(at, unitId: unitId, stats: stats);
        unit.Unit.Object.Layer = GameConstant.Faction.Layer.Ally;
        unit.Unit.Object.Add<ICharacterPhysic>().SetUnit(unit);
        unit.Unit.Object.Add<CircleCollider>().radius = .3f;
        return unit;
    }

    /// <summary>A troop that strikes the nearest enemy once a second.</summary>
    public BareUnit Guard(Vector2 at, params ReadOnlySpan<(RPGStatType, float)> stats)
    {
        var unit = Troop(at, stats: stats);
        unit.UnitTransform.Add<Striking>().unit = unit;
        return unit;
    }

    /// <summary>A whole night, up to the next morning.</summary>
    public void WinNight()
    {
        GoNight();
        Enemy();
        Run(.2f);
        BattleManager.IsSpawnEnemySuccess = true;
        KillAllEnemies();
        Run(5);
    }

    /// <summary>The same; what that morning was said to bring, and has brought.</summary>
    public (float Announced, float Came) WinSilver()
    {
        var (announced, silver) = (EconomyInGameService.NextMorning(), EconomyInGameService.coinInGamePlay);
        WinNight();
        Run(1);
        return (announced, EconomyInGameService.coinInGamePlay - silver);
    }

    /// <summary>As if the game had been closed: the saved battle is taken up again.</summary>
    public void Reopen()
    {
        ModeService.SetModeGamePlay(new CampaignInterface(ModeService.CurrentStage));
        SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
        Run(.5f);
    }

    public void KillAllEnemies()
    {
        foreach (var enemy in BattleManager.enemyList.ToArray()) enemy.HealthChange(-float.MaxValue);
    }
}

static class Standing
{
    /// <summary>He does all but walk.</summary>
    public static T Stay<T>(this T unit) where T : UnitBattleInterface
    {
        BattleManager.BonusStats(unit, RPGStatType.MoveSpeed, new(RPGStatModType.BasePercent, -1));
        return unit;
    }
}

/// <summary>A unit that only has stats and health. It stays registered when it dies.</summary>
public sealed class BareUnit(Unit unit, DamageType damageType) : UnitContainer(unit)
{
    public override DamageType DamageType => damageType;
    protected override void Die(object? source) => Observer.Emit(UnitEventName.Die);
}

sealed class Striking : Component
{
    public UnitBattleInterface unit = null!;

    public override void OnFrame()
    {
        if (Time.Frame % 60 != 0) return;
        var near = BattleManager.enemyList.MinBy(e => Vector2.DistanceSquared(e.UnitTransform.Position, Object.Position));
        if (near != null && Vector2.Distance(near.UnitTransform.Position, Object.Position) < 1.5f) BattleManager.TakeDamage(unit, near);
    }
}
