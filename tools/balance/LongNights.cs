namespace Lanternhold.Tools;

/// <summary>
/// Small players live through the Longest Night by the game's own rules, without a film or a handshake: they do their errands, open their doors and turn
/// ten plates at once whenever they can.
/// <code>dotnet run --project tools/balance -c Release -- winter [players]</code>
/// </summary>
static class LongNights
{
    const int many = 10;

    /// <summary>What a winter thing is worth, by its rarity: the list in docs/balance.md has it as one that can be named beforehand.</summary>
    static readonly float[] things = [30, 90, 270, 800];

    static readonly DateTime begin = new(2026, 12, 18, 18, 0, 0);

    public static void Run(int players)
    {
        Console.WriteLine("| a day | worth | turns | winter things |\n|---|---|---|---|");
        foreach (var (name, share) in ((string, float)[])[("half an hour", 1), ("a quarter of an hour", .6f)])
        {
            var lives = Enumerable.Range(1, players).Select(seed => Live(share, (ulong)seed)).ToList();
            Console.WriteLine($"| {name} | {lives.Average(life => life.Worth):0} | {lives.Average(life => life.Turns):0} | {lives.Average(life => life.Things):0.0} |");
        }
    }

    /// <param name="share">Of the errands of a day.</param>
    static (float Worth, int Turns, int Things) Live(float share, ulong seed)
    {
        Host.Start(seed);
        DataPlayer.InitNew();
        Workshop.OpenAll();
        var (errands, packs) = (Player.Get<PlayerChristmasDailyQuest>(), PackFamilies.ChristmasPacks);
        for (var day = 0; day < 14; day++)
        {
            Home.Open(begin.AddDays(day));
            MoneyService.ClaimDailyReward();
            if (ChristmasService.Today is >= 0 and var door) ChristmasService.Open(ChristmasService.Days[door]);
            foreach (var pack in packs.Packs.Where(pack => packs.GetWay(pack)?.purchaseType == PurchaseType.Free).ToList()) packs.Purchase(pack);
            foreach (var errand in errands.GetListQuest().Where(_ => Rng.Game.Chance(share))) PublisherService.NotifyListener(errand.type, errand.required, errands.Location);
            errands.ClaimAll();
            while (MoneyService.IsEnoughMoney(ChristmasService.GetRollCost(many))) ChristmasService.Roll(many);
        }
        var won = Player.Get<PlayerChristmasRoll>().rewardDict;
        var found = ChristmasService.Plates.Where(plate => plate.IsItem).Select(plate => (plate.reward.resRarity, Count: won.GetValueOrDefault(plate.id))).ToList();
        var life = (Earnings.Left(PackFamilies.ChristmasEquipment, PackFamilies.ChristmasMaterial) + found.Sum(thing => things[thing.resRarity] * thing.Count), won.Values.Sum(), found.Sum(thing => thing.Count));
        Host.End();
        return life;
    }
}
