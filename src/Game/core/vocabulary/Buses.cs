namespace Lanternhold;

/// <summary>The two buses that everybody talks on. They are written without the class name: EventManager.Emit(EventName.Time.ResetDailyFeature).</summary>
public static class Buses
{
    /// <summary>The global bus: money, windows, time, the life of the application.</summary>
    public static readonly EventChannel EventManager = new("the global");

    /// <summary>The battle's bus; it forgets all listeners and data between battles.</summary>
    public static readonly EventChannel EventGamePlayManager = new("the battle's");

    static Buses() => Host.AtEnd(() => { EventManager.Clear(); EventGamePlayManager.Clear(); });
}
