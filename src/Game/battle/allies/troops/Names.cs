namespace Lanternhold;

public static partial class EventName
{
    public static partial class GamePlay
    {
        public static readonly Event<KeeperOutfit> KeeperDressed = new("KeeperDressed");
        public static readonly Event<UnitBattleInterface> KeeperLeaves = new("KeeperLeaves");
    }
}

/// <summary>A keeper from another hill, and the things that he has brought along.</summary>
public sealed record KeeperOutfit(UnitBattleInterface Unit, IReadOnlyCollection<ItemResource> Items);
