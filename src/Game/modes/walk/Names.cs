namespace Lanternhold;

public static partial class ModalKey
{
    public const string
        AdventureMode = "screen_adventure_mode", AdventureNodeBattle = "screen_adventure_node_battle", AdventureNodeGate = "screen_adventure_node_gate",
        AdventureNodeShop = "screen_adventure_node_shop", AdventureNodeShrine = "screen_adventure_node_shrine", AdventureNodeChest = "screen_adventure_node_chest",
        AdventureNodeHero = "screen_adventure_node_hero";
}

public static partial class EventName
{
    /// <summary>The player went on by a row, or began anew; he has other relics.</summary>
    public static class AdventureMode { public static readonly Event PassNode = new("PassNode"), BuyRelic = new("BuyRelic"); }

    /// <summary>The season is known.</summary>
    public static class Adventure { public static readonly Event LoadNewData = new("LoadNewData"); }

    public static partial class GamePlay { public static readonly Event<int> UseRelic = new("UseRelic"); }
}
