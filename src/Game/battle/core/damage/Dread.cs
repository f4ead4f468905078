namespace Lanternhold;

/// <summary>
/// Each plain guest dreads one kind of building, which his template names: what it and its soldiers do to him counts half as much again.
/// A gate strikes nobody, so whoever dreads gates feels every hit that way while he is at one.
/// </summary>
public static class Dread
{
    /// <summary>How much such a hit counts.</summary>
    public const float Weight = 1.5f;

    /// <summary>From a gate to whoever is at it.</summary>
    const float near = 3;

    /// <summary>What a hit is multiplied with. Whose form is made for him is worth its choice also where he dreads all of its kind.</summary>
    public static float Times(UnitBattleInterface? attacker, UnitBattleInterface guest) =>
        1 + (Weight - 1) * ((attacker != null && BattleManager.HomeOf(attacker) is UnitContainer home && home.IsMadeFor(guest.UnitId) ? 1 : 0) + (IsOfKind(attacker, guest) ? 1 : 0));

    static bool IsOfKind(UnitBattleInterface? attacker, UnitBattleInterface guest) => guest.Unit is Enemy { dreads: [var kind] }
        && (kind == UnitTag.Gate ? BattleManager.IsGateNear(guest.UnitTransform.Position, near) : attacker != null && (attacker.Is(kind) || BattleManager.HomeOf(attacker).Is(kind)));

    static readonly Tint fright = Tint.Parse("#8C9BFF");

    /// <summary>He flinches, so that one sees where it works.</summary>
    public static void Show(in Hit hit)
    {
        if (hit.Dread <= 1 || hit.Defender.Unit.Get<Animator>() is not { } figure) return;
        figure.Shine(fright);
        figure.Jolt(hit.Attacker is { } attacker ? hit.Defender.UnitTransform.Position - attacker.UnitTransform.Position : Vector2.UnitY);
    }
}
