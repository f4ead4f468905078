namespace Lanternhold;

/// <summary>The answers that a step of a story offers.</summary>
public sealed class DialogOptionViewList : Column
{
    public void Show(DialogStepConfig step, Func<DialogOptionConfig, string> words, Action<DialogOptionConfig> choose) =>
        this.Fill<DialogOptionViewItem, DialogOptionConfig>("Prefabs/dialog_option", step.optionConfigArr, (view, option) => view.Show(words(option), () => choose(option)));
}

public sealed class DialogOptionViewItem : Button
{
    [Field(Required = true)] public Text textDes = null!;

    public void Show(string words, Action choose) => (textDes.text, Clicked) = (words, choose);
}
