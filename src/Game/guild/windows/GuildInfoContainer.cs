namespace Lanternhold;

/// <summary>A circle at a glance: "Prefabs/guild_info".</summary>
public class GuildInfoContainer : Panel
{
    [Field(Required = true)] public Image avatar = null!;
    [Field(Required = true)] public Text guildName = null!, guildId = null!, memberCount = null!, guildPower = null!, guildActivePoint = null!, levelInSlider = null!, progressInSlider = null!;
    [Field(Required = true)] public Bar levelSlider = null!;

    public virtual void SetData(GuildQueryData guild)
    {
        avatar.picture = GuildService.Emblem(guild.GuildAvatarId, guild.IsPremium);
        (guildName.text, guildId.text) = (GuildService.Name(guild.GuildName), $"{guild.GuildId}");
        (memberCount.text, guildPower.text, guildActivePoint.text) = ($"{guild.TotalMember}/{guild.MaxMember}", U.FormatAmount(guild.TotalPower), U.FormatAmount(guild.ActivityPoint));
        levelInSlider.text = $"{guild.GuildLevel}";
        // the last level leads nowhere
        var isLast = guild.NextExpRequire == 0;
        (levelSlider.value, progressInSlider.text) = isLast ? (1, Texts.Get("common", "max")) : ((float)guild.Exp / guild.NextExpRequire, $"{U.FormatAmount(guild.Exp)} / {U.FormatAmount(guild.NextExpRequire)}");
    }
}

/// <summary>The same as its members see it, with all that its Lampbearer may change: "Prefabs/guild_info_edit".</summary>
public sealed class GuildInfoContainerEdit : GuildInfoContainer
{
    const int longestAbout = 166, digits = 7;

    /// <summary>It is somebody else's.</summary>
    [Field] public bool isViewOnly;
    [Field(Required = true)] public Text guildTotalBonus = null!, guildDes = null!, powerRequire = null!;
    [Field(Required = true)] public Button buttonRename = null!, editPowerRequireButton = null!, editDesButton = null!, editAvatarButton = null!;

    GuildQueryData? shown;

    public override void OnCreate()
    {
        base.OnCreate();
        Offer(false);
        buttonRename.Clicked = static () => UILoader.ShowModal(ModalKey.RenameGuild).Forget();
        editAvatarButton.Clicked = () => UILoader.ShowModal(ModalKey.SelectAvatarGuild,
            new EmblemProperty(shown!.GuildAvatarId, shown.IsPremium, static emblem => GuildService.SetGuildAvatar(emblem).Forget("A new emblem"), OffersGold: !shown.IsPremium)).Forget();
        editDesButton.Clicked = () => Write("edit_des", U.Plain(shown!.GuildDes), GuildService.ChangeGuildDes, InputContent.Any, longestAbout);
        editPowerRequireButton.Clicked = () => Write("edit_power", $"{shown!.PowerRequire}", static text => GuildService.ChangePowerRequire(int.TryParse(text, out var power) ? power : 0), InputContent.Number, digits);
    }

    static void Write(string what, string now, Func<string, Task<bool>> change, InputContent content, int limit) => UILoader.ShowModal(ModalKey.EditText,
        new ScreenEditTextProperty(Texts.Get("guild", $"{what}_title"), Texts.Get("guild", $"{what}_des"), null, change, content, limit, now)).Forget();

    public override void SetData(GuildQueryData guild)
    {
        base.SetData(guild);
        shown = guild;
        guildTotalBonus.text = $"+{U.FormatPercent(guild.GuildTotalBonus)}";
        guildDes.text = U.Plain(guild.GuildDes) is { Length: > 0 } about ? about : Texts.Get("guild", "des_hint");
        powerRequire.text = U.FormatAmount(guild.PowerRequire);
        Offer(!isViewOnly && GuildService.Role == GuildRole.Lead);
    }

    /// <summary>Nothing can be changed before it is known whose it is.</summary>
    void Offer(bool changes)
    {
        foreach (var button in new[] { buttonRename, editPowerRequireButton, editDesButton, editAvatarButton }) button.Object.SetActive(changes);
    }
}
