namespace Lanternhold;

/// <summary>Shows how far a tower will reach while its sheet asks, and by night how far the hero does while he strikes nobody.</summary>
public sealed class PreviewRangeManager : BattleListener
{
    const float overshoot = 1.1f;

    RangeView? range, previewRangeHero;

    public static PreviewRangeManager? Instance { get; private set; }

    static PreviewRangeManager() => Host.AtEnd(() => Instance = null);

    public override void OnCreate()
    {
        if (!Instance.Exists()) Instance = this;
        Hear(EventName.GamePlay.StartNight, () => SetTowerPreview(default, false, 0, false));
        Hear(EventName.GamePlay.FinishNight, () => SetHeroPreview(false, 0));
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        if (Instance == this) Instance = null;
    }

    /// <summary>What the hero has to see on the ground matters more.</summary>
    public override void OnFrame()
    {
        range?.Clear = HeroGround.Rings;
        previewRangeHero?.Clear = HeroGround.Rings;
    }

    public void SetTowerPreview(Vector2 pos, bool isEnable, float scale, bool isScale)
    {
        if (!isEnable)
        {
            range?.Enabled = false;
            return;
        }
        if (range == null)
        {
            range = new SceneObject("tower range", Object).Add<RangeView>();
            (range.tint, range.dotted, range.filled, range.rim) = (Tint.White.Fade(.8f), true, .06f, .08f);
        }
        range.Enabled = true;
        (range.Object.Position, range.radius, range.Object.LocalScale) = (pos, scale, Vector2.One);
        if (isScale) Grow(range, .3f, .05f);
    }

    public void SetHeroPreview(bool isEnable, float scale)
    {
        isEnable &= BattleManager.IsNight;
        if (isEnable == previewRangeHero is { Enabled: true } || BattleManager.mainHero is not { } hero) return;
        if (previewRangeHero == null)
        {
            previewRangeHero = new SceneObject("hero range", hero.UnitTransform) { LocalPosition = Vector2.Zero }.Add<RangeView>();
            (previewRangeHero.tint, previewRangeHero.filled, previewRangeHero.rim) = (Tint.Parse("#B0FFE680"), .1f, .04f);
        }
        previewRangeHero.Enabled = isEnable;
        if (isEnable) UpdatePreviewRange(scale);
    }

    /// <summary>Lets the hero's circle grow to a radius.</summary>
    public void UpdatePreviewRange(float scale)
    {
        if (previewRangeHero is not { Enabled: true } circle) return;
        circle.radius = scale;
        Grow(circle, .1f, .1f);
    }

    /// <summary>From nothing to a little too much, and back.</summary>
    static void Grow(RangeView circle, float growing, float settling)
    {
        Tween.KillAll(circle.Object);
        circle.Object.LocalScale = Vector2.Zero;
        circle.Object.ScaleTo(overshoot, growing).On(Clock.Unscaled);
        circle.Object.ScaleTo(1, settling).On(Clock.Unscaled).After(growing);
    }
}
