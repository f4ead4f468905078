using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Buildings that are built and raised for nothing.</summary>
abstract class Works : FavorBase
{
    /// <summary>Keep, fences and fields have a pace of their own.</summary>
    internal static List<BuildingDataContainer> Raisable =>
        Standing(static building => !building.Is(UnitTag.Castle) && !building.Is(UnitTag.SmallWall) && !building.Is(UnitTag.Farm) && !building.isDependency && !building.IsHighest);
}

/// <summary>So many for the whole battle, each as soon as it can be.</summary>
abstract class LimitedWorks(int count) : Works
{
    readonly int count = count;

    protected abstract List<BuildingDataContainer> Next { get; }

    /// <summary>That each grows at once.</summary>
    protected virtual int Levels => 1;

    /// <summary>Close to the keep first, and outside of the gate only when nothing else is free.</summary>
    protected static List<BuildingDataContainer> Near(Func<BuildingDataContainer, bool> wanted) =>
        [.. Plots(wanted).OrderBy(static plot => Vector2.DistanceSquared(plot.UnitTransform.Position, Keep.UnitTransform.Position)).ThenBy(static plot => plot.UniqueId)];

    /// <summary>Places that are there or still come, without those for which earlier ones of the kind wait. On the last day nobody counts on new ones.</summary>
    public static int PlacesFor<T>(Func<BuildingDataContainer, bool> wanted) where T : LimitedWorks =>
        (ModeService.IsMaxWave() ? Plots(wanted).Count : BuildingService.PlacesToCome().Count(wanted)) - FavorService.Taken<T>().Sum(static works => works.count - works.Saved.built);

    protected override void OnInit() => Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, () => Soon().Forget($"The works of {this}"));
    protected override void OnPick() => Build();
    protected override void OnStartDay() => Build();

    /// <summary>When what was just built has opened its places.</summary>
    async Task Soon()
    {
        await Wait.Frames(2, SceneLoadAsync.WhileScene);
        Build();
    }

    void Build()
    {
        while (Saved.built < count && Next is [var next, ..])
        {
            Saved.built++;
            Raise(next, Levels);
        }
    }
}

[Favor(112, Rare, Epic), Needs(Need.TowerPlaces)]
sealed class FreeTowers(int count) : LimitedWorks(count)
{
    public const int Tower = 34001;
    public static bool IsMeant(BuildingDataContainer plot) => plot.UnitId == Tower;
    protected override List<BuildingDataContainer> Next => Near(IsMeant);
    protected override int Levels => 2;
}

[Favor(113, Rare, Epic), Needs(Need.Nights | Need.HousePlaces)]
sealed class FreeHouses(int count) : LimitedWorks(count)
{
    public static bool IsMeant(BuildingDataContainer plot) => plot.Is(UnitTag.House);
    protected override List<BuildingDataContainer> Next => Near(IsMeant);
    protected override int Levels => 2;
}

[Favor(127, Rare), Needs(Need.Nights | Need.SmallHouses)]
sealed class NextHousesGrow(int count) : LimitedWorks(count)
{
    protected override List<BuildingDataContainer> Next => SmallHouses;
}

/// <summary>While the keep is young, all around it builds itself.</summary>
[Favor(112, Unique), Needs(Need.FirstPlaces)]
sealed class FreeBeginning() : LimitedWorks(int.MaxValue)
{
    public static List<BuildingDataContainer> Places => Keep.Level > 1 ? [] : Plots(static plot => !plot.Is(UnitTag.Castle) && !plot.Is(UnitTag.SmallWall) && !plot.Is(UnitTag.Farm));
    protected override List<BuildingDataContainer> Next => Places;
}

[Favor(127, Epic), Needs(Need.Nights | Need.SmallHouses)]
sealed class HousesGrowOvernight(int count) : Works
{
    protected override void OnStartDay() { foreach (var house in SmallHouses.Take(count)) Raise(house); }
}

[Favor(127, Unique), Needs(Need.Mornings | Need.Growing)]
sealed class AllGrowsOvernight(int count) : Works
{
    protected override void OnStartDay() { foreach (var building in Raisable.Take(count)) Raise(building); }
}

[Favor(222, Unique), Needs(Need.Growing)]
sealed class SurpriseWorks(int count) : Works
{
    protected override void OnPick()
    {
        var left = Raisable;
        for (var i = 0; i < count && U.GetRandomAndRemove(left) is { } building; i++) Raise(building);
    }
}

// ---- buildings that become others

/// <summary>Loft, hall and mill become houses, and the hero likes a full purse.</summary>
[Favor(123, Unique)]
sealed class GrandLandlord(float attack, float health, int most, int house, int first, int second, int third) : RichLandlord(attack, health, most)
{
    protected override void OnInit()
    {
        base.OnInit();
        // before they get their levels back
        if (Saved.isGiven) Replace();
    }

    protected override void OnPick() => Replace();
    void Replace() { foreach (var old in (int[])[first, second, third]) BuildingService.Replace(old, house); }
}

[Favor(124, Unique), Needs(Need.WickTowers | Need.Mornings)]
sealed class StoneForWood(int silver, int old, int better) : FavorBase
{
    public override FavorNow? Now => FavorNow.Morning(silver);

    /// <summary>By so much they strike harder than the old ones would.</summary>
    protected override float PartIn(in Hit hit) => hit.Attacker is BuildingDataContainer tower && tower.UnitId == better ? Math.Max(0, 1 - AttackOf(old, tower) / AttackOf(better, tower)) : 0;
    static float AttackOf(int kind, BuildingDataContainer tower) => BuildingService.GetBaseStatWithType(BuildingService.CurrentSet, kind, tower.Level, 0, EnumBase.BuildingStatTypeInCsv.Attack);

    protected override void OnInit() { if (Saved.isGiven) OnPick(); }
    protected override void OnPick() => BuildingService.Replace(old, better);
    protected override void OnStartDay() => Pay(silver, Keep);
    public override float NextMorning => silver;
}

// ---- houses and silver that strengthen the hero by night

abstract class Landlord : FavorBase
{
    /// <summary>The hero; nobody outside of a battle.</summary>
    protected static IEnumerable<UnitBattleInterface> Lord => LastingBonuses.Everybody.Where(Whom.IsHero);

    protected void Add(RPGStatType stat, Func<float> bonus) =>
        LastingBonuses.Add(this, static unit => Whom.IsHero(unit) && LastingBonuses.IsNight, stat, RPGStatModType.BasePercent, _ => bonus());
}

[Favor(123, Rare), Needs(Need.Houses)]
sealed class LandlordOfHouses(float attack, float health, int step) : Landlord
{
    public override FavorNow? Now => FavorNow.Stronger(RPGStatType.Attack, Felt(Lord, RPGStatType.Attack, attack * (Houses.Count / step)));
    public override float[] Told(float[] values) => [Felt(Lord, RPGStatType.Attack, attack), Felt(Lord, RPGStatType.Health, health), .. values[2..]];

    protected override void OnInit()
    {
        Add(RPGStatType.Attack, () => attack * (Houses.Count / step));
        Add(RPGStatType.Health, () => health * (Houses.Count / step));
    }
}

/// <summary>What is in the purse at dusk counts for the whole night, but only so much of it: the rest is for building.</summary>
[Favor(123, Epic), Needs(Need.NoPurse)]
class RichLandlord(float attack, float health, int most) : Landlord
{
    int kept;

    public override int LikedSilver => most;
    public override string Kept => Texts.Get("battle", "kept_blows", U.FormatPercent(Stronger));
    public override FavorNow? Now => FavorNow.Stronger(RPGStatType.Attack, Stronger);
    public override float[] Told(float[] values) => [Felt(Lord, RPGStatType.Attack, attack), Felt(Lord, RPGStatType.Health, health), .. values[2..]];

    float Stronger => Felt(Lord, RPGStatType.Attack, attack * (LastingBonuses.IsNight ? kept : Counted));
    int Counted => (int)Math.Clamp(EconomyInGameService.coinInGamePlay, 0, most);

    protected override void OnInit()
    {
        Hear(EventName.GamePlay.FinishDay, () => kept = Counted);
        Add(RPGStatType.Attack, () => attack * kept);
        Add(RPGStatType.Health, () => health * kept);
    }
}

abstract class HomeAdvantage(RPGStatType stat, float part) : Landlord
{
    public override FavorNow? Now => FavorNow.Stronger(stat, Felt(Lord, stat, part * Houses.Count));
    public override float[] Told(float[] values) => [Felt(Lord, stat, part), .. values[1..]];
    protected override void OnInit() => Add(stat, () => part * Houses.Count);
}

[Favor(125, Rare), Needs(Need.Houses)] sealed class HealthyHome(float part) : HomeAdvantage(RPGStatType.Health, part);
[Favor(125, Epic), Needs(Need.Houses)] sealed class StrongHome(float part) : HomeAdvantage(RPGStatType.Attack, part);
