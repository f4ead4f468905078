namespace Lanternhold;

public static partial class EventName
{
    public static class Feasts
    {
        /// <summary>The calendar has come to another run of a feast: what belongs to it begins anew.</summary>
        public static Event Reset(GameEvent.EventType feast) => new($"Reset{feast}");
    }
}

/// <summary>
/// The runs of the feasts that the player has seen. Each new one is told once, also when it came while the game was closed. A record takes part by a line:
/// <c>public override void OnBegin() => EventManager.Listen(EventName.Feasts.Reset(GameEvent.EventType.Halloween), Reset);</c>
/// </summary>
[Kept(DataPlayerType.PlayerFeasts)]
public sealed class PlayerFeasts : PlayerRecord
{
    public Dictionary<GameEvent.EventType, int> runs = [];

    public override void OnBegin() => EventManager.Listen(EventName.Time.ConnectTimeSuccess, Look);

    // runs change at midnight
    public override void OnNewDay() => Look();

    void Look()
    {
        foreach (var feast in EnumService.Values<GameEvent.EventType>())
        {
            if (EventService.GetEvent(feast)?.eventId is not { } run) continue;
            var isFirst = !runs.TryGetValue(feast, out var seen);
            if (!isFirst && seen == run) continue;
            runs[feast] = run;
            Save();
            if (!isFirst) EventManager.Emit(EventName.Feasts.Reset(feast));
        }
    }
}
