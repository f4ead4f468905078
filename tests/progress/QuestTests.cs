using System.Globalization;

namespace Lanternhold.Tests;

public sealed class QuestTests : OwnFolder
{
    static PlayerDailyQuest Today => Player.Get<PlayerDailyQuest>();
    static PlayerWeeklyQuest Week => Player.Get<PlayerWeeklyQuest>();
    static PlayerAchievement Long => Player.Get<PlayerAchievement>();
    static float Gems => MoneyService.GetMoney(MoneyType.Gem).number;

    static void Begin()
    {
        Host.Start();
        TimeService.Ask().Forget();
        Today.Fill();
    }

    /// <summary>The player does whatever the list asks for.</summary>
    static void DoAll(PlayerBaseQuest list)
    {
        foreach (var quest in list.GetListQuest()) PublisherService.NotifyListener(quest.type, quest.required, list.Location);
    }

    static float GemsOf(IEnumerable<Reward> rewards) => rewards.Where(reward => (reward.resType, reward.resId) == (ResourceType.MoneyType, (int)MoneyType.Gem)).Sum(reward => reward.resNumber);

    [Fact]
    public void A_day_pays_its_errands_and_the_chests_that_open_with_them_once()
    {
        Begin();
        Assert.False(Today.ClaimAll());
        DoAll(Today);
        var (quests, chests) = (Today.GetListQuest(), Today.Chests);
        Assert.Equal(quests.Count, Today.CountWaiting());
        Assert.False(Today.Claim(chests[0]));
        var (before, all) = (Gems, GemsOf([.. quests.SelectMany(Today.GetRewards), .. chests.SelectMany(chest => chest.GetRewards())]));
        Assert.True(Today.Claim(quests[0]));
        Assert.False(Today.Claim(quests[0]));
        Assert.Equal(GemsOf(Today.GetRewards(quests[0])), Gems - before);
        Assert.True(Today.ClaimAll());
        Assert.Equal(all, Gems - before);
        DoAll(Today);
        Assert.False(Today.ClaimAll() || Today.Claim(chests[0]));

        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal((quests.Count, 0, 0), (Today.GetListQuest().Count, Today.ChestPoint, Today.CountWaiting()));
        Assert.False(MoneyService.ClaimDailyReward());
    }

    [Fact]
    public void What_was_done_but_not_collected_before_midnight_waits_at_home_once()
    {
        Begin();
        Scenes.Register(SceneConstant.HomeScene, () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
        DoAll(Today);
        var all = GemsOf([.. Today.GetListQuest().SelectMany(Today.GetRewards), .. Today.Chests.SelectMany(chest => chest.GetRewards())]);
        var before = Gems;
        UILoader.ShowModal(ModalKey.Quest).Forget();
        Host.Run(1);
        Button Shown(string name) => UILoader.TopModal!.Object.GetAll<Button>().First(button => button.Object.Name == name);
        var (claim, claimAll) = (Shown("claim"), Shown("claimAll"));
        claim.Click();
        claim.Click();
        var paid = Gems - before;
        Assert.InRange(paid, 1, all / 2);
        // the window still shows the old day
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        claim.Click();
        claimAll.Click();
        Assert.Equal(paid, Gems - before);
        Assert.True(MoneyService.ClaimDailyReward());
        Assert.Equal(all, Gems - before);
        Assert.False(MoneyService.ClaimDailyReward());
    }

    [Fact]
    public void The_lists_begin_once_however_late_their_notice_comes()
    {
        Home.Begin();
        FeatureService.SetUnlockFeature(FeatureType.Quest, 0, true);
        void ComeHome() => Features.Of(FeatureType.Quest)!.AtHome(new("home"));
        ComeHome();
        MoneyService.ClaimDailyReward();
        DoAll(Today);
        DoAll(Week);
        var (today, week) = (Today.CountWaiting(), Week.CountWaiting());
        Assert.True(today > 0 && week > 0);
        ComeHome();
        Assert.Equal((today, week, false), (Today.CountWaiting(), Week.CountWaiting(), MoneyService.ClaimDailyReward()));
    }

    [Fact]
    public void What_was_paid_stays_paid_when_the_game_starts_again()
    {
        void Start()
        {
            Host.Start();
            Preferences.Open(folder);
            TimeService.Ask().Forget();
            Today.Fill();
        }
        Start();
        DoAll(Today);
        var asked = Today.GetListQuest();
        Host.Step();
        var before = (Preferences.GetText("PlayerDailyQuest"), Preferences.GetText("PlayerMoney"));
        Today.Claim(asked[0]);
        // both are written with one step, so a kill finds both or neither
        Assert.Equal(before, (Preferences.GetText("PlayerDailyQuest"), Preferences.GetText("PlayerMoney")));
        Host.Step();
        Assert.True(before.Item1 != Preferences.GetText("PlayerDailyQuest") && before.Item2 != Preferences.GetText("PlayerMoney"));
        var gems = Gems;
        Start();
        Assert.Equal(asked.Select(quest => quest.id).Order(), Today.Quests.Select(quest => quest.id).Order());
        Assert.Equal(gems, Gems);
        Assert.False(Today.Claim(asked[0]));
        Assert.Equal((asked.Count - 1, 1), (Today.CountWaiting(), Today.ChestPoint));
    }

    [Fact]
    public void Only_what_the_player_can_do_is_asked_for()
    {
        Begin();
        Assert.All(Today.Quests, quest => Assert.True(quest.IsOpen));
        Assert.DoesNotContain(Today.Quests, quest => quest.questGoToType is QuestGoToType.Research or QuestGoToType.IdleReward);
        foreach (var feature in (FeatureType[])[FeatureType.BuildingResearch, FeatureType.ItemEquipment, FeatureType.IdleReward, FeatureType.CardEquipment]) FeatureService.SetUnlockFeature(feature, 0, true);
        var count = Today.Quests.Count();
        for (var stage = 101001; stage <= 101005; stage++) WorldMapService.SetStagePlayingAfterWinning(stage);
        Assert.InRange(Today.Quests.Count(), count + 1, GameConstant.DAILY_QUEST_MAX);
        Assert.Equal(Today.Quests.Count(), Today.Quests.DistinctBy(quest => quest.type).Count());
    }

    [Fact]
    public void Long_errands_go_on_with_the_next_step_and_have_counted_for_it()
    {
        Begin();
        BaseQuestData Shown() => Long.GetListQuest().Single(quest => quest.type == SubjectType.CampaignWin);
        PublisherService.NotifyListener(SubjectType.CampaignWin, 21);
        foreach (var required in (int[])[5, 20])
        {
            Assert.Equal(required, Shown().required);
            Assert.True(Long.Claim(Shown()));
        }
        Assert.Equal((60, 21, QuestState.Doing), (Shown().required, Long.GetProgress(Shown()), Long.GetState(Shown())));
    }

    [Theory]
    [InlineData("Bigger 5", "5", true)]
    [InlineData("Bigger 5", "4.9", false)]
    [InlineData("Equal 3", "3", true)]
    [InlineData("Equal 3", "4", false)]
    [InlineData("Smaller 2", "1.5", true)]
    [InlineData("Smaller 2", "3", false)]
    [InlineData("Bigger 4,Bigger 1", "4 1", true)]
    [InlineData("Bigger 4,Bigger 1", "4 0", false)]
    [InlineData("", "7", true)]
    [InlineData("Bigger 5", "", true)]
    public void An_errand_counts_what_it_is_particular_about(string conditions, string reported, bool counts)
    {
        var quest = new BaseQuestData
        {
            condition = [.. conditions.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(part => part.Split(' '))
                .Select(part => new QuestCondition { compare = Enum.Parse<CompareQuest>(part[0]), conditionValue = int.Parse(part[1]) })],
        };
        Assert.Equal(counts, quest.Takes([.. reported.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(value => float.Parse(value, CultureInfo.InvariantCulture))]));
    }

    [Fact]
    public void What_is_done_between_battles_is_reported_where_it_happens()
    {
        Begin();
        long Done(SubjectType subject) => Long.GetProgress(Long.Quests.First(quest => quest.type == subject));
        foreach (var money in (MoneyType[])[MoneyType.Gold, MoneyType.Gem, MoneyType.WeaponScroll]) MoneyService.SetOne(money, 1e5f);
        MoneyService.SubOne(MoneyType.Gem, 30);
        RewardsService.RecieveReward(new(MoneyType.Gold, 200));
        Assert.Equal((30, 200), (Done(SubjectType.SpendGem), Done(SubjectType.EarnGold)));

        var items = GachaService.Of(GachaMode.Item);
        items.OnGachaResource(GachaType.Premium, 10, items.GetPrice(GachaType.Premium, 10));
        Assert.Equal((10, 10), (Done(SubjectType.GachaEquipmentCount), Done(SubjectType.GachaEquipmentChestType)));

        var spent = Done(SubjectType.SpendGold);
        ItemService.Equip(1002, Rarity.Epic);
        Assert.True(ItemService.UpgradeItem(ItemService.GetEquip(ItemType.Weapon)!));
        Assert.Equal(1, Done(SubjectType.UpgradeWeapon));
        Assert.True(Done(SubjectType.SpendGold) > spent && Done(SubjectType.EquipmentReachRarity) > 0);

        var card = CardService.GetAllCard().First(card => card.rarity == Rarity.Epic).id;
        RewardsService.RecieveReward(new(ResourceType.Card, card, 50));
        Assert.True(CardService.UpgradeCard(CardService.GetCard(card)!));
        Assert.Equal((1, 1), (Done(SubjectType.OwnedCardReachRarity), Done(SubjectType.UpgradeCard)));
    }

    [Fact]
    public void The_way_to_an_errand_leads_to_its_window_or_says_what_opens_it()
    {
        Begin();
        Scenes.Register(SceneConstant.HomeScene, () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
        void Go(QuestGoToType goTo)
        {
            UILoader.ShowModal(ModalKey.Quest).Forget();
            Host.Run(1);
            GoToService.QuestGoTo(goTo).Forget();
            Host.Run(1);
        }
        Go(QuestGoToType.GachaCard);
        Assert.IsType<ScreenQuest>(UILoader.TopModal);
        FeatureService.SetUnlockFeature(FeatureType.CardEquipment, 0, true);
        Go(QuestGoToType.GachaCard);
        Assert.Equal(2, Assert.IsType<ScreenCard>(UILoader.TopModal).tabs.current);
        Go(QuestGoToType.GoCampaign);
        Assert.Equal(ModalKey.PreBattle, UILoader.TopModal!.Object.Name);
    }

    [Fact]
    public void Battles_report_in_one_go_after_each_night()
    {
        using var battle = Battle.Start();
        long Done(SubjectType subject) => Long.GetProgress(Long.Quests.First(quest => quest.type == subject));
        battle.Build(34001, level: 3);
        battle.GoNight();
        battle.Enemy(11001);
        battle.Enemy(11009);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        Assert.Equal(0, Done(SubjectType.KillEnemyTotal));
        battle.Run(3);
        Assert.Equal((2, 1, 2), (Done(SubjectType.KillEnemyTotal), Done(SubjectType.KillEnemy11001), Done(SubjectType.UpgradeBuilding)));
    }

    /// <summary>He closes the window each evening after the same upgrade, and begins that day anew.</summary>
    [Fact]
    public void A_day_that_is_played_again_after_the_window_was_closed_counts_once()
    {
        var counts = new List<long>();
        for (var times = 0; times < 3; times++)
        {
            using var battle = Battle.Start(101002, player: () => Preferences.Open(folder));
            counts.Add(Long.GetProgress(Long.Quests.First(quest => quest.type == SubjectType.UpgradeBuilding)));
            battle.Run(3);
            if (times == 0) battle.WinNight();
            battle.Build(34001, level: 2);
        }
        Assert.Equal([0, counts[1], counts[1]], counts);
    }

    /// <summary>What the collections say fits together.</summary>
    [Fact]
    public void Every_errand_has_a_text_and_a_picture()
    {
        Begin();
        foreach (var location in EnumService.Values<QuestLocation>().Where(location => location != QuestLocation.All))
        {
            var quests = QuestService.All.Single(list => list.Location == location).Line.Quests;
            Assert.NotEmpty(quests);
            Assert.Equal(quests.Length, quests.DistinctBy(quest => quest.id).Count());
            foreach (var quest in quests)
            {
                Assert.False(quest.GetDescription().Contains('#'), $"{location} {quest.id}: {quest.type} has no text");
                Assert.True(Pictures.Get(quest.sprite) != null, $"{location} {quest.id}: there is no picture {quest.sprite}");
            }
        }
    }
}
