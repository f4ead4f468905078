namespace Lanternhold;

/// <summary>
/// The last tenth of the keep's light. Whoever strikes it, and however hard, it goes as time does: its bars are golden then, and show that. Nobody drinks of it, or is lent any.
/// </summary>
public static class LastTenth
{
    public const float Part = .1f;

    /// <summary>Seconds of blows until it is out, and for how many of them a single one counts at most; and one that a boss has announced, since nobody strikes while he does.</summary>
    const float lasts = 15, blow = 1.5f, announced = 5;

    static double struck;

    static LastTenth() => Host.AtEnd(static () => struck = 0);

    /// <summary>How much is left of it, once there is no other light.</summary>
    public static float? Left => BattleManager.mainBuilding is { CurrentHealth: > 0 } keep && keep.CurrentHealth / keep.MaxHealth / Part is <= 1.001f and var left ? left : null;

    /// <summary>In so many seconds of blows it is out; 0 while there is other light.</summary>
    public static int Seconds => Left is { } left ? Math.Max(1, (int)MathF.Ceiling(left * lasts)) : 0;

    /// <summary>The light that others can take.</summary>
    public static float Before(UnitBattleInterface keep) => Math.Max(0, keep.CurrentHealth - Part * keep.MaxHealth);

    /// <summary>What a boss has announced takes so much of all light now, if he wants such a part.</summary>
    /// <param name="spared">What is left of that before the last tenth.</param>
    public static float Takes(UnitBattleInterface keep, float part, float spared) => Left == null ? Math.Min(part, Before(keep) / keep.MaxHealth) * spared : Goes(announced);

    static float Goes(float most) => Part * (float)Math.Clamp(SkillClock.Now - struck, 0, most) / lasts;

    /// <summary>This blow takes none of it.</summary>
    static void Spare(TakeDamageBaseDelivery hit) => hit.finalDamage = Math.Min(hit.finalDamage, Before(hit.defender));

    public static void Soften(TakeDamageBaseDelivery hit, bool isAnnounced = false)
    {
        if (hit.finalDamage <= 0) return;
        if (Left == null) Spare(hit);
        else hit.finalDamage = hit.defender.MaxHealth * Goes(isAnnounced ? announced : blow);
        struck = SkillClock.Now;
    }
}
