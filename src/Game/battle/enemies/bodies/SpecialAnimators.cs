namespace Lanternhold;

// Enemies whose clips follow rules of their own.

/// <summary>Digs itself in before it walks, and up again before it strikes.</summary>
public sealed class Enemy11009Animator : CharacterAnimator
{
    const string Down = "Skill1", Up = "Skill2";

    string _currentAnimRunning = "Idle";
    EffectBase? channelingDown, channelingUp;

    public override void OnInit()
    {
        base.OnInit();
        _currentAnimRunning = "Idle";
        channelingDown = (channelingDown ?? EffectFactory.Get(EffectID.Channeling))?.SetDuration(1.5f, this);
        channelingUp = (channelingUp ?? EffectFactory.Get(EffectID.Channeling))?.SetDuration(1, this);
    }

    public override void RunAnimationWithName(string nameAnim, float speed = 1, bool loop = true)
    {
        if (_currentAnimRunning is "Idle" or "Attack" && nameAnim == "Move")
        {
            EffectInGameService.AddEffect(channelingDown, unit);
            base.RunAnimationWithName(_currentAnimRunning = Down, 1, loop);
            if (unit.State is { } state) state.isUnderGround = true;
            unit.Observer.Emit(UnitEventName.Skill11009MoveDown);
        }
        else if (_currentAnimRunning == "Move" && nameAnim == "Attack")
        {
            EffectInGameService.AddEffect(channelingUp, unit);
            base.RunAnimationWithName(_currentAnimRunning = Up, 1, loop);
            unit.Observer.Emit(UnitEventName.Skill11009MoveUp);
        }
        else base.RunAnimationWithName(_currentAnimRunning = nameAnim, speed, loop);
    }
}

/// <summary>Marches while it follows its leader, and presents arms when the block is complete.</summary>
public sealed class Enemy11012Animator : CharacterAnimator
{
    float currentFormation;
    EffectBase? channeling;

    protected override void Hear(Listeners own) => own.Add(UnitEventName.ChangeFormation11006, ChangeFormation);

    public override void OnInit()
    {
        base.OnInit();
        currentFormation = 0;
    }

    void ChangeFormation(float formation)
    {
        if (formation != currentFormation)
        {
            channeling ??= EffectFactory.Get(EffectID.Channeling);
            EffectInGameService.AddEffect(channeling?.SetDuration(2, this), unit);
            animator.Speed = 1;
            animator.Play(formation > currentFormation ? "Skill1" : "Skill2");
        }
        currentFormation = formation;
    }

    protected override void IdleAnim()
    {
        if (Get<Enemy11012Move>() is { IsMarching: true }) RunAnimationWithName("Move", unit.GetStat(RPGStatType.MoveSpeed)); else base.IdleAnim();
    }
}

/// <summary>Pokes at those near, with the clip of its skill.</summary>
public sealed class Enemy12003Animator : CharacterAnimator
{
    bool isMelee;

    protected override void Hear(Listeners own) => own.Add(UnitEventName.SetActiveMelee12003, SetMelee);

    public override void OnInit()
    {
        base.OnInit();
        isMelee = false;
    }

    void SetMelee(bool isMelee) => this.isMelee = isMelee;

    protected override void AttackAnim()
    {
        if (isMelee) RunAnimationWithName("Skill", animator.Length("Skill") * unit.GetStat(RPGStatType.AttackSpeed)); else base.AttackAnim();
    }
}

/// <summary>The weight of a layer of clips.</summary>
public sealed class SetLayerWeightDelivery
{
    public int index;
    public float weight;
}

/// <summary>Its blow is the clip of its skill; those on its back shoot in their own time, whatever it does.</summary>
public sealed class Enemy12005Animator : CharacterAnimator
{
    float archers;
    double nextShot;

    protected override void Hear(Listeners own)
    {
        own.Add(UnitEventName.ChangeLayerWeight, ChangeLayerWeight);
    }

    public override void OnInit()
    {
        base.OnInit();
        (archers, nextShot) = (0, 0);
    }

    void ChangeLayerWeight(SetLayerWeightDelivery layer) { if (layer.index == 1) archers = layer.weight; }

    protected override void AttackAnim() => RunAnimationWithName("Skill", animator.Length("Skill") * unit.GetStat(RPGStatType.AttackSpeed));

    public override void OnFrame()
    {
        if (archers == 0 || animator.Paused || Time.Now < nextShot || unit == null || BattleManager.IsDie(unit)) return;
        nextShot = Time.Now + 1 / MathF.Max(0.1f, unit.GetStat(RPGStatType.AttackSpeed));
        unit.Observer.Emit(UnitEventName.DoAttack2);
    }
}
