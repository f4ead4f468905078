namespace Lanternhold;

/// <summary>The hero wears each item that has perks, at Divine, among some who hit him: <c>./play --scene Perks --only 1000</c> shows one.</summary>
public sealed class PerkScene : CloseScene
{
    [Scene("Perks")] static void Open() => new SceneObject("Perks").Add<PerkScene>();

    const float each = 30, castEvery = 5;
    const int foes = 8, level = 12;

    int[]? items;
    int next;
    double change = double.PositiveInfinity, cast;

    protected override void Bring()
    {
        items ??= Scenery.Choose(PerkFactory.Items.Order());
        Scenes.Find<Borrowed>()!.Dress();
        var shown = items[next++ % items.Length];
        WeaponScene.Try(shown, Rarity.Divine);
        var hero = BattleManager.mainHero!;
        hero.UnitTransform.Position = stage;
        hero.ReInitStats();
        WeaponServiceInGame.InitWeapon();
        PerkInGamePlayService.InitPerks();
        Fill(troops: 2);
        Log.Info($"item {shown}");
        (change, cast) = (Time.Now + each, Time.Now + 2);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (!BattleManager.IsNight) return;
        for (var i = BattleManager.enemyList.Count; i < foes; i++)
            if (CharacterService.SpawnEnemy(i % 4 == 3 ? 12001 : 11001, level) is { } enemy) enemy.UnitTransform.Position = stage + new Vector2(Rng.Game.Range(-1.5f, 1.5f), Rng.Game.Range(.7f, 2f));
        if (Time.Now >= change) Bring();
        if (Time.Now < cast) return;
        cast = Time.Now + castEvery;
        BattleManager.mainHero!.Observer.Emit(UnitEventName.ActiveSkillStart);
    }
}
