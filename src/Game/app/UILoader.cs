namespace Lanternhold;

public static class UILoader
{
    public static Task ShowModal(string screenKey, object? property = null, bool showWithAnimation = true) => Task.CompletedTask;
    public static void ShowNotification(string notification) => Log.Info(notification);
}
public sealed record ToastRewardProperties(Reward[] rewards, object? source);
