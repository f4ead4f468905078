namespace Lanternhold;

/// <summary>The cards, by the numbers of their packs.</summary>
public enum MonthlyCardType { MonthlyGemCard = 0, MonthlyEquipmentKey = 1, MonthlyCardKey = 2, LifetimeCard = 3 }

/// <summary>The cards that the player has. What they and other daily benefits bring waits for him at home each new day.</summary>
[Kept(DataPlayerType.PlayerMonthlyCard)]
public sealed class PlayerMonthlyCard : PlayerLastingPack
{
    public override void OnNewDay()
    {
        LastingPacks.EndAll();
        MoneyService.PayDailyBenefits();
    }
}
