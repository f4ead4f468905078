namespace Lanternhold;

/// <summary>A press does something once, a held one again and again.</summary>
static class HeldButton
{
    /// <summary>Seconds from one time to the next.</summary>
    const float again = .18f;

    /// <param name="act">Says whether it was done. The first time it tells the player what is missing: who has held it until the last coin knows.</param>
    public static void Bind(Button button, Func<bool, bool> act)
    {
        var isHeld = false;
        button.Clicked = () => act(true);
        button.Touch.Hold = _ => GoOn().Forget("Doing it on and on");
        button.Touch.Up = _ => isHeld = false;

        async Task GoOn()
        {
            var isFirst = true;
            for (isHeld = true; isHeld && button.interactable; await Wait.Seconds(again, Clock.Unscaled, button.WhileActive))
            {
                isHeld = act(isFirst);
                isFirst = false;
            }
        }
    }
}
