namespace Lanternhold;

/// <summary>Who the player is for others: his name, and with a server the code that brings him back on any device.</summary>
public sealed class ScreenAccount : ModalCommon
{
    const int longestName = 20;

    /// <summary>Height of what only a server needs.</summary>
    const float serverPartHeight = 630;

    [Field(Required = true)] public Text playerName = null!, code = null!;
    [Field(Required = true)] public Element serverPart = null!;
    [Field(Required = true)] public Button rename = null!, signOut = null!, signOutOthers = null!, haveCode = null!;

    protected override void OnPrepareSet()
    {
        serverPart.Object.SetActive(BackendManager.HasServer);
        if (!BackendManager.HasServer) panel!.height -= serverPartHeight;
        // a battle belongs to the game that began it
        haveCode.interactable = !SceneConstant.IsInAnyBattle;
        rename.Clicked += () => Write("account_name", "account_name_des", longestName, LoginActionWrapper.GetUserName(), LoginActionWrapper.Rename);
        haveCode.Clicked += () => Write("account_have_code", "account_have_code_des", 0, "", LoginActionWrapper.Recover);
        signOut.Clicked += () => Confirm("account_sign_out", LoginActionWrapper.SignOut);
        signOutOthers.Clicked += () => Confirm("account_sign_out_others", LoginActionWrapper.SignOutOthers);
        Show();
        Hear(EventName.Login.Changed, Show);
        // he has asked for a new one and the answer was lost
        if (BackendManager.HasServer && BackendManager.Account is { RecoveryCode: null }) LoginActionWrapper.SignOutOthers().Forget("Getting a new code");
    }

    void Show()
    {
        signOutOthers.interactable = BackendManager.Account != null;
        // without his code he could never come back
        signOut.interactable = !SceneConstant.IsInAnyBattle && BackendManager.Account?.RecoveryCode != null;
        playerName.text = U.Plain(LoginActionWrapper.GetUserName());
        // in fives it is read aloud and written down without a mistake
        code.text = BackendManager.Account?.RecoveryCode is not { } letters ? Texts.Get("common", "internet_require") : string.Join('\n', letters.Chunk(10).Select(line => $"{new(line, 0, 5)} {new(line, 5, line.Length - 5)}"));
    }

    static void Confirm(string what, Func<Task> act) => UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("setting", what), Texts.Get("setting", what + "_des"),
        () => act().Forget(what)) { isHarmful = true }).Forget();

    static void Write(string title, string about, int limit, string now, Func<string, Task<bool>> accept) => UILoader.ShowModal(ModalKey.EditText, new ScreenEditTextProperty(
        Texts.Get("setting", title), Texts.Get("setting", about), null, accept, characterLimit: limit, defaultText: now)).Forget();
}
