namespace Lanternhold;

public static partial class ModalKey
{
    public const string
        WorldMap = "screen_world_map", Island = "screen_island", PreBattle = "screen_pre_battle",
        EnemyInfo = "screen_enemy_info", ScreenBossInfo = "screen_boss_info", ScreenEnemyNewInfo = "screen_enemy_new_info",
        HiddenReward = "screen_hidden_reward", AllLit = "screen_all_lit";
}
