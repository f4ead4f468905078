using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>The look of a map: its ground, what grows on it, its light and weather. Read from assets/Graphics/ground/map-N.json.</summary>
public sealed class MapLook
{
    /// <summary>Weather: one drawing, how many on a screen, pixels and degrees a second, size.</summary>
    public sealed class Air
    {
        public string part = "";
        public int count;
        public float[] drift = [0, 0];
        public float turn;
        public float size = 1;
    }

    /// <summary>The light of an hour: a haze over all, by night over the ground only, and tints by kind.</summary>
    public sealed class Hour
    {
        public string haze = "#00FFFFFF";
        public string ground = "#FFFFFF", nature = "#FFFFFF", buildings = "#FFFFFF", units = "#FFFFFF";
        public Air air = new();

        /// <summary>What lies over the edge of the window.</summary>
        public string edge = "#00FFFFFF";

        Tint[]? tints;

        /// <summary>A night between two others.</summary>
        internal static Hour Between(Hour a, Hour b, float part)
        {
            var mixed = new Hour { air = a.air, tints = new Tint[7] };
            for (var i = 0; i < mixed.tints.Length; i++) mixed.tints[i] = Tint.Mix(a.Of((Shade)i), b.Of((Shade)i), part);
            return mixed;
        }

        internal Hour In(Air? weather)
        {
            if (weather == null) return this;
            var other = (Hour)MemberwiseClone();
            other.air = weather;
            return other;
        }

        internal Tint Of(Shade shade) => (tints ??= [Tint.White, Tint.Parse(ground), Tint.Parse(nature), Tint.Parse(buildings), Tint.Parse(units), Tint.Parse(haze), Tint.Parse(edge)])[(int)shade];
        internal Tint Haze => Of(Shade.Units + 1);
        internal Tint Edge => Of(Shade.Units + 2);

        /// <summary>One paint that does to the ground what its tint and the haze together would.</summary>
        internal Tint Dark => dark ??= Paint();
        Tint? dark;

        Tint Paint()
        {
            // a ground by day; by night less of the haze lies on it than on all else, so that dark figures stand out
            const float Usual = 160, Deep = 1, Clear = .72f;
            var (tint, haze) = (Of(Shade.Ground), Haze);
            var cover = haze.A / 255f * Clear;
            var rest = (tint.R + tint.G + tint.B) / 765f * (1 - cover) * Deep;
            byte Colour(byte t, byte h) => (byte)Math.Clamp(((Usual * t / 255f * (1 - cover) + h * cover) * Deep - Usual * rest) / (1 - rest), 0, 255);
            return new(Colour(tint.R, haze.R), Colour(tint.G, haze.G), Colour(tint.B, haze.B), (byte)(255 * (1 - rest)));
        }
    }

    static readonly Dictionary<int, MapLook> known = [];

    static readonly Tint shade = Tint.Parse("#1F1A2850");

    public string name = "", tile = "grass";
    /// <summary>Colours of a road: edge, rim, sand, light middle.</summary>
    public string[] path = ["#78B040", "#B98850", "#E3C084", "#EDD09A"];
    /// <summary>Colours of a pool: outer edge, rim, beach, surface, inner shade, foam.</summary>
    public string[] pool = ["#78B040", "#B98850", "#EDD09A", "#4CBDEB", "#2C8FD0", "#E9FBFF"];
    public string[] onPool = [], flat = [], trees = [], props = [], border = [];
    /// <summary>A gardener sets trees and props in rows.</summary>
    public bool rows;
    /// <summary>Pools are holes with a far wall.</summary>
    public bool pit;
    /// <summary>Light of the pools at night; such pools do not darken.</summary>
    public string? glow;
    public Hour day = new(), night = new();

    MapLight light = new();
    Hour? weather;

    /// <summary>The look of map 1 to 6. A missing one is logged and looks like the first.</summary>
    public static MapLook Load(int map)
    {
        if (known.TryGetValue(map, out var look)) return look;
        try { look = Json.ReadFile<MapLook>(Path.Combine(Pictures.Folder, "ground", $"map-{map}.json")); }
        catch (Exception cause) when (cause is ContentException or IOException)
        {
            Log.Error(cause.Message);
            look = map == 1 ? new MapLook() : Load(1);
        }
        look.light = MapLight.Of(map);
        return known[map] = look;
    }

    /// <summary>The colours of the night that comes; nights are counted from 0. Its weather stays.</summary>
    public void Turn(int number, int last)
    {
        var colours = light.Night(number, last);
        night = (weather == null ? colours : Hour.Between(colours, weather, .5f)).In(weather is { air.count: > 0 } ? weather.air : night.air);
    }

    /// <summary>From now on half of the nights' colours are those of a weather; one without air leaves the land its own.</summary>
    public void Under(int number) => weather = MapLight.In(number);

    internal (Tint Air, float Glow, Tint Sun) Low(float night) => MapLight.At(World.Rising ? light.dawn : light.dusk, night);

    /// <summary>The same land where other things grow, and in other weather; what is null stays.</summary>
    public MapLook With(string[]? trees, string[]? props, Air? byDay, Air? byNight)
    {
        var other = (MapLook)MemberwiseClone();
        (other.trees, other.props) = (trees ?? this.trees, props ?? this.props);
        (other.day, other.night) = (day.In(byDay), night.In(byNight));
        return other;
    }

    /// <summary>On the way from one land to the next: the colours change evenly, the weather in the middle.</summary>
    public static MapLook Between(MapLook from, MapLook to, float part)
    {
        var other = (MapLook)to.MemberwiseClone();
        var air = part < .5f ? from : to;
        (other.day, other.night) = (Hour.Between(from.day, to.day, part).In(air.day.air), Hour.Between(from.night, to.night, part).In(air.night.air));
        return other;
    }

    internal Hour Night => night;

    internal void DrawHaze(DrawList list)
    {
        if (World.Night > 0 && night.Edge.A > 0) DrawEdge(list, night.Edge.Fade(World.Night));
        if (World.Night >= 1) return;
        var all = new Rect(0, 0, Screen.Size.X, Screen.Size.Y);
        list.Add(Quad.Area(all, day.Haze.Fade(1 - World.Night)));
        if (World.Dusk <= 0) return;
        var (air, glow, _) = Low(World.Night);
        // it comes and goes with the sun: a flash of lightning has none of it
        list.Add(Quad.Area(all, air.Fade(World.Dusk * 1.4f)) with { Glow = glow });
    }

    static void DrawEdge(DrawList list, Tint edge)
    {
        var (size, wide) = (Screen.Size, Math.Min(Screen.Size.X, Screen.Size.Y) * .18f);
        var none = edge.Fade(0);
        list.Add(new Shading { On = new(0, 0, wide, size.Y), A = edge, B = none, C = none, D = edge });
        list.Add(new Shading { On = new(size.X - wide, 0, wide, size.Y), A = none, B = edge, C = edge, D = none });
        list.Add(new Shading { On = new(0, 0, size.X, wide), A = edge, B = edge, C = none, D = none });
        list.Add(new Shading { On = new(0, size.Y - wide, size.X, wide), A = none, B = none, C = edge, D = edge });
    }

    /// <summary>Shadows of clouds go over the land by day.</summary>
    internal static void DrawClouds(DrawList list)
    {
        if (World.Night >= 1 || Pictures.Get("cloud-shadow") is not { } cloud) return;
        const int Count = 3;
        const float Wide = 6, Gap = 34;
        var now = (float)(Time.Now % 36000);
        for (uint i = 0; i < Count; i++)
        {
            // what is far out on one side comes back on the other
            var at = new Vector2(now * .55f + Gap * (i + Part(i)) / Count, now * .1f + Gap * Part(i + 9)) - Camera.Position;
            at -= Gap * new Vector2(MathF.Floor(at.X / Gap), MathF.Floor(at.Y / Gap)) + new Vector2(Gap / 2);
            at += Camera.Position;
            if (Camera.Sees(at, Wide)) list.Add(cloud, World.Place(at, new Vector2(1.1f + .4f * Part(i + 20)), 0), shade.Fade(1 - World.Night));
        }
    }

    internal void DrawAir(DrawList list)
    {
        if (World.Night < 1) Draw(list, day.air, 1 - World.Night);
        if (World.Night > 0) Draw(list, night.air, World.Night);
    }

    /// <summary>The air belongs to the world, so it stays behind when the camera moves; what leaves the window on one side comes back on the other.</summary>
    static void Draw(DrawList list, Air air, float part)
    {
        if (air.count == 0 || Pictures.Get(air.part) is not { } picture) return;
        const float Margin = 120;
        var (scale, now) = (Screen.Size.Y / 1920, (float)(Time.UnscaledNow % 3600));
        var room = Screen.Size + new Vector2(2 * Margin * scale);
        var start = (new Vector2(air.drift[0], air.drift[1]) * now * 1.5f - Camera.Position * new Vector2(100, -100) * .78f) * scale;
        for (uint i = 0; i < air.count; i++)
        {
            var (a, b, c) = (Part(i * 3), Part(i * 3 + 1), Part(i * 3 + 2));
            var at = start * (.8f + .4f * c) + room * new Vector2(a, b);
            at -= room * new Vector2(MathF.Floor(at.X / room.X), MathF.Floor(at.Y / room.Y));
            var place = Matrix3x2.CreateScale(air.size * (.6f + .5f * c) * 1.3f * scale) * Matrix3x2.CreateRotation((a * 360 + air.turn * now * (.5f + b)) * (air.turn == 0 ? 0 : MathF.PI / 180))
                * Matrix3x2.CreateTranslation(at - new Vector2(Margin * scale));
            list.Add(picture, place, Tint.White.Fade(part));
        }
    }

    /// <summary>Scattered numbers from 0 to 1, always the same.</summary>
    static float Part(uint i)
    {
        i = (i + 1) * 0x9E3779B1;
        i = (i ^ i >> 15) * 0x85EBCA77;
        return ((i ^ i >> 13) & 0xFFFF) / 65536f;
    }
}
