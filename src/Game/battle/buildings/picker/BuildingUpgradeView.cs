namespace Lanternhold;

/// <summary>
/// Pays for a building step while the player holds on: one cell after the other fills and takes one silver.
/// What a step that did not come about has taken comes back.
/// </summary>
public sealed class BuildingUpgradeView : Grid
{
    const float start = .8f, perCell = .2f;

    readonly List<Vector2> paid = [];
    CancellationTokenSource holding = new();

    public override void OnCreate()
    {
        EventGamePlayManager.Listen(EventName.GamePlay.Building.BuildOrUpgradeSuccess, paid.Clear);
        EventGamePlayManager.Listen(EventName.GamePlay.Building.BuildOrUpgradeFail, GiveBack);
    }

    public override void OnDestroy()
    {
        EventGamePlayManager.Stop(EventName.GamePlay.Building.BuildOrUpgradeSuccess, paid.Clear);
        EventGamePlayManager.Stop(EventName.GamePlay.Building.BuildOrUpgradeFail, GiveBack);
        Hide();
        base.OnDestroy();
    }

    /// <summary>Fills the cells of a price, then tells <paramref name="done"/>; stops for good where the purse runs dry.</summary>
    public async Task Show(int price, Action done)
    {
        Hide();
        var cancel = (holding = new()).Token;
        Object.SetActive(true);
        this.Fill<PayCell, int>("Prefabs/pay_cell", [.. Enumerable.Range(0, price)], static (cell, _) => cell.coin.Object.LocalScale = Vector2.Zero);
        var seconds = (start + perCell * price) / price;
        foreach (var cell in Object.Children.Take(price).Select(child => child.Get<PayCell>()!).ToArray())
        {
            if (EconomyInGameService.coinInGamePlay < 1) return;
            cell.coin.Object.ScaleTo(1, seconds);
            await Wait.Seconds(seconds, cancel: cancel);
            paid.Add(Camera.ToWorld(cell.OnWindow.Centre));
            EconomyInGameService.SubCoin(1);
        }
        Object.SetActive(false);
        EventGamePlayManager.Emit(EventName.GamePlay.Building.HoldSuccess);
        done();
    }

    /// <summary>The player lets go.</summary>
    public void Hide()
    {
        holding.Cancel();
        GiveBack();
        Object.SetActive(false);
    }

    void GiveBack()
    {
        if (paid.Count == 0) return;
        EconomyInGameService.SetCoin(EconomyInGameService.coinInGamePlay + paid.Count);
        EventGamePlayManager.Emit(EventName.GamePlay.Building.CancelUpgradeBuilding, paid.ToArray());
        paid.Clear();
    }
}

public sealed class PayCell : Panel
{
    [Field(Required = true)] public Image coin = null!;
}
