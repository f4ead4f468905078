namespace Lanternhold;

/// <summary>The weapons, by the ids of their items.</summary>
public enum WeaponType
{
    WeaponDefault = 1000, Weapon1, Weapon2, Weapon3, Weapon4, Weapon5, Weapon6, Weapon7, Weapon8, Weapon9,
    Weapon11 = 1011, Weapon12, Weapon13, Weapon14, Weapon15, Weapon16, Weapon17, Weapon18, Weapon19, Weapon20, Weapon21, Weapon22,
    Weapon23, Weapon24, Weapon25, Weapon26, Weapon27, Weapon28, Weapon29, Weapon30, Weapon31, Weapon32,
}

public sealed class WeaponActiveInGameFactory : FactoryGeneric<WeaponType, ActiveWeaponBase>;
public sealed class WeaponPassiveInGameFactory : FactoryGeneric<WeaponType, PassiveWeaponBase>;
