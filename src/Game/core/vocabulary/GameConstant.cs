namespace Lanternhold;

public static class GameConstant
{
    /// <summary>Seconds. A shorter wait needs no hurry, so nobody is asked to pay for its end.</summary>
    public const long WorthSkipping = 15 * TimeUtils.Minute;

    /// <summary>No value: of ids, amounts and of times before the clock is known.</summary>
    public const int NULL_NUMBER = -111111;

    /// <summary>Parts of ids: a stage is mode, map and number; a unit is type, faction and number; an item is kind and number.</summary>
    public const int
        STAGE_DIFFICULTY_CONVERT = 1000000, MODE_CONVERT = 100000, MAP_CONVERT = 1000, UNIT_TYPE_CONVERT = 10000, UNIT_FACTION_CONVERT = 1000,
        ITEM_CONVERT = 1000;

    /// <summary>Errands of a day.</summary>
    public const int DAILY_QUEST_MAX = 12;

    /// <summary>The player's hero among the units.</summary>
    public const int HERO_ID = 41001;

    /// <summary>Seconds between two savings of the player's time.</summary>
    public const int TIME_INTERVAL_SAVE_TIME = 600;

    public const float TIME_ENEMY_ROTATE = 0.3f;

    /// <summary>How fast time really runs at double and triple speed.</summary>
    public const float RealX2 = 1.4f, RealX3 = 1.8f;

    /// <summary>No position.</summary>
    public static readonly Vector2 NULL_VECTOR = new(-1, -1);

    public static class Faction
    {
        public static class Building { public const int Castle = 1, Income = 3; }
        public static class LayerString { public const string Fly = "Fly"; }

        /// <summary>Numbers of the collision layers.</summary>
        public static class Layer
        {
            public const int
                Land = 6, Attack = 8, Building = 9, Enemy = 10, Ally = 11, BuildingDetect = 12, BuildingIgnoreHero = 15, Fly = 18, HeroDetect = 29;
        }

        /// <summary>For queries: all of the Gloam, on foot and in the air.</summary>
        public const int Gloam = 1 << Layer.Enemy | 1 << Layer.Fly;
    }
}
