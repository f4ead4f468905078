namespace Lanternhold;

/// <summary>
/// Runs the home scene: shows the main menu, then whatever may need the player's attention, one thing a visit.
/// The event "CheckAutoShowOffer" asks again.
/// </summary>
public sealed class HomeSceneInit : Component
{
    /// <summary>Seconds without a press: who is on his way to something gets there first.</summary>
    const float calm = 1;

    bool asks;

    static bool IsAtRest => UILoader.IsNoModalShowed() && !FirstSight.IsNew(Input.PressedAt, calm);

    public override void OnCreate()
    {
        Time.Scale = 1;
        new Listeners { { EventName.Shop.CheckAutoShowOffer, CheckAnythingHere }, { EventName.Feature.PopUnlockFeature, CheckAnythingHere } }.Begin(EventManager, WhileAlive);
        SoundManager.PlayHome();
        // whoever comes home from an old stage stands where he goes on
        WorldMapService.GoOn(WorldMapService.stagePlaying);
        Features.AtHome(Object);
        Init().Forget("The home scene");
    }

    async Task Init()
    {
        var goBack = Features.Return();
        Ui.TurnOff();
        try
        {
            await UILoader.ShowScreen(ScreenKey.MainMenu);
            // without it there would be nothing to press
            if (UILoader.TopScreen == null) await UILoader.ShowScreen(ScreenKey.MainMenu);
            await Wait.Seconds(.5, Clock.Unscaled, WhileAlive);
        }
        finally { Ui.TurnOn(); }
        CheckAnythingHere();
        await Wait.Until(() => !asks && IsAtRest, WhileAlive);
        await goBack(() => this.Exists());
    }

    void CheckAnythingHere()
    {
        if (!asks) Check().Forget("Looking for news at home");
    }

    /// <summary>What the player has open comes first, and one question is enough.</summary>
    async Task Check()
    {
        asks = true;
        try
        {
            await Wait.Until(static () => IsAtRest && !PassingNews.IsSeen, WhileAlive);
            await Features.Ask(isWanted: () => this.Exists());
        }
        finally { asks = false; }
    }
}
