using static Lanternhold.EnumBase.HalloweenMiningCellType;

namespace Lanternhold.Tools;

/// <summary>
/// Small players live through Pumpkin Night by the game's own rules, without a handshake. Who has half an hour a day comes twice and does all errands,
/// who has half of that once, and does most of them. Some dig whole floors, others two thirds or half of them, and all keep back what a sleeper costs.
/// <code>dotnet run --project tools/balance -c Release -- mine [players]</code>
/// </summary>
static class Diggers
{
    /// <summary>So many fields of a floor may stay as they are.</summary>
    static readonly int[] leaves = [0, 10, 17];

    /// <summary>From so many fields on a tool is worth it.</summary>
    const int worthSniff = 24, worthBang = 30;

    /// <summary>An errand elsewhere is done with this chance by who has little time.</summary>
    const float hurried = .6f;

    static readonly DateTime begin = new(2026, 10, 19, 8, 0, 0);

    /// <summary>So many sleepers a day are polished once more, for a film.</summary>
    const int polishes = 3;

    static int polished;

    public static void Run(int players)
    {
        Console.WriteLine("| a day | worth | floors | pickaxes | pumpkins | gold rushes | fund |\n|---|---|---|---|---|---|---|");
        foreach (var (name, visits, films) in ((string, int, bool)[])[("half an hour", 2, false), ("with films", 2, true), ("a quarter of an hour", 1, false)])
        {
            var lives = Enumerable.Range(1, players).Select(seed => Live(visits, films, (ulong)seed)).ToList();
            Console.WriteLine($"| {name} | {lives.Average(life => life.Worth):0} | {lives.Average(life => life.Floors):0} | {lives.Average(life => life.Pickaxes):0} | {lives.Average(life => life.Pumpkins):0} | {lives.Average(life => life.Rushes):0.0} | {lives.Average(life => Math.Min(1, life.Fund)) * 100:0} % |");
        }
    }

    sealed record Life(float Worth, int Floors, float Pickaxes, float Pumpkins, int Rushes, float Fund);

    static Life Live(int visits, bool films, ulong seed)
    {
        Host.Start(seed);
        DataPlayer.InitNew();
        Workshop.OpenAll();
        var rushes = 0;
        for (var day = 0; day < 14; day++)
            for (var visit = 0; visit < visits; visit++)
            {
                Home.Open(begin.AddDays(day).AddHours(24 / visits * visit));
                HalloweenMiningService.Enter();
                if (visit == 0) BeginDay(visits == 2 ? 1 : hurried, films);
                MoneyService.ClaimDailyReward();
                rushes += Dig(leaves[(int)seed % leaves.Length]);
                Player.Get<PlayerHalloweenDailyQuest>().ClaimAll();
                while (MoneyService.GetMoney(MoneyType.HalloweenMinerTicket).number >= 1 || HalloweenLuckyMinerService.IsFree) HalloweenLuckyMinerService.Transport();
                Player.Get<PlayerHalloweenAchievement>().ClaimAll();
                rushes += Dig(leaves[(int)seed % leaves.Length]);
            }
        var fund = (PointFund)GrowthFunds.Halloween;
        var filled = (float)fund.GetProgress() / fund.Growths[^1].mileStone;
        fund.ClaimAll();
        var life = new Life(Earnings.Left(PackFamilies.HalloweenExchange), HalloweenMiningService.GetMiningLevel() - 1, (float)Player.Get<PlayerMoney>().SpentDict[(int)MoneyType.HalloweenPickaxe],
            Has(MoneyType.HalloweenPumpkin), rushes, filled);
        Host.End();
        return life;
    }

    static void BeginDay(float share, bool films)
    {
        PublisherService.NotifyListener(SubjectType.Login);
        foreach (var (deed, count) in ((SubjectType, int)[])[(SubjectType.CampaignWin, 2), (SubjectType.KillEnemyTotal, 150), (SubjectType.ReceiveIdleReward, 2)])
            if (Rng.Game.Chance(share)) PublisherService.NotifyListener(deed, count);
        Player.Get<PlayerHalloweenDailyQuest>().ClaimAll();
        // he has seen them
        MoneyService.SetOne(MoneyType.TrialRemoveAds, films ? 1 : 0);
        polished = films ? 0 : polishes;
        foreach (var family in (PackFamily[])[PackFamilies.HalloweenMornings, PackFamilies.HalloweenToday, PackFamilies.HalloweenPickaxes, PackFamilies.HalloweenCarts])
            foreach (var pack in family.Packs.Where(pack => family.GetWay(pack)?.purchaseType is PurchaseType.Free || films && family.GetWay(pack)?.purchaseType is PurchaseType.Ads).ToList()) family.Purchase(pack);
    }

    static int Has(MoneyType money) => (int)MoneyService.GetMoney(money).number;

    static bool IsStatue(HalloweenMiningCellData cell) => cell.cellType is StatueSmall or StatueMedium or StatueBig;

    static bool IsCover(HalloweenMiningCellData cell) => cell.cellType is Ground or X2RewardGround or GoldRushGround or HardObject;

    /// <summary>Until he has nothing left to dig with. Tells how many gold rushes he met.</summary>
    static int Dig(int left)
    {
        var rushes = 0;
        while (true)
        {
            // a press a second
            Home.Clock++;
            TimeService.Ask().Forget();
            if (HalloweenMiningService.GetHalloweenStatueDataCache() != null) HalloweenMiningService.ClaimStatue(isPolishedAgain: polished++ < polishes);
            if (MoneyService.GetMoney(MoneyType.TrialRemoveAds).number > 0 && HalloweenMiningService.GetListCellData().Find(cell => cell.cellType == DailyIAA) is { } film) HalloweenMiningService.TakeFilm(film);
            var cells = HalloweenMiningService.GetListCellData();
            var open = cells.Where(HalloweenMiningService.IsCellActive).ToList();
            var covers = open.FindAll(IsCover);
            if (HalloweenMiningService.GetActiveMiningDataType() == HalloweenMiningDataType.GoldRush)
            {
                if (covers.Count > 0 && HalloweenMiningService.GetGoldRushTimeLeft() > 0) HalloweenMiningService.TryMineCell(Rng.Game.Pick(covers));
                else { HalloweenMiningService.StopGoldRushAndClaimReward(); rushes++; }
                continue;
            }
            var tool = Has(MoneyType.HalloweenBoosterRadar) > 0 && covers.Count > worthSniff ? MoneyType.HalloweenBoosterRadar
                : Has(MoneyType.HalloweenBoosterDynamite) > 0 && covers.Count > worthBang ? MoneyType.HalloweenBoosterDynamite : MoneyType.None;
            if (tool != MoneyType.None) { HalloweenMiningService.UseBooster(tool, Rng.Game.Pick(covers).positionId); continue; }

            var (statue, gate) = (cells.Find(IsStatue), open.Find(cell => cell.cellType == Gate));
            var price = statue == null ? 0 : (int)HalloweenMiningService.GetRequireToMining(statue.cellType).number;
            var hasEnough = covers.Count <= left || Has(MoneyType.HalloweenPickaxe) <= price;
            if (gate != null && (hasEnough || Has(MoneyType.HalloweenPickaxe) == 0)) { HalloweenMiningService.TryMineCell(gate); continue; }
            if (statue != null && hasEnough && open.Contains(statue) && Has(MoneyType.HalloweenPickaxe) >= price) { HalloweenMiningService.TryMineCell(statue); continue; }
            if (Has(MoneyType.HalloweenPickaxe) < 1 || covers.Count == 0) return rushes;
            HalloweenMiningService.TryMineCell(Choose(covers, open, statue));
        }
    }

    /// <summary>What helps first, then the rest of a sleeper, what was smelled, rocks, and anything.</summary>
    static HalloweenMiningCellData Choose(List<HalloweenMiningCellData> covers, List<HalloweenMiningCellData> open, HalloweenMiningCellData? statue)
    {
        if (open.Find(cell => cell.cellType is Miner or BoosterRadar or BoosterDynamite) is { } helper) return helper;
        if (statue != null)
        {
            List<int> places = [.. HalloweenMiningService.Board.GetListFillPositionId(statue.positionId, 2, 2)];
            var over = covers.FindAll(cover => places.Contains(cover.positionId));
            if (over.Count > 0 && over.Count < places.Count) return over[0];
        }
        var smelled = HalloweenMiningService.GetListRadarPreview();
        return covers.Find(cover => smelled.Contains(cover.positionId)) ?? covers.Find(cover => cover.cellType == HardObject) ?? Rng.Game.Pick(covers);
    }
}
