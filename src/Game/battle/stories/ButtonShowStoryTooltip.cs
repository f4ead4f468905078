namespace Lanternhold;

/// <summary>Shows during the battle what the stranger left; a press tells what is left of it.</summary>
public sealed class ButtonShowStoryTooltip : BattleListener
{
    const float words = 5;

    [Field(Required = true)] public Image icon = null!;

    public override void OnCreate()
    {
        Get<Button>()!.Clicked = Tell;
        Hear(EventName.GamePlay.PickStoryFromNpcSuccess, _ => Show());
        Hear(EventName.GamePlay.AfterInitGamePlayDelaySecond, Show);
        Object.SetActive(false);
    }

    void Show()
    {
        if (StoryService.Story is { } story) icon.picture = story.GetIconPath();
        Object.SetActive(StoryService.Story != null);
    }

    void Tell()
    {
        if (StoryService.Story is { } story)
            PoolService.Despawn(TooltipView.Show(Get<Button>()!, story.GetLocalizeName(), story.GetLocalizeDes(), Texts.Get("story", "stranger_name")), words, clock: Clock.Unscaled);
    }
}
