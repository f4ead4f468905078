namespace Lanternhold;

/// <summary>Opens the small map, once the first stage is won.</summary>
public sealed class ButtonMiniMap : BattleListener
{
    public override void OnCreate()
    {
        Get<Button>()!.Clicked = static () => UILoader.ShowModal(ModalKey.MiniMap, showWithAnimation: false).Forget("The small map");
        Hear(EventName.GamePlay.AfterInitGamePlay, () => Object.SetActive(WorldMapService.IsPassed(WorldMapService.firstStage)));
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
        Object.SetActive(false);
    }
}
