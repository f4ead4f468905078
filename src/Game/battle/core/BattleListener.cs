namespace Lanternhold;

/// <summary>A component that hears the battle's events from its creation to its end.</summary>
public abstract class BattleListener : Component
{
    readonly List<(EventId Name, Action Listener)> heard = [];
    readonly List<(Hour Hour, Action Act)> hours = [];

    protected void Hear(EventId name, Action listener)
    {
        heard.Add((name, listener));
        EventGamePlayManager.Listen(name, listener);
    }

    /// <summary>The same for an hour of the day.</summary>
    protected void Hear(Hour hour, Action act)
    {
        hours.Add((hour, act));
        BattleDay.At(hour, act);
    }

    public override void OnDestroy()
    {
        foreach (var (hour, act) in hours) BattleDay.Stop(hour, act);
        foreach (var (name, listener) in heard) EventGamePlayManager.Stop(name, listener);
    }
}
