namespace Lanternhold;

// what nobody can do yet is not asked for
[After(typeof(CampaignFeature))]
sealed class QuestFeature : Feature
{
    public QuestFeature() : base(FeatureType.Quest)
    {
        (Window, News) = (ModalKey.Quest, QuestService.CountWaiting);
        (Pays, Collect) = (static () => QuestService.CountWaiting() > 0, QuestService.ClaimAll);
    }

    /// <summary>The first battle counts: it is fought before anybody comes home.</summary>
    public override Task AtStart()
    {
        Player.Get<PlayerDailyQuest>().Fill();
        return Task.CompletedTask;
    }

    public override void AtHome(SceneObject home)
    {
        if (FeatureService.IsUnlockFeature(FeatureType.Quest) && !IsMet) foreach (var list in QuestService.Lists) list.Begin();
        Player.Get<PlayerDailyQuest>().Fill();
        ScreenErrands.ReportVisit(Player.Get<PlayerDailyQuest>());
    }
}
