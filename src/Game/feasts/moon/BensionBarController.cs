namespace Lanternhold;

/// <summary>
/// A needle swings over a dial, and the player stops it. In the middle of the ring is a cast at which rare fish look up; the ring is elsewhere each time.
/// A press stops it at once.
/// </summary>
public sealed class BensionBarController : Group
{
    /// <summary>Seconds for which it is seen where the needle has stopped; and in which a press still is the second one of those that cast.</summary>
    const float seen = .55f, doublePress = .25f;

    /// <summary>The needle, and the ring below it.</summary>
    [Field(Required = true)] public Image image = null!, container = null!;
    [Field(Required = true)] public Button btnConfirm = null!;

    /// <summary>How far the needle swings, in degrees, and seconds from one end to the other.</summary>
    [Field] public float minAngle = -30, maxAngle = 30, duration = 1;

    /// <summary>Where the middle of the ring may be, and half the width of ring and heart.</summary>
    [Field(Required = true)] public List<float> middles = [];
    [Field(Required = true)] public float ring, heart;

    bool isStopped;
    double begun;

    public override void OnCreate()
    {
        base.OnCreate();
        btnConfirm.Touch.Down = _ => Stop();
        btnConfirm.Clicked = Stop;
    }

    public void Stop() => isStopped = Time.UnscaledNow > begun + doublePress;

    /// <summary>0 beside the ring, 1 in it, 2 in its heart.</summary>
    public int GetGrade(float angle, float middle) => MathF.Abs(angle - middle) is var off && off < heart ? 2 : off < ring ? 1 : 0;

    /// <summary>Lets it swing until the player stops it, and says how good that was.</summary>
    public async Task<int> Aim()
    {
        (isStopped, begun) = (false, Time.UnscaledNow);
        var middle = Rng.Game.Pick(middles);
        (container.Object.LocalRotation, image.Object.LocalRotation) = (middle, minAngle);
        var swing = image.Object.RotateTo(maxAngle, duration).With(static t => (1 - MathF.Cos(t * MathF.PI)) / 2).On(Clock.Unscaled).Repeat(loop: Loop.Yoyo);
        await Wait.Until(() => isStopped, WhileAlive);
        swing.Kill();
        var grade = GetGrade(image.Object.LocalRotation, middle);
        image.Object.Swell(1.08f, .3f);
        SoundManager.Play(grade == 2 ? "fishing_catch" : "fishing_cast");
        HapticService.PlayMedium();
        UILoader.ShowNotification(MidAutumnLocalizeService.Get($"confirm_bension_bar_{grade}"));
        await Wait.Seconds(seen, Clock.Unscaled, WhileAlive);
        return grade;
    }
}
