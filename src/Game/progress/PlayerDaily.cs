namespace Lanternhold;

/// <summary>Data of which a part begins anew each day.</summary>
public abstract class PlayerDaily<T> : DataPlayerBaseGeneric<T> where T : DataBase, new()
{
    public override void StartListening() => EventManager.Listen(EventName.Time.ResetDailyFeature, Renew, replace: true);
    public override void StopListening() => EventManager.Stop(EventName.Time.ResetDailyFeature, Renew);

    void Renew()
    {
        OnNewDay();
        Save();
    }

    protected abstract void OnNewDay();
}
