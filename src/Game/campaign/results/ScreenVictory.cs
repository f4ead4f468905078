namespace Lanternhold;

/// <summary>The stage is won: its rewards, then those that cards and favors found on the way.</summary>
public sealed class ScreenVictory : BattleResult
{
    const float starGap = .16f;

    /// <summary>Which part of the keep, and of the town, each star wants: a careless night costs one.</summary>
    static readonly float[] wanted = [0, 1 / 3f, 3 / 4f];

    /// <summary>Upright, from the upper edge of the panel to the feet of those who cheer: between them lies who was beaten. Above that their hats have room.</summary>
    const float bed = 262, hats = 390;

    [Field(Required = true)] public Text bonusText = null!;

    /// <summary>One for winning; a third of the keep's health and of the buildings must be left for the next, and three quarters for the last.</summary>
    [Field(Required = true)] public List<WonStar> stars = [];

    /// <summary>Says what the next star wants while one is missing, and who has cost it.</summary>
    [Field(Required = true)] public Text starsWhy = null!;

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
        var (keep, buildings, town) = (BattleManager.mainBuilding is { } castle ? castle.CurrentHealth / castle.MaxHealth : 1, StandingPart, TownNow);
        // whoever has won has some light left
        var light = Math.Max(1, (int)(keep * 100));
        for (var i = 0; i < stars.Count; i++) stars[i].IsWon = i < StarsNow;
        var next = stars.FindIndex(static star => !star.IsWon);
        starsWhy.Object.SetActive(next > 0);
        // of both there was too little, or what there was less of
        if (next > 0)
            starsWhy.text = Math.Max(keep, buildings) < wanted[next] - .001f ? Texts.Get("common", "star_both", next + 1, (int)(wanted[next] * 100), light, (int)(buildings * 100))
                : keep <= buildings ? $"{Texts.Get("common", "star_keep", next + 1, (int)(wanted[next] * 100), light)} {LastNight.Worst()}".Trim()
                : Texts.Get("common", "star_town", next + 1, (int)MathF.Ceiling(wanted[next] * town.All - .001f), town.All, town.All - town.Fallen, LastNight.Felled(Town.Where(static house => house.buildingData.isDie)));
        base.OnPrepareSet();
        if (next > 0) bonusText.Object.SetActive(false);
        // behind the last stage it can be played again
        if (!ModeService.IsExistNextStage()) onBtn.text = Texts.Get("world_map", "again");
        onBtn.Object.SetActive(Price != null);
    }

    protected override float Stand(float panel, float usual) => Math.Max(hats, panel - bed);

    /// <summary>What counts for stars.</summary>
    internal static IEnumerable<BuildingDataContainer> Town =>
        BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && !one.isDependency && one.IsTown());

    /// <summary>How many there are of it, and how many lie in ruins.</summary>
    internal static (int All, int Fallen) TownNow
    {
        get
        {
            var (all, fallen) = (0, 0);
            foreach (var house in Town) (all, fallen) = (all + 1, house.buildingData.isDie ? fallen + 1 : fallen);
            return (all, fallen);
        }
    }

    /// <summary>How many stars a victory would give at this moment.</summary>
    internal static int StarsNow => StarsAfter(0);

    /// <summary>The same if so many more buildings fell.</summary>
    internal static int StarsAfter(int ruins) => Math.Min(KeepLight.Left, Standing(ruins)) is var left ? wanted.Count(part => left >= part - .001f) : 0;

    public static float StandingPart => Standing(0);

    static float Standing(int ruins) => TownNow is (> 0 and var all, var fallen) ? 1 - (float)(fallen + ruins) / all : 1;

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
