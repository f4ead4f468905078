namespace Lanternhold;

/// <summary>Trembles when the button on its object is pressed, or each time it is shown.</summary>
public sealed class PlayTaptic : Component
{
    [Field] public HapticKind hapticType;
    [Field] public bool playOnenable;

    public override void OnCreate()
    {
        if (Get<Button>() is { } button) button.Clicked += DoTaptic;
    }

    public override void OnEnable()
    {
        if (playOnenable) DoTaptic();
    }

    public void DoTaptic()
    {
        if (Enum.IsDefined(hapticType)) HapticService.PlayHapticTypes(hapticType);
    }
}
