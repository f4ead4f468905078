namespace Lanternhold;

public struct ShakeCamConfig
{
    /// <summary>Seconds of real time, world units, steps over all, degrees.</summary>
    public float duration, strength;
    public int vibration;
    public float randomness;
}

/// <summary>Shakes what the player sees of the battle. One shake at a time; others are dropped meanwhile.</summary>
public sealed class DoShakeCam : Component
{
    ShakeCamConfig config;
    double start = double.NegativeInfinity;
    int step;

    public static DoShakeCam? Instance { get; private set; }

    public override void OnCreate() => Instance = this;
    public override void OnDestroy() => Instance = null;

    public void DoShakeFollow(ShakeCamConfig shake)
    {
        if (Time.UnscaledNow < start + config.duration) return;
        HapticService.PlayMedium();
        (config, start, step) = (shake, Time.UnscaledNow, -1);
    }

    public override void OnLateFrame()
    {
        var part = (Time.UnscaledNow - start) / config.duration;
        if (!(part < 1))
        {
            Move(Vector2.Zero);
            return;
        }
        if ((int)(part * config.vibration) == step) return;
        step = (int)(part * config.vibration);
        // it is only seen: the battle's own rolls stay as they are
        var (sin, cos) = MathF.SinCos(step * 2.4f);
        Move(new Vector2(cos, sin) * config.strength * (float)(1 - part));
    }

    static void Move(Vector2 to) { if (CameraFollow.Instance is { } camera) camera.shakeOffset = to; }
}
