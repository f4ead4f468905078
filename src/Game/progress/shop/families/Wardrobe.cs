namespace Lanternhold;

/// <summary>Clothes, mount and weapon of one hero a week; in the next one it is somebody else's. While the calendar has a guest, they are his.</summary>
public sealed class Wardrobe(string source, OfferType offer, string collection, Func<PlayerPackBase> bought, GameEvent.EventType? guest = null)
    : PackFamily(source, offer, () => PackFamilies.Load<HeroPacksConfig>(collection), bought)
{
    const long week = 7 * TimeUtils.Day;
    /// <summary>Weeks begin on Monday; the clock began on a Thursday.</summary>
    const long monday = 3 * TimeUtils.Day;

    static long Week => (Math.Max(0, Player.Get<PlayerTime>().GetCurrentTime()) + monday) / week;

    /// <summary>Whose week it is. Only heroes all of whose things exist take their turn.</summary>
    internal HeroPacksConfig? Hero => Guest ?? (
        PackFamilies.Load<HeroPacksConfig>(collection)?.dataGroups.Where(row => row.packTemplateConfigs.All(Usefulness.IsOfUse)).ToList() is { Count: > 0 } heroes
            ? heroes[(int)(Week % heroes.Count)] : null);

    HeroPacksConfig? Guest => guest is { } feast && EventService.IsRunning(feast) && int.TryParse(EventService.GetEvent(feast)!.CustomValues, out var id)
        ? Array.Find(PackFamilies.Load<HeroPacksConfig>(collection)?.dataGroups ?? [], row => row.heroId == id) : null;

    public override IReadOnlyList<PackTemplateConfig> Packs => Hero?.packTemplateConfigs ?? [];

    public override long GetEndTime() => Guest != null ? EventService.GetCloseTime(guest!.Value) : (Week + 1) * week - monday;
}
