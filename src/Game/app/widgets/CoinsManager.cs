namespace Lanternhold;

/// <summary>Something was collected: where, how many icons fly, and to which counter. Carried by the event "CoinFly".</summary>
public sealed record FlyCoinData(Resource resource, Vector2 collectedCoinPosition, PosType posType, int amount);

/// <summary>Lets icons fly from where something was collected to the bar that counts it, which pulses as they land, or to the bag. It only shows: balances change elsewhere.</summary>
public sealed class CoinsManager : Group
{
    [Field] public int maxIcon = 10;
    [Field] public float minAnimDuration = .5f, maxAnimDuration = .9f;
    /// <summary>How far from each other they start.</summary>
    [Field] public float spread = 70;
    [Field] public float iconSize = 80;

    /// <summary>So many are on their way into the bag at once: it lies among buttons.</summary>
    const int mostToBag = 4;

    int toBag;

    public CoinsManager() => stretch = 0;

    public override void OnEnable()
    {
        base.OnEnable();
        new Listeners { { EventName.Resources.CoinFly, AddCoins } }.Begin(EventManager, WhileActive);
    }

    void AddCoins(FlyCoinData data)
    {
        var bar = Scenes.FindAll<MoneyBarView>().FindLast(bar => data.resource.type == ResourceType.MoneyType && (int)bar.currencyId == data.resource.id);
        // what no bar counts goes into the bag
        var bag = bar?.drawing ?? Scenes.FindAll<FeatureDoor>().FindLast(static door => door.screenKey == ModalKey.ItemInventory)?.drawing;
        var from = FromWindow(data.posType == PosType.World ? Camera.ToWindow(data.collectedCoinPosition) : data.collectedCoinPosition);
        // where neither is seen it flies up and away
        var to = bag == null ? new Vector2(from.X, -iconSize) : FromWindow(bag.OnWindow.Centre);
        // one of a kind says it: nothing counts them there
        var most = bar != null ? maxIcon : Math.Min(1, mostToBag - toBag);
        for (var i = 0; i < Math.Min(data.amount, most); i++) Fly(data.resource.ResourceKey, from, to, bar, isLoud: i % 2 == 1);
    }

    void Fly(string picture, Vector2 from, Vector2 to, MoneyBarView? bar, bool isLoud)
    {
        // over all windows: what was collected in one of them is seen
        var icon = new SceneObject("coin", UILoader.Above).Add<Image>();
        (icon.picture, icon.anchor, icon.width, icon.height) = (picture, Anchor.TopLeft, iconSize, iconSize);
        var coin = icon.Object;
        if (bar == null) toBag++;
        coin.LocalPosition = from + new Vector2(Rng.Game.Range(-spread, spread), Rng.Game.Range(-spread, spread)) - new Vector2(iconSize / 2);
        coin.LocalScale = new(1.5f);
        coin.ScaleTo(.8f, minAnimDuration).On(Clock.Unscaled);
        coin.MoveLocalTo(to - new Vector2(iconSize / 2), Rng.Game.Range(minAnimDuration, maxAnimDuration)).With(Ease.InQuad).On(Clock.Unscaled).Then(() =>
        {
            coin.Destroy();
            if (bar is null) toBag--;
            if (isLoud) SoundManager.Play(nameof(SoundGamePlay.coin_generate));
            if (!bar.Exists()) return;
            bar.drawing.Object.LocalScale = new(1.3f);
            bar.drawing.Object.ScaleTo(1, .25f).On(Clock.Unscaled);
        });
    }
}
