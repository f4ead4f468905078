namespace Lanternhold;

/// <summary>Nobody loses a night because somebody rang at the door: the battle pauses when its window is left or minimized.</summary>
public sealed class PauseWhenAway : Component
{
    public override void OnFocus(bool focused) { if (!focused) Pause(); }
    public override void OnPause(bool paused) { if (paused) Pause(); }

    /// <summary>What is open already waits for an answer.</summary>
    static void Pause()
    {
        if (SettingService.GetEnablePauseAway() && UILoader.TopModal == null && UILoader.TopScreen == null && Scenes.FindAll<IPressPopHandler>().Count == 0)
            BackKeyManager.Press().Forget("The pause while nobody looks");
    }
}
