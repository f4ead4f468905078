namespace Lanternhold.Tests;

public sealed class SavedGameTests : IDisposable
{
    public SavedGameTests() => Host.Start();
    public void Dispose() => Host.End();

    [Fact]
    public void Everything_that_a_step_changed_is_saved_at_its_end()
    {
        MoneyService.AddOne(MoneyType.Gold, 100);
        MoneyService.SubOne(MoneyType.Gold, 30, "test");
        Host.Step();
        Assert.Equal(70, Json.Read<MoneyData>(Preferences.GetText("PlayerMoney"))!.dataList[0].number);
    }
}
