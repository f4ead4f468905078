namespace Lanternhold;

public sealed record ScreenHalloweenMiningStatueUpgradeProperty(HalloweenStatueDataCache statue) : IModalProperty;

/// <summary>
/// A sleeper of stone is polished. What comes of it was settled when he was found, but for a last time that takes a film. Whoever leaves early takes
/// along what was settled.
/// </summary>
public sealed class ScreenHalloweenMiningStatueUpgrade : ModalGeneric<ScreenHalloweenMiningStatueUpgradeProperty>
{
    [Field(Required = true)] public Figure statue = null!;
    [Field(Required = true)] public Image imageIconRarity = null!;
    [Field(Required = true)] public Text textRarity = null!, words = null!;
    /// <summary>A mark for each time, the last one for the film.</summary>
    [Field(Required = true)] public Element steps = null!;
    [Field(Required = true)] public Button buttonUpgrade = null!, btnOfferAds = null!, btnOpenStatue = null!;
    [Field(Required = true)] public Element containerOfferOpen = null!;

    /// <summary>The mark that is next stands out.</summary>
    const float selected = 1.18f;

    /// <summary>So many different things come of polishing in vain.</summary>
    const int answers = 4;

    Rarity currentRarity;
    int next, presses;
    bool isClaimed, isPaying;

    /// <summary>Shows what the cloth still hides.</summary>
    Action? reveal;

    /// <summary>Since when he offers what he guards: who goes on pressing wanted to polish.</summary>
    double offered;

    UpgradeStatusContainer Mark(int index) => steps.Object.Children[index].Get<UpgradeStatusContainer>()!;

    protected override void OnPrepareSet()
    {
        buttonUpgrade.Clicked = () => Upgrade().Forget("Polishing a sleeper");
        btnOpenStatue.Clicked = () => { if (!FirstSight.IsPressedOn(offered)) Claim(); };
        btnOfferAds.Clicked = () => { if (!FirstSight.IsPressedOn(offered)) AdsService.ShowRewardedVideo("halloween_upgrade_statue_rarity", () => PolishAgain().Forget("Polishing a sleeper again")); };
        Hear(EventName.Ui.ToastRewardPopSuccess, shown => { if (shown == this) GoHome().Forget("The sleeper goes home"); });
    }

    /// <summary>He leaves something for the fund.</summary>
    async Task GoHome()
    {
        await base.OnPressPop();
        var points = new Resource(MoneyType.HalloweenGrowthFundPoint, HalloweenMiningService.Config.fundPoint);
        UILoader.ShowNotificationWithIcon($"+{points.number} {points.GetNameLocalize()}", points.ResourceKey);
    }

    protected override void OnPropertySet()
    {
        ShowRarity(Property.statue.startRarity);
        Mark(0).Object.LocalScale = new(selected);
    }

    void ShowRarity(Rarity rarity)
    {
        currentRarity = rarity;
        (statue.level, imageIconRarity.colours, textRarity.text) = ((int)rarity + 1, IconView.FrameColours((int)rarity), Texts.Get("rarity", $"rarity_{(int)rarity}"));
    }

    /// <summary>One press is for all times. Each further one shows at once what comes of the time that is under way.</summary>
    async Task Upgrade()
    {
        var mine = ++presses;
        reveal?.Invoke();
        while (!IsDone)
        {
            await Polish(Property.statue.listUpgradeStatus[next]);
            // a later press goes on from here
            if (mine != presses || isClaimed) return;
        }
        if (containerOfferOpen.Object.ActiveSelf) return;
        // nothing is better than that
        if (currentRarity == Rarity.Divine) Claim();
        else
        {
            offered = Time.UnscaledNow;
            buttonUpgrade.Object.SetActive(false);
            containerOfferOpen.Object.SetActive(true);
            btnOfferAds.Object.SetActive(WaysToPay.Has(PurchaseType.Ads));
            if (btnOfferAds.Object.ActiveSelf) TellChance(HalloweenMiningService.Config.rateUpgradeWatchAds);
            btnOfferAds.icon = AdsService.Icon;
        }
    }

    void TellChance(float next) => words.text += $"\n{Texts.Get("halloween", "polish_again", MathF.Round(next * 100))}";

    bool IsDone => currentRarity == Rarity.Divine || next >= Property.statue.listUpgradeStatus.Count;

    Task Polish(bool isBetter)
    {
        SoundManager.Play("mine_polish");
        reveal = () => { reveal = null; Reveal(isBetter); };
        return statue.Play($"statue_upgrade_rarity_{(int)currentRarity}", _ => reveal?.Invoke());
    }

    void Reveal(bool isBetter)
    {
        SoundManager.Play(isBetter ? "mine_polish_well" : "mine_polish_not");
        if (isBetter) ShowRarity(currentRarity + 1);
        Mark(next).Show(isBetter);
        words.text = Texts.Get("halloween", isBetter ? "polish_well" : $"polish_not_{next % answers}");
        if (currentRarity == Property.statue.startRarity && next + 1 < HalloweenMiningService.PolishSteps) TellChance(HalloweenMiningService.GetChance(currentRarity, next + 1));
        // who is quick meets it while it still grows
        Tween.KillAll(Mark(next).Object);
        Mark(next).Object.ScaleTo(1, .2f).On(Clock.Unscaled);
        if (++next < steps.Object.Children.Count) Mark(next).Object.ScaleTo(selected, .2f).On(Clock.Unscaled);
    }

    /// <summary>What comes of the last time is the player's before he sees it.</summary>
    async Task PolishAgain()
    {
        if (isClaimed) return;
        isClaimed = true;
        if (HalloweenMiningService.ClaimStatue(isPolishedAgain: true) is not var (isBetter, rewards))
        {
            await base.OnPressPop();
            return;
        }
        containerOfferOpen.Object.SetActive(false);
        isPaying = true;
        await Polish(isBetter);
        isPaying = false;
        Show(rewards);
    }

    void Claim()
    {
        if (isClaimed) return;
        (isClaimed, reveal) = (true, null);
        if (HalloweenMiningService.ClaimStatue() is not { } won)
        {
            // the feast has ended meanwhile, and what he guarded waits at home
            base.OnPressPop().Forget("The sleeper has gone");
            return;
        }
        ShowRarity(HalloweenMiningService.GetStatueEnd(Property.statue));
        Show(won.Rewards);
    }

    /// <summary>What a dear one guards is called by its name.</summary>
    void Show(List<Reward> rewards) =>
        RewardsService.ShowToast(rewards, this, currentRarity >= Rarity.Epic ? Texts.Get("halloween", "sleeper_gave", rewards[0].GetResource().GetNameLocalize()) : "");

    public override Task OnPressPop()
    {
        if (isClaimed && !isPaying) return base.OnPressPop();
        Claim();
        return Task.CompletedTask;
    }
}

/// <summary>One time that a sleeper is polished: not yet, it helped, it did not. The template is "Prefabs/polish_step".</summary>
public sealed class UpgradeStatusContainer : Group
{
    [Field(Required = true)] public Element containerMystery = null!, containerSuccess = null!, containerFail = null!;

    public void Show(bool isBetter)
    {
        containerMystery.Object.SetActive(false);
        containerSuccess.Object.SetActive(isBetter);
        containerFail.Object.SetActive(!isBetter);
    }
}

/// <summary>The sleeper of a gold rush needs no polishing: he gives at once, and below him is the lift.</summary>
public sealed class ScreenHalloweenMiningStatueGold : ModalCommon
{
    [Field(Required = true)] public Figure statue = null!;
    [Field(Required = true)] public Button buttonClaim = null!;

    bool isClaimed, isShown;

    protected override void OnPrepareSet()
    {
        buttonClaim.Clicked = () => Claim().Forget("The golden sleeper");
        Hear(EventName.Ui.ToastRewardPopSuccess, shown => { if (shown == this) base.OnPressPop().Forget("The golden sleeper goes"); });
    }

    async Task Claim()
    {
        if (isClaimed) return;
        isClaimed = true;
        if (HalloweenMiningService.ClaimGoldStatue() is not { } rewards)
        {
            await base.OnPressPop();
            return;
        }
        SoundManager.Play("mine_polish_well");
        await statue.Play("open");
        isShown = true;
        RewardsService.ShowToast(rewards, this);
    }

    public override Task OnPressPop() => isShown ? base.OnPressPop() : Claim();
}
