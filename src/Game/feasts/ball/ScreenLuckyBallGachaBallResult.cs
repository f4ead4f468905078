namespace Lanternhold;

/// <summary>
/// The balls open one after the other, the best first, and then there is what was in them: it is the player's already. A special one opens alone, into its
/// small game. Who presses has it all at once.
/// </summary>
public sealed class ScreenLuckyBallGachaBallResult : ModalGeneric<GachaLuckyBallResultData>
{
    const float gap = .12f;

    [Field(Required = true)] public List<GachaLuckyBallRarityView> arrRarityNormalBallView = [];
    [Field(Required = true)] public Figure openAnimator = null!;

    bool isHurried, isOpening, isPlaying;

    protected override void OnPropertySet()
    {
        Touch.Click = _ => Hurry();
        var ranks = Property.GetListShowRarity();
        for (var i = 0; i < arrRarityNormalBallView.Count; i++)
        {
            var ball = arrRarityNormalBallView[i];
            ball.Object.SetActive(i < ranks.Count);
            if (i < ranks.Count) ball.SetRarity(ranks[i]);
        }
        // one alone lies in the middle
        if (ranks.Count == 1) (arrRarityNormalBallView[0].x, arrRarityNormalBallView[0].y) = (0, 0);
        Hear(EventName.Ui.ToastRewardPopSuccess, shown => { if (shown == this) GoOn().Forget("What comes after the balls"); });
        Hear(EventName.LuckyBall.SpecialBallMiniGamePopSuccess, () => Close().Forget("The balls are empty"));
        Open().Forget("Balls open");
    }

    void Hurry() => isHurried = true;

    async Task Open()
    {
        isOpening = true;
        isHurried = GachaLuckyBallService.isSkipAnimation;
        var normal = arrRarityNormalBallView.Where(static ball => ball.Object.ActiveSelf && ball.level <= (int)LuckyBallRarity.Special).ToList();
        if (normal.Count > 0 && !isHurried)
        {
            var shown = openAnimator.Play(normal.Count == 1 ? "open_1" : Property.Game == "" ? "open_10" : "open_10_special");
            foreach (var ball in normal)
            {
                ball.Open().Forget("A ball");
                await Pause(gap);
            }
            await Wait.Until(() => isHurried || shown.IsCompleted, WhileAlive);
        }
        isOpening = false;
        if (Property.Rewards.Count > 0) RewardsService.ShowToast(Property.Rewards, this);
        else await GoOn();
    }

    Task Pause(float seconds) => Wait.Until(() => isHurried, seconds, WhileAlive);

    async Task GoOn()
    {
        if (isPlaying) return;
        if (Property.Game == "") { await Close(); return; }
        isPlaying = true;
        isHurried = false;
        SoundManager.Play("ball_special");
        arrRarityNormalBallView[0].Open().Forget("The special ball");
        var shown = openAnimator.Play("open_special");
        await Wait.Until(() => isHurried || shown.IsCompleted, WhileAlive);
        await this.Visit(Property.Game);
    }

    Task Close() => base.OnPressPop();

    public override Task OnPressPop()
    {
        if (isOpening || isPlaying) { Hurry(); return Task.CompletedTask; }
        return base.OnPressPop();
    }
}

/// <summary>What can be in a ball, and how likely, at each level of the machine.</summary>
public sealed class ScreenLuckyBallGachaBallInfo : ModalCommon
{
    [Field(Required = true)] public Button buttonPrev = null!, buttonNext = null!;
    [Field(Required = true)] public Text textLevel = null!;
    [Field(Required = true)] public Element rarityInfoList = null!;

    int level;

    protected override void OnPrepareSet()
    {
        level = GachaLuckyBallService.GetGachaLevel();
        buttonPrev.Clicked = () => Turn(-1);
        buttonNext.Clicked = () => Turn(1);
        Turn(0);
    }

    void Turn(int by)
    {
        level = Math.Clamp(level + by, 1, GachaLuckyBallService.GetGachaLevelMax());
        textLevel.text = $"{Texts.Get("common", "level")} {level}";
        buttonPrev.Object.SetActive(level > 1);
        buttonNext.Object.SetActive(level < GachaLuckyBallService.GetGachaLevelMax());
        var balls = GachaLuckyBallService.GetGachaConfigByLevel(level).gachaRarityConfigs;
        var all = balls.Sum(static ball => ball.rarityGachaWeight);
        rarityInfoList.Fill<GachaBallRarityInfoViewItem, GachaLuckyBallRarityConfig>("Prefabs/ball_rank", [.. balls.OrderByDescending(static ball => ball.luckyBallRarity)],
            (view, ball) => view.SetData(ball, (float)ball.rarityGachaWeight / all));
    }
}

/// <summary>A rank of balls: how likely it is, and what is in it. The template is "Prefabs/ball_rank".</summary>
public sealed class GachaBallRarityInfoViewItem : Panel
{
    [Field(Required = true)] public Figure ball = null!;
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public Element rewards = null!;

    public void SetData(GachaLuckyBallRarityConfig rank, float chance)
    {
        ball.level = (int)rank.luckyBallRarity + 1;
        var isThere = rank.rarityGachaWeight > 0;
        title.text = isThere ? Texts.Get("lucky_ball", $"ball_rarity_rate_{(int)rank.luckyBallRarity}", $"{chance * 100:0.##}")
            : Texts.Get("lucky_ball", "ball_level_unlock", GachaLuckyBallService.GetLevelUnlockBall(rank.luckyBallRarity));
        opacity = isThere ? 1 : .6f;
        var all = rank.gachaRewardConfigs.Sum(static one => one.weight);
        rewards.Fill<GachaBallRewardInfoViewItem, BallContent>("Prefabs/ball_reward", rank.gachaRewardConfigs, (view, one) => view.SetData(one.reward, isThere ? chance * one.weight / all : 0));
    }
}

/// <summary>One thing in a ball. The template is "Prefabs/ball_reward".</summary>
public sealed class GachaBallRewardInfoViewItem : Group
{
    [Field(Required = true)] public IconView iconView = null!;
    [Field(Required = true)] public Text textRewardRate = null!;

    public void SetData(Reward reward, float chance)
    {
        iconView.SetData(reward.GetResource(), rarity: reward.resRarity);
        textRewardRate.text = chance > 0 ? U.FormatPercent(chance, "0.##") : "";
    }
}
