/*
 * Fixes the vocabulary of a backend call: one string constant names the procedure, others name its
 * arguments, and ErrorCode gives names to the numbers that come back. It holds neither logic nor
 * state, only compile-time constants. In both string classes the text equals the identifier,
 * letter for letter, which is why the members keep the backend's lower-case style. The strings
 * carry no link between a procedure and its parameters, so the compiler cannot catch a wrong
 * pairing.
 */
namespace Lanternhold;

/// <summary>Result codes, procedures and parameters of the hosted backend.</summary>
public static partial class EnumBase
{
    /// <summary>
    /// Result codes returned by the hosted backend's remote procedures (guilds, daily challenge, guild boss, Halloween); -1 is the catch-all error.
    /// The member names are the words the backend uses.
    /// </summary>
    public enum ErrorCode
    {
        /// <summary>
        /// Success is 0, so an ErrorCode that was never assigned reads as Success; set it before
        /// anything tests it. It is also not the only good outcome: create_guild_success (1003),
        /// insert_success (2001) and donation_success (11003) have numbers of their own, so a plain
        /// comparison with Success, or a test for a nonzero code, would take them for failures.
        /// </summary>
        Success = 0, user_already_in_guild = 1000, exist_guild_name = 1001, create_guild_success = 1003, guild_not_found = 1004,
        cannot_apply_yet = 1005, cannot_create_yet = 1006, insert_success = 2001, max_play_time_a_day = 2002, request_sent_for_guild = 3000,
        /// <summary>
        /// A cast from a number does not check that a member exists: (ErrorCode)3002 is accepted
        /// and prints as "3002". Code that switches over the result needs a default branch for such
        /// numbers.
        /// </summary>
        member_added_to_guild = 3001, is_need_request_updated = 4000, not_authorized = 5000, max_member_limit_reached = 5001,
        member_not_in_guild = 5002, request_not_found = 5003, member_approved = 5004, different_guilds = 6000, member_kicked = 6001,
        sublead_limit_reached = 7000, role_set_successfully = 7001, not_in_a_guild = 8000, please_give_up_the_guild_master_rights = 8001,
        member_left_guild = 8002, not_enough_time_to_play_boss = 8003, rename_success = 9000, set_is_need_request_success = 10000,
        season_ended = 11000, max_donation_time_reached = 11002, donation_success = 11003, change_des_success = 12000, deny_success = 13000,
        /// <summary>
        /// The 11000 range continues here, after 13000, so position in the list says nothing about
        /// the number; look through the whole enum before giving out a new one.
        /// </summary>
        max_boss_damage_time_reached = 11004, win_one_battle_to_unlock_skip = 11005, halloween_ended = 14001, halloween_not_found = 14002,
        /// <summary>
        /// The spelling is part of the value wherever the name is used as text: ToString and
        /// Enum.Parse work with exactly these letters. The -1 is the only negative code, and
        /// Enum.GetValues puts it last because it sorts by unsigned value.
        /// </summary>
        nagative_pickaxe = 14003, unknow_error = -1,
    }

    /// <summary>Remote procedures of the hosted backend.</summary>
    public static class BackendFunctionNames
    {
        /// <summary>
        /// Being const, these can serve as switch labels and default arguments. A name cannot be
        /// composed from a pattern: get_current_guild_boss_season stands beside
        /// get_next_boss_guild_season, with the words in another order. Variants such as
        /// update_member_info and update_member_info_with_pet are separate procedures. When one is
        /// renamed, identifier and text must change together to keep them equal.
        /// </summary>
        public const string
            get_leader_board_by_ranking = "get_leader_board_by_ranking",
            get_leader_board_by_ranking_all_time = "get_leader_board_by_ranking_all_time", get_player_rank_top_info = "get_player_rank_top_info",
            get_current_season = "get_current_season", get_next_season = "get_next_season",
            check_and_create_new_ranking_user = "check_and_create_new_ranking_user", update_point = "update_point", get_user_mail = "get_user_mail",
            get_user_mail_test = "get_user_mail_test", cheat_send_daily_challenge_daily_reward = "cheat_send_daily_challenge_daily_reward",
            get_daily_challenge_ticket_info = "get_daily_challenge_ticket_info", buy_ticket = "buy_ticket", set_is_maintain = "set_is_maintain",
            update_account_name = "update_account_name", get_player_info = "get_player_info", cron_check_end_season = "cron_check_end_season",
            buy_weekly_pack = "buy_weekly_pack", skip_update_point = "skip_update_point",
            get_current_daily_challenge_hero_pack_id = "get_current_daily_challenge_hero_pack_id", get_guild_data = "get_guild_data",
            update_guild_power_require = "update_guild_power_require", update_guild_boss_damage = "update_guild_boss_damage",
            update_guild_boss_damage_with_pet = "update_guild_boss_damage_with_pet",
            get_top_100_guild_activity_ranking_in_guild = "get_top_100_guild_activity_ranking_in_guild",
            get_top_100_guild_boss_ranking_in_guild = "get_top_100_guild_boss_ranking_in_guild", update_member_info = "update_member_info",
            update_member_info_with_pet = "update_member_info_with_pet", get_top_100_activity_ranking = "get_top_100_activity_ranking",
            get_top_100_guild_boss_ranking = "get_top_100_guild_boss_ranking", get_current_guild_boss_season = "get_current_guild_boss_season",
            get_next_boss_guild_season = "get_next_boss_guild_season", update_online_status = "update_online_status",
            buy_boss_ticket = "buy_boss_ticket", buy_guild_boss_pack = "buy_guild_boss_pack", buy_guild_extend_pack = "buy_guild_extend_pack",
            get_guild_boss_ticket_info = "get_guild_boss_ticket_info", skip_update_guild_boss_damage = "skip_update_guild_boss_damage",
            get_events = "get_events", get_event = "get_event", create_or_update_event_config = "create_or_update_event_config",
            sub_ticket = "sub_ticket", buy_trustful_leader_pack = "buy_trustful_leader_pack", buy_prestige_member_pack = "buy_prestige_member_pack",
            get_top_100_halloween_event = "get_top_100_halloween_event", update_halloween_point = "update_halloween_point",
            get_halloween_resource = "get_halloween_resource", update_halloween_resource = "update_halloween_resource",
            set_halloween_resource = "set_halloween_resource", halloween_create_data_ranking = "halloween_create_data_ranking",
            check_end_halloween = "check_end_halloween", calculator_halloween_event_ranking = "calculator_halloween_event_ranking";
    }

    /// <summary>Names of their parameters.</summary>
    public static class BackendFunctionParams
    {
        /// <summary>
        /// The input_ prefix is not uniform, so it cannot be added by rule: ticket_type has none,
        /// and player_id_input carries it at the end. device_id and input_device_id, like uid and
        /// input_uid, are different keys and cannot stand in for each other.
        /// </summary>
        public const string
            device_id = "device_id", uid = "uid", input_uid = "input_uid", input_resource_id = "input_resource_id", input_value = "input_value",
            can_exceed_max = "can_exceed_max", input_user_name = "input_user_name", input_rank = "input_rank", input_point = "input_point",
            input_current_gem = "input_current_gem", input_account_name = "input_account_name", input_item_code = "input_item_code",
            input_total_equipment_level = "input_total_equipment_level", input_total_equipment_rarity = "input_total_equipment_rarity",
            player_id_input = "player_id_input", ticket_type = "ticket_type", is_maintain_server = "is_maintain_server",
            input_device_id = "input_device_id", input_mail = "input_mail", input_guild_id = "input_guild_id",
            input_power_require = "input_power_require", input_member_id = "input_member_id", input_damage = "input_damage",
            input_card_code = "input_card_code", input_pet_code = "input_pet_code", input_power = "input_power", input_platform = "input_platform",
            input_event_type = "input_event_type", input_is_online = "input_is_online", input_iap_count = "input_iap_count";
    }
}
