namespace Lanternhold;

/// <summary>What lies on the ground for the hero matters more than what he and his do. Their effects grow faint then, of their rings on the ground next to nothing is left, and the crowd is a shadow of itself (<see cref="GiantGlass"/>). A hundred effects at once would hide a boss, so beside him they are fainter, too.</summary>
static class HeroGround
{
    const float faint = .3f, trace = .07f, besideBoss = .15f;

    /// <summary>How quickly they get there, and back.</summary>
    const float fades = 10;

    /// <summary>One mark follows the other within moments: for so many seconds nothing comes back between them, or all would flicker.</summary>
    const float rests = 1.2f;

    static double read = double.MinValue;
    static long seen;
    static float clear = 1;

    static HeroGround() => Host.AtEnd(static () => (read, seen, clear) = (double.MinValue, 0, 1));

    /// <summary>Something lies there in this step.</summary>
    public static void Read() => read = Time.Now;

    /// <summary>It has to be seen.</summary>
    public static bool IsRead => Time.Now < read + rests;

    /// <summary>How much is left of an effect of his own, and of a ring.</summary>
    public static float Effects => faint + (1 - faint) * Clear;
    public static float Rings => trace + (1 - trace) * Clear;

    static float Clear
    {
        get
        {
            if (seen == Time.Frame) return clear;
            seen = Time.Frame;
            var wanted = IsRead ? 0 : BattleManager.IsBossThere ? besideBoss : 1;
            return clear += Math.Clamp(wanted - clear, -Time.Delta * fades, Time.Delta * fades);
        }
    }
}
