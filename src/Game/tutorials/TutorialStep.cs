namespace Lanternhold;

/// <summary>What Oda teaches, in her order. Saves and texts know the steps by these names and numbers.</summary>
public enum TutorialStep
{
    tut_1_try_move = 1, tut_2_try_attack = 2, tut_3_build_house = 3, tut_4_build_tower = 4, tut_5_build_wall = 5, tut_6_upgrade_caslte = 6,
    tut_7_upgrade_research = 7, tut_8_unlock_research = 8, tut_9_move_home_menu = 9, tut_10_dreaded = 10, tut_26_mini_game_fishing = 26, tut_32_upgrade_pet = 32, tut_33_passive_pet = 33,
}
