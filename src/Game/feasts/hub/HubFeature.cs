namespace Lanternhold;

/// <summary>What all feasts share has no door; it has windows to look at. Errands and gifts of a feast are handed over with all else that waits at home.</summary>
sealed class HubFeature : Feature
{
    public HubFeature()
    {
        (Pays, Collect) = (static () => Errands.Any(static list => list.CountWaiting() > 0) || Funds.Any(static fund => fund.CountNews() > 0), static () =>
        {
            foreach (var list in Errands) list.ClaimAll();
            foreach (var fund in Funds) fund.ClaimAll();
        });
        Preview(() => new ChancesProperty("In the hat", [(new(MoneyType.Gem, 40), 38), (new(MoneyType.Gold, 500), 600), (new(MoneyType.GoldenItemKey, 1), 10), (new(MoneyType.Stamina, 5), 352)]));
    }

    public override bool IsOn => FeastFeature.Now != null;

    static IEnumerable<PlayerBaseQuest> Errands => QuestService.All.Where(static list => list.Line is { Feast: not null, IsOpen: true });
    static IEnumerable<EventFund> Funds => GrowthFunds.All.OfType<EventFund>();
}
