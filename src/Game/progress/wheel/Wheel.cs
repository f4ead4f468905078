namespace Lanternhold;

/// <summary>
/// A wheel with prizes near its rim: the first one on top, the others clockwise. It turns to what was won already; a press on it ends the wait.
/// Its pointer jumps at each peg.
/// </summary>
public class Wheel : Group
{
    const int rounds = 6, ticks = 6;

    [Field(Required = true)] public Element face = null!, prizes = null!;
    [Field] public Image? pointer;
    /// <summary>Seconds of a spin.</summary>
    [Field] public float spinTime = 4.2f;

    Tween turning;
    int count = 1, passed;

    float Slot => 360f / count;

    public override void OnCreate()
    {
        base.OnCreate();
        Touch.Click = _ => Hurry();
    }

    public void Load(IReadOnlyList<Reward> rewards)
    {
        count = Math.Max(1, rewards.Count);
        var number = 0;
        prizes.Fill<WheelPrize, Reward>("Prefabs/wheel_prize", rewards, (view, prize) => view.SetData(prize, -Slot * number++));
    }

    /// <summary>Turns until a prize is on top. Whoever wants it to rest there for a moment waits himself.</summary>
    public void TurnTo(int index, Action arrived)
    {
        passed = 0;
        turning = Tween.Run(Object, 0f, rounds * 360 + index * Slot, spinTime, Turn).With(Ease.OutCubic).On(Clock.Unscaled).Then(arrived);
    }

    public void Hurry() => turning.Complete();

    void Turn(float angle)
    {
        face.Object.LocalRotation = prizes.Object.LocalRotation = angle;
        var pegs = (int)(angle / Slot + .5f);
        if (pegs == passed) return;
        passed = pegs;
        HapticService.PlayLight();
        SoundManager.Play($"wheel_tick_{pegs % ticks + 1}");
        if (pointer == null) return;
        pointer.Object.LocalRotation = -16;
        Tween.To(pointer.Object, static o => o.LocalRotation, static (o, turn) => o.LocalRotation = turn, 0f, .16f).On(Clock.Unscaled);
    }
}

/// <summary>A prize near the rim, its head outwards. The template is "Prefabs/wheel_prize".</summary>
public sealed class WheelPrize : Group
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text number = null!;

    public void SetData(Reward reward, float angle)
    {
        Object.LocalRotation = angle;
        (drawing.picture, number.text) = (reward.GetResource().ResourceKey, U.FormatAmount(reward.resNumber));
    }
}
