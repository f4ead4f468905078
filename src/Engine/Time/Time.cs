namespace Lanternhold.Engine;

/// <summary>Which of the three clocks something runs on. All come from the one virtual clock of the host.</summary>
public enum Clock
{
    /// <summary>Game time: stands still while <see cref="Time.Scale"/> is 0, runs faster at higher game speed.</summary>
    Scaled,
    /// <summary>Time of the steps, whatever the game speed.</summary>
    Unscaled,
    /// <summary>Time since the run began; goes on while the game is suspended.</summary>
    Real,
}

/// <summary>The clocks of the current step, in seconds.</summary>
public static class Time
{
    /// <summary>Length of a logic step.</summary>
    public const float Step = 1f / 60;

    /// <summary>Game speed: 0 paused, 1 normal.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>How fast the window lets the steps follow each other: below 1 all is seen slowly, and happens as it would have.</summary>
    public static float Pace { get; set; } = 1;

    /// <summary>Scaled seconds of this step.</summary>
    public static float Delta { get; private set; }

    /// <summary>Unscaled seconds of this step.</summary>
    public static float UnscaledDelta { get; private set; }

    public static double Now { get; private set; }
    public static double UnscaledNow { get; private set; }
    public static double RealNow { get; private set; }

    /// <summary>Number of the current step, from 1.</summary>
    public static long Frame { get; private set; }

    public static float DeltaOf(Clock clock) => clock == Clock.Scaled ? Delta : UnscaledDelta;

    public static double NowOf(Clock clock) => clock switch { Clock.Scaled => Now, Clock.Unscaled => UnscaledNow, _ => RealNow };

    /// <summary>Seconds of the player's for one of these: more than 1 where the machine can't keep up.</summary>
    public static double Lag { get; private set; } = 1;

    /// <summary>How soon it follows, since one long frame makes no slow machine; and a longer pause is none that the machine needed.</summary>
    const double follows = .01, pause = 1;

    static double lost;

    internal static void Reset() => (Scale, Pace, Delta, UnscaledDelta, Now, UnscaledNow, RealNow, Frame, Lag, lost) = (1, 1, 0, 0, 0, 0, 0, 0, 1, 0);

    internal static void Advance()
    {
        Frame++;
        UnscaledDelta = Step;
        Delta = Step * Scale;
        Now += Delta;
        UnscaledNow += UnscaledDelta;
        RealNow += Step;
        Lag += (1 + lost / Step - Lag) * follows;
        lost = 0;
    }

    /// <summary>Real time that passed without steps, while the game was suspended.</summary>
    public static void Suspended(double seconds)
    {
        RealNow += seconds;
        if (seconds < pause) lost += seconds;
    }
}
