namespace Lanternhold;

/// <summary>Shows rewards that the player got. Its closing tells whoever waits for it.</summary>
public sealed class ScreenShowReward : RewardsWindow<ToastRewardProperties>
{
    protected override void OnPropertySet()
    {
        SoundManager.Play(SoundUI.sfx_ui_claim);
        foreach (var reward in Property.rewards)
            // lasting benefits are told by what they change
            if (!MoneyService.DailyResourceList.Contains((MoneyType)reward.resId) && !MoneyService.BenefitResourceList.Contains((MoneyType)reward.resId))
                Show(reward.GetResource(), reward.resRarity);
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
