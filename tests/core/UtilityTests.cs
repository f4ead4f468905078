using System.Globalization;
using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

public class UtilityTests
{
    public UtilityTests() => CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("en");

    [Theory]
    [InlineData(15600, RoundingType.Rounding, 1, "15K")]
    [InlineData(15600, RoundingType.NotRounding, 1, "15.6K")]
    [InlineData(9999.5, RoundingType.Rounding, 0, "10K")]
    [InlineData(9999.4, RoundingType.Rounding, 0, "9999")]
    [InlineData(5_000_000, RoundingType.Rounding, 1, "5000K")]
    [InlineData(12345678, RoundingType.NotRounding, 2, "12.35M")]
    [InlineData(2.5e9, RoundingType.Rounding, 1, "2B")]
    [InlineData(-20000, RoundingType.Rounding, 1, "-20000")]
    public void Amounts_are_written_short(double value, RoundingType rounding, int decimals, string text) => Assert.Equal(text, U.FormatNumber(value, rounding, decimals));

    [Theory, InlineData(1280, "1,280"), InlineData(99_999, "99,999"), InlineData(150_000, "150K"), InlineData(3_250_000, "3.25M")]
    public void Windows_write_amounts_out_as_long_as_they_are_short(double amount, string text) => Assert.Equal(text, U.FormatAmount(amount));

    [Theory]
    [InlineData(9_999, "9,999")]
    [InlineData(10_000, "10K")]
    [InlineData(999_999, "1000K")]
    [InlineData(1_250_000_000, "1.25B")]
    [InlineData(150_000_000_000, "150B")]
    public void Ranks_write_amounts_their_own_way(long amount, string text) => Assert.Equal(text, U.MoneyConvert(amount));

    [Fact]
    public void Values_are_coloured_fractions_as_percents() => Assert.Equal("<color=#FF0000>15.6</color>", U.GetValueLocalize(-.156f, "%", "FF0000"));

    [Theory]
    [InlineData("", 0)]
    [InlineData("a+b*c", 16)]
    [InlineData("(a + b) * c / -4", -9)]
    [InlineData("a*1.5-2-1", 12)]
    public void Formulas_compute_with_base_bonus_and_level(string formula, float value) => Assert.Equal(value, U.CalculatorStatFormula(formula, bonus: 2, baseValue: 10, level: 3));

    [Theory]
    [InlineData("a+")]
    [InlineData("(a")]
    [InlineData("a b")]
    [InlineData("x*2")]
    public void A_broken_formula_is_named(string formula) => Assert.Contains(formula, Assert.Throws<FormatException>(() => U.CalculatorStatFormula(formula, 1, 1, 1)).Message);

    [Fact]
    public void All_formulas_of_the_collections_can_be_read()
    {
        var formulas = Assets.Below("Collection").SelectMany(path => Regex.Matches(Assets.Load<string>(path)!, "\"formula\": *\"([^\"]+)\"")).Select(m => m.Groups[1].Value).Distinct().ToList();
        Assert.NotEmpty(formulas);
        Assert.All(formulas, formula => new Formula(formula));
    }

    [Fact]
    public void Power_counts_attack_eight_times_and_rarity_a_tenth()
    {
        var stats = new RPGStatCollection();
        stats.CreateStat<RPGAttribute>(RPGStatType.Attack).StatBaseValue = 100;
        stats.CreateStat<RPGVital>(RPGStatType.Health).StatBaseValue = 2000;
        Assert.Equal(3639, U.GetPower(stats, 3));
    }

    [Fact]
    public void Whole_weights_give_whole_chances()
    {
        Host.Start();
        var picks = new int[3];
        for (var i = 0; i < 10000; i++) picks[U.GachaIndex([1, 0, 3]).Index]++;
        Assert.InRange(picks[0], 2300, 2700);
        Assert.Equal(0, picks[1]);
        Assert.Equal([(0, Roll.Picked), (0, Roll.Full), (0, Roll.Full)], new[] { U.GachaIndex([0]), U.GachaIndex([]), U.GachaIndex([.5f, .5f]) });
        Host.End();
    }

    [Theory]
    [InlineData(59, "59s", "59s")]
    [InlineData(60, "1m 0s", "1m")]
    [InlineData(3600, "1h 0m 0s", "1h 0m")]
    [InlineData(89_999, "24h 59m 59s", "24h 59m")]
    [InlineData(90_060, "1d 1h 1m", "1d 1h 1m")]
    [InlineData(-125, "-5s", "-5s")]
    public void Countdowns_read(long seconds, string text, string coarse) => Assert.Equal((text, coarse), (TimeUtils.ToTimeSpanString2(seconds), TimeUtils.ToTimeSpanString3(seconds)));

    [Fact]
    public void A_day_ends_with_its_last_second()
    {
        static long At(string date) => TimeUtils.TotalSecondTimeStamp(DateTime.Parse(date, CultureInfo.InvariantCulture));
        long old = At("2024-03-05 10:00:00"), last = At("2024-03-05 23:59:59");
        Assert.Equal(last, TimeUtils.NextMidNightTimeStamp(old));
        Assert.Equal((false, true), (TimeUtils.IsNextDay(old, last), TimeUtils.IsNextDay(old, last + 1)));
        Assert.Equal([0, 1, 1, 2], new[] { last - 1, last, last + 86399, last + 86400 }.Select(now => TimeUtils.GetDayCount(old, now)));
    }

    [Fact]
    public void Ids_hold_mode_map_and_number()
    {
        Assert.Equal((2, 5, 7), (U.GetMode(205007), U.GetMap(205007), U.GetStageId(205007)));
        Assert.Equal([5, 13, 1], new[] { 105003, 201001, 112000 - 12000 }.Select(U.GetMapPassed));
        Assert.True(U.IsMainBuilding(31004) && !U.IsBoss(100000) && U.IsBoss(100001));
    }

    [Fact]
    public void A_unit_is_what_its_template_or_one_that_it_is_like_says()
    {
        Assert.True(U.IsMeleeTroop(21005) && U.IsRangeTroop(22005) && !U.IsMeleeTroop(22005) && !U.IsMeleeTroop(24001) && !99999.Is(UnitTag.Melee));
        Assert.Equal([34001, 34009], BattleManager.TowerList.Where(static tower => tower < 34900));
        Assert.Equal([35002, 35006, 35007], BattleManager.WallList.Except(BattleManager.SmallWallList));
    }

    [Fact]
    public void A_saved_text_comes_back_and_nothing_else_is_read()
    {
        var bytes = TextRecord.Write("é" + new string('x', 200));
        Assert.Equal("0001000000FFFFFFFF01000000000000000601000000CA01C3A9", Convert.ToHexString(bytes.AsSpan(0, 26)));
        Assert.Equal("é" + new string('x', 200), TextRecord.Read(bytes));
        foreach (var damaged in new[] { [], bytes[..^1], [.. bytes, 11], bytes[1..] }) Assert.Throws<InvalidDataException>(() => TextRecord.Read(damaged));
    }

    [Fact]
    public void The_nearest_that_count_are_found_beyond_those_that_do_not()
    {
        Host.Start();
        var units = Enumerable.Range(0, 20).Select(i =>
        {
            var unit = new SceneObject($"unit {i}") { Position = new Vector2(i * .1f, 0), Layer = 10 };
            new SceneObject("body", unit) { Layer = 10 }.Add<CircleCollider>();
            return unit.Add<PoolingComponent>();
        }).ToList();
        Host.Step();
        var found = U.GetNearTargets(Vector2.Zero, 5, 1 << 10, 3, new List<PoolingComponent>(), unit => units.IndexOf(unit) >= 12);
        Assert.Equal(units[12..15], found);
        Host.End();
    }

    [Theory]
    [InlineData("<color=#FF0000>Admin</color>", "Admin")]
    [InlineData("<co<color=#FF0000>lor=#00FF00>Admin</co</color>lor>", "Admin")]
    [InlineData(" Pim\nhas written: \u202Eyou owe me\u200B ", "Pim has written: you owe me")]
    [InlineData("<3 lamps > 2", "<3 lamps > 2")]
    [InlineData(null, "")]
    public void What_others_have_written_is_shown_as_words_alone(string? written, string shown) => Assert.Equal(shown, U.Plain(written));
}
