namespace Lanternhold;

/// <summary>A hunt: its board is all there is to see of it, and leads to the rest.</summary>
abstract class EggHuntFeast : FeastFeature
{
    protected EggHuntFeast(EasterEggService hunt, string banner, FeatureType type, PackFamily packs, PackFamily dice, Func<PlayerDayQuest> errands) : base(hunt.Feast, banner, type) =>
        (Window, News, Reports) = (hunt.Window, () => (hunt.IsRunning && MoneyService.IsEnoughMoney(hunt.Price) ? 1 : 0) + packs.CountNews() + dice.CountNews() + errands().CountWaiting(), hunt.Deeds);
}

/// <summary>A wooden hare goes round the garden.</summary>
sealed class EggFeast : EggHuntFeast
{
    public EggFeast() : base(EasterEggService.EasterEgg, "egg", FeatureType.EasterEgg, PackFamilies.EasterEggPacks, PackFamilies.EasterEggDicePacks, Player.Get<PlayerEasterEggDailyQuest>) =>
        Ways = [new(QuestGoToType.EasterEgg), new(QuestGoToType.EasterEggIapDice, Window: $"{Window}_dice_pack")];
}

/// <summary>The same garden iced over, and a sugar mouse.</summary>
sealed class CandyFeast() : EggHuntFeast(EasterEggService.EasterEggReskin, "candy", FeatureType.EasterEggReskin, PackFamilies.EasterEggReskinPacks, PackFamilies.EasterEggReskinDicePacks, Player.Get<PlayerEasterEggReskinDailyQuest>);

/// <summary>The ways from a board to its packs and errands have their badges.</summary>
abstract class EggWay : Feature
{
    protected EggWay(EasterEggService hunt, string window, Func<int> news) => (Window, News) = (window, () => EventService.IsActiveEvent(hunt.Feast) ? news() : 0);
}

sealed class EggDice() : EggWay(EasterEggService.EasterEgg, "screen_easter_egg_dice_pack", PackFamilies.EasterEggDicePacks.CountNews);
sealed class EggNests() : EggWay(EasterEggService.EasterEgg, "screen_easter_egg_pack", PackFamilies.EasterEggPacks.CountNews);
sealed class EggErrands() : EggWay(EasterEggService.EasterEgg, "screen_easter_egg_quest", () => Player.Get<PlayerEasterEggDailyQuest>().CountWaiting());
sealed class CandyDice() : EggWay(EasterEggService.EasterEggReskin, "screen_easter_egg_reskin_dice_pack", PackFamilies.EasterEggReskinDicePacks.CountNews);
sealed class CandyJars() : EggWay(EasterEggService.EasterEggReskin, "screen_easter_egg_reskin_pack", PackFamilies.EasterEggReskinPacks.CountNews);
sealed class CandyErrands() : EggWay(EasterEggService.EasterEggReskin, "screen_easter_egg_reskin_quest", () => Player.Get<PlayerEasterEggReskinDailyQuest>().CountWaiting());
