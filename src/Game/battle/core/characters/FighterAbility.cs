namespace Lanternhold;

/// <summary>
/// What a character does at the moment of its blow. Its clip says when that is; how often follows from the attack speed.
/// </summary>
public abstract class FighterAbility : ICharacterAbility
{
    protected const float ShotSpeed = 10;
    const float ArmLength = 0.7f;

    /// <summary>What is seen of the blow, or flies.</summary>
    [Field] public Template? effectTemplate;

    /// <summary>What is heard of it.</summary>
    [Field] public SoundGamePlay blowSound = SoundGamePlay.sword_clang, shotSound = SoundGamePlay.arrow_shoot_1;

    BezierAttack? shots;
    Listeners? heard;

    /// <inheritdoc cref="UnitObserver.Target"/>
    protected UnitBattleInterface? Target => unit.Observer.Target;

    /// <summary>Where its blows and shots begin.</summary>
    protected SceneObject Hand => passivePoint ?? Object;

    public override void OnInit()
    {
        if (heard == null) Hear(heard = []);
        heard.Begin(unit.Observer);
    }

    public override void RemoveUnit() => heard?.End();

    /// <summary>What it hears of its unit, from its coming to its end.</summary>
    protected virtual void Hear(Listeners own) => own.Add(UnitEventName.DoAttack, OnAttack);

    protected virtual void OnAttack() { }

    protected virtual void Strike(UnitBattleInterface? target, Template? effect = null, float rate = 1)
    {
        SoundManager.Play(blowSound);
        // another may have been faster
        if (BattleManager.IsDie(target)) return;
        BattleManager.TakeDamage(unit, target, rate);
        ShowHit(target, effect ?? effectTemplate);
    }

    /// <summary>Whoever is hit flinches; a building is hit where the striker stands.</summary>
    void ShowHit(UnitBattleInterface target, Template? effect)
    {
        var (place, isBuilding) = (target.UnitTransform.Position, target.UnitId.IsBuilding());
        if (isBuilding)
        {
            var way = place - Object.Position;
            place = Hand.Position + way.Direction() * MathF.Min(way.Length() / 2, ArmLength);
        }
        if (PoolService.Spawn<EffectView>(effect, place) is { } seen) seen.victim = isBuilding || !target.Unit.Exists() ? null : target.Unit.Get<Animator>();
    }

    /// <summary>A shot that hits when it lands, if its target is still there.</summary>
    protected virtual void Shoot(UnitBattleInterface? target, Template? shot = null, Action? landed = null) => Send(target, shot, ShotSpeed, null, landed, false);

    /// <summary>The same for shots that do something else where they land; some of them also when their target has fallen meanwhile.</summary>
    protected void Send(UnitBattleInterface? target, Template? shot, Action<Vector2> hit, float speed = ShotSpeed, bool bursts = false) =>
        Send(target, shot, speed, hit, null, bursts);

    void Send(UnitBattleInterface? target, Template? shot, float speed, Action<Vector2>? hit, Action? landed, bool bursts)
    {
        SoundManager.Play(shotSound);
        if (target == null || PoolService.Spawn<AutoDisable>(shot ?? effectTemplate, Hand.Position) is not { } projectile) return;
        FighterShot.Send(shots ??= new(), unit, target, projectile, speed, hit, landed, bursts);
    }

    protected void PauseShots() => shots?.Pause();
    protected void ResumeShots() => shots?.Resume();
}
