namespace Lanternhold;

/// <summary>Before a battle: how much Oil the player has, when the next drop comes or there is enough, and nothing where none is needed.</summary>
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
            : MoneyService.StaminaIsMax() || !TimeService.IsKnown ? Texts.Get("world_map", "have_oil", has)
            : Texts.Get("world_map", wait > 0 ? "enough_oil" : "more_oil", has, Clock(wait > 0 ? wait : MoneyService.TimeToStamina()));
    }

    static string Clock(long seconds) => $"{seconds / 60}:{seconds % 60:00}";
}
