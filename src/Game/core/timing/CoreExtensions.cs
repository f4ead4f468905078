namespace Lanternhold;

public static class CoreExtensions
{
    /// <summary>Calls the action after some seconds, unless the component was switched off meanwhile. Nothing happens when it is off already.</summary>
    public static void DelayMethod(this Component host, float seconds, Action action, Clock clock = Clock.Scaled)
    {
        if (host.IsActive) Later().Forget($"A delayed call of {host} failed");

        async Task Later()
        {
            await Wait.Seconds(seconds, clock, host.WhileActive);
            action();
        }
    }
}
