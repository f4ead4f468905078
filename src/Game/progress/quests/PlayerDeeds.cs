namespace Lanternhold;

/// <summary>What earlier versions counted. The long errands take it over once, together with what other records know of those days.</summary>
[Kept(DataPlayerType.PlayerDeeds)]
public sealed class PlayerDeeds : PlayerRecord
{
    [Key("0")] public Dictionary<string, long> counts = [];

    /// <summary>Enemies sent to bed, by their kinds.</summary>
    [Key("1")] public Dictionary<int, long> kills = [];

    /// <summary>Its key is the last one: all that it asks was read before.</summary>
    public override void OnLoad()
    {
        if (counts.Count + kills.Count == 0) return;
        foreach (var subject in (SubjectType[])[SubjectType.SpawnTroopInBattle, SubjectType.UpgradeBuilding, SubjectType.ReceiveIdleReward])
            Report(subject, counts.GetValueOrDefault($"{subject}"));
        Report(SubjectType.KillEnemyTotal, kills.Values.Sum());
        foreach (var (unit, count) in kills) Report((SubjectType)unit, count, unit);

        var money = Player.Get<PlayerMoney>();
        Report(SubjectType.SpendGold, money.SpentDict.GetValueOrDefault((int)MoneyType.Gold));
        Report(SubjectType.SpendGem, money.SpentDict.GetValueOrDefault((int)MoneyType.Gem));
        Report(SubjectType.EarnGold, money.EarnDict.GetValueOrDefault((int)MoneyType.Gold));
        Report(SubjectType.EarnGem, money.EarnDict.GetValueOrDefault((int)MoneyType.Gem));
        Report(SubjectType.Login, Player.Get<PlayerTime>().GetDayLogin());
        Report(SubjectType.CampaignWin, Player.Get<PlayerWorldMap>().stageInfoDataDict.Values.Sum(stage => stage.passedCount));
        Report(SubjectType.GachaEquipmentCount, Player.Get<PlayerGacha>().AllCount);
        Report(SubjectType.GachaEquipmentChestType, Player.Get<PlayerGacha>().GachaPremiumCount, (int)GachaType.Premium);
        Report(SubjectType.GachaCardCount, Player.Get<PlayerGachaCard>().AllCount);

        foreach (var card in Player.Get<PlayerCard>().dataList) Report(SubjectType.OwnedCardReachRarity, 1, (int)(CardService.GetCardInfo(card.id)?.rarity ?? 0));
        foreach (var item in Player.Get<PlayerItem>().dataList) ItemDeeds.OnRarity(item, QuestLocation.Achievement);
        ItemDeeds.OnWear(QuestLocation.Achievement);
        counts.Clear();
        kills.Clear();
    }

    /// <summary>What the records below cannot report themselves: they do not know of errands.</summary>
    public override void OnBegin()
    {
        EventManager.Listen(EventName.Time.DayPlayed, () => PublisherService.NotifyListener(SubjectType.Login));
        EventManager.Listen(MoneyService.Earned, change => Tell(change, SubjectType.EarnGold, SubjectType.EarnGem));
        EventManager.Listen(MoneyService.Spent, change => Tell(change, SubjectType.SpendGold, SubjectType.SpendGem));

        static void Tell(MoneyChange change, SubjectType gold, SubjectType gem)
        {
            var (money, amount) = change;
            if (money is MoneyType.Gold or MoneyType.Gem) PublisherService.NotifyListener(money == MoneyType.Gold ? gold : gem, (int)amount);
        }
    }

    static void Report(SubjectType subject, double value, params ReadOnlySpan<float> conditions) =>
        PublisherService.NotifyListener(subject, (int)value, QuestLocation.Achievement, conditions);
}
