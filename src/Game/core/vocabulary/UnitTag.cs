namespace Lanternhold;

/// <summary>What a unit is. Its template says it: with "tag" for those who choose whom they aim at, and with "kinds" for all rules; a new unit needs no list.</summary>
public enum UnitTag
{
    Building, BaseDestroyer, BuildingDestroyer, Fly, Slayer, Tanker, TroopSummon, UnderGround,

    /// <summary>Small, or fast: many of them are at the keep before the others.</summary>
    Quick,

    /// <summary>A boss that a whole guild fights: nothing holds it, and it has no part in the rules for bosses of a night.</summary>
    GuildBoss,

    // buildings
    Castle, Tower, Beacon, Barracks, Loft, Income, House, Windmill, Farm, Wall, SmallWall, Gate,

    // troops; research does not reach guests, who come by a perk or favor, but apprentices learn from all of it
    Melee, Range, Guest, Apprentice,

    // heard as a crowd while enough of them strike, or shoot
    Clatter, Twang, Volley, Rumble,
}
