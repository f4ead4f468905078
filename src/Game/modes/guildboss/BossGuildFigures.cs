namespace Lanternhold;

/// <summary>
/// The figures of a boss: its head, other heads that come with the fourth phase, and one who comes with the third and stands beside them. Who casts a skill shows it,
/// the others breathe. Usual commands move none of them.
/// </summary>
public sealed class BossGuild100005Animator : CharacterAnimator
{
    const int withNanny = 3, withHeads = 4;

    [Field] public Animator? human;
    [Field] public List<Animator> listSubHeadAnimator = [];

    protected override void Hear(Listeners own)
    {
        own.Add(UnitEventName.BossGuildPlayAnimSkill, asked => Show(asked.animationName, asked.isHeadAmin));
        own.Add(UnitEventName.ChangePhase, ChangePhase);
        own.Add(UnitEventName.BossGuildMark, mark => { if (mark is "EndAnimSkill" or "EndAnimChangePhase") Show("idle", isHead: true); });
    }

    public override void OnCreate()
    {
        base.OnCreate();
        human?.Marked += Tell;
    }

    public override void OnInit()
    {
        base.OnInit();
        human?.Object.SetActive(false);
        foreach (var head in listSubHeadAnimator) head.Object.SetActive(false);
    }

    protected override void Tell(string mark)
    {
        if (mark == "PlayHumanAppear") Appear();
        else unit.Observer.Emit(UnitEventName.BossGuildMark, mark);
    }

    public override void RunAnimationWithName(string nameAnim, float speed = 1, bool loop = true) { }

    void Show(string clip, bool isHead)
    {
        animator.Play(isHead ? clip : "idle");
        foreach (var head in listSubHeadAnimator) if (head.IsActive) head.Play(isHead ? clip : "idle");
        if (human is { IsActive: true }) human.Play(isHead ? "idle" : clip);
    }

    void ChangePhase(int phase)
    {
        animator.Restart(phase == 1 ? "init" : "phase_change");
        if (phase < withHeads) return;
        foreach (var head in listSubHeadAnimator)
        {
            var isNew = !head.Object.ActiveSelf;
            head.Object.SetActive(true);
            head.Restart(isNew ? "init" : "phase_change");
        }
    }

    void Appear()
    {
        if (human == null || BossFight.Phase < withNanny || human.Object.ActiveSelf) return;
        human.Object.SetActive(true);
        human.Restart("appear");
    }

    /// <summary>Its body goes when the battle is decided. What was seen of it stays: it nods off at last, or looks after the one who did.</summary>
    public override void RemoveUnit()
    {
        base.RemoveUnit();
        if (!ModeService.IsShowBattleResult) return;
        foreach (var figure in (Animator?[])[animator, .. listSubHeadAnimator, human])
            if (figure is { IsActive: true } && PoolService.Spawn<Animator>("GamePlay/Misc/boss_farewell", figure.Object.Position) is { } left)
            {
                (left.rig, left.rim, left.lamplit) = (figure.rig, figure.rim, figure.lamplit);
                left.Restart(ModeService.IsWin && figure != human ? "die" : "idle");
            }
    }
}

/// <summary>A boss of many heads. From the fourth phase on the others can be hit, too.</summary>
public sealed class BossGuild100005Ability : BossGuildAbility
{
    const int withHeads = 4;

    /// <summary>How fast the rest of it breathes below the blanket while it is roused, and how fast at other times.</summary>
    const float roused = 5, calm = 1;

    [Field] public List<Enemy> heads = [];
    bool areUp;

    public override void OnInit()
    {
        areUp = false;
        base.OnInit();
    }

    protected override void OnSetUpPhase(int phase)
    {
        BossGuildArena.Instance?.Stir(phase, roused);
        if (areUp || phase < withHeads) return;
        areUp = true;
        foreach (var head in heads)
        {
            head.Get<BossGuild100005SubAbility>()!.main = unit;
            CharacterService.Spawn100005SubHead(enemy, head);
        }
    }

    protected override void EndChangePhase()
    {
        BossGuildArena.Instance?.Stir(BossFight.Phase, calm);
        base.EndChangePhase();
    }
}

/// <summary>One of its other heads. It can be hit for itself, but it is the same body that feels it.</summary>
public sealed class BossGuild100005SubAbility : EnemyAbility
{
    public UnitBattleInterface? main;

    protected override void Hear(Listeners own)
    {
        own.Add(UnitEventName.PreTakeDamage, hit => main?.Observer.Emit(UnitEventName.PreTakeDamage, hit));
        own.Add(UnitEventName.Unharmed, BossFight.Count);
        own.Add(UnitEventName.Immune, () => main?.Observer.Emit(UnitEventName.Immune));
    }
}
