namespace Lanternhold;

/// <summary>
/// Pays for a building step while the player holds on to its sign: one cell after the other fills and takes one silver.
/// What a step that did not come about has taken comes back.
/// </summary>
public sealed class BuildingUpgradeView : Grid
{
    const float start = .8f, perCell = .2f, above = 1.9f;

    /// <summary>How much faster silver flows where the player has built for some days.</summary>
    const float practised = 2.5f;

    readonly List<Vector2> paid = [];
    CancellationTokenSource holding = new();

    public static BuildingUpgradeView? Instance { get; private set; }

    static BuildingUpgradeView() => Host.AtEnd(() => Instance = null);

    public override void OnCreate()
    {
        Instance = this;
        new Listeners
        {
            { EventName.GamePlay.Building.BuildOrUpgradeSuccess, () => { if (Sign == null) paid.Clear(); } }, { EventName.GamePlay.Building.BuildOrUpgradeFail, GiveBack }, { EventName.GamePlay.FinishDay, Hide },
        }.Begin(EventGamePlayManager, WhileAlive);
        Object.SetActive(false);
    }

    public override void OnDestroy()
    {
        Hide();
        if (Instance == this) Instance = null;
        base.OnDestroy();
    }

    /// <summary>Into which silver flows.</summary>
    public BuildSlot? Sign { get; private set; }

    /// <summary>Silver flows into the next level of a building, coin by coin, as long as it is wanted.</summary>
    public bool Hold(BuildSlot sign)
    {
        if (Sign == sign) return true;
        if (!sign.CanPay) return false;
        if (sign.Price == 0) return sign.Build();
        Show(sign.Price, () => { if (!sign.Build(isPaid: true)) GiveBack(); }).Forget($"Silver for {sign.data}");
        Sign = sign;
        return true;
    }

    public override void OnLateFrame()
    {
        if (Sign == null) return;
        if (Joystick.IsRiding || WishList.Next is not { State: WishState.Held or WishState.Bought } wish || wish.Sign != Sign) Hide();
        else WindowPosition = Camera.ToWindow(Sign.Object.Position + new Vector2(0, above));
    }

    /// <summary>Fills the cells of a price, then tells <paramref name="done"/>; stops for good where the purse runs dry.</summary>
    public async Task Show(int price, Action done)
    {
        Hide();
        var cancel = (holding = new()).Token;
        Object.SetActive(true);
        this.Fill<PayCell, int>("Prefabs/pay_cell", [.. Enumerable.Range(0, price)], static (cell, _) => cell.coin.Object.LocalScale = Vector2.Zero);
        var seconds = (start + perCell * price) / price / (ModeService.IsTownKnown ? practised : 1);
        foreach (var cell in Object.Children.Take(price).Select(child => child.Get<PayCell>()!).ToArray())
        {
            if (EconomyInGameService.coinInGamePlay < 1) return;
            cell.coin.Object.ScaleTo(1, seconds);
            await Wait.Seconds(seconds, cancel: cancel);
            paid.Add(Camera.ToWorld(cell.OnWindow.Centre));
            EconomyInGameService.HoldCoin(1);
        }
        Sign = null;
        Object.SetActive(false);
        done();
    }

    /// <summary>The player lets go.</summary>
    public void Hide()
    {
        Sign = null;
        holding.Cancel();
        GiveBack();
        Object.SetActive(false);
    }

    void GiveBack()
    {
        if (paid.Count == 0) return;
        EconomyInGameService.GiveBackHeld();
        EventGamePlayManager.Emit(EventName.GamePlay.Building.CancelUpgradeBuilding, paid.ToArray());
        paid.Clear();
    }
}

public sealed class PayCell : Panel
{
    [Field(Required = true)] public Image coin = null!;
}
