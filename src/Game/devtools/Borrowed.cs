namespace Lanternhold;

/// <summary>
/// Goes with a scene that does as it likes with the player's battle: nights bring nobody but those whom it calls, it may dress the hero, and turn the
/// switches that are named here. When it ends, all is as it was before.
/// </summary>
public sealed class Borrowed : Component
{
    readonly ItemResource[] worn = [.. ItemService.GetAllEquips()];
    readonly (bool, bool, bool, bool) before = (CheatService.noSpawnEnemy, CheatService.ignoreTakeDamage, CheatService.isVfxEditor, CheatService.isCheatBossGuild);

    public override void OnCreate() => CheatService.noSpawnEnemy = true;

    public override void OnDestroy()
    {
        (CheatService.noSpawnEnemy, CheatService.ignoreTakeDamage, CheatService.isVfxEditor, CheatService.isCheatBossGuild) = before;
        Dress();
    }

    /// <summary>The hero wears what the player had chosen.</summary>
    public void Dress()
    {
        foreach (var tried in ItemService.GetAllEquips().Except(worn)) ItemService.UnEquip(ItemService.ItemTypeEnum(tried.id));
        foreach (var item in worn) ItemService.Equip(item);
    }
}
