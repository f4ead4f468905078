namespace Lanternhold;

/// <summary>
/// Which way the player sends the hero: with the stick on the screen, with arrows or WASD, or by holding the mouse or a finger on the ground.
/// </summary>
public static class Joystick
{
    /// <summary>Seconds after which a press on the ground is no tap any more.</summary>
    const float Hold = 0.12f;

    /// <summary>So near to the pointer the hero has arrived.</summary>
    const float Near = 0.35f;

    static WorldPress? press;
    static double since;

    /// <summary>What the stick on the screen says, up to 1 each way; zero while nobody holds it.</summary>
    public static Vector2 Stick { get; set; }

    static Joystick() => Host.AtEnd(() => (Stick, press) = (default, null));

    /// <summary>Begins to follow presses on the ground.</summary>
    public static void Begin()
    {
        End();
        WorldPointer.Pressed += Press;
        WorldPointer.Dragged += Drag;
        WorldPointer.Released += Release;
    }

    public static void End()
    {
        WorldPointer.Pressed -= Press;
        WorldPointer.Dragged -= Drag;
        WorldPointer.Released -= Release;
        press = null;
    }

    /// <summary>The player sends the hero somewhere.</summary>
    public static bool IsRiding => BattleManager.mainHero is { } hero && Direction(hero.UnitTransform.Position) != Vector2.Zero;

    /// <summary>From where the hero stands; zero when he is to stay there.</summary>
    public static Vector2 Direction(Vector2 hero)
    {
        if (Stick != Vector2.Zero) return Stick;
        if (Input.Direction is var keys && keys != Vector2.Zero) return keys;
        if (press is not { } held || held.IsTap && Time.UnscaledNow < since + Hold) return Vector2.Zero;
        var way = Camera.ToWorld(held.Position) - hero;
        return way.Length() > Near ? way : Vector2.Zero;
    }

    static void Press(WorldPress begun) { if (press == null) (press, since) = (begun, Time.UnscaledNow); }
    static void Drag(WorldPress now) { if (now.Pointer == press?.Pointer) press = now; }
    static void Release(WorldPress over) { if (over.Pointer == press?.Pointer) press = null; }
}
