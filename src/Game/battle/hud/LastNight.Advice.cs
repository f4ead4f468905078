namespace Lanternhold;

// What would have helped: a word on the next morning, and one after a defeat.
public static partial class LastNight
{
    /// <summary>So many hundredths of the keep are worth a word.</summary>
    const int scratch = 15;

    /// <summary>So many ruins were no accident.</summary>
    const int town = 2;

    /// <summary>Soldiers who fell so far from the keep, and how many are worth a word.</summary>
    const float farOut = 8;
    const int many = 4;
    static int lostOutside;

    /// <summary>Who felled the hero last; and what the keep has lost while he was away.</summary>
    static int feller;
    static float lostAlone;
    static bool hasCast;

    /// <summary>Towers that hit nobody.</summary>
    static readonly HashSet<int> idle = [];

    /// <summary>What would have been the answer, each time that a trick has found the hero.</summary>
    static readonly List<string> missed = [];

    /// <summary>So often found by the trick of a boss is no accident, even if somebody else has hurt the keep more.</summary>
    const int oftenFound = 4;
    const string boss = "advice_boss";

    /// <summary>What earlier defeats were told, so that it changes.</summary>
    static readonly HashSet<string> told = [];

    /// <summary>Guests who want an answer of their own.</summary>
    static readonly (UnitTag Kind, string Answer)[] answers =
        [(UnitTag.Slayer, "answer_grudge"), (UnitTag.BaseDestroyer, "answer_keep"), (UnitTag.Fly, "answer_houses"), (UnitTag.Volley, "answer_far"), (UnitTag.BuildingDestroyer, "answer_heavy"), (UnitTag.Tanker, "answer_heavy")];

    /// <summary>Who was sent there is where the player wants him; without the small map nobody can be sent.</summary>
    static void Fell(TroopsDataContainer troop)
    {
        if (Scenes.Find<WaveMarkers>() is { map.IsActive: true } && troop is { BuildingSpawnUniqueId: not 0, move.IsMiniMapLuring: false } && BattleManager.mainBuilding is { } keep
            && Vector2.Distance(troop.UnitTransform.Position, keep.UnitTransform.Position) > farOut) lostOutside++;
    }

    static void HeroFell() => feller = HitsHero?.UnitId ?? 0;

    static void Found((int Boss, string Answer) trick) => missed.Add(trick.Answer);

    static bool IsScratch => hurt.Count == 0 || Taken(Most) < scratch;

    /// <summary>By which road the keep has lost most, and whether nobody stood there who fights; nothing when it was hardly a scratch.</summary>
    public static string Gap()
    {
        var (side, health) = sides.OrderByDescending(static one => one.Value).FirstOrDefault();
        // no more than is missing now
        var lost = Math.Min(100 - Taken(BattleManager.mainBuilding?.CurrentHealth ?? 0), Taken(health));
        return lost < scratch ? "" : Texts.Get("battle", held.Contains(side) || Sentries.IsGuarded(Middle(side)) ? "lost_there" : "lost_alone", lost, Texts.Get("battle", side));
    }

    /// <summary>Who cost the keep most, or else the town, and what would have helped; nothing after a good night.</summary>
    public static (int Guest, string Words)? Lesson()
    {
        var (worst, from) = IsScratch ? (0, "") : (Greediest, From(Greediest));
        if (worst == 0 && struck.Keys.Where(static one => one is BuildingDataContainer { buildingData.isDie: true } house && house.IsHouse()).ToList() is { Count: >= town } ruins)
        {
            worst = ruins.CountBy(FelledBy).MaxBy(static one => one.Value).Key;
            from = Felled(ruins.Where(house => FelledBy(house) == worst));
        }
        return worst == 0 ? null : (worst, Texts.Get("battle", "advice_who", Name(worst), from, Buys(worst) ?? Answer(worst)));
    }

    /// <summary>One sentence about this night; null when it says nothing new. Nothing else helps who doesn't get away from a boss, so that is told each time.</summary>
    public static string? Advice()
    {
        var reasons = Reasons().ToList();
        if (reasons.Count > 0 && reasons.All(static reason => told.Contains(reason.Key))) told.Clear();
        var (key, words) = reasons.Find(static reason => !told.Contains(reason.Key));
        if (key is not (null or boss)) told.Add(key);
        return words;
    }

    /// <summary>Whoever broke the keep comes first; silver that was left, only if nothing else stands out.</summary>
    static IEnumerable<(string Key, string Words)> Reasons()
    {
        var worst = Greediest;
        var isAny = false;
        if (missed.Count >= (U.IsBoss(worst) ? 2 : oftenFound)) yield return Say(boss, missed.Count.ToString(), missed.CountBy(static answer => answer).MaxBy(static one => one.Value).Key);
        if (feller != 0 && lostAlone > hurt.Values.Sum(static one => one.Health) / 2) yield return Say("advice_fell", Name(feller), Answer(feller));
        else if (U.IsBoss(worst) && DrunkLight > Most / 2) yield return Say("advice_drunk", Name(worst), Taken(DrunkLight), BossTrick.Answer(worst));
        else if (!IsScratch)
        {
            if (Buys(worst) is { } buys) yield return ("advice_buy", Texts.Get("battle", "advice_who", Name(worst), From(worst), buys));
            yield return Say("advice_who", Name(worst), From(worst), Answer(worst));
        }
        if (!hasCast) yield return Say("advice_skill");
        if (lostOutside >= many) yield return Say("advice_troops", lostOutside.ToString());
        if (idle.Count > 0 && BuildingService.GetBuilding(idle.Min()) is { } tower) yield return Say("advice_idle", Texts.Get("building", $"building_name_{tower.UnitId}"), From(worst));
        if (!isAny && silver > 0) yield return Say("advice_silver", silver.ToString());

        (string, string) Say(string key, params object[] what)
        {
            isAny = true;
            return (key, Texts.Get("battle", key, what));
        }
    }

    static string Name(int enemy) => Texts.Get("unit", $"unit_{enemy}");

    /// <summary>What the hero can do against an enemy.</summary>
    static string Answer(int enemy) => Texts.Get("battle", answers.FirstOrDefault(one => enemy.Is(one.Kind)).Answer ?? "answer_others");

    /// <summary>What the silver of that day could have done against him: what he dreads, or who would have fought on his side of the keep.</summary>
    static string? Buys(int enemy)
    {
        var way = Way(enemy);
        return UnitTags.DreadsOf(enemy).Select(kind => Frightens(enemy, kind, way)).FirstOrDefault(static words => words != null) ?? Sold(Side(way));
    }

    /// <summary>What he dreads, where that day had silver for it on his side of the keep, or for more of it; or the keep, if all of it waits for that.</summary>
    static string? Frightens(int enemy, UnitTag kind, Vector2 way)
    {
        bool IsMeant(BuildingDataContainer building) => building.Is(kind) && (kind == UnitTag.Castle || U.IsBoss(enemy) || Vector2.Dot(building.UnitTransform.Position - ModeService.CenterPoint, way) > 0);
        if (Lacked(IsMeant).Any()) return Texts.Get("battle", $"answer_dread_{kind}");
        return BuildingService.Keep is { } keep && offers.Contains(keep) && BuildingService.buildingDict.Values.Any(building => IsMeant(building) && BuildingService.WaitsForKeep(building))
            ? Texts.Get("battle", "answer_raise", Texts.Get("unit", $"dreads_{kind}")) : null;
    }

    /// <summary>Who would have fought there.</summary>
    static string? Sold(string side) => Lacked(one => Sentries.IsGuard(one, side)).MinBy(static one => Array.FindIndex(fighters, one.Is)) is { } offer
        ? Texts.Get("battle", "answer_sold", Texts.Get("building", $"building_name_{offer.UnitId}"), offer.Price) : null;

    /// <summary>Those first who do most on a side without anybody.</summary>
    static readonly UnitTag[] fighters = [UnitTag.Tower, UnitTag.Barracks, UnitTag.Loft, UnitTag.Gate];
}
