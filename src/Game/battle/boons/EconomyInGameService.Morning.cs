namespace Lanternhold;

public static partial class EconomyInGameService
{
    /// <summary>What the next morning will bring: the price of the coming night, the rent of the buildings, and what favors, stories and cards add. Nobody can spend anything after the last night.</summary>
    public static float NextMorning() => ModeService.IsMaxWave() ? 0 : IncomeService.PayOfNight + Boon.AllNextMorning;
}
