namespace Lanternhold;

/// <summary>Before a battle that was won already: what Oil is for, and when there is enough while there is not. Nothing where none is needed.</summary>
public sealed class OilText : Text
{
    // other modes have other prices
    public override void OnCreate()
    {
        base.OnCreate();
        if (SceneConstant.IsInAnyBattle && ModeService.GetRequireCost()?.id != (int)MoneyType.Stamina) Object.SetActive(false);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        // a battle that asks for something else, or for nothing, was just played
        if (SceneConstant.IsInAnyBattle && ModeService.GetRequireCost()?.id != (int)MoneyType.Stamina) { text = ""; return; }
        var has = (int)MoneyService.GetMoney(MoneyType.Stamina).number;
        var wait = WorldMapService.TimeToPay(WorldMapService.stagePlaying);
        text = WorldMapService.GetRequireCost(WorldMapService.stagePlaying).number == 0 ? ""
            : wait > 0 && TimeService.IsKnown ? Texts.Get("world_map", "enough_oil", has, Clock(wait)) : Texts.Get("world_map", "have_oil", has);
    }

    static string Clock(long seconds) => $"{seconds / 60}:{seconds % 60:00}";
}
