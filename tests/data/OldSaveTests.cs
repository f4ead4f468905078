namespace Lanternhold.Tests;

/// <summary>
/// Saves of earlier versions, one file each in the folder "saves". They are never changed: whoever changes what is kept still reads them.
/// The first is that of somebody in the middle of the second map, who owns some of everything and has a battle waiting.
/// </summary>
public sealed class OldSaveTests : OwnFolder
{
    readonly List<string> faults = [];

    public OldSaveTests() => Log.Written += Listen;

    public override void Dispose()
    {
        base.Dispose();
        Log.Written -= Listen;
    }

    void Listen(LogLevel level, string text) { if (level != LogLevel.Info) faults.Add(text); }

    public static string FileOf(string save) => Path.Combine(Path.GetDirectoryName(Assets.Root)!, "tests", "data", "saves", save + ".json");

    void Start(string save)
    {
        File.Copy(FileOf(save), Path.Combine(folder, "preferences.json"));
        Host.Start();
        Preferences.Open(folder);
    }

    [Fact]
    public void Nothing_of_it_is_lost()
    {
        Start("first");
        var saved = Preferences.Keys.Where(key => key.StartsWith("Player")).ToDictionary(key => key, key => Preferences.GetText(key));
        Assert.All(saved.Keys, key => Assert.True(DataPlayer.Has(Enum.Parse<DataPlayerType>(key)), $"Nobody reads {key}"));
        var kept = Json.Read<Dictionary<string, string>>(DataPlayer.GetAllData())!;
        // what came to a record since then stands behind the rest; errands and packs are kept in another way
        string[] others = [nameof(PlayerDeeds), nameof(PlayerDailyQuest), nameof(PlayerWeeklyQuest), nameof(PlayerAchievement),
            nameof(PlayerDailyDeal), nameof(PlayerGoldPack), nameof(PlayerStaminaPack),
            // free spins are gone, and gifts don't wait any more
            nameof(PlayerLuckyWheel), nameof(PlayerFreeRewards),
            // stars have another price
            nameof(PlayerCard),
            // steps of research have grown
            nameof(PlayerBuildingResearch)];
        Assert.All(saved.Where(part => !others.Contains(part.Key)), part => Assert.StartsWith(part.Value.TrimEnd('}'), kept[part.Key]));
        Assert.Empty(faults);
    }

    [Fact]
    public void Long_errands_know_what_was_done_and_paid_before()
    {
        Start("first");
        var list = Player.Get<PlayerAchievement>();
        (QuestState, long) Of(int id) => (list.GetState(list.Quests.First(quest => quest.id == id)), list.GetProgress(list.Quests.First(quest => quest.id == id)));
        // won: five battles, paid; and nine in all. Buildings: 30 of 25, of 150
        Assert.Equal((QuestState.Claimed, QuestState.Doing, 9), (Of(1001).Item1, Of(1002).Item1, Of(1002).Item2));
        Assert.Equal(((QuestState.Done, 30L), (QuestState.Doing, 30L)), (Of(1051), Of(1052)));
        // and only once
        Host.End();
        Host.Start();
        Preferences.Open(folder);
        list = Player.Get<PlayerAchievement>();
        Assert.Equal((QuestState.Done, 30L), Of(1051));
        Assert.Empty(faults);
    }

    [Fact]
    public void Luck_that_was_reckoned_from_draws_stays()
    {
        Start("first");
        // ten golden cards were drawn, and twenty more make the third level
        Assert.Equal((2, 0), GachaService.Of(GachaMode.Card).Luck);
        Assert.Equal((20, 30), GachaService.Of(GachaMode.Item).GuaranteedCount(GachaType.Premium));
        Assert.Empty(faults);
    }

    [Fact]
    public void Cards_keep_their_stars_and_get_back_what_was_paid_too_much()
    {
        Start("first");
        // 40 fragments: four stars cost ten each, and now two
        (int, float, float) Card() => CardService.GetCard(50101) is { } card ? (card.star, card.number, card.count) : default;
        Assert.Equal((5, 32, 40), Card());
        Assert.Equal(11, CardService.GetAllItem().Count);
        Assert.True(CardService.UpgradeCard(CardService.GetCard(50101)!));
        Host.End();
        Host.Start();
        Preferences.Open(folder);
        Assert.Equal((6, 30, 40), Card());
        Assert.Empty(faults);
    }

    [Fact]
    public void What_old_cards_have_beyond_their_last_star_becomes_crumbs_once()
    {
        Start("first");
        Preferences.Set("PlayerCard", """{"0":[{"0":2,"1":50101,"2":10.0,"3":0,"4":0,"7":10,"8":100.0}]}""");
        for (var run = 0; run < 2; run++)
        {
            AppScenes.Register();
            BattleSceneInit.Register();
            Scenes.Load(SceneConstant.LoaderScene).Forget();
            Host.Run(7);
            // nine stars for two each, and two stay; he had 5018 crumbs
            Assert.Equal((10, 2, 5018 + 160), (CardService.GetCard(50101)!.star, CardService.GetCard(50101)!.number, MoneyService.GetMoney((MoneyType)18).number));
            Host.End();
            Host.Start();
            Preferences.Open(folder);
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void The_battle_that_waits_goes_on()
    {
        Start("first");
        AppScenes.Register();
        BattleSceneInit.Register();
        Scenes.Load(SceneConstant.LoaderScene).Forget();
        Host.Run(7);
        // gifts wait, too: they come first, and the way into the battle goes on
        UILoader.RemoveAllModals();
        Host.Run(1);
        ((ScreenMainMenu)UILoader.TopScreen!).battle.Press();
        Host.Run(6);
        // the town was planned anew since then, with fewer fences: what has a number there stands
        Assert.Equal((102003, 2, 17), (ModeService.CurrentStage, ModeService.CurrentWave, BuildingService.buildingDict.Values.Count(building => building.Level == 3)));
        Assert.Empty(faults);
    }

    /// <summary>More of them, and behind every door: dotnet run --project tests -c Release -- "damaged saves" 3000</summary>
    [Fact]
    public void However_it_is_damaged_the_game_comes_to_its_main_menu()
    {
        using var damaged = new DamagedSave();
        for (var seed = 1; seed <= 250; seed++) if (damaged.Start(seed) is { Count: > 0 } found) Assert.Fail($"Save {seed}: {string.Join("\n", found)}");
    }
}
