namespace Lanternhold;

/// <summary>A battle that was left in the middle comes before anything else at home.</summary>
sealed class ResumeFeature : Feature
{
    public ResumeFeature() => (Turn, News) = (HomeTurn.Battle, static () => ResumeCampaignService.HaveResumeData() ? 1 : 0);

    /// <summary>"Later" holds for the day: until then the way into the battle says that it goes on. So it does without a question where gifts wait to be taken first.</summary>
    public override Task<bool> Ask() => Task.FromResult(!ResumeCampaignService.IsForLater && !(ResumeCampaignService.MayWait && NotificationService.IsHeap) && ResumeCampaignService.HaveResumeData(isShowResume: true));

    public override Task<bool> GoOn()
    {
        ResumeCampaignService.PlayLastDay();
        return Task.FromResult(true);
    }
}
