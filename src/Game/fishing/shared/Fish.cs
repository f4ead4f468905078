namespace Lanternhold;

/// <summary>The first five are drawn by weight and make up the book of a lake. A special one brings a small game, and each lake has a king.</summary>
public enum FishRarity { Common, Uncommon, Rare, Epic, Legendary, Special, King, Divine }

/// <summary>Where a fish is landed, where it gets away, and from where that is said.</summary>
public abstract class FishingRules
{
    public float minDistance, maxDistance = 100, distanceWarning = 80;
}

/// <summary>How fish pull.</summary>
[Content("Collection/events/mid_autumn/go_fishing/fish_start_config"), Content("Collection/mini_game_fishing/mini_game_fish_start_config")]
public sealed class FishStartCollection
{
    public FishStartConfig[] dataGroups = [];

    /// <summary>So much longer a calm fish takes for a dart: the bar is as fast as the fish.</summary>
    const float calm = 1.8f;

    /// <summary>Seconds of one dart, and how far away it is when it bites. Whatever bites first is calm, until one was landed.</summary>
    public static (float Seconds, float Distance) GetPull(string file, FishRarity rarity, bool isFirst)
    {
        var kind = isFirst ? FishRarity.Common : rarity;
        var (seconds, distance) = Array.Find(Assets.Load<FishStartCollection>(file)?.dataGroups ?? [], row => row.fishRarity == kind) is { } row ? (row.speedFish, Rng.Game.Range(row.minDistance, row.maxDistance)) : (1, 50);
        return (isFirst ? seconds * calm : seconds, distance);
    }
}

public sealed class FishStartConfig
{
    public FishRarity fishRarity;

    /// <summary>Seconds of one dart to the side.</summary>
    public float speedFish;

    /// <summary>How far away it is when it bites.</summary>
    public float minDistance, maxDistance;
}

public enum DistanceRarity { Near, Nomal, Far }

[Content("Collection/events/mid_autumn/go_fishing/fish_move_distance_config")]
public sealed class FishMoveDistanceCollection
{
    public FishMoveDistanceConfig[] dataGroups = [];

    public static DistanceRarity GetDistanceRarity(float distance) =>
        Array.Find(Assets.Load<FishMoveDistanceCollection>()?.dataGroups ?? [], row => distance >= row.minDistance && distance < row.maxDistance)?.distanceRarity ?? DistanceRarity.Near;
}

public sealed class FishMoveDistanceConfig
{
    public int id;
    public DistanceRarity distanceRarity;
    public float minDistance, maxDistance;
}
