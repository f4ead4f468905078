namespace Lanternhold;

/// <summary>A small game that a feast gives away. What it brings is the player's before he sees it, and when he has seen it, the window goes.</summary>
/// <param name="source">Where its prizes are said to come from.</param>
public abstract class FeastGame(string source) : ModalCommon
{
    protected string Source => source;

    protected override void OnPrepareSet() => Hear(EventName.Ui.ToastRewardPopSuccess, shown => { if (shown == this) Close().Forget(source); });

    /// <summary>The prize was handed over, in this step.</summary>
    protected virtual void OnPaid() { }

    /// <summary>The window has gone.</summary>
    protected virtual void OnClosed() { }

    protected void Show(IReadOnlyList<Reward> won)
    {
        EventManager.Emit(EventName.Resources.UpdateResource);
        RewardsService.ShowToast(won, this);
    }

    protected async Task Close()
    {
        await base.OnPressPop();
        OnClosed();
    }
}
