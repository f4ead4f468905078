namespace Lanternhold;

/// <summary>The stage is won: its rewards, then those that cards and favors found on the way.</summary>
public sealed class ScreenVictory : BattleResult
{
    const float starGap = .16f;

    /// <summary>Upright, from the upper edge of the panel to the feet of those who cheer: between them lies who was beaten, so far from that edge. Above that their hats have room.</summary>
    const float bed = 262, hem = 98, hats = 390;

    /// <summary>They lie before the feet of the others where the panel is high.</summary>
    [Field(Required = true)] public Element beaten = null!;

    [Field(Required = true)] public Text bonusText = null!;

    [Field(Required = true)] public List<WonStar> stars = [];

    [Field(Required = true)] public Element firstLabel = null!;
    [Field(Required = true)] public CampaignProgress progress = null!;

    /// <summary>What makes the player stronger before the next battle, with one press. Nobody sells anything beside his joy.</summary>
    [Field(Required = true)] public StrongerRow stronger = null!;

    protected override string TitleKey => "victory_title";
    protected override bool IsWon => true;
    protected override Resource? Price => ModeService.GetNextCost();

    protected override void Record()
    {
        ResumeCampaignService.End();
        ModeService.SetStagePlayingAfterWinning(currentStage);
    }

    protected override void OnPrepareSet()
    {
        for (var i = 0; i < stars.Count; i++) stars[i].IsWon = i < VictoryStars.Now;
        base.OnPrepareSet();
        // one sees why
        if (stars.Exists(static star => !star.IsWon)) bonusText.Object.SetActive(false);
        // behind the last stage it can be played again
        if (!ModeService.IsExistNextStage()) onBtn.text = Texts.Get("world_map", "again");
        onBtn.Object.SetActive(Price != null);
    }

    protected override float Stand(float panel, float usual)
    {
        var feet = Math.Max(hats, panel - bed);
        beaten.y = panel - hem - feet;
        return feet;
    }

    internal override async Task Appear()
    {
        foreach (var star in stars) star.Object.LocalScale = Vector2.Zero;
        await base.Appear();
        for (var i = 0; i < stars.Count; i++) stars[i].Land(after: i * starGap);
        progress.Rise(after: stars.Count * starGap);
    }

    protected override bool Grant()
    {
        ModeService.NotifyListenerAfterWin();
        var own = ReceiveOwn([.. ModeService.GetMapBonusReward(currentStage).Select(ModeService.Raised)]);
        List<Reward> found = [.. ModeService.GetBonusRewardFromCard().Concat(ModeService.GetBonusRewardFromFavor()).Select(ModeService.Raised)];
        Receive(found);
        var earned = ReceiveEarned();
        var isFirst = ModeService.ClearTime(currentStage) == 1;
        var paid = RewardsService.FixDuplicateRewardsArray([.. own, .. earned]);
        rewards.Show([.. paid, .. found], (icon, i) => icon.SetBonusLabel(i >= paid.Length));
        firstLabel.Object.SetActive(isFirst && own.Length > 0);
        rewardsFrame.Object.SetActive(paid.Length + found.Count > 0);
        bonusText.text = ModeService.ModeGamePlay.Names.GetOutcome() is { Length: > 0 } outcome ? outcome : RewardsService.Introduce(own)
            ?? Texts.Get("common", isFirst ? "bonus_reward_win_1" : "bonus_reward_win_2", U.CountWord(ModeService.GetMaxWave()), StatisticInGameService.EnemyDefeated);
        if (earned.Count > 0) bonusText.text += $" {Texts.Get("common", "errands_paid")}";
        progress.UpdateView();
        if (progress.NewAtHome is { } door) homeBtn.icon = door;
        ShowHelp();
        return own.Length > 0;
    }

    void ShowHelp()
    {
        var help = Features.GetHelp(static feature => feature.Sells == null);
        stronger.Object.SetActive(help != null);
        if (help != null) stronger.Offer(help);
    }

    /// <summary>There are more keys now than it says.</summary>
    protected override void PayAgain()
    {
        base.PayAgain();
        if (stronger.go.Object.ActiveInHierarchy) ShowHelp();
    }

    protected override void GoOn()
    {
        if (ModeService.IsExistNextStage()) ModeService.NextStage(Price);
        else ModeService.Replay(Price);
    }
}
