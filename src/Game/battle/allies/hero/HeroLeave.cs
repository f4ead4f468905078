namespace Lanternhold;

/// <summary>
/// Whoever has begun to ride out of what a boss is about to strike gets out of it, also when the player lets go too early: a short press is enough.
/// Who comes to rest at the rim of a golden place goes on into its middle: from there his weapon reaches the boss. But nobody leads something to a crowd for him, and while a boss asks for something only the player chooses a place.
/// </summary>
public sealed class HeroLeave : Component
{
    /// <summary>Where he was a moment ago, and which way the player leads him.</summary>
    Vector2 before, way;

    /// <summary>Who is led goes on for so far at least.</summary>
    const float ahead = 6;

    /// <summary>Farther he never goes by himself: nobody knows why then.</summary>
    const float step = 2.8f;

    /// <summary>So often the player had sent him somewhere.</summary>
    int orders;

    /// <summary>The player has led him since he last came to rest.</summary>
    bool wasLed;

    /// <summary>The golden place where he rests.</summary>
    BossMark? rests;

    public override void OnFrame()
    {
        var (at, stride) = (Object.Position, Object.Position - before);
        before = at;
        // who goes after somebody gets out of nobody's way, and a step that he takes by himself is nobody's merit
        if (Joystick.IsLed || Joystick.Orders != orders && Joystick.Prey == null) BossTrick.Led = SkillClock.Now;
        wasLed |= Joystick.IsLed || Joystick.Orders != orders;
        orders = Joystick.Orders;
        BossTrick.Bound = Joystick.Goal ?? (Joystick.IsLed ? at + stride.Direction() * ahead : null);
        if (Joystick.IsLed && BattleManager.IsNight)
        {
            if (stride != default) way = stride.Direction();
            return;
        }
        if (way != default && !Joystick.IsOnTheWay && BossMark.WayOut(at, way) is { } outside && Vector2.Distance(at, outside) < step) Joystick.RideTo(outside, makesRoom: true);
        way = default;
        if (Joystick.IsOnTheWay) return;
        var place = BossMark.Shown.Find(static mark => mark is { IsTaken: true, IsHidden: false, IsCrowded: false });
        if ((wasLed || !BossTrick.IsAnyPlaying) && place != null && place != rests) Joystick.StepTo(place.Place);
        (wasLed, rests) = (false, place);
    }
}
