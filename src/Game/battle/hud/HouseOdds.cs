namespace Lanternhold;

/// <summary>Which houses are in danger of those who fight: those who come there and those who are there wear each other down. Where a night is foretold, all who walk past everybody are counted by <see cref="RoadForecast"/>.</summary>
static class HouseOdds
{
    /// <summary>
    /// With that many times as much on the guests' side every fourth house falls, though the hero rides, and with ten times as much nearly every second one; with a third of it hardly any.
    /// </summary>
    const float even = 30;

    /// <summary>Where a night is foretold only those count that are nearly sure to fall to who only watches.</summary>
    const float sure = 10;

    /// <summary>From that night of a battle on it is worth a look, and from that map on.</summary>
    const int night = 2, map = 2;

    public static bool AreTold => !BattleManager.IsForetold && ModeService.CurrentWave >= night && WorldMapService.MapId(ModeService.CurrentStage) >= map && !ModeService.IsShowBattleResult;

    /// <summary>Of the houses to which somebody goes first, and the next ones on their way, those that mostly fall if the hero only watches.</summary>
    public static Dictionary<BuildingDataContainer, RoadForecast.Crowd> Weak(Dictionary<BuildingDataContainer, RoadForecast.Crowd> goals)
    {
        var weak = new Dictionary<BuildingDataContainer, RoadForecast.Crowd>();
        foreach (var (first, crowd) in goals)
        {
            if (!IsWeak(first, crowd.road)) continue;
            weak[first] = crowd;
            if (RoadPosts.HouseFrom(first.UnitTransform.Position, crowd.guest.Is(UnitTag.Fly), [.. goals.Keys, .. weak.Keys]) is { } next && IsWeak(next, crowd.road)) weak[next] = crowd;
        }
        return weak;
    }

    /// <summary>Whether it mostly falls to those who come by that road.</summary>
    static bool IsWeak(BuildingDataContainer house, IndicatorCluster road)
    {
        var (bear, strike, holds, ward) = (0f, 0f, house.MaxHealth, Raid.TowersAt(house));
        foreach (var entry in road.Coming)
        {
            if (U.IsBoss(entry.enemyId) || entry.IsStraight || BattleManager.IsForetold && RoadForecast.IsThief(entry)) continue;
            var (stats, many) = (BattleManager.GetStatUnit(entry.enemyId, entry.enemyLevel), SpawnPointThread.CountOf(entry) * (1 + Entourage.Led(entry.enemyId)));
            (bear, strike) = (bear + many * stats.health, strike + many * CharacterService.GetStatAttack(stats) * stats.attackSpeed);
        }
        var gate = RoadPosts.PlaceAt(road, houses: false);
        foreach (var troop in BattleManager.allyList)
            if (HeroLure.PostOf(troop) is var flag && RoadPosts.IsAt(flag ?? troop.UnitTransform.Position, house.UnitTransform.Position) || flag is { } post && RoadPosts.IsAt(post, gate))
                (holds, ward) = (holds + troop.MaxHealth, ward + Raid.Strikes(troop));
        return bear * strike > even * (BattleManager.IsForetold ? sure : 1) * holds * ward;
    }
}
