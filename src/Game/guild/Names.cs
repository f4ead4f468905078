namespace Lanternhold;

public static partial class ModalKey
{
    public const string
        Guild = "screen_guild", GuildApply = "screen_guild_apply", GuildHall = "screen_guild_hall", GuildHallViewOnly = "screen_guild_hall_view_only", GuildMember = "screen_guild_member",
        SelectAvatarGuild = "screen_select_avatar_guild", RenameGuild = "screen_rename_guild", GuildExtendPack = "screen_guild_extend_pack", GuildBossPack = "screen_guild_boss_pack",
        GuildBoss = "screen_guild_boss", GuildBossBattleResult = "screen_guild_boss_battle_result";
}

public static partial class EventName
{
    public static class Guild
    {
        /// <summary>Something of the player's circle, or of his place in it, is different: whoever shows it looks again.</summary>
        public static readonly Event RefreshData = new("RefreshData");
    }
}
