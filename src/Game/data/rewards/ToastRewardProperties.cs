namespace Lanternhold;

/// <summary>What the reward window shows; its closing gives <paramref name="source"/> back to whoever waits for it.</summary>
public sealed record ToastRewardProperties(Reward[] rewards, object? source);
