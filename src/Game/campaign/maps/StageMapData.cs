namespace Lanternhold;

/// <summary>The map of one stage; its difficulties share it. What it does not say follows from its layout.</summary>
[Content(PathResourceUtils.pathMap + "map_*")]
public sealed class StageMapData
{
    /// <summary>The look of the ground, 1 to 6, and the number from which its trees and stones grow.</summary>
    public int ground = 1, seed;

    /// <summary>Where enemies come from and where can be built: a file of "GamePlay/Maps/layouts".</summary>
    public string layout = "one_road";

    /// <summary>Roads in place of the straight ones from the layout's spawn points to the castle.</summary>
    public StageRoad[] roads = [];

    /// <summary>Outlines of water, ice, lava or pits, as the ground has them, and of paved places.</summary>
    public Vector2[][] pools = [], squares = [];
}

public sealed class StageRoad
{
    public float width = 1.05f;
    public Vector2[] points = [];
}

/// <summary>What several stages have in common.</summary>
[Content("GamePlay/Maps/layouts/*")]
public sealed class StageLayout
{
    /// <summary>Waves name them by their number, from 1.</summary>
    public Vector2[] spawnPoints = [];
    public BuildingMapData[] buildings = [];
}
