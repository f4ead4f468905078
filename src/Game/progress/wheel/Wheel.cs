namespace Lanternhold;

/// <summary>
/// A wheel with prizes near its rim: the first one on top, the others clockwise. It turns to what was won already; a press on it ends the wait.
/// Its pointer jumps at each peg.
/// </summary>
public class Wheel : Group
{
    const int rounds = 4, ticks = 6;
    const float rest = .35f;

    [Field(Required = true)] public Element face = null!, prizes = null!;
    [Field] public Image? pointer;
    /// <summary>Seconds of a spin.</summary>
    [Field] public float spinTime = 2.4f;

    Tween turning;
    int count = 1, passed;

    float Slot => 360f / count;

    /// <summary>It turns, or its prize still rests on top.</summary>
    public bool Turns { get; private set; }

    public override void OnCreate()
    {
        base.OnCreate();
        Touch.Click = _ => Hurry();
    }

    /// <param name="great">The place of the one that all hope for.</param>
    public void Load(IReadOnlyList<Reward> rewards, int great = -1)
    {
        count = Math.Max(1, rewards.Count);
        var number = 0;
        prizes.Fill<WheelPrize, Reward>("Prefabs/wheel_prize", rewards, (view, prize) => view.SetData(prize, -Slot * number, isGreat: number++ == great));
    }

    /// <summary>Turns until a prize is on top, and lets it rest there for a moment. Whoever shows the purse hears of it then, or when the wheel is left.</summary>
    public async Task TurnTo(int index)
    {
        (Turns, passed) = (true, 0);
        turning = Tween.Run(Object, 0f, rounds * 360 + index * Slot, spinTime, Turn).With(Ease.OutCubic).On(Clock.Unscaled);
        try
        {
            await Wait.Until(() => !turning.IsRunning, WhileAlive);
            SoundManager.Play(SoundUI.wheel_reward);
            turning = Tween.Run(Object, 0f, 1f, rest, static _ => { }).On(Clock.Unscaled);
            await Wait.Until(() => !turning.IsRunning, WhileAlive);
        }
        finally
        {
            Turns = false;
            EventManager.Emit(EventName.Resources.UpdateResource);
        }
    }

    /// <summary>Ends the turn; and once it stands, its rest.</summary>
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
        pointer.Object.RotateTo(0, .16f).On(Clock.Unscaled);
    }
}

/// <summary>A prize near the rim, its head outwards. The template is "Prefabs/wheel_prize".</summary>
public sealed class WheelPrize : Group
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text number = null!;

    /// <summary>So much larger is the one that all hope for.</summary>
    const float great = 1.45f;

    public void SetData(Reward reward, float angle, bool isGreat)
    {
        drawing.Object.LocalScale = Vector2.One * (isGreat ? great : 1);
        Object.LocalRotation = angle;
        (drawing.picture, number.text) = (reward.GetResource().ResourceKey, isGreat && reward.resNumber == 1 ? "" : U.FormatAmount(reward.resNumber));
    }
}
