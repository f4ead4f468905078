namespace Lanternhold;

/// <summary>Rewarded videos. The game brings none along; without a provider nothing offers them.</summary>
public static class AdsService
{
    /// <summary>Shows a video for a placement; true when the player has seen it through.</summary>
    public static Func<string, Task<bool>>? Provider { get; set; }

    static AdsService() => Host.AtEnd(() => Provider = null);

    public static Task<bool> ShowRewardedVideo(string placement) => Provider?.Invoke(placement) ?? Task.FromResult(false);
}
