namespace Lanternhold;

/// <summary>How troops behave that were sent somewhere.</summary>
[Content("Collection/minimap/minimap_common_config")]
public sealed class MiniMapCommonCollection { public MiniMapCommonConfig dataGroups = new(); }

public sealed class MiniMapCommonConfig { public MiniMapFormationLureData[] arrFormationLureData = []; }

public sealed class MiniMapFormationLureData
{
    /// <summary>0 for those who guard a place, 1 for those who hold it.</summary>
    public int lureDataId;

    /// <summary>Seconds for which they go after whoever has hit them.</summary>
    public float maxTimeTaunt;

    /// <summary>So near they have arrived: each time somewhere between the two.</summary>
    public float minDistStopMove, maxDistStopMove;

    /// <summary>How far around they fight, and how many seconds they may spend farther out.</summary>
    public float distGuardRange, maxTimeOutOfRange;

    /// <summary>The same as on the way there, when they come back.</summary>
    public float minDistStopRetreat, maxDistStopRetreat;
}
