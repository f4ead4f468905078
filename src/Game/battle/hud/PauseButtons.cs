namespace Lanternhold;

/// <summary>In the pause: gives the battle up.</summary>
public sealed class ButtonSurrenderInPause : Component
{
    public override void OnCreate()
    {
        Get<Button>()!.Clicked = static () => Surrender().Forget("The surrender");
        Object.SetActive(ModeService.CheckCondition(ModeCondition.ShowBtnSurrenderInPause));
    }

    static async Task Surrender()
    {
        await UILoader.PopModal();
        EventGamePlayManager.Emit(EventName.GamePlay.UnPausedGame);
        EventGamePlayManager.Emit(EventName.GamePlay.StopFight);
        EventGamePlayManager.Emit(EventName.GamePlay.Lose);
        BattleManager.Reset();
    }
}

/// <summary>In the pause: asks, pays for the same battle once more and begins it anew. Where nothing was built yet, it is the one that was paid for.</summary>
public sealed class ButtonReplay : Component
{
    public override void OnCreate()
    {
        var button = Get<Button>()!;
        var (cost, isPaid) = (ModeService.GetRequireCost(), ModeService.IsUntouched && ResumeCampaignService.IsThis);
        if (!isPaid && cost is { number: > 0 } && ModeService.IsShowRequireCostToReplay()) (button.price, button.coin) = ($"{cost.number}", cost.ResourceKey);
        button.Clicked = () =>
        {
            if (isPaid) BeginAnew();
            else UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("common", "from_start"), Texts.Get("common", "from_start_loses"), () => ModeService.Replay(cost)) { isHarmful = true }).Forget("Whether to begin anew");
        };
        Object.SetActive(ModeService.CheckCondition(ModeCondition.ShowBtnReplayInPause));
    }

    static void BeginAnew()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.UnPausedGame);
        ResumeCampaignService.PlayLastDay();
    }
}
