namespace Lanternhold;

public static partial class EventName
{
    public static partial class GamePlay
    {
        /// <summary>The player looks at something: the hero stands, and nobody gets orders.</summary>
        public static readonly Event Paused = new("Paused"), UnPaused = new("UnPaused");
        /// <summary>Time itself stands still.</summary>
        public static readonly Event PausedGame = new("PausedGame"), UnPausedGame = new("UnPausedGame");
    }
}
