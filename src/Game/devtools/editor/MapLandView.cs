/*
 * Binds steppers to the traits of the edited map's land. Their texts are read from the map itself,
 * and a press goes through Change, which writes into the map and commits that as one step. For
 * trees, things and weather the choices are gathered from all maps when the view is created.
 */
namespace Lanternhold;

/// <summary>The land itself: its ground, what grows there by itself, and its weather.</summary>
public sealed class MapLandView : Component
{
    const int grounds = 6;
    const float step = .2f, most = 3;

    [Field(Required = true)] public Stepper ground = null!, seed = null!, bend = null!, trees = null!, props = null!, weather = null!, nightWeather = null!;

    static StageMapData Map => MapEditorService.mapEditor.map;

    public override void OnCreate()
    {
        // A ring from 1 to 6: one on from 6 gives 12 % 6 + 1 = 1, one back from 1 gives 5 % 6 + 1
        // = 6. Adding grounds keeps the remainder from being negative.
        ground.SetData(static () => $"Land {Map.ground}", static by => Change(() => MapEditorService.mapEditor.MoveTo((Map.ground + by + grounds - 1) % grounds + 1)));
        seed.SetData(static () => $"Seed {Map.seed}", static by => Change(() => Map.seed = Math.Max(1, Map.seed + by)));
        // Rounded to tenths, so that repeated steps of .2 gather no float errors.
        bend.SetData(static () => $"Bends {Map.bend:0.#}", static by => Change(() => Map.bend = MathF.Round(Math.Clamp(Map.bend + by * step, -most, most), 1)));

        Choose(trees, "Trees", static map => map.trees, static (map, all) => map.trees = all, static all => string.Join(", ", all));
        Choose(props, "Things", static map => map.props, static (map, all) => map.props = all, static all => string.Join(", ", all));
        Choose(weather, "By day", static map => map.weather, static (map, air) => map.weather = air, static air => $"{air.part} {air.count}");
        Choose(nightWeather, "By night", static map => map.nightWeather, static (map, air) => map.nightWeather = air, static air => $"{air.part} {air.count}");
    }

    static void Change(Action change)
    {
        change();
        MapEditorService.Commit();
    }

    /// <summary>The one before or after, in a ring.</summary>
    internal static T Next<T>(List<T> all, T now, int by) => all[(all.IndexOf(now) + by + all.Count) % all.Count];

    /// <summary>What the land has by itself, nothing at all, or what any map of the game has in its place.</summary>
    static void Choose<T>(Stepper stepper, string title, Func<StageMapData, T?> read, Action<StageMapData, T?> write, Func<T, string> name) where T : class
    {
        // Choices are kept as JSON text, so that equal ones of different maps count once. What is
        // not among them has index -1, and one step on from there leads to "null".
        List<string> all = ["null", .. Assets.LoadAll<StageMapData>(StageMapData.Folder).Select(map => Json.Write(read(map))).Where(static text => text != "null").Distinct().Order(StringComparer.Ordinal)];
        stepper.SetData(() => $"{title}: {(read(Map) is not { } own ? "the land's own" : name(own) is { Length: > 0 } words ? words : "none")}",
            by => Change(() => write(Map, Json.Read<T>(Next(all, Json.Write(read(Map)), by)))));
    }
}
