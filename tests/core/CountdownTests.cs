/*
 * Runs the countdown to the next day from a small template of its own and a clock fixed at ten
 * seconds before midnight. The constructor sets the clock and creates the view switched off, so
 * that the test decides when it wakes. The view is woken once before the time was asked for and
 * once after.
 */
namespace Lanternhold.Tests;

public sealed class CountdownTests : IDisposable
{
    readonly AssetsFolder assets = new(("Screen/reset.xml", """
        <Group><TimeToNextDay timeToNextDay="view"><ProgressView id="view" timeCountDown="words" slider="bar"><Text id="words" /><Bar id="bar" /></ProgressView></TimeToNextDay></Group>
        """));
    readonly TimeToNextDay countdown;

    /// <summary>
    /// The tags in the template can be made into components only once their assembly is registered.
    /// </summary>
    static CountdownTests() => Template.Register(typeof(Countdown).Assembly);

    public CountdownTests()
    {
        TimeService.Source = () => Task.FromResult<DateTime?>(new DateTime(2026, 3, 1, 23, 59, 50));
        countdown = Assets.Load<Template>("Screen/reset")!.Create<TimeToNextDay>(active: false);
    }

    public void Dispose() => assets.Dispose();

    string Words => countdown.timeToNextDay!.timeCountDown!.text;

    [Fact]
    public async Task Counts_down_to_the_end_of_the_day_and_then_of_the_next()
    {
        countdown.Object.Root.SetActive(true);
        Assert.Equal("##########", Words);

        countdown.Object.Root.SetActive(false);
        await TimeService.Ask();
        countdown.Object.Root.SetActive(true);
        // The countdown must go on while game time stands still.
        Time.Scale = 0;
        Host.Run(4.5f);
        Assert.Equal("4s", Words);
        Assert.Equal(.5f, countdown.timeToNextDay!.slider!.value, .02f);
        // 11.5 seconds have now passed, and midnight came after ten, so nearly a whole day is left
        // again.
        Host.Run(7);
        Assert.StartsWith("23h 59m", Words);
        Assert.Empty(assets.Errors);
    }
}
