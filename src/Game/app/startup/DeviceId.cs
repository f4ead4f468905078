namespace Lanternhold;

/// <summary>Tells this installation from all others, for those who help the player.</summary>
public static class DeviceId
{
    const string key = "device_id";

    public static string Current
    {
        get
        {
            if (!Preferences.Has(key)) Preferences.Set(key, Guid.NewGuid().ToString("N")[..12].ToUpperInvariant());
            return Preferences.GetText(key);
        }
    }
}
