namespace Lanternhold;

// Each member's name is the name of its clip; the numbers stand in stored data.

public enum MusicType
{
    main, battle_day, battle_night, music_go_night, etfx_easter_egg_bgm, boss_bgm_prefight, boss_bgm_1, boss_bgm_2, boss_bgm_3,
    etfx_easter_egg_reskin_bgm, bgm_birthday, event_mid_autumn_bgm, event_halloween_bgm,
}

public enum SoundUI
{
    none = -1, sfx_ui_back, sfx_ui_buy, sfx_ui_claim, sfx_ui_confirm, sfx_ui_popup_close, sfx_ui_popup_open, sfx_ui_select, wheel_reward,
}

public enum SoundGuildBoss
{
    boss_init_phase_1, boss_phase_change_2, boss_phase_change_3, boss_phase_change_4_5, boss_skill_1, boss_skill_2_impact, boss_skill_2_start,
    boss_skill_3, boss_skill_4, boss_skill_4_impact, boss_skill_5, boss_skill_6, boss_skill_7,
}

public enum SoundGamePlay
{
    arrow_shoot_1, bite_16001, building_destroyed, click, coin_generate, crossbow_shoot, die, flail_swing, gacha_grade_s, gacha_not_unique, gacha_not_unique2,
    gacha_unique, hit_17001, lose, mount_43000_move, mount_43001_move, mount_43002_move, mount_43004_move, npc_interact, shoot_13001, shoot_14001, slash,
    sword_clang, troop_21006_die, unit_spawn, weapon_41000_passive, weapon_41002_active, weapon_41002_passive, weapon_41003_passive, weapon_41004_passive,
    weapon_41005_passive, weapon_41001_perk1,
}
