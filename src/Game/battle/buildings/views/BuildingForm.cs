namespace Lanternhold;

public static class BuildingForm
{
    extension(BuildingDataContainer building)
    {
        /// <summary>The form that the player chose for its level, with its trait and troops; none where the level has no such choice.</summary>
        public StraitInfo? Strait =>
            building.At(building.Level).Form(building.buildingData.GetStraitWithLevel(building.Level));

        /// <summary>How many troops it keeps.</summary>
        public int SquadSize => building is { Level: > 0 and var level, Strait: { } strait } ? building.SquadOf(strait, level) : 0;

        /// <summary>How many it would keep in that form.</summary>
        public int SquadOf(StraitInfo form, int level) => BuildingResearchInGameService.TroopSpawnBonus(level) + form.numberSpawn
            + level * (int)building.GetStat(RPGStatType.BuildingSpawnBonusByLevel) + (int)building.GetStat(RPGStatType.BuildingSpawnBonus);

        /// <summary>One of its troops comes to the field.</summary>
        public void SendTroop(Vector2 place)
        {
            if (building.Strait is not { spawnId: > 0 } strait) return;
            EventGamePlayManager.Emit(EventName.GamePlay.SpawnUnitInBuilding, new SpawnUnitInBuildingDelivery
            {
                uniqueIdBuilding = building.UniqueId, idBuilding = building.UnitId, idAlly = strait.spawnId, level = 1, posSpawn = place,
                // the towers of the third set keep theirs
                stays = building.Is(UnitTag.Tower) && BuildingService.CurrentSet == 3,
            });
        }
    }
}
