namespace Lanternhold;

/// <summary>
/// One press, and all troops who have no post stay where they are, and those who follow the hero beside him; the next one lets those go again. Whom the player has posted keeps his flag, whatever is pressed here.
/// </summary>
public sealed class ButtonFirm : BattleListener
{
    /// <summary>Shows that the order holds.</summary>
    [Field(Required = true)] public Element holds = null!;

    /// <summary>What a press does.</summary>
    [Field(Required = true)] public Text stay = null!;

    Button button = null!;
    string stays = "", rests = "";
    double pressed = double.MinValue;

    public override void OnCreate()
    {
        button = Get<Button>()!;
        button.Clicked = Press;
        (stays, rests) = (Texts.Get("battle", "stay"), Texts.Get("battle", "at_ease"));
        Object.SetActive(false);
        Hear(EventName.GamePlay.TroopsSpawn, troop => { if (troop.BuildingSpawnUniqueId != 0 && !ModeService.IsShowBattleResult) Object.SetActive(true); });
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
    }

    /// <summary>Seconds to read what the press has done.</summary>
    const float reading = 2.5f;

    /// <summary>They stay where a press has told them to. Of the orders that all of them get, only the last one counts.</summary>
    static bool IsOn => MiniMapService.IsFirm && !LureContainer.IsCalling;

    void Press()
    {
        // two quick presses are one
        if (FirstSight.IsNew(pressed, FirstSight.Reaction)) return;
        pressed = Time.UnscaledNow;
        var isFree = IsOn;
        if (isFree) MiniMapService.StandAtEase(); else MiniMapService.StandFirm();
        SoundManager.PlaySoundGamePlay(isFree ? "map_home" : "map_hold");
        TooltipView.Show(button, Texts.Get("mini_map", isFree ? "free_now" : MiniMapService.IsFirm ? "firm_now" : "posted_now"), "", reading);
    }

    public override void OnFrame()
    {
        var isOn = IsOn;
        (button.colours, stay.text) = isOn ? ("main=orange", rests) : ("main=purple", stays);
        holds.Object.SetActive(isOn);
    }
}
