namespace Lanternhold;

/// <summary>
/// All that is the player's already, whatever door it lies behind: one press takes it and shows what came in. It is there while something waits in
/// more than one place; a single one calls by itself.
/// </summary>
public sealed class CollectButton : NewsButton
{
    const int rounds = 8;

    /// <summary>Who gives it; of many the first ones.</summary>
    const int named = 2;
    [Field] public Text? from;

    public override void OnCreate()
    {
        base.OnCreate();
        (Clicked, GivesAtOnce) = (Collect, true);
        BeginLooking();
    }

    protected override void UpdateView()
    {
        Object.SetActive(NotificationService.IsHeap);
        if (from != null) from.text = Texts.Get("quest", "claim_from", string.Join(", ", NotificationService.Waiting.Select(static feature => feature.Name).Where(static name => name != "").Distinct().Take(named)));
    }

    public static void Collect()
    {
        RewardsService.ShowTogether(() =>
        {
            // what is taken may be what an errand has waited for
            for (var round = 0; round < rounds && NotificationService.Waiting is { Count: > 0 } waiting; round++)
                foreach (var feature in waiting) feature.Collect!();
        }, Show);
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    static void Show(List<Reward> rewards)
    {
        // what helps in the next battle is proposed at home, when the gifts are put away; who has not met Pim yet wants to go on
        var idle = FeatureService.IsUnlockFeature(FeatureType.Shop) ? Features.GetIdle(static feature => feature.Help?.Invoke() == null) : [];
        var night = Features.GetOvernight();
        if (night?.IsOn() == true) idle = [new("", "", "", Texts.Get("common", "ask_first"), () =>
        {
            night.Switch(false);
            UILoader.ShowNotification("common", "asks_first");
        }), .. idle];
        RewardsService.ShowToast(rewards, idle, night?.Words ?? "");
    }
}
