namespace Lanternhold;

/// <summary>Lets the results of stories happen. What they cost and what they give is saved in the same step; the window only tells of it.</summary>
static class DialogResults
{
    const string source = "dialog_result";

    /// <param name="window">Which window tells of it.</param>
    /// <param name="des">How it ended, and what else there is to say.</param>
    public static void Show(string window, DialogResultConfig result, string des, string detail = "")
    {
        var (gained, lost) = (Of(result, HomeHiddenRewardResultParamType.gain_reward), Lose(result));
        List<HomeDialogResultParamConfig> disguises = [.. result.resultParamConfigArr.Where(static param => param.IsDisguise)];
        if (detail == "") detail = string.Join('\n', disguises.Select(static param => Texts.Get("home", param.resultParamType.ToString(), (int)param.resultParamValue)));
        if (gained.Count > 0) gained = RewardsService.RecieveManyRewards(gained, source: source, isShowPopup: false);
        UILoader.ShowModal(window, new ScreenHomeHiddenRewardQuestResultProperty(des, detail, lost, gained, lost.Count + disguises.Count > 0)).Forget();
    }

    /// <summary>All rewards that an end gives, as copies.</summary>
    public static List<Reward> Of(DialogResultConfig result, params HomeHiddenRewardResultParamType[] types) => Of(result.resultParamConfigArr, types);

    /// <inheritdoc cref="Of(DialogResultConfig, HomeHiddenRewardResultParamType[])"/>
    public static List<Reward> Of(HomeDialogResultParamConfig[] all, params HomeHiddenRewardResultParamType[] types) =>
        [.. all.Where(param => types.Contains(param.resultParamType)).SelectMany(static param => param.resultRewardArr).Select(static reward => reward.GetCopy())];

    /// <summary>What an end costs; nothing for who has none of it. What a ghost drops is no price.</summary>
    public static Resource? GetPrice(DialogResultConfig result) => GetLost(result, HomeHiddenRewardResultParamType.lose_resource).FirstOrDefault()?.GetResource();

    /// <summary>Nobody loses more than he has.</summary>
    static List<Reward> GetLost(DialogResultConfig result, params HomeHiddenRewardResultParamType[] types)
    {
        var lost = Of(result, types);
        foreach (var price in lost) price.resNumber = Math.Min(price.resNumber, MoneyService.GetMoney((MoneyType)price.resId).number);
        lost.RemoveAll(static price => price.resNumber <= 0);
        return lost;
    }

    static List<Reward> Lose(DialogResultConfig result)
    {
        var lost = GetLost(result, HomeHiddenRewardResultParamType.lose_resource, HomeHiddenRewardResultParamType.become_ghost);
        if (lost.Count > 0) MoneyService.SubManyMoneyToZero(lost.Select(static price => price.GetResource()), source);
        return lost;
    }
}
