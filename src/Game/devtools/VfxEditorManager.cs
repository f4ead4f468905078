namespace Lanternhold;

/// <summary>
/// Whatever the hero can wear, one effect at a time and as often as wanted: <c>./play --scene Effects</c>. He does nothing by himself, and nobody is hurt.
/// </summary>
public sealed class VfxEditorManager : CloseScene
{
    [Scene("Effects")] static void Open() => new SceneObject("Effects").Add<VfxEditorManager>();

    const int foe = 11001;

    /// <summary>Where they stand: in front of him, and around.</summary>
    static readonly Vector2[] positionList = [.. Enumerable.Range(0, 10).Select(static i => stage + new Vector2(i % 5 - 2, 2.2f + i / 5 * 1.2f + i % 2 * .4f))];

    readonly int[] items = Scenery.Choose(ItemService.GetAllId().Where(static id => Assets.Below(Folder(id)).Count > 0).Order());
    VfxEditorView? view;

    /// <summary>What can be played of the chosen item.</summary>
    List<(string Name, Action PlayTest)> iTestList = [];

    static string Folder(int item) => $"GamePlay/Item/Item4{item}";

    public override void OnCreate()
    {
        base.OnCreate();
        CheatService.isVfxEditor = CheatService.ignoreTakeDamage = true;
    }

    protected override void Bring()
    {
        if (view != null) { Gen10(); return; }
        BattleManager.mainHero!.UnitTransform.Position = stage;
        view = Assets.Load<Template>("GamePlay/Hud/vfx_editor")!.Create(Object).Get<VfxEditorView>()!;
        view.play.Clicked = () => iTestList[view.effects.value].PlayTest();
        (view.one.Clicked, view.ten.Clicked) = (Gen1, Gen10);
        view.items.Changed = _ => Wear();
        view.items.Options = [.. items.Select(static id => new Option(ItemService.GetNameLocalize(id)))];
        Wear();
        Gen10();
    }

    void Wear()
    {
        var (item, hero) = (items[view!.items.value], BattleManager.mainHero!);
        WeaponScene.Try(item, Rarity.Divine);
        hero.ReInitStats();
        WeaponServiceInGame.InitWeapon();
        iTestList = [.. Tests(item, hero)];
        view.effects.value = 0;
        view.effects.Options = [.. iTestList.Select(static test => new Option(test.Name))];
    }

    static IEnumerable<(string, Action)> Tests(int item, UnitBattleInterface hero)
    {
        if (WeaponServiceInGame.CurrentWeapon is { } weapon && weapon.id == item)
        {
            yield return ("The skill", () => weapon.active?.Execute());
            yield return ("The blow", () =>
            {
                hero.Observer.Target = Nearest(hero);
                weapon.Passive();
            });
        }
        // those of its perks show themselves
        foreach (var path in Assets.Below(Folder(item))) yield return (path[(path.LastIndexOf('/') + 1)..], () =>
            PoolService.Spawn<BattleComponent>(path, (Nearest(hero) ?? hero).UnitTransform.Position).StartLogic(hero.Unit));
    }

    static UnitBattleInterface? Nearest(UnitBattleInterface hero) => BattleManager.enemyList.MinBy(enemy => Vector2.DistanceSquared(enemy.UnitTransform.Position, hero.UnitTransform.Position));

    static void Gen1() => Bring(positionList[0]);
    static void Gen10() => Array.ForEach(positionList, Bring);

    static void Bring(Vector2 place) { if (CharacterService.SpawnEnemy(foe, 1) is { } enemy) enemy.UnitTransform.Position = place; }
}

/// <summary>The buttons below.</summary>
public sealed class VfxEditorView : Component
{
    [Field(Required = true)] public Dropdown items = null!, effects = null!;
    [Field(Required = true)] public Button play = null!, one = null!, ten = null!;
}
