namespace Lanternhold;

/// <summary>A component that hears the battle's events from its creation to its end.</summary>
public abstract class BattleListener : Component
{
    readonly List<(Hour Hour, Action Act)> hours = [];
    Listeners? heard;

    Listeners Heard
    {
        get
        {
            if (heard == null) (heard = new()).Begin(EventGamePlayManager);
            return heard;
        }
    }

    protected void Hear(EventId name, Action listener) => Heard.Add(name, listener);
    protected void Hear<T>(Event<T> name, Action<T> listener) => Heard.Add(name, listener);

    /// <summary>The same for an hour of the day.</summary>
    protected void Hear(Hour hour, Action act)
    {
        hours.Add((hour, act));
        BattleDay.At(hour, act);
    }

    public override void OnDestroy()
    {
        foreach (var (hour, act) in hours) BattleDay.Stop(hour, act);
        heard?.End();
    }
}
