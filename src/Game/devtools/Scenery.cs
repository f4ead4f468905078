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

    public static void Register()
    {
        Scenes.Register("Veteran", Veteran.Begin);
        Scenes.Register("Field", () => new SceneObject("Field").Add<FieldScene>());
        // the first night of the first stage, at once
        Scenes.Register("Night", () =>
        {
            var battle = new SceneObject("battle").Add<BattleSceneInit>();
            battle.DelayMethod(.5f, () => EventGamePlayManager.Emit(EventName.GamePlay.FinishDay));
        });
        // a stage as a whole, by day and then by night
        Scenes.Register("Map", () => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<MapScene>());
        Scenes.Register(SceneConstant.MapEditor, () => new SceneObject("editor").Add<MapEditorManager>());
        Scenes.Register(SceneConstant.PlayEditor, () => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<PlayEditorManager>());
        // the country between battles, as a whole or as it is at one stage
        Scenes.Register("Country", () => new SceneObject("Country").Add<CountryScene>());
        Scenes.Register("Island", () => new SceneObject("Island").Add<IslandScene>());
        Scenes.Register("Stories", () => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<StoryScene>());
        Scenes.Register("Hold", () =>
        {
            if (Only is { } set) BuildingSetService.UnlockSet(set);
            new SceneObject("battle").Add<BattleSceneInit>().Object.Add<HoldScene>();
        });
        Scenes.Register("Skills", () => new SceneObject("Skills").Add<SkillScene>());
        Scenes.Register("Gloam", () => new SceneObject("Gloam").Add<GloamScene>());
        Scenes.Register("Bosses", () => new SceneObject("Bosses").Add<BossScene>());
        Scenes.Register("LastNight", () => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<LastNightScene>());
        foreach (var isWon in (bool[])[true, false])
            Scenes.Register(isWon ? "Won" : "Lost", () => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<LastNightScene>().Object.Add<EndScene>().isWon = isWon);
        BossFightScene.Register();
        Scenes.Register("Troops", () => new SceneObject("Troops").Add<TroopScene>());
        // the cards after a won night, over the field
        Scenes.Register("Cards", () => new SceneObject("battle").Add<BattleSceneInit>().DelayMethod(1, static () =>
        {
            foreach (var (id, rarity) in ((int, Rarity)[])[(103, Rarity.Legendary), (117, Rarity.Unique), (206, Rarity.Epic), (224, Rarity.Unique)]) EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(id, rarity)!);
            UILoader.ForceShowModal(ModalKey.PickFavor).Forget();
        }));
        Scenes.Register("Favors", () => new SceneObject("Favors").Add<FavorScene>());
        Scenes.Register("Pets", () => new SceneObject("Pets").Add<PetScene>());
        Scenes.Register("Weapons", () => new SceneObject("Weapons").Add<WeaponScene>());
        Scenes.Register("Perks", () => new SceneObject("Perks").Add<PerkScene>());
        Scenes.Register("Mine", () => new SceneObject("Mine").Add<MineScene>());
        Scenes.Register("Flights", () => new SceneObject("Flights").Add<FlightScene>());
        Scenes.Register("Effects", () => new SceneObject("Effects").Add<VfxEditorManager>());
        Scenes.Register("Mutators", () => new SceneObject("Mutators").Add<MutatorScene>());
        Scenes.Register("Season", () => new SceneObject("Season").Add<SeasonScene>());
        Scenes.Register("Weather", () => new SceneObject("Weather").Add<WeatherScene>());
        Scenes.Register("Walk", () => new SceneObject("Walk").Add<WalkScene>());
    }
}
