namespace Lanternhold;

/// <summary>
/// Goes with a scene that does as it likes with what the player has. When it ends, all is as it was before: what he owns, wears and has won, and the switches
/// that are named here. Nothing of it is written meanwhile, so a kill changes nothing either.
/// </summary>
public sealed class Borrowed : Component
{
    readonly ItemResource[] worn = [.. ItemService.GetAllEquips()];
    readonly (bool, bool, bool, bool) before = (CheatService.noSpawnEnemy, CheatService.ignoreTakeDamage, CheatService.isVfxEditor, CheatService.isCheatBossGuild);

    /// <summary>Whoever comes is known: nobody is introduced over what is to be seen.</summary>
    public override void OnCreate()
    {
        Player.Lend();
        foreach (var enemy in Assets.Load<EnemyStatCollection>()!.dataGroups) WorldMapService.AddUnlockEnemyNew(enemy.enemyId);
    }

    public override void OnDestroy()
    {
        (CheatService.noSpawnEnemy, CheatService.ignoreTakeDamage, CheatService.isVfxEditor, CheatService.isCheatBossGuild) = before;
        // whoever hears what the hero wears is told
        Dress();
        Player.TakeBack();
    }

    /// <summary>The hero wears what the player had chosen.</summary>
    public void Dress()
    {
        foreach (var tried in ItemService.GetAllEquips().Except(worn)) ItemService.UnEquip(ItemService.ItemTypeEnum(tried.id));
        foreach (var item in worn) ItemService.Equip(item);
    }
}
