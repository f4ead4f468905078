namespace Lanternhold;

/// <summary>A component that hears the battle's events from its creation to its end.</summary>
public abstract class BattleListener : Component
{
    readonly List<(EventId Name, Action Listener)> heard = [];

    protected void Hear(EventId name, Action listener)
    {
        heard.Add((name, listener));
        EventGamePlayManager.Listen(name, listener);
    }

    public override void OnDestroy()
    {
        foreach (var (name, listener) in heard) EventGamePlayManager.Stop(name, listener);
    }
}
