/*
 * Checks that Pictures.Get hands out one shared drawing for each name and colouring, and returns
 * null with a single log line when something is missing.
 */
namespace Lanternhold.Tests;

public class PictureTests
{
    [Fact]
    public void A_drawing_is_shared_by_all_who_show_it_in_the_same_colours()
    {
        var red = Pictures.Get("body-tunic", "main=red");
        Assert.NotNull(red);
        Assert.Same(red, Pictures.Get("body-tunic", "main=red"));
        Assert.NotSame(red, Pictures.Get("body-tunic"));
        // The chosen ramp must replace the default colour of the token, not merely be added.
        Assert.Contains(Pictures.Palette.Ramps["red"][1], red.Svg);
        Assert.DoesNotContain(Pictures.Palette.Tokens["main"][1], red.Svg);
    }

    [Theory]
    [InlineData("no-such-drawing", "", "no-such-drawing")]
    [InlineData("body-tunic", "cloth=red", "cloth")]
    [InlineData("body-tunic", "main=beige", "beige")]
    public void What_is_missing_is_logged_once_and_draws_nothing(string name, string colours, string named)
    {
        var lines = new List<string>();
        void Note(LogLevel level, string text) => lines.Add(text);
        Log.Written += Note;
        try
        {
            Assert.Null(Pictures.Get(name, colours));
            // The second request fails silently, because the failure was already reported. The
            // cases cover an unknown drawing, colour slot and colour.
            Assert.Null(Pictures.Get(name, colours));
        }
        finally { Log.Written -= Note; }
        Assert.Contains(named, Assert.Single(lines));
    }
}
