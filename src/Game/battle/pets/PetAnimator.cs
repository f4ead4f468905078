namespace Lanternhold;

/// <summary>Its legs keep up with the hero; what it does in a fight says its <see cref="PetAbility"/>.</summary>
public sealed class PetAnimator : CharacterAnimator
{
    /// <summary>World units a second for which its steps are drawn.</summary>
    const float pace = 3.2f;

    protected override void Tell(string mark)
    {
        if (mark.StartsWith("PetExecute", StringComparison.Ordinal)) unit.Observer.Emit(UnitEventName.DoAttack);
        else if (mark.StartsWith("PetEnd", StringComparison.Ordinal)) unit.Observer.Emit(UnitEventName.EndAttack);
    }

    protected override void MoveAnim()
    {
        if ((unit as CharacterContainer)?.move is { IsWaiting: true }) IdleAnim();
        else RunAnimationWithName("Move", MathF.Max(1, (BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed) ?? 0) / pace));
    }

    protected override void AttackAnim() { }

    /// <param name="isQuick">As quick as it strikes; else as it was drawn.</param>
    public void Show(string clip, bool isQuick) =>
        RunAnimationWithName(clip, isQuick && unit.GetStat(RPGStatType.AttackSpeed) is >= 0 and var speed ? attackDuration * speed : 1);
}
