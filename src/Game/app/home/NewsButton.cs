namespace Lanternhold;

/// <summary>A button that tells whether something waits: it looks again whenever that may have changed.</summary>
public abstract class NewsButton : Button
{
    Listeners? heard;

    protected bool IsLooking => heard != null;

    /// <summary>Called once, when there is all that <see cref="UpdateView"/> needs.</summary>
    protected void BeginLooking()
    {
        (heard = new()
        {
            { EventName.Feature.UnlockFeature, UpdateView }, { EventName.Ui.PopModalHomeCheck, UpdateView }, { EventName.Ui.CheckHomeNoti, UpdateView },
        }).Begin(EventManager);
        UpdateView();
    }

    public override void OnDestroy()
    {
        heard?.End();
        base.OnDestroy();
    }

    protected abstract void UpdateView();
}
