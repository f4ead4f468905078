namespace Lanternhold;

/// <summary>What is said while something loads: one after the other, over all starts of the game.</summary>
static class Tips
{
    const int all = 14;
    const string told = "tips_told";

    public static string Next()
    {
        var tip = Preferences.GetInt(told) % all + 1;
        Preferences.Set(told, tip);
        return Texts.Get("tip", $"tip_{tip}");
    }
}
