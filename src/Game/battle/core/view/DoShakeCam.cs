namespace Lanternhold;

public struct ShakeCamConfig
{
    /// <summary>Seconds, world units, changes of direction over all, degrees.</summary>
    public float duration, strength;
    public int vibration;
    public float randomness;
}

/// <summary>Shakes what the player sees of the battle.</summary>
public sealed class DoShakeCam : Component
{
    static readonly ShakeCamConfig plain = new() { duration = .4f, strength = .25f, vibration = 12, randomness = 60 };

    Tween shakeTween;

    public static DoShakeCam? Instance { get; private set; }

    static DoShakeCam() => Host.AtEnd(() => Instance = null);

    public override void OnCreate() { if (!Instance.Exists()) Instance = this; }
    public override void OnDestroy() { if (Instance == this) Instance = null; }

    /// <summary>In game time, over whatever shakes already.</summary>
    public void DoShake() => DoShake(plain.duration);
    public void DoShake(float durationShake) => DoShake(plain with { duration = durationShake });
    public void DoShake(ShakeCamConfig shakeCamConfig, Action? action = null) => Shake(shakeCamConfig, action);

    /// <summary>In real time, also while the game is paused. One at a time: others are dropped meanwhile.</summary>
    public void DoShakeFollow(ShakeCamConfig shakeCamConfig, Action? action = null)
    {
        if (!shakeTween.IsRunning) shakeTween = Shake(shakeCamConfig, action).On(Clock.Unscaled);
    }

    Tween Shake(ShakeCamConfig how, Action? done)
    {
        HapticService.PlayMedium();
        var shaken = Vector2.Zero;
        var tween = TweenMoves.Shake(this, how.duration, new(how.strength, how.vibration, how.randomness), by =>
        {
            CameraFollow.Instance?.shakeOffset += by - shaken;
            shaken = by;
        });
        return done == null ? tween : tween.Then(done);
    }
}
