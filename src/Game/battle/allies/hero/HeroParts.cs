namespace Lanternhold;

/// <summary>The hero's blow is that of the weapon in his hand.</summary>
public sealed class HeroAbility : ICharacterAbility
{
    public override void OnInit() => unit.Observer.StartListening(UnitEventName.DoAttack, WeaponServiceInGame.OnPassive);
    public override void RemoveUnit() => unit.Observer.StopListening(UnitEventName.DoAttack, WeaponServiceInGame.OnPassive);
}

/// <summary>What blows and skills find of the hero.</summary>
public sealed class HeroPhysics : ICharacterPhysic;

/// <summary>The hero's health bar stays when the night is over.</summary>
public sealed class HeroView : CharacterBaseView
{
    protected override void FinishNight() { }
}
