using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>Big Cousins: some of those who come tonight are twice as large, tough and strong. At the first tier bosses don't add to them.</summary>
sealed class Mutator6() : DailyChallengeBase(6)
{
    /// <summary>Their places among all who come.</summary>
    readonly HashSet<int> cousins = [];

    protected override void Hear(Listeners battle)
    {
        battle.Add(EventName.GamePlay.FinishDay, Choose);
        battle.Add(EventName.GamePlay.EnemyPreSpawn, Grow);
    }

    void Choose()
    {
        cousins.Clear();
        var coming = (ModeService.GetSpawnDataByWave()?.enemies ?? []).Where(entry => Tier > 1 || !U.IsBoss(entry.enemyId)).Sum(SpawnPointThread.CountOf);
        while (cousins.Count < Math.Min((int)a, coming)) cousins.Add(Rng.Game.Range(0, coming));
    }

    void Grow(UnitSpawnData enemy)
    {
        if (!cousins.Contains(enemy.gId)) return;
        enemy.isMiniBoss = true;
        SoundManager.PlaySoundGamePlay("mini_boss");
    }
}

/// <summary>Envious Guests: the more there is to break, the tougher they are.</summary>
sealed class Mutator14() : DailyChallengeBase(14)
{
    readonly RPGStatModifier envy = new(RPGStatModType.BasePercent);

    protected override void OnInit() => LastingBonuses.Add(this, IsGloam, RPGStatType.Health, envy);

    protected override void OnStartNight() => envy.Value = a * BuildingService.buildingDict.Values
        .Where(building => building.Unit.Object.ActiveInHierarchy && !building.isDependency && !(Tier == 1 && (building.Is(UnitTag.Farm) || building.Is(UnitTag.SmallWall))))
        .Sum(building => building.Level);
}

/// <summary>A Taste for Bricks: they hit harder for each level of a building that falls. Only at the first tier they forget it over the day.</summary>
sealed class Mutator15() : DailyChallengeBase(15)
{
    readonly RPGStatModifier appetite = new(RPGStatModType.BasePercent);
    int eaten;

    protected override void Hear(Listeners battle) => battle.Add(EventName.GamePlay.BuildingDie, building => appetite.Value = a * (eaten += building.Level));
    protected override void OnInit() => LastingBonuses.Add(this, IsGloam, RPGStatType.Attack, appetite);

    protected override void OnStartNight()
    {
        eaten = 0;
        if (Tier == 1) appetite.Value = 0;
    }
}

/// <summary>Turncoats: some who step out of the door at night are one of the others.</summary>
public sealed class Mutator20() : DailyChallengeBase(20)
{
    protected override void Hear(Listeners battle) => battle.Add(EventName.GamePlay.TroopsSpawn, troop => { if (U.IsTrigger(a)) Turn(troop).Forget($"{troop} changes sides"); });

    static async Task Turn(TroopsDataContainer troop)
    {
        await Wait.Frames(1, SceneLoadAsync.WhileScene);
        int[] kinds = [.. (ModeService.GetSpawnDataByWave()?.enemies ?? []).Select(entry => entry.enemyId).Where(id => !U.IsBoss(id)).Distinct()];
        if (!BattleManager.IsNight || BattleManager.IsWinWave || kinds.Length == 0 || BattleManager.IsDie(troop)) return;
        var place = troop.UnitTransform.Position;
        troop.HealthChange(-float.MaxValue);
        EnemyAbility.Summon(Rng.Game.Pick(kinds), ModeService.GetEnemyLevelMax(ModeService.CurrentStage), place);
    }
}

/// <summary>And Then a Hen: some of those who go to bed come back as a bird.</summary>
public sealed class Mutator21() : DailyChallengeBase(21)
{
    static EnemyChickenInvasionCollection? Birds => Assets.Load<EnemyChickenInvasionCollection>();

    internal override int NumbersAt(int tier) => 2;

    protected override void Hear(Listeners battle) => battle.Add(EventName.GamePlay.EnemyDie, Return);

    protected override void OnInit()
    {
        foreach (var stat in (RPGStatType[])[RPGStatType.AttackSpeed, RPGStatType.MoveSpeed])
            LastingBonuses.Add(this, unit => IsGloam(unit) && Birds?.IsChicken(unit.UnitId) == true, stat, new(RPGStatModType.BasePercent, b));
    }

    void Return(EnemyDataContainer fallen)
    {
        if (Birds is not { } birds || birds.IsChicken(fallen.UnitId) || !U.IsTrigger(a)) return;
        Show(fallen.UnitTransform.Position);
        EnemyAbility.Summon(birds.GetChickenId(fallen.UnitId), fallen.Level, fallen.UnitTransform.Position);
    }
}

/// <summary>Thick Pillows: the first hits do nothing, and until then they walk faster.</summary>
sealed class Mutator22() : DailyChallengeBase(22)
{
    internal override int NumbersAt(int tier) => 2;

    protected override void OnInit()
    {
        var haste = new RPGStatModifier(RPGStatModType.BasePercent, b, this);
        if (EffectFactory.Get(EffectID.BlockDamage) is { } pillow)
            LastingBonuses.Add(this, IsGloam, pillow.SetValue(a, 0, this,
                afterAddEffect: unit => BattleManager.BonusStats(unit, RPGStatType.MoveSpeed, haste), afterRemoveEffect: unit => BattleManager.RemoveStat(unit, RPGStatType.MoveSpeed, haste)));
    }
}
