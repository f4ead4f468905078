namespace Lanternhold;

public static partial class ModalKey { public const string PickStory = "screen_pick_story"; }

public static partial class EventName
{
    public static partial class GamePlay
    {
        /// <summary>The player took one of the things that the stranger had.</summary>
        public static readonly Event<StoryOption> PickStoryFromNpcSuccess = new("PickStoryFromNpcSuccess");
    }
}
