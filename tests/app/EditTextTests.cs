namespace Lanternhold.Tests;

public sealed class EditTextTests : IDisposable
{
    public EditTextTests() => Host.Start();
    public void Dispose() => Host.End();

    [Fact]
    public void A_text_is_changed_and_paid_once_however_often_it_is_confirmed()
    {
        MoneyService.SetOne(MoneyType.Gem, 250);
        var (answer, asked) = (new TaskCompletionSource<bool>(), new List<string>());
        UILoader.ShowModal("screen_edit_text", new ScreenEditTextProperty("Name", "What shall it be?", new Resource(MoneyType.Gem, 100),
            text => { asked.Add(text); return answer.Task; }, characterLimit: 20, defaultText: "Lamps"));
        var window = Scenes.Find<ScreenEditText>()!;
        Host.Step();
        Assert.Equal("5/20", window.Object.GetBelow<CountCharInText>()!.text);

        window.confirmButton.Click();
        window.confirmButton.Click();
        answer.SetResult(false);
        Host.Step();
        Assert.Equal(250, MoneyService.GetMoney(MoneyType.Gem).number);

        window.inputField.text = "Lamp Circle";
        (answer, var before) = (new(), answer);
        window.confirmButton.Click();
        window.confirmButton.Click();
        answer.SetResult(true);
        Host.Run(1);
        Assert.Equal(["Lamps", "Lamp Circle"], asked);
        Assert.Equal(150, MoneyService.GetMoney(MoneyType.Gem).number);
        Assert.Null(Scenes.Find<ScreenEditText>());
    }

    [Fact]
    public void Banned_words_are_found_in_any_spelling_but_not_in_a_clean_text()
    {
        var words = Assets.Load<BanWordConfig>()!;
        Assert.True(words.ContainBanWord("What a SHITty lamp"));
        Assert.False(words.ContainBanWord("The Lamplighters of Puddlewood"));
        Assert.False(new BanWordConfig { dataGroups = [new()] }.ContainBanWord("anything"));
    }
}
