namespace Lanternhold;

/// <summary>Oil for battles: full at the beginning, and more of it with time.</summary>
sealed class StaminaFeature : Feature
{
    const string playedBefore = "PlayFirstTime";

    public override Task AtStart()
    {
        MoneyService.IsInitData = true;
        TimeManager.AddStaminaOffline();
        MoneyService.StartThread();
        return Task.CompletedTask;
    }

    public override void AtHome(SceneObject home)
    {
        if (Preferences.GetInt(playedBefore) != 0) return;
        Preferences.Set(playedBefore, 1);
        MoneyService.AddMaxStamina();
    }
}
