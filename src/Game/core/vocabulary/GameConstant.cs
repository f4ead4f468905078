namespace Lanternhold;

public static class GameConstant
{
    public const int
        LEVEL_UPGRADE = 2,
        ITEM_INVENTORY_COLUMN = 5,
        CARD_INVENTORY_COLUMN = 5,
        LURE_INTERVAL_DEFAULT = 2,
        SPECIAL_UPGRADE_ITEM = 5000;

    /// <summary>No value: of ids, amounts and of times before the clock is known.</summary>
    public const int NULL_NUMBER = -111111;

    /// <summary>Parts of ids: a stage is mode, map and number; a unit is type, faction and number; an item is kind and number.</summary>
    public const int
        STAGE_DIFFICULTY_CONVERT = 1000000,
        MODE_CONVERT = 100000,
        MAP_CONVERT = 1000,
        STAGE_CONVERT = 1,
        UNIT_TYPE_CONVERT = 10000,
        UNIT_FACTION_CONVERT = 1000,
        UNIT_ID_CONVERT = 1,
        ITEM_CONVERT = 1000,
        WEAPON_DEFAULT = 1001;

    /// <summary>Seconds between two savings of the player's time.</summary>
    public const int TIME_INTERVAL_SAVE_TIME = 600;

    /// <summary>In milliseconds.</summary>
    public const int TASK_TIME = 1000, PREPARE_TIME_INIT = 6000;

    public const float TIME_ENEMY_ROTATE = 0.3f, SORT_TIME = 0.5f;

    /// <summary>How fast time really runs at double and triple speed.</summary>
    public const float RealX2 = 1.4f, RealX3 = 1.8f;

    /// <summary>Preferences that remember what was done once.</summary>
    public const string
        AdventureFirst = "AdventureFirst",
        PlayFirst = "PlayFirstTime",
        PlayAdventureFirst = "PlayAdventureFirst",
        PlayDailyChallengeFirst = "PlayDailyChallengeFirst",
        DISCORD_KEY = "first_time_click_discord";

    /// <summary>No position.</summary>
    public static readonly Vector2 NULL_VECTOR = new(-1, -1);

    /// <summary>Enemies that travel underground.</summary>
    public static readonly int[] GROUND_ENEMY_LIST = [11009];

    /// <summary>Mounts that fly, each at its rarity: the ground's environment does not touch their riders.</summary>
    public static readonly (int Id, int Rarity)[] FLYING_MOUNTS = [(3013, 5)];

    public static class Faction
    {
        public static class Building { public const int Castle = 1, Barracks = 2, Income = 3, Tower = 4, Wall = 5; }
        public static class Enemy { public const int Melee = 1, Ranged = 2, Fly = 3, BaseDestroyed = 4, BuildingDestroyed = 5, Slayer = 6, Tanker = 7; }
        public static class Ally { public const int Melee = 2, Ranged = 3, Hero = 4; }
        public static class LayerString { public const string Enemy = "Enemy", Fly = "Fly"; }
        public static class TagString { public const string TroopSummon = "TroopSummon"; }

        /// <summary>Numbers of the collision layers.</summary>
        public static class Layer
        {
            public const int Land = 6, Hero = 7, Attack = 8, Building = 9, Enemy = 10, Ally = 11, BuildingDetect = 12, BuildingIgnoreHero = 15, Fly = 18,
                TriggerAllUnit = 20, HeroDetect = 29;
        }
    }
}
