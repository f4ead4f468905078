namespace Lanternhold.Tools;

/// <summary>How somebody plays.</summary>
enum Manner
{
    /// <summary>Rides to whoever is nearest to the castle, and builds with thought.</summary>
    Rides,

    /// <summary>Waits beside the lantern and strikes when three are near; he too buys houses or the keep first now and then.</summary>
    Stands,

    /// <summary>Builds the nearest thing that he can pay, stays where he built last, and forgets the skill.</summary>
    Clumsy,

    /// <summary>Leaves the hero where he stands, and builds every other day only.</summary>
    Lazy,

    /// <summary>Builds with thought, then leaves the hero beside the lantern and presses nothing.</summary>
    Idle,

    /// <summary>The same, but far from the lantern, on the side where nobody comes from.</summary>
    Away,

    /// <summary>Builds with thought, then stands at the gate of one road all night, and presses the skill every four seconds.</summary>
    Parks,

    /// <summary>Builds the gate, then houses, never a tower; leaves the hero where he built last, and strikes when three are near.</summary>
    Towerless,
}

/// <summary>What a player brings from outside the battle, and how he plays. Power is the factor on attack and health of whatever fights for him.</summary>
/// <param name="Hero">The same of the hero, where it differs.</param>
/// <param name="Fences">Whether he ever builds one.</param>
/// <param name="Steps">Whether he steps out of the rings that bosses lay under him; who is clumsy does so every other time.</param>
/// <param name="Sees">Seconds until he has seen a mark of a boss.</param>
/// <param name="Looks">Seconds until he looks up again; then he presses the skill by habit, too, not when it is worth it.</param>
/// <param name="Duels">Whether he looks after nobody else as long as a boss is there.</param>
/// <param name="Picks">Whether he takes the best favor, as people do, or the first.</param>
/// <param name="Posts">Whether he presses the signs that offer soldiers to a road or to houses.</param>
sealed record Strength(string Name, Func<float, float> Power, Func<float, int> Levels, Manner Manner = Manner.Rides, Func<float, float>? Hero = null, bool Fences = true, bool Steps = true, float Sees = .45f, float Looks = 0, bool Picks = false, bool Duels = false, bool Posts = false)
{
    /// <summary>Has all the upgrades that he should have when he meets enemies of a level.</summary>
    public static readonly Strength Curve = new("curve", U.GetPowerAt, LevelsAt, Hero: HeroAt);

    /// <summary>Lacks an eighth of that power, and the newest level of buildings.</summary>
    public static readonly Strength Behind = new("behind", level => MathF.Max(1, .875f * U.GetPowerAt(level)), level => LevelsAt(level - 3), Hero: level => MathF.Max(1, .875f * HeroAt(level)));

    /// <summary>Never bought an upgrade.</summary>
    public static readonly Strength Fresh = new("fresh", _ => 1, _ => 3);

    /// <summary>Won every stage so far at once, and bought what that pays for: in the second map less than he should have.</summary>
    public static readonly Strength Earned = new("earned", level => MathF.Min(U.GetPowerAt(level), 1.24f + .015f * level), _ => 3, Hero: level => MathF.Min(HeroAt(level), 1.15f + .01f * level));

    /// <summary>Everybody: on the curve, behind it and without upgrades, in each manner.</summary>
    public static readonly Strength[] All =
    [
        Curve, Behind, Fresh, Curve with { Name = "lazy", Manner = Manner.Lazy, Steps = false },
        Curve with { Name = "stander", Manner = Manner.Stands }, Curve with { Name = "still", Manner = Manner.Stands, Steps = false }, Curve with { Name = "clumsy", Manner = Manner.Clumsy },
        Fresh with { Name = "fresh-stander", Manner = Manner.Stands }, Fresh with { Name = "fresh-clumsy", Manner = Manner.Clumsy },
        Fresh with { Name = "slow", Sees = .9f }, Fresh with { Name = "idle", Manner = Manner.Idle, Steps = false }, Fresh with { Name = "away", Manner = Manner.Away, Steps = false },
        Fresh with { Name = "parked", Manner = Manner.Parks, Steps = false },
        Fresh with { Name = "late", Looks = 2.5f, Sees = .9f },
        Fresh with { Name = "posts", Posts = true }, Fresh with { Name = "late-posts", Looks = 2.5f, Sees = .9f, Posts = true },
        Fresh with { Name = "duellist", Duels = true },
        Fresh with { Name = "duellist-posts", Duels = true, Posts = true },
        Fresh with { Name = "fresh-fenceless", Manner = Manner.Stands, Fences = false },
        Fresh with { Name = "fresh-towerless", Manner = Manner.Towerless, Steps = false },
        Earned, Earned with { Name = "earned-stander", Manner = Manner.Stands }, Earned with { Name = "earned-still", Manner = Manner.Stands, Steps = false }, Earned with { Name = "earned-clumsy", Manner = Manner.Clumsy },
    ];

    public static Strength Named(string name) => Array.Find(All, s => s.Name == name) ?? throw new ArgumentException($"Nobody is called {name}: {string.Join(", ", All.Select(s => s.Name))}");

    /// <summary>Somebody who plays like that one, with what he owns himself, and looks at his favors.</summary>
    public static Strength Person(string manner) => Named(manner) with { Power = Fresh.Power, Levels = Fresh.Levels, Hero = null, Picks = true };

    /// <summary>The hero lags behind what research gives to all others.</summary>
    static float HeroAt(float level) => 1 + .6f * (U.GetPowerAt(level) - 1);

    /// <summary>Research also opens the upper levels of buildings.</summary>
    static int LevelsAt(float level) => level < 12 ? 3 : level < 28 ? 4 : 5;

    /// <summary>Gives the battle that has just begun what research and items would.</summary>
    /// <param name="castle">Factor on the castle's health alone, to see how much it would have lost.</param>
    public void Bring(float level, float castle = 1)
    {
        Open(Levels(level));
        var more = U.GetRpgStatModifier(RPGStatModType.BasePercent, Power(level) - 1, this);
        foreach (var building in BuildingService.buildingDict.Values) Strengthen(building);
        if (castle != 1) BattleManager.BonusStats(BattleManager.mainBuilding, RPGStatType.Health, U.GetRpgStatModifier(RPGStatModType.TotalPercent, castle - 1, this));
        var heroMore = U.GetRpgStatModifier(RPGStatModType.BasePercent, (Hero ?? Power)(level) - 1, this);
        EventGamePlayManager.Listen(EventName.GamePlay.StartNight, () => Strengthen(BattleManager.mainHero, heroMore));
        EventGamePlayManager.Listen(EventName.GamePlay.TroopsSpawn, troop => Strengthen(troop));
        foreach (var troop in BattleManager.allyList) Strengthen(troop);

        void Strengthen(UnitBattleInterface? unit, RPGStatModifier? own = null)
        {
            BattleManager.BonusStats(unit, RPGStatType.Attack, own ?? more);
            BattleManager.BonusStats(unit, RPGStatType.Health, own ?? more);
        }
    }

    /// <summary>The levels up to which buildings can be raised.</summary>
    public static void Open(int levels)
    {
        foreach (var set in Assets.Load<BuildingStatCollection>("Collection/gameplay/building/building_stat_config_world_1")!.dataGroups)
            foreach (var building in set.subContainers)
                foreach (var row in building.configs) row.isLockLevel = row.level > levels;
    }
}
