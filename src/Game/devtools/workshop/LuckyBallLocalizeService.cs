namespace Lanternhold;

/// <summary>Texts of the helpers' feast as they were written, whatever language the game speaks. That lasts until it is taken back.</summary>
public static class LuckyBallLocalizeService
{
    const string table = "lucky_ball", key = "LuckyBall.CheatShowLocalize";

    public static bool IsShowLocalizeAlternative() => Preferences.GetInt(key) > 0;

    public static void SetShowLocalizeAlternative(bool isShow)
    {
        Preferences.Set(key, isShow ? 1 : 0);
        Begin();
    }

    /// <summary>As it was left in the run before.</summary>
    public static void Begin() => Texts.ShowOriginal(table, IsShowLocalizeAlternative());
}
