namespace Lanternhold;

/// <summary>
/// Brings enemies into the battle, and knows the plain stats of everybody whose stats depend on a level:
/// <code>if (CharacterService.SpawnEnemy(11001, level) is { } enemy) enemy.UnitTransform.Position = gate;</code>
/// </summary>
public static class CharacterService
{
    /// <summary>Layers that ask whom they meet: skill areas and the detectors of buildings and hero. Crowds meet nobody else.</summary>
    static readonly int[] meeting = [(int)SkillTargets.All, (int)SkillTargets.Enemies, GameConstant.Faction.Layer.Attack, GameConstant.Faction.Layer.BuildingDetect, GameConstant.Faction.Layer.HeroDetect];

    static readonly Dictionary<(int Unit, int Level), Dictionary<RPGStatType, float>> cacheStatEnemy = [];
    static readonly HashSet<Coming> expected = [];

    /// <summary>Part by which all waves are thinner.</summary>
    public static float PercentReduceEnemySpawn { get; set; }

    /// <summary>Part of those who would come after that, and stay in bed.</summary>
    public static float InBed { get; set; }

    /// <summary>Which part more come of those who walk past everybody to the keep.</summary>
    public static float Eager { get; set; }

    extension(EnemyData entry)
    {
        /// <summary>How many come: fewer while something thins all waves, but always one.</summary>
        public int SpawnNumber => entry.NumberAt(InBed);

        /// <summary>The same if that part of them stayed in bed.</summary>
        public int NumberAt(float inBed)
        {
            var coming = Math.Max(1, (int)((PercentReduceEnemySpawn > 1 ? 0.1f : 1 - PercentReduceEnemySpawn) * entry.spawnNumber)) + (entry.IsStraight ? (int)MathF.Round(Eager * entry.spawnNumber) : 0);
            return Math.Max(1, (int)MathF.Round((1 - inBed) * coming));
        }
    }

    /// <summary>How many enemies have come in this wave; each takes it as its number.</summary>
    public static int EnemyGuId { get; private set; }

    public static TargetPriorityConfig[] GetTargetPriority(int enemyId) =>
        Assets.Load<EnemyTargetPriorityCollection>()?.GetById(enemyId)?.targetPriorityConfigs ?? [];

    public static BonusEnemyEliteCollection? bonusEnemyEliteCollection => Assets.Load<BonusEnemyEliteCollection>();

    static readonly Listeners battle = new() { { EventName.GamePlay.WinWave, CountAnew }, { EventName.GamePlay.StartDay, StartDay } };

    static CharacterService() => Host.AtEnd(Forget);

    static void Forget()
    {
        (PercentReduceEnemySpawn, InBed, Eager, EnemyGuId) = (0, 0, 0, 0);
        cacheStatEnemy.Clear();
        expected.Clear();
    }

    internal sealed class Service() : BattleService(Init, OnDestroy);

    public static void Init()
    {
        Forget();
        battle.Begin(EventGamePlayManager);
        foreach (var bonus in bonusEnemyEliteCollection?.dataGroups ?? [])
            LastingBonuses.Add(bonus, unit => unit is EnemyDataContainer { IsElite: true }, bonus.statType, new(bonus.modType, bonus.valueBonus));
        for (var layer = 0; layer < 32; layer++)
        {
            Physics.SetContact(GameConstant.Faction.Layer.Enemy, layer, meeting.Contains(layer));
            Physics.SetContact(GameConstant.Faction.Layer.Fly, layer, meeting.Contains(layer));
        }
    }

    public static void OnDestroy()
    {
        battle.End();
        Forget();
    }

    static void CountAnew() => EnemyGuId = 0;

    static void StartDay()
    {
        CountAnew();
        expected.Clear();
    }

    // ---- spawning

    /// <summary>
    /// Says that more enemies will come, so that the wave is not won before they are there: <code>using var coming = CharacterService.Expect();</code>
    /// </summary>
    public static IDisposable Expect(int many = 1)
    {
        var coming = new Coming(many);
        expected.Add(coming);
        return coming;
    }

    public static int Expected
    {
        get
        {
            var many = 0;
            foreach (var coming in expected) many += coming.Many;
            return many;
        }
    }

    public static bool IsExpecting => expected.Count > 0;

    sealed class Coming(int many) : IDisposable
    {
        public int Many => many;

        // perhaps nobody came after all, and nobody else is there
        public void Dispose() { if (expected.Remove(this)) BattleManager.LookForWin(); }
    }

    /// <summary>
    /// A new enemy, fighting at once; the caller puts it in its place. None when there is no template for it, which the log says:
    /// whoever called goes on without that one.
    /// </summary>
    public static EnemyDataContainer? SpawnEnemy(int id, int level, bool isIgnore = false, bool isElite = false) => Make(id, (body, spawnData) =>
        new EnemyDataContainer(body, new() { enemyId = id, enemyLevel = level, isIgnoreDamage = isIgnore, isElite = isElite }, spawnData));

    /// <summary>One who marches with a leader and shares his health.</summary>
    public static Enemy11012DataContainer? SpawnEnemy11012(int id, int level, EnemyDataContainer parent) =>
        Make(id, (body, spawnData) => new Enemy11012DataContainer(body, new() { enemyId = id, enemyLevel = level }, spawnData, parent));

    /// <summary>A head of a boss of many heads: hurt for itself, but nothing can take its health.</summary>
    public static EnemyDataContainer Spawn100005SubHead(EnemyDataContainer mainUnit, Enemy subEnemy)
    {
        subEnemy.gId = EnemyGuId;
        return Join(new EnemyDataContainer(subEnemy, new() { enemyId = mainUnit.UnitId, enemyLevel = mainUnit.Level, isIgnoreDamage = true }));
    }

    static T? Make<T>(int id, Func<Enemy, UnitSpawnData, T> make) where T : EnemyDataContainer
    {
        if (Spawner.SpawnUnit<Enemy>(id) is not { } body) return null;
        var data = new UnitSpawnData { gId = body.gId = EnemyGuId };
        EventGamePlayManager.Emit(EventName.GamePlay.EnemyPreSpawn, data);
        T enemy;
        try { enemy = make(body, data); }
        catch (Exception cause)
        {
            // half an enemy could never fall, and the wave would never end
            Log.Error($"Enemy {id} cannot come", cause);
            PoolService.Despawn(body);
            return null;
        }
        return Join(enemy);
    }

    static T Join<T>(T enemy) where T : EnemyDataContainer
    {
        // whoever hears of it counts it
        BattleManager.AddEnemy(enemy);
        BattleManager.AddUnitBattle(enemy);
        EnemyGuId++;
        return enemy;
    }

    // ---- stats

    /// <summary>Every stat of a unit at a level, 0 where its table says nothing. The same table each time: only read it.</summary>
    public static IReadOnlyDictionary<RPGStatType, float> GetStatConfig(UnitType type, int unitId, int level)
    {
        if (cacheStatEnemy.TryGetValue((unitId, level), out var known)) return known;
        var table = cacheStatEnemy[(unitId, level)] = [];
        foreach (var stat in EnumService.Values<RPGStatType>()) table[stat] = 0;
        foreach (var config in LevelData(type, unitId, level)?.statConfigs ?? []) table[config.stat.statType] = config.At(level);
        return table;
    }

    static EnemyLevelStatConfig? LevelData(UnitType type, int unitId, int level) => type switch
    {
        UnitType.Enemy or UnitType.Boss => Assets.Load<EnemyStatCollection>()?.GetData(unitId)?.GetLevelData(level),
        UnitType.Npc => Assets.Load<PetStatCollection>()?.GetData(unitId)?.GetLevelData(level),
        UnitType.Ally or UnitType.ScareRow => AllyStatCollection.Current?.GetData(unitId)?.GetLevelData(level),
        _ => null,
    };

    /// <summary>What a unit begins with. The mode makes enemies stronger or weaker, and nobody else.</summary>
    public static CharacterStats GetCharacterStats(UnitType type, int unitId, int level)
    {
        var table = GetStatConfig(type, unitId, level);
        var (attack, health) = type is UnitType.Enemy or UnitType.Boss ? (Factor(ModeService.EnemyAtkStatBonus()), Factor(ModeService.EnemyHpStatBonus())) : (1, 1);
        return new()
        {
            attack = table[RPGStatType.Attack] * attack, meleeDamage = table[RPGStatType.MeleeDamage] * attack, rangeDamage = table[RPGStatType.RangeDamage] * attack,
            attackSpeed = table[RPGStatType.AttackSpeed], critChance = table[RPGStatType.CritChance], critDamage = table[RPGStatType.CritDamage],
            detectRange = table[RPGStatType.DetectRange], attackRange = table[RPGStatType.AttackRange], health = table[RPGStatType.Health] * health,
            healthRegen = table[RPGStatType.HealthRegen], dodge = table[RPGStatType.Dodge], moveSpeed = table[RPGStatType.MoveSpeed],
            silverGain = table[RPGStatType.SilverGain], respawnCooldown = table[RPGStatType.RespawnCooldown], defense = table[RPGStatType.Defense],
            moreEnemy = table[RPGStatType.MoreEnemy], TauntTime = table[RPGStatType.TauntTime], slow = table[RPGStatType.Slow],
            attackCooldown = table[RPGStatType.AttackCooldown], scale = 1,
        };

        static float Factor(float factor) => factor > 0 ? factor : 1;
    }

    /// <summary>The attack that windows show.</summary>
    public static float GetStatAttack(CharacterStats stats) =>
        stats.attack > 0 ? stats.attack : stats.meleeDamage > 0 ? stats.meleeDamage : Math.Max(0, stats.rangeDamage);
}
