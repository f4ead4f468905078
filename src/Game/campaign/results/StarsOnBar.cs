namespace Lanternhold;

/// <summary>
/// In the last night the stars of a victory lie on the bar of the keep, each where its light would no longer be enough for it: so one sees how much of that may still go. Before it is lost one trembles, also if it hangs on the next house.
/// Half lit is one whose light a boss has.
/// </summary>
public sealed class StarsOnBar : Element
{
    /// <summary>The first one needs no more than the last light, which begins there; and how much larger than the bar they are.</summary>
    const float first = .08f, large = 1.2f;

    /// <summary>With so little more light than it wants one trembles, so quickly and so much.</summary>
    const float close = .04f, quick = 24, much = .12f;

    /// <summary>How much larger one that trembles is just now.</summary>
    public static float Trembling => 1 + much * MathF.Sin((float)Time.Now * quick);

    protected override void Draw(Brush brush, Vector2 size)
    {
        // the last tenth fills all of the bar, and is read there
        if (!VictoryStars.AreAtStake || LastTenth.Left != null) return;
        var (held, reach, left, isOnHouse) = (VictoryStars.Now, VictoryStars.InReach, KeepLight.Left, VictoryStars.HangOnHouse);
        for (var star = 1; star <= 3; star++)
        {
            var wants = VictoryStars.WantedLight(star);
            var half = size.Y * large / 2;
            if (star > 1 && (star == reach && isOnHouse || star == held && left < wants + close)) half *= Trembling;
            Draw(brush, Rect.Around(new(size.X * Math.Max(first, wants), size.Y / 2), new(half)), star <= held, star <= reach);
        }
    }

    public static void Draw(Brush brush, Rect at, bool isHeld, bool isInReach)
    {
        brush.Fit(Pictures.Get("star", isHeld ? "" : "trim=grey"), at, Tint.White);
        if (!isHeld && isInReach && Pictures.Get("star") is { } lit) brush.Part(lit, new(at.Left, at.Top, at.Width / 2, at.Height), Vector2.Zero, new(.5f, 1), Tint.White);
    }
}
