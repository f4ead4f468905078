namespace Lanternhold;

/// <summary>The stars of a victory: one for winning, and each other one for so much that is left of the keep's light, and of the town, when the last night is over.</summary>
public static class VictoryStars
{
    const int all = 3;
    const float second = .33f;

    /// <summary>A careless night costs the third one. The first map asks for less, and so do other modes.</summary>
    const float third = .85f, thirdAtFirst = .75f;

    /// <summary>So much more of the light it wants where a boss comes: it hangs on what the day has done about those who come before him.</summary>
    const float moreLight = .05f;

    /// <summary>Less is no difference.</summary>
    const float crumb = .001f;

    /// <summary>What nights before have cost comes back in the morning.</summary>
    public static bool AreAtStake => ModeService.IsMaxWave() && BattleManager.mainBuilding != null;

    /// <param name="star">From 1.</param>
    public static float Wanted(int star) => Wanted(star, Map);
    static int Map => ModeService.ModeType == ModeType.Campaign ? WorldMapService.MapId(ModeService.CurrentStage) : 1;

    /// <param name="map">Of the campaign, from 1.</param>
    public static float Wanted(int star, int map) => star switch { 1 => 0, 2 => second, _ => map > 1 ? third : thirdAtFirst };

    /// <summary>The same of the keep's light.</summary>
    public static float WantedLight(int star) => WantedLight(star, Map, BattleManager.CheckBossContainInWave());

    /// <param name="hasBoss">He comes in the last night.</param>
    public static float WantedLight(int star, int map, bool hasBoss) => Wanted(star, map) + (star == all && hasBoss ? moreLight : 0);

    /// <summary>What two and three of them want, in words.</summary>
    public static string Words(int map, bool hasBoss) => Texts.Get("common", "stars_need", U.FormatPercent(Wanted(2, map)), U.FormatPercent(WantedLight(all, map, hasBoss)), U.FormatPercent(Wanted(all, map)));
    public static string WordsNow => Words(Map, BattleManager.CheckBossContainInWave());

    /// <summary>The same of so many houses.</summary>
    public static int Houses(int star, int all) => (int)MathF.Ceiling(Wanted(star) * all - crumb);

    /// <summary>How many a victory would give at this moment.</summary>
    public static int Now => After(0);

    /// <summary>The same if so many more buildings fell, or with so much more of the keep's light.</summary>
    public static int After(int ruins, float light = 0)
    {
        var (left, standing, stars) = (KeepLight.Percent / 100f + light, Standing(ruins), 0);
        while (stars < all && left >= WantedLight(stars + 1) - crumb && standing >= Wanted(stars + 1) - crumb) stars++;
        return stars;
    }

    /// <summary>So many it would be with the light that a boss has, or will get from those who come before him: who answers him wins that back, and some more who chooses it. By day all stands again.</summary>
    public static int InReach => Reach(0);
    static int Reach(int ruins) => !BattleManager.IsNight ? After(ruins - TownNow.Fallen, 1)
        : After(ruins, BattleManager.IsBeforeBoss || BattleManager.IsBossThere ? KeepLight.Left - KeepLight.Percent / 100f + WeakSide.Stolen() + WeakSide.Gone() : 0);

    /// <summary>So much more light the next one wants, in hundredths as the keep's is read.</summary>
    public static int Lacking => (int)MathF.Round(100 * WantedLight(Now + 1)) - KeepLight.Percent;

    /// <summary>One more ruin costs one, also one whose light a boss has: that comes back, and no house does.</summary>
    public static bool HangOnHouse => HangOn(1);
    static bool HangOn(int ruins) => ruins > 0 && AreAtStake && Reach(ruins) < InReach;

    static VictoryStars() => (Raid.CostsStar, TwoRoads.CostsStar, BossTrick.IsStarInReach) = (HangOn, static (ruins, light) => AreAtStake && After(ruins, -light) < Now, static () => AreAtStake && Now < InReach);

    public static bool Counts(BuildingDataContainer building) => building.IsBuilt && !building.isDependency && building.IsTown();

    public static IEnumerable<BuildingDataContainer> Town => BuildingService.buildingDict.Values.Where(Counts);

    /// <summary>How many buildings there are of it, and how many lie in ruins.</summary>
    public static (int All, int Fallen) TownNow
    {
        get
        {
            var (all, fallen) = (0, 0);
            foreach (var house in BuildingService.buildingDict.Values) if (Counts(house)) (all, fallen) = (all + 1, house.buildingData.isDie ? fallen + 1 : fallen);
            return (all, fallen);
        }
    }

    /// <summary>Too few of them stand for the next star.</summary>
    public static bool LacksHouses => Now < all && StandingPart < Wanted(Now + 1) - crumb;

    public static float StandingPart => Standing(0);

    static float Standing(int ruins) => TownNow is (> 0 and var all, var fallen) ? 1 - (float)(fallen + ruins) / all : 1;
}
