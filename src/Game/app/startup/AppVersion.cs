namespace Lanternhold;

/// <summary>The version of the game, and whether it is too old.</summary>
public static class AppVersion
{
    public static string Current { get; set; } = Built;

    static string Built => typeof(AppVersion).Assembly.GetName().Version!.ToString(3);

    /// <summary>Compares number by number; a text that is no version asks for nothing.</summary>
    public static bool IsOlderThan(string remoteVersion) => Version.TryParse(remoteVersion, out var remote) && Version.TryParse(Current, out var own) && own < remote;

    /// <summary>Opens the page with the newest version; set where there is one.</summary>
    public static Action? OpenStore { get; set; }

    static AppVersion() => Host.AtEnd(() => (OpenStore, Current) = (null, Built));

    /// <summary>Says that this version can not go on, and stays there.</summary>
    internal static Task AskForUpdate()
    {
        EventManager.Emit(EventName.CloudServices.ForceUpdate);
        var version = ColorUtils.GetStringWithColor("#43A926", CloudServicesUtility.RequiredVersion);
        return UILoader.ShowModal(ModalKey.ScreenForceUpdate, new ConfirmProperty(Texts.Get("common", "force_update_title"),
            Texts.Get("common", "force_update_des", version), OpenStore ?? (() => UILoader.ShowNotification("common", "update_where"))));
    }
}
