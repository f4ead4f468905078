namespace Lanternhold;

/// <summary>The body of a troop or a scarecrow.</summary>
public class Troop : Fighter;

/// <summary>The health bar of a troop. Whoever falls is out of the battle before anybody else hears of it.</summary>
public class TroopView : CharacterBaseView
{
    protected override void OnDie() => BattleManager.RemoveUnitBattle(unit);
}

/// <summary>What blows, skills and the hero's call find of a troop.</summary>
public sealed class TroopPhysics : ICharacterPhysic;
