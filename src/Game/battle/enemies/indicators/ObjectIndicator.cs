namespace Lanternhold;

/// <summary>Leads the eye to a place: marks it, or points to it from the edge of the screen while it is out of sight.</summary>
public sealed class ObjectIndicator : Component
{
    const float Edge = 0.1f;

    /// <summary>The arrow at the edge, and what marks the place itself.</summary>
    [Field(Required = true)] public SceneObject manager = null!, vfx = null!;
    [Field] public PictureView? icon;
    [Field] public WordsView? txtMesh;

    Vector2 target;
    Action? sawEnemy;

    /// <param name="sawEnemy">Called each step in which the place is in sight.</param>
    public void SetData(Vector2 target, string? picture = null, Action? sawEnemy = null)
    {
        (this.target, this.sawEnemy) = (target, sawEnemy);
        if (icon != null && picture != null) icon.picture = picture;
        if (txtMesh != null) txtMesh.text = "1";
    }

    public override void OnLateFrame()
    {
        var share = Camera.ToViewport(target);
        var isSeen = share is { X: > 0 and < 1, Y: > 0 and < 1 };
        vfx.SetActive(isSeen);
        manager.SetActive(!isSeen);
        if (isSeen)
        {
            Object.Position = target;
            sawEnemy?.Invoke();
            return;
        }
        Object.Position = Camera.FromViewport(Vector2.Clamp(share, new(Edge), new(1 - Edge)));
        var way = target - Object.Position;
        // the arrow is drawn upwards
        manager.LocalRotation = way == Vector2.Zero ? 0 : way.Angle() - 90;
    }
}

/// <summary>Turns and flickers as long as it is there.</summary>
public sealed class SpriteFlicker : Component
{
    const float TurnTime = 2, timeFlicker = 0.4f;

    [Field(Required = true)] public PictureView portal = null!;
    float passed;

    public override void OnEnable() => passed = 0;

    public override void OnFrame()
    {
        passed += Time.UnscaledDelta;
        portal.Object.LocalRotation = passed / TurnTime * 360 % 360;
        portal.Enabled = (int)(passed / timeFlicker) % 2 == 0;
    }
}
