namespace Lanternhold;

/// <summary>What a collider belongs to: every contact and query turns into a unit through this.</summary>
public interface IUnitBody
{
    UnitBattleInterface? UnitOfBody { get; }
}

public static class UnitBodies
{
    /// <summary>Whom it belongs to; nothing for what is no unit.</summary>
    public static UnitBattleInterface? Unit(this Collider collider) => collider.Object.Get<IUnitBody>()?.UnitOfBody;

    public static bool IsHero(this Collider collider) => BattleManager.mainHero is { } hero && collider.Unit() == hero;
}

/// <summary>Ties the collider of a character to its unit.</summary>
public class ICharacterPhysic : Component, IUnitBody
{
    Collider? collider;

    public UnitBattleInterface? UnitOfBody { get; private set; }

    public void SetUnit(UnitBattleInterface unit)
    {
        UnitOfBody = unit;
        OnInit();
        collider = Get<Collider>();
    }

    public virtual void OnInit() { }
    public virtual void RemoveUnit() => UnitOfBody = null;

    /// <summary>A unit without collider takes no part in contacts and is found by nobody.</summary>
    public void SetActiveCollider(bool isActive) { if (collider.Exists()) collider.Enabled = isActive; }

    public T? GetUnitBattleInterface<T>() where T : class, UnitBattleInterface => UnitOfBody as T;
}
