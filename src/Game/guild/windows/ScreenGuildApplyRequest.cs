/*
 * Shows who has asked to join the player's guild, and lets them in or sends them away singly or
 * all together. OnPrepareSet wires the buttons and draws; each Guild.RefreshData event draws
 * again, and each drawing also reads the requests anew through Load. The two buttons for all share
 * one OneAtATime and go through Answer, while a row's buttons call GuildService directly.
 */
namespace Lanternhold;

/// <summary>Who stands at the door.</summary>
public sealed class ScreenGuildApplyRequest : ModalCommon
{
    [Field(Required = true)] public Element rows = null!, emptyText = null!;
    [Field(Required = true)] public Button approveAll = null!, rejectAll = null!;
    [Field(Required = true)] public Toggle needRequest = null!;
    [Field(Required = true)] public Text needRequestText = null!;

    readonly OneAtATime asks = new();
    List<GuildMemberData> guests = [];

    protected override void OnPrepareSet()
    {
        approveAll.Clicked = () => asks.Do(() => Answer(GuildService.ApproveMember), "Letting all in");
        rejectAll.Clicked = () => asks.Do(() => Answer(GuildService.DenyRequest), "Sending all away");
        UpdateOn(EventName.Guild.RefreshData);
        UpdateView();
    }

    protected override void UpdateView()
    {
        var isLead = GuildService.Role == GuildRole.Lead;
        needRequest.Object.SetActive(isLead);
        needRequestText.Object.SetActive(isLead);
        // The handler is off while the toggle takes its value from the guild, so that drawing
        // can't send a SetIsNeedRequest of its own. Without a guild the toggle stands off.
        needRequest.Changed = null;
        needRequest.on = GuildService.currentGuild?.IsNeedRequest ?? false;
        // a refusal shows by what is read afterwards
        needRequest.Changed = static isOn => GuildService.SetIsNeedRequest(isOn).Forget("Who may come in");
        Load().Forget("Who is at the door");
    }

    async Task Load()
    {
        var now = await GuildService.GetMemberRequest();
        // The window may have been closed while the answer was on its way; its elements must not
        // be touched then.
        if (!this.Exists()) return;
        guests = now;
        rows.Fill<GuildRequestItem, GuildMemberData>("Prefabs/guild_request", guests, static (row, guest) => row.SetData(guest), emptyText);
        foreach (var all in new[] { approveAll, rejectAll }) all.Object.SetActive(guests.Count > 0);
    }

    /// <summary>One after the other, until something is in the way: all the others would hear the same.</summary>
    async Task Answer(Func<string, Task<bool>> answer)
    {
        // Runs over a copy, so that a change to the list during the awaits can't break the loop.
        // With three guests and false for the second, the third is not asked about.
        foreach (var guest in guests.ToArray()) if (!await answer(guest.MemberId)) break;
    }
}

/// <summary>Somebody who asks to come in: "Prefabs/guild_request".</summary>
public sealed class GuildRequestItem : Button
{
    [Field(Required = true)] public Image avatar = null!;
    [Field(Required = true)] public Text memberName = null!, power = null!;
    [Field(Required = true)] public Button approve = null!, deny = null!;

    public void SetData(GuildMemberData guest)
    {
        avatar.picture = GuildMemberItem.Face(guest.ItemCode);
        (memberName.text, power.text) = (GuildService.Name(guest.MemberName), U.FormatAmount(guest.MemberPower));
        approve.Clicked = () => GuildService.ApproveMember(guest.MemberId).Forget("Letting somebody in");
        deny.Clicked = () => GuildService.DenyRequest(guest.MemberId).Forget("Sending somebody away");
        Clicked = () => GuildService.ShowMemberInfo(guest, isViewOnly: true).Forget("Looking at a guest");
    }
}
