namespace Lanternhold;

/// <summary>The body of a troop or a scarecrow.</summary>
public class Troop : Fighter;

/// <summary>The health bar of a troop, and how it comes and needs a rest. Whoever falls is out of the battle before anybody else hears of it.</summary>
public sealed class TroopView : CharacterBaseView
{
    public override void OnInit()
    {
        base.OnInit();
        Show("GamePlay/VFX/VFX_troop/appear");
    }

    protected override void OnDie()
    {
        BattleManager.RemoveUnitBattle(unit);
        Vanish("GamePlay/VFX/VFX_troop/leave");
    }
}

/// <summary>What blows, skills and the hero's call find of a troop.</summary>
public sealed class TroopPhysics : ICharacterPhysic;
