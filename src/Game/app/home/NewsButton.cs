namespace Lanternhold;

/// <summary>A button that tells whether something waits: it looks again whenever that may have changed.</summary>
public abstract class NewsButton : Button
{
    protected bool IsLooking { get; private set; }

    /// <summary>Called once, when there is all that <see cref="UpdateView"/> needs.</summary>
    protected void BeginLooking()
    {
        Listen(UpdateView, WhileAlive);
        IsLooking = true;
        UpdateView();
    }

    /// <summary>Whenever something may have come, or was taken.</summary>
    internal static void Listen(Action look, CancellationToken end) => new Listeners
    {
        { EventName.Feature.UnlockFeature, look }, { EventName.Ui.PopModalHomeCheck, look }, { EventName.Ui.CheckHomeNoti, look },
    }.Begin(EventManager, end);

    protected abstract void UpdateView();
}
