namespace Lanternhold;

/// <summary>The stage is won: its rewards, then those that cards and favors found on the way.</summary>
public sealed class ScreenVictory : BattleResult
{
    [Field(Required = true)] public Text bonusText = null!;

    protected override string TitleKey => "victory_title";

    protected override void OnPrepareSet()
    {
        ModeService.SetStagePlayingAfterWinning(ModeService.CurrentStage);
        base.OnPrepareSet();
    }

    protected override bool Grant()
    {
        ModeService.NotifyListenerAfterWin();
        var own = ModeService.GetMapBonusReward(currentStage).Select(Raised).ToList();
        List<Reward> found = [.. ModeService.GetBonusRewardFromCard(), .. ModeService.GetBonusRewardFromFavor()];
        found.ForEach(Raise);
        Receive(found);
        var isFirst = ModeService.ClearTime(currentStage) == 1;
        foreach (var reward in Remember(Receive(own))) Show(reward)?.SetFirstLabel(isFirst);
        foreach (var reward in found) Show(reward)?.SetBonusLabel(true);
        rewardsFrame.Object.SetActive(own.Count + found.Count > 0);
        bonusText.text = Texts.Get("common", isFirst ? "bonus_reward_win_1" : "bonus_reward_win_2");
        return own.Count > 0;
    }
}
