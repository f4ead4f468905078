namespace Lanternhold;

/// <summary>The window that pauses a battle, and the way out of it.</summary>
static class BattlePause
{
    public static Task Open()
    {
        ModeService.Pause();
        return UILoader.ShowModal(ModalKey.ScreenPaused, new ConfirmProperty(Texts.Get("common", "title_back_home"), WhatIsLost(), () => BackHome(End).Forget("The way home"), ModeService.GoOn)
        {
            yesText = MayWait ? Texts.Get("battle", "surrender") : null,
        });
    }

    /// <summary>Nothing was built yet, so the price comes back.</summary>
    static bool IsFree => ModeService.IsUntouched && ResumeCampaignService.IsThis;

    /// <summary>It goes on from home whenever the player likes.</summary>
    public static bool MayWait => ResumeCampaignService.IsThis && !IsFree;

    /// <summary>Whoever leaves a battle ends it, unless it may wait.</summary>
    static string WhatIsLost() => IsFree ? Texts.Get("common", "back_home_free") : MayWait ? $"{Texts.Get("common", "back_home_waits")} {(Earned.Length > 0 ? WhatIsPaid(Earned) : "")}".TrimEnd()
        : $"{Texts.Get("common", "back_home_des")} {Texts.Get("common", "back_home_closing")}";

    static Reward[] Earned => ResumeCampaignService.GetEarned(ModeService.ModeType);

    /// <summary>What it means to end a battle whose nights have earned that.</summary>
    public static string WhatIsPaid(Reward[] earned) => earned.Length > 0
        ? Texts.Get("common", "back_home_paid", string.Join(", ", earned.Select(static reward => $"{U.FormatAmount(reward.resNumber)}\u00a0{reward.GetResource().GetNameLocalize()}")))
        : Texts.Get("common", "back_home_des");

    /// <summary>Home; the last morning of the battle waits there.</summary>
    public static Task GoOnLater() => BackHome(static () => ResumeCampaignService.LeaveForLater(ModeService.ModeType));

    static void End()
    {
        if (IsFree) ModeService.ModeGamePlay.GiveBackPrice();
        ResumeCampaignService.Leave();
    }

    static async Task BackHome(Action leave)
    {
        EventGamePlayManager.Emit(EventName.GamePlay.UnPausedGame);
        EventGamePlayManager.Emit(EventName.GamePlay.StopFight);
        ModeService.OnLeave();
        leave();
        BattleManager.Reset();
        // a save that was on its way would bring the battle back, or another one
        ResumeCampaignService.BlockUpdate = true;
        await BackKeyManager.Leave(ModeService.ModeGamePlay.Home);
    }
}
