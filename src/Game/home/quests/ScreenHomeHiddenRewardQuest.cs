/*
 * Tells a hidden reward quest as a dialog and passes the end that is reached to
 * HomeHiddenRewardQuestService, which pays for a new one or says that it has been claimed. The
 * derived window skips the tale and offers the ends themselves, while picture, price and ending
 * stay those of its base.
 */
namespace Lanternhold;

public sealed record ScreenHomeHiddenRewardQuestProperty(HomeHiddenRewardQuestConfig questConfig) : IModalProperty;

/// <summary>A quest, told where it waits.</summary>
public class ScreenHomeHiddenRewardQuest : ScreenDialogBase<ScreenHomeHiddenRewardQuestProperty>
{
    protected override DialogConfig Story => Property.questConfig;
    protected override string Name => Property.questConfig.Name;
    protected override string Picture(DialogStepConfig step) => Property.questConfig.Picture;
    protected override string Words(DialogStepConfig step) => HomeHiddenRewardQuestConfig.Words(step.stepDes);
    protected override string Words(DialogOptionConfig option) => HomeHiddenRewardQuestConfig.Words(option.optionDes);
    /// <summary>
    /// The service looks the end up in the quest's own config, not in Story, so an id that is
    /// missing there does nothing.
    /// </summary>
    protected override void End(int resultId) => HomeHiddenRewardQuestService.ShowResult(Property.questConfig.questId, resultId);

    /// <summary>An end that he knows costs nothing more.</summary>
    protected override Resource? Price(DialogOptionConfig option) => HomeHiddenRewardQuestService.GetProgress(Property.questConfig.questId)?.resultIdList.Contains(option.optionResultId) == true ? null : base.Price(option);
}

/// <summary>Lets the player choose another end of a quest that he knows.</summary>
public sealed class ScreenHomeQuestDialogChangeResult : ScreenHomeHiddenRewardQuest
{
    /// <summary>
    /// Builds a story of one step with an option for each end: results 1 and 2 give two options,
    /// worded by their resultDes. Ends already seen are listed too.
    /// </summary>
    protected override DialogConfig Story => new()
    {
        stepConfigArr = [new() { stepId = 1, optionConfigArr = [.. Property.questConfig.resultConfigArr.Select(static end => new DialogOptionConfig { optionResultId = end.resultId, optionDes = end.resultDes })] }],
        resultConfigArr = Property.questConfig.resultConfigArr,
    };

    /// <summary>How it began, since that may be long ago.</summary>
    protected override string Words(DialogStepConfig step) =>
        Property.questConfig.GetStepConfig(1) is { } first ? $"{base.Words(first)}\n{Texts.Get("home", "story_choose_end")}" : Texts.Get("home", "story_choose_end");
}
