namespace Lanternhold.Tests;

public sealed class WardrobeTests
{
    /// <summary>All that there is to wear at Divine, one outfit a battle, in one run of the game: each has its night, and nothing of it is there afterwards.</summary>
    [Fact]
    public void Whatever_he_wears_ends_with_its_battle()
    {
        using var battle = Battle.Start();
        Scenes.Register(SceneConstant.HomeScene, static () => { });
        (int InBattle, int Everywhere)? before = null;
        var kinds = ItemService.Places.Select(kind => ItemService.GetAllId().Where(id => ItemService.ItemTypeEnum(id) == kind).ToArray()).ToArray();
        for (var outfit = 0; outfit < kinds.Max(static kind => kind.Length); outfit++)
        {
            foreach (var kind in kinds) ItemService.Equip(kind[outfit % kind.Length], Rarity.Divine);
            var worn = string.Join(' ', ItemService.GetAllEquips().Select(static item => item.id));
            battle.Reopen();
            battle.GoNight();
            for (var i = 0; i < 12; i++) battle.Enemy(at: new(3 + .3f * i, 3));
            battle.Run(8);
            BattleManager.IsSpawnEnemySuccess = true;
            battle.KillAllEnemies();
            battle.Run(3);
            Assert.True(!BattleManager.IsNight && BattleManager.allyList.Count == 0, $"Somebody whom {worn} called is still there by day");
            PerkInGamePlayService.RemovePerks();
            foreach (var unit in BuildingService.buildingDict.Values.Append<UnitBattleInterface>(BattleManager.mainHero!))
                Assert.DoesNotContain(unit.Stats!.Stats.SelectMany(stat => unit.Stats.GetStatModifiers(stat.StatType)), static bonus => bonus.Source is PerkBase);

            Scenes.Load(SceneConstant.HomeScene).Forget();
            battle.Run(.2f);
            Assert.Empty(SourceService.GetSourceListWithType(SourceType.Perk));
            Assert.Empty(Scenes.FindAll<Component>(inactive: true));
            var now = (EventGamePlayManager.ListenerCount, EventManager.ListenerCount);
            Assert.True(now == (before ??= now), $"{worn} still listen: {now}, {before} before");
        }
    }
}
