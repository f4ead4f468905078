namespace Lanternhold;

/// <summary>Who the player is for everybody else.</summary>
public static class LoginActionWrapper
{
    /// <summary>By this others know him; the device's own id until somebody was asked for the first time.</summary>
    public static string GetUserId() => BackendManager.Account?.PlayerId ?? DeviceId.Current;

    public static string GetUserName() => BackendManager.Account?.Name ?? DeviceId.Current;
}
