namespace Lanternhold;

/// <summary>What is seen of a cast: the hero on the jetty with his rod, the line, the float, and somebody below it.</summary>
public sealed class VisualFishingController : Group
{
    /// <summary>Seconds into his throw at which the float leaves the rod, for which it flies, for which a fish flies to him, and is shown.</summary>
    const float throws = .62f, flight = .45f, leap = .75f, proud = .35f;

    static readonly Tint shadow = Tint.Parse("#783A2140");

    [Field(Required = true)] public Figure animator = null!, fish = null!;
    [Field(Required = true)] public Image bobber = null!;
    /// <summary>What lies over the hero for each rod, the first one first.</summary>
    [Field(Required = true)] public List<string> rods = [];

    /// <summary>How fast all of it goes.</summary>
    [Field] public float haste = 1;
    /// <summary>How long one waits for a bite, at least and at most.</summary>
    [Field] public float soon = .5f, late = 1.3f;

    /// <summary>Where the float rests, and where a fish gets away, seen from the hero.</summary>
    [Field] public Vector2 near = new(150, 26), far = new(430, 60);
    /// <summary>Where a landed fish is shown.</summary>
    [Field] public Vector2 shown = new(20, -330);

    public override void OnCreate()
    {
        base.OnCreate();
        animator.speed = haste;
        Rest();
    }

    /// <param name="rod">The first one is 1.</param>
    public void ShowRod(int rod) => (animator.rig, animator.tint) = (ItemService.GetHero(over: rods[Math.Clamp(rod - 1, 0, rods.Count - 1)]), AutumnLake.Light);

    /// <summary>He waits, and so does the float.</summary>
    public void Rest()
    {
        fish.Object.SetActive(false);
        bobber.opacity = 1;
        Put(near);
    }

    void Put(Vector2 place) => (bobber.x, bobber.y) = (place.X, place.Y);

    /// <summary>He throws, and something bites.</summary>
    public async Task Cast(int hooked)
    {
        bobber.opacity = 0;
        SoundManager.Play("fishing_cast");
        animator.Play("start_fishing").Forget("A cast");
        await Wait.Seconds(throws / haste, cancel: WhileAlive);
        bobber.opacity = 1;
        await Fly(bobber, FromWindow(animator.Find("weapon", FishingLine.Tip)), Vector2.Lerp(near, far, .5f), 90, flight);
        SoundManager.Play("fishing_plop");
        await Wait.Seconds(Rng.Game.Range(soon, late), cancel: WhileAlive);
        SoundManager.Play("fishing_bite");
        HapticService.PlayMedium();
        bobber.Object.Swell(1.5f, .4f);
        (fish.rig, fish.clip, fish.tint) = ($"fish-{hooked}", "hooked", shadow);
        fish.Object.LocalScale = Vector2.One;
        fish.Object.SetActive(true);
        Follow(.5f);
    }

    /// <summary>It is nearer at 0, and almost gone at 1.</summary>
    public void Follow(float part)
    {
        var dip = MathF.Sin((float)(Time.Now * 11 % Math.Tau)) * 5;
        var place = Vector2.Lerp(near, far, part);
        Put(place with { Y = place.Y + dip });
        (fish.x, fish.y, fish.left) = (place.X + dip * 4, place.Y + 130, dip < 0);
    }

    /// <summary>Out of the water with it.</summary>
    public async Task Land(FishRarity rarity)
    {
        bobber.opacity = 0;
        SoundManager.Play("fishing_splash");
        animator.Play("finish_fishing").Forget("A landed fish");
        (fish.clip, fish.tint) = ("caught", Tint.White);
        fish.Object.ScaleTo(1.5f, leap / haste);
        await Fly(fish, new(fish.x, fish.y), shown, 160, leap);
        SoundManager.Play(rarity == FishRarity.King ? "fishing_king" : rarity >= FishRarity.Epic ? "fishing_catch_great" : "fishing_catch");
        HapticService.PlayMedium();
        await Wait.Seconds(proud / haste, cancel: WhileAlive);
    }

    /// <summary>A ring on the water.</summary>
    public async Task Lose()
    {
        SoundManager.Play("fishing_escaped");
        fish.clip = "move";
        fish.left = false;
        await Fly(fish, new(fish.x, fish.y), new(fish.x + 700, fish.y + 60), 0, .6f);
        Rest();
    }

    async Task Fly(Element thing, Vector2 from, Vector2 to, float height, float seconds)
    {
        var flying = Tween.Run(thing, 0f, 1f, seconds / haste, part =>
        {
            var at = Vector2.Lerp(from, to, part);
            (thing.x, thing.y) = (at.X, at.Y - 4 * height * part * (1 - part));
        }).With(Ease.Linear);
        await Wait.Until(() => !flying.IsRunning, WhileAlive);
    }
}

/// <summary>From the tip of the rod to the float. It hangs a little while nobody pulls.</summary>
public sealed class FishingLine : Element
{
    /// <summary>Of a rod, in its drawing.</summary>
    public static readonly Vector2 Tip = new(5, -184);

    const int parts = 12;
    const float thick = 3.5f;
    static readonly Tint thread = Tint.Parse("#D0FFFFFF");

    [Field(Required = true)] public Figure startFishingLine = null!;
    [Field(Required = true)] public Image endFishingLine = null!;
    /// <summary>How far its middle hangs, of its length.</summary>
    [Field] public float slack = .12f;

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (endFishingLine.opacity <= 0) return;
        var (from, to) = (startFishingLine.Find("weapon", Tip), endFishingLine.OnWindow.Centre with { Y = endFishingLine.OnWindow.Top + 4 * Screen.Scale });
        var (hang, last) = (new Vector2(0, Vector2.Distance(from, to) * slack), from);
        for (var i = 1; i <= parts; i++)
        {
            var part = (float)i / parts;
            var next = Vector2.Lerp(from, to, part) + hang * (4 * part * (1 - part));
            brush.List.Line(last, next, thick * Screen.Scale, brush.Fade(thread));
            last = next;
        }
    }
}
