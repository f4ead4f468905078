namespace Lanternhold;

/// <summary>One press, and all troops stay where they are; another one, and all are free again, also those whom the hero has sent home. Those who follow him get a new place.</summary>
public sealed class ButtonFirm : BattleListener
{
    /// <summary>Shows that the order holds.</summary>
    [Field(Required = true)] public Element holds = null!;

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
    const float reading = 2.5f;

    /// <summary>They stay somewhere. Of the orders that all of them get, only the last one counts.</summary>
    static bool IsOn => MiniMapService.HasOrders && !LureContainer.IsCalling;

    void Press()
    {
        var isFree = IsOn;
        if (isFree) MiniMapService.SetAllFree(); else MiniMapService.StandFirm();
        SoundManager.PlaySoundGamePlay(isFree ? "map_home" : "map_hold");
        TooltipView.Show(button, Texts.Get("mini_map", isFree ? "free_now" : "firm_now"), "", reading);
    }

    public override void OnFrame()
    {
        var isOn = IsOn;
        button.colours = isOn ? "main=orange" : "main=purple";
        holds.Object.SetActive(isOn);
    }
}
