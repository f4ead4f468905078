namespace Lanternhold;

/// <summary>Oil for battles: a new player has all that he can hold.</summary>
sealed class StaminaFeature : Feature
{
    const string playedBefore = "PlayFirstTime";

    public override void AtHome(SceneObject home)
    {
        if (Preferences.GetInt(playedBefore) != 0) return;
        Preferences.Set(playedBefore, 1);
        MoneyService.AddMaxStamina();
    }
}
