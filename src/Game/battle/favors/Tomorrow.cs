namespace Lanternhold;

/// <summary>What a card promises for the next day: as if this night were won already, nothing built or spent until then, and no soldiers posted yet.</summary>
static class Tomorrow
{
    public static T Reckon<T>(Func<T> reckon)
    {
        var silver = EconomyInGameService.coinInGamePlay + EconomyInGameService.NextMorning();
        var (today, eager, posts) = (ModeService.ModeGamePlay.CurrentWave, CharacterService.Eager, RoadGuard.PostOf);
        var told = EnemyIndicatorService.ListCluster.SelectMany(static road => road.listElement).Select(static place => (Place: place, Told: place.indicatorDelivery)).ToList();
        try
        {
            ModeService.SetWave(today + 1);
            RoadGuard.PostOf = static _ => null;
            foreach (var (place, _) in told) place.indicatorDelivery = new(place.spawnPointId, ModeService.GetSpawnDataByWave()?.GetAllEnemyByLocation(place.spawnPointId) ?? [], place.spawnPointPosition);
            CharacterService.Eager = 0;
            CharacterService.Eager = RoadForecast.Draws(silver);
            return reckon();
        }
        finally
        {
            ModeService.SetWave(today);
            (CharacterService.Eager, RoadGuard.PostOf) = (eager, posts);
            foreach (var (place, was) in told) place.indicatorDelivery = was;
        }
    }
}
