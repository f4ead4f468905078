namespace Lanternhold;

/// <summary>Something that appears while the player still presses for what was there before.</summary>
public static class FirstSight
{
    /// <summary>So many seconds at the most it waits for somebody who never stops pressing.</summary>
    const float patience = 2.5f;

    /// <summary>He has seen it when he has not pressed for so long.</summary>
    public static bool IsUnseen(double appeared, double pressed, float seen) => Time.UnscaledNow <= Math.Max(appeared, Math.Min(pressed, appeared + patience)) + seen;
}
