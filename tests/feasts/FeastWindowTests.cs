namespace Lanternhold.Tests;

public sealed class FeastWindowTests : OwnFolder
{
    /// <summary>Whoever has taken part in a feast so far finds more in its windows than who comes from elsewhere: all of it has room, in all languages.</summary>
    [Theory]
    [InlineData(800, 600)]
    [InlineData(1080, 1920)]
    public void What_a_feast_has_in_its_middle_can_be_read_and_reached(int wide, int high)
    {
        var faults = new List<string>();
        foreach (var feast in EnumService.Values<GameEvent.EventType>())
        {
            Home.Begin(folder);
            Screen.Resize(new(wide, high));
            WindowPreview.Celebrate(feast);
            Assert.True(EventService.IsRunning(feast));
            foreach (var key in Assets.Below("Screen").Select(static path => path["Screen/".Length..]).Where(key => WindowPreview.FeastOf(key) == feast && WindowPreview.KindOf(key).IsAssignableTo(typeof(Window))))
                foreach (var language in Locale.SupportLanguages)
                {
                    Locale.Use(language);
                    WindowPreview.Open(key).Forget();
                    Host.Run(1);
                    // a board is asked for
                    for (var second = 0; second < 10 && UILoader.IsWaiting; second++) Host.Run(1);
                    if (UILoader.TopModal?.Object is not { } window || window.Name != key) faults.Add($"{key} did not open");
                    else faults.AddRange(WindowTests.LookThrough($"{feast}, {language}: {key}", window));
                    UILoader.RemoveAll();
                }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }
}
