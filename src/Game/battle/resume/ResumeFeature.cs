namespace Lanternhold;

/// <summary>A battle of the campaign that was left in the middle comes before anything else at home. Those of other modes wait behind their doors.</summary>
sealed class ResumeFeature : Feature
{
    public ResumeFeature() => (Turn, News) = (HomeTurn.Battle, static () => ResumeCampaignService.HaveResumeData(ModeType.Campaign) ? 1 : 0);

    /// <summary>"Later" holds for the day: until then the way into the battle says that it goes on. So it does without a question where gifts wait to be taken first.</summary>
    public override Task<bool> Ask()
    {
        if (!ResumeCampaignService.IsUntold) return Task.FromResult(false);
        if (!NotificationService.IsHeap) return Task.FromResult(ResumeCampaignService.Ask(ModeType.Campaign));
        // or he would be asked when he comes home from somewhere else
        ResumeCampaignService.LeaveForLater(ModeType.Campaign);
        return Task.FromResult(false);
    }

    public override Task<bool> GoOn()
    {
        ResumeCampaignService.GoOn(ModeType.Campaign);
        return Task.FromResult(true);
    }
}
