namespace Lanternhold;

/// <summary>Opens the small map, once there are troops to be sent and the first stage is won.</summary>
public sealed class ButtonMiniMap : BattleListener
{
    public override void OnCreate()
    {
        Get<Button>()!.Clicked = static () => UILoader.ShowModal(ModalKey.MiniMap, showWithAnimation: false).Forget("The small map");
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, _ => Show());
        foreach (var name in (ReadOnlySpan<EventId>)[EventName.GamePlay.AfterInitGamePlayDelaySecond, EventName.GamePlay.StartDay]) Hear(name, Show);
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
        Object.SetActive(false);
    }

    void Show() => Object.SetActive(!ModeService.IsShowBattleResult && WorldMapService.IsPassed(WorldMapService.firstStage) && MiniMapService.GetListBuildingTroop().Count > 0);
}
