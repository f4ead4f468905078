namespace Lanternhold.Engine;

/// <summary>
/// The light of a map: from day through gold, rose and indigo into its nights, each colder than the one before, and back through a sunrise.
/// Read from assets/Graphics/light.json.
/// </summary>
public sealed class MapLight
{
    /// <summary>A moment of dusk or dawn.</summary>
    public sealed class Step
    {
        /// <summary>Its name, for people.</summary>
        public string step = "";

        /// <summary>How much of the night is there: 0 by day, 1 in the dark.</summary>
        public float night;

        /// <summary>What lies over all, how much of that is added as light, and what the low sun does to the colours of things.</summary>
        public string air = "#00FFFFFF";
        public float glow;
        public string sun = "#FFFFFF";

        (Tint Air, Tint Sun)? tints;
        internal (Tint Air, Tint Sun) Tints => tints ??= (Tint.Parse(air), Tint.Parse(sun));
    }

    /// <summary>A weather has a part in the colours of every night, and may have its own air.</summary>
    public sealed class Weather
    {
        public int weather;
        public string name = "";
        public MapLook.Hour night = new();
    }

    sealed class Table { public MapLight[] maps = []; public Weather[] weathers = []; }

    public int map;
    public string name = "";

    /// <summary>In the order of their nights.</summary>
    public Step[] dusk = [], dawn = [];

    /// <summary>The nights between the first and the last but one go over into each other.</summary>
    public MapLook.Hour firstNight = new(), lateNight = new(), lastNight = new();

    static Table? table;

    static MapLight() => Assets.AtForget(() => table = null);

    static Table All => table ??= Json.ReadFile<Table>(Path.Combine(Pictures.Folder, "light.json"));

    public static MapLight Of(int map) => Array.Find(All.maps, light => light.map == map) ?? All.maps[0];

    internal static MapLook.Hour? In(int weather) => Array.Find(All.weathers, light => light.weather == weather)?.night;

    /// <summary>One of several nights, counted from 0.</summary>
    internal MapLook.Hour Night(int number, int last) =>
        number >= last ? lastNight : MapLook.Hour.Between(firstNight, lateNight, last < 2 ? 0 : number / (last - 1f));

    /// <summary>The colours of a moment, between the steps before and after it.</summary>
    internal static (Tint Air, float Glow, Tint Sun) At(Step[] steps, float night)
    {
        var next = Array.FindIndex(steps, step => step.night >= night);
        var (from, to) = next < 0 ? (steps[^1], steps[^1]) : (steps[Math.Max(0, next - 1)], steps[next]);
        var part = from == to ? 0 : (night - from.night) / (to.night - from.night);
        return (Tint.Mix(from.Tints.Air, to.Tints.Air, part), float.Lerp(from.glow, to.glow, part), Tint.Mix(from.Tints.Sun, to.Tints.Sun, part));
    }
}
