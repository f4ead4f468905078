namespace Lanternhold;

/// <summary>The weather of the stage that is played: <see cref="IMapConfig.EnvironmentId"/> names it.</summary>
public static class EnvironmentBattleService
{
    /// <summary>The part of the map in which people fight.</summary>
    static readonly Vector2 field = new(10, 12);

    static EnvironmentBattleBase? current;

    internal sealed class Service() : BattleService(() => Init(ModeService.HasWeather ? ModeService.GetCurrentWorldMapConfig()?.EnvironmentId ?? 0 : 0), Remove, Beginning.Boons);

    /// <summary>Begins a weather in place of the one before; one that does not exist is none.</summary>
    public static void Init(int id)
    {
        Remove();
        if (EnvironmentBattleCollection.Current?.GetEnvironmentConfig(id) is not { } config) return;
        current = EnvironmentBattleFactory.Get((EnvironmentBattleType)id);
        current?.Init(config);
        World.Look?.Under(id);
    }

    public static void Remove()
    {
        current?.Remove();
        current = null;
    }

    // ---- places

    public static Vector2 GetRandomPositionAroundHero(float radius) => (BattleManager.mainHero?.UnitTransform.Position ?? default) + U.GetRandomInCircle(radius);

    /// <summary>Somewhere on open ground.</summary>
    public static Vector2 GetRandomPositionInField()
    {
        var place = ModeService.CenterPoint + new Vector2(Rng.Game.Range(-field.X, field.X), Rng.Game.Range(-field.Y, field.Y));
        return PathGrid.Current?.NearestFree(place) ?? place;
    }
}
