namespace Lanternhold;

/// <summary>
/// By day one press, and all troops who have no post stay where they are, and those who follow the hero beside him; the next one lets those go again. Whom the player has posted keeps his flag, whatever is pressed here.
/// By night the button that sends them back lies there: <see cref="LureContainer.goBack"/>.
/// </summary>
public sealed class ButtonFirm : BattleListener
{
    /// <summary>Shows that the order holds.</summary>
    [Field(Required = true)] public Element holds = null!;

    Button button = null!;
    bool isNight, hasSoldiers;
    double pressed = double.MinValue;

    public override void OnCreate()
    {
        button = Get<Button>()!;
        button.Clicked = Press;
        Object.SetActive(false);
        Hear(EventName.GamePlay.TroopsSpawn, troop =>
        {
            hasSoldiers |= troop.BuildingSpawnUniqueId != 0;
            Show();
        });
        Hear(EventName.GamePlay.StartNight, () => Turn(toNight: true));
        Hear(EventName.GamePlay.StartDay, () => Turn(toNight: false));
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
    }

    void Turn(bool toNight)
    {
        isNight = toNight;
        Show();
    }

    void Show() => Object.SetActive(hasSoldiers && !isNight && !ModeService.IsShowBattleResult);

    /// <summary>Seconds to read what the press has done.</summary>
    const float reading = 2.5f;

    /// <summary>They stay where a press has told them to. Of the orders that all of them get, only the last one counts.</summary>
    static bool IsOn => MiniMapService.IsFirm && !LureContainer.IsCalling;

    void Press()
    {
        // two quick presses are one
        if (FirstSight.IsNew(pressed, FirstSight.Reaction)) return;
        // he wanted to send them back
        if (NightAndDayManager.HasJustTurned)
        {
            TooltipView.Show(button, Texts.Get("battle", "stay"), "", reading);
            return;
        }
        pressed = Time.UnscaledNow;
        var isFree = IsOn;
        if (isFree) MiniMapService.StandAtEase(); else MiniMapService.StandFirm();
        SoundManager.PlaySoundGamePlay(isFree ? "map_home" : "map_hold");
        TooltipView.Show(button, Texts.Get("mini_map", isFree ? "free_now" : MiniMapService.IsFirm ? "firm_now" : "posted_now"), "", reading);
    }

    public override void OnFrame()
    {
        var isOn = IsOn;
        button.colours = isOn ? "main=orange" : "main=purple";
        holds.Object.SetActive(isOn);
    }
}
