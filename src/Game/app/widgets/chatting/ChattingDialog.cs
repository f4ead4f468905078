namespace Lanternhold;

/// <summary>A speech bubble over whoever speaks. What is too long for one line takes two. Whom somebody else talks over is silent.</summary>
public sealed class ChattingDialog : Component
{
    const int longest = 22;

    /// <summary>Its letters are never lower than this, in interface units, however much of the land is seen.</summary>
    const float readable = 30;

    [Field(Required = true)] public PictureView bubble = null!;
    [Field(Required = true)] public WordsView content = null!, content2 = null!;

    /// <summary>The night has a ribbon at the upper edge, which no words may cover.</summary>
    public static bool IsBelowRibbon { get; set; }

    /// <summary>World units from the edge of the window.</summary>
    const float inset = .1f;

    /// <summary>Ways aside from the place over the speaker, in world units, and what one unit of a way counts beside what is covered.</summary>
    static readonly Vector2[] ways = [.. from x in Enumerable.Range(-5, 11) from y in Enumerable.Range(-2, 7) select new Vector2(x * .5f, y * .4f)];
    const float far = 400;

    static readonly List<ChattingDialog> all = [];

    /// <summary>Seconds from one look whether it lies on the rider to the next, and how quickly it goes aside.</summary>
    const float look = .3f, hurry = 8;

    Vector2 aside, goal;
    bool isOver, givesWay;
    double next;

    /// <summary>The player has asked for it, so he hears it also while something is explained.</summary>
    public bool IsAnswer { get; set; }

    static ChattingDialog() => Host.AtEnd(all.Clear);

    public override void OnEnable() => all.Add(this);
    public override void OnDisable() => all.Remove(this);

    public void ShowDialog(string line, int layer, float timer)
    {
        (bubble.layer, content.layer, content2.layer) = (layer, layer + 1, layer + 1);
        var cut = line.Length <= longest ? line.Length : Middle(line);
        (content.text, content2.text) = (line[..cut], line[cut..].TrimStart());
        var isOne = content2.text == "";
        content.Object.LocalPosition = new(0, isOne ? .5f : .68f);
        var width = Math.Max(Fonts.Measure(content.font, content.size, content.text), Fonts.Measure(content2.font, content2.size, content2.text));
        bubble.size = new(width + .7f, isOne ? .8f : 1.2f);
        (aside, goal, isOver, givesWay, IsAnswer) = (default, default, false, false, false);
        if (timer > 0) PoolService.Despawn(Object, timer);
    }

    /// <summary>Something is said that all are to hear.</summary>
    public static void Hush() { foreach (var one in all) one.isOver = true; }

    /// <summary>Words are read there, in pixels of the window.</summary>
    public static bool IsOn(Rect part)
    {
        foreach (var one in all) if (one.Object.LocalScale != default && one.Area.Overlaps(part)) return true;
        return false;
    }

    /// <summary>It can be read at that place of the world.</summary>
    public bool IsAt(Vector2 place) => Object.LocalScale != default && Area.Contains(Camera.ToWindow(place));

    /// <summary>Something that matters more is said there, in pixels of the window.</summary>
    public static void Hush(Rect part) { foreach (var one in all) one.isOver |= one.Area.Overlaps(part); }

    /// <summary>It gives way to the player's own rider, also to one who comes later, to names and to buttons.</summary>
    public void MakeRoom()
    {
        aside = goal = BestWay();
        (givesWay, next) = (true, Time.UnscaledNow + look);
    }

    Vector2 BestWay()
    {
        var (middle, half) = ((Object.Parent ?? Object).Position + bubble.Object.LocalPosition * Grown, bubble.size * Grown / 2);
        return ways.MinBy(way => Places.Covered(middle + way, half) + far * way.Length());
    }

    void LetPass()
    {
        if (givesWay && Time.UnscaledNow >= next && Places.IsOnRider(Places.Scaled(Area), always: true)) (goal, next) = (BestWay(), Time.UnscaledNow + look);
        aside += (goal - aside) * Math.Min(1, Time.UnscaledDelta * hurry);
    }

    /// <summary>As large as it must be to be read.</summary>
    float Grown => Math.Max(1, readable * Screen.Scale / (content.size * Camera.PixelsPerUnit));

    /// <summary>Interface units at the upper edge that belong to the night's ribbon and the boss's bar below it; in a wide window both hang in the corners.</summary>
    static float Ribbon => Wide.IsNow ? 24 : 290;

    public override void OnLateFrame()
    {
        LetPass();
        var grown = Grown;
        // the speaker may turn, his words do not
        Object.LocalScale = new(Object.Parent?.Scale.X < 0 ? -grown : grown, grown);
        if (Object.Parent is { } mouth) Object.Position = InWindow(mouth.Position + aside, grown);
        // nobody chats while a boss asks for something, nor where anything else is read, nor at home while something is explained
        isOver = isOver || IsTalkedOver || !IsAnswer && Places.Has(Floats.Order);
        if (isOver || Places.IsTaken(Area) || !IsAnswer && !SceneConstant.IsInAnyBattle && Places.Has(Floats.Speech)) Object.LocalScale = default;
    }

    Rect Area => Camera.ToWindow(bubble.Object.Position, bubble.size * Grown / 2);

    /// <summary>Somebody else has begun later, and his words lie on these.</summary>
    bool IsTalkedOver
    {
        get
        {
            for (var i = all.Count - 1; all[i] != this; i--) if (!all[i].isOver && all[i].Area.Overlaps(Area)) return true;
            return false;
        }
    }

    /// <summary>Who is seen is read as a whole; the words of others stay with them.</summary>
    Vector2 InWindow(Vector2 place, float grown)
    {
        var (corner, other) = (Camera.ToWorld(Camera.Window.Min), Camera.ToWorld(Camera.Window.Max));
        if (Camera.Sees(place))
        {
            var (middle, half) = (bubble.Object.LocalPosition * grown, bubble.size * grown / 2 + new Vector2(inset));
            place = Vector2.Max(Vector2.Min(place, new Vector2(other.X, corner.Y) - half - middle), new Vector2(corner.X, other.Y) + half - middle);
        }
        return IsBelowRibbon ? place with { Y = MathF.Min(place.Y, Camera.ToWorld(new(0, Ribbon * Screen.Scale)).Y - 2 * grown * content.Object.LocalPosition.Y) } : place;
    }

    /// <summary>The blank nearest to the middle.</summary>
    static int Middle(string line)
    {
        var (before, after) = (line.LastIndexOf(' ', line.Length / 2), line.IndexOf(' ', line.Length / 2));
        if (before < 0 && after < 0) return line.Length;
        return after < 0 || (before >= 0 && line.Length / 2 - before <= after - line.Length / 2) ? before : after;
    }
}
