/*
 * Draws two range circles, one for a tower and one for the hero, each made on its first use and
 * from then on only switched on and off.
 */
namespace Lanternhold;

/// <summary>Shows how far a tower reaches while the player chooses a trait for it, and by night how far the hero does while he strikes nobody.</summary>
public sealed class PreviewRangeManager : Component
{
    RangeView? range, previewRangeHero;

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
        // The radius holds the full reach; the scale only runs from 0 to 1 so that the circle
        // grows.
        range.Object.LocalScale = Vector2.Zero;
        range.Object.ScaleTo(1, .35f).With(Ease.OutBack).On(Clock.Unscaled);
    }

    public void SetHeroPreview(bool isEnable, float scale)
    {
        // By day a call to show it becomes one to hide it.
        isEnable &= BattleManager.IsNight;
        // Nothing happens when the circle is already as wanted, so a new radius while it shows
        // must go through UpdatePreviewRange.
        if (isEnable == previewRangeHero is { Enabled: true } || BattleManager.mainHero is not { } hero) return;
        if (previewRangeHero == null)
        {
            previewRangeHero = new SceneObject("hero range", hero.UnitTransform) { LocalPosition = Vector2.Zero }.Add<RangeView>();
            (previewRangeHero.tint, previewRangeHero.filled, previewRangeHero.rim) = (Tint.Parse("#B0FFE680"), .1f, .04f);
        }
        // This comes before the update, which returns at once while the circle is off.
        previewRangeHero.Enabled = isEnable;
        if (isEnable) UpdatePreviewRange(scale);
    }

    /// <summary>Lets the hero's circle grow to a radius.</summary>
    public void UpdatePreviewRange(float scale)
    {
        if (previewRangeHero is not { Enabled: true } circle) return;
        (circle.radius, circle.Object.LocalScale) = (scale, Vector2.Zero);
        circle.Object.ScaleTo(1, .2f).With(Ease.OutBack);
    }
}
