namespace Lanternhold;

/// <summary>What a card promises for the next day: as if this night were won already, and nothing built or spent until then.</summary>
static class Tomorrow
{
    public static T Reckon<T>(Func<T> reckon)
    {
        var silver = EconomyInGameService.coinInGamePlay + EconomyInGameService.NextMorning();
        var (today, eager) = (ModeService.ModeGamePlay.CurrentWave, CharacterService.Eager);
        var told = EnemyIndicatorService.ListCluster.SelectMany(static road => road.listElement).Select(static place => (Place: place, Told: place.indicatorDelivery)).ToList();
        try
        {
            ModeService.SetWave(today + 1);
            foreach (var (place, _) in told) place.indicatorDelivery = new(place.spawnPointId, ModeService.GetSpawnDataByWave()?.GetAllEnemyByLocation(place.spawnPointId) ?? [], place.spawnPointPosition);
            CharacterService.Eager = 0;
            CharacterService.Eager = RoadForecast.Draws(silver);
            return reckon();
        }
        finally
        {
            ModeService.SetWave(today);
            CharacterService.Eager = eager;
            foreach (var (place, was) in told) place.indicatorDelivery = was;
        }
    }
}
