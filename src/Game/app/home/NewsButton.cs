namespace Lanternhold;

/// <summary>A button that tells whether something waits: it looks again whenever that may have changed.</summary>
public abstract class NewsButton : Button
{
    protected bool IsLooking { get; private set; }

    /// <summary>Called once, when there is all that <see cref="UpdateView"/> needs.</summary>
    protected void BeginLooking()
    {
        new Listeners
        {
            { EventName.Feature.UnlockFeature, UpdateView }, { EventName.Ui.PopModalHomeCheck, UpdateView }, { EventName.Ui.CheckHomeNoti, UpdateView },
        }.Begin(EventManager, WhileAlive);
        IsLooking = true;
        UpdateView();
    }

    protected abstract void UpdateView();
}
