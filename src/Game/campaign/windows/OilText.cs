namespace Lanternhold;

/// <summary>Before a battle: how much Oil the player has, and when the next drop comes, or that none is needed.</summary>
public sealed class OilText : Text
{
    public override void OnFrame()
    {
        base.OnFrame();
        var has = (int)MoneyService.GetMoney(MoneyType.Stamina).number;
        text = WorldMapService.GetRequireCost(WorldMapService.stagePlaying).number == 0 ? Texts.Get("world_map", "free")
            : MoneyService.StaminaIsMax() || !TimeService.IsKnown ? string.Format(Texts.Get("world_map", "have_oil"), has)
            : string.Format(Texts.Get("world_map", "more_oil"), has, TimeSpan.FromSeconds(MoneyService.TimeToStamina()).ToString(@"m\:ss"));
    }
}
