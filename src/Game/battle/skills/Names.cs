namespace Lanternhold;

public static partial class UnitEventName
{
    /// <summary>An enemy has come into an area of his skill that is open to that.</summary>
    public static readonly Event<UnitBattleInterface> CaughtInSkill = new("CaughtInSkill");
}
