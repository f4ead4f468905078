namespace Lanternhold;

/// <summary>The health bar of an enemy. Whoever falls is out of the battle before anybody else hears of it.</summary>
public sealed class EnemyView : CharacterBaseView
{
    protected override void OnDie() => BattleManager.RemoveUnitBattle(unit);
}

/// <summary>What blows and skills find of an enemy. Whoever was hidden in its last life shows itself again.</summary>
public sealed class EnemyPhysics : ICharacterPhysic
{
    public override void OnInit() { if (Get<Collider>() is { } body) body.Enabled = true; }
}
