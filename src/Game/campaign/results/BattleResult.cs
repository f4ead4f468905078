namespace Lanternhold;

/// <summary>The end of a battle: grants what it brought, shows it, offers the same again for a video, and leads on.</summary>
public abstract class BattleResult : ModalCommon
{
    const string source = "campaign";

    [Field(Required = true)] public Text title = null!;

    /// <summary>The rewards, in a frame that is only there when there are any.</summary>
    [Field(Required = true)] public Element rewardsFrame = null!;
    [Field(Required = true)] public RewardsRow rewards = null!;
    [Field(Required = true)] public Button homeBtn = null!, onBtn = null!;
    [Field] public Button? adsBtn;

    /// <summary>What it shows, one below the other. The panel is as high as that.</summary>
    [Field(Required = true)] public Column parts = null!;

    /// <summary>In the picture behind it: the hero as he is dressed, and what he rides.</summary>
    [Field] public Figure? hero, mount;

    /// <summary>Edges of the panel around its parts.</summary>
    const float edges = 130;

    /// <summary>Where people stand in the picture, of the room above the panel.</summary>
    const float middle = .6f;

    float stands;

    Reward[] rewardsCache = [];
    LastLight? light;
    protected int currentStage, currentWave;

    protected override void OnPrepareSet()
    {
        // whatever fails here, the player gets out
        homeBtn.Clicked += () => OnPressPop().Forget("The way home");
        light = LastLight.Begin(IsWon);
        (currentStage, currentWave) = (ModeService.CurrentStage, ModeService.CurrentWave);
        Record();
        Dress(hero);
        Dress(mount);
        title.text = Texts.Get("common", TitleKey, ModeService.GetStageBattleResult(currentStage));
        onBtn.Clicked += () => Decide(GoOn);
        if (Price is { number: > 0 } cost) (onBtn.price, onBtn.coin) = ($"{cost.number}", cost.ResourceKey);
        adsBtn?.icon = AdsService.Icon;
        if (adsBtn != null) adsBtn.Clicked += OnClickAds;
        var own = Grant();
        adsBtn?.Object.SetActive(own && WaysToPay.Has(PurchaseType.Ads) && ModeService.IsAdsEnabledInScreenVictory());
        // beside it lies more, which errands have brought
        if (adsBtn != null && PaysAgain is [var only]) (adsBtn.coin, adsBtn.price) = (only.GetResource().ResourceKey, $"+{U.FormatAmount(only.resNumber)}");
        stands = scene?.y ?? 0;
        Fit();
    }

    /// <summary>Some of its parts only find out that they have nothing to say when they are there.</summary>
    public override void OnFrame()
    {
        base.OnFrame();
        Fit();
    }

    void Fit()
    {
        panel!.height = parts.Box.Height + edges;
        if (scene != null && !Wide.IsNow) scene.y = Stand(panel.Box.Top, stands);
    }

    /// <summary>Where the picture of an upright window is: above a low panel it comes down.</summary>
    /// <param name="usual">Where it is otherwise.</param>
    protected virtual float Stand(float panel, float usual) => Math.Max(usual, panel * middle);

    /// <summary>All is settled, but the battle is still worth seeing.</summary>
    internal override async Task Appear()
    {
        if (light != null)
        {
            opacity = 0;
            await light.Fills();
            opacity = 1;
        }
        await base.Appear();
    }

    protected override void OnFinishAnimation()
    {
        light?.End();
        rewards.CountUp();
    }

    protected override void OnSecond() { if (Price is { number: > 0 } cost && !MoneyService.IsEnoughMoney(cost)) onBtn.colours = "main=grey"; }

    /// <summary>What the picture lays over the hero comes last: a happy face, a bed.</summary>
    static void Dress(Figure? figure)
    {
        if (figure != null) figure.rig = ItemService.GetHero(over: figure.rig.Split('+')[^1]);
    }

    protected abstract string TitleKey { get; }
    protected abstract bool IsWon { get; }

    /// <summary>
    /// Writes the end down first, so that the rewards and the next stage are those after it. The saved battle ends in the same step as all that it grants:
    /// a kill leaves the one or the other.
    /// </summary>
    protected abstract void Record();

    /// <summary>Grants and shows what the battle brought; tells whether a video can double any of it.</summary>
    protected abstract bool Grant();

    /// <summary>Of the next battle.</summary>
    protected virtual Resource? Price => ModeService.GetRequireCost();

    /// <summary>Begins the next battle.</summary>
    protected abstract void GoOn();

    /// <summary>Gives rewards to the player: each thing once in the answer, with its whole amount.</summary>
    protected static Reward[] Receive(IEnumerable<Reward> what, PurchaseType how = PurchaseType.Free) =>
        RewardsService.FixDuplicateRewardsArray(RewardsService.RecieveManyRewards(what, how, source, source, isShowPopup: false));

    /// <summary>Hands over what the battle has earned elsewhere, such as errands that are done by now.</summary>
    protected static List<Reward> ReceiveEarned()
    {
        List<Reward> earned = [];
        RewardsService.ShowTogether(static () => { foreach (var feature in NotificationService.Waiting) if (feature.IsPaidInBattle) feature.Collect!(); }, all => earned = all);
        return earned;
    }

    /// <summary>Grants the rewards of the stage, which a video would give again.</summary>
    protected Reward[] ReceiveOwn(IEnumerable<Reward> own) => rewardsCache = Receive(own);

    void OnClickAds()
    {
        // pressed again before the film covers it, the button must not start a second one
        if (!adsBtn!.interactable) return;
        adsBtn.interactable = false;
        AdsService.ShowRewardedVideo($"{source}_{currentStage}", PayAgain, () => { if (this.Exists()) adsBtn.interactable = true; });
    }

    Reward[] PaysAgain => [.. rewardsCache.Where(static r => (r.resType, r.resId) != (ResourceType.MoneyType, (int)MoneyType.CampaignStar))];

    protected virtual void PayAgain()
    {
        var again = PaysAgain;
        Receive(again, PurchaseType.Ads);
        rewards.Raise(again);
        foreach (var reward in again) reward.resNumber *= 2;
        RewardsService.ShowToast(again, this);
        // what lies around it stays where it is
        (adsBtn!.text, adsBtn.price, adsBtn.icon, adsBtn.colours) = ("", "", "check", "main=grey");
    }

    public override async Task OnPressPop()
    {
        await UILoader.PopModal(Object.Name);
        await SceneLoadAsync.LoadAndShowLoading(ModeService.ModeGamePlay.Home);
    }
}
