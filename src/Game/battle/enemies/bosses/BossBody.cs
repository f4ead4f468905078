namespace Lanternhold;

/// <summary>
/// The clips of a boss: it strikes with one hand, then with the other, and always ends the movement of a skill. Its steps are felt, its blows are heard coming.
/// </summary>
public sealed class BossAnimator : CharacterAnimator
{
    /// <summary>What is seen below its feet.</summary>
    [Field] public Template? step;

    bool isSecondBlow, isSkillNamed, isCasting;

    /// <summary>It is in the middle of a skill.</summary>
    public bool IsBusy => isCasting && unit.CurrentHealth > 0 && !EffectInGameService.IsCC(unit);

    protected override bool CanTurn => base.CanTurn && !IsBusy;

    protected override void Hear(Listeners own) => own.Add(UnitEventName.BossGuildPlayAnimSkill, NamedSkill);

    public override void OnInit()
    {
        base.OnInit();
        (isSecondBlow, isSkillNamed, isCasting) = (false, false, false);
    }

    void NamedSkill(BossGuildAnimatorDataDelivery asked) => Cast(asked.animationName, asked.speed, named: true);

    protected override void SkillAnim() => Cast("Skill", 1, named: false);

    void Cast(string state, float speed, bool named)
    {
        (animator.Speed, isSkillNamed) = (speed, named);
        isCasting = animator.Restart(state);
    }

    public override void RunAnimationWithName(string nameAnim, float speed = 1, bool loop = true)
    {
        if (IsBusy) return;
        isCasting = false;
        base.RunAnimationWithName(nameAnim, speed, loop);
    }

    protected override void AttackAnim()
    {
        var blow = isSecondBlow ? "attack2" : "Attack";
        RunAnimationWithName(blow, animator.Length(blow) * unit.GetStat(RPGStatType.AttackSpeed));
        if (!isCasting) status = UnitEventName.UnitStatus.Attack;
    }

    protected override void Tell(string mark)
    {
        switch (mark)
        {
            case "OnStepF" or "OnStepB": Step(); return;
            case "OnSwing": SoundManager.PlaySoundBossAttack($"{unit.UnitId}_boss_atk_sfx"); return;
            case "OnEndAtk": isSecondBlow = !isSecondBlow; break;
            case "OnEndAnimSkill": isCasting = false; break;
            // other skills begin as soon as they are cast
            case "DoCastSkill" when !isSkillNamed: return;
        }
        base.Tell(mark);
    }

    void Step()
    {
        SoundManager.PlaySoundBossAttack($"{unit.UnitId}_boss_step_sfx");
        PoolService.Spawn(step, Object.Position);
    }
}

/// <summary>Walks in strides: fast while a foot is in the air, slow when it lands.</summary>
public sealed class BossMove : EnemyMove
{
    [Field(Required = true)] public BossAnimator motion = null!;

    /// <summary>0 glides, 1 stands still at each step.</summary>
    [Field] public float stride = 0.6f;

    double lastStep;

    public override void OnCreate()
    {
        base.OnCreate();
        motion.animator.Marked += mark => { if (mark is "OnStepF" or "OnStepB") lastStep = Time.Now; };
    }

    protected override bool GoesPastAll => Get<BossTrick>() is { IsIgnored: true };

    protected override void OnMovement(UnitBattleInterface? target)
    {
        base.OnMovement(target);
        if (motion.IsBusy) { pathAgent.MaxSpeed = 0; return; }
        var steps = (Time.Now - lastStep) * pathAgent.MaxSpeed * 2 / motion.animator.Length("Move");
        pathAgent.MaxSpeed *= 1 - stride * Exact.SinCos((float)steps * MathF.Tau).Cos;
    }
}

/// <summary>A boss speaks once, politely, when it is near enough to be heard by the hero or in the castle, and not while one of them asks for something, or says good night.</summary>
public sealed class BossView : EnemyView
{
    const float Near = 14, Speaks = 3.5f, AboveHead = 0.5f;

    bool hasSpoken;
    Listeners? own;

    public BossView() => falls = .4f;

    public override void OnInit()
    {
        base.OnInit();
        hasSpoken = false;
        (own ??= new() { { UnitEventName.BossChangePhase, Rouse } }).Begin(unit.Observer);
        if (chattingPoint != null && Get<Animator>() is { } figure) chattingPoint.LocalPosition.Y = figure.Top + AboveHead;
    }

    public override void OnFrame()
    {
        if (hasSpoken || BattleManager.IsDie(unit) || !IsNear(BattleManager.mainHero) && !IsNear(BattleManager.mainBuilding) || BossTrick.IsAnyOn || BossFall.IsHeard) return;
        hasSpoken = true;
        ChattingService.ShowDialog(ChattingType.Go, unit.UnitId, unit.View.Place(UnitView.ChattingPoint), 10001, Speaks);
    }

    public override void OnRemove()
    {
        base.OnRemove();
        own?.End();
    }

    /// <summary>It has had enough: from now on it fights in another way, and everybody notices.</summary>
    void Rouse(int phase)
    {
        if (phase < 2 || unit.CurrentHealth <= 0) return;
        Show("GamePlay/VFX/VFX_ability/boss_rouse");
        SoundManager.PlayOneShot(phase == 2 ? SoundGuildBoss.boss_phase_change_2 : SoundGuildBoss.boss_phase_change_3);
    }

    bool IsNear(UnitBattleInterface? listener) => listener != null && Vector2.Distance(listener.UnitTransform.Position, Object.Position) < Near;
}
