namespace Lanternhold;

/// <summary>Makes a door one into the game of a feast: it is shut when only the stalls still trade.</summary>
public sealed class FeastPlay : Component
{
    public override void OnCreate() => Get<FeatureDoor>()!.Closed = () => IsClosed ? Texts.Get("common", "event_has_ended") : null;

    bool IsClosed => FeastFeature.Around(this) is { } feast && !EventService.IsRunning(feast);
}
