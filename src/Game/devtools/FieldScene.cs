namespace Lanternhold;

/// <summary>
/// The largest battle, by night and in bad weather: <c>./play --scene Field</c>. Nobody falls, so that it goes on as it is; the benchmark measures it.
/// </summary>
public sealed class FieldScene : Component
{
    [Scene("Field")] static void Open() => new SceneObject("Field").Add<FieldScene>();

    const float Unhurt = 1e9f;

    static readonly int[] foes = [11001, 11002, 11003, 12001, 11001, 11007, 13001, 12002], friends = [21001, 21002, 22001, 21003];

    [Field] public int enemies = 300, troops = 100, towers = 50, shots = 200, weather = 1, mutator = 22;

    /// <summary>How many favors are at work, the busiest first.</summary>
    [Field] public int favors;

    /// <summary>What the hero wears, all Divine; he stands in the middle of it then.</summary>
    [Field] public int[] outfit = [];

    static readonly (int Id, Rarity Rarity)[] busy =
    [
        (103, Rarity.Legendary), (118, Rarity.Legendary), (119, Rarity.Legendary), (106, Rarity.Unique), (120, Rarity.Unique), (220, Rarity.Unique),
        (218, Rarity.Unique), (216, Rarity.Unique), (118, Rarity.Unique), (105, Rarity.Unique), (117, Rarity.Legendary), (237, Rarity.Legendary),
    ];

    public override void OnCreate()
    {
        Object.Add<Borrowed>();
        CheatService.noSpawnEnemy = true;
        foreach (var item in outfit) ItemService.Equip(item, Rarity.Divine);
        Object.Add<BattleSceneInit>();
        Night().Forget("The night on the field");
    }

    async Task Night()
    {
        await Wait.Seconds(.3, cancel: WhileAlive);
        BuildingService.Keep?.logic.UpgradeSuccess(0);
        for (var i = 0; i < towers; i++) Tower(i);
        EnvironmentBattleService.Init(weather);
        DailyChallengeMutatorService.AddChallenge(mutator, Rarity.Divine);
        await Wait.Seconds(.2, cancel: WhileAlive);
        foreach (var (id, rarity) in busy.Take(favors)) EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(id, rarity)!);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        await Wait.Until(() => BattleManager.IsNight, WhileAlive);
        var all = BuildingService.buildingDict.Values.ToArray();
        foreach (var building in all) Steel(building);
        for (var i = 0; i < troops; i++)
            if (BattleManager.SpawnAlly(friends[i % friends.Length], 1, Around(i, troops, 7.5f, 8.5f)) is { } troop) Steel(troop);
        for (var i = 0; i < enemies; i++)
        {
            if (CharacterService.SpawnEnemy(foes[i % foes.Length], 1) is not { } enemy) continue;
            enemy.UnitTransform.Position = Around(i, enemies, 9.5f, 16);
            Steel(enemy);
        }
        if (BattleManager.mainHero is { } hero)
        {
            Steel(hero);
            if (outfit.Length > 0) hero.UnitTransform.Position = new(0, -9);
        }
        var archers = all.Where(b => b.UnitId == 34001).ToArray();
        for (var i = 0; i < shots; i++) new Volley(archers[i % archers.Length]).Shoot();
    }

    static void Tower(int i)
    {
        var tower = Assets.Load<Template>(BuildingSetService.GetCurrentBuildingPath(34001))!.Create().Get<Unit>()!;
        tower.Object.Position = Around(i, 50, 4.5f, 6.5f);
        BuildingService.AddBuilding(tower, 1);
    }

    /// <summary>Evenly about the castle, some nearer and some farther.</summary>
    static Vector2 Around(int i, int count, float from, float to)
    {
        var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
        return new Vector2(cos, sin) * (from + (to - from) * (i * .618034f % 1));
    }

    static void Steel(UnitBattleInterface unit)
    {
        if (unit.Stats?.GetStat(RPGStatType.Health) is not { } health) return;
        health.StatBaseValue = Unhurt;
        unit.Stats.UpdateStatModifiers();
        unit.ResetHealth();
    }

    /// <summary>Arrows of one tower, each sent when the one before has landed.</summary>
    sealed class Volley
    {
        readonly BezierAttack flight = new();
        readonly Template arrow = Assets.Load<Template>("GamePlay/VFX/arrow")!;
        readonly BuildingDataContainer tower;
        readonly Action landed;
        UnitBattleInterface? target;
        AutoDisable? shot;

        public Volley(BuildingDataContainer tower) => (this.tower, landed) = (tower, Land);

        public void Shoot()
        {
            target = Rng.Game.Pick(BattleManager.enemyList);
            shot = PoolService.Spawn<AutoDisable>(arrow, tower.UnitTransform.Position);
            flight.Run(target, shot?.Object, 10, landed, landed);
        }

        void Land()
        {
            if (shot != null) PoolService.Despawn(shot);
            if (!BattleManager.IsNight) return;
            BattleManager.TakeDamageByBuilding(tower, 1, target!, DamageType.RangedDamage);
            if (BattleManager.enemyList.Count > 0) Shoot();
        }
    }
}
