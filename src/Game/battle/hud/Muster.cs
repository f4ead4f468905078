namespace Lanternhold;

/// <summary>Who is with the hero, and whom a press of his horn would call.</summary>
static class Muster
{
    /// <summary>All who are not with him.</summary>
    public static List<TroopsDataContainer> Missing => BattleManager.allyList.FindAll(static troop => HeroLure.IsSoldier(troop) && !HeroLure.IsHis(troop));

    /// <summary>Those of them who come with one press: nobody who stands guard.</summary>
    public static List<TroopsDataContainer> Free => Missing.FindAll(HeroLure.Hears);

    /// <summary>There are some.</summary>
    public static bool IsAnyFree
    {
        get
        {
            foreach (var troop in BattleManager.allyList) if (HeroLure.IsSoldier(troop) && !HeroLure.IsHis(troop) && HeroLure.Hears(troop)) return true;
            return false;
        }
    }

    /// <summary>How many follow, of how many who don't stand guard.</summary>
    public static (int His, int All) Take()
    {
        var (his, all) = (0, 0);
        foreach (var troop in BattleManager.allyList)
        {
            if (!HeroLure.IsSoldier(troop)) continue;
            var isHis = HeroLure.IsHis(troop);
            if (isHis) his++;
            if (isHis || HeroLure.Hears(troop)) all++;
        }
        return (his, all);
    }
}
