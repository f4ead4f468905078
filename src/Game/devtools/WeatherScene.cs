namespace Lanternhold;

/// <summary>A night of a land with weather, the first or one of 1 to 4: <c>./play --scene Weather --only 3</c>.</summary>
public sealed class WeatherScene : LongNight
{
    [Scene("Weather")] static void Open() => new SceneObject("Weather").Add<WeatherScene>();

    protected override IModeGamePlay Mode
    {
        get
        {
            var stages = WorldMapCollection.All.dataGroups.Where(stage => stage.EnvironmentId > 0).ToLookup(stage => stage.EnvironmentId, stage => stage.stageId);
            return new CampaignInterface(stages[Scenery.Choose(stages.Select(weather => weather.Key).Order())[0]].First());
        }
    }
}
