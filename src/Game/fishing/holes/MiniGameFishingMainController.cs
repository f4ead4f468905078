namespace Lanternhold;

/// <summary>Leads through a visit to a fishing hole: what there is to win, what helps, the minute itself, and what it has brought.</summary>
public sealed class MiniGameFishingMainController : Group
{
    /// <summary>From here on the seconds are heard.</summary>
    const float hurry = 5;

    /// <summary>Seconds between two things that help.</summary>
    const float between = .2f;

    [Field(Required = true)] public Button btn_play = null!, btnStart = null!, btnPause = null!, btnShowInfo = null!;
    [Field(Required = true)] public Element mainContainer = null!, buy_upgrade_container = null!, ScrollerRewardPlay = null!, ScrollerShowFishRate = null!, upgrades = null!, time_cont_start = null!;
    [Field(Required = true)] public ScrollView ladder = null!;
    [Field(Required = true)] public Text progressViewInGame = null!;
    [Field(Required = true)] public FishingPoints points = null!;
    [Field(Required = true)] public MiniGameFishingController goFishing = null!;
    [Field(Required = true)] public MiniGameFishingGameEndController gameEnd = null!;

    /// <summary>A longer gap between two steps is no slow machine: the game was put away.</summary>
    const double away = 1;

    int place;
    float left;
    double last;

    /// <summary>The minute has begun, with its first cast.</summary>
    bool isStartFishing;
    bool isPaused;

    public override void OnCreate()
    {
        base.OnCreate();
        btn_play.Clicked = OnClickPlay;
        btnStart.Clicked = () =>
        {
            OnClickBtnStart();
            goFishing.StartFishing().Forget("The first cast");
        };
        btnPause.Clicked = OnClickPause;
        btnShowInfo.Clicked = static () => UILoader.ShowModal(ModalKey.MiniGameFishingInfoPoint).Forget();
        goFishing.Cast = () => isStartFishing = true;
        goFishing.Landed = () =>
        {
            gameEnd.Win(place);
            points.Add();
        };
        gameEnd.Again = OnClickBtnStart;
        Input.Happened += OnKey;
    }

    public override void OnDestroy()
    {
        Input.Happened -= OnKey;
        base.OnDestroy();
    }

    /// <summary>The key that casts leads to the water, too.</summary>
    void OnKey(InputEvent e)
    {
        if (e is not { Kind: InputKind.KeyDown, Key: Key.Space } || UILoader.TopModal != Object.GetAbove<Window>() || UILoader.IsInTransition) return;
        if (mainContainer.IsActive) btn_play.Press();
        else if (buy_upgrade_container.IsActive) btnStart.Press();
    }

    /// <summary>Shows one part of the visit.</summary>
    void Show(Element part)
    {
        foreach (var other in (Element[])[mainContainer, buy_upgrade_container, goFishing, gameEnd]) other.Object.SetActive(other == part);
        // the window's own, which leaves it
        Object.GetAbove<Window>()!.btnBack!.Object.SetActive(part == mainContainer || part == buy_upgrade_container);
        btnPause.Object.SetActive(part == goFishing);
    }

    public void Begin(int place)
    {
        this.place = place;
        // what helped last time is no part of what bites today
        Player.Get<PlayerMiniGameFishing>().BeginOuting();
        var steps = MiniGameFishingService.Steps;
        ScrollerRewardPlay.Fill<RewardMiniGameFishingIconView, int>("Prefabs/catch_step", [.. Enumerable.Range(0, steps.Length)], (view, step) => view.SetData(place, step));
        ShowTime(MiniGameFishingService.Common.timeFishing);
        ShowFishRate();
        points.Begin(place);
        Show(mainContainer);
    }

    /// <summary>The first step that is still to be won.</summary>
    public void ShowNextStep()
    {
        var next = MiniGameFishingService.Steps.TakeWhile((_, step) => MiniGameCampainService.CheckMiniGameCampainRewardClaim(place, step)).Count();
        if (next > 0 && ScrollerRewardPlay.Object.Children.ElementAtOrDefault(next)?.Get<Element>() is { } step) ladder.Show(step, glide: true);
    }

    void ShowFishRate()
    {
        var all = MiniGameFishingService.Fish.Sum(static row => row.GetWeighRarityFish());
        ScrollerShowFishRate.Fill<MiniGameFishingShowFishRateView, MiniGameFishingRateSubConfig>("Prefabs/hole_fish", MiniGameFishingService.Fish,
            (view, row) => view.SetData(row.infoFish[0].idFish, row.fishRarity, U.FormatPercent(row.GetWeighRarityFish() / Math.Max(1, all), "0.##")));
    }

    void OnClickPlay()
    {
        ShowUpgrades();
        Show(buy_upgrade_container);
    }

    /// <summary>One after the other, without those for which there is no way to have them yet.</summary>
    void ShowUpgrades()
    {
        var all = Assets.Load<MiniGameFishingUpgradeCollection>()?.dataGroups ?? [];
        upgrades.Fill<ItemMiniGameFishingUpgradeView, MiniGameFishingUpgradeConfig>("Prefabs/upgrade_view",
            [.. all.Where(static buff => WaysToPay.Has(buff.miniGameFishingUpgradeSubConfigs[0].purchaseType))], static (view, buff) => view.SetData(buff));
        foreach (var (i, view) in upgrades.Object.Children.Index())
        {
            view.LocalScale = new(.01f);
            view.ScaleTo(1, .3f).With(Ease.OutBack).After(i * between);
        }
    }

    /// <summary>A whole minute, the first or the second of an outing.</summary>
    void OnClickBtnStart()
    {
        (left, isStartFishing) = (MiniGameFishingService.Common.timeFishing, false);
        ShowTime(left);
        Show(goFishing);
    }

    void ShowTime(float seconds) => progressViewInGame.text = $"{MathF.Ceiling(seconds)}";

    public override void OnFrame()
    {
        base.OnFrame();
        // a minute is one on a slow machine, too
        var passed = Time.RealNow - last;
        last = Time.RealNow;
        if (!isStartFishing || Time.Scale == 0 || passed > away) return;
        var before = MathF.Ceiling(left);
        left = Math.Max(0, left - (float)passed);
        if (MathF.Ceiling(left) == before) return;
        ShowTime(left);
        if (left <= hurry)
        {
            SoundManager.Play("wheel_tick");
            time_cont_start.Object.Swell(1.15f, .3f);
        }
        if (left <= 0) EndTimeFishing();
    }

    void EndTimeFishing()
    {
        isStartFishing = false;
        goFishing.LetGo();
        Show(gameEnd);
        gameEnd.Begin(place);
    }

    /// <summary>Everything stands still while he thinks about it.</summary>
    void OnClickPause()
    {
        if (isPaused) return;
        (isPaused, Time.Scale) = (true, 0);
        string Say(string key) => Texts.Get("mini_game_fishing", key);
        UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Say("leave"), Say("leave_words"), Quit, Resume) { isHarmful = true, yesText = Say("leave_yes"), noText = Say("leave_no") }).Forget("A pause by the water");
    }

    void Quit()
    {
        Resume();
        isStartFishing = false;
        var won = gameEnd.Win(place);
        EventManager.Emit(EventName.Resources.UpdateResource);
        UILoader.PopModal(ModalKey.MiniGameFishing).Forget("Away from the water");
        if (won.Count > 0) RewardsService.ShowToast(RewardsService.FixDuplicateRewards(won));
    }

    public void Resume()
    {
        if (isPaused) (isPaused, Time.Scale) = (false, 1);
    }

    /// <summary>The back key: while he fishes it is a pause, and afterwards it takes what there is. Says whether it was used up.</summary>
    public bool GoBack()
    {
        if (goFishing.IsActive) OnClickPause();
        else if (gameEnd.IsActive) gameEnd.GoOn();
        else return false;
        return true;
    }
}
