namespace Lanternhold;

/// <summary>The stats of troops and scarecrows, by level. Each world has its own.</summary>
[Content("Collection/gameplay/ally/ally_stat_config_world_*")]
public sealed class AllyStatCollection
{
    public AllyStatConfig[] dataGroups = [];

    public static AllyStatCollection? Current => WorldTable<AllyStatCollection>.Current;

    /// <summary>The unit's record; the last one for a unit without.</summary>
    public AllyStatConfig? GetData(int allyId) => Array.Find(dataGroups, a => a.allyId == allyId) ?? dataGroups.LastOrDefault();
}

public sealed class AllyStatConfig : UnitStatConfig
{
    [Field(Names = typeof(Unit))] public int allyId;
}
