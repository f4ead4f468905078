namespace Lanternhold;

/// <summary>What a stranger can leave, on a stage of his: <c>./play --scene Stories --only 65</c> shows one story, by day and from 5 seconds on by night.</summary>
public sealed class StoryScene : Component
{
    [Scene("Stories")] static void Open() => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<StoryScene>();

    const float day = 5;

    public override void OnCreate()
    {
        Show().Forget("The story");
    }

    async Task Show()
    {
        await Wait.Seconds(1, Clock.Scaled, WhileAlive);
        StoryService.Come();
        if (Scenery.Only is { } number)
        {
            var type = (StoryType)Scenery.Choose(StoryFactory.All.Select(static type => (int)type)).FirstOrDefault(number);
            StoryService.AddStory(new(type, 1, 1, StoryService.GetStorySubSubConfig(type, 1)[0]));
        }
        await Wait.Seconds(day, Clock.Scaled, WhileAlive);
        if (Scenery.Only != null) EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
    }
}
