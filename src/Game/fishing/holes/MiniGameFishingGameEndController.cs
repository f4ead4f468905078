namespace Lanternhold;

/// <summary>
/// Time is up. What the points have won is the player's already; for a film he gets a second minute, and for another one half as much again.
/// </summary>
public sealed class MiniGameFishingGameEndController : Group
{
    const string source = "MiniGameFishingGameEndController";

    /// <summary>Seconds for which the second minute is offered.</summary>
    const float patience = 30;

    /// <summary>Seconds for which points are counted.</summary>
    const float counts = .7f;

    [Field(Required = true)] public Text textTotalPoint = null!, progressView = null!;
    [Field(Required = true)] public Image iconHolderPoint = null!, iconRanking = null!;
    [Field(Required = true)] public Element continueContainer = null!, bonusRewardContainer = null!, fish = null!, nothing = null!, rewards = null!, bonus = null!;
    [Field(Required = true)] public Button btnContinue = null!, btnNoContinue = null!, btnMore = null!, btnBonusReward = null!, btnNoBonusReward = null!, btnClaimReward = null!;

    readonly List<Reward> won = [];
    float left;

    /// <summary>Begins the second minute.</summary>
    public Action? Again { get; set; }

    public override void OnCreate()
    {
        base.OnCreate();
        btnContinue.Clicked = () => AdsService.ShowRewardedVideo(source, OnContinue);
        btnContinue.icon = btnMore.icon = btnBonusReward.icon = AdsService.Icon;
        btnNoContinue.Clicked = OnEnough;
        btnMore.Clicked = btnBonusReward.Clicked = () => AdsService.ShowRewardedVideo(source, OnBonus);
        btnNoBonusReward.Clicked = btnClaimReward.Clicked = OnClickClaimReward;
    }

    /// <summary>All that this outing has won, each step as soon as its points are there: whoever closes the game in the middle has it.</summary>
    public IReadOnlyList<Reward> Win(int place)
    {
        won.AddRange(MiniGameFishingService.ClaimReward(place));
        return won;
    }

    public void Begin(int place)
    {
        if (!Player.Get<PlayerMiniGameFishing>().canClaimRewardDaily) Player.Change<PlayerMiniGameFishing>().canClaimRewardDaily = true;
        Win(place);

        var (points, rank) = (MiniGameFishingService.GetTotalFishPoint(), MiniGameFishingService.GetCurrentPointRanking());
        // they are counted before his eyes
        Tween.Run(this, 0f, points, counts, at => textTotalPoint.text = $"{(at < points ? MathF.Floor(at) : points):0.#}").On(Clock.Unscaled);
        (iconHolderPoint.picture, iconRanking.picture) = (FishingPoints.Frame(rank), FishingPoints.Face(rank));
        fish.Fill<MiniGameFishingShowFishRateView, InfoFishMiniGameSuccess[]>("Prefabs/hole_fish",
            [.. Player.Get<PlayerMiniGameFishing>().listInfoFishSuccess.GroupBy(static one => one.idFish).Select(static kind => kind.ToArray())],
            static (view, kind) => view.SetData(kind[0].idFish, kind[0].fishRarity, $"{kind.Sum(static one => one.point):0.#}"));
        nothing.Object.SetActive(Player.Get<PlayerMiniGameFishing>().listInfoFishSuccess.Count == 0);
        ShowRewards();

        if (Player.Get<PlayerMiniGameFishing>().isContinue || !WaysToPay.Has(PurchaseType.Ads)) OnClickNoContinue();
        else
        {
            btnMore.Object.SetActive(won.Count > 0);
            Offer(continueContainer, patience);
        }
    }

    void Offer(Element what, float seconds = 0)
    {
        left = seconds;
        foreach (var part in (Element[])[continueContainer, bonusRewardContainer, btnClaimReward]) part.Object.SetActive(part == what);
    }

    void ShowRewards() =>
        rewards.Fill<IconView, Reward>("Prefabs/pack_reward", RewardsService.FixDuplicateRewards(won), static (view, reward) => view.SetData(reward.GetResource(), removeIfNumberEqualOne: false));

    public override void OnFrame()
    {
        base.OnFrame();
        // it waits while he watches the film
        if (left <= 0 || UILoader.TopModal != Object.GetAbove<Window>()) return;
        left -= Time.UnscaledDelta;
        progressView.text = $"{MathF.Ceiling(left)}";
        if (left <= 0) OnClickNoContinue();
    }

    void OnContinue()
    {
        if (!continueContainer.IsActive) return;
        Player.Change<PlayerMiniGameFishing>().isContinue = true;
        left = 0;
        Again?.Invoke();
    }

    static void End() => PublisherService.NotifyListener(SubjectType.MiniGameCount);

    /// <summary>He wants none of the films, and is asked about no other one.</summary>
    void OnEnough()
    {
        if (!continueContainer.IsActive) return;
        End();
        Offer(btnClaimReward);
        OnClickClaimReward();
    }

    /// <summary>The outing is over.</summary>
    void OnClickNoContinue()
    {
        End();
        var hasBonus = won.Count > 0 && WaysToPay.Has(PurchaseType.Ads);
        if (won.Count == 0) btnClaimReward.text = Texts.Get("common", "ok");
        Offer(hasBonus ? bonusRewardContainer : btnClaimReward);
        if (hasBonus) bonus.Fill<IconView, Reward>("Prefabs/pack_reward", [.. RewardsService.FixDuplicateRewards(MiniGameFishingService.GetBonus(won)).Take(2)], static (view, reward) => view.SetData(reward.GetResource()));
    }

    void OnBonus()
    {
        if (continueContainer.IsActive) End();
        else if (!bonusRewardContainer.IsActive) return;
        left = 0;
        won.AddRange(MiniGameFishingService.ClaimBonus(won));
        ShowRewards();
        Offer(btnClaimReward);
    }

    /// <summary>He has seen here what it has brought.</summary>
    static void OnClickClaimReward()
    {
        EventManager.Emit(EventName.Resources.UpdateResource);
        UILoader.PopModal(ModalKey.MiniGameFishing).Forget("Away from the water");
    }

    /// <summary>The back key: the answer that asks for nothing more.</summary>
    public void GoOn()
    {
        if (continueContainer.IsActive) OnEnough();
        else OnClickClaimReward();
    }
}
