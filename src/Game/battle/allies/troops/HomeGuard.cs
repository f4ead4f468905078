namespace Lanternhold;

/// <summary>Whom soldiers go to meet who guard their own hall: whoever comes near it, and who strikes a house or a fence within sight of it.</summary>
public static class HomeGuard
{
    /// <summary>World units from its door. Near are the hall and the houses beside it.</summary>
    public const float Near = 12, Sight = 18;

    public static bool Meets(UnitBattleInterface guest, Vector2 door) =>
        Vector2.Distance(guest.UnitTransform.Position, door) is var far && (far <= Near || far <= Sight && guest.GetTargetToAttack() is { } beaten && beaten.Is(UnitTag.Building));
}
