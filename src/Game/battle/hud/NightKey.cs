namespace Lanternhold;

/// <summary>Enter, by day: it answers the sheet that asks, else it calls the night, as its sign on the button says; or the player sees why not.</summary>
sealed class NightKey(Button night)
{
    /// <summary>Seconds to read why no night begins.</summary>
    const float reading = 2.5f;

    static PickStraitManager? Asking => UILoader.TopModal is PickStraitManager { TakesEnter: true } sheet ? sheet : null;

    /// <summary>The sign lies where the key is heard.</summary>
    public void Show() => night.key = Asking == null ? Key.Enter : Key.None;

    public void Happened(InputEvent e)
    {
        if (e is not { Kind: InputKind.KeyDown, Key: Key.Enter, Repeats: false } || BattleManager.IsNight || NightAndDayManager.Instance is { isStartNight: true } || ModeService.IsShowBattleResult) return;
        if (Asking is { } sheet)
        {
            // he may have meant the night before it came
            if (FirstSight.IsNew(sheet.ShownAt)) sheet.AskAgain();
            else sheet.Answer();
        }
        else if (UILoader.TopModal is { } window and not PickStraitManager) window.panel?.Refuse();
        else if (!night.CanReact) ShowWhatComesFirst();
        // it may have been pressed once too often for what was there before
        else if (FirstSight.IsNew(Input.TakenAt(Key.Enter), FirstSight.Surprise))
        {
            night.Refuse();
            TooltipView.Show(night, Texts.Get("battle", "night_again"), "", reading);
        }
        else night.Press();
    }

    /// <summary>Without a keep there is nothing to guard, and the first day has an order of its own: the sign that waits says so.</summary>
    void ShowWhatComesFirst()
    {
        if (BuildingService.SignsToPay.FirstOrDefault() is not { } sign)
        {
            night.Refuse();
            return;
        }
        // below the sign, which is to be pressed
        TooltipView.Show(sign.OnWindow, Texts.Get("battle", "night_build"), "", reading);
        sign.price.Beckon(1.5f, .8f);
    }
}
