namespace Lanternhold;

/// <summary>Who is with the hero, and whom a press of his horn would call.</summary>
static class Muster
{
    /// <summary>Also who was told to stay where he is.</summary>
    public static List<TroopsDataContainer> Missing => BattleManager.allyList.FindAll(IsMissing);

    static bool IsMissing(UnitBattleInterface troop) => HeroLure.IsSoldier(troop) && !HeroLure.IsWithHim(troop);

    /// <summary>How many follow, of how many soldiers, and whether a press would call somebody. Who has come later is his at once; who was told to stay where he is, is missing.</summary>
    public static (int His, int All, bool IsMissing) Take()
    {
        var (his, all, isMissing) = (0, 0, false);
        foreach (var troop in BattleManager.allyList)
        {
            if (!HeroLure.IsSoldier(troop)) continue;
            all++;
            if (!HeroLure.IsHis(troop) && !HeroLure.HasPost(troop)) HeroLure.Call(troop);
            if (HeroLure.IsHis(troop)) his++;
            isMissing |= IsMissing(troop);
        }
        return (his, all, isMissing);
    }
}
