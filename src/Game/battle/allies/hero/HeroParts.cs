namespace Lanternhold;

/// <summary>The hero's blow is that of the weapon in his hand.</summary>
public sealed class HeroAbility : ICharacterAbility
{
    readonly Listeners own = new() { { UnitEventName.DoAttack, WeaponServiceInGame.OnPassive } };

    public override void OnInit() => own.Begin(unit.Observer);
    public override void RemoveUnit() => own.End();
}

/// <summary>What blows and skills find of the hero.</summary>
public sealed class HeroPhysics : ICharacterPhysic;

/// <summary>The hero's health bar stays when the night is over, and he makes an entrance.</summary>
public sealed class HeroView : CharacterBaseView
{
    public void Appear() => Show("GamePlay/VFX/VFX_troop/appear");

    protected override void FinishNight() { }
}
