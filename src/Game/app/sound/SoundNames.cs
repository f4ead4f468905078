namespace Lanternhold;

// Each member's name is the name of its clip; the numbers stand in stored data.

public enum MusicType { main = 0, battle_day = 1, battle_night = 2, music_go_night = 3 }

public enum SoundUI { none = -1, sfx_ui_back = 0, sfx_ui_claim = 2, sfx_ui_popup_open = 5, sfx_ui_select = 6, wheel_reward = 7 }

public enum SoundGuildBoss
{
    boss_init_phase_1 = 0, boss_phase_change_2 = 1, boss_phase_change_3 = 2, boss_phase_change_4_5 = 3, boss_skill_1 = 4, boss_skill_2_start = 5, boss_skill_2_impact = 6,
    boss_skill_3 = 7, boss_skill_4 = 8, boss_skill_4_impact = 9, boss_skill_6 = 11, boss_skill_7 = 12,
}

public enum SoundGamePlay
{
    arrow_shoot_1 = 0, bite_16001 = 1, coin_generate = 4, crossbow_shoot = 5, die = 6, flail_swing = 7, hit_17001 = 12, shoot_13001 = 19,
    shoot_14001 = 20, sword_clang = 22,
}
