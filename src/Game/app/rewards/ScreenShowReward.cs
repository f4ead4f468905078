namespace Lanternhold;

/// <summary>Shows rewards that the player got. Its closing tells whoever waits for it.</summary>
public sealed class ScreenShowReward : RewardsWindow<ToastRewardProperties>
{
    protected override void OnPropertySet()
    {
        SoundManager.Play(SoundUI.sfx_ui_claim);
        if (why != null) why.text = string.Join(Wide.IsNow ? ". " : "\n", new[] { Property.why, RewardsService.Introduce(Property.rewards) ?? "" }.Where(static words => words != ""));
        // lasting benefits are told by what they change, unless nothing else is there to be seen
        var things = Array.FindAll(Property.rewards, static reward => !MoneyService.DailyResourceList.Contains((MoneyType)reward.resId) && !MoneyService.BenefitResourceList.Contains((MoneyType)reward.resId));
        Show([.. (things.Length > 0 ? things : Property.rewards).Select(static reward => (reward.GetResource(), reward.resRarity))]);
    }

    public override async Task OnPressPop()
    {
        if (Leaves) return;
        // from where each lay it flies to the counter that the player sees then, or to his bag
        var things = rewardAnchor.Object.GetAll<IconView>()
            .Select(icon => new FlyCoinData(icon.Resource!, icon.OnWindow.Centre, PosType.UI, (int)Math.Min(icon.Resource!.number, 5))).ToList();
        await base.OnPressPop();
        foreach (var coins in things) EventManager.Emit(EventName.Resources.CoinFly, coins);
        EventManager.Emit(EventName.Ui.ToastRewardPopSuccess, Property.source);
    }
}
