using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>The picture of the world: all active views in sight, from back to front, in the light of the hour.</summary>
public static class World
{
    static readonly List<View> views = [];
    static readonly Tint[] tints = [.. Enumerable.Repeat(Tint.White, 5)];

    /// <summary>The colour of things in the light of a lamp.</summary>
    static readonly Tint lit = Tint.Parse("#FFF0D2");

    /// <summary>The dark comes late: first the sun goes down, in colours of its own.</summary>
    static float Dark => MathF.Pow(Night, 2.2f);

    // those in sight, in drawing order
    static ulong[] keys = new ulong[1024];
    static int[] order = new int[1024];
    static (View View, Matrix3x2 Place)[] seen = new (View, Matrix3x2)[1024];
    static int count;

    /// <summary>0 by day, 1 by night; between them at dusk and dawn.</summary>
    public static float Night { get; set; }

    /// <summary>How red the low sun makes everything: 1 in the middle of dusk and dawn.</summary>
    public static float Dusk { get; set; }

    /// <summary>The sun comes up, and does not go down.</summary>
    public static bool Rising { get; set; }

    /// <summary>The map's colours, light and weather; null: plain daylight.</summary>
    public static MapLook? Look { get; set; }

    /// <summary>Whether there are shadows, rims of light and all else that a small graphics card can do without, and units show their health; settings of the player.</summary>
    public static bool Fine { get; set; } = true;
    public static bool HealthBars { get; set; } = true;

    static World()
    {
        Screen.AddLayer(0, Draw);
        Host.AtEnd(() => (Night, Dusk, Rising, Look, Fine, HealthBars) = (0, 0, false, null, true, true));
    }

    /// <summary>
    /// Paints ahead what all active views show, and the rigs that will come, such as those of the next wave. Await it behind a loading screen.
    /// Done at once when no window is open.
    /// </summary>
    public static Task Prepare(params IEnumerable<string> rigs)
    {
        var pictures = new HashSet<Picture>();
        foreach (var view in views) view.Tell(pictures);
        foreach (var name in rigs)
            if (Rigs.Get(name) is { } rig)
            {
                pictures.UnionWith(rig.Drawings);
                if (!rig.Stands) pictures.UnionWith(rig.Rims);
            }
        return Screen.Prepare(pictures, Camera.PixelsPerUnit / 100);
    }

    internal static void Add(View view)
    {
        view.Slot = views.Count;
        views.Add(view);
    }

    internal static void Remove(View view)
    {
        if (view.Slot < 0) return;
        var last = views[^1];
        (views[view.Slot], last.Slot) = (last, view.Slot);
        views.RemoveAt(views.Count - 1);
        view.Slot = -1;
    }

    /// <summary>What the hour, and the lamps near that place of the window, do to the colours of such a thing.</summary>
    public static Tint TintOf(Shade shade, Vector2 at) =>
        shade == Shade.None || Night <= 0 || Look == null ? tints[(int)shade] : Tint.Mix(tints[(int)shade], lit, Lamplight.At(at) * (shade == Shade.Buildings ? .5f : 1));

    /// <summary>Turns drawing units, from a place in the world, into pixels of the window.</summary>
    public static Matrix3x2 Place(Vector2 at, Vector2 scale, float rotation)
    {
        var (pixels, centre) = (Camera.PixelsPerUnit / 100, Camera.ToWindow(at));
        scale *= pixels;
        if (rotation == 0) return new Matrix3x2(scale.X, 0, 0, scale.Y, centre.X, centre.Y);
        // drawings have y downwards: there the same turn goes the other way
        var (sin, cos) = MathF.SinCos(-rotation * (MathF.PI / 180));
        return new Matrix3x2(scale.X * cos, scale.X * sin, -scale.Y * sin, scale.Y * cos, centre.X, centre.Y);
    }

    static void Draw(DrawList list)
    {
        Light();
        Collect();
        Part();
        Listen();
        var open = Camera.Open;
        var isCut = open.Height < Screen.Size.Y;
        if (isCut) list.Clip(open);
        var isNight = Night > 0 && Look != null;
        if (isNight)
        {
            Lamplight.Begin();
            for (var i = 0; i < count && Layer(i) < View.Over; i++) Seen(i).View.Shine(Seen(i).Place);
        }
        var at = Each(list, 0, View.Marks);
        if (isNight) Lamplight.DrawDark(list, Look!.Night.Dark.Fade(Dark));
        at = Each(list, at, View.Standing);
        for (var i = at; Fine && i < count && Layer(i) < View.Over; i++) Seen(i).View.DrawShadow(list, Seen(i).Place);
        at = Each(list, at, View.Over);
        if (isNight) Lamplight.DrawHalos(list);
        if (Look != null) MapLook.DrawClouds(list);
        Look?.DrawHaze(list);
        Look?.DrawAir(list);
        Each(list, at, int.MaxValue);
        if (isCut) list.Clip(null);
    }

    static ref (View View, Matrix3x2 Place) Seen(int i) => ref seen[order[i]];
    static int Layer(int i) => Seen(i).View.layer;

    static int Each(DrawList list, int from, int below)
    {
        for (; from < count && Layer(from) < below; from++)
        {
            ref var next = ref Seen(from);
            next.View.Draw(list, next.Place);
        }
        return from;
    }

    /// <summary>Fighters, that is who has a rim, make room for each other, and trees for them and for the player's rider.</summary>
    static void Part()
    {
        Elbowroom.Begin();
        Clearing.Begin();
        for (var i = 0; i < count && Layer(i) <= View.Standing; i++)
            if (Seen(i).View is Animator who && (who.rim.A > 0 || who.lamplit))
            {
                if (who.rim.A > 0) Elbowroom.Add(who);
                Clearing.Add(who.Stand);
            }
        Elbowroom.Spread();
        for (var i = 0; i < count && Layer(i) <= View.Standing; i++) if (Seen(i).View is Animator { Aside: not 0 } fighter) Seen(i).Place.M31 += fighter.Aside * Camera.PixelsPerUnit;
    }

    static void Listen()
    {
        OneVoice.Begin();
        for (var i = count - 1; i >= 0 && Layer(i) >= View.Over; i--) if (Seen(i).View is WordsView { matters: > 0, text: not "" } words) OneVoice.Add(words);
        OneVoice.Listen();
    }

    static void Light()
    {
        var sun = Look == null || Dusk <= 0 ? Tint.White : Tint.Mix(Tint.White, Look.Low(Night).Sun, Dusk * 1.4f);
        for (var shade = Shade.Ground; shade <= Shade.Units; shade++)
            tints[(int)shade] = Look == null ? Tint.White : Tint.Mix(Tint.White, Look.Night.Of(shade), Dark) * sun;
    }

    static void Collect()
    {
        count = 0;
        if (seen.Length < views.Count)
        {
            var room = (int)BitOperations.RoundUpToPowerOf2((uint)views.Count);
            (keys, order, seen) = (new ulong[room], new int[room], new (View, Matrix3x2)[room]);
        }
        for (var i = 0; i < views.Count; i++)
        {
            // a view, its object and where that is lie apart
            Memory.FetchAhead(views, i + 2 * Memory.Ahead, 2);
            if (i + 2 * Memory.Ahead < views.Count) Memory.Fetch(views[i + 2 * Memory.Ahead].Object);
            if (i + Memory.Ahead < views.Count) views[i + Memory.Ahead].Object.Fetch();
            var view = views[i];
            var thing = view.Object;
            var (at, scale) = (thing.Position, thing.Scale);
            if (!Camera.Sees(at, view.Reach * Math.Max(MathF.Abs(scale.X), MathF.Abs(scale.Y)))) continue;
            seen[count] = (view, Place(at, scale, thing.Rotation));
            keys[count] = Key(view, at.Y - view.height - view.Nearer);
            order[count] = count;
            count++;
        }
        Array.Sort(keys, order, 0, count);
    }

    /// <summary>Layer, order, foot line, id: 12, 12, 20 and 20 bits.</summary>
    static ulong Key(View view, float foot)
    {
        static ulong Bits(float value, int bits) => (ulong)Math.Clamp(value, 0, (1 << bits) - 1);
        return Bits(view.layer, 12) << 52 | Bits(view.order + 2048, 12) << 40 | Bits((500 - foot) * 1000, 20) << 20 | (uint)view.Object.Id & 0xFFFFF;
    }
}
