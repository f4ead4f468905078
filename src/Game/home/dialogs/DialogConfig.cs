namespace Lanternhold;

/// <summary>What a story does to whoever it happens to.</summary>
public enum HomeHiddenRewardResultParamType
{
    gain_reward, lose_resource, unlock_quest,

    /// <summary>For as many minutes as the value says. A ghost loses the rewards as well, and of who is unseen only his hat and his lamp are left.</summary>
    become_chicken, become_ghost, become_unseen,
}

/// <summary>A story in steps. It begins with step 1; each option leads to another step, or to a result that ends it.</summary>
public class DialogConfig
{
    public DialogStepConfig[] stepConfigArr = [];
    public DialogResultConfig[] resultConfigArr = [];

    public DialogStepConfig? GetStepConfig(int stepId) => Array.Find(stepConfigArr, step => step.stepId == stepId);
    /// <summary>What is won at the fewest of some ends, in a few words: all know that the others bring Glowstones.</summary>
    public string GetGain(Func<DialogResultConfig, bool> isOpen) => resultConfigArr.Where(isOpen).SelectMany(static end => DialogResults.Of(end, HomeHiddenRewardResultParamType.gain_reward))
        .GroupBy(static reward => reward.resId).MinBy(static same => (same.Count(), same.Key == (int)MoneyType.Gem)) is { } rare ? Texts.Find("home", $"find_money_{rare.Key}") ?? rare.First().GetResource().GetNameLocalize() : "";

    public DialogResultConfig? GetResultConfig(int resultId) => Array.Find(resultConfigArr, result => result.resultId == resultId);
}

public sealed class DialogStepConfig
{
    public int stepId;
    public string stepDes = "";
    public DialogOptionConfig[] optionConfigArr = [];

    /// <summary>Who has come so far can't ride on without an answer.</summary>
    public bool CanEnd => optionConfigArr.Any(option => option.optionResultId > 0);
}

public sealed class DialogOptionConfig
{
    public int optionId, optionNextStepId;
    public string optionDes = "";

    /// <summary>Above 0 it ends the story.</summary>
    public int optionResultId;
}

public sealed class DialogResultConfig
{
    public int resultId;
    public string resultDes = "";
    public HomeDialogResultParamConfig[] resultParamConfigArr = [];
}

public sealed class HomeDialogResultParamConfig
{
    public HomeHiddenRewardResultParamType resultParamType;
    public float resultParamValue;
    public Reward[] resultRewardArr = [];

    /// <summary>The hero is somebody else for some minutes.</summary>
    public bool IsDisguise => resultParamType >= HomeHiddenRewardResultParamType.become_chicken;
}
