namespace Lanternhold.Tests;

public class TweenTests : IDisposable
{
    public TweenTests() => Host.Start();
    public void Dispose() => Host.End();

    [Theory]
    [InlineData(Clock.Scaled, 0f, 0f)]
    [InlineData(Clock.Scaled, 0.5f, 0.5f)]
    [InlineData(Clock.Scaled, 2f, 1f)]
    [InlineData(Clock.Unscaled, 0f, 1f)]
    public void A_tween_follows_its_clock(Clock clock, float gameSpeed, float way)
    {
        var value = 0f;
        Time.Scale = gameSpeed;
        Tween.Run(null, 0f, 1f, 1, v => value = v).With(Ease.Linear).On(clock);
        Host.Run(1);
        Assert.Equal(way, value, 3);
    }
}
