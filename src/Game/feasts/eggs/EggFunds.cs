namespace Lanternhold;

public static partial class GrowthFunds
{
    public static readonly EventFund
        EasterEgg = new("easter_egg", GameEvent.EventType.EasterEgg, MoneyType.EasterEggGrowthFundPoint, shop + "fund_easter_egg", shop + "purchase_easter_egg", Player.Get<PlayerEasterEggGrowthFund>),
        EasterEggReskin = new("easter_egg_reskin", GameEvent.EventType.EasterEggReskin, MoneyType.EasterEggReskinGrowthFundPoint, shop + "fund_easter_egg_reskin", shop + "purchase_easter_egg_reskin", Player.Get<PlayerEasterEggReskinGrowthFund>);
}

[Kept(DataPlayerType.PlayerEasterEggGrowthFund)] public sealed class PlayerEasterEggGrowthFund() : PlayerEventFund(GameEvent.EventType.EasterEgg);
[Kept(DataPlayerType.PlayerEasterEggReskinGrowthFund)] public sealed class PlayerEasterEggReskinGrowthFund() : PlayerEventFund(GameEvent.EventType.EasterEggReskin);
