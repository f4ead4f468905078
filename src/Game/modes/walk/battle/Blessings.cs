using static Lanternhold.BlessingCurseType;
using static Lanternhold.Whom;

namespace Lanternhold;

public enum BlessingCurseType
{
    BlessCurse1 = 1, BlessCurse2, BlessCurse3, BlessCurse4, BlessCurse5, BlessCurse6, BlessCurse7, BlessCurse8, BlessCurse9, BlessCurse10, BlessCurse11,
    BlessCurse12, BlessCurse13, BlessCurse14,
}

public enum BlessCurseOption { Bless = 0, Curse = 1 }

/// <summary>The weather of the day, good and bad.</summary>
[Content("Collection/adventure_mode/blessing/blessing_curse_config")]
public sealed class BlessingCurseAdventureCollection { public BlessingCurseAdventureConfig[] dataGroups = []; }

public sealed class BlessingCurseAdventureConfig : RoadBoonConfig
{
    /// <summary>What it is about: a battle never has two of one sort.</summary>
    public int sortType;
    public BlessingCurseType type;
    public BlessCurseOption option;

    internal override SourceType Source => SourceType.BlessAndCurse;
    public override string GetIconPath() => $"Graphics/IconBlessCurse/{(int)type}";
    public override string GetLocalizeName() => Texts.Get("blessing", $"blessing_name_{id}");
    protected override string Words => Texts.Get("blessing", $"blessing_des_{id}");
    internal override string Colour => option == BlessCurseOption.Bless ? ColorUtils.Green : ColorUtils.Red;
}

/// <summary>A piece of the day's weather at work.</summary>
public abstract class BlessingCurseBase(BlessingCurseType kind, Func<UnitBattleInterface, bool>? whom = null, params RPGStatType[] stats)
    : RoadBoon<BlessingCurseAdventureConfig>(whom, stats)
{
    public BlessingCurseType type => kind;
}

sealed class SilverAtFirst() : BlessingCurseBase(BlessCurse1) { protected override void OnPick() => EconomyInGameService.AddCoin(config.a); }

/// <summary>Each morning but the first costs something.</summary>
sealed class HoleInThePocket() : BlessingCurseBase(BlessCurse9)
{
    public override float NextMorning => -config.a;
    protected override void OnStartDay() { if (ModeService.CurrentWave > 0) EconomyInGameService.SubCoin(config.a); }
}

/// <summary>Only who builds a tower notices it, not who raises one.</summary>
abstract class TowerPrice(BlessingCurseType type) : BlessingCurseBase(type, static unit => unit is BuildingDataContainer { Level: 0 } && IsTower(unit), RPGStatType.BuildingCost)
{
    protected override RPGStatModType Kind => RPGStatModType.BaseAdd;
}

sealed class CheapTimber() : TowerPrice(BlessCurse2);
sealed class DearTimber() : TowerPrice(BlessCurse10);

sealed class BrightTowers() : BlessingCurseBase(BlessCurse3, IsTower, RPGStatType.Attack);
sealed class DimTowers() : BlessingCurseBase(BlessCurse11, IsTower, RPGStatType.Attack);
sealed class CheerfulTroops() : BlessingCurseBase(BlessCurse4, IsTroop, RPGStatType.Attack);
sealed class GloomyTroops() : BlessingCurseBase(BlessCurse12, IsTroop, RPGStatType.Attack);
sealed class Knuckles() : BlessingCurseBase(BlessCurse5, IsGloam, RPGStatType.Attack);
sealed class Soup() : BlessingCurseBase(BlessCurse6, IsGloam, RPGStatType.Health);
sealed class GoodSleep() : BlessingCurseBase(BlessCurse7, IsHero, RPGStatType.Attack);
sealed class BadSleep() : BlessingCurseBase(BlessCurse13, IsHero, RPGStatType.Attack);
sealed class FullBelly() : BlessingCurseBase(BlessCurse8, IsHero, RPGStatType.Health);
sealed class EmptyBelly() : BlessingCurseBase(BlessCurse14, IsHero, RPGStatType.Health);

public static class BlessingCurseAdventureService
{
    /// <summary>Some of them, by a number alone: the same for everybody. None is of a sort that is there already.</summary>
    public static List<BlessingCurseAdventureConfig> GetRandomBuff(BlessCurseOption option, int number, uint seed, IReadOnlyList<BlessingCurseAdventureConfig>? ignoreList = null)
    {
        var (rng, picked) = (new Rng(seed), new List<BlessingCurseAdventureConfig>());
        var left = Assets.Load<BlessingCurseAdventureCollection>()!.dataGroups.Where(row => row.option == option).ToList();
        while (picked.Count < number)
        {
            left.RemoveAll(row => picked.Concat(ignoreList ?? []).Any(known => known.sortType == row.sortType));
            if (left.Count == 0) break;
            picked.Add(rng.Pick(left));
        }
        return picked;
    }
}

public static partial class AdventureService
{
    /// <summary>All chance in the battle that the player chose last follows from it.</summary>
    internal static uint WeatherSeed => unchecked((uint)((Run.Season?.randomSeed ?? 0) * 1000 + Run.NodeSelected * 100 + Run.SlotSelected * 10));

    /// <summary>The weather of that battle: first what is good about it.</summary>
    public static List<BlessingCurseAdventureConfig> GetCurrentAdventureBlessing()
    {
        var (node, slot) = Selected;
        var station = GetSlotData(node, slot);
        if (station.slotType != AdventureSlotTypes.Battle) return [];
        var blessings = BlessingCurseAdventureService.GetRandomBuff(BlessCurseOption.Bless, station.Value(1), WeatherSeed + 1);
        return [.. blessings, .. BlessingCurseAdventureService.GetRandomBuff(BlessCurseOption.Curse, station.Value(2), WeatherSeed + 2, blessings)];
    }
}
