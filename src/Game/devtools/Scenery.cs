namespace Lanternhold;

/// <summary>Scenes for those who build the game: opened by name, never by the game itself.</summary>
public static class Scenery
{
    /// <summary>What a scene that shows many shall show alone: <c>./play --scene Gloam --only 11014</c></summary>
    public static int? Only { get; set; }

    static Scenery() => Host.AtEnd(() => Only = null);

    /// <summary>What a scene shows of all that it could.</summary>
    public static int[] Choose(IEnumerable<int> all)
    {
        int[] known = [.. all];
        if (Only is not { } only) return known;
        if (known.Contains(only)) return [only];
        Log.Error($"There is no {only} here, only {string.Join(", ", known)}");
        return known;
    }

    /// <summary>A scene in which all is borrowed: what the player has is afterwards as it was before.</summary>
    internal static void Show(string name, Action make) => Scenes.Register(name, () =>
    {
        // the first goes last
        new SceneObject("borrowed").Add<Borrowed>();
        make();
    });

    public static void Register()
    {
        Scenes.Register("Veteran", Veteran.Begin);
        Show("Field", static () => new SceneObject("Field").Add<FieldScene>());
        // the first night of the first stage, at once
        Show("Night", () =>
        {
            var battle = new SceneObject("battle").Add<BattleSceneInit>();
            battle.DelayMethod(.5f, () => EventGamePlayManager.Emit(EventName.GamePlay.FinishDay));
        });
        // a stage as a whole, by day and then by night
        Show("Map", () => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<MapScene>());
        Scenes.Register(SceneConstant.MapEditor, () => new SceneObject("editor").Add<MapEditorManager>());
        Show(SceneConstant.PlayEditor, () => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<PlayEditorManager>());
        // the country between battles, as a whole or as it is at one stage
        Show("Country", () => new SceneObject("Country").Add<CountryScene>());
        Show("Island", () => new SceneObject("Island").Add<IslandScene>());
        Show("Stories", () => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<StoryScene>());
        Show("Hold", () =>
        {
            if (Only is { } set) BuildingSetService.UnlockSet(set);
            new SceneObject("battle").Add<BattleSceneInit>().Object.Add<HoldScene>();
        });
        Show("Skills", () => new SceneObject("Skills").Add<SkillScene>());
        Show("Gloam", () => new SceneObject("Gloam").Add<GloamScene>());
        Show("Bosses", () => new SceneObject("Bosses").Add<BossScene>());
        Show("LastNight", () => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<LastNightScene>());
        foreach (var isWon in (bool[])[true, false])
            Show(isWon ? "Won" : "Lost", () => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<LastNightScene>().Object.Add<EndScene>().isWon = isWon);
        BossFightScene.Register();
        Show("Troops", () => new SceneObject("Troops").Add<TroopScene>());
        // the cards after a won night, over a small town
        Show("Cards", () => new SceneObject("battle").Add<BattleSceneInit>().DelayMethod(1, static () =>
        {
            foreach (var building in BuildingService.buildingDict.Values.ToArray()) if (building is { Unit.Object.ActiveInHierarchy: true, Level: 0, isDependency: false }) building.logic.UpgradeSuccess(0);
            foreach (var (id, rarity) in ((int, Rarity)[])[(103, Rarity.Legendary), (117, Rarity.Unique), (206, Rarity.Epic), (224, Rarity.Unique)]) EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(id, rarity)!);
            UILoader.ForceShowModal(ModalKey.PickFavor).Forget();
        }));
        // the sheet of a building that has something to choose: the keep's, or --only 34001 a tower's
        Show("Sheet", () => new SceneObject("battle").Add<BattleSceneInit>().DelayMethod(1, static () =>
        {
            EconomyInGameService.SetCoin(99);
            var kind = Only ?? BattleManager.mainBuilding!.UnitId;
            foreach (var building in BuildingService.buildingDict.Values.ToArray())
                while (building is { Unit.Object.ActiveInHierarchy: true, isDependency: false } && BuildingService.Choices(building).Count == 1 && building.Level < 3) building.logic.UpgradeSuccess(0);
            if (BuildingService.GetBuildings(kind).FirstOrDefault(static one => one.Unit.Object.ActiveInHierarchy) is { } asked) PickStraitManager.ShowStrait(asked).Forget();
        }));
        Show("Favors", () => new SceneObject("Favors").Add<FavorScene>());
        Show("Pets", () => new SceneObject("Pets").Add<PetScene>());
        Show("Weapons", () => new SceneObject("Weapons").Add<WeaponScene>());
        Show("Perks", () => new SceneObject("Perks").Add<PerkScene>());
        Show("Mine", static () => Assets.Load<Template>("Halloween/mine_scene")!.Create());
        Show("Flights", () => new SceneObject("Flights").Add<FlightScene>());
        Show("Effects", () => new SceneObject("Effects").Add<VfxEditorManager>());
        Show("Mutators", () => new SceneObject("Mutators").Add<MutatorScene>());
        Show("Season", () => new SceneObject("Season").Add<SeasonScene>());
        Show("Weather", () => new SceneObject("Weather").Add<WeatherScene>());
        Scenes.Register("Walk", () => new SceneObject("Walk").Add<WalkScene>());
    }
}
