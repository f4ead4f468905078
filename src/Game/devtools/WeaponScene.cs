namespace Lanternhold;

/// <summary>The hero tries each weapon, with its skill: <c>./play --scene Weapons</c>.</summary>
public sealed class WeaponScene : CloseScene
{
    [Scene("Weapons")] static void Open() => new SceneObject("Weapons").Add<WeaponScene>();

    const float each = 6, castAfter = 2;
    const int foes = 5;

    int[]? weapons;
    int next;
    double change = double.PositiveInfinity, cast = double.PositiveInfinity;

    /// <summary>The player keeps what is tried in a scene, so each thing comes once.</summary>
    public static void Try(int id, Rarity rarity = Rarity.Common)
    {
        if (ItemService.GetItemWithType(ItemService.ItemTypeEnum(id)).Find(owned => owned.id == id && owned.rarity >= (int)rarity) is { } item) ItemService.Equip(item);
        else ItemService.Equip(id, rarity);
    }

    protected override void Bring()
    {
        weapons ??= Scenery.Choose(ItemService.GetAllId().Where(id => ItemService.ItemTypeEnum(id) == ItemType.Weapon));
        var hero = BattleManager.mainHero!;
        hero.UnitTransform.Position = stage;
        Try(weapons[next++ % weapons.Length], Rarity.Unique);
        hero.ReInitStats();
        WeaponServiceInGame.InitWeapon();
        Fill(troops: 2);
        (change, cast) = (Time.Now + each, Time.Now + castAfter);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (!BattleManager.IsNight) return;
        for (var i = BattleManager.enemyList.Count; i < foes; i++)
            if (CharacterService.SpawnEnemy(11001, 20) is { } enemy) enemy.UnitTransform.Position = stage + new Vector2(i - 1, 1.5f + i % 2);
        if (Time.Now >= change) Bring();
        if (Time.Now < cast) return;
        cast = double.PositiveInfinity;
        BattleManager.mainHero!.Observer.Emit(UnitEventName.ActiveSkillStart);
    }
}
