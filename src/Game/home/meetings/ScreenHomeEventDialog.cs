namespace Lanternhold;

/// <summary>Who tells a story, and where he waits.</summary>
public sealed record ScreenHomeEventDialogProperty(HomeEventConfig homeEventConfig, int spawnPointId) : IModalProperty;

/// <summary>Somebody beside the road has something to say.</summary>
public sealed class ScreenHomeEventDialog : ScreenDialogBase<ScreenHomeEventDialogProperty>
{
    [Field(Required = true)] public Element containerButtonExit = null!;
    [Field(Required = true)] public Button btnExit = null!;

    HomeEventConfig Event => Property.homeEventConfig;

    protected override DialogConfig Story => Event.dialogConfig;
    protected override string Name => Event.Name;
    protected override string Picture(DialogStepConfig step) => Event.Picture(step.stepId);
    protected override string Words(DialogStepConfig step) =>
        (step.stepId == 1 && HomeEventService.IsKnown(Event.homeEventId) ? Texts.Find("home", $"story_{Event.viewId}_again") : null) ?? Texts.Get("home", $"story_{Event.viewId}_step_{step.stepId}").Replace("{{", "\"");
    protected override string Words(DialogOptionConfig option) => Texts.Get("home", $"story_{Event.viewId}_step_{currentStepId}_option_{option.optionId}");
    protected override void End(int resultId) => HomeEventService.ShowScreenDialogResult(Property.spawnPointId, Event, resultId);

    protected override void OnPrepareSet()
    {
        base.OnPrepareSet();
        btnExit.Clicked = () => OnPressPop().Forget();
    }

    protected override void Show(DialogStepConfig step)
    {
        containerButtonExit.Object.SetActive(!step.CanEnd);
        base.Show(step);
    }
}
