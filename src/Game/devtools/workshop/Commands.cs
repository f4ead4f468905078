namespace Lanternhold;

public static partial class Workshop
{
    static Command[] CommonCommands =>
    [
        new(Common, "Next day", () => MoveClock(TimeUtils.Day)),
        new(Common, "Hours later", ["hours"], static words => MoveClock((long)(Number(words[0]) * TimeUtils.Hour))),
        new(Common, "Game speed", ["times"], static words => Time.Scale = Math.Clamp(Number(words[0]), 0, 20)),
        new(Common, "The log over all", ["on or off"], static words => LogConsole.Show(Yes(words[0]))),
        new(Common, "All lessons are over", TutorialContainer.SkipAll),
        new(Common, "All features are open", OpenAll),
        new(Common, "All research is done", FinishResearch),
        new(Common, "Forget one record", ["such as PlayerWorldMap"], static words => DataPlayer.ClearData(One<DataPlayerType>(words[0]))),
        new(Common, "Mail and rankings: ask again", static () => MailService.Init().Forget("Mail from the workshop")),
    ];

    /// <summary>Ten years.</summary>
    const long farthest = 3652L * TimeUtils.Day;

    /// <summary>Each scene that shows something to those who build the game, or belongs to it.</summary>
    static IEnumerable<Command> SceneCommands => Scenes.Names.Order(StringComparer.Ordinal).Select(static scene => new Command(Sights, scene, ["this one alone"], words =>
    {
        Scenery.Only = words[0] == "" ? null : Whole(words[0]);
        // not in the mode of the last battle
        if (scene == SceneConstant.PlayEditor) ModeService.SetModeGamePlay(ModeType.PlayTest);
        else if (ModeService.ModeType != ModeType.Campaign) ModeService.SetModeGamePlay(ModeType.Campaign);
        Scenes.Load(scene).Forget("A scene from the workshop");
    }));

    /// <summary>Each window, with made-up content.</summary>
    static IEnumerable<Command> WindowCommands => Assets.Below("Screen").Select(static path => path["Screen/".Length..]).Where(static window => window.StartsWith("screen_", StringComparison.Ordinal))
        .Select(static window => new Command(Common, $"Open {window}", () => WindowPreview.Open(window).Forget("A window from the workshop")));

    public static void MoveClock(long seconds)
    {
        if (Math.Abs(seconds) > farthest) throw new FormatException("That is too far away");
        var before = TimeService.Source;
        TimeService.Source = async () => await before() + TimeSpan.FromSeconds(seconds);
        TimeService.Ask().Forget("Another time");
    }

    /// <summary>Every door, and nobody has to be told of it.</summary>
    public static void OpenAll()
    {
        foreach (var feature in EnumService.Values<FeatureType>())
        {
            FeatureService.SetUnlockFeature(feature, 0, true);
            FeatureService.AddFeatureShowed(feature);
        }
    }

    /// <summary>No research has more.</summary>
    const int mostSteps = 50;

    static void FinishResearch()
    {
        foreach (var tree in BuildingResearchTreeService.Trees) FinishResearch(tree, tree.Nodes);
    }

    public static void FinishResearch(ResearchTree tree, IEnumerable<BuildingResearchConfig> nodes)
    {
        Player.Change<PlayerBuildingResearch>();
        foreach (var node in nodes)
            for (var step = 0; step < mostSteps && tree.GetNodeViewStatus(node) != NodeViewStatus.Unlocked; step++)
            {
                tree.Begin(node.id, 0);
                tree.SetDoneNode(node.id);
            }
    }

    static Command[] MoneyCommands =>
    [
        new(Money, "Of all money", ["amount"], static words =>
        {
            var amount = Number(words[0]);
            foreach (var money in EnumService.Values<MoneyType>()) if (money != MoneyType.None && !MoneyService.IsBenefit(money)) MoneyService.AddOne(money, Math.Max(0, amount));
        }),
        new(Money, "Have so much of one", ["money, such as Gem", "amount"], static words => MoneyService.SetOne(One<MoneyType>(words[0]), Number(words[1]))),
        new(Money, "A reward", ["type, such as Item", "id", "number", "rarity"], static words =>
            RewardsService.RecieveReward(new Reward(new Resource(One<ResourceType>(words[0]), Whole(words[1]), words[2] == "" ? 1 : Number(words[2])) { rarity = words[3] == "" ? 0 : (int)One<Rarity>(words[3]) }), PurchaseType.None, "workshop")),
    ];

    static Command[] ThingCommands =>
    [
        new(Things, "An item", ["id", "rarity"], static words => Player.Change<PlayerItem>().AddNewItem(Whole(words[0]), words[1] == "" ? Rarity.Common : One<Rarity>(words[1]))),
        new(Things, "One of each item", ["rarity"], static words =>
        {
            var rarity = words[0] == "" ? Rarity.Common : One<Rarity>(words[0]);
            foreach (var id in ItemService.GetAllId()) Player.Change<PlayerItem>().AddNewItem(id, rarity);
        }),
        new(Things, "Level of a place", ["Weapon, Artifact, Mount or Hero", "level"], static words => Player.Change<PlayerItemLevel>().SetLevelSlot(One<ItemType>(words[0]), Math.Max(0, Whole(words[1]) - 1))),
        new(Things, "Fragments of a card", ["id", "how many"], static words => Player.Change<PlayerCard>().AddCard(Whole(words[0]), Math.Max(1, Whole(words[1])))),
        new(Things, "One of each card", static () => { foreach (var card in CardService.GetAllCard()) Player.Change<PlayerCard>().AddCard(card.id, 1); }),
        new(Things, "All cards at their best", static () =>
        {
            foreach (var card in CardService.GetAllCard()) Player.Change<PlayerCard>().AddCard(card.id, 1 + CardService.GetLevelMax(card.id) * CardService.GetNumberFragmentToUpgrade(card.id));
            while (CardService.UpgradeAllCard() > 0) { }
        }),
        new(Things, "A helper", ["id"], static words => RewardsService.RecieveReward(new Reward(new Resource(ResourceType.Pet, Whole(words[0]), 1)), PurchaseType.None, "workshop")),
    ];

    static Command[] BattleCommands =>
    [
        new(Battle, "Who is who, and what changes him (Ctrl and press)", static () => UILoader.ForceShowModal(ModalKey.Inspector).Forget("Who is who")),
        new(Battle, "Silver", ["amount"], static words => EconomyInGameService.AddCoin(Number(words[0]))),
        new(Battle, "Send all of the Gloam to bed", static () => { foreach (var enemy in BattleManager.enemyList.ToList()) enemy.HealthChange(float.MinValue); }),
        new(Battle, "Send one friend to bed", static () => BattleManager.allyList.FirstOrDefault()?.HealthChange(float.MinValue)),
        new(Battle, "One of the Gloam beside the hero", ["id", "level"], static words =>
        {
            var place = (BattleManager.mainHero ?? throw NoBattle).UnitTransform.Position + new System.Numerics.Vector2(2, 2);
            var kind = MapNightsView.Kinds.Contains(Whole(words[0])) ? Whole(words[0]) : throw new FormatException($"{words[0]} is nobody of the Gloam");
            if (CharacterService.SpawnEnemy(kind, words[1] == "" ? 1 : Whole(words[1])) is { } enemy) enemy.UnitTransform.Position = place;
        }),
        new(Battle, "A soldier beside the hero", ["id", "level"],
            static words => BattleManager.SpawnAlly(Somebody(words[0]), words[1] == "" ? 1 : Whole(words[1]), (BattleManager.mainHero ?? throw NoBattle).UnitTransform.Position)),
        new(Battle, "A favor", ["id", "rarity"], static words => EventGamePlayManager.Emit(EventName.GamePlay.PickFavor,
            FavorService.GetFavorStatConfig(Whole(words[0]), One<Rarity>(words[1])) ?? throw new FormatException($"There is no favor {words[0]} of that rarity"))),
        new(Battle, "The morning of a day", ["day, from 1"], static words =>
        {
            ModeService.SetWave(Math.Max(0, Whole(words[0]) - 1));
            EventGamePlayManager.Emit(EventName.GamePlay.FinishNight);
            EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        }),
        new(Battle, "All buildings at their best", Town.Finish),
        new(Battle, "A trouble", ["id", "rarity"], static words => DailyChallengeMutatorService.AddChallenge(Whole(words[0]), words[1] == "" ? Rarity.Common : One<Rarity>(words[1]))),
        new(Battle, "Nothing over the picture", ["on or off"], static words => { foreach (var canvas in (Scenes.Find<BattleSceneInit>() ?? throw NoBattle).Object.GetAll<Canvas>(inactive: true)) canvas.Object.SetActive(!Yes(words[0])); }),
        new(Battle, "Night falls", static () => EventGamePlayManager.Emit(EventName.GamePlay.FinishDay)),
        new(Battle, "Win", static () =>
        {
            ModeService.IsCheatWin = true;
            EventGamePlayManager.Emit(EventName.GamePlay.Win);
        }),
        new(Battle, "Lose", static () => EventGamePlayManager.Emit(EventName.GamePlay.Lose)),
        new(Battle, "Nights bring nobody", ["on or off"], static words => CheatService.noSpawnEnemy = Yes(words[0])),
        new(Battle, "Nobody is hurt", ["on or off"], static words => CheatService.ignoreTakeDamage = Yes(words[0])),
        new(Battle, "The skill is always ready", ["on or off"], static words => CheatService.isSkillNoCooldown = Yes(words[0])),
        new(Battle, "Nobody looks for anybody", ["on or off"], static words => CheatService.isStopFindTarget = Yes(words[0])),
        new(Battle, "Bosses without phases", ["on or off"], static words => CheatService.isCheatBossGuild = Yes(words[0])),
    ];

    static int Somebody(string word) => Assets.File($"GamePlay/Unit/unit_{Whole(word)}", ".xml") != null ? Whole(word) : throw new FormatException($"There is nobody {word}");

    static FormatException NoBattle => new("There is no battle");

    static Command[] CampaignCommands =>
    [
        new(Campaign, "Draw a map", ["stage, such as 3-2"], static words =>
        {
            if (words[0] != "") MapEditorService.Open($"{Stage(words[0])}");
            SceneLoadAsync.Load(SceneConstant.MapEditor).Forget("The map editor");
        }),
        new(Campaign, "All is won", static () => WinTo(int.MaxValue, Difficulty.Nightmare)),
        new(Campaign, "All is won up to a stage", ["stage, such as 3-2", "difficulty"], static words =>
        {
            WinTo(Stage(words[0]), words[1] == "" ? Difficulty.Easy : One<Difficulty>(words[1]));
        }),
        new(Campaign, "A stage at once", ["stage, such as 3-2", "difficulty"], static words =>
        {
            var id = WorldMapService.StageDifficultyId(Stage(words[0]), words[1] == "" ? Difficulty.Easy : One<Difficulty>(words[1]));
            ModeService.SetModeGamePlay(new CampaignInterface(id));
            SceneLoadAsync.LoadAndShowLoading(SceneConstant.BattleHome).Forget("A stage from the workshop");
        }),
    ];

    static int Stage(string word)
    {
        if (word.Split('-') is not [var map, var stage]) throw new FormatException("A stage is like 3-2");
        var id = 100_000 + Whole(map) * 1000 + Whole(stage);
        return WorldMapService.levelGamePlayCollection.Find(id) != null ? id : throw new FormatException($"There is no stage {word}");
    }

    /// <summary>Easier ones are won as well, as in play.</summary>
    static void WinTo(int origin, Difficulty most)
    {
        foreach (var difficulty in EnumService.Values<Difficulty>().Where(one => one <= most))
            foreach (var stage in WorldMapService.GetStageIdList(difficulty, isCheckLimit: false))
                if (difficulty < most || WorldMapService.StageDifficultyOriginId(stage) <= origin)
                {
                    FeatureService.CheckUnlockFeature(stage, Condition.Win);
                    WorldMapService.playerWorldMap.AddStageInfo(stage, StageStatus.Passed);
                }
    }

    static Command[] ModeCommands =>
    [
        new(Modes, "Points of a bad idea", ["points"], static words => KeptCalls.Keep("update_point", new { input_point = Whole(words[0]), input_item_code = "" }, source: "workshop").Forget("Points from the workshop")),
        new(Modes, "Weeks of bad ideas", static () => UILoader.ShowModal(ModalKey.ChallengeSeasons).Forget("The weeks of bad ideas")),
        new(Modes, "The reward of a day of bad ideas", ["day"], static words => Tell("cheat_send_daily_challenge_daily_reward", new { day = Whole(words[0]) })),
        new(Modes, "Damage to the boss of the circle", ["damage"], static words => GuildService.ReportDamage((long)Number(words[0]))),
        new(Modes, "The server is being looked after", ["on or off"], static words => Tell("set_is_maintain", new { is_maintain_server = Yes(words[0]) })),
        new(Modes, "Look after all boards now", static () => Tell("cron_check_end_season", new { })),
        new(Modes, "The other server of two", ["on or off"], static words =>
        {
            BackendManager.isProduction = !Yes(words[0]);
            BackendManager.Init().Forget("The other server");
        }),
        new(Modes, "The Long Walk: stand on a row", ["row"], static words => AdventureService.SetPassNode(Math.Clamp(Whole(words[0]), 2, AdventureService.GetNodeCount()))),
        new(Modes, "The Long Walk begins anew", AdventureService.ResetData),
        new(Modes, "The season that comes next", static () =>
        {
            AdventureService.ToggleGetAdventureDeveloperNode();
            AdventureService.GetAdventureData().Forget("The next season");
        }),
    ];

    /// <summary>Asks the backend for what only those who make the game may do.</summary>
    static void Tell(string procedure, object parameters) => Ask(procedure, parameters).Forget($"\"{procedure}\" from the workshop");

    /// <summary>Says so when the answer is no.</summary>
    public static async Task<bool> Ask(string procedure, object parameters)
    {
        if (await BackendManager.CallVoidFunction(procedure, parameters)) return true;
        UILoader.ShowNotification("The server did not do it: the log says why");
        return false;
    }
}
