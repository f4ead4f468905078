namespace Lanternhold;

/// <summary>One press, and all troops stay where they are; another one, and all are free again, also those whom the hero has left somewhere. Those who follow him get a new place.</summary>
public sealed class ButtonFirm : BattleListener
{
    Button button = null!;

    public override void OnCreate()
    {
        button = Get<Button>()!;
        button.Clicked = Press;
        Object.SetActive(false);
        Hear(EventName.GamePlay.TroopsSpawn, troop => { if (troop.BuildingSpawnUniqueId != 0 && !ModeService.IsShowBattleResult) Object.SetActive(true); });
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
    }

    /// <summary>Seconds to read what the press has done.</summary>
    const float reading = 1.6f;

    void Press()
    {
        var isFree = MiniMapService.HasOrders && !BattleManager.allyList.Exists(static troop => troop.move is { IsLuring: true });
        if (isFree) MiniMapService.SetAllFree(); else MiniMapService.StandFirm();
        SoundManager.PlaySoundGamePlay(isFree ? "map_home" : "map_hold");
        TooltipView.Show(button, Texts.Get("mini_map", isFree ? "free_now" : "firm_now"), "", reading);
    }

    public override void OnFrame() => button.colours = MiniMapService.HasOrders ? "main=orange" : "main=purple";
}
