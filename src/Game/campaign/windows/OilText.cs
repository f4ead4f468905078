namespace Lanternhold;

/// <summary>Before a battle that was won already: what Oil is for, and when there is enough while there is not. Nothing where none is needed.</summary>
public sealed class OilText : Text
{
    /// <summary>A battle that asks for something else, or for nothing, was just played.</summary>
    static bool IsIdle => SceneConstant.IsInAnyBattle && ModeService.GetRequireCost() is not { id: (int)MoneyType.Stamina, number: > 0 };

    public override void OnCreate()
    {
        base.OnCreate();
        // it leaves no gap
        if (IsIdle) Object.SetActive(false);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        var has = (int)MoneyService.GetMoney(MoneyType.Stamina).number;
        var wait = WorldMapService.TimeToPay(WorldMapService.stagePlaying);
        text = WorldMapService.GetRequireCost(WorldMapService.stagePlaying).number == 0 ? ""
            : wait > 0 && TimeService.IsKnown ? Texts.Get("world_map", "enough_oil", has, Clock(wait)) : Texts.Get("world_map", "have_oil", has);
    }

    static string Clock(long seconds) => $"{seconds / 60}:{seconds % 60:00}";
}
