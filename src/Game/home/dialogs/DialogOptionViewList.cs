namespace Lanternhold;

/// <summary>The answers that a step of a story offers.</summary>
public sealed class DialogOptionViewList : Column
{
    public void Show(DialogStepConfig step, Func<DialogOptionConfig, string> words, Func<DialogOptionConfig, Resource?> price, Action<DialogOptionConfig> choose) =>
        this.Fill<DialogOptionViewItem, DialogOptionConfig>("Prefabs/dialog_option", step.optionConfigArr, (view, option) => view.Show(words(option), price(option), () => choose(option)));
}

public sealed class DialogOptionViewItem : Button
{
    public void Show(string words, Resource? price, Action choose)
    {
        (text, Clicked) = (words, choose);
        this.ShowPrice(price);
    }
}
