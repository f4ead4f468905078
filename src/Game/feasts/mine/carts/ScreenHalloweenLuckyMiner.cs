namespace Lanternhold;

/// <summary>Ten carts come out of the tunnel one behind another. Who makes the gap reaches the miner; who misses it meets the mushroom. A press ends the wait.</summary>
public sealed class ScreenHalloweenLuckyMiner : ModalCommon
{
    /// <summary>Seconds from one cart to the next, and units that they roll in one.</summary>
    const float every = .42f, speed = 520, flight = .6f;

    [Field(Required = true)] public Element carts = null!, won = null!, places = null!, mine = null!;
    [Field(Required = true)] public Figure rectTransformTargetFail = null!, rectTransformTargetSuccess = null!;
    [Field(Required = true)] public Text textCountTransportSuccess = null!, textDesSuccessTranportFree = null!;
    [Field(Required = true)] public Button multipleButton = null!, btnTransport = null!, btnTransportFree = null!, btnInfoRate = null!;

    readonly List<Reward> arrived = [];
    int goal;
    bool rolls, hurries;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource);
        btnTransport.Clicked = btnTransportFree.Clicked = () =>
        {
            if (rolls) hurries = true;
            else Roll().Forget("The lucky miners");
        };
        multipleButton.Clicked = () => { HalloweenLuckyMinerService.ChangeMultiple(); UpdateView(); };
        btnInfoRate.Clicked = () => UILoader.ShowModal(ModalKey.HalloweenCartChances).Forget();
        mine.Touch.Click = _ => hurries = true;
        Hear(EventName.Ui.ToastRewardPopSuccess, shown =>
        {
            if (shown != this) return;
            arrived.Clear();
            Refresh();
        });
        UpdateView();
    }

    protected override void UpdateView()
    {
        if (arrived.Count == 0 && !rolls) goal = HalloweenLuckyMinerService.CountToFree;
        textCountTransportSuccess.text = $"{arrived.Count}/{goal}";
        textDesSuccessTranportFree.text = Texts.Get("halloween", "des_count_transport_free", goal);
        won.Fill<IconView, Reward>("Prefabs/cart_prize", arrived, (view, reward) => view.SetData(reward.GetResource()));
        places.Fill<Panel, int>("Prefabs/cart_place", [.. Enumerable.Range(0, goal)], static (_, _) => { });
        var (isFree, price) = (HalloweenLuckyMinerService.IsFree && !rolls, HalloweenLuckyMinerService.GetPrice());
        btnTransport.Object.SetActive(!isFree);
        multipleButton.Object.SetActive(!isFree);
        btnTransportFree.Object.SetActive(isFree);
        (btnTransport.text, btnTransport.price, multipleButton.text) = (Texts.Get("halloween", rolls ? "carts_hurry" : "carts_go"), rolls ? "" : U.FormatAmount(price.number), $"x{HalloweenLuckyMinerService.Multiple}");
        btnTransport.colours = rolls ? "main=blue" : MoneyService.IsEnoughMoney(price) ? "main=orange" : "main=grey";
        multipleButton.interactable = !rolls;
    }

    async Task Roll()
    {
        if (rolls || FeastShow.IsOver(GameEvent.EventType.Halloween)) return;
        if (HalloweenLuckyMinerService.Transport() is not var (ride, rewards))
        {
            await UILoader.ShowModal(ModalKey.HalloweenCartTickets);
            return;
        }
        (rolls, hurries) = (true, false);
        arrived.Clear();
        UpdateView();
        try
        {
            var rolling = new List<Task>();
            foreach (var cart in ride)
            {
                rolling.Add(Send(cart));
                await Pause(every);
            }
            await Task.WhenAll(rolling);
        }
        finally
        {
            // whoever shows the purse did not hear of what was won
            rolls = false;
            EventManager.Emit(EventName.Resources.UpdateResource);
        }
        if (rewards.Count > 0) RewardsService.ShowToast(rewards, this);
    }

    Task Pause(float seconds) => Wait.Until(() => hurries, seconds, WhileAlive);

    async Task Send(LuckyCart load)
    {
        var cart = Assets.Load<Template>("Prefabs/mine_cart")!.Create<CartMoveItemView>(carts.Object);
        cart.SetData(load.Reward);
        SoundManager.Play("mine_cart");
        var way = (load.IsSuccess ? rectTransformTargetSuccess : rectTransformTargetFail).x - cart.x;
        cart.Object.MoveLocalTo(new(way, 0), way / speed).With(Ease.Linear).On(Clock.Unscaled);
        await Pause(way / speed);
        if (load.IsSuccess)
        {
            arrived.Add(load.Reward);
            SoundManager.Play("mine_cart_home");
            UpdateView();
        }
        else if (!hurries)
        {
            SoundManager.Play("mine_cart_flies");
            rectTransformTargetFail.Play("mushroom_jump").Forget("The mushroom");
            Tween.KillAll(cart.Object);
            cart.Object.MoveLocalTo(cart.Object.LocalPosition + new Vector2(Rng.Game.Range(-600f, -300f), -900), flight).On(Clock.Unscaled);
            cart.Object.RotateTo(360, flight).On(Clock.Unscaled);
            await Pause(flight);
        }
        cart.Object.Destroy();
    }
}

/// <summary>A cart and what it carries. The template is "Prefabs/mine_cart".</summary>
public sealed class CartMoveItemView : Group
{
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text amount = null!;

    public void SetData(Reward reward) => (icon.picture, amount.text) = (reward.GetResource().ResourceKey, reward.resNumber > 1 ? U.FormatAmount(reward.resNumber) : "");
}

/// <summary>What a cart can carry, how likely, and how often one with that arrives.</summary>
public sealed class ScreenHalloweenCartChances : ModalCommon
{
    [Field(Required = true)] public Grid things = null!;

    protected override void OnPrepareSet()
    {
        var all = (float)HalloweenLuckyMinerService.Rows.Sum(row => row.weightSpawn);
        things.Fill<CartChanceView, HalloweenLuckyMinerRewardConfig>("Prefabs/cart_chance", HalloweenLuckyMinerService.Rows, (view, row) => view.SetData(row, all));
    }
}

/// <summary>The template is "Prefabs/cart_chance".</summary>
public sealed class CartChanceView : Group
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Text rate = null!, obtain = null!;

    public void SetData(HalloweenLuckyMinerRewardConfig row, float all)
    {
        icon.SetData(row.reward.GetResource(), removeIfNumberEqualOne: false);
        (rate.text, obtain.text) = (U.FormatPercent(row.weightSpawn / all, "0.##"), U.FormatPercent(row.rateObtain));
    }
}
