namespace Lanternhold;

/// <summary>
/// What was bought of a family of packs that belongs to a feast: all of it can be had again at the next one, and packs whose "packResetType" says so each day.
/// <c>[Kept(DataPlayerType.PlayerChristmasPack)] public sealed class PlayerChristmasPack() : PlayerFeastPack(GameEvent.EventType.Christmas);</c>
/// </summary>
public abstract class PlayerFeastPack(GameEvent.EventType feast, Renews renews = Renews.Never) : PlayerPackBase(renews)
{
    public override void OnBegin() => EventManager.Listen(EventName.Feasts.Reset(feast), Reset);

    IEnumerable<PackFamily> Families => PackFamilies.All.Where(family => family.Bought == this);

    public override void Reset()
    {
        base.Reset();
        foreach (var family in Families.OfType<CardPacks>()) family.End();
    }

    public override void OnNewDay()
    {
        base.OnNewDay();
        foreach (var family in Families)
            foreach (var pack in family.Packs) if (pack.packResetType == Renews.Daily) buyDict.Remove(pack.id);
    }
}
