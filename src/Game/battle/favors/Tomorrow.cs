namespace Lanternhold;

/// <summary>What a card promises for the next day: as if this night were won already, nothing built or spent until then, and no soldiers posted yet.</summary>
static class Tomorrow
{
    public static T Reckon<T>(Func<T> reckon)
    {
        // nobody comes because of what cards pay
        var silver = EconomyInGameService.coinInGamePlay + EconomyInGameService.NextMorning() - FavorService.Taken<FavorBase>().Sum(static favor => Math.Max(0, favor.NextMorning));
        var (today, eager, posts) = (ModeService.ModeGamePlay.CurrentWave, CharacterService.Eager, RoadGuard.PostOf);
        try
        {
            ModeService.SetWave(today + 1);
            RoadGuard.PostOf = static _ => null;
            return EnemyIndicatorService.As(static place => ModeService.GetSpawnDataByWave()?.GetAllEnemyByLocation(place) ?? [], () =>
            {
                CharacterService.Eager = 0;
                CharacterService.Eager = RoadForecast.Draws(silver);
                return reckon();
            });
        }
        finally
        {
            ModeService.SetWave(today);
            (CharacterService.Eager, RoadGuard.PostOf) = (eager, posts);
        }
    }
}
