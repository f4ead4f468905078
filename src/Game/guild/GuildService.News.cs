namespace Lanternhold;

// What others do and decide while the player does something else.
public static partial class GuildService
{
    static int Home => currentGuild?.GuildId ?? 0;

    /// <summary>He belongs to another circle than he knows: others have decided so, perhaps while the game was closed.</summary>
    static bool HasMoved => currentGuildMemberData != null && Player.Get<PlayerGuildBoss>().circle != Home;

    /// <summary>Has all windows look again. Whoever is in another circle now finds himself on its hill, or among those that he may join.</summary>
    static async Task Show()
    {
        EventManager.Emit(EventName.Guild.RefreshData);
        if (!HasMoved || !IsVisiting) return;
        Player.Change<PlayerGuildBoss>().circle = Home;
        UILoader.RemoveAllModals();
        if (currentGuild != null) SoundManager.Play(Role == GuildRole.Lead ? "circle_founded" : "circle_joined");
        await UILoader.ShowModal(currentGuild != null ? ModalKey.Guild : ModalKey.GuildApply);
    }

    /// <summary>He looks at circles now.</summary>
    internal static bool IsVisiting => SceneConstant.IsInHomeScene && UILoader.IsShowModal(ModalKey.Guild);

    /// <summary>What others have decided about him, once, in words.</summary>
    internal static string? TakeNews()
    {
        if (!HasMoved) return null;
        Player.Change<PlayerGuildBoss>().circle = Home;
        return News;
    }

    /// <summary>Whoever leads a circle has founded it himself.</summary>
    static string? News => currentGuild == null ? Texts.Get("guild", "let_out") : Role == GuildRole.Lead ? null : Texts.Get("guild", "let_in", Name(currentGuild.GuildName));

    /// <summary>Others may have done something: for who looks on, who knocked, who keeps a door, and since a day or a season began.</summary>
    internal static bool IsNewsLikely => IsVisiting || (currentGuild == null ? guildApplies.Count > 0 : Role > GuildRole.Member || readOn != Today || HasNextSeason);

    /// <summary>Looks whether they have, and says so.</summary>
    internal static async Task LookForNews()
    {
        var before = Seen();
        await GetCurrentUserData();
        if (HasNextSeason) await ReadSeason();
        if (before.Equals(Seen())) return;
        if (HasMoved && IsVisiting && News is { } news) UILoader.ShowNotification(news);
        await Show();
        CallHome();

        static object Seen() => (currentGuild?.GuildId, currentGuild?.TotalMember, currentGuild?.ActivityPoint, currentGuild?.GuildDes, guildApplies.Count, Role, readOn, HasNextSeason);
    }

    /// <summary>Home looks what is new here.</summary>
    internal static void CallHome()
    {
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
        if (HasMoved) EventManager.Emit(EventName.Shop.CheckAutoShowOffer);
    }
}
