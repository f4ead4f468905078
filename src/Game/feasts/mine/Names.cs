namespace Lanternhold;

public static partial class ModalKey
{
    public const string
        Halloween = "screen_halloween", HalloweenMining = "screen_halloween_mining", HalloweenStatueUpgrade = "screen_halloween_mining_statue_upgrade",
        HalloweenStatueGold = "screen_halloween_mining_statue_gold", HalloweenMysteryPot = "screen_halloween_mining_mystery_pot", HalloweenPickaxePack = "screen_halloween_pickaxe_pack",
        HalloweenSelectItem = "screen_halloween_select_item", HalloweenCartChances = "screen_halloween_cart_chances", HalloweenLimitedPack = "screen_halloween_limited_pack",
        HalloweenLuckyMiner = "screen_halloween_lucky_miner", HalloweenCartTickets = "screen_halloween_lucky_miner_pack",
        HalloweenCheckin = "screen_halloween_checkin_daily";
}

public static partial class EnumBase
{
    /// <summary>What lies in the mine.</summary>
    public enum HalloweenMiningCellType
    {
        None = 0,
        /// <summary>Earth covers everything.</summary>
        Ground = 1,
        /// <summary>Each floor has one sleeper of stone, and below him is the lift.</summary>
        StatueSmall = 2, StatueMedium = 3, StatueBig = 4, Gate = 5,
        Reward = 6,
        /// <summary>A rock on something dear.</summary>
        HardObject = 7,
        Miner = 8, MysteryPot = 9, BoosterRadar = 10, BoosterDynamite = 11,
        GoldRushGround = 12, GoldRushStatue = 13,
        /// <summary>Earth while rewards count twice.</summary>
        X2RewardGround = 14,
        /// <summary>A film for pickaxes.</summary>
        DailyIAA = 15,
        Reward1 = 16, Reward2, Reward3, Reward4, Reward5, Reward6, Reward7, Reward8, Reward9, Reward10, Reward11, Reward12, Reward13,
        Reward14, Reward15, Reward16, Reward17, Reward18, Reward19, Reward20, Reward21, Reward22,
        GoldRushGate = 42,
    }

    /// <summary>What goes on in the mine.</summary>
    public enum HalloweenMiningDataType { Default = 0, GoldRush = 1, X2Reward = 2 }
}
