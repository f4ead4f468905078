namespace Lanternhold;

/// <summary>A hunt: its board is all there is to see of it, and leads to the rest.</summary>
abstract class EggHuntFeast : FeastFeature
{
    protected EggHuntFeast(EasterEggService hunt, string banner, FeatureType type) : base(hunt.Feast, banner, type) =>
        (Window, News, Reports) = (hunt.Window, () => (hunt.IsRunning && MoneyService.IsEnoughMoney(hunt.Price) ? 1 : 0) + FeastWay.CountNews(hunt.Feast), hunt.Deeds);
}

/// <summary>A wooden hare goes round the garden.</summary>
sealed class EggFeast : EggHuntFeast
{
    public EggFeast() : base(EasterEggService.EasterEgg, "egg", FeatureType.EasterEgg)
    {
        Ways = [new(QuestGoToType.EasterEgg), new(QuestGoToType.EasterEggIapDice, Window: $"{Window}_dice_pack")];
        Preview(static () => new EventCardProperty(EasterEggService.EasterEgg, EasterEggEventCardType.EvenOrOdd));
        Preview(static () => new FeastHelpProperty(EasterEggService.EasterEgg));
    }
}

/// <summary>The same garden iced over, and a sugar mouse.</summary>
sealed class CandyFeast() : EggHuntFeast(EasterEggService.EasterEggReskin, "candy", FeatureType.EasterEggReskin);

sealed class EggDice() : FeastWay(GameEvent.EventType.EasterEgg, "screen_easter_egg_dice_pack", PackFamilies.EasterEggDicePacks.CountNews);
sealed class EggNests() : FeastWay(GameEvent.EventType.EasterEgg, "screen_easter_egg_pack", PackFamilies.EasterEggPacks.CountNews);
sealed class EggErrands() : FeastWay(GameEvent.EventType.EasterEgg, "screen_easter_egg_quest", () => Player.Get<PlayerEasterEggDailyQuest>().CountWaiting());
sealed class EggFund() : FeastWay(GameEvent.EventType.EasterEgg, "screen_easter_egg_growth_fund", GrowthFunds.EasterEgg.CountNews);
sealed class CandyDice() : FeastWay(GameEvent.EventType.EasterEggReskin, "screen_easter_egg_reskin_dice_pack", PackFamilies.EasterEggReskinDicePacks.CountNews);
sealed class CandyJars() : FeastWay(GameEvent.EventType.EasterEggReskin, "screen_easter_egg_reskin_pack", PackFamilies.EasterEggReskinPacks.CountNews);
sealed class CandyErrands() : FeastWay(GameEvent.EventType.EasterEggReskin, "screen_easter_egg_reskin_quest", () => Player.Get<PlayerEasterEggReskinDailyQuest>().CountWaiting());
sealed class CandyFund() : FeastWay(GameEvent.EventType.EasterEggReskin, "screen_easter_egg_reskin_growth_fund", GrowthFunds.EasterEggReskin.CountNews);
