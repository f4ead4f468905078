namespace Lanternhold;

/// <summary>
/// A way from the window of a feast to one of its parts that has news of its own, and with it a badge:
/// <c>sealed class DiggersFund() : FeastWay(GameEvent.EventType.Halloween, "screen_halloween_growth_fund", GrowthFunds.Halloween.CountNews);</c>
/// </summary>
abstract class FeastWay : Feature
{
    public GameEvent.EventType Feast { get; }

    protected FeastWay(GameEvent.EventType feast, string window, Func<int> news) => (Feast, Window, News) = (feast, window, news);

    public override FeatureType? Needs => Features.All.OfType<FeastFeature>().FirstOrDefault(one => one.Feast == Feast)?.Type;
    public override bool IsOn => EventService.IsActiveEvent(Feast);

    /// <summary>What waits behind all ways of a feast: the badge on its banner at home.</summary>
    public static int CountNews(GameEvent.EventType feast) => Features.All.OfType<FeastWay>().Where(way => way.Feast == feast).Sum(static way => way.News!());
}
