namespace Lanternhold;

/// <summary>
/// A cannon that a favor puts on the castle's roof. It is no building and nobody can hit it; by night it shoots at random at whoever is in reach,
/// and splashes those around.
/// </summary>
public sealed class Cannon : Component
{
    /// <summary>From the shot until it is aimed, until it is seen, until it hurts; in real time.</summary>
    const float delayDrop = .2f, delayDealDamage = .1f, delayBurst = .45f;
    const int splashed = 10;

    readonly List<IUnitBody> near = [];
    DetectUnitInCircle? detect;
    ProgressThread? thread;
    Listeners? heard;
    CannonConfig config = new();
    object? source;

    [Field(Required = true)] public Animator animator = null!;
    [Field(Required = true)] public Template impact = null!;

    /// <param name="source">Whom its damage is credited to.</param>
    public void SetData(CannonConfig config, object? source = null)
    {
        (this.config, this.source) = (config, source);
        detect ??= new(Object, GameConstant.Faction.Gloam) { timerToCheckUpdate = .15f };
        detect.radius = Math.Max(1, config.GetStat(RPGStatType.AttackRange));
        (heard ??= new() { { EventName.GamePlay.StartNight, WaitForTarget }, { EventName.GamePlay.FinishNight, Rest } }).Begin(EventGamePlayManager);
    }

    public override void OnCreate() => animator.Marked += mark => { if (mark == "DoAttack") OnAttack().Forget($"The shot of {this}"); };

    public override void OnDisable()
    {
        heard?.End();
        Rest();
    }

    void Rest() => thread?.Dispose();

    /// <summary>Without anybody in reach it looks out once a second, and shoots at once when somebody comes.</summary>
    void WaitForTarget() => thread = Every(1, () =>
    {
        if (!Shoot()) return;
        thread = Every(config.GetStat(RPGStatType.AttackSpeed), () => { if (!Shoot()) WaitForTarget(); });
    });

    ProgressThread Every(float seconds, Action act) => ThreadService.IntervalInBattle(thread, seconds, nameof(Cannon)).Subscribe(act).AddTo(this).Start();

    bool Shoot()
    {
        if (detect!.GetTarget() is not { } first) return false;
        animator.Aim = (first.UnitTransform.Position - Object.Position).Angle();
        animator.Restart("Attack");
        return true;
    }

    async Task OnAttack()
    {
        await Wait.Seconds(delayDrop, Clock.Unscaled, WhileActive);
        if (detect!.GetAny() is not { } target) return;
        SoundManager.PlaySoundGamePlay("cannon_fires");
        await Wait.Seconds(delayDealDamage, Clock.Unscaled, WhileActive);
        var (place, radius) = (target.UnitTransform.Position, config.GetStat(RPGStatType.SkillRadius));
        PoolService.Spawn<BattleComponent>(impact, place).StartLogic(null, radius: radius);
        await Wait.Seconds(delayBurst, Clock.Unscaled, WhileActive);
        var damage = config.GetStat(RPGStatType.Attack);
        U.GetNearTargets(target.UnitTransform.Position, radius, GameConstant.Faction.Gloam, splashed, near, body => body.UnitOfBody is { CurrentHealth: > 0 } unit && unit != target);
        foreach (var body in near) BattleManager.TakeDamageRaw(damage, body.UnitOfBody, damageType: DamageType.RangedDamage, source: source);
        BattleManager.TakeDamageRaw(damage, target, damageType: DamageType.RangedDamage, source: source);
    }
}

/// <summary>What a cannon can do: Attack, AttackSpeed (seconds between two shots), AttackRange and SkillRadius.</summary>
public sealed class CannonConfig(params StatModel[] stats)
{
    public RPGStatCollection Stats { get; } = StatManager.InitNewStatCollection(BattleManager.ConvertRPGStat(stats));
    public float GetStat(RPGStatType type) => Stats.GetValue(type);
}

/// <summary>Where cannons stand on the castle.</summary>
public sealed class CannonAnchor : Component
{
    [Field] public List<SceneObject> cannonAnchor = [];

    /// <summary>The first free place, else the first.</summary>
    public SceneObject GetEmptyAnchor() => cannonAnchor.Find(place => place.Children.Count == 0) ?? cannonAnchor[0];
}
