namespace Lanternhold;

/// <summary>In the last night the stars of a victory lie on the bar of the keep, each where its light would no longer be enough for it: so one sees how much of that may still go. Before it is lost one trembles, also if it hangs on the next house.</summary>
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
        var (held, left, isOnHouse) = (VictoryStars.Now, KeepLight.Left, VictoryStars.HangOnHouse);
        for (var star = 1; star <= 3; star++)
        {
            var wants = VictoryStars.Wanted(star);
            var half = size.Y * large / 2;
            if (star > 1 && star == held && (isOnHouse || left < wants + close)) half *= Trembling;
            brush.Fit(Pictures.Get("star", star <= held ? "" : "trim=grey"), Rect.Around(new(size.X * Math.Max(first, wants), size.Y / 2), new(half)), Tint.White);
        }
    }
}
