namespace Lanternhold;

/// <summary>The key of the night as long as its button is not there: without a keep there is nothing to guard, and the first day has an order of its own. The sign that waits says so.</summary>
static class NightKey
{
    /// <summary>Seconds to read why no night begins.</summary>
    const float reading = 2.5f;

    public static void Happened(InputEvent e)
    {
        if (e is not { Kind: InputKind.KeyDown, Key: Key.N, Repeats: false } || BattleManager.IsNight || NightAndDayManager.Instance is { isStartNight: true } || ModeService.IsShowBattleResult
            || !UILoader.IsNoModalShowed() || BuildingService.SignsToPay.FirstOrDefault() is not { } sign) return;
        // below the sign, which is to be pressed
        TooltipView.Show(sign.OnWindow, Texts.Get("battle", "night_build"), "", reading);
        sign.price.Beckon(1.5f, .8f);
    }
}
