namespace Lanternhold;

/// <summary>
/// The hero slips between trees where no enemy gets through. Nobody goes for him there: they would stand before the wood, and the night would never end.
/// </summary>
static class Thicket
{
    const int Steps = 30;

    static long looked = -Steps;
    static bool isAround;

    static Thicket() => Host.AtEnd(static () => looked = -Steps);

    public static bool Hides(UnitBattleInterface unit)
    {
        if (unit != BattleManager.mainHero) return false;
        if (Time.Frame - looked is >= 0 and < Steps) return isAround;
        looked = Time.Frame;
        return isAround = PathGrid.Current?.IsEnclosed(unit.UnitTransform.Position) == true;
    }
}
