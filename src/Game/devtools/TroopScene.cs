namespace Lanternhold;

/// <summary>The hero with a troop of each kind, by night, and enemies: <c>./play --scene Troops</c>. Who falls comes again; the hero tries all weapons in turn.</summary>
public sealed class TroopScene : Component
{
    [Scene("Troops")] static void Open() => new SceneObject("Troops").Add<TroopScene>();

    const int Enemies = 24, Copy = 24002;

    static readonly int[] foes = [11001, 11003, 11007, 12001, 11004, 13001];

    readonly int[] troops = Scenery.Choose(Enumerable.Range(21001, 4000).Where(id => id != Copy && Assets.File($"GamePlay/Unit/unit_{id}", ".xml") != null));

    public override void OnCreate()
    {
        CheatService.noSpawnEnemy = true;
        Object.Add<BattleSceneInit>();
        Night().Forget("The night of the troops");
    }

    async Task Night()
    {
        await Wait.Seconds(0.3, cancel: WhileAlive);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        await Wait.Until(() => BattleManager.IsNight, WhileAlive);
        var hero = BattleManager.mainHero!;
        hero.UnitTransform.Position = new(0, -9);
        var copies = new TroopsDataContainer?[3];
        for (var second = 0; ; second++)
        {
            if (second % 6 == 0)
            {
                WeaponScene.Try(1000 + second / 6 % 8);
                hero.ReInitStats();
                WeaponServiceInGame.InitWeapon();
            }
            if (second % 40 == 19) hero.HealthChange(float.MinValue);
            if (second % 6 == 1) hero.Observer.Emit(UnitEventName.ActiveSkillStart);
            for (var i = 0; i < copies.Length && Scenery.Only == null; i++)
                if (BattleManager.IsDie(copies[i]) && (copies[i] = BattleManager.SpawnWeaponCopy(Copy, new(i * 1.4f - 1.4f, -10.4f))) is { Unit: WeaponCopy copy }) copy.SetWeapon(1000 + i, Rarity.Rare);
            for (var i = 0; i < troops.Length; i++)
                if (!BattleManager.allyList.Exists(troop => troop.UnitId == troops[i])) BattleManager.SpawnAlly(troops[i], 1, new((i % 9 - 4) * 1.5f, -5 - i / 9 * 1.4f));
            while (BattleManager.enemyList.Count < Enemies && CharacterService.SpawnEnemy(Rng.Game.Pick(foes), 3) is { } enemy)
                enemy.UnitTransform.Position = new(Rng.Game.Range(-8f, 8f), -13 - Rng.Game.Range(0f, 3f));
            await Wait.Seconds(1, cancel: WhileAlive);
        }
    }
}
