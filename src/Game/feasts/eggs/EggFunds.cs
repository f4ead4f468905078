namespace Lanternhold;

public static partial class GrowthFunds
{
    public static readonly EventFund
        EasterEgg = new("easter_egg", GameEvent.EventType.EasterEgg, MoneyType.EasterEggGrowthFundPoint, shop + "fund_easter_egg", shop + "purchase_easter_egg", Player.Get<PlayerEasterEggGrowthFund>),
        EasterEggReskin = new("easter_egg_reskin", GameEvent.EventType.EasterEggReskin, MoneyType.EasterEggReskinGrowthFundPoint, shop + "fund_easter_egg_reskin", shop + "purchase_easter_egg_reskin", Player.Get<PlayerEasterEggReskinGrowthFund>);
}

[Kept(DataPlayerType.PlayerEasterEggGrowthFund)] public sealed class PlayerEasterEggGrowthFund() : PlayerEventFund(GameEvent.EventType.EasterEgg);
[Kept(DataPlayerType.PlayerEasterEggReskinGrowthFund)] public sealed class PlayerEasterEggReskinGrowthFund() : PlayerEventFund(GameEvent.EventType.EasterEggReskin);

/// <summary>The fund of an egg feast has a door at home while the feast is on.</summary>
abstract class EggFund : Feature
{
    protected EggFund(string window, EventFund fund)
    {
        (Window, News) = (window, fund.CountNews);
        Door = new(HomeSide.Left, $"Graphics/IconFund/{fund.Name}", "shop", $"fund_{fund.Name}")
        {
            IsThere = () => EventService.IsRunning(fund.Feast),
            Furnish = door => Assets.Load<Template>("Prefabs/growth_in_main_menu")!.Create<GrowthInMainMenu>(door.Object).SetData(fund),
        };
    }
}

sealed class EasterEggFundDoor() : EggFund(ModalKey.EasterEggGrowthFund, GrowthFunds.EasterEgg);
sealed class EasterEggReskinFundDoor() : EggFund(ModalKey.EasterEggReskinGrowthFund, GrowthFunds.EasterEggReskin);

public static partial class ModalKey { public const string EasterEggGrowthFund = "screen_easter_egg_growth_fund", EasterEggReskinGrowthFund = "screen_easter_egg_reskin_growth_fund"; }
