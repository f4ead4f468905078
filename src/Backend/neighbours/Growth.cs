namespace Lanternhold.Online;

/// <summary>What a hero can do who played each day for so many days. Neighbours have a share of it, and nobody can have much more.</summary>
sealed record Growth(int Day, double Power, double BossDamage, double Rarity, double Level)
{
    static IReadOnlyList<Growth> Rows => Content.Rows<Growth>("neighbour_growth");

    /// <summary>Three times what a year brings: whoever played alone brings his hero along.</summary>
    public static long MostPower => 3 * (long)Rows[^1].Power;

    /// <summary>
    /// What a hero of that power and his whole hold do to a boss in one fight: with the best mount for it, and else with what two weeks bring, over a hundred times his power.
    /// All members of a guild together stay within what its board can count.
    /// </summary>
    public static long MostDamage(long power) => Math.Min(400 * power, 60 * MostPower);

    public static Growth After(double days)
    {
        var next = Rows.FirstOrDefault(row => row.Day >= days) ?? Rows[^1];
        var last = Rows.LastOrDefault(row => row.Day < days) ?? Rows[0];
        var part = next.Day > last.Day ? Math.Clamp((days - last.Day) / (next.Day - last.Day), 0, 1) : 1;
        double Between(double from, double to) => from + (to - from) * part;
        return new(next.Day, Between(last.Power, next.Power), Between(last.BossDamage, next.BossDamage), Between(last.Rarity, next.Rarity), Between(last.Level, next.Level));
    }
}
