namespace Lanternhold;

/// <summary>The pumpkin mine: its wall, the player's tools, and what goes on there.</summary>
public sealed class ScreenHalloweenMining : ModalCommon
{
    /// <summary>The last seconds of a gold rush are counted aloud. In those of the feast others hear at once what is dug: later it counts no more.</summary>
    const int lastSeconds = 5;

    [Field(Required = true)] public HalloweenMiningContainer cells = null!;
    [Field(Required = true)] public HalloweenMiningBoosterController containerBooster = null!;
    [Field(Required = true)] public Text textLevel = null!, textRemain = null!, timeGoldRush = null!, pickaxeTime = null!, pickaxeCount = null!;
    [Field(Required = true)] public Bar imageFillProgression = null!;
    [Field(Required = true)] public Element containerGoldRush = null!, containerBlockInteract = null!;
    [Field(Required = true)] public Element contTextGoldRush = null!, contTextX2Reward = null!;
    [Field(Required = true)] public Button radar = null!, dynamite = null!, pickaxes = null!;
    [Field(Required = true)] public Text radarCount = null!, dynamiteCount = null!;
    /// <summary>New pickaxes can be had for a film.</summary>
    [Field(Required = true)] public Element containerPurchaseAds = null!;
    [Field(Required = true)] public Toggle toggleAutoMining = null!;
    /// <summary>In its place for who has nobody who digs: the way to somebody.</summary>
    [Field(Required = true)] public Button autoPack = null!;
    /// <summary>How long the words about a gold rush or double rewards stay.</summary>
    [Field] public float durationShowText = 1.6f;

    Task showing = Task.CompletedTask;
    bool isClosed;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource);
        Hear(EventName.Feasts.Changed, () => isClosed = !EventService.IsRunning(GameEvent.EventType.Halloween));
        HalloweenMiningService.Enter();
        cells.Pressed = Dig;
        containerBooster.Aim(cells, Use);
        foreach (var (button, tool) in Tools) button.Clicked = () => Choose(tool);
        pickaxes.Clicked = () => { if (containerBooster.Tool is { } chosen) Choose(chosen); else HalloweenPickaxePackService.OpenScreenPurchase(MoneyType.HalloweenPickaxe); };
        toggleAutoMining.Changed = isOn => { if (isOn) DigByItself().Forget("The mine digs by itself"); else UpdateView(); };
        containerBlockInteract.Touch.Click = press => TakeOver(press.Position);
        UpdateView();
    }

    (Button Button, MoneyType Tool)[] Tools => [(radar, MoneyType.HalloweenBoosterRadar), (dynamite, MoneyType.HalloweenBoosterDynamite)];

    protected override void OnFinishAnimation() => showing = Begin();

    async Task Begin()
    {
        await cells.Change(HalloweenMiningService.Board.GetPositionCount() / 2);
        await ShowStatue();
    }

    // ---- what the player does

    void Dig(HalloweenMiningCellData cell)
    {
        switch (cell.cellType)
        {
            case HalloweenMiningCellType.MysteryPot: UILoader.ShowModal(ModalKey.HalloweenMysteryPot).Forget("The odd pot"); break;
            case HalloweenMiningCellType.GoldRushStatue when HalloweenMiningService.IsCellActive(cell): UILoader.ShowModal(ModalKey.HalloweenStatueGold).Forget("The golden sleeper"); break;
            case HalloweenMiningCellType.DailyIAA: AdsService.ShowRewardedVideo("daily_iaa_halloween", () => Watched(cell).Forget("A film in the mine")); break;
            default: Do(HalloweenMiningService.TryMineCell(cell)); break;
        }
    }

    /// <summary>Whoever presses the wall while it digs by itself digs on with his own hand.</summary>
    void TakeOver(Vector2 pixel)
    {
        toggleAutoMining.on = false;
        UILoader.ShowNotification("halloween", "stop_auto_mining_to_interact");
        if (cells.GetPositionId(pixel) is { } position && HalloweenMiningService.GetOpen(position) is { } cell) cells.Press(cell);
    }

    /// <summary>The first film of a day opens a crate.</summary>
    async Task Watched(HalloweenMiningCellData film)
    {
        var wasOpen = PackFamilies.HalloweenFinds.IsOffered;
        Do(HalloweenMiningService.TakeFilm(film));
        if (wasOpen || !PackFamilies.HalloweenFinds.IsOffered) return;
        await Wait.Frames(2, WhileAlive);
        await Wait.Until(this.IsInFront, WhileAlive);
        await ShopService.Offer(PackFamilies.HalloweenFinds, ModalKey.HalloweenLimitedPack, this);
    }

    void Use(MoneyType tool, int position)
    {
        // who presses the lift goes down, whatever he has in his hand
        if (HalloweenMiningService.GetLift(position) is { } lift)
        {
            Dig(lift);
            return;
        }
        if (HalloweenMiningService.UseBooster(tool, position) is not { } step) return;
        SoundManager.Play(tool == MoneyType.HalloweenBoosterRadar ? "mine_sniff" : "mine_bang");
        Do(step);
    }

    void Do(MiningStep? step)
    {
        if (step != null) showing = Show(step);
    }

    async Task Show(MiningStep step)
    {
        var before = showing;
        UpdateView();
        if (step.Found.Count > 0)
        {
            // the wall is as it was until the player has seen what he got
            RewardsService.ShowToast(step.Found, this);
            // perhaps they are enough for the stall
            EventManager.Emit(EventName.Ui.CheckHomeNoti);
            if (step.IsNewFloor || step.Before != step.After) await Wait.Until(this.IsInFront, WhileAlive);
        }
        await before;
        if (step.IsNewFloor) SoundManager.Play("mine_lift");
        if (step.Before != step.After) Announce(step);
        await cells.Show(step);
        if (step.After == HalloweenMiningDataType.GoldRush && step.Before != step.After) HalloweenMiningService.StartGoldRushTime();
        UpdateView();
        await ShowStatue();
    }

    void Announce(MiningStep step)
    {
        var isRush = step.After == HalloweenMiningDataType.GoldRush;
        if (!isRush && step.After != HalloweenMiningDataType.X2Reward) return;
        SoundManager.Play(isRush ? "mine_rush" : "mine_double");
        cells.Play(isRush ? "fx_gold_rush" : "fx_x2_reward", step.Centre);
        Tell(isRush ? contTextGoldRush : contTextX2Reward).Forget("Words in the mine");
    }

    async Task Tell(Element words)
    {
        words.Object.SetActive(true);
        words.Object.Swell(1.5f, .3f);
        await Wait.Seconds(durationShowText, Clock.Unscaled, WhileAlive);
        words.Object.SetActive(false);
    }

    /// <summary>A sleeper who was found waits to be polished, also when the game was closed meanwhile.</summary>
    Task ShowStatue() => HalloweenMiningService.GetHalloweenStatueDataCache() is { } statue ? UILoader.ShowModal(ModalKey.HalloweenStatueUpgrade, new ScreenHalloweenMiningStatueUpgradeProperty(statue)) : Task.CompletedTask;

    void Choose(MoneyType tool)
    {
        toggleAutoMining.on = false;
        if (containerBooster.Tool == tool) containerBooster.Stop();
        else if (MoneyService.GetMoney(tool).number >= 1) containerBooster.Begin(tool);
        else HalloweenPickaxePackService.OpenScreenPurchase(tool);
        UpdateView();
    }

    // ---- what happens by itself

    async Task DigByItself()
    {
        if (!HalloweenMiningService.CheckAbleAutoMining())
        {
            toggleAutoMining.on = false;
            await UILoader.ShowModal(ModalKey.HalloweenPickaxePack);
            return;
        }
        containerBooster.Stop();
        UpdateView();
        while (toggleAutoMining.on)
        {
            await Wait.Seconds(HalloweenMiningService.GetConfigAutoMiningInterval(), cancel: WhileAlive);
            if (!showing.IsCompleted || !this.IsInFront() || !Ui.TakesInput || !toggleAutoMining.on) continue;
            var next = HalloweenMiningService.ChooseNext();
            if (next != null && MoneyService.IsEnoughMoney(HalloweenMiningService.GetRequireToMining(next.cellType), showPopup: true)) cells.Press(next);
            else
            {
                if (next == null) HalloweenMiningService.TellNothingLeft();
                toggleAutoMining.on = false;
            }
        }
    }

    protected override void OnSecond()
    {
        if (isClosed)
        {
            toggleAutoMining.on = false;
            if (this.IsInFront() && showing.IsCompleted && FeastShow.IsOver(GameEvent.EventType.Halloween)) OnPressPop().Forget("The mine is closed");
            return;
        }
        if (this.IsInFront() && showing.IsCompleted && HalloweenMiningService.GetLastSleeper() is { } sleeper) cells.Beckon(sleeper);
        if (EventService.GetDuration(GameEvent.EventType.Halloween) <= lastSeconds) HalloweenService.TellBackend();
        HalloweenService.GrowPickaxes();
        pickaxeTime.text = HalloweenService.IsPickaxeMax() ? "" : $"+1  {TimeUtils.ToTimeSpanString2(HalloweenService.GetTimeToPickaxe())}";
        var (isRush, left) = (HalloweenMiningService.GetActiveMiningDataType() == HalloweenMiningDataType.GoldRush, HalloweenMiningService.GetGoldRushTimeLeft());
        containerGoldRush.Object.SetActive(isRush);
        timeGoldRush.text = $"0:{left:00}";
        if (isRush && left is > 0 and <= lastSeconds) SoundManager.Play("mine_time");
        // whoever looks at something else is not called away from it
        if (isRush && left == 0 && this.IsInFront() && showing.IsCompleted) Do(HalloweenMiningService.StopGoldRushAndClaimReward());
    }

    protected override void UpdateView()
    {
        textLevel.text = Texts.Get("halloween", "floor_number", HalloweenMiningService.GetMiningLevel());
        (imageFillProgression.value, textRemain.text) = (HalloweenMiningService.GetX2RewardProgressionValue(), HalloweenMiningService.GetTextTimeX2RewardRemainValue());
        // who has never dug reads how
        if (Player.Get<PlayerHalloweenMining2>().points == 0) textRemain.text = Texts.Get("halloween", "how_to_dig");
        pickaxeCount.text = $"{U.FormatAmount(MoneyService.GetMoney(MoneyType.HalloweenPickaxe).number)}/{HalloweenService.GetMaxPickaxe()}";
        (radarCount.text, dynamiteCount.text) = (Count(MoneyType.HalloweenBoosterRadar), Count(MoneyType.HalloweenBoosterDynamite));
        containerPurchaseAds.Object.SetActive(HalloweenPickaxePackService.IsAbleShowAdsPack());
        foreach (var (button, tool) in Tools) button.IsRinged = containerBooster.Tool == tool;
        pickaxes.IsRinged = containerBooster.Tool == null;
        containerBlockInteract.Object.SetActive(toggleAutoMining.on);
        toggleAutoMining.Object.SetActive(HalloweenMiningService.CheckAbleAutoMining());
        autoPack.Object.SetActive(!toggleAutoMining.Object.ActiveSelf);
    }

    static string Count(MoneyType tool) => MoneyService.GetMoney(tool).number is >= 1 and var number ? U.FormatAmount(number) : "+";
}
