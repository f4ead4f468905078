namespace Lanternhold;

/// <summary>The price at a <see cref="BuildSlot"/>: large enough to be read from afar, and for a thumb, where it can be paid or somebody stands. It hangs where the picture of the day has room for it.</summary>
public sealed class PriceSign : Component
{
    /// <summary>So high it is in units of the interface: while the silver is missing, when it can be paid, and that where a thumb presses it. And so many times as large as it is made at the most.</summary>
    const float legible = 41, payable = 48, forThumb = 58, largest = 1.4f, largestForThumb = 1.6f;

    /// <summary>Height of the letters of a price, and of words in its place, and how wide these are at the most; and where each is written.</summary>
    const float number = .46f, words = .29f, widest = 1.05f, besideNumber = -.28f;
    static readonly Vector2 besideCoin = new(.2f, -.4f), alone = new(0, -.35f);

    /// <summary>A change of its size that nobody sees, and the room between it and the edge of the window.</summary>
    const float unseen = .03f, rim = .05f;

    [Field(Required = true)] public WordsView text = null!;
    [Field(Required = true)] public PictureView coin = null!;

    /// <summary>Behind the price: green when the player can pay it, and brown when it would not pay for itself any more.</summary>
    [Field(Required = true)] public PictureView plate = null!;

    /// <summary>Beside it: a house grows, or it is too late for this one to pay for itself.</summary>
    [Field(Required = true)] public PictureView more = null!;

    /// <summary>What it costs else, crossed out: where that is twice as much at least one would take the price for a fault.</summary>
    [Field(Required = true)] public WordsView usual = null!;

    /// <summary>As it is made: its size, and where it hangs.</summary>
    (Vector2 Size, Vector2 Place)? made;
    (Vector2 Size, Vector2 Place) Made => made ??= (Object.LocalScale, Object.LocalPosition);

    /// <summary>How much larger it is than on a land that is seen from near.</summary>
    float larger = 1;

    /// <summary>How far from there it has its room.</summary>
    Vector2 way;

    /// <summary>How much it has grown, because it is chosen.</summary>
    public float Size { get; private set; } = 1;

    /// <summary>As it is made, and on this land.</summary>
    public Vector2 Small => Made.Size;
    public Vector2 Scale => Small * larger;

    public Vector2 Middle => plate.Object.Position;

    /// <summary>Half of it, in world units; and when it can be paid, while the hero is elsewhere.</summary>
    public Vector2 Half => plate.size * plate.Object.Scale / 2;
    public Vector2 Rests => HalfAt(Camera.PixelsPerUnit);
    Vector2 HalfAt(float perUnit) => plate.size * plate.Object.LocalScale * Small * Readable(perUnit, Payable) / 2;

    public Rect Area => Rect.Around(Middle, Half);

    /// <summary>Where that is while nobody stands there.</summary>
    Rect Rest => Rect.Around(Middle - new Vector2(0, lift), Half);

    /// <summary>In pixels of the window.</summary>
    public Rect OnWindow => Camera.ToWindow(Middle, Half);

    /// <summary>What brings nothing any more has no price: it says so. What is bought has none left to pay: there somebody is about to build.</summary>
    public void Say(BuildingDataContainer building, bool isBought, bool repays)
    {
        var pays = BuildingService.Pays(building);
        coin.picture = isBought ? "hammer" : "silver";
        coin.Object.LocalPosition.X = isBought ? 0 : besideNumber;
        coin.Object.SetActive(pays || isBought);
        text.text = isBought ? "" : pays ? $"{building.Price}" : Texts.Get("gameplay", "too_late");
        (text.size, text.Object.LocalPosition) = pays ? (number, besideCoin) : (Math.Min(words, widest / Fonts.Measure(text.font, 1, text.text)), alone);
        var full = BuildingService.PriceOf(building, building.Level, building.Level + 1);
        usual.text = $"{full}";
        usual.Object.SetActive(pays && !isBought && full >= 2 * building.Price && full > 0);
        more.picture = isBought ? "check" : repays ? "up" : "hourglass";
        more.Object.SetActive(isBought || pays && (building.Level > 0 || !repays));
    }

    public override void OnEnable() => Settle(.2f);
    public override void OnFrame()
    {
        lift += (OffRider - lift) * Math.Min(1, Time.UnscaledDelta * hurry);
        StayWhole();
    }

    /// <summary>Whoever has only keys rides to the price itself: it makes room for him, and hangs above his hat, or below his hooves where another price hangs there.</summary>
    float OffRider
    {
        get
        {
            if (!Input.IsByKeys || Rider.Position is not { } rider) return 0;
            var (at, half) = (Rest.Centre, Half);
            var (feet, head) = (rider.Y - at.Y - half.Y, rider.Y + hat - at.Y + half.Y);
            if (MathF.Abs(at.X - rider.X) >= half.X + waist || feet >= 0 || head <= 0) return 0;
            if (Vector2.Distance(rider, met.Rider) > unseen) met = (rider, IsFree(Rect.Around(at + new Vector2(0, head), half)) ? head : IsFree(Rect.Around(at + new Vector2(0, feet), half)) ? feet : 0);
            return met.Way;
        }
    }

    /// <summary>It is seen, and no other price rests there.</summary>
    bool IsFree(Rect place) => place.Max.Y < Camera.Max.Y - rim && place.Min.Y > Camera.Min.Y + rim && !PressedThings.Signs.Any(other => other.price != this && other.price.Rest.Overlaps(place));

    /// <summary>Where he was when that was last asked, and the answer.</summary>
    (Vector2 Rider, float Way) met;

    /// <summary>Of a rider, and how fast a price gets out of his way.</summary>
    const float waist = .5f, hat = 2.1f, hurry = 10;

    /// <summary>How far above its place it hangs for him, or below it.</summary>
    float lift;

    /// <summary>What it takes at its own place in a picture with so many pixels for a unit, when it can be paid.</summary>
    public Rect AreaAt(float perUnit)
    {
        var (half, at) = (HalfAt(perUnit), Plot + Made.Place);
        return Rect.Between(at - half with { Y = 2 * half.Y }, at + half with { Y = 0 });
    }

    public void Hang(Vector2 way)
    {
        this.way = way;
        StayWhole();
    }

    Vector2 Plot => Object.Parent!.Position;

    /// <summary>The side on which the keep is.</summary>
    public float ToKeep => (BattleManager.mainBuilding?.UnitTransform.Position.X ?? 0) - Plot.X - .1f;

    /// <summary>At the edge of the window it grows inwards.</summary>
    void StayWhole()
    {
        var at = Made.Place + way + new Vector2(0, lift);
        var (middle, half) = (Plot.X + at.X, Half.X + rim);
        var most = Math.Max(0, half * (1 - 1 / (Size * larger))) + rim;
        Object.LocalPosition = at with { X = at.X + Math.Clamp(Math.Clamp(middle, Camera.Min.X + half, Math.Max(Camera.Min.X + half, Camera.Max.X - half)) - middle, -most, most) };
    }

    /// <summary>How many times as large as it is made.</summary>
    float Readable(float perUnit, float high) => Math.Clamp(high * Screen.Scale / (plate.size.Y * plate.Object.LocalScale.Y * Small.Y * perUnit), 1, Wide.IsNow ? largest : largestForThumb);

    static float Payable => Wide.IsNow ? payable : forThumb;

    /// <summary>Says whether that changes anything.</summary>
    /// <param name="matters">It can be paid, or somebody looks at it.</param>
    public bool Grow(float size, bool matters)
    {
        var readable = Readable(Camera.PixelsPerUnit, matters ? Payable : legible);
        if (size == Size && MathF.Abs(readable - larger) <= unseen) return false;
        (Size, larger) = (size, readable);
        Settle(.2f);
        return true;
    }

    /// <summary>To its size now, whatever it was growing to.</summary>
    void Settle(float seconds)
    {
        Tween.KillAll(Object);
        Object.ScaleTo(Scale * Size, seconds).With(Ease.OutBack);
    }

    /// <summary>Draws the eye.</summary>
    public void Beckon(float swelling, float seconds)
    {
        Object.LocalScale = Scale * swelling;
        Settle(seconds);
    }
}
