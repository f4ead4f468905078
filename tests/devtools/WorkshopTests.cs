namespace Lanternhold.Tests;

public sealed class WorkshopTests
{
    static void Do(string title, params string[] words) => Workshop.Do(Workshop.All.Single(command => command.Title == title), words);

    [Fact]
    public void A_command_does_what_play_does_and_a_wrong_word_does_nothing()
    {
        Home.Begin();
        Do("Have so much of one", "gem", "123");
        Do("Have so much of one", "Gems", "5");
        Do("Have so much of one", "Gem", "many");
        Assert.Equal(123, MoneyService.GetMoney(MoneyType.Gem).number);
        Do("All is won up to a stage", "2-1", "");
        Assert.True(WorldMapService.IsPassed(102001) && !WorldMapService.IsPassed(102002));
        Do("All research is done");
        Assert.All(BuildingResearchTreeService.Trees, tree => Assert.Equal(tree.Nodes.Count(ResearchTree.HasStage), tree.Finished.Count(ResearchTree.HasStage)));
        Do("All cards at their best");
        Assert.All(CardService.GetAllItem(), card => Assert.True(CardService.IsMax(card)));
        Do("It is time for LuckyBall", "3");
        Host.Run(.1f);
        Assert.True(EventService.IsRunning(GameEvent.EventType.LuckyBall));
        Do("Forget one record", "PlayerWorldMap");
        Assert.False(WorldMapService.IsPassed(102001));
    }

    [Fact]
    public void Those_who_make_the_game_change_a_week_in_their_own_game_and_nobody_else_does()
    {
        Home.Begin();
        Host.Run(.5f);
        UILoader.ShowModal(ModalKey.ChallengeSeasons).Forget();
        Host.Run(1);
        Assert.Empty(UILoader.TopModal!.Object.GetAll<CheatView>());
        UILoader.RemoveAllModals();

        Workshop.Open();
        UILoader.ShowModal(ModalKey.ChallengeSeasons).Forget();
        Host.Run(1);
        DailyChallengeModeService.GetCurrentSeason().Forget();
        Host.Run(.1f);
        var now = DailyChallengeModeService.seasonConfigData!;
        var week = UILoader.TopModal!.Object.GetAll<CheatView>().Single(row => row.titleTxt.text == $"Week {now.Season}");
        week.inputFields[4].text = "a map";
        week.setBtn.Click();
        week.inputFields[4].text = now.MapId == 2002 ? "2003" : "2002";
        week.setBtn.Click();
        Host.Run(.5f);
        Assert.Equal(week.inputFields[4].text, $"{DailyChallengeModeService.seasonConfigData!.MapId}");
        Assert.Equal(now.EndTime, DailyChallengeModeService.seasonConfigData.EndTime);
    }

    [Theory]
    [InlineData("Effects")]
    [InlineData("Bosses")]
    [InlineData("Troops")]
    [InlineData("Field")]
    [InlineData("Hold")]
    public void After_a_look_at_a_scene_all_is_as_before(string scene)
    {
        Home.Begin();
        BattleSceneInit.Register();
        Scenery.Register();
        DataPlayerType[] changed = [DataPlayerType.PlayerItem, DataPlayerType.PlayerWorldMap, DataPlayerType.PlayerBuildingSet, DataPlayerType.PlayerUnlockEnemyNew, DataPlayerType.PlayerMoney, DataPlayerType.PlayerTutorial];
        string Saved()
        {
            DataPlayer.GetAllData();
            return string.Join('\n', changed.Select(static record => Preferences.GetText($"{record}")));
        }
        var before = Saved();
        Do(scene, scene == "Hold" ? "2" : "");
        Host.Run(4);
        Do("Have so much of one", "gem", "123");
        Host.Run(.1f);
        Assert.Equal(before, Saved());
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(1);
        Assert.False(CheatService.noSpawnEnemy || CheatService.isVfxEditor || CheatService.ignoreTakeDamage || CheatService.isCheatBossGuild);
        Player.Change<PlayerItem>();
        Player.Change<PlayerMoney>();
        Assert.Equal(before, Saved());
        Assert.False(WorldMapService.IsPassed(WorldMapService.firstStage));
    }

    [Fact]
    public void Floors_of_the_mine_are_thrown_without_two_things_in_one_place()
    {
        Home.Begin();
        Scenery.Register();
        var csv = "";
        Host.OpenFile = path => csv = File.ReadAllText(path);
        Do("Pumpkin Night: Open Spawned Level As Csv");
        Assert.Equal("", csv);
        for (var i = 0; i < 30; i++)
        {
            Do("Pumpkin Night: Spawn Level");
            Host.Run(.1f);
            Do("Pumpkin Night: Open Spawned Level As Csv");
            var lines = csv.Split('\n', StringSplitOptions.RemoveEmptyEntries);
            Assert.Equal("level,position_id,cell_type", lines[0]);
            Assert.StartsWith("666,", lines[1]);
            var places = lines[1..].Select(static line => line.Split(',')).SelectMany(static cell =>
            {
                var config = HalloweenMiningService.GetCellConfig((HalloweenMiningCellType)int.Parse(cell[2]));
                return HalloweenMiningService.Board.GetListFillPositionId(int.Parse(cell[1]), config.cellSizeRowCount, config.cellSizeColumnCount);
            }).ToList();
            Assert.Equal(places.Distinct().Count(), places.Count);
            Assert.InRange(places.Max(), 0, HalloweenMiningService.Board.GetPositionCount() - 1);
        }
    }

    [Fact]
    public void Who_is_pressed_with_Control_says_who_he_is_and_what_is_on_him()
    {
        using var battle = Battle.Start();
        Workshop.Open();
        battle.GoNight();
        battle.Enemy(at: new(3, -8));
        var far = battle.Enemy(11003, at: new(-4, -9));
        EffectInGameService.AddEffect(EffectFactory.Get(EnumBase.EffectID.Stun)!.SetDuration(30), far);
        Host.Step();
        Input.Push(new(InputKind.KeyDown, Key: Key.Control));
        var at = Camera.ToWindow(far.UnitTransform.Position);
        Input.Push(new(InputKind.PointerDown, at));
        Input.Push(new(InputKind.PointerUp, at));
        battle.Run(1);
        var window = Assert.IsType<ScreenInspector>(UILoader.TopModal);
        Assert.Contains($"{far.UnitId}", window.who.text);
        Assert.StartsWith("Stun for 30 s", window.effects.text);
        Assert.Contains("Health", window.stats.text);
    }
}
