using System.Reflection;

namespace Lanternhold.Tests;

/// <summary>What is paid and what it brings belong to one change of the save: whenever the game is killed, the player has the price or the goods.</summary>
public sealed class PaidTests
{
    static readonly MethodInfo get = typeof(Player).GetMethod(nameof(Player.Get))!;

    static readonly PlayerRecord[] none = [];

    static PlayerRecord[] Records() => [.. typeof(Player).Assembly.GetTypes().Where(type => type.GetCustomAttribute<KeptAttribute>() != null).Select(type => (PlayerRecord)get.MakeGenericMethod(type).Invoke(null, none)!)];

    /// <summary>Lets steps end until one has saved something, and names what it changed without saving that.</summary>
    static List<string> Lost(PlayerRecord[] records, int steps)
    {
        string[] Texts() => [.. records.Select(record => Preferences.GetText(record.Key))];
        var before = Texts();
        while (steps-- > 0 && Texts().SequenceEqual(before)) Host.Run(1 / 60f);
        // balances of 0 are only noted
        DataPlayer.GetAllData();
        return [.. records.Where(record => Json.Write(record) != Preferences.GetText(record.Key)).Select(record => record.Key)];
    }

    [Theory, InlineData("2026-01-01 12:00"), InlineData("2026-11-01 12:00")]
    public void All_that_a_purchase_changes_is_saved_with_it(string day)
    {
        Home.Begin();
        Home.OpenAll();
        Home.GoTo(day);
        foreach (var money in Enum.GetValues<MoneyType>().Where(money => money >= 0 && !MoneyService.IsBenefit(money))) MoneyService.SetOne(money, 100_000);
        foreach (var id in (int[])[1001, 1001, 1001, .. ItemService.GetAllId().Where(id => ItemService.ItemTypeEnum(id) == ItemType.Hero)]) Player.Get<PlayerItem>().AddNewItem(id, Rarity.Common);
        // films are over at once
        MoneyService.SetOne(MoneyType.RemoveAds, 1);
        Player.Get<PlayerDailyQuest>().Fill();
        foreach (var list in QuestService.Lists) foreach (var quest in list.Quests) PublisherService.NotifyListener(quest.type, quest.required);
        ShopTests.Find(1001);
        GrowthFunds.Quest.StartTime();
        GuildPlace.Set(10, isLeader: true);
        AdventureStalls.Here = 1;

        var deeds = new List<(string Name, Action Do)>();
        foreach (var node in BuildingResearchTreeService.Upgrade.Nodes.Where(BuildingResearchTreeService.IsReady).Take(2))
        {
            deeds.Add(($"research {node.id}", () => BuildingResearchTreeService.StartResearch(node)));
            deeds.Add(($"end of research {node.id}", () => BuildingResearchTreeService.SkipResearch(node)));
        }
        foreach (var family in PackFamilies.All.Append(BuildingResearchPackService.Packs).Where(family => family.Feast is not { } feast || EventService.IsActiveEvent(feast)))
        {
            if (family.Together != null) deeds.Add(($"{family.Source} together", () => family.Together?.Do()));
            foreach (var pack in family.Packs) deeds.Add(($"{family.Source} {pack.id}", () => family.Purchase(pack)));
            foreach (var gift in family.Milestones) deeds.Add(($"{family.Source} gift {gift.mileStone}", () => family.Claim(gift)));
            if (family is RolledPackFamily rolled) deeds.Add(($"{family.Source} roll", rolled.Roll));
        }
        foreach (var fund in GrowthFunds.All)
        {
            deeds.Add(($"fund {fund.Name}", fund.Purchase));
            deeds.Add(($"gifts of fund {fund.Name}", () => fund.ClaimAll()));
        }
        foreach (var list in QuestService.Lists) deeds.Add(($"errands {list.Location}", () => list.ClaimAll()));
        deeds.AddRange(
        [
            ("wheel", () => LuckyWheelService.Spin()), ("wheel ten times", () => LuckyWheelService.Spin(10)), ("gift", FreeRewardService.Watch), ("gifts for time", () => PlayRewardService.ClaimAll()),
            ("gifts at once", PlayRewardService.ClaimInstantly), ("rent in advance", IdleRewardService.QuickClaim), ("rent for a film", IdleRewardService.QuickClaim),
            ("rent for a ticket", () => IdleRewardService.ClaimWithSkipTicket()), ("higher rent", () => IdleRewardService.UpgradeIdleRewardLevel()), ("rent card", IdleCard.Purchase),
            ("drawn items", () => Draw(GachaMode.Item)), ("drawn cards", () => Draw(GachaMode.Card)),
        ]);

        static void Draw(GachaMode mode) => GachaService.Of(mode).OnGachaResource(GachaType.Premium, 10, GachaService.Of(mode).GetPrice(GachaType.Premium, 10));

        var records = Records();
        Assert.Empty(Lost(records, 1));
        var (faults, idle) = (new List<string>(), new List<string>());
        foreach (var (name, act) in deeds)
        {
            // each on a day of its own
            Player.Change<PlayerShop>().handshakes = 0;
            Host.Run(.1f);
            var before = DataPlayer.GetAllData();
            act();
            faults.AddRange(Lost(records, 1).Select(key => $"{name}: {key} is not saved"));
            if (DataPlayer.GetAllData() == before)
            {
                Host.Run(.6f);
                if (UILoader.TopModal is ScreenConfirm question) question.buttonYes.Click();
                if (UILoader.TopModal is ScreenBuyMultiple many) many.buyButton.Click();
                faults.AddRange(Lost(records, 40).Select(key => $"{name}: {key} is not saved"));
            }
            if (DataPlayer.GetAllData() == before) idle.Add(name);
            UILoader.RemoveAllModals();
        }
        Assert.Equal("", string.Join('\n', faults.Distinct()));
        Assert.True(idle.Count < deeds.Count / 9, $"{idle.Count} of {deeds.Count} did nothing: {string.Join(", ", idle)}");
    }
}
