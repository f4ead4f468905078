namespace Lanternhold;

/// <summary>Keys of the windows; each is the name of its template below "Screen/". A feature's own stand in its folder's Names.cs.</summary>
public static partial class ModalKey
{
    public const string
        ResourceInfo = "screen_resource_info", Toast = "screen_show_reward", ToastResource = "screen_show_resources", Confirm = "screen_confirm", ConfirmWithReward = "screen_confirm_with_reward",
        ScreenPaused = "screen_pause_ingame", Setting = "screen_setting", Language = "screen_setting_language",
        GemPack = "screen_gem_pack", GoldPack = "screen_gold_pack", ScreenForceUpdate = "screen_force_update", ScreenGiftCode = "screen_gift_code";
}
