namespace Lanternhold;

/// <summary>The animation of a unit: turns its commands into clips, and the marks of the clips into its events.</summary>
public abstract class ICharacterAnim : Component
{
    public UnitBattleInterface unit = null!;

    public void SetUnit(UnitBattleInterface unit)
    {
        this.unit = unit;
        OnInit();
    }

    public abstract void OnInit();
    public abstract void RemoveUnit();
    public abstract void RunAnimationWithName(string nameAnim, float speed = 1, bool loop = true);
    public abstract UnitEventName.UnitStatus GetStatus();

    /// <summary>The nightly command of a scarecrow.</summary>
    public void UpdateForScareRow()
    {
        if (BattleManager.IsDie(unit)) return;
        if (unit.GetDetectTarget() != null && !EffectInGameService.IsCC(unit) && unit.GetTargetToAttack() is { } target)
            unit.Observer.Attack(target);
        else unit.Observer.Idle();
    }
}

/// <inheritdoc/>
public class CharacterAnimator : ICharacterAnim
{
    static readonly Dictionary<string, Event> marks = new()
    {
        ["DoAttack"] = UnitEventName.DoAttack, ["DoAttack2"] = UnitEventName.DoAttack2, ["OnStartAtk"] = UnitEventName.StartAttack,
        ["OnEndAtk"] = UnitEventName.EndAttack, ["OnStartAnimAttack"] = UnitEventName.StartAnimAttack, ["DoCastSkill"] = UnitEventName.ExecuteSkill,
        ["Die"] = UnitEventName.DieEnd, ["DieEnd"] = UnitEventName.DieEnd,
    };

    [Field(Required = true)] public Animator animator = null!;

    protected UnitEventName.UnitStatus status;

    /// <summary>Length of the blow at the clip's own speed.</summary>
    protected float attackDuration;
    Vector2 scaleDefault, scaleRuntime;
    Listeners? heard;

    public override void OnCreate()
    {
        scaleDefault = scaleRuntime = animator.Object.LocalScale;
        animator.Marked += Tell;
    }

    public override void OnEnable() => attackDuration = animator.Length("Attack");

    public override void OnDisable() => animator.Object.LocalScale = scaleRuntime = scaleDefault;

    /// <summary>A mark of the clip was passed.</summary>
    protected virtual void Tell(string mark)
    {
        if (unit != null && marks.TryGetValue(mark, out var id)) unit.Observer.Emit(id);
    }

    public override void OnInit()
    {
        if (heard == null)
            Hear(heard = new()
            {
                { UnitEventName.Die, DieAnim }, { UnitEventName.Move, MoveAnim }, { UnitEventName.Idle, IdleAnim },
                { UnitEventName.Attack, AttackAnim }, { UnitEventName.Rotate, Rotate }, { UnitEventName.Skill, SkillAnim },
                { UnitEventName.PauseAnimation, PauseAnimation }, { UnitEventName.ResumeAnimation, ResumeAnimation },
                { UnitEventName.UpdateScale, ScaleUnitUpdate },
            });
        heard.Begin(unit.Observer);
        ScaleUnitUpdate();
    }

    /// <summary>What it hears of its unit beside the usual.</summary>
    protected virtual void Hear(Listeners own) { }

    public override void RemoveUnit() => heard?.End();

    /// <summary>Commands come every step; the clip that plays goes on.</summary>
    public override void RunAnimationWithName(string nameAnim, float speed = 1, bool loop = true)
    {
        animator.Speed = speed;
        animator.Play(nameAnim);
        status = nameAnim switch
        {
            "Attack" => UnitEventName.UnitStatus.Attack,
            "Idle" => UnitEventName.UnitStatus.Idle,
            "Move" => UnitEventName.UnitStatus.Move,
            "Die" => UnitEventName.UnitStatus.Die,
            _ => status,
        };
    }

    public override UnitEventName.UnitStatus GetStatus() => status;

    protected virtual void IdleAnim() => RunAnimationWithName("Idle");
    protected virtual void SkillAnim() => RunAnimationWithName("Skill");
    protected virtual void DieAnim() => RunAnimationWithName("Die", Get<CharacterBaseView>()?.falls ?? 1);

    protected virtual void MoveAnim()
    {
        var move = (unit as CharacterContainer)?.move;
        if (move is { IsWaiting: true })
        {
            IdleAnim();
            return;
        }
        var speed = move?.Speed ?? unit.GetStat(RPGStatType.MoveSpeed);
        RunAnimationWithName("Move", speed > 0 ? speed : 1);
    }

    protected virtual void AttackAnim()
    {
        var speed = unit.GetStat(RPGStatType.AttackSpeed);
        RunAnimationWithName("Attack", speed >= 0 ? attackDuration * speed : attackDuration);
    }

    protected virtual void PauseAnimation() => animator.Paused = true;

    /// <summary>Something that held it is over; another ice or a halt of time may still do so, though not in death.</summary>
    protected virtual void ResumeAnimation() => animator.Paused = unit.CurrentHealth > 0 && EffectInGameService.IsStill(unit);

    /// <summary>Turns to the left (true) or right, unless time stands still for the unit.</summary>
    protected virtual void Rotate(bool left)
    {
        if (CanTurn) animator.Object.LocalScale = new Vector2(left ? -scaleRuntime.X : scaleRuntime.X, scaleRuntime.Y);
    }

    protected virtual bool CanTurn => unit.State is { isTimeStop: false } && unit.CurrentHealth > 0;

    protected virtual void ScaleUnitUpdate()
    {
        var size = unit.GetStat(RPGStatType.ScaleUnit);
        scaleRuntime = animator.Object.LocalScale = scaleDefault * (size == 0 ? 1 : size);
    }

    /// <summary>Has its figure fetched, see <see cref="Memory"/>.</summary>
    public void Fetch() => Memory.Fetch(animator, 5);
}
