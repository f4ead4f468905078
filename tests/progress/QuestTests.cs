namespace Lanternhold.Tests;

public sealed class QuestTests
{
    static PlayerDailyQuest Today => Player.Get<PlayerDailyQuest>();
    static PlayerWeeklyQuest Week => Player.Get<PlayerWeeklyQuest>();
    static PlayerAchievement Long => Player.Get<PlayerAchievement>();
    static (float Gold, float Gems) Purse => (MoneyService.GetMoney(MoneyType.Gold).number, MoneyService.GetMoney(MoneyType.Gem).number);

    static void Begin()
    {
        Host.Start();
        TimeService.Ask().Forget();
        QuestService.Begin();
    }

    /// <summary>As if the player had done whatever the list asks for.</summary>
    static void DoAll(PlayerBaseQuest quests)
    {
        foreach (var quest in quests.Quests) quests.baseQuest[quest.id] = quest.Kind!.Total - quest.required;
    }

    [Fact]
    public void A_day_pays_forty_glowstones_for_errands_and_twenty_from_chests_and_pays_them_once()
    {
        Begin();
        var quests = Today.Quests.ToList();
        Assert.Equal(8, quests.DistinctBy(quest => quest.kind).Count());
        Assert.False(Today.Claim(quests[0]) || Today.ClaimAll());
        DoAll(Today);
        Assert.Equal(8, Today.CountWaiting());
        Assert.True(Today.Claim(quests[0]));
        Assert.False(Today.Claim(quests[0]));
        Assert.Equal((50, 5), Purse);
        Assert.False(Today.Claim(Today.Chests[0]));
        Assert.True(Today.ClaimAll());
        Assert.Equal((8 * 50 + 150 + 250 + 400, 40 + 20), Purse);
        Assert.False(Today.ClaimAll() || Today.Claim(Today.Chests[0]));
        Assert.Equal(8, Player.Get<PlayerDeeds>().GetTotal(SubjectType.CompleteDailyQuest));

        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal((8, 0, 0), (Today.Quests.Count(), Today.ChestPoint, Today.CountWaiting()));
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
        UILoader.ShowModal(ModalKey.Quest).Forget();
        Host.Run(1);
        Button Shown(string name) => UILoader.TopModal!.Object.GetAll<Button>().First(button => button.Object.Name == name);
        var (claim, all) = (Shown("claim"), Shown("claimAll"));
        claim.Click();
        claim.Click();
        Assert.Equal((50, 5), Purse);
        // the window still shows the old day
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        claim.Click();
        all.Click();
        Assert.Equal((50, 5), Purse);
        Assert.True(MoneyService.ClaimDailyReward());
        Assert.Equal((8 * 50 + 150 + 250 + 400, 40 + 20), Purse);
        Assert.False(MoneyService.ClaimDailyReward());
    }

    [Fact]
    public void What_was_paid_stays_paid_when_the_game_starts_again()
    {
        var folder = Directory.CreateTempSubdirectory("lanternhold").FullName;
        try
        {
            void Start()
            {
                Host.Start();
                Preferences.Open(folder);
                TimeService.Ask().Forget();
                QuestService.Begin();
            }
            Start();
            DoAll(Today);
            var asked = Today.Quests.ToList();
            Host.Step();
            var before = (Preferences.GetText("PlayerDailyQuest"), Preferences.GetText("PlayerMoney"));
            Today.Claim(asked[0]);
            // both are written with one step, so a kill finds both or neither
            Assert.Equal(before, (Preferences.GetText("PlayerDailyQuest"), Preferences.GetText("PlayerMoney")));
            Host.Step();
            Assert.True(before.Item1 != Preferences.GetText("PlayerDailyQuest") && before.Item2 != Preferences.GetText("PlayerMoney"));
            Start();
            Assert.Equal(asked.Select(quest => quest.id), Today.Quests.Select(quest => quest.id));
            Assert.Equal((50, 5), Purse);
            Assert.False(Today.Claim(asked[0]));
            Assert.Equal(7, Today.CountWaiting());
        }
        finally
        {
            Host.End();
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void Only_what_the_player_can_do_is_asked_for()
    {
        Begin();
        Assert.DoesNotContain(Today.Quests.Concat(Week.Quests), quest => quest.Kind!.questGoToType != null);
        foreach (var feature in (FeatureType[])[FeatureType.BuildingResearch, FeatureType.ItemEquipment, FeatureType.IdleReward]) FeatureService.SetUnlockFeature(feature, 0, true);
        var seen = new HashSet<string>();
        for (var day = 0; day < 40; day++)
        {
            EventManager.Emit(EventName.Time.ResetDailyFeature);
            seen.UnionWith(Today.Quests.Select(quest => quest.kind));
        }
        Assert.True(seen.IsSupersetOf(["research", "gear", "rent", "spend"]));
    }

    [Fact]
    public void Long_errands_go_on_with_the_next_step_and_know_what_was_done_before_they_came()
    {
        Begin();
        MoneyService.SetOne(MoneyType.Gold, 20000);
        MoneyService.SubOne(MoneyType.Gold, 12000);
        Assert.DoesNotContain(Long.GetListQuest(), quest => quest.kind == "spend");
        FeatureService.SetUnlockFeature(FeatureType.BuildingResearch, 0, true);
        BaseQuestData Shown() => Long.GetListQuest().Single(quest => quest.kind == "spend");
        Assert.Equal(1000, Shown().required);
        Assert.True(Long.Claim(Shown()));
        Assert.Equal(10000, Shown().required);
        Assert.True(Long.Claim(Shown()));
        Assert.Equal((60000, 12000, QuestState.Doing), (Shown().required, Long.GetProgress(Shown()), Long.GetState(Shown())));
        Assert.Equal(25, Purse.Gems);
    }

    [Fact]
    public void Battles_count()
    {
        using var battle = Battle.Start();
        QuestService.Begin();
        battle.Build(34001, level: 3);
        battle.GoNight();
        battle.Enemy(11001);
        battle.Enemy(100001);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(3);
        long Done(SubjectType subject, int unit = 0) => Player.Get<PlayerDeeds>().GetTotal(subject, unit);
        Assert.Equal((2, 1, 1), (Done(SubjectType.KillEnemyTotal), Done(SubjectType.KillEnemyTotal, 11001), Done(SubjectType.KillBoss)));
        Assert.Equal((1, 2), (Done(SubjectType.WinNight), Done(SubjectType.UpgradeBuilding)));
    }

    /// <summary>What the collections say fits together.</summary>
    [Fact]
    public void Every_errand_is_about_something_that_has_a_text_and_a_picture()
    {
        Begin();
        foreach (var path in (string[])["Collection/quest/daily_quest_config", "Collection/quest/weekly_quest_config", "Collection/quest/achievement_config"])
        {
            var quests = Assets.Load<QuestCollection>(path)!.dataGroups;
            Assert.Equal(quests.Length, quests.DistinctBy(quest => quest.id).Count());
            foreach (var quest in quests)
            {
                Assert.True(quest.Kind != null, $"{path}: there is no \"{quest.kind}\"");
                Assert.False(quest.Kind.GetDescription(quest.required).Contains('#'), $"{path}: {quest.kind} has no text");
                Assert.True(Pictures.Get(quest.Kind.sprite) != null, $"{path}: there is no picture {quest.Kind.sprite}");
            }
        }
    }
}
