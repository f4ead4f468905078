namespace Lanternhold;

// Numbers that rise from who is hit or healed.
public static partial class BattleManager
{
    /// <summary>Shows a change of health, in modes that show them.</summary>
    public static void ShowDamage(float dmg, Vector2 pos, HealChangeTypes type)
    {
        if (ModeService.CanShowTakeDamage() && !DmgTextController.Join(dmg, pos, type)) PoolService.Spawn<DmgTextController>("GamePlay/Misc/DmgText", pos)?.InitData(dmg, type);
    }

    public static void ShowText(string text, Vector2 pos, HealChangeTypes type) =>
        PoolService.Spawn<DmgTextController>("GamePlay/Misc/DmgText", pos)?.InitData(text, type);
}
