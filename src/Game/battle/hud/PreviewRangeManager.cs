namespace Lanternhold;

/// <summary>Shows how far a tower reaches while the player chooses a trait for it.</summary>
public sealed class PreviewRangeManager : Component
{
    RangeView? range;

    public static PreviewRangeManager? Instance { get; private set; }

    public override void OnCreate() => Instance = this;
    public override void OnDestroy() => Instance = null;

    public void SetTowerPreview(Vector2 pos, bool isEnable, float scale, bool isScale)
    {
        range ??= new SceneObject("tower range", Object).Add<RangeView>();
        range.Enabled = isEnable;
        if (!isEnable) return;
        (range.Object.Position, range.radius, range.Object.LocalScale) = (pos, scale, Vector2.One);
        if (!isScale) return;
        range.Object.LocalScale = Vector2.Zero;
        range.Object.ScaleTo(1, .35f).With(Ease.OutBack).On(Clock.Unscaled);
    }
}
