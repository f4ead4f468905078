namespace Lanternhold;

/// <summary>The country around the keep: islands in the sea, what stands on them, and all places where something can be met. World units, the gate of the keep in the middle.</summary>
[Content("Collection/home_map/home_map")]
public sealed class HomeMapData
{
    public HomeIsland[] islands = [];

    public HomeIsland Nearest(Vector2 place) => islands.MinBy(island => island.coast.Min(at => Vector2.DistanceSquared(at, place)))!;

    /// <summary>From one coast to the next, and a jetty.</summary>
    public Vector2[][] bridges = [];

    /// <summary>What floats and lies in the water.</summary>
    public StageThing[] sea = [];

    /// <summary>The keep, its village, and people who stay where they are.</summary>
    public HomeBuilding[] buildings = [];
    public HomeSign[] signs = [];

    /// <summary>Where the flags of the stages stand, in their order. The hero begins three units to the right of one.</summary>
    public Vector2[] listSpawnPoint = [];

    /// <summary>Where something is found, somebody is met, and a quest hangs; their numbers are their places in the list. Quests are shown 3.6 higher.</summary>
    public Vector2[] gatheringPoints = [], eventPoints = [], questPoints = [];

    /// <summary>Beside the roads, where something may lie for whoever rides past.</summary>
    public Vector2[] roadside = [];

    /// <summary>For each stage but the last, where the road goes on below clouds while it is the furthest one.</summary>
    public Vector2[] signsAhead = [];

    /// <summary>By the water, in the order in which their stages open; the first is number 7001.</summary>
    public Vector2[] fishingHoles = [];

    /// <summary>Places that features ask for by their numbers.</summary>
    public SpawnPointContainer Points => points ??= new(fishingHoles.Select(static (at, i) => (at, i)).ToDictionary(static hole => firstHole + hole.i, static hole => hole.at));
    SpawnPointContainer? points;
    const int firstHole = 7001;

    /// <summary>What stands at places where there is nothing just now.</summary>
    public HomeDecorRange[] gatheringDecor = [], eventDecor = [];
    public HomeQuestPlace[] battleQuests = [], transportQuests = [];

    /// <summary>Who strolls about on which island, and from where.</summary>
    public HomeWalkers[] walkers = [];

    /// <summary>For each stage the outline of all that is open while it is the furthest one, counter-clockwise.</summary>
    public Vector2[][] unlockAreas = [];
}

/// <summary>An island has the ground of one map, 1 to 6, and is painted as the map of a stage is.</summary>
public sealed class HomeIsland
{
    public int ground = 1, seed;
    public Vector2[] coast = [];
    public StageRoad[] roads = [];
    public Vector2[][] pools = [];

    /// <summary>Lighter and darker ground.</summary>
    public HomePatch[] patches = [];

    /// <summary>Nothing grows there.</summary>
    public Vector2[] keep = [];
    public StageThing[] things = [];
}

public sealed class HomePatch
{
    [Field(Names = typeof(Picture))] public string look = "";
    public Vector2[] at = [];
    public float size = 1;
    public string tint = "";
}

public sealed class HomeBuilding
{
    [Field(Names = typeof(Rig))] public string look = "";
    public Vector2 at;
    public float size = 1;
    public bool left;

    /// <summary>A house is small until so many maps are lit.</summary>
    public int maps;
}

/// <summary>A board with the name of a map.</summary>
public sealed class HomeSign
{
    public int map;
    public Vector2 at;
}

public sealed class HomeDecorRange
{
    public int fromSpawnId, toSpawnId;
    public int[] listDecorId = [];
}

public sealed class HomeQuestPlace
{
    public int questId;
    [Field(Names = typeof(Rig))] public string look = "";

    /// <summary>Where it begins, and where a parcel goes.</summary>
    public Vector2 at, target;

    /// <summary>Who waits for the parcel. What he says then is "parcel_ID" of the table "chatting".</summary>
    [Field(Names = typeof(Rig))] public string receiver = "";
}

public sealed class HomeWalkers
{
    public string[] npcIds = [];
    public Vector2[] spawnPoints = [];
}
