namespace Lanternhold;

/// <summary>What the map editor shows: the map as it will look with its tools, others to open, what is to be saved, the map alone, or who comes by night.</summary>
public enum MapEditorMode { BuildMap, ImportMap, ExportMap, PreviewMap, Nights }

/// <summary>The tool in hand.</summary>
public enum MapEditorStatus { None = 0, Border = 1, Rotate = 4, MoveBuildingFromUI = 5, UnitLinking = 7, MoveUnit = 8 }

/// <summary>What can be set down on a map.</summary>
public enum MapEditorType { Building, SpawnPoint, Decor }

/// <summary>The map that is edited: its files, which nobody else has in hand.</summary>
public sealed class MapEditorConfig
{
    /// <summary>That of its file without "map_": a stage, or any other.</summary>
    public string name = "";
    public StageMapData map = new();
    public StageLayout layout = new();

    /// <summary>Lines of its decor; none where it has no such file.</summary>
    public string[] decor = [];

    /// <summary>Those of the stage in all its difficulties; none where the map is no stage's.</summary>
    public WorldMapConfig[] nights = [];

    const int keep = 31001;

    /// <summary>The decor as battles create it.</summary>
    public Template? Decor() => decor.Length == 0 ? null : Template.FromText($"the decor of {name}", string.Join('\n', decor));

    /// <summary>It lies in another land. Its grass takes the colours that it has on the maps there.</summary>
    public void MoveTo(int ground)
    {
        map.ground = ground;
        foreach (var stage in nights) stage.theme = ground;
        var there = Shades(ground);
        decor = [.. decor.Select(line => DecorLine.IsShade(line) && there.Find(other => other.Look == new DecorLine(line).Look) is { Text: not null } like ? new DecorLine(line).In(like.Colour).Text : line)];
    }

    /// <summary>The colours of the grass on the first map of a land.</summary>
    static List<DecorLine> Shades(int ground) =>
    [
        .. Assets.Below(StageMapData.Folder).Where(path => Assets.Load<StageMapData>(path)!.ground == ground).Select(static path => Assets.File(StageMapData.DecorFolder + path[StageMapData.Folder.Length..], ".xml"))
            .OfType<string>().Select(static file => File.ReadLines(file).Where(DecorLine.IsShade).Select(static line => new DecorLine(line))).FirstOrDefault() ?? [],
    ];

    /// <summary>A keep and one road.</summary>
    public static MapEditorConfig Empty(string name) => new()
    {
        name = name, decor = ["<Object>", .. Shades(1).Select(static line => line.Text), "</Object>", ""], map = new() { ground = 1, layout = "map_" + name, seed = 1 },
        layout = new() { spawnPoints = [new(0, -MapEdge.Half.Y + 3)], buildings = [new() { unitId = keep, gId = 1 }] },
    };
}
