namespace Lanternhold;

/// <summary>
/// The keep of the hedges sows traps around itself, each night anew. Thorns prick as long as somebody stands in them, and wither; irons bite and hold;
/// a beetroot bursts over all who are near, and whoever wears beetroot walks slowly. Only the beetroot minds those who fly.
/// </summary>
public sealed class BuildingSet2CastleView : BuildingSetBaseView
{
    const string path = "GamePlay/BuildingSet/building_set_2_";
    const float nearest = 4;
    const int tries = 21;

    readonly EffectBase slowEffect = EffectFactory.Get(EnumBase.EffectID.Slow)!, rootEffect = EffectFactory.Get(EnumBase.EffectID.Root)!;
    readonly List<BattleComponent> thorns = [];
    ProgressThread? threadDealDmg;
    float castleAtk;

    float trapSpawnRange => config[0];
    int numberOfThornTrap => (int)config[1];
    float thornTrapDmgPercent => config[2];
    int numberOfIronTrap => (int)config[3];
    float ironTrapDmgPercent => config[4];
    float ironTrapRootDuration => config[5];
    int numberOfBloodTrap => (int)config[6];
    float bloodTrapExplodeDmgPercent => config[7];
    float bloodTrapSlowPercent => config[8];
    float bloodTrapSlowDuration => config[9];
    float thornTrapScale => config[10];
    float ironTrapScale => config[11];
    float bloodTrapScale => config[12];
    float timeDelayThornTrapDisappear => config[13];
    float radiusBloodExplosion => config[14];
    float intervalThornTrapDealDamage => config[15];

    protected override void OnStartLogic()
    {
        slowEffect.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, -MathF.Abs(bloodTrapSlowPercent), bloodTrapSlowDuration, Building);
        rootEffect.SetDuration(ironTrapRootDuration, Building, path + "tower_trap");
    }

    protected override void OnStopLogic() => Stop();
    public override void OnFinishNight() => Stop();

    public override void OnStartNight()
    {
        castleAtk = Building.GetStat(RPGStatType.RangeDamage);
        for (var i = 0; i < numberOfThornTrap; i++) SowThorns();
        if (Building.Level >= 2) for (var i = 0; i < numberOfIronTrap; i++) SowIron();
        if (Building.Level >= 3) for (var i = 0; i < numberOfBloodTrap; i++) SowBeetroot();
        threadDealDmg = ThreadService.IntervalInBattle(threadDealDmg, intervalThornTrapDealDamage, nameof(BuildingSet2CastleView)).Subscribe(PrickAll).AddTo(this).Start();
    }

    void Stop()
    {
        threadDealDmg?.Dispose();
        thorns.Clear();
    }

    // ---- the traps

    void SowThorns()
    {
        if (Sow("castle_thorn_trap", thornTrapScale, BuildingSetWallAreaView.Fliers, Step, timeDelayThornTrapDisappear,
            place => Show("castle_thorn_trap_disappear", place, thornTrapScale)) is { } trap) thorns.Add(trap);
    }

    void SowIron() => Sow("castle_iron_trap", ironTrapScale, BuildingSetWallAreaView.Fliers, enemy =>
    {
        Hit(enemy, ironTrapDmgPercent);
        EffectInGameService.AddEffect(rootEffect, enemy);
    }, 0, place => Show("castle_iron_trap_explosion", place, ironTrapScale));

    void SowBeetroot() => Sow("castle_blood_trap", bloodTrapScale, null, null, 0, place => Show("castle_blood_explosion", place, radiusBloodExplosion, enemy =>
    {
        Hit(enemy, bloodTrapExplodeDmgPercent);
        EffectInGameService.AddEffect(slowEffect, enemy);
    }));

    /// <summary>A trap somewhere around the keep. Some seconds after the first has stepped into it, it ends; until then others may follow him.</summary>
    BattleComponent? Sow(string kind, float scale, HashSet<int>? ignored, Action<UnitBattleInterface>? hit, float seconds, Action<Vector2> end)
    {
        if (PoolService.Spawn<BattleComponent>(path + kind, Place()) is not { } trap) return null;
        var isTriggered = false;
        trap.StartLogic(Building.Unit, radius: scale, tagIgnoreCollisionSet: ignored, OnTriggerAction: enemy =>
        {
            hit?.Invoke(enemy);
            if (isTriggered) return;
            isTriggered = true;
            ThreadService.TimerInBattle(null, seconds, kind).Subscribe(() =>
            {
                var place = trap.Object.Position;
                PoolService.Despawn(trap);
                end(place);
            }).AddTo(trap).Start();
        });
        return trap;
    }

    void Show(string kind, Vector2 place, float scale, Action<UnitBattleInterface>? hit = null) =>
        PoolService.Spawn<BattleComponent>(path + kind, place).StartLogic(Building.Unit, radius: scale, OnTriggerAction: hit);

    /// <summary>Open ground, if it finds some.</summary>
    Vector2 Place()
    {
        var place = Object.Position;
        for (var i = 0; i < tries; i++)
        {
            place = Object.Position + Exact.Turn(new(Rng.Game.Range(nearest, trapSpawnRange), 0), Rng.Game.Range(0f, 360f));
            if (PathGrid.Current?.IsFree(place) != false) break;
        }
        return place;
    }

    // ---- what they do

    void Step(UnitBattleInterface enemy)
    {
        SoundManager.PlaySoundGamePlay("trap_thorn");
        Prick(enemy);
    }

    void Prick(UnitBattleInterface enemy) => Hit(enemy, thornTrapDmgPercent);

    void PrickAll()
    {
        foreach (var enemy in thorns.SelectMany(trap => trap.unitStay).Distinct().ToArray()) Prick(enemy);
    }

    void Hit(UnitBattleInterface enemy, float percent) => BattleManager.TakeDamageRaw(castleAtk * percent, enemy);
}
