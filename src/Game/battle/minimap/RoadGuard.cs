namespace Lanternhold;

/// <summary>Whoever walks past everybody to the keep, or to the houses, is stopped by soldiers who were posted on his way: each of them holds some, until he falls. Who flies is stopped by archers only.</summary>
public sealed class RoadGuard : BattleListener
{
    /// <summary>Seconds from one look around to the next, and for which one minds who has stopped him.</summary>
    const float look = .25f, minds = 1;

    /// <summary>World units from a soldier to whom he stops, and from his post to where he still belongs to it.</summary>
    const float near = 5.5f, post = 7;

    /// <summary>How many one holds who fights hand to hand, and how many an archer.</summary>
    const int soldier = 2, archer = 1;

    readonly Dictionary<UnitBattleInterface, int> held = [];
    double next;

    /// <summary>So many a squad holds together.</summary>
    public static int Most(BuildingDataContainer hall) => hall.SquadSize * (hall.Is(UnitTag.Loft) ? archer : soldier);

    /// <summary>He has come for the houses.</summary>
    public static bool IsForHouses(int guest) => !U.IsBoss(guest) && (guest.Is(UnitTag.BuildingDestroyer) || guest.Is(UnitTag.Fly));

    static bool IsStoppedBy(EnemyDataContainer guest, TroopsDataContainer troop) =>
        !BattleManager.IsBoss(guest) && (guest.UnitId.Is(UnitTag.BaseDestroyer) || IsForHouses(guest.UnitId)) && (!guest.UnitId.Is(UnitTag.Fly) || Whom.IsArcher(troop));

    public override void OnFrame()
    {
        if (!BattleManager.IsNight || !MiniMapService.HasOrders || Time.Now < next) return;
        next = Time.Now + look;
        held.Clear();
        foreach (var guest in BattleManager.enemyList) if (guest.Minds is { } by) held[by] = held.GetValueOrDefault(by) + 1;
        foreach (var troop in BattleManager.allyList)
        {
            if (HeroLure.PostOf(troop) is not { } flag || Vector2.Distance(troop.UnitTransform.Position, flag.Place) > post) continue;
            var (many, most) = (held.GetValueOrDefault(troop), Whom.IsArcher(troop) ? archer : soldier);
            foreach (var guest in BattleManager.enemyList)
            {
                if (guest.Minds != troop && (guest.Minds != null || many == most) || !IsStoppedBy(guest, troop)
                    || Vector2.DistanceSquared(guest.UnitTransform.Position, troop.UnitTransform.Position) > near * near) continue;
                if (guest.Minds == null) many++;
                guest.Mind(troop, minds);
            }
        }
    }
}
