using System.Numerics;

namespace Lanternhold;

/// <summary>
/// The fish darts to and fro, and the player keeps the green bar under it: it goes right while he holds, and left while he does not. So long as the fish is in
/// the bar it comes nearer; else it goes away. Each kind has a rhythm of its own. Nothing happens before he holds for the first time, or has looked on for a while.
/// </summary>
public sealed class HoldCatchFishingController : Group
{
    /// <summary>How long it waits for who looks on, and after how long the sound of the reel begins anew.</summary>
    const float patience = 2.5f, turn = .96f;

    /// <summary>How often a fish moves in the way of its kind, and how much larger it is drawn than the room that it takes.</summary>
    const float habit = .6f, size = 1.5f;

    static readonly Ease[] randomEase = [Ease.Linear, Ease.InQuad, Ease.OutQuad, Ease.InOutQuad];
    static readonly string[] colours = ["main=green", "main=gold", "main=red"];

    /// <summary>The track, and what moves on it.</summary>
    [Field(Required = true)] public Element container = null!, catchFishBar = null!;
    [Field(Required = true)] public Image iconFish = null!;
    [Field(Required = true)] public Bar imageDistanceFillVisual = null!;
    [Field(Required = true)] public Text textShowDistance = null!, textDistanceWarning = null!;
    [Field(Required = true)] public Button hold = null!;

    /// <summary>How fast the bar goes, and how fast the fish comes nearer or gets away, each in a second.</summary>
    [Field] public float barMoveSpeed = 200, speedCatchFish = 20;
    /// <summary>The shortest and the longest dart.</summary>
    [Field] public Vector2 fishMoveDistanceRange = new(80, 330);
    /// <summary>How far the fish shakes, in degrees.</summary>
    [Field] public float fishShakeStrength = 6;

    static MidAutumnCommonConfig Rules => MidAutumnGoFishingService.Common;

    float bar, marker, distance, speed, seconds;
    int kind;
    bool? isCaught = false;
    bool isPressed, hasBegun, wasIn;
    double since, reelUntil;

    /// <summary>How far away the fish is: 0 is at the jetty, 1 is gone.</summary>
    public float Part => distance / Rules.maxDistance;

    /// <summary>Where the fish is, seen from the middle of the bar: to the right above 0.</summary>
    public float Off => marker - bar;

    public override void OnCreate()
    {
        base.OnCreate();
        hold.Touch.Down = _ => Hold(true);
        hold.Touch.Up = _ => Hold(false);
    }

    public void Hold(bool isHeld) => isPressed = isHeld;

    /// <summary>Says whether the fish was landed.</summary>
    public async Task<bool> Reel(GoFishingResultData cast)
    {
        var (fish, power) = (cast.infoFishRarityMax!, MidAutumnGoFishingService.GetRodPower(cast.fishRarityMax, cast.Lake));
        (seconds, distance) = MidAutumnGoFishingService.GetPull(cast.fishRarityMax);
        (speed, kind) = (speedCatchFish * power.Speed, fish.id % randomEase.Length);
        catchFishBar.width = container.Inside.Width * power.Width;
        iconFish.picture = MidAutumnLocalizeService.GetSpriteFishIcon(fish.id);
        (bar, marker, isPressed, hasBegun, wasIn, isCaught, since) = (0, 0, false, false, true, null, Time.UnscaledNow);
        Show();
        Dart();
        await Wait.Until(() => isCaught != null, WhileAlive);
        return isCaught == true;
    }

    void Dart()
    {
        if (isCaught != null) return;
        var edge = (container.Inside.Width - iconFish.Inside.Width) / 2;
        var side = marker <= 1 - edge ? 1 : marker >= edge - 1 ? -1 : Rng.Game.Chance(.5f) ? 1 : -1;
        var to = Math.Clamp(marker + side * Rng.Game.Range(fishMoveDistanceRange.X, fishMoveDistanceRange.Y), -edge, edge);
        iconFish.Object.LocalScale = new(side * size, size);
        // a dart without length would begin the next one in the same moment, and so on without end
        Tween.Run(this, marker, to, Math.Max(seconds, .1f), at => marker = at).With(randomEase[Rng.Game.Chance(habit) ? kind : Rng.Game.Range(0, randomEase.Length)]).On(Clock.Unscaled).Then(Dart);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (isCaught != null) return;
        var isHeld = isPressed || Input.IsHeld(Key.Space) || Input.IsHeld(Key.Enter);
        hasBegun |= isHeld || Time.UnscaledNow > since + patience;
        if (hasBegun) Pull(isHeld, (float)Time.UnscaledDelta);
        Show();
    }

    void Pull(bool isHeld, float time)
    {
        var edge = (container.Inside.Width - catchFishBar.Inside.Width) / 2;
        bar = Math.Clamp(bar + (isHeld ? barMoveSpeed : -barMoveSpeed) * time, -edge, edge);
        var isIn = MathF.Abs(Off) < catchFishBar.Inside.Width / 2;
        distance = Math.Clamp(distance + (isIn ? -speed : speedCatchFish) * time, Rules.minDistance, Rules.maxDistance);
        if (isIn && Time.UnscaledNow >= reelUntil)
        {
            SoundManager.Play("fishing_reel");
            reelUntil = Time.UnscaledNow + turn;
        }
        if (wasIn && !isIn)
        {
            SoundManager.Play("fishing_tug");
            HapticService.PlayMedium();
        }
        wasIn = isIn;
        if (distance <= Rules.minDistance) isCaught = true;
        else if (distance >= Rules.maxDistance) isCaught = false;
        if (isCaught != null) Tween.KillAll(this);
    }

    void Show()
    {
        catchFishBar.Object.LocalPosition = new(bar, 0);
        catchFishBar.opacity = wasIn ? 1 : .6f;
        iconFish.Object.LocalPosition = new(marker, 0);
        iconFish.Object.LocalRotation = MathF.Sin((float)(Time.UnscaledNow * 40 % Math.Tau)) * fishShakeStrength;
        // who does not know what to do sees what wants to be held
        hold.Object.LocalScale = new(hasBegun ? 1 : 1 + .05f * MathF.Sin((float)(Time.UnscaledNow * 8 % Math.Tau)));
        imageDistanceFillVisual.value = 1 - Part;
        imageDistanceFillVisual.colours = colours[(int)MidAutumnGoFishingService.GetDistanceRarity(distance)];
        textShowDistance.text = $"{MathF.Round(distance)}";
        textDistanceWarning.Object.SetActive(distance >= Rules.distanceWarning && distance < Rules.maxDistance);
    }
}
