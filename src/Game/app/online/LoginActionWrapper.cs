namespace Lanternhold;

/// <summary>Who the player is for everybody else.</summary>
public static class LoginActionWrapper
{
    /// <summary>By this others know him; the device's own id until somebody was asked for the first time.</summary>
    public static string GetUserId() => BackendManager.Account?.PlayerId ?? DeviceId.Current;

    /// <summary>Until he says otherwise, that of a neighbour.</summary>
    public static string GetUserName() => BackendManager.Account?.Name ?? GuestName.Draw();

    /// <summary>Gives him another name; says why not.</summary>
    public static async Task<bool> Rename(string name)
    {
        name = PublicText.Clean(name);
        using var waiting = UILoader.ShowWaitingScreenLogin(10);
        var reply = await BackendManager.Insist("update_account_name", new { input_account_name = name });
        if (reply.Status == 400) UILoader.ShowNotification("guild", name == "" ? "empty_name" : "contain_banned_words");
        if (!BackendManager.IsYes(reply)) return false;
        BackendManager.Account = BackendManager.Account! with { Name = name };
        EventManager.Emit(EventName.Login.Changed);
        return true;
    }

    /// <summary>Makes this device one more of the player to whom the code belongs, and fetches his saved game.</summary>
    public static async Task<bool> Recover(string code)
    {
        bool isTaken;
        using (UILoader.ShowWaitingScreenLogin(10))
        {
            // what this game still owes goes to whom it belongs
            await CloudStorageManager.PushNow();
            if (BackendManager.Read<Account>(await BackendManager.Insist("recover", new { recovery_code = code }, asNobody: true)) is not { } account)
            {
                UILoader.ShowNotification("setting", "account_unknown_code");
                return false;
            }
            BackendManager.Account = account;
            EventManager.Emit(EventName.Login.Changed);
            EventManager.Emit(EventName.Login.Success);
            UILoader.ShowNotification("setting", "account_welcome", U.Plain(account.Name));
            isTaken = await CloudStorageManager.GetDatas();
        }
        if (isTaken) SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene).Forget("Opening the saved game");
        // home asks which of two to go on with, as soon as no window is open
        else EventManager.Emit(EventName.Shop.CheckAutoShowOffer);
        return true;
    }

    /// <summary>Leaves the player this device alone, and a new code: who has read the old one, or has another device of his, is out.</summary>
    public static async Task SignOutOthers()
    {
        using var waiting = UILoader.ShowWaitingScreenLogin(10);
        // it may happen although no answer comes: no code is shown that could be dead
        SetCode(null);
        if (BackendManager.Read<string>(await BackendManager.Insist("sign_out_others", null)) is not { } code) return;
        SetCode(code);
        UILoader.ShowNotification("setting", "account_others_out");
    }

    static void SetCode(string? code)
    {
        BackendManager.Account = BackendManager.Account! with { RecoveryCode = code };
        EventManager.Emit(EventName.Login.Changed);
    }

    /// <summary>Forgets who the player is, after a last copy of his game. He goes on as somebody new.</summary>
    public static async Task SignOut()
    {
        using var waiting = UILoader.ShowWaitingScreenLogin(10);
        await CloudStorageManager.PushNow();
        BackendManager.Account = null;
        EventManager.Emit(EventName.Login.LogOutSuccess);
        await BackendManager.Init();
        EventManager.Emit(EventName.Login.Changed);
    }
}
