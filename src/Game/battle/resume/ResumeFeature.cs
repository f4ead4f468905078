namespace Lanternhold;

/// <summary>A battle that was left in the middle comes before anything else at home.</summary>
sealed class ResumeFeature : Feature
{
    public ResumeFeature() => (Turn, News) = (HomeTurn.Battle, static () => ResumeCampaignService.HaveResumeData() ? 1 : 0);

    public override Task<bool> Ask() => Task.FromResult(ResumeCampaignService.HaveResumeData(isShowResume: true));

    public override Task<bool> GoOn()
    {
        ResumeCampaignService.PlayLastDay();
        return Task.FromResult(true);
    }
}
