namespace Lanternhold;

/// <summary>Opens the small map, once the first stage is won. There is none where all who come are seen anyway.</summary>
public sealed class ButtonMiniMap : BattleListener
{
    const float speed = 128;

    public override void OnCreate()
    {
        Get<Button>()!.Clicked = static () => UILoader.ShowModal(ModalKey.MiniMap, showWithAnimation: false).Forget("The small map");
        Hear(EventName.GamePlay.AfterInitGamePlay, () => Object.SetActive(WorldMapService.IsPassed(WorldMapService.firstStage) && ModeService.CheckCondition(ModeCondition.ShowEnemyIndicator)));
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
        Object.SetActive(false);
    }

    /// <summary>By day nobody needs the speed, whose place is above it upright: so it hides less of what can be built.</summary>
    public override void OnFrame() => Object.LocalPosition = new(0, Wide.IsNow || BattleManager.IsNight ? 0 : -speed);
}
