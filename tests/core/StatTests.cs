/*
 * Checks the arithmetic of stats: the order in which modifiers count, which of them stack, and how
 * shared modifiers, linked stats and limits reach a value. Most tests build their stats with the
 * Stat helper and compare the result with a number worked out by hand. The limits are static and
 * shared, so the test that changes them puts them back.
 */
namespace Lanternhold.Tests;

public class StatTests
{
    /// <summary>
    /// Updates once, after the last modifier is in, so what the tests read holds all of them.
    /// </summary>
    static RPGAttribute Stat(float baseValue, params RPGStatModifier[] modifiers)
    {
        var stat = new RPGAttribute { StatBaseValue = baseValue };
        foreach (var modifier in modifiers) stat.AddModifier(modifier);
        stat.UpdateModifiers();
        return stat;
    }

    [Fact]
    public void Percents_of_the_base_come_first_then_additions_then_percents_of_the_total()
    {
        var stat = Stat(100, new(RPGStatModType.TotalAdd, 5), new(RPGStatModType.BasePercent, .2f), new(RPGStatModType.BaseAdd, 10),
            new(RPGStatModType.TotalPercent, .5f), new(RPGStatModType.BasePercent, .1f));
        // 100 and 30 percent are 130, plus 10 is 140, half as much again is 210, and the last 5
        // make 215. Were the 5 added before the total percent, it would be 217.5.
        Assert.Equal(215, stat.StatValue);
    }

    /// <summary>
    /// The two that stack make .2. Alone, .15 is less and changes nothing; .3 is more and takes the
    /// place of the sum, giving 130 and not 150.
    /// </summary>
    [Theory]
    [InlineData(.15f, 120)]
    [InlineData(.3f, 130)]
    public void A_modifier_that_does_not_stack_counts_only_where_it_beats_the_sum(float alone, float value) =>
        Assert.Equal(value, Stat(100, new(RPGStatModType.BasePercent, .1f), new(RPGStatModType.BasePercent, .1f), new(RPGStatModType.BasePercent, alone, stacks: false)).StatValue);

    [Fact]
    public void A_new_value_of_a_shared_modifier_reaches_all_who_hold_it()
    {
        var card = new RPGStatModifier(RPGStatModType.BaseAdd, 10);
        RPGAttribute one = Stat(100, card), other = Stat(50, card), left = Stat(10, card);
        left.RemoveModifier(card);
        left.UpdateModifiers();
        // Nobody calls UpdateModifiers after this: the new value itself must reach both holders,
        // and no longer the stat that gave the card back.
        card.Value = 20;
        Assert.Equal([120, 70, 10], new[] { one, other, left }.Select(s => s.StatValue));
    }

    [Fact]
    public void A_linked_stat_follows_with_whole_numbers_from_the_next_change()
    {
        RPGAttribute health = Stat(100), damage = Stat(129);
        health.AddLinker(new(damage, .1f));
        // Linking alone changes nothing yet. At the next update of damage a tenth of 129, 12.9, is
        // cut to 12.
        Assert.Equal(100, health.StatValue);
        damage.UpdateModifiers();
        Assert.Equal(112, health.StatValue);
    }

    [Fact]
    public void Health_never_reads_above_its_full_value()
    {
        var health = new RPGVital { StatBaseValue = 150 };
        health.SetCurrentValueToMax();
        // The current value was 150 and is not set again; lowering the full value is enough.
        health.StatBaseValue = 100;
        Assert.Equal(100, health.StatCurrentValue);
    }

    [Fact]
    public void Stats_stay_within_their_limits()
    {
        StatLimits.Set(new() { dataGroups = [new() { type = RPGStatType.CritChance, minValue = 0, maxValue = 1 }] });
        var stats = new RPGStatCollection();
        stats.CreateStat<RPGAttribute>(RPGStatType.CritChance).StatBaseValue = .9f;
        stats.AddStatModifier(RPGStatType.CritChance, new RPGStatModifier(RPGStatModType.BaseAdd, .4f), update: true);
        Assert.Equal(1, stats.GetValue(RPGStatType.CritChance));
        StatLimits.Enabled = false;
        // The sum of 1.3 was never cut itself, so it shows again as soon as limits are off.
        Assert.Equal(1.3f, stats.GetValue(RPGStatType.CritChance));
        // Other tests read the same limits, so they are switched on and loaded from the assets
        // again.
        StatLimits.Enabled = true;
        StatLimits.Set(Assets.Load<LimitStatConfig>());
    }

    [Fact]
    public void A_delivery_folds_to_one_modifier_of_each_kind()
    {
        var delivery = new RpgStatModifierDelivery();
        delivery.AddModifier(RPGStatType.Attack, [new(RPGStatModType.BasePercent, .1f), new(RPGStatModType.BaseAdd, 5), new(RPGStatModType.BasePercent, .2f, stacks: false)]);
        var (type, modifiers) = Assert.Single(delivery.GetFixDuplicate().Groups);
        // Three modifiers become two: the percents .1 and .2 are one of .3, and the 5 stands
        // beside it.
        Assert.Equal((RPGStatType.Attack, .3f, 5f), (type, modifiers[0].Value, modifiers[1].Value));
    }
}
