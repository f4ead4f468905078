namespace Lanternhold;

/// <summary>Seconds for warnings and blows: as long as they look, whatever the game speed, but they stand still in a pause.</summary>
public static class SkillClock
{
    static double paused;

    static SkillClock()
    {
        Host.EachStep(() => { if (Time.Scale == 0) paused += Time.UnscaledDelta; });
        Host.AtEnd(() => paused = 0);
    }

    public static double Now => Time.UnscaledNow - paused;

    /// <summary>Waits for so many of its seconds, but not beyond the battle.</summary>
    public static async Task Wait(double seconds)
    {
        var until = Now + seconds;
        while (until - Now is > 1e-5 and var left) await Engine.Wait.Seconds(left, Clock.Unscaled, SceneLoadAsync.WhileScene);
    }
}
