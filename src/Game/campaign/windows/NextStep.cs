namespace Lanternhold;

/// <summary>
/// The one thing at home that helps most in the next battle: what it is, what it brings, and a press that does it.
/// Then the next one comes, until there is none. The template is "Prefabs/next_step".
/// </summary>
public sealed class NextStep : Group
{
    const float seen = .8f, going = .3f, comes = 4;

    [Field(Required = true)] public StrongerRow row = null!;
    [Field(Required = true)] public Element title = null!;

    QuickHelp? help;
    bool isTaken;

    public override void OnCreate()
    {
        base.OnCreate();
        row.go.Clicked = Take;
        // notices lie above it
        ShortNotificationView.Offered = () => this.Exists() && IsActive && opacity > 0 && !isTaken ? Rect.Between(new(OnWindow.Left, title.OnWindow.Top), OnWindow.Max) : default;
        new Listeners
        {
            { EventName.Feature.UnlockFeature, Look }, { EventName.Ui.PopModalHomeCheck, Look }, { EventName.Ui.CheckHomeNoti, Look }, { EventName.Resources.UpdateResource, Look },
        }.Begin(EventManager, WhileAlive);
        Look();
    }

    /// <summary>One thing at a time: it waits until all is said.</summary>
    public override void OnFrame()
    {
        base.OnFrame();
        if (isTaken) return;
        interactable = ShortNotificationView.Said?.Invoke() is not { Width: > 0 };
        opacity = interactable ? Math.Min(1, opacity + Time.UnscaledDelta * comes) : 0;
    }

    /// <summary>What he has not been told of yet has a notice first.</summary>
    void Look()
    {
        if (isTaken) return;
        help = Features.GetHelp(static feature => feature.IsMet);
        Object.SetActive(help != null);
        if (help == null) return;
        // the one before was taken
        row.go.Object.SetActive(true);
        row.done.Object.SetActive(false);
        row.SetData(help);
    }

    void Take()
    {
        if (isTaken || help == null) return;
        isTaken = true;
        help.Take();
        row.Done();
        this.FadeTo(0, going).On(Clock.Unscaled).After(seen).Then(() =>
        {
            (isTaken, opacity) = (false, 1);
            Look();
        });
    }
}
