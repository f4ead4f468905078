namespace Lanternhold;

/// <summary>Analytics. The game has no such service: what is sent reaches only those who listen, such as tests.</summary>
public static class TrackingService
{
    static TrackingService() => Host.AtEnd(() => Sent = null);

    /// <summary>Name of the event and its values; those that are not set are left out.</summary>
    public static event Action<string, Dictionary<string, object>>? Sent;

    public static void Send(string name, params ReadOnlySpan<(string Name, object Value)> values)
    {
        if (Sent == null) return;
        var set = new Dictionary<string, object>();
        foreach (var (key, value) in values) if (value is not ("" or GameConstant.NULL_NUMBER)) set[key] = value;
        Sent(name, set);
    }

    public static void SetUserProperty(string name, object value) => Send("user_property", (name, value));
}
