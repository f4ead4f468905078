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

    /// <summary>A keep and one road.</summary>
    public static MapEditorConfig Empty(string name) => new()
    {
        name = name, map = new() { ground = 1, layout = "map_" + name, seed = 1 },
        layout = new() { spawnPoints = [new(0, -MapEdge.Half.Y + 3)], buildings = [new() { unitId = keep, gId = 1 }] },
    };
}
