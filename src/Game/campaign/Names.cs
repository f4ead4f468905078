namespace Lanternhold;

public static partial class EventName
{
    public static partial class WorldMap
    {
        public static readonly Event<int> PassedMap = new("PassedMap"), PassedMapWithStage = new("PassedMapWithStage");
        public static readonly Event PassedStage = new("PassedStage");
    }

    public static class Feature { public static readonly Event UnlockFeature = new("UnlockFeature"), PopUnlockFeature = new("PopUnlockFeature"); }
}

public static partial class ModalKey
{
    public const string
        WorldMap = "screen_world_map", Island = "screen_island", PreBattle = "screen_pre_battle", NotiUnlockFeature = "screen_noti_unlock_feature",
        EnemyInfo = "screen_enemy_info", ScreenBossInfo = "screen_boss_info", ScreenEnemyNewInfo = "screen_enemy_new_info",
        HiddenReward = "screen_hidden_reward", AllLit = "screen_all_lit";
}
