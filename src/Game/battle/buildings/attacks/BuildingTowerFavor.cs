namespace Lanternhold;

/// <summary>A shooter whom a favor puts on a building for the night. He goes with the night, or when the building falls.</summary>
public sealed class BuildingTowerFavor : Component
{
    static readonly BezierAttack attack = new();

    DetectUnitInCircle? detect;
    ProgressThread? thread;
    Listeners? heard, night;
    UnitBattleInterface? unit;

    [Field(Required = true)] public Template bullet = null!;
    [Field(Required = true)] public Animator animator = null!;

    /// <summary>What an arrow does to whom it meets.</summary>
    public Action<UnitBattleInterface>? Hit;

    public void SetUnit(UnitBattleInterface building)
    {
        unit = building;
        (heard ??= new() { { UnitEventName.Die, Leave } }).Begin(building.Observer);
        (night ??= new() { { EventName.GamePlay.FinishNight, Leave } }).Begin(EventGamePlayManager);
    }

    void Leave() => Object.SetActive(false);

    public override void OnDisable()
    {
        heard?.End();
        night?.End();
        FinishNight();
    }

    /// <summary>Each has a pace of his own, a little off the one given.</summary>
    public void StartNight(float radius, float atkCooldown, float timeToCheck)
    {
        detect ??= new(Object, GameConstant.Faction.Gloam);
        (detect.radius, detect.timerToCheckUpdate) = (radius, timeToCheck);
        thread = ThreadService.IntervalInBattle(thread, Rng.Game.Range(atkCooldown - .2f, atkCooldown + .2f), nameof(BuildingTowerFavor)).Subscribe(Attack).AddTo(this).Start();
    }

    public void FinishNight() => thread?.Dispose();

    void Attack()
    {
        // a larger building has room for more arrows
        var targets = detect!.GetTargetList(unit == null ? 1 : 1 + unit.Level + (int)unit.GetStat(RPGStatType.BuildingTargetCount));
        if (targets.Count == 0) return;
        SoundManager.PlaySoundGamePlay("arrow_shoot_1");
        animator.Restart("Attack");
        foreach (var target in targets)
        {
            var arrow = PoolService.Spawn<AutoDisable>(bullet, Object.Position);
            attack.Run(target, arrow?.Object, 10, () => { Hit?.Invoke(target); Land(arrow); }, () => Land(arrow));
        }
    }

    static void Land(AutoDisable? arrow)
    {
        if (!arrow.Exists()) return;
        arrow.ShowImpact(arrow.Object.Position);
        PoolService.Despawn(arrow);
    }
}
