namespace Lanternhold;

/// <summary>
/// All that is the player's already, whatever door it lies behind: one press takes it and shows what came in. It is there while something waits in
/// more than one place; a single one calls by itself.
/// </summary>
public sealed class CollectButton : NewsButton
{
    const int rounds = 8;

    /// <summary>Nobody reads a list of more givers than that.</summary>
    const int named = 3;

    public override bool Calls => true;

    public override void OnCreate()
    {
        base.OnCreate();
        Clicked += Collect;
        BeginLooking();
    }

    protected override void UpdateView() => Object.SetActive(NotificationService.IsHeap);

    public static void Collect()
    {
        List<Feature> givers = [];
        RewardsService.ShowTogether(() =>
        {
            // what is taken may be what an errand has waited for
            for (var round = 0; round < rounds && NotificationService.Waiting is { Count: > 0 } waiting; round++)
            {
                foreach (var feature in waiting) feature.Collect!();
                givers.AddRange(waiting);
            }
        }, rewards => RewardsService.ShowToast(rewards, Features.GetIdle(), why: givers.Select(static giver => giver.Name).Distinct().Where(static name => name != "").ToList() is { Count: <= named } names
            ? Texts.Get("common", "givers", string.Join(" · ", names)) : ""));
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }
}
