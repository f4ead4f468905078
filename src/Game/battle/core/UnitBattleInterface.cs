namespace Lanternhold;

/// <summary>What kind of harm a unit does; the defender's resistance follows it.</summary>
public enum DamageType { MeleeDamage, RangedDamage, Poison, Burn }

/// <summary>Habits of a unit that change how it fights or is fought.</summary>
public enum UnitAttributeType { Normal = 0, Fly = 3, Vanguard = 4, Slayer = 5, Fast = 6, Rush = 7, Vehicle = 8 }

/// <summary>
/// How the battle sees everything that fights: castle and buildings, walls, enemies and bosses, the hero, troops, scarecrows.
/// <see cref="UnitContainer"/> holds what they share.
/// </summary>
public interface UnitBattleInterface : IMemory
{
    RPGStatCollection? Stats { get; set; }
    UnitBindingView View { get; }
    UnitObserver Observer { get; }
    int BuildingSpawnUniqueId { get; }
    int UniqueId { get; }
    int UnitId { get; }
    Unit Unit { get; }
    int Level { get; }

    /// <summary>Its body's place; a placeholder when the body is gone, so it can always be asked.</summary>
    SceneObject UnitTransform { get; }

    /// <summary>Current value with all modifiers; 0 when the unit has no such stat.</summary>
    float GetStat(RPGStatType statType);

    float CurrentHealth { get; set; }

    /// <summary>Never 0 or less, so that shares of it can be taken.</summary>
    float MaxHealth { get; set; }

    /// <summary>Adds to the health; below zero it hurts, and at zero the unit dies through its own events.</summary>
    void HealthChange(float health, bool isShowVfx = false, object? source = null);

    /// <summary>The same for callers that want no side effects; each kind of unit says what it leaves out.</summary>
    void HealthChangeWithOptionalEvent(float health, bool isShowVfx = false, object? source = null, bool isEmitEvent = false);
    void ResetHealth();

    UnitEventName.UnitStatus Status { get; }
    UnitState? State { get; }

    /// <summary>What it would walk to.</summary>
    UnitBattleInterface? GetDetectTarget();
    List<UnitBattleInterface> GetDetectTargetList(int count = 1);

    /// <summary>What it can hit from where it stands.</summary>
    UnitBattleInterface? GetTargetToAttack();
    List<UnitBattleInterface> GetDetectTargetToAttackList(int count);

    /// <inheritdoc cref="TargetFinder.Rank"/>
    int Rank(UnitBattleInterface one);

    DamageType DamageType { get; }
    UnitAttributeType[] UnitAttributeType { get; }
}
