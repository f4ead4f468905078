namespace Lanternhold;

/// <summary>What a unit does when it strikes or uses a skill.</summary>
public abstract class ICharacterAbility : Component
{
    /// <summary>Where its skill, its blow and its shots begin; unset ones stay unbound.</summary>
    [Field] public SceneObject? activePoint, passivePoint, muzzlePoint;

    public UnitBattleInterface unit = null!;

    public void SetUnit(UnitBattleInterface unit)
    {
        this.unit = unit;
        if (activePoint != null) unit.View.BindingView(UnitView.ActivePoint, activePoint);
        if (passivePoint != null) unit.View.BindingView(UnitView.PassivePoint, passivePoint);
        if (muzzlePoint != null) unit.View.BindingView(UnitView.CastPoint, muzzlePoint);
        OnInit();
    }

    public abstract void OnInit();
    public abstract void RemoveUnit();
}
