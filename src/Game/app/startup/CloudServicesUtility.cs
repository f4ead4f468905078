namespace Lanternhold;

/// <summary>The online services as a whole. Without any, the game is offline and whole: everything answers at once.</summary>
public static class CloudServicesUtility
{
    /// <summary>Longest time that the start waits for them.</summary>
    const float patience = 6;

    static CloudServicesUtility() => Host.AtEnd(() => (Connect, IsCloudReady, IsRemoteConfigReady, RequiredVersion) = (null, false, false, "0.0.0"));

    /// <summary>Connects to the services and reads the settings that they hold for the game. Null: there are none.</summary>
    public static Func<Task>? Connect { get; set; }

    /// <summary>There are services to talk to.</summary>
    public static bool IsConnected => Connect != null;

    public static bool IsCloudReady { get; private set; }
    public static bool IsRemoteConfigReady { get; private set; }

    /// <summary>The oldest version of the game that the services still work with.</summary>
    public static string RequiredVersion { get; set; } = "0.0.0";

    /// <summary>Ready afterwards, with the services or without them.</summary>
    public static async Task Init()
    {
        try
        {
            if (Connect is { } connect) await connect().WithinSeconds(patience);
        }
        catch (Exception cause) { Log.Warn($"The game starts offline: {cause.Message}"); }
        IsCloudReady = IsRemoteConfigReady = true;
        EventManager.Emit(EventName.CloudServices.InitRemoteConfig);
    }

    /// <summary>Waits for something that may never come; then fails with a <see cref="TimeoutException"/>.</summary>
    internal static async Task WithinSeconds(this Task task, float seconds)
    {
        if (await Task.WhenAny(task, Wait.Seconds(seconds, Clock.Unscaled)) != task) throw new TimeoutException($"no answer in {seconds} seconds");
        await task;
    }
}
