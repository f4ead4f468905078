namespace Lanternhold;

/// <summary>The player's place in a circle, as far as others ask for it. Whoever hears of it from the server says so here; until then he is in none.</summary>
public static class GuildPlace
{
    static GuildPlace() => Host.AtEnd(() => Set(0, false));

    /// <summary>Of the whole circle; 0 for who is in none.</summary>
    public static int Level { get; private set; }
    public static bool IsLeader { get; private set; }

    /// <summary>His circle has all that can be bought for it.</summary>
    public static bool IsPremium { get; private set; }

    public static void Set(int level, bool isLeader, bool isPremium = false) => (Level, IsLeader, IsPremium) = (level, isLeader, isPremium);

    /// <summary>Why he can't have something of the circle's shop yet.</summary>
    internal static string? WhyNot(PackTemplateConfig pack) =>
        Level == 0 ? Texts.Get("shop", "shop_exchange_guild_join") : Level < pack.levelGuild ? Texts.Get("shop", "shop_exchange_guild_lock_level", pack.levelGuild) : null;
}
