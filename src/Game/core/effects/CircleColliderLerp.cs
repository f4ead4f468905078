namespace Lanternhold;

/// <summary>A circle that grows from the moment it is switched on, as a shock wave does.</summary>
public sealed class CircleColliderLerp : Component
{
    [Field(Required = true)] public CircleCollider? circleCollider;
    [Field] public float initialRadius;
    [Field] public float targetRadius = 5;
    [Field] public float duration = 2;

    float passed;
    bool grows;
    Action? complete;

    /// <summary>Sets how far it grows, and who is told when it is there: one that had grown already is there with the next step.</summary>
    public void SetData(float radius, Action? complete) => (targetRadius, this.complete, grows) = (radius, complete, true);

    public override void OnEnable()
    {
        (passed, grows) = (0, true);
        circleCollider!.radius = initialRadius;
    }

    public override void OnFrame()
    {
        if (!grows) return;
        passed += Time.Delta;
        circleCollider!.radius = initialRadius + (targetRadius - initialRadius) * Math.Clamp(passed / duration, 0, 1);
        if (passed < duration) return;
        grows = false;
        complete?.Invoke();
    }
}
