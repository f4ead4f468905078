namespace Lanternhold;

/// <summary>
/// Whom the hero can hit: everybody in a circle around him, known as soon as they enter it, nearest first. He stays where he was put, so when he stands and nobody else is near,
/// his blow also finds who strikes him, or somebody of his own, a few steps outside of it.
/// </summary>
public sealed class HeroDetectToAttack : ICharacterAttackTarget
{
    const float Least = 2;

    [Field(Required = true)] public CircleCollider area = null!;

    /// <summary>World units beyond his reach, and seconds after a blow.</summary>
    const float steps = 2.5f, answers = 3;

    Listeners? game;
    float time;
    (UnitBattleInterface? By, double At) blow;

    protected override float Radius => MathF.Max(Least, unit?.GetStat(RPGStatType.AttackRange) ?? 0);
    protected override bool IsLost(UnitBattleInterface target) => BattleManager.IsDie(target);

    public override void OnCreate()
    {
        intervalTimeRefresh = Rng.Game.Range(0.2f, 0.3f);
        for (var layer = 0; layer < 32; layer++)
            Physics.SetContact(Object.Layer, layer, layer is GameConstant.Faction.Layer.Enemy or GameConstant.Faction.Layer.Fly);
    }

    public override void OnInit()
    {
        area.Enabled = false;
        (game ??= new()
        {
            { EventName.GamePlay.StartNight, UpdateRadius }, { EventName.GamePlay.LoseInNight, LoseInNight },
            { EventName.GamePlay.FinishNight, LoseInNight }, { EventName.GamePlay.Struck, Struck },
        }).Begin(Buses.EventGamePlayManager);
    }

    void Struck(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is EnemyDataContainer enemy && hit.defender is not EnemyDataContainer && !BattleManager.IsBoss(enemy) && IsWithinSteps(enemy)) blow = (enemy, Time.Now);
    }

    bool IsWithinSteps(UnitBattleInterface enemy) => DistanceTo(enemy) < Radius + steps;

    public override void RemoveUnit()
    {
        game?.End();
        LoseInNight();
    }

    public void UpdateRadius() => (area.radius, area.Enabled) = (Radius, true);

    void LoseInNight()
    {
        (area.Enabled, blow) = (false, default);
        ClearTarget();
    }

    public override void OnTriggerEnter(Collider other)
    {
        if (IsTargetValid(other.Tag) && other.Unit() is { } found && !BattleManager.IsDie(found)) AddTarget(found);
    }

    public override void OnTriggerLeave(Collider other)
    {
        if (other.Unit() is { } gone) RemoveTarget(gone);
    }

    public override void OnFrame()
    {
        time += Time.Delta;
        if (time <= intervalTimeRefresh || !area.Enabled) return;
        time = 0;
        // his reach may have grown
        area.radius = Radius;
        UpdateTargets();
        Arrange();
    }

    /// <summary>Whom the player has pointed at comes first, then a boss who sees stars, then whom an arrow shows.</summary>
    public override UnitBattleInterface? GetTarget()
    {
        if (Joystick.Prey is { } prey && seekTargets.Contains(prey)) return prey;
        foreach (var target in seekTargets) if (U.IsBoss(target.UnitId) && !BattleManager.IsDie(target) && target.Unit.Get<BossTrick>() is { IsDizzy: true }) return target;
        foreach (var target in seekTargets) if (target is EnemyDataContainer { IsWanted: true } && !BattleManager.IsDie(target)) return target;
        for (var i = 0; i < seekTargets.Count; i++) if (!BattleManager.IsDie(seekTargets[i])) return seekTargets[i];
        return area.Enabled && Time.Now < blow.At + answers && !BattleManager.IsDie(blow.By) && IsWithinSteps(blow.By!) && !Joystick.IsAsked ? blow.By : null;
    }

    /// <summary>All of them for a number below 0.</summary>
    public override List<UnitBattleInterface> GetTargetList(int count)
    {
        UpdateTargets();
        return seekTargets.GetRange(0, count < 0 ? seekTargets.Count : Math.Min(count, seekTargets.Count));
    }
}
