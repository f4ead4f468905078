namespace Lanternhold;

/// <summary>The parts of a unit's body, found once for its whole life in the pool. Any may be missing.</summary>
public sealed class UnitParts(SceneObject body)
{
    public readonly ICharacterView? view = body.GetBelow<ICharacterView>(inactive: true);
    public readonly ICharacterAnim? anim = body.GetBelow<ICharacterAnim>(inactive: true);
    public readonly ICharacterPhysic? physic = body.GetBelow<ICharacterPhysic>(inactive: true);
    public readonly ICharacterDetectTarget? detectTarget = body.GetBelow<ICharacterDetectTarget>(inactive: true);
    public readonly ICharacterAttackTarget? detectToAttackTarget = body.GetBelow<ICharacterAttackTarget>(inactive: true);
    public readonly ICharacterMove? move = body.GetBelow<ICharacterMove>(inactive: true);
    public readonly ICharacterAbility? ability = body.GetBelow<ICharacterAbility>(inactive: true);
}
