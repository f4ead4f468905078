namespace Lanternhold;

/// <summary>Who is with the hero, and whom a press of his horn would call.</summary>
static class Muster
{
    /// <summary>All who are not with him.</summary>
    public static List<TroopsDataContainer> Missing => BattleManager.allyList.FindAll(static troop => HeroLure.IsSoldier(troop) && !HeroLure.IsHis(troop));

    /// <summary>Once a boss is there one press calls all, at any other time nobody who stands guard elsewhere.</summary>
    static bool IsForAll => BattleManager.IsNight && BattleManager.IsBossThere;

    /// <summary>Those of them who come with one press.</summary>
    public static List<TroopsDataContainer> Free => IsForAll ? Missing : Missing.FindAll(HeroLure.Hears);

    /// <summary>How many follow, of how many who would come.</summary>
    public static (int His, int All) Take()
    {
        var (his, all, isForAll) = (0, 0, IsForAll);
        foreach (var troop in BattleManager.allyList)
        {
            if (!HeroLure.IsSoldier(troop)) continue;
            var isHis = HeroLure.IsHis(troop);
            if (isHis) his++;
            if (isHis || isForAll || HeroLure.Hears(troop)) all++;
        }
        return (his, all);
    }
}
