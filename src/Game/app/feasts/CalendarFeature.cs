using System.Text.Json;

namespace Lanternhold;

sealed class CalendarFeature : Feature
{
    /// <summary>Seconds between two looks at what was written about the feasts.</summary>
    const int every = 60;

    public override void AtHome(SceneObject home)
    {
        home.Add<CalendarCheck>();
        if (BackendManager.HasServer) Read(home).Forget("What is written about the feasts");
    }

    static async Task Read(SceneObject home)
    {
        while (home.IsAlive)
        {
            // without an answer what was heard last still holds
            try { await ReadAll(); }
            catch (NoAnswerException) { }
            await Wait.Seconds(every, Clock.Unscaled);
        }
    }

    static async Task ReadAll()
    {
        foreach (var feast in EnumService.Values<GameEvent.EventType>())
        {
            if (await BackendManager.Call("get_document", new { collection = "event_config", document = EventDocument.NameOf(feast) }) is not { IsSuccess: true } reply) continue;
            // a slip of the pen in one moves no other feast, and not this one either
            try { EventService.UpdateEvent(feast, Json.Read<EventDocument>(reply.Text)); }
            catch (Exception cause) when (cause is JsonException or FormatException or ArgumentException) { Log.Error($"{EventDocument.NameOf(feast)} can't be read: {cause.Message}"); }
        }
    }
}

/// <summary>
/// Turns the leaf of the calendar, at home only: a feast never ends in the middle of a battle. Who is in the window of one that is over is told,
/// and led home.
/// </summary>
sealed class CalendarCheck : Component
{
    long second;
    List<(int Run, bool Runs)> seen = [];

    /// <summary>Feasts that were on since the player came home.</summary>
    readonly HashSet<FeastFeature> met = [];

    public override void OnFrame()
    {
        if (TimeService.GetCurrentTimeGmt0() == second) return;
        var hasJustCome = second == 0;
        second = TimeService.GetCurrentTimeGmt0();
        List<(int, bool)> now = [.. EnumService.Values<GameEvent.EventType>().Where(EventService.IsActiveEvent).Select(static feast => (EventService.GetEvent(feast)!.EventId, EventService.IsRunning(feast)))];
        if (!now.SequenceEqual(seen))
        {
            seen = now;
            Player.Get<PlayerFeasts>().Look();
            EventManager.Emit(EventName.Feasts.Changed);
            EventManager.Emit(EventName.Ui.CheckHomeNoti);
            // what a feast has left waits for him here
            if (!hasJustCome) EventManager.Emit(EventName.Shop.CheckAutoShowOffer);
        }
        met.UnionWith(FeastFeature.All.Where(static feast => feast.IsOn));
        // feasts that share a window follow each other in it
        var open = met.Where(static feast => UILoader.IsShowModal(feast.Window)).ToList();
        if (open.Count > 0 && !open.Exists(static feast => feast.IsOn) && !UILoader.IsShowModal(ModalKey.ConfirmExitEvent)) UILoader.ShowModal(ModalKey.ConfirmExitEvent).Forget("Telling that the feast is over");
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
