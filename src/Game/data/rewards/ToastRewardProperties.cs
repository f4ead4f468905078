namespace Lanternhold;

/// <summary>What the reward window shows; its closing gives <paramref name="source"/> back to whoever waits for it.</summary>
/// <param name="why">Where they come from, if nobody could know; empty for nothing.</param>
public sealed record ToastRewardProperties(Reward[] rewards, object? source, string why = "");
