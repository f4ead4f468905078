namespace Lanternhold;

/// <summary>Scenes for those who build the game: opened by name, never by the game itself.</summary>
public static class Scenery
{
    /// <summary>What a scene that shows many shall show alone: <c>./play --scene Gloam --only 11014</c></summary>
    public static int? Only { get; set; }

    static Scenery() => Host.AtEnd(() => Only = null);

    [Switch("--only", "NUMBER", "what a scene shows alone, or how far it has come: an enemy in Gloam, a building set in Hold, a level in Morning")]
    static void ShowOnly(Launch.Beginning run, string only) => Only = int.Parse(only);

    /// <summary>What a scene shows of all that it could.</summary>
    public static int[] Choose(IEnumerable<int> all)
    {
        int[] known = [.. all];
        if (Only is not { } only) return known;
        if (known.Contains(only)) return [only];
        Log.Error($"There is no {only} here, only {string.Join(", ", known)}");
        return known;
    }

    /// <summary>Makes them known. In all but those that are kept everything is borrowed: what the player has is afterwards as it was before.</summary>
    public static void Register()
    {
        foreach (var (make, scene) in Types.Marked<SceneAttribute>(typeof(Scenery).Assembly))
            Scenes.Register(scene.Name, () =>
            {
                // the first goes last
                if (!scene.IsKept) new SceneObject("borrowed").Add<Borrowed>();
                make.CreateDelegate<Action>()();
            });
    }

    /// <summary>The first night of the first stage, at once.</summary>
    [Scene("Night")]
    static void OpenNight() => new SceneObject("battle").Add<BattleSceneInit>().DelayMethod(.5f, () => EventGamePlayManager.Emit(EventName.GamePlay.FinishDay));

    /// <summary>The cards after a won night, over a small town.</summary>
    [Scene("Cards")]
    static void OpenCards() => new SceneObject("battle").Add<BattleSceneInit>().DelayMethod(1, static () =>
    {
        Town.Grow();
        foreach (var (id, rarity) in ((int, Rarity)[])[(103, Rarity.Legendary), (117, Rarity.Unique), (206, Rarity.Epic), (224, Rarity.Unique)])
            EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(id, rarity)!);
        UILoader.ForceShowModal(ModalKey.PickFavor).Forget();
    });

    /// <summary>The sheet of a building that has something to choose: the keep's, or <c>--only 34001</c> a tower's.</summary>
    [Scene("Sheet")]
    static void OpenSheet() => new SceneObject("battle").Add<BattleSceneInit>().DelayMethod(1, static () =>
    {
        EconomyInGameService.SetCoin(99);
        var kind = Only ?? BattleManager.mainBuilding!.UnitId;
        Town.Grow(3, static building => BuildingService.Choices(building).Count == 1);
        if (BuildingService.GetBuildings(kind).FirstOrDefault(static one => one.Unit.Object.ActiveInHierarchy) is { } asked) PickStraitManager.ShowStrait(asked).Forget();
    });
}

/// <summary>Opens a scene that is found because it is there: <c>[Scene("Field")] static void Open() => new SceneObject("Field").Add&lt;FieldScene>();</c></summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class SceneAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>What it changes of the player's is his.</summary>
    public bool IsKept { get; init; }
}
