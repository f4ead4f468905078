using System.Globalization;
using System.Text.RegularExpressions;

namespace Lanternhold.Tools;

/// <summary>What things are worth in Glowstones: the list in docs/balance.md, which is read where the tool is started.</summary>
static partial class Worth
{
    static readonly Dictionary<int, float> list = Read(File.ReadAllText("docs/balance.md").Split("## What things are worth")[1].Split("\n## ")[0]);

    /// <summary>All that a player has earned since he began, without what he has spent again. What a stall has no more wares for is worth nothing.</summary>
    public static float OfEarned(params PackFamily[] stalls)
    {
        var most = stalls.SelectMany(stall => stall.Packs).GroupBy(pack => (int)pack.idCurrency).ToDictionary(group => group.Key, group => group.Sum(pack => pack.currencyNumber * pack.purchaseList[0].purchaseCount));
        var money = Player.Get<PlayerMoney>();
        return money.EarnDict.Sum(earned => list.GetValueOrDefault(earned.Key) * Math.Clamp((float)(earned.Value - money.SpentDict.GetValueOrDefault(earned.Key)), 0, most.GetValueOrDefault(earned.Key, float.MaxValue)));
    }

    /// <summary>All that ever came in, gold by what it buys at that strength; snacks, which battles drop, and the money of feasts aside.</summary>
    public static double OfAll() => Player.Get<PlayerMoney>().EarnDict.Where(static earned => earned.Key is < 700 or (int)MoneyType.PetEgg or (int)MoneyType.PetPassiveStone or (int)MoneyType.PetPassiveLockStone)
        .Sum(static earned => earned.Value * list.GetValueOrDefault(earned.Key) / (earned.Key == 0 ? U.GetPowerAt(WorldMapCollection.All.GetMileStone(WorldMapService.GetStageMaxReached())) : 1));

    /// <summary>A gift, without what is no currency.</summary>
    public static double Of(IEnumerable<Reward> rewards) => rewards.Where(static reward => reward.resType == ResourceType.MoneyType).Sum(static reward => reward.resNumber * list.GetValueOrDefault(reward.resId));

    static Dictionary<int, float> Read(string page)
    {
        var found = new Dictionary<int, float>();
        foreach (Match row in Row().Matches(page))
        {
            // "5, 10, 10" are the worths of the first, the second and all further things
            var worths = row.Groups[1].Value.Split(", ").Select(Number).ToList();
            var things = Ids().Matches(row.Groups[2].Value).Select(ids => ids.Groups[1].Value).ToList();
            for (var i = 0; i < things.Count; i++)
                foreach (var id in things[i].Split(", ")) found[int.Parse(id)] = worths[Math.Min(i, worths.Count - 1)];
        }
        return found;
    }

    static float Number(string text) => text.Split('/').Select(part => float.Parse(part, CultureInfo.InvariantCulture)).Aggregate(static (all, part) => all / part);

    [GeneratedRegex(@"^\| ([\d./, ]+) \| (.*) \|$", RegexOptions.Multiline)]
    private static partial Regex Row();

    [GeneratedRegex(@"\(([\d, ]+)\)")]
    private static partial Regex Ids();
}
