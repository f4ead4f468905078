namespace Lanternhold.Tests;

public sealed class FeastTests
{
    [Fact]
    public void What_belongs_to_a_feast_begins_anew_once_with_each_run()
    {
        Home.Begin();
        var begun = 0;
        EventManager.Listen(EventName.Feasts.Reset(GameEvent.EventType.Halloween), () => begun++);
        int After(int run)
        {
            Home.Celebrate(GameEvent.EventType.Halloween, run);
            EventManager.Emit(EventName.Time.ResetDailyFeature);
            return begun;
        }
        try { Assert.Equal([0, 0, 1, 1, 2], new[] { 7, 7, 8, 8, 9 }.Select(After)); }
        finally { Assets.Forget(); }
    }
}
