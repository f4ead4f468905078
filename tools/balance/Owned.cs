namespace Lanternhold.Tools;

/// <summary>
/// How hard the stages of a map are for somebody with all that he owned when he came there, and what of it helps how much.
/// <code>dotnet run --project tools/balance -c Release -- owned FOLDER [stages] [seeds] [whose manner] [factors]</code>
/// With factors, 1,1.5,2, it tries stronger enemies instead.
/// The folder is that of <see cref="Days"/>.
/// </summary>
static class Owned
{
    /// <summary>What he has to leave at home.</summary>
    static readonly (string Name, bool Perks, string[] Records)[] without =
    [
        ("all that he has", true, []), ("without helpers", true, ["PlayerPet"]), ("without cards", true, ["PlayerCard"]), ("without perks", false, []), ("without any", false, ["PlayerPet", "PlayerCard"]),
    ];

    public static void Run(string folder, string wish, int seeds, string player, string factors)
    {
        List<(string Name, Action<string> Bring)> ways = factors == ""
            ? [.. without.Select(way => (way.Name, (Action<string>)(save => Borrow(save, way.Perks, way.Records))))]
            : [.. factors.Split(',').Select(factor => ($"x {factor}", (Action<string>)(save => { Borrow(save); Harder(float.Parse(factor) - 1); })))];
        var own = Strength.Fresh with { Name = "owned", Manner = Strength.Named(player).Manner, Steps = Strength.Named(player).Steps, Sees = Strength.Named(player).Sees };
        Console.WriteLine($"| stage | {string.Join(" | ", ways.Select(way => way.Name))} | whose damage | the last night's |\n|---|{string.Concat(ways.Select(_ => "---|"))}---|---|");
        foreach (var stage in Balance.Stages(wish))
        {
            var save = Days.Place(folder, stage);
            if (!Directory.Exists(save)) continue;
            var (damage, last) = (new Dictionary<string, float>(), new Dictionary<string, float>());
            var cells = ways.Select(way =>
            {
                var battles = Enumerable.Range(1, seeds).Select(seed => SmallPlayer.Play(stage, own, (ulong)seed, before: () => Begin(way, save), after: _ => End(way))).ToList();
                foreach (var fault in battles.Select(battle => battle.Fault).Where(fault => fault != "").Distinct()) Console.Error.WriteLine($"{stage}, {way.Name}: {fault}");
                return Table.Won(battles);
            }).ToList();

            void Begin((string, Action<string> Bring) way, string save)
            {
                way.Bring(save);
                EventGamePlayManager.Listen(EventName.GamePlay.StartNight, static () => dusk = StatisticInGameService.GetDealDamageStatistic());
            }

            void End((string, Action<string>) way)
            {
                if (way != ways[0]) return;
                Count(damage, []);
                Count(last, dusk);
            }

            Console.WriteLine($"| {Table.Name(stage)} | {string.Join(" | ", cells)} | {Shares(damage)} | {Shares(last)} |");
        }
    }

    static string Shares(Dictionary<string, float> damage) => string.Join(", ", damage.OrderByDescending(static one => one.Value).Select(one => $"{one.Key} {100 * one.Value / damage.Values.Sum():0} %"));

    static Dictionary<string, DealDamageStatistic> dusk = [];

    /// <summary>Adds who has done how much in the battle that ends, since some had done that.</summary>
    static void Count(Dictionary<string, float> damage, Dictionary<string, DealDamageStatistic> before)
    {
        foreach (var (key, done) in StatisticInGameService.GetDealDamageStatistic())
        {
            var source = key.Split('_') switch { ["hero", ..] or ["perk", ..] => "hero", ["ally", ..] => "soldiers", ["building", ..] => "buildings", ["pet", ..] => "helpers", _ => "favors" };
            damage[source] = damage.GetValueOrDefault(source) + done.dealDamage - (before.GetValueOrDefault(key)?.dealDamage ?? 0);
        }
    }

    static void Harder(float more)
    {
        var isOn = false;
        EventGamePlayManager.Listen(EventName.GamePlay.StartNight, () =>
        {
            if (isOn) return;
            isOn = true;
            foreach (var stat in (RPGStatType[])[RPGStatType.Health, RPGStatType.Attack]) LastingBonuses.Add(ways, Whom.IsGloam, stat, new(RPGStatModType.TotalPercent, more));
        });
    }

    static readonly object ways = new();
    static readonly string copy = Directory.CreateTempSubdirectory("owned").FullName;
    static Dictionary<int, ItemPerkConfig[]> perks = [];

    static Owned() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Directory.Delete(copy, recursive: true);

    /// <summary>A copy, so that the next battle begins with the same.</summary>
    public static void Borrow(string save, bool withPerks = true, params string[] left)
    {
        foreach (var file in Directory.GetFiles(copy)) File.Delete(file);
        File.Copy(Path.Combine(save, "preferences.json"), Path.Combine(copy, "preferences.json"));
        Preferences.Open(copy);
        foreach (var record in left) Preferences.Delete(record);
        Home.Open();
        var items = ItemService.GetAllId().Select(id => ItemService.GetWeaponConfig(id)!).ToList();
        if (perks.Count == 0) perks = items.ToDictionary(item => item.id, item => item.perkConfigs);
        foreach (var item in items) item.perkConfigs = withPerks ? perks[item.id] : [];
    }
}
