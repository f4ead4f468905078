namespace Lanternhold;

/// <summary>The answers that a step of a story offers.</summary>
public sealed class DialogOptionViewList : Column
{
    /// <summary>The end of a story says more than an answer in it.</summary>
    const int longAnswer = 60;

    public void Show(DialogStepConfig step, Func<DialogOptionConfig, string> words, Func<DialogOptionConfig, Resource?> price, Action<DialogOptionConfig> choose)
    {
        // none is written larger than the others
        var areLong = step.optionConfigArr.Any(option => words(option).Length > longAnswer);
        this.Fill<DialogOptionViewItem, DialogOptionConfig>("Prefabs/dialog_option", step.optionConfigArr, (view, option) => view.Show(words(option), areLong, price(option), () => choose(option)));
    }
}

public sealed class DialogOptionViewItem : Button
{
    /// <summary>A long one is as high as four small lines.</summary>
    const int highest = 150, usual = 118;

    public void Show(string words, bool isLong, Resource? price, Action choose)
    {
        (text, Clicked) = (words, choose);
        (height, textStyle) = isLong ? (highest, price == null ? "caption" : "label") : (usual, "button");
        this.ShowPrice(price);
        // a drawing that no purse above shows has its name here
        if (IsUncommon(price)) this.price += $" {price!.GetNameLocalize()}";
    }

    /// <summary>No purse above shows it.</summary>
    public static bool IsUncommon(Resource? price) => price is { type: ResourceType.MoneyType, id: not (int)MoneyType.Gold and not (int)MoneyType.Gem };
}
