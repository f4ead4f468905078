namespace Lanternhold;

public static partial class EventName
{
    public static class Feasts
    {
        /// <summary>A feast has begun, has ended, or its stalls have closed, while the player is at home.</summary>
        public static readonly Event Changed = new("FeastsChanged");

        /// <summary>The player has come to the feast that is on, from home.</summary>
        public static readonly Event Entered = new("FeastsEntered");

        /// <summary>A run of a feast is over: what belongs to it begins anew.</summary>
        public static Event Reset(GameEvent.EventType feast) => new($"Reset{feast}");
    }
}

public static partial class ModalKey { public const string ConfirmExitEvent = "screen_confirm_exit_event"; }
