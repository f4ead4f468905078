namespace Lanternhold;

/// <summary>Says once what the game keeps of the player. There is time to read it, with that in which the game starts: a lamp is lit each second, and the button counts them until it can be pressed.</summary>
public sealed class PopupPolicy : Panel
{
    const string accepted = "accepted_policy";
    const float readingTime = 5;

    [Field(Required = true)] public Button confirmButton = null!;
    [Field(Required = true)] public Text kept = null!, countdowntext = null!;
    [Field(Required = true)] public List<Image> lamps = [];

    readonly TaskCompletionSource done = new();
    double until;
    bool isRead;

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
        until = Time.Now + readingTime;
        confirmButton.Clicked += Confirm;
        confirmButton.colours = "main=grey";
    }

    public override void OnFrame()
    {
        if (isRead) return;
        var left = (float)(until - Time.Now);
        for (var i = 0; i < lamps.Count; i++)
        {
            var isLit = readingTime - left >= readingTime * (i + 1) / lamps.Count;
            if (isLit && lamps[i].faded) lamps[i].Object.Swell(1.35f, .3f).On(Clock.Unscaled);
            lamps[i].faded = !isLit;
        }
        countdowntext.text = left > 0 ? $"{(int)left}" : Texts.Get("common", "confirm");
        if (left > 0) return;
        isRead = true;
        confirmButton.colours = "main=green";
        confirmButton.Object.Swell(1.15f, .35f).On(Clock.Unscaled);
    }

    void Confirm()
    {
        if (!isRead)
        {
            confirmButton.Refuse();
            return;
        }
        Object.SetActive(false);
        Preferences.Set(accepted, 1);
        done.SetResult();
    }
}
