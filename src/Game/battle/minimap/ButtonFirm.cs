namespace Lanternhold;

/// <summary>One press, and all troops stay where they are; another one, and all are free again, also those whom the hero has left somewhere.</summary>
public sealed class ButtonFirm : BattleListener
{
    [Field(Required = true)] public Element firm = null!;

    public override void OnCreate()
    {
        Get<Button>()!.Clicked = Press;
        Object.SetActive(false);
        Hear(EventName.GamePlay.TroopsSpawn, troop => { if (troop.BuildingSpawnUniqueId != 0 && !ModeService.IsShowBattleResult) Object.SetActive(true); });
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
    }

    static void Press()
    {
        var isFree = MiniMapService.HasOrders;
        if (isFree) MiniMapService.SetAllFree(); else MiniMapService.StandFirm();
        SoundManager.PlaySoundGamePlay(isFree ? "map_home" : "map_hold");
        UILoader.ShowNotificationWithIcon(Texts.Get("mini_map", isFree ? "free_now" : "firm_now"), "relic-flag");
    }

    public override void OnFrame() { if (firm.Object.ActiveSelf != MiniMapService.HasOrders) firm.Object.SetActive(MiniMapService.HasOrders); }
}
