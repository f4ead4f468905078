namespace Lanternhold;

/// <summary>
/// The light of the country, by the player's own clock: a bright day, a long golden evening, and a night in which all lamps burn. Who plays at
/// a later hour, in Midnight or the Witching Hour, always rides through the night. It changes slowly, before his eyes.
/// </summary>
public sealed class HomeLight : Component
{
    /// <summary>Hours of the day, and how dark it is then; between them it goes on evenly.</summary>
    static readonly (float Hour, float Dark)[] day = [(0, 1), (5, 1), (6, low), (7, low), (8, 0), (17, 0), (18, low), (20, low), (20.6f, 1), (24, 1)];

    /// <summary>How dark it is while the sun stands low, and how red: it lasts for hours, so it gilds the land and leaves it its colours.</summary>
    const float low = .25f, red = .26f;

    /// <summary>Part of the way to the light of the hour that it changes in a second.</summary>
    const float pace = 1.4f;

    public override void OnCreate() => Shine(Now);
    public override void OnDestroy() => (World.Night, World.Dusk, World.Rising, World.Look) = (0, 0, false, null);
    public override void OnFrame() => Shine(World.Night + (Now - World.Night) * Math.Min(1, Time.UnscaledDelta * pace));

    static void Shine(float dark) => (World.Night, World.Dusk, World.Rising) = (dark, red * (dark <= low ? dark / low : (1 - dark) / (1 - low)), Hour < 12);

    static float Hour => TimeService.IsKnown ? (float)TimeUtils.ToDate(TimeService.GetCurrentTime()).TimeOfDay.TotalHours : 12;

    static float Now
    {
        get
        {
            if (HomeCampaignService.currentDifficulty != Difficulty.Easy) return 1;
            var (hour, next) = (Hour, Array.FindIndex(day, static one => one.Hour > Hour));
            var ((from, dark), (to, then)) = (day[next - 1], day[next]);
            return dark + (then - dark) * (hour - from) / (to - from);
        }
    }
}
