namespace Lanternhold;

sealed class CalendarFeature : Feature
{
    public override void AtHome(SceneObject home) => home.Add<CalendarCheck>();
}

/// <summary>
/// Turns the leaf of the calendar, at home only: a feast never ends in the middle of a battle. Who is in the window of one that is over is told,
/// and led home.
/// </summary>
sealed class CalendarCheck : Component
{
    long second;
    (int? Run, bool Runs) seen;
    string window = "";

    public override void OnFrame()
    {
        if (TimeService.GetCurrentTimeGmt0() == second) return;
        second = TimeService.GetCurrentTimeGmt0();
        var run = EventService.Current;
        var now = (run?.EventId, run != null && EventService.IsRunning(run.EventType));
        if (now != seen)
        {
            seen = now;
            Player.Get<PlayerFeasts>().Look();
            EventManager.Emit(EventName.Feasts.Changed);
            EventManager.Emit(EventName.Ui.CheckHomeNoti);
        }
        if (FeastFeature.Now is { } feast) window = feast.Window;
        else if (window != "" && UILoader.IsShowModal(window) && !UILoader.IsShowModal(ModalKey.ConfirmExitEvent)) UILoader.ShowModal(ModalKey.ConfirmExitEvent).Forget("Telling that the feast is over");
    }
}

/// <summary>Tells that the feast is over, and leads home.</summary>
public sealed class ScreenConfirmExitEvent : ModalCommon
{
    public override Task OnPressPop()
    {
        UILoader.RemoveAllModals();
        EventManager.Emit(EventName.Ui.PopModalHomeCheck);
        return Task.CompletedTask;
    }
}
