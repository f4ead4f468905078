using static Lanternhold.EnumBase;

namespace Lanternhold;

// How many each building stops in a night, and whom: by day the prices and signs reckon with the same.
public sealed partial class RoadGuard
{
    /// <summary>Who stops somebody, in this order: who can't reach those who fly comes before who can, and soldiers before towers.</summary>
    static readonly UnitTag[] kinds = [UnitTag.Barracks, UnitTag.Gate, UnitTag.Loft, UnitTag.Tower];
    public static int Turn(BuildingDataContainer building)
    {
        for (var turn = 0; turn < kinds.Length; turn++) if (building.Is(kinds[turn])) return turn;
        return -1;
    }

    /// <summary>It stops some before a boss, without anybody who is posted.</summary>
    public static bool IsWatch(BuildingDataContainer building) => building.Is(UnitTag.Tower) || building.Is(UnitTag.Gate);

    public static IEnumerable<BuildingDataContainer> All => BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && Turn(one) >= 0);

    public static IEnumerable<BuildingDataContainer> Halls => BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && Whom.IsHall(one));

    public static bool Stops(BuildingDataContainer building, int guest) => building.Is(UnitTag.Loft) || building.Is(UnitTag.Tower) || !guest.Is(UnitTag.Fly);

    /// <summary>Somebody takes that part of a place in front of soldiers, a tower or a gate: less if he dreads their kind, and if their form is made for him.</summary>
    /// <param name="form">The one that the building is about to have.</param>
    public static float Takes(BuildingDataContainer building, int guest, Trait? form) =>
        1 / (1 + (!IsWatch(building) && UnitTags.DreadsOf(guest).Any(building.Is) ? dread : 0) + ((form is { } next ? MadeFor.Is(next, guest) : building.IsMadeFor(guest)) ? suits : 0));
    const float dread = 1, suits = .5f, hair = .001f;

    /// <summary>So many of that kind fit into so much room, and how much they take of it.</summary>
    public static int Fit(BuildingDataContainer building, int guest, float room) => Fit(room, Takes(building, guest, null));
    public static int Fit(float room, float takes) => (int)(room / takes + hair);
    static float Room(BuildingDataContainer building, int guest, int many) => many * Takes(building, guest, null);

    /// <summary>So many a squad, a tower or a gate stops: each soldier one, but for who holds the flag. Better soldiers may be fewer, but stop more: with every level one more at least.</summary>
    public static int Most(BuildingDataContainer hall) => Own(hall) + (int)Help(hall, 0);

    static int Own(BuildingDataContainer hall)
    {
        if (IsWatch(hall)) return Watched(hall.Level);
        var squad = 0;
        for (var level = 1; level <= hall.Level; level++)
            if (hall.At(level).Form(hall.buildingData.GetStraitWithLevel(level)) is { } form) squad = Math.Max(squad + 1, hall.SquadOf(form, level) - flag);
        return squad;
    }

    /// <summary>Whoever holds it has no hand free.</summary>
    const int flag = 1;

    /// <summary>A tower or a gate stops one with its first level, and twelve with its last: one tall tower can turn a road.</summary>
    static int Watched(int level) => 3 * level * (level + 3) / 10;

    /// <summary>So many more it would with its next level, in that form or whichever it has.</summary>
    public static int More(BuildingDataContainer hall, Trait? form = null) => hall.IsHighest ? 0 : IsWatch(hall) ? Watched(hall.Level + 1) - Watched(hall.Level)
        : Math.Max(1, BuildingService.Choices(hall).Where(one => form == null || one.traitInfo.strait == form).Select(one => hall.SquadOf(one.traitInfo, hall.Level + 1) - flag).DefaultIfEmpty().Min() - Own(hall));
}
