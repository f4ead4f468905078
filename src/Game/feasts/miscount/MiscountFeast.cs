namespace Lanternhold;

/// <summary>Pim ordered one zero too many, and shows it to everybody who comes home, once a day.</summary>
[After(typeof(ShopFeature))]
sealed class MiscountFeast : FeastFeature
{
    public MiscountFeast() : base(GameEvent.EventType.BlackFriday, "miscount") => (Window, News) = (ModalKey.BlackFriday, () => 0);

    public override FeatureType? Needs => FeatureType.Shop;

    public override async Task<bool> Ask()
    {
        if (Now != this || !Player.Get<PlayerBlackFriday>().canAutoShow) return false;
        Player.Change<PlayerBlackFriday>().canAutoShow = false;
        await UILoader.ShowModal(Window);
        return true;
    }
}

[Kept(DataPlayerType.PlayerBlackFriday)]
public sealed class PlayerBlackFriday : PlayerRecord
{
    /// <summary>The heap may still open by itself today; not on somebody's first day.</summary>
    public bool canAutoShow;

    public override void OnNewDay() => canAutoShow = true;
}

public static partial class ModalKey { public const string BlackFriday = "screen_black_friday"; }
