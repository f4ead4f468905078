namespace Lanternhold.Tests;

public sealed class ResumeTests
{
    /// <summary>The game was closed and the same stage, or another, is opened again.</summary>
    internal static void Reopen(Battle battle, int stage)
    {
        ModeService.SetModeGamePlay(new CampaignInterface(stage));
        SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
        battle.Run(.5f);
    }

    /// <summary>Until the next day is saved.</summary>
    static void WinWave(Battle battle)
    {
        battle.GoNight();
        battle.Enemy();
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(5);
    }

    static (int Wave, float Silver, int Castle) Now() => (ModeService.CurrentWave, EconomyInGameService.coinInGamePlay, BattleManager.mainBuilding!.Level);

    [Theory]
    [InlineData(77)]
    [InlineData(0)]
    public void A_battle_goes_on_where_its_last_day_began(float silver)
    {
        using var battle = Battle.Start(101002);
        WinWave(battle);
        BuildingService.Keep!.buildingData.level = 3;
        EconomyInGameService.SetCoin(silver);
        StatisticInGameService.Add(DamageSource.ally, 21001, 500);
        ResumeCampaignService.UpdateResumeData();
        var (saved, earned) = (Now(), EconomyInGameService.coinGainInGamePlay);
        Assert.True(earned > 0);
        Assert.Equal((1, silver, 3), saved);

        Reopen(battle, 101002);
        Assert.Equal((saved, earned, 0), (Now(), EconomyInGameService.coinGainInGamePlay, EconomyInGameService.CoinPerWaveGain));
        Assert.Equal((500, 1), (Assert.Single(StatisticInGameService.GetDealDamageStatisticList()).dealDamage, StatisticInGameService.EnemyDefeated));

        // another stage, and a battle that was given up, begin anew
        Reopen(battle, 101001);
        Assert.Equal((0, 8, 0), Now());
        ResumeCampaignService.ClearData();
        battle.Run(5);
        Assert.False(ResumeCampaignService.HaveResumeData());
    }

    /// <summary>Cards go out of the game. Where one lay on the table others lie there now, and where one was taken the day goes on without it.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_battle_goes_on_without_a_card_that_is_gone(bool isTaken)
    {
        using var battle = AnswersTests.LastMorning(105005, hasTown: true);
        FavorResumeData gone = new() { id = 253, rarity = Rarity.Legendary, wave = ModeService.CurrentWave, told = [3], isGiven = true };
        Assert.Null(FavorService.GetFavorStatConfig(gone.id, gone.rarity));
        if (isTaken) ResumeCampaignService.AddFavor(gone); else ResumeCampaignService.KeepOffers([gone, .. ResumeCampaignService.Offers.Skip(1)]);
        battle.Reopen();
        for (battle.Run(5); UILoader.TopModal is ScreenBossInfo who; battle.Run(2)) who.OnPressPop().Forget();
        Assert.Equal(isTaken ? 0 : 3, FavorService.Offers.Count);
        if (!isTaken) Assert.IsType<ScrollerPickFavor>(UILoader.TopModal).cards.Object.GetAll<PickFavorView>()[0].take.Touch.Click!(default!);
        for (battle.Run(2); UILoader.TopModal is { } read; battle.Run(1)) read.OnPressPop().Forget();
        battle.GoNight();
        battle.Run(20);
        Assert.NotEmpty(BattleManager.enemyList);
    }

    [Fact]
    public void Later_holds_until_tomorrow()
    {
        Home.Begin();
        Home.GoTo("2026-03-10 12:00");
        ResumeCampaignService.Reserve(ModeType.Campaign, 101002);
        var battle = Features.All.Find(static feature => feature.Turn == HomeTurn.Battle)!;
        Assert.True(Asks());
        ((ScreenConfirm)UILoader.TopModal!).buttonLater!.Click();
        Host.Run(1);
        Assert.False(Asks());
        Home.GoTo("2026-03-11 08:00");
        Assert.True(Asks());

        bool Asks()
        {
            battle.Ask().Forget();
            Host.Run(1);
            return UILoader.TopModal is ScreenConfirm;
        }
    }

    [Fact]
    public void No_single_press_gives_up_a_night_that_was_won()
    {
        Home.Begin();
        ResumeCampaignService.Reserve(ModeType.Campaign, 101002);
        Player.Change<PlayerResumeCampaign>().wave = 1;
        GiveUp();
        UILoader.TopModal!.OnPressPop().Forget();
        Host.Run(1);
        Assert.True(ResumeCampaignService.HaveResumeData());
        GiveUp();
        ((ScreenConfirm)UILoader.TopModal!).buttonYes.Click();
        Host.Run(1);
        Assert.False(ResumeCampaignService.HaveResumeData());

        static void GiveUp()
        {
            ResumeCampaignService.Ask(ModeType.Campaign);
            Host.Run(1);
            ((ScreenConfirm)UILoader.TopModal!).buttonNo!.Click();
            Host.Run(1);
        }
    }

    /// <summary>All numbers of the player's side.</summary>
    static string Defence()
    {
        IEnumerable<UnitBattleInterface> all = [BattleManager.mainHero!, .. BuildingService.buildingDict.Values.Where(b => b.Unit.Object.ActiveInHierarchy), .. BattleManager.allyList.OrderBy(a => a.UnitId), .. BattleManager.scareRowList];
        return string.Join('\n', all.Select(unit => $"{unit.UnitId} level {unit.Level} health {unit.CurrentHealth}: " + string.Join(", ",
            EnumService.Values<RPGStatType>().Where(stat => unit.GetStat(stat) != 0).Select(stat => $"{stat} {unit.GetStat(stat)}"))));
    }

    /// <summary>Bonuses neither pile up nor get lost, whatever was picked.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_castle_is_as_strong_each_night_and_after_a_restart(int pick)
    {
        using var battle = Battle.Start(105004);
        EconomyInGameService.SetCoin(10000);
        // as if all of it had been researched
        for (var level = 1; level <= 5; level++)
            foreach (var building in BuildingService.buildingDict.Values)
            {
                BuildingResearchInGameService.AddUnlockBuildingLevel(building.UnitId, level);
                for (var form = 0; form < 5; form++) BuildingResearchInGameService.AddUnlockBuildingTrait(building.UnitId, level, form);
            }
        while (BuildingService.buildingDict.Values.FirstOrDefault(b => b.Unit.Object.ActiveInHierarchy && BuildingService.Choices(b).Count > 0
            && b.MayGrow) is { } next)
        {
            var forms = BuildingService.Choices(next);
            Assert.Equal(BuildResult.Built, BuildingService.Build(next, forms[pick % forms.Count]));
            battle.Run(.05f);
        }
        var nights = new List<string>();
        for (var night = 0; night < 6; night++)
        {
            if (night == 5) Reopen(battle, 105004);
            battle.Run(3);
            battle.GoNight();
            battle.Run(.3f);
            nights.Add(Defence());
            battle.KillAllEnemies();
            BattleManager.IsSpawnEnemySuccess = true;
            battle.Run(5);
        }
        // on the first one old troops still fight beside the new ones
        Assert.All(nights[2..], night => Assert.Equal(nights[1], night));
    }

    [Fact]
    public void What_a_trait_brought_in_the_morning_does_not_come_again()
    {
        using var battle = Battle.Start(105004);
        EconomyInGameService.SetCoin(1000);
        var castle = BuildingService.Keep!;
        while (TraitService.Of(castle.Unit).Count == 0)
            Assert.Equal(BuildResult.Built, BuildingService.Build(castle, BuildingService.Choices(castle) is var forms && forms.Find(f => f.traitInfo.strait == Trait.BuilderGuild) is { } guild ? guild : forms[0]));
        foreach (var house in BuildingService.GetBuildings(33001)) house.logic.UpgradeSuccess(0);
        WinWave(battle);
        int[] Houses() => [.. BuildingService.GetBuildings(33001).Select(house => house.Level)];
        var grown = Houses();
        Assert.Single(grown, 2);

        Reopen(battle, 105004);
        battle.Run(1);
        Assert.Equal(grown, Houses());
        Assert.Equal(Trait.BuilderGuild, Assert.Single(TraitService.Of(BattleManager.mainBuilding!.Unit)).type);
    }

    [Fact]
    public void What_a_trait_has_made_cheaper_stays_cheaper()
    {
        using var battle = Battle.Start(105004);
        battle.Build(31001, 3, pick: 3);
        var tower = battle.Build(34001, 2).UniqueId;
        int Price() => BuildingService.GetUpgradeCost(BuildingService.CurrentSet, tower, BuildingStatTypeInCsv.BuildingCost);
        var price = Price();
        TraitService.AddTrait(BattleManager.mainBuilding!.Unit, BuildingService.GetStraitInfos(BuildingService.CurrentSet, 31001, 3)[3], isNewTrait: true);
        WinWave(battle);
        Assert.Equal(price - 2, Price());

        Reopen(battle, 105004);
        Assert.Equal(price - 2, Price());
        WinWave(battle);
        Assert.Equal(price - 3, Price());
        BuildingService.GetBuilding(tower)!.logic.UpgradeSuccess(0);
        Assert.Equal(BuildingService.GetBaseStatWithType(BuildingService.CurrentSet, tower, BuildingStatTypeInCsv.BuildingCost), Price());
    }

    /// <summary>The game may be killed after any step: what was paid for, or won, is there the next time.</summary>
    [Fact]
    public void A_battle_waits_from_its_price_to_its_rewards()
    {
        using var battle = Battle.Start();
        SettingService.SetSpeed(3);
        WorldMapService.Battle(101001, null).Forget();
        for (var step = 0; step < 600; step++)
        {
            Assert.True(ResumeCampaignService.HaveResumeData());
            Host.Step();
        }
        Assert.Equal((101001, 1.8f), (ModeService.CurrentStage, Time.Scale));

        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        battle.GoNight();
        BattleManager.IsSpawnEnemySuccess = true;
        for (var step = 0; step < 200; step++)
        {
            // a window that is on its way holds up the victory
            if (step == 74) BackKeyManager.Pause().Forget();
            Host.Step();
            Assert.NotEqual(WorldMapService.IsPassed(101001), ResumeCampaignService.HaveResumeData());
        }
        // what the win opens is open at once
        Assert.True(WorldMapService.IsPassed(101001) && FeatureService.IsUnlockFeature(FeatureType.BuildingResearch));
    }

    [Fact]
    public void A_battle_can_wait_while_the_player_looks_after_home()
    {
        using var battle = Battle.Start(105004);
        AppScenes.Register();
        EconomyInGameService.SetCoin(1000);
        battle.Build(31001, 3);
        WinWave(battle);
        var saved = Now();
        void Press(string button)
        {
            UILoader.TopModal!.Object.GetAll<Button>().Single(one => one.Object.Name == button).Click();
            battle.Run(5);
        }

        SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene).Forget();
        battle.Run(5);
        Press("buttonLater");
        Assert.Null(UILoader.TopModal);
        // he may well buy other buildings meanwhile
        BuildingSetService.UnlockSet(3);

        // no way into another battle takes its place unasked
        UILoader.ShowModal(ModalKey.PreBattle).Forget();
        battle.Run(1);
        Press("start");
        Press("buttonLater");
        Assert.Equal(ModalKey.PreBattle, UILoader.TopModal?.Object.Name);
        UILoader.RemoveAllModals();
        battle.Run(1);
        ((ScreenMainMenu)UILoader.TopScreen!).battle.Click();
        battle.Run(5);
        Assert.Equal((105004, saved), (ModeService.CurrentStage, Now()));
    }

    [Fact]
    public void A_battle_of_the_Long_Walk_in_an_older_save_goes_where_it_belongs()
    {
        Host.Start();
        var older = Player.Change<PlayerResumeCampaign>();
        (older.mode, older.currentStage, older.wave) = (ModeType.Adventure, 1001, 3);
        older.OnBegin();
        Assert.Equal((false, true, 3), (ResumeCampaignService.HaveResumeData(ModeType.Campaign), ResumeCampaignService.HaveResumeData(ModeType.Adventure), Player.Get<PlayerResumeWalk>().wave));
    }

    sealed class Kept : ModeRules { public override bool IsKept => true; }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_mode_says_whether_its_battles_wait_to_be_gone_on_with(bool isKept)
    {
        using var battle = Battle.Start(mode: new Practice(101002, isKept ? new Kept() : null));
        WinWave(battle);
        Assert.Equal((isKept, false), (ResumeCampaignService.HaveResumeData(), ResumeCampaignService.HasLastDay));
        // one of the campaign on the same stage is another battle
        ModeService.SetModeGamePlay(new CampaignInterface(101002));
        SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
        battle.Run(.5f);
        Assert.Equal(0, ModeService.CurrentWave);
    }
    [Fact]
    public void A_scene_that_only_shows_a_battle_leaves_the_one_that_waits()
    {
        using var battle = Battle.Start(101002);
        WinWave(battle);
        Player.Change<PlayerResumeCampaign>().price = 5;
        string Waiting() => Json.Write(Player.Get<PlayerResumeCampaign>());
        var (saved, stamina) = (Waiting(), MoneyService.GetMoney(MoneyType.Stamina).number);
        Scenes.Register("Sight", static () => new SceneObject("battle").Add<BattleSceneInit>());
        SceneLoadAsync.Load("Sight").Forget();
        battle.Run(.5f);
        Assert.Equal(0, ModeService.CurrentWave);
        ModeService.OnLeave();
        ResumeCampaignService.Lose(0);
        ResumeCampaignService.End();
        Assert.Equal((saved, stamina), (Waiting(), MoneyService.GetMoney(MoneyType.Stamina).number));

        Reopen(battle, 101002);
        Assert.Equal(1, ModeService.CurrentWave);
    }
}
