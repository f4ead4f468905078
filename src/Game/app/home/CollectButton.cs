namespace Lanternhold;

/// <summary>
/// All that is the player's already, whatever door it lies behind: one press takes it and shows what came in. It is there while something waits behind
/// more than one door; a single one calls by itself.
/// </summary>
public sealed class CollectButton : NewsButton
{
    const int rounds = 8;

    // whom the player has not met yet keeps it for him
    static List<Feature> Waiting => Features.All.FindAll(static feature => feature is { Collect: not null, IsOn: true, IsMet: true } && feature.Pays?.Invoke() == true);

    public override void OnCreate()
    {
        base.OnCreate();
        Clicked += Collect;
        BeginLooking();
    }

    protected override void UpdateView() => Object.SetActive(Waiting.Count > 1);

    static void Collect()
    {
        RewardsService.ShowTogether(static () =>
        {
            // what is taken may be what an errand has waited for
            for (var round = 0; round < rounds && Waiting is { Count: > 0 } waiting; round++)
                foreach (var feature in waiting) feature.Collect!();
        });
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }
}
