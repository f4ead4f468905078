using static Lanternhold.EnumBase.Rarity;
using static Lanternhold.Whom;

namespace Lanternhold;

[Favor(116, Rare, Epic, Unique), Favor(213, Rare, Epic), Needs(Need.Nights | Need.Wishes)]
sealed class SilverNow(int silver) : FavorBase
{
    public override FavorNow? Now => FavorNow.Purse(silver);
    protected override void OnPick() => Pay(silver, Hero);
}

/// <summary>Silver that is wanted back on a later morning.</summary>
/// <param name="part">No more than that of what such a morning brings.</param>
abstract class Loan(int silver, int debt, int nights, float part) : FavorBase
{
    /// <summary>What is read once the cards have gone, and when it is paid.</summary>
    protected abstract (string Due, string Paid) Words { get; }

    /// <summary>As it stood when the night began; by day it grows with the houses.</summary>
    float due;

    bool IsLastNight => Nights + 1 == nights;

    protected float Due => MathF.Min(debt, MathF.Floor(IncomeService.PayOfNight * part));

    public override FavorNow? Now => FavorNow.Purse(silver);
    public override float NextMorning => !IsLastNight ? 0 : -(LastingBonuses.IsNight ? due : Due);

    protected override void OnPick() => Pay(silver, Hero);
    // once the cards of the morning have gone: it would lie on them
    protected override void OnInit() => Hear(EventName.GamePlay.MorningTold, () =>
    {
        if (IsLastNight) Tell(Words.Due, Due);
        else if (Nights == nights && due > 0) Tell(Words.Paid, due);
    });

    void Tell(string words, float silver) => UILoader.ShowNotificationWithIcon($"{GetLocalizeName()}: {Texts.Get("favor", words, silver)}", GetIconPath());

    protected override void OnStartNight() => due = Due;
    protected override void OnFinishNight() { if (Nights == nights) EconomyInGameService.SubCoinFavor(due); }
}

/// <summary>Friends lend it: never more than half of a morning, so that the day can be played.</summary>
[Favor(223, Unique), Needs(Need.Wishes | Need.DueDay)]
sealed class FriendlyLoan(int silver, int debt, int nights) : Loan(silver, debt, nights, .5f) { protected override (string, string) Words => ("loan_due", "loan_paid"); }

/// <summary>The next morning lends most of what it has: with the rest there is still something to choose on it.</summary>
[Favor(258, Legendary), Needs(Need.Mornings | Need.Wishes)]
sealed class TomorrowsProblem(int silver) : Loan(silver, int.MaxValue, 1, 2 / 3f)
{
    protected override (string, string) Words => ("advance_due", "advance_paid");
    public override float[] Told(float[] values) => [values[0], Due, .. values[2..]];
}

// ---- each morning

/// <summary>Buildings that stand pay in the morning.</summary>
abstract class MorningRent(Func<BuildingDataContainer, bool> pays, int silver) : DueMornings
{
    protected override IEnumerable<(BuildingDataContainer, float)> Dues() => Standing(pays).Select(building => (building, (float)silver));
}

[Favor(114, Rare), Needs(Need.Halls | Need.Nights | Need.Wishes)] sealed class RentOfHalls(int silver) : MorningRent(IsHall, silver);
[Favor(114, Epic), Needs(Need.WickTowers | Need.Nights | Need.Wishes)] sealed class RentOfTowers(int silver) : MorningRent(static building => building.UnitId == FreeTowers.Tower, silver);
[Favor(114, Unique), Needs(Need.Nights | Need.Wishes)] sealed class RentOfAll(int silver) : MorningRent(RebuildFund.IsHouse, silver);

[Favor(126, Rare, Epic), Needs(Need.Troops | Need.Nights | Need.Wishes)]
sealed class Breakfast(float chance, int silver) : FavorBase
{
    /// <summary>By day; who falls in the night is back for breakfast.</summary>
    float expected;

    /// <summary>Nobody pays a part of a silver.</summary>
    float Expected => MathF.Round(BattleManager.allyList.Count * chance * silver);

    public override FavorNow? Now => FavorNow.Morning(Expected);
    public override bool IsUnfelt => IsLittle(BattleManager.allyList.Count * chance * silver);
    public override float NextMorning => LastingBonuses.IsNight ? expected : expected = Expected;

    protected override void OnStartDay()
    {
        foreach (var troop in BattleManager.allyList) if (U.IsTrigger(chance)) Pay(silver, troop);
    }
}

[Favor(126, Unique), Needs(Need.Halls | Need.Nights | Need.Wishes)]
sealed class PayDay(int silver, int troops) : DueMornings
{
    protected override IEnumerable<(BuildingDataContainer, float)> Dues() => Standing(IsHall).Select(hall => (hall, (float)(silver * (hall.SquadSize / troops))));
}

/// <summary>On the next morning, and no other. Word of it gets round, so more guests come that night, and whatever falls is mended from it.</summary>
[Favor(233, Legendary), Needs(Need.Nights | Need.Wishes)]
sealed class RebuildFund(int silver, int mending, float more) : InBed
{
    /// <summary>By day what fell last night still counts as fallen: that was paid for.</summary>
    float Left => Math.Max(0, silver - mending * Standing(static building => BattleManager.IsNight && IsHouse(building) && building.buildingData.isDie).Count);

    float lost;

    public override FavorNow? Now => FavorNow.Morning(silver);
    public override float NextMorning => IsTonight ? Left : 0;
    public override float LostToRuins => lost;
    protected override float PartWith(BuildingDataContainer? next) => IsTonight ? -more : 0;

    protected override void OnInit()
    {
        base.OnInit();
        Hear(EventName.GamePlay.BuildingDie, fallen => { if (IsTonight && fallen is BuildingDataContainer building && IsHouse(building)) Catch.Say(this, fallen, "silver", $"−{mending}"); });
    }

    protected override void OnFinishNight()
    {
        lost = Nights == 1 ? silver - Left : 0;
        if (Nights == 1) Pay(Left, Keep);
    }

    /// <summary>Fences and fields are too many.</summary>
    internal static bool IsHouse(BuildingDataContainer building) => !building.Is(UnitTag.SmallWall) && !building.Is(UnitTag.Farm);
}

/// <summary>Houses earn more. The sign above them says so, too.</summary>
[Favor(113, Unique), Favor(238, Legendary), Needs(Need.Houses | Need.Nights | Need.Wishes)]
sealed class RentDay(float part) : FavorBase
{
    readonly IncomeSourceContainer shown = new() { value = part, type = IncomeSourceContainer.Percent };

    public override FavorNow? Now => FavorNow.Morning(Houses.Sum(static house => house.GetStat(RPGStatType.Income)) * Felt(Houses, RPGStatType.Income, part));
    public override float[] Told(float[] values) => [Felt(Houses, RPGStatType.Income, part), .. values[1..]];

    protected override void OnInit()
    {
        LastingBonuses.Add(this, static unit => unit.Is(UnitTag.House), RPGStatType.Income, new(RPGStatModType.BasePercent, part));
        shown.source = this;
        IncomeService.Add(IncomeType.House, shown);
    }

    // houses pay it themselves
    protected override void OnFinishNight() => OnPay(Houses.Where(static house => !house.buildingData.isDie).Sum(house => part * house.Stats!.GetStat(RPGStatType.Income)!.StatBaseValue));

    protected override void OnRemove() => IncomeService.Remove(IncomeType.House, shown);
}

// ---- when somebody falls

[Favor(115, Rare), Needs(Need.Nights | Need.Wishes)]
sealed class HeroInsurance(int silver) : FavorBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.HeroDie, () => Pay(silver, Hero));
}

/// <summary>Once a night for each: some get up and fall again.</summary>
abstract class Insurance(Func<UnitBattleInterface, bool> covers, int silver) : FavorBase
{
    readonly HashSet<UnitBattleInterface> paid = [];

    protected override void OnInit() => Hear(EventName.GamePlay.BuildingDie, fallen => { if (covers(fallen) && paid.Add((fallen as BuildingWallRenderInBattle)?.Main ?? fallen)) Pay(silver, fallen); });
    protected override void OnStartNight() => paid.Clear();
}

[Favor(115, Epic), Needs(Need.Incomes | Need.Nights | Need.Wishes)] sealed class HarvestInsurance(int silver) : Insurance(static fallen => fallen.Is(UnitTag.Income), silver);
[Favor(115, Unique), Needs(Need.Nights | Need.Wishes)] sealed class FullInsurance(int silver) : Insurance(static _ => true, silver);

/// <summary>Whom the hero puts to bed may leave something.</summary>
[Favor(119, Unique), Favor(235, Legendary), Needs(Need.Nights | Need.Wishes)]
sealed class FindersKeepers(float chance, int silver) : FavorBase
{
    protected override void OnInit() => HearHero(UnitEventName.Kill, hit => { if (Rng.Game.Chance(chance)) Pay(silver, hit.defender); });
}

// ---- gold, with the rewards of the victory

[Favor(101, Rare, Unique), Favor(227, Unique), Needs(Need.Gold)]
sealed class GoldenVictory(float gold) : FavorBase
{
    readonly Reward reward = new(MoneyType.Gold, gold);

    protected override void OnPick()
    {
        SoundManager.PlaySoundGamePlay("silver_rain");
        PoolService.Spawn("GamePlay/Favor/gold_rain", Hero.UnitTransform.Position, parent: Hero.UnitTransform);
    }

    protected override void OnInit() => ModeService.AddBonusRewardFromFavor(reward);
    protected override void OnRemove() => ModeService.RemoveBonusRewardFromFavor(reward);
}

/// <summary>More for each night.</summary>
[Favor(101, Epic), Needs(Need.Gold | Need.Nights)]
sealed class GoldenNights(float gold) : FavorBase
{
    readonly Reward reward = new(MoneyType.Gold, 0);

    protected override void OnInit() => Hear(EventName.GamePlay.WinWave, () =>
    {
        reward.resNumber = gold * Nights;
        ModeService.AddBonusRewardFromFavor(reward);
    });

    protected override void OnRemove() => ModeService.RemoveBonusRewardFromFavor(reward);
}
