namespace Lanternhold.Tools;

/// <summary>
/// A new player on his way through the campaign: he fights, spends what it pays on research and on the hero, and tries again.
/// <code>dotnet run --project tools/balance -c Release -- career [last stage] [seed] [whose manner]</code>
/// A line for each stage that he wins for the first time.
/// </summary>
static class Career
{
    /// <summary>A battle, the oil for one where he has won before, and how long he looks around at home.</summary>
    const double battleTime = 360, oilTime = 1800, homeTime = 120;
    const int mostBattles = 600;

    static double time;

    public static void Run(int last, int seed, string player)
    {
        var own = Strength.Fresh with { Name = "career", Manner = Strength.Named(player).Manner };
        var folder = Directory.CreateTempSubdirectory("career").FullName;
        Console.WriteLine("| stage | battles, lost | day | research | hero: weapon, mount, coat | gold |\n|---|---|---|---|---|---|");
        var (stage, battles, lost, tries, spent) = (101001, 0, 0, 0, 0);
        var won = 0;
        while (battles < mostBattles)
        {
            // beaten twice in a row, he earns a little where he is sure to win
            var (chosen, isNew) = tries >= 2 && won > 0 && spent < 4 ? (won, false) : (stage, true);
            var line = "";
            var next = stage;
            var isWon = false;
            SmallPlayer.Play(chosen, own, (ulong)(seed * mostBattles + ++battles), before: () => Open(folder), after: victory =>
            {
                isWon = victory;
                Reward(chosen, victory);
                time += isNew ? battleTime : oilTime;
                // the first steps of research take seconds, and he stays for them
                for (var end = time + homeTime; time < end; time += 15)
                {
                    TimeService.Ask().Forget();
                    Host.Step();
                    Spend(own.Manner);
                }
                if (isNew && victory) (next, line) = (WorldMapService.GetNextStage(chosen), Tell());
            });
            if (!isNew) spent++;
            else if (isWon)
            {
                Console.WriteLine($"| {Name(stage)} | {battles}, {lost} | {time / 86400:0.0} | {line} |");
                (won, tries, spent) = (stage, 0, 0);
                if (stage == last) break;
                stage = next;
            }
            else (tries, lost, spent) = (tries + 1, lost + 1, 0);
        }
        Directory.Delete(folder, recursive: true);
    }

    static string Name(int stage) => $"{stage / 1000 % 100}-{stage % 1000}";

    static void Open(string folder)
    {
        Preferences.Open(folder);
        TimeService.Source = () => Task.FromResult<DateTime?>(new DateTime(2026, 1, 1).AddSeconds(time + Time.RealNow));
        TimeService.Ask().Forget();
    }

    static void Reward(int stage, bool isWon)
    {
        if (isWon) ModeService.SetStagePlayingAfterWinning(stage);
        FeatureService.CheckUnlockFeature(stage, isWon ? Condition.Win : Condition.Play);
        RewardsService.RecieveManyRewards(isWon ? ModeService.GetMapBonusReward(stage) : ModeService.GetWaveLoseBonusReward(stage, ModeService.CurrentWave), isShowPopup: false);
    }

    /// <summary>Always the cheapest thing that makes him stronger; who is clumsy takes the first that has a badge.</summary>
    static void Spend(Manner manner)
    {
        Player.Get<PlayerDailyQuest>().Fill();
        foreach (var errands in QuestService.Lists) errands.ClaimAll();
        IdleRewardService.Begin();
        IdleRewardService.UpgradeIdleRewardLevel();
        IdleRewardService.Claim();
        BuildingResearchTreeService.RefreshData();
        for (var bought = true; bought;)
        {
            bought = false;
            var worn = ItemService.GetAllEquips().Where(ItemService.CanUpgrade).MinBy(item => ItemService.GetResourceUpgrade(item)[0].number);
            var node = BuildingResearchTreeService.Unlock.Nodes.FirstOrDefault(BuildingResearchTreeService.IsReady)
                ?? BuildingResearchTreeService.Upgrade.Nodes.Where(BuildingResearchTreeService.IsReady).MinBy(node => BuildingResearchTreeService.GetCostRequire(node)[0].costNumber);
            if (BuildingResearchTreeService.GetAvailableTeamId() < 0) node = null;
            if (worn != null && (node == null || manner == Manner.Clumsy || ItemService.GetResourceUpgrade(worn)[0].number <= BuildingResearchTreeService.GetCostRequire(node)[0].costNumber)) bought = ItemService.UpgradeItem(worn);
            else if (node != null) bought = BuildingResearchTreeService.StartResearch(node);
        }
    }

    static string Tell()
    {
        var steps = BuildingResearchTreeService.Upgrade.Finished.Count();
        var hero = string.Join(", ", ItemService.GetAllEquips().Select(item => ItemService.Level(item) + 1));
        return $"{steps} steps, {BuildingResearchTreeService.Unlock.Finished.Count()} opened | {hero} | {MoneyService.GetMoney(MoneyType.Gold).number:0}";
    }
}
