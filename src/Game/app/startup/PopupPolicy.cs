namespace Lanternhold;

/// <summary>Says once what the game keeps of the player. There is time to read it: a lamp is lit each second, and the last one brings the button.</summary>
public sealed class PopupPolicy : Panel
{
    const string accepted = "accepted_policy";
    const float readingTime = 5;

    [Field(Required = true)] public Button confirmButton = null!;
    [Field(Required = true)] public Text kept = null!, countdowntext = null!;
    [Field(Required = true)] public List<Image> lamps = [];

    readonly TaskCompletionSource done = new();
    float left = readingTime;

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
        confirmButton.Object.SetActive(false);
    }

    public override void OnFrame()
    {
        if (left <= 0) return;
        left -= Time.Delta;
        for (var i = 0; i < lamps.Count; i++)
        {
            var isLit = readingTime - left >= readingTime * (i + 1) / lamps.Count;
            if (isLit && lamps[i].faded) lamps[i].Object.Swell(1.35f, .3f).On(Clock.Unscaled);
            lamps[i].faded = !isLit;
        }
        countdowntext.text = left > 0 ? $"{(int)left}" : "";
        if (left > 0) return;
        confirmButton.Object.SetActive(true);
        confirmButton.Object.Swell(1.15f, .35f).On(Clock.Unscaled);
    }

    void Confirm()
    {
        Object.SetActive(false);
        Preferences.Set(accepted, 1);
        done.SetResult();
    }
}
