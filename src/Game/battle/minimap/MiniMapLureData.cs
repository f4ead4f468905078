namespace Lanternhold;

/// <summary>Where the troops of a building are to stand.</summary>
public sealed class MiniMapLureData(BuildingDataContainer building)
{
    public BuildingDataContainer buildingDataContainer => building;
    public Vector2 targetLurePosition = building.UnitTransform.Position;

    /// <summary>It is in force, and they hold the place instead of guarding it.</summary>
    public bool isActiveLure, isHoldPosition;

    /// <summary>The player wants that of this building alone.</summary>
    public bool isSelfHoldPosition;

    /// <summary>The hero has led them away: they follow him, or are at home since he has sent them there. The last few of a night they hunt down, wherever those are.</summary>
    public bool isLeft;

    /// <summary>The post that they had before the hero led them away.</summary>
    public MiniMapLureData? before;

    /// <summary>What counts again in the morning.</summary>
    public MiniMapLureData? Lasting => isLeft ? before : isActiveLure ? this : null;

    public MiniMapLureData GetCopy() => (MiniMapLureData)MemberwiseClone();

    public MiniMapFormationLureData Config =>
        Array.FindLast(Assets.Load<MiniMapCommonCollection>()!.dataGroups.arrFormationLureData, row => row.lureDataId == (isHoldPosition ? 1 : 0)) ?? new();
}
