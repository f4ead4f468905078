namespace Lanternhold;

/// <summary>The window that pauses a battle, and the way out of it.</summary>
static class BattlePause
{
    public static Task Open()
    {
        ModeService.Pause();
        return UILoader.ShowModal(ModalKey.ScreenPaused, new ConfirmProperty(Texts.Get("common", "title_back_home"), WhatIsLost(), () => BackHome().Forget("The way home"), ModeService.GoOn));
    }

    /// <summary>Nothing was built yet, so the price comes back.</summary>
    static bool IsFree => ModeService.IsUntouched && ResumeCampaignService.IsThis;

    /// <summary>Whoever leaves a battle ends it. One that is kept waits for who closes the game.</summary>
    static string WhatIsLost() => IsFree ? Texts.Get("common", "back_home_free")
        : ResumeCampaignService.IsThis ? $"{WhatIsPaid()} {Texts.Get("common", "back_home_kept")}" : $"{Texts.Get("common", "back_home_des")} {Texts.Get("common", "back_home_closing")}";

    static string WhatIsPaid() => ResumeCampaignService.Earned is { Length: > 0 } earned
        ? Texts.Get("common", "back_home_paid", string.Join(", ", earned.Select(static reward => $"{U.FormatAmount(reward.resNumber)}\u00a0{reward.GetResource().GetNameLocalize()}")))
        : Texts.Get("common", "back_home_des");

    static async Task BackHome()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.UnPausedGame);
        EventGamePlayManager.Emit(EventName.GamePlay.StopFight);
        if (IsFree) ModeService.ModeGamePlay.GiveBackPrice();
        ModeService.OnLeave();
        BattleManager.Reset();
        ResumeCampaignService.Leave();
        // a save that was on its way would bring the battle back
        ResumeCampaignService.BlockUpdate = true;
        await BackKeyManager.Leave(ModeService.ModeGamePlay.Home);
    }
}
