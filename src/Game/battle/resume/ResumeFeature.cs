namespace Lanternhold;

/// <summary>
/// The way into the battle goes on with the one that was left last. One of the campaign is asked about before anything else at home; those of other modes
/// wait behind their doors, which say so with a <see cref="GoOnButton"/>.
/// </summary>
sealed class ResumeFeature : Feature
{
    public ResumeFeature() => (Turn, LeftOff) = (HomeTurn.Battle, static () => ResumeCampaignService.Newest is { } mode ? ResumeCampaignService.GetName(mode) : null);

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
        if (ResumeCampaignService.Newest is not { } mode) return Task.FromResult(false);
        ResumeCampaignService.GoOn(mode);
        return Task.FromResult(true);
    }
}
