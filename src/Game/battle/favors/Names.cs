namespace Lanternhold;

public static partial class EventName
{
    public static partial class GamePlay
    {
        /// <summary>The player took it from the cards on the table.</summary>
        public static readonly Event<FavorStatConfig> PickFavor = new("PickFavor");

        /// <summary>New cards lie on the table; the window with them is open.</summary>
        public static readonly Event RollFavor = new("RollFavor"), ShowFavor = new("ShowFavor");
    }
}

public static partial class ModalKey { public const string PickFavor = "screen_pick_favor"; }
