using static Lanternhold.GameEvent.EventType;

namespace Lanternhold;

public static partial class PackFamilies
{
    public static readonly PackFamily
        EasterEggExchangeEquipment = Stall<PlayerEasterEggExchangeEquipment>(EasterEgg, "EasterEggShopExchangeEquipmentCollection", "easter_egg_exchange", OfferType.EasterEggExchange).On("stall_equipment"),
        EasterEggExchangeMaterial = Stall<PlayerEasterEggExchangeMaterial>(EasterEgg, "EasterEggShopExchangeMaterialCollection", "easter_egg_exchange", OfferType.EasterEggExchange).On("stall_material"),
        EasterEggPacks = Feast<PlayerEasterEggPack, PackConfig>(EasterEgg, "EasterEggPackCollection", "easter_egg_pack", OfferType.EasterEggPack).On("easter_egg_nest"),
        EasterEggDicePacks = new DicePacks(EasterEgg, "EasterEggDicePackCollection", "easter_egg_dice_pack", OfferType.EasterEggDicePack, Player.Get<PlayerEasterEggDicePack>).During(EasterEgg).On("easter_egg_dice"),

        EasterEggReskinExchangeEquipment = Stall<PlayerEasterEggReskinExchangeEquipment>(EasterEggReskin, "EasterEggReskinShopExchangeEquipmentCollection", "easter_egg_reskin_exchange", OfferType.EasterEggReskinExchange).On("stall_equipment"),
        EasterEggReskinExchangeMaterial = Stall<PlayerEasterEggReskinExchangeMaterial>(EasterEggReskin, "EasterEggReskinShopExchangeMaterialCollection", "easter_egg_reskin_exchange", OfferType.EasterEggReskinExchange).On("stall_material"),
        EasterEggReskinPacks = Feast<PlayerEasterEggReskinPack, PackConfig>(EasterEggReskin, "EasterEggReskinPackCollection", "easter_egg_reskin_pack", OfferType.EasterEggReskinPack).On("easter_egg_reskin_nest"),
        EasterEggReskinDicePacks = new DicePacks(EasterEggReskin, "EasterEggReskinDicePackCollection", "easter_egg_reskin_dice_pack", OfferType.EasterEggReskinDicePack, Player.Get<PlayerEasterEggReskinDicePack>).During(EasterEggReskin).On("easter_egg_reskin_dice");
}

[Kept(DataPlayerType.PlayerEasterEggExchangeEquipment)] public sealed class PlayerEasterEggExchangeEquipment() : PlayerFeastPack(EasterEgg);
[Kept(DataPlayerType.PlayerEasterEggExchangeMaterial)] public sealed class PlayerEasterEggExchangeMaterial() : PlayerFeastPack(EasterEgg);
[Kept(DataPlayerType.PlayerEasterEggPack)] public sealed class PlayerEasterEggPack() : PlayerFeastPack(EasterEgg);
[Kept(DataPlayerType.PlayerEasterEggDicePack)] public sealed class PlayerEasterEggDicePack() : PlayerDicePack(EasterEgg, () => PackFamilies.EasterEggDicePacks);

[Kept(DataPlayerType.PlayerEasterEggReskinExchangeEquipment)] public sealed class PlayerEasterEggReskinExchangeEquipment() : PlayerFeastPack(EasterEggReskin);
[Kept(DataPlayerType.PlayerEasterEggReskinExchangeMaterial)] public sealed class PlayerEasterEggReskinExchangeMaterial() : PlayerFeastPack(EasterEggReskin);
[Kept(DataPlayerType.PlayerEasterEggReskinPack)] public sealed class PlayerEasterEggReskinPack() : PlayerFeastPack(EasterEggReskin);
[Kept(DataPlayerType.PlayerEasterEggReskinDicePack)] public sealed class PlayerEasterEggReskinDicePack() : PlayerDicePack(EasterEggReskin, () => PackFamilies.EasterEggReskinDicePacks);

/// <summary>The dice of a hunt that were bought. What a card is good for ends with its feast.</summary>
public abstract class PlayerDicePack(GameEvent.EventType feast, Func<PackFamily> family) : PlayerFeastPack(feast)
{
    public override void Reset()
    {
        base.Reset();
        DicePacks.End(family().Packs);
    }
}

/// <summary>
/// Dice, and a card that brings some each day as long as the feast lasts. Whoever takes it later gets those of the days that have passed at once.
/// </summary>
public sealed class DicePacks(GameEvent.EventType feast, string collection, string source, OfferType offer, Func<PlayerPackBase> bought)
    : PackFamily(source, offer, () => PackFamilies.Load<PackConfig>(collection), bought)
{
    /// <summary>When only the stalls still trade, nobody can roll any more.</summary>
    public override string? GetLock(PackTemplateConfig pack) => EventService.IsRunning(feast) ? base.GetLock(pack) : Texts.Get("common", "event_has_ended");

    /// <summary>Whole days of the feast that are over, by the player's own calendar.</summary>
    public int GetEventDayPass()
    {
        if (EventService.GetEvent(feast) is not { } run || !EventService.IsActiveEvent(feast)) return 0;
        var (now, begun) = (TimeService.GetCurrentTime(), TimeService.GetCurrentTime() - (TimeService.GetCurrentTimeGmt0() - run.StartTime));
        return (int)Math.Max(0, (TimeUtils.NextMidNightTimeStamp(now) - TimeUtils.NextMidNightTimeStamp(begun)) / TimeUtils.Day);
    }

    /// <summary>Reckoned when it is handed over: midnight may have passed since it was looked at.</summary>
    public override Reward[] GetRewards(PackTemplateConfig pack)
    {
        var rewards = base.GetRewards(pack).ToList();
        foreach (var daily in rewards.FindAll(reward => MoneyService.IsDailyResource(reward.resId)))
        {
            var (paid, number) = (MoneyService.GetDailyResource((MoneyType)daily.resId), daily.resNumber * GetEventDayPass());
            if (rewards.Find(reward => reward.resId == (int)paid) is { } same) same.resNumber += number;
            else if (number > 0) rewards.Insert(0, new(paid, number));
        }
        return [.. rewards];
    }

    /// <summary>A new card takes the place of an old one; their benefits don't add up.</summary>
    protected override void OnPurchased(PackTemplateConfig pack) => End([pack]);

    internal static void End(IEnumerable<PackTemplateConfig> packs)
    {
        foreach (var reward in packs.SelectMany(pack => pack.rewards))
            if (MoneyService.IsBenefit((MoneyType)reward.reward.resId)) MoneyService.SetOne((MoneyType)reward.reward.resId, 0);
    }
}
