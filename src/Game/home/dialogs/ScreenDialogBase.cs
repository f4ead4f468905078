namespace Lanternhold;

/// <summary>
/// A story that the player leads by his answers. It is left with its result, and can be left before that only where no answer ends it.
/// Who comes back begins anew.
/// </summary>
public abstract class ScreenDialogBase<T> : ModalGeneric<T> where T : class
{
    [Field(Required = true)] public Text title = null!, textStepDes = null!, stock = null!;
    [Field(Required = true)] public StoryPicture picture = null!;
    [Field(Required = true)] public DialogOptionViewList optionViewList = null!;

    const float goes = .12f;

    protected int currentStepId { get; private set; } = 1;

    /// <summary>The first answer that ended it: a second one means nothing.</summary>
    bool isOver;

    protected abstract DialogConfig Story { get; }

    /// <summary>Its name, and the picture of a step.</summary>
    protected abstract string Name { get; }
    protected abstract string Picture(DialogStepConfig step);
    protected abstract string Words(DialogStepConfig step);
    protected abstract string Words(DialogOptionConfig option);
    protected abstract void End(int resultId);

    /// <summary>What the player knows that it costs, before he says it.</summary>
    protected virtual Resource? Price(DialogOptionConfig option) => Story.GetResultConfig(option.optionResultId) is { } end ? DialogResults.GetPrice(end) : null;

    protected override void OnPrepareSet() => Hear(EventName.HomeMap.PopSuccessDialogResult, () => OnPressPop().Forget("The end of a story"));

    protected override void OnPropertySet()
    {
        SoundManager.Play("story_begins");
        Go(1);
    }

    protected virtual void Show(DialogStepConfig step)
    {
        (title.text, textStepDes.text) = (Name, Words(step));
        picture.Show(Picture(step));
        optionViewList.Show(step, Words, Price, Choose);
        // what no purse above shows he may never have heard of
        stock.text = step.optionConfigArr.Select(Price).FirstOrDefault(DialogOptionViewItem.IsUncommon) is { } uncommon
            ? $"{uncommon.GetNameLocalize()}: {MoneyService.GetMoney((MoneyType)uncommon.id).number}. {uncommon.GetDescriptionLocalize()}" : "";
    }

    void Go(int step)
    {
        currentStepId = step;
        if (Story.GetStepConfig(step) is { } found) Show(found);
        else
        {
            Log.Error($"{Object.Name}: the story has no step {step}");
            OnPressPop().Forget("A story without an end");
        }
    }

    void Choose(DialogOptionConfig option)
    {
        if (isOver) return;
        if (option.optionResultId <= 0) { Go(option.optionNextStepId); return; }
        isOver = true;
        // what it has brought takes its place
        this.FadeTo(0, goes).On(Clock.Unscaled);
        End(option.optionResultId);
    }
}
