namespace Lanternhold;

/// <summary>Lets a cloud or an island bob up and down.</summary>
public sealed class CloudVibe : Component
{
    [Field] public float moveRange = 0.5f;
    /// <summary>In radians a second.</summary>
    [Field] public float moveSpeed = 1;

    float middle, offset;

    public override void OnStart()
    {
        middle = Object.Position.Y;
        // bobbing is only seen: it takes nothing from the game's random numbers
        offset = Object.Id * 1.7f % 10;
    }

    public override void OnFrame() =>
        Object.Position = new Vector2(Object.Position.X, middle + moveRange * MathF.Sin((float)(Time.Now + offset) * moveSpeed));
}
