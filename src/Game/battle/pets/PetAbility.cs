namespace Lanternhold;

/// <summary>The blow and the skill of a pet, one after the other as they are ready: what has waited longest comes first.</summary>
public sealed class PetAbility : ICharacterAbility
{
    Listeners? heard;
    PetSkillLogic[] skills = [];
    PetSkillLogic? current;

    /// <summary>In the middle of one.</summary>
    public bool IsBusy => current != null;

    /// <summary>Where its shots begin.</summary>
    internal SceneObject Hand => passivePoint ?? Object;

    PetAnimator Motion => (PetAnimator)((PetDataContainer)unit).anim!;

    public override void OnInit()
    {
        current = null;
        skills = PetSkillFactory.Make((PetDataContainer)unit);
        (heard ??= new() { { UnitEventName.Attack, Use }, { UnitEventName.DoAttack, Execute }, { UnitEventName.EndAttack, Stop } }).Begin(unit.Observer);
    }

    public override void RemoveUnit() => heard?.End();

    /// <summary>All are ready again. What lasts the whole night begins now.</summary>
    public void StartNight()
    {
        Stop();
        foreach (var skill in skills) skill.Dusk();
    }

    void Use()
    {
        if (current != null) return;
        foreach (var skill in skills) if (skill.ReadyAt <= Time.Now && (current == null || skill.ReadyAt < current.ReadyAt)) current = skill;
        if (current != null) Motion.Show(current.Clip, current.IsQuick);
        else Motion.RunAnimationWithName("Idle");
    }

    void Execute() => current?.Execute(unit.Observer.Target);

    /// <summary>It is over, or something came between.</summary>
    public void Stop()
    {
        current?.Rest();
        current = null;
    }
}
