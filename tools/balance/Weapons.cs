namespace Lanternhold.Tools;

/// <summary>
/// The table of weapons in docs/balance.md: the same player with each of them, plain and of the first level, on the same stage.
/// <code>dotnet run --project tools/balance -c Release -- weapons [stage] [seeds] [player] [weapons]</code>
/// </summary>
static class Weapons
{
    public static void Run(int stage, int seeds, string player, string only)
    {
        Host.Start();
        List<int> all = [.. ItemService.GetAllId().Where(id => ItemService.ItemTypeEnum(id) == ItemType.Weapon && (only == "" || only.Split(',').Contains($"{id}")))];
        Host.End();
        var rows = all.ConvertAll(weapon => Try(weapon, stage, seeds, Strength.Named(player)));
        var median = rows.Select(row => row.Damage).Order().ElementAt(rows.Count / 2);
        Console.WriteLine("| weapon | nights held | damage a minute | beside the median |\n|---|---|---|---|");
        foreach (var (name, nights, damage) in rows.OrderByDescending(row => row.Damage)) Console.WriteLine($"| {name} | {nights:0.0} | {damage:0} | {damage / median:0.00} |");
    }

    static (string Name, float Nights, float Damage) Try(int weapon, int stage, int seeds, Strength strength)
    {
        var (name, nights, damage, seconds) = ("", 0f, 0f, 0f);
        for (var seed = 1; seed <= seeds; seed++)
        {
            var battle = SmallPlayer.Play(stage, strength, (ulong)seed, before: () => ItemService.Equip(weapon), after: _ =>
            {
                name = $"{weapon} {ItemService.GetNameLocalize(weapon)}";
                damage += StatisticInGameService.GetDealDamageStatistic().Where(record => record.Key.StartsWith("hero")).Sum(record => record.Value.dealDamage);
            });
            if (battle.Fault != "") Console.WriteLine($"{name}, seed {seed}: {battle.Fault}");
            nights += battle.Nights.Count - (battle.Won ? 0 : 1);
            seconds += battle.Nights.Sum(night => night.Seconds);
        }
        return (name, nights / seeds, damage / seconds * 60);
    }
}
