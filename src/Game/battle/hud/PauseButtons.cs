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

/// <summary>In the pause: pays for the same battle once more and begins it anew.</summary>
public sealed class ButtonReplay : Component
{
    public override void OnCreate()
    {
        var button = Get<Button>()!;
        var cost = ModeService.GetRequireCost();
        if (cost is { number: > 0 } && ModeService.IsShowRequireCostToReplay()) (button.price, button.coin) = ($"{cost.number}", cost.ResourceKey);
        button.Clicked = () => ModeService.Replay(cost);
        Object.SetActive(ModeService.CheckCondition(ModeCondition.ShowBtnReplayInPause));
    }
}
