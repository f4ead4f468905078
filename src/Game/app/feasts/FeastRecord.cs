namespace Lanternhold;

/// <summary>What the player has done while a feast ran. When it is over, all of that is forgotten.</summary>
public abstract class FeastRecord(GameEvent.EventType feast) : PlayerRecord
{
    public override void OnBegin() => EventManager.Listen(EventName.Feasts.Reset(feast), () =>
    {
        OnOver();
        DataPlayer.ClearData(Type);
    });

    /// <summary>What was earned and not taken waits at home from now on.</summary>
    protected virtual void OnOver() { }
}
