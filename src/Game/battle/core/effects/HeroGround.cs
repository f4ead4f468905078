namespace Lanternhold;

/// <summary>Where the hero stands is sometimes about to be struck: seeing that matters more than what he and his do. Their effects grow faint then, and of their rings on the ground next to nothing is left. A hundred of them at once would hide a boss, so beside him they are fainter, too.</summary>
static class HeroGround
{
    const float faint = .3f, trace = .07f, besideBoss = .15f;

    /// <summary>How quickly they get there, and back.</summary>
    const float fades = 10;

    static long read = -2, seen;
    static float clear = 1;

    static HeroGround() => Host.AtEnd(static () => (read, seen, clear) = (-2, 0, 1));

    /// <summary>In this step it has to be seen.</summary>
    public static void Read() => read = Time.Frame;

    /// <summary>How much is left of an effect of his own, and of a ring.</summary>
    public static float Effects => faint + (1 - faint) * Clear;
    public static float Rings => trace + (1 - trace) * Clear;

    static float Clear
    {
        get
        {
            if (seen == Time.Frame) return clear;
            seen = Time.Frame;
            var wanted = Time.Frame <= read + 1 ? 0 : BattleManager.IsBossThere ? besideBoss : 1;
            return clear += Math.Clamp(wanted - clear, -Time.Delta * fades, Time.Delta * fades);
        }
    }
}
