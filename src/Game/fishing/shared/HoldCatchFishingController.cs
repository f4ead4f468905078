namespace Lanternhold;

/// <summary>A fish on the hook.</summary>
/// <param name="Seconds">Of one dart.</param>
/// <param name="Distance">How far away it is when it bites.</param>
/// <param name="Width">Of the green bar, of its track.</param>
/// <param name="Speed">How much faster it comes in than it gets away.</param>
public sealed record Hooked(int Id, FishRarity Rarity, float Seconds, float Distance, float Width, float Speed = 1);

/// <summary>
/// The fish darts to and fro, and the player keeps the green bar under it: it goes right while he holds, and left while he does not. So long as the fish is in
/// the bar it comes nearer; else it goes away. Each kind has a rhythm of its own. Nothing happens before he holds for the first time, or has looked on for a while.
/// </summary>
public class HoldCatchFishingController : Group
{
    /// <summary>After how long the sound of the reel begins anew.</summary>
    const float turn = .96f;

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

    /// <summary>The track stands, and the bar rises while he holds.</summary>
    [Field] public bool upright;
    /// <summary>How fast the bar goes, and how fast the fish comes nearer or gets away, each in a second.</summary>
    [Field] public float barMoveSpeed = 200, speedCatchFish = 20;
    /// <summary>The shortest and the longest dart.</summary>
    [Field] public Vector2 fishMoveDistanceRange = new(80, 330);
    /// <summary>How long it waits for who looks on.</summary>
    [Field] public float patience = 2.5f;
    /// <summary>How far the fish shakes, in degrees.</summary>
    [Field] public float fishShakeStrength = 6;

    Hooked fish = null!;
    FishingRules rules = null!;
    float bar, marker, distance;
    bool? isCaught = false;
    bool isPressed, hasBegun, wasIn;
    double since, reelUntil;

    /// <summary>How far away the fish is: 0 is at the jetty, 1 is gone.</summary>
    public float Part => distance / rules.maxDistance;

    /// <summary>Where the fish is, seen from the middle of the bar: where the bar goes while he holds above 0.</summary>
    public float Off => marker - bar;

    public override void OnCreate()
    {
        base.OnCreate();
        hold.Touch.Down = _ => Hold(true);
        hold.Touch.Up = _ => Hold(false);
    }

    public void Hold(bool isHeld) => isPressed = isHeld;

    /// <summary>The fish gets away.</summary>
    public void LetGo() => isCaught ??= false;

    /// <summary>Says whether the fish was landed.</summary>
    public async Task<bool> Reel(Hooked fish, FishingRules rules)
    {
        (this.fish, this.rules, distance) = (fish, rules, fish.Distance);
        if (upright) catchFishBar.height = Room(container) * fish.Width; else catchFishBar.width = Room(container) * fish.Width;
        iconFish.picture = MidAutumnLocalizeService.GetSpriteFishIcon(fish.Id);
        (bar, marker, isPressed, hasBegun, wasIn, isCaught, since) = (0, 0, false, false, true, null, Time.Now);
        Show();
        Dart();
        await Wait.Until(() => isCaught != null, WhileAlive);
        Tween.KillAll(this);
        return isCaught == true;
    }

    /// <summary>Its length along the track.</summary>
    float Room(Element thing) => upright ? thing.Inside.Height : thing.Inside.Width;

    void Dart()
    {
        if (isCaught != null) return;
        var edge = (Room(container) - Room(iconFish)) / 2;
        var side = marker <= 1 - edge ? 1 : marker >= edge - 1 ? -1 : Rng.Game.Chance(.5f) ? 1 : -1;
        var to = Math.Clamp(marker + side * Rng.Game.Range(fishMoveDistanceRange.X, fishMoveDistanceRange.Y), -edge, edge);
        iconFish.Object.LocalScale = new(side * size, size);
        // a dart without length would begin the next one in the same moment, and so on without end
        Tween.Run(this, marker, to, Math.Max(fish.Seconds, .1f), at => marker = at).With(randomEase[Rng.Game.Chance(habit) ? fish.Id % randomEase.Length : Rng.Game.Range(0, randomEase.Length)]).Then(Dart);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (isCaught != null) return;
        var isHeld = isPressed || Input.IsHeld(Key.Space) || Input.IsHeld(Key.Enter);
        hasBegun |= isHeld || Time.Now > since + patience;
        if (hasBegun) Pull(isHeld, Time.Delta);
        Show();
    }

    void Pull(bool isHeld, float time)
    {
        var edge = (Room(container) - Room(catchFishBar)) / 2;
        bar = Math.Clamp(bar + (isHeld ? barMoveSpeed : -barMoveSpeed) * time, -edge, edge);
        var isIn = MathF.Abs(Off) < Room(catchFishBar) / 2;
        distance = Math.Clamp(distance + (isIn ? -speedCatchFish * fish.Speed : speedCatchFish) * time, rules.minDistance, rules.maxDistance);
        if (isIn && Time.Now >= reelUntil)
        {
            SoundManager.Play("fishing_reel");
            reelUntil = Time.Now + turn;
        }
        if (!isIn) OnAway(isNew: wasIn);
        wasIn = isIn;
        if (distance <= rules.minDistance) isCaught = true;
        else if (distance >= rules.maxDistance) isCaught = false;
    }

    /// <summary>The fish is outside the bar.</summary>
    protected virtual void OnAway(bool isNew)
    {
        if (!isNew) return;
        SoundManager.Play("fishing_tug");
        HapticService.PlayMedium();
    }

    void Show()
    {
        catchFishBar.Object.LocalPosition = At(bar);
        catchFishBar.opacity = wasIn ? 1 : .6f;
        iconFish.Object.LocalPosition = At(marker);
        iconFish.Object.LocalRotation = MathF.Sin((float)(Time.Now * 40 % Math.Tau)) * fishShakeStrength;
        // who does not know what to do sees what wants to be held
        hold.Object.LocalScale = new(hasBegun ? 1 : 1 + .05f * MathF.Sin((float)(Time.Now * 8 % Math.Tau)));
        imageDistanceFillVisual.value = 1 - Part;
        imageDistanceFillVisual.colours = colours[(int)FishMoveDistanceCollection.GetDistanceRarity(distance)];
        textShowDistance.text = $"{MathF.Round(distance)} m";
        textDistanceWarning.Object.SetActive(distance >= rules.distanceWarning && distance < rules.maxDistance);
    }

    Vector2 At(float place) => upright ? new(0, -place) : new(place, 0);
}
