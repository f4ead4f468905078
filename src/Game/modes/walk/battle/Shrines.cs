/*
 * Makes the candles lit on the road work in its battles. Most of the numbered classes only hand
 * their base a kind, a choice of units and the stats to change. Those without a choice of units
 * override a hook instead and bring coins: on income from houses, when picked, or after a night.
 * Their amounts come from the config row, except where the keep's level is the amount. The windows
 * find the same rows through GetShrineBuffConfig, for words, pictures and prices.
 */
using static Lanternhold.ShrineBuffType;
using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>
/// The numbers count up from 1, so Thrive is 9 and Monopoly 14, and they name the pictures in
/// GetIconPath. A new kind belongs at the end: put in between, it would move the pictures of all
/// that follow.
/// </summary>
public enum ShrineBuffType
{
    KingVision = 1, KingPower, SharpenSword, Mighty, Fortitude, HonedArrows, Precision, StrengthTraining, Thrive, Powerhouse, FatalBlow, GainInterest,
    Sovereignty, Monopoly,
}

/// <summary>How a candle is paid for.</summary>
public enum ShrineType { Ads = 0, Gem = 1 }

/// <summary>Candles: each is one wish, for all battles up to the end of the road.</summary>
[Content("Collection/adventure_mode/shrine_buff/shrine_info_config")]
public sealed class ShrineBuffCollection { public ShrineBuffConfig[] dataGroups = []; }

public sealed class ShrineBuffConfig : RoadBoonConfig
{
    public ShrineBuffType shrineBuffType;
    public int gemPrice;
    public ShrineType shrineType;

    internal override SourceType Source => SourceType.Shrine;
    public override string GetIconPath() => $"Graphics/IconShrines/{(int)shrineBuffType}";
    /// <summary>
    /// The words go by the id of the row, while the picture goes by its kind.
    /// </summary>
    public override string GetLocalizeName() => Texts.Get("shrine", $"shrine_{id}");
    protected override string Words => Texts.Get("shrine", $"shrine_des_{id}");
}

/// <summary>A candle at work.</summary>
public abstract class ShrineBase(ShrineBuffType kind, Func<UnitBattleInterface, bool>? whom = null, params RPGStatType[] stats) : RoadBoon<ShrineBuffConfig>(whom, stats)
{
    public ShrineBuffType type => kind;
}

sealed class Shrine1() : ShrineBase(KingVision, IsHero, RPGStatType.Attack);
sealed class Shrine2() : ShrineBase(KingPower, IsHero, RPGStatType.Health);
sealed class Shrine3() : ShrineBase(SharpenSword, IsFootman, RPGStatType.Health);
sealed class Shrine4() : ShrineBase(Mighty, IsTower, RPGStatType.Attack);
sealed class Shrine5() : ShrineBase(Fortitude, IsTower, RPGStatType.Health);
sealed class Shrine6() : ShrineBase(HonedArrows, IsArcher, RPGStatType.Attack);
sealed class Shrine7() : ShrineBase(Precision, IsArcher, RPGStatType.AttackRange);
sealed class Shrine8() : ShrineBase(StrengthTraining, IsFootman, RPGStatType.MoveSpeed, RPGStatType.Attack);
sealed class Shrine10() : ShrineBase(Powerhouse, static unit => IsTower(unit) || IsKeep(unit), RPGStatType.Attack);
sealed class Shrine13() : ShrineBase(Sovereignty, IsKeep, RPGStatType.AttackRange, RPGStatType.Attack);

sealed class Shrine11() : ShrineBase(FatalBlow, static unit => IsHero(unit) || IsTroop(unit) || IsBuilding(unit), RPGStatType.CritChance)
{
    protected override RPGStatModType Kind => RPGStatModType.BaseAdd;
}

/// <summary>Houses pay a part more.</summary>
sealed class Shrine9() : ShrineBase(Thrive)
{
    /// <summary>
    /// For every b silver of income, a more is added: with a = 1 and b = 10, an income of 200
    /// brings 20. The test of b also keeps the division from a zero.
    /// </summary>
    protected override void OnInit() => Hear(EventName.GamePlay.Building.TotalHouseBuildIncome, silver => { if (config.b > 0) EconomyInGameService.AddCoin(silver / config.b * config.a); });
}

sealed class Shrine12() : ShrineBase(GainInterest) { protected override void OnPick() => EconomyInGameService.AddCoin(config.a); }

/// <summary>Each night won pays as much as the keep is high.</summary>
sealed class Shrine14() : ShrineBase(Monopoly)
{
    /// <summary>
    /// The same level that OnFinishNight pays, so the two must change together. Without a keep it
    /// is 0.
    /// </summary>
    public override float NextMorning => BattleManager.mainBuilding?.Level ?? 0;

    protected override void OnFinishNight()
    {
        // No keep, no pay, and no sound of coins either.
        if (BattleManager.mainBuilding is not { } keep) return;
        Pay(keep.Level, keep);
        SoundManager.PlaySoundGamePlay("coin_generate");
    }
}

public static class ShrineAdventureModeService
{
    /// <summary>
    /// Null when the collection does not load or has no such id, so callers must test it. Of two
    /// rows with one id the first counts.
    /// </summary>
    public static ShrineBuffConfig? GetShrineBuffConfig(int shrine) => Array.Find(Assets.Load<ShrineBuffCollection>()?.dataGroups ?? [], row => row.id == shrine);
}
