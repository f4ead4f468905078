namespace Lanternhold;

/// <summary>Says once what the game keeps of the player.</summary>
public sealed class PopupPolicy : Panel
{
    const string accepted = "accepted_policy";

    [Field(Required = true)] public Button confirmButton = null!;
    [Field(Required = true)] public Text kept = null!;

    readonly TaskCompletionSource done = new();

    public static bool IsAccepted => Preferences.GetInt(accepted) == 1;

    /// <summary>Shows it; done when the player has agreed.</summary>
    public Task Ask()
    {
        if (BackendManager.HasServer) kept.text = Texts.Get("setting", "account_server");
        Object.SetActive(true);
        return done.Task;
    }

    public override void OnCreate()
    {
        base.OnCreate();
        confirmButton.Clicked += Confirm;
    }

    void Confirm()
    {
        Object.SetActive(false);
        Preferences.Set(accepted, 1);
        done.SetResult();
    }
}
