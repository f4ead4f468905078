namespace Lanternhold;

/// <summary>
/// Soldiers of a building don't run out into the dark one after another: where the light of the hold ends they wait for who comes, all together.
/// Whoever is near, or strikes at the hold from outside, is met where he stands; and nobody waits for ever.
/// </summary>
sealed class HomeWatch(TroopMove troop)
{
    /// <summary>So far from the nearest house or fence it is light, and so much farther somebody may have strayed before he comes back.</summary>
    const float Light = 3.5f, Stray = 2;

    /// <summary>So near the Gloam is worth a step out of it.</summary>
    const float Near = 4;

    /// <summary>Seconds from one look to the next, and until they go out after all.</summary>
    const float Look = .5f, Patience = 14;

    double next;
    float waited;
    Vector2? post;

    public void Begin() => (next, waited, post) = (0, 0, null);

    /// <summary>Where it goes, to fight that one.</summary>
    public Vector2 Towards(UnitBattleInterface foe)
    {
        if (Time.Now >= next) (next, post) = (Time.Now + Look, Post(foe));
        return post ?? foe.UnitTransform.Position;
    }

    /// <summary>Where it waits for him; null when it goes and gets him.</summary>
    Vector2? Post(UnitBattleInterface foe)
    {
        var place = troop.Object.Position;
        if (troop.unit.BuildingSpawnUniqueId == 0 || Vector2.Distance(place, foe.UnitTransform.Position) < Near) return null;
        var (home, far) = (place, float.MaxValue);
        foreach (var (_, building) in BuildingService.buildingDict)
            if (BuildingService.IsBuildingActive(building) && !BattleManager.IsDie(building) && Vector2.Distance(building.UnitTransform.Position, place) is var distance && distance < far)
                (home, far) = (building.UnitTransform.Position, distance);
        if (far < Light) waited = 0;
        if (far < Light || waited >= Patience || foe.GetTargetToAttack() is { } victim && victim != BattleManager.mainHero) return null;
        waited += Look;
        return far > Light + Stray ? home : post ?? place;
    }
}
