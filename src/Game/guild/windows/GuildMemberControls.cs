namespace Lanternhold;

/// <summary>Somebody of a circle. Of his own the player may be able to change something.</summary>
public sealed record GuildMemberInfoProperty(GuildMemberData guildMemberData, bool isViewOnly)
    : MemberInfoProperty(guildMemberData.MemberName, guildMemberData.MemberPower, guildMemberData.ItemCode, guildMemberData.CardCode, guildMemberData.PetCode);

/// <summary>What the player may do about a member: the Lampbearer gives roles, and shows the door as the Matchkeepers do. The backend knows who may what.</summary>
public sealed class GuildMemberControls : MemberInfoPart
{
    [Field(Required = true)] public Dropdown roleDropdown = null!;
    [Field(Required = true)] public Button kickButton = null!;
    /// <summary>What he says today, or for how long the pack for his role still runs.</summary>
    [Field(Required = true)] public Text note = null!;

    public override void SetData(MemberInfoProperty info)
    {
        Object.SetActive(info is GuildMemberInfoProperty);
        if (info is not GuildMemberInfoProperty(var member, var isViewOnly)) return;
        var mayKick = !isViewOnly && GuildService.Role > member.Role;
        kickButton.Object.SetActive(mayKick);
        roleDropdown.Object.SetActive(mayKick && GuildService.Role == GuildRole.Lead);
        roleDropdown.Options = [.. Enum.GetValues<GuildRole>().Select(static role => new Option(Texts.Get("guild", $"{role}")))];
        roleDropdown.Changed = null;
        roleDropdown.value = (int)member.Role;
        roleDropdown.Changed = role => Choose(member, (GuildRole)role);
        kickButton.Clicked = () => Ask("kick_member", () => GuildService.KickMember(member.MemberId));
        var left = member.GuildId == GuildService.currentGuild?.GuildId ? (long)(member.PackEndTime - TimeService.CurrentGmtTime).TotalSeconds : 0;
        note.text = left > 0 ? Texts.Get("shop", "runs", TimeUtils.ToTimeSpanString2(left)) : mayKick ? "" : GuildService.GetWords(member) ?? "";
        if (!mayKick && note.text == "") Object.GetAbove<Window>()!.panel!.height -= height;
    }

    void Choose(GuildMemberData member, GuildRole role)
    {
        if (role == member.Role) return;
        if (role == GuildRole.Lead) Ask("confirm_set_role", () => GuildService.SetRole(member.MemberId, role), () => roleDropdown.value = (int)member.Role);
        else Do(() => GuildService.SetRole(member.MemberId, role)).Forget("Giving a role");
    }

    void Ask(string what, Func<Task<bool>> change, Action? no = null) => UILoader.ShowModal(ModalKey.Confirm,
        new ConfirmProperty(Texts.Get("guild", $"{what}_title"), Texts.Get("guild", $"{what}_des"), () => Do(change).Forget(what), no) { isHarmful = true }).Forget();

    /// <summary>The list below shows how he stands now.</summary>
    async Task Do(Func<Task<bool>> change)
    {
        await change();
        if (this.Exists()) await Object.GetAbove<Window>()!.OnPressPop();
    }
}
