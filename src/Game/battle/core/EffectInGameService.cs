namespace Lanternhold;

/// <summary>Status effects on units.</summary>
public static partial class EffectInGameService
{
    public static bool HasEffect(UnitBattleInterface unit, EnumBase.EffectID id) => false;
    public static bool IsCC(UnitBattleInterface unit) => false;
    public static bool IsChanneling(UnitBattleInterface unit) => false;
    public static bool IsRoot(UnitBattleInterface unit) => false;
}
