namespace Lanternhold;

/// <summary>What the player is sent, mostly for his place in a ranking. It waits at home with everything else that came while he was away.</summary>
public static class MailService
{
    /// <summary>Fetches what is new. A season is paid when somebody asks for his mail: what he did in it and nobody has heard of goes first.</summary>
    public static async Task Init()
    {
        await KeptCalls.Settled();
        foreach (var mail in await BackendManager.GetDataFromFunction<List<MailData>>("get_user_mail"))
        {
            if (KeptCalls.IsOpen(call => call.procedure == "claim_mail" && call.parameters.Contains($"\"{mail.Id}\""))) continue;
            KeptCalls.Keep("claim_mail", new { input_mail = mail.Id }, give: ResourceDecodeHelper.DecodesToReward(mail.RewardCode), source: mail.Title, isShown: false).Forget();
        }
    }
}

/// <summary>Goes on with what the last run of the game could not finish, and looks for mail: at the start, and when a day ends.</summary>
sealed class OnlineFeature : Feature
{
    bool isTold;

    public OnlineFeature() => Preview(() => new ChooseSaveProperty(SaveSummary.OfNow(), new() { device = "Kitchen", place = "3-4", power = 4200, days = 12, time = TimeService.GetCurrentTimeGmt0() - 5000 }));

    public override Task AtStart()
    {
        if (KeptCalls.IsOpen(static _ => true)) KeptCalls.Send().Forget("Sending kept calls");
        EventManager.Listen(EventName.Time.ResetDailyFeatureGMT, Look);
        EventManager.Listen(EventName.CloudServices.Joined, Look);
        Look();
        if (BackendManager.HasServer) CloudStorageManager.KeepCopies().Forget();
        return Task.CompletedTask;
    }

    public override async Task<bool> Ask()
    {
        if (BackendManager.IsSignedOut && !isTold) UILoader.ShowNotification("setting", "account_signed_out");
        isTold = BackendManager.IsSignedOut;
        if (CloudStorageManager.Other is not { } other) return false;
        await UILoader.ShowModal(ModalKey.ChooseSave, new ChooseSaveProperty(SaveSummary.OfNow(), Json.Read<SaveSummary>(other.Summary) ?? new()));
        return true;
    }

    // a run without a window asks nobody who was not asked before
    static void Look()
    {
        if (BackendManager.IsOnline) MailService.Init().Forget("Looking for mail");
    }
}
