namespace Lanternhold.Engine;

/// <summary>How a tween spends its time; the first is what is meant when nobody says.</summary>
public enum Ease
{
    OutQuad, Linear, InQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InBack, OutBack, InOutBack, InExpo, OutExpo, InOutExpo,
}

public static class Easing
{
    const float Overshoot = 1.70158f;

    /// <summary>The part of the way done after a part of the time; 0 gives 0 and 1 gives 1, back easings leave that range between.</summary>
    public static float At(this Ease ease, float t) => t <= 0 ? 0 : t >= 1 ? 1 : ease switch
    {
        Ease.Linear => t,
        Ease.InQuad => t * t,
        Ease.InCubic => t * t * t,
        Ease.InBack => t * t * ((Overshoot + 1) * t - Overshoot),
        Ease.InExpo => MathF.Pow(2, 10 * (t - 1)),
        Ease.OutCubic => 1 - Ease.InCubic.At(1 - t),
        Ease.OutBack => 1 - Ease.InBack.At(1 - t),
        Ease.OutExpo => 1 - Ease.InExpo.At(1 - t),
        Ease.InOutQuad => Both(Ease.InQuad, t),
        Ease.InOutCubic => Both(Ease.InCubic, t),
        Ease.InOutBack => Both(Ease.InBack, t),
        Ease.InOutExpo => Both(Ease.InExpo, t),
        _ => t * (2 - t),
    };

    static float Both(Ease inward, float t) => t < 0.5f ? inward.At(2 * t) / 2 : 1 - inward.At(2 - 2 * t) / 2;
}
