/*
 * Shows the player's own guild, with the ways to its requests, its extend pack and out of it, and
 * any other guild to look at. Both screens give a guild to GuildInfoContainerEdit and leave the
 * members to GuildMemberItem.Show, which reads them and fills the rows. The own screen draws from
 * GuildService.currentGuild and again on Guild.RefreshData; the other fetches its guild by the id
 * in its property. The flag isViewOnly travels from the screen through each row to ShowMemberInfo.
 */
namespace Lanternhold;

/// <summary>The round house: who belongs to the circle, and what it is like.</summary>
public sealed class ScreenGuildHall : ModalCommon
{
    /// <summary>
    /// Seconds on the unscaled clock between the end of the opening animation and the offer.
    /// </summary>
    const float beforeOffer = .5f;

    [Field(Required = true)] public GuildInfoContainerEdit guildInfoContainer = null!;
    [Field(Required = true)] public Text onlineText = null!;
    [Field(Required = true)] public Button requests = null!, bannerGuildExtendPack = null!, leave = null!;
    [Field(Required = true)] public Badge guests = null!;
    [Field(Required = true)] public Element rows = null!;

    protected override void OnPrepareSet()
    {
        bannerGuildExtendPack.Clicked = static () => UILoader.ShowModal(ModalKey.GuildExtendPack).Forget();
        // The words are chosen at the press, so they follow the number of members at that moment:
        // a player who is alone gets des_leave_last. Leaving itself waits for the confirmation.
        leave.Clicked = static () => UILoader.ShowModal(ModalKey.Confirm,
            new ConfirmProperty(Texts.Get("guild", "title_leave_guild"), Texts.Get("guild", GuildService.currentGuild is { TotalMember: 1 } ? "des_leave_last" : "des_leave_guild"),
            static () => GuildService.LeaveGuild().Forget("Leaving the circle")) { isHarmful = true }).Forget();
        UpdateOn(EventName.Guild.RefreshData);
        UpdateView();
    }

    /// <summary>The Lampbearer is told once of what makes his circle greater.</summary>
    protected override void OnFinishAnimation() => Offer().Forget("What makes a circle greater");

    async Task Offer()
    {
        // The pattern fails for a missing guild as well as for a premium one, so both end here, as
        // do other roles and a player who has had the offer.
        if (GuildService.Role != GuildRole.Lead || GuildService.currentGuild is not { IsPremium: false } || Player.Get<PlayerGuildExtendPack>().isAutoShowed) return;
        await Wait.Seconds(beforeOffer, Clock.Unscaled);
        // Looked at again after the wait. If the window is gone or another lies on top, nothing is
        // marked, and the offer can come at a later visit.
        if (!this.Exists() || UILoader.TopModal != this) return;
        // Marked before the window is shown, so that a failure in showing it doesn't bring the
        // offer again.
        Player.Change<PlayerGuildExtendPack>().isAutoShowed = true;
        await UILoader.ShowModal(ModalKey.GuildExtendPack);
    }

    protected override void UpdateView()
    {
        // Without a guild, as after leaving it, the last drawing stays.
        if (GuildService.currentGuild is not { } guild) return;
        guildInfoContainer.SetData(guild);
        // Touched for a premium guild alone; otherwise the ribbon keeps the colours it has. It has
        // to be there and be a Panel, or this throws.
        if (guild.IsPremium) ((Panel)ribbon!).colours = "main=orange,trim=gold";
        bannerGuildExtendPack.Object.SetActive(GuildService.Role == GuildRole.Lead && !guild.IsPremium);
        // Goes by the order of the GuildRole values: whichever role stands above Member sees the
        // requests.
        requests.Object.SetActive(GuildService.Role > GuildRole.Member);
        // Not awaited, so the badge below is set without waiting for the members.
        GuildMemberItem.Show(guild.GuildId, rows, onlineText, isViewOnly: false).Forget("The members of a circle");
        guests.Count = GuildService.Guests;
    }
}

public sealed record ScreenGuildHallViewOnlyProperty(int guildId) : IModalProperty;

/// <summary>Somebody else's house: one looks, and changes nothing.</summary>
public sealed class ScreenGuildHallViewOnly : ModalGeneric<ScreenGuildHallViewOnlyProperty>
{
    [Field(Required = true)] public GuildInfoContainerEdit guildInfoContainer = null!;
    [Field(Required = true)] public Text onlineText = null!;
    [Field(Required = true)] public Element rows = null!;

    protected override void OnPropertySet() => Load().Forget("Another circle");

    async Task Load()
    {
        var guild = await GuildService.GetGuildData(Property.guildId);
        if (!this.Exists()) return;
        guildInfoContainer.SetData(guild);
        if (guild.IsPremium) ((Panel)ribbon!).colours = "main=orange,trim=gold";
        // Awaited, so that a failure in reading the members comes out through Load.
        await GuildMemberItem.Show(Property.guildId, rows, onlineText, isViewOnly: true);
    }
}

/// <summary>Somebody of a circle: "Prefabs/guild_member". A press shows what he wears.</summary>
public sealed class GuildMemberItem : Button
{
    static readonly Tint gold = Tint.Parse("#C77A12");

    [Field(Required = true)] public Image avatar = null!, role = null!;
    [Field(Required = true)] public Text memberName = null!, roleText = null!, power = null!, donateNumber = null!;
    [Field(Required = true)] public Element onlineTag = null!;

    public static async Task Show(int guild, Element rows, Text online, bool isViewOnly)
    {
        var members = await GuildService.GetMembersInGuild(guild);
        // This method is static and knows no window, so it asks the rows themselves whether they
        // are still there after the wait.
        if (!rows.Exists()) return;
        rows.Fill<GuildMemberItem, GuildMemberData>("Prefabs/guild_member", members, (row, member) => row.SetData(member, isViewOnly));
        online.text = $"{Texts.Get("guild", "online")}: {members.Count(static member => member.IsOnline)}/{members.Count}";
    }

    /// <summary>
    /// The role's picture comes from its name in small letters: Lead gives role-lead. A plain
    /// Member may have words of his own from GetWords; if they are null, and for the other roles,
    /// the translated name of the role is written. The role text also lends its colour to names
    /// that are not gold.
    /// </summary>
    void SetData(GuildMemberData member, bool isViewOnly)
    {
        avatar.picture = Face(member.ItemCode);
        (memberName.text, power.text, donateNumber.text) = (GuildService.Name(member.MemberName), U.FormatAmount(member.MemberPower), U.FormatAmount(member.ActivityPoint));
        // whoever has the pack for his role is written in gold
        memberName.colour = GuildService.HasRolePack(member) ? gold : roleText.colour;
        (role.picture, roleText.text) = ($"role-{member.Role.ToString().ToLowerInvariant()}", (member.Role == GuildRole.Member ? GuildService.GetWords(member) : null) ?? Texts.Get("guild", $"{member.Role}"));
        onlineTag.Object.SetActive(member.IsOnline);
        Clicked = () => GuildService.ShowMemberInfo(member, isViewOnly).Forget("Looking at a member");
    }

    /// <summary>The hero whom somebody wears; anybody where that is not known.</summary>
    public static string Face(string items) => ResourceDecodeHelper.DecodeItemsDict(items).GetValueOrDefault((int)ItemType.Hero)?.ResourceKey ?? "people";
}
