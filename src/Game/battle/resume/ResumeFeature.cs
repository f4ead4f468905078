namespace Lanternhold;

/// <summary>A battle that was left in the middle comes before anything else at home.</summary>
sealed class ResumeFeature : Feature
{
    public ResumeFeature() => (Turn, News) = (HomeTurn.Battle, static () => ResumeCampaignService.HaveResumeData(ModeType.Campaign) ? 1 : 0);

    /// <summary>"Later" holds for the day: until then the way into the battle says that it goes on. So it does without a question where gifts wait to be taken first.</summary>
    public override Task<bool> Ask()
    {
        foreach (var mode in ResumeCampaignService.Untold)
        {
            if (!ResumeCampaignService.MayWait(mode) || !NotificationService.IsHeap) return Task.FromResult(ResumeCampaignService.Ask(mode));
            // or he would be asked when he comes home from somewhere else
            ResumeCampaignService.LeaveForLater(mode);
        }
        return Task.FromResult(false);
    }

    public override Task<bool> GoOn()
    {
        ResumeCampaignService.GoOn(ModeType.Campaign);
        return Task.FromResult(true);
    }
}
