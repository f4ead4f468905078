namespace Lanternhold;

/// <summary>
/// What the player has built takes a part of a boss's blow to the keep: its own level, and the towers, walls and soldiers that stand around it.
/// Each blow in a row cracks the stones, until the hero answers one: so they help who is slow, and not who only stands there.
/// </summary>
static class KeepStones
{
    const float around = 9, level = .08f, tower = .025f, towers = .2f, soldier = .03f, soldiers = .15f;

    /// <summary>However strong a hold is, a blow is felt.</summary>
    const float whole = .35f;

    /// <summary>Blows in a row after which nothing holds.</summary>
    const int most = 2;

    static readonly Sight walls = new(Sight.Buildings, 60, static id => id.Is(UnitTag.Tower) || id.Is(UnitTag.Wall));
    static readonly List<UnitBattleInterface> standing = [];

    /// <summary>Which part of the next blow is kept from it.</summary>
    public static float Hold(UnitBattleInterface keep, int cracks)
    {
        var place = keep.UnitTransform.Position;
        walls.Look(place, around, [], standing);
        var held = level * (keep.Level - 1) + Math.Min(towers, tower * standing.Count(static one => !BattleManager.IsDie(one)))
            + Math.Min(soldiers, soldier * BattleManager.GetAllAllyInDistance(place, around).Count);
        return Math.Min(whole, held) * Math.Max(0, 1 - cracks / (float)most);
    }
}
