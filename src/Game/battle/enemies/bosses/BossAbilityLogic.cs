namespace Lanternhold;

/// <summary>The clip that a boss is asked to show.</summary>
public sealed record BossGuildAnimatorDataDelivery(string animationName, float speed = 1, bool isLoop = false)
{
    /// <summary>For a boss with company: the boss shows it, and nobody else.</summary>
    public bool isHeadAmin { get; init; } = true;
}

/// <summary>
/// A skill that strikes when the boss's own movement says so: it shows where, the boss plays the clip of the skill, and at the clip's mark it happens.
/// The mark is meant for all such skills that the boss has.
/// </summary>
public abstract class BossAbilityLogic(BossAbilityType type, string animationName) : BossAbilityBase(type)
{
    /// <summary>What strikes, and what warns of it: where that could not be laid, nothing does.</summary>
    protected Use vfx, indicator;

    Listeners? own;

    protected override void OnInit() => (own ??= new() { { UnitEventName.ExecuteSkill, Execute } }).Begin(unit.Observer);
    protected override void OnRemove() => own?.End();

    public override void Active()
    {
        Channel();
        unit.Observer.Emit(UnitEventName.BossGuildPlayAnimSkill, new BossGuildAnimatorDataDelivery(animationName, calmly));
        ShowIndicator();
        Cool();
        OnActive();
    }

    /// <summary>He moves no faster: so who sees the mark has more than a second.</summary>
    const float calmly = .75f;

    protected virtual float ScaleIndicator => 1;
    protected virtual float ScaleMainVfx => 1;

    /// <summary>Where it will strike.</summary>
    protected virtual Vector2 Target => Place;

    /// <summary>In which direction, in degrees.</summary>
    protected float Turn;

    /// <summary>How long it lasts; 0 for what its template says.</summary>
    protected virtual float Duration => 0;

    protected virtual void ShowIndicator() => indicator = new(Lay("_indicator", Target, scale: ScaleIndicator, turn: Turn)?.Object);

    protected virtual void Execute()
    {
        vfx.End();
        Run().Forget($"{type} of {unit}");

        async Task Run()
        {
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            if (!Goes || indicator.Thing == null) return;
            vfx = new(Lay("", Target, OnTriggerAction, ScaleMainVfx, Duration, turn: Turn)?.Object);
            indicator.End();
        }
    }

    /// <summary>It has met somebody.</summary>
    protected virtual void OnTriggerAction(UnitBattleInterface target) { }

    /// <summary>Where the boss spits from.</summary>
    protected SceneObject Mouth => unit.View.Place(UnitView.ActivePoint);
}
