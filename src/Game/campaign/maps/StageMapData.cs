namespace Lanternhold;

/// <summary>The map of one stage; its difficulties share it. What it does not say follows from its layout.</summary>
[Content(StageMapData.Folder + "map_*")]
public sealed class StageMapData
{
    public const string Folder = "GamePlay/Maps/map_loader/", DecorFolder = "GamePlay/Maps/map_decor/";

    /// <summary>The look of the ground, 1 to 6.</summary>
    public int ground;

    /// <summary>Where enemies come from and where can be built: a file of "GamePlay/Maps/layouts".</summary>
    [Field(Names = typeof(StageLayout))] public string layout = "";

    /// <summary>The number from which its trees and stones grow.</summary>
    public int seed;

    /// <summary>How far the roads to the castle swing aside.</summary>
    public float bend = 1;

    /// <summary>What grows here in place of the ground's own trees and props.</summary>
    [Field(Names = typeof(Picture))] public string[]? trees, props;

    /// <summary>In place of the weather that the ground has by day and by night.</summary>
    public MapLook.Air? weather, nightWeather;

    /// <summary>Roads and paths beyond those from the spawn points to the castle.</summary>
    public StageRoad[] roads = [];

    /// <summary>Outlines of paved places, and of water, ice, lava or pits, as the ground has them. Nobody walks through pools.</summary>
    public Vector2[][] squares = [], pools = [];

    /// <summary>What makes the place: drawings where they stand. The first is its landmark, which its picture shows.</summary>
    public StageThing[] things = [];

    /// <summary>The drawing that stands for a stage, wherever that is shown; empty for none.</summary>
    public static string Landmark(int stage) =>
        Assets.Load<StageMapData>($"{Folder}map_{StageMap.MapOf(stage)}")?.things is [var first, ..] ? first.look : "";

    public StageLayout Layout() => Assets.Load<StageLayout>(StageLayout.Folder + layout) ?? throw new InvalidDataException($"There is no layout \"{layout}\"");
}

public sealed class StageRoad
{
    public float width = 1.05f;
    public Vector2[] points = [];
}

public sealed class StageThing
{
    /// <summary>A drawing, and all places where it stands.</summary>
    [Field(Names = typeof(Picture))] public string look = "";
    public Vector2[] at = [];

    /// <summary>A negative one looks to the left.</summary>
    public float size = 1;
}

/// <summary>The plan of a town, and the roads that lead there.</summary>
[Content(StageLayout.Folder + "*")]
public sealed class StageLayout
{
    public const string Folder = "GamePlay/Maps/layouts/";

    /// <summary>Waves name them by their number, from 1.</summary>
    public Vector2[] spawnPoints = [];
    public BuildingMapData[] buildings = [];

    /// <summary>Where the castle stands; all roads lead there.</summary>
    [NotStored] public Vector2 Castle => Array.Find(buildings, static b => b.unitId.Is(UnitTag.Castle))?.pos ?? default;
}
